/*
 * Puts the selection through its commands on a canvas opened afresh for each test, and reads the
 * outcome from the canvas's lists, the manager's flags and the places of nodes. The tests in the
 * describe block share a larger drawing that ends fully selected, so each can begin with its
 * command. Expected places are worked out from a reading taken before that command. The other
 * tests build a few boxes of their own, at coordinates that decide what an area or a container
 * takes in.
 */
import { beforeEach, describe, expect, it } from 'vitest'
import { NodeType } from '@/model'
import type { FlowContainerNode } from '@/nodes'
import type { DrawCanvas } from './DrawCanvas'
import { addBox, openCanvas } from './testCanvas'
import { tagInAreaSelectedNode } from './gestures'

let canvas: DrawCanvas
beforeEach(() => {
  canvas = openCanvas()
})

it('tells the manager what kind of selection there is', () => {
  const { factory } = canvas
  // Reads the flags anew at each call, since an array taken once would keep the values of that
  // moment.
  const flags = () => [
    factory.nodeSelected.value,
    factory.multiSelected.value,
    factory.lineSelected.value,
    factory.currentNodeId.value,
    factory.currentLineId.value,
  ]
  const [a, b] = [addBox(canvas, [0, 10, 50, 50]), addBox(canvas, [100, 10, 50, 50])]
  const line = canvas.addConnectLine(a.id, b.id)!
  canvas.selectNode(a.id)
  expect(flags()).toEqual([true, false, false, a.id, ''])
  canvas.selectNode(b.id, true)
  expect(flags()).toEqual([true, true, false, b.id, ''])
  canvas.selectLineById(line.id)
  expect(flags()).toEqual([false, false, true, '', line.id])
  expect(canvas.data!.selectNodes).toEqual([])
  // Selects nodes and lines together first; with the line alone, clearing would not be tried on
  // nodes.
  canvas.selectAll()
  canvas.unselectAll()
  expect(flags()).toEqual([false, false, false, '', ''])
})

describe('what is selected is one thing, whatever it is made of', () => {
  const types = [
    NodeType.RECTANGLE,
    NodeType.RECTANGLE_CONTAINER,
    NodeType.CLASS_NODE,
    NodeType.DB_TABLE_NODE,
    NodeType.VERTICAL_LIST_CONTAINER,
    NodeType.HORIZONTAL_TABLE_CONTAINER,
    NodeType.HORIZONTAL_SWIM_POOL,
    NodeType.TREE_ROOT,
    NodeType.SEQUENCE_OBJECT_LIFE_LINE,
  ]
  const places = () => canvas.data!.nodes.map(({ data: { style } }) => [style.x, style.y])
  const movedBy = (before: number[][], x: number, y: number) => before.map((at) => [at[0] + x, at[1] + y])

  /** A node of every kind, those that hold something filled, two of them in a group, and a group in a container. */
  beforeEach(() => {
    canvas.setSize(5000, 4000)
    const nodes = types.map((type, i) => addBox(canvas, [100 + i * 400, 100, 300, 300], type))
    for (const { data } of nodes) addBox(canvas, [data.style.x + 120, 250, 20, 20])
    canvas.selectNodes([nodes[1], nodes[4]])
    canvas.selectedToGroup()
    // selectNodes only adds: were this group still selected, the two boxes below would be grouped
    // together with it.
    canvas.unselectAll()
    addBox(canvas, [3800, 500, 400, 400], NodeType.RECTANGLE_CONTAINER)
    canvas.selectNodes([3850, 3950].map((x) => addBox(canvas, [x, 600, 50, 50])))
    canvas.selectedToGroup()
    canvas.unselectAll()
    canvas.selectAll()
  })

  it('moves by keys and by any of its nodes, each by the same way', () => {
    const before = places()
    canvas.moveRightOnePx(10)
    expect(places()).toEqual(movedBy(before, 10, 0))
    // With everything selected, the first node already yields the list for the entire selection.
    // What a selected container holds is missing from it, because it comes along with the
    // container. The 10 from the keys and this 5 and 7 make 15 and 7.
    const [drags] = [...new Set(canvas.data!.nodes.map((node) => canvas.getMovedNodes(node)))]
    for (const node of drags) node.move({ offsetX: 5, offsetY: 7 }, { quiet: true, underway: true })
    expect(places()).toEqual(movedBy(before, 15, 7))
  })

  it('is copied whole', () => {
    const before = places()
    canvas.copySelected()
    canvas.pasteClipboardData()
    // Copies are appended in the order of their originals, so the part behind the old length
    // compares one by one. Two groups and their copies make four.
    expect(places().slice(before.length)).toEqual(movedBy(before, 20, 20))
    expect(canvas.data!.groups).toHaveLength(4)
  })

  it('is lined up by the boxes of what it is made of: groups keep their form', () => {
    const [first, second] = canvas.data!.selectedGroups[0].getAllNodes()
    // Both members start level, so the group now has an inner difference of 100, which aligning
    // node by node would flatten to 0.
    second.move({ offsetY: 100 })
    canvas.alignTop()
    const tops = canvas.getSelectedUnits().map((unit) => Math.min(...unit.map(({ data }) => data.style.y)))
    expect(new Set(tops)).toEqual(new Set([100]))
    expect(second.data.style.y - first.data.style.y).toBe(100)
  })
})

