import type { Area as Box } from '@/geometry'
import type { NodeData } from '@/model'
import { FlowContainerNode, type FlowNode, holdsBox, holdsPoint, MemberBoxNode } from '@/nodes'
import type { BusEvent } from '@/base/bus'
import { EditorSettings } from '@/base/settings'
import { boundingBox } from '@/base/turnedBox'
import type { DrawCanvas } from './DrawCanvas'
import { textOf } from './keptTexts'

/**
 * Settles what belongs to what around a node: which container it lies in now and, when it is one itself, what that lets
 * go and takes in.
 */
export function settle(canvas: DrawCanvas, node: FlowNode): void {
  match(canvas, node)
  autoRemoveFromContainer(canvas, node)
  autoAddToContainer(canvas, node)
}

/** The container that a node lies in. */
export const containerUnder = (canvas: DrawCanvas, node: FlowNode) =>
  canvas.containerRelationHandler.getMatchContainerNode(drop(node))

/**
 * Takes the nodes beside a container that now lie in it into it, and shows those that lie on its header. A class or table
 * takes only what is dropped on it.
 */
function autoAddToContainer(canvas: DrawCanvas, container: FlowNode): void {
  if (!takesNodes(container) || container.data.isCompositeItem) return
  const { containerRelationHandler: matcher } = canvas
  const area = container.borderPos()
  const { left, top, right, bottom } = area
  const takes = (node: FlowNode) =>
    node instanceof FlowContainerNode
      ? node.isInArea(left, top, right, bottom)
      : node.holder === container.holder && container.covers(node)
  const hides = (box: Box) => holdsBox(area, box) && !holdsBox(box, area)
  for (const node of canvas.data!.nodes) {
    if (node === container || node.data.hide || node.data.isCompositeItem) continue
    if (takes(node) && !(container instanceof MemberBoxNode)) match(canvas, node)
    else if (takes(node) || hides(node.borderPos())) matcher.liftIntoView([node])
  }
}

/** Rows, a longer text or what it holds have made a container larger since the last step: it hides nothing for that. */
export function uncover(canvas: DrawCanvas): void {
  const last = canvas.stateManager.currentState()?.parts.nodes
  for (const container of canvas.getAllContainerNodes()) {
    const text = last?.get(container.id)
    if (!text || container.data.hide || container.data.isCompositeItem || textOf(container) === text) continue
    const { style }: NodeData = JSON.parse(text).data
    if (container.width() <= style.width && container.height() <= style.height) continue
    const before = boundingBox(style)
    const now = container.borderPos()
    const hides = (node: FlowNode) => {
      const box = node.borderPos()
      if (node instanceof FlowContainerNode) return holdsBox(now, box) && !holdsBox(before, box)
      const { x, y } = node.centerPos()
      return holdsPoint(now, x, y) && !holdsPoint(before, x, y)
    }
    for (const node of canvas.data!.nodes) {
      if (node === container || node.data.hide || node.data.isCompositeItem) continue
      if (node.isChildOf(container) || container.isChildOf(node)) continue
      if (hides(node)) canvas.containerRelationHandler.switchNodeZIndex(container, node)
    }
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

const drop = (node: FlowNode): BusEvent => ({ type: 'custom', source: node, data: undefined })

const match = (canvas: DrawCanvas, node: FlowNode) => canvas.containerRelationHandler.moved(drop(node))
