import type { Area as Box, Point } from '@/geometry'
import {
  type ContainerNodeData,
  depthSide,
  expandedDepth,
  fitToHeader,
  headerNodeStyle,
  isVenn,
  NodeEvent,
  setDepth,
  shrinkToHeader,
} from '@/model'
import type { ClientPoint } from '@/base/pointer'
import { EditorSettings } from '@/base/settings'
import { turnedStep, unturned } from '@/base/turnedBox'
import { type ChangeOptions, FlowNode, type MoveOptions } from './FlowNode'
import type { Place, Room } from './nodeGeometry'
import { copyHeld, type NodeStylePatch, textFields } from './nodeLook'

type Side = 'width' | 'height'

/** What a long text has done to a node. */
interface GrownForText {
  side: Side
  from: number
  to: number
  /** How far others have moved aside. */
  pushed: Map<FlowNode, Point>
}

const isContainer = (node: FlowNode): node is FlowContainerNode => node instanceof FlowContainerNode

/** A node that holds other nodes of its canvas: it moves, hides and shows them with itself. */
export class FlowContainerNode extends FlowNode {
  declare data: ContainerNodeData
  /** The children in order; the record's `nodeIds` says the same by id. */
  nodes: FlowNode[] = []
  protected grown?: GrownForText
  /** What stays free below a child that the container has grown for. */
  readonly marginBelow: number = 2

  protected override idPrefix() {
    return 'ZORVA_FlowContainerNode_'
  }

  override getData() {
    return this.data
  }

  getNodes() {
    return this.nodes
  }

  // --- children

  /** Whether the container takes such a node. */
  accepts(_node: FlowNode): boolean {
    return true
  }

  /** Answers whether the node became a child. A container never takes itself or what it lies in. */
  addNode(node: FlowNode, emitEvent = true, index = -1): boolean {
    if (node === this || this.isChildOf(node)) return false
    if (this.isSubNodes(node.id)) {
      this.data.nodeIds.add(node.id)
      node.setCurrentContainerNode(this)
      return false
    }
    if (node.holder !== this) node.holder?.removeNode(node.id, false)
    if (index < 0) this.nodes.push(node)
    else this.nodes.splice(index, 0, node)
    // The record keeps the order; ids whose nodes are not on the canvas yet stay behind the others.
    if (index < 0) this.data.nodeIds.add(node.id)
    else this.data.nodeIds = new Set([...this.nodes.map(({ id }) => id), ...this.data.nodeIds])
    node.setCurrentContainerNode(this)
    if (emitEvent) this.emitChange()
    return true
  }

  removeNode(nodeId: string, emitEvent = true) {
    const index = this.nodes.findIndex((node) => node.id === nodeId)
    if (index < 0) return
    const [node] = this.nodes.splice(index, 1)
    if (node.holder === this) node.clearCurrentContainerNode()
    this.data.nodeIds.delete(nodeId)
    if (emitEvent) this.emitChange()
  }

  /**
   * Makes the children those that the record names, in its order. Nodes that it names no longer are released; a
   * node that another container names, too, stays where it is.
   */
  initSubNodes() {
    const before = new Map(this.nodes.map((node) => [node.id, node]))
    this.nodes = []
    for (const id of this.data.nodeIds) {
      const node = this.canvasInstance?.findNodeById(id) ?? before.get(id)
      if (!node || node === this || this.isChildOf(node)) continue
      if (node.holder && node.holder !== this) {
        if (node.holder.data.nodeIds.has(id)) continue
        node.holder.removeNode(id, false)
      }
      node.setCurrentContainerNode(this)
      this.nodes.push(node)
      if (before.get(id) === node) before.delete(id)
    }
    for (const node of before.values()) if (node.holder === this) node.clearCurrentContainerNode()
  }

  /** Every descendant; what a container holds comes before it. */
  getAllSubNodes(): FlowNode[] {
    return this.nodes.flatMap((node) => (isContainer(node) ? [...node.getAllSubNodes(), node] : [node]))
  }

