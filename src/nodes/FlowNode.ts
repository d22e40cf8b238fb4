import { markRaw, reactive, toRaw } from 'vue'
import { type Area as Box, isAtOutline, type Point } from '@/geometry'
import { isDot } from '@/lines'
import {
  Area,
  CanvasMode,
  EventGroup,
  FunctionType,
  functionTypeOf,
  hasTextBelow,
  NodeEvent,
  NodeMode,
  NodeStatus,
  type NodeData,
  type NodeGrounds,
  type NodeStyle,
  ShapeType,
} from '@/model'
import { EventBus, type BusEvent, type BusListener } from '@/base/bus'
import { generateUuid } from '@/base/ids'
import { EditorSettings } from '@/base/settings'
import { boundingBox, centre, corners, reshaped, resized, unturned } from '@/base/turnedBox'
import { type BoxArea, ResizeStatus, smallestBox } from './dragResize/offsets'
import type { FlowContainerNode } from './FlowContainerNode'
import type { NodeCanvas, NodeFactory, NodeGroup } from './nodeCanvas'
import * as geometry from './nodeGeometry'
import type { MovePosition, Place } from './nodeGeometry'
import { type NodeStylePatch, patchStyle, showLook, showWholeLook, sizesTexts } from './nodeLook'
import { restoreRecord } from './restoreRecord'
import { drawnOutline, ShapeImageFactory, type ShapeImage } from './shapes'
import { drawSketch, sketchOf } from './sketch'

/** How a node takes a new place or size. */
export interface ChangeOptions {
  /** Nobody hears of it. */
  quiet?: boolean
  /** It is a step of a gesture; the last one follows. */
  underway?: boolean
}

export interface MoveOptions extends ChangeOptions {
  /** What the node carries stays behind. */
  alone?: boolean
  /** The containers around it and around what it carries keep their boxes. */
  keepHolder?: boolean
}

/** Half the width of the dots where lines start. */
const DOT_RADIUS = 5
/** So far from within a node, in page pixels, a hand reaches for the dot in the middle of a side. */
const DOT_REACH = 8
/** The longer side of a small node, like an icon. */
const SMALL = 40

export type NodeListener = (node: FlowNode, event: BusEvent) => unknown

const nowhere: NodeStyle = { shape: 0, x: 0, y: 0, width: 0, height: 0 }

/**
 * A node of a drawing: its reactive record, which is saved and which views observe, and the operations on it.
 * Everything is worked out from the record; a node needs no view to live.
 */
export class FlowNode {
  id: string
  autoId = generateUuid()
  name?: string
  canvasInstance?: NodeCanvas
  /** Set by `init`; operations before that do nothing. */
  data!: NodeData
  /** Made from the palette, not read or pasted. */
  newCreate = true
  inGroup = false
  group?: NodeGroup
  /** The container that holds the node. */
  currentContainerNode?: FlowContainerNode
  /** The container under the node during a drag. */
  tempContainerNode?: FlowContainerNode
  /** Its texts have got another look; a view that was not there then has to measure them. */
  textsRestyled = false
  private image?: ShapeImage
  private imageShape?: ShapeType
  private hovering?: AbortController

  constructor(canvas?: NodeCanvas, id?: string, name?: string) {
    this.canvasInstance = canvas
    this.id = id || this.idPrefix() + this.autoId
    this.name = name
    markRaw(this)
  }

  // --- identity and events

  protected idPrefix(): string {
    return 'ZOR_VA_FlowNode_'
  }

  toJSON() {
    return { data: this.data, id: this.id, name: this.name }
  }

  getData() {
    return this.data
  }

  functionType(): FunctionType {
    return this.data ? functionTypeOf(this.data.type) : FunctionType.GRAPH
  }

  /** That of the object, not of its id: another open drawing may hold a node of the same id. */
  private get channel() {
    return { group: EventGroup.FLOW_NODE, id: this.autoId }
  }

