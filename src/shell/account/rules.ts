import type { FormItemRule } from 'element-plus'
import { type Phrase, t } from '@/plugins/locales'
import { emailForm } from './emailForm'

/** At least eight characters, with a letter, a digit and something else among them. */
const passwordForm = /^(?=.*[A-Za-z])(?=.*\d)(?=.*[^A-Za-z\d]).{8,}$/

/** What is wrong with an e-mail address; empty when it is right. */
export function emailFault(email: string): Phrase | '' {
  if (!email) return '邮箱号不允许为空'
  return emailForm.test(email) ? '' : '邮箱号格式错误'
}

export function passwordFault(password: string): Phrase | '' {
  if (!password) return '密码不允许为空'
  return passwordForm.test(password) ? '' : '至少8位且必有数字+特殊字符+字母'
}

const rule = (fault: (value: string) => Phrase | ''): FormItemRule => ({
  required: true,
  trigger: 'change',
  validator: (_, value, done) => {
    const text = fault(value)
    done(text ? new Error(t(text)) : undefined)
  },
})

/** A rule of the forms: the field must not be empty. */
export const filled = (message: Phrase) => rule((value) => (value ? '' : message))
/** The same for a text, which the service takes up to a length. */
export const line = (message: Phrase) =>
  rule((value) => (!value ? message : value.length > 200 ? '内容过长，最多200字' : ''))
export const longText = (message: Phrase) =>
  rule((value) => (!value ? message : value.length > 20_000 ? '内容过长，最多20000字' : ''))
export const emailRule = rule(emailFault)
export const passwordRule = rule(passwordFault)
