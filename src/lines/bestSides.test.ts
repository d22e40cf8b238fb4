/*
 * Checks which sides lines take, and how they bend, among boxes at fixed places. Each test builds
 * a canvas whose boxes come from plain coordinates, adds the arrows that are in the way, lets one
 * line choose its way, and compares its ends or bends with numbers that follow from the boxes. As
 * y grows downwards, a box at (0, 0) of 100 by 50 has its right middle at (100, 25) and its bottom
 * middle at (50, 50).
 */
import { expect, it } from 'vitest'
import { AnchorPosition } from '@/geometry'
import { AnchorPositionType, LineStyle, SplitStrategyType } from '@/model'
import { runsThrough, takeBestSides } from './bestSides'
import { LineCanvas } from './LineCanvas'
import { othersOf } from './othersOf'
import { SvgConnectorLine } from './SvgConnectorLine'
import type { NodeBox } from './types'
import { turnEnd } from './settleLine'
import { layerOver } from './testLayer'

const { RIGHT_MIDDLE, BOTTOM_MIDDLE } = AnchorPosition

/** A line from one of three shapes in a row or column that is aimed at the inside of the last one. */
function aimPast(second: Partial<NodeBox>, isColumn: boolean, leaves?: AnchorPosition, back = false) {
  // Boxes of 100 by 50 at these steps leave gaps of 100 both in a row and in a column.
  const place = (index: number) => (isColumn ? { x: 0, y: index * 150 } : { x: index * 200, y: 0 })
  const boxes = ['first', 'second', 'third'].map((id, i): [string, NodeBox] => [
    id,
    { ...place(i), width: 100, height: 50, isClosed: true, ...(i === 1 && second) },
  ])
  const boxOf = (id: string) => new Map(boxes).get(id)
  const layer = new LineCanvas('canvas', { boxOf })
  for (const [id] of boxes) layer.enableSource(id)
  // This arrow runs against the line under test, so its end and start take up the sides that the
  // line would use.
  if (back) layer.connect('third', 'first')
  const line = new SvgConnectorLine(layer, {
    line: { style: LineStyle.STRAIT, strategyType: SplitStrategyType.BROKEN_STRAIT_LINE },
    sourceId: 'first',
    sourceConnector: leaves && [AnchorPositionType.BORDER_RELATIVE, leaves],
  })
  // The line has no target yet, only a shape that it is aimed at, so its end is free to choose a
  // side. Painting comes first because takeBestSides measures the segments that the line already
  // has.
  line.end.tempElement = layer.getElement('third')
  line.paint()
  takeBestSides(line)
  return [line.start.x, line.start.y, line.end.x, line.end.y]
}

it('leads a line past the shape between the two that it joins', () => {
  // The third box starts at x 400, so its bottom middle is (450, 50): from bottom to bottom the
  // line passes below the second one, which ends at y 50.
  expect(aimPast({}, false, BOTTOM_MIDDLE)).toEqual([50, 50, 450, 50])
  expect(aimPast({}, true, RIGHT_MIDDLE)).toEqual([100, 25, 100, 325])
  expect(aimPast({}, false, RIGHT_MIDDLE)).toEqual([100, 25, 450, 0])
  // From the inside of the first shape, too, either side will do.
  expect(aimPast({}, false)).toEqual([50, 0, 450, 0])
})

it('goes straight where nothing is in the way, or nothing leads past it', () => {
  expect(aimPast({ y: 200 }, false)).toEqual([100, 25, 400, 25])
  expect(aimPast({ isClosed: false }, false)).toEqual([100, 25, 400, 25])
  expect(aimPast({ isTimeline: true }, false)).toEqual([100, 25, 400, 25])
  // A wall from y -500 to 500: the ends stay on the facing sides even though it stands between
  // them.
  expect(aimPast({ y: -500, height: 1000 }, false)).toEqual([100, 25, 400, 25])
})

it('keeps off a shape whose edge it would run along', () => {
  // Its lower edge is 2 above the straight way.
  expect(aimPast({ y: -27 }, false)).not.toEqual([100, 25, 400, 25])
})

it('does not run along the arrow that comes from there', () => {
  // The second box is out of the way at y 200, so only the arrow back matters. Both ends would
  // meet it on the facing sides, at 3000 each, which outweighs the two extra parts of a way over
  // the top.
  expect(aimPast({ y: 200 }, false, undefined, true)).toEqual([50, 0, 450, 0])
})

