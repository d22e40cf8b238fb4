/*
 * Lays shapes, lines, icons and texts on light, dark and unfilled grounds of one canvas, restyles
 * them and measures whether what is drawn can still be told from what lies behind it. For the
 * theme cases a look is applied, keepLegible adjusts the shown colours, and seen() then reads them
 * back as triples whose contrast is compared with a threshold. The later tests build single
 * awkward situations on that same canvas. Nodes and fills stay from one test to the next, so a
 * test sets the fills that it relies on before it calls keepLegible.
 */
import { expect, test } from 'vitest'
import { keepLegible } from '@/canvas/legibility'
import { addNew, openCanvas } from '@/canvas/testCanvas'
import { type ContainerNodeData, hasTextBelow, type NodeStyle, NodeType, nodeTypeByName } from '@/model'
import {
  borderColour,
  type CompositeNode,
  type FlowNode,
  iconColour,
  textColours,
  titleColour,
} from '@/nodes'
import { contrast, layOver, readColor, rgbToHex } from '@/base/colour'
import { styleThemes } from './themes'

const canvas = openCanvas()
const add = (
  type: NodeType,
  [x, y, width, height]: [x: number, y: number, width: number, height: number],
  style: Partial<NodeStyle> = {},
) => {
  // The style is spread last and beside the geometry, so it can carry fields such as zIndex, and
  // would win over a position given here.
  const node = addNew<FlowNode>(canvas, type, { x, y, width, height, ...style })
  node.data.content = 'text'
  return node
}

// What lies on what is said here, and not asked of the code under test.
const pool = add(NodeType.HORIZONTAL_SWIM_POOL, [0, 0, 800, 200]) as CompositeNode
const large = add(NodeType.RECTANGLE, [900, 0, 400, 300])
/**
 * Several tests below give this container another fill and leave it so; whoever needs a certain
 * darkness has to set it anew.
 */
const dark = add(NodeType.SQUARE_CONTAINER, [0, 500, 400, 200], { fill: '#111122' })
const frame = add(NodeType.DASHED_SPLIT_ROUND_RECT_CONTAINER, [0, 800, 400, 200])
/**
 * A group takes 240 by 90 from its corner and must fit its ground: at (20, 520) it ends at (260,
 * 610), inside the container that reaches from (0, 500) to (400, 700). The two shapes leave a gap
 * of 80 in which the line crosses the bare ground.
 */
const everything = (x: number, y: number, ground?: FlowNode) => {
  const shapes = [add(NodeType.PROCESS, [x, y, 80, 40]), add(NodeType.DIAMOND, [x + 160, y, 80, 40])]
  const line = canvas.addConnectLine(shapes[0].id, shapes[1].id)!
  const below = [NodeType.SERVER, NodeType.USER_TYPE].map((type, i) =>
    add(type, [x + 60 * i, y + 60, 30, 30]),
  )
  return { ground, shapes, line, below: [...below, add(NodeType.TEXT, [x + 140, y + 60, 100, 30])] }
}
/**
 * The order counts: the last test takes groups[2] for the one in the dark container. The last
 * group has no ground and lies on the paper.
 */
const groups = [
  everything(100, 40, pool.getCompositeItemNodes()[0]),
  everything(920, 20, large),
  everything(20, 520, dark),
  everything(20, 820, frame),
  everything(1500, 0),
]
/**
 * seen() takes these apart by position, so a new one belongs at the end.
 */
const own = [
  add(NodeType.RECTANGLE, [1500, 300, 100, 40], { fill: '#000000' }),
  add(NodeType.ACTIVITY_START, [1700, 300, 40, 40]),
  add(NodeType.SUB_PROCESS, [1800, 300, 120, 60]),
]
const task = add(nodeTypeByName('USER_TASK')!, [1500, 400, 100, 80])
const event = add(nodeTypeByName('START_EVENT')!, [1700, 400, 40, 40])
const lifeline = add(NodeType.SEQUENCE_OBJECT_LIFE_LINE, [1500, 600, 120, 300])
const titled = [
  add(NodeType.CLASS_NODE, [500, 500, 290, 200]),
  add(NodeType.HORIZONTAL_TABLE_CONTAINER, [900, 500, 300, 160]),
] as CompositeNode[]

