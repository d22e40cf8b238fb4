import { describe, expect, it, vi } from 'vitest'
import { AnchorPosition } from '@/geometry'
import { type ConnectionOptions, LineTargetType } from '@/lines'
import {
  AnchorPositionType,
  DiagramType,
  LineEventType,
  NodeEvent,
  NodeType,
  SplitStrategyType,
} from '@/model'
import { type ClassNode, CompositeListNode, FlowContainerNode, type TreeNode } from '@/nodes'
import { addBox, drop, openCanvas } from './testCanvas'
import { getSelectedNodeIds, selectNewNode } from './selection'

const changesOf = (canvas: ReturnType<typeof openCanvas>) => {
  const changes = vi.fn()
  canvas.on(NodeEvent.PROCESS_DATA_UPDATE, (_, { data }) => changes(data))
  return changes
}

describe('adding and removing', () => {
  it('adds a node on top, connectable, as one change', () => {
    const canvas = openCanvas()
    const below = addBox(canvas, [0, 0, 50, 50])
    const changes = changesOf(canvas)
    const node = addBox(canvas, [10, 10, 50, 50])
    expect(changes).toHaveBeenCalledOnce()
    expect(node.data.style.zIndex).toBeGreaterThan(below.data.style.zIndex!)
    expect(canvas.viewData.nodes.get(node.id)).toMatchObject({
      autoId: node.autoId,
      type: NodeType.RECTANGLE,
    })
    expect(canvas.addConnectLine(below.id, node.id)).not.toBeNull()
  })

  it.each([
    { pointer: { x: 30, y: 20 }, place: [200, 100] },
    { pointer: { x: 400, y: 300 }, place: undefined },
  ])('inserts a node at the pointer, but not at the edge', ({ pointer, place }) => {
    const canvas = openCanvas()
    canvas.viewExtData.cursorPos = pointer
    const { style } = canvas.insertNode(NodeType.TEXT).data
    expect([style.x, style.y]).toEqual(place ?? [pointer.x - style.width / 2, pointer.y - style.height / 2])
    expect(getSelectedNodeIds(canvas)).toHaveLength(1)
  })

  it('inserts nodes one beside the other, in the container at the pointer', () => {
    const canvas = openCanvas()
    const pool = addBox(canvas, [100, 100, 600, 500], NodeType.RECTANGLE_CONTAINER) as FlowContainerNode
    canvas.viewExtData.cursorPos = { x: 300, y: 300 }
    const nodes = [NodeType.TEXT, NodeType.RECTANGLE, NodeType.TEXT].map((type) => canvas.insertNode(type))
    expect(nodes.map(({ holder }) => holder)).toEqual([pool, pool, pool])
    const [first, second, third] = nodes.map(({ data }) => data.style)
    expect(first!.x + first!.width).toBeLessThan(second!.x)
    expect(second!.x + second!.width).toBeLessThan(third!.x)
  })

  it('covers no rows, and no container with another of its size', () => {
    const canvas = openCanvas()
    canvas.viewExtData.cursorPos = { x: 400, y: 300 }
    const { CLASS_NODE, RECTANGLE_CONTAINER, TEXT } = NodeType
    const nodes = [CLASS_NODE, CLASS_NODE, TEXT, RECTANGLE_CONTAINER, RECTANGLE_CONTAINER].map((type) =>
      canvas.insertNode(type),
    )
    const boxes = nodes.map(({ data }) => data.style)
    const [covered] = boxes.filter((a, i) =>
      boxes.some(
        (b, j) =>
          i < j && a.x < b.x + b.width && b.x < a.x + a.width && a.y < b.y + b.height && b.y < a.y + a.height,
      ),
    )
    expect(covered).toBeUndefined()
  })

  it('removes a container with all it holds and their lines', () => {
    const canvas = openCanvas()
    const container = addBox(canvas, [0, 0, 400, 400], NodeType.RECTANGLE_CONTAINER) as FlowContainerNode
    const inner = addBox(canvas, [50, 100, 50, 50])
    const outside = addBox(canvas, [600, 100, 50, 50])
    canvas.addConnectLine(inner.id, outside.id)
    expect(inner.isChildOf(container)).toBe(true)
    canvas.removeNode(container.id)
    expect(canvas.data!.nodes).toEqual([outside])
    expect(canvas.data!.connectors).toEqual([])
    expect(canvas.lineLineInstance!.lines).toEqual([])
  })

  it('can move a node that undo brought back: only its border starts a line', () => {
    const canvas = openCanvas()
    const { id } = addBox(canvas, [100, 100, 120, 40])
    const startsLine = () => canvas.lineLineInstance!.getElement(id)!.canAddOutLine()
    expect(startsLine()).toBe(false)
    canvas.removeNode(id)
    canvas.undo()
    expect(startsLine()).toBe(false)
  })

  it('removes the selected entries of a list as one change', () => {
    const canvas = openCanvas()
    const list = addBox(canvas, [0, 0, 200, 200], NodeType.HORIZONTAL_LIST_CONTAINER) as CompositeListNode
    const [, second, , last] = list.items
    canvas.selectNode(second.id)
    canvas.selectNode(last.id, true)
    expect(canvas.removeSelectedNode()).toBe(false)
    expect(canvas.removeSelectedItems()).toBe(true)
    expect(list.items).toHaveLength(2)
    canvas.undo()
    expect(list.items).toHaveLength(4)
  })

  it('keeps a selected node whose text is being edited', () => {
    const canvas = openCanvas()
    const edited = addBox(canvas, [0, 0, 50, 50])
    addBox(canvas, [100, 0, 50, 50])
    edited.data.enableEdit = true
    canvas.selectAll()
    expect(canvas.removeSelectedNode()).toBe(true)
    expect(canvas.data!.nodes).toEqual([edited])
  })
})

