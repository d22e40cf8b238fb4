import { NodeEvent } from '@/model'
import type { BusEvent } from '@/base/bus'
import { FlowContainerNode } from './FlowContainerNode'
import type { FlowNode } from './FlowNode'
import type { NodeCanvas } from './nodeCanvas'

/**
 * Puts a dropped node into the container that it lies in, takes it out of the one it has left, and tells both, also
 * while it is still on its way.
 */
export class ContainerMatcher {
  /** The canvas's containers, collected once a drag. */
  private drag?: { node: FlowNode; containers: readonly FlowNode[] }

  constructor(private canvas: NodeCanvas) {}

  /** The container under the node: of several the highest, of equally high ones the inner or else the first. */
  getMatchContainerNode(event: BusEvent, candidates?: readonly FlowNode[]): FlowContainerNode | undefined {
    const node: FlowNode | undefined = event.source
    if (!node) return undefined
    let choice: FlowContainerNode | undefined
    let layer = 0
    for (const container of candidates ?? this.canvas.getAllContainerNodes()) {
      if (!(container instanceof FlowContainerNode) || !takes(container, node)) continue
      const { zIndex } = this.canvas.getNodezIndex(container.id)
      if (choice && !(zIndex > layer || (zIndex === layer && container.holder === choice))) continue
      choice = container
      layer = zIndex
    }
    return choice && (itemUnder(choice, node) ?? choice)
  }

  /** Lifts a node above the container that it lies in. */
  switchNodeZIndex(container: FlowNode, node: FlowNode) {
    const { zIndex: below } = this.canvas.getNodezIndex(container.id)
    const { zIndex: own } = this.canvas.getNodezIndex(node.id)
    if (below < own) return
    const zIndex = below + 1
    this.canvas.setNodezIndex(node.id, zIndex, true)
    node.emit(NodeEvent.Z_INDEX_CHNAGE, { zIndex })
  }

  /** A step of a drag. */
  moving(event: BusEvent) {
    const node: FlowNode = event.source
    if (!node.data || node.data.isCompositeItem || node.staysWithHolder) return
    const { holder } = node
    let match = holder && this.matchWithin(holder, event)
    if (holder) {
      if (match === holder) return
      holder.emit(NodeEvent.NODE_OUTING, { node })
    }
    if (this.drag?.node !== node) this.drag = { node, containers: this.canvas.getAllContainerNodes() }
    match ??= this.getMatchContainerNode(event, this.drag.containers)

    const highlighted = node.tempContainerNode
    if (highlighted && match !== highlighted) {
      highlighted.emit(NodeEvent.NODE_LEAVE, { node })
      node.clearTempContainerNode()
    } else if (match) {
      this.switchNodeZIndex(match, node)
      node.setTempContainerNode(match)
      match.emit(NodeEvent.NODE_OVER, { node })
    }
  }

  /** The end of a drag, or a new node. */
  moved(event: BusEvent) {
    const node: FlowNode = event.source
    this.drag = undefined
    if (!node.data || node.data.isCompositeItem || node.data.hide || node.staysWithHolder) return
    const { holder } = node
    let match = holder && this.matchWithin(holder, event)
    if (holder) {
      if (match === holder) return
      holder.removeNode(node.id, false)
      holder.emit(NodeEvent.NODE_OUT, { node })
    }
    match ??= this.getMatchContainerNode(event)

    if (!match) {
      node.tempContainerNode?.emit(NodeEvent.NODE_LEAVE, { node })
      node.clearTempContainerNode()
      return
    }
    if (!node.tempContainerNode) {
      node.setTempContainerNode(match)
      match.emit(NodeEvent.NODE_OVER, { node })
    }
    this.switchNodeZIndex(match, node)
    match.addNode(node, false)
    match.emit(NodeEvent.NODE_IN, { node })
    // It may lie a little over the borders of an item.
    if (match.data.isCompositeItem) node.adjustParentContainerNodeSize()
  }

  /** Where a node lies within its own container: in an inner one, in the container itself, or nowhere. */
  private matchWithin(holder: FlowContainerNode, event: BusEvent) {
    return (
      this.getMatchContainerNode(event, holder.getAllSubContainerNodes()) ??
      (holder.isInNode(event.source) ? holder : undefined)
    )
  }
}

/** What just fits an item of a composite may lie over its borders. */
const OVER = 4

function itemUnder(container: FlowContainerNode, node: FlowNode): FlowContainerNode | undefined {
  const { x, y, width, height } = node.data.style
  const isIn = (item: FlowNode) =>
    item.isInNodePos(x + OVER, y + OVER) && item.isInNodePos(x + width - OVER, y + height - OVER)
  const items = container.getCompositeItemNodes() as FlowContainerNode[]
  return items.find((item) => !item.data.hide && item.accepts(node) && isIn(item))
}

/** A hidden container takes nothing, and none takes what it lies in itself. */
function takes(container: FlowContainerNode, node: FlowNode): boolean {
  return (
    container !== node &&
    !!container.data &&
    !container.data.hide &&
    container.accepts(node) &&
    container.isInNode(node) &&
    !container.isChildOf(node)
  )
}