const paper = 'white'
/**
 * The current style goes before the stored one. No node, no fill and a transparent one all count
 * as paper.
 */
const fillOf = (node?: FlowNode) => {
  const { currentStyle, style } = node?.data ?? {}
  const fill = currentStyle?.fill ?? style?.fill
  return !fill || fill === 'transparent' ? paper : fill
}
const isHatched = ({ data: { style } }: FlowNode) =>
  !!style.canvasSketch && !!canvas.viewExtData.sketch.enableFill

type Seen = [what: string, colour: string, grounds: string[]]

/** A text on a shape: between the strokes of a hand-drawn fill shows what the shape lies on. */
function textOn(shape: FlowNode, text: FlowNode, below: string): Seen {
  const { color, backgroundColor } = textColours(text.data)
  // The comparison is by text: '#FFFFFF' is not 'white', so a shape filled with it is its own
  // ground, while one without a fill passes on what lies below.
  const isBare = fillOf(shape) === paper && !isHatched(shape)
  const grounds = isBare ? [below] : isHatched(shape) ? [fillOf(shape), below] : [fillOf(shape)]
  return [`text of ${text.data.type}`, color, backgroundColor ? [backgroundColor] : grounds]
}

/**
 * Colours are read while the generator runs, so it has to be used up after keepLegible and before
 * the next restyling.
 */
function* seen(): Generator<Seen> {
  for (const { ground, shapes, line, below } of groups) {
    // The ground's own fill stays first, because at[0] is what the shapes get as their lower
    // ground. Paper joins it for the large rectangle when that is hatched, since it shows between
    // the strokes.
    const at = ground ? [fillOf(ground), ...(isHatched(ground) && ground === large ? [paper] : [])] : [paper]
    yield ['arrow', line.connectorLine!.shownOptions.color!, at]
    for (const shape of shapes) {
      yield textOn(shape, shape, at[0])
      if (isHatched(shape) && shape.data.style.border?.size) yield ['outline', borderColour(shape.data)!, at]
    }
    for (const node of below) {
      const { color, backgroundColor } = textColours(node.data)
      // A text that stands below its figure never lies on the figure's fill, so it is measured
      // against the ground of the group.
      const hasFill = !hasTextBelow(node.data.type) && fillOf(node) !== paper
      const grounds = hasFill ? [fillOf(node)] : at
      yield [`text of ${node.data.type}`, color, backgroundColor ? [backgroundColor] : grounds]
    }
    yield ['icon', iconColour(below[0].data), at]
    yield ['figure', borderColour(below[1].data)!, at]
  }
  const [black, start, process] = own
  yield textOn(black, black, paper)
  // The dot is painted in its border colour, which therefore serves as the ground here.
  yield ['text on a dot', textColours(start.data).color, [borderColour(start.data)!]]
  yield ['inner lines', borderColour(process.data)!, [fillOf(process)]]
  yield ['task', textColours(task.data).color, [paper]]
  yield ['event', textColours(event.data).color, [paper]]
  yield ['name of a lifeline', textColours(lifeline.data).color, [fillOf(lifeline)]]
  yield ['lifeline', borderColour(lifeline.data)!, [paper]]
  for (const composite of titled) {
    const data = composite.data as ContainerNodeData
    yield ['title', titleColour(data), [data.headerData!.fill!]]
    for (const item of composite.getCompositeItemNodes()) yield textOn(item, item, fillOf(composite))
    const [{ data: line }] = composite.componentLines.values()
    yield ['grid', line.color!, [fillOf(composite.getCompositeItemNodes()[0])]]
  }
}

