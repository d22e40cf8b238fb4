/*
 * Checks what tidying does to a drawing and how a newly drawn arrow finds its way. A test opens a
 * canvas without a page, adds boxes, joins them, mostly calls beautyDraw, and then reads places
 * from the nodes or ends and bends from the lines. Arrows come in two ways: connect and bare
 * addConnectLine calls leave the route to the canvas, while joinsOn and drawChart name the sides
 * and then let the line take its best sides and settle. The order in which boxes and arrows are
 * added is part of the input, since results are often picked out by index. Starting places are
 * nearly right on purpose, so that each expectation separates a wanted correction from a harmful
 * one.
 */
import { describe, expect, it, vi } from 'vitest'
import { AnchorPosition } from '@/geometry'
import { type ConnectorSpecification, SvgConnectorLine } from '@/lines'
import { crossingsOf, runsThrough, takeBestSides } from '@/lines/bestSides'
import { settleNew } from '@/lines/settleLine'
import { AnchorPositionType, DiagramType, NodeEvent, NodeType, SplitStrategyType } from '@/model'
import {
  type CompositeSwimPoolNode,
  type FlowNode,
  kindOf,
  type SequenceActivationNode,
  type TreeNode,
} from '@/nodes'
import type { DrawCanvas } from './DrawCanvas'
import { addBox, drag, openCanvas } from './testCanvas'
import { drawAndTidy, drawChart, joinsOn } from './testChart'
import { isStraight } from './withoutHarm'

/**
 * The upper left corner, not the middle. It can be compared between boxes of one size; where steps
 * and decisions are mixed, the tests compare centerPos instead.
 */
const placeOf = ({ data: { style } }: FlowNode) => [style.x, style.y]

/**
 * Joins the nodes into a chain. Because slice(1) drops the first node, the index inside the loop
 * points at the predecessor: for a, b, c it adds a to b and then b to c. A single node adds
 * nothing. No connectors are passed, so the canvas settles where the ends go.
 */
function connect(canvas: DrawCanvas, ...nodes: FlowNode[]) {
  nodes.slice(1).forEach((node, index) => canvas.addConnectLine(nodes[index].id, node.id))
}

