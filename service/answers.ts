/** The answer codes of the service; 0 is success. The page acts by itself on the first two. */
export const codes = {
  sessionExpired: 130002,
  loginRequired: 120003,
  badSignature: 110001,
  badParameter: 110002,
  tooOften: 110003,
  empty: 110004,
  tooLong: 110005,
  wrongEmail: 110006,
  wrongLogin: 120001,
  wrongCode: 120002,
  emailTaken: 120004,
  forbidden: 120005,
  lastSignIn: 120006,
  noPassword: 120007,
  lockedOut: 120008,
  unknownEmail: 120009,
  failed: 100001,
} as const

/**
 * Chinese stands first and English second, and refusalAnswer picks by that position, so the two
 * must not be swapped. The key type ties this table to codes: a new code without its pair of texts
 * does not compile.
 */
const messages: Record<keyof typeof codes, [zh: string, en: string]> = {
  sessionExpired: ['登录过期，请重新登录!', 'Your session has expired, please sign in again.'],
  loginRequired: ['请先登录后再执行此操作!', 'Please sign in first.'],
  badSignature: ['请求签名无效', 'The request is not signed correctly.'],
  badParameter: ['请求参数错误', 'A parameter is missing or wrong.'],
  tooOften: ['请求过于频繁，请稍后再试', 'Too many requests, please try again in a minute.'],
  empty: ['内容不能为空', 'Something that is needed is empty.'],
  tooLong: ['内容过长', 'The text is too long.'],
  wrongEmail: ['邮箱号格式错误', 'This is not an e-mail address.'],
  wrongLogin: ['邮箱号或密码错误', 'Wrong e-mail address or password.'],
  wrongCode: ['验证码错误或已过期', 'The verification code is wrong or has expired.'],
  noPassword: [
    '这个账号还没有密码，请点击“忘记密码?”设置一个',
    'This account has no password yet: choose one with "Forgot Password?".',
  ],
  lockedOut: [
    '密码输错太多次，请十分钟后再试，或者点击“忘记密码?”换一个',
    'Too many wrong passwords. Try again in ten minutes, or choose another one with "Forgot Password?".',
  ],
  unknownEmail: ['该邮箱号还没有注册', 'There is no account with this e-mail address.'],
  emailTaken: ['该邮箱号已注册', 'This e-mail address is already registered.'],
  forbidden: ['没有权限执行此操作', 'You are not allowed to do this.'],
  lastSignIn: ['不允许解绑所有登录方式', 'At least one way to sign in must stay.'],
  failed: ['服务内部错误', 'The service failed.'],
}

/** Thrown by an endpoint that refuses a call. */
export class Refusal extends Error {
  /**
   * The reason is a key of codes, not a text for people. It is also the Error's message, so a log
   * shows a word such as wrongCode; number and wording are looked up in refusalAnswer.
   */
  constructor(readonly reason: keyof typeof codes) {
    super(reason)
  }
}

/**
 * Example: tooLong with en_US gives code 110005, the English sentence and null as data. Whatever
 * else comes as locale, also none at all, gets the Chinese text.
 */
export function refusalAnswer(reason: keyof typeof codes, locale: unknown) {
  return { code: codes[reason], msg: messages[reason][locale === 'en_US' ? 1 : 0], data: null }
}
