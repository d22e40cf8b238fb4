import { RETURN_KEY } from '@/base/keys'
import { LocalStore } from '@/base/storage'
import { toast } from '@/base/toast'
import { type Phrase, t } from '@/plugins/locales'
import { LocaleUtil } from '@/base/locale'
import { ApiEndpoints } from '../api'
import { CryptoUtil } from '../crypto'
import { request, RequestError } from '../request'
import { router, staysFor } from '../router'
import { UserSession } from '../session'

/** The forms in which an address and a password travel. */
export const secretEmail = (email: string) => CryptoUtil.encrypt(email)
export const secretPassword = (password: string) => CryptoUtil.encrypt(CryptoUtil.signMD5Hex(password))

/** Leaves for the code-hosting service, whose answer comes back through the web service to this address. */
export function signInByCodeHost(query = '') {
  // The other service needs the whole address.
  const answerTo = new URL(LocaleUtil.githubAuthCallbackUrl, location.href)
  const callback = `${answerTo}?returnUrl=${encodeURIComponent(location.href)}${query}`
  const state = Date.now().toString(6)
  location.assign(
    `${LocaleUtil.githubAuthUrl}&redirect_uri=${encodeURIComponent(callback)}&scope=user&state=${state}`,
  )
}

/** Signs in by what the service answers. Who has gone to another page meanwhile stays there. */
export async function signInBy(answer: ReturnType<typeof request>, done: Phrase = '登录成功!') {
  const stays = await staysFor(answer)
  const { data } = await answer
  toast.success(t(done))
  UserSession.login(data.data, stays)
}

/** Ends the session. The user of this machine may have no password: the service gives a key for the way back. */
export async function signOut() {
  const answer = request(ApiEndpoints.logout)
  const stays = await staysFor(answer)
  const { data } = await answer
  if (data.data.item) LocalStore.set(RETURN_KEY, { sessionId: data.data.item })
  UserSession.logout()
  if (stays) void router.push({ name: 'Home' })
}

export const canReturn = () => !!LocalStore.get(RETURN_KEY)

/** Signs the user of this machine in again, by the key that works once. */
export async function returnToMachine() {
  try {
    await signInBy(request(ApiEndpoints.getLoginInfoBySession, LocalStore.get(RETURN_KEY)))
    LocalStore.remove(RETURN_KEY)
  } catch (error) {
    if (error instanceof RequestError && error.code) LocalStore.remove(RETURN_KEY)
    throw error
  }
}