/**
 * Two routes to the same look: the first needs a separate call for the lines, the second hands
 * over nodes and lines at once through the selection.
 */
const ways = {
  all(look: (typeof styleThemes)[number]) {
    canvas.updateAllLineStyle(look.line)
    canvas.updateAllNodeStyle(look)
  },
  selected(look: (typeof styleThemes)[number]) {
    canvas.selectAll()
    canvas.updateSelectedStyle(look)
    canvas.unselectAll()
  },
}
/**
 * Looks made of single colours, two of them with text in the very colour of the fill: white on
 * white and black on black. The first has white lines, which the white paper would swallow.
 */
const chosen = ['#2E81FF', '#FFFFFF', '#000000'].map((fill, i) => {
  const color = ['#FFFFFF', '#FFFFFF', '#000000'][i]
  return { color, fill, border: { size: 1, color: fill, style: 'solid' }, line: { color } }
})

/**
 * Each look gives four cases, two ways times drawn by hand or not; the three chosen looks alone
 * make 12. Their numbers follow those of the themes.
 */
const cases = [...styleThemes, ...chosen].flatMap((look, i) =>
  (['all', 'selected'] as const).flatMap((way) =>
    [false, true].map((byHand) => ({ number: i + 1, way, byHand, look })),
  ),
)

test.each(cases)('theme $number for $way, drawn by hand: $byHand, hides nothing', ({ way, byHand, look }) => {
  canvas.updateSketch({ enableStroke: byHand, enableFill: byHand, roughness: 1, fillStyle: 'hachure' })
  ways[way](look)
  keepLegible(canvas)
  // One ground with too little contrast is enough to count as lost. Grid lines may be fainter,
  // 1.25 instead of 1.5. Comparing the list with an empty one makes a failure name what vanished,
  // with its colour and grounds.
  const lost = [...seen()].filter(([what, colour, grounds]) =>
    grounds.some((ground) => contrast(colour, ground) < (what === 'grid' ? 1.25 : 1.5)),
  )
  expect(lost).toEqual([])
})

test.each(['all', 'selected'] as const)('shapes differ from what they lie on, themes for %s', (way) => {
  for (const look of styleThemes) {
    // Reset before each look, so that a fill left by the previous one does not decide the result.
    frame.updateStyle({ fill: 'transparent' })
    ways[way](look)
    for (const { ground, shapes } of groups) {
      const [below, { border }] = [fillOf(ground), shapes[0].data.style]
      // A border of size 0 frames nothing, whatever its colour; then the fill alone has to stand
      // out from the ground.
      const isFramed = border!.size && contrast(border!.color!, below) > 1.3
      if (!isFramed) expect(contrast(fillOf(shapes[0]), below)).toBeGreaterThan(1.3)
    }
  }
})

test('a frame without a fill is seen on black', () => {
  const frame = add(NodeType.DASHED_SPLIT_ROUND_RECT_CONTAINER, [20, 620, 100, 60], {
    border: { size: 2, color: '#000000' },
  })
  dark.updateStyle({ fill: '#000000' })
  keepLegible(canvas)
  expect(contrast(borderColour(frame.data)!, '#000000')).toBeGreaterThan(3)
})

test('a shape as dark as the container that it lies in is seen by its border', () => {
  const shape = add(NodeType.RECTANGLE, [20, 620, 100, 40], {
    fill: '#0F172A',
    border: { size: 1, color: '#000000' },
  })
  dark.updateStyle({ fill: '#0F172A' })
  keepLegible(canvas)
  expect(contrast(borderColour(shape.data)!, '#0F172A')).toBeGreaterThan(3)
})

