/*
 * Pairs route names with translated labels and adds the management pages when `permData.isManager`
 * holds.
 */
import { computed } from 'vue'
import { type Phrase, t } from '@/plugins/locales'
import { permData } from '@/base/permissions'

const own: { name: string; label: Phrase }[] = [
  { name: 'UserHome', label: '我的主页' },
  { name: 'UserDrawing', label: '我的绘图' },
  { name: 'UserCollect', label: '我的收藏' },
  { name: 'UserFeedback', label: '我的反馈' },
  { name: 'MessageCenter', label: '我的消息' },
]

/**
 * Leaving these out only hides the entries; the route guard separately turns others away where a
 * route has `needManager`.
 */
const managers: typeof own = [
  { name: 'UserMntList', label: '管理用户' },
  { name: 'UserFeedbackList', label: '管理留言' },
]

/** The signed-in user's pages by route name. */
export const userPages = computed(() =>
  [...own, ...(permData.isManager ? managers : [])].map(({ name, label }) => ({ name, label: t(label) })),
)
