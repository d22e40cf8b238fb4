/*
 * Checks how lists, swim pools, tables and a class node keep items that are nodes of their own.
 * The tests that compare boxes put the container at (1000, 2000) through add, and boxOf measures
 * from that corner, so the expected numbers are places within the container. They go from the
 * first layout through adding, removing, moving and growing to undo and export, where the items,
 * the stored counts and ids and the canvas's list of nodes must still agree.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import type { DrawCanvas } from '@/canvas'
import { addNew, openCanvas, openText } from '@/canvas/testCanvas'
import { NodeType } from '@/model'
import { toast } from '@/base/toast'
import type { CompositeNode } from './CompositeNode'
import type { FlowNode } from './FlowNode'
import type { CompositeListNode, CompositeSwimPoolNode, CompositeTableNode } from './kinds'

let canvas: DrawCanvas
// The new canvas also brings an empty history and node list, on which the undo(3) and the count of
// 17 nodes below rely.
beforeEach(() => (canvas = openCanvas()))

const add = <Node extends FlowNode>(type: NodeType) => addNew<Node>(canvas, type, { x: 1000, y: 2000 })
const boxOf = ({ data }: FlowNode) => {
  const { x, y, width, height } = data.style
  return [x - 1000, y - 2000, width, height]
}
const boxes = (node: CompositeNode) => node.getCompositeItemNodes().map(boxOf)
/**
 * Separators are measured from where the items begin, not from the container's corner: the first
 * one in a list is at 29.5, while the second item's box starts at 30 + 29.5 = 59.5.
 */
const separators = (node: CompositeNode) =>
  [...node.componentLines.values()].map(({ direction, data }) => [direction[0], data.x, data.y, data.len])
/**
 * In a list the last item alone has the flag, so it has to pass on when an item is added behind
 * it.
 */
const rounded = (node: CompositeNode) =>
  node.getCompositeItemNodes().map(({ data }) => (data.enableBorderRadius ? 1 : 0))

describe('a new', () => {
  it('list lays out four items', () => {
    const column = add<CompositeListNode>(NodeType.HORIZONTAL_LIST_CONTAINER)
    expect(boxes(column)).toEqual([30, 59.5, 89, 118.5].map((y) => [0, y, 138, 29.5]))
    expect(separators(column)).toEqual([29.5, 59, 88.5].map((y) => ['H', 0, y, 138]))
    expect(rounded(column)).toEqual([0, 0, 0, 1])
    column.roundCorners(false)
    expect(rounded(column)).toEqual([0, 0, 0, 0])
    const row = add<CompositeListNode>(NodeType.VERTICAL_LIST_CONTAINER)
    expect(boxes(row)).toEqual([30, 59, 88, 117].map((x) => [x, 0, 29, 138]))
  })

  it('swim pool lays out two lanes with headers of their own', () => {
    const pool = add<CompositeSwimPoolNode>(NodeType.VERTICAL_SWIM_POOL)
    expect(boxes(pool)).toEqual([
      [0, 30, 149, 368],
      [149, 30, 149, 368],
    ])
    expect(separators(pool)).toEqual([['V', 149, 0, 368]])
    expect(pool.items.map(({ data }) => data.headerData!.height)).toEqual([30, 30])
    const lying = add<CompositeSwimPoolNode>(NodeType.HORIZONTAL_SWIM_POOL)
    expect(boxes(lying)).toEqual([
      [30, 0, 428, 149],
      [30, 149, 428, 149],
    ])
    expect(lying.items[0].data.headerData).toMatchObject({ width: 30, height: undefined })
  })

  it('table lays out four rows of four cells', () => {
    const table = add<CompositeTableNode>(NodeType.HORIZONTAL_TABLE_CONTAINER)
    expect(boxOf(table.items[1][2])).toEqual([149, 59.5, 74.5, 29.5])
    expect(separators(table)).toEqual([
      ...[29.5, 59, 88.5].map((y) => ['H', 0, y, 298]),
      ...[74.5, 149, 223.5].map((x) => ['V', x, 0, 118]),
    ])
    // The header of this table is at its left: the fourth cell starts at 30 + 3 * 74.5 = 253.5 and
    // the first row at 0.
    expect(boxOf(add<CompositeTableNode>(NodeType.VERTICAL_TABLE_CONTAINER).items[0][3])).toEqual([
      253.5, 0, 74.5, 29.5,
    ])
  })
})

