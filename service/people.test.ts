// What people send each other, and who may see and change it.
import { expect, test } from 'vitest'
import type { ApiEndpoints } from '../src/shell/api'
import { CryptoUtil } from '../src/shell/crypto'
import { call, mailedCode, secretPassword, secretText, service, signInLocally, signUp } from './testCaller'

const page = { size: 10, current: 1, isAsc: true }
/**
 * Turns the answer to a sign-in into the caller that later calls are made as.
 */
const as = ({ data }: { data: Record<string, unknown> }) => ({ sessionId: data.sessionId })
const idea = { problemType: 'BUG', title: 'Lines', detail: 'They jump.', deviceId: 'Browser1' }

type List = { records: Record<string, unknown>[]; total: number }
/**
 * Unwraps the data of a paged answer; a refused call has to be checked with call itself, since the
 * code is dropped here.
 */
const listed = async (...args: Parameters<typeof call>) => (await call(...args)).data as unknown as List

test('whoever has signed out on this machine gets in again without an address', async () => {
  const local = as(await signInLocally())
  // Signing out the local user hands back a key in item, while the old session ends at once.
  const { item: key } = (await call('logout', {}, local)).data
  expect(await call('getLoginInfoBySession', local)).toMatchObject({ code: 130002 })
  const again = await call('getLoginInfoBySession', { sessionId: key })
  expect(again).toMatchObject({ code: 0, data: { superManager: true } })
  // The key is used up by the sign-in above and fails the second time.
  expect(await call('getLoginInfoBySession', { sessionId: key })).toMatchObject({ code: 130002 })

  // An account that signed up by mail gets no such key when it signs out.
  const ann = as(await signUp())
  expect((await call('logout', {}, ann)).data).toEqual({})
})

test('the user of this machine binds an address, and then signs in with it anywhere', async () => {
  const local = as(await signInLocally())
  // The local user starts with no address bound.
  expect((await call('getBindList', {}, local)).data.list).toEqual([{ type: 'EMAIL', sub: false }])
  const email = secretText('lin@example.com')
  await call('sendEmailAuthCode', { email, templateType: 'BIND_EMAIL' })
  expect(await call('bindEmail', { email, authToken: mailedCode() }, local)).toMatchObject({ code: 0 })
  await call('sendEmailAuthCode', { email, templateType: 'MODIFY_PASSWORD' })
  // The address is known by now but has no password yet, which has a code of its own, unlike a
  // wrong password.
  expect(await call('login', { email, password: secretPassword('new') })).toMatchObject({ code: 120007 })
  await call('modifyLoginPwd', { email, authToken: mailedCode(), password: secretPassword('new') })
  const signedIn = await call('login', { email, password: secretPassword('new') })
  expect(signedIn).toMatchObject({ code: 0, data: { superManager: true } })
  // Both ways in lead to the same user: binding an address doesn't create a second account.
  expect((await signInLocally()).data.userId).toBe(signedIn.data.userId)
  expect(await call('unbindAccount', { type: 'EMAIL' }, as(signedIn))).toMatchObject({ code: 120006 })
})

test('a mailed code is good for five guesses, one purpose and one use', async () => {
  const email = secretText('ann@example.com')
  const password = secretPassword('first')
  const register = (authCode: string) => call('logon', { email, authCode, password })
  await call('sendEmailAuthCode', { email, templateType: 'REGISTER' })
  const code = mailedCode()
  // The second request comes well within the 55 seconds that sendMailCode demands between two
  // mails for the same address and purpose.
  expect(await call('sendEmailAuthCode', { email, templateType: 'REGISTER' })).toMatchObject({ code: 110003 })
  // Codes are stored by address and purpose, so this finds no row. It also costs the REGISTER code
  // none of its tries.
  expect(await call('modifyLoginPwd', { email, authToken: code, password })).toMatchObject({ code: 120002 })
  // Picks a guess that is sure to differ from the random code, which could itself be 000000.
  const wrong = code === '000000' ? '111111' : '000000'
  for (let i = 0; i < 5; i++) expect(await register(wrong)).toMatchObject({ code: 120002 })
  // Each guess above raised tries by one, from 0 to 5. The right code now meets 5 < 5, which is
  // false, and is refused like a wrong one.
  expect(await register(code)).toMatchObject({ code: 120002 })
})