// openCanvas without a kind makes a process diagram, and addBox without a type makes a rectangle.
// In this group a decision is therefore a rectangle of 160 by 80 among steps of 120 by 40: what
// counts for the tidying here is size and arrows, not the shape.
describe('a flowchart', () => {
  // Five boxes of 80 by 40 that lean to the right by 7 each, at the tops 20, 110, 190, 290 and
  // 378. The gaps between them are 50, 40, 60 and 48, together 198, so an even gap is 49.5 before
  // rounding.
  const column = (canvas: DrawCanvas) =>
    [0, 90, 170, 270, 358].map((y, index) => addBox(canvas, [100 + index * 7, 20 + y, 80, 40]))

  // The first box is the fixed point: its corner (100, 20) stays and the others come to it. With a
  // gap of 50 and a height of 40 the tops go up by 90, which gives 20, 110, 200, 290 and 380; the
  // last box moves by 2 to make the gaps whole.
  it('gets one centre line and equal gaps, to the pixel, which one undo takes back', () => {
    const canvas = openCanvas()
    const nodes = column(canvas)
    connect(canvas, ...nodes)
    const before = nodes.map(placeOf)
    const changes = vi.fn()
    // Registered after the boxes and arrows are in, so the count covers the tidying alone. One
    // event for all moves is what allows a single undo to take them back together.
    canvas.on(NodeEvent.PROCESS_DATA_UPDATE, changes)
    canvas.beautyDraw()
    expect(nodes.map(placeOf)).toEqual([20, 110, 200, 290, 380].map((y) => [100, y]))
    expect(changes).toHaveBeenCalledOnce()
    canvas.undo()
    // The nodes are read from the canvas again, not from the constants above, so the check also
    // holds if undoing puts other node objects in their place.
    expect(canvas.data!.nodes.map(placeOf)).toEqual(before)
  })

  // The arrow from the side is added before the chain, which makes it the first to come to the
  // third box. The expected places are those of the plain column, so the order of incoming arrows
  // must not decide which box counts as the predecessor in the column.
  it('gets equal gaps also where another arrow came to a step first', () => {
    const canvas = openCanvas()
    const nodes = column(canvas)
    connect(canvas, addBox(canvas, [400, 60, 80, 40]), nodes[2])
    connect(canvas, ...nodes)
    canvas.beautyDraw()
    expect(nodes.map(placeOf)).toEqual([20, 110, 200, 290, 380].map((y) => [100, y]))
  })

  // Three steps of the branch leave the third step of the main column and return to its fourth;
  // the last box of the branch hangs on the sixth and isn't part of that run. It must not pull at
  // the gaps above it.
  it('leaves even gaps in a branch beside it, whatever stands below the branch', () => {
    const canvas = openCanvas()
    const steps = (x: number, ...places: [y: number, height: number][]) =>
      places.map(([y, height]) => addBox(canvas, [x, y, 120, height]))
    const main = steps(200, [238, 40], [318, 40], [408, 80], [640, 40], [735, 40], [807, 80])
    const branch = steps(460, [428, 40], [525, 40], [620, 80], [827, 40])
    connect(canvas, ...main)
    connect(canvas, main[2], ...branch.slice(0, 3), main[3])
    connect(canvas, main[5], branch[3])
    canvas.beautyDraw()
    const [first, second, third] = branch.map(({ data }) => data.style.y)
    // The first two boxes of the branch are both 40 high, so differences of their tops can stand
    // for gaps: 97 and 95 before tidying. A difference below 2 leaves room for rounding.
    expect(Math.abs(third - second - (second - first))).toBeLessThan(2)
  })

  // Two chains start at the same decision. The right one is longer by a step, whose bottom is at
  // 586 while the end starts at 590. Evening the gaps of the shorter way to the end would pull the
  // end up over that step, so the longest way has to win.
  it('keeps a step below the one that leads to it, also where even gaps would pull it up', () => {
    const canvas = openCanvas()
    const steps = (...places: [x: number, y: number, width: number, height: number][]) =>
      places.map((box) => addBox(canvas, box))
    const [top, middle, end] = steps([400, 110, 160, 80], [450, 320, 120, 40], [450, 590, 120, 40])
    const left = steps([240, 210, 120, 40], [220, 300, 160, 80], [240, 444, 120, 40])
    const right = steps([683, 210, 120, 40], [663, 300, 160, 80], [683, 444, 120, 40], [683, 546, 120, 40])
    const last = right[3]
    for (const chain of [left, right]) {
      connect(canvas, top, ...chain)
      connect(canvas, chain[1], middle)
    }
    connect(canvas, left[2], last, end)
    connect(canvas, middle, end)
    canvas.beautyDraw()
    // Both boxes are 40 high, so the sum is the bottom of the step before the end: the end has to
    // begin below it.
    expect(end.data.style.y).toBeGreaterThan(last.data.style.y + 40)
  })

  // The gaps in the column are 152 and 60, so the decision or its neighbours have to move. The box
  // beside starts 18 higher than the step it follows. Levelling has to use the place that the step
  // has after the gaps were evened, not the one it was drawn at.
  it('levels a step with the one beside it that even gaps have moved away', () => {
    const canvas = openCanvas()
    const [first, decision, second] = [
      [200, 162, 120, 40],
      [200, 354, 160, 80],
      [200, 494, 120, 40],
    ].map((box) => addBox(canvas, box as [number, number, number, number]))
    const beside = addBox(canvas, [400, 476, 120, 40])
    const others = [
      [720, 48, 120, 40],
      [700, 182, 160, 80],
      [720, 374, 120, 40],
    ].map((box) => addBox(canvas, box as [number, number, number, number]))
    connect(canvas, first, decision, second, beside)
    connect(canvas, ...others)
    canvas.beautyDraw()
    expect(beside.data.style.y).toBe(second.data.style.y)
  })

  // The two lower steps have no arrow between them. What makes them a row is that each follows one
  // of two boxes that are level at 150; they start 20 apart, at 280 and 260. Both are 40 high, so
  // equal tops mean one row.
  it('brings the steps below a decision and below the step beside it into one row', () => {
    const canvas = openCanvas()
    const decision = addBox(canvas, [220, 110, 160, 80])
    const [yes, no, after] = [
      [470, 130],
      [240, 280],
      [470, 260],
    ].map(([x, y]) => addBox(canvas, [x, y, 120, 40]))
    connect(canvas, decision, yes, after)
    connect(canvas, decision, no)
    canvas.beautyDraw()
    expect(no.data.style.y).toBe(after.data.style.y)
  })

  // A place that tidying has found must also satisfy its own rules, or the drawing would creep
  // with each call. The example mixes an upper row, a lower row that runs back to the left and a
  // step between them, so that rows and columns pull at the same boxes.
  it('is tidy at once: a second time moves nothing', () => {
    const canvas = openCanvas()
    const row = [29, 189, 349, 565, 741, 912].map((x, i) =>
      addBox(canvas, i === 2 ? [x, 42, 160, 80] : [x, 62, 120, 40]),
    )
    // The index is 0 for the decision alone: it starts 20 higher than the steps because it is 40
    // taller, which puts all three middles at 352.
    const lower = [349, 189, 29].map((x, i) => addBox(canvas, i ? [x, 332, 120, 40] : [x, 312, 160, 80]))
    const between = addBox(canvas, [189, 198, 120, 40])
    connect(canvas, ...row)
    connect(canvas, ...lower)
    connect(canvas, between, row[1])
    canvas.beautyDraw()
    const places = canvas.data!.nodes.map(placeOf)
    expect(new Set([row[1], between, lower[1]].map(({ data }) => data.style.x)).size).toBe(1)
    canvas.beautyDraw()
    expect(canvas.data!.nodes.map(placeOf)).toEqual(places)
  })

  // The first box has no arrows and stands 29 to the left of a joined column. The column holds
  // still and the loose box comes to it, not the other way round.
  it('brings a single step to the column that the others stand in', () => {
    const canvas = openCanvas()
    const [single, ...steps] = [66, 95, 95, 95].map((x, i) => addBox(canvas, [x, 100 + 100 * i, 120, 40]))
    connect(canvas, ...steps)
    canvas.beautyDraw()
    expect([single, ...steps].map(({ data }) => data.style.x)).toEqual([95, 95, 95, 95])
  })

  // In the column below the second step the gaps are 78 and 40. Evening them by moving its first
  // or last step would tear the rows at 301 and 519 apart, in which boxes of the left column stand
  // already. Being level counts more here than even gaps.
  it('leaves a step level with the one beside it, however uneven the gaps of its column are', () => {
    const canvas = openCanvas()
    // The coordinates are middles, so that a decision and a step given the same y are level in
    // spite of their heights. Several tests below bring their own copy of this helper.
    const at = (x: number, y: number, isDecision = false) =>
      addBox(canvas, isDecision ? [x - 80, y - 40, 160, 80] : [x - 60, y - 20, 120, 40])
    const [second, left, corner, last] = [at(379, 301), at(176, 301), at(176, 519), at(576, 519)]
    const [first, low] = [at(379, 176, true), at(379, 519, true)]
    const [data, top] = [at(379, 419), at(176, 176, true)]
    connect(canvas, left, corner)
    connect(canvas, second, data, low, last)
    connect(canvas, first, top, left)
    canvas.beautyDraw()
    expect(corner.centerPos().y).toBe(low.centerPos().y)
    expect(left.centerPos().y).toBe(second.centerPos().y)
  })

  // The gaps are 20, 80 and 40 in the direction of the arrows, while x falls. Code that takes the
  // next step to be further right would get negative gaps here.
  it('gets equal gaps also in a row that runs back to the left', () => {
    const canvas = openCanvas()
    const nodes = [540, 400, 200, 40].map((x) => addBox(canvas, [x, 90, 120, 40]))
    connect(canvas, ...nodes)
    canvas.beautyDraw()
    const places = nodes.map(({ data }) => data.style.x)
    // The index belongs to the shortened list, so places[i] is the step before x. The differences
    // come out positive because the row runs to the left.
    expect(new Set(places.slice(1).map((x, i) => places[i] - x)).size).toBe(1)
  })

  // Two chains stand in one column, and the way from the upper to the lower leads through the box
  // beside. Its arrow leaves downwards at 250 and enters the lower chain from above at 300, so its
  // level part has to fit into that gap of 50. Closing the gap would leave the arrow no room.
  it('leaves room for the arrow that comes to the next part of a column from beside it', () => {
    const canvas = openCanvas()
    const steps = [30, 120, 210, 300, 405, 510].map((y) => addBox(canvas, [240, y, 120, 40]))
    const beside = addBox(canvas, [440, 210, 120, 40])
    connect(canvas, ...steps.slice(0, 3))
    connect(canvas, ...steps.slice(3))
    connect(canvas, steps[2], beside)
    // With CURSOR_CHOOSE a place on a box is given in percent of its width and height: x 50, y 100
    // is the middle of the bottom side, and x 50, y 0 the middle of the top.
    canvas.addConnectLine(beside.id, steps[3].id, {
      sourceConnector: [AnchorPositionType.CURSOR_CHOOSE, { x: 50, y: 100 }],
      targetConnector: [AnchorPositionType.CURSOR_CHOOSE, { x: 50, y: 0 }],
    })
    canvas.beautyDraw()
    expect(steps[3].borderPos().top - steps[2].borderPos().bottom).toBeGreaterThanOrEqual(30)
  })

  // The decisions are level at 334, but the steps below them stand at 463 and 483. They belong to
  // separate columns and no arrow joins them; being next after level decisions is the reason to
  // bring them into a row.
  it('levels the steps below two decisions that are level', () => {
    const canvas = openCanvas()
    const at = (x: number, y: number, isDecision = false) =>
      addBox(canvas, isDecision ? [x - 80, y - 40, 160, 80] : [x - 60, y - 20, 120, 40])
    const column = [at(200, 187), at(200, 334, true), at(200, 463), at(200, 571)]
    const branch = [at(647, 334, true), at(647, 483)]
    connect(canvas, ...column)
    connect(canvas, column[1], ...branch)
    canvas.beautyDraw()
    expect(branch[1].centerPos().y).toBe(column[2].centerPos().y)
  })

  // The left column has its middles 160 apart, the right one 80. Each is even in itself, and some
  // steps are level by chance, such as those at 60 and 220. Pulling the rest into common rows
  // would spoil one of the two rhythms, so nothing may move.
  it('leaves a column its gaps where those of the one beside it are quite different', () => {
    const canvas = openCanvas()
    const at = (x: number, ...middles: number[]) => middles.map((y) => addBox(canvas, [x, y - 20, 120, 40]))
    const left = at(82, 60, 220, 380, 540, 700)
    const right = at(390, 60, 140, 220, 300)
    connect(canvas, ...left)
    connect(canvas, left[1], ...right)
    const places = canvas.data!.nodes.map(placeOf)
    canvas.beautyDraw()
    expect(canvas.data!.nodes.map(placeOf)).toEqual(places)
  })

  // The branches are 400 apart and their tops differ by 13. The right one has a further step below
  // it, which must not keep it from being levelled with the left one.
  it('levels the two branches of a decision, however far apart they are', () => {
    const canvas = openCanvas()
    const [first, left, right, after] = [
      [390, 60],
      [190, 230],
      [590, 243],
      [590, 333],
    ].map(([x, y]) => addBox(canvas, [x, y, 120, 40]))
    const decision = addBox(canvas, [370, 150, 160, 80])
    connect(canvas, first, decision, left)
    connect(canvas, decision, right, after)
    canvas.beautyDraw()
    expect(left.data.style.y).toBe(right.data.style.y)
  })

  // The middles of the column are 532, 532, 505, 532 and 505. Beside it stand two more steps whose
  // middles are 13 apart although the arrow between them is already straight.
  it('lines up two steps whose arrow ends beside the middle, with the row that they belong to', () => {
    const canvas = openCanvas()
    const at = (x: number, y: number, isDecision = false) =>
      addBox(canvas, isDecision ? [x - 80, y - 40, 160, 80] : [x - 60, y - 20, 120, 40])
    const column = [at(532, 67), at(532, 180, true), at(505, 311), at(532, 444), at(505, 563)]
    const [upper, lower] = [at(779, 180), at(766, 311)]
    connect(canvas, ...column)
    connect(canvas, column[1], upper)
    // The target is 73 of 120 from the left edge of the lower box. That edge is at 706, so the
    // arrow ends at 779, exactly below the middle of the upper box. A straight arrow alone is
    // therefore no proof that the two boxes are in line.
    canvas.addConnectLine(upper.id, lower.id, {
      sourceConnector: [AnchorPositionType.CURSOR_CHOOSE, { x: 50, y: 100 }],
      targetConnector: [AnchorPositionType.CURSOR_CHOOSE, { x: (100 * 73) / 120, y: 0 }],
    })
    connect(canvas, lower, column[2])
    canvas.beautyDraw()
    expect(new Set(column.map((node) => node.centerPos().x)).size).toBe(1)
    expect(lower.centerPos().x).toBe(upper.centerPos().x)
  })

  // An end may slide to the middle of its side while that is free. The first arrow leaves at 70
  // percent and arrives at 20 percent; alone on both sides, it gets both middles.
  it('brings the ends of arrows to the middles of their sides, unless others are there', () => {
    const canvas = openCanvas()
    const [first, second, third] = [
      [100, 100],
      [400, 250],
      [400, 400],
    ].map(([x, y]) => addBox(canvas, [x, y, 120, 40]))
    const join = (to: FlowNode, x: number, y: number) =>
      canvas.addConnectLine(first.id, to.id, {
        sourceConnector: [AnchorPositionType.CURSOR_CHOOSE, { x, y: 100 }],
        targetConnector: [AnchorPositionType.CURSOR_CHOOSE, { x: 0, y }],
      })!.connectorLine!
    const alone = join(second, 70, 20)
    canvas.beautyDraw()
    expect([alone.xStart, alone.yEnd]).toEqual([first.centerPos().x, second.centerPos().y])
    // The second arrow is added after the first tidying, when the middle of the bottom side is
    // taken. Its start stays at 30 percent, which is 36 of 120, while its end at 80 percent moves
    // to the middle, because nothing else comes to that box.
    const other = join(third, 30, 80)
    canvas.beautyDraw()
    expect([other.xStart, other.yEnd]).toEqual([first.data.style.x + 36, third.centerPos().y])
  })

  // Thirty drawings of three columns with five boxes, each placed up to 11 off its grid point, as
  // when drawn by eye. The two extra arrows join neighbouring columns at rows that the generator
  // picks.
  it('drawn by eye is tidy at once: no crooked arrow between neighbours, and a second time moves nothing', () => {
    for (let seed = 1; seed <= 30; seed++) {
      let state = seed * 7919
      // A generator of its own in place of Math.random, so that a seed gives the same drawing in
      // each run. It returns whole numbers from 0 up to count - 1, since the state stays below the
      // divisor.
      const below = (count: number) => {
        state = (state * 1103515245 + 12345) % 2147483648
        return Math.floor((state / 2147483648) * count)
      }
      const canvas = openCanvas()
      const columns = [0, 1, 2].map((column) =>
        Array.from({ length: 5 }, (_, row) => {
          // below moves the state on, so the order of these calls is part of the drawing: size
          // first, then x, then y. A zero, one case in four, makes a decision. Rows are 115 apart
          // with a shift of at most 11, so middles are at least 104 apart and boxes of 80 don't
          // overlap.
          const [width, height] = below(4) ? [120, 40] : [160, 80]
          const [x, y] = [150 + column * 230 + below(12), 60 + row * 115 + below(12)]
          return addBox(canvas, [x - width / 2, y - height / 2, width, height])
        }),
      )
      for (const column of columns) connect(canvas, ...column)
      for (const column of [0, 1]) connect(canvas, columns[column][below(5)], columns[column + 1][below(5)])
      canvas.beautyDraw()
      const places = canvas.data!.nodes.map(placeOf)
      const middles = columns.map((column) => new Set(column.map((node) => node.centerPos().x)).size)
      // The seed is part of the compared value so that a failure tells which drawing it was. Each
      // 1 means that the five boxes of a column share one middle.
      expect([seed, middles]).toEqual([seed, [1, 1, 1]])
      canvas.beautyDraw()
      expect([seed, canvas.data!.nodes.map(placeOf)]).toEqual([seed, places])
    }
  })

  // The gaps of the first column are 91, 49, 25 and 39. Evening them moves its steps by different
  // amounts, and each step belongs to a row that reaches over to other columns. If the boxes
  // beside didn't go along, the rows would fall apart.
  it('moves a row as one when the gaps of a column get even', () => {
    const canvas = openCanvas()
    const at = (x: number, y: number, isDecision = false) =>
      addBox(canvas, isDecision ? [x - 80, y - 40, 160, 80] : [x - 60, y - 20, 120, 40])
    const column = [at(457, 49), at(457, 180), at(457, 289, true), at(457, 394, true), at(457, 493)]
    const [mistake, mail, remind] = [at(751, 289), at(751, 506), at(948, 493)]
    const [confirm, activate] = [at(751, 619, true), at(457, 599)]
    const back = [at(178, 599), at(178, 506), at(178, 394), at(178, 289), at(178, 165)]
    connect(canvas, ...column, mail, confirm, remind, mail)
    connect(canvas, column[2], mistake, column[1])
    connect(canvas, confirm, activate, ...back)
    connect(canvas, column[3], back[2])
    canvas.beautyDraw()
    // The rows as they should come out, each with the boxes drawn up to 20 apart, such as the last
    // one at 619, 599 and 599.
    const rows = [
      [column[1], back[4]],
      [column[2], mistake, back[3]],
      [column[3], back[2]],
      [column[4], mail, remind, back[1]],
      [confirm, activate, back[0]],
    ]
    expect(rows.map((row) => new Set(row.map((node) => node.centerPos().y)).size)).toEqual([1, 1, 1, 1, 1])
    // Measured from bottom to top, since the column mixes heights of 40 and 80: equal distances of
    // the middles wouldn't mean equal gaps here.
    const gaps = column.slice(1).map((node, i) => node.borderPos().top - column[i].borderPos().bottom)
    expect(new Set(gaps).size).toBe(1)
  })

  // The decision is 176 wide with its middle at 307, while the steps above and below it have
  // theirs at 300. The way back joins the same two boxes as the first arrow, in the other
  // direction and at their left sides.
  it('straightens a column also where a way back joins two of its steps', () => {
    const canvas = openCanvas()
    const [step, decision, next] = [
      addBox(canvas, [240, 130, 120, 40]),
      addBox(canvas, [219, 250, 176, 92]),
      addBox(canvas, [240, 410, 120, 40]),
    ]
    const join = (from: FlowNode, start: [number, number], to: FlowNode, end: [number, number]) => {
      const [sourceConnector, targetConnector] = [start, end].map(([x, y]): ConnectorSpecification => [
        AnchorPositionType.CURSOR_CHOOSE,
        { x, y },
      ])
      canvas.addConnectLine(from.id, to.id, { sourceConnector, targetConnector })
    }
    // 55.8 percent of 120 is 67, so this arrow starts at 307 and is straight as drawn. Once the
    // decision has moved to 300, its start has to move as well.
    join(step, [55.8, 100], decision, [50, 0])
    join(decision, [50, 100], next, [50, 0])
    join(decision, [0, 50], step, [0, 50])
    canvas.beautyDraw()
    expect([decision, next].map((node) => node.centerPos().x)).toEqual([300, 300])
  })

  // The branches have their middles at 390 and 810, so the decision at 600 is already halfway. The
  // step far below it happens to stand at 600 too, but it belongs to a row that runs to the left.
  it('leaves a decision in the middle between its branches when a step below it goes aside', () => {
    const canvas = openCanvas()
    const [decision, left, right, next, step, end] = [
      addBox(canvas, [520, 60, 160, 80]),
      addBox(canvas, [330, 180, 120, 40]),
      addBox(canvas, [750, 180, 120, 40]),
      addBox(canvas, [730, 280, 160, 80]),
      addBox(canvas, [540, 300, 120, 40]),
      addBox(canvas, [220, 300, 120, 40]),
    ]
    connect(canvas, decision, left)
    connect(canvas, decision, right, next, step, end)
    canvas.beautyDraw()
    // In that row the gaps are 70 and 200, together 270. At 135 each the step's right edge comes
    // to 730 - 135 = 595 and its middle to 535. The decision must not follow it there.
    expect([decision, step].map((node) => node.centerPos().x)).toEqual([600, 535])
  })

  // The first step stands 36 to the right of the next. That one has a neighbour 50 to its right,
  // and moving towards the first would use up most of this gap, so the upper step has the freedom
  // to move.
  it('brings a step into line with the next also where another one beside that holds it', () => {
    const canvas = openCanvas()
    const [first, next, beside] = [
      [440, 163],
      [404, 313],
      [574, 313],
    ].map(([x, y]) => addBox(canvas, [x, y, 120, 40]))
    connect(canvas, first, next, beside)
    canvas.beautyDraw()
    expect(first.data.style.x).toBe(next.data.style.x)
    expect(beside.data.style.y).toBe(next.data.style.y)
  })

  // The gap in the right column is 40, those in the left one are 80, and the last box is level
  // with the end of the left column. The arrow that goes back up ends between the parts; it must
  // not make them count as one column with uneven gaps.
  it('leaves even gaps as they are, also where a way back ends between them', () => {
    const canvas = openCanvas()
    const places = [
      [500, 180],
      [500, 260],
      [270, 260],
      [270, 380],
      [270, 500],
    ]
    const steps = places.map(([x, y]) => addBox(canvas, [x, y, 120, 40]))
    const last = addBox(canvas, [480, 480, 160, 80])
    connect(canvas, ...steps, last, steps[1])
    canvas.beautyDraw()
    expect(steps.map(placeOf)).toEqual(places)
  })

  // The row has equal distances of 191. The column below starts at 195, near to the second box at
  // 229 but not under it. The column has to be straightened within itself, without drawing that
  // box out of its even row.
  it('leaves an even row that stands almost over a column of other steps', () => {
    const canvas = openCanvas()
    const row = [38, 229, 420, 611].map((x) => addBox(canvas, [x, 30, 120, 40]))
    const column = [
      [195, 280],
      [195, 430],
      [211, 580],
    ].map(([x, y]) => addBox(canvas, [x, y, 120, 40]))
    connect(canvas, ...row)
    connect(canvas, ...column)
    canvas.beautyDraw()
    expect(row.map(({ data }) => data.style.x)).toEqual([38, 229, 420, 611])
    expect(new Set(column.map(({ data }) => data.style.x)).size).toBe(1)
  })

  // The gaps are 60, 60, 60 and 140, so even ones are 80 and the fourth step goes from 330 to 390.
  // The text starts 17 higher than this step and has no arrow: its nearness alone ties it to the
  // step, and the distance of -17 has to survive.
  it('takes a text along with the step that it stands beside', () => {
    const canvas = openCanvas()
    const steps = [30, 130, 230, 330, 510].map((y) => addBox(canvas, [240, y, 120, 40]))
    const text = addBox(canvas, [380, 313, 120, 40], NodeType.TEXT)
    connect(canvas, ...steps)
    canvas.beautyDraw()
    expect(steps[3].data.style.y).toBeGreaterThan(350)
    expect(text.data.style.y - steps[3].data.style.y).toBe(-17)
  })

  // The box on the right was added before the one between, while the arrows run the other way. The
  // column has gaps of 70 and 80, so its steps may shift; the row at 330 has to follow the last of
  // them as a whole.
  it('keeps a step in its row that was put between two others last', () => {
    const canvas = openCanvas()
    const column = [100, 210, 330].map((y) => addBox(canvas, [100, y, 120, 40]))
    const [right, between] = [700, 400].map((x) => addBox(canvas, [x, 330, 120, 40]))
    connect(canvas, ...column, between, right)
    canvas.beautyDraw()
    const [last] = column.slice(-1)
    expect([between, right].map(({ data }) => data.style.y)).toEqual([last.data.style.y, last.data.style.y])
  })

  // The new box lies in a gap of 52 with 6 free above and below, and no arrow leads to it. The
  // column must open there.
  it('makes room for a step that was dropped upon an arrow, once', () => {
    const canvas = openCanvas()
    const column = [60, 152, 244, 336].map((y) => addBox(canvas, [340, y - 20, 120, 40]))
    connect(canvas, ...column)
    const between = addBox(canvas, [340, 178, 120, 40])
    const heights = () => [...column, between].map((node) => node.centerPos().y)
    canvas.beautyDraw()
    const once = heights()
    // heights lists the column first and the new box last, so at(-1) is that box. A distance of 80
    // between middles means a gap of at least 40. The next check makes sure that the steps further
    // down weren't spread in the same measure, and the second tidying that the room isn't added
    // again.
    expect(once.at(-1)! - once[1]).toBeGreaterThanOrEqual(80)
    expect(once[3] - once[2]).toBeLessThan(120)
    canvas.beautyDraw()
    expect(heights()).toEqual(once)
  })

  // The text covers 183 to 213 in the gap from 172 to 224, but it lies to the right of the arrow,
  // which runs at 400 while the text begins at 425. It is a label beside the arrow, not a step
  // upon it, so no room is made.
  it('leaves a column as it is beside which a text stands close', () => {
    const canvas = openCanvas()
    const column = [60, 152, 244, 336].map((y) => addBox(canvas, [340, y - 20, 120, 40]))
    connect(canvas, ...column)
    addBox(canvas, [425, 183, 30, 30], NodeType.TEXT)
    const before = column.map(placeOf)
    canvas.beautyDraw()
    expect(column.map(placeOf)).toEqual(before)
  })

  // The question has its middle at 600, the steps at 620 and 560. The second arrow from the
  // question passes the step between on its way to the last one. That it could be in the way must
  // not keep the three from being lined up.
  it('lines up a column also where an arrow passes one of its steps', () => {
    const canvas = openCanvas()
    const question = addBox(canvas, [520, 190, 160, 80])
    const [order, mend] = [addBox(canvas, [560, 330, 120, 40]), addBox(canvas, [500, 480, 120, 40])]
    connect(canvas, question, order, mend)
    connect(canvas, question, mend)
    canvas.beautyDraw()
    expect([order, mend].map((node) => node.centerPos().x)).toEqual([600, 600])
  })

  // The last decision has a neighbour on its level, 30 to the right of the place where the two
  // upper boxes would want it. The column is split two and two between the middles 300 and 270, so
  // one pair has to move and its neighbour must not hold it back.
  it('lines up a column also where a step of it has another one beside it', () => {
    const canvas = openCanvas()
    const at = (x: number, y: number, isDecision = false) =>
      addBox(canvas, isDecision ? [x - 80, y - 40, 160, 80] : [x - 60, y - 20, 120, 40])
    const column = [at(300, 90), at(300, 220, true), at(270, 343), at(270, 464, true)]
    connect(canvas, ...column, at(480, 464))
    canvas.beautyDraw()
    expect(new Set(column.map((node) => node.centerPos().x)).size).toBe(1)
  })

  // The gaps of the chain are 37, 29 and 29, and the box beside starts 30 below its end. Two
  // wishes compete for the height: the word on the first arrow wants a wider gap, and the last
  // arrow needs a level part between the decision and the box beside.
  it('leaves an arrow to the next column the room that it has', () => {
    const canvas = openCanvas()
    const boxes: [x: number, y: number, width: number, height: number][] = [
      [220, 60, 160, 80],
      [240, 177, 120, 40],
      [240, 246, 120, 40],
      [220, 315, 160, 80],
    ]
    const chain = boxes.map((box) => addBox(canvas, box))
    const beside = addBox(canvas, [495, 425, 120, 40])
    connect(canvas, ...chain)
    // The first connector is the one from the first to the second box of the chain, since connect
    // adds them in order.
    canvas.data!.connectors[0].connectorLine!.setMiddleDesc('yes')
    canvas.addConnectLine(chain[3].id, beside.id, {
      sourceConnector: [AnchorPositionType.CURSOR_CHOOSE, { x: 50, y: 100 }],
      targetConnector: [AnchorPositionType.CURSOR_CHOOSE, { x: 50, y: 0 }],
    })
    canvas.beautyDraw()
    const { y, height } = chain[3].data.style
    expect(beside.data.style.y - y - height).toBeGreaterThanOrEqual(20)
  })

  // The gaps of the row are 41, 23 and 118. Evened to about 61 with both ends held, they bring the
  // middle of the decision from 575 to about 632. The branch above it stands at 648: 73 away as
  // drawn, but merely 16 after that. Whether it is nearly in line can be seen only once the row is
  // even.
  it('levels a branch with the decision that even gaps have brought almost below it', () => {
    const canvas = openCanvas()
    const [first, second, last] = [191, 352, 773].map((x) => addBox(canvas, [x, 277, 120, 40]))
    const decision = addBox(canvas, [495, 257, 160, 80])
    const branch = addBox(canvas, [588, 147, 120, 40])
    const check = addBox(canvas, [753, 127, 160, 80])
    connect(canvas, first, second, decision, branch, check, last, decision)
    canvas.beautyDraw()
    expect(branch.centerPos().x).toBe(decision.centerPos().x)
  })

  // The gaps are 50, 20, 20 and 20, so an even gap would be about 28. The first arrow carries a
  // word that doesn't fit there. A distance of 80 between the tops leaves it at least 40.
  it('leaves room for a word between steps that others of their column stand closer than', () => {
    const canvas = openCanvas()
    const nodes = [0, 90, 150, 210, 270].map((y) => addBox(canvas, [100, 20 + y, 80, 40]))
    connect(canvas, ...nodes)
    canvas.lineLineInstance!.lines[0].setMiddleDesc('no')
    canvas.beautyDraw()
    expect(nodes[1].data.style.y - nodes[0].data.style.y).toBeGreaterThanOrEqual(80)
  })

  // Each step is 18 or 19 lower than the one before, together 37. The whole chain comes to the
  // height of its first step; comparing neighbours one pair at a time would leave a slope.
  it('levels a chain of which each step lies a little lower than the one before', () => {
    const canvas = openCanvas()
    const nodes = [140, 158, 177].map((y, index) => addBox(canvas, [140 + index * 200, y, 120, 40]))
    connect(canvas, ...nodes)
    canvas.beautyDraw()
    expect(nodes.map(({ data }) => data.style.y)).toEqual([140, 140, 140])
  })

  // The same five boxes as in the first test, without arrows. They still share a left edge
  // afterwards, but their heights stay: even gaps are for what follows one another.
  it('keeps the gaps of nodes that no lines join', () => {
    const canvas = openCanvas()
    const nodes = column(canvas)
    canvas.beautyDraw()
    expect(nodes.map(placeOf)).toEqual([20, 110, 190, 290, 378].map((y) => [100, y]))
  })

  // Each box covers the next by 10. There is no gap to share out, so they are set apart from the
  // first one on by 40 each: 20, 100 and 180.
  it('parts nodes of a chain that cover each other', () => {
    const canvas = openCanvas()
    const nodes = [0, 30, 60].map((y) => addBox(canvas, [100, 20 + y, 80, 40]))
    connect(canvas, ...nodes)
    canvas.beautyDraw()
    expect(nodes.map(({ data }) => data.style.y)).toEqual([20, 100, 180])
  })

  // The first arrow leaves to the left and enters from the right, though the other box stands
  // level on the right; it should run from 380 to 500, the sides that face each other. The second
  // goes from the last box up to the first with a third between them, and a direct way would run
  // through that one.
  it('leads a line straight to a step that has changed sides, but not where it leads back past others', () => {
    const canvas = openCanvas()
    const nodes = [200, 320, 440].map((y) => addBox(canvas, [300, y, 80, 40]))
    connect(canvas, ...nodes)
    const winding = (from: FlowNode, to: FlowNode) =>
      canvas.addConnectLine(from.id, to.id, {
        sourceConnector: [AnchorPositionType.BORDER_RELATIVE, AnchorPosition.LEFT_MIDDLE],
        targetConnector: [AnchorPositionType.BORDER_RELATIVE, AnchorPosition.RIGHT_MIDDLE],
      })!.connectorLine!
    const moved = winding(nodes[0], addBox(canvas, [500, 200, 80, 40]))
    const back = canvas.addConnectLine(nodes[2].id, nodes[0].id, {
      sourceConnector: [AnchorPositionType.BORDER_RELATIVE, AnchorPosition.BOTTOM_MIDDLE],
      targetConnector: [AnchorPositionType.BORDER_RELATIVE, AnchorPosition.TOP_MIDDLE],
    })!.connectorLine!
    canvas.beautyDraw()
    expect([moved.xStart, moved.xEnd]).toEqual([380, 500])
    expect([back.yStart, back.yEnd]).toEqual([480, 200])
  })

  // Both columns have steps at 200 and 340, but their gaps are 60, 100 and 60 on the left and 100
  // and 160 on the right. Evening either column by itself would break the two rows that they
  // share.
  it('keeps steps level that stand far apart in columns of their own', () => {
    const canvas = openCanvas()
    const [left, right] = [
      [100, 200, 340, 440],
      [200, 340, 540],
    ].map((places, index) => places.map((y) => addBox(canvas, [100 + index * 400, y, 80, 40])))
    connect(canvas, ...left)
    connect(canvas, ...right)
    canvas.beautyDraw()
    const heights = [...left.slice(1, 3), ...right.slice(0, 2)].map((node) => placeOf(node)[1])
    expect(heights.slice(0, 2)).toEqual(heights.slice(2))
  })

  // The lower box begins at 342, next to the middle of the box it hangs from at 340, but its own
  // middle is at 382. An edge beside a middle isn't a line that the eye follows, so the box stays.
  it('leaves a step aside that only its edge brings into line with others', () => {
    const canvas = openCanvas()
    const nodes = [100, 300, 500, 700].map((x) => addBox(canvas, [x, 20, 80, 40]))
    const step = addBox(canvas, [342, 120, 80, 40])
    connect(canvas, ...nodes)
    connect(canvas, nodes[1], step)
    canvas.beautyDraw()
    expect(placeOf(step)).toEqual([342, 120])
  })

  // The branch starts at 195 while the box it leaves goes from 190 to 200 when the column gets
  // even. It has to end at the new height, on either distance, and keep its x.
  it.each([300, 500])('brings a branch at %i level with the node it leaves', (x) => {
    const canvas = openCanvas()
    const nodes = column(canvas)
    const branch = addBox(canvas, [x, 195, 80, 40])
    connect(canvas, ...nodes)
    connect(canvas, nodes[2], branch)
    canvas.beautyDraw()
    expect(placeOf(branch)).toEqual([x, 200])
  })
})

