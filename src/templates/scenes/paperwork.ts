/*
 * Draws the approval of papers as one column at x = 320 with three checks. Missing papers lead
 * back to collecting, an unfinished case waits and is handled again, and a failed review also
 * returns to handling.
 */
import { angled, ink, white } from './looks'
import { check, end, start, step, wait } from './parts'
import type { Scene } from './scene'

/**
 * The two ways back into `handle` use different sides, the right from `pending` and the left from
 * `passed`, which keeps them apart from each other and from the main line.
 */
export default {
  title: '资料审批纵向流程图',
  desc: '自上而下的流程骨架：收集、处理、复核，每一步都可以退回',
  kind: 'PROCESS_DIAGRAM',
  size: [723, 787],
  look: { ...white, color: ink },
  lineLook: angled,
  nodes: {
    begin: start(320, 42, '开始'),
    collect: step(320, 120, '收集资料'),
    complete: check(320, 218, '资料齐全？'),
    handle: step(320, 328, '办理'),
    finished: check(320, 426, '能够办结？'),
    pending: wait(550, 426, '等待补充'),
    review: step(320, 536, '复核'),
    passed: check(320, 634, '复核通过？'),
    close: end(320, 744, '归档'),
  },
  lines: [
    ['begin.bottom', 'collect.top'],
    ['collect.bottom', 'complete.top'],
    ['complete.left', 'collect.left', '否'],
    ['complete.bottom', 'handle.top', '是'],
    ['handle.bottom', 'finished.top'],
    ['finished.right', 'pending.left', '否'],
    ['pending.top', 'handle.right'],
    ['finished.bottom', 'review.top', '是'],
    ['review.bottom', 'passed.top'],
    ['passed.left', 'handle.left', '否'],
    ['passed.bottom', 'close.top', '是'],
  ],
} satisfies Scene
