// Favourites of a user, and how often something was read, used or liked.
import { Refusal } from './answers'
import type { Db } from './database'
import { order, paging, text, type Params } from './params'

export function addFavourite(db: Db, userId: string, params: Params) {
  db.prepare('insert or ignore into favourite (userId, type, resourceId, created) values (?, ?, ?, ?)').run(
    userId,
    text(params, 'type'),
    text(params, 'resourceId'),
    Date.now(),
  )
}

export function removeFavourite(db: Db, userId: string, params: Params) {
  db.prepare('delete from favourite where userId = ? and type = ? and resourceId = ?').run(
    userId,
    text(params, 'type'),
    text(params, 'resourceId'),
  )
}

export function isFavourite(db: Db, userId: string, params: Params) {
  return !!db
    .prepare('select 1 from favourite where userId = ? and type = ? and resourceId = ?')
    .get(userId, text(params, 'type'), text(params, 'resourceId'))
}

export function listFavourites(db: Db, userId: string, params: Params) {
  const key = [userId, text(params, 'type')]
  const { limit, offset } = paging(params)
  const { total } = db
    .prepare('select count(*) as total from favourite where userId = ? and type = ?')
    .get(...key) as { total: number }
  const records = db
    .prepare(
      `select type, resourceId, created as crtTime from favourite where userId = ? and type = ?
       order by created ${order(params)}, rowid ${order(params)} limit ? offset ?`,
    )
    .all(...key, limit, offset)
  return { total, records }
}

const operations = ['READ', 'USE', 'SUPPORT']

/** Adds one to a counter, or takes one away, never below zero. */
export function changeCount(db: Db, params: Params, step: 1 | -1) {
  const operateType = text(params, 'operateType')
  if (!operations.includes(operateType)) throw new Refusal('badParameter')
  db.prepare(
    `insert into count (type, resourceId, operateType, count) values (?, ?, ?, max(?, 0))
     on conflict do update set count = max(count + ?, 0)`,
  ).run(text(params, 'resourceType'), text(params, 'resourceId'), operateType, step, step)
}

/** All there is to count: operations, and who has something among the favourites. */
const counts = `(select type, resourceId, operateType, count from count
  union all select type, resourceId, 'COLLECT', count(*) from favourite group by type, resourceId)`

export function countsOf(db: Db, params: Params) {
  return db
    .prepare(`select resourceId, operateType, count from ${counts} where type = ? and resourceId = ?`)
    .all(text(params, 'resourceType'), text(params, 'resourceId'))
}

export function listCounts(db: Db, params: Params) {
  const ids = [params.resourceIds].flat().filter((id) => typeof id === 'string')
  const { limit, offset } = paging(params)
  const from = `from ${counts} where type = ? and resourceId in (select value from json_each(?))`
  const key = [text(params, 'type'), JSON.stringify(ids)]
  const { total } = db.prepare(`select count(*) as total ${from}`).get(...key) as { total: number }
  const records = db
    .prepare(
      `select resourceId, operateType, count ${from} order by resourceId ${order(params)}, operateType
       limit ? offset ?`,
    )
    .all(...key, limit, offset)
  return { total, records }
}
