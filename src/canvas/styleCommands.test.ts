/*
 * Applies looks to the selection, to the whole drawing and to the defaults for new nodes, then
 * compares what each node stores, what it shows and what the canvas remembers. Some tests call the
 * commands through the canvas, others directly with the canvas as first argument. A fresh canvas
 * for each test matters because remembered looks add up from one command to the next. Where a test
 * counts change events, the drawing is built first and the listener added afterwards.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { type ContainerNodeData, NodeEvent, NodeType } from '@/model'
import type { ClassNode, CompositeListNode } from '@/nodes'
import type { DrawCanvas } from './DrawCanvas'
import { addBox, openCanvas } from './testCanvas'
import { updateAllNodeStyle, updateNodeStyle } from './styleCommands'

let canvas: DrawCanvas
let changes: ReturnType<typeof vi.fn>
beforeEach(() => {
  canvas = openCanvas()
  changes = vi.fn()
})
/**
 * Counts from the call on, so whatever is emitted while the drawing is being built stays out of
 * it.
 */
const countChanges = () => canvas.on(NodeEvent.PROCESS_DATA_UPDATE, changes as () => void)

it.each([true, false])('changes nodes, headers and lines alike, header-aware: %s', (headerAware) => {
  const container = addBox(canvas, [0, 100, 300, 300], NodeType.COLLAPSE_RECTANGLE_CONTAINER)
  const node = addBox(canvas, [500, 100, 50, 50])
  const line = canvas.addConnectLine(node.id, node.id)!
  const own = container.data.style.color
  canvas.selectAll()
  countChanges()
  // A colour without a fill is not a whole look, so no grounds are searched and each node simply
  // gets the part that shows on it.
  const patch = { color: 'red', headerStyle: { color: 'red' }, line: { color: 'red' } }
  canvas.updateSelectedNodesStyle(patch, headerAware)
  expect(node.data.style.color).toBe('red')
  expect((container.data as ContainerNodeData).headerData!.color).toBe('red')
  // A header-aware call passes a container with a header only `headerStyle`, `border`,
  // `fillOpacity` and `visible`; the plain `color` is dropped and the body keeps its own.
  expect(container.data.style.color).toBe(headerAware ? own : 'red')
  expect(line.data.style.color).toBe('red')
  expect([canvas.viewExtData.nodeStyle.color, canvas.viewExtData.lineOptions.color]).toEqual(['red', 'red'])
  // Two nodes and a line change, but the event is emitted once, after all of them.
  expect(changes).toHaveBeenCalledOnce()
})

it('styles the whole drawing but texts, pictures and comments', () => {
  const types = [NodeType.RECTANGLE, NodeType.TEXT, NodeType.RECTANGLE_PICTURE, NodeType.COMMENT]
  const nodes = types.map((type, index) => addBox(canvas, [index * 200, 10, 100, 50], type))
  countChanges()
  updateAllNodeStyle(canvas, { color: 'red' })
  expect(nodes.map(({ data }) => data.style.color === 'red')).toEqual([true, false, false, false])
  expect(changes).toHaveBeenCalledOnce()
})

it('gives a text the colour of a look only with the ground that goes with it', () => {
  updateNodeStyle(canvas, { color: 'white', fill: '#123456', border: { size: 0 } })
  // Creates a node without selecting or styling it, so its colours come from its type and the
  // remembered look alone.
  const look = (type: NodeType) => {
    const { color, fill } = canvas.factory.createCommonFlowNode(canvas, type).data.style
    return [color, fill]
  }
  // The white text is taken only together with the fill. The fourth type accepts the fill but
  // keeps its dark text, and the last refuses both.
  expect(look(NodeType.PROCESS)).toEqual(['white', '#123456'])
  expect(look(NodeType.SERVER)).toEqual(['#0E0E0E', '#FFFFFF'])
  expect(look(NodeType.ACTIVITY_START)).toEqual(['#FFFFFF', '#000000'])
  expect(look(NodeType.USER_TYPE)).toEqual(['#0E0E0E', '#123456'])
  expect(look(NodeType.SQUARE_CONTAINER)).toEqual(['#0E0E0E', expect.not.stringMatching('#123456')])
})