it.each([
  [NodeType.HORIZONTAL_LIST_CONTAINER, { size: 1e9 }],
  [NodeType.CLASS_NODE, { fieldCount: 1e9, methodCount: 'x' }],
])('type %d opens from a file that claims any number of items', (type, claimed) => {
  const node = canvas.factory.createCommonFlowNode(canvas, type) as CompositeNode
  // The claim is in place before the node joins the canvas. The limit of 100 holds for the class
  // node's fields and methods together, whatever 'x' is taken for.
  Object.assign(node.compositeNodeData.otherParams, claimed)
  canvas.addNode(node)
  expect(node.getCompositeItemNodes()).toHaveLength(100)
})

describe('items', () => {
  it('of a list are added and removed with their length, down to the last one', () => {
    const list = add<CompositeListNode>(NodeType.HORIZONTAL_LIST_CONTAINER)
    // The card reaches from 65 to 85 below the list's top, within the second item, which reaches
    // from 59.5 to 89.
    const dropped = addNew(canvas, NodeType.CARD, { x: 1010, y: 2065, width: 20, height: 20 })
    expect(dropped.holder).toBe(list.items[1])
    const added = list.addItem()
    // A container is 2 longer than its header and items together: 30 + 5 * 29.5 + 2 = 179.5. The
    // sizes of pools and tables below follow the same sum.
    expect([list.data.style.height, boxOf(added)]).toEqual([179.5, [0, 148, 138, 29.5]])
    expect(rounded(list)).toEqual([0, 0, 0, 0, 1])

    list.removeItem(list.items[1].id)
    // What lies in an item is deleted from the canvas with it, and the items behind close the gap.
    expect(canvas.data!.nodes).not.toContain(dropped)
    expect(boxes(list)).toEqual([30, 59.5, 89, 118.5].map((y) => [0, y, 138, 29.5]))
    const refused = vi.spyOn(toast, 'info').mockImplementation(() => {})
    // Of the four calls three succeed; the last finds a single item, keeps it and shows the
    // message. That leaves 30 + 29.5 + 2 = 61.5.
    for (let count = 0; count < 4; count++) list.removeItem(list.items[0].id)
    expect(refused.mock.calls).toEqual([['少于一个列表项，再删除就没有了！']])
    expect([list.items.length, list.listData.size, list.data.style.height]).toEqual([1, 1, 61.5])
  })

  it('of a swim pool look like the first lane', () => {
    const pool = add<CompositeSwimPoolNode>(NodeType.VERTICAL_SWIM_POOL)
    pool.items[0].updateStyle({ fill: 'pink', headerStyle: { fill: 'red' } })
    const lane = pool.addItem()
    expect([lane.data.style.fill, lane.data.headerData!.fill, pool.data.style.width]).toEqual([
      'pink',
      'red',
      449,
    ])
  })

  it('of a table come and go by rows and columns', () => {
    const table = add<CompositeTableNode>(NodeType.HORIZONTAL_TABLE_CONTAINER)
    table.addCol()
    table.addRow()
    expect(boxOf(table)).toEqual([0, 0, 374.5, 179.5])
    const [, , third] = table.items
    table.removeCol(third[0].id)
    // toContain compares by identity, so this holds only if removeCol replaces the row arrays
    // instead of cutting them in place.
    expect(table.items).not.toContain(third)
    table.removeRow(table.items[0][0].id)
    expect([boxOf(table), table.tableData.nodeIds.map((row) => row.length)]).toEqual([
      [0, 0, 300, 150],
      [4, 4, 4, 4],
    ])
    // Sixteen cells and the table itself: removed cells don't stay behind on the canvas.
    expect(canvas.data!.nodes.length).toBe(17)
  })

  it('follow their container, with what lies in them', () => {
    const list = add<CompositeListNode>(NodeType.HORIZONTAL_LIST_CONTAINER)
    const card = addNew(canvas, NodeType.CARD, { x: 1010, y: 2035, width: 20, height: 20 })
    list.items[0].addNode(card)
    list.move({ offsetX: 5 }, { underway: true })
    expect([boxOf(list.items[0])[0], boxOf(card)[0]]).toEqual([5, 15])

    list.toggleCollapse()
    // Hidden items have to follow as well, or they would reappear 5 short of their container.
    list.move({ offsetX: 5 })
    list.toggleCollapse()
    expect([boxOf(list.items[0])[0], boxOf(card)[0], list.items[0].data.hide]).toEqual([10, 20, false])
    // The items share what header and margin leave: (270 - 30 - 2) / 4 = 59.5.
    list.resize({ height: 270 })
    expect(boxOf(list.items[3])[3]).toBe(59.5)
  })

  it('all grow with a node in one of them, and take their content along', () => {
    const pool = add<CompositeSwimPoolNode>(NodeType.HORIZONTAL_SWIM_POOL)
    const cardAt = (lane: number, y: number) => {
      const card = addNew(canvas, NodeType.CARD, { x: 1100, y: 2000 + y, width: 50, height: 50 })
      pool.items[lane].addNode(card)
      return card
    }
    const [upper, lower] = [cardAt(0, 20), cardAt(1, 170)]
    // The card now ends at 20 + 159 = 179 and its lane at 181. The other lane takes the same
    // height and starts 181 - 149 = 32 lower, which carries its card from 170 to 202.
    upper.resize({ height: 159 })
    expect([boxOf(pool), ...boxes(pool)]).toEqual([
      [0, 0, 460, 364],
      [30, 0, 428, 181],
      [30, 181, 428, 181],
    ])
    expect([upper, lower].map((card) => boxOf(card)[1])).toEqual([20, 202])

    // The card's top goes to 202 - 31 = 171, 10 above its lane. Both lanes grow by 10 to 191 while
    // the pool's lower edge stays, so the upper lane starts at -20 and its card goes from 20 to 0.
    lower.move({ offsetY: -31 }, { quiet: true })
    expect([boxOf(pool)[1], ...boxes(pool).map(([, y]) => y)]).toEqual([-20, -20, 171])
    expect([upper, lower].map((card) => boxOf(card)[1])).toEqual([0, 171])
    pool.removeItem(pool.items[0].id)
    expect([boxOf(pool)[1], boxOf(lower)[1]]).toEqual([-20, -20])
  })
})

