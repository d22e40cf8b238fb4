// What managers see and change of other users.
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
  timeText,
  type Params,
} from './params'
import { emailOf, userById, type User } from './users'

/**
 * Sort names a call may use, with the column each stands for. The column name goes into the SQL as
 * plain text, so it has to come from this table and not from the call.
 */
const columns: Record<string, string> = { regTime: 'created', chgTime: 'lastActive' }

export function listUsers(db: Db, params: Params) {
  const keyword = optionalText(params, 'keyword').trim()
  // The search field is read only when there is a keyword; otherwise type stays empty and the
  // first condition holds for each row. A flag that says neither true nor false becomes null,
  // which switches its condition off.
  const filter = {
    keyword,
    type: keyword ? choice(params, 'type', ['EMAIL', 'NICKNAME']) : '',
    isManager: flagNumber(params, 'isManager'),
    disableWaterMask: flagNumber(params, 'disableWaterMask'),
  }
  // A row whose email equals its id yields null here and so never matches an EMAIL search. instr
  // takes % and _ literally, unlike a like pattern.
  const where = `(@type = '' or instr(lower(case @type when 'EMAIL' then nullif(email, id) else nickname end), lower(@keyword)))
    and (@isManager is null or isManager = @isManager)
    and (@disableWaterMask is null or disableWaterMask = @disableWaterMask)`
  const column = orderColumn(params, columns)
  // An unknown or missing name falls back to the newest users first, whatever isAsc says.
  const by = column ? `${column} ${order(params)}` : 'created desc'
  // Counts with the same condition and filter as the page below, so total covers all matches and
  // not just the rows returned.
  const { total } = db.prepare(`select count(*) as total from user where ${where}`).get(filter) as {
    total: number
  }
  // The id settles ties: without it, users with equal times could appear on two pages or on none.
  const rows = db
    .prepare(`select * from user where ${where} order by ${by}, id limit @limit offset @offset`)
    .all({ ...filter, ...paging(params) }) as User[]
  return { total, records: rows.map(record) }
}

/**
 * Picks the fields by name, so a column added to the table stays out of the answer until it is
 * listed here.
 */
function record(user: User) {
  const { id, nickname, countryName, avatar, deviceId, created, lastLogin, lastActive, emailSince } = user
  const email = emailOf(user)
  // An emailSince of 0 or null gives way to the time the account was created.
  const bindTime = timeText(emailSince || created)
  return {
    userId: id,
    nickname,
    countryName,
    avatar,
    deviceId,
    email,
    regTime: timeText(created),
    lastLoginTime: timeText(lastLogin),
    chgTime: timeText(lastActive),
    manager: !!user.isManager,
    disableWaterMask: !!user.disableWaterMask,
    accounts: email ? [{ accountType: 'EMAIL', account: email, bindTime }] : [],
  }
}

/**
 * A missing targetUserId is looked up as an empty text and refused like an unknown one.
 */
function target(db: Db, params: Params) {
  const user = userById(db, optionalText(params, 'targetUserId'))
  if (!user) throw new Refusal('badParameter')
  return user
}

/**
 * Anything but true or false is refused rather than taken as off, so a forgotten field can't take
 * a right away. The number matches what the column holds.
 */
function switchTo(params: Params, name: string) {
  const on = flag(params, name)
  if (on === undefined) throw new Refusal('badParameter')
  return on ? 1 : 0
}

/** Takes the watermark off a user's pictures or puts it back, and tells the user. */
export function setWatermark(db: Db, manager: User, params: Params) {
  const user = target(db, params)
  const off = switchTo(params, 'disable')
  // Returning early when nothing changes spares the user a second message for a repeated call.
  if (off === user.disableWaterMask) return
  db.prepare('update user set disableWaterMask = ? where id = ?').run(off, user.id)
  addMessage(db, {
    type: 'WATER_MARK_CHANGE_NOTIFY',
    fromUser: manager.id,
    toUser: user.id,
    title: off
      ? inBothLanguages('去水印权限已开通', 'Your pictures carry no watermark any more')
      : inBothLanguages('去水印权限已关闭', 'Your pictures carry the watermark again'),
    content: inBothLanguages(
      '刷新页面后，预览和导出的图片按新的设置显示水印。',
      'Previews and exported pictures follow once the page is loaded again.',
    ),
  })
}

/** Gives or takes the manager right. Who hands it out keeps his own: nobody could give it back. */
export function setManager(db: Db, params: Params) {
  // The caller isn't passed in, so whether he may switch this right has to be settled before the
  // call.
  const user = target(db, params)
  const on = switchTo(params, 'enable')
  if (user.superManager && !on) throw new Refusal('forbidden')
  db.prepare('update user set isManager = ? where id = ?').run(on, user.id)
}

/** Puts a request for cooperation before the managers. */
export function askForCooperation(db: Db, email: string, params: Params) {
  // choice refuses unknown kinds first, so the lookup finds a pair.
  const [chinese, english] = cooperationTypes[choice(params, 'coopType', cooperationKinds)]
  const phone = optionalText(params, 'phone')
  const detail = optionalText(params, 'detail', 20_000)
  if (!detail) throw new Refusal('empty')
  const managers = db.prepare('select * from user where isManager = 1').all() as User[]
  // One message for each manager, so each has his own read mark. No fromUser is given: it counts
  // as coming from the service.
  for (const manager of managers) {
    addMessage(db, {
      type: 'USER_COMMON_NOTIFY',
      toUser: manager.id,
      title: inBothLanguages(`合作请求：${chinese}`, `Request for cooperation: ${english}`),
      content: [email, phone, detail].filter(Boolean).join('\n'),
    })
  }
}

/**
 * Chinese first, then English: askForCooperation takes the pair apart by position.
 */
const cooperationTypes = {
  CUSTOMIZED_DEVELOPMENT: ['定制化开发', 'Customized Development'],
  PRIVATIZATION_DEVELOPMENT: ['私有化部署', 'Privatization Deployment'],
  TECHNICAL_SUPPORT: ['技术支持', 'Technical Support'],
  OTHER_COOPERATION: ['其他合作', 'Other Cooperation'],
} as const
/**
 * Derived from the table, so a new kind is accepted as soon as it has its titles.
 */
const cooperationKinds = Object.keys(cooperationTypes) as (keyof typeof cooperationTypes)[]
