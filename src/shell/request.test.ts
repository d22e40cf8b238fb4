/*
 * Plays an expired session against `request`, with a stubbed `fetch` and a user whose session
 * changes in between.
 */
import { expect, test, vi } from 'vitest'
import { config } from '@/base/config'
import { ApiEndpoints } from './api'
import { request, setSession } from './request'

test('the end of a session signs out its own user, not who has signed in since', async () => {
  // The second call schedules the login dialog for 3000 ms later; fake timers keep it from
  // opening.
  vi.useFakeTimers()
  config.signKey = '0123456789abcdef'
  vi.stubGlobal('fetch', async () => Response.json({ code: 130002, msg: '' }))
  const user = { online: true, sessionId: 'first' }
  const logout = vi.fn()
  setSession({ getUser: () => user, logout })

  const late = request(ApiEndpoints.countUnReadMessage)
  // `request` has already read 'first', before its first await, so the answer finds another
  // session.
  user.sessionId = 'second'
  await expect(late).rejects.toThrow()
  expect(logout).not.toHaveBeenCalled()
  await expect(request(ApiEndpoints.countUnReadMessage)).rejects.toThrow()
  expect(logout).toHaveBeenCalledOnce()
  vi.unstubAllGlobals()
  vi.useRealTimers()
})
