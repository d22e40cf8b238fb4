import type { Area as Box } from '@/geometry'
import { type ContainerNodeData, FunctionType, NodeEvent, ShapeType } from '@/model'
import { FlowContainerNode } from '../FlowContainerNode'
import type { FlowNode } from '../FlowNode'
import type { Room } from '../nodeGeometry'
import { type NodeKind, textParts } from '../NodeKind'

/** The picture over the name of an actor or object; none for a plain head. */
export function actorSize({ style, headerData }: ContainerNodeData) {
  const { shape, border } = style
  if (shape === ShapeType.RECTANGLE || shape === ShapeType.ROUND_RECTANGLE) return undefined
  const head = headerData?.height || 60
  const height = (4 * head) / 5 - (border?.size ?? 0)
  if (shape === ShapeType.SIMPLE_HEAD_BODY) return { width: head / 2, height }
  return { width: shape === ShapeType.BOUNDARY_OBJECT ? 80 : height, height }
}

const gapBelowName = 10

/** How far below its box a lifeline still takes what is dropped. */
const reach = 200

/** The lifeline of a sequence diagram. Its children, the activations, stay on its centre line. */
export class LifelineContainerNode extends FlowContainerNode {
  override readonly marginBelow = 20

  override caculateNodePos(): Box {
    const box = super.caculateNodePos()
    return { ...box, bottom: box.bottom + reach }
  }

  /** A frame around messages belongs to all their lifelines. */
  override accepts(node: FlowNode) {
    return node.data.style.shape !== ShapeType.COMPONENT_PARTS
  }

  /** An activation that reaches into the name belongs to the line, too. */
  override isInNode(node: FlowNode) {
    if (super.isInNode(node)) return true
    if (node.functionType() !== FunctionType.SEQUENCE_ACTIVATION) return false
    const { x, y } = node.centerPos()
    const { left, right, bottom } = this.caculateNodePos()
    return x > left && x < right && y > this.data.style.y && y < bottom
  }

  override addNode(node: FlowNode, emitEvent = true): boolean {
    const added = super.addNode(node, false)
    this.canvasInstance?.hideComponentRelativeLine()
    this.centre(node)
    if (emitEvent) {
      this.canvasInstance?.emit(NodeEvent.PROCESS_DATA_UPDATE, { nodeIds: [this.id, node.id] })
    }
    return added
  }

  /** Its children stand on an upright line: turned, it would grow for them without end. */
  override makeRoom(room: Room) {
    if (!this.data.style.transform?.rotate) super.makeRoom(room)
  }

  /** The name stands in the head. */
  override sizeForText(side: 'width' | 'height') {
    return side === 'height' ? this.headerSize() : super.sizeForText(side)
  }

  /** The head grows upwards: what happens below stays level with other lifelines. That of an actor is a picture. */
  override makeRoomForText({ bottom = 0 }: Room) {
    const { headerData, style, currentStyle, collapse } = this.data
    if (!headerData?.height || !bottom || actorSize(this.data)) return
    headerData.height += bottom
    style.height += bottom
    // The expanded size waits there.
    if (collapse && currentStyle?.height) currentStyle.height += bottom
    this.move({ offsetY: -bottom }, { quiet: true, alone: true })
  }

  /** During a gesture the children only follow. */
  protected override arrange(underway: boolean) {
    if (underway) return
    this.nodes.forEach((node) => this.centre(node))
    const { style, collapse } = this.data
    if (collapse) return
    // It is never shorter than what happens on it.
    const lowest = Math.max(...this.nodes.map((node) => node.borderPos().bottom + this.marginBelow))
    if (lowest > style.y + style.height) style.height = lowest - style.y
  }

  /** Puts an activation onto the line, below the name. */
  centre(node: FlowNode) {
    const offsetX = this.centerPos().x - node.centerPos().x
    const offsetY = Math.max(0, this.contentStart().y + gapBelowName - node.borderPos().top)
    // Fractions are never made up for: it would be put there again and again.
    if (Math.max(Math.abs(offsetX), offsetY) > 0.01) node.move({ offsetX, offsetY }, { quiet: true })
  }
}

export const lifeline: NodeKind<LifelineContainerNode> = {
  functionType: FunctionType.SEQUENCE_LIFE_LINE,
  view: 'SequenceActorNodeComponent',
  shows: (data) => [
    ...textParts,
    'fill',
    'border',
    ...(actorSize(data as ContainerNodeData) ? [] : (['corners'] as const)),
  ],
  make: (canvas, id) => new LifelineContainerNode(canvas, id),
  seeThrough: true,
  growsWithText: true,
}
