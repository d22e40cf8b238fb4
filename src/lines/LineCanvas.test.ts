/*
 * Drives a LineCanvas with no page around it: the nodes are plain boxes in one shared record,
 * which the canvas looks up by id. A test changes that record, tells the canvas through `paint`,
 * `paints` or `followNodes`, and reads the lines' ends and parts, either at once or after `flush`
 * or a microtask has repainted them. What is stored is compared as JSON text or as records parsed
 * from it. The boxes are laid out afresh before each test, so a test may replace, change or delete
 * them.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { AnchorPosition, ShapePaths } from '@/geometry'
import {
  AnchorPositionType,
  ArrowStyle,
  ConnectorLayout,
  DashedLineType,
  LineEventType,
  LineStyle,
  SplitStrategyType,
} from '@/model'
import { LineCanvas } from './LineCanvas'
import { LineErrorCode } from './lineEnums'
import type {
  ConnectorSpecification,
  LineCanvasOptions,
  LineEvent,
  NodeBox,
  StoredElement,
  StoredLines,
} from './types'

/**
 * The canvas reads this variable at each lookup, so boxes assigned after the layer was made count
 * too. A deleted id gives undefined, which is how a node goes away.
 */
let boxes: Record<string, NodeBox>
const box = (x: number, y: number, width = 100, height = 50): NodeBox => ({ x, y, width, height })
const look = {
  dashedLineType: DashedLineType.SOLID,
  style: LineStyle.STRAIT,
  strategyType: SplitStrategyType.BROKEN_STRAIT_LINE,
  endArrow: { enable: true, style: ArrowStyle.NORMAL },
}

/**
 * The options are spread last: a test that passes its own `connectionOptions` replaces the whole
 * record, `look` included.
 */
function newLayer(options: LineCanvasOptions = {}) {
  return new LineCanvas(`canvas${Math.random()}`, {
    boxOf: (id) => boxes[id],
    connectionOptions: { line: look },
    ...options,
  })
}

/**
 * `void` keeps the number that `push` returns from reaching the canvas as a listener's answer; an
 * answer of true to LINE_CONNECTED refuses the line.
 */
function record(layer: LineCanvas) {
  const events: LineEvent[] = []
  for (const type of Object.values(LineEventType)) layer.on(type, (_, event) => void events.push(event))
  return events
}

const textOf = (layer: LineCanvas) => JSON.stringify(layer.exportData())
/**
 * Going through text gives records that share nothing with the layer, so a test may spoil them
 * freely.
 */
const stored = (layer: LineCanvas): StoredLines => JSON.parse(textOf(layer))

beforeEach(() => {
  // The corners of a square: b lies right of a, d below it and c across. Each is 100 by 50, so the
  // middle of a's right side is at (100, 25).
  boxes = { a: box(0, 0), b: box(300, 0), c: box(300, 300), d: box(0, 300) }
  for (const method of ['warn', 'error'] as const) vi.spyOn(console, method).mockImplementation(() => {})
})