  /** Answers the listener that `off` takes. */
  on(eventName: string, callback: NodeListener): BusListener {
    return EventBus.on(eventName, (event) => callback(this, event), {
      ...this.channel,
      parentGroup: EventGroup.FLOW_CANVAS,
      parentId: this.canvasInstance?.autoId,
    })
  }

  off(eventName: string, listener: BusListener) {
    EventBus.off(eventName, listener, this.channel)
  }

  emit(eventName: string, data?: unknown): boolean {
    return EventBus.emit(eventName, data, { ...this.channel, source: this })
  }

  // --- record

  /** Binds a record. Without `replace` a record that is bound already stays. */
  init(record: NodeData, replace = true) {
    if (replace || !this.data) this.data = record
    const { style } = this.data
    if (this.imageShape !== style.shape) this.image = undefined
    this.updateStyle()
    this.textsRestyled = false
    if (this.canvasInstance) {
      EventBus.initGroupRelation(this.autoId, this.canvasInstance.autoId, EventGroup.FLOW_CANVAS)
    }
  }

  /** Takes a saved record back, as undo does: nothing of the present one stays but selection and edit marks. */
  updateByData(record: object, emitEvent = true) {
    if (!this.data) return
    this.restore(record)
    this.init(this.data)
    if (emitEvent) this.emit(NodeEvent.PROCESS_DATA_UPDATE)
  }

  protected restore(record: object) {
    restoreRecord(this.data, record)
  }

  clone(canvas: NodeCanvas, factory: NodeFactory): FlowNode {
    if (!this.data) return new FlowNode(canvas)
    const copy = factory.createCommonFlowNode(canvas, this.data.type)
    copy.init(reactive(this.data.deepClone()) as NodeData)
    copy.resetStatus()
    copy.resetStyle()
    return copy
  }

  resetStatus() {
    if (!this.data) return
    this.data.selected = false
    this.data.enableEdit = false
  }

  /** Ends the node's life: it leaves its container, and its events reach the canvas no more. */
  destroy() {
    this.hovering?.abort()
    this.holder?.removeNode(this.id, false)
    EventBus.removeGroupRelation(this.autoId)
  }

  // --- interaction

  /** Selected to be moved and sized: it starts no lines. */
  get isInHand(): boolean {
    return !!this.data?.selected && !this.data.isNew
  }

  /** Whether lines may start at it now. One ends the text that is being written into it. */
  get startsLines(): boolean {
    return !!this.data?.enableSource && (!this.isInHand || !!this.data.enableEdit)
  }

  updateMode(mode: NodeMode) {
    if (!this.data) return
    if (mode === NodeMode.SOURCE) this.canvasInstance?.showNodeAnchors(this.id)
    this.data.mode = mode
  }

  enableDrag() {
    if (this.data) this.data.enableDrag = true
  }

  enableSource() {
    if (this.data?.enableSource) this.canvasInstance?.enableSource(this.id)
  }

  enableTarget() {
    if (this.data?.enableTarget) this.canvasInstance?.enableTarget(this.id)
  }

  /** Called when the pointer comes over the node: decides whether a press there starts a line or a move. */
  caculateMouseBorderDistance(event: PointerEvent | MouseEvent) {
    const { data, canvasInstance: canvas } = this
    if (!data || !canvas || data.isCompositeItem || data.isMoving || data.isResizing) return
    if (this.isInHand && !data.enableEdit) return
    const { mode } = canvas.viewData
    if (mode === CanvasMode.EDIT_LINE) return this.updateMode(NodeMode.SOURCE)
    if (mode !== CanvasMode.SMART) return this.updateMode(NodeMode.MOVE)

    const element = event.currentTarget ?? event.target
    if (!element) return
    // The pointer also comes "over" from the node's inner elements: one pair of listeners at a time.
    this.hovering?.abort()
    const hovering = (this.hovering = new AbortController())
    const { signal } = hovering
    const onMove = (move: Event) => {
      const place = move as PointerEvent
      const startsLine = this.canOutLine(place) || (this.isAtDot(place) && !this.isWrittenAt(place))
      const next = startsLine ? NodeMode.SOURCE : NodeMode.MOVE
      if (next === NodeMode.MOVE) canvas.hideNodeAnchors(this.id, true)
      if (next !== this.data.mode) this.updateMode(next)
    }
    // The pointer may have come right into the middle.
    onMove(event)
    element.addEventListener('pointermove', onMove, { signal })
    element.addEventListener('pointerleave', () => hovering.abort(), { signal })
  }