it('toggles what lies in an area, lines by both ends', () => {
  const [a, b, out] = [0, 100, 200].map((x) => addBox(canvas, [x + 10, 10, 50, 50]))
  const inside = canvas.addConnectLine(a.id, b.id)!
  canvas.addConnectLine(b.id, out.id)
  canvas.selectNode(b.id)
  // The area covers a at x 10 and b at 110 but ends before the third box at 210. b was selected
  // and leaves, a joins, and the second line stays out with only one end inside.
  tagInAreaSelectedNode(canvas, 5, 5, 200, 100)
  expect(canvas.data!.selectNodes).toEqual([a])
  expect(canvas.data!.selectConnectors).toEqual([inside])
})

it('keeps the rotation handle at the corner of the selected node through every command, undo and redo', () => {
  const node = addBox(canvas, [100, 100, 100, 40])
  canvas.selectNode(node.id)
  const { rotate } = canvas.viewExtData
  // A copy, so the comparison holds whether the position is later replaced or changed in place.
  // `rotate` itself must stay the same object throughout.
  const flat = { ...rotate.pos }
  node.rotate(90)
  const turned = { ...rotate.pos }
  expect(turned).not.toEqual(flat)
  canvas.undo()
  expect(rotate.pos).toEqual(flat)
  canvas.redo()
  expect(rotate.pos).toEqual(turned)
})

it('holds nothing that a collapsed container hides: Delete leaves it alone', () => {
  const container = addBox(canvas, [0, 0, 400, 400], NodeType.COLLAPSE_RECTANGLE_CONTAINER)
  const [a, b] = [100, 200].map((y) => addBox(canvas, [50, y, 50, 50]))
  canvas.addConnectLine(a.id, b.id)
  canvas.selectNodes([a, b])
  canvas.selectedToGroup()
  canvas.selectAllLines()
  ;(container as FlowContainerNode).toggleCollapse()
  expect(canvas.hasSelected()).toBe(false)
  expect(canvas.data).toMatchObject({ selectNodes: [], selectedGroups: [], selectConnectors: [] })
  // Spans the places of both hidden boxes but not the whole container, which begins outside it at
  // 0, 0.
  tagInAreaSelectedNode(canvas, 10, 60, 300, 300)
  canvas.selectAllLines()
  expect(canvas.hasSelected()).toBe(false)
  canvas.selectAllNode()
  expect(canvas.data!.selectNodes).toEqual([container])
})