describe('replaceNode', () => {
  it('keeps width, formula, container and lines under a new id', () => {
    const canvas = openCanvas()
    const container = addBox(canvas, [0, 0, 800, 800], NodeType.RECTANGLE_CONTAINER) as FlowContainerNode
    const { id: oldId } = addBox(canvas, [100, 100, 200, 80])
    const after = addBox(canvas, [400, 100, 100, 80])
    canvas.findNodeById(oldId)!.data.enableLatex = true
    const loop = canvas.addConnectLine(oldId, oldId)!
    const line = canvas.addConnectLine(oldId, after.id)!
    canvas.selectNode(after.id)
    expect(canvas.replaceNode(oldId, NodeType.ROUND)).toBe(true)
    // What is typed next is its text.
    const [id] = getSelectedNodeIds(canvas)
    const node = canvas.findNodeById(id)!
    expect(node.data).toMatchObject({
      type: NodeType.ROUND,
      enableLatex: true,
      style: { x: 100, y: 40, width: 200, height: 200 },
    })
    expect([canvas.findNodeById(oldId), canvas.lineLineInstance!.getElement(oldId)]).toEqual([
      null,
      undefined,
    ])
    expect([...canvas.viewData.nodes.keys()]).toEqual([container.id, after.id, id])
    expect([container.getNodes(), [...container.data.nodeIds]]).toEqual([
      [node, after],
      [id, after.id],
    ])
    expect(line.data).toMatchObject({ preNodeId: id, nextNodeId: after.id })
    expect(line.connectorLine!.startElement!.id).toBe(id)
    expect(loop.data).toMatchObject({ preNodeId: id, nextNodeId: id })
  })

  it.each([
    { to: NodeType.HORIZONTAL_LIST_CONTAINER, items: 4 },
    { to: NodeType.RECTANGLE_CONTAINER, items: 0 },
    { to: NodeType.ROUND, items: 0 },
  ])('of a list by type $to leaves $items items, and what was dropped into them', ({ to, items }) => {
    const canvas = openCanvas()
    const list = addBox(canvas, [0, 0, 400, 800], NodeType.VERTICAL_LIST_CONTAINER) as CompositeListNode
    const before = [...list.items]
    const inner = addBox(canvas, [50, 100, 20, 20])
    expect(inner.isChildOf(list)).toBe(true)
    canvas.replaceNode(list.id, to)
    const next = canvas.data!.nodes[0]
    expect(next.data.type).toBe(to)
    expect(next instanceof CompositeListNode ? next.items : []).toEqual(before.slice(0, items))
    expect(canvas.data!.nodes).toHaveLength(2 + items)
    expect(inner.isChildOf(next)).toBe(next instanceof FlowContainerNode)
  })

  it.each([
    { from: NodeType.TEXT, to: NodeType.PROCESS, look: { border: { size: 1 }, fill: '#FFFFFF' } },
    { from: NodeType.ACTIVITY_START, to: NodeType.ACTIVITY_STATE, look: { fill: '#FFFFFF' } },
    { from: NodeType.PROCESS, to: NodeType.RECTANGLE_PICTURE, look: { bgPicture: 'defaultNodeBgPic.png' } },
  ])('of type $from by type $to can be seen and read, and keeps given colours', ({ from, to, look }) => {
    const canvas = openCanvas()
    const { id } = addBox(canvas, [0, 0, 100, 50], from)
    canvas.replaceNode(id, to)
    expect(canvas.data!.nodes[0].data.style).toMatchObject(look)

    canvas.undo()
    canvas.findNodeById(id)!.updateStyle({ fill: '#123456' })
    canvas.replaceNode(id, to)
    expect(canvas.data!.nodes[0].data.style.fill).toBe('#123456')
  })

  it.each([
    { from: NodeType.PROCESS, size: [300, 100], to: NodeType.CONDITION, box: [50, 75, 300, 150] },
    { from: NodeType.PROCESS, size: [120, 40], to: NodeType.CONDITION, box: [30, 80, 160, 80] },
    { from: NodeType.PROCESS, size: [120, 40], to: NodeType.ACTIVITY_SYNC_VERTICAL, box: [100, 60, 20, 120] },
    { from: NodeType.ACTIVITY_START, size: [30, 30], to: NodeType.ACTIVITY_OPERATE, box: [5, 95, 120, 40] },
  ])('of type $from by type $to is as large as that can be used', ({ from, size, to, box }) => {
    const canvas = openCanvas()
    const { id } = addBox(canvas, [50, 100, size[0], size[1]], from)
    canvas.replaceNode(id, to)
    const { x, y, width, height } = canvas.data!.nodes[0].data.style
    expect([x, y, width, height]).toEqual(box)
  })

  it('of a frame stays round what it holds', () => {
    const canvas = openCanvas()
    const frame = addBox(canvas, [50, 50, 400, 250], NodeType.DASHED_SPLIT_ROUND_RECT_CONTAINER)
    const inner = addBox(canvas, [100, 100, 80, 40])
    canvas.replaceNode(frame.id, NodeType.VERTICAL_TITLE_RECT_CONTAINER)
    expect(inner.holder!.data.style).toMatchObject({ x: 50, y: 50, width: 400, height: 250 })
  })

  it('of a root turns its tree into the direction of the new one', () => {
    const canvas = openCanvas()
    const root = addBox(canvas, [300, 100, 120, 80], NodeType.TREE_ROOT) as TreeNode
    const branches = [0, 1].map(() => root.addChildNodeLast() as TreeNode)
    const leaf = branches[0].addChildNodeLast()!
    canvas.replaceNode(root.id, NodeType.TREE_ROOT_BOTTOM)
    const next = canvas.data!.nodes[0]
    const tops = [next, ...branches, leaf].map(({ data }) => data.style.y)
    expect([tops[1] > tops[0] + next.height(), tops[2] === tops[1], tops[3] > tops[1]]).toEqual([
      true,
      true,
      true,
    ])
    const { start, end } = canvas.getLine(next.id, branches[0].id)!.connectorLine!
    expect([start.connector?.relativePosition, end.connector?.relativePosition]).toEqual([
      'BOTTOM_MIDDLE',
      'TOP_MIDDLE',
    ])
  })

  it('makes a class an interface with the same rows, as high as they were', () => {
    const canvas = openCanvas()
    const box = addBox(canvas, [0, 0, 290, 200], NodeType.CLASS_NODE) as ClassNode
    for (let i = 0; i < 20; i++) box.addField({ name: `f${i}` })
    const rows = () => canvas.data!.nodes.slice(1).map(({ id, data }) => [id, data.style.height])
    const before = rows()
    canvas.replaceNode(box.id, NodeType.INTERFACE_NODE_ONLY_METHOD)
    expect(rows()).toEqual(before)
    expect((canvas.data!.nodes[0] as ClassNode).classData.type).toBe('INTERFACE')
  })

  it.each([NodeType.HORIZONTAL_SWIM_POOL, NodeType.HORIZONTAL_TITLE_RECT_CONTAINER])(
    'can turn a plain node or container into type %s and back, with its text as title',
    (titled) => {
      for (const plain of [NodeType.PROCESS, NodeType.HORIZONTAL_RECT_CONTAINER]) {
        const canvas = openCanvas()
        const node = addBox(canvas, [0, 0, 400, 100], plain)
        node.data.content = 'Orders'
        canvas.replaceNode(node.id, titled)
        const box = canvas.data!.nodes[0]
        expect(box.data).toMatchObject({ content: '', headerData: { title: 'Orders' } })
        canvas.replaceNode(box.id, plain)
        expect(canvas.data!.nodes.map(({ data }) => data.content)).toEqual(['Orders'])
        canvas.undo()
        canvas.undo()
        expect(canvas.data!.nodes.map(({ data }) => data.type)).toEqual([plain])
      }
    },
  )
})

