/*
 * Runs copy, cut and paste on a canvas and reads back where the copies lie, what holds them and
 * which lines and groups came along. The canvas is new for each test, but the clipboard belongs to
 * the module and outlives it, so a test has to copy or cut before it pastes. A paste leaves its
 * outermost copies selected, which many checks read. The pointer counts only for a single copied
 * node while it is over the paper; otherwise copies are shifted by 20, or by a multiple of it.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { NodeType } from '@/model'
import type { CompositeListNode, FlowContainerNode } from '@/nodes'
import { setToast } from '@/base/toast'
import { checkDocument } from './checkDocument'
import type { DrawCanvas } from './DrawCanvas'
import { addBox, openCanvas } from './testCanvas'
import { getSelectedNodeIds } from './selection'

let canvas: DrawCanvas
beforeEach(() => {
  canvas = openCanvas()
})

/**
 * Read at each call, so after a paste these are the new copies; nodes inside a container are not
 * selected.
 */
const places = (nodes = canvas.data!.selectNodes) => nodes.map(({ data: { style } }) => [style.x, style.y])

describe('copy and paste', () => {
  it('puts a single node at the pointer, on top and selected', () => {
    const node = addBox(canvas, [10, 10, 90, 30])
    const above = addBox(canvas, [480, 380, 90, 30])
    canvas.copyCurrentNode(node.id)
    canvas.viewExtData.cursorPos = { x: 500, y: 400 }
    canvas.pasteClipboardData()
    expect(places()).toEqual([[500, 400]])
    expect(canvas.data!.selectNodes[0].data.style.zIndex).toBeGreaterThan(above.data.style.zIndex!)
    // The pointer has stayed where it was, so the next copy goes beside the first: 500 + 90 + a
    // gap of 30.
    canvas.pasteClipboardData()
    expect(places()).toEqual([[620, 400]])
  })

  it('lines a single node up with those it is put beside, and puts the next copy beside it', () => {
    canvas.copyCurrentNode(addBox(canvas, [100, 100, 90, 30]).id)
    // Lining up with the original pulls x from 104 to 100.
    canvas.viewExtData.cursorPos = { x: 104, y: 300 }
    for (const place of [
      [100, 300],
      [220, 300],
    ]) {
      canvas.pasteClipboardData()
      expect(places()).toEqual([place])
    }
  })

  it('keeps the copies of a step in its lane while there is room, then leaves the pool', () => {
    addBox(canvas, [100, 100, 600, 220], NodeType.HORIZONTAL_SWIM_POOL)
    canvas.copyCurrentNode(addBox(canvas, [270, 120, 120, 40]).id)
    canvas.viewExtData.cursorPos = { x: 540, y: 120 }
    // A second copy does not fit between 660 and the pool's edge at 700, but does between the
    // original, which ends at 390, and the first at 540.
    for (const place of [
      [540, 120],
      [400, 120],
      [740, 120],
    ]) {
      canvas.pasteClipboardData()
      expect(places()).toEqual([place])
    }
  })

  it('puts a single node beside the copied one while the pointer is elsewhere', () => {
    canvas.copyCurrentNode(addBox(canvas, [100, 100, 90, 30]).id)
    canvas.viewExtData.cursorPos = { x: 300, y: -20 }
    canvas.pasteClipboardData()
    expect(places()).toEqual([[120, 120]])
  })

  it('puts several beside the copied ones and the copies before, and joins them', () => {
    const [a, b] = [addBox(canvas, [100, 100, 90, 30]), addBox(canvas, [300, 100, 90, 30])]
    canvas.addConnectLine(a.id, b.id)
    canvas.selectAll()
    canvas.copySelected()
    // The second paste finds a node exactly at 120, 120 and shifts once more, to 140.
    for (const y of [120, 140]) {
      canvas.pasteClipboardData()
      expect(places()).toEqual([
        [y, y],
        [y + 200, y],
      ])
      const [from, to] = getSelectedNodeIds(canvas)
      const line = canvas.getLine(from, to)!
      expect(line.connectorLine).toMatchObject({ startElement: { id: from }, endElement: { id: to } })
    }
    expect(canvas.data!.connectors).toHaveLength(3)
    const options = canvas.data!.connectors.map(({ data }) => data.style)
    // A set compares objects by identity, so 3 means that no line shares its style object with
    // another.
    expect(new Set(options).size).toBe(3)
  })

  it('shows the lines of a copied container above its copy', () => {
    const box = addBox(canvas, [100, 100, 400, 300], NodeType.RECTANGLE_CONTAINER)
    const [a, b] = [addBox(canvas, [120, 200, 90, 30]), addBox(canvas, [320, 200, 90, 30])]
    canvas.addConnectLine(a.id, b.id)
    canvas.copyCurrentNode(box.id)
    canvas.pasteClipboardData()
    // The nodes inside are no roots, so only the container is selected.
    const [copy] = canvas.data!.selectNodes
    const line = canvas.data!.connectors[1].connectorLine!
    expect(line.lineOptions.zIndex).toBeGreaterThan(copy.data.style.zIndex!)
  })

  it('lays copies of the lowest and the highest node close above all others', () => {
    const lowest = addBox(canvas, [100, 100, 90, 30])
    addBox(canvas, [100, 200, 90, 30])
    // Five rounds make 12 nodes, whose layers must be 1 to 12: the gap between the two copied
    // layers must not pass on to the copies.
    for (let i = 0; i < 5; i++) {
      canvas.selectNodes([lowest, canvas.data!.nodes.at(-1)!])
      canvas.copySelected()
      canvas.pasteClipboardData()
    }
    const layers = canvas.data!.nodes.map(({ data }) => data.style.zIndex)
    expect(layers).toEqual(layers.map((_, i) => i + 1))

    const stored = canvas.generateExportObjectData()
    // Layers from 3 ** 5 = 243 upwards, far apart but in the same order, come back as 1 to 12.
    stored.data.canvasData!.nodes.forEach(({ data }, i) => (data.style.zIndex = 3 ** (i + 5)))
    expect(checkDocument(stored).canvasData.nodes.map(({ data }) => data.style.zIndex)).toEqual(layers)
  })

  it('keeps the groups in a container', () => {
    const box = addBox(canvas, [100, 100, 400, 300], NodeType.RECTANGLE_CONTAINER)
    canvas.selectNodes([addBox(canvas, [120, 200, 90, 30]), addBox(canvas, [320, 200, 90, 30])])
    canvas.selectedToGroup()
    canvas.copyCurrentNode(box.id)
    canvas.pasteClipboardData()
    const { groups, selectNodes } = canvas.data!
    // The group goes along because all its nodes do, and the copied members belong to the copied
    // container, not to the original.
    expect(groups.map(({ nodes }) => nodes.map(({ holder }) => holder))).toEqual([
      [box, box],
      [selectNodes[0], selectNodes[0]],
    ])
  })

  it('frees a line end whose node was not copied, and brings it along', () => {
    const [a, b] = [addBox(canvas, [100, 100, 90, 30]), addBox(canvas, [300, 100, 90, 30])]
    const line = canvas.addConnectLine(a.id, b.id)!
    canvas.selectNode(a.id)
    // Selecting the line takes it along although b stays behind; its free end then keeps its place
    // relative to the rest.
    canvas.selectLineById(line.id, true)
    canvas.copySelected()
    canvas.pasteClipboardData()
    const copy = canvas.data!.selectConnectors[0]
    expect(copy.data).toMatchObject({ preNodeId: getSelectedNodeIds(canvas)[0], nextNodeId: '' })
    expect(copy.connectorLine!.endElement).toBeUndefined()
    const { xEnd, yEnd } = line.connectorLine!
    expect(copy.connectorLine).toMatchObject({ xEnd: xEnd + 20, yEnd: yEnd + 20 })
  })

  it('keeps the side on which an arrow comes in from below', () => {
    const [above, below] = [addBox(canvas, [100, 100, 90, 30]), addBox(canvas, [100, 160, 90, 30])]
    const line = canvas.addConnectLine(below.id, above.id)!
    canvas.selectNodes([above])
    canvas.selectLineById(line.id, true)
    canvas.copySelected()
    canvas.pasteClipboardData()
    // The copied node lies at 120, 120, so the middle of its lower side is 120 + 45 and 120 + 30.
    expect(canvas.data!.selectConnectors[0].connectorLine).toMatchObject({ xEnd: 165, yEnd: 150 })
  })

  it('works between drawings', () => {
    addBox(canvas, [100, 100, 90, 30])
    canvas.selectAll()
    canvas.copySelected()
    const other = openCanvas()
    expect(other.pasteClipboardData()).toBe(true)
    expect(other.data!.nodes).toHaveLength(1)
    expect(canvas.data!.nodes).toHaveLength(1)
  })

  it('gives back what was cut and never pasted when something else is copied', async () => {
    const show = vi.fn()
    setToast(show)
    const [kept, moved] = [addBox(canvas, [10, 10, 90, 30]), addBox(canvas, [10, 90, 90, 30])]
    moved.data.content = 'moved'
    canvas.selectNode(moved.id)
    canvas.cutSelected()
    canvas.selectNode(kept.id)
    canvas.copySelected()
    // The toast's third argument is the way back, offered because the copy replaced something cut
    // and not yet pasted.
    await show.mock.lastCall![2].run()
    canvas.pasteClipboardData()
    expect(canvas.data!.selectNodes.map(({ data }) => data.content)).toEqual(['moved'])
    // Pasting cleared the mark of the cut, so copying over it loses nothing and offers no way
    // back.
    canvas.copySelected()
    expect(show.mock.lastCall![2]).toBeUndefined()
  })

  it('copies the items of a list', () => {
    const list = addBox(canvas, [0, 0, 200, 300], NodeType.VERTICAL_LIST_CONTAINER) as CompositeListNode
    canvas.copyCurrentNode(list.id)
    canvas.viewExtData.cursorPos = { x: 400, y: 10 }
    canvas.pasteClipboardData()
    const copy = canvas.data!.selectNodes[0] as CompositeListNode
    expect(copy.items).toHaveLength(4)
    expect(copy.items.some((item) => list.items.includes(item))).toBe(false)
    expect(copy.items[0].data.style.x).toBe(list.items[0].data.style.x + 400)
  })

  it('leaves what was copied before while only a row is selected', () => {
    const list = addBox(canvas, [0, 0, 200, 300], NodeType.VERTICAL_LIST_CONTAINER) as CompositeListNode
    canvas.copyCurrentNode(addBox(canvas, [400, 100, 90, 30]).id)
    canvas.selectNode(list.items[0].id)
    // Both commands refuse before they touch the clipboard, so the paste still brings the node of
    // 90 by 30.
    expect([canvas.copySelected(), canvas.cutSelected()]).toEqual([false, false])
    canvas.pasteClipboardData()
    expect(canvas.data!.selectNodes[0].data.style).toMatchObject({ width: 90, height: 30 })
  })
})