describe('connecting', () => {
  it('runs between the sides that face each other and announces itself before it is added', () => {
    const layer = newLayer()
    const events = record(layer)
    const line = layer.connect('a', 'b')!
    expect([line.xStart, line.yStart, line.xEnd, line.yEnd]).toEqual([100, 25, 300, 25])
    // The order matters: a listener of LINE_CONNECTED can still refuse the line, so LINE_ADD may
    // only follow it.
    expect(events.map(({ type }) => type)).toEqual([LineEventType.LINE_CONNECTED, LineEventType.LINE_ADD])
  })

  // Each case acts on a layer that already has a line from a to b, so connecting these two again
  // is a repetition.
  it.each<[LineErrorCode, (layer: LineCanvas) => unknown]>([
    [LineErrorCode.NOT_ALLOW_LINE_TO_SELF, (layer) => layer.connect('a', 'a')],
    [LineErrorCode.EXISTS_SAME_LINE_IN_ELEMENTS, (layer) => layer.connect('a', 'b')],
    [
      LineErrorCode.EXISTS_SAME_LINE_ANCHOR_IN_ELEMENTS,
      (layer) => {
        // With a second line between the same elements allowed, it still takes the same two dots
        // as the first, and that is refused by a check of its own.
        layer.updateConfig({ enableSameSourceTargetLineConnect: true })
        return layer.connect('a', 'b')
      },
    ],
    [
      LineErrorCode.LINE_OUT_MAX_LIMIT,
      (layer) => {
        // The line to b already fills the limit: there is room only while the limit is greater
        // than the number of lines, and 1 > 1 fails.
        layer.enableSource('a', { maxOutConnectLineCount: 1 })
        return layer.connect('a', 'c')
      },
    ],
    [
      LineErrorCode.FORCE_CONNECT_LINE,
      (layer) => {
        layer.on(LineEventType.LINE_CONNECTED, () => true)
        return layer.connect('a', 'c')
      },
    ],
  ])('refuses: %s', (code, act) => {
    const layer = newLayer()
    layer.connect('a', 'b')
    const events = record(layer)
    // An id without an element gives undefined, and that too has to be the same after the refusal.
    const targets = () => [...'abc'].map((id) => layer.getElement(id)?.target)
    const before = targets()
    expect(act(layer)).toBeNull()
    expect(events.at(-1)).toMatchObject({
      type: LineEventType.LINE_CONNECT_FAILED,
      errorType: code,
      success: false,
    })
    expect(layer.lines).toHaveLength(1)
    // A refused line must not stay registered at its start either, where it would count towards
    // the limit.
    expect(layer.getElement('a')!.outConnectorLines).toHaveLength(1)
    expect(targets()).toEqual(before)
  })

  it('aims at a bar where the pointer is, and not within other elements', () => {
    const layer = newLayer({ enableMouseMoveSelectDynamicConnector: true })
    boxes = { bar: box(0, 0, 600, 24), box: box(0, 100, 600, 24) }
    const bar = layer.enableTarget('bar', { connectors: ConnectorLayout.NODE_CENTER })
    const placeOn = (element: typeof bar, x: number, y: number) => layer.hover.over(element, { x, y })?.pos
    // Along the bar the pointer decides, across it the middle: 150 of 600 is 25 %, 450 is 75 %,
    // and y is 50 for both heights.
    expect([placeOn(bar, 150, 10), placeOn(bar, 450, 12)]).toEqual([
      { x: 25, y: 50 },
      { x: 75, y: 50 },
    ])
    // The same size with the usual dots: the pointer is 150 along and 12 below the top, well
    // inside, and gets no place.
    expect(placeOn(layer.enableTarget('box'), 150, 112)).toBeUndefined()
  })

  it('takes the middle of a side for meant rather than a corner beside it', () => {
    const layer = newLayer()
    boxes = { small: box(0, 0, 72, 24) }
    // The pointer is 2 beside the right edge. At height 5 the corner is nearer (about 5.4 against
    // 7.3 to the middle at height 12), yet the middle wins; at height 1 the corner is 2.2 away and
    // the middle 11.2.
    const aimAt = (y: number) => layer.hover.over(layer.enableTarget('small'), { x: 74, y })?.relativePosition
    expect([aimAt(5), aimAt(1)]).toEqual([AnchorPosition.RIGHT_MIDDLE, AnchorPosition.TOP_RIGHT])
  })

  it('leaves the side open for an end in the middle of an element, also from afar', () => {
    const layer = newLayer({ scale: 0.5 })
    boxes = { step: box(0, 0, 120, 40) }
    const sideAt = (y: number) => layer.hover.over(layer.enableTarget('step'), { x: 60, y })?.relativePosition
    // The centre is at height 20 and the bottom at 40: 28 is 8 from the centre and 12 from the
    // bottom, 32 the other way round.
    expect([sideAt(28), sideAt(32)]).toEqual([undefined, AnchorPosition.BOTTOM_MIDDLE])
  })

  it('starts in the middle of a side without a dot where the pointer is close to that', () => {
    const layer = newLayer({ enableMouseMoveSelectDynamicConnector: true })
    boxes = { slanted: box(0, 0, 100, 60) }
    const slanted = layer.enableTarget('slanted', { connectors: ConnectorLayout.SINGLE_TOP_BOTTOM_MIDDLE })
    const heightAt = (y: number) => layer.hover.over(slanted, { x: 99, y })?.pos.y
    // The middle is at height 30. 24 and 36 are 6 away and become 50 % instead of 40 and 60; 45 is
    // 15 away and keeps its own 75 %.
    expect([heightAt(24), heightAt(36), heightAt(45)]).toEqual([50, 50, 75])
  })

  it('loops around the corner of one element', () => {
    const line = newLayer({ enableSelfConnect: true }).connect('a', 'a')!
    expect([line.xStart, line.yStart, line.xEnd, line.yEnd]).toEqual([100, 25, 50, 0])
    expect(line.line.list.length).toBeGreaterThan(2)
  })

  const { TOP_MIDDLE, RIGHT_MIDDLE, BOTTOM_MIDDLE, LEFT_MIDDLE } = AnchorPosition
  it.each([TOP_MIDDLE, RIGHT_MIDDLE, BOTTOM_MIDDLE, LEFT_MIDDLE])('loops from and to side %s', (side) => {
    const dot: ConnectorSpecification = [AnchorPositionType.BORDER_RELATIVE, side]
    // One end is fixed to the side and the other left to the canvas, once each way. A path of two
    // parts or fewer would be no loop.
    for (const ends of [{ sourceConnector: dot }, { targetConnector: dot }]) {
      const line = newLayer({ enableSelfConnect: true }).connect('a', 'a', { line: look, ...ends })!
      expect(line.line.list.length).toBeGreaterThan(2)
    }
  })

  it('starts at the side that a turned node shows', () => {
    // A square turned by 90 degrees covers the same place, but another of its own sides now faces
    // b. Turning can leave tiny fractions, hence the rounding below.
    boxes.a = { ...box(0, 0, 100, 100), transform: { rotate: 90 } }
    const line = newLayer().connect('a', 'b')!
    expect([Math.round(line.xStart), Math.round(line.yStart)]).toEqual([100, 50])
  })
})