describe('a line that waits for its end node', () => {
  const waiting = (
    canvas = openCanvas(),
    from = addBox(canvas, [100, 100, 120, 60]),
    options?: ConnectionOptions,
  ) => {
    const line = canvas.lineLineInstance!.addNewLine(from.id, undefined, options)
    const type = LineEventType.LINE_ADD
    canvas.lineLineInstance!.emit(type, { sourceType: LineTargetType.CANVAS, type, line, sourceId: from.id })
    canvas.autoShowInsertNode(line.id)
    return { canvas, from, line }
  }

  it('joins the next node and lines it up', async () => {
    const { canvas, from, line } = waiting()
    const node = addBox(canvas, [110, 300, 120, 60])
    await vi.waitFor(() => expect(line.endElement?.id).toBe(node.id))
    expect(node.data.style.x).toBe(from.data.style.x)
    expect(canvas.getLine(from.id, node.id)?.id).toBe(line.id)
    expect(canvas.autoConnectEndNode).toBe(false)
  })

  it.each([
    ['a little aside', 230, [310, 270], [310, 215]],
    ['far aside', 600, [600, 300], [160, 300]],
  ])('leaves a node where it was put %s, and meets its side at a right angle', async (_, x, end, bend) => {
    const { canvas, line } = waiting(undefined, undefined, {
      line: { strategyType: SplitStrategyType.BROKEN_STRAIT_LINE },
      sourceConnector: [AnchorPositionType.BORDER_RELATIVE, AnchorPosition.BOTTOM_MIDDLE],
      endPos: { x, y: 300 },
    })
    const node = addBox(canvas, [x, 270, 160, 60])
    await vi.waitFor(() => expect(line.endElement?.id).toBe(node.id))
    expect(node.data.style).toMatchObject({ x, y: 270 })
    const { xStart, xEnd, yStart, yEnd } = line.drawnSegments().at(-1)!
    expect({ end: [xEnd, yEnd], bend: [xStart, yStart] }).toEqual({ end, bend })
  })

  it('stays loose when a node is inserted at the pointer', async () => {
    const { canvas, line } = waiting()
    canvas.insertNode(NodeType.RECTANGLE_PICTURE)
    await new Promise((resolve) => setTimeout(resolve, 20))
    expect(line.endElement).toBeFalsy()
  })

  it.each([
    [160, 20],
    [60, 70],
    [200, 0],
  ])('puts a node %d wide that is picked for its end at the border of a column into that', (width, x) => {
    const canvas = openCanvas()
    addBox(canvas, [40, 100, 120, 40])
    const { line } = waiting(canvas, addBox(canvas, [400, 300, 160, 80]), { endPos: { x: 164, y: 340 } })
    const node = canvas.factory.createCommonFlowNode(canvas, NodeType.RECTANGLE)
    Object.assign(node.data.style, { x: line.xEnd - width, y: 300, width, height: 80 })
    canvas.addInPlace(node)
    expect(node.data.style.x).toBe(x)
  })

  it('means a place in a lane also when it comes from outside the pool, and the pool at its border', () => {
    const canvas = openCanvas()
    const from = addBox(canvas, [40, 180, 120, 40])
    const pool = addBox(canvas, [300, 100, 500, 300], NodeType.HORIZONTAL_SWIM_POOL) as FlowContainerNode
    const isGroundAt = (clientX: number) => pool.isGroundFor(from, { clientX, clientY: 170 })
    expect([500, 302].map(isGroundAt)).toEqual([true, false])
  })

  it('brings the step that is picked for its end into the lane there, which grows for it', () => {
    const canvas = openCanvas()
    addBox(canvas, [150, 40, 300, 400], NodeType.VERTICAL_SWIM_POOL)
    const { line } = waiting(canvas, addBox(canvas, [165, 180, 120, 40]), { endPos: { x: 310, y: 200 } })
    const node = canvas.factory.createCommonFlowNode(canvas, NodeType.CONDITION)
    Object.assign(node.data.style, { x: line.xEnd, y: 160, width: 160, height: 80 })
    canvas.addInPlace(node)
    expect(node.holder?.data.isCompositeItem).toBe(true)
    expect(node.holder!.isInNode(node)).toBe(true)
  })

  it('leaves a step that is picked for its end in the next lane beside the border of that', () => {
    const canvas = openCanvas()
    const pool = addBox(canvas, [150, 40, 300, 400], NodeType.VERTICAL_SWIM_POOL)
    const { line } = waiting(canvas, addBox(canvas, [315, 200, 120, 40]), { endPos: { x: 226, y: 220 } })
    const node = canvas.factory.createCommonFlowNode(canvas, NodeType.PROCESS)
    Object.assign(node.data.style, { x: line.xEnd - 120, y: 200, width: 120, height: 40 })
    canvas.addInPlace(node)
    expect(node.data.style.x).toBeGreaterThan(pool.data.style.x)
    expect(pool.data.style.width).toBe(300)
  })

  it.each([520, 565])(
    'puts a step that is picked for its end at %i into the middle of the next lane',
    (x) => {
      const canvas = openCanvas()
      addBox(canvas, [150, 40, 500, 400], NodeType.VERTICAL_SWIM_POOL)
      const { line } = waiting(canvas, addBox(canvas, [215, 200, 120, 40]), { endPos: { x, y: 220 } })
      const node = canvas.factory.createCommonFlowNode(canvas, NodeType.PROCESS)
      Object.assign(node.data.style, { x: line.xEnd, y: 200, width: 120, height: 40 })
      canvas.addInPlace(node)
      const { left, right } = node.holder!.borderPos()
      expect(Math.abs(node.centerPos().x - (left + right) / 2)).toBeLessThan(1)
    },
  )

  it('lines a step that is picked for its end up with no row in which that would cover another one', () => {
    const canvas = openCanvas()
    const beside = addBox(canvas, [338, 75, 120, 40])
    addBox(canvas, [598, 55, 160, 80], NodeType.CONDITION)
    waiting(canvas, addBox(canvas, [238, 333, 160, 80], NodeType.CONDITION), { endPos: { x: 318, y: 145 } })
    const node = canvas.factory.createCommonFlowNode(canvas, NodeType.PROCESS)
    Object.assign(node.data.style, { x: 258, y: 105, width: 120, height: 40 })
    canvas.addInPlace(node)
    expect(node.data.style.y).toBe(beside.data.style.y + 30)
  })

  it('takes a step that is dropped over the border of a pool into the lane there, with room beside it', () => {
    const canvas = openCanvas()
    const pool = addBox(canvas, [70, 40, 460, 300], NodeType.HORIZONTAL_SWIM_POOL)
    canvas.onDragDrop(drop(500, 256, NodeType.CONDITION))
    const node = canvas.data!.nodes.at(-1)!
    expect(node.holder?.data.isCompositeItem).toBe(true)
    expect(pool.borderPos().right - node.borderPos().right).toBeGreaterThanOrEqual(8)
  })

  // Its end lies at 400, 130.
  it.each([
    ['joins a step that is dropped on its end, and lines it up', NodeType.RECTANGLE, [440, 150], true],
    ['joins one right beside it', NodeType.RECTANGLE, [470, 120], true],
    ['joins a small block', NodeType.SMALL_SQUARE_NODE, [420, 140], true],
    ['stays loose beside one that is farther away', NodeType.RECTANGLE, [490, 130], false],
    ['stays loose on what takes no lines', NodeType.START, [460, 130], false],
    ['stays loose in a container', NodeType.HORIZONTAL_RECT_CONTAINER, [400, 130], false],
  ] as const)('%s', (_, type, [x, y], joins) => {
    const endPos = { x: 400, y: 130 }
    const { canvas, from, line } = waiting(undefined, undefined, { endPos })
    canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
    canvas.onDragDrop(drop(x, y, type))
    const [, node] = canvas.data!.nodes
    expect([line.endElement?.id, canvas.getLine(from.id, node.id)?.id]).toEqual(
      joins ? [node.id, line.id] : [undefined, undefined],
    )
    if (joins) expect(node.centerPos().y).toBe(130)
    canvas.undo()
    expect(canvas.data!.nodes).toEqual([from])
    expect(canvas.lineLineInstance!.lines).toMatchObject([{ id: line.id, endElement: undefined, xEnd: 400 }])
  })

  it('comes to the middle of the side of a copy that is pasted on its end', async () => {
    const canvas = openCanvas()
    const from = addBox(canvas, [100, 60, 120, 140])
    const { line } = waiting(canvas, from, { endPos: { x: 400, y: 130 } })
    canvas.copyCurrentNode(from.id)
    canvas.viewExtData.cursorPos = { x: 404, y: 126 }
    canvas.pasteClipboardData()
    const [copy] = canvas.data!.selectNodes
    expect(line.endElement?.id).toBe(copy.id)
    expect(copy.centerPos().y).toBe(130)
    expect(line.yEnd).toBe(130)
  })

  it('is named next when it ends on an activation, and undone with that in one step', async () => {
    const canvas = openCanvas(DiagramType.SEQUENCE_DIAGRAM)
    for (const x of [100, 400]) addBox(canvas, [x, 10, 120, 400], NodeType.SEQUENCE_OBJECT_LIFE_LINE)
    const { line } = waiting(canvas, addBox(canvas, [149, 150, 22, 90], NodeType.SEQUENCE_ACTIVATION))
    // The picker opens once the line is drawn.
    await new Promise((resolve) => setTimeout(resolve))
    canvas.autoShowInsertNode(line.id)
    const bar = addBox(canvas, [449, 250, 22, 90], NodeType.SEQUENCE_ACTIVATION)
    canvas.selectNewNode(bar)
    await vi.waitFor(() => expect(canvas.data!.selectConnectors.map(({ id }) => id)).toEqual([line.id]))
    expect(line.yEnd).toBeCloseTo(line.yStart)
    canvas.undo()
    expect(canvas.data!.nodes).toHaveLength(3)
    expect(canvas.lineLineInstance!.lines).toEqual([])
  })

  it('is gone for good when it was deleted meanwhile', async () => {
    const { canvas, line } = waiting()
    canvas.removeLineById(line.id)
    addBox(canvas, [110, 300, 120, 60])
    await new Promise((resolve) => setTimeout(resolve))
    expect(canvas.generateExportObjectData().data.otherData!.lines).toEqual([])
  })

  it('gives up when the picker was closed twice', () => {
    const { canvas } = waiting()
    canvas.showInsertNodeCount = 2
    const changes = changesOf(canvas)
    addBox(canvas, [110, 300, 120, 60])
    expect(changes).toHaveBeenCalledOnce()
    expect(canvas.autoConnectEndNode).toBe(false)
  })
})