  /** How much of an extent is left to lines at either end. Small nodes and texts are rather there to be moved. */
  private marginOf(extent: number) {
    const { shape, width, height } = this.data.style
    return extent / (shape === ShapeType.TEXT || Math.max(width, height) <= SMALL ? 6 : 4)
  }

  /**
   * Whether the pointer slips on a dot that has grown under it, or comes to the middle of a side from within. The middle
   * of the node is there to take it by.
   */
  isAtDot(event: MouseEvent): boolean {
    if (!this.startsLines || this.data.isCompositeItem) return false
    const { style, mode } = this.data
    const canvas = this.canvasInstance!
    const place = unturned(style, canvas.canvasPoint(event))
    const { x, y } = centre(style)
    const [besideX, besideY] = [Math.abs(place.x - x), Math.abs(place.y - y)]
    const [toSide, toEnd] = [style.width / 2 - besideX, style.height / 2 - besideY]
    if (toSide >= this.marginOf(style.width) && toEnd >= this.marginOf(style.height)) return false
    if (mode === NodeMode.SOURCE && isDot(event.target)) return true
    const nearest = Math.min(Math.hypot(besideX, toEnd), Math.hypot(toSide, besideY))
    const reach = DOT_REACH / canvas.viewData.scale
    if (nearest <= reach) return true
    // Some shapes are drawn within their box: there the middle of a side lies farther inside.
    return (
      (besideX <= reach && this.isAtEdge({ x, y: place.y }, reach)) ||
      (besideY <= reach && this.isAtEdge({ x: place.x, y }, reach))
    )
  }

  /** Whether a point of the canvas, as the node sees it, lies at an edge that is drawn within the box. */
  private isAtEdge({ x, y }: Point, depth: number): boolean {
    const { style, type } = this.data
    const outline = drawnOutline(type, style.shape)
    const own = { x: x - style.x, y: y - style.y }
    return (
      !!outline && isAtOutline(outline, style, own, depth, DOT_REACH / this.canvasInstance!.viewData.scale)
    )
  }

  /** Whether a press there may start a line. */
  canOutLine(event: { clientX: number; clientY: number }): boolean {
    return this.startsLines && this.isInBand(event) && !this.isWrittenAt(event)
  }

  /** Whether the text that is being written lies there, maybe under a dot. */
  private isWrittenAt({ clientX, clientY }: { clientX: number; clientY: number }): boolean {
    return (
      !!this.data.enableEdit &&
      document.elementsFromPoint(clientX, clientY).some((element) => element.tagName === 'TEXTAREA')
    )
  }

  /** Whether the pointer is in the band along the border where lines start. */
  isInBand(event: { clientX: number; clientY: number }): boolean {
    const { data, canvasInstance: canvas } = this
    if (!data || !canvas) return false
    const { style } = data
    const { x, y } = unturned(style, canvas.canvasPoint(event))
    // An icon can be taken by the text under it; the dot on its edge reaches a little into that.
    if (y > style.y + style.height + DOT_RADIUS && hasTextBelow(data.type)) return false
    const { borderDistancePercent } = EditorSettings.defaultSettings
    // The middle of a low node, like a bar, is there to take it by.
    const depth = (extent: number) => Math.min(borderDistancePercent / 2, this.marginOf(extent))
    const inBand = (distance: number, extent: number) => distance <= 0 || distance < depth(extent)
    const { width, height } = style
    return (
      inBand(x - style.x, width) ||
      inBand(style.x + width - x, width) ||
      inBand(y - style.y, height) ||
      inBand(style.y + height - y, height) ||
      this.isAtEdge({ x, y }, depth(Math.min(width, height)))
    )
  }