it.each([
  NodeType.HORIZONTAL_LIST_CONTAINER,
  NodeType.VERTICAL_SWIM_POOL,
  NodeType.HORIZONTAL_TABLE_CONTAINER,
])('type %d comes back from an undo, and from a file, with the same items in the same order', (type) => {
  const node = add<CompositeNode>(type)
  const saved = (opened = canvas) => JSON.stringify(opened.data!.nodes)
  const before = saved()
  const ids = node.getCompositeItemNodes().map(({ id }) => id)

  // Either branch takes two steps and the collapse is the third, which is why undo and redo count
  // 3. A pool can pass for a list here because it shares addItem, removeItem and items.
  if ('addCol' in node) {
    const table = node as unknown as CompositeTableNode
    table.removeCol(table.items[1][0].id)
    table.addRow()
  } else {
    const stack = node as unknown as CompositeListNode
    stack.addItem()
    stack.removeItem(stack.items[1].id)
  }
  node.toggleCollapse()
  const after = saved()
  canvas.undo(3)
  expect(saved()).toBe(before)
  expect(node.getCompositeItemNodes().map(({ id }) => id)).toEqual(ids)
  expect(node.nodes.map(({ id }) => id)).toEqual(ids)
  canvas.redo(3)
  expect(saved()).toBe(after)

  expect(saved(openText(canvas.generateExportData()))).toBe(after)
})
