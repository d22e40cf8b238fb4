/**
 * Describes the web service's endpoints as plain data: a path, an HTTP method and whether the call
 * is signed. Two builders append `.do` to the path and bring a default method, POST for signed
 * calls and GET for the others, which a second argument overrides. `request` takes such an entry,
 * adds `sign` and `timestamp` to the parameters where the entry wants them, and sends the call to
 * the path below the configured service address.
 */
export enum HttpMethod {
  get = 'get',
  post = 'post',
  put = 'put',
  delete = 'delete',
  head = 'head',
  patch = 'patch',
}

export interface ApiEntry {
  /** Path below the service's address. */
  url: string
  /**
   * Decides where the parameters go: get, delete and head put them into the query string without
   * null and undefined, the other methods into a JSON body.
   */
  type: HttpMethod
  /** The call carries its signature and its time. */
  needSign: boolean
}

/**
 * Without a configured signing key `request` rejects such an entry before anything is sent.
 */
const signed = (path: string, type = HttpMethod.post): ApiEntry => ({
  url: `${path}.do`,
  type,
  needSign: true,
})
const plain = (path: string, type = HttpMethod.get): ApiEntry => ({
  url: `${path}.do`,
  type,
  needSign: false,
})
/**
 * Short names for the entries that depart from their builder's default, such as
 * `plain('/user/logout', post)`.
 */
const { get, post } = HttpMethod

/** The web service's endpoints. */
export const ApiEndpoints = {
  getLoginInfoBySession: plain('/user/getLoginInfoBySession'),
  login: signed('/user/login'),
  logon: signed('/user/logon'),
  logout: plain('/user/logout', post),
  modifyLoginPwd: signed('/user/modifyLoginPwd'),
  updateUserInfo: signed('/user/updateUserInfo'),
  sendEmailAuthCode: signed('/email/sendEmailAuthCode'),
  addToCollect: signed('/user/collect/add'),
  removeFromCollect: signed('/user/collect/remove'),
  existsCollect: signed('/user/collect/exists'),
  listUserCollect: signed('/user/collect/list'),
  addCount: signed('/res/count/add'),
  cancelCount: signed('/res/count/cancel'),
  queryCount: signed('/res/count/query'),
  listCount: signed('/res/count/list'),
  feedback: signed('/help/feedback'),
  replyFeedback: signed('/help/replyFeedback'),
  userListFeedback: signed('/help/user/feedback/list'),
  addCooperationInfo: signed('/help/cooperation/add'),
  bindEmail: signed('/user/bindEmail'),
  unbindAccount: signed('/user/unbindAccount'),
  getBindList: plain('/user/getBindList'),
  getWechatAuthCode: plain('/wechat/getAuthCode'),
  listMntUserList: signed('/mnt/user/list'),
  updateWaterMaskStatus: plain('/mnt/user/updateWaterMaskStatus'),
  updateManagerStatus: plain('/mnt/user/updateManagerStatus'),
  userMntListFeedback: signed('/mnt/help/listFeedback'),
  listFeedbackChildren: signed('/mnt/help/listFeedbackChildren', get),
  replyMntFeedback: signed('/mnt/help/replyFeedback'),
  topMntFeedback: signed('/mnt/help/topFeedback', get),
  switchFeedbackOrder: signed('/mnt/help/switchFeedbackOrder'),
  sendMessage: signed('/msg/sendMessage'),
  updateMessage: signed('/msg/updateMessage'),
  readMessage: signed('/msg/read', get),
  receivedMessage: signed('/msg/received', get),
  deleteMessage: signed('/msg/delete', get),
  countMessage: signed('/msg/count', get),
  countUnReadMessage: signed('/msg/countUnRead', get),
  listMessage: signed('/msg/list'),
}