it('shows a passing look until it ends or hides a change, and never stores it', () => {
  const layer = newLayer()
  const line = layer.connect('a', 'b', { line: { ...look, color: 'black' } })!
  const before = textOf(layer)
  line.showLook({ color: 'teal' })
  expect([line.lineOptions.color, textOf(layer)]).toEqual(['teal', before])
  // Black is what the line already has underneath, so teal hides no change and stays, while the
  // new `zIndex` is stored.
  line.updateStyle({ color: 'black', zIndex: 5 })
  expect([line.lineOptions.color, stored(layer).lines[0].lineOptions]).toMatchObject([
    'teal',
    { color: 'black', zIndex: 5 },
  ])
  // Red differs from the stored black and would be hidden by teal, so the passing look ends.
  line.updateStyle({ color: 'red' })
  expect([line.lineOptions.color, stored(layer).lines[0].lineOptions.color]).toEqual(['red', 'red'])
})

describe('moving nodes', () => {
  it('repaints only their lines, each once, after the event', async () => {
    const layer = newLayer()
    const ab = layer.connect('a', 'b')!
    const cd = layer.connect('c', 'd')!
    const paints = [ab, cd].map((line) => vi.spyOn(line, 'redraw'))
    boxes.a = box(0, 100)
    boxes.b = box(300, 100)
    layer.paints(['a', 'b'])
    // The ends are up to date at once, 100 + 25, while the drawing waits for the microtask below.
    // Both nodes of the line have moved, and it is still drawn once.
    expect(ab.yStart).toBe(125)
    await Promise.resolve()
    expect(paints.map((paint) => paint.mock.calls.length)).toEqual([1, 0])
  })

  it('draws a line anew that the outline of its node has left, also where its ends stay', () => {
    const layer = newLayer()
    boxes.c.outline = (width, height, path) => ShapePaths.diamond(0, 0, width, height, path)
    const line = layer.connect('b', 'c', {
      line: look,
      targetConnector: [AnchorPositionType.CURSOR_CHOOSE, { x: 30, y: 0 }],
    })!
    // The first drawing is done before the spy is set, so it can't be taken for the one that is
    // tested.
    layer.flush()
    const update = vi.spyOn(layer.shown, 'update')
    // 30 % along the top stays at (330, 300). A line coming straight down there meets the diamond
    // 10 below the top at height 50, but 20 below it at height 100.
    boxes.c = { ...boxes.c, height: 100 }
    layer.followNodes()
    layer.flush()
    expect(update).toHaveBeenLastCalledWith(line, true)
  })

  it('keeps a segment that the user moved when both ends move alike, and routes anew when one does', () => {
    const layer = newLayer()
    const line = layer.connect('a', 'c', {
      line: look,
      sourceConnector: ['BORDER_RELATIVE' as never, 'RIGHT_MIDDLE' as never],
    })!
    layer.moveLines({ offsetX: 0 })
    // The parts are kept in the line's own frame, so places are converted both ways to compare
    // them in canvas units.
    const middle = () => line.toCanvas({ x: line.line.list[1].xStart, y: 0 }).x
    line.line.moveSegment(1, line.toFrame({ x: 130, y: 0 }))
    expect(middle()).toBe(130)
    boxes.a.x += 40
    boxes.c.x += 40
    layer.paints(['a', 'c'])
    layer.flush()
    // Both nodes went 40 to the right, and the moved segment with them: 130 + 40.
    expect(middle()).toBe(170)
    boxes.c.x += 40
    layer.paint('c')
    layer.flush()
    expect(middle()).not.toBe(170)
  })
})

