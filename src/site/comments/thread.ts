import type { ApiEntry } from '@/shell/api'
import { draftOf } from '@/shell/draft'
import { request } from '@/shell/request'
import { UserSession } from '@/shell/session'
import { toast } from '@/base/toast'
import { t } from '@/plugins/locales'

export const defaultAvatar = '/avatar.svg'

/** Feedback or a reply to it, as the service tells it. */
export interface Comment {
  id: string
  /** The feedback that a reply belongs to. */
  rootId?: string
  userId?: string
  deviceId?: string
  nickname?: string
  avatar?: string
  toUserId?: string
  toDeviceId?: string
  toNickname?: string
  detail: string
  crtTime: string

  /** What the page adds: the reply that is being written, and whether it is under way. */
  showReplyInput?: boolean
  replyContent?: string
  replySubmitting?: boolean
}

export interface Feedback extends Comment {
  title: string
  replyCount: number
  likeCount: number
  dislikeCount: number
  children?: Comment[]
}

/** Who says something to whom. These words stay Chinese. */
export function authorLine({ nickname, toNickname, toDeviceId }: Comment) {
  const addressee = toNickname || toDeviceId
  return (nickname ?? '') + (addressee ? ` 回复 ${addressee}` : ' 说')
}

export function avatarOf({ userId, avatar }: Comment) {
  const user = UserSession.getUser()
  return (userId && userId === user.userId ? user.avatar : avatar) || defaultAvatar
}

/** What is being written in answer to a comment. */
export const replyDraft = (id: string) => draftOf<string>(`reply ${id}`)

/**
 * Sends the reply written below a feedback or one of its replies, and adds it to the thread. Its box closes, unless
 * somebody has typed on there: answers whether it did.
 */
export async function sendReply(endpoint: ApiEntry, feedback: Feedback, answered: Comment): Promise<boolean> {
  if (answered.replySubmitting) return false
  if (!answered.replyContent) {
    toast.warning(t('回复内容不能为空!'))
    return false
  }
  const { userId: toUserId, deviceId: toDeviceId, replyContent: detail } = answered
  answered.replySubmitting = true
  try {
    const rootId = answered.rootId || feedback.id
    const call = request(endpoint, {
      toUserId,
      toDeviceId,
      detail,
      parentId: feedback.id,
      rootId,
    })
    const isAll = await replyDraft(answered.id).send(call)
    const { data } = await call
    toast.success(t('回复成功!'))
    if (isAll) Object.assign(answered, { replyContent: '', showReplyInput: false })
    const { userId, deviceId, nickname, avatar } = UserSession.getUser()
    const crtTime = new Date().toLocaleString('sv-SE')
    const reply = { id: data.data.item, rootId, userId, deviceId, nickname, avatar, detail, crtTime }
    const addressee = { toUserId, toDeviceId, toNickname: answered.nickname }
    feedback.children = [...(feedback.children ?? []), { ...reply, ...addressee }]
    feedback.replyCount++
    return isAll
  } finally {
    answered.replySubmitting = false
  }
}