// The three boxes have no arrows and stand 5 and 3 apart sideways, near enough to be lined up if
// they were steps. The one in the middle has a type or size that is placed by hand, and a shift of
// 5 would be a loss. Where no size is given, 80 is used for all three.
it.each([
  { what: 'an arrow shape', type: NodeType.RIGHT_BIG_ARROW },
  { what: 'a small icon', type: NodeType.SERVER, size: 30 },
])('$what keeps its place', ({ type, size = 80 }) => {
  const canvas = openCanvas(DiagramType.ACTIVITY_DIAGRAM)
  const box = addBox(canvas, [100, 100, size, size])
  const other = addBox(canvas, [105, 250, size, size], type)
  addBox(canvas, [108, 400, size, size])
  canvas.beautyDraw()
  expect([placeOf(box), placeOf(other)]).toEqual([
    [100, 100],
    [105, 250],
  ])
})

// The middles are 115, 120 and 113, while the left edges are up to 40 apart. Boxes of such
// different widths have to be compared by their middles; all come to that of the first.
it.each([DiagramType.PROCESS_DIAGRAM, DiagramType.ACTIVITY_DIAGRAM])(
  'lines up small signs with the wide steps that they are joined to (%i)',
  (kind) => {
    const canvas = openCanvas(kind)
    const nodes = [
      addBox(canvas, [100, 20, 30, 30]),
      addBox(canvas, [60, 120, 120, 40]),
      addBox(canvas, [98, 230, 30, 30]),
    ]
    connect(canvas, ...nodes)
    canvas.beautyDraw()
    expect(nodes.map((node) => node.centerPos().x)).toEqual([115, 115, 115])
  },
)

// The boxes inside are level at 130 already, and the frames differ by 20. The second frame has to
// go up, although that puts at risk an arrow which was fine before.
it('lines up two frames also where a level arrow leads from one into the other', () => {
  const canvas = openCanvas()
  const frames = [
    [60, 60],
    [490, 80],
  ].map(([x, y]) => addBox(canvas, [x, y, 300, 200], NodeType.DOT_SPLIT_ROUND_RECT_CONTAINER))
  connect(canvas, ...[150, 580].map((x) => addBox(canvas, [x, 130, 120, 40])))
  canvas.beautyDraw()
  expect(frames.map(({ data }) => data.style.y)).toEqual([60, 60])
})

// The line leaves downwards at 75 and comes in from above at 90. Its level part has to lie in
// those 15 between the boxes. Bringing them closer in height would lay that part on the upper edge
// of the second box, so both keep their places.
it('lays no line along the edge that it leads to', () => {
  const canvas = openCanvas(DiagramType.ACTIVITY_DIAGRAM)
  const nodes = [addBox(canvas, [85, 45, 30, 30]), addBox(canvas, [140, 90, 120, 60])]
  canvas.addConnectLine(nodes[0].id, nodes[1].id, {
    sourceConnector: [AnchorPositionType.BORDER_RELATIVE, 'BOTTOM_MIDDLE'],
    targetConnector: [AnchorPositionType.BORDER_RELATIVE, 'TOP_MIDDLE'],
  })
  const before = nodes.map(placeOf)
  canvas.beautyDraw()
  expect(nodes.map(placeOf)).toEqual(before)
})

// Each box is 4 lower than the one before. The first stands outside the container, the other two
// inside, and being held by different nodes must not keep them from forming one row.
it.each([DiagramType.PROCESS_DIAGRAM, DiagramType.ARCHITECTURE_DIAGRAM])(
  'levels what a line joins across the border of a container (%i)',
  (kind) => {
    const canvas = openCanvas(kind)
    const container = addBox(canvas, [200, 20, 500, 300], NodeType.HORIZONTAL_RECT_CONTAINER)
    const nodes = [40, 250, 400].map((x, index) => addBox(canvas, [x, 100 + 4 * index, 80, 40]))
    // Makes sure of the setting: if the container didn't take the boxes up when they were added,
    // the test would pass without showing anything about its border.
    expect(nodes.map(({ holder }) => holder)).toEqual([undefined, container, container])
    connect(canvas, ...nodes)
    canvas.beautyDraw()
    expect(nodes.map(placeOf)).toEqual([40, 250, 400].map((x) => [x, 100]))
  },
)

// The steps are 9 apart in height. They have to be level although each lane holds its own.
it('levels the steps of a flowchart across its lanes', () => {
  const canvas = openCanvas(DiagramType.PROCESS_DIAGRAM)
  addBox(canvas, [0, 0, 600, 400], NodeType.VERTICAL_SWIM_POOL)
  const steps = [100, 400].map((x, index) => addBox(canvas, [x, 150 + 9 * index, 100, 40]))
  // Confirms that the steps really are in two lanes; within one lane this would be an ordinary
  // row.
  expect(steps[0].holder).not.toBe(steps[1].holder)
  connect(canvas, ...steps)
  canvas.beautyDraw()
  expect(steps[1].data.style.y).toBe(steps[0].data.style.y)
})

// The column has gaps of 56 and 38, so 47 is even and the middle step goes to 182. The first and
// the last stay where they are. Sharing the room by pushing the first one up would bring it to the
// title of the lane, or force the pool to grow.
it('gives the steps of a lane even gaps without pushing the first onto its title', () => {
  const canvas = openCanvas(DiagramType.PROCESS_DIAGRAM)
  const pool = addBox(canvas, [30, 20, 990, 870], NodeType.VERTICAL_SWIM_POOL)
  const steps = [95, 191, 269].map((y) => addBox(canvas, [135, y, 120, 40]))
  connect(canvas, ...steps, addBox(canvas, [793, 269, 120, 40]))
  const choice = addBox(canvas, [115, 556, 160, 80])
  connect(canvas, choice, addBox(canvas, [135, 436, 120, 40]), steps[1])
  connect(canvas, choice, addBox(canvas, [135, 714, 120, 40]))
  canvas.beautyDraw()
  expect(steps.map(({ data }) => data.style.y)).toEqual([95, 182, 269])
  // The frame is checked as well, since a pool that had moved or grown would show that the room
  // was found outside of the three steps.
  expect(pool.data.style).toMatchObject({ y: 20, height: 870 })
})

const { TOP_MIDDLE, RIGHT_MIDDLE, BOTTOM_MIDDLE, LEFT_MIDDLE } = AnchorPosition

// The arrow leaves the top of the decision and goes down to the left side of a step, so it has to
// pass above the boxes, in the strip between them and the titles. Its distance is measured from
// the top of the first lane, not from that of the pool.
it('leaves an arrow that runs along the titles of lanes as much room there as at their other borders', () => {
  const canvas = openCanvas(DiagramType.PROCESS_DIAGRAM)
  const pool = addBox(canvas, [0, 0, 600, 400], NodeType.VERTICAL_SWIM_POOL) as CompositeSwimPoolNode
  const [start, ask] = [94, 194].map((y) => addBox(canvas, [90, y, 120, 40]))
  const choice = addBox(canvas, [370, 74, 160, 80], NodeType.CONDITION)
  const repair = addBox(canvas, [390, 230, 120, 40])
  const join = joinsOn(canvas)
  join(start, BOTTOM_MIDDLE, ask, TOP_MIDDLE)
  join(ask, RIGHT_MIDDLE, choice, LEFT_MIDDLE)
  join(choice, BOTTOM_MIDDLE, repair, TOP_MIDDLE)
  const line = join(choice, TOP_MIDDLE, ask, LEFT_MIDDLE, 'no')
  canvas.beautyDraw()
  const { top } = pool.getCompositeItemNodes()[0].caculateNodePos()
  expect(line.canvasBounds().top - top).toBeGreaterThanOrEqual(19)
})

