/*
 * Drives UserSession through sign-in, reload, revalidation and sign-out with a mocked service and
 * router but the real LocalStore. A reload is imitated by dropping the in-memory user, so that the
 * next getUser must rebuild it from what login stored. Fake timers let the tests reach the delayed
 * revalidation without waiting.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { config } from '@/base/config'
import { idOfPicture } from '@/base/deviceId'
import { USER_AVATAR, USER_SESSION } from '@/base/keys'
import { request } from './request'
import { UserSession } from './session'
import { LocalStore } from '@/base/storage'

vi.mock('./request', () => ({ request: vi.fn(), setSession: () => {} }))
vi.mock('./router', () => ({
  router: { currentRoute: { value: { name: 'Templates', meta: {} } }, push: vi.fn() },
}))

const answer = { userId: 'u1', sessionId: 's1', nickname: 'Lin', unReadMsgCount: 2, manager: true }
const answers: Record<string, unknown> = {
  '/user/getLoginInfoBySession.do': { ...answer, nickname: 'Lin 2' },
  '/user/collect/list.do': { records: [{ type: 'TEMPLATE', resourceId: 't1' }] },
}

/** The page starts again with what is stored. */
function restart() {
  // Brackets reach the private field; the store is left alone.
  UserSession['user'] = undefined
  Object.assign(UserSession.permData, { isManager: undefined })
}

beforeEach(() => {
  vi.useFakeTimers()
  // Without a key readRights returns true before it decrypts anything, and no rights would be
  // restored.
  config.signKey = '0123456789abcdef'
  LocalStore.remove(USER_SESSION)
  restart()
  vi.mocked(request).mockImplementation(
    async ({ url }) => ({ data: { code: 0, data: answers[url] } }) as never,
  )
})
afterEach(() => void vi.useRealTimers())

test('a stored session is restored with its rights, and asked about after a while', async () => {
  UserSession.login(answer, false)
  restart()
  expect(LocalStore.get(USER_SESSION).mntData).not.toContain('isManager')
  expect(UserSession.getUser()).toMatchObject({ online: true, nickname: 'Lin', avatar: '/avatar.svg' })
  expect(UserSession.permData.isManager).toBe(true)
  // Revalidation is due after 6000 ms; the async variant also lets the promises behind the timer
  // settle.
  await vi.advanceTimersByTimeAsync(6000)
  expect(UserSession.getUser().nickname).toBe('Lin 2')
  expect(UserSession.collectItems).toEqual([{ type: 'TEMPLATE', id: 't1' }])
})

test('a session of another installation does not stand in the way of a new one', () => {
  UserSession.login(answer, false)
  restart()
  // The rights were encrypted with the former key, so readRights fails and init falls back to a
  // guest.
  config.signKey = 'fedcba9876543210'
  expect(UserSession.getUser().online).toBe(false)
})

test('whoever has signed out stays signed out', async () => {
  UserSession.login(answer, false)
  restart()
  UserSession.getUser()
  let answerLate = () => {}
  // Login has already requested the favourites, so this held answer goes to the revalidation.
  vi.mocked(request).mockImplementationOnce(
    () => new Promise((resolve) => (answerLate = () => resolve({ data: { data: answer } } as never))),
  )
  await vi.advanceTimersByTimeAsync(6000)
  UserSession.logout()
  answerLate()
  await vi.advanceTimersByTimeAsync(0)
  expect(UserSession.getUser().online).toBe(false)
  // Reading from the store again shows that the late answer wrote no session back.
  restart()
  expect(UserSession.getUser().online).toBe(false)
})

test('a window follows who signs in and out in another one', () => {
  UserSession.login(answer, false)
  // follow changes this same object in place, so the reference shows each change.
  const here = UserSession.getUser()
  const inOtherWindow = (change: object) => LocalStore.set(USER_SESSION, { ...here, ...change })
  LocalStore.remove(USER_SESSION)
  UserSession.follow()
  expect(here.online).toBe(false)
  inOtherWindow({ online: true, sessionId: 's2', userId: 'u2' })
  UserSession.follow()
  expect(here).toMatchObject({ online: true, sessionId: 's2', userId: 'u2' })
})

test('a picture chosen on this device is kept for the same user only', async () => {
  UserSession.login(answer, false)
  LocalStore.set(USER_AVATAR, 'data:mine')
  UserSession.login(answer, false)
  expect(UserSession.getUser().avatar).toBe('data:mine')
  // Another userId makes login remove the stored picture before it chooses an avatar.
  UserSession.login({ ...answer, userId: 'u2' }, false)
  expect([UserSession.getUser().avatar, LocalStore.get(USER_AVATAR)]).toEqual(['/avatar.svg', null])
})

test('the device id is three digits a byte', () => {
  // Each byte becomes three padded hex digits: 0a gives 00a, ff 0ff, 00 000 and 7b 07b. Neither
  // the leading png nor the twelve trailing characters show in the id.
  expect(idOfPicture(`png\x0a\xff\x00\x7b${'x'.repeat(12)}`)).toBe('Browser00a0ff00007b')
})
