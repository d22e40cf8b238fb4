import { afterEach, expect, test, vi } from 'vitest'
import { openDatabase } from './database'
import { startSession } from './sessions'
import { localUser } from './users'

afterEach(() => void vi.useRealTimers())

test('sessions that have run out are deleted, each kind after its time', () => {
  const db = openDatabase(':memory:')
  const { id } = localUser(db, 'lin')
  const kept = () => db.prepare('select once from session order by once').pluck().all()
  vi.useFakeTimers()
  startSession(db, id)
  startSession(db, id, 'startAddress')
  vi.advanceTimersByTime(2 * 3600_000)
  startSession(db, id, 'returnKey')
  expect(kept()).toEqual([0, 2])
  vi.advanceTimersByTime(90 * 24 * 3600_000)
  startSession(db, id)
  expect(kept()).toEqual([0, 2])
  vi.advanceTimersByTime(3600_000)
  startSession(db, id)
  expect(kept()).toEqual([0, 0])
})
