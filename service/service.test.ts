import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { chmodSync, mkdtempSync, readdirSync, rmSync, statSync } from 'node:fs'
import { request, type OutgoingHttpHeaders } from 'node:http'
import { connect } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { expect, test } from 'vitest'
import { openDatabase } from './database'
import { startService } from './main'
import { call, mailedCode, plainText, secretPassword, secretText, service, signUp } from './testCaller'

test('the printed address signs the local user in once, with all rights', async () => {
  const sessionId = new URL(service.signInAddress()).searchParams.get('sessionId')!
  const first = await call('getLoginInfoBySession', { sessionId })
  expect(first).toMatchObject({ code: 0, data: { isManager: true, superManager: true } })
  expect(first.data.sessionId).not.toBe(sessionId)
  expect(await call('getLoginInfoBySession', { sessionId })).toMatchObject({ code: 130002 })
  expect(await call('getLoginInfoBySession', { sessionId: first.data.sessionId })).toMatchObject({ code: 0 })
})

test('an account is made with a mailed code, signs in, changes its password and signs out', async () => {
  const made = await signUp()
  expect(made).toMatchObject({ code: 0, data: { nickname: 'ann', countryCode: 'CN', isManager: false } })
  expect(plainText(made.data.email)).toBe('ann@example.com')

  const signIn = (password: string) =>
    call('login', {
      email: secretText('Ann@example.com'),
      password: secretPassword(password),
      deviceId: 'Browser1',
    })
  expect(await signIn('other')).toMatchObject({ code: 120001 })
  const { sessionId } = (await signIn('first')).data

  await call('sendEmailAuthCode', { email: secretText('ann@example.com'), templateType: 'MODIFY_PASSWORD' })
  const change = (authToken: string) =>
    call('modifyLoginPwd', {
      email: secretText('ann@example.com'),
      authToken,
      password: secretPassword('second'),
    })
  expect(await change('no')).toMatchObject({ code: 120002 })
  expect(await change(mailedCode())).toMatchObject({ code: 0 })
  expect(await call('getLoginInfoBySession', { sessionId })).toMatchObject({ code: 130002 })

  const again = (await signIn('second')).data.sessionId
  await call('logout', {}, { sessionId: again })
  expect(await call('getLoginInfoBySession', { sessionId: again })).toMatchObject({ code: 130002 })
  expect(await signUp()).toMatchObject({ code: 120004 })
})

test('favourites belong to the signed-in user, whoever the call names', async () => {
  const favourite = { type: 'TEMPLATE', resourceId: 't1' }
  expect(await call('addToCollect', favourite)).toMatchObject({ code: 120003 })
  const { sessionId, userId } = (await signUp()).data
  await call('addToCollect', favourite, { sessionId, userId: 'somebody else' })
  await call('addToCollect', { ...favourite, resourceId: 't2' }, { sessionId, userId })
  await call('removeFromCollect', favourite, { sessionId, userId })
  const list = { type: 'TEMPLATE', returnResourceData: false, size: 200, current: 1, isAsc: true }
  const { data } = await call('listUserCollect', list, { sessionId, userId })
  expect(data).toMatchObject({ total: 1, records: [{ type: 'TEMPLATE', resourceId: 't2' }] })
  const counts = await call('queryCount', { resourceType: 'TEMPLATE', resourceId: 't2' })
  expect(counts.data.list).toEqual([{ resourceId: 't2', operateType: 'COLLECT', count: 1 }])
})

test('counts go up and down, never below zero', async () => {
  const like = { resourceType: 'ARTICLE', resourceId: 'a', operateType: 'SUPPORT' }
  for (const name of ['cancelCount', 'addCount', 'addCount', 'cancelCount'] as const) await call(name, like)
  await call('addCount', { ...like, operateType: 'READ' })
  const { data } = await call('listCount', {
    type: 'ARTICLE',
    resourceIds: ['a', 'b'],
    size: 200,
    current: 1,
    isAsc: true,
  })
  expect(data.records).toEqual([
    { resourceId: 'a', operateType: 'READ', count: 1 },
    { resourceId: 'a', operateType: 'SUPPORT', count: 1 },
  ])
})

test('refuses a changed or stale call, and pages of other sites', async () => {
  const count = { resourceType: 'ARTICLE', resourceId: 'a', operateType: 'READ' }
  expect(await call('addCount', count, { resourceId: 'b' })).toMatchObject({ code: 110001 })
  expect(await call('addCount', count, { timestamp: Date.now() - 3_600_000 })).toMatchObject({ code: 110001 })
  const configFor = (headers: OutgoingHttpHeaders) =>
    new Promise((resolve) =>
      request(`${service.url}/config.js`, { headers }, (answer) => resolve(answer.statusCode)).end(),
    )
  expect(await configFor({ host: 'evil.example' })).toBe(403)
  expect(await configFor({ 'sec-fetch-site': 'cross-site', 'sec-fetch-mode': 'no-cors' })).toBe(403)
  expect(await configFor({ 'sec-fetch-site': 'cross-site', 'sec-fetch-mode': 'navigate' })).toBe(200)
})

test('two programs write into one data folder, which only its user can read', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'zorva-'))
  chmodSync(folder, 0o755)
  const db = openDatabase(folder)
  const second = openDatabase(folder)
  // A program of its own: within one, waiting for the other would never end.
  const elsewhere = (code: string) => {
    const script = `const db = new (require('libsql'))(process.argv[1]); ${code}`
    return spawn(process.execPath, ['-e', script, join(folder, 'service.db')])
  }
  const writer = elsewhere(
    `db.exec('begin immediate'); console.log(); setTimeout(() => { db.exec('commit'); db.close() }, 500)`,
  )
  await once(writer.stdout, 'data')
  db.exec(`insert into setting values ('a', 'b')`)
  await once(writer, 'exit')
  db.exec(`insert into setting values ('c', 'd')`)
  const modes = readdirSync(folder).map((name) => statSync(join(folder, name)).mode & 0o77)
  expect(new Set(modes)).toEqual(new Set([0]))
  const reader = elsewhere(`console.log(db.prepare('select count(*) as count from setting').get().count)`)
  expect(String((await once(reader.stdout, 'data'))[0])).toBe('2\n')
  db.close()
  second.close()
  rmSync(folder, { recursive: true })
})

test('a port that is taken is told in one sentence', async () => {
  const port = Number(new URL(service.url).port)
  await expect(startService({ port, data: ':memory:' })).rejects.toThrow(`Port ${port} is in use`)
})

test('it ends though a browser keeps a connection that it has never used', async () => {
  const idle = connect(Number(new URL(service.url).port), '127.0.0.1')
  await once(idle, 'connect')
  const closed = once(idle, 'close')
  await service.close()
  await closed
})
