import { NodeEvent } from '@/model'
import type { BusEvent } from '@/base/bus'
import { FlowContainerNode } from './FlowContainerNode'
import type { FlowNode } from './FlowNode'
import type { NodeCanvas } from './nodeCanvas'
import { holdsBox } from './nodeGeometry'
import { wholeOf } from './whole'

/**
 * Puts a dropped node into the container that it lies in, takes it out of the one it has left, and tells both, also
 * while it is still on its way. A group is in a container as a whole or not at all.
 */
export class ContainerMatcher {
  /** The canvas's containers, collected once a drag. */
  private drag?: { node: FlowNode; containers: readonly FlowNode[] }

  constructor(private canvas: NodeCanvas) {}

  /** The container under the node. Public; nothing here calls it. */
  getMatchContainerNode(event: BusEvent, candidates?: readonly FlowNode[]): FlowContainerNode | undefined {
    return event.source && this.match(wholeOf(event.source), candidates)
  }

  /** Of several containers the highest, of equally high ones the inner or else the first. */
  private match(whole: readonly FlowNode[], candidates = this.canvas.getAllContainerNodes()) {
    let choice: FlowContainerNode | undefined
    let layer = 0
    for (const container of candidates) {
      if (!(container instanceof FlowContainerNode) || !takes(container, whole)) continue
      const { zIndex } = this.canvas.getNodezIndex(container.id)
      if (choice && !(zIndex > layer || (zIndex === layer && container.holder === choice))) continue
      choice = container
      layer = zIndex
    }
    return choice && (itemUnder(choice, whole) ?? choice)
  }

  /** Lifts nodes above the container that they lie in; their order stays. */
  switchNodeZIndex(container: FlowNode, ...nodes: FlowNode[]) {
    const { zIndex: below } = this.canvas.getNodezIndex(container.id)
    const layers = nodes.map(({ id }) => this.canvas.getNodezIndex(id).zIndex)
    const missing = below + 1 - Math.min(...layers)
    if (missing <= 0) return
    nodes.forEach((node, index) => {
      const zIndex = layers[index] + missing
      this.canvas.setNodezIndex(node.id, zIndex, true)
      node.emit(NodeEvent.Z_INDEX_CHNAGE, { zIndex })
    })
  }

  /** A step of a drag. */
  moving(event: BusEvent) {
    const node: FlowNode = event.source
    if (!node.data || node.data.isCompositeItem || node.staysWithHolder) return
    const whole = wholeOf(node)
    const { holder } = node
    let match = holder && this.matchWithin(holder, whole)
    if (holder) {
      if (match === holder) return
      holder.emit(NodeEvent.NODE_OUTING, { node })
    }
    if (this.drag?.node !== node) this.drag = { node, containers: this.canvas.getAllContainerNodes() }
    match ??= this.match(whole, this.drag.containers)

    const highlighted = node.tempContainerNode
    if (highlighted && match !== highlighted) {
      highlighted.emit(NodeEvent.NODE_LEAVE, { node })
      node.clearTempContainerNode()
    } else if (match) {
      this.switchNodeZIndex(match, ...whole)
      node.setTempContainerNode(match)
      match.emit(NodeEvent.NODE_OVER, { node })
    }
  }

  /** The end of a drag, or a new node. */
  moved(event: BusEvent) {
    const node: FlowNode = event.source
    this.drag = undefined
    if (!node.data || node.data.isCompositeItem || node.data.hide || node.staysWithHolder) return
    const whole = wholeOf(node)
    const { holder } = node
    const match = (holder && this.matchWithin(holder, whole)) ?? this.match(whole)
    const changed = whole.filter((member) => !member.staysWithHolder && (!match || member.holder !== match))
    if (match && changed.length) this.switchNodeZIndex(match, ...whole)
    for (const member of changed) this.put(member, match)
  }

  private put(node: FlowNode, container?: FlowContainerNode) {
    const { holder } = node
    holder?.removeNode(node.id, false)
    holder?.emit(NodeEvent.NODE_OUT, { node })
    if (!container) {
      node.tempContainerNode?.emit(NodeEvent.NODE_LEAVE, { node })
      node.clearTempContainerNode()
      return
    }
    if (!node.tempContainerNode) {
      node.setTempContainerNode(container)
      container.emit(NodeEvent.NODE_OVER, { node })
    }
    container.addNode(node, false)
    container.emit(NodeEvent.NODE_IN, { node })
    // It may lie a little over the borders of an item.
    if (container.data.isCompositeItem) node.adjustParentContainerNodeSize()
  }

  /** Where nodes lie within their own container: in an inner one, in the container itself, or nowhere. */
  private matchWithin(holder: FlowContainerNode, whole: readonly FlowNode[]) {
    return (
      this.match(whole, holder.getAllSubContainerNodes()) ??
      (whole.every((node) => holder.isInNode(node)) ? holder : undefined)
    )
  }
}

/** What just fits an item of a composite may lie over its borders. */
const OVER = 4

function itemUnder(container: FlowContainerNode, whole: readonly FlowNode[]): FlowContainerNode | undefined {
  const isIn = (item: FlowNode, node: FlowNode) => {
    const { left, top, right, bottom } = node.borderPos()
    const inner = { left: left + OVER, top: top + OVER, right: right - OVER, bottom: bottom - OVER }
    return holdsBox(item.caculateNodePos(), inner)
  }
  const items = container.getCompositeItemNodes() as FlowContainerNode[]
  return items.find(
    (item) => !item.data.hide && whole.every((node) => item.accepts(node) && isIn(item, node)),
  )
}

/** A hidden container takes nothing, and none takes what it lies in itself. */
const takes = (container: FlowContainerNode, whole: readonly FlowNode[]): boolean =>
  !!container.data &&
  !container.data.hide &&
  whole.every(
    (node) =>
      container !== node && container.accepts(node) && container.isInNode(node) && !container.isChildOf(node),
  )