  /** Whether the pointer is in that band, but no farther outside than inside: there a long text may stand. */
  isOnBorder(event: { clientX: number; clientY: number }): boolean {
    const { style } = this.data
    const { x, y } = unturned(style, this.canvasInstance!.canvasPoint(event))
    const isWithin = (place: number, from: number, size: number) =>
      place > from - DOT_RADIUS && place < from + size + DOT_RADIUS
    return this.isInBand(event) && isWithin(x, style.x, style.width) && isWithin(y, style.y, style.height)
  }

  // --- look

  hover() {
    const { data } = this
    if (!data || data.isCompositeItem) return
    this.emit(NodeEvent.HOVER)
    if (data.status === NodeStatus.HOVERED) return
    data.status = NodeStatus.HOVERED
    if (!this.inGroup) this.showState(data.hoverStyle)
  }

  unHover() {
    const { data } = this
    if (!data || data.isCompositeItem) return
    this.emit(NodeEvent.UN_HOVER)
    this.resetStyle()
    if (!this.inGroup && data.selected) this.showSelected()
  }

  select(emitEvent = true) {
    const { data } = this
    if (!data) return
    data.isNew = false
    if (!data.selected) {
      data.selected = true
      if (emitEvent) this.emit(NodeEvent.SELECTED)
    }
    this.showSelected()
  }

  unselect() {
    if (!this.data?.selected) return
    this.data.selected = this.data.isNew = false
    this.resetStyle()
    this.emit(NodeEvent.UN_SELECTED)
  }

  /** A frame around it says so, not its colours: they may be what is being chosen. Items have no room for one. */
  private showSelected() {
    this.data.status = NodeStatus.SELECTED
    this.data.mode = NodeMode.MOVE
    if (this.inGroup) return
    if (this.data.isCompositeItem) this.showState(this.data.selectedStyle)
  }

  /** Shows a hover or selection look. A node without border gets one to show it with. */
  private showState(look?: Partial<NodeStyle>) {
    const shown = (this.data.currentStyle ??= {})
    showLook(shown, look)
    if (!this.data.style.border?.size) (shown.border ??= {}).size = 1
  }

  /** Back from hover or preview to the saved look. */
  resetStyle() {
    const { data } = this
    if (!data) return
    data.status = NodeStatus.NORMAL
    const shown = (data.currentStyle ??= {})
    showWholeLook(shown, data.style)
    shown.visible = !data.hide
  }

  /** Takes what it lies on, for what is shown of it. */
  standOn(grounds?: NodeGrounds) {
    const before = toRaw(toRaw(this.data).grounds)
    if (before === grounds || JSON.stringify(before) === JSON.stringify(grounds)) return
    this.data.grounds = grounds
    if (!this.image) return
    this.image.standOn(grounds?.mark)
    this.updateImageStyle()
  }

  /** Applies a style command; without a patch shows the saved style again. */
  updateStyle(patch?: NodeStylePatch, followsDrawing?: boolean, emitEvent = true) {
    const { data } = this
    if (!data) return
    if (followsDrawing !== undefined) data.style.canvasSketch = followsDrawing
    if (patch) patchStyle(data.style, patch)
    if (patch && sizesTexts(patch)) this.textsRestyled = true
    this.resetStyle()
    if (data.selected) this.showSelected()
    this.image?.updateStyle(this.outlineStyle())
    this.updateImageStyle()
    this.canvasInstance?.lookChanged()
    if (patch && emitEvent) this.emit(NodeEvent.STYLE_UPDATE)
  }

