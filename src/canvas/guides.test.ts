/*
 * Drags nodes near others, or lets lineUpNew place a new box, and checks which line wins and from
 * how far. For a drag, findNearbyLines takes the node and the signs of its last step, and
 * alignNodePosByComponentLine then snaps the node and takes the guides away. Guides appear only
 * after a delay, so the clock is faked and moved on by hand, whereas snapping doesn't wait for
 * them. The numbers lie just inside and just outside the reach, so changing a distance in the code
 * breaks a case here.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { DiagramType, NodeType } from '@/model'
import type { DrawCanvas } from './DrawCanvas'
import { lineUpNew } from './guides'
import { addBox, openCanvas } from './testCanvas'

let canvas: DrawCanvas
beforeEach(() => {
  vi.useFakeTimers()
  canvas = openCanvas(DiagramType.ARCHITECTURE_DIAGRAM)
})
afterEach(() => vi.useRealTimers())

/**
 * Each guide as its direction, where it starts and its length.
 */
const shown = () =>
  [...canvas.viewData.componentLines].map((id) => {
    const { direction, data } = canvas.getRelativeLineById(id)!
    return [direction, data.x, data.y, data.len]
  })

describe('a dragged node', () => {
  it('shows the guide over both nodes and snaps to it', () => {
    addBox(canvas, [100, 100, 80, 40])
    const node = addBox(canvas, [400, 104, 50, 90])
    canvas.findNearbyLines(node.id, 0, -1)
    expect(shown()).toEqual([])
    vi.advanceTimersByTime(100)
    // It runs from 90 to 460, which is 10 beyond the outer edges of both nodes, at 100 and 450.
    expect(shown()).toEqual([['HORIZONTAL', 90, 100, 370]])
    canvas.alignNodePosByComponentLine(node.id)
    expect([node.data.style.x, node.data.style.y]).toEqual([400, 100])
    expect(shown()).toEqual([])
  })

  // The upper edges meet at 100, the centre lines at 75.
  it.each([
    { scale: 1, y: 106, at: 100 },
    { scale: 1, y: 107, at: 107 },
    { scale: 0.5, y: 112, at: 100 },
    { scale: 2, y: 104, at: 104 },
    { scale: 1, y: 67, at: 75 },
    { scale: 1, y: 66, at: 66 },
  ])('snaps at zoom $scale from $y to $at, also when it is let go at once', ({ scale, y, at }) => {
    // The reach is measured on the screen: an edge snaps from 6 pixels, which are 12 on the paper
    // at zoom 0.5 but only 3 at zoom 2. Middles reach further, as 67 still snaps to 75 from 8
    // away.
    canvas.setZoom(scale)
    addBox(canvas, [100, 100, 80, 40])
    const node = addBox(canvas, [400, 300, 50, 90])
    canvas.findNearbyLines(node.id, 0, -1)
    node.move({ y })
    canvas.findNearbyLines(node.id, 0, -1)
    // No time has passed since the last step, so no guide is on show yet.
    canvas.alignNodePosByComponentLine(node.id)
    expect(node.data.style.y).toBe(at)
  })

  it.each([
    { y: 105, at: 100 },
    { y: 108, at: 108 },
  ])('that is as small as an icon snaps from $y to $at, zoomed out, too', ({ y, at }) => {
    // At this zoom a larger node would snap from 12 away. Here 8 is already too much, as such a
    // reach would be half the icon.
    canvas.setZoom(0.5)
    addBox(canvas, [100, 100, 24, 24])
    const node = addBox(canvas, [400, y, 24, 24])
    canvas.findNearbyLines(node.id, 0, -1)
    canvas.alignNodePosByComponentLine(node.id)
    expect(node.data.style.y).toBe(at)
  })

  // Pulled a little too far, it has its edge on that of the wider one.
  it.each([-8, -6, -3, 5, 6])('that was widened a little lines up its middle from %d beside it', (slip) => {
    addBox(canvas, [100, 100, 160, 80])
    addBox(canvas, [120, 300, 120, 40])
    // At 106 its middle is at 180, like those of both others. With a slip of -6 its left edge
    // meets the 100 of the wider one exactly, with 6 its right edge meets 260, and the middle must
    // win all the same.
    const node = addBox(canvas, [106 + slip, 400, 148, 40])
    canvas.findNearbyLines(node.id, slip, -1)
    canvas.alignNodePosByComponentLine(node.id)
    expect(node.data.style.x).toBe(106)
  })

  // The neighbour stands at 300, another far away at 285.
  it.each([
    [DiagramType.PROCESS_DIAGRAM, 289, 300],
    [DiagramType.ARCHITECTURE_DIAGRAM, 292, 300],
    [DiagramType.ARCHITECTURE_DIAGRAM, 289, 285],
  ])('in a drawing of kind %d lines up from %d at %d, rather with its neighbour', (kind, x, at) => {
    canvas = openCanvas(kind)
    addBox(canvas, [300, 500, 120, 40])
    addBox(canvas, [285, 0, 120, 40])
    // From 289 the neighbour is 11 away and the other only 4. The process diagram reaches that far
    // and prefers the neighbour; the architecture diagram doesn't, and takes the other. From 292
    // both are in reach, at 8 and 7, and the neighbour wins though it is further.
    const node = addBox(canvas, [x, 600, 120, 40])
    canvas.findNearbyLines(node.id, 1, 1)
    canvas.alignNodePosByComponentLine(node.id)
    expect(node.data.style.x).toBe(at)
  })

  // The middle of the lane lies at 200.
  it.each([
    { others: [[500, 167, 100, 40]], at: 167 },
    { others: [], at: 180 },
  ])('lines up in its lane with the steps there, else with the lane: at $at', ({ others, at }) => {
    canvas = openCanvas(DiagramType.PROCESS_DIAGRAM)
    addBox(canvas, [0, 100, 800, 200], NodeType.RECTANGLE_CONTAINER)
    for (const box of others) addBox(canvas, box as [number, number, number, number])
    // The step at 167 is 7 away and the middle of the lane, which means 180 for this height, only
    // 6. The step goes first.
    const node = addBox(canvas, [200, 174, 100, 40])
    canvas.findNearbyLines(node.id, 1, 1)
    canvas.alignNodePosByComponentLine(node.id)
    expect(node.data.style.y).toBe(at)
  })

  it.each([-10, 10])('puts a new step into the middle of a narrow lane that it misses by %i', (by) => {
    canvas = openCanvas(DiagramType.PROCESS_DIAGRAM)
    addBox(canvas, [0, 0, 300, 400], NodeType.VERTICAL_SWIM_POOL)
    const box = { x: 15 + by, y: 100, width: 120, height: 40 }
    // Changes the box in place. A precision of 0 allows less than half a unit to either side.
    lineUpNew(canvas, box)
    expect(box.x).toBeCloseTo(14.5, 0)
  })

  it('lines up with a class, not with its rows', () => {
    canvas = openCanvas(DiagramType.CLASS_DIAGRAM)
    // The size is read back from the node, so that the box has the same one and its edges and
    // middle are all 10 off.
    const { x, y, width, height } = addBox(canvas, [100, 100, 290, 200], NodeType.CLASS_NODE).data.style
    const box = { x: x + 400, y: y + 10, width, height }
    lineUpNew(canvas, box)
    expect(box.y).toBe(y)
  })

  it('lines up with a pool, not with its lanes', () => {
    const { x, y, width, height } = addBox(canvas, [100, 100, 500, 300], NodeType.HORIZONTAL_SWIM_POOL).data
      .style
    const box = { x: x + 10, y: y + 400, width, height }
    lineUpNew(canvas, box)
    expect(box.x).toBe(x)
  })

  it('is new and lines up its middle, also where an edge is nearer to one', () => {
    addBox(canvas, [100, 100, 120, 40])
    // The left edge is 9 from that of the other, the middle 11 from its middle at 160. The middle
    // wins, which gives 160 - 80 = 80.
    const box = { x: 91, y: 300, width: 160, height: 80 }
    lineUpNew(canvas, box)
    expect(box).toMatchObject({ x: 80, y: 300 })
  })

  it('is new and comes no closer to what stands beside it by lining up', () => {
    addBox(canvas, [140, 190, 120, 40])
    addBox(canvas, [20, 80, 120, 40])
    // Moving to 20 would line it up with the second box, but close the gap of 10 to the first,
    // which begins at 140.
    const box = { x: 10, y: 175, width: 120, height: 40 }
    lineUpNew(canvas, box)
    expect(box).toMatchObject({ x: 10, y: 175 })
  })

  it('lines up for all that are dragged with it, and not with these', () => {
    addBox(canvas, [100, 100, 80, 40])
    const nodes = [
      [403, 300, 80, 40],
      [104, 303, 80, 40],
    ].map((box) => addBox(canvas, box as [number, number, number, number]))
    // Marks both as dragged. Otherwise they would line up with each other, being only 3 apart in
    // height.
    for (const { data } of nodes) data.isMoving = true
    canvas.findNearbyLines(nodes[1].id, 0, 1)
    vi.advanceTimersByTime(100)
    // The step found for one node, -4, is handed to the callback, which moves both by it, so they
    // keep their distance.
    canvas.alignNodePosByComponentLine(nodes[1].id, (step) => nodes.forEach((node) => node.move(step)))
    expect(nodes.map(({ data: { style } }) => [style.x, style.y])).toEqual([
      [399, 300],
      [100, 303],
    ])
  })

  it.each([
    { stepY: -1, bottom: 303, at: undefined },
    { stepY: 1, bottom: 303, at: 300 },
    { stepY: 1, bottom: 306, at: 300 },
    { stepY: 1, bottom: 307, at: undefined },
  ])('compares the leading edge: step $stepY, bottom at $bottom', ({ stepY, bottom, at }) => {
    addBox(canvas, [100, 200, 80, 100])
    // Going down, the bottom is compared with the 300 of the other, again up to 6 away. Going up,
    // the top leads, and at 283 it is near nothing.
    const node = addBox(canvas, [400, bottom - 20, 50, 20])
    canvas.findNearbyLines(node.id, 0, stepY)
    vi.advanceTimersByTime(100)
    expect(shown().map(([, , y]) => y)).toEqual(at ? [at] : [])
  })

  it('does not line up with what it carries, nor after the drop', () => {
    const container = addBox(canvas, [100, 100, 300, 300], NodeType.RECTANGLE_CONTAINER)
    // Has the same middle as the container, 250, 250, and would give guides at once if it weren't
    // carried along.
    addBox(canvas, [200, 225, 100, 50])
    canvas.findNearbyLines(container.id, 1, 1)
    vi.advanceTimersByTime(100)
    expect(shown()).toEqual([])
    const other = addBox(canvas, [600, 100, 50, 50])
    // The tops match at 100, so a guide is due. Letting go before its time must call it off, or it
    // would appear after the drop and stay.
    canvas.findNearbyLines(other.id, 1, -1)
    canvas.alignNodePosByComponentLine(other.id)
    vi.advanceTimersByTime(200)
    expect(shown()).toEqual([])
  })
})
