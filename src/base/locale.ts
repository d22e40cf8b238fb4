import { i18n, systemLocale, t } from '@/plugins/locales'
import { LOCALE } from '@/plugins/locales/choice'
import { config } from './config'
import { toast } from './toast'

export type LocaleChoice = 'auto' | 'zh-CN' | 'en-US'

/** Follows the user's choice; the page starts again, since much reads the language only once. */
export function switchLanguage(choice: LocaleChoice) {
  if (choice === i18n.locale) return
  if (choice === 'auto') localStorage.removeItem(LOCALE)
  else localStorage.setItem(LOCALE, choice)
  const locale = choice === 'auto' ? systemLocale() : choice
  if (locale === i18n.locale) return toast.info(t('当前语言已经跟随系统设置，无需更换!'))
  i18n.locale = locale
  location.reload()
}

export class LocaleUtil {
  /** Stands in for a picture that fails to load. */
  static readonly DEFAULT_FAILED_IMG = '/failed.svg'
  static readonly githubAuthUrl = config.githubAuthUrl
  static readonly githubAuthCallbackUrl = `${config.serviceUrl}/github/authCallback.do`

  static getLocale() {
    return i18n.locale || 'en-US'
  }

  static isChinese() {
    return LocaleUtil.getLocale() !== 'en-US'
  }
}
