import type { Area as Box } from '@/geometry'
import { FunctionType, NodeEvent } from '@/model'
import { FlowContainerNode } from '../FlowContainerNode'
import type { FlowNode } from '../FlowNode'
import { boxParts, type NodeKind } from '../NodeKind'
import { LifelineContainerNode } from './lifeline'

/** A bar on a lifeline: the time in which the object is active. It holds only other activations. */
export class SequenceActivationNode extends FlowContainerNode {
  /** A bar is narrow: what lies close beside or below it counts as inside. */
  override caculateNodePos(): Box {
    const { left, top, right, bottom } = super.caculateNodePos()
    return { left: left - 30, top, right: right + 30, bottom: bottom + 20 }
  }

  override accepts(node: FlowNode) {
    return node instanceof SequenceActivationNode
  }

  /** Only other activations make it longer. */
  override makeRoom() {}

  /** A nested activation starts on the centre line, half beside this one. */
  override addNode(node: FlowNode, emitEvent = true): boolean {
    if (!this.data || !this.accepts(node)) return false
    const added = super.addNode(node, false)
    this.canvasInstance?.hideComponentRelativeLine()
    node.move({ x: this.centerPos().x }, { quiet: true })
    if (emitEvent) this.canvasInstance?.emit(NodeEvent.PROCESS_DATA_UPDATE, { nodeId: node.id })
    return added
  }

  /** After a move within its lifeline it is on the centre line again. */
  protected override arrange(underway: boolean) {
    const { holder } = this
    if (!underway && holder instanceof LifelineContainerNode && holder.isInNode(this)) holder.centre(this)
  }

  /** An activation around this one reaches beyond both its ends. */
  override adjustParentContainerNodeSize() {
    const { holder } = this
    if (!(holder instanceof SequenceActivationNode)) return super.adjustParentContainerNodeSize()
    const { style: inner } = this.data
    const { style: outer } = holder.data
    const [end, outerEnd] = [inner, outer].map(({ y, height }) => y + height)
    if (inner.y >= outer.y && end < outerEnd) return
    const y = Math.min(inner.y, outer.y)
    holder.resize({ y, height: (end < outerEnd ? outerEnd : end + 10) - y }, { quiet: true })
  }

  /** The lifeline that the activation belongs to. */
  getRootActorNode(): LifelineContainerNode | null {
    let { holder } = this
    while (holder instanceof SequenceActivationNode) holder = holder.holder
    return holder instanceof LifelineContainerNode ? holder : null
  }
}

export const activation: NodeKind<SequenceActivationNode> = {
  functionType: FunctionType.SEQUENCE_ACTIVATION,
  view: 'SimpleContainerNode',
  shows: () => boxParts,
  make: (canvas, id) => new SequenceActivationNode(canvas, id),
  seeThrough: true,
}
