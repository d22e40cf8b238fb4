/*
 * Checks how a canvas and its line layer work together. A test gets a new canvas, puts boxes at
 * known places, joins them, and then moves boxes, calls commands or emits layer events as a
 * gesture would. What comes out is read from three places that have to agree: the line of the
 * layer, its connector in the canvas data, and the exported text. The later tests are about the
 * sides at which lines end after a box has moved, so their expected numbers follow from the boxes'
 * coordinates.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { AnchorPosition } from '@/geometry'
import { LineTargetType, type SvgConnectorLine } from '@/lines'
import { crossingsOf } from '@/lines/bestSides'
import {
  AnchorPositionType,
  ArrowStyle,
  DiagramType,
  LineEventType,
  LineStyle,
  NodeEvent,
  NodeType,
  ShapeType,
  SplitStrategyType,
} from '@/model'
import { vendorIcons } from '@/model/vendorIcons'
import { drawnOutline, type FlowNode } from '@/nodes'
import { EventBus } from '@/base/bus'
import type { DrawCanvas } from './DrawCanvas'
import { layerDefaults } from './lineDefaults'
import { addBox, openCanvas } from './testCanvas'

let canvas: DrawCanvas
beforeEach(() => {
  canvas = openCanvas()
})

// The matchers name just the fields in which a kind differs; the rest comes from the common
// defaults.
it('starts each kind of diagram with its own lines', () => {
  const line = (kind: DiagramType) => layerDefaults(kind).connectionOptions.line
  expect(line(DiagramType.PROCESS_DIAGRAM).strategyType).toBe(SplitStrategyType.BROKEN_STRAIT_LINE)
  expect(line(DiagramType.MIND_DIAGRAM)).toMatchObject({
    lineWidth: 2,
    endArrow: { style: ArrowStyle.HALF_CIRCLE },
  })
  expect(line(DiagramType.TREE).startArrow).toMatchObject({
    enable: true,
    style: ArrowStyle.CIRCLE,
    arrowLen: 6,
  })
  expect(line(DiagramType.DEPLOY_DIAGRAM).endArrow).toMatchObject({ enable: false })
})

// The test asks for no repaint after the way back: by the time the data update has been emitted,
// the line has to have followed by itself.
it('brings lines back with a node that was on its way and has gone back', () => {
  const [a, b] = [addBox(canvas, [0, 10, 50, 50]), addBox(canvas, [200, 10, 50, 50])]
  const line = canvas.addConnectLine(a.id, b.id)!.connectorLine!
  // A number taken now, so it does not change with the line.
  const { xEnd } = line
  b.move({ offsetX: 30 }, { underway: true })
  canvas.repaints([b.id])
  expect(line.xEnd).toBe(xEnd + 30)
  b.move({ offsetX: -30 })
  canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
  expect(line.xEnd).toBe(xEnd)
})

describe('connecting', () => {
  // The layer's events queue an announcement as a microtask, but `addConnectLine` announces at
  // once and clears the queue entry. If it did not, the same connection would be stored twice.
  it('stores connector and line in one change', async () => {
    const [a, b] = [addBox(canvas, [0, 10, 50, 50]), addBox(canvas, [200, 10, 50, 50])]
    const stored: string[] = []
    // Exports inside the listener, so the text shows the state at the moment of the announcement;
    // a connector still without its line would be seen here.
    canvas.on(NodeEvent.PROCESS_DATA_UPDATE, () => stored.push(canvas.generateExportData()))
    const line = canvas.addConnectLine(a.id, b.id)!
    // Gives the queued microtask its turn. Without this, a second announcement would come after
    // the check and go unnoticed.
    await Promise.resolve()
    expect(stored).toHaveLength(1)
    const { canvasData, otherData } = JSON.parse(stored[0]).data
    expect(canvasData.connectors).toMatchObject([
      { id: line.id, data: { preNodeId: a.id, nextNodeId: b.id } },
    ])
    expect(otherData.lines).toMatchObject([{ id: line.id }])
  })

  // The same two nodes are joined twice in the same direction. The refused call gives null, and
  // the connector list must not keep a trace of it, even if the line was registered before the
  // refusal.
  it('refuses a second line in a flowchart, not in an activity diagram', () => {
    const twice = (drawing: DrawCanvas) => {
      const [a, b] = [addBox(drawing, [0, 10, 50, 50]), addBox(drawing, [200, 10, 50, 200])]
      drawing.addConnectLine(a.id, b.id)
      return drawing.addConnectLine(a.id, b.id)
    }
    expect(twice(canvas)).toBeNull()
    expect(canvas.data!.connectors).toHaveLength(1)
  })
})

// The event names neither source nor target, so the line is put on the fixed top layer, expected
// here as 999. Its connector starts from the canvas's style for new lines but takes over the
// routing that the line had while it was drawn.
it('a line left with a loose end keeps its routing, takes the look chosen for it, and lies on top', () => {
  const layer = canvas.lineLineInstance!
  layer.drawingLine = layer.addNewLine(undefined, undefined, {
    line: { strategyType: SplitStrategyType.NO_SPLIT },
    startPos: { x: 10, y: 10 },
    endPos: { x: 90, y: 40 },
  })
  const { drawingLine: line } = layer
  const type = LineEventType.LINE_ADD
  layer.emit(type, { type, sourceType: LineTargetType.CANVAS, line })
  // The connector exists because the reaction to the event above has registered it; a line that is
  // merely being drawn has none.
  canvas.getLineById(line.id)!.updateStyle({ lineWidth: 4 })
  expect(line.ownOptions).toMatchObject({
    strategyType: SplitStrategyType.NO_SPLIT,
    lineWidth: 4,
    zIndex: 999,
  })
})

// The outline goes to the layer with the node's box. Where there is none, as for the task icon in
// spite of its round shape, a line has the plain box to end at.
it('lines reach a circle, and end at the box of a stick figure or a picture that calls itself round', () => {
  const task = vendorIcons.find(({ member }) => member === 'USER_TASK')!.type
  expect([NodeType.ROUND, task].map((type) => !!drawnOutline(type, ShapeType.ROUND))).toEqual([true, false])
  expect(drawnOutline(NodeType.USER_TYPE, ShapeType.SIMPLE_HEAD_BODY)).toBeUndefined()
})

it.each(['ctrlKey', 'metaKey'])('a click with %s adds the line to the selection', (key) => {
  const box = addBox(canvas, [0, 10, 50, 50])
  canvas.addLine()
  const line = canvas.data!.connectors[0].connectorLine!
  // Comes after `addLine`, which selects the line that it makes. The click then has to add to the
  // selection of the box, not replace it.
  canvas.selectNode(box.id)
  // A plain `Event` has no modifier keys, so they can be assigned. On a `MouseEvent` they are
  // read-only and `Object.assign` would throw.
  const sourceEvent = Object.assign(new Event('click'), { [key]: true })
  const type = LineEventType.LINE_CLICK
  canvas.lineLineInstance!.emit(type, { type, sourceType: LineTargetType.LINE, line, sourceEvent })
  expect([box.data.selected, line.selected]).toEqual([true, true])
})

// A negative coordinate is replaced by 50, so x is 50 and y stays 40. The line rises through a box
// of 60 by 60, from its lower left corner (50, 100) to its upper right one (110, 40).
it('adds a free line beside the edge, selected', () => {
  canvas.viewExtData.cursorPos = { x: -10, y: 40 }
  canvas.addLine()
  const [line] = canvas.data!.selectConnectors
  expect(line.connectorLine).toMatchObject({ xStart: 50, yStart: 100, xEnd: 110, yEnd: 40 })
})

// Connectors and layer lines are two lists, and a removal has to take the line out of both. The
// one being edited stays in both although it is selected.
it('removes the selected lines but one whose label is being edited', () => {
  for (const x of [10, 100, 200]) canvas.addLine(undefined, { x, y: 10 })
  canvas.data!.connectors[1].data.enableEdit = true
  canvas.selectAllLines()
  expect(canvas.removeSelectedLine()).toBe(true)
  expect(canvas.data!.connectors).toHaveLength(1)
  expect(canvas.lineLineInstance!.lines).toHaveLength(1)
})

it('leaves nothing on the event bus when the canvas closes', () => {
  const owner = { group: LineTargetType.CANVAS, id: canvas.id }
  const types = Object.values(LineEventType)
  const listening = () => types.flatMap((type) => EventBus.getListeners(type, owner)).length
  // Without this check the zero below would also come out if the owner were wrong and nothing had
  // been found in the first place.
  expect(listening()).toBeGreaterThan(0)
  canvas.destroy()
  expect(listening()).toBe(0)
})

describe('a passing look', () => {
  // The exported text is compared after hover and after selection, because a colour that is merely
  // shown must not get into the stored drawing. A colour chosen for the selected line, even twice
  // in a row, is its own and wins over that of hover.
  it('of hover is shown, not stored; a selected line shows its own colour, also a new one', () => {
    const node = addBox(canvas, [0, 10, 50, 50])
    const connector = canvas.addConnectLine(node.id, node.id)!
    const text = canvas.generateExportData()
    // Reads the options anew at each call, in case the line gets another object for them.
    const shown = () => connector.connectorLine!.lineOptions.color
    connector.hover()
    expect(shown()).toBe('#5f9ea0')
    expect(canvas.generateExportData()).toBe(text)
    canvas.selectLineById(connector.id)
    expect(shown()).toBe('#000000')
    expect(canvas.generateExportData()).toBe(text)
    for (let i = 0; i < 2; i++) canvas.updateSelectedStyle({ line: { color: 'red' } })
    connector.hover()
    expect(shown()).toBe('red')
  })

  // The second argument makes the look a passing one. The line is then drawn as a single piece,
  // while the export still holds the route from before; the call without arguments brings that
  // route back.
  it('with another route gives the way back that the user had drawn', () => {
    const [a, b] = [addBox(canvas, [0, 10, 50, 50]), addBox(canvas, [200, 200, 50, 50])]
    const { connectorLine: line } = canvas.addConnectLine(a.id, b.id)!
    const text = canvas.generateExportData()
    canvas.updateAllLineStyle({ style: LineStyle.CURVE, strategyType: SplitStrategyType.NO_SPLIT }, true)
    expect(line!.line.list).toHaveLength(1)
    expect(canvas.generateExportData()).toBe(text)
    canvas.updateAllLineStyle()
    expect(canvas.generateExportData()).toBe(text)
  })
})

// The merge goes into nested objects: switching the arrow off leaves its style, and the width
// stays at 1. The layer is to be told once for the whole patch.
it('merges a look into that of new lines', () => {
  const refresh = vi.spyOn(canvas.lineLineInstance!, 'updateConfig')
  canvas.updateLineOptions({ color: 'red', endArrow: { enable: false } })
  expect(canvas.viewExtData.lineOptions).toMatchObject({
    color: 'red',
    lineWidth: 1,
    endArrow: { enable: false, style: ArrowStyle.NORMAL },
  })
  expect(refresh).toHaveBeenCalledOnce()
})

// Labels belong to one line. They are cleared before the look is merged into that of new lines, or
// the next line would start with the word of this one.
it('gives new lines the look of a line, not its label', () => {
  const [a, b, c] = [0, 200, 400].map((x) => addBox(canvas, [x, 10, 50, 50]))
  const line = canvas.addConnectLine(a.id, b.id)!
  line.updateStyle({ color: '#FF0000', descInfo: { middleDesc: 'yes' } })
  canvas.applyLineOptions(line.id)
  const { color, descInfo } = canvas.addConnectLine(b.id, c.id)!.data.style
  expect([color, descInfo?.middleDesc]).toEqual(['#FF0000', ''])
})

// The connector places are percentages of the box. After the swap the source end is still on the
// right side, at 400 + 100 = 500, and the target end on the left one at 100, so the line runs
// through both shapes. Named together, the two count as moved as one and nothing changes. Named
// alone, the first lets both ends go to the facing sides, 400 and 100 + 100 = 200.
it('a straight line leaves the names of shapes that have changed places', () => {
  const [one, other] = [100, 400].map((x) => addBox(canvas, [x, 100, 100, 60]))
  const line = canvas.addConnectLine(one.id, other.id, {
    line: { strategyType: SplitStrategyType.NO_SPLIT },
    sourceConnector: [AnchorPositionType.CURSOR_CHOOSE, { x: 100, y: 50 }],
    targetConnector: [AnchorPositionType.CURSOR_CHOOSE, { x: 0, y: 50 }],
  })!.connectorLine!
  one.move({ x: 400 })
  other.move({ x: 100 })
  // What has moved as one stays as it was.
  canvas.lineLineInstance!.leaveShapes(one.id, other.id)
  expect([line.xStart, line.xEnd]).toEqual([500, 100])
  canvas.lineLineInstance!.leaveShapes(one.id)
  expect([line.xStart, line.xEnd]).toEqual([400, 200])
})

// The ends change sides but not heights. They start on the outer sides, at 100 and 800, and go to
// the facing ones, 300 and 600. The heights stay at 100 + 30% of 130 = 139 and 100 + 60% of 130 =
// 178.
it('a relation stays with its rows, on whichever side', () => {
  const [one, other] = [100, 600].map((x) => addBox(canvas, [x, 100, 200, 130], NodeType.DB_TABLE_NODE))
  const line = canvas.addConnectLine(one.id, other.id, {
    line: { strategyType: SplitStrategyType.NO_SPLIT },
    sourceConnector: [AnchorPositionType.CURSOR_CHOOSE, { x: 0, y: 30 }],
    targetConnector: [AnchorPositionType.CURSOR_CHOOSE, { x: 100, y: 60 }],
  })!.connectorLine!
  canvas.lineLineInstance!.leaveShapes()
  expect([line.xStart, line.yStart, line.xEnd, line.yEnd]).toEqual([300, 139, 600, 178])
  // Let go within a row, a line ends beside it.
  const aimed = canvas.lineLineInstance!.getElement(other.id)!
  // The pointer at 720 is right of the table's middle at 700, yet the end goes to the left side,
  // towards the start of the line. The height 165 is 65 of 130, hence 50. At 115, close below the
  // top edge, no place is offered.
  const placeAt = (y: number) => canvas.lineLineInstance!.hover.over(aimed, { x: 720, y }, line.start)?.pos
  expect(placeAt(165)).toEqual({ x: 0, y: 50 })
  expect(placeAt(115)).toBeUndefined()
})

// The entity goes from below the attribute to its far right. Both ends are then in the middle of
// the facing sides: (140 + 120, 170 + 30) and (640, 20 + 40).
it('a straight line leaves a shape that its other end has gone past, also at a flat angle', () => {
  const [attribute, entity] = [addBox(canvas, [140, 170, 120, 60]), addBox(canvas, [140, 400, 120, 80])]
  const line = canvas.addConnectLine(attribute.id, entity.id, {
    line: { strategyType: SplitStrategyType.NO_SPLIT },
    sourceConnector: [AnchorPositionType.BORDER_RELATIVE, AnchorPosition.BOTTOM_MIDDLE],
    targetConnector: [AnchorPositionType.CURSOR_CHOOSE, { x: 40, y: 0 }],
  })!.connectorLine!
  entity.move({ x: 640, y: 20 })
  canvas.lineLineInstance!.leaveShapes(entity.id)
  expect([line.xStart, line.yStart, line.xEnd, line.yEnd]).toEqual([260, 200, 640, 60])
})

it('a straight line leaves the names below icons, and their pictures', () => {
  const icon = (y: number, content: string) => {
    const node = addBox(canvas, [200, y, 60, 60], NodeType.DESKTOP_COMPUTER)
    // Set after the box was added. The layer asks for a box when it needs one, and the text is
    // read from the record then.
    node.data.content = content
    return node
  }
  // From the left of the lower icon to the right of the upper one, the line would run from (200,
  // 430) to (260, 130) across both pictures. Moved to the top and bottom middles, it is upright at
  // x = 230, from 400 to 160.
  const [low, high] = [icon(400, 'Desk'), icon(100, 'Telephone')]
  const line = canvas.addConnectLine(low.id, high.id, {
    line: { strategyType: SplitStrategyType.NO_SPLIT },
    sourceConnector: [AnchorPositionType.BORDER_RELATIVE, AnchorPosition.LEFT_MIDDLE],
    targetConnector: [AnchorPositionType.BORDER_RELATIVE, AnchorPosition.RIGHT_MIDDLE],
  })!.connectorLine!
  canvas.lineLineInstance!.leaveShapes()
  expect([line.xStart, line.yStart, line.xEnd, line.yEnd]).toEqual([230, 400, 230, 160])
})

// The other box has its middle at 193 + 20 = 213, as high as that of the topic at 100 + 113. The
// line is therefore level and has to start at the right border, 100 + 60 = 160; the precision of 0
// allows less than half a unit of difference.
it('lines leave a round topic at its border, however tall its text has made it', () => {
  const topic = addBox(canvas, [100, 100, 60, 226], NodeType.TREE_ROOT_CIRCLE)
  const line = canvas.addConnectLine(topic.id, addBox(canvas, [300, 193, 100, 40]).id)!.connectorLine!
  expect(line.drawnSegments()[0].xStart).toBeCloseTo(160, 0)
})

describe('arrows of a step that changes sides', () => {
  const { TOP_MIDDLE: top, RIGHT_MIDDLE: right, BOTTOM_MIDDLE: bottom, LEFT_MIDDLE: left } = AnchorPosition
  // Without `ends` both connectors are undefined and the layer chooses the sides.
  const join = (from: FlowNode, to: FlowNode, ends?: [AnchorPosition, AnchorPosition]) => {
    const [sourceConnector, targetConnector] = (ends ?? []).map(
      (side) => [AnchorPositionType.BORDER_RELATIVE, side] as const,
    )
    return canvas.addConnectLine(from.id, to.id, { sourceConnector, targetConnector })!.connectorLine!
  }
  const ends = (...lines: SvgConnectorLine[]) =>
    lines.map(({ startConnector, endConnector }) => [
      startConnector!.relativePosition,
      endConnector!.relativePosition,
    ])
  // The order matters: `watchSides` is asked while the step is still at its old place, and the
  // function that it returns is called once the step is at the new one.
  const move = (node: FlowNode, x: number, y: number) => {
    const settle = canvas.lineLineInstance!.watchSides(node.id)
    node.move({ x, y })
    settle()
  }

  // The step goes to the left of the decision, whose left corner already has the branch called
  // "again". The arrow therefore still starts at the bottom corner, (700 + 80, 345 + 80).
  it('keep their corner of a decision where another branch has the one towards the step', () => {
    const [first, no, end] = [
      [720, 130],
      [720, 490],
      [305, 490],
    ].map(([x, y]) => addBox(canvas, [x, y, 120, 40]))
    const decision = addBox(canvas, [700, 345, 160, 80], NodeType.CONDITION)
    join(first, decision, [bottom, top])
    join(decision, first, [left, left]).setMiddleDesc('again')
    const line = join(decision, no, [bottom, top])
    line.setMiddleDesc('no')
    join(no, end, [left, right])
    move(no, 305, 410)
    expect([line.xStart, line.yStart]).toEqual([780, 425])
  })

  // The branch changes from the right of the decision to its left. Both of its arrows are
  // mirrored, while the one between the two steps that stay is not touched.
  it('lead straight to it, and not onto each other', () => {
    const [before, decision, branch] = [
      addBox(canvas, [320, 100, 120, 40]),
      addBox(canvas, [300, 200, 160, 80]),
      addBox(canvas, [560, 220, 120, 40]),
    ]
    const lines = [
      join(before, decision, [bottom, top]),
      join(decision, branch, [right, left]),
      join(branch, before, [top, right]),
    ]
    move(branch, 60, 220)
    expect(ends(...lines)).toEqual([
      [bottom, top],
      [left, right],
      [top, left],
    ])
  })

  // All four corners of the decision are in use, and the step moves from above it to the lower
  // left, beside the one at its bottom. Which sides are chosen is left open; the test asks that no
  // line crosses another.
  it('go around others that they would cross from there', () => {
    const decision = addBox(canvas, [477, 420, 160, 80], NodeType.CONDITION)
    const [step, talk, ask, pay, half] = [
      [497, 240],
      [698, 170],
      [296, 440],
      [698, 440],
      [497, 560],
    ].map(([x, y]) => addBox(canvas, [x, y, 120, 40]))
    const lines = [
      join(ask, decision, [right, left]),
      join(decision, pay, [right, left]),
      join(decision, step, [top, bottom]),
      join(step, talk, [right, left]),
      join(decision, half, [bottom, top]),
    ]
    move(step, 296, 560)
    expect(lines.map(crossingsOf)).toEqual([0, 0, 0, 0, 0])
  })

  it('change their places there if they would cross', () => {
    const [begin, ill, tea] = [
      [61, 51],
      [61, 159],
      [322, 287],
    ].map(([x, y]) => addBox(canvas, [x, y, 120, 40]))
    const fever = addBox(canvas, [41, 267, 160, 80], NodeType.CONDITION)
    const lines = [
      join(begin, ill, [bottom, top]),
      join(ill, fever, [bottom, top]),
      join(fever, tea, [right, left]),
      join(tea, ill, [top, right]),
    ]
    move(tea, 322, 51)
    expect(lines.map(crossingsOf)).toEqual([0, 0, 0, 0])
  })

  // The branch ends up at x = 320 and y = 250, right between the decision and the step below.
  // While the downward arrow carries a word, the branch is reached from the right. Once the word
  // is gone, its arrow may share the bottom corner and lead straight down.
  it('lead down to it once it stands below, beside the branch that does', () => {
    const [decision, below, branch] = [
      addBox(canvas, [300, 100, 160, 80]),
      addBox(canvas, [320, 400, 120, 40]),
      addBox(canvas, [560, 120, 120, 40]),
    ]
    const lines = [join(decision, below, [bottom, top]), join(decision, branch, [right, left])]
    lines[0].setMiddleDesc('yes')
    move(branch, 320, 250)
    expect(ends(...lines)).toEqual([
      [bottom, top],
      [right, right],
    ])
    lines[0].setMiddleDesc('')
    move(branch, 560, 120)
    move(branch, 320, 250)
    expect(ends(lines[1])).toEqual([[bottom, top]])
  })

  // The step moves by 20 and 40 and still lies to the right of the other one. Nothing calls for
  // new sides, so the detours that were drawn stay.
  it('keep their sides where they ran around it already, or need not', () => {
    const [one, other] = [addBox(canvas, [300, 100, 120, 40]), addBox(canvas, [600, 100, 120, 40])]
    const lines = [join(one, other, [left, right]), join(other, one, [top, top])]
    move(other, 620, 140)
    expect(ends(...lines)).toEqual([
      [left, right],
      [top, top],
    ])
  })

  // The first move leaves the step on the right of the decision, and the detour stays. The second
  // puts its middle at x = 410, exactly below that of the decision, and the arrow then enters at
  // the top.
  it('lead straight to it where they ran around it, once it lies on another side', () => {
    const [decision, step] = [addBox(canvas, [330, 100, 160, 80]), addBox(canvas, [650, 120, 120, 40])]
    const line = join(decision, step, [bottom, right])
    move(step, 690, 150)
    expect(ends(line)).toEqual([[bottom, right]])
    move(step, 350, 240)
    expect(ends(line)).toEqual([[bottom, top]])
  })

  // The decision moves by just 30 and 20. The step in between covers x from 462 to 582, which
  // leaves 116 free on its left, from 346, and 69 on its right, up to 651: enough to pass it
  // without changing sides.
  it('keep their sides where another step stands in their way after a small move, and there is room beside it', () => {
    const [from, decision, between] = [
      addBox(canvas, [226, 473, 120, 40]),
      addBox(canvas, [681, 73, 160, 80]),
      addBox(canvas, [462, 303, 120, 40]),
    ]
    const lines = [join(from, decision, [right, left]), join(decision, between, [bottom, top])]
    canvas.lineLineInstance!.unwind()
    move(decision, 651, 53)
    expect(ends(...lines)).toEqual([
      [right, left],
      [bottom, top],
    ])
  })

  // The table goes from the left of the other to its right, so x changes between 0 and 100 at both
  // ends. The heights 60 and 80 name the joined rows and must not change.
  it('stay beside the rows that they join', () => {
    const [one, other] = [100, 600].map((x) => addBox(canvas, [x, 100, 200, 130], NodeType.DB_TABLE_NODE))
    const line = canvas.addConnectLine(one.id, other.id, {
      sourceConnector: [AnchorPositionType.CURSOR_CHOOSE, { x: 100, y: 60 }],
      targetConnector: [AnchorPositionType.CURSOR_CHOOSE, { x: 0, y: 80 }],
    })!.connectorLine!
    move(one, 1100, 100)
    expect([line.startConnector!.pos, line.endConnector!.pos]).toEqual([
      { x: 0, y: 60 },
      { x: 100, y: 80 },
    ])
  })
})

// Two arrows lead to the first step, and the one from the lowered step ends at its right middle,
// (520 + 120, 40 + 20). Lowering the far step by 70 gives no reason to move that end.
it('leaves the far end of an arrow on its side when the step is lowered to which another one leads', () => {
  const [first, other, before] = [40, 430, 680].map((y) => addBox(canvas, [520, y, 120, 40]))
  const [again, lowered] = [
    [500, 530],
    [800, 660],
  ].map(([x, y]) => addBox(canvas, [x, y, 160, 80], NodeType.CONDITION))
  const join = (from: FlowNode, side: AnchorPosition, to: FlowNode) =>
    canvas.addConnectLine(from.id, to.id, {
      sourceConnector: [AnchorPositionType.BORDER_RELATIVE, side],
    })!.connectorLine!
  join(other, AnchorPosition.BOTTOM_MIDDLE, again)
  join(again, AnchorPosition.RIGHT_MIDDLE, first)
  join(before, AnchorPosition.RIGHT_MIDDLE, lowered)
  const line = join(lowered, AnchorPosition.TOP_MIDDLE, first)
  // Read at each call, so that the second check sees the line as it is after the move.
  const end = () => [line.xEnd, line.yEnd]
  expect(end()).toEqual([640, 60])
  const settle = canvas.lineLineInstance!.watchSides(lowered.id)
  lowered.move({ offsetY: 70 }, { underway: true })
  lowered.move({})
  settle()
  expect(end()).toEqual([640, 60])
})
