import { DiagramType, type NodeStyle, NodeType } from '@/model'
import type { FlowNode } from '@/nodes'
import type { DrawCanvas } from './DrawCanvas'
import { FlowFactory } from './FlowFactory'

/** For tests: a new drawing that is ready for commands, without a page. */
export function openCanvas(kind = DiagramType.PROCESS_DIAGRAM): DrawCanvas {
  const canvas = new FlowFactory().createNewCanvas(kind)
  canvas.factory.setActiveCanvas(canvas)
  canvas.domReady()
  return canvas
}

/** For tests: a drawing that is opened from the text of another. */
export function openText(text: string): DrawCanvas {
  const canvas = new FlowFactory().createHistoryCanvas(JSON.parse(text), undefined, false, undefined, false)
  canvas.domReady()
  return canvas
}

/** For tests: adds a new node of a type, in the look of the type where the style says nothing. */
export function addNew<Node extends FlowNode>(canvas: DrawCanvas, type: NodeType, style: Partial<NodeStyle>) {
  const node = canvas.factory.createCommonFlowNode(canvas, type)
  Object.assign(node.data.style, style)
  return canvas.addNode(node) as Node
}

/** For tests: drags a node to a place, in one step. */
export function drag(node: FlowNode, x: number, y: number) {
  node.move({ x, y }, { underway: true })
  node.move({})
}

/** For tests: adds a node with the box; a rectangle unless another type is asked for. */
export const addBox = (
  canvas: DrawCanvas,
  [x, y, width, height]: [x: number, y: number, width: number, height: number],
  type = NodeType.RECTANGLE,
) => addNew<FlowNode>(canvas, type, { x, y, width, height })

/** For tests: a node type that is let go over the drawing. */
export const drop = (clientX: number, clientY: number, nodeType?: number) =>
  ({
    clientX,
    clientY,
    preventDefault() {},
    dataTransfer: { getData: (type: string) => (type === 'nodeType' ? String(nodeType ?? '') : '') },
  }) as unknown as DragEvent