describe('cut and paste', () => {
  it('brings a container back with what it held', () => {
    const container = addBox(canvas, [100, 100, 400, 400], NodeType.RECTANGLE_CONTAINER) as FlowContainerNode
    const [a, b] = [addBox(canvas, [150, 200, 50, 50]), addBox(canvas, [300, 200, 50, 50])]
    canvas.addConnectLine(a.id, b.id)
    canvas.selectNode(container.id)
    // A node inside a selected container must not count as a second root, or the copy would not
    // land at the pointer.
    canvas.selectNode(a.id, true)
    canvas.cutSelected()
    expect(canvas.data!.nodes).toEqual([])
    canvas.viewExtData.cursorPos = { x: 10, y: 10 }
    canvas.pasteClipboardData()
    const copy = canvas.data!.selectNodes[0] as FlowContainerNode
    expect(canvas.data!.selectNodes).toHaveLength(1)
    // All move by 10 - 100 = -90, so 150, 200 becomes 60, 110.
    expect(places([copy, ...copy.getNodes()])).toEqual([
      [10, 10],
      [60, 110],
      [210, 110],
    ])
    const [from, to] = copy.getNodes()
    expect(canvas.getLine(from.id, to.id)).not.toBeNull()
  })

  it('keeps nested groups', () => {
    const nodes = [0, 100, 200].map((x) => addBox(canvas, [x + 10, 10, 50, 50]))
    canvas.selectNode(nodes[0].id)
    canvas.selectNode(nodes[1].id, true)
    canvas.selectedToGroup()
    canvas.selectNode(nodes[2].id, true)
    // The second grouping wraps the first: its root holds the third node directly and the other
    // two in a subgroup.
    canvas.selectedToGroup()
    const [root] = canvas.data!.selectedGroups
    canvas.cutGroup(root.id)
    expect(canvas.data).toMatchObject({ nodes: [], groups: [] })
    canvas.pasteClipboardData()
    expect(canvas.data!.groups).toHaveLength(2)
    const [copy] = canvas.data!.selectedGroups
    expect(copy.id).not.toBe(root.id)
    expect([copy.nodes.length, copy.subGroups[0].nodes.length]).toEqual([1, 2])
    // Sorting without a comparer goes by text, which puts 130 before 30.
    expect(places(copy.getAllNodes()).sort()).toEqual([
      [130, 30],
      [230, 30],
      [30, 30],
    ])
  })

  it('is undone in one step', () => {
    const [a, b] = [addBox(canvas, [100, 100, 90, 30]), addBox(canvas, [300, 100, 90, 30])]
    canvas.addConnectLine(a.id, b.id)
    canvas.selectAll()
    canvas.cutSelected()
    // The cut reports one change after all removals, so one undo brings back nodes and line
    // together.
    canvas.undo()
    expect(canvas.data!.nodes.map(({ id }) => id)).toEqual([a.id, b.id])
    expect(canvas.getLine(a.id, b.id)?.connectorLine?.startElement?.id).toBe(a.id)
  })
})