it('turns the other end of a line that was led to a node below', () => {
  // The ids are the y of each box, so the lower one reaches from 200 to 250.
  const boxes = new Map([0, 200].map((y) => [`${y}`, { x: 0, y, width: 100, height: 50 }]))
  const layer = new LineCanvas('canvas', { boxOf: (id) => boxes.get(id) })
  const line = layer.connect('0', '200', {
    line: { style: LineStyle.STRAIT, strategyType: SplitStrategyType.BROKEN_STRAIT_LINE },
    sourceConnector: [AnchorPositionType.BORDER_RELATIVE, RIGHT_MIDDLE],
    targetConnector: [AnchorPositionType.BORDER_RELATIVE, AnchorPosition.TOP_MIDDLE],
  })!
  expect([line.xStart, line.yStart]).toEqual([100, 25])
  turnEnd(line, line.start)
  expect([line.xStart, line.yStart, line.xEnd, line.yEnd]).toEqual([50, 50, 50, 200])

  // The pointer came from behind.
  line.updateConfig({ targetConnector: [AnchorPositionType.BORDER_RELATIVE, BOTTOM_MIDDLE] })
  expect(line.paint().yEnd).toBe(250)
  // Turning the start brings the far end back to the upper side too, from y 250 to 200.
  turnEnd(line, line.start)
  expect([line.xStart, line.yStart, line.xEnd, line.yEnd]).toEqual([50, 50, 50, 200])
})

it('bends around shapes that no pair of sides leads past', () => {
  // The gaps above and below the middle box are only 20 high, from 80 to 100 and from 150 to 170.
  const at = (x: number, y: number): NodeBox => ({ x, y, width: 100, height: 50, isClosed: true })
  // Five in a cross: from the left one to the right one.
  const boxes = new Map([
    ['left', at(0, 100)],
    ['middle', at(200, 100)],
    ['above', at(200, 30)],
    ['below', at(200, 170)],
    ['right', at(400, 100)],
  ])
  const layer = new LineCanvas('canvas', { boxOf: (id) => boxes.get(id) })
  for (const id of boxes.keys()) layer.enableSource(id)
  const line = layer.connect('left', 'right')!
  line.updateStyle({ style: LineStyle.STRAIT, strategyType: SplitStrategyType.BROKEN_STRAIT_LINE })
  // Marks both ends as free; otherwise takeBestSides would keep their dots and only look for a
  // detour.
  line.start.auto = line.end.auto = true
  takeBestSides(line)
  expect(runsThrough(line, othersOf(line))).toBe(false)
  // Another paint must not drop the bends that were found.
  line.paint()
  expect(runsThrough(line, othersOf(line))).toBe(false)

  // Dots that were chosen stay.
  const chosen = layer.connect('above', 'below', {
    line: { style: LineStyle.STRAIT, strategyType: SplitStrategyType.BROKEN_STRAIT_LINE },
    sourceConnector: [AnchorPositionType.BORDER_RELATIVE, BOTTOM_MIDDLE],
    targetConnector: [AnchorPositionType.BORDER_RELATIVE, AnchorPosition.TOP_MIDDLE],
  })!
  // Straight down from (250, 80) to (250, 170) it crosses the middle box, which lies between y 100
  // and 150.
  expect(runsThrough(chosen, othersOf(chosen))).toBe(true)
  takeBestSides(chosen)
  expect(runsThrough(chosen, othersOf(chosen))).toBe(false)
  expect([chosen.xStart, chosen.yStart, chosen.xEnd, chosen.yEnd]).toEqual([250, 80, 250, 170])
})

it('leads a line back between two shapes to the side where there is room for it', () => {
  const layer = new LineCanvas('canvas', {
    boxOf: (id) =>
      new Map<string, NodeBox>([
        ['start', { x: 130, y: 145, width: 120, height: 40, isClosed: true }],
        ['draft', { x: 300, y: 145, width: 120, height: 40, isClosed: true }],
        ['complete?', { x: 280, y: 290, width: 160, height: 80, isClosed: true }],
      ]).get(id),
  })
  for (const id of ['start', 'draft', 'complete?']) layer.enableSource(id)
  const at = (side: AnchorPosition): [AnchorPositionType, AnchorPosition] => [
    AnchorPositionType.BORDER_RELATIVE,
    side,
  ]
  layer.connect('start', 'draft', {
    sourceConnector: at(RIGHT_MIDDLE),
    targetConnector: at(AnchorPosition.LEFT_MIDDLE),
  })
  // This arrow goes out at the bottom of the draft, so a line that came in there would run against
  // it.
  layer.connect('draft', 'complete?', {
    sourceConnector: at(BOTTOM_MIDDLE),
    targetConnector: at(AnchorPosition.TOP_MIDDLE),
  })
  const line = new SvgConnectorLine(layer, {
    line: { style: LineStyle.STRAIT, strategyType: SplitStrategyType.BROKEN_STRAIT_LINE },
    sourceId: 'complete?',
    sourceConnector: at(AnchorPosition.LEFT_MIDDLE),
  })
  line.end.tempElement = layer.getElement('draft')
  line.paint()
  takeBestSides(line)
  // The left side already takes an arrow in, and the gap of 50 between x 250 and 300 has room for
  // the line to go up.
  expect([line.end.x, line.end.y]).toEqual([300, 165])
  expect(runsThrough(line, othersOf(line))).toBe(false)
})

