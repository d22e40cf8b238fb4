/*
 * Draws small flows whose steps stand too close for their arrows or words, calls beautyDraw and
 * checks where the boxes and lines are afterwards. Boxes come first, because a connection needs
 * the ids of both ends, and then the connections, whose order counts where a test picks a line by
 * its index. Most expectations are least gaps, which leave the layout some freedom; exact numbers
 * stand where a step must stay or a second call must change nothing.
 */
import { expect, it } from 'vitest'
import { type ConnectorSpecification, labelHurdles, labelPlace } from '@/lines'
import { AnchorPositionType, NodeType } from '@/model'
import type { CompositeStackNode, FlowNode } from '@/nodes'
import type { DrawCanvas } from './DrawCanvas'
import { addBox, openCanvas } from './testCanvas'

const connect = (
  canvas: DrawCanvas,
  from: FlowNode,
  leaves: string,
  to: FlowNode,
  enters: string,
  word = '',
) => {
  const [sourceConnector, targetConnector] = [leaves, enters].map((side): ConnectorSpecification => [
    AnchorPositionType.BORDER_RELATIVE,
    `${side}_MIDDLE`,
  ])
  // The result is taken apart unchecked, so a connection that isn't made stops the test here and
  // not at a later expectation.
  const { connectorLine } = canvas.addConnectLine(from.id, to.id, { sourceConnector, targetConnector })!
  connectorLine!.setMiddleDesc(word)
}

it('makes room for the word of a branch beside a flow that runs down', () => {
  const canvas = openCanvas()
  const [first, decision, branch, last] = [
    addBox(canvas, [300, 40, 120, 40]),
    addBox(canvas, [280, 140, 160, 80]),
    addBox(canvas, [480, 160, 120, 40]),
    addBox(canvas, [300, 280, 120, 40]),
  ]
  connect(canvas, first, 'BOTTOM', decision, 'TOP')
  connect(canvas, decision, 'RIGHT', branch, 'LEFT', 'not valid any more')
  connect(canvas, decision, 'BOTTOM', last, 'TOP')
  canvas.beautyDraw()
  expect(first.data.style.x).toBe(300)
  // The decision ends at 280 + 160 = 440, so the branch starts only 40 away from it. The word
  // needs more than 100, and the branch has to give way sideways without leaving its row.
  expect(branch.data.style.x - 440).toBeGreaterThan(100)
  expect(branch.data.style.y).toBe(160)
})

it('parts two steps of a flow that lie on each other by a little', () => {
  const canvas = openCanvas()
  // The second step reaches from 100 to 140 and the third begins at 138, so they cover each other
  // by 2.
  const [first, next, below, last] = [
    [40, 100],
    [260, 100],
    [260, 138],
    [440, 138],
  ].map(([x, y]) => addBox(canvas, [x, y, 120, 40]))
  connect(canvas, first, 'RIGHT', next, 'LEFT')
  connect(canvas, next, 'BOTTOM', below, 'TOP')
  connect(canvas, below, 'RIGHT', last, 'LEFT')
  canvas.beautyDraw()
  // Both are 40 high: tops 60 apart leave at least 20 free between the borders.
  expect(below.data.style.y - next.data.style.y).toBeGreaterThanOrEqual(60)
  expect(last.data.style.y).toBe(below.data.style.y)
})

it('leaves an arrow room between the borders of a step put right below a decision and the next row', () => {
  const canvas = openCanvas()
  // The decision ends at 221 + 80 = 301, exactly where the step below it begins.
  const decision = addBox(canvas, [342, 221, 160, 80], NodeType.CONDITION)
  const [before, put, next, last] = [
    [617, 241],
    [362, 301],
    [810, 380],
    [108, 380],
  ].map(([x, y]) => addBox(canvas, [x, y, 120, 40]))
  connect(canvas, decision, 'RIGHT', before, 'LEFT')
  connect(canvas, before, 'BOTTOM', put, 'RIGHT')
  connect(canvas, put, 'BOTTOM', next, 'TOP')
  connect(canvas, next, 'LEFT', last, 'RIGHT')
  canvas.beautyDraw()
  // At first 380 − 341 = 39 are free here. Moving the upper step away from the decision must not
  // use that up, or the arrow that turns towards the next step has no visible leg.
  expect(next.data.style.y - put.borderPos().bottom).toBeGreaterThanOrEqual(25)
})

