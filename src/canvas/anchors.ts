import { ConnectorStatus, type ElementOptions } from '@/lines'
import { CanvasMode, NodeMode } from '@/model'
import { FlowContainerNode, type FlowNode, MemberBoxNode } from '@/nodes'
import type { DrawCanvas } from './DrawCanvas'
import { findNodeById } from './lookup'

// Where lines start and end at a node.

export function enableSource(canvas: DrawCanvas, nodeId: string): void {
  const node = findNodeById(canvas, nodeId)
  const layer = canvas.lineLineInstance
  if (!node?.data || !layer) return
  node.data.enableSource = true
  const filter: ElementOptions['filter'] = (_, isBeside) => {
    if (!layer.atRest) return !isWithin(node, findNodeById(canvas, layer.otherEnd?.element?.id ?? ''))
    const { mode } = canvas.viewData
    const { data } = node
    if (mode !== CanvasMode.EDIT_LINE && mode !== CanvasMode.SMART) return false
    if (!node.startsLines) return false
    // Beside it the pointer has not made it a source.
    if (isBeside) return !data.isCompositeItem
    return data.mode === NodeMode.SOURCE && !(data.isMoving || data.isResizing)
  }
  layer.enableSource(nodeId, { ...elementOptions(canvas, node), filter })
}

export function enableTarget(canvas: DrawCanvas, nodeId: string): void {
  const node = findNodeById(canvas, nodeId)
  if (!node?.data || !canvas.lineLineInstance) return
  node.data.enableTarget = true
  canvas.lineLineInstance.enableTarget(nodeId, elementOptions(canvas, node))
}

function elementOptions(canvas: DrawCanvas, node: FlowNode): ElementOptions {
  const { props, style } = node.data
  return {
    connectorPositionType: props?.connectorPositionType,
    connectors: props?.connectors,
    maxOutConnectLineCount: props?.maxOutLine,
    maxInConnectLineCount: props?.maxInLine,
    rotateAngle: style.transform?.rotate,
    isGround: (place, otherId) =>
      node instanceof FlowContainerNode &&
      node.isGroundFor(otherId ? findNodeById(canvas, otherId) : null, place),
  }
}

export function disableSource(canvas: DrawCanvas, nodeId: string): void {
  const node = findNodeById(canvas, nodeId)
  if (!node?.data) return
  node.data.enableSource = false
  canvas.lineLineInstance?.disableSource(nodeId)
}

export function disableTarget(canvas: DrawCanvas, nodeId: string): void {
  const node = findNodeById(canvas, nodeId)
  if (!node?.data) return
  node.data.enableTarget = false
  canvas.lineLineInstance?.disableTarget(nodeId)
}

/**
 * A line from a container that holds something can't mean the container itself or what lies in it. Classes and tables
 * are related to themselves.
 */
const isWithin = (node: FlowNode, container: FlowNode | null) =>
  container instanceof FlowContainerNode &&
  !(container instanceof MemberBoxNode) &&
  container.hasChild() &&
  (node === container || node.isChildOf(container))

/** The node's connection element, unless a line is being drawn or moved: that gesture shows the anchors. */
function idleElement(canvas: DrawCanvas, nodeId: string) {
  const layer = canvas.lineLineInstance
  return layer?.atRest ? layer.getElement(nodeId) : undefined
}

/** Shows the node's anchors until the pointer leaves it. */
export function showNodeAnchors(canvas: DrawCanvas, nodeId: string): void {
  const element = idleElement(canvas, nodeId)
  if (!element) return
  canvas.lineLineInstance!.hover.over(element, canvas.viewExtData.cursorPos)
  element.showConnectors(ConnectorStatus.NORMAL)
}

export function hideNodeAnchors(canvas: DrawCanvas, nodeId: string, keepHovered = false): void {
  idleElement(canvas, nodeId)?.hideConnectors(keepHovered)
}