// The last arrow comes back from the right to the bottom of the decision, which another arrow uses
// already. The tidying changes heights in the lanes after ways have been found, so a way that was
// free can end up in a step.
it('leads no arrow through a step when the lanes grow for another one', () => {
  const canvas = openCanvas(DiagramType.PROCESS_DIAGRAM)
  addBox(canvas, [0, 612, 2197, 294], NodeType.HORIZONTAL_SWIM_POOL)
  const first = addBox(canvas, [31, 673, 120, 40])
  const second = addBox(canvas, [268, 688, 120, 40])
  const choice = addBox(canvas, [960, 660, 160, 80], NodeType.CONDITION)
  const next = addBox(canvas, [1197, 684, 120, 40])
  addBox(canvas, [1417, 656, 160, 80], NodeType.CONDITION)
  const below = addBox(canvas, [976, 817, 120, 40])
  const beside = addBox(canvas, [1430, 827, 120, 40])
  const join = joinsOn(canvas)
  join(first, RIGHT_MIDDLE, second, LEFT_MIDDLE)
  join(choice, RIGHT_MIDDLE, next, LEFT_MIDDLE).setMiddleDesc('yes')
  join(choice, BOTTOM_MIDDLE, below, TOP_MIDDLE).setMiddleDesc('no')
  const back = join(beside, LEFT_MIDDLE, choice, BOTTOM_MIDDLE)
  canvas.beautyDraw()
  // runsThrough looks at the boxes it is given. Here that is just the step to the right of the
  // decision, the one in whose reach the arrow goes up.
  expect(runsThrough(back, [next.borderPos()])).toBe(false)
})

// The steps below one another in the pool have middles between 215 and 228. Lining them up can
// cost one of the arrows its straight run, and that must not veto the whole column.
it('lines up the steps of a pool also where one of its arrows would be bent by that', () => {
  const { canvas } = drawChart(
    [
      ...[
        'start 219 133',
        'sit 219 251',
        'choose 215 349',
        'note 537 348',
        'there? 833 342',
        'offer 526 455',
      ],
      ...['cook 842 467', 'good? 836 582', 'happy? 216 573', 'pay 218 707', 'tip 224 806', 'leave 228 903'],
    ],
    [
      ...['start BOTTOM sit TOP', 'note RIGHT there? LEFT', 'there? BOTTOM cook TOP yes'],
      ...['there? LEFT offer RIGHT no', 'cook BOTTOM good? TOP', 'happy? BOTTOM pay TOP yes'],
      ...['pay BOTTOM tip TOP', 'tip BOTTOM leave TOP', 'sit BOTTOM choose TOP'],
    ],
    [69, 40, 930, 960],
  )
  // The pool is added first and the steps after it in the order of the list, so the last four are
  // the lower part of the left column, at 216, 218, 224 and 228.
  const column = canvas.data!.nodes.slice(-4)
  canvas.beautyDraw()
  expect(new Set(column.map((step) => step.centerPos().x)).size).toBe(1)
})

// The middles of the lane's steps switch between 508 and 546, and arrows run between the upper and
// the lower part. Neither value is to win: the steps go to the middle of the lane itself.
it('centres the steps of a lane that stand close to its middle, also past the arrows between them', () => {
  const { canvas } = drawChart(
    [
      ...['read 508 200', 'right? 546 310', 'pay 546 430', 'pack 508 660', 'send 546 770', 'end 508 870'],
      ...['check 861 310', 'there? 861 430', 'write 215 200'],
    ],
    [
      ...['write RIGHT read LEFT', 'read BOTTOM right? TOP', 'right? LEFT write BOTTOM no'],
      ...[
        'right? RIGHT check LEFT',
        'check BOTTOM there? TOP',
        'there? LEFT pay RIGHT',
        'pay TOP check LEFT',
      ],
      ...['pack BOTTOM send TOP', 'send BOTTOM end TOP'],
    ],
    [362, 20, 667, 1014],
  )
  // The containers are taken out first, so that the indexes count steps as they were listed; the
  // six belong to the first lane. All are measured against the holder of the first one, after
  // tidying, since the lane may have changed its width by then.
  const [first, ...others] = canvas.data!.nodes.filter(({ data }) => !data.isContainer).slice(0, 6)
  canvas.beautyDraw()
  const { left, right } = first.holder!.borderPos()
  // A precision of 0 accepts a difference below one half, because the middle of a lane needn't be
  // a whole number.
  for (const step of [first, ...others]) expect(step.centerPos().x).toBeCloseTo((left + right) / 2, 0)
})

// One step goes from above the first row to below the last, while the arrow that leads to it
// begins at the top of its decision. Another step stands exactly below that decision, on the
// straight way.
it('leads the arrow of a step that is moved below all others through none of them', () => {
  const { canvas, lines } = drawChart(
    [
      ...[
        'come 273 300',
        'drives? 478 300',
        'tow 478 150',
        'look 684 300',
        'agreed? 684 470',
        'mend 478 470',
      ],
      ...['try 273 470', 'wash 88 470', 'pay 88 620', 'charge 889 620', 'end 273 620'],
    ],
    [
      ...[
        'drives? TOP tow BOTTOM no',
        'come RIGHT drives? LEFT',
        'tow RIGHT look TOP',
        'drives? RIGHT look LEFT yes',
      ],
      ...['mend LEFT try RIGHT', 'try TOP mend TOP rattles', 'try LEFT wash RIGHT', 'pay RIGHT end LEFT'],
      'charge LEFT end RIGHT',
    ],
  )
  // The first two boxes are skipped: the second is the one the arrow starts from, which it has to
  // touch.
  const [, , tow, ...others] = canvas.data!.nodes
  // The sides are watched from before the move, and the returned function is called after it. That
  // order is needed for a comparison of the arrows before and after. The drawing isn't tidied
  // here; the check is about what a move by hand does.
  const settle = canvas.lineLineInstance!.watchSides(tow.id)
  tow.move({ x: 418, y: 710 })
  settle()
  expect(
    runsThrough(
      lines[0],
      others.map((step) => step.borderPos()),
    ),
  ).toBe(false)
})

// Two steps of the lane have their middles at 125 and 175, one on each side of the place they
// should share, and the step between them in the chain belongs to another lane. Neither can be the
// model for the other, and toEqual demands the exact middle.
it('brings the steps of a lane into one column in its middle, on whichever side of that they stand', () => {
  const canvas = openCanvas(DiagramType.PROCESS_DIAGRAM)
  addBox(canvas, [0, 0, 600, 500], NodeType.VERTICAL_SWIM_POOL)
  const [first, second, third] = [
    [65, 100],
    [390, 180],
    [115, 260],
  ].map(([x, y]) => addBox(canvas, [x, y, 120, 40]))
  const join = joinsOn(canvas)
  join(first, RIGHT_MIDDLE, second, TOP_MIDDLE)
  join(second, BOTTOM_MIDDLE, third, RIGHT_MIDDLE)
  canvas.beautyDraw()
  const { left, right } = first.holder!.borderPos()
  expect([first, third].map((step) => step.centerPos().x)).toEqual([(left + right) / 2, (left + right) / 2])
})

// Two segments make one bend, the least for an arrow that leaves sideways and enters from below.
// The last arrow was added later and passes close to it, but has other ways open. Making room must
// cost the arrow that can spare it.
it('leaves an arrow its single bend beside one that can go aside', () => {
  const canvas = openCanvas(DiagramType.PROCESS_DIAGRAM)
  const join = joinsOn(canvas)
  const [first, second, third] = [320, 500, 680].map((x) => addBox(canvas, [x, 105, 120, 40]))
  const choice = addBox(canvas, [480, 234, 160, 80], NodeType.CONDITION)
  join(first, RIGHT_MIDDLE, second, LEFT_MIDDLE)
  join(second, BOTTOM_MIDDLE, choice, TOP_MIDDLE)
  join(choice, RIGHT_MIDDLE, third, BOTTOM_MIDDLE)
  const back = join(choice, LEFT_MIDDLE, first, BOTTOM_MIDDLE, 'once more')
  const [from, to] = [710, 120].map((x) => addBox(canvas, [x, 254, 120, 40]))
  join(from, BOTTOM_MIDDLE, to, RIGHT_MIDDLE)
  canvas.beautyDraw()
  expect(back.drawnSegments().length).toBe(2)
})

// The way back leaves the decision at its bottom, turns right and goes up, across the branch that
// carries a long word. It has to pass between the corner of the decision and that word.
it('leaves a way back room between a decision and the word of the branch that it crosses', () => {
  const canvas = openCanvas(DiagramType.PROCESS_DIAGRAM)
  const join = joinsOn(canvas)
  const [first, between] = [270, 390].map((y) => addBox(canvas, [420, y, 120, 40]))
  const choice = addBox(canvas, [400, 510, 160, 80], NodeType.CONDITION)
  join(first, BOTTOM_MIDDLE, between, TOP_MIDDLE)
  join(between, BOTTOM_MIDDLE, choice, TOP_MIDDLE)
  join(choice, RIGHT_MIDDLE, addBox(canvas, [691, 530, 120, 40]), LEFT_MIDDLE, 'Not after a week')
  join(choice, LEFT_MIDDLE, addBox(canvas, [140, 410, 120, 40]), RIGHT_MIDDLE, 'Yes')
  const back = join(choice, BOTTOM_MIDDLE, first, RIGHT_MIDDLE)
  const { right } = choice.borderPos()
  // Checks the start before tidying: 400 + 80 is the middle of the bottom. From another corner the
  // segments would have other meanings and the index used below would point at the wrong one.
  expect(back.xStart).toBe(480)
  canvas.beautyDraw()
  // Down, right, up, left: the third segment is the one that goes up beside the decision. The
  // border of 560 was read before the tidying, so the arrow has to be at 575 or further right.
  expect(back.drawnSegments()[2].xStart).toBeGreaterThanOrEqual(right + 15)
})

// Both branches start at the bottom of the decision, one straight down to 840 and one across to
// 640. The way back to the row above needs a level part in the same strip between the rows. It
// must not push the second branch off to another corner.
it('leaves a decision two branches from one corner where a way back runs between the same rows', () => {
  const canvas = openCanvas(DiagramType.PROCESS_DIAGRAM)
  const join = joinsOn(canvas)
  const [request, check] = [200, 580].map((x) => addBox(canvas, [x, 180, 120, 40]))
  const [low, high] = [580, 780].map((x) => addBox(canvas, [x, 340, 120, 40]))
  const report = addBox(canvas, [580, 480, 120, 40])
  const [first, choice, again] = [
    [370, 160],
    [760, 160],
    [370, 460],
  ].map(([x, y]) => addBox(canvas, [x, y, 160, 80], NodeType.CONDITION))
  join(request, RIGHT_MIDDLE, first, LEFT_MIDDLE)
  join(first, RIGHT_MIDDLE, check, LEFT_MIDDLE)
  join(check, RIGHT_MIDDLE, choice, LEFT_MIDDLE)
  join(choice, BOTTOM_MIDDLE, high, TOP_MIDDLE, 'serious')
  const branch = join(choice, BOTTOM_MIDDLE, low, TOP_MIDDLE, 'harmless')
  join(low, BOTTOM_MIDDLE, report, TOP_MIDDLE)
  join(report, LEFT_MIDDLE, again, RIGHT_MIDDLE)
  join(again, TOP_MIDDLE, check, BOTTOM_MIDDLE, 'not passed, once more')
  canvas.beautyDraw()
  // The bottom of the decision is asked for after tidying, so the check holds wherever the
  // decision has gone.
  expect(branch.yStart).toBe(choice.borderPos().bottom)
})

// Three drawings that have no crossings as drawn, with arrows that take a longer way to avoid
// them. A shorter way across the others would look like a gain if length or bends alone were
// counted.
it.each([
  {
    steps: ['first 300 447', 'low? 480 420', 'high 480 200', 'next 670 447', 'last? 670 200'],
    arrows: ['low? TOP high BOTTOM', 'high RIGHT next LEFT', 'last? LEFT first TOP'],
  },
  {
    steps: [
      ...['result? 745 330', 'same? 570 500', 'urgent? 920 180', 'again 745 480'],
      ...['send 920 330', 'phone 745 150', 'file 920 500', 'end 920 620'],
    ],
    arrows: [
      ...['result? RIGHT send LEFT', 'result? BOTTOM again TOP', 'again LEFT same? RIGHT'],
      ...['same? BOTTOM send BOTTOM', 'send TOP urgent? BOTTOM', 'urgent? LEFT phone RIGHT'],
      ...['urgent? RIGHT file RIGHT', 'phone TOP file RIGHT', 'file BOTTOM end TOP'],
    ],
  },
  {
    steps: [
      ...['call 910 60', 'there? 900 190', 'ask 1110 210', 'wait 700 205', 'ready? 480 195', 'plan 280 212'],
      ...['mend 470 380', 'easy? 1120 390', 'drop 900 400', 'pay 1110 560', 'pack 690 560', 'send 480 575'],
      'end 290 560',
    ],
    arrows: [
      ...[
        'plan RIGHT ready? LEFT',
        'ready? BOTTOM mend TOP',
        'mend LEFT plan BOTTOM',
        'ready? RIGHT wait LEFT yes',
      ],
      ...[
        'wait RIGHT there? LEFT',
        'there? TOP call BOTTOM',
        'there? RIGHT ask LEFT yes',
        'ask BOTTOM easy? TOP',
      ],
      ...['easy? LEFT drop RIGHT', 'easy? BOTTOM pay TOP', 'pay LEFT pack RIGHT', 'pack LEFT send RIGHT'],
      ...['send LEFT end RIGHT', 'call RIGHT send BOTTOM'],
    ],
  },
])('leads no arrow across others that went around them: $arrows.0', ({ steps, arrows }) => {
  const { canvas, lines } = drawChart(steps, arrows)
  // A function, because the same lines have to be counted before and after. A crossing may be
  // counted from both of its arrows, which does no harm where the sum has to be 0.
  const crossings = () => lines.reduce((sum, line) => sum + crossingsOf(line), 0)
  // Without this, a drawing that had crossings from the start would fail below and put the blame
  // on the tidying.
  expect(crossings()).toBe(0)
  canvas.beautyDraw()
  expect(crossings()).toBe(0)
})

// A way back leads from the lower decision up to the first step, past two boxes on the left.
// Inside of them it would meet the arrows that lead out to these boxes; outside it meets the
// single arrow that comes down from the lower one.
it('leaves a way back outside of what it went around, also where it crosses an arrow there', () => {
  const { canvas, lines } = drawChart(
    [
      ...['ask 520 60', 'look 480 145', 'now? 515 250', 'later 215 240', 'fits? 485 380'],
      ...['refuse 240 370', 'agreed? 500 510', 'talk 770 525', 'end 510 630'],
    ],
    [
      ...['ask BOTTOM look TOP', 'look BOTTOM now? TOP', 'now? LEFT later RIGHT no', 'later TOP look LEFT'],
      ...['now? BOTTOM fits? TOP', 'fits? LEFT refuse RIGHT no', 'fits? BOTTOM agreed? TOP'],
      ...['agreed? RIGHT talk LEFT', 'talk TOP fits? RIGHT', 'agreed? LEFT ask LEFT no'],
      ...['agreed? BOTTOM end TOP', 'refuse BOTTOM end LEFT'],
    ],
  )
  canvas.beautyDraw()
  // The tenth arrow is the way back. The number is exact: its one crossing is the price of the
  // outer way, and more would mean that it had been pulled in.
  expect(crossingsOf(lines[9])).toBe(1)
})

