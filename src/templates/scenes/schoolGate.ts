/*
 * Draws the check at a school gate as a flow chart in four columns, whose centres lie at x 130,
 * 390, 640 and 890. Card holders go straight to the scan; visitors register and reach it only with
 * a pass, from a booking or from a host who agrees. Both ways then share the temperature check,
 * which ends in entry or in hospital. The helpers turn centres into corners, and the lines name
 * nodes by their keys, so renaming a key means changing its lines too.
 */
import { angled, blue, green, ink, rose, sand, white } from './looks'
import type { Scene, SceneNode } from './scene'

/** Places are those of the centres. */
const step = (x: number, y: number, text: string): SceneNode => ({
  type: 'PROCESS',
  at: [x - 60, y - 20],
  text,
})
/**
 * Half of 160 by 80 is taken off, where a step loses half of 120 by 40: centre (130, 190) gives
 * the corner (50, 150).
 */
const check = (x: number, y: number, text: string): SceneNode => ({
  type: 'CONDITION',
  at: [x - 80, y - 40],
  text,
  look: sand,
})
/**
 * Rose marks an end that turns somebody away or sends them on; `enter` passes green instead.
 */
const end = (x: number, y: number, text: string, look = rose): SceneNode => ({
  type: 'END',
  at: [x - 60, y - 20],
  text,
  look,
})

export default {
  title: '校门出入管理流程图',
  desc: '学生、教职工与访客入校时的核验、登记与上报',
  kind: 'PROCESS_DIAGRAM',
  order: 5,
  size: [1000, 820],
  look: { ...white, color: ink },
  lineLook: angled,
  nodes: {
    arrive: { type: 'START', at: [70, 60], text: '到达校门', look: green },
    card: check(130, 190, '持有校园卡？'),
    visitor: step(130, 300, '访客登记'),
    booked: check(130, 410, '已有预约？'),
    call: step(130, 520, '联系受访人'),
    agreed: check(130, 630, '同意接待？'),
    refuse: end(130, 740, '劝返'),
    scan: step(390, 190, '刷卡核验'),
    pass: { ...step(390, 410, '发放访客码'), look: blue },
    measure: step(640, 190, '测量体温'),
    warm: check(640, 300, '体温正常？'),
    enter: end(640, 410, '允许入校', green),
    again: step(890, 300, '复测并询问'),
    report: step(890, 410, '上报校医室'),
    hospital: end(890, 520, '送医留观'),
  },
  lines: [
    ['arrive.bottom', 'card.top'],
    ['card.right', 'scan.left', '是'],
    ['card.bottom', 'visitor.top', '否'],
    ['visitor.bottom', 'booked.top'],
    ['booked.right', 'pass.left', '是'],
    ['booked.bottom', 'call.top', '否'],
    ['call.bottom', 'agreed.top'],
    ['agreed.right', 'pass.bottom', '是'],
    ['agreed.bottom', 'refuse.top', '否'],
    ['pass.top', 'scan.bottom'],
    ['scan.right', 'measure.left'],
    ['measure.bottom', 'warm.top'],
    ['warm.bottom', 'enter.top', '是'],
    ['warm.right', 'again.left', '否'],
    ['again.bottom', 'report.top'],
    ['report.bottom', 'hospital.top'],
  ],
} satisfies Scene
