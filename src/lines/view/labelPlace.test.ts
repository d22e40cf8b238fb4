/*
 * Checks where labelPlace puts a word, over plain boxes that are looked up by id. A test connects
 * two of them on a LineCanvas, gives the line its text and reads back the middle of the label, the
 * box that it covers and whether it stands beside the line. What could disturb a label comes in
 * two ways: other lines are found on the same canvas, while shapes and borders are handed over as
 * hurdles. Places are worked out afresh at the call, so a line connected in between changes the
 * next answer.
 */
import { expect, it } from 'vitest'
import { AnchorPosition } from '@/geometry'
import { AnchorPositionType, ArrowStyle, SplitStrategyType } from '@/model'
import { LineCanvas } from '../LineCanvas'
import { labelHurdles, overlap } from '../othersOf'
import type { SvgConnectorLine } from '../SvgConnectorLine'
import type { NodeBox } from '../types'
import { labelPlace } from './labelPlace'

/**
 * The middles of the borders lie 40 to the right of the corner and 20 below it, so a level line
 * out of box(0, 0) starts at x 80 and y 20.
 */
const box = (x: number, y: number): NodeBox => ({ x, y, width: 80, height: 40 })

function connect(to: NodeBox, from = box(0, 0)) {
  const boxes: Record<string, NodeBox> = { from, to }
  const layer = new LineCanvas('labels', { boxOf: (id) => boxes[id] })
  const line = {
    strategyType: SplitStrategyType.NO_SPLIT,
    endArrow: { enable: true, style: ArrowStyle.NORMAL },
  }
  return layer.connect('from', 'to', { line })!
}

// The gap between the boxes decides: 200 units have room, 45 are too few for both ends and this
// long word, and an upright line of 50 loses just the height of the text. With 20 units nothing
// fits on the line: a head of 12 needs 15 at the end, and the start keeps 8.
it.each([
  ['on a line with room', box(280, 0), 'middle', 'Association', 'on'],
  ['above a level line that it would hide', box(125, 0), 'middle', 'Association', 'above'],
  ['on an upright line, which it only crosses', box(0, 90), 'middle', 'Association', 'on'],
  ['to the right of a very short upright line', box(0, 60), 'middle', '是', 'right'],
  ['before the head', box(200, 0), 'end', '0..*', 'on'],
] as const)('a label lies %s', (_, to, position, text, place) => {
  const line = connect(to)
  line[position === 'end' ? 'setEndDesc' : 'setMiddleDesc'](text)
  const { x, y, beside } = labelPlace(line, position)
  const { xStart, yStart, xEnd } = line
  // The flag alone doesn't tell the side. A label to the right of a line that runs down lies lower
  // than its start, so it fails the first test and is judged by x.
  expect(beside ? (y < yStart ? 'above' : x > xStart + 10 ? 'right' : 'hidden') : 'on').toBe(place)
  if (position === 'end') expect(xEnd - x).toBeGreaterThan(25)
})

it('a label leaves the head free also where it keeps off a border', () => {
  const line = connect(box(260, 0))
  line.setMiddleDesc('Photo too old')
  const room = (border: number) => {
    const edge = { left: border - 4, right: border, top: -100, bottom: 200 }
    return line.xEnd - labelPlace(line, 'middle', [edge]).box.right
  }
  // 20 is a head of 12 and the 8 units kept visible behind it on a level line. The line's middle
  // is at 170, so borders on both sides of it are tried.
  expect(Math.min(...[140, 150, 160, 170, 180].map(room))).toBeGreaterThanOrEqual(20)
})

it('a line from below ends under the text of a node', () => {
  const from = { ...box(0, 0), textBelow: { text: '服务器', fontSize: 14 } }
  const [{ xStart, yStart, yEnd }] = connect(box(0, 200), from).drawnSegments()
  expect([xStart, yEnd]).toEqual([40, 200])
  // The shape ends at 40 and its text of size 14 lies below that, so a line starting higher would
  // run through the letters.
  expect(yStart).toBeGreaterThan(55)
})

it('a long label goes to the free side of its line, where a shape stands beside', () => {
  const third = { ...box(250, 60), height: 220 }
  const boxes: Record<string, NodeBox> = { from: box(200, 0), to: box(200, 300), third }
  const layer = new LineCanvas('labels', { boxOf: (id) => boxes[id] && { ...boxes[id], isClosed: true } })
  // No line joins this shape, so it has to be made known to the layer separately. It begins at
  // 250, just 10 to the right of the line at 240.
  layer.enableTarget('third')
  const line = layer.connect('from', 'to')!
  line.setMiddleDesc('only for small claims')
  const { x, beside } = labelPlace(line, 'middle', labelHurdles(layer))
  expect([x < 200, beside]).toEqual([true, true])
})