// In each drawing, direct is the arrow that is looked at and parts the largest number of pieces it
// may have. Three are enough for down, across and down; going around the whole drawing would take
// more. Crossings are accepted in exchange here, unlike in the tests above.
it.each([
  {
    steps: [
      ...['sure? 130 170', 'ask 470 170', 'free? 650 170', 'book 830 170'],
      ...['end 130 290', 'wait 470 290', 'go 650 290'],
    ],
    arrows: [
      ...['sure? RIGHT ask LEFT', 'ask RIGHT free? LEFT', 'free? RIGHT book LEFT', 'free? BOTTOM go TOP no'],
      ...['sure? BOTTOM wait LEFT unclear', 'book BOTTOM end TOP', 'go LEFT end RIGHT'],
    ],
    direct: 'book BOTTOM end TOP',
    parts: 3,
  },
  {
    steps: ['new? 460 340', 'mend 480 140', 'right? 650 340', 'try 650 140'],
    arrows: [
      ...['new? RIGHT mend BOTTOM', 'mend RIGHT right? LEFT', 'right? TOP try BOTTOM', 'try LEFT mend RIGHT'],
    ],
    direct: 'mend RIGHT right? LEFT',
    parts: 4,
  },
  {
    steps: ['ask 300 140', 'talk 518 360', 'call 700 140', 'doubt 300 500', 'begin 110 140'],
    arrows: ['begin RIGHT ask LEFT', 'doubt TOP ask BOTTOM', 'ask RIGHT talk TOP', 'call LEFT ask RIGHT'],
    direct: 'ask RIGHT talk TOP',
    parts: 2,
  },
  {
    steps: [
      ...['luggage? 110 180', 'show 474 180', 'happy? 655 180', 'wish 858 180'],
      ...['sleep 110 335', 'find 271 335', 'offer 474 335', 'key 271 40'],
    ],
    arrows: [
      ...['luggage? BOTTOM show BOTTOM no', 'happy? BOTTOM offer RIGHT no', 'offer TOP show BOTTOM'],
      ...['find TOP key BOTTOM', 'wish BOTTOM sleep TOP'],
    ],
    direct: 'wish BOTTOM sleep TOP',
    parts: 3,
  },
])('leads no arrow around the whole drawing: $direct', ({ steps, arrows, direct, parts }) => {
  const { canvas, lines } = drawChart(steps, arrows)
  canvas.beautyDraw()
  // The arrow is found by its text, so direct has to repeat an entry of arrows letter for letter.
  // Otherwise indexOf gives -1 and there is no line to measure.
  expect(lines[arrows.indexOf(direct)].line.list.length).toBeLessThanOrEqual(parts)
})

// Three upright arrows stand between the start and the end of the new one, so it crosses them
// wherever its level part lies. Since no height avoids them, it should take the plain way of at
// most three parts. Nothing is tidied: the way is the one found while drawing.
it('leads a new arrow over a row without a hook where others cross the way below it', () => {
  const columns = [270, 474, 678]
  const { lines } = drawChart(
    [...columns.flatMap((x) => [`up${x} ${x} 180`, `down${x} ${x} 335`]), 'last 880 180', 'end 110 335'],
    [...columns.map((x) => `down${x} TOP up${x} BOTTOM`), 'last BOTTOM end TOP'],
  )
  expect(lines.at(-1)!.line.list.length).toBeLessThanOrEqual(3)
})

// The decision, the step to pay and the end are in line at 400. An arrow from a box at 355 enters
// the end from the left and could draw it aside; the column has to win.
it('leaves the end of a column below its decision, whatever leads there from beside it', () => {
  const { canvas } = drawChart(
    ['ask? 400 220', 'no 355 350', 'yes 700 350', 'pay 400 550', 'end 400 650'],
    [...['ask? LEFT no LEFT', 'ask? BOTTOM yes LEFT', 'no BOTTOM end LEFT', 'pay BOTTOM end TOP']],
  )
  canvas.beautyDraw()
  const [ask, , , pay, end] = canvas.data!.nodes.map((node) => node.centerPos().x)
  expect([pay, end]).toEqual([ask, ask])
})

// The lower row has gaps of 105 and 95. Evening them takes a shift of 5 for the middle box, from
// 525 to 520, and the outer ones stay below their partners at 300 and 740. A correction of that
// size must not make the upper row move.
it('leaves a row that is almost even as it is, whatever stands above it', () => {
  const { canvas } = drawChart(
    ['ask 100 160', 'see 300 160', 'try 740 160', 'mix 300 340', 'bake 525 340', 'eat 740 340'],
    [
      ...['ask RIGHT see LEFT', 'see BOTTOM mix TOP', 'mix RIGHT bake LEFT', 'bake RIGHT eat LEFT'],
      ...['eat TOP try BOTTOM', 'try LEFT see RIGHT'],
    ],
  )
  canvas.beautyDraw()
  expect(canvas.data!.nodes.map((node) => node.centerPos().x)).toEqual([100, 300, 740, 300, 520, 740])
})

// The second and third box cover each other by 60: one reaches from 360 to 480, the other from 420
// to 540. As no arrow joins them, nothing says which follows which, but they must be parted
// sideways, as the equal tops show, and not by sending one to another row.
it('parts two steps of a row that no arrow joins, and leaves them in that', () => {
  const { canvas } = drawChart(
    ['ask 200 200', 'see 420 200', 'covering 480 200', 'try 780 200'],
    ['ask RIGHT see LEFT', 'try LEFT covering RIGHT'],
  )
  canvas.beautyDraw()
  const [, see, covering] = canvas.data!.nodes.map((node) => node.borderPos())
  expect(covering.left).toBeGreaterThan(see.right)
  expect(covering.top).toBe(see.top)
})

// The same trouble with an arrow between the two: they overlap by 80, so the arrow has no length
// at all. Being clear of each other isn't enough here; a gap of 20 is the least that shows an
// arrow.
it('parts a step from the one before it that it was laid on in their row', () => {
  const { canvas } = drawChart(
    ['ask 200 200', 'see 450 200', 'try 490 200'],
    ['ask RIGHT see LEFT', 'see RIGHT try LEFT'],
  )
  canvas.beautyDraw()
  const [, see, next] = canvas.data!.nodes
  expect(next.data.style.x - see.borderPos().right).toBeGreaterThanOrEqual(20)
})

// Some of these branches leave on the side turned away from their target, such as one that goes
// right although its step stands on the left. That was chosen by hand, and the tidying may not
// trade it for a nearer corner.
it.each([
  {
    steps: [
      ...['report 200 110', 'call 500 110', 'photo 200 250', 'clear? 500 250'],
      ...['assess 500 380', 'pay 500 510', 'check 200 510'],
    ],
    arrows: [
      ...['report BOTTOM photo TOP', 'call BOTTOM clear? TOP', 'photo RIGHT clear? LEFT'],
      ...['assess BOTTOM pay TOP', 'pay LEFT check RIGHT', 'check TOP assess LEFT'],
    ],
    branches: ['clear? BOTTOM assess TOP clear', 'clear? RIGHT photo BOTTOM unclear,again'],
  },
  {
    steps: ['start 250 100', 'see 250 200', 'good? 250 330', 'next 520 200', 'buy 520 330'],
    arrows: ['see BOTTOM good? TOP', 'next LEFT see RIGHT', 'start BOTTOM see TOP'],
    branches: ['good? RIGHT next BOTTOM no', 'good? BOTTOM buy LEFT yes'],
  },
])('leaves branches on the corners that the hand chose: $branches', ({ steps, arrows, branches }) => {
  const { canvas, lines } = drawChart(steps, [...arrows, ...branches])
  canvas.beautyDraw()
  // The branches are put in after the other arrows, so they are the last two lines, in the order
  // of the list.
  const corners = lines.slice(-2).map(({ start }) => start.connector!.pos)
  // Reads the expected corner out of the text of the arrow: a decision ends with a question mark,
  // so its name is followed by the side that the arrow leaves by. Right is (100, 50) in percent,
  // and anything else is taken as the bottom, (50, 100).
  const chosen = branches.map((branch) =>
    branch.includes('? RIGHT') ? { x: 100, y: 50 } : { x: 50, y: 100 },
  )
  expect(corners).toEqual(chosen)
})

// The second box is 28 lower than the first. An arrow from further below goes up to the height of
// 136 and then right into the second box, which is 8 below the bottom of the first. That narrow
// passage must not count as an obstacle to levelling.
it('brings a step level with the next one where another arrow passes right below it on its way there', () => {
  const canvas = openCanvas(DiagramType.PROCESS_DIAGRAM)
  const join = joinsOn(canvas)
  const [start, form, again] = [
    [140, 88],
    [340, 116],
    [140, 380],
  ].map(([x, y]) => addBox(canvas, [x, y, 120, 40]))
  join(start, RIGHT_MIDDLE, form, LEFT_MIDDLE)
  join(again, TOP_MIDDLE, form, LEFT_MIDDLE)
  canvas.beautyDraw()
  expect(start.data.style.y).toBe(form.data.style.y)
})

// The arrow goes up from the first box to the last with another one exactly between them, so it
// has to bend.
it('leads an arrow straight once the step has gone that it was drawn around', () => {
  const canvas = openCanvas(DiagramType.PROCESS_DIAGRAM)
  const [first, between, last] = [400, 240, 80].map((y) => addBox(canvas, [340, y, 120, 40]))
  const line = joinsOn(canvas)(first, TOP_MIDDLE, last, BOTTOM_MIDDLE)
  // Shows that the bend is there before its reason is taken away.
  expect(isStraight(line)).toBe(false)
  canvas.removeNode(between.id)
  // Called with an empty list: no box has moved, yet the lines have to look again whether they
  // still need their bends.
  canvas.lineLineInstance!.bendAround([])
  expect(isStraight(line)).toBe(true)
})

// One arrow turns at (770, 230), the other at (745, 200). Putting the lowest box under the
// decision would bring both bends to x 770, and levelling the two boxes in between would bring
// them to one height. Both together would put the corners on one spot, where nobody could tell
// which arrow goes where.
it('brings no steps into line whose arrows would then turn on one spot', () => {
  const canvas = openCanvas(DiagramType.PROCESS_DIAGRAM)
  const join = joinsOn(canvas)
  const choice = addBox(canvas, [690, 60, 160, 80], NodeType.CONDITION)
  const [first, again, last] = [
    [420, 180],
    [880, 210],
    [685, 310],
  ].map(([x, y]) => addBox(canvas, [x, y, 120, 40]))
  join(choice, RIGHT_MIDDLE, again, TOP_MIDDLE)
  const back = join(again, LEFT_MIDDLE, choice, BOTTOM_MIDDLE)
  const on = join(last, TOP_MIDDLE, first, RIGHT_MIDDLE)
  canvas.beautyDraw()
  // Two segments each: both arrows keep their single bend, so the clash isn't avoided by adding
  // more of them.
  expect([back, on].map((line) => line.drawnSegments().length)).toEqual([2, 2])
})

// The decisions stand under two boxes of the upper row and are 40 wider than these. Where the
// boxes above have a gap of 93, the decisions have 53. Evening the upper row and keeping the
// columns takes room from the narrower gap below.
it('leaves the arrow between two steps room for more than its head', () => {
  const canvas = openCanvas(DiagramType.PROCESS_DIAGRAM)
  const row = [100, 272, 485, 696, 900].map((x) => addBox(canvas, [x, 90, 120, 40]))
  const [agree, borrow] = [252, 465].map((x) => addBox(canvas, [x, 336, 160, 80]))
  connect(canvas, row[0], row[1], agree, borrow, row[2], row[3], row[4])
  canvas.beautyDraw()
  expect(borrow.borderPos().left - agree.borderPos().right).toBeGreaterThanOrEqual(20)
})

