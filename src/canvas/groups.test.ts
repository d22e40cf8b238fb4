/*
 * Puts boxes on a fresh canvas for each case and checks what grouping does to selecting, undoing,
 * deleting, resizing, stacking and turning. The cases act through the canvas or the group itself
 * and then read back the nodes' styles, their holders and the lists of groups. Groups nest:
 * grouping a node that is already in a group takes that whole group in as a sub-group. Resizing
 * goes through updateRectPosition, whose offsets are steps in screen pixels and whose status tells
 * the start, the way and the end of a pull.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { NodeEvent, NodeMode, NodeType } from '@/model'
import { type FlowContainerNode, offsetRecord, ResizeStatus } from '@/nodes'
import { ConfirmHelper } from '@/base/confirm'
import type { DrawCanvas } from './DrawCanvas'
import { addBox, openCanvas } from './testCanvas'
import { canGroup } from './groups'

let canvas: DrawCanvas
beforeEach(() => {
  canvas = openCanvas()
})

/**
 * The old selection is dropped first, as it would otherwise get into the new group. One node
 * stands for its whole group, so group(a, c) after group(a, b) gives a root with c and the inner
 * group. selectedToGroup appends what it makes, hence the last in the list is the new one. With
 * fewer than two units nothing is made, and the last one would be an older group.
 */
function group(...ids: string[]) {
  canvas.unselectAll()
  for (const id of ids) canvas.selectNode(id, true)
  canvas.selectedToGroup()
  return canvas.data!.groups.at(-1)!
}
/**
 * With gaps of 50 between them: three lie at x 0 to 50, 100 to 150 and 200 to 250.
 */
const boxes = (count: number) =>
  Array.from({ length: count }, (_, i) => addBox(canvas, [i * 100, 10, 50, 50]))

it('selects and lets go the whole of nested groups by any node', () => {
  const [a, b, c] = boxes(3)
  const inner = group(a.id, b.id)
  const root = group(a.id, c.id)
  expect(root).toMatchObject({ nodes: [c], subGroups: [inner] })
  canvas.unselectAll()
  canvas.selectNode(b.id)
  expect(new Set(canvas.data!.selectNodes)).toEqual(new Set([a, b, c]))
  expect(canvas.data!.selectedGroups).toEqual([root])
  canvas.unSelectNode(a.id)
  expect(canvas.data).toMatchObject({ selectNodes: [], selectedGroups: [] })
  expect(canvas.hasSelected()).toBe(false)
})

it('starts no lines while it is selected, whatever its nodes were about to do', () => {
  const [a, b] = boxes(2)
  group(a.id, b.id)
  canvas.unselectAll()
  a.updateMode(NodeMode.SOURCE)
  canvas.selectAll()
  expect(a.data.mode).toBe(NodeMode.MOVE)
})

it('is still selected when a change of it is undone', () => {
  const [a, b] = boxes(2)
  const { id } = group(a.id, b.id)
  a.move({ x: 500 })
  // Makes the move a change of its own, so that undo takes back the move and not the grouping
  // before it.
  canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
  canvas.undo()
  expect(canvas.data!.selectedGroups).toMatchObject([{ id, selected: true }])
  canvas.removeSelectedGroup()
  expect(canvas.data!.nodes).toEqual([])
})

it('refuses a single member and members of different containers', () => {
  addBox(canvas, [0, 100, 400, 400], NodeType.RECTANGLE_CONTAINER)
  const inside = addBox(canvas, [50, 200, 50, 50])
  const outside = addBox(canvas, [500, 200, 50, 50])
  // One unit is refused for the count. With the outside node there are two, but their holders
  // differ, which is the second reason to refuse.
  canvas.selectNode(inside.id)
  expect(canGroup(canvas)).toBe(false)
  canvas.selectNode(outside.id, true)
  expect(canGroup(canvas)).toBe(false)
})

it('leaves the sub-groups when a group is dissolved', () => {
  const [a, b, c] = boxes(3)
  const inner = group(a.id, b.id)
  const root = group(a.id, c.id)
  // Asked for the inner group, cancelGroup climbs to the root and dissolves that one. The root is
  // emptied, and inner is left as an outermost group.
  canvas.cancelGroup(inner.id)
  expect(canvas.data!.groups).toEqual([inner])
  expect([inner.inGroup, c.inGroup, root.nodes.length]).toEqual([false, false, 0])
})

