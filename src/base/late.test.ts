/*
 * Runs both loaders against stubbed loads that fail a set number of times, with the clock and
 * `fetch` faked where waiting counts.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { loadedOnce, patiently } from './late'

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

it('keeps what was loaded, but no failure', async () => {
  const load = vi.fn(async () => 'here')
  load.mockRejectedValueOnce(new Error('away'))
  const part = loadedOnce(load)
  await expect(part()).rejects.toThrow('away')
  expect(await Promise.all([part(), part()])).toEqual(['here', 'here'])
  // One failed call, then one shared by both parallel callers.
  expect(load).toHaveBeenCalledTimes(2)
})

it('asks again when the program answers again, and gives up what it no longer has', async () => {
  vi.useFakeTimers()
  const program = vi.fn(async () => ({}))
  program.mockRejectedValueOnce(new Error('away')).mockRejectedValueOnce(new Error('away'))
  vi.stubGlobal('fetch', program)
  const load = vi.fn(async () => 'here')
  load.mockRejectedValueOnce(new Error('away'))
  const part = patiently(load)
  // The checks at 1000 and 2000 ms fail; the one at 3000 succeeds, and only then is `load` called
  // again.
  await vi.advanceTimersByTimeAsync(2500)
  expect(load).toHaveBeenCalledOnce()
  await vi.advanceTimersByTimeAsync(1000)
  expect(await part).toBe('here')

  // Expected before the clock moves, so that the rejection after the fifth try, at four seconds,
  // finds a handler.
  const gone = expect(patiently(() => Promise.reject(new Error('gone')))).rejects.toThrow('gone')
  await vi.advanceTimersByTimeAsync(10_000)
  await gone
})
