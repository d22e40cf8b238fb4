import {
  type CompositeType,
  type ContainerNodeData,
  DashedLineType,
  FunctionType,
  type NodeData,
  NodeEvent,
} from '@/model'
import { t } from '@/plugins/locales'
import { toast } from '@/base/toast'
import { ComponentLineDirection } from './ComponentLine'
import { CompositeNode } from './CompositeNode'
import type { FlowContainerNode } from './FlowContainerNode'
import type { NodeCanvas } from './nodeCanvas'
import type { ItemGroup } from './NodeKind'

export interface StackData {
  style: DashedLineType
  size: number
  nodeIds: string[]
}

/** A composite node with one line of equal items: what lists and swim pools share. */
export abstract class CompositeStackNode extends CompositeNode {
  items: FlowContainerNode[] = []
  /** The length of one item along the stack, as of the last layout. */
  itemSize = 0
  protected stackData: StackData

  constructor(
    canvas: NodeCanvas | undefined,
    kind: CompositeType,
    isPreview: boolean | undefined,
    id: string | undefined,
    name: string | undefined,
    stackData: StackData | undefined,
    size: number,
  ) {
    super(canvas, { compositeType: kind, componentLineIds: new Set() }, isPreview, id, name)
    this.stackData = stackData ?? { style: DashedLineType.SOLID, size, nodeIds: [] }
  }

  /** The record of a new item. */
  protected abstract readonly template: ContainerNodeData
  /** Shown when the only item is to be removed. */
  protected abstract readonly lastItemText: string
  /** Whether the items stand one below the other. */
  protected abstract get upright(): boolean
  protected get axes() {
    return [this.upright ? 'y' : 'x'] as const
  }
  /** What the items leave free at the end, beside the borders. */
  protected slack() {
    return 0
  }

  override init(record: NodeData, replace = true) {
    super.init(record, replace)
    this.compositeNodeData.otherParams ??= this.stackData
    this.stackData = this.compositeNodeData.otherParams
  }

  override toJSON() {
    this.storeItems()
    return super.toJSON()
  }

  /** Writes the items into the record. Stored ones whose nodes have not come yet stay. */
  private storeItems() {
    const { stackData, items } = this
    if (!items.length) return
    if (stackData.size !== items.length) stackData.size = items.length
    const ids = items.map((item) => item.id)
    if (ids.join() !== stackData.nodeIds.join()) stackData.nodeIds = ids
  }

  getCompositeItemNodes() {
    return this.items
  }

  initItems() {
    if (!this.data) return
    const { nodeIds, size } = this.stackData
    if (nodeIds.length) {
      this.items = this.findItems(nodeIds)
    } else {
      this.items = Array.from({ length: size }, () => this.setUpItem(this.createItem(), this.template))
      this.items.forEach((item) => this.takeItem(item))
      this.storeItems()
    }
    this.ready = true
    if (!this.data.collapse) this.updateItemsPos()
  }

  updateItemsPos() {
    const { data, items, upright } = this
    if (!this.ready || !items.length) return
    const { style } = data
    const header = this.headerBox()
    const room = upright ? style.height - header.height : style.width - header.width
    this.itemSize = (room - 2 * (style.border?.size ?? 0) - this.slack()) / items.length

    let start = upright ? style.y + header.height : style.x + header.width
    for (const item of items) {
      start = this.updatePos(data, item.data, start, this.itemSize)
      item.data.enableBorderRadius = item === items.at(-1) && data.enableBorderRadius
    }
    this.setSeparators(
      items.slice(0, -1).map(({ data: { style: box } }) =>
        upright
          ? {
              direction: ComponentLineDirection.HORIZONTAL,
              x: 0,
              y: box.y + box.height - style.y - header.height,
              length: box.width,
            }
          : {
              direction: ComponentLineDirection.VERTICAL,
              x: box.x + box.width - style.x - header.width,
              y: 0,
              length: box.height,
            },
      ),
    )
  }

  /** Places one item; answers where the next one starts. */
  updatePos({ style }: ContainerNodeData, item: ContainerNodeData, start: number, length: number): number {
    const header = this.headerBox()
    const borders = 2 * (style.border?.size ?? 0)
    const along = this.upright ? { y: start, height: length } : { x: start, width: length }
    Object.assign(item.style, {
      x: style.x + header.width,
      y: style.y + header.height,
      width: style.width - header.width - borders,
      height: style.height - header.height - borders,
      ...along,
    })
    return start + length
  }

  /** Appends an item; the node grows by it. */
  addItem(): FlowContainerNode {
    if (this.data.collapse) this.toggleCollapse(false, false)
    const item = this.setUpItem(this.createItem(), this.template)
    this.items.push(item)
    this.takeItem(item)
    this.changeLength(this.itemSize)
    return item
  }

  /** Removes an item with all that lies in it; the node shrinks by it. */
  removeItem(itemId: string) {
    if (this.items.length < 2) return toast.info(t(this.lastItemText))
    const item = this.items.find(({ id }) => id === itemId)
    if (!item) return
    this.items = this.items.filter((other) => other !== item)
    this.dropItem(item)
    this.changeLength(-this.itemSize)
  }

  private changeLength(by: number) {
    this.data.style[this.upright ? 'height' : 'width'] += by
    this.storeItems()
    this.adjustParentContainerNodeSize()
    this.arrange()
    this.emit(NodeEvent.RESIZE)
    this.emitChange()
  }
}

export const stackItems: ItemGroup<CompositeStackNode> = {
  item: FunctionType.COMPOSITE_CONTAINER_ITEM,
  ids: 'nodeIds',
  add: (node) => node.addItem(),
  remove: (node, id) => node.removeItem(id),
}