it('comes in where another arrow does rather than where one goes out', () => {
  const layer = layerOver(
    {
      above: [200, 0],
      decision: [200, 120],
      right: [450, 120],
      below: [200, 240],
      left: [0, 120],
    },
    50,
  )
  layer.connect('above', 'decision')
  // These three leave on the right, bottom and left, so just the top has no arrow going out.
  for (const id of ['right', 'below', 'left']) layer.connect('decision', id)
  const back = layer.connect('right', 'decision', {
    line: { style: LineStyle.STRAIT, strategyType: SplitStrategyType.BROKEN_STRAIT_LINE },
    sourceConnector: [AnchorPositionType.BORDER_RELATIVE, BOTTOM_MIDDLE],
  })!
  takeBestSides(back)
  expect([back.end.x, back.end.y]).toEqual([250, 120])
})

it('leaves beside a short named arrow rather than go all around', () => {
  const layer = layerOver({ draw: [235, 0], fine: [0, 0], sign: [0, 100] }, 50)
  layer.connect('draw', 'fine')
  layer.connect('fine', 'sign')!.setMiddleDesc('Yes')
  const back = layer.connect('fine', 'draw', {
    line: { style: LineStyle.STRAIT, strategyType: SplitStrategyType.BROKEN_STRAIT_LINE },
    targetConnector: [AnchorPositionType.BORDER_RELATIVE, BOTTOM_MIDDLE],
  })!
  // The second argument has the sides compared even if the line's present way does no harm.
  takeBestSides(back, true)
  // The right side of `fine` already takes in the arrow from `draw`. Meeting that costs more than
  // sharing the bottom with the named one.
  expect([back.start.x, back.start.y]).toEqual([50, 50])
})

it('does not bend where another arrow does', () => {
  const places: Record<string, [x: number, y: number]> = {
    left: [0, 200],
    below: [200, 400],
    above: [200, 0],
    right: [400, 200],
  }
  const boxOf = (id: string): NodeBox => {
    const [x, y] = places[id]
    return { x, y, width: 100, height: 50, isClosed: true }
  }
  const layer = new LineCanvas('canvas', { boxOf })
  const draw = (from: string, leaves: AnchorPosition, to: string, enters?: AnchorPosition) => {
    const line = layer.addNewLine(from, undefined, {
      line: { strategyType: SplitStrategyType.BROKEN_STRAIT_LINE },
      sourceConnector: [AnchorPositionType.BORDER_RELATIVE, leaves],
    })
    layer.enableTarget(to)
    layer.connectDrawLineToTarget(to, line, enters && [AnchorPositionType.BORDER_RELATIVE, enters])
    // The end of each segment but the last is a bend; the last is where the line arrives.
    return line.drawnSegments().map(({ xEnd, yEnd }) => [xEnd, yEnd])
  }
  // Level from (100, 225) and upright to (250, 400) meet here. A line straight down from `above`
  // and then level into the left of `right` would bend at the very same point.
  const bend = [250, 225]
  expect(draw('left', RIGHT_MIDDLE, 'below', AnchorPosition.TOP_MIDDLE)[0]).toEqual(bend)
  expect(draw('above', BOTTOM_MIDDLE, 'right')).not.toContainEqual(bend)
})

it('leaves a dot together with a named branch that soon goes on alone', () => {
  const boxes = new Map<string, NodeBox>([
    ['decision', { x: 220, y: 160, width: 160, height: 80, isClosed: true }],
    ['below', { x: 240, y: 404, width: 120, height: 40, isClosed: true }],
    ['aside', { x: 387, y: 273, width: 120, height: 40, isClosed: true }],
  ])
  const layer = new LineCanvas('canvas', { boxOf: (id) => boxes.get(id) })
  const draw = (to: string, enters: AnchorPosition) => {
    const line = layer.addNewLine('decision', undefined, {
      line: { strategyType: SplitStrategyType.BROKEN_STRAIT_LINE },
    })
    layer.enableTarget(to)
    layer.connectDrawLineToTarget(to, line, [AnchorPositionType.BORDER_RELATIVE, enters])
    return line
  }
  // The word makes this line a branch, so leaving from its dot has a cost for the next one.
  draw('below', AnchorPosition.TOP_MIDDLE).setMiddleDesc('no')
  const { xStart, yStart } = draw('aside', AnchorPosition.LEFT_MIDDLE)
  // The right corner at x 380 is just 7 from the target at 387, less than the 10 that a head
  // needs, which costs 3000. From the bottom both run together from y 240 to 293: 53 of the
  // shorter way's 140, or about 1514.
  expect([xStart, yStart]).toEqual([300, 240])
})