it('leaves a step that lies a little on another one between its neighbours', () => {
  const canvas = openCanvas()
  const [first, second] = [260, 420].map((y) => addBox(canvas, [400, y, 160, 80], NodeType.CONDITION))
  // It begins at 325 while the first decision ends at 340, so 15 are covered, and 55 are free down
  // to the second one at 420. No arrow joins it to the first decision, so only their places tell
  // that they need parting.
  const put = addBox(canvas, [420, 325, 120, 40])
  connect(canvas, addBox(canvas, [140, 280, 120, 40]), 'RIGHT', first, 'LEFT')
  connect(canvas, second, 'TOP', put, 'BOTTOM')
  canvas.beautyDraw()
  expect(put.data.style.y).toBeGreaterThan(first.borderPos().bottom + 20)
  expect(put.borderPos().bottom).toBeLessThan(second.data.style.y)
})

it('parts rows that leave no room between them for arrows', () => {
  const canvas = openCanvas()
  const rows = [20, 120].map((y) => [40, 300, 560].map((x) => addBox(canvas, [x, y, 160, 80])))
  for (const [a, b, c] of rows) {
    connect(canvas, a, 'RIGHT', b, 'LEFT')
    connect(canvas, b, 'RIGHT', c, 'LEFT')
  }
  connect(canvas, rows[0][2], 'BOTTOM', rows[1][0], 'TOP')
  canvas.beautyDraw()
  // The rows are 20 apart, from 100 to 120, and get the 40 of PARTED. With three steps on either
  // side neither is the smaller one, so the lower row moves by 20 and the upper one stays.
  expect(rows.map((row) => row.map(({ data }) => data.style.y))).toEqual([
    [20, 20, 20],
    [140, 140, 140],
  ])
})

it('widens lanes until a way back runs inside their pool, and not again', () => {
  const canvas = openCanvas()
  const pool = addBox(canvas, [130, 20, 350, 600], NodeType.VERTICAL_SWIM_POOL)
  const steps = [110, 230, 350].map((y) => addBox(canvas, [165, y, 120, 40]))
  connect(canvas, steps[0], 'BOTTOM', steps[1], 'TOP')
  connect(canvas, steps[1], 'BOTTOM', steps[2], 'TOP')
  connect(canvas, steps[2], 'LEFT', steps[0], 'LEFT', 'again')
  canvas.beautyDraw()
  const back = canvas.lineLineInstance!.lines.at(-1)!
  // The steps begin 35 from the border of the pool, and the way back with its word has to fit in
  // there.
  expect(back.canvasBounds().left - pool.data.style.x).toBeGreaterThan(15)
  const { x, width } = pool.data.style
  // The widened pool must already satisfy the second call, or it would grow each time the drawing
  // is tidied.
  canvas.beautyDraw()
  expect([pool.data.style.x, pool.data.style.width]).toEqual([x, width])
})

it('lays no step on the way of an arrow that turns a corner, for the sake of even gaps', () => {
  const canvas = openCanvas()
  // The second box is left without a name, as no arrow joins it: it is there to stand in the way,
  // from 480 to 600 at the height of the decision.
  const [decision, , first, second, third] = [
    addBox(canvas, [170, 60, 160, 80]),
    addBox(canvas, [480, 80, 120, 40]),
    addBox(canvas, [190, 280, 120, 40]),
    addBox(canvas, [380, 280, 120, 40]),
    addBox(canvas, [680, 280, 120, 40]),
  ]
  connect(canvas, first, 'RIGHT', second, 'LEFT')
  connect(canvas, second, 'RIGHT', third, 'LEFT')
  connect(canvas, decision, 'RIGHT', second, 'TOP')
  connect(canvas, decision, 'BOTTOM', first, 'TOP')
  canvas.beautyDraw()
  // Even gaps in the lower row would be (680 − 310 − 120) / 2 = 125 and put the middle of the
  // second step at 495, below the unnamed box. The arrow would then have to go around it; two
  // segments mean a single corner.
  expect(canvas.lineLineInstance!.lines[2].drawnSegments().length).toBe(2)
})