test('an account rests after five wrong passwords, also when they come at once, until it gets a new one', async () => {
  await signUp()
  const email = secretText('ann@example.com')
  const signIn = (password: string) => call('login', { email, password: secretPassword(password) })
  // All seven are sent before any answer is awaited, so a count that is read first and written
  // later would let more than five through.
  const answers = await Promise.all(['1', '2', '3', '4', '5', '6', '7'].map(signIn))
  // Sorted because the answers may be decided in any order: five wrong passwords, then two
  // refusals for the resting account.
  expect(answers.map(({ code }) => code).sort()).toEqual([...Array(5).fill(120001), 120008, 120008])
  // Even the right password is refused while the account rests.
  expect(await signIn('first')).toMatchObject({ code: 120008 })
  await call('sendEmailAuthCode', { email, templateType: 'MODIFY_PASSWORD' })
  await call('modifyLoginPwd', { email, authToken: mailedCode(), password: secretPassword('new') })
  expect(await signIn('new')).toMatchObject({ code: 0 })
})

test('feedback is answered, and the answer reaches its writer only', async () => {
  const manager = as(await signInLocally())
  const ann = await signUp()
  const bob = as(await signUp('bob@example.com'))
  await call('feedback', idea, as(ann))

  // The title is "Lines": the search ignores case.
  const found = (await listed('userMntListFeedback', { ...page, keyword: 'lines', isReply: false }, manager))
    .records
  expect(found).toMatchObject([{ nickname: 'ann', title: 'Lines', isReply: false, replyCount: 0 }])
  const { id, userId, deviceId } = found[0]!
  const answer = { toUserId: userId, toDeviceId: deviceId, detail: 'Mended.', parentId: id, rootId: id }
  // Bob is neither the writer nor a manager, so he can't join this thread.
  expect(await call('replyFeedback', answer, bob)).toMatchObject({ code: 120005 })
  expect(await call('replyMntFeedback', answer, manager)).toMatchObject({ code: 0 })

  expect((await call('countUnReadMessage', {}, as(ann))).data.item).toBe(1)
  expect((await call('countUnReadMessage', {}, bob)).data.item).toBe(0)
  const [message] = (await listed('listMessage', { ...page, msgType: 'USER_FEEDBACK_REPLY' }, as(ann)))
    .records
  expect(message).toMatchObject({ isRead: false, resourceRoute: 'UserFeedback' })
  expect(message!.content).toContain('Lines')
  // readMessages marks only what the reader may see, so Bob's call passes over Ann's message and
  // her count stays at 1.
  await call('readMessage', { ids: message!.id }, bob)
  expect((await call('countUnReadMessage', {}, as(ann))).data.item).toBe(1)
  await call('readMessage', { ids: message!.id }, as(ann))
  expect((await call('countUnReadMessage', {}, as(ann))).data.item).toBe(0)

  expect((await listed('userListFeedback', page, bob)).records).toEqual([])
  const [own] = (await listed('userListFeedback', page, as(ann))).records
  // The writer sees the answer nested under his own entry, already counted.
  expect(own).toMatchObject({
    isReply: true,
    replyCount: 1,
    children: [{ detail: 'Mended.', toNickname: 'ann' }],
  })

  // What its writer adds reaches who has answered, and waits for an answer again.
  await call('replyFeedback', { ...answer, detail: 'Not quite.' }, as(ann))
  // Matching against an array also fixes its length: the manager has exactly one message.
  expect((await listed('listMessage', page, manager)).records).toMatchObject([
    { isRead: false, resourceRoute: 'UserFeedbackList' },
  ])
  // The writer's addition puts the entry back among the unanswered ones.
  expect((await listed('userMntListFeedback', { ...page, isReply: false }, manager)).total).toBe(1)

  await call('feedback', { ...idea, title: 'Arrows' }, as(ann))
  // A page of one entry still reports both in total, and the newest comes first.
  expect(await listed('userListFeedback', { ...page, size: 1 }, as(ann))).toMatchObject({
    total: 2,
    records: [{ title: 'Arrows' }],
  })
})

test('what a guest wrote, and the answer to it, belongs to whoever signs in next on the device', async () => {
  const manager = as(await signInLocally())
  // No session here, only the device's id, as a guest would send it.
  await call('feedback', { ...idea, deviceId: 'Browser2' }, { clientId: 'Browser2' })
  const [{ id }] = (await listed('userMntListFeedback', page, manager)).records as [{ id: string }]
  // The writer has no account, so the answer is addressed to the device alone.
  const answer = { toUserId: '', toDeviceId: 'Browser2', detail: 'Thanks.', parentId: id, rootId: id }
  await call('replyMntFeedback', answer, manager)
  const elsewhere = as(await signUp('bob@example.com'))
  // A message for a device isn't one for everybody, although its toUser is empty.
  expect((await listed('listMessage', page, elsewhere)).total).toBe(0)
  // Signing up on the guest's device hands over the waiting answer, which already counts as
  // unread.
  const there = await signUp('ann@example.com', 'first', { clientId: 'Browser2' })
  expect(there.data.unReadMsgCount).toBe(1)
  expect((await listed('userListFeedback', page, as(there))).records).toMatchObject([{ title: 'Lines' }])

  // The manager's page still names the guest.
  await call('replyMntFeedback', { ...answer, detail: 'Again.' }, manager)
  // Ann signed in on this device first and took everything with her, so the next user there finds
  // neither the feedback nor the answers.
  const later = as(await signUp('eve@example.com', 'first', { clientId: 'Browser2' }))
  expect((await listed('listMessage', page, later)).total).toBe(0)
  expect((await listed('userListFeedback', page, later)).total).toBe(0)
  // The second answer was still addressed to the device, yet it reached Ann: two messages in all.
  expect((await listed('listMessage', page, as(there))).total).toBe(2)
})