  /** Shows a style without taking it; `resetStyle` or `updateStyle` ends the preview. */
  updateTempStyle(patch: NodeStylePatch) {
    const { data } = this
    if (!data) return
    showWholeLook((data.currentStyle ??= {}), patch)
    this.image?.updateStyle({ ...patch, visible: !data.hide })
    this.updateImageStyle()
    this.canvasInstance?.lookChanged()
  }

  showOrHide(show = true) {
    if (!this.data) return
    this.data.hide = !show
    ;(this.data.currentStyle ??= {}).visible = show
    if (!this.image) return
    this.image.updateStyle({ visible: show })
    this.updateImageStyle()
  }

  /** The outline of the node's shape. It is drawn at the first call, which is a view's. */
  get bgImage(): ShapeImage | undefined {
    if (this.image || !this.data) return this.image
    const { shape } = this.data.style
    // No view box: the outline is drawn in the node's own pixels.
    this.image = ShapeImageFactory.getSvgImageInstance(shape, this.outlineStyle(), false, 0, false)
    this.image.standOn(this.data.grounds?.mark)
    this.imageShape = shape
    this.updateImageStyle()
    return this.image
  }

  /** The saved look: hover and selection are no business of the outline, which may be made while they show. */
  private outlineStyle(): NodeStyle {
    const { style, hide } = toRaw(this.data)
    return { ...toRaw(style), opacity: style.opacity ?? 1, visible: !hide }
  }

  /** Draws the outline anew, when there is one, at the node's present size. */
  updateImageStyle(followsDrawing?: boolean) {
    const { data, image } = this
    if (!data) return
    if (followsDrawing !== undefined) data.style.canvasSketch = followsDrawing
    if (!image) return
    image.updateParams(data.style.width, data.style.height, (svg, outline) =>
      drawSketch(
        svg,
        outline,
        sketchOf(data.style, this.canvasInstance?.viewExtData.sketch),
        data.style,
        data.hide,
      ),
    )
    data.innerContentArea = { ...image.innerContentArea }
  }

  // --- geometry

  private get place(): NodeStyle {
    return this.data?.style ?? nowhere
  }

  width() {
    return this.place.width
  }

  height() {
    return this.place.height
  }

  /** Width by height, which locked resizes keep. */
  get ratio() {
    return this.width() / this.height()
  }

  centerPos(): Point {
    return centre(this.place)
  }

  leftTop(): Point {
    return corners(this.place)[0]
  }

  leftBottom(): Point {
    return corners(this.place)[1]
  }

  rightTop(): Point {
    return corners(this.place)[2]
  }

  rightBottom(): Point {
    return corners(this.place)[3]
  }

  area(): Area {
    const { x, y, width, height } = this.place
    return new Area({ left: x, right: x + width, top: y, bottom: y + height })
  }

  /** The unrotated box in which nodes are looked for and dropped. */
  caculateNodePos(): Box {
    return geometry.contentBox(this.place)
  }

  /** What is seen of the node: the box around it as it is turned. */
  borderPos(): Box {
    return boundingBox(this.place)
  }

  isInNodePos(x: number, y: number): boolean {
    const own = unturned(this.place, { x, y })
    return geometry.holdsPoint(this.caculateNodePos(), own.x, own.y)
  }

  /** Whether the other node lies in this one, each as it is turned. */
  isInNode(other: FlowNode): boolean {
    if (!other.data) return false
    const box = geometry.boxSeenFrom(this.place, other.data.style)
    // What it holds is put on whole pixels when both are turned.
    return geometry.holdsBox(this.caculateNodePos(), box, other.holder?.id === this.id ? 1.5 : undefined)
  }

  overlaps(other: FlowNode): boolean {
    return geometry.overlap(this.place, other.place)
  }

