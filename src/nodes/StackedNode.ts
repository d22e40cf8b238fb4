import { type CompositeType, type ContainerNodeData, type NodeData, NodeEvent } from '@/model'
import { ComponentLineDirection } from './ComponentLine'
import { CompositeNode, type Separator } from './CompositeNode'
import type { FlowContainerNode } from './FlowContainerNode'
import type { NodeCanvas } from './nodeCanvas'

/** A composite node whose items follow each other, all of one length, beside its header. */
export abstract class StackedNode<Kept extends object> extends CompositeNode {
  /** The length of one item along the stack, as of the last layout. */
  itemSize = 0

  constructor(
    canvas: NodeCanvas | undefined,
    kind: CompositeType,
    isPreview: boolean | undefined,
    id: string | undefined,
    name: string | undefined,
    /** What a new node's record says beyond what its type does. */
    private readonly first: Kept,
  ) {
    super(canvas, { compositeType: kind, componentLineIds: new Set() }, isPreview, id, name)
    this.kept = first
  }

  /** What the record says of the items: how many, and their ids in order. */
  protected kept: Kept

  /** Whether the items stand one below the other. */
  protected get upright(): boolean {
    return this.data.direction !== 'row'
  }
  protected get axes() {
    return [this.upright ? 'y' : 'x'] as const
  }
  /** Whether a line that ends beside an item belongs to it, and goes where it goes. */
  protected get linesFollowItems() {
    return this.upright
  }
  /** What the items leave free at the end, beside the borders. */
  protected slack() {
    return 0
  }

  override init(record: NodeData, replace = true) {
    super.init(record, replace)
    const kept = (this.compositeNodeData.otherParams ??= {})
    for (const [key, value] of Object.entries(this.first)) kept[key] ??= value
    this.kept = kept
  }

  override toJSON() {
    this.storeItems()
    return super.toJSON()
  }

  /** Writes into the record which items there are. */
  protected abstract storeItems(): void

  updateItemsPos() {
    const { data, upright } = this
    const items = this.getCompositeItemNodes()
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
    this.separate(items)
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

  /** Draws the lines between the items. */
  protected separate(items: FlowContainerNode[]) {
    this.setSeparators(items.slice(1).map((item) => this.lineBefore(item)))
  }

  protected lineBefore({ data: { style: box } }: FlowContainerNode, distance = 0): Separator {
    const { style } = this.data
    const header = this.headerBox()
    return this.upright
      ? {
          direction: ComponentLineDirection.HORIZONTAL,
          x: 0,
          y: box.y - style.y - header.height - distance,
          length: box.width,
        }
      : {
          direction: ComponentLineDirection.VERTICAL,
          x: box.x - style.x - header.width - distance,
          y: 0,
          length: box.height,
        }
  }

  /** Gives an item that has come its room, or takes that of one that has gone, and tells so. */
  protected changeLength(by: number) {
    this.withLines(() => {
      this.data.style[this.upright ? 'height' : 'width'] += by
      this.storeItems()
      this.adjustParentContainerNodeSize()
      this.arrange()
    })
    this.emit(NodeEvent.RESIZE)
    this.emitChange()
  }

  /** Changes the items. Straight lines to the sides stay straight, or go with the items beside which they end. */
  protected withLines(change: () => void) {
    const layer = this.canvasInstance?.lineLineInstance
    if (!layer) return change()
    const { style } = this.data
    const placeOf = ({ data }: FlowContainerNode) => ({
      top: data.style.y - style.y,
      height: data.style.height,
    })
    const before = this.getCompositeItemNodes().map((item) => ({ item, ...placeOf(item) }))
    const follow = (at: number) => {
      const old = before.find(({ top, height }) => top >= 0 && at >= top && at < top + height)
      if (!old) return at
      const { top, height } = placeOf(old.item)
      return top + ((at - old.top) * height) / old.height
    }
    const settle = layer.holdStraight(this.id, this.linesFollowItems ? follow : undefined)
    change()
    settle()
  }
}
