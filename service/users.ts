// Accounts. A password is kept only as a hash.
import { scrypt, timingSafeEqual } from 'node:crypto'
import { promisify } from 'node:util'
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
  wrongPasswords: number
  lastPasswordTry: number
}

/** Slow on purpose, and so beside the thread that answers everybody. */
const slowHash = promisify<string, string, number, Buffer>(scrypt)

async function hashPassword(password: string, salt = newId()) {
  return `${salt}:${(await slowHash(password, salt, 32)).toString('hex')}`
}

async function passwordFits(password: string, stored: string) {
  const [salt] = stored.split(':')
  const expected = Buffer.from(stored)
  const given = Buffer.from(await hashPassword(password, salt))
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

/** How many wrong passwords in a row an account takes before it rests. */
const guesses = 5
const rest = 600_000

export async function userByPassword(db: Db, email: string, password: string) {
  const user = byEmail(db, email)
  if (!user) throw new Refusal('wrongLogin')
  if (!user.password) throw new Refusal('noPassword')
  const earlier = Date.now() - user.lastPasswordTry < rest ? user.wrongPasswords : 0
  if (earlier >= guesses) throw new Refusal('lockedOut')
  // Counted before the slow check, or many at once would be let through.
  const count = db.prepare('update user set wrongPasswords = ?, lastPasswordTry = ? where id = ?')
  count.run(earlier + 1, Date.now(), user.id)
  if (!(await passwordFits(password, user.password))) throw new Refusal('wrongLogin')
  count.run(0, 0, user.id)
  return user
}

export async function addUserByEmail(
  db: Db,
  email: string,
  code: string,
  password: string,
  profile: Partial<User>,
) {
  checkPassword(password)
  const hashed = await hashPassword(password)
  useMailCode(db, email, 'REGISTER', code)
  if (byEmail(db, email)) throw new Refusal('emailTaken')
  return addUser(db, {
    ...profile,
    email: email.toLowerCase(),
    nickname: email.split('@')[0]!.slice(0, 32),
    password: hashed,
    emailSince: Date.now(),
  })
}

/** Sets a new password and ends every session that the old one opened. */
export async function changePassword(db: Db, email: string, code: string, password: string) {
  checkPassword(password)
  const hashed = await hashPassword(password)
  useMailCode(db, email, 'MODIFY_PASSWORD', code)
  const user = byEmail(db, email)
  if (!user) throw new Refusal('unknownEmail')
  db.prepare('update user set password = ?, wrongPasswords = 0 where id = ?').run(hashed, user.id)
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
    // Everybody goes by some name.
    if (field === 'nickname' && !value.trim()) continue
    db.prepare(`update user set ${field} = ? where id = ?`).run(value, userId)
  }
}