  getAllSubContainerNodes(): FlowContainerNode[] {
    return this.nodes.filter(isContainer).flatMap((node) => [node, ...node.getAllSubContainerNodes()])
  }

  isSubNodes(nodeId: string): boolean {
    return this.nodes.some((node) => node.id === nodeId)
  }

  hasChild(): boolean {
    return this.nodes.length > 0
  }

  /** The generated items of a composite node. */
  getCompositeItemNodes(): FlowNode[] {
    return []
  }

  protected override carry(step: Point, options: MoveOptions) {
    if (options.underway && !step.x && !step.y) return
    for (const node of this.nodes) this.moveNotCompositeItem(node, step, options)
  }

  /** Grows around its content, which stays where it is. A Venn circle stays one, as large as the others. */
  makeRoom(room: Room) {
    if (this.data.collapse || isVenn(this.data.type)) return
    if (this.data.isCompositeItem && this.holder) return this.holder.makeRoomInItem(this, room)
    const { left = 0, top = 0, right = 0, bottom = 0 } = room
    const { x, y, width, height } = this.data.style
    const size = { width: width + left + right, height: height + top + bottom }
    this.resize({ x: x - left, y: y - top, ...size }, { quiet: true })
  }

  /** Grows until all that it holds lies inside. */
  holdContent() {
    for (const node of [...this.nodes]) {
      if (!node.data.isCompositeItem) node.adjustParentContainerNodeSize()
      else if (isContainer(node)) node.holdContent()
    }
  }

  /** Takes a node that was pulled over the border of one of its items, when that is meant to be. */
  takeAcross(_node: FlowNode) {}

  /** How high, or wide, the part of it is that its text stands in. */
  sizeForText(side: Side): number {
    return this.data.style[side]
  }

  /** Whether it is larger only for a text: with another size since, it has that as its own. */
  hasGrownForText(side: Side): boolean {
    const { grown } = this.textBox
    return grown?.side === side && Math.abs(grown.to - this.sizeForText(side)) < 0.01
  }

  /** Gives its text more room, or takes back what a longer one had. */
  fitToText(side: Side, missing: number) {
    const { textBox } = this
    const size = this.sizeForText(side)
    if (!this.hasGrownForText(side)) textBox.grown = { side, from: size, to: size, pushed: new Map() }
    const grown = textBox.grown!
    const change = (by: number) => by && this.makeRoomForText({ [side === 'width' ? 'right' : 'bottom']: by })
    if (missing > 0) change(missing)
    else {
      change(grown.from - size)
      change(Math.max(0, size + missing - grown.from))
      textBox.holdContent()
    }
    grown.to = this.sizeForText(side)
  }

  /** Items grow with all others. */
  private get textBox(): FlowContainerNode {
    return this.data.isCompositeItem && this.holder ? this.holder : this
  }

  /** Grows for a text that is longer than the node, or gets smaller again. */
  makeRoomForText(room: Room) {
    if (!this.data.isCompositeItem) return this.makeRoom(room)
    this.holder?.growItems(room)
    this.holder?.adjustParentContainerNodeSize()
  }

  /** Composite nodes give all their items the same room. */
  protected makeRoomInItem(_item: FlowContainerNode, _room: Room) {}
  protected growItems(_room: Room) {}

  /** Moves a child along. An item is placed by its composite node; only what lies in it moves. */
  private moveNotCompositeItem(child: FlowNode, step: Point, options: MoveOptions) {
    if (child.data?.isCompositeItem && isContainer(child)) {
      for (const node of child.nodes) this.moveNotCompositeItem(node, step, options)
    } else {
      child.move({ offsetX: step.x, offsetY: step.y }, { ...options, quiet: true })
    }
  }

  // --- header and collapsing

  private get side() {
    return depthSide(this.data)
  }

