/*
 * Draws a round of sampling as one column with a detour on either side. The nodes come from a
 * function of their place, while the lines are a constant because they go by key. The collapsible
 * variant can thus put the same steps elsewhere and share the lines.
 */
import { angled, blue, ink, white } from './looks'
import { check, end, start, step } from './parts'
import type { Scene, SceneLine, SceneNode } from './scene'

/** The steps around a column at x, starting at the height y. */
export const steps = (x: number, y: number): Record<string, SceneNode> => ({
  notice: start(x, y, '发布采样通知'),
  gather: step(x, y + 115, '按楼栋集合'),
  arrive: step(x, y + 230, '到达采样点'),
  scan: step(x, y + 345, '扫码登记'),
  correct: check(x, y + 470, '信息正确？'),
  enter: step(x + 200, y + 470, '现场补录', blue),
  sample: step(x, y + 595, '采集样本'),
  complete: check(x, y + 720, '全员完成？'),
  remind: step(x - 200, y + 720, '电话提醒', blue),
  send: end(x, y + 845, '样本送检'),
})

/**
 * The ends must match the keys that `steps` returns. Wrong data is entered on the spot and goes
 * back to `scan`, while people who are missing are reminded and join again at `arrive`.
 */
export const lines: SceneLine[] = [
  ['notice.bottom', 'gather.top'],
  ['gather.bottom', 'arrive.top'],
  ['arrive.bottom', 'scan.top'],
  ['scan.bottom', 'correct.top'],
  ['correct.right', 'enter.left', '否'],
  ['enter.top', 'scan.right'],
  ['correct.bottom', 'sample.top', '是'],
  ['sample.bottom', 'complete.top'],
  ['complete.left', 'remind.right', '否'],
  ['remind.top', 'arrive.left'],
  ['complete.bottom', 'send.top', '是'],
]

/**
 * Starting at 90, the last step lies at 90 + 845 = 935. The detours at 104 and 504 are equally far
 * from the middle, 304.
 */
export default {
  title: '集中采样流程图',
  desc: '通知、集合、登记、采样，并提醒还没有完成的人',
  kind: 'PROCESS_DIAGRAM',
  size: [608, 1067],
  look: { ...white, color: ink },
  lineLook: angled,
  nodes: steps(304, 90),
  lines,
} satisfies Scene
