/*
 * Draws a plan for Saturday that depends on the weather, as a flow chart in a hand-drawn style. It
 * uses the shared node helpers but its own tints, and `sketch` turns on rough strokes and fills
 * for the whole drawing.
 */
import { angled, ink, openHead, tint, white } from './looks'
import { check, end, start, step } from './parts'
import type { Scene } from './scene'

// Hatching needs stronger colours than a plain ground.
const green = tint('#7cc7ae', '#107252')
const sand = tint('#efbf80', '#8a6a3a')
const blue = tint('#9aa6ea', '#4a568f')
const rose = tint('#ee9c85', '#8f4a38')

/**
 * `openHead` is spread after `angled` and wins where both set a field. Three ways end in `sleep`,
 * each at a side of its own, so that their lines don't run into each other.
 */
export default {
  title: '手绘风周末计划',
  desc: '看天气决定周六怎么过：手绘风格的流程图',
  kind: 'PROCESS_DIAGRAM',
  order: 1,
  size: [815, 596],
  look: { ...white, color: ink, fontSize: 16 },
  lineLook: { ...angled, ...openHead },
  sketch: { enableStroke: true, enableFill: true, roughness: 2 },
  nodes: {
    wake: start(130, 100, '周六醒来', green),
    sunny: check(380, 100, '天气好吗？', sand),
    ride: step(650, 100, '骑车去湖边', blue),
    show: check(380, 290, '有新展览？', sand),
    museum: step(650, 290, '逛美术馆', blue),
    cook: step(380, 480, '在家炖一锅汤', blue),
    sleep: end(650, 480, '早点休息', rose),
  },
  lines: [
    ['wake.right', 'sunny.left'],
    ['sunny.right', 'ride.left', '晴'],
    ['sunny.bottom', 'show.top', '雨'],
    ['show.right', 'museum.left', '有'],
    ['show.bottom', 'cook.top', '没有'],
    ['ride.right', 'sleep.right'],
    ['museum.bottom', 'sleep.top'],
    ['cook.right', 'sleep.left'],
  ],
} satisfies Scene
