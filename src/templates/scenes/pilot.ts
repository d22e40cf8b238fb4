/*
 * Draws a pilot project from left to right, with two loops below the main row. A rejected plan
 * goes through `rework` back to `plan`, and a missed target goes through `adjust` back to `pilot`
 * while there is something to improve. Otherwise the project is stopped.
 */
import { angled, blue, green, ink, white } from './looks'
import { check, end, start, step } from './parts'
import type { Scene } from './scene'

/**
 * The green given to `close` replaces the rose that `end` has by itself and that `stop` keeps, so
 * the two outcomes look different.
 */
export default {
  title: '项目试点横向流程图',
  desc: '自左向右的流程骨架：方案评审、试点、改进，最后总结',
  kind: 'PROCESS_DIAGRAM',
  size: [1206, 524],
  look: { ...white, color: ink },
  lineLook: angled,
  nodes: {
    begin: start(90, 160, '立项'),
    prepare: { type: 'PREPARE', mid: [260, 160], size: [120, 60], text: '组建小组', look: blue },
    plan: step(430, 160, '编写方案'),
    approved: check(620, 160, '评审通过？'),
    rework: step(620, 340, '修改方案'),
    pilot: step(810, 160, '开展试点'),
    reached: check(1000, 160, '达到目标？'),
    better: check(1000, 340, '还能改进？'),
    adjust: step(810, 340, '调整做法'),
    stop: end(1000, 460, '终止并总结'),
    close: end(1130, 250, '总结推广', green),
  },
  lines: [
    ['begin.right', 'prepare.left'],
    ['prepare.right', 'plan.left'],
    ['plan.right', 'approved.left'],
    ['approved.right', 'pilot.left', '是'],
    ['approved.bottom', 'rework.top', '否'],
    ['rework.left', 'plan.bottom'],
    ['pilot.right', 'reached.left'],
    ['reached.right', 'close.top', '是'],
    ['reached.bottom', 'better.top', '否'],
    ['better.left', 'adjust.right', '是'],
    ['adjust.top', 'pilot.bottom'],
    ['better.bottom', 'stop.top', '否'],
  ],
} satisfies Scene