it.each([
  [NodeType.VERTICAL_SWIM_POOL, [230, 300]],
  [NodeType.HORIZONTAL_SWIM_POOL, [410, 200]],
])('goes on in the lane of the selected step when the next comes without a place (%i)', (type, place) => {
  const canvas = openCanvas()
  addBox(canvas, [100, 100, 700, 600], type)
  const last = addBox(canvas, [170, 180, 120, 40])
  canvas.takeIntoLane(last)
  selectNewNode(canvas, last)
  const node = canvas.factory.createCommonFlowNode(canvas, NodeType.RECTANGLE)
  Object.assign(node.data.style, { x: 110, y: 50, width: 120, height: 40 })
  expect(canvas.addInLane(node)).toBe(true)
  expect([node.centerPos().x, node.centerPos().y, node.holder]).toEqual([...place, last.holder])
})

it('goes on in the lane that was clicked', () => {
  const canvas = openCanvas()
  const pool = addBox(canvas, [100, 100, 700, 600], NodeType.VERTICAL_SWIM_POOL) as FlowContainerNode
  const lanes = pool.getCompositeItemNodes()
  const added = [600, 300, 900].map((x) => {
    canvas.unselectAll()
    canvas.pressed = { x, y: 500 }
    const node = canvas.factory.createCommonFlowNode(canvas, NodeType.RECTANGLE)
    canvas.addInLane(node)
    return lanes.indexOf(node.holder!)
  })
  // Beside the pool it is the lane filled last.
  expect(added).toEqual([1, 0, 0])
})