test('feedback of an ended session or an unknown device is taken, and the answer to it goes to nobody else', async () => {
  const manager = as(await signInLocally())
  // Ann must exist before the answer is sent. Users don't see messages to everybody from before
  // they came, so a later sign-up would prove nothing.
  const ann = as(await signUp())
  // Leaves the deviceId out of the feedback.
  const { deviceId: _, ...unknown } = idea
  expect(await call('feedback', unknown, { sessionId: 'ended' })).toMatchObject({ code: 0 })
  const [{ id }] = (await listed('userMntListFeedback', page, manager)).records as [{ id: string }]
  const answer = { toUserId: '', toDeviceId: '', detail: 'Thanks.', parentId: id, rootId: id }
  expect(await call('replyMntFeedback', answer, manager)).toMatchObject({ code: 0 })
  // A message with neither user nor device is visible to everybody. The total of 0 shows that an
  // answer without an addressee isn't stored that way.
  expect((await listed('listMessage', page, ann)).total).toBe(0)
})

test('one like for each user, however often it is sent', async () => {
  const ann = as(await signUp())
  await call('feedback', idea, ann)
  // Fetched anew each time, so the checks see the stored counts.
  const own = async () => (await listed('userListFeedback', page, ann)).records[0]!
  const like = { resourceType: 'FEEDBACK', operateType: 'SUPPORT', resourceId: (await own()).id }
  await call('addCount', like, ann)
  await call('addCount', like, ann)
  await call('addCount', { ...like, operateType: 'DISLIKE' }, ann)
  // Two equal likes count once, and a dislike is kept beside the like instead of replacing it.
  expect(await own()).toMatchObject({ like: true, likeCount: 1, dislike: true, dislikeCount: 1 })
  // Takes back the like only.
  await call('cancelCount', like, ann)
  expect(await own()).toMatchObject({ like: false, likeCount: 0 })
})

test('rights are switched by those who may, and hold at once', async () => {
  const local = await signInLocally()
  const ann = await signUp()
  const bob = await signUp('bob@example.com')
  const grant = { targetUserId: ann.data.userId, enable: true }
  expect(await call('updateManagerStatus', grant, as(bob))).toMatchObject({ code: 120005 })
  await call('updateManagerStatus', grant, as(local))
  // Ann is a manager by now, but that doesn't let her make others managers.
  expect(
    await call('updateManagerStatus', { ...grant, targetUserId: bob.data.userId }, as(ann)),
  ).toMatchObject({ code: 120005 })
  // setManager refuses to take the right from a superManager, even when he asks for it himself.
  expect(
    await call('updateManagerStatus', { targetUserId: local.data.userId, enable: false }, as(local)),
  ).toMatchObject({ code: 120005 })

  // Ann uses the session she had before the grant, so the right must be looked up with the call
  // and not fixed at sign-in.
  await call('updateWaterMaskStatus', { targetUserId: bob.data.userId, disable: true }, as(ann))
  // Without a locale the Chinese half of the stored text is shown.
  expect((await listed('listMessage', page, as(bob))).records).toMatchObject([{ title: '去水印权限已开通' }])
  // Whoever has changed his language since reads it in the new one.
  expect((await listed('listMessage', page, { ...as(bob), locale: 'en_US' })).records).toMatchObject([
    { title: 'Your pictures carry no watermark any more' },
  ])
  const filter = { ...page, type: 'EMAIL', keyword: 'BOB@', disableWaterMask: true }
  const found = await listed('listMntUserList', filter, as(ann))
  expect(found).toMatchObject({
    total: 1,
    records: [{ nickname: 'bob', manager: false, disableWaterMask: true }],
  })

  // Without toUserId the message goes to everybody.
  await call('sendMessage', { title: 'News', content: 'For all.' }, as(ann))
  await call('sendMessage', { title: 'Hello', content: 'Bob.', toUserId: bob.data.userId }, as(ann))
  const titles = async (who: typeof bob) =>
    (await listed('listMessage', page, as(who))).records.map(({ title }) => title)
  // Newest first, by message id.
  expect(await titles(bob)).toEqual(['Hello', 'News', '去水印权限已开通'])
  expect(await titles(local)).toEqual(['News'])
  const unread = async (who: typeof bob) => (await call('countUnReadMessage', {}, as(who))).data.item
  // Both can see the news, but a sender's own message never counts as unread for him: 1 for the
  // local user, 0 for Ann.
  expect([await unread(local), await unread(ann)]).toEqual([1, 0])
  // Messages to everybody show only from the moment an account was created, so a newcomer starts
  // with an empty list.
  expect(await titles(await signUp('late@example.com'))).toEqual([])
})

