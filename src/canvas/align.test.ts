/*
 * Runs the align, size, spacing and nudge commands on a freshly opened canvas and compares where
 * the boxes end up. Commands act either on a selection made beforehand or on a node list handed to
 * them. Expected places follow from the boxes, given as x, y, width and height. Undo is tested
 * through the canvas too, since nudges decide how many steps the history gets.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { NodeEvent, NodeType } from '@/model'
import type { FlowContainerNode } from '@/nodes'
import type { DrawCanvas } from './DrawCanvas'
import { addBox, openCanvas } from './testCanvas'

let canvas: DrawCanvas
beforeEach(() => {
  canvas = openCanvas()
})

const tops = () => canvas.data!.nodes.map(({ data }) => data.style.y)

// Each value follows from the box selected first, 80 by 70 at (100, 200), and the other of 20 by
// 30: its centre line at 100 + 40 = 140 puts the other at 140 - 10 = 130, its right side at 180
// puts it at 160.
it.each([
  { command: 'alignLeft', axis: 'x', value: 100 },
  { command: 'alignVerticalCenter', axis: 'x', value: 130 },
  { command: 'alignRight', axis: 'x', value: 160 },
  { command: 'alignTop', axis: 'y', value: 200 },
  { command: 'alignHorizontalCenter', axis: 'y', value: 220 },
  { command: 'alignBottom', axis: 'y', value: 240 },
] as const)('$command brings the others to the node selected first', ({ command, axis, value }) => {
  const other = addBox(canvas, [10, 20, 20, 30])
  const first = addBox(canvas, [100, 200, 80, 70])
  const changes = vi.fn()
  // The order of selection counts, not that of adding: the box added last leads here.
  canvas.selectNodes([first, other])
  canvas.on(NodeEvent.PROCESS_DATA_UPDATE, changes)
  canvas[command]()
  expect(other.data.style[axis]).toBe(value)
  expect(first.data.style).toMatchObject({ x: 100, y: 200 })
  expect(changes).toHaveBeenCalledOnce()
})

it('aligns and sizes turned nodes as they are seen', () => {
  const first = addBox(canvas, [100, 100, 120, 40])
  const bed = addBox(canvas, [300, 230, 90, 30])
  // Turned about its centre (345, 245), the bed is seen 30 wide and 90 high, from 330 to 360
  // across.
  bed.rotate(90)
  canvas.selectNodes([first, bed])
  canvas.alignTop()
  expect(bed.borderPos()).toEqual({ left: 330, top: 100, right: 360, bottom: 190 })
  // The seen width becomes 120, which is the bed's own height; its seen left side stays at 330.
  canvas.equalWidth()
  expect(bed.borderPos()).toEqual({ left: 330, top: 100, right: 450, bottom: 190 })
})

describe('equal spacing', () => {
  const place = () => [0, 60, 160].map((y) => addBox(canvas, [10, y + 10, 50, 50]))

  // The boxes fill 150 of the 210 between 10 and 220, so the mean gap is 60 / 2 = 30. A spacing of
  // 0 is not a gap of nothing: it takes the measured gap, kept between 40 and 200.
  it.each([
    { spacing: undefined, gap: 30, after: [10, 90, 170] },
    { spacing: 0, gap: 40, after: [10, 100, 190] },
    { spacing: 5, gap: 5, after: [10, 65, 120] },
  ])('with $spacing gives gaps of $gap', ({ spacing, gap, after }) => {
    const nodes = place()
    // Handed over in reverse, since the command sorts by lower end itself.
    expect(canvas.equalVerticalMiddleDistance(false, [...nodes].reverse(), spacing)).toBe(gap)
    expect(tops()).toEqual(after)
  })

  it('needs three nodes', () => {
    canvas.selectNodes(place().slice(1))
    expect(canvas.equalVerticalMiddleDistance()).toBe(0)
    expect(tops()).toEqual([10, 70, 170])
  })

  it('leaves nodes that no line joins to the one above, and goes on below them', () => {
    const [a, b, c] = place()
    const d = addBox(canvas, [10, 400, 50, 50])
    canvas.addConnectLine(a.id, b.id)
    canvas.addConnectLine(c.id, d.id)
    // Only b and d follow a line: b goes to 60 + 20 = 80, c stays at 170, and d is placed from the
    // end of c, 220 + 20 = 240.
    canvas.equalVerticalMiddleDistance(false, [a, b, c, d], 20, true)
    expect(tops()).toEqual([10, 80, 170, 240])
  })

  it('takes a node out of the container that it leaves', () => {
    const container = addBox(canvas, [50, 300, 300, 150], NodeType.RECTANGLE_CONTAINER)
    const nodes = [10, 380, 510].map((y) => addBox(canvas, [100, y, 50, 50]))
    expect(nodes[1].holder === container).toBe(true)
    canvas.selectNodes(nodes)
    // The gap is (550 - 150) / 2 = 200, so the middle box goes to 60 + 200 = 260, above the
    // container's top at 300.
    canvas.equalVerticalMiddleDistance()
    expect(nodes[1].data.style.y).toBe(260)
    expect(nodes[1].holder).toBeUndefined()
    expect(container.data.style).toMatchObject({ y: 300, height: 150 })
  })

  it('moves nothing when there is no gap to measure', () => {
    const nodes = place()
    // A single box gives 0 / 0, and NaN passes through the limits of 40 and 200, so the command
    // ends before any move.
    expect(canvas.equalVerticalMiddleDistance(false, nodes.slice(0, 1), 0)).toBe(0)
    expect(tops()).toEqual([10, 70, 170])
  })
})

it.each([NodeType.RECTANGLE_CONTAINER, NodeType.HORIZONTAL_SWIM_POOL])(
  'equal sizes leave a container (%d) room for what it holds',
  (type) => {
    const node = addBox(canvas, [0, 0, 120, 40])
    const container = addBox(canvas, [200, 100, 600, 400], type) as FlowContainerNode
    const held = [addBox(canvas, [300, 130, 100, 40]), addBox(canvas, [500, 130, 100, 40])]
    canvas.selectNodes([node, container])
    // The small node leads, but the container can't shrink to 120 by 40 around its content; the
    // size it stops at goes to both.
    canvas.equalWidthHeight()
    expect(held.every((one) => one.holder?.isInNode(one) && container.isInNode(one))).toBe(true)
    expect([node.width(), node.height()]).toEqual([container.width(), container.height()])
    expect(container.width()).toBeLessThan(500)
  },
)

it('nudges all selected nodes or none, and never to the edge', () => {
  addBox(canvas, [1, 10, 50, 50])
  addBox(canvas, [100, 10, 50, 50])
  canvas.selectAll()
  const lefts = () => canvas.data!.nodes.map(({ data }) => data.style.x)
  // The first box would come to 0, which counts as the edge, so the second stays too although it
  // has room.
  canvas.moveLeftOnePx()
  expect(lefts()).toEqual([1, 100])
  canvas.moveRightOnePx(10)
  expect(lefts()).toEqual([11, 110])
  // The right side of the second box, 160, would land exactly on the canvas width.
  canvas.moveRightOnePx(canvas.viewData.width - 160)
  expect(lefts()).toEqual([11, 110])
})

it('undoes a series of nudges at once, and before it what came before', () => {
  const [a, b] = [addBox(canvas, [100, 10, 50, 50]), addBox(canvas, [300, 10, 50, 50])]
  canvas.selectNode(a.id)
  for (let i = 0; i < 40; i++) canvas.moveRightOnePx()
  // Another selection starts a new step even within the time that joins nudges.
  canvas.selectNode(b.id)
  canvas.moveRightOnePx()
  const lefts = () => canvas.data!.nodes.map(({ data }) => data.style.x)
  const undone = [lefts()]
  for (let i = 0; i < 3; i++) {
    canvas.undo()
    undone.push(lefts())
  }
  // Three undos take back the nudge of b, all 40 of a, and the adding of b.
  expect(undone).toEqual([[140, 301], [140, 300], [100, 300], [100]])
})