it('a label keeps away from a line that crosses its own', () => {
  const boxes: Record<string, NodeBox> = {
    ...{ from: box(0, 0), to: box(400, 0) },
    ...{ above: box(210, -200), below: box(210, 200) },
  }
  const layer = new LineCanvas('labels', { boxOf: (id) => boxes[id] })
  const line = layer.connect('from', 'to')!
  layer.connect('above', 'below')
  line.setMiddleDesc('否')
  const { left, right } = labelPlace(line, 'middle').box
  // The crossing line stands at 250, close to the middle at 240. The larger difference belongs to
  // the side on which the label lies, and it would be negative if the label covered the crossing.
  expect(Math.max(left - 250, 250 - right)).toBeGreaterThanOrEqual(20)
})

it('a label leaves a bend that it would hide', () => {
  const boxes: Record<string, NodeBox> = { from: box(0, 0), to: box(200, 10) }
  const layer = new LineCanvas('labels', { boxOf: (id) => boxes[id] })
  const line = layer.connect('from', 'to', { line: { strategyType: SplitStrategyType.BROKEN_STRAIT_LINE } })!
  line.setMiddleDesc('否')
  const [, bend] = line.drawnSegments()
  const { box: covered } = labelPlace(line, 'middle')
  // Makes sure that there is a bend at all, 10 units high, or the next check would prove nothing.
  expect([bend.yStart, bend.yEnd]).toEqual([20, 30])
  expect(covered.right < bend.xStart || covered.left > bend.xStart).toBe(true)
})

it('a long label stays above a line that has got a small step', () => {
  const boxes: Record<string, NodeBox> = { from: box(0, 0), to: box(220, 4) }
  const layer = new LineCanvas('labels', { boxOf: (id) => boxes[id] && { ...boxes[id], isClosed: true } })
  const line = layer.connect('from', 'to', { line: { strategyType: SplitStrategyType.BROKEN_STRAIT_LINE } })!
  line.setMiddleDesc('more than two percent')
  const { x, y } = labelPlace(line, 'middle')
  // The step from 20 to 24 is lower than the text, so besideStep centres the label over the whole
  // way: (80 + 220) / 2 is 150.
  expect([x, y < 20]).toEqual([150, true])
})

it('two labels there and back on the same way stand apart', () => {
  const there = connect(box(280, 0))
  const back = there.canvas.connect('to', 'from', { line: there.lineOptions })!
  there.setMiddleDesc('ask')
  // The line back has no text yet and so doesn't count: the label keeps the middle between 80 and
  // 280.
  expect(labelPlace(there, 'middle').x).toBe(180)
  back.setMiddleDesc('answer')
  // Now each label sits at a quarter of its own line, counted from its own start: 80 + 50 and 280
  // - 50.
  expect([there, back].map((line) => labelPlace(line, 'middle').x)).toEqual([130, 230])
})

it('the name of a message stands beside the activation that it crosses, and on no other name', () => {
  const bar = (x: number): NodeBox => ({ x, y: 0, width: 20, height: 200, isTimeline: true })
  // The middle of the message is at 170, right within the passed bar from 160 to 180, so the name
  // has to slide along the line.
  const boxes: Record<string, NodeBox> = { from: bar(0), passed: bar(160), to: bar(320) }
  const layer = new LineCanvas('messages', { boxOf: (id) => boxes[id] })
  layer.enableTarget('passed')
  const line = layer.connect('from', 'to', { line: { strategyType: SplitStrategyType.NO_SPLIT } })!
  line.setMiddleDesc('download')
  const passed = layer.getElement('passed')!.area()
  const place = labelPlace(line, 'middle', labelHurdles(layer))
  expect(place.beside).toBe(false)
  expect(overlap(place.box, passed)).toBe(false)
  // The first name is handed over as one more hurdle, so the same text must find another place.
  const next = labelPlace(line, 'middle', [...labelHurdles(layer), place.box])
  expect(overlap(next.box, place.box)).toBe(false)
})

it('a label stands aside where another line crosses its own', () => {
  const boxes: Record<string, NodeBox> = {
    top: box(200, 0),
    bottom: box(200, 360),
    left: box(0, 170),
    right: box(400, 170),
  }
  const layer = new LineCanvas('crossing', { boxOf: (id) => boxes[id] })
  const line = layer.connect('top', 'bottom')!
  line.setMiddleDesc('no')
  // The line from left to right will run at this very height, 170 + 20.
  expect(labelPlace(line, 'middle').y).toBe(190)
  layer.connect('left', 'right')
  const { x, box: covered } = labelPlace(line, 'middle')
  expect(x).toBe(240)
  expect(covered.top > 195 || covered.bottom < 185).toBe(true)
})

it('a label that would touch a crossing line stands beside its own', () => {
  const boxes: Record<string, NodeBox> = {
    left: box(0, 100),
    right: box(130, 100),
    top: box(60, 0),
    bottom: box(60, 200),
  }
  const layer = new LineCanvas('touching', { boxOf: (id) => boxes[id] })
  const line = layer.connect('left', 'right', { line: { endArrow: { enable: true } } })!
  line.setMiddleDesc('no')
  expect(labelPlace(line, 'middle').beside).toBe(false)
  layer.connect('top', 'bottom')
  const { beside, box: covered } = labelPlace(line, 'middle')
  // The crossing line is at 100, and the line itself has just 50 units from 80 to 130: too few to
  // slide clear of it.
  expect([beside, covered.left > 102 || covered.right < 98]).toEqual([true, true])
})

