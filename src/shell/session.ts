import { reactive } from 'vue'
import { ApiEndpoints } from './api'
import { config } from '@/base/config'
import { CryptoUtil } from './crypto'
import { deviceId } from '@/base/deviceId'
import { USER_AVATAR, USER_SESSION } from '@/base/keys'
import { permData } from '@/base/permissions'
import { request, setSession } from './request'
import { router } from './router'
import { LocalStore } from '@/base/storage'

export interface SessionUser {
  online: boolean
  unReadMsgCount: number
  deviceId?: string
  avatar?: string
  nickname?: string
  sessionId?: string
  userId?: string
  /** Masked: the address itself is not kept. */
  email?: string
  countryCode?: string
  countryName?: string
  job?: string
  industry?: string
  intro?: string
  /** `permData`, encrypted. */
  mntData?: string
}

/** What the service answers to a sign-in. */
export interface LoginAnswer extends Omit<SessionUser, 'online' | 'deviceId' | 'mntData'> {
  isManager?: boolean
  manager?: boolean
  superManager?: boolean
  disableWaterMask?: boolean
}

/** A favourite of the user. */
export interface CollectItem {
  type: string
  id: string
}

const defaultAvatar = '/avatar.svg'
const revalidateAfter = 6000

/** The page's one user, signed in or a guest. */
export class UserSession {
  static readonly USER_SESSION = USER_SESSION
  static readonly permData = permData
  /** Emptied and refilled in place, so that whoever watches it follows. */
  static readonly collectItems = reactive<CollectItem[]>([])
  /** The latest change of the profile, until the service has answered it. */
  static saving: Promise<unknown> = Promise.resolve()
  private static collecting?: Promise<CollectItem[]>
  private static user?: SessionUser

  static getUser(): SessionUser {
    return UserSession.user ?? UserSession.init()
  }

  /** Restores the stored user. */
  static init(): SessionUser {
    const stored = LocalStore.get(USER_SESSION)
    const valid = stored?.online === true && readRights(stored.mntData)
    const user = reactive<SessionUser>(valid ? stored : { online: false, unReadMsgCount: 0 })
    UserSession.user = user
    user.deviceId ||= deviceId()
    if (user.online) {
      user.avatar = LocalStore.get(USER_AVATAR) || user.avatar
      setTimeout(revalidate, revalidateAfter, user.sessionId)
    }
    return user
  }

  static login(answer: LoginAnswer, navigate = true) {
    const user = UserSession.getUser()
    const sameUser = user.userId === answer.userId
    if (!sameUser) LocalStore.remove(USER_AVATAR)
    const { nickname, sessionId, userId, countryCode, countryName, job, industry, intro, unReadMsgCount } =
      answer
    Object.assign(user, {
      online: true,
      avatar: answer.avatar || LocalStore.get(USER_AVATAR) || defaultAvatar,
      ...{ nickname, sessionId, userId, countryCode, countryName, job, industry, intro, unReadMsgCount },
    })
    if (answer.email) user.email = CryptoUtil.maskData(CryptoUtil.decrypt(answer.email))
    permData.isManager = answer.isManager ?? answer.manager
    permData.superManager = answer.superManager
    permData.disableWaterMask = answer.disableWaterMask
    UserSession.updateUserInfo()
    UserSession.initUserCollect().catch(() => {}) // told by the call itself
    if (!navigate) return
    if (router.currentRoute.value.name === 'Home') void router.push({ name: 'UserDrawing' })
    else location.reload()
  }

  /** Signs out on this device. The other fields stay until the next login or reload. */
  static logout() {
    UserSession.getUser().online = false
    LocalStore.remove(USER_SESSION)
    UserSession.collectItems.length = 0
    UserSession.collecting = undefined
    // A session may end at any moment: a screen that guests may use keeps what is being typed there.
    if (router.currentRoute.value.meta.needLogin) void router.push({ name: 'Home' })
  }

  /** The windows of a browser have one user: takes over who has signed in or out in another one. */
  static follow() {
    const user = UserSession.getUser()
    const stored = LocalStore.get(USER_SESSION)
    if (stored?.online !== true) return void (user.online && UserSession.logout())
    const isOther = stored.userId !== user.userId
    readRights(stored.mntData)
    Object.assign(user, stored)
    if (isOther) UserSession.initUserCollect().catch(() => {})
  }

  static updateUserInfo() {
    const user = UserSession.getUser()
    user.mntData = CryptoUtil.encrypt(JSON.stringify(permData))
    return LocalStore.set(USER_SESSION, user)
  }

  /** The favourites once they are known: asked for when a screen first shows them. */
  static async favourites(): Promise<readonly CollectItem[]> {
    if (!UserSession.getUser().online) return []
    return (UserSession.collecting ?? UserSession.initUserCollect()).catch(() => [])
  }

  static initUserCollect(): Promise<CollectItem[]> {
    const loading = UserSession.loadUserCollect()
    loading.catch(() => (UserSession.collecting = undefined))
    return (UserSession.collecting = loading)
  }

  private static async loadUserCollect(): Promise<CollectItem[]> {
    const { data } = await request(ApiEndpoints.listUserCollect, {
      type: 'TEMPLATE',
      returnResourceData: false,
      size: 200,
      current: 1,
      isAsc: true,
    })
    const records: { type: string; resourceId: string }[] = data.data.records
    if (!UserSession.getUser().online) return []
    const items = records.map(({ type, resourceId }) => ({ type, id: resourceId }))
    UserSession.collectItems.splice(0, Infinity, ...items)
    return UserSession.collectItems
  }
}

setSession(UserSession)

/**
 * Takes the stored rights. False when they can't be read: they were written with the key of another installation
 * of the service, which knows the session no more.
 */
function readRights(mntData?: string): boolean {
  if (!mntData || !config.signKey) return true
  try {
    Object.assign(permData, JSON.parse(CryptoUtil.decrypt(mntData)))
    return true
  } catch {
    return false
  }
}

/** Asks the service about the restored session, unless the user has signed out or changed meanwhile. */
async function revalidate(sessionId: string) {
  const isCurrent = () => {
    const user = UserSession.getUser()
    return user.online && user.sessionId === sessionId
  }
  const { saving } = UserSession
  await saving
  if (!isCurrent()) return
  const { data } = await request(ApiEndpoints.getLoginInfoBySession, { sessionId })
  // The answer doesn't know what has been changed since.
  if (UserSession.saving !== saving) return revalidate(sessionId)
  if (isCurrent()) UserSession.login(data.data, false)
}
