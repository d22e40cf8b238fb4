import {
  CompositeType,
  type ContainerNodeData,
  DefaultSwimPoolItemData,
  FunctionType,
  headerNodeStyle,
} from '@/model'
import { CompositeStackNode, type StackData, stackItems } from '../CompositeStackNode'
import type { FlowContainerNode } from '../FlowContainerNode'
import type { FlowNode } from '../FlowNode'
import type { NodeCanvas } from '../nodeCanvas'
import { boxParts, type NodeKind } from '../NodeKind'
import type { ClientPoint } from '@/base/pointer'

const laneFields = [
  'color',
  'fill',
  'fontSize',
  'textDecoration',
  'fontStyle',
  'fontName',
  'fontWeight',
] as const

/** A swim pool: its lanes lie side by side, across the direction of the container, beside the header. */
export class CompositeSwimPoolNode extends CompositeStackNode {
  protected readonly template = DefaultSwimPoolItemData
  protected readonly lastItemText = '少于一个泳道，再删除就没有了！'

  constructor(canvas?: NodeCanvas, isPreview?: boolean, id?: string, name?: string, poolData?: StackData) {
    super(canvas, CompositeType.SWIM_POOL, isPreview, id, name, poolData, 2)
  }

  get poolData() {
    return this.stackData
  }

  protected override get upright() {
    return this.data.direction === 'row'
  }

  /** Who has just added or chosen a lane goes on to size the pool. */
  override get startsLines() {
    return super.startsLines && !this.items.some(({ data }) => data.selected)
  }

  /**
   * From outside, too, an arrow into a lane means a place in it; who means the pool ends at its border. Out of the pool,
   * right beside it, an arrow from one of its steps means that place.
   */
  override isGroundFor(node: FlowNode | null, place: ClientPoint) {
    return node?.isChildOf(this) ? !this.isOnBorder(place) : super.isGroundFor(null, place)
  }

  /** The header of a lane lies as that of its pool. One that has grown with its title keeps its size. */
  override initItem(item: FlowNode) {
    super.initItem(item)
    const { headerData } = item.data as ContainerNodeData
    if (!headerData) return
    const row = this.data.direction === 'row'
    headerData.width = row ? (headerData.width ?? headerNodeStyle.width) : undefined
    headerData.height = row ? undefined : (headerData.height ?? headerNodeStyle.height)
  }

  /** A bar that is pulled from one lane into the next joins them: it lies in the pool. */
  override takeAcross(node: FlowNode) {
    const { holder } = node
    if (holder?.data.isCompositeItem && !holder.isInNode(node) && this.isInNode(node))
      this.addNode(node, false)
  }

  protected override setUpItem<Item extends FlowContainerNode>(
    item: Item,
    template: ContainerNodeData,
  ): Item {
    const lane = super.setUpItem(item, template)
    const [first] = this.items
    if (first) this.copyBrotherStyle(lane.data, first.data)
    return lane
  }

  copyBrotherStyle({ style, headerData }: ContainerNodeData, from: ContainerNodeData) {
    for (const field of laneFields) Object.assign(style, { [field]: from.style[field] })
    if (from.style.border) style.border = { ...style.border, size: from.style.border.size }
    if (from.style.transform) style.transform = { ...from.style.transform }
    if (!headerData || !from.headerData) return
    for (const field of [...laneFields, 'width', 'height'] as const) {
      Object.assign(headerData, { [field]: from.headerData[field] })
    }
  }
}

export const swimPool: NodeKind<CompositeSwimPoolNode> = {
  functionType: FunctionType.SWIM_POOL,
  view: 'CompositeContainerNode',
  shows: () => boxParts,
  isGround: true,
  make: (canvas, id, preview = false) => new CompositeSwimPoolNode(canvas, preview, id),
  items: [stackItems],
}