it('remembers for new nodes only what showed on the selected ones', () => {
  const [icon, row] = [NodeType.SERVER, NodeType.CLASS_NODE].map((type, i) =>
    addBox(canvas, [300 * i, 10, 100, 100], type),
  )
  for (const node of [icon, (row as ClassNode).fieldNodes[0]]) {
    canvas.selectNode(node.id)
    // Compared as text, because the alignment need not be a plain string and has to match by
    // value.
    const before = JSON.stringify(node.data.style.textAlign)
    canvas.updateSelectedNodesStyle({ textAlign: 'right', shadow: { enable: true }, fontSize: 20 })
    expect([node.data.style.fontSize, JSON.stringify(node.data.style.textAlign)]).toEqual([20, before])
  }
  canvas.selectNode(icon.id)
  // Two separate calls, as colour and fill in one patch would count as a whole look and be fitted
  // to the node's ground first. Neither may turn up in the remembered look.
  canvas.updateSelectedNodesStyle({ color: 'red' })
  canvas.updateSelectedNodesStyle({ fill: 'red' })
  expect(canvas.viewExtData.nodeStyle).toEqual({ fontSize: 20, shadow: { enable: true } })
})

it('gives new shapes the letters of shapes, not those of a title or comment', () => {
  const look = { fontSize: 24, fontWeight: 'bold' }
  // The shape has to come last: the remembered look is not reset between rounds, so the empty
  // results are only possible before it.
  for (const [type, remembered] of [
    [NodeType.TEXT, {}],
    [NodeType.COMMENT, {}],
    [NodeType.PROCESS, look],
  ] as const) {
    canvas.selectNode(addBox(canvas, [0, 10, 100, 50], type).id)
    canvas.updateSelectedNodesStyle(look)
    expect(canvas.viewExtData.nodeStyle).toEqual(remembered)
  }
})

it('shows on the rows and cells of a composite what is chosen for its body, also on new ones', () => {
  const list = addBox(canvas, [0, 10, 200, 200], NodeType.HORIZONTAL_LIST_CONTAINER) as CompositeListNode
  canvas.selectNode(list.id)
  canvas.updateSelectedNodesStyle({ fill: 'red', border: { color: 'blue' } })
  // Added after the styling, so the new item must take the fill from what the list has stored.
  list.addItem()
  // A set of one value proves that all items agree, and would also fail for a list without items.
  expect(new Set(list.items.map(({ data }) => data.style.fill))).toEqual(new Set(['red']))
  expect(new Set([...list.componentLines.values()].map(({ data }) => data.color))).toEqual(new Set(['blue']))
})

it('drops a preview without a trace', () => {
  const node = addBox(canvas, [0, 10, 100, 50])
  canvas.addConnectLine(node.id, node.id)
  const before = canvas.generateExportData()
  countChanges()
  updateAllNodeStyle(canvas, { color: 'red' }, true)
  canvas.updateAllLineStyle({ color: 'red' }, true)
  // `currentStyle` is what is shown and `style` what is stored; a preview touches just the first,
  // which is why the export stays equal.
  expect(node.data.currentStyle!.color).toBe('red')
  expect(canvas.generateExportData()).toBe(before)
  // Without a patch the stored look is shown again, and no change is reported.
  updateAllNodeStyle(canvas)
  canvas.updateAllLineStyle()
  expect(node.data.currentStyle!.color).toBe(node.data.style.color)
  expect(changes).not.toHaveBeenCalled()
})

it('keeps place and size out of the look of new nodes', () => {
  // The command deletes place and size from the very object it is given, so a caller that still
  // needs them must hand over a copy.
  updateNodeStyle(canvas, { x: 5, width: 10, fill: 'red' })
  expect(canvas.viewExtData.nodeStyle).toEqual({ fill: 'red' })
})

it('brings the hand-drawn look back with undo', () => {
  const node = addBox(canvas, [0, 10, 100, 50])
  canvas.updateSketch({ enableStroke: true })
  canvas.updateSketch({ enableStroke: false })
  // Watched only now, because updateSketch redraws each node itself and those calls would satisfy
  // the last check without any undo.
  const draw = vi.spyOn(node, 'updateImageStyle')
  canvas.undo()
  expect(canvas.viewExtData.sketch.enableStroke).toBe(true)
  expect(draw).toHaveBeenCalled()
})

it('ends the hand-drawn fill with the hand-drawn stroke', () => {
  canvas.updateSketch({ enableStroke: true, enableFill: true, roughness: 2 })
  // Asks for the fill again on purpose: it is first set to true, then put back to false because
  // the stroke is off.
  canvas.updateSketch({ enableStroke: false, enableFill: true, roughness: 2 })
  expect(canvas.viewExtData.sketch.enableFill).toBe(false)
})
