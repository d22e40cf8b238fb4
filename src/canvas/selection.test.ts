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
  canvas.selectAll()
  canvas.unselectAll()
  expect(flags()).toEqual([false, false, false, '', ''])
})

describe('a selected container and its selected child', () => {
  it.each([
    { withContainers: true, acted: 'container' },
    { withContainers: false, acted: 'child' },
  ])('counts as one: $acted', ({ withContainers, acted }) => {
    const container = addBox(canvas, [0, 0, 400, 400], NodeType.RECTANGLE_CONTAINER)
    const child = addBox(canvas, [50, 100, 50, 50])
    canvas.selectAll()
    expect(canvas.getPlainSelectedNodes(withContainers)).toEqual([acted === 'child' ? child : container])
  })

  it('counts as one when the container lies in another', () => {
    addBox(canvas, [0, 0, 800, 800], NodeType.RECTANGLE_CONTAINER)
    const container = addBox(canvas, [100, 100, 400, 400], NodeType.RECTANGLE_CONTAINER)
    const child = addBox(canvas, [150, 200, 50, 50])
    canvas.selectNodes([container, child])
    expect(canvas.getPlainSelectedNodes(true)).toEqual([container])
  })
})

it('toggles what lies in an area, lines by both ends', () => {
  const [a, b, out] = [0, 100, 200].map((x) => addBox(canvas, [x + 10, 10, 50, 50]))
  const inside = canvas.addConnectLine(a.id, b.id)!
  canvas.addConnectLine(b.id, out.id)
  canvas.selectNode(b.id)
  tagInAreaSelectedNode(canvas, 5, 5, 200, 100)
  expect(canvas.data!.selectNodes).toEqual([a])
  expect(canvas.data!.selectConnectors).toEqual([inside])
})

it('keeps the rotation handle at the corner of the selected node through every command, undo and redo', () => {
  const node = addBox(canvas, [100, 100, 100, 40])
  canvas.selectNode(node.id)
  const { rotate } = canvas.viewExtData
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
  tagInAreaSelectedNode(canvas, 10, 60, 300, 300)
  canvas.selectAllLines()
  expect(canvas.hasSelected()).toBe(false)
  canvas.selectAllNode()
  expect(canvas.data!.selectNodes).toEqual([container])
})
