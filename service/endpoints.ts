// What each endpoint does and who may call it. It gets the caller's parameters and gives the answer's data.
import { emailForm } from '../src/shell/account/emailForm'
import type { ApiEndpoints } from '../src/shell/api'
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

/**
 * What a handler gets to work with. The secret is the key with which secretText decrypts
 * parameters and welcome encrypts the address it sends back.
 */
interface Call {
  db: Db
  params: Params
  sendMail: SendMail
  secret: string
}

/**
 * The Endpoint type gives this form to handlers that ask for a signed-in caller. One marked
 * 'anyone' gets a plain Call, so reading user there does not compile; it has to look the user up
 * with caller.
 */
interface UserCall extends Call {
  /** Who calls. */
  user: users.User
}

/** What an endpoint does, and who may ask for it: the service checks that before anything runs. */
export type Endpoint =
  | { by: 'anyone'; run(call: Call): unknown }
  | { by: 'user' | 'manager' | 'superManager'; run(call: UserCall): unknown }

/** A text that travels encrypted with the signing key. */
const secretText = ({ params, secret }: Call, name: string) =>
  CryptoUtil.decrypt(text(params, name, 1000), secret)

/**
 * The address is decrypted first and then tested, so what callers get has the form of an address.
 * login does not come through here: there a malformed address goes on to the password check
 * instead of being refused as wrongEmail.
 */
function email(call: Call) {
  const address = secretText(call, 'email')
  if (!emailForm.test(address)) throw new Refusal('wrongEmail')
  return address
}

