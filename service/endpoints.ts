// What each endpoint does. A handler gets the caller's parameters and gives the answer's data.
import { CryptoUtil } from '../src/shell/crypto'
import { Refusal } from './answers'
import type { Db } from './database'
import type { SendMail } from './mail'
import * as resources from './resources'
import * as users from './users'

export interface Call {
  db: Db
  params: Record<string, unknown>
  sendMail: SendMail
  secret: string
  /** The signed-in user; refuses the call of a guest. */
  user(): users.User
}

const purposes: Record<string, string> = {
  REGISTER: 'ZORVA：注册验证码 / sign-up code',
  MODIFY_PASSWORD: 'ZORVA：修改密码验证码 / password code',
  BIND_EMAIL: 'ZORVA：绑定邮箱验证码 / e-mail binding code',
}

/** A text that travels encrypted with the signing key. */
function secretText({ params, secret }: Call, name: string) {
  const value = params[name]
  if (typeof value !== 'string' || !value) throw new Refusal('badParameter')
  return CryptoUtil.decrypt(value, secret)
}

function loginAnswer({ secret }: Call, { user, sessionId }: { user: users.User; sessionId: string }) {
  const { id, password: _, email, isManager, superManager, disableWaterMask, ...profile } = user
  return {
    ...profile,
    userId: id,
    sessionId,
    email: CryptoUtil.encrypt(email, secret),
    isManager: !!isManager,
    superManager: !!superManager,
    disableWaterMask: !!disableWaterMask,
    unReadMsgCount: 0,
  }
}

async function sendCode(call: Call) {
  const email = secretText(call, 'email')
  const purpose = String(call.params.templateType)
  const subject = purposes[purpose]
  if (!subject) throw new Refusal('badParameter')
  const code = users.newMailCode(call.db, email, purpose)
  await call.sendMail(email, subject, `验证码 / verification code: ${code}`)
}

const text = (value: unknown) => String(value ?? '')

export const handlers: Record<string, (call: Call) => unknown> = {
  getLoginInfoBySession: (call) => loginAnswer(call, users.resumeSession(call.db, call.params.sessionId)),
  login: (call) =>
    loginAnswer(call, users.signIn(call.db, secretText(call, 'email'), secretText(call, 'password'))),
  logon: (call) => {
    const { authCode, country, countryName } = call.params
    const profile = { countryCode: text(country), countryName: text(countryName) }
    const email = secretText(call, 'email')
    return loginAnswer(
      call,
      users.signUp(call.db, email, text(authCode), secretText(call, 'password'), profile),
    )
  },
  logout: ({ db, params }) => users.endSession(db, params.sessionId),
  modifyLoginPwd: (call) =>
    users.changePassword(
      call.db,
      secretText(call, 'email'),
      text(call.params.authToken),
      secretText(call, 'password'),
    ),
  updateUserInfo: ({ db, params, user }) => users.updateProfile(db, user().id, params),
  sendEmailAuthCode: sendCode,
  addToCollect: ({ db, params, user }) => resources.addFavourite(db, user().id, params),
  removeFromCollect: ({ db, params, user }) => resources.removeFavourite(db, user().id, params),
  existsCollect: ({ db, params, user }) => ({ item: resources.isFavourite(db, user().id, params) }),
  listUserCollect: ({ db, params, user }) => resources.listFavourites(db, user().id, params),
  addCount: ({ db, params }) => resources.changeCount(db, params, 1),
  cancelCount: ({ db, params }) => resources.changeCount(db, params, -1),
  queryCount: ({ db, params }) => ({ list: resources.countsOf(db, params) }),
  listCount: ({ db, params }) => resources.listCounts(db, params),
}
