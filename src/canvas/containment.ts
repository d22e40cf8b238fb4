import { NodeEvent } from '@/model'
import { FlowContainerNode, type FlowNode } from '@/nodes'
import type { BusEvent } from '@/base/bus'
import { EditorSettings } from '@/base/settings'
import type { DrawCanvas } from './DrawCanvas'
import { setNodezIndex } from './layers'
import { findNodesInArea } from './lookup'

/**
 * Does what the container matcher decides: puts nodes into containers, takes them out and lifts them above.
 * The command that moved the node announces the change. The result ends the watch.
 */
export function watchContainers(canvas: DrawCanvas): () => void {
  const reactions: [NodeEvent, (source: FlowNode, data: { node: FlowNode; zIndex?: number }) => unknown][] = [
    [
      NodeEvent.NODE_IN,
      (container, { node }) => container instanceof FlowContainerNode && container.addNode(node, false),
    ],
    [
      NodeEvent.NODE_OUT,
      (container, { node }) => container instanceof FlowContainerNode && container.removeNode(node.id, false),
    ],
    [
      NodeEvent.Z_INDEX_CHNAGE,
      (node, { zIndex }) => {
        if (zIndex) setNodezIndex(canvas, node.id, zIndex, true)
      },
    ],
  ]
  const stops = reactions.map(([name, react]) => {
    const listener = canvas.on(name, (_, { source, data }) => void react(source, data))
    return () => canvas.off(name, listener)
  })
  return () => stops.forEach((stop) => stop())
}

/** Takes the nodes that now lie in a container into it. */
export function autoAddToContainer(canvas: DrawCanvas, container: FlowNode): void {
  if (!takesNodes(container) || container.data.isCompositeItem) return
  const { left, top, right, bottom } = container.area().pos
  for (const node of findNodesInArea(canvas, left, top, right, bottom)) {
    if (node === container || node.data.hide || node.inGroup) continue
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