/** Tells the page who has signed in. */
function welcome({ db, params, secret }: Call, userId: string, sessionId: string) {
  // The user returned here is used for the rest of the answer, and its deviceId decides what
  // claimFromDevice takes over. The claim runs when the session id differs from the one the page
  // sent, as after login or signUp. Unread messages are counted after it, so that messages just
  // moved from the device to the account are already in place.
  const user = users.noteVisit(db, userId, params)
  // A session that goes on is no new sign-in.
  if (sessionId !== params.sessionId) feedback.claimFromDevice(db, user)
  const { id, nickname, avatar, countryCode, countryName, job, industry, intro } = user
  // Only a real address is encrypted. Where emailOf finds none, its falsy value goes out as it is,
  // and the page can tell that the account has no address.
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

/**
 * The parameters are read and decrypted before addUserByEmail starts, so a malformed address is
 * refused before any account is touched.
 */
async function signUp(call: Call) {
  const { db, params } = call
  const user = await users.addUserByEmail(
    db,
    email(call),
    text(params, 'authCode'),
    secretText(call, 'password'),
    {
      countryCode: optionalText(params, 'country', 8),
      countryName: optionalText(params, 'countryName', 64),
    },
  )
  // A session row refers to a user row, so it can be started only when the account exists. The new
  // id then makes welcome claim what was written on this device as a guest.
  return welcome(call, user.id, startSession(db, user.id))
}

/** Under which the page counts likes of the comments that it brings itself. */
const ownComments = 'defaultTest'

/** The signed-in user of a call that guests may make, too. */
const caller = ({ db, params }: Call) => resumeSession(db, params.sessionId).user

/** Feedback remembers who likes it; everything else is only counted. */
const changeCount = (step: 1 | -1) => (call: Call) =>
  call.params.resourceType === 'FEEDBACK' && call.params.resourceId !== ownComments
    ? feedback.markFeedback(call.db, caller(call), call.params, step > 0)
    : resources.changeCount(call.db, call.params, step)

/** Anybody may write feedback. Whose session has ended meanwhile is a guest: what was typed is not lost. */
function writerOf(call: Call) {
  // caller throws when the session can't be resumed, and that is caught here instead of reaching
  // the page. The id returned for a guest is the one that claimFromDevice looks for when somebody
  // signs in on the same device later.
  try {
    return caller(call).id
  } catch {
    return ''
  }
}

/**
 * The keys must be names from ApiEndpoints, so a misspelt one does not compile, while a name
 * without an entry is allowed. A handler returns the data, or a promise of it, and refuses by
 * throwing a Refusal.
 */
export const endpoints: Partial<Record<keyof typeof ApiEndpoints, Endpoint>> = {
  getLoginInfoBySession: {
    by: 'anyone',
    // The id passed on is the one that resumeSession returns, not the one that was sent: welcome
    // compares the two to tell a continued session from a new one.
    run(call) {
      const { user, sessionId } = resumeSession(call.db, call.params.sessionId)
      return welcome(call, user.id, sessionId)
    },
  },
  login: {
    by: 'anyone',
    // The password check is awaited first; if it throws, no session is started.
    async run(call) {
      const user = await users.userByPassword(
        call.db,
        secretText(call, 'email'),
        secretText(call, 'password'),
      )
      return welcome(call, user.id, startSession(call.db, user.id))
    },
  },
  logon: { by: 'anyone', run: signUp },
  logout: { by: 'anyone', run: ({ db, params }) => signOut(db, params.sessionId) },
  modifyLoginPwd: {
    by: 'anyone',
    // Open to anyone, because somebody who has forgotten the password can't be signed in. The
    // authToken goes to changePassword in place of a session.
    run: (call) =>
      users.changePassword(
        call.db,
        email(call),
        text(call.params, 'authToken'),
        secretText(call, 'password'),
      ),
  },
  updateUserInfo: { by: 'user', run: ({ db, params, user }) => users.updateProfile(db, user.id, params) },
  sendEmailAuthCode: {
    by: 'anyone',
    // The purpose has to be one of purposes and the address well formed before sendMailCode runs,
    // so a bad call sends no mail.
    async run(call) {
      const purpose = choice(call.params, 'templateType', purposes)
      return { item: await sendMailCode(call.db, call.sendMail, email(call), purpose) }
    },
  },
  bindEmail: {
    by: 'user',
    // Both are needed here: a session, which says whose account it is, and the authToken that
    // comes with the new address.
    run: (call) => users.bindEmail(call.db, call.user, email(call), text(call.params, 'authToken')),
  },
  getBindList: {
    by: 'user',
    // The list has one entry, for e-mail. Its sub is true when the account has an address and
    // false when it has none.
    run: ({ user }) => ({ list: [{ type: 'EMAIL', sub: !!users.emailOf(user) }] }),
  },
  // An address is the only way to sign in that this service knows, so there is never another one left.
  unbindAccount: {
    by: 'user',
    run() {
      throw new Refusal('lastSignIn')
    },
  },

  addToCollect: { by: 'user', run: ({ db, params, user }) => resources.addFavourite(db, user.id, params) },
  removeFromCollect: {
    by: 'user',
    run: ({ db, params, user }) => resources.removeFavourite(db, user.id, params),
  },
  existsCollect: {
    by: 'user',
    run: ({ db, params, user }) => ({ item: resources.isFavourite(db, user.id, params) }),
  },
  listUserCollect: {
    by: 'user',
    run: ({ db, params, user }) => resources.listFavourites(db, user.id, params),
  },
  addCount: { by: 'anyone', run: changeCount(1) },
  cancelCount: { by: 'anyone', run: changeCount(-1) },
  queryCount: { by: 'anyone', run: ({ db, params }) => ({ list: resources.countsOf(db, params) }) },
  listCount: { by: 'anyone', run: ({ db, params }) => resources.listCounts(db, params) },

  feedback: { by: 'anyone', run: (call) => feedback.addFeedback(call.db, writerOf(call), call.params) },
  userListFeedback: {
    by: 'user',
    run: ({ db, params, user }) => feedback.listOwnFeedback(db, user, params),
  },
  replyFeedback: { by: 'user', run: ({ db, params, user }) => feedback.reply(db, user, params, false) },
  addCooperationInfo: {
    by: 'anyone',
    // Guests may ask, too, so the address comes from the parameters and not from an account; email
    // refuses a malformed one first.
    run: (call) => managers.askForCooperation(call.db, email(call), call.params),
  },

  countUnReadMessage: { by: 'user', run: ({ db, user }) => ({ item: messages.countUnread(db, user) }) },
  listMessage: { by: 'user', run: ({ db, params, user }) => messages.listMessages(db, user, params) },
  readMessage: { by: 'user', run: ({ db, params, user }) => messages.readMessages(db, user, params) },

  sendMessage: { by: 'manager', run: ({ db, params, user }) => messages.sendMessage(db, user, params) },
  listMntUserList: { by: 'manager', run: ({ db, params }) => managers.listUsers(db, params) },
  updateWaterMaskStatus: {
    by: 'manager',
    run: ({ db, params, user }) => managers.setWatermark(db, user, params),
  },
  updateManagerStatus: { by: 'superManager', run: ({ db, params }) => managers.setManager(db, params) },
  userMntListFeedback: {
    by: 'manager',
    // The manager is passed on as the reader: like and dislike in the list are the manager's own
    // marks, while the counts are everybody's.
    run: ({ db, params, user }) => feedback.listFeedback(db, user, params),
  },
  listFeedbackChildren: {
    by: 'manager',
    run: ({ db, params, user }) => feedback.listReplies(db, user, params),
  },
  replyMntFeedback: { by: 'manager', run: ({ db, params, user }) => feedback.reply(db, user, params, true) },
  topMntFeedback: { by: 'manager', run: ({ db, params }) => feedback.pinFeedback(db, params) },
}