it('a label leaves the part on which its line has joined another one', () => {
  const boxes: Record<string, NodeBox> = {
    upper: box(0, 200),
    lower: box(0, 400),
    to: box(400, 0),
    below: box(0, 280),
    side: box(200, 200),
  }
  const layer = new LineCanvas('joining', { boxOf: (id) => boxes[id] })
  const connect = (from: string, to: string, leaves: AnchorPosition, enters: AnchorPosition) =>
    layer.connect(from, to, {
      line: { strategyType: SplitStrategyType.BROKEN_STRAIT_LINE },
      sourceConnector: [AnchorPositionType.BORDER_RELATIVE, leaves],
      targetConnector: [AnchorPositionType.BORDER_RELATIVE, enters],
    })!
  const { LEFT_MIDDLE, RIGHT_MIDDLE, TOP_MIDDLE, BOTTOM_MIDDLE } = AnchorPosition
  const placeOf = (line: SvgConnectorLine) => {
    line.setMiddleDesc('no')
    const { x, y } = labelPlace(line, 'middle')
    return [x, y]
  }
  const line = connect('upper', 'to', RIGHT_MIDDLE, LEFT_MIDDLE)
  // The line goes level at 220 to x 240, up to 20 and on to the shape. Its upright part is the
  // middle one, with its centre at 120.
  expect(placeOf(line)).toEqual([240, 120])
  const joining = connect('lower', 'to', RIGHT_MIDDLE, LEFT_MIDDLE)
  // The other line comes up from 420 at the same x 240 and covers that whole upright part, so the
  // label goes to the first part, from 80 to 240.
  expect(placeOf(line)).toEqual([160, 220])
  // This line has the stretch from 420 up to 220 for itself. Areas are widened by 1 when they are
  // compared, so the centre isn't a round number.
  expect(placeOf(joining).map(Math.floor)).toEqual([240, 320])

  const short = connect('upper', 'below', BOTTOM_MIDDLE, TOP_MIDDLE)
  expect(placeOf(short)).toEqual([40, 260])
  connect('side', 'below', BOTTOM_MIDDLE, TOP_MIDDLE)
  // The other line comes in from the right at 260 and shares the lower half of this short one,
  // which leaves the left side.
  expect(placeOf(short)[0]).toBeLessThan(35)
})

it('a long label at the edge of the paper stands beside its line, free of the shapes there', () => {
  const line = connect(box(-30, 300), box(-30, 0))
  line.setMiddleDesc('incomplete')
  // The line stands at x 10, so a long word on it or to its left would begin below 0. The shape
  // takes the middle of the right side, and the label has to slide past it.
  const shape = { left: 18, right: 80, top: 140, bottom: 200 }
  const { box: covered } = labelPlace(line, 'middle', [shape])
  expect(covered.left).toBeGreaterThan(0)
  expect(overlap(covered, shape)).toBe(false)
})

it('a label leaves the upright part of its line where that passes close by a shape', () => {
  const boxes: Record<string, NodeBox> = { from: box(0, 200), to: box(400, 0) }
  const layer = new LineCanvas('passing', { boxOf: (id) => boxes[id] })
  const line = layer.connect('from', 'to', { line: { strategyType: SplitStrategyType.BROKEN_STRAIT_LINE } })!
  line.setMiddleDesc('no')
  const upright = line.drawnSegments()[1].xStart
  expect(labelPlace(line, 'middle').x).toBe(upright)
  // A short word on the line would not touch this shape, but it would come closer than the 20
  // units within which it seems to belong to it.
  const passed = { left: upright + 20, right: upright + 180, top: 60, bottom: 180 }
  expect(labelPlace(line, 'middle', [passed]).box.right).toBeLessThan(upright)
})

it('a long label that would lie on a border hides no bend for that', () => {
  const boxes: Record<string, NodeBox> = { from: box(0, 200), to: box(250, 0) }
  const layer = new LineCanvas('bends', { boxOf: (id) => boxes[id] })
  const line = layer.connect('from', 'to', {
    line: { strategyType: SplitStrategyType.BROKEN_STRAIT_LINE },
    sourceConnector: [AnchorPositionType.BORDER_RELATIVE, AnchorPosition.TOP_MIDDLE],
    targetConnector: [AnchorPositionType.BORDER_RELATIVE, AnchorPosition.BOTTOM_MIDDLE],
  })!
  line.setMiddleDesc('No, too dark and too small')
  const border = { left: 144, right: 146, top: -100, bottom: 500 }
  const { left, right } = labelPlace(line, 'middle', [border]).box
  // The bends are at 40 and 290. The border near the middle is too thin to matter more than they
  // do, so the label may lie across it.
  expect([left > 40, right < 290]).toEqual([true, true])
})