  /** Whether the middle of the other node lies on this one, be it on its header. */
  covers(other: FlowNode): boolean {
    const { x, y } = unturned(this.place, other.centerPos())
    return geometry.holdsPoint(this.area().pos, x, y)
  }

  /** Whether the node lies strictly inside a rectangle. */
  isInArea(left: number, top: number, right: number, bottom: number): boolean {
    const box = this.borderPos()
    return box.left > left && box.top > top && box.right < right && box.bottom < bottom
  }

  isNearbyNodeApexPos(distance: number, point: Point): boolean {
    return corners(this.place).some((corner) => geometry.isNearBy(point, distance, corner))
  }

  // --- transforms

  /**
   * Moves the node with all it carries. Listeners hear of it when everything is in place. A quiet move grows the
   * container around the node.
   */
  move(position: MovePosition, options: MoveOptions = {}) {
    const { quiet = false, underway = false, alone, keepHolder } = options
    if (!this.data) return
    const step = geometry.stepTo(this.data.style, position)
    this.data.style.x += step.x
    this.data.style.y += step.y
    if (!alone) this.carry(step, { underway, keepHolder })
    if (quiet && !underway && !keepHolder) this.adjustParentContainerNodeSize()
    this.arrange(underway)
    if (!quiet) this.emit(underway ? NodeEvent.MOVING : NodeEvent.MOVED)
  }

  /** Takes along what belongs to the node. */
  protected carry(_step: Point, _options: MoveOptions) {}

  /** Puts what the node lays out itself into place, after its box changed; `underway` during a gesture. */
  protected arrange(_underway: boolean) {}

  /** Grows the container around the node, and moves it up or left, until the node fits in. */
  adjustParentContainerNodeSize() {
    const parent = this.holder
    if (!this.data || this.data.hide || !parent?.data) return
    const box = parent.data.style
    const seen = geometry.boxSeenFrom(box, this.data.style)
    const start = parent.contentStart()
    const beyond = (overflow: number, margin = 0) => (overflow > 0 ? overflow + margin : 0)
    const room = {
      left: beyond(start.x - seen.left),
      top: beyond(start.y - seen.top),
      right: beyond(seen.right - (box.x + box.width), 2),
      bottom: beyond(seen.bottom - (box.y + box.height), parent.marginBelow),
    }
    const sides = Object.values(room)
    if (sides.some(Boolean) && sides.every(Number.isFinite)) parent.makeRoom(room)
  }

  /** How small it can be made. */
  smallestSize() {
    return smallestBox
  }

  /**
   * Takes a new size, with a place where it grows to the left or upwards: what is around it hears of both at once.
   * Without a place, what is seen of it keeps its upper left corner. Without a size, announces one that was set elsewhere.
   */
  resize(size: Place, { quiet = false, underway = false }: ChangeOptions = {}) {
    if (!this.data) return
    const { style } = this.data
    const smallest = this.smallestSize()
    const side = (name: 'width' | 'height') => size[name] && Math.max(size[name], smallest[name])
    const allowed = { width: side('width'), height: side('height') }
    const { x = style.x, y = style.y } = size
    const box = { x, y, width: style.width, height: style.height }
    geometry.setSize(box, allowed, this.data.lockAspectRatio ? this.ratio : undefined)
    const isPlaced = size.x !== undefined || size.y !== undefined
    Object.assign(style, isPlaced ? reshaped(style, box) : resized(style, box))
    // The end of a gesture counts, not its way.
    if (!underway) {
      if (!size.width && !size.height) this.holder?.holder?.takeAcross(this)
      this.adjustParentContainerNodeSize()
    }
    this.arrange(underway)
    this.updateImageStyle()
    if (!quiet) this.emit(underway ? NodeEvent.RESIZING : NodeEvent.RESIZE)
  }

