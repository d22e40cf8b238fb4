import { FlowContainerNode, type FlowNode, MemberBoxNode } from '@/nodes'
import type { BusEvent } from '@/base/bus'
import { EditorSettings } from '@/base/settings'
import type { DrawCanvas } from './DrawCanvas'

/**
 * Settles what belongs to what around a node: which container it lies in now and, when it is one itself, what that lets
 * go and takes in.
 */
export function settle(canvas: DrawCanvas, node: FlowNode): void {
  match(canvas, node)
  autoRemoveFromContainer(canvas, node)
  autoAddToContainer(canvas, node)
}

/** Takes the nodes beside a container that now lie in it into it, and shows those that lie on its header. */
function autoAddToContainer(canvas: DrawCanvas, container: FlowNode): void {
  if (!takesNodes(container) || container.data.isCompositeItem) return
  const { left, top, right, bottom } = container.borderPos()
  // Tables stand exactly below each other.
  const beside = container instanceof MemberBoxNode ? 1 : 0
  for (const node of canvas.data!.nodes) {
    if (node === container || node.data.hide) continue
    const isMeant =
      node instanceof FlowContainerNode
        ? node.isInArea(left - beside, top, right + beside, bottom)
        : node.holder === container.holder && container.covers(node)
    if (isMeant) match(canvas, node)
  }
}

/** Lets go what no longer lies in a container. What lies between the items of a composite may lie in one now. */
function autoRemoveFromContainer(canvas: DrawCanvas, container: FlowNode): void {
  if (!takesNodes(container)) return
  for (const node of (container as FlowContainerNode).getAllSubNodes()) {
    const { holder } = node
    if (holder && isOnlyCut(holder, node)) continue
    if (!holder?.isInNode(node) || holder.data.isComposite) match(canvas, node)
  }
}

/** Whether a lane or cell has become too small for what begins in it: made larger again, it has room for it. */
const isOnlyCut = (item: FlowContainerNode, node: FlowNode) =>
  item.data.isCompositeItem &&
  !!item.holder?.isInNode(node) &&
  item.isInNodePos(node.data.style.x, node.data.style.y)

const takesNodes = (container: FlowNode) =>
  EditorSettings.defaultSettings.enableAutoAddNodeToContainer &&
  container instanceof FlowContainerNode &&
  !!container.data &&
  !container.data.collapse

function match(canvas: DrawCanvas, node: FlowNode) {
  const dropped: BusEvent = { type: 'custom', source: node, data: undefined }
  canvas.containerRelationHandler.moved(dropped)
}
