/*
 * Checks which container holds a node after it is added, dragged, resized, turned, grouped or
 * replaced, and how containers grow, scale and stack around what they hold. A node has at most one
 * direct holder, and what lies across lanes belongs to the pool instead of a lane. Several tests
 * make steps marked as underway, or change a style directly, and then pass an empty change, which
 * settles the result. Boxes turn about their centre, so a turned shape counts where it is seen,
 * not where its style puts it.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { NodeEvent, type NodeStyle, NodeType } from '@/model'
import type { CompositeSwimPoolNode, FlowContainerNode, FlowNode } from '@/nodes'
import type { DrawCanvas } from './DrawCanvas'
import { addBox, addNew, drag, openCanvas } from './testCanvas'

let canvas: DrawCanvas
beforeEach(() => {
  canvas = openCanvas()
})

const container = (x: number, y: number, size = 300) =>
  addBox(canvas, [x, y, size, size], NodeType.RECTANGLE_CONTAINER) as FlowContainerNode

it('puts a dropped node into the container under it, above it, without a change of its own', () => {
  const node = addBox(canvas, [10, 10, 50, 50])
  const box = container(200, 200)
  // Listening starts after both boxes exist, so anything counted here would come from the drags: a
  // new holder is not reported as a change of the drawing.
  const changes = vi.fn()
  canvas.on(NodeEvent.PROCESS_DATA_UPDATE, changes)
  drag(node, 250, 300)
  expect([node.holder, [...box.data.nodeIds]]).toEqual([box, [node.id]])
  // The node was added first and has to be raised, or the container would hide it.
  expect(node.data.style.zIndex).toBeGreaterThan(box.data.style.zIndex!)
  drag(node, 10, 10)
  expect([node.holder, [...box.data.nodeIds]]).toEqual([undefined, []])
  expect(changes).not.toHaveBeenCalled()
})

it('shows a node that is dropped on the header of a pool or lane', () => {
  const node = addBox(canvas, [10, 10, 60, 20])
  const pool = addBox(canvas, [100, 100, 400, 300], NodeType.HORIZONTAL_SWIM_POOL)
  const isSeen = () => node.data.style.zIndex! > pool.data.style.zIndex!
  drag(node, 100, 150)
  expect([node.holder, isSeen()]).toEqual([undefined, true])
  canvas.bottomLayer(node.id)
  drag(pool, 101, 140)
  expect([node.holder, isSeen()]).toEqual([undefined, true])
})

it.each([NodeType.CLASS_NODE, NodeType.HORIZONTAL_SWIM_POOL])(
  'shows what a container (%i) is moved over and does not take',
  (kind) => {
    // Both lie inside the moved box, which starts at 100; it covers them without holding them, so
    // they have to be raised.
    const small = [
      addBox(canvas, [104, 120, 20, 20]),
      addBox(canvas, [104, 160, 20, 20], NodeType.SMALL_SQUARE_NODE),
    ]
    const box = addBox(canvas, [600, 600, 400, 300], kind)
    drag(box, 100, 100)
    for (const node of small) {
      expect(node.holder).toBeUndefined()
      expect(node.data.style.zIndex).toBeGreaterThan(box.data.style.zIndex!)
    }
  },
)

it.each([NodeType.VERTICAL_LIST_CONTAINER, NodeType.RECTANGLE_CONTAINER, NodeType.CLASS_NODE])(
  'shows what a container (%i) covers that grows by itself, and takes none of it in',
  (kind) => {
    const below = [
      addBox(canvas, [150, 520, 50, 50]),
      addBox(canvas, [150, 600, 290, 80], NodeType.CLASS_NODE),
    ]
    const box = addBox(canvas, [100, 100, 400, 400], kind) as FlowContainerNode
    const item = box.getCompositeItemNodes()[0] as FlowContainerNode | undefined
    ;(item ?? box).fitToText('height', 400)
    canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
    // Past 700 the box covers both shapes, which end at 570 and 680. Being covered by growth
    // raises them but gives them no holder.
    expect(box.borderPos().bottom).toBeGreaterThan(700)
    for (const node of below) {
      expect(node.holder).toBeUndefined()
      expect(node.data.style.zIndex).toBeGreaterThan(box.data.style.zIndex!)
    }
    canvas.undo()
    expect(box.data.style.height).toBe(400)
  },
)

it('a step that is a little too large for its lane belongs to it, and the lanes grow', () => {
  const pool = addBox(canvas, [100, 100, 300, 400], NodeType.VERTICAL_SWIM_POOL) as CompositeSwimPoolNode
  // Two lanes share a width of 300, about 150 each, so a step of 160 fits neither. It goes to the
  // lane that has nearly all of it, which widens.
  const step = addBox(canvas, [245, 200, 160, 80])
  const [left, right] = pool.items
  expect([step.holder, right.isInNode(step), step.data.style.width]).toEqual([right, true, 160])
  // Measured from where the left lane is now, as the growth may have shifted it.
  const across = addBox(canvas, [left.data.style.x + 20, 350, 240, 20])
  expect(across.holder).toBe(pool)
})

it('hands a node on to an inner container', () => {
  const outer = container(100, 100, 600)
  const inner = container(150, 200, 300)
  const node = addBox(canvas, [500, 600, 50, 50])
  expect([inner.holder, node.holder]).toEqual([outer, outer])
  drag(node, 200, 300)
  expect(node.holder).toBe(inner)
  expect(outer.getNodes()).toEqual([inner])
})

it('takes in what a new, moved or grown container covers, and lets go what it leaves', () => {
  const near = addBox(canvas, [150, 200, 50, 50])
  const far = addBox(canvas, [550, 600, 50, 50])
  const box = container(100, 100)
  expect(box.getNodes()).toEqual([near])
  box.resize({ width: 700, height: 700 })
  expect(new Set(box.getNodes())).toEqual(new Set([near, far]))
  box.resize({ width: 200, height: 200 })
  expect(box.getNodes()).toEqual([near])
})

it('takes in what a container covers of those that it shares an outer one with', () => {
  const outer = container(0, 0, 900)
  const step = addBox(canvas, [150, 200, 50, 50])
  const inner = container(500, 100)
  // The outer container holds both before the drag, so the step changes from one holder to another
  // instead of coming in from the paper.
  drag(inner, 100, 100)
  expect([step.holder, inner.holder]).toEqual([inner, outer])
})

it('keeps nodes in their lanes when a pool is resized too far and back', () => {
  const pool = addBox(canvas, [0, 0, 400, 400], NodeType.HORIZONTAL_SWIM_POOL) as CompositeSwimPoolNode
  const [upper, lower] = pool.items
  const above = addBox(canvas, [100, 100, 50, 50])
  const below = addBox(canvas, [100, 300, 50, 50])
  const lanes = () => [above.holder, below.holder]
  expect(lanes()).toEqual([upper, lower])

  // At 120 a lane has only about 60 for a step of 50. Passing through that size must not cost a
  // step its lane or its place; the empty resize ends the series.
  for (const height of [300, 120, 400]) pool.resize({ height }, { underway: true })
  pool.resize({})
  expect(lanes()).toEqual([upper, lower])
  expect(below.data.style.y).toBeCloseTo(300)
})

it('takes in what has come into its room while it was collapsed', () => {
  const step = addBox(canvas, [600, 400, 60, 40])
  const container = addBox(canvas, [100, 100, 300, 200], NodeType.RECTANGLE_CONTAINER) as FlowContainerNode
  container.toggleCollapse(true)
  drag(step, 200, 200)
  expect(step.holder).toBeUndefined()
  container.toggleCollapse(false)
  expect(step.holder).toBe(container)
  expect(step.data.style.zIndex).toBeGreaterThan(container.data.style.zIndex!)
})

it('puts a step back into its lane that has been too small for it', () => {
  const pool = addBox(canvas, [0, 0, 400, 602], NodeType.HORIZONTAL_SWIM_POOL) as CompositeSwimPoolNode
  // The new lane makes three of about 300 each, so the step at 450 to 550 lies in the middle one.
  pool.addItem()
  const step = addBox(canvas, [100, 450, 50, 100])
  const { y } = step.data.style
  expect(step.holder).toBe(pool.items[1])
  pool.resize({ height: 602 })
  // At about 200 a lane the step reaches into the last one, yet its own lane and its place there
  // have to come back with the room.
  expect(step.data.style.y + 100).toBeGreaterThan(pool.items[2].data.style.y)
  pool.resize({ height: 903 })
  expect([step.holder, Math.round(step.data.style.y)]).toEqual([pool.items[1], y])
})

it('keeps what stands across a border there when lanes before it go, and when all get wider', () => {
  const pool = addBox(canvas, [0, 0, 602, 400], NodeType.VERTICAL_SWIM_POOL) as CompositeSwimPoolNode
  pool.addItem()
  // The bar starts 70 before the border between the second and third lane, at about 600. That
  // distance has to stay when lanes get wider.
  const bar = addBox(canvas, [530, 200, 120, 20])
  expect(bar.holder).toBe(pool)
  pool.resize({ width: 1202 })
  expect(bar.data.style.x + 70).toBeCloseTo(pool.items[2].data.style.x)
  // Without the first lane the same border is the start of items[1].
  pool.removeItem(pool.items[0].id)
  expect(bar.data.style.x + 70).toBeCloseTo(pool.items[1].data.style.x)
  expect(bar.holder).toBe(pool)
})

it('keeps a Venn circle round, and what is written on it with it', () => {
  const [circle, other] = [0, 90].map((x) => addBox(canvas, [x, 0, 200, 200], NodeType.VENN_RED_CIRCLE))
  const text = addBox(canvas, [20, 80, 60, 30], NodeType.TEXT)
  // The text now sticks out at both sides, from -10 to 220. A rectangular container would grow
  // around it; the circle stays 200 by 200 and still holds it.
  text.move({ x: -10 }, { quiet: true })
  text.resize({ width: 230 })
  expect([circle.width(), circle.height()]).toEqual([200, 200])
  expect([text.holder, other.holder]).toEqual([circle, undefined])
})

it('a container that opens or gets another type holds all that is in it, and so does the one around it', () => {
  const outer = container(100, 100, 500)
  const inner = container(150, 400, 150)
  const node = addBox(canvas, [200, 460, 60, 60])
  expect([node.holder, inner.holder]).toEqual([inner, outer])
  inner.toggleCollapse(true)
  // While the inner container is closed, the outer one can shrink to end at 440. Opened, the inner
  // one needs room down to 550 again, so the outer one has to grow around it.
  outer.resize({ height: 340 })
  inner.toggleCollapse(false)
  expect([inner.holder, outer.isInNode(inner)]).toEqual([outer, true])

  canvas.replaceNode(inner.id, NodeType.HORIZONTAL_RECT_CONTAINER)
  const next = node.holder!
  expect([next.isInNode(node), outer.isInNode(next)]).toEqual([true, true])
})

it('a container shows its content when the title goes that it was collapsed to', () => {
  const pool = addBox(canvas, [0, 0, 400, 400], NodeType.HORIZONTAL_SWIM_POOL) as FlowContainerNode
  pool.toggleCollapse(true)
  // A pool collapsed to its title would have nothing left to show, so losing the title opens it at
  // its former size.
  pool.showOrHideHeader()
  expect([pool.data.collapse, pool.width(), pool.height()]).toEqual([false, 400, 400])
})

it('a shape that just fits an entry of a list lies in the entry', () => {
  const list = addBox(canvas, [100, 100, 200, 240], NodeType.HORIZONTAL_LIST_CONTAINER) as FlowContainerNode
  const [, entry] = list.getCompositeItemNodes()
  const { x, y, width, height } = entry.data.style
  // The shape is 1 too far at the top and at the bottom; so small an overhang must not hand it to
  // the list.
  const node = addBox(canvas, [x, y - 1, width, height + 2])
  expect(node.holder).toBe(entry)
})

describe('a group', () => {
  // Leaves the group selected, which copySelected and cancelSelectedGroup below rely on.
  const group = (...nodes: FlowNode[]) => {
    canvas.selectNodes(nodes)
    canvas.selectedToGroup()
    return nodes
  }
  const holders = (nodes: FlowNode[]) => nodes.map(({ holder }) => holder)

  it('is taken in by a frame drawn round it, above the frame and in its own order', () => {
    const nodes = group(addBox(canvas, [150, 200, 50, 50]), addBox(canvas, [180, 220, 50, 50]))
    const frame = container(100, 100)
    expect(holders(nodes)).toEqual([frame, frame])
    const [low, high] = nodes.map(({ data }) => data.style.zIndex!)
    // Raising the members above the frame must not turn their order round.
    expect([low > frame.data.style.zIndex!, high > low]).toEqual([true, true])
  })

  it('leaves each member to the container that it lies in when it is dissolved', () => {
    const nodes = group(addBox(canvas, [350, 400, 50, 50]), addBox(canvas, [100, 400, 50, 50]))
    // The frame starts at 300 and covers the first member only. A group is taken in whole or not
    // at all; once dissolved, each member is judged alone.
    const frame = container(300, 300)
    expect(holders(nodes)).toEqual([undefined, undefined])
    canvas.cancelSelectedGroup()
    expect(holders(nodes)).toEqual([frame, undefined])
  })

  it('goes in and out as a whole, and so does its copy', () => {
    const room = addBox(canvas, [100, 100, 300, 300], NodeType.COLLAPSE_RECTANGLE_CONTAINER)
    const nodes = group(addBox(canvas, [150, 200, 50, 50]), addBox(canvas, [250, 260, 50, 50]))
    canvas.viewExtData.cursorPos = { x: 0, y: 0 }
    canvas.copySelected()
    canvas.pasteClipboardData()
    const copies = canvas.data!.nodes.slice(-2)
    expect(holders([...nodes, ...copies])).toEqual([room, room, room, room])

    // One of them over the title, or beside the room.
    for (const step of [{ offsetY: -100 }, { offsetX: 150, offsetY: 100 }]) {
      // All members move before the first is settled, so the group is judged by its final place.
      // The first step brings one member to y 100, over the title; the second brings the other to
      // x 400, the room's right edge.
      for (const node of nodes) node.move(step, { underway: true })
      for (const node of nodes) node.move({})
      expect(holders(nodes)).toEqual([undefined, undefined])
    }
  })
})

describe('a turned shape', () => {
  const turned = (style: Partial<NodeStyle>, angle = 90) =>
    addNew(canvas, NodeType.RECTANGLE, { ...style, transform: { rotate: angle } })

  it('lies in the room in which it is seen, which grows only for what reaches out', () => {
    const room = container(100, 100)
    // Seen from 100 to 130 and from 200 to 290: unturned it would reach through the wall.
    const bed = turned({ x: 70, y: 230, width: 90, height: 30 })
    expect(bed.holder).toBe(room)
    // An empty move settles the bed where it is. Judged by its unturned left edge of 70, the room
    // would grow to 330 wide.
    bed.move({}, { quiet: true })
    expect(room.data.style).toMatchObject({ x: 100, width: 300 })
    bed.move({ offsetX: -5 }, { quiet: true })
    expect(room.data.style).toMatchObject({ x: 95, width: 305 })
  })

  it('gets room when it is turned over a wall, so that the room keeps its size when it is moved', () => {
    const room = container(100, 100)
    const bed = addBox(canvas, [200, 350, 120, 40])
    canvas.rotateNode(bed.id, 90)
    // The bed turns about 260, 370 and is then seen from 310 to 430 down. The room ends at 432, 2
    // below it.
    expect(room.data.style).toMatchObject({ x: 100, y: 100, width: 300, height: 332 })
    room.move({ x: 200 })
    expect(room.data.style).toMatchObject({ x: 200, y: 100, width: 300, height: 332 })
    expect(bed.holder).toBe(room)
  })

  it('lies in a turned room, which grows around what is in it', () => {
    const room = addNew<FlowContainerNode>(canvas, NodeType.RECTANGLE_CONTAINER, {
      x: 100,
      y: 200,
      width: 400,
      height: 200,
      transform: { rotate: 90 },
    })
    expect(room.borderPos()).toMatchObject({ left: 200, top: 100, right: 400, bottom: 500 })
    // Unturned, the room would end at 400 and miss this node. Moved by 50, the node ends at 520,
    // and the room grows at the bottom alone, again with 2 to spare.
    const node = addBox(canvas, [250, 420, 50, 50])
    expect(node.holder).toBe(room)
    node.move({ offsetY: 50 }, { quiet: true })
    expect(room.borderPos()).toMatchObject({ left: 200, top: 100, right: 400, bottom: 522 })
  })

  it('lies in its room when both were turned while the room was collapsed', () => {
    const room = addBox(canvas, [200, 200, 300, 200], NodeType.TITLE_SQUARE_CONTAINER) as FlowContainerNode
    const node = addBox(canvas, [220, 330, 60, 40])
    expect(node.holder).toBe(room)
    const place = () => [node.leftTop().x - room.leftTop().x, node.leftTop().y - room.leftTop().y]
    canvas.rotateNode(room.id, 90)
    const turned = place()
    canvas.rotateNode(room.id, -90)
    room.toggleCollapse()
    canvas.rotateNode(room.id, 90)
    room.toggleCollapse()
    // Hidden content has to turn too, or it would lie elsewhere once the room opens.
    expect(place()).toEqual(turned)
  })

  it.each<[string, (room: FlowContainerNode) => unknown]>([
    ['collapsed', (room) => room.toggleCollapse()],
    ['given a higher title', (room) => room.sizeHeader(70)],
    ['made wider', (room) => room.makeRoom({ right: 100 })],
    ['of another type', (room) => canvas.replaceNode(room.id, NodeType.PROCESS)],
  ])('keeps the corner where it begins when it is %s', (_, change) => {
    const room = addBox(canvas, [200, 200, 300, 200], NodeType.TITLE_SQUARE_CONTAINER) as FlowContainerNode
    canvas.rotateNode(room.id, 30)
    const corner = () => canvas.data!.nodes.map((node) => node.leftTop())[0]
    const { x, y } = corner()
    change(room)
    // A new size alone would shift the corner, as the centre moves: 100 more width at 30 degrees
    // takes it about 6.7 across and 25 up. The position has to make up for that.
    expect(Math.hypot(corner().x - x, corner().y - y)).toBeLessThan(0.01)
  })

  it('keeps what touches the walls of its room, at any angle', () => {
    // The node touches the left wall at 300 and the lower one at 500, where rounding after a turn
    // could put it just outside.
    const lost = Array.from({ length: 89 }, (_, i) => i + 1).filter((angle) => {
      const room = addBox(canvas, [300, 300, 300, 200], NodeType.TITLE_SQUARE_CONTAINER)
      const node = addBox(canvas, [300, 400, 60, 100])
      canvas.rotateNode(room.id, angle)
      room.move({ offsetX: 1 })
      const isLost = node.holder !== room
      canvas.clearCanvas()
      return isLost
    })
    expect(lost).toEqual([])
  })

  it('is taken in by a room that is turned over it', () => {
    const room = container(1000, 1000)
    const node = addBox(canvas, [1140, 1310, 20, 20])
    expect(node.holder).toBeUndefined()
    // Turned about 1150, 1150, the lowest corner comes down from 1300 to about 1362. At 1330,
    // where the node ends, the room is still about 64 wide.
    canvas.rotateNode(room.id, 45)
    expect(node.holder).toBe(room)
  })

  it('still lies in a room at any angle that has grown for it', () => {
    const lost = Array.from({ length: 8 }, (_, i) => 7 + 11 * i).filter((rotate) => {
      const style = { x: 1000, y: 1000, width: 300, height: 200, transform: { rotate } }
      const room = addNew<FlowContainerNode>(canvas, NodeType.RECTANGLE_CONTAINER, style)
      const node = addBox(canvas, [1130, 1080, 40, 40])
      room.addNode(node)
      // The node's far corner comes to about 202 from the room's centre, while the room's own
      // corners are about 180 away, so it sticks out at each angle.
      node.move({ offsetX: -150, offsetY: -90 }, { quiet: true })
      const isLost = !room.isInNode(node)
      canvas.clearCanvas()
      return isLost
    })
    expect(lost).toEqual([])
  })
})

it('takes in a shape that is made smaller, and keeps its size for one that touches its corner', () => {
  const room = container(100, 100)
  const node = addBox(canvas, [350, 350, 80, 80])
  expect(node.holder).toBe(undefined)
  // Now it ends exactly at 400, on the room's corner, which counts as inside. Touching is not
  // reaching out, so the room adds no spare 2.
  node.resize({ width: 50, height: 50 })
  expect(node.holder).toBe(room)
  node.move({}, { quiet: true })
  expect(room.data.style).toMatchObject({ width: 300, height: 300 })
})

it.each([NodeType.HORIZONTAL_SWIM_POOL, NodeType.VERTICAL_SWIM_POOL])(
  'puts the steps of a frame that becomes a pool of type %i into its lanes, whose borders and names they leave free',
  (type) => {
    const frame = container(100, 100, 400)
    // The second step lies across the middle of the frame both ways, at 300, so neither kind of
    // pool has a lane around it from the start.
    const steps = [145, 280, 440].map((y) => addBox(canvas, [240, y, 120, 40]))
    canvas.replaceNode(frame.id, type)
    for (const step of steps) {
      expect(step.holder?.data.isCompositeItem).toBe(true)
      expect(step.holder?.isInNode(step)).toBe(true)
      expect(step.data.style.y).toBeGreaterThanOrEqual(step.holder!.contentStart().y)
    }
  },
)

describe('a pool', () => {
  const open = () => {
    const pool = addBox(canvas, [0, 0, 400, 400], NodeType.VERTICAL_SWIM_POOL) as CompositeSwimPoolNode
    const steps = [50, 250].map((x) => addBox(canvas, [x, 200, 100, 40]))
    expect(steps.map(({ holder }) => holder)).toEqual(pool.items)
    return { pool, steps }
  }

  it('keeps its steps level when one lane gets a longer title', () => {
    const { pool, steps } = open()
    const { height } = pool.items[0].data.style
    // The title grows by 40, from 30 to 70. Lanes share one title height, so the other follows,
    // both get 40 longer and the steps move down alike.
    pool.items[1].sizeHeader(70)
    expect(pool.items.map((lane) => [lane.headerSize(), lane.height()])).toEqual([
      [70, height + 40],
      [70, height + 40],
    ])
    expect(steps.map(({ data }) => data.style.y)).toEqual([240, 240])
    pool.items[0].sizeHeader(30)
    expect([...steps.map(({ data }) => data.style.y), pool.height()]).toEqual([200, 200, 400])
  })

  it('holds a bar that is pulled from one lane into the next, and its lane a shorter one', () => {
    const { pool } = open()
    const bar = addBox(canvas, [50, 300, 120, 20], NodeType.ACTIVITY_SYNC_HORIZONTAL)
    const pull = (width: number) => {
      bar.data.style.width = width
      bar.resize({})
      return bar.holder
    }
    // From 50 to 350 the bar crosses the border at about 200, so the pool holds it, without
    // growing.
    expect(pull(300)).toBe(pool)
    expect([pool.width(), bar.height()]).toEqual([400, 20])
    expect(pull(100)).toBe(pool.items[0])
  })
})

it.each([
  NodeType.VERTICAL_SWIM_POOL,
  NodeType.HORIZONTAL_SWIM_POOL,
  NodeType.HORIZONTAL_TABLE_CONTAINER,
  NodeType.VERTICAL_LIST_CONTAINER,
])(
  'what is made of lanes, cells or rows keeps its size when it is aligned, and takes its content along (%i)',
  (type) => {
    const first = addBox(canvas, [900, 50, 100, 40])
    const nodes = [
      addBox(canvas, [100, 300, 600, 400], type),
      addBox(canvas, [160, 360, 60, 40]),
      addBox(canvas, [590, 640, 100, 40]),
    ]
    // The inner shapes are not selected; they follow their container up by 300 - 50 = 250, from
    // 360 to 110 and from 640 to 390.
    canvas.selectNodes([first, nodes[0]])
    canvas.alignTop()
    expect(nodes.map(({ data: { style } }) => [style.x, style.y, style.width, style.height])).toEqual([
      [100, 50, 600, 400],
      [160, 110, 60, 40],
      [590, 390, 100, 40],
    ])
  },
)
