// Who is signed in. A session's id is kept only as a hash.
import { Refusal } from './answers'
import type { Db } from './database'
import { hash, newId } from './secrets'
import { isLocalUser, userById } from './users'

const minute = 60_000
const day = 1440 * minute

/**
 * How long a session lasts unused. The address that the program prints, and the key that the local user's browser
 * keeps after a sign-out, work once: they are exchanged for a lasting session.
 */
const lives = { lasting: 90 * day, startAddress: 60 * minute, returnKey: 90 * day }
const kinds = ['lasting', 'startAddress', 'returnKey'] as const

/** Begins a session; those that have run out go. */
export function startSession(db: Db, userId: string, kind: (typeof kinds)[number] = 'lasting') {
  const id = newId()
  kinds.forEach((ended, once) =>
    db.prepare('delete from session where once = ? and used < ?').run(once, Date.now() - lives[ended]),
  )
  db.prepare('insert into session (key, userId, once, used) values (?, ?, ?, ?)').run(
    hash(id),
    userId,
    kinds.indexOf(kind),
    Date.now(),
  )
  if (kind === 'lasting') {
    db.prepare('update user set lastLogin = ?, lastActive = ? where id = ?').run(
      Date.now(),
      Date.now(),
      userId,
    )
  }
  return id
}

/** The user of a session, and the id that the session goes on under. */
export function resumeSession(db: Db, sessionId: unknown) {
  if (typeof sessionId !== 'string' || !sessionId) throw new Refusal('loginRequired')
  const key = hash(sessionId)
  const session = db.prepare('select userId, once, used from session where key = ?').get(key) as
    { userId: string; once: number; used: number } | undefined
  const user = session && userById(db, session.userId)
  const kind = kinds[session?.once ?? 0]!
  if (!user || Date.now() - session.used > lives[kind]) throw new Refusal('sessionExpired')
  if (kind !== 'lasting') {
    endSession(db, sessionId)
    return { user, sessionId: startSession(db, user.id) }
  }
  if (Date.now() - session.used > minute) {
    db.prepare('update session set used = ? where key = ?').run(Date.now(), key)
    db.prepare('update user set lastActive = ? where id = ?').run(Date.now(), user.id)
  }
  return { user, sessionId }
}

function endSession(db: Db, sessionId: string) {
  const key = hash(sessionId)
  const ended = db.prepare('select userId from session where key = ? and once = 0').get(key) as
    { userId: string } | undefined
  db.prepare('delete from session where key = ?').run(key)
  return ended?.userId
}

/**
 * Ends a session. The local user, who may have no password, gets a key with which this browser signs in again.
 */
export function signOut(db: Db, sessionId: unknown) {
  const userId = typeof sessionId === 'string' && endSession(db, sessionId)
  return userId && isLocalUser(db, userId) ? { item: startSession(db, userId, 'returnKey') } : {}
}
