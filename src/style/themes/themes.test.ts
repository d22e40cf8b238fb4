import { expect, test } from 'vitest'
import { colorAt } from '@/canvas/lookup'
import { addBox, openCanvas } from '@/canvas/testCanvas'
import { hasTextBelow, NodeType, nodeTypeByName } from '@/model'
import { CompositeNode, type FlowNode } from '@/nodes'
import { contrast } from '@/base/colour'
import { styleThemes } from './themes'

const canvas = openCanvas()
const add = (type: NodeType, x: number, y: number, width: number, height: number) =>
  addBox(canvas, [x, y, width, height], type)

const pool = add(NodeType.HORIZONTAL_SWIM_POOL, 0, 0, 800, 400)
const inLane = [
  add(NodeType.PROCESS, 100, 50, 100, 40),
  add(NodeType.PROCESS, 300, 50, 100, 40),
  add(NodeType.SERVER, 450, 40, 60, 60),
  add(NodeType.USER_TYPE, 600, 40, 40, 80),
  add(NodeType.SQUARE_CONTAINER, 100, 220, 160, 100),
]
const onPaper = [
  add(nodeTypeByName('USER_TASK')!, 900, 0, 100, 80),
  add(NodeType.SERVER, 1100, 0, 60, 60),
  add(NodeType.USER_TYPE, 1200, 0, 40, 80),
  add(NodeType.SUB_PROCESS, 1300, 0, 120, 60),
  add(NodeType.BEND_LINE, 1500, 0, 80, 80),
]
const composites = [
  add(NodeType.CLASS_NODE, 0, 500, 290, 200),
  add(NodeType.HORIZONTAL_TABLE_CONTAINER, 400, 500, 300, 160),
  pool,
] as CompositeNode[]
const lifeline = add(NodeType.SEQUENCE_OBJECT_LIFE_LINE, 900, 500, 120, 300)
const line = canvas.addConnectLine(inLane[0].id, inLane[1].id)!

/** Where the text of a node stands, or its frame: beside its middle, where lines and marks may be. */
const ground = ({ data: { style } }: FlowNode, below: boolean) =>
  colorAt(canvas, {
    x: style.x + style.width / 2,
    y: style.y + (below ? style.height + 8 : style.height / 2),
  })

test.each(styleThemes.map((theme, i) => [i + 1, theme] as const))(
  'theme %i gives nothing the colour of what it stands on',
  (_, theme) => {
    canvas.updateAllLineStyle(theme.line)
    canvas.updateAllNodeStyle(theme)
    const pairs: [what: string, colour?: string, ground?: string][] = [
      ['arrow', line.data.style.color, colorAt(canvas, { x: 250, y: 70 })],
      ['lifeline', lifeline.data.style.border!.color, colorAt(canvas, { x: 960, y: 700 })],
      ['inner lines', onPaper[3].data.style.border!.color, ground(onPaper[3], false)],
    ]
    const rows = composites.flatMap((composite) => composite.getCompositeItemNodes())
    for (const node of [...inLane, ...onPaper, ...rows, lifeline]) {
      const { type, style } = node.data
      const at = node === lifeline ? style.fill : ground(node, hasTextBelow(type))
      pairs.push([`text of ${type}`, style.color, at])
    }
    for (const shape of inLane.slice(0, 2))
      pairs.push(['shape', shape.data.style.fill, colorAt(canvas, { x: 250, y: 70 })])
    for (const composite of composites) {
      const [{ data }] = composite.componentLines.values()
      pairs.push(['grid', data.color, composite.getCompositeItemNodes()[0].data.style.fill])
    }
    const lost = pairs.filter(([, colour, at]) => contrast(colour!, at!) < 1.4)
    // A shape may have the ground's colour within a border that can be seen.
    const { border } = inLane[0].data.style
    const isFramed = border!.size && contrast(border!.color!, colorAt(canvas, { x: 250, y: 70 })) > 1.4
    expect(lost.filter(([what]) => !(isFramed && what === 'shape'))).toEqual([])
  },
)
