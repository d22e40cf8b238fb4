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
    let choice: { container: FlowNode; place: FlowContainerNode } | undefined
    let layer = 0
    for (const container of candidates) {
      const place = container instanceof FlowContainerNode && placeIn(container, whole)
      if (!place) continue
      const { zIndex } = this.canvas.getNodezIndex(container.id)
      if (choice && !(zIndex > layer || (zIndex === layer && container.holder === choice.container))) continue
      choice = { container, place }
      layer = zIndex
    }
    return choice?.place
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
    this.liftIntoView(whole)
  }

  /**
   * What lies on a container that doesn't take it there, as on its header, doesn't vanish behind it. How containers
   * overlap is left to the user, as long as something is seen of both.
   */
  liftIntoView(whole: readonly FlowNode[]) {
    for (const container of this.canvas.getAllContainerNodes()) {
      const belongs = (node: FlowNode) => container === node || container.isChildOf(node)
      const hides = (node: FlowNode) =>
        node instanceof FlowContainerNode
          ? holdsBox(container.borderPos(), node.borderPos())
          : container.covers(node)
      if (container.data.hide || whole.some(belongs)) continue
      if (whole.some(hides)) this.switchNodeZIndex(container, ...whole)
    }
  }

  /** Moves a node out of its container and into another, if any. */
  put(node: FlowNode, container?: FlowContainerNode) {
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
    this.switchNodeZIndex(container, node)
    container.addNode(node, false)
    container.emit(NodeEvent.NODE_IN, { node })
    // It may lie a little over the borders of an item.
    if (container.data.isCompositeItem) node.adjustParentContainerNodeSize()
  }

  /** Where nodes lie within their own container: in an inner one, in the container itself, or nowhere. */
  private matchWithin(holder: FlowContainerNode, whole: readonly FlowNode[]) {
    return this.match(whole, holder.getAllSubContainerNodes()) ?? placeIn(holder, whole)
  }
}

/** How far a node may lie over the borders of an item of a composite: further where it can't fit between them. */
const over = (size: number, room: number) => Math.max(4, size > room ? size / 8 : 0)

function itemUnder(container: FlowContainerNode, whole: readonly FlowNode[]): FlowContainerNode | undefined {
  const isIn = (item: FlowNode, node: FlowNode) => {
    const { left, top, right, bottom } = node.borderPos()
    const room = item.caculateNodePos()
    const x = over(right - left, room.right - room.left)
    const y = over(bottom - top, room.bottom - room.top)
    return holdsBox(room, { left: left + x, top: top + y, right: right - x, bottom: bottom - y })
  }
  const items = container.getCompositeItemNodes() as FlowContainerNode[]
  return items.find(
    (item) => !item.data.hide && whole.every((node) => item.accepts(node) && isIn(item, node)),
  )
}

/** Where nodes lie in a container: in one of its items or in itself. A hidden one takes nothing, and none its own. */
function placeIn(container: FlowContainerNode, whole: readonly FlowNode[]): FlowContainerNode | undefined {
  const takes = (node: FlowNode) =>
    container !== node && container.accepts(node) && !container.isChildOf(node)
  if (!container.data || container.data.hide || !whole.every(takes)) return undefined
  return (
    itemUnder(container, whole) ?? (whole.every((node) => container.isInNode(node)) ? container : undefined)
  )
}
