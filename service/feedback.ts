// Feedback and its threads of two levels: an entry, and the replies below it.
import { Refusal } from './answers'
import type { Db } from './database'
import { addMessage, inBothLanguages } from './messages'
import {
  choice,
  flag,
  flagNumber,
  optionalText,
  order,
  orderColumn,
  paging,
  text,
  timeText,
  type Params,
} from './params'
import { userById, type User } from './users'

/**
 * Checked both when feedback is written and when managers filter by type, so a new kind has to be
 * added here to be stored or found.
 */
const problemTypes = ['BUG', 'OPT_SUGGESTION', 'FUNC_SUGGESTION', 'OTHER_SUGGESTION'] as const

/**
 * A row as the entries query gives it. The fields up to changed are columns of the feedback table;
 * those from nickname on come from joins and subqueries, and the names are null where no user
 * matches, as for a guest. find casts a plain table row to this type, so on its result the later
 * fields are missing.
 */
interface Entry {
  id: number
  rootId: number | null
  userId: string
  deviceId: string
  toUserId: string
  toDeviceId: string
  problemType: string
  title: string
  detail: string
  isReply: number
  isTop: number
  created: number
  changed: number
  nickname: string | null
  avatar: string | null
  toNickname: string | null
  likeCount: number
  dislikeCount: number
  replyCount: number
  like: number
  dislike: number
}

/**
 * Goes into subqueries of entries and refers to the outer row by the alias entry, so that alias
 * must stay. The type is put straight into the SQL, which suits fixed words but not a caller's
 * text.
 */
const marks = (type: string) => `from feedback_mark where feedbackId = entry.id and operateType = '${type}'`

/** Entries with what is shown of their writers, and with the marks that the reader has put on them. */
const entries = `
  select entry.*, writer.nickname, writer.avatar, addressee.nickname as toNickname,
    (select count(*) ${marks('SUPPORT')}) as likeCount, (select count(*) ${marks('DISLIKE')}) as dislikeCount,
    exists (select 1 ${marks('SUPPORT')} and userId = @reader) as like,
    exists (select 1 ${marks('DISLIKE')} and userId = @reader) as dislike,
    (select count(*) from feedback as reply where reply.rootId = entry.id) as replyCount
  from feedback as entry
  left join user as writer on writer.id = entry.userId
  left join user as addressee on addressee.id = entry.toUserId`

/**
 * Turns a row into what the page gets. The raw fields are spread first so that the converted ones
 * replace them: a row with id 7, rootId null and isTop 1 goes out with id "7", a blank rootId,
 * orderValue 7 and isTop true.
 */
const record = ({ id, rootId, created, changed, ...entry }: Entry) => ({
  ...entry,
  id: String(id),
  rootId: rootId ? String(rootId) : '',
  nickname: entry.nickname ?? '',
  avatar: entry.avatar ?? '',
  toNickname: entry.toNickname ?? '',
  crtTime: timeText(created),
  chgTime: timeText(changed),
  // Later entries weigh more.
  orderValue: id,
  isReply: !!entry.isReply,
  isTop: !!entry.isTop,
  like: !!entry.like,
  dislike: !!entry.dislike,
})

/**
 * The id comes from the caller in any form and is compared as text, which SQLite converts for the
 * integer column: "12" finds row 12, while a missing id becomes "undefined" and is refused.
 */
function find(db: Db, id: unknown) {
  const entry = db.prepare('select * from feedback where id = ?').get(String(id)) as Entry | undefined
  if (!entry) throw new Refusal('badParameter')
  return entry
}

/**
 * Ids grow with each insert, so this order puts the oldest reply first. One query is enough,
 * because replies have no replies of their own.
 */
const repliesTo = (db: Db, rootId: number, reader: string) =>
  (
    db.prepare(`${entries} where entry.rootId = @rootId order by entry.id`).all({ rootId, reader }) as Entry[]
  ).map(record)

/**
 * Without a rootId the new row starts a thread, unanswered and not pinned by the table's defaults.
 * The parameters are checked before the insert runs, so a refused call stores nothing.
 */
export function addFeedback(db: Db, userId: string, params: Params) {
  db.prepare(
    `insert into feedback (userId, deviceId, problemType, title, detail, created, changed) values (?, ?, ?, ?, ?, ?, ?)`,
  ).run(
    userId,
    optionalText(params, 'deviceId'),
    choice(params, 'problemType', problemTypes),
    text(params, 'title'),
    text(params, 'detail', 20_000),
    Date.now(),
    Date.now(),
  )
}

