/*
 * Checks that a kind unknown to the model's tables works once its record is registered. One shelf
 * is taken through creation, adding a board, undo and redo, copy and paste, then export and
 * reopening. Each step builds on the canvas that the one before left, so their order matters.
 */
import { expect, test } from 'vitest'
import { openCanvas } from '@/canvas/testCanvas'
import {
  CompositeType,
  type ContainerNodeData,
  DefaultContainerNodeData,
  type FunctionType,
  functionTypeOf,
  groupNodeTypes,
  type NodeType,
  NodeTypeGroup,
} from '@/model'
import { CompositeStackNode, stackItems } from '../CompositeStackNode'
import { type NodeKind, registerKind } from '../NodeKind'
import { outlineOf } from '../shapes'

// A kind of node that is in no table: a shelf, whose boards are its items.
const SHELF = 900_001 as NodeType

class ShelfNode extends CompositeStackNode {
  protected readonly template = DefaultContainerNodeData
  protected readonly lastItemText = '删除'
}

const shelf: NodeKind<ShelfNode> = {
  functionType: 900 as FunctionType,
  types: [
    {
      type: SHELF,
      name: '容器组件',
      keywords: 'boards',
      category: NodeTypeGroup.CONTAINER,
      template: { shape: SHELF, size: [100, 300], composite: true, container: { title: 'Shelf' } },
      outline: { draw: () => {}, area: (w, h) => [0, h / 2, w, h / 2] },
    },
  ],
  view: 'CompositeContainerNode',
  shows: () => ['border'],
  // The closing 3 is the number of boards that a new shelf starts with; the counts below rest on
  // it.
  make: (canvas, id, preview) =>
    new ShelfNode(canvas, CompositeType.LIST, preview, id, undefined, undefined, 3),
  items: [stackItems],
}

test('a new kind of node needs its record only', async () => {
  registerKind(shelf)
  expect(groupNodeTypes[NodeTypeGroup.CONTAINER]).toContain(SHELF)

  const canvas = openCanvas()
  const node = canvas.addNode(canvas.factory.createCommonFlowNode(canvas, SHELF)) as ShelfNode
  expect(functionTypeOf(node.data.type)).toBe(shelf.functionType)
  expect(outlineOf(node.data.style.shape)).toBe(shelf.types![0]!.outline)
  // Finds the shelf by its id on every call, so the count never rests on a node object from before
  // an undo or redo.
  const boards = () => (canvas.findNodeById(node.id) as ShelfNode).items.length
  stackItems.add(node)
  expect(boards()).toBe(4)

  canvas.undo()
  expect(boards()).toBe(3)
  canvas.redo()
  expect(boards()).toBe(4)

  canvas.copyCurrentNode(node.id)
  canvas.pasteClipboardData()
  const shelves = () => canvas.data!.nodes.filter(({ data }) => data.type === SHELF) as ShelfNode[]
  expect(shelves().map(({ items }) => items.length)).toEqual([4, 4])
  // Two shelves of four boards make eight distinct objects; a board shared by the copy and its
  // source would give fewer.
  expect(new Set(shelves().flatMap(({ items }) => items)).size).toBe(8)

  // Opened as a copy, every id is new.
  const stored = canvas.generateExportObjectData()
  expect(await canvas.recoverDataFromJsonObj(stored, true, true)).toBe(true)
  for (const { id, data, items } of shelves()) {
    expect(stored.data.canvasData!.nodes.some((before) => before.id === id)).toBe(false)
    // The boards must follow the order of the ids in the shelf's data, so these ids have to be
    // renewed along with the nodes.
    expect(items.map((item) => item.id)).toEqual([...(data as ContainerNodeData).nodeIds])
    // Two empty lists would pass the comparison above; the count rules that out.
    expect(items).toHaveLength(4)
  }
})