test('a text between the strokes of a hand-drawn fill has a ground of its own, also over a picture', () => {
  canvas.updateSketch({ enableStroke: true, enableFill: true, roughness: 1, fillStyle: 'hachure' })
  // The second shape, at y 1600, lies within the container added next, which spans 1500 to 1700;
  // the first, at 1200, stays on the paper. Both must keep their text colour and gain a white
  // ground instead.
  const [onPaper, onPicture] = [1200, 1600].map((y) => {
    const shape = add(NodeType.PROCESS, [1550, y, 100, 40], { fill: '#FFFFFF', color: '#C2410C' })
    shape.updateStyle(undefined, true)
    return shape
  })
  const container = add(NodeType.SQUARE_CONTAINER, [1500, 1500, 400, 200], { zIndex: 0 })
  container.data.style.bgPicture = 'data:image/png;base64,AAAA'
  keepLegible(canvas)
  for (const { data } of [onPaper, onPicture])
    expect(textColours(data)).toEqual({ color: '#C2410C', backgroundColor: 'white' })
})

test('a text can be read where three circles of a Venn diagram mix to a dark brown', () => {
  const places = {
    VENN_RED_CIRCLE: [1500, 1000],
    VENN_YELLOW_CIRCLE: [1600, 1000],
    VENN_BLUE_CIRCLE: [1550, 1090],
  }
  // Opacity scales the alpha of the fill before it is laid over white, which gives the colour that
  // a single circle shows on paper.
  const light = Object.entries(places).map(([name, [x, y]]) => {
    const { style } = add(nodeTypeByName(name)!, [x, y, 200, 200]).data
    const colour = readColor(style.fill)
    return layOver({ ...colour, a: colour.a * (style.opacity ?? 1) }, readColor('white'))
  })
  // Overlapping circles multiply like filters: from 255, two channels of 128 leave 128 and then
  // about 64.
  const passed = (part: 'r' | 'g' | 'b') => light.reduce((rest, colour) => (rest * colour[part]) / 255, 255)
  const mixed = rgbToHex({ r: passed('r'), g: passed('g'), b: passed('b') })
  // The circles have radius 100 around (1600, 1100), (1700, 1100) and (1650, 1190). The farthest
  // corner of this text is about 86 from a centre, so all of it lies where the three overlap.
  const text = add(NodeType.TEXT, [1630, 1120, 40, 30])
  keepLegible(canvas)
  expect(contrast(textColours(text.data).color, mixed)).toBeGreaterThan(4)
})

test('a text can be read on a formula that lies half on black', () => {
  dark.updateStyle({ fill: '#000000' })
  // It runs from x 300 to 500 and the container ends at 400, so one half is on black and the other
  // on paper. The second text lies on the black half.
  const formula = add(NodeType.TEXT, [300, 620, 200, 60])
  formula.data.enableLatex = true
  const text = add(NodeType.TEXT, [310, 630, 40, 30])
  keepLegible(canvas)
  const { backgroundColor } = textColours(formula.data)
  expect(contrast(textColours(text.data).color, backgroundColor!)).toBeGreaterThan(3)
})

test('both ends of a line are seen that leaves a dark container for the paper', () => {
  dark.updateStyle({ fill: '#111122' })
  const [inside, outside] = [
    add(NodeType.PROCESS, [300, 640, 80, 40]),
    add(NodeType.PROCESS, [300, 740, 80, 40]),
  ]
  const far = add(NodeType.PROCESS, [-400, 640, 80, 40])
  // One line starts in the container and one ends there, so neither direction is left out.
  for (const [from, to] of [
    [groups[2].shapes[1], outside],
    [far, inside],
  ]) {
    const line = canvas.addConnectLine(from.id, to.id)!
    line.updateStyle({ color: '#000000' })
    keepLegible(canvas)
    // A line has one colour for its whole length, so the same value must stand out from both
    // grounds; the black it was given would be lost on the dark one.
    for (const ground of ['#111122', paper])
      expect(contrast(line.connectorLine!.shownOptions.color!, ground)).toBeGreaterThan(3)
  }
})
