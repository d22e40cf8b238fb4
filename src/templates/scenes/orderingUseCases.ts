/*
 * Lists eight use cases in a column and joins the customer to each of them. The grouped scene uses
 * `useCase` and `guest` too, so a change to their sizes or keys shows in both drawings.
 */
import { blue, headless, ink, straight, white } from './looks'
import { text, title } from './parts'
import type { Scene, SceneNode } from './scene'

export const useCase = (x: number, y: number, text: string): SceneNode => ({
  type: 'USE_CASE',
  mid: [x, y],
  size: [150, 50],
  text,
  look: blue,
})
export const guest = (x: number, y: number): Record<string, SceneNode> => ({
  guest: { type: 'USER_TYPE', mid: [x, y] },
  guestName: text(x, y + 56, '顾客'),
})

const cases = [
  '浏览菜单',
  '搜索菜品',
  '选择座位',
  '提交订单',
  '在线支付',
  '使用优惠券',
  '查看进度',
  '评价菜品',
]

/**
 * The cases stand at 110 to 600 in steps of 70, and the actor at 355, halfway. Nodes and lines
 * both derive the keys case0 to case7 from the index.
 */
export default {
  title: '点餐服务用例图',
  desc: '顾客在点餐服务里能做的八件事',
  kind: 'USE_CASE_DIAGRAM',
  size: [764, 663],
  look: { ...white, color: ink },
  lineLook: { ...straight, ...headless },
  nodes: {
    title: title(382, 50, '点餐服务'),
    ...guest(140, 355),
    ...Object.fromEntries(cases.map((name, i) => [`case${i}`, useCase(560, 110 + i * 70, name)])),
  },
  lines: cases.map((_, i) => ['guest.right', `case${i}.left`] as const),
} satisfies Scene
