// What each endpoint does. A handler gets the caller's parameters and gives the answer's data.
import { emailForm } from '../src/shell/account/emailForm'
import { CryptoUtil } from '../src/shell/crypto'
import { Refusal } from './answers'
import type { Db } from './database'
import * as feedback from './feedback'
import type { SendMail } from './mail'
import { purposes, sendMailCode } from './mailCodes'
import * as managers from './managers'
import * as messages from './messages'
import { choice, optionalText, text, type Params } from './params'
import * as resources from './resources'
import { resumeSession, signOut, startSession } from './sessions'
import * as users from './users'

export interface Call {
  db: Db
  params: Params
  sendMail: SendMail
  secret: string
  /** The signed-in user; refuses the call of a guest. */
  user(): users.User
  /** The signed-in user, who must be a manager. */
  manager(): users.User
}

/** A text that travels encrypted with the signing key. */
const secretText = ({ params, secret }: Call, name: string) =>
  CryptoUtil.decrypt(text(params, name, 1000), secret)

function email(call: Call) {
  const address = secretText(call, 'email')
  if (!emailForm.test(address)) throw new Refusal('wrongEmail')
  return address
}

/** Tells the page who has signed in. */
function welcome({ db, params, secret }: Call, userId: string, sessionId: string) {
  const user = users.noteVisit(db, userId, params)
  // A session that goes on is no new sign-in.
  if (sessionId !== params.sessionId) feedback.claimFromDevice(db, user)
  const { id, nickname, avatar, countryCode, countryName, job, industry, intro } = user
  const address = users.emailOf(user)
  return {
    userId: id,
    sessionId,
    email: address && CryptoUtil.encrypt(address, secret),
    ...{ nickname, avatar, countryCode, countryName, job, industry, intro },
    isManager: !!user.isManager,
    superManager: !!user.superManager,
    disableWaterMask: !!user.disableWaterMask,
    unReadMsgCount: messages.countUnread(db, user),
  }
}

function signUp(call: Call) {
  const { db, params } = call
  const user = users.addUserByEmail(db, email(call), text(params, 'authCode'), secretText(call, 'password'), {
    countryCode: optionalText(params, 'country', 8),
    countryName: optionalText(params, 'countryName', 64),
  })
  return welcome(call, user.id, startSession(db, user.id))
}

/** Under which the page counts likes of the comments that it brings itself. */
const ownComments = 'defaultTest'

/** Feedback remembers who likes it; everything else is only counted. */
const changeCount = (step: 1 | -1) => (call: Call) =>
  call.params.resourceType === 'FEEDBACK' && call.params.resourceId !== ownComments
    ? feedback.markFeedback(call.db, call.user(), call.params, step > 0)
    : resources.changeCount(call.db, call.params, step)

/** Anybody may write feedback. Whose session has ended meanwhile is a guest: what was typed is not lost. */
function writerOf({ user }: Call) {
  try {
    return user().id
  } catch {
    return ''
  }
}

export const handlers: Record<string, (call: Call) => unknown> = {
  getLoginInfoBySession(call) {
    const { user, sessionId } = resumeSession(call.db, call.params.sessionId)
    return welcome(call, user.id, sessionId)
  },
  login(call) {
    const user = users.userByPassword(call.db, secretText(call, 'email'), secretText(call, 'password'))
    return welcome(call, user.id, startSession(call.db, user.id))
  },
  logon: signUp,
  logout: ({ db, params }) => signOut(db, params.sessionId),
  modifyLoginPwd: (call) =>
    users.changePassword(call.db, email(call), text(call.params, 'authToken'), secretText(call, 'password')),
  updateUserInfo: ({ db, params, user }) => users.updateProfile(db, user().id, params),
  async sendEmailAuthCode(call) {
    const purpose = choice(call.params, 'templateType', purposes)
    return { item: await sendMailCode(call.db, call.sendMail, email(call), purpose) }
  },
  bindEmail: (call) => users.bindEmail(call.db, call.user(), email(call), text(call.params, 'authToken')),
  getBindList: ({ user }) => ({ list: [{ type: 'EMAIL', sub: !!users.emailOf(user()) }] }),
  // An address is the only way to sign in that this service knows, so there is never another one left.
  unbindAccount({ user }) {
    user()
    throw new Refusal('lastSignIn')
  },

  addToCollect: ({ db, params, user }) => resources.addFavourite(db, user().id, params),
  removeFromCollect: ({ db, params, user }) => resources.removeFavourite(db, user().id, params),
  existsCollect: ({ db, params, user }) => ({ item: resources.isFavourite(db, user().id, params) }),
  listUserCollect: ({ db, params, user }) => resources.listFavourites(db, user().id, params),
  addCount: changeCount(1),
  cancelCount: changeCount(-1),
  queryCount: ({ db, params }) => ({ list: resources.countsOf(db, params) }),
  listCount: ({ db, params }) => resources.listCounts(db, params),

  feedback: (call) => feedback.addFeedback(call.db, writerOf(call), call.params),
  userListFeedback: ({ db, params, user }) => feedback.listOwnFeedback(db, user(), params),
  replyFeedback: ({ db, params, user }) => feedback.reply(db, user(), params, false),
  addCooperationInfo: (call) => managers.askForCooperation(call.db, email(call), call.params),

  countUnReadMessage: ({ db, user }) => ({ item: messages.countUnread(db, user()) }),
  listMessage: ({ db, params, user }) => messages.listMessages(db, user(), params),
  readMessage: ({ db, params, user }) => messages.readMessages(db, user(), params),

  sendMessage: ({ db, params, manager }) => messages.sendMessage(db, manager(), params),
  listMntUserList({ db, params, manager }) {
    manager()
    return managers.listUsers(db, params)
  },
  updateWaterMaskStatus: ({ db, params, manager }) => managers.setWatermark(db, manager(), params),
  updateManagerStatus({ db, params, manager }) {
    if (!manager().superManager) throw new Refusal('forbidden')
    managers.setManager(db, params)
  },
  userMntListFeedback: ({ db, params, manager }) => feedback.listFeedback(db, manager(), params),
  listFeedbackChildren: ({ db, params, manager }) => feedback.listReplies(db, manager(), params),
  replyMntFeedback: ({ db, params, manager }) => feedback.reply(db, manager(), params, true),
  topMntFeedback({ db, params, manager }) {
    manager()
    feedback.pinFeedback(db, params)
  },
}
