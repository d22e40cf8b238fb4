// Drawings that several pictures show. Their form is told in src/templates/scenes/scene.ts.
const tint = (fill, color) => ({ fill, border: { color } })

export const ink = '#1f2a2e'
export const stroke = '#3c4a50'
export const green = tint('#d9eee7', '#107252')
export const blue = tint('#e9ebfe', '#4a568f')
export const sand = tint('#fff2e2', '#8a6a3a')
export const rose = tint('#fde6e0', '#8f4a38')

const head = { enable: true, style: 'ANGLE', arrowLen: 10, arrowFill: true }
export const straight = { color: stroke, endArrow: head, style: 'STRAIT', strategyType: 'NO_SPLIT' }
export const angled = { ...straight, strategyType: 'BROKEN_STRAIT_LINE' }

/** A look for everything in a drawing. */
export const looks = { look: { color: ink, border: { color: stroke } }, lineLook: angled }

/** How an order is dealt with; its parts can be left out. */
export const order = {
  title: '订单处理流程',
  kind: 'PROCESS_DIAGRAM',
  size: [1050, 1500],
  ...looks,
  nodes: {
    start: { type: 'START', at: [100, 50], text: '提交订单', look: green },
    check: { type: 'PROCESS', at: [100, 130], text: '校验库存' },
    enough: { type: 'CONDITION', at: [90, 210], size: [140, 70], text: '库存充足？', look: sand },
    pack: { type: 'PROCESS', at: [100, 320], text: '打包发货' },
    buy: { type: 'PROCESS', at: [320, 225], text: '通知采购', look: rose },
    end: { type: 'END', at: [100, 400], text: '完成', look: green },
  },
  lines: [
    ['start.bottom', 'check.top'],
    ['check.bottom', 'enough.top'],
    ['enough.bottom', 'pack.top', '是'],
    ['enough.right', 'buy.left', '否'],
    ['pack.bottom', 'end.top'],
    ['buy.top', 'check.right'],
  ],
}

/** A drawing with changes to its nodes: `change` answers what is other about one. */
export const withNodes = (scene, change) => ({
  ...scene,
  nodes: Object.fromEntries(
    Object.entries(scene.nodes).map(([name, node], i) => [name, { ...node, ...change(node, name, i) }]),
  ),
})