  /** Follows the frame of a group from its old box to the new one. */
  resizeByParentRatio(newArea: BoxArea, oldArea: BoxArea, status: ResizeStatus) {
    if (!this.data) return
    const { style } = this.data
    const scaleX = newArea.width / oldArea.width
    const scaleY = newArea.height / oldArea.height
    style.x = newArea.x + (style.x - oldArea.x) * scaleX
    style.y = newArea.y + (style.y - oldArea.y) * scaleY
    this.stretch(scaleX, scaleY)
    // Whole pixels at the end only: rounded at each step, the nodes would drift apart.
    if (status === ResizeStatus.RESIZE_END) geometry.toWholePixels(style)
    const event = groupResizeEvents[status]
    this.arrange(event !== NodeEvent.RESIZE)
    this.updateImageStyle()
    if (event) this.emit(event)
  }

  protected stretch(x: number, y: number) {
    this.data.style.width *= x
    this.data.style.height *= y
  }

  /** Turns the node clockwise by an angle; composite nodes and their items stay as they are. */
  rotate(angle: number, emitEvent = true) {
    if (!this.data || this.data.isComposite || this.data.isCompositeItem) return
    this.setAngle(((this.data.style.transform?.rotate ?? 0) + (angle % 180)) % 360, emitEvent)
  }

  cancelRotate(emitEvent = true) {
    if (this.data) this.setAngle(0, emitEvent)
  }

  private setAngle(angle: number, emitEvent: boolean) {
    const { style } = this.data
    if (style.transform) style.transform.rotate = angle
    else if (angle) style.transform = { rotate: angle }
    this.canvasInstance?.lineLineInstance?.updateRotateAngle(this.id, angle)
    if (!emitEvent) return
    this.emit(NodeEvent.ROTATE_END)
    this.canvasInstance?.emit(NodeEvent.PROCESS_DATA_UPDATE)
  }

  topLayer() {
    this.canvasInstance?.topLayer(this.id)
    this.emit(NodeEvent.Z_INDEX_CHNAGE, 'top')
  }

  upLayer() {
    this.canvasInstance?.upLayer(this.id)
    this.emit(NodeEvent.Z_INDEX_CHNAGE, 'up')
  }

  downLayer() {
    this.canvasInstance?.downLayer(this.id)
    this.emit(NodeEvent.Z_INDEX_CHNAGE, 'down')
  }

  bottomLayer() {
    this.canvasInstance?.bottomLayer(this.id)
    this.emit(NodeEvent.Z_INDEX_CHNAGE, 'bottom')
  }

  // --- groups and containers

  addToGroup(group: NodeGroup) {
    this.inGroup = true
    this.group = group
  }

  removeFromGroup() {
    this.inGroup = false
    this.group = undefined
  }

  setCurrentContainerNode(container: FlowContainerNode) {
    this.currentContainerNode = container
  }

  clearCurrentContainerNode() {
    this.currentContainerNode = undefined
  }

  setTempContainerNode(container: FlowContainerNode) {
    this.tempContainerNode = container
  }

  clearTempContainerNode() {
    this.tempContainerNode = undefined
  }

  get holder(): FlowContainerNode | undefined {
    return this.currentContainerNode
  }

  get inContainer(): boolean {
    return !!this.currentContainerNode
  }

  /** Whether the node stays with its container wherever it is dropped. */
  get staysWithHolder() {
    return false
  }

  /** Public; nothing here calls it. */
  getRootContainer(): FlowContainerNode | undefined {
    let root = this.holder
    while (root?.holder) root = root.holder
    return root
  }

  /** Whether a container holds the node, at any depth. */
  isChildOf(container: FlowNode): boolean {
    for (let above = this.holder; above; above = above.holder) if (above.id === container.id) return true
    return false
  }
}

const groupResizeEvents: Partial<Record<ResizeStatus, NodeEvent>> = {
  [ResizeStatus.RESIZE_START]: NodeEvent.RESIZE_START,
  [ResizeStatus.RESIZING]: NodeEvent.RESIZING,
  [ResizeStatus.RESIZE_END]: NodeEvent.RESIZE,
}
