import { DiagramType, NodeType } from '@/model'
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

/** For tests: adds a node with the box; a rectangle unless another type is asked for. */
export function addBox(
  canvas: DrawCanvas,
  [x, y, width, height]: [x: number, y: number, width: number, height: number],
  type = NodeType.RECTANGLE,
): FlowNode {
  const node = canvas.factory.createCommonFlowNode(canvas, type)
  Object.assign(node.data.style, { x, y, width, height })
  return canvas.addNode(node)
}