describe('a sequence diagram', () => {
  const lifelineType = NodeType.SEQUENCE_OBJECT_LIFE_LINE
  const activationType = NodeType.SEQUENCE_ACTIVATION
  // Two lifelines with a bar on each. The lifelines start at 10 and at 40 so that levelling them
  // can be seen. A bar is 22 wide and set 11 left of the middle of its lifeline; the second one
  // starts lower than the first by the given amount.
  const open = (lower = 130) => {
    const canvas = openCanvas(DiagramType.SEQUENCE_DIAGRAM)
    const lifelines = [100, 400].map((x) => addBox(canvas, [x, x / 10, 120, 400], lifelineType))
    const [from, to] = lifelines.map((lifeline, index) =>
      addBox(canvas, [lifeline.centerPos().x - 11, 150 + index * lower, 22, 90], activationType),
    )
    return { canvas, lifelines, from, to: to as SequenceActivationNode }
  }

  // Here no tidying is called: a new message alone has to make the drawing right. The second bar
  // moves to the height of the message, beginning above it so that the arrow meets its side, and
  // the lifelines come level at 10.
  it.each([130, 75])('levels a new message to an activation %i lower, in the same undo step', (lower) => {
    const { canvas, lifelines, from, to } = open(lower)
    const changes = vi.fn()
    canvas.on(NodeEvent.PROCESS_DATA_UPDATE, changes)
    const line = canvas.addConnectLine(from.id, to.id)!.connectorLine!
    expect(line.yEnd).toBeCloseTo(line.yStart)
    expect(to.data.style.y).toBeLessThan(line.yEnd)
    expect(lifelines.map(({ data }) => data.style.y)).toEqual([10, 10])
    // The levelling is part of adding the message. A second event would make it an undo step of
    // its own and leave a slanted message after the first undo.
    expect(changes).toHaveBeenCalledOnce()
  })

  // The ends are put at the middle of the top or bottom of the bars, where a message can't begin
  // or end. It has to slide to the sides that face each other: the right one of the first bar and
  // the left one of the second.
  it.each([0, 100])('leads a message between the ends of activations (%i) from side to side', (y) => {
    const { canvas, from, to } = open()
    const at: ConnectorSpecification = [AnchorPositionType.CURSOR_CHOOSE, { x: 50, y }]
    const ends = { sourceConnector: at, targetConnector: at }
    const line = canvas.addConnectLine(from.id, to.id, ends)!.connectorLine!
    expect([line.xStart, line.xEnd]).toEqual([from.borderPos().right, to.borderPos().left])
    expect(line.yEnd).toBeCloseTo(line.yStart)
  })

  // The new lifelines are 120 wide and stand 100 apart, so they cover each other. The message
  // makes the canvas spread all four by 160, a width and a gap of 40. They are listed by place
  // here, not in the order in which they were added.
  it('gives room to lifelines that were put between others, behind the messages that pass them', () => {
    const { canvas, lifelines, from, to } = open()
    const later = [200, 300].map((x) => addBox(canvas, [x, 10, 120, 400], lifelineType))
    const passed = addBox(canvas, [249, 150, 22, 90], activationType)
    const line = canvas.addConnectLine(from.id, to.id)!
    const places = [lifelines[0], ...later, lifelines[1]].map(({ data }) => data.style.x)
    expect(places).toEqual([100, 260, 420, 580])
    // The bar of a lifeline that the message passes must not hide it, so the message lies at least
    // as high in the stack.
    expect(line.data.style.zIndex).toBeGreaterThanOrEqual(passed.data.style.zIndex!)
  })

  // The lifelines of a diagram may be given a common measure, but one that stands inside another
  // has its own. Its width of 60 must neither grow to 120 nor pull the others down.
  it('keeps the widths of a lifeline inside another one', () => {
    const { canvas, lifelines, from, to } = open()
    const inner = addBox(canvas, [120, 100, 60, 200], lifelineType)
    expect(inner.holder).toBe(lifelines[0])
    canvas.addConnectLine(from.id, to.id)
    canvas.beautyDraw()
    expect([...lifelines, inner].map((lifeline) => lifeline.width())).toEqual([120, 120, 60])
  })

  // Ends are kept in percent of a bar. If a bar gets 100 longer, an end at 50 percent would sink
  // by 50. Messages mark points in time, so the percent has to change and the height has to stay.
  it('keeps messages at their heights while activations get longer', () => {
    const { canvas, from, to } = open()
    const [question, answer] = [
      [from, to],
      [to, from],
    ].map(([source, target], index) => {
      const at = (side: number, y: number): ConnectorSpecification => [
        AnchorPositionType.CURSOR_CHOOSE,
        { x: side, y },
      ]
      // The question goes from the right side of the first bar to the left side of the second. For
      // the answer, with index 1, both numbers swap, so that it leaves on the left and arrives on
      // the right.
      const ends = { sourceConnector: at(100 - 100 * index, 50), targetConnector: at(100 * index, 50) }
      return canvas.addConnectLine(source.id, target.id, ends)!.connectorLine!
    })
    const heights = () => [question.yStart, answer.yStart].map(Math.round)
    const before = heights()
    expect(before[0]).toBeLessThan(before[1])
    to.resize({ height: to.data.style.height + 100 })
    // resize alone doesn't finish the step. The event is sent by hand here, as after an edit, so
    // that the drawing gets to react before the heights are read.
    canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
    expect(heights()).toEqual(before)
    canvas.beautyDraw()
    expect(heights()).toEqual(before)
    canvas.undo()
    expect(heights()).toEqual(before)
  })

  // The bars start at 150 and 170 and are 90 high. The question runs at about 195 and the answer
  // at about 224, almost level as drawn, with 29 between them.
  it('keeps an answer below its question, whichever side is moved', () => {
    const { canvas, from, to } = open(20)
    const at = (x: number, y: number): ConnectorSpecification => [AnchorPositionType.CURSOR_CHOOSE, { x, y }]
    const [question, answer] = [
      { source: from, target: to, sourceConnector: at(100, 50), targetConnector: at(0, 27) },
      { source: to, target: from, sourceConnector: at(0, 60), targetConnector: at(100, 82) },
    ].map(({ source, target, ...ends }) => canvas.addConnectLine(source.id, target.id, ends)!.connectorLine!)
    // Each move takes one side 60 down, more than the distance between the two messages, so one of
    // them would overtake the other if merely its own bar counted. The tidying after each move is
    // part of the loop, and the next move builds on its result.
    for (const node of [from, to, from]) {
      node.move({ offsetY: 60 })
      canvas.beautyDraw()
      expect(answer.yStart - question.yStart).toBeGreaterThan(19)
      for (const line of [question, answer]) expect(line.yEnd).toBeCloseTo(line.yStart)
    }
  })

  // The first lifeline is dragged from the left of the second to its right. The message then has
  // to leave on the left and arrive on the right, at the height it had before.
  it('leads messages from the sides that face each other, also after lifelines have changed places', () => {
    const { canvas, lifelines, from, to } = open()
    const line = canvas.addConnectLine(from.id, to.id)!.connectorLine!
    const height = line.yStart
    drag(lifelines[0], 700, lifelines[0].data.style.y)
    canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
    // Functions, so that the bars and the message are read again after the tidying. The second
    // check would otherwise compare old numbers.
    const ends = () => [line.xStart, line.xEnd, line.yStart, line.yEnd].map(Math.round)
    const expected = () => [from.borderPos().left, to.borderPos().right, height, height].map(Math.round)
    expect(ends()).toEqual(expected())
    canvas.beautyDraw()
    expect(ends()).toEqual(expected())
  })

  // The participant is added after the message and would lie over it by that order. Its line
  // crosses the way of the message, which has to stay visible.
  it('lays messages over the line of a participant that comes between them later', () => {
    const { canvas, from, to } = open()
    const message = canvas.addConnectLine(from.id, to.id)!
    const between = addBox(canvas, [260, 10, 120, 400], lifelineType)
    canvas.beautyDraw()
    expect(message.data.style.zIndex).toBeGreaterThanOrEqual(between.data.style.zIndex!)
  })

  // The bar is dropped 20 below the top of the lifeline, where its name stands. It still belongs
  // to that lifeline but has to slide down until it is clear of the name: more than 45 below the
  // top.
  it('puts an activation that is dropped onto a name below it', () => {
    const { canvas, lifelines } = open()
    const { x, y } = lifelines[0].data.style
    const bar = addBox(canvas, [x + 49, y + 20, 22, 90], activationType)
    expect(bar.holder).toBe(lifelines[0])
    expect(bar.data.style.y).toBeGreaterThan(y + 45)
  })

  // Both small boxes are dropped at the same place on the second bar. The one that is a bar itself
  // is taken by it, while the plain one goes through to the lifeline below.
  it('lets activations hold each other and nothing else', () => {
    const { canvas, lifelines, to } = open()
    const { x, y } = to.data.style
    const inner = addBox(canvas, [x, y + 10, 22, 50], activationType) as SequenceActivationNode
    const note = addBox(canvas, [x, y + 10, 15, 15])
    expect([inner.holder, note.holder]).toEqual([to, lifelines[1]])
    // A nested bar begins at the middle of the one that holds it, so that half of it sticks out
    // and both can be seen.
    expect(inner.data.style.x).toBe(to.centerPos().x)
    expect(inner.getRootActorNode()).toBe(lifelines[1])
    inner.resize({ height: 120 })
    // The inner bar starts 10 below the outer one. At 120 high it ends at 130, and the outer one
    // grows from 90 to 140 to leave another 10 at the bottom.
    expect(to.data.style.height).toBe(140)
  })
})

describe('a tree', () => {
  // The same tree in two directions: axis is the one along which siblings are spread, and size the
  // measure of a box on it. The root has two children with a single child each, and each of those
  // has three leaves, six in all.
  it.each([
    { type: NodeType.TREE_ROOT, axis: 'y', size: 'height' },
    { type: NodeType.TREE_ROOT_BOTTOM, axis: 'x', size: 'width' },
  ] as const)('spreads along $axis without overlaps, around its root', ({ type, axis, size }) => {
    const canvas = openCanvas(DiagramType.TREE)
    const root = addBox(canvas, [800, 700, 120, 80], type) as TreeNode
    const children = [0, 1].map(() => root.addChildNodeLast() as TreeNode)
    const leaves = children.flatMap((child) => {
      const only = child.addChildNodeLast() as TreeNode
      return [0, 1, 2].map(() => only.addChildNodeLast()!)
    })
    canvas.beautyDraw()
    expect(placeOf(root)).toEqual([800, 700])
    const ends = leaves.map(({ data: { style } }) => [style[axis], style[axis] + style[size]])
    // slice(1) shifts the index by one, so ends[index] is the leaf before. Each leaf has to begin
    // after that one ends, also where the two have different parents.
    for (const [index, [start]] of ends.slice(1).entries()) expect(start).toBeGreaterThan(ends[index][1])
    // The root stays and the leaves arrange themselves around it: its middle is halfway between
    // the start of the first leaf and the end of the sixth.
    expect(root.centerPos()[axis]).toBe((ends[0][0] + ends[5][1]) / 2)
  })

  // The last topic gets three children of its own and needs more height than the others. Even gaps
  // between the topics, as they came, can't remain then; the topic moves, and its middle child
  // stands level with it.
  it('spreads topics that came at even gaps around their own', () => {
    const canvas = openCanvas(DiagramType.MIND_DIAGRAM)
    const root = addBox(canvas, [100, 400, 120, 80], NodeType.TREE_ROOT) as TreeNode
    const topics = [0, 1, 2].map(() => root.addChildNodeLast() as TreeNode)
    const last = topics[2]
    const inner = [0, 1, 2].map(() => last.addChildNodeLast()!)
    const before = placeOf(last)
    canvas.beautyDraw()
    expect(placeOf(last)).not.toEqual(before)
    expect(inner[1].centerPos().y).toBe(last.centerPos().y)
  })

  // One of the two topics gets three children, so it has to move, and a small box lies on it and
  // on the root. The boxes aren't part of the tree. Their distance of 10 from their holders shows
  // that they went along.
  it('takes along the shapes that its topics carry', () => {
    const canvas = openCanvas(DiagramType.MIND_DIAGRAM)
    const root = addBox(canvas, [100, 400, 120, 80], NodeType.TREE_ROOT) as TreeNode
    const [topic] = [0, 1].map(() => root.addChildNodeLast() as TreeNode)
    for (let count = 0; count < 3; count++) topic.addChildNodeLast()
    const shapes = [root, topic].map((node) => {
      const { x, y } = node.data.style
      return addBox(canvas, [x + 10, y + 10, 20, 20])
    })
    // First makes sure that the boxes are held by the root and the topic; without that there would
    // be nothing to take along.
    expect(shapes.map(({ holder }) => holder)).toEqual([root, topic])
    canvas.beautyDraw()
    expect(shapes.map(({ data, holder }) => data.style.y - holder!.data.style.y)).toEqual([10, 10])
  })

  // The lower tree is added first. With six children each, the two need more than the 200 between
  // their roots. Which one gives way is decided by place and not by age, so the lower one goes
  // further down.
  it('moves below another one that it would cover', () => {
    const canvas = openCanvas(DiagramType.MIND_DIAGRAM)
    const [low, high] = [600, 400].map(
      (y) => addBox(canvas, [100, y, 120, 80], NodeType.TREE_ROOT) as TreeNode,
    )
    for (const root of [low, high]) for (let count = 0; count < 6; count++) root.addChildNodeLast()
    canvas.beautyDraw()
    expect(low.treeArea().top).toBeGreaterThan(high.treeArea().bottom)
  })
})

// The lists are 300 apart, without a line between them, and 6 apart in height. Containers take
// part in lining up like simple boxes.
it('lines up lists and other composites with each other', () => {
  const canvas = openCanvas(DiagramType.ARCHITECTURE_DIAGRAM)
  const lists = [100, 106].map((y, index) => {
    return addBox(canvas, [100 + 300 * index, y, 160, 200], NodeType.VERTICAL_LIST_CONTAINER)
  })
  canvas.beautyDraw()
  expect(lists.map(({ data }) => data.style.y)).toEqual([100, 100])
})

describe('tidying makes nothing worse', () => {
  // The single box above has its middle at 157 and the first of the row at 150, the row has even
  // gaps of 14, and the three boxes on the right share a left edge but not a middle. Each of these
  // is near to some other line, and following it would spoil one that is there.
  it.each([DiagramType.ARCHITECTURE_DIAGRAM, DiagramType.PLAIN_FREE_STYLE])(
    'leaves an even row and texts that begin in line as they are (%i)',
    (kind) => {
      const canvas = openCanvas(kind)
      const boxes = [
        addBox(canvas, [112, 200, 90, 30]),
        ...[0, 1, 2].map((i) => addBox(canvas, [100 + i * 114, 300, 100, 50])),
        ...[60, 110, 90].map((width, i) => addBox(canvas, [600, 100 + i * 60, width, 30])),
      ]
      const places = () => boxes.map(({ data: { style } }) => [style.x, style.y])
      const before = places()
      canvas.beautyDraw()
      expect(places()).toEqual(before)
    },
  )

  // The three devices have different heights and middles at about 120 and 125. Their names are 6
  // to 8 away, most below and one above, so a device that moves comes near to its own name. That
  // closeness must not block it.
  it('levels devices of different heights, although their names stand close to them', () => {
    const canvas = openCanvas(DiagramType.ARCHITECTURE_DIAGRAM)
    type Box = Parameters<typeof addBox>[1]
    const devices: Box[] = [
      [161, 89, 78, 63],
      [346, 97, 69, 56],
      [521, 91, 78, 59],
      [734, 22, 53, 76],
      [734, 162, 53, 76],
    ]
    const names: Box[] = [
      [163, 160, 74, 30],
      [357, 160, 46, 30],
      [523, 55, 74, 30],
      [721, 100, 78, 30],
      [725, 240, 74, 30],
    ]
    const [router, wall, hub, ...servers] = devices.map((box) => addBox(canvas, box))
    for (const name of names) addBox(canvas, name, NodeType.TEXT)
    const join = (from: FlowNode, to: FlowNode) =>
      canvas.addConnectLine(from.id, to.id, {
        line: { strategyType: SplitStrategyType.NO_SPLIT },
        sourceConnector: [AnchorPositionType.BORDER_RELATIVE, AnchorPosition.RIGHT_MIDDLE],
        targetConnector: [AnchorPositionType.BORDER_RELATIVE, AnchorPosition.LEFT_MIDDLE],
      })
    join(router, wall)
    join(wall, hub)
    for (const server of servers) join(hub, server)
    canvas.beautyDraw()
    const heights = [router, wall, hub].map((node) => node.centerPos().y)
    // Compared exactly with the first one: the middles have to be equal, also where they are
    // halves because a height is odd.
    expect(heights).toEqual(heights.map(() => heights[0]))
  })

  // The box above has its middle at 259, and the middle box of the row at 240. Pulling that one
  // under it would make gaps of 79 and 41 out of two of 60.
  it('leaves an even row that lines join to something almost above it', () => {
    const canvas = openCanvas(DiagramType.ARCHITECTURE_DIAGRAM)
    const above = addBox(canvas, [209, 60, 100, 50])
    const row = [0, 1, 2].map((i) => addBox(canvas, [90 + i * 120, 260, 60, 50]))
    const [left] = row
    for (const box of row) canvas.addConnectLine(above.id, box.id)
    canvas.beautyDraw()
    // Measured from the first box of the row, so the row may move as a whole, as long as its
    // distances of 120 stay.
    expect(row.map(({ data }) => data.style.x - left.data.style.x)).toEqual([0, 120, 240])
  })

  // The bar is 280 wide from 90, and two steps above it have their middles at 150 and 310. Their
  // arrows come down to the bar left and right of its middle.
  it.each([DiagramType.PROCESS_DIAGRAM, DiagramType.ACTIVITY_DIAGRAM])(
    'keeps arrows straight that end beside the middle of a bar (%i)',
    (kind) => {
      const canvas = openCanvas(kind)
      const steps = [100, 260].map((x) => addBox(canvas, [x, 100, 100, 40]))
      const bar = addBox(canvas, [90, 200, 280, 20], NodeType.ACTIVITY_SYNC_HORIZONTAL)
      const lines = steps.map((step) => {
        // The place on the bar right below the step, in percent: (150 - 90) / 280 is 21.4 percent
        // for the first and (310 - 90) / 280 is 78.6 for the second. Moving these ends to the
        // middle of the bar, as is done for single arrows, would bend both.
        const x = ((step.centerPos().x - 90) / 280) * 100
        return canvas.addConnectLine(step.id, bar.id, {
          sourceConnector: [AnchorPositionType.CURSOR_CHOOSE, { x: 50, y: 100 }],
          targetConnector: [AnchorPositionType.CURSOR_CHOOSE, { x, y: 0 }],
        })!.connectorLine!
      })
      expect(lines.map(isStraight)).toEqual([true, true])
      canvas.beautyDraw()
      expect(lines.map(isStraight)).toEqual([true, true])
    },
  )

  // The column leans to the right, and the box beside starts at 222. The third step is moved to 95
  // and ends at 215, just 7 away. At the x of the second step, 108, it would end at 228 and cover
  // its neighbour.
  it('pushes no step onto another', () => {
    const canvas = openCanvas()
    const column = [20, 120, 220, 320].map((y, index) => addBox(canvas, [100 + index * 8, y, 120, 40]))
    const beside = addBox(canvas, [222, 225, 120, 40])
    connect(canvas, ...column)
    column[2].move({ x: 95 })
    canvas.beautyDraw()
    const { left, right, top, bottom } = beside.borderPos()
    for (const node of column) {
      const box = node.borderPos()
      // Two boxes are clear of each other if at least one of the four sides is; touching is
      // allowed.
      expect(box.right <= left || box.left >= right || box.bottom <= top || box.top >= bottom).toBe(true)
    }
  })
})

