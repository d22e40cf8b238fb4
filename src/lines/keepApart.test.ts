/*
 * Lays right-angled lines between boxes at fixed coordinates on a LineCanvas and checks by numbers
 * where they bend, how many parts they have and what they cross. Shapes exist only as the boxes
 * that a boxOf callback returns for an id, and borders of lanes or pools as the areas that
 * edgesNow returns. A line is connected with both sides given, then handed to takeBestSides, and
 * its drawn parts are read after that. The order of the connections matters: a later line is laid
 * with the earlier ones already on the layer, and the expected places depend on that.
 */
import { expect, it } from 'vitest'
import { AnchorPosition } from '@/geometry'
import { AnchorPositionType, SplitStrategyType } from '@/model'
import { meetingsOf, takeBestSides } from './bestSides'
import { liesOn } from './keepApart'
import { LineCanvas } from './LineCanvas'
import { areaOfPart } from './othersOf'

/** Shapes of 100 x 50 at these places. */
function layerWith(places: Record<string, [x: number, y: number]>) {
  const boxOf = (id: string) => {
    const [x, y] = places[id]
    return { x, y, width: 100, height: 50, isClosed: true }
  }
  const layer = new LineCanvas('canvas', { boxOf })
  for (const id of Object.keys(places)) layer.enableSource(id)
  return layer
}

/** The parts of a line from the right of one shape to the left of another. */
function join(layer: LineCanvas, from: string, to: string) {
  // Both sides are given as relative border dots, so the callers can work out the ends: right of a
  // shape at [0, 300] is x 100, y 325.
  const line = layer.connect(from, to, {
    line: { strategyType: SplitStrategyType.BROKEN_STRAIT_LINE },
    sourceConnector: [AnchorPositionType.BORDER_RELATIVE, AnchorPosition.RIGHT_MIDDLE],
    targetConnector: [AnchorPositionType.BORDER_RELATIVE, AnchorPosition.LEFT_MIDDLE],
  })!
  takeBestSides(line)
  return line.drawnSegments()
}

it('leads a line past others, and only onto one that ends where it does', () => {
  const places: Record<string, [x: number, y: number]> = {
    from: [0, 300],
    to: [700, 0],
    left: [250, 150],
    right: [450, 150],
    below: [0, 450],
    other: [700, 80],
  }
  const layer = layerWith(places)
  /** Where the line from the right of one shape to the left of another runs upright. */
  const connect = (from: string, to: string) => join(layer, from, to)[1]?.xStart
  // Halfway between the right edge of the one at 100 and the left edge of the other at 700.
  expect(connect('from', 'to')).toBe(400)
  // Both shapes have the same height on the page, so this line runs level at y 175 from 350 to
  // 450, across the upright at 400. Its way may have no second part, which is why connect reads it
  // with an optional step.
  connect('left', 'right')
  // The first line stays where it is, and the next would cross the one between the two.
  const beside = connect('below', 'other')
  // The two shapes reach from 250 to 550 together, so the upright has to pass outside them with
  // more than 15 pixels to spare. An undefined place would fail both comparisons.
  expect(beside < 235 || beside > 565).toBe(true)
  // This line leaves from the same shape as the one before, so it may share that upright.
  expect(connect('below', 'to')).toBe(beside)
})

it.each([
  ['right', 0, 149, AnchorPosition.RIGHT_MIDDLE, AnchorPosition.LEFT_MIDDLE],
  ['left', 149, 0, AnchorPosition.LEFT_MIDDLE, AnchorPosition.RIGHT_MIDDLE],
])(
  'bends beside the border between two narrow lanes, with room for its head on the way %s',
  (_, from, to, leaves, enters) => {
    const boxOf = (id: string) => ({
      x: id === 'from' ? from : to,
      y: id === 'from' ? 0 : 100,
      width: 120,
      height: 40,
      isClosed: true,
    })
    // The gap between the shapes goes from 120 to 149, and its middle, 134.5, is also the middle
    // of this border: a bend halfway would lie right on it.
    const border = { left: 132.5, right: 136.5, top: -50, bottom: 300 }
    const layer = new LineCanvas('lanes', { boxOf, edgesNow: () => [border] })
    const line = layer.connect('from', 'to', {
      line: { strategyType: SplitStrategyType.BROKEN_STRAIT_LINE },
      sourceConnector: [AnchorPositionType.BORDER_RELATIVE, leaves],
      targetConnector: [AnchorPositionType.BORDER_RELATIVE, enters],
    })!
    takeBestSides(line)
    const { xStart } = line.drawnSegments()[1]
    expect(Math.abs(xStart - 134.5)).toBe(5)
    // Of the two places 5 pixels off the border only one leaves this room. On the way right, 129.5
    // is 19.5 from the end at 149, but 139.5 is just 9.5 from it.
    expect(Math.abs(line.xEnd - xStart)).toBeGreaterThan(15)
  },
)

it('leads a line back around shapes apart from one that runs beside them', () => {
  const places: Record<string, [x: number, y: number]> = {
    first: [0, 0],
    decision: [0, 100],
    last: [0, 200],
    beside: [200, 140],
  }
  const layer = layerWith(places)
  const connect = (from: string, to: string, enters: AnchorPosition) => {
    const line = layer.connect(from, to, {
      line: { strategyType: SplitStrategyType.BROKEN_STRAIT_LINE },
      sourceConnector: [AnchorPositionType.BORDER_RELATIVE, AnchorPosition.RIGHT_MIDDLE],
      targetConnector: [AnchorPositionType.BORDER_RELATIVE, enters],
    })!
    takeBestSides(line)
    return line.drawnSegments()[1].xStart
  }
  const branch = connect('decision', 'beside', AnchorPosition.LEFT_MIDDLE)
  const back = connect('last', 'first', AnchorPosition.RIGHT_MIDDLE)
  expect(Math.abs(back - branch)).toBeGreaterThanOrEqual(10)
  // The upright stays between the column, which ends at 100, and the shape that begins at 200, 5
  // pixels clear of both. Comparing a pair shows which bound failed.
  expect([back > 105, back < 195]).toEqual([true, true])
})

