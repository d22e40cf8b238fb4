import { reactive } from 'vue'
import type { Point } from '@/geometry'
import type { CompositeType, ContainerNodeData, NodeData } from '@/model'
import { mergeOptions } from '@/base/merge'
import { ComponentLine, ComponentLineDirection } from './ComponentLine'
import type { BoxArea } from './dragResize/offsets'
import { FlowContainerNode } from './FlowContainerNode'
import type { FlowNode, MoveOptions } from './FlowNode'
import type { NodeCanvas } from './nodeCanvas'
import type { Room } from './nodeGeometry'
import { shownLook } from './NodeKind'
import type { NodeStylePatch } from './nodeLook'

/** What a composite node's record holds in `otherParams`. */
export interface CompositeNodeData {
  compositeType: CompositeType
  /** Ids of the separators on show. Written as `{}`. */
  componentLineIds: Set<string>
  /** The record of the kind: how many items, and their ids in order. */
  // eslint-disable-next-line @typescript-eslint/no-explicit-any
  otherParams?: any
}

/** A line between two items; its place is that in the body, beside the header. */
export interface Separator {
  direction: ComponentLineDirection
  x: number
  y: number
  length: number
}

const sizeOn = { x: 'width', y: 'height' } as const

/** Whether nodes stand, as a whole, in the middle of a box. */
function isInMiddle(nodes: FlowNode[], box: BoxArea, axis: 'x' | 'y') {
  const size = sizeOn[axis]
  const boxes = nodes.map(({ data }) => data.style)
  const [from, to] = [
    Math.min(...boxes.map((one) => one[axis])),
    Math.max(...boxes.map((one) => one[axis] + one[size])),
  ]
  return Math.abs(from + to - 2 * box[axis] - box[size]) <= 2
}

/** How many items a composite without any makes. A file may claim any number. */
export const countToMake = (claimed: unknown) => Math.min(Number(claimed) || 0, 100)

// eslint-disable-next-line @typescript-eslint/no-explicit-any -- whatever an item is made from
type ItemClass<Item> = abstract new (...args: any[]) => Item

/** What an item takes of a look that is meant for the body of its composite. */
function itemLook(item: NodeData, look: NodeStylePatch): NodeStylePatch {
  const { color, fill, fontFamily, fontSize, fontWeight, fontStyle } = look
  const { textDecoration, textAlign, textVerticalAlign, textDirection } = look
  const text = { color, fontFamily, fontSize, fontWeight, fontStyle, textDecoration, textAlign }
  return shownLook(item, { ...text, textVerticalAlign, textDirection, fill })
}

/**
 * A container that makes and lays out its own inner boxes, its items: rows of a list, lanes, cells, class members.
 * A kind says how in `initItems`, `updateItemsPos` and `getCompositeItemNodes`.
 */
export abstract class CompositeNode extends FlowContainerNode {
  /** The items are there. Nothing is laid out before. */
  ready = false
  readonly componentLines = new Map<string, ComponentLine>()

  constructor(
    canvas: NodeCanvas | undefined,
    public compositeNodeData: CompositeNodeData,
    /** A picture of the node: its items stand on no canvas. */
    readonly isPreview = false,
    id?: string,
    name?: string,
  ) {
    super(canvas, id, name)
  }

  override init(record: NodeData, replace = true) {
    super.init(record, replace)
    const { data, compositeNodeData: own } = this
    data.isComposite = true
    data.otherParams ??= own
    data.otherParams.compositeType = own.compositeType
    data.otherParams.componentLineIds = new Set(this.componentLines.keys())
    this.compositeNodeData = data.otherParams as CompositeNodeData
  }

  // --- items

  /** Along which axes the items follow each other. */
  protected abstract get axes(): readonly ('x' | 'y')[]

  /** Makes the items of a new node; finds those of a stored one by their ids, whatever was there before. */
  abstract initItems(): void

  /** Puts the items and separators into place. */
  abstract updateItemsPos(): void

  /** The items in order. */
  abstract override getCompositeItemNodes(): FlowContainerNode[]

  /** An item's node object, without a record. */
  createItem() {
    return new FlowContainerNode(this.canvasInstance)
  }