// The boxes are 20 apart in height, each inside a container of its own. In these kinds of diagram
// the arrow counts for more than the place of a box in its container, so the line has to come out
// level.
it.each([DiagramType.ARCHITECTURE_DIAGRAM, DiagramType.PLAIN_FREE_STYLE, DiagramType.CLASS_DIAGRAM])(
  'levels a slanted line between two containers, or two boxes almost in line (%i)',
  (kind) => {
    const canvas = openCanvas(kind)
    for (const x of [50, 450]) addBox(canvas, [x, 50, 300, 300], NodeType.RECTANGLE_CONTAINER)
    const nodes = [150, 550].map((x, index) => addBox(canvas, [x, 150 + index * 20, 100, 60]))
    const line = canvas.addConnectLine(nodes[0].id, nodes[1].id)!.connectorLine!
    canvas.beautyDraw()
    expect(line.yStart).toBeCloseTo(line.yEnd)
  },
)

// The boxes are 100 high and the first stays at 100. With ends at 40 and 50 percent, the line
// leaves at 140: a class that keeps its ends goes to 140 - 50 = 90, while a step gets both ends at
// the middle and goes to 100. With 20 and 80, keeping the ends would put it at 40, too far, so the
// boxes are levelled. At 170 it is too low to have been meant as level and stays.
it.each(
  [DiagramType.PROCESS_DIAGRAM, DiagramType.CLASS_DIAGRAM].flatMap((kind) => [
    { kind, ends: [50, 50], from: 120, to: 100 },
    // Between steps the line comes to the middles, between classes it keeps its ends.
    { kind, ends: [40, 50], from: 120, to: kind === DiagramType.PROCESS_DIAGRAM ? 100 : 90 },
    { kind, ends: [20, 80], from: 120, to: 100 },
    { kind, ends: [50, 50], from: 170, to: 170 },
  ]),
)(
  'brings two joined boxes that stand almost level from $from to $to, with line ends at $ends % ($kind)',
  ({ kind, ends, from, to }) => {
    const canvas = openCanvas(kind)
    const nodes = [100, 400].map((x, index) => addBox(canvas, [x, index ? from : 100, 160, 100]))
    const [sourceConnector, targetConnector] = ends.map((at, index): ConnectorSpecification => [
      AnchorPositionType.CURSOR_CHOOSE,
      { x: 100 - index * 100, y: at },
    ])
    canvas.addConnectLine(nodes[0].id, nodes[1].id, { sourceConnector, targetConnector })
    // The second round has to find nothing more to do, which would fail if the changed ends led to
    // another correction.
    for (let times = 0; times < 2; times++) {
      canvas.beautyDraw()
      expect(nodes.map(placeOf)).toEqual([100, 400].map((x, index) => [x, index ? to : 100]))
    }
  },
)

// The two rows are tight as drawn: 17 between the first two steps and 38 between the last two.
// Lining up the columns pushes boxes sideways within their rows, and the last gap must not be what
// pays for it.
it('leaves room for the arrows between the steps of two rows', () => {
  const canvas = openCanvas()
  const [start, step, decision, next, above, end] = [
    addBox(canvas, [244, 176, 120, 40]),
    addBox(canvas, [381, 187, 120, 40]),
    addBox(canvas, [365, 295, 160, 80]),
    addBox(canvas, [570, 319, 120, 40]),
    addBox(canvas, [559, 186, 120, 40]),
    addBox(canvas, [728, 312, 120, 40]),
  ]
  connect(canvas, start, step, decision, next, above)
  connect(canvas, next, end)
  canvas.beautyDraw()
  expect(end.borderPos().left - next.borderPos().right).toBeGreaterThan(15)
})

// The middles of the decisions are at 249 and 261, and the branch to the right is at 244. The
// steps below them differ by 11 as well. The second decision is tied to its own branch and its own
// column, and still all three have to come to the height of the first.
it('levels two decisions whose own branches stand level already', () => {
  const canvas = openCanvas()
  const [start, step, first, second, side, below, last, end] = [
    addBox(canvas, [152, 47, 120, 40]),
    addBox(canvas, [139, 120, 120, 40]),
    addBox(canvas, [128, 209, 160, 80]),
    addBox(canvas, [338, 221, 160, 80]),
    addBox(canvas, [569, 224, 120, 40]),
    addBox(canvas, [362, 344, 120, 40]),
    addBox(canvas, [130, 355, 120, 40]),
    addBox(canvas, [356, 461, 120, 40]),
  ]
  connect(canvas, start, step, first, second, side)
  connect(canvas, second, below, end)
  connect(canvas, first, last)
  canvas.beautyDraw()
  expect([second, side].map((node) => node.centerPos().y)).toEqual(
    [first, first].map((node) => node.centerPos().y),
  )
})

// A class is 200 high, so in the first case the relation begins at 210 and ends at 290. Levelling
// the classes by 20 isn't enough for a level relation; its ends have to move along the sides too.
// In the third case the classes are level already and just the ends differ, by 12.
it.each([
  // How much lower the second class stands, and where its relation begins and ends.
  [20, 30, 60],
  [30, 50, 50],
  [0, 30, 36],
])('lines up classes %i out of line, and makes their relation level', (lower, from, to) => {
  const canvas = openCanvas(DiagramType.CLASS_DIAGRAM)
  const [first, second] = [0, lower].map((y, i) =>
    addBox(canvas, [100 + 450 * i, 150 + y, 290, 200], NodeType.CLASS_NODE),
  )
  const line = canvas.addConnectLine(first.id, second.id, {
    line: { strategyType: SplitStrategyType.NO_SPLIT },
    sourceConnector: [AnchorPositionType.CURSOR_CHOOSE, { x: 100, y: from }],
    targetConnector: [AnchorPositionType.CURSOR_CHOOSE, { x: 0, y: to }],
  })!.connectorLine!
  canvas.beautyDraw()
  expect(second.data.style.y).toBe(first.data.style.y)
  expect(line.yEnd).toBeCloseTo(line.yStart)
})

// The three relations end at one place, the middle of the bottom of the upper class. They read as
// one group that fans out. Spreading the ends along the side, to keep them apart, would lose that.
it('leaves the relations of a class to those below it together', () => {
  const canvas = openCanvas(DiagramType.CLASS_DIAGRAM)
  const above = addBox(canvas, [373, 11, 200, 200], NodeType.CLASS_NODE)
  const ends = [24, 373, 707].map((x) => {
    const below = addBox(canvas, [x, 297, 290, 200], NodeType.CLASS_NODE)
    return canvas.addConnectLine(below.id, above.id, {
      line: { strategyType: SplitStrategyType.NO_SPLIT },
      sourceConnector: [AnchorPositionType.BORDER_RELATIVE, AnchorPosition.TOP_MIDDLE],
      targetConnector: [AnchorPositionType.BORDER_RELATIVE, AnchorPosition.BOTTOM_MIDDLE],
    })!.connectorLine!
  })
  canvas.beautyDraw()
  expect(new Set(ends.map(({ xEnd }) => xEnd)).size).toBe(1)
})

// The steps have their middles at 131 and 143, near to the top of the pool at 60, and stand in
// neighbouring lanes. The lanes may need more room at the head, and if they shifted their steps by
// different amounts the first arrow would bend.
it('levels the first steps of two lanes also where these have to grow at their heads', () => {
  const { lines } = drawAndTidy(
    ['ask 388 131', 'order 673 143', 'send 385 255', 'file 385 663'],
    ['ask RIGHT order LEFT', 'order BOTTOM send RIGHT'],
    [250, 60, 551, 1170],
  )
  expect(isStraight(lines[0])).toBe(true)
})

// The decisions are 7 apart in height, with just 16 between their facing corners. The branch to
// the lower right has to get past there, which makes that narrow place look blocked, but that is
// no reason to leave them crooked.
it('levels a decision with the next one though another branch leaves by the corner between them', () => {
  const { canvas } = drawAndTidy(
    ['call 300 429', 'ill? 300 229', 'bad? 476 222', 'rest 490 507'],
    ['call TOP ill? BOTTOM', 'ill? RIGHT bad? LEFT yes', 'ill? BOTTOM rest TOP no'],
  )
  const [, first, second] = canvas.data!.nodes
  expect(second.centerPos().y).toBe(first.centerPos().y)
})

// The bottom of the decision is at 612 and the top of the next one at 613, so the arrow between
// them has no room for a level part. Making that room by moving rows apart could go on through the
// whole drawing. The steps span 527 in height as drawn, and it may not get to 600.
it('spreads no rows for an arrow that has no room below its decision', () => {
  const { canvas } = drawAndTidy(
    [
      ...['list 665 344', 'pick 382 559', 'there? 682 572', 'whole? 399 653', 'mend 662 668'],
      ...['pack 651 763', 'send 656 871'],
    ],
    [
      ...['pick RIGHT there? LEFT', 'there? BOTTOM whole? TOP yes', 'there? RIGHT list RIGHT'],
      ...['whole? RIGHT mend LEFT', 'whole? BOTTOM pack TOP', 'pack BOTTOM send TOP'],
    ],
  )
  const places = canvas.data!.nodes.map((node) => node.centerPos().y)
  expect(Math.max(...places) - Math.min(...places)).toBeLessThan(600)
})

// In the row the new box is 120 wide in a gap of 110, in the column it is as high as the gap of
// 40. The three rounds add no further arrow, one from the new step, or one to it, since room is
// needed whether or not the step is joined already.
it.each([
  ['a row', [200, 150, 430, 150, 317, 152], 'first RIGHT last LEFT', 'x'],
  ['a column', [300, 100, 300, 180, 304, 143], 'first BOTTOM last TOP', 'y'],
] as const)('makes room for a step that was put into a narrow gap of %s', (_, places, arrow, along) => {
  const [a, b, c, d, e, f] = places
  for (const more of [[], ['new RIGHT last RIGHT'], ['first RIGHT new RIGHT']]) {
    const steps = [`first ${a} ${b}`, `last ${c} ${d}`, `new ${e} ${f}`]
    const { canvas } = drawAndTidy(steps, [arrow, ...more])
    const [first, last, inserted] = canvas.data!.nodes.map((node) => node.centerPos()[along])
    const size = along === 'x' ? 120 : 40
    // The smaller of the two distances has to pass, so the room must be on both sides: more than
    // 15 between the boxes, with 120 or 40 taken off for their size.
    expect(Math.min(inserted - first, last - inserted)).toBeGreaterThan(size + 15)
  }
})

// Sixteen arrows run between two lanes, several in the same strip between the columns. Each takes
// its place for the upright part, and straightening one must not push another into a different
// form.
it('leaves arrows between two lanes the places of their bends', () => {
  const { lines } = drawAndTidy(
    [
      ...['1 386 140', '2? 386 260', '3 386 380', '4 386 480', '5 386 580', '6 386 680', '7 386 780'],
      ...['8 386 880', '9 661 140', '10? 661 260', '11 661 380', '12 661 480', '13? 661 600', '14 661 720'],
      '15 661 820',
    ],
    [
      ...['1 BOTTOM 2? TOP', '2? BOTTOM 3 TOP 有', '3 RIGHT 9 LEFT', '9 BOTTOM 10? TOP'],
      ...['10? LEFT 4 RIGHT 不清楚', '4 TOP 3 BOTTOM', '10? BOTTOM 11 TOP 清楚', '11 LEFT 5 TOP'],
      ...['5 RIGHT 12 LEFT', '12 BOTTOM 13? TOP', '13? BOTTOM 14 TOP 完好', '13? RIGHT 15 RIGHT 有损坏'],
      ...['15 TOP 14 BOTTOM', '14 LEFT 6 RIGHT', '6 BOTTOM 7 TOP', '2? LEFT 8 LEFT 没有'],
    ],
    [250, 30, 551, 1000],
  )
  // The fifth arrow goes from side to side in three parts; the eighth enters from above and needs
  // four. The numbers are exact: fewer would run over something, more would be a detour.
  expect([lines[4], lines[7]].map(({ line }) => line.list.length)).toEqual([3, 4])
})

// The way back starts and ends on the right, where arrows lead out to two more columns at the
// height of the decision. The last box there ends at 1054, and just a way further right than that
// crosses nothing. The longer way is wanted.
it('leads an arrow outside of all that it would cross', () => {
  const { lines } = drawAndTidy(
    [
      ...['build 523 149', 'risk? 523 268', 'note 523 388', 'watch 523 508', 'audit 763 268'],
      ...['find 763 388', 'test 273 149', 'end 273 508', 'stop 994 268'],
    ],
    [
      ...['build BOTTOM risk? TOP', 'risk? BOTTOM note TOP no', 'note BOTTOM watch TOP'],
      ...['risk? RIGHT audit LEFT yes', 'audit BOTTOM find TOP', 'find LEFT note RIGHT'],
      ...['watch RIGHT build RIGHT many', 'test RIGHT build LEFT', 'watch LEFT end RIGHT none'],
      'audit RIGHT stop LEFT critical',
    ],
  )
  // The seventh arrow is the one back to the first step.
  expect(crossingsOf(lines[6])).toBe(0)
})

// The left corner of the decision has an arrow coming in and the bottom one an arrow going out,
// while the target lies to the lower left. Sharing a corner would mix the arrows, and a far corner
// would lead across others.
it('leads a new arrow out of the border of a decision whose near corners are taken', () => {
  const { canvas } = drawChart(
    ['order 200 200', 'paid? 600 200', 'send 600 320', 'remind 200 320'],
    ['order RIGHT paid? LEFT', 'paid? BOTTOM send TOP'],
  )
  const [, from, , to] = canvas.data!.nodes
  // No start is given, so the side is free to be chosen; a side named by the hand would be kept.
  // The two calls after it are the same that joinsOn makes for a new arrow.
  const line = canvas.addConnectLine(from.id, to.id, {
    targetConnector: [AnchorPositionType.BORDER_RELATIVE, RIGHT_MIDDLE],
  })!.connectorLine!
  takeBestSides(line)
  settleNew(line)
  // The decision reaches from 160 to 240, so a start at 220 is halfway between the height of its
  // left corner and its bottom, on the slope between the two taken corners.
  expect([crossingsOf(line), line.start.y]).toEqual([0, 220])
})

// An arrow comes to the left corner at 520, and a new one is drawn from the free bottom corner to
// a step on the left. The left corner would suit the new arrow better, but it may not drive the
// other one out.
it('leaves an arrow the corner that it comes to while another one is drawn from the free one', () => {
  const { canvas, lines } = drawChart(
    ['file 400 160', 'good? 600 360', 'sell 600 160', 'keep 800 360', 'mend 300 360'],
    ['good? TOP sell BOTTOM', 'good? RIGHT keep LEFT', 'file RIGHT good? LEFT'],
  )
  const [, from, , , to] = canvas.data!.nodes
  const layer = canvas.lineLineInstance!
  // The arrow is made by hand here and handed to the layer as the one being drawn, to go through
  // the same steps as a drag with the pointer: it starts with a source alone and gets its target
  // when it is let go.
  layer.drawingLine = new SvgConnectorLine(layer, {
    line: { strategyType: SplitStrategyType.BROKEN_STRAIT_LINE },
    sourceId: from.id,
    sourceConnector: [AnchorPositionType.BORDER_RELATIVE, BOTTOM_MIDDLE],
  })
  const line = layer.drawingLine
  layer.connectDrawLineToTarget(to.id, line, [AnchorPositionType.BORDER_RELATIVE, RIGHT_MIDDLE])
  expect([lines[2].end.x, line.start.y]).toEqual([520, 400])
})

