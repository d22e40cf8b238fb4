// Accounts and sessions. A session id and a password are kept only as hashes.
import { createHash, randomBytes, randomInt, scryptSync, timingSafeEqual } from 'node:crypto'
import { emailForm } from '../src/shell/account/emailForm'
import { Refusal } from './answers'
import type { Db } from './database'

export interface User {
  id: string
  email: string
  password: string
  nickname: string
  avatar: string
  countryCode: string
  countryName: string
  job: string
  industry: string
  intro: string
  isManager: number
  superManager: number
  disableWaterMask: number
}

const day = 86_400_000
const sessionLife = 90 * day
const startLinkLife = day / 24
const codeLife = 600_000

const hash = (text: string) => createHash('sha256').update(text).digest('hex')
const newId = () => randomBytes(16).toString('hex')

function hashPassword(password: string, salt = newId()) {
  return `${salt}:${scryptSync(password, salt, 32).toString('hex')}`
}

function passwordFits(password: string, stored: string) {
  const [salt] = stored.split(':')
  const expected = Buffer.from(stored)
  const given = Buffer.from(hashPassword(password, salt))
  return expected.length === given.length && timingSafeEqual(expected, given)
}

const byEmail = (db: Db, email: string) =>
  db.prepare('select * from user where email = ?').get(email.toLowerCase()) as User | undefined

function addUser(db: Db, email: string, fields: Partial<User>) {
  const user = { id: newId(), password: '', nickname: email.split('@')[0]!, ...fields }
  const names = Object.keys(user)
  db.prepare(
    `insert into user (email, created, ${names.join(', ')}) values (?, ?${', ?'.repeat(names.length)})`,
  ).run(email.toLowerCase(), Date.now(), ...Object.values(user))
  return byEmail(db, email)!
}

/** The user of this machine, who may do everything and needs no password. */
export function localUser(db: Db, nickname: string) {
  const email = 'local@zorva.home'
  const rights = { isManager: 1, superManager: 1, disableWaterMask: 1 }
  return byEmail(db, email) ?? addUser(db, email, { nickname, ...rights })
}

/** Starts a session; one that is valid once is exchanged for a lasting one at its first use. */
export function startSession(db: Db, userId: string, once = false) {
  const id = newId()
  db.prepare('insert into session (key, userId, once, used) values (?, ?, ?, ?)').run(
    hash(id),
    userId,
    once ? 1 : 0,
    Date.now(),
  )
  return id
}

/** The user of a session, and the id that the session goes on under. */
export function resumeSession(db: Db, sessionId: unknown) {
  if (typeof sessionId !== 'string' || !sessionId) throw new Refusal('loginRequired')
  const key = hash(sessionId)
  const session = db.prepare('select userId, once, used from session where key = ?').get(key) as
    { userId: string; once: number; used: number } | undefined
  const user =
    session && (db.prepare('select * from user where id = ?').get(session.userId) as User | undefined)
  if (!user || Date.now() - session.used > (session.once ? startLinkLife : sessionLife)) {
    throw new Refusal('sessionExpired')
  }
  if (session.once) {
    endSession(db, sessionId)
    return { user, sessionId: startSession(db, user.id) }
  }
  if (Date.now() - session.used > day)
    db.prepare('update session set used = ? where key = ?').run(Date.now(), key)
  return { user, sessionId }
}

export function endSession(db: Db, sessionId: unknown) {
  db.prepare('delete from session where key = ?').run(hash(String(sessionId)))
}

export function signIn(db: Db, email: string, password: string) {
  const user = byEmail(db, email)
  if (!user?.password || !passwordFits(password, user.password)) throw new Refusal('wrongLogin')
  return { user, sessionId: startSession(db, user.id) }
}

export function signUp(db: Db, email: string, code: string, password: string, fields: Partial<User>) {
  checkEmail(email)
  if (!password) throw new Refusal('badParameter')
  if (byEmail(db, email)) throw new Refusal('emailTaken')
  useMailCode(db, email, 'REGISTER', code)
  const user = addUser(db, email, { ...fields, password: hashPassword(password) })
  return { user, sessionId: startSession(db, user.id) }
}

/** Sets a new password and ends every session that the old one opened. */
export function changePassword(db: Db, email: string, code: string, password: string) {
  if (!password) throw new Refusal('badParameter')
  useMailCode(db, email, 'MODIFY_PASSWORD', code)
  const user = byEmail(db, email)
  if (!user) throw new Refusal('wrongCode')
  db.prepare('update user set password = ? where id = ?').run(hashPassword(password), user.id)
  db.prepare('delete from session where userId = ?').run(user.id)
}

const profileFields = ['nickname', 'countryCode', 'countryName', 'job', 'industry', 'intro'] as const

export function updateProfile(db: Db, userId: string, values: Record<string, unknown>) {
  for (const field of profileFields) {
    if (values[field] == null) continue
    db.prepare(`update user set ${field} = ? where id = ?`).run(String(values[field]).slice(0, 2000), userId)
  }
}

export function checkEmail(email: string) {
  if (!emailForm.test(email)) throw new Refusal('badParameter')
}

/** A new code for one purpose of one address, at most one a minute. */
export function newMailCode(db: Db, email: string, purpose: string) {
  checkEmail(email)
  const key = [email.toLowerCase(), purpose]
  const last = db.prepare('select sent from mail_code where email = ? and purpose = ?').get(...key) as
    { sent: number } | undefined
  if (last && Date.now() - last.sent < 55_000) throw new Refusal('tooOften')
  const code = String(randomInt(1_000_000)).padStart(6, '0')
  db.prepare('insert or replace into mail_code (email, purpose, code, sent) values (?, ?, ?, ?)').run(
    ...key,
    hash(code),
    Date.now(),
  )
  return code
}

function useMailCode(db: Db, email: string, purpose: string, code: string) {
  const key = [email.toLowerCase(), purpose]
  const sent = db
    .prepare('select code, sent, tries from mail_code where email = ? and purpose = ?')
    .get(...key) as { code: string; sent: number; tries: number } | undefined
  db.prepare('update mail_code set tries = tries + 1 where email = ? and purpose = ?').run(...key)
  const fits = sent && sent.tries < 5 && Date.now() - sent.sent < codeLife && sent.code === hash(code.trim())
  if (!fits) throw new Refusal('wrongCode')
  db.prepare('delete from mail_code where email = ? and purpose = ?').run(...key)
}