// satisfies checks each name against the known endpoints, so a renamed one fails the type check
// here.
test.each([
  'listMntUserList',
  'updateWaterMaskStatus',
  'updateManagerStatus',
  'sendMessage',
  'userMntListFeedback',
  'listFeedbackChildren',
  'replyMntFeedback',
  'topMntFeedback',
] satisfies (keyof typeof ApiEndpoints)[])('%s answers managers only', async (name) => {
  const ann = as(await signUp())
  // Only an id is sent, though some of these calls need more. The expected code therefore also
  // shows that rights are checked before the parameters.
  expect(await call(name, { id: '1' }, ann)).toMatchObject({ code: 120005 })
  // Without a session the refusal differs: nobody is signed in.
  expect(await call(name, { id: '1' })).toMatchObject({ code: 120003 })
})

test('input that the page would not send is refused', async () => {
  const local = as(await signInLocally())
  // Each row holds a call, its input and the code it must be refused with. The name is passed to
  // expect below, so a failure tells which call it was.
  const refusals: [keyof typeof ApiEndpoints, object, code: number][] = [
    ['feedback', { ...idea, title: '' }, 110004],
    ['feedback', { ...idea, problemType: 'OTHER' }, 110002],
    ['feedback', { ...idea, title: { a: 1 } }, 110002],
    ['feedback', { ...idea, detail: 'x'.repeat(30_000) }, 110005],
    [
      'addCooperationInfo',
      { coopType: 'TECHNICAL_SUPPORT', email: secretText('lin@x'), detail: 'x' },
      110006,
    ],
    ['sendEmailAuthCode', { email: secretText('lin@x'), templateType: 'REGISTER' }, 110006],
    ['updateUserInfo', { nickname: 'x'.repeat(33) }, 110005],
    ['sendMessage', { title: '', content: '' }, 110004],
    ['sendMessage', { title: 'a', content: 'b', toUserId: 'nobody' }, 110002],
    ['listMessage', { ...page, msgType: "x' or 1=1" }, 110002],
  ]
  for (const [name, params, code] of refusals)
    expect(await call(name, params, local), name).toMatchObject({ code })
  // Neither name is offered for sorting. "constructor" exists on every plain object, so it would
  // slip through a lookup that didn't ask for own keys. The paging is repaired, not refused: size
  // -1 becomes 1, and current "x" becomes page 1 with offset 0.
  for (const orderBy of ['password', 'constructor'])
    expect(await call('listMntUserList', { size: -1, current: 'x', orderBy }, local)).toMatchObject({
      code: 0,
    })
})

test('a call that is sent again, torn or far too large changes nothing', async () => {
  const now = Date.now()
  // Signed by hand and posted with fetch, so that the very same body can be sent twice.
  const sign = CryptoUtil.signSHA1Hex(idea, now, 'abcdefgh12345678')
  const post = (body: string) =>
    fetch(`${service.url}/zorva/help/feedback.do`, {
      method: 'post',
      headers: { 'content-type': 'application/json' },
      body,
    })
  const body = JSON.stringify({ ...idea, sign, timestamp: now })
  expect(await (await post(body)).json()).toMatchObject({ code: 0 })
  // Same signature, same timestamp: the repeat is refused.
  expect(await (await post(body)).json()).toMatchObject({ code: 110001 })
  // Valid JSON, but not an object that could carry a signature.
  for (const odd of ['null', '[]', '"text"'])
    expect(await (await post(odd)).json()).toMatchObject({ code: 110001 })
  // Without its first nine characters the body is no longer JSON.
  expect((await post(body.slice(9))).status).toBe(400)
  // 5 << 20 is 5,242,880 characters, which is refused for its size.
  expect((await post(JSON.stringify({ ...idea, detail: 'x'.repeat(5 << 20) }))).status).toBe(413)
  const manager = as(await signInLocally())
  // Of all these posts only the first left an entry.
  expect((await listed('userMntListFeedback', page, manager)).total).toBe(1)
})