  /** Thickness of the header, 0 without one. */
  headerSize(): number {
    return this.data.headerData?.[this.side] || 0
  }

  /** The containers that are as large as this one: items share the room that the longest text or title needs. */
  withEqualSize(): FlowContainerNode[] {
    return this.data.isCompositeItem && this.holder
      ? this.holder.getCompositeItemNodes().filter(isContainer)
      : [this]
  }

  /** Gives the header another thickness. The content keeps its distance from it, and its room. */
  sizeHeader(size: number) {
    const { side } = this
    const alike = this.withEqualSize()
    const root = this.data.isCompositeItem ? this.holder! : this
    const before = Math.max(...alike.map((node) => node.headerSize()))
    const { style, collapse, currentStyle: shown } = root.data
    setDepth(root.data, style[side] + size - before)
    // The expanded size waits there.
    if (collapse && shown?.[side]) shown[side] += size - before
    const shift = (node: FlowNode, by: number) => {
      const { x, y } = turnedStep(style, side === 'width' ? { x: by, y: 0 } : { x: 0, y: by })
      node.move({ offsetX: x, offsetY: y }, { quiet: true, keepHolder: true })
    }
    for (const node of alike) {
      const by = size - node.headerSize()
      node.data.headerData![side] = size
      for (const child of node.nodes) shift(child, by)
    }
    // What lies across the lanes.
    const across = root === this ? [] : root.nodes.filter(({ data }) => !data.isCompositeItem)
    for (const child of across) shift(child, size - before)
    root.arrange(false)
    for (const node of alike) node.holdContent()
    root.adjustParentContainerNodeSize()
  }

  /** What the header takes off the box: its height in a column, its width in a row. */
  protected headerBox(): { width: number; height: number } {
    const size = this.headerSize()
    return this.side === 'height' ? { width: 0, height: size } : { width: size, height: 0 }
  }

  toggleCollapse(collapse = !this.data?.collapse, { quiet = false } = {}) {
    const { data, side } = this
    if (!data) return
    if (collapse && !data.collapse) shrinkToHeader(data)
    if (!collapse && data.collapse) {
      setDepth(data, expandedDepth(data))
      delete data.currentStyle?.[side]
    }
    data.collapse = collapse
    data.enableResize = !collapse
    this.showContent(!collapse)
    this.canvasInstance?.showOrHideInNodeLines(!collapse, this.id)
    // What has come to lie in its room meanwhile must not vanish behind it.
    if (!collapse) this.resize({}, { quiet })
    if (!quiet) this.canvasInstance?.emit(NodeEvent.PROCESS_DATA_UPDATE)
  }

  /** A collapsed container stays as thick as its header. */
  override resize(size: Place, options?: ChangeOptions) {
    super.resize(this.data?.collapse ? { ...size, [this.side]: undefined } : size, options)
  }

  /** What lies in the container first: a composite then puts it where its items are. */
  override resizeByParentRatio(...step: Parameters<FlowNode['resizeByParentRatio']>) {
    for (const node of [...this.nodes]) node.resizeByParentRatio(...step)
    super.resizeByParentRatio(...step)
  }

  protected override stretch(x: number, y: number) {
    super.stretch(x, y)
    const { data, side } = this
    if (!data.collapse) return
    const expanded = data.currentStyle?.[side]
    if (expanded) data.currentStyle![side] = expanded * (side === 'height' ? y : x)
    fitToHeader(data)
  }

  /** Shows or hides what the container holds. What lies in a collapsed container inside stays hidden. */
  private showContent(show: boolean) {
    for (const node of this.nodes) {
      node.showOrHide(show)
      if (isContainer(node) && !(show && node.data.collapse)) node.showContent(show)
    }
  }

  /** Saved records hold the expanded size of a collapsed container. */
  protected override restore(record: object) {
    super.restore(record)
    if (this.data.collapse) shrinkToHeader(this.data)
    else delete this.data.currentStyle?.[this.side]
  }