  /** Marks a node as an item of this one. */
  initItem(item: FlowNode) {
    Object.assign(item.data, {
      isCompositeItem: true,
      enableTarget: false,
      enableSource: false,
      enableDrag: false,
      enableResize: false,
      direction: this.data.direction,
    })
  }

  /** Gives a new item its record. */
  protected setUpItem<Item extends FlowContainerNode>(item: Item, template: ContainerNodeData): Item {
    const record = reactive(template.deepClone()) as ContainerNodeData
    mergeOptions(itemLook(record, this.data.style), record.style)
    this.updateItemStyle(this.data, record)
    item.init(record)
    this.initItem(item)
    return item
  }

  /** Makes an item a child and puts it on the canvas. */
  protected takeItem(item: FlowContainerNode) {
    this.addNode(item, false)
    if (!this.isPreview && !this.canvasInstance?.findNodeById(item.id))
      this.canvasInstance?.addNode(item, false)
  }

  /** Finds items again by their ids, in that order. Ids without such a node are passed over. */
  protected findItems<Item extends FlowContainerNode>(ids: readonly string[], kind: ItemClass<Item>): Item[] {
    const items: Item[] = []
    for (const id of new Set(ids)) {
      const item = this.canvasInstance?.findNodeById(id) ?? this.nodes.find((node) => node.id === id)
      if (!(item instanceof kind) || !item.data) continue
      this.initItem(item)
      this.updateItemStyle(this.data, item.data)
      this.takeItem(item)
      items.push(item)
    }
    return items
  }

  /** Takes an item, with all that was dropped into it, off the canvas. */
  protected dropItem(item: FlowContainerNode) {
    this.removeNode(item.id, false)
    this.canvasInstance?.removeNode(item.id, false)
  }

  /** What an item's look always has from its container. */
  updateItemStyle({ style }: ContainerNodeData, item: ContainerNodeData) {
    item.style.border = { ...item.style.border, size: 1, style: style.border?.style }
    if (style.transform) {
      const { rotate, skewX, skewY } = style.transform
      item.style.transform = { rotate, skewX, skewY }
    }
    item.style.zIndex = style.zIndex
  }

  updateItemsStyle(patch?: NodeStylePatch) {
    if (!this.ready) return
    const color = patch?.border?.color
    for (const item of this.getCompositeItemNodes()) {
      this.updateItemStyle(this.data, item.data)
      if (color) item.data.style.border!.color = color
      item.updateStyle(patch && itemLook(item.data, patch))
    }
  }

  // --- the node itself

  /** Places the items with what lies in them. */
  protected override arrange() {
    if (this.data.collapse) return
    const items = this.getCompositeItemNodes()
    const before = items.map(({ data: { style } }) => ({ ...style }))
    this.updateItemsPos()
    const step = (axis: 'x' | 'y', index: number) =>
      index < 0 ? 0 : items[index].data.style[axis] - before[index][axis]
    /** What stands in the middle of its item stays there. */
    const stepInside = (axis: 'x' | 'y', index: number) => {
      const size = sizeOn[axis]
      const { nodes, data } = items[index]
      const isCentred = isInMiddle(nodes, before[index], axis)
      return step(axis, index) + (isCentred ? (data.style[size] - before[index][size]) / 2 : 0)
    }
    items.forEach((item, index) => {
      this.moveContent(item.nodes, { x: stepInside('x', index), y: stepInside('y', index) })
    })
    for (const node of this.nodes.filter(({ data }) => !data.isCompositeItem)) {
      const along = (axis: 'x' | 'y') => {
        const size = sizeOn[axis]
        // What stands across a border keeps to it, also a little beside its middle: it goes with the item behind it.
        const place = node.data.style[axis] + (node.data.style[size] * 2) / 3
        return step(
          axis,
          before.findIndex((box) => place >= box[axis] && place < box[axis] + box[size]),
        )
      }
      this.moveContent([node], { x: along('x'), y: along('y') })
    }
  }