it('parts rows by what the arrows need that run between them', () => {
  const canvas = openCanvas()
  const [upper, lower] = [100, 180].map((y) =>
    [40, 240, 440, 640].map((x) => addBox(canvas, [x, y, 120, 40])),
  )
  for (const row of [upper, lower])
    row.slice(1).forEach((step, i) => connect(canvas, row[i], 'RIGHT', step, 'LEFT'))
  connect(canvas, upper[3], 'BOTTOM', lower[0], 'TOP')
  connect(canvas, lower[3], 'TOP', upper[1], 'BOTTOM')
  canvas.beautyDraw()
  // The 40 taken off is the height of a step. Two arrows run across between the rows, so makeRoom
  // asks for 40 + 2 × 15 = 70, though the 40 at the start are enough for the steps alone.
  expect(lower[0].data.style.y - upper[0].data.style.y - 40).toBeGreaterThanOrEqual(65)
})

it('widens lanes for the word of an arrow between them, with their steps in the middle', () => {
  const canvas = openCanvas()
  const pool = addBox(canvas, [100, 40, 530, 400], NodeType.VERTICAL_SWIM_POOL) as CompositeStackNode
  pool.addItem()
  const lanes = pool.getCompositeItemNodes()
  // A function, since the lanes are measured again after they have been widened.
  const middles = () => lanes.map((lane) => Math.round(lane.centerPos().x))
  const steps = middles().map((x) => addBox(canvas, [x - 60, 200, 120, 40]))
  connect(canvas, steps[0], 'RIGHT', steps[1], 'LEFT', 'Yes, in the whole street and beside it')
  canvas.beautyDraw()
  expect(steps.map((step) => Math.round(step.centerPos().x))).toEqual(middles())
  // The upper bound holds the lanes to a moderate width, so that a long word doesn't blow them up.
  expect(lanes[0].width()).toBeLessThan(360)
})

it('holds words beside the arrows of a lane inside of its pool', () => {
  const canvas = openCanvas()
  const pool = addBox(canvas, [96, 40, 712, 950], NodeType.VERTICAL_SWIM_POOL)
  const [order, end] = [190, 900].map((y) => addBox(canvas, [214, y, 120, 40]))
  const [offer, check] = [270, 760].map((y) => addBox(canvas, [194, y, 160, 80], NodeType.CONDITION))
  connect(canvas, addBox(canvas, [570, 290, 120, 40]), 'LEFT', offer, 'RIGHT')
  connect(canvas, offer, 'LEFT', end, 'LEFT', 'No, too expensive')
  connect(canvas, check, 'LEFT', order, 'LEFT', 'No')
  connect(canvas, check, 'BOTTOM', end, 'TOP')
  canvas.beautyDraw()
  const layer = canvas.lineLineInstance!
  // Places are asked for after the layout, with the same hurdles for each line, since a word may
  // stand beside its arrow and reach further left than the arrow does.
  const words = layer.lines.map((line) => labelPlace(line, 'middle', labelHurdles(layer)).box.left)
  expect(Math.min(...words)).toBeGreaterThan(pool.borderPos().left)
})

it('keeps the gaps of a column that ends with a way back, and a second time moves nothing', () => {
  const canvas = openCanvas()
  addBox(canvas, [0, 50, 600, 800], NodeType.VERTICAL_SWIM_POOL)
  const [first, second, third, last] = [140, 240, 340, 500].map((y) => addBox(canvas, [390, y, 120, 40]))
  const [before, aside, beside] = [340, 420, 500].map((y) => addBox(canvas, [90, y, 120, 40]))
  connect(canvas, first, 'BOTTOM', second, 'TOP')
  connect(canvas, second, 'BOTTOM', third, 'TOP')
  connect(canvas, third, 'BOTTOM', aside, 'TOP')
  connect(canvas, aside, 'RIGHT', last, 'TOP')
  // Leaves and enters on the right, so it runs beside the column and not through the gaps between
  // its steps.
  connect(canvas, last, 'RIGHT', third, 'RIGHT')
  connect(canvas, last, 'LEFT', beside, 'RIGHT')
  connect(canvas, before, 'BOTTOM', beside, 'TOP')
  const places = () => canvas.data!.nodes.map(({ data }) => data.style.y)
  canvas.beautyDraw()
  // The gaps of 60 between these three are wide enough already. Only what stands below them may
  // move.
  expect([first, second, third].map(({ data }) => data.style.y)).toEqual([140, 240, 340])
  const tidy = places()
  canvas.beautyDraw()
  // Every node is compared, the pool too, so a shift by a single pixel on the second call would
  // show.
  expect(places()).toEqual(tidy)
})
