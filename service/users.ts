// Accounts. A password is kept only as a hash.
import { scryptSync, timingSafeEqual } from 'node:crypto'
import { Refusal } from './answers'
import type { Db } from './database'
import { useMailCode } from './mailCodes'
import { optionalText, type Params } from './params'
import { newId } from './secrets'

export interface User {
  id: string
  /** The user's id while there is no address. */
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
  deviceId: string
  locale: string
  created: number
  emailSince: number
  lastLogin: number
  lastActive: number
}

function hashPassword(password: string, salt = newId()) {
  return `${salt}:${scryptSync(password, salt, 32).toString('hex')}`
}

function passwordFits(password: string, stored: string) {
  const [salt] = stored.split(':')
  const expected = Buffer.from(stored)
  const given = Buffer.from(hashPassword(password, salt))
  return expected.length === given.length && timingSafeEqual(expected, given)
}

export const userById = (db: Db, id: string) =>
  db.prepare('select * from user where id = ?').get(id) as User | undefined

const byEmail = (db: Db, email: string) =>
  db.prepare('select * from user where email = ?').get(email.toLowerCase()) as User | undefined

export const emailOf = ({ id, email }: User) => (email === id ? '' : email)

function addUser(db: Db, fields: Partial<User>) {
  const id = newId()
  const now = Date.now()
  const user = { id, email: id, created: now, lastLogin: now, lastActive: now, ...fields }
  const names = Object.keys(user)
  db.prepare(`insert into user (${names.join(', ')}) values (?${', ?'.repeat(names.length - 1)})`).run(
    ...Object.values(user),
  )
  return userById(db, id)!
}

const localUserId = (db: Db) =>
  (db.prepare(`select value from setting where name = 'localUser'`).get() as { value: string } | undefined)
    ?.value

export const isLocalUser = (db: Db, id: string) => localUserId(db) === id

/** The user of this machine, who may do everything and needs no password. */
export function localUser(db: Db, nickname: string) {
  const known = userById(db, localUserId(db) ?? '')
  if (known) return known
  const earlier = byEmail(db, 'local@zorva.home')
  const rights = { isManager: 1, superManager: 1, disableWaterMask: 1 }
  const { id } = earlier ?? addUser(db, { nickname, ...rights })
  db.prepare('update user set email = id where id = ?').run(id)
  db.prepare(`insert or replace into setting (name, value) values ('localUser', ?)`).run(id)
  return userById(db, id)!
}

/** What a password travels as: the page never sends it in the clear. */
const passwordForm = /^[0-9A-F]{32}$/

function checkPassword(password: string) {
  if (!passwordForm.test(password)) throw new Refusal('badParameter')
}

export function userByPassword(db: Db, email: string, password: string) {
  const user = byEmail(db, email)
  if (!user?.password || !passwordFits(password, user.password)) throw new Refusal('wrongLogin')
  return user
}

export function addUserByEmail(
  db: Db,
  email: string,
  code: string,
  password: string,
  profile: Partial<User>,
) {
  checkPassword(password)
  useMailCode(db, email, 'REGISTER', code)
  if (byEmail(db, email)) throw new Refusal('emailTaken')
  return addUser(db, {
    ...profile,
    email: email.toLowerCase(),
    nickname: email.split('@')[0]!.slice(0, 32),
    password: hashPassword(password),
    emailSince: Date.now(),
  })
}

/** Sets a new password and ends every session that the old one opened. */
export function changePassword(db: Db, email: string, code: string, password: string) {
  checkPassword(password)
  useMailCode(db, email, 'MODIFY_PASSWORD', code)
  const user = byEmail(db, email)
  if (!user) throw new Refusal('wrongCode')
  db.prepare('update user set password = ? where id = ?').run(hashPassword(password), user.id)
  db.prepare('delete from session where userId = ?').run(user.id)
}

/** Gives a user an address to sign in with, who has none yet. */
export function bindEmail(db: Db, user: User, email: string, code: string) {
  if (emailOf(user)) throw new Refusal('badParameter')
  useMailCode(db, email, 'BIND_EMAIL', code)
  if (byEmail(db, email)) throw new Refusal('emailTaken')
  db.prepare('update user set email = ?, emailSince = ? where id = ?').run(
    email.toLowerCase(),
    Date.now(),
    user.id,
  )
}

/** Notes from where and in which language somebody comes. */
export function noteVisit(db: Db, userId: string, { clientId, locale }: Params) {
  const from = [clientId, locale].map((value) => String(value ?? '').slice(0, 64))
  db.prepare('update user set deviceId = ?, locale = ? where id = ?').run(...from, userId)
  return userById(db, userId)!
}

const profileFields = { nickname: 32, countryCode: 8, countryName: 64, job: 32, industry: 32, intro: 256 }

export function updateProfile(db: Db, userId: string, values: Params) {
  const given = Object.entries(profileFields).filter(([field]) => values[field] != null)
  const texts = given.map(([field, longest]) => [field, optionalText(values, field, longest)] as const)
  for (const [field, value] of texts) {
    db.prepare(`update user set ${field} = ? where id = ?`).run(value, userId)
  }
}