it('asks before it deletes all around a nested group', async () => {
  const [a, b, c] = boxes(3)
  const inner = group(a.id, b.id)
  group(a.id, c.id)
  // Agrees at once, so all is already deleted when removeGroup returns, and it still returns
  // false.
  const confirm = vi.spyOn(ConfirmHelper, '$confirm').mockImplementation(({ onOk }) => onOk())
  expect(canvas.removeGroup(inner.id)).toBe(false)
  expect(confirm).toHaveBeenCalledOnce()
  expect(canvas.data).toMatchObject({ nodes: [], groups: [] })
  confirm.mockRestore()
})

it('is no group any more when one member is left', () => {
  const [a, b, c] = boxes(3)
  group(a.id, b.id)
  const root = group(a.id, c.id)
  // Leaves b alone in the inner group, which is therefore dissolved, and b moves up to c in the
  // root.
  canvas.removeNode(a.id)
  expect(canvas.data!.groups).toEqual([root])
  expect(new Set(root.nodes)).toEqual(new Set([b, c]))
})

it.each([1, 2])('is resized in proportion at a zoom of %s', (scale) => {
  const [a, b] = boxes(2)
  const root = group(a.id, b.id)
  canvas.viewData.scale = scale
  const width = 150
  // At zoom 2 the pull is 300 pixels, which are 150 on the paper. The group grows from 150 to 300,
  // and its height doubles with it, though only the width is pulled. As the left edge leads, the
  // right one stays at 150.
  const offsets = offsetRecord(root.id, { x: -width * scale, width: width * scale })
  offsets.leads = { x: true, y: false }
  root.updateRectPosition(offsets, ResizeStatus.RESIZING)
  expect([a.width(), b.width(), b.height()]).toEqual([100, 100, 100])
  expect(b.data.style.x + b.width()).toBe(width)
})

it('is resized by where the pointer ends, not by its way, and does not run away from it', () => {
  const nodes = [addBox(canvas, [0, 10, 120, 40]), addBox(canvas, [480, 10, 120, 40])]
  const root = group(...nodes.map(({ id }) => id))
  // Each step counts from the one before it, and the end adds nothing. Without steps it gives the
  // places that an idle pull leaves.
  const pull = (...steps: [number, number][]) => {
    root.updateRectPosition(undefined, ResizeStatus.RESIZE_START)
    for (const [width, height] of steps)
      root.updateRectPosition(offsetRecord(root.id, { width, height }), ResizeStatus.RESIZING)
    root.updateRectPosition(offsetRecord(root.id), ResizeStatus.RESIZE_END)
    return nodes.map(({ data: { style } }) => [style.x, style.y, style.width, style.height])
  }
  const before = pull()
  // The widths add up to 0, and so do the heights. On the way the group, 600 wide, is pulled by
  // -707, further than it can shrink; were the excess forgotten, it would end too large.
  expect(pull([-7, 30], [-700, -90], [30, 2], [677, 58])).toEqual(before)
  // The height alone would ask for a factor of 100 / 40 = 2.5 and put the right edge at 1500, far
  // from the pointer at 620.
  const [, right] = pull([20, 60])
  expect(right[0] + right[2]).toBeLessThan(640)
})

it.each([false, true])(
  'stays in the container that it outgrows, which grows with it (leads: %s)',
  (leads) => {
    const container = addBox(canvas, [200, 200, 300, 200], NodeType.RECTANGLE_CONTAINER)
    const nodes = [addBox(canvas, [250, 250, 50, 50]), addBox(canvas, [350, 250, 50, 50])]
    const root = group(...nodes.map(({ id }) => id))
    const pull = (offsets: { width?: number; height?: number }, status: ResizeStatus) =>
      root.updateRectPosition(
        Object.assign(offsetRecord(root.id, offsets), { leads: { x: leads, y: leads } }),
        status,
      )
    // The group is 150 by 50, so this makes it about 3.2 times as large: some 480 wide in a
    // container of 300.
    pull({ width: 332, height: 110 }, ResizeStatus.RESIZING)
    pull({}, ResizeStatus.RESIZE_END)
    expect(nodes.map(({ holder }) => holder)).toEqual([container, container])
    expect(container.width()).toBeGreaterThan(400)
  },
)

