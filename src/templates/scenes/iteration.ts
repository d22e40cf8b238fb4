/*
 * Draws six round steps on a ring around a title, with an entry and an exit outside it. The ring
 * is a filled circle with a smaller white one on top, and the steps are spread in after both so
 * that they cover the band. Step names serve as node keys, which the two lines refer to.
 */
import { blue, bold, curved, green, ink, mist, rose, sand, white } from './looks'
import { heading, text } from './parts'
import type { Scene, SceneNode } from './scene'

const middle = [525, 400] as const
const steps = [
  ['计划', green],
  ['设计', blue],
  ['开发', sand],
  ['测试', rose],
  ['发布', blue],
  ['复盘', sand],
] as const

const circles: [string, SceneNode][] = steps.map(([name, look], i) => {
  // Steps are 60 degrees apart and start at -150, so 计划 lands at about (321.5, 282.5) and 设计
  // straight above the centre. As y grows downwards, the order runs clockwise.
  const angle = ((i - 2.5) * Math.PI) / 3
  const mid = [middle[0] + 235 * Math.cos(angle), middle[1] + 235 * Math.sin(angle)] as const
  return [name, { type: 'ROUND', mid, size: [120, 120], text: name, look: { ...look, fontSize: 20 } }]
})

/**
 * Radii of 242 and 228 leave a band 14 wide whose middle is 235, the radius on which the steps
 * stand.
 */
export default {
  title: '持续迭代循环图',
  desc: '六个步骤首尾相接，每一轮都从反馈开始',
  kind: 'PLAIN_FREE_STYLE',
  order: -1,
  size: [1050, 800],
  look: { ...white, color: ink },
  lineLook: { ...curved, ...bold },
  nodes: {
    ring: {
      type: 'VENN_LIGHT_BLUE_CIRCLE',
      mid: middle,
      size: [484, 484],
      look: { fill: '#d3dfe2', opacity: 1 },
    },
    hole: {
      type: 'VENN_LIGHT_BLUE_CIRCLE',
      mid: middle,
      size: [456, 456],
      look: { fill: '#ffffff', opacity: 1 },
    },
    ...Object.fromEntries(circles),
    title: heading(525, 385, '持续迭代'),
    pace: text(525, 425, '两周一轮'),
    input: { type: 'PREPARE', mid: [130, 130], size: [150, 70], text: '用户反馈', look: mist },
    output: { type: 'PREPARE', mid: [920, 670], size: [150, 70], text: '可用版本', look: mist },
    heard: text(130, 184, '访谈、客服、数据'),
    given: text(920, 724, '随时可以上线'),
  },
  lines: [
    ['input.right', '计划.top'],
    ['测试.bottom', 'output.left'],
  ],
} satisfies Scene