describe('stored form', () => {
  // One line of each kind: with a label, with an end at a chosen place (30 % along the top of c),
  // and with both ends free.
  const filled = () => {
    const layer = newLayer()
    layer.connect('a', 'b')!.setMiddleDesc('yes')
    layer.connect('b', 'c')!.updateEndConnectorPos(30, 0)
    layer.addLine({ x: 500, y: 500 }, { x: 560, y: 520 })
    return layer
  }

  it('reads back what it wrote, without page and without events', async () => {
    const layer = filled()
    const text = textOf(layer)
    const copy = newLayer()
    const events = record(copy)
    const reading = copy.initData(JSON.parse(text))
    // Checked before the promise is awaited: the lines have to be there as soon as `initData`
    // returns.
    expect(copy.lines).toHaveLength(3)
    await reading
    expect(stored(copy).lines).toEqual(stored(layer).lines)
    // The last dot of each element is left out; the others must come back with the same ids.
    const dots = (data: StoredLines) => data.elements.map(({ connectors }) => connectors!.slice(0, -1))
    expect(dots(stored(copy))).toEqual(dots(stored(layer)))
    expect(events).toEqual([])
  })

  it('keeps the text of a line until it changes', () => {
    const layer = filled()
    const [line] = layer.lines
    const before = layer.dataTexts()
    boxes.a = box(0, 20)
    layer.paint('a')
    const after = layer.dataTexts()
    const changed = [...after.lines].filter(([id, text]) => before.lines.get(id) !== text).map(([id]) => id)
    expect(changed).toEqual([line.id])
    // The kept texts have to equal freshly written ones, or a change would have gone unnoticed.
    expect([...after.lines.values()]).toEqual(layer.lines.map((each) => JSON.stringify(each)))
  })

  it('loses only the line that is broken, and frees the ends at nodes that are gone', async () => {
    const data = stored(filled())
    // The third line is the free one. A word in place of a coordinate must cost this line alone.
    data.lines[2].line.list[0].xEnd = 'x' as never
    delete boxes.c
    const layer = newLayer()
    await layer.initData(data)
    expect(layer.lines.map((line) => [line.startElement?.id, line.endElement?.id])).toEqual([
      ['a', 'b'],
      ['b', undefined],
    ])
    // The end that lost its node stays at its stored coordinate.
    expect(layer.lines[1].xEnd).toBe(data.lines[1].xEnd)
    await expect(layer.initData({} as StoredLines)).rejects.toThrow('导入画布数据失败:')
    // The failed import leaves the lines of the earlier one in place.
    expect(layer.lines).toHaveLength(2)
  })

  it('holds no dot that its line has left for the dot of another one', () => {
    const layer = newLayer()
    const [first, second] = [layer.connect('a', 'b')!, layer.connect('c', 'b')!]
    first.updateEndConnectorPos(100, 20)
    second.updateEndConnectorPos(100, 70)
    const chosen = () =>
      (JSON.parse(layer.getElement('b')!.storedText()) as StoredElement)
        .connectors!.filter(({ positionType }) => positionType === AnchorPositionType.CURSOR_CHOOSE)
        .map(({ pos }) => pos!.y)
    expect(chosen()).toEqual([20, 70])
    // The second line's dot is already at 70, so both share it. The one at 20 then serves no line
    // and is dropped when the element is stored.
    first.updateEndConnectorPos(100, 70)
    expect(chosen()).toEqual([70])
  })

  it('never shares records between lines', () => {
    const layer = filled()
    const data = stored(layer).lines[0]
    const before = JSON.stringify(data)
    const first = layer.readLine({ ...data, id: undefined, startElementId: 'c', endElementId: 'd' })!
    const second = layer.readLine({ ...data, id: undefined })!
    // `endArrow` is a nested record, so a copy of the outer one alone would let this change
    // through to the other line or to `data`.
    first.updateStyle({ color: 'red', endArrow: { arrowLen: 30 } })
    expect(second.lineOptions).toEqual(data.lineOptions)
    expect([second.startElement?.id, second.endElement?.id]).toEqual(['a', 'b'])
    expect(JSON.stringify(data)).toBe(before)
    expect(new Set(layer.lines.map(({ id }) => id)).size).toBe(5)
  })

  it('undoes everything about a line: ends, dots, labels', () => {
    const layer = filled()
    const [line] = layer.lines
    const [data] = stored(layer).lines
    // Done before the texts are taken, so that d is among what is restored and only the line's
    // changes are undone.
    layer.enableTarget('d')
    const before = layer.dataTexts()
    line.updateConfig({ targetId: 'd' })
    line.setMiddleDesc('no')
    line.paint()
    layer.restoreTexts(before)
    expect(stored(layer).lines[0]).toEqual(data)
    expect(layer.getElement('d')!.inConnectorLines).toEqual([])
  })

  it('stores the control points of a curve only once the user has moved them', () => {
    const layer = newLayer()
    const options = { line: { style: LineStyle.CURVE, strategyType: SplitStrategyType.NO_SPLIT } }
    const line = layer.connect('a', 'c', options)!
    expect(stored(layer).lines[0].line.list[0].controlPos1).toBeUndefined()
    const automatic = line.line.controlPoints(0, line.lineOptions)
    line.line.moveControl(0, 0, { x: 50, y: -40 }, line.lineOptions)
    // The control point was moved on the line's parts directly; `touch` marks the stored text,
    // already written once above, as out of date.
    line.touch()
    const part = stored(layer).lines[0].line.list[0]
    // Moving one control point stores both, the second where it was worked out automatically.
    expect([part.controlPos1, part.controlPos2]).toEqual([{ x: 50, y: -40 }, automatic[1]])
  })
})

it('a line that is led elsewhere, back and there again has the same parts', () => {
  boxes = { a: box(0, 0), b: box(300, 200) }
  const line = newLayer().connect('a', 'b')!
  const [before, { x, y }] = [
    line.storedText(),
    { x: line.end.x - line.start.x, y: line.end.y - line.start.y },
  ]
  // Stairs counted from the line's start: (10, 0), (10, 30), (40, 30), (40, 60), (70, 60), (70,
  // 90). Each step changes only one coordinate.
  const way = [10, 40, 70].flatMap((by) => [
    { x: by, y: by - 10 },
    { x: by, y: by + 20 },
  ])
  const lead = () => {
    line.line.lead([...way, { x, y: 90 }, { x, y }])
    return line.line.list.map(({ id }) => id)
  }
  const parts = lead()
  // Going back restores the text taken before the first lead; the same way must then yield the
  // same ids, not fresh ones.
  line.goBack(before)
  expect(lead()).toEqual(parts)
})
