import { LocaleUtil } from '@/plugins/locales'
import { CryptoUtil } from '../crypto'

/** The forms in which an address and a password travel. */
export const secretEmail = (email: string) => CryptoUtil.encrypt(email)
export const secretPassword = (password: string) => CryptoUtil.encrypt(CryptoUtil.signMD5Hex(password))

/** Leaves for the code-hosting service, whose answer comes back through the web service to this address. */
export function signInByCodeHost() {
  const callback = `${LocaleUtil.githubAuthCallbackUrl}?returnUrl=${encodeURIComponent(location.href)}`
  const state = Date.now().toString(6)
  location.assign(
    `${LocaleUtil.githubAuthUrl}&redirect_uri=${encodeURIComponent(callback)}&scope=user&state=${state}`,
  )
}