it('leaves a collapsed container in it as thick as its header', () => {
  const container = addBox(
    canvas,
    [0, 0, 200, 300],
    NodeType.HORIZONTAL_TITLE_RECT_CONTAINER,
  ) as FlowContainerNode
  const root = group(container.id, addBox(canvas, [300, 0, 100, 100]).id)
  container.toggleCollapse()
  const thickness = container.width()
  // From 400 by 300 to twice that. The collapsed width is left out, but the width to expand to is
  // doubled as well, from 200 to 400.
  root.updateRectPosition(offsetRecord(root.id, { width: 400, height: 300 }), ResizeStatus.RESIZE_END)
  expect(container.data.style).toMatchObject({ width: thickness, height: 600 })
  container.toggleCollapse()
  expect(container.width()).toBe(400)
})

it.each([NodeType.RECTANGLE_CONTAINER, NodeType.HORIZONTAL_SWIM_POOL])(
  'is resized with what its containers hold (%d)',
  (type) => {
    const container = addBox(canvas, [0, 0, 200, 300], type) as FlowContainerNode
    const inner = addBox(canvas, [100, 200, 50, 50])
    // Taken from the node, since in a pool it need not be the container itself.
    const holder = inner.holder
    const root = group(container.id, addBox(canvas, [300, 0, 100, 100]).id)
    root.updateRectPosition(offsetRecord(root.id, { width: 400 }), ResizeStatus.RESIZING)
    root.updateRectPosition(offsetRecord(root.id, {}), ResizeStatus.RESIZE_END)
    expect(inner.data.style).toMatchObject({ x: 200, width: 100, height: 100 })
    expect(Math.abs(inner.data.style.y - 400)).toBeLessThan(2)
    expect(inner.holder).toBe(holder)
  },
)

it('is stacked and turned as one', () => {
  const [a, b, c] = boxes(3)
  // Now they overlap, each 20 to the right of the one before.
  for (const [i, { data }] of [a, b, c].entries()) Object.assign(data.style, { x: 100 + i * 20, y: 100 })
  const layers = () => [a, b, c].map(({ data }) => data.style.zIndex)
  group(a.id, b.id)
  canvas.topLayer(a.id)
  expect(layers()).toEqual([2, 3, 1])
  canvas.downLayer(b.id)
  expect(layers()).toEqual([1, 2, 3])
  canvas.undo()
  expect(layers()).toEqual([2, 3, 1])

  // The box around a and b has its middle at 135, 125. The middle of a lies 10 to the left of it
  // and comes to lie 10 above, at 135, 115, which puts its corner at 110, 90.
  canvas.rotateNode(b.id, 90)
  expect([a, b].map(({ data: { style } }) => [style.x, style.y, style.transform?.rotate])).toEqual([
    [110, 90, 90],
    [110, 110, 90],
  ])

  canvas.undo()
  const places = () => [a, b].flatMap(({ data: { style } }) => [style.x, style.y])
  const before = places()
  canvas.rotateNode(b.id, 15)
  // Places stay whole numbers after a crooked turn, and turning back must still meet the old ones
  // exactly.
  expect(places()).toEqual(places().map(Math.round))
  canvas.rotateNode(b.id, -15)
  expect(places()).toEqual(before)
})

it('a container is turned with what it holds, and a pool in it stays upright', () => {
  const container = addBox(canvas, [100, 100, 600, 600], NodeType.RECTANGLE_CONTAINER)
  const node = addBox(canvas, [500, 390, 40, 20])
  const pool = addBox(canvas, [150, 150, 200, 200], NodeType.HORIZONTAL_SWIM_POOL) as FlowContainerNode
  const step = addBox(canvas, [250, 170, 20, 20])
  expect(step.isChildOf(pool)).toBe(true)
  const places = () =>
    [container, node, pool, step].map((one) => [
      one.centerPos().x,
      one.centerPos().y,
      one.data.style.transform?.rotate ?? 0,
    ])
  const before = places()
  // All turn about 400, 400. The pool's middle goes from 250, 250 to 550, 250 without the pool
  // being turned. The step keeps its place in the pool, 10 to the right of its middle and 70
  // above; turned by itself it would come to 620, 260.
  canvas.rotateNode(container.id, 90)
  expect(places()).toEqual([
    [400, 400, 90],
    [400, 520, 90],
    [550, 250, 0],
    [560, 180, 0],
  ])
  canvas.cancelRotation(container.id)
  expect(places()).toEqual(before)
})