// The boxes cover each other by 45 in width and 10 in height, and each would be drawn to the
// middle of its lane. If both belong to the same one, that would lay them on one height, one upon
// the other.
it('lays no step of a lane onto another one for the sake of its middle', () => {
  const canvas = openCanvas(DiagramType.PROCESS_DIAGRAM)
  addBox(canvas, [100, 100, 1000, 520], NodeType.HORIZONTAL_SWIM_POOL)
  const [pay, sign] = [
    [440, 210],
    [515, 180],
  ].map(([x, y]) => addBox(canvas, [x, y, 120, 40]))
  joinsOn(canvas)(pay, RIGHT_MIDDLE, sign, TOP_MIDDLE)
  canvas.beautyDraw()
  // Both are 40 high, so more than 50 between their tops leaves a gap of over 10.
  expect(Math.abs(pay.data.style.y - sign.data.style.y)).toBeGreaterThan(50)
})

// Two arrows run down the left side of the pool, and one of them carries a word. Where both run
// side by side the word has no room. The test looks at the width of the pool: had the word stayed
// there, the pool would have had to grow to hold it.
it('slides a word along its arrow to where no other one runs beside it', () => {
  const { canvas } = drawAndTidy(
    [
      ...['send 212 205', 'check 215 310', 'good? 206 755', 'end 510 1110', 'take 540 205'],
      ...['read 510 310', 'ask 530 755'],
    ],
    [
      ...['send RIGHT take LEFT', 'read LEFT check RIGHT', 'ask LEFT good? RIGHT'],
      ...['good? LEFT send LEFT 重新申请', 'check LEFT end LEFT'],
    ],
    [38, 24, 650, 1166],
  )
  // The pool is the first node, as drawChart adds it before the steps.
  expect(canvas.data!.nodes[0].width()).toBe(650)
})

// Two arrows go along below the same boxes: the short way back between neighbours and a long one
// around both. The long one has to go further out; if the inner one gave way instead, it would be
// pressed against the decision.
it('leaves a way back its distance to a decision where another arrow goes around both', () => {
  const canvas = openCanvas(DiagramType.PROCESS_DIAGRAM)
  addBox(canvas, [26, 30, 994, 610], NodeType.HORIZONTAL_SWIM_POOL)
  const [write, ask, end] = [
    [110, 460],
    [410, 460],
    [770, 160],
  ].map(([x, y]) => addBox(canvas, [x, y, 120, 40]))
  const decide = addBox(canvas, [580, 445, 160, 80], NodeType.CONDITION)
  const join = joinsOn(canvas)
  join(ask, RIGHT_MIDDLE, decide, LEFT_MIDDLE)
  const back = join(decide, BOTTOM_MIDDLE, ask, BOTTOM_MIDDLE, 'repeat')
  join(write, BOTTOM_MIDDLE, end, BOTTOM_MIDDLE, 'gave up')
  canvas.beautyDraw()
  // The lowest point of the way back is measured from the bottom of the decision, which reaches
  // further down than the step beside it.
  expect(back.canvasBounds().bottom - decide.borderPos().bottom).toBeGreaterThan(15)
})

// The decision and the step cover each other by 16 in width and 27 in height. The shorter way out
// is sideways, but the step hangs straight below another one at 742, and moving aside would bend
// that arrow.
it('moves a step off another one along its own column', () => {
  const { canvas, lines } = drawAndTidy(
    ['ask 542 303', 'good? 618 419', 'mend 742 452', 'sell 742 303', 'pack 542 601'],
    ['ask BOTTOM good? TOP', 'ask RIGHT sell LEFT', 'sell BOTTOM mend TOP', 'good? BOTTOM pack TOP'],
  )
  const [, good, mend] = canvas.data!.nodes.map((node) => node.borderPos())
  expect(mend.left >= good.right || mend.top >= good.bottom).toBe(true)
  // The third arrow is the one in that column. Together with the check above, it leaves downwards
  // as the direction of the move.
  expect(isStraight(lines[2])).toBe(true)
})

// The pool ends at 322, and that border goes through two boxes whose middles are at 329 and 332.
// By their middles they would be outside. They form a row of their own and have to be taken in
// together, without losing it.
it('takes all steps that the last border of a pool cuts into its lane, in their row', () => {
  const canvas = openCanvas(DiagramType.PROCESS_DIAGRAM)
  const pool = addBox(canvas, [46, 22, 660, 300], NodeType.HORIZONTAL_SWIM_POOL)
  const [ask, pay] = [120, 320].map((x) => addBox(canvas, [x, 210, 120, 40]))
  const decide = addBox(canvas, [300, 289, 160, 80], NodeType.CONDITION)
  const mend = addBox(canvas, [520, 312, 120, 40])
  const join = joinsOn(canvas)
  join(pay, BOTTOM_MIDDLE, decide, TOP_MIDDLE)
  // The middles of the two differ by 3, so this arrow isn't straight as the boxes were placed; the
  // last check asks for that too.
  const line = join(decide, RIGHT_MIDDLE, mend, LEFT_MIDDLE, 'no')
  join(mend, BOTTOM_MIDDLE, ask, BOTTOM_MIDDLE)
  canvas.beautyDraw()
  expect([decide, mend].map((step) => step.isChildOf(pool))).toEqual([true, true])
  expect(isStraight(line)).toBe(true)
})

// An arrow comes to the left corner of the decision, so the branch drawn to the left can't leave
// there. The bottom corner is wanted by both branches. The one that leads down gets it, at (500,
// 240), and the other has to start elsewhere.
it('parts two branches of a decision that its one free corner would have to share', () => {
  const { lines } = drawChart(
    ['pay 200 200', 'there? 500 200', 'order 200 290', 'mend 500 323'],
    ['pay RIGHT there? LEFT', 'there? LEFT order RIGHT no', 'there? BOTTOM mend TOP yes'],
  )
  const [, no, yes] = lines
  expect([yes.start.x, yes.start.y]).toEqual([500, 240])
  // The real distance of the two starts, whatever the direction. Over 15 keeps them apart as two
  // arrows.
  expect(Math.hypot(no.start.x - yes.start.x, no.start.y - yes.start.y)).toBeGreaterThan(15)
})

// Two ways back run on the left, a short one and a long one around the same boxes. The outer has
// to be the long one, whichever was drawn first: the later arrow may have to move the earlier one
// out of its way.
it.each([
  ['the short way first', ['get LEFT order LEFT', 'runs? LEFT look LEFT']],
  ['the long way first', ['runs? LEFT look LEFT', 'get LEFT order LEFT']],
  ['from below', ['runs? LEFT look LEFT', 'get BOTTOM order LEFT']],
])('leads one way back around another, as drawn: %s', (_, back) => {
  const steps = [
    'look 547 239',
    'there? 547 360',
    'order 283 360',
    'get 283 470',
    'repair 547 470',
    'runs? 547 595',
  ]
  const { lines } = drawChart(steps, [
    ...['there? LEFT order RIGHT no', 'order BOTTOM get TOP', 'get RIGHT repair LEFT'],
    ...back,
  ])
  // One number for each of the five arrows, so that a failure shows which of them cross.
  expect(lines.map(crossingsOf)).toEqual([0, 0, 0, 0, 0])
  // The ways back are put last in each case, and both have to end at the middle of the left side,
  // (0, 50) in percent. Avoiding a crossing by entering elsewhere doesn't count.
  expect(lines.slice(-2).map(({ end }) => end.connector!.pos)).toEqual([
    { x: 0, y: 50 },
    { x: 0, y: 50 },
  ])
})

// The target is level with the start and a third step stands exactly between them. The arrow has
// to go around that, and leaves downwards as drawn. The right side would be nearer but has an
// arrow coming in.
it('leaves a new arrow around another step on the side of its own that the hand chose', () => {
  const { lines } = drawChart(
    ['between 396 319', 'from 145 319', 'to 647 319'],
    ['between LEFT from RIGHT', 'from BOTTOM to LEFT'],
  )
  expect(lines[1].start.connector!.pos).toEqual({ x: 50, y: 100 })
})

// Both steps have their right side 60 from the border of the pool, and the arrow leaves and enters
// on that side. Its upright part has to lie in this strip, at least 10 inside of the border.
it('leads an arrow from lane to lane within the border of their pool', () => {
  const canvas = openCanvas(DiagramType.PROCESS_DIAGRAM)
  const pool = addBox(canvas, [14, 21, 1016, 424], NodeType.HORIZONTAL_SWIM_POOL) as CompositeSwimPoolNode
  // Runs the first entry of the pool's own items twice to add to it, so that the two steps stand
  // in different lanes. It has to come before the steps are placed.
  for (const { add } of [1, 2].map(() => kindOf(pool.data.type).items![0])) add(pool)
  const [upper, lower] = [106, 736].map((y) => addBox(canvas, [850, y, 120, 40]))
  const line = joinsOn(canvas)(lower, RIGHT_MIDDLE, upper, RIGHT_MIDDLE)
  expect(line.canvasBounds().right).toBeLessThan(pool.borderPos().right - 10)
})

// The last arrow comes from a step level with the decision, where the right corner would be the
// natural one. It was led to the bottom because the branch upwards leaves on the right. That
// branch must then stay where it is, or both would change places for nothing.
it('leaves a branch its corner where a new arrow was led to another one of the decision', () => {
  const { lines } = drawChart(
    ['good? 562 527', 'print 562 385', 'add 763 171', 'ask 763 527'],
    ['good? TOP print BOTTOM yes', 'good? RIGHT add LEFT no', 'ask LEFT good? BOTTOM'],
  )
  expect([lines[1].start, lines[2].end].map(({ connector }) => connector!.pos)).toEqual([
    { x: 100, y: 50 },
    { x: 50, y: 100 },
  ])
})

// One arrow arrives at the right side of a step and another leaves there. On one spot the two
// would read as a single arrow that runs through. The second one is therefore moved to another
// side of its own step.
it('lets no arrow leave with one and arrive with another', () => {
  const { lines } = drawChart(
    ['bus 521 318', 'cycle 860 318', 'arrive 521 203', 'phone 860 203'],
    ['bus TOP arrive BOTTOM', 'cycle TOP arrive RIGHT', 'arrive RIGHT phone LEFT', 'cycle TOP phone BOTTOM'],
  )
  // The arrow was drawn from the top, (50, 0), and now starts on the left, (0, 50). The fourth
  // arrow keeps the top for its straight way up.
  expect(lines[1].start.connector!.pos).toEqual({ x: 0, y: 50 })
  expect(lines.map(crossingsOf)).toEqual([0, 0, 0, 0])
})

// In the right column the first two steps are 279 apart, because the left column has one more step
// in between. The other distances are 139, 140, 140 and 120. Sharing out the wide gap would
// stretch the lower part and pull the rows of both columns apart.
it('leaves a gap of a column wide where another column has a step beside it', () => {
  const { canvas } = drawAndTidy(
    [
      ...['order 298 101', 'pack 539 101', 'plan 298 240', 'bake 298 380'],
      ...['taste 539 380', 'write 539 520', 'deliver 539 640'],
    ],
    [
      ...['order RIGHT pack LEFT', 'order BOTTOM plan TOP', 'plan BOTTOM bake TOP', 'bake RIGHT taste LEFT'],
      ...['pack BOTTOM taste TOP', 'taste BOTTOM write TOP', 'write BOTTOM deliver TOP'],
    ],
  )
  const [order, , plan, bake, taste, write, deliver] = canvas.data!.nodes.map(({ data }) => data.style.y)
  // The wide gap is left out on purpose. The boxes are all 40 high, so distances of tops compare
  // as gaps do.
  const gaps = [plan - order, bake - plan, write - taste, deliver - write]
  expect(Math.max(...gaps) - Math.min(...gaps)).toBeLessThan(20)
})

// The lower step starts at 424 and the pool ends at 430, so merely 6 of its 40 are inside. The
// arrow ties it to a step that is well within.
it('takes a step that the border of a pool cuts into that, and in front of it', () => {
  const canvas = openCanvas(DiagramType.PROCESS_DIAGRAM)
  const [look, take] = [323, 424].map((y) => addBox(canvas, [192, y, 120, 40]))
  joinsOn(canvas)(look, BOTTOM_MIDDLE, take, TOP_MIDDLE)
  // The pool is added after the steps and then brought to the front, so it lies over them. Taking
  // the step in is not enough: it would be held by the pool and hidden behind it.
  const pool = addBox(canvas, [149, 30, 300, 400], NodeType.VERTICAL_SWIM_POOL)
  canvas.topLayer(pool.id)
  canvas.beautyDraw()
  expect(take.isChildOf(pool)).toBe(true)
  // The heights in the stack are asked from the canvas by id, after the tidying, for both.
  expect(canvas.getNodezIndex(take.id).zIndex).toBeGreaterThan(canvas.getNodezIndex(pool.id).zIndex)
})

// The middles are 261, 248 and 266. An arrow between boxes that overlap in width can run straight
// if one of its ends leaves the middle of its side, but an arrow at a decision has to keep the
// corner. So the ends on the plain steps give way, and the arrow from the decision comes down at
// 248.
it('leads new arrows straight between steps that stand almost in line, from the corner of a decision', () => {
  const { canvas, lines } = drawChart(
    ['fold 261 100', 'clean? 248 220', 'dry 266 350', 'aside 500 290'],
    ['fold BOTTOM clean? TOP', 'clean? BOTTOM dry TOP yes', 'aside BOTTOM dry TOP'],
  )
  const [down, yes, joining] = lines
  expect([down, yes].every(isStraight)).toBe(true)
  expect(yes.start.connector!.pos).toEqual({ x: 50, y: 100 })
  // The arrow from the side joins the other where that one really ends, not at the middle of the
  // top, so that there is one arrowhead and not two close together.
  expect(joining.end.x).toBe(yes.end.x)
  canvas.beautyDraw()
  // Once the boxes are in line nothing speaks against the middle, and both ends go back to it
  // together.
  expect([yes, joining].map(({ end }) => end.connector!.pos.x)).toEqual([50, 50])
})

// Two plain steps that are 20 apart in height share the range from 163 to 183. The arrow runs
// through the middle of it, at 173, which takes both ends off their middles by 10. Running at
// either middle would bring it to the corner of the other box.
it('starts no arrow from the corner of a step to run straight', () => {
  const { lines } = drawChart(['sign 263 163', 'fetch 478 183'], ['sign RIGHT fetch LEFT'])
  expect([lines[0].start.y, lines[0].end.y]).toEqual([173, 173])
})

// The main column has a long gap between its two decisions, and the branch beside it stands in
// that height, with gaps of 80 and 90. Evening the main column would shorten that gap and press
// the branch together.
it('leaves the branch beside a column the room that it has', () => {
  const { canvas } = drawAndTidy(
    [
      ...['begin 500 60', 'look 500 160', 'good? 500 290', 'works? 500 700', 'end 500 840'],
      ...['mend 760 290', 'sure? 760 430', 'test 760 580'],
    ],
    [
      ...[
        'begin BOTTOM look TOP',
        'look BOTTOM good? TOP',
        'good? RIGHT mend LEFT no',
        'mend BOTTOM sure? TOP',
      ],
      ...['sure? BOTTOM test TOP yes', 'test BOTTOM works? RIGHT', 'works? TOP good? BOTTOM no'],
      'works? BOTTOM end TOP yes',
    ],
  )
  // The first five boxes are the main column, so the rest is the branch from top to bottom. Its
  // two gaps are measured from edge to edge, because the middle box is a decision and higher than
  // the others.
  const [mend, sure, test] = canvas.data!.nodes.slice(5).map((node) => node.borderPos())
  expect(Math.min(sure.top - mend.bottom, test.top - sure.bottom)).toBeGreaterThan(60)
})
