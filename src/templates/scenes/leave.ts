/*
 * Draws a BPMN leave request in which the length of the leave decides who approves. Both approvals
 * meet again in one gateway, which leads either to the attendance record and a notice or to a
 * refusal. Events and gateways have no text of their own here; their names are separate text nodes
 * beside them.
 */
import { angled, ink } from './looks'
import { text } from './parts'
import type { Scene, SceneNode } from './scene'

/**
 * The suffix is added here, so 'USER' becomes USER_TASK. As `type` is a plain string, a misspelt
 * one still compiles.
 */
const task = (type: string, x: number, y: number, name: string): SceneNode => ({
  type: `${type}_TASK`,
  mid: [x, y],
  size: [100, 80],
  text: name,
})
const gateway = (x: number, y: number): SceneNode => ({
  type: 'EXCLUSIVE_GATEWAY_WITH_MARKER',
  mid: [x, y],
  size: [56, 56],
})

/**
 * `agreedName` stands at 620, left of its gateway at 660, because the refusal line leaves upwards
 * from there.
 */
export default {
  title: '请假审批 BPMN 流程',
  desc: '三天以内由主管审批，更长的假由经理审批',
  kind: 'BPMN2',
  size: [1120, 520],
  look: { color: ink },
  lineLook: angled,
  nodes: {
    begin: { type: 'START_EVENT', mid: [60, 260], size: [44, 44] },
    beginName: text(60, 302, '要请假'),
    fill: task('USER', 190, 260, '填写请假单'),
    days: gateway(340, 260),
    daysName: text(340, 214, '几天？'),
    lead: task('USER', 500, 260, '主管审批'),
    boss: task('USER', 500, 430, '经理审批'),
    agreed: gateway(660, 260),
    agreedName: text(620, 214, '同意？'),
    note: task('SERVICE', 820, 260, '登记考勤'),
    tell: task('SEND', 980, 260, '通知本人'),
    done: { type: 'NONE_END_EVENT', mid: [980, 400], size: [44, 44] },
    doneName: text(1045, 400, '可以休假'),
    refuse: task('SEND', 820, 90, '说明原因'),
    refused: { type: 'NONE_END_EVENT', mid: [980, 90], size: [44, 44] },
    refusedName: text(1045, 90, '继续上班'),
  },
  lines: [
    ['begin.right', 'fill.left'],
    ['fill.right', 'days.left'],
    ['days.right', 'lead.left', '三天内'],
    ['days.bottom', 'boss.left', '更长'],
    ['lead.right', 'agreed.left'],
    ['boss.right', 'agreed.bottom'],
    ['agreed.right', 'note.left', '同意'],
    ['agreed.top', 'refuse.left', '不同意'],
    ['note.right', 'tell.left'],
    ['tell.bottom', 'done.top'],
    ['refuse.right', 'refused.left'],
  ],
} satisfies Scene