it.each([
  ['a little', 10, 5],
  ['more', 30, 15],
])('leads a line around a shape within the border of its pool, where there is %s room', (_, room, from) => {
  const places: Record<string, [x: number, y: number]> = {
    decision: [200, 0],
    below: [200, 100],
    left: [0, 100],
  }
  const boxOf = (id: string) => {
    const [x, y] = places[id]
    return { x, y, width: 100, height: 50, isClosed: true }
  }
  const edge = 300 + room
  // That of the lane, and that of the pool.
  const borders = [edge, edge + 2].map((x) => ({ left: x - 2, right: x + 2, top: -50, bottom: 300 }))
  const layer = new LineCanvas('pool', { boxOf, edgesNow: () => borders })
  for (const id of Object.keys(places)) layer.enableSource(id)
  const line = layer.connect('decision', 'left', {
    line: { strategyType: SplitStrategyType.BROKEN_STRAIT_LINE },
    sourceConnector: [AnchorPositionType.BORDER_RELATIVE, AnchorPosition.RIGHT_MIDDLE],
    targetConnector: [AnchorPositionType.BORDER_RELATIVE, AnchorPosition.BOTTOM_MIDDLE],
  })!
  takeBestSides(line)
  // The upright takes the middle of the room between the shapes' right edge at 300 and the first
  // border: 305 before 310, 315 before 330.
  expect(edge - line.drawnSegments()[1].xStart).toBe(from)
})

it.each([
  [['upper'], 3],
  [['upper', 'lower'], 5],
])('bends twice more around shapes only to cross less than two lines: %s', (branches, parts) => {
  const places: Record<string, [x: number, y: number]> = {
    upper: [0, 100],
    'upper end': [300, 100],
    lower: [0, 220],
    'lower end': [300, 220],
    last: [0, 340],
    beside: [300, 340],
    next: [600, 0],
  }
  const layer = layerWith(places)
  // These have to be there before the last line, which is laid around them.
  for (const branch of branches) join(layer, branch, `${branch} end`)
  // The shape beside the last one blocks the level way at y 365, so three parts mean an upright
  // between 100 and 300, through each branch that is joined. One crossing is accepted; for two the
  // line takes five parts.
  expect(join(layer, 'last', 'next')).toHaveLength(parts)
})

it('leads a line around two steps rather than between one and the word that fills the arrow to the other', () => {
  const places: Record<string, [x: number, y: number]> = {
    first: [0, -150],
    decision: [0, 150],
    beside: [245, 150],
    above: [245, 0],
    last: [-25, 350],
  }
  const layer = layerWith(places)
  join(layer, 'decision', 'beside')
  // The arrow runs only from 100 to 245, and its text must be set before the other lines are laid,
  // as it narrows the gap they could use.
  layer.lines[0].setMiddleDesc('No, some are missing')
  const connect = (from: string, leaves: AnchorPosition, to: string) => {
    const line = layer.connect(from, to, {
      line: { strategyType: SplitStrategyType.BROKEN_STRAIT_LINE },
      sourceConnector: [AnchorPositionType.BORDER_RELATIVE, leaves],
      targetConnector: [AnchorPositionType.BORDER_RELATIVE, AnchorPosition.RIGHT_MIDDLE],
    })!
    takeBestSides(line)
    return line.drawnSegments()
  }
  connect('beside', AnchorPosition.RIGHT_MIDDLE, 'first')
  const way = connect('above', AnchorPosition.BOTTOM_MIDDLE, 'last')
  // The right edge of both steps is at 345, so a way that goes beyond it has passed around them
  // and not through the gap on their left.
  expect(Math.max(...way.map(({ xEnd }) => xEnd))).toBeGreaterThan(345)
})

it('lets two arrows cross in the middle that change places between two rows', () => {
  const layer = layerWith({
    left: [0, 0],
    right: [300, 0],
    'below left': [0, 160],
    'below right': [300, 160],
  })
  const connect = (from: string, leaves: AnchorPosition, to: string, enters: AnchorPosition) => {
    const line = layer.connect(from, to, {
      line: { strategyType: SplitStrategyType.BROKEN_STRAIT_LINE },
      sourceConnector: [AnchorPositionType.BORDER_RELATIVE, leaves],
      targetConnector: [AnchorPositionType.BORDER_RELATIVE, enters],
    })!
    takeBestSides(line)
    return line
  }
  const { BOTTOM_MIDDLE, TOP_MIDDLE } = AnchorPosition
  const down = connect('left', BOTTOM_MIDDLE, 'below right', TOP_MIDDLE)
  const up = connect('below left', TOP_MIDDLE, 'right', BOTTOM_MIDDLE)
  // Both lines change height in the same gap, between 50 and 160, where level parts at one height
  // would cover each other. A single crossing with nothing covered shows that they were kept
  // apart.
  expect(meetingsOf(up)).toEqual({ crossed: 1, covered: 0, continued: 0 })
  expect(liesOn(up, down.drawnSegments().map(areaOfPart), 0)).toBe(false)
})
