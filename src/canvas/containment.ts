import { FlowContainerNode, type FlowNode } from '@/nodes'
import type { BusEvent } from '@/base/bus'
import { EditorSettings } from '@/base/settings'
import type { DrawCanvas } from './DrawCanvas'
import { findNodesInArea } from './lookup'

/** Takes the nodes that now lie in a container into it. */
export function autoAddToContainer(canvas: DrawCanvas, container: FlowNode): void {
  if (!takesNodes(container) || container.data.isCompositeItem) return
  const { left, top, right, bottom } = container.borderPos()
  for (const node of findNodesInArea(canvas, left, top, right, bottom)) {
    if (node === container || node.data.hide) continue
    if (!node.inContainer || node instanceof FlowContainerNode) match(canvas, node)
  }
}

/** Lets go what no longer lies in a container. What lies between the items of a composite may lie in one now. */
export function autoRemoveFromContainer(canvas: DrawCanvas, container: FlowNode): void {
  if (!takesNodes(container)) return
  for (const node of (container as FlowContainerNode).getAllSubNodes()) {
    const { holder } = node
    if (!holder?.isInNode(node) || holder.data.isComposite) match(canvas, node)
  }
}

const takesNodes = (container: FlowNode) =>
  EditorSettings.defaultSettings.enableAutoAddNodeToContainer &&
  container instanceof FlowContainerNode &&
  !!container.data &&
  !container.data.collapse

function match(canvas: DrawCanvas, node: FlowNode) {
  const dropped: BusEvent = { type: 'custom', source: node, data: undefined }
  canvas.containerRelationHandler.moved(dropped)
}