  /** The rows, lanes and cells in the corners follow. */
  roundCorners(round: boolean) {
    if (!this.data) return
    this.data.enableBorderRadius = round
    this.arrange(false)
  }

  showOrHideHeader() {
    const { data, side } = this
    if (!data) return
    // The title is all that shows of a collapsed container.
    if (data.collapse) this.toggleCollapse(false, { quiet: true })
    data.hasHeader = !data.hasHeader
    if (data.headerData) data.headerData[side] = data.hasHeader ? headerNodeStyle[side] : 0
    this.arrange(false)
    this.canvasInstance?.emit(NodeEvent.PROCESS_DATA_UPDATE)
  }

  /** What is written on a Venn circle may be longer: the circle doesn't grow with it. */
  override isInNode(node: FlowNode): boolean {
    if (super.isInNode(node)) return true
    return isVenn(this.data.type) && !isContainer(node) && this.covers(node)
  }

  /** Without the header, over which nothing falls into the container. */
  override caculateNodePos(): Box {
    const box = super.caculateNodePos()
    if (!this.data?.hasHeader || !this.data.headerData) return box
    const { x, y } = this.contentStart()
    return this.side === 'height' ? { ...box, top: y } : { ...box, left: x }
  }

  /** The corner of the box that content lies in, beside or under the header. */
  contentStart(): Point {
    const { hasHeader, headerData, style } = this.data
    const header = hasHeader && headerData ? this.headerBox() : { width: 0, height: 0 }
    return { x: style.x + header.width, y: style.y + header.height }
  }

  override updateStyle(patch?: NodeStylePatch, followsDrawing?: boolean, emitEvent = true) {
    super.updateStyle(patch, followsDrawing, emitEvent)
    const header = this.data?.hasHeader ? this.data.headerData : undefined
    if (header && patch?.headerStyle)
      copyHeld(header, patch.headerStyle as Partial<typeof header>, [...textFields, 'textVerticalAlign'])
    if (patch?.border && this.data.collapse) fitToHeader(this.data)
  }

  // --- gestures

  /** So small it is used as a plain node, although others may lie in it. */
  get isSmall(): boolean {
    const { width, height } = this.data.style
    return (width < 200 && height < 200) || width < 50 || height < 50
  }

  /** Whether its body is a place to lie in, as the paper is. */
  protected get hasGround(): boolean {
    return !this.isSmall && !isVenn(this.data.type)
  }

  /** Whether a gesture on the container acts on it as on a plain node, not on what lies inside. */
  needActionToPlainNode(event: ClientPoint): boolean {
    if (!this.data) return false
    const isEmpty = !this.data.isCompositeItem && !this.hasChild()
    return !this.hasGround || isEmpty || this.inBorderSpace(event)
  }

  /** Whether a line from something in it, or from nowhere, that ends there means the drawing, not the container. */
  isGroundFor(node: FlowNode | null, place: ClientPoint): boolean {
    return this.hasGround && (!node || node.isChildOf(this)) && !this.isInBand(place)
  }

  /** Whether the pointer is near the top, right or bottom edge, or outside. */
  inBorderSpace(event: ClientPoint): boolean {
    if (!this.data || !this.canvasInstance) return false
    const { x, y, width, height } = this.data.style
    const point = unturned(this.data.style, this.canvasInstance.canvasPoint(event))
    const band = EditorSettings.defaultSettings.borderDistancePercent + 10
    const near = (distance: number, extent: number) =>
      distance <= 0 || (distance < band && distance < (extent * band) / 100)
    return (
      point.x <= x ||
      near(x + width - point.x, width) ||
      near(point.y - y, height) ||
      near(y + height - point.y, height)
    )
  }

  protected emitChange() {
    this.canvasInstance?.emit(NodeEvent.PROCESS_DATA_UPDATE, { repaint: false })
  }
}
