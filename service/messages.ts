// What users are told: by the managers, and by the service itself.
import { Refusal } from './answers'
import type { Db } from './database'
import { choice, optionalText, paging, text, timeText, type Params } from './params'
import { userById, type User } from './users'

const types = [
  'SYSTEM_NOTIFY',
  'USER_COMMON_NOTIFY',
  'USER_FEEDBACK_REPLY',
  'WATER_MARK_CHANGE_NOTIFY',
] as const

interface Message {
  type: (typeof types)[number]
  /** Who causes it; empty for the service itself. */
  fromUser?: string
  /** Whom it is for: a user, or the device of a guest until somebody signs in there. Without both it is for everybody. */
  toUser?: string
  toDevice?: string
  title: string
  content: string
  /** The name of the screen that shows more. */
  route?: string
}

export function addMessage(
  db: Db,
  { type, fromUser = '', toUser = '', toDevice = '', title, content, route = '' }: Message,
) {
  db.prepare(
    `insert into message (type, fromUser, toUser, toDevice, title, content, route, created) values (?, ?, ?, ?, ?, ?, ?, ?)`,
  ).run(type, fromUser, toUser, toDevice, title, content, route, Date.now())
}

const MARK = '\x1f'
/** A text of the service, stored in both languages: its reader may have changed his by then. */
export const inBothLanguages = (chinese: string, english: string) => MARK + chinese + MARK + english

function inLanguage(text: string, locale: unknown) {
  if (!text.startsWith(MARK)) return text
  const [, chinese, english] = text.split(MARK)
  return locale === 'en_US' ? english : chinese
}

/** What a user may see: messages for him, and for everybody since he came. */
const visible = `(toUser = @id or toUser = '' and toDevice = '' and created >= @created)`
/** What he sends to everybody is not news to himself. */
const unread = `(fromUser <> @id and not exists (select 1 from message_read where messageId = message.id and userId = @id))`

const reader = ({ id, created }: User) => ({ id, created })

export function countUnread(db: Db, user: User) {
  const { count } = db
    .prepare(`select count(*) as count from message where ${visible} and ${unread}`)
    .get(reader(user)) as { count: number }
  return count
}

export function listMessages(db: Db, user: User, params: Params) {
  const type = params.msgType == null ? '' : choice(params, 'msgType', types)
  const keyword = optionalText(params, 'keyword').trim()
  const where = `${visible} and (@type = '' or type = @type)
    and (@keyword = '' or instr(lower(title || char(10) || content), lower(@keyword)))`
  const filter = { ...reader(user), type, keyword }
  const { total } = db.prepare(`select count(*) as total from message where ${where}`).get(filter) as {
    total: number
  }
  const rows = db
    .prepare(
      `select id, title, content, route, created, not ${unread} as isRead from message where ${where}
       order by id desc limit @limit offset @offset`,
    )
    .all({ ...filter, ...paging(params) }) as (Required<Message> & {
    id: number
    created: number
    isRead: number
  })[]
  const records = rows.map(({ id, title, content, route, created, isRead }) => ({
    id: String(id),
    title: inLanguage(title, params.locale),
    content: inLanguage(content, params.locale),
    crtTime: timeText(created),
    isRead: !!isRead,
    hasResourceRoute: !!route,
    resourceRoute: route,
  }))
  return { total, records }
}

/** Marks messages read; ids that the user may not see are passed over. */
export function readMessages(db: Db, user: User, params: Params) {
  const ids = text(params, 'ids', 10_000).split(',')
  db.prepare(
    `insert or ignore into message_read (messageId, userId)
     select id, @id from message where ${visible} and cast(id as text) in (select value from json_each(@ids))`,
  ).run({ ...reader(user), ids: JSON.stringify(ids) })
}

/** A manager's message, to one user or to everybody. */
export function sendMessage(db: Db, manager: User, params: Params) {
  const toUser = optionalText(params, 'toUserId')
  if (toUser && !userById(db, toUser)) throw new Refusal('badParameter')
  addMessage(db, {
    type: toUser ? 'USER_COMMON_NOTIFY' : 'SYSTEM_NOTIFY',
    fromUser: manager.id,
    toUser,
    title: text(params, 'title'),
    content: text(params, 'content', 5000),
  })
}