  /** Content goes along only where items follow each other; else it stays where it is, as in any container. */
  private moveContent(nodes: FlowNode[], { x, y }: Point) {
    // Less is only what calculating leaves.
    const along = (axis: 'x' | 'y', offset: number) =>
      this.axes.includes(axis) && Math.abs(offset) > 0.001 ? offset : 0
    const [offsetX, offsetY] = [along('x', x), along('y', y)]
    if (!offsetX && !offsetY) return
    for (const node of nodes) node.move({ offsetX, offsetY }, { quiet: true, keepHolder: true })
  }

  /** Items move with the node even before they are laid out, and before their content, which would ask them for room. */
  protected override carry(step: Point, options: MoveOptions) {
    for (const { data } of this.getCompositeItemNodes()) {
      data.style.x += step.x
      data.style.y += step.y
    }
    super.carry(step, options)
  }

  /** All items grow alike, from the upper left corner on. */
  protected override growItems({ left = 0, top = 0, right = 0, bottom = 0 }: Room) {
    const { style } = this.data
    const places = (axis: 'x' | 'y') =>
      new Set(this.getCompositeItemNodes().map(({ data }) => data.style[axis])).size
    const [columns, rows] = [places('x'), places('y')]
    style.width += (left + right) * columns
    style.height += (top + bottom) * rows
    this.arrange()
  }

  /** The content of this item stays where it is, the others move aside. */
  protected override makeRoomInItem(item: FlowContainerNode, room: Room) {
    const { left = 0, top = 0 } = room
    const { style } = this.data
    const { x, y } = item.data.style
    const places = new Map(item.nodes.map(({ data }) => [data, { ...data.style }]))
    this.growItems(room)
    style.x += x - left - item.data.style.x
    style.y += y - top - item.data.style.y
    this.arrange()
    for (const node of item.nodes) {
      const { x, y } = places.get(node.data)!
      this.moveContent([node], { x: x - node.data.style.x, y: y - node.data.style.y })
    }
    this.adjustParentContainerNodeSize()
  }

  /** The items cover the body: what is chosen for it shows on them. */
  override updateStyle(patch?: NodeStylePatch, followsDrawing?: boolean, emitEvent = true) {
    super.updateStyle(patch, followsDrawing, emitEvent)
    if (!patch) return
    this.updateItemsStyle(patch)
    if (patch.border?.size !== undefined || patch.width || patch.height) this.arrange()
  }

  override updateTempStyle(patch: NodeStylePatch) {
    super.updateTempStyle(patch)
    this.colourSeparators()
  }

  override resetStyle() {
    super.resetStyle()
    this.colourSeparators()
  }

  private colourSeparators() {
    const color = this.separatorColour(this.data?.currentStyle?.border?.color)
    if (color) for (const { data } of this.componentLines.values()) data.color = color
  }

  override cancelRotate(emitEvent = true) {
    super.cancelRotate(emitEvent)
    this.updateItemsStyle()
  }

  // --- separators

  addComponentLine(direction: ComponentLineDirection, x: number, y: number, length: number, color = 'black') {
    const line = new ComponentLine(direction, x, y, length, color, true)
    this.componentLines.set(line.id, line)
    this.compositeNodeData.componentLineIds.add(line.id)
    return line
  }

  removeComponentLine(id: string) {
    this.componentLines.delete(id)
    this.compositeNodeData.componentLineIds.delete(id)
  }

  getComponentLineById(id: string): ComponentLine | undefined {
    return this.componentLines.get(id)
  }

  clearComponentLines() {
    this.componentLines.clear()
    this.compositeNodeData.componentLineIds.clear()
  }

  protected separatorColour(frame?: string) {
    return frame
  }

  /** Shows exactly these separators. Lines that are there already are moved, not made anew. */
  protected setSeparators(separators: Separator[]) {
    const color = this.separatorColour(this.data.style.border?.color)
    const lines = [...this.componentLines.values()]
    const fit =
      lines.length === separators.length &&
      lines.every((line, index) => line.direction === separators[index].direction)
    if (!fit) this.clearComponentLines()
    separators.forEach(({ direction, x, y, length }, index) => {
      if (!fit) return this.addComponentLine(direction, x, y, length, color)
      lines[index].updateLen(x, y, length)
      if (color) lines[index].data.color = color
    })
  }
}
