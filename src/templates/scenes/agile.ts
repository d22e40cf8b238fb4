/*
 * Draws five rows of overlapping, half-transparent circles, each with a title in its middle. The
 * rows are only texts and colours; the loop works out the positions and fills the nodes that the
 * exported scene takes.
 */
import { ink, straight } from './looks'
import { title } from './parts'
import type { Scene, SceneNode } from './scene'

const fills = {
  LIGHT_BLUE: '#a9dccb',
  BLUE: '#b6c3f2',
  LIGHT_RED: '#f5b8a6',
  YELLOW: '#f6dc9c',
}
type Colour = keyof typeof fills

// Row by row, each around the middle of the drawing.
const rows: [text: string, colour: Colour][][] = [
  [
    ['用户故事', 'LIGHT_BLUE'],
    ['迭代计划', 'BLUE'],
  ],
  [
    ['优先级排序', 'LIGHT_BLUE'],
    ['尽早交付', 'LIGHT_BLUE'],
    ['两周冲刺', 'BLUE'],
  ],
  [
    ['自组织团队', 'LIGHT_RED'],
    ['每日站会', 'LIGHT_RED'],
    ['客户价值', 'YELLOW'],
    ['看板可视化', 'BLUE'],
    ['燃尽图', 'BLUE'],
  ],
  [
    ['复盘改进', 'LIGHT_RED'],
    ['持续集成', 'YELLOW'],
    ['自动化测试', 'YELLOW'],
  ],
  [
    ['小步重构', 'YELLOW'],
    ['完成的定义', 'YELLOW'],
  ],
]

/**
 * Keyed by the text itself, so no text may occur twice: the later circle would replace the
 * earlier.
 */
const nodes: Record<string, SceneNode> = {}
rows.forEach((row, r) =>
  row.forEach(([text, colour], c) => {
    // A row of two lies at 364 and 516. Circles 186 wide at steps of 152 overlap by 34.
    const x = 440 + (c - (row.length - 1) / 2) * 152
    const y = 370 + (r - 2) * 132
    nodes[text] = {
      type: `VENN_${colour}_CIRCLE`,
      mid: [x, y],
      size: [186, 186],
      look: { fill: fills[colour], opacity: 0.7 },
    }
    nodes[`${text}标题`] = title(x, y, text, { fontSize: 16 })
  }),
)

export default {
  title: '敏捷项目管理要点',
  desc: '需求、节奏、团队和质量，围绕客户价值',
  kind: 'VENN',
  order: -1,
  size: [881, 741],
  look: { color: ink },
  lineLook: straight,
  nodes,
} satisfies Scene
