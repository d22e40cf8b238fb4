// The codes that prove an address: each for one purpose, for ten minutes, five tries and one use. Kept as hashes.
import { randomInt } from 'node:crypto'
import { emailForm } from '../src/shell/account/emailForm'
import { Refusal } from './answers'
import type { Db } from './database'
import type { SendMail } from './mail'
import { hash } from './secrets'

const life = 600_000
const pause = 55_000
const tries = 5

const subjects = {
  REGISTER: 'ZORVA：注册验证码 / sign-up code',
  MODIFY_PASSWORD: 'ZORVA：修改密码验证码 / password code',
  BIND_EMAIL: 'ZORVA：绑定邮箱验证码 / e-mail binding code',
}
export type Purpose = keyof typeof subjects
export const purposes = Object.keys(subjects) as Purpose[]

/** Mails a new code, at most one a minute; answers where the mail lies when there is no mail server. */
export async function sendMailCode(db: Db, sendMail: SendMail, email: string, purpose: Purpose) {
  if (!emailForm.test(email)) throw new Refusal('wrongEmail')
  const key = [email.toLowerCase(), purpose]
  const last = db.prepare('select sent from mail_code where email = ? and purpose = ?').get(...key) as
    { sent: number } | undefined
  if (last && Date.now() - last.sent < pause) throw new Refusal('tooOften')
  const code = String(randomInt(1_000_000)).padStart(6, '0')
  db.prepare('insert or replace into mail_code (email, purpose, code, sent) values (?, ?, ?, ?)').run(
    ...key,
    hash(code),
    Date.now(),
  )
  try {
    return await sendMail(email, subjects[purpose], `验证码 / verification code: ${code}`)
  } catch (error) {
    forget(db, email, purpose)
    throw error
  }
}

const forget = (db: Db, email: string, purpose: Purpose) =>
  db.prepare('delete from mail_code where email = ? and purpose = ?').run(email.toLowerCase(), purpose)

/** Takes a code; refuses one that is wrong, old, used or guessed at too often. */
export function useMailCode(db: Db, email: string, purpose: Purpose, code: string) {
  const key = [email.toLowerCase(), purpose]
  const sent = db
    .prepare('select code, sent, tries from mail_code where email = ? and purpose = ?')
    .get(...key) as { code: string; sent: number; tries: number } | undefined
  db.prepare('update mail_code set tries = tries + 1 where email = ? and purpose = ?').run(...key)
  const fits = sent && sent.tries < tries && Date.now() - sent.sent < life && sent.code === hash(code.trim())
  if (!fits) throw new Refusal('wrongCode')
  forget(db, email, purpose)
}