/** What a guest wrote on a device belongs to whoever signs in there next, and so do the answers. */
export function claimFromDevice(db: Db, { id, deviceId }: User) {
  // Guests whose device sent no id have the same blank deviceId. Without this return, a user
  // without one would take over what all of them wrote.
  if (!deviceId) return
  const key = { id, deviceId }
  db.prepare(`update feedback set userId = @id where userId = '' and deviceId = @deviceId`).run(key)
  db.prepare(`update feedback set toUserId = @id where toUserId = '' and toDeviceId = @deviceId`).run(key)
  // toDevice is cleared as the message passes to the account, so a later claim from the same
  // device can't take it again. Messages that this user sent to the device are left where they
  // are.
  db.prepare(
    `update message set toUser = @id, toDevice = '' where toDevice = @deviceId and fromUser <> @id`,
  ).run(key)
}

/**
 * Counts all matches, not just those of the page shown. Only feedback is read here, under the
 * alias entry, so the condition can't name the writer or addressee joined in entries.
 */
const countEntries = (db: Db, where: string, filter: object) =>
  (
    db.prepare(`select count(*) as total from feedback as entry where ${where}`).get(filter) as {
      total: number
    }
  ).total

export function listOwnFeedback(db: Db, user: User, params: Params) {
  const filter = { reader: user.id, keyword: optionalText(params, 'keyword').trim() }
  // instr takes % and _ in a keyword literally, which "like" would not. The line feed between
  // title and detail keeps a word from matching across the seam: "Save" and "d file" are not found
  // by "saved".
  const where = `entry.rootId is null and entry.userId = @reader
    and (@keyword = '' or instr(lower(entry.title || char(10) || entry.detail), lower(@keyword)))`
  const rows = db
    .prepare(`${entries} where ${where} order by entry.isTop desc, entry.id desc limit @limit offset @offset`)
    .all({ ...filter, ...paging(params) }) as Entry[]
  // Each entry on the page costs one more query for its replies, which carry the same reader's
  // marks.
  const records = rows.map((row) => ({ ...record(row), children: repliesTo(db, row.id, user.id) }))
  return { total: countEntries(db, where, filter), records }
}

/** Adds a reply to a thread and tells whom it is for. */
export function reply(db: Db, user: User, params: Params, asManager: boolean) {
  const root = find(db, params.rootId || params.parentId)
  // An entry with a rootId is itself a reply. Refusing it keeps threads at two levels: to answer
  // reply 9 in thread 4, the call has to name 4. Without asManager, a user can write only in
  // threads he started.
  if (root.rootId || (!asManager && root.userId !== user.id)) throw new Refusal('forbidden')
  const detail = text(params, 'detail', 20_000)
  const toDeviceId = optionalText(params, 'toDeviceId')
  // A guest is known by the device, and may have signed in since.
  const answered = db
    .prepare(
      `select userId from feedback where (id = @root or rootId = @root) and userId = @toUserId and userId <> ''
       or id = @root and @toUserId = '' and deviceId = @toDeviceId`,
    )
    .get({ root: root.id, toUserId: optionalText(params, 'toUserId'), toDeviceId }) as
    { userId: string } | undefined
  // The addressee must have written in this thread: a user in the entry or a reply, a guest only
  // as the writer of the entry, known by the device. Otherwise a reply could be sent to somebody
  // who has no part in it.
  if (!answered) throw new Refusal('badParameter')
  const toUserId = answered.userId

  // One time serves both writes, so the thread's chgTime equals the crtTime of its newest reply.
  // The isReply set on the thread is what managers filter by: 1 after a manager's answer, 0 after
  // the user adds something.
  const now = Date.now()
  const { lastInsertRowid } = db
    .prepare(
      `insert into feedback (rootId, userId, deviceId, toUserId, toDeviceId, detail, created, changed)
       values (?, ?, ?, ?, ?, ?, ?, ?)`,
    )
    .run(root.id, user.id, user.deviceId, toUserId, toDeviceId, detail, now, now)
  // What its writer adds waits for an answer again.
  db.prepare('update feedback set changed = ?, isReply = ? where id = ?').run(now, asManager ? 1 : 0, root.id)
  // Whoever addresses himself adds to his own words, and the others in the thread are told;
  // otherwise only the addressee is. For a guest, userById has no account to find, and the message
  // goes to the device instead.
  for (const reader of toUserId === user.id ? othersIn(db, root, user) : [userById(db, toUserId)]) {
    // Without an addressee a message is for everybody: a guest whose device has no id can't be told.
    if (!reader && !toDeviceId) continue
    // A guest counts as the thread's writer, since the check above accepts a guest only as that.
    // The writer is led to his own feedback, others to the managers' list.
    const wroteIt = !reader || reader.id === root.userId
    addMessage(db, {
      type: 'USER_FEEDBACK_REPLY',
      fromUser: user.id,
      ...(reader ? { toUser: reader.id } : { toDevice: toDeviceId }),
      title: wroteIt
        ? inBothLanguages('您的反馈有新的回复', 'Your feedback has a new reply')
        : inBothLanguages('用户反馈有新的回复', "A user's feedback has a new reply"),
      content: `${root.title}\n${user.nickname}: ${detail}`,
      route: wroteIt ? 'UserFeedback' : 'UserFeedbackList',
    })
  }
  return { item: String(lastInsertRowid) }
}

/** Who else has written in a thread: they hear what its writer adds to his own words. */
const othersIn = (db: Db, root: Entry, writer: User) =>
  db
    .prepare(
      `select * from user where id <> @writer and id in (select userId from feedback where id = @root or rootId = @root)`,
    )
    .all({ writer: writer.id, root: root.id }) as User[]

/** Likes or dislikes an entry, or takes that back: once for each user. */
export function markFeedback(db: Db, user: User, params: Params, on: boolean) {
  // find refuses an unknown entry, so no mark is stored for one that doesn't exist.
  const operateType = choice(params, 'operateType', ['SUPPORT', 'DISLIKE'])
  const { id } = find(db, params.resourceId)
  const key = [id, user.id, operateType]
  // The table's key is entry, user and type together: liking twice leaves one row, and taking back
  // a mark that isn't there changes nothing. A like and a dislike are separate rows, so setting
  // one does not remove the other.
  if (on)
    db.prepare('insert or ignore into feedback_mark (feedbackId, userId, operateType) values (?, ?, ?)').run(
      ...key,
    )
  else
    db.prepare('delete from feedback_mark where feedbackId = ? and userId = ? and operateType = ?').run(
      ...key,
    )
}

/**
 * The sort names that the page uses, and the columns from which record fills them. A column name
 * can't be bound like a value and goes into the SQL text, so it has to come from a fixed list.
 */
const columns: Record<string, string> = { crtTime: 'created', chgTime: 'changed', orderValue: 'id' }

/** Everybody's feedback, for managers. */
export function listFeedback(db: Db, manager: User, params: Params) {
  const filter = {
    keyword: optionalText(params, 'keyword').trim(),
    isReply: flagNumber(params, 'isReply'),
    isTop: flagNumber(params, 'isTop'),
    problemType: params.problemType ? choice(params, 'problemType', problemTypes) : '',
    fromUserId: optionalText(params, 'fromUserId'),
    fromDeviceId: optionalText(params, 'fromDeviceId'),
  }
  // A condition drops out when its filter is blank or null: with isReply null and isTop 1, pinned
  // threads come whether answered or not. The last line finds a device's entries only while no
  // account has claimed them.
  const where = `entry.rootId is null
    and (@keyword = '' or instr(lower(entry.title || char(10) || entry.detail), lower(@keyword)))
    and (@isReply is null or entry.isReply = @isReply) and (@isTop is null or entry.isTop = @isTop)
    and (@problemType = '' or entry.problemType = @problemType)
    and (@fromUserId = '' or entry.userId = @fromUserId)
    and (@fromDeviceId = '' or entry.deviceId = @fromDeviceId and entry.userId = '')`
  const column = orderColumn(params, columns)
  // Pinned entries lead only in the default order; sorted by a column, they stand among the
  // others.
  const by = column ? `entry.${column} ${order(params)}` : 'entry.isTop desc, entry.id desc'
  const records = db
    .prepare(`${entries} where ${where} order by ${by} limit @limit offset @offset`)
    .all({ ...filter, ...paging(params), reader: manager.id }) as Entry[]
  return { total: countEntries(db, where, filter), records: records.map(record) }
}

/**
 * An unknown id is refused instead of giving an empty list. The id of a reply gives an empty one,
 * since nothing hangs below it.
 */
export const listReplies = (db: Db, manager: User, params: Params) => ({
  list: repliesTo(db, find(db, params.id).id, manager.id),
})

/**
 * changed is left as it is, so pinning does not move a thread when managers sort by chgTime.
 */
export function pinFeedback(db: Db, params: Params) {
  db.prepare('update feedback set isTop = ? where id = ?').run(
    flag(params, 'top') ? 1 : 0,
    find(db, params.id).id,
  )
}
