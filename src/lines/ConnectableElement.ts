import {
  AnchorPosition,
  AnchorPositionPercent,
  type Area,
  ConnectorLayoutPositions,
  meetOutline,
  type Point,
  shareInside,
  textSize,
} from '@/geometry'
import { AnchorPositionType, ConnectorLayout } from '@/model'
import { generateUuid } from '@/base/ids'
import { mergeOptions } from '@/base/merge'
import type { ClientPoint } from '@/base/pointer'
import { boundingBox, turned, unturned } from '@/base/turnedBox'
import { isBeside } from './chooseSides'
import type { LineCanvas } from './LineCanvas'
import { ConnectorShape, ConnectorStatus, ElementStatus } from './lineEnums'
import type { LineEnd, LineSide } from './LineEnd'
import type { RouteBox } from './routing/turned'
import type { SvgConnectorLine } from './SvgConnectorLine'
import { dotColors, SvgElementConnector } from './SvgElementConnector'
import type { ConnectorSpecification, ElementOptions, NodeBox, StoredDot, StoredElement } from './types'

/** A fixed dot this near on the same border line, in percent, is taken for the one the pointer asks for. */
const nearby = 5
const cursorDotPrefix = 'SvgElementCustomConnector-'

/** A node as the lines see it: its anchor dots, its lines and the rules for them. */
export class ConnectableElement {
  name?: string
  status = ElementStatus.NORMAL
  source = false
  target = false
  /** Negative numbers stand for no limit. */
  maxOutConnectLineCount = -1
  maxInConnectLineCount = -1
  connectorPositionType = AnchorPositionType.BORDER_RELATIVE
  initConnectors: NonNullable<ElementOptions['connectors']> = ConnectorLayout.BORDER_ANGLE_MIDDLE
  rotateAngle?: number
  readonly inConnectorLines: SvgConnectorLine[] = []
  readonly outConnectorLines: SvgConnectorLine[] = []
  /** The dot pressed last: a line drawn from this element starts there. */
  currentSelectConnector?: SvgElementConnector

  private filterFn?: ElementOptions['filter']
  private groundFn?: ElementOptions['isGround']
  /** Named places of the layout. */
  private layout: readonly AnchorPosition[] = []
  /** Their dots. One that nobody has needed yet is only its stored id, or nothing at all. */
  private layoutDots: (SvgElementConnector | string | undefined)[] = []
  private otherDots: SvgElementConnector[] = []
  private cursorDot?: SvgElementConnector
  private lastBox: NodeBox = { x: 0, y: 0, width: 0, height: 0 }
  /** The node's box when its lines last followed it. */
  private followed?: NodeBox
  /** Whether a line has been painted for another box since then. */
  private isAhead = false
  /** The box that the places of its dots were last worked out for. */
  private measured?: NodeBox
  private text?: string

  constructor(
    readonly id: string,
    readonly canvas: LineCanvas,
    options: ElementOptions = {},
  ) {
    this.updateOptions(options)
    if (!this.layout.length && !Array.isArray(this.initConnectors)) this.takeLayout()
    this.followed = this.measured = canvas.boxOf(id)
  }

  updateOptions(options: ElementOptions) {
    const { filter, isGround, connectors, ...rules } = options
    mergeOptions(rules, this)
    if (filter) this.filterFn = filter
    if (isGround) this.groundFn = isGround
    if (connectors !== undefined && connectors !== null) {
      const changed = JSON.stringify(connectors) !== JSON.stringify(this.initConnectors)
      this.initConnectors = connectors
      if (changed) this.takeLayout()
    }
    this.touch()
  }

  // --- dots

  /** Every dot, the one that follows the pointer last. */
  get connectors(): SvgElementConnector[] {
    return [...this.layout.map((_, i) => this.layoutDot(i)), ...this.otherDots, this.tempConnector]
  }

  /** A mere line, whose only dot is its middle. Other lines end anywhere on it. */
  get isBar(): boolean {
    return this.layout.length === 1 && this.layout[0] === AnchorPosition.CENTER
  }

  /** The dot that follows the pointer along the border. */
  get tempConnector(): SvgElementConnector {
    return (this.cursorDot ??= new SvgElementConnector(
      this,
      AnchorPositionType.CURSOR_CHOOSE,
      undefined,
      undefined,
      cursorDotPrefix + generateUuid(),
    ))
  }

  getConnectorById(id?: string): SvgElementConnector | undefined {
    const index = this.layoutDots.findIndex((dot) => dot === id || (dot as SvgElementConnector)?.id === id)
    if (index >= 0 && id) return this.layoutDot(index)
    return (
      this.otherDots.find((dot) => dot.id === id) ?? (this.cursorDot?.id === id ? this.cursorDot : undefined)
    )
  }

  /**
   * The dot that the given place names; it is made when the element has none there. With `fix` a dot takes the place
   * of the one that follows the pointer.
   */
  getConnector([type, value]: ConnectorSpecification, fix = false): SvgElementConnector {
    if (type === AnchorPositionType.ID) {
      const dot = this.getConnectorById(value as string) ?? this.add(new SvgElementConnector(this))
      return fix ? this.fixed(dot) : dot
    }
    if (type === AnchorPositionType.BORDER_RELATIVE) {
      const position = value as AnchorPosition
      const index = this.layout.indexOf(position)
      if (index >= 0) return this.layoutDot(index)
      const known = this.otherDots.find((dot) => dot.isNamed && dot.relativePosition === position)
      return known ?? this.add(new SvgElementConnector(this, type, position))
    }
    const pos = pointOf(value)
    const known = this.otherDots.find(
      (dot) => dot.positionType === type && dot.pos.x === pos.x && dot.pos.y === pos.y,
    )
    return known ?? this.add(new SvgElementConnector(this, type, undefined, pos))
  }

  /**
   * A dot that stays where it is: for the one that follows the pointer a near one or a copy. One that lies level with
   * the other end of its line, or above it, is meant as it is.
   */
  fixed(dot: SvgElementConnector, other?: Point): SvgElementConnector {
    if (dot !== this.cursorDot) return dot
    const { x, y } = this.pointAt(dot.pos)
    const isLevel = !!other && Math.abs(isBeside(dot.pos) ? other.y - y : other.x - x) < 0.5
    const near =
      !isLevel &&
      this.canvas.options.enableAutoSelectNearbyAnchor &&
      this.getMinDistancePosNearbyConnector(dot)
    return near || this.getConnector([AnchorPositionType.CURSOR_CHOOSE, { ...dot.pos }])
  }

  /** The nearest fixed dot on the same border line, if one is near. Beside a table it may be that of another row. */
  getMinDistancePosNearbyConnector({ id, pos }: SvgElementConnector): SvgElementConnector | undefined {
    if (this.box().rowsFrom !== undefined && isBeside(pos)) return undefined
    let nearest: SvgElementConnector | undefined
    let least = nearby
    for (const dot of this.connectors) {
      if (dot.id === id || dot === this.cursorDot) continue
      const distance =
        dot.pos.x === pos.x
          ? Math.abs(dot.pos.y - pos.y)
          : dot.pos.y === pos.y
            ? Math.abs(dot.pos.x - pos.x)
            : nearby
      if (distance < least) [nearest, least] = [dot, distance]
    }
    return nearest
  }

  /** Drops the dots that were made for a line and serve none any more. */
  checkAndRemoveFreeAutoConnectors() {
    if (!this.otherDots.length) return
    const used = this.usedDots()
    const isFree = (dot: SvgElementConnector) =>
      dot.positionType !== AnchorPositionType.CUSTOM && !used.has(dot)
    const free = this.otherDots.filter(isFree)
    if (!free.length) return
    for (const dot of free) dot.destroy()
    this.otherDots = this.otherDots.filter((dot) => !isFree(dot))
    this.touch()
  }

  showConnectors(status = ConnectorStatus.NORMAL) {
    for (const dot of this.connectors) {
      if (dot !== this.cursorDot && dot.connectorStatus === ConnectorStatus.HIDDEN) dot.updateStatus(status)
    }
  }

  hideConnectors(keepHovered = false) {
    for (const dot of [...this.layoutDots, ...this.otherDots, this.cursorDot]) {
      if (!dot || typeof dot === 'string') continue
      if (!keepHovered || dot.connectorStatus !== ConnectorStatus.HOVERED)
        dot.updateStatus(ConnectorStatus.HIDDEN)
    }
  }

  // --- lines

  /** Whether a line may start here; `moved`, a line that is here already, doesn't count. */
  canAddOutLine(skipFilter = false, moved?: SvgConnectorLine): boolean {
    const { source, maxOutConnectLineCount: max, outConnectorLines: lines } = this
    return (skipFilter || this.accepts()) && source && hasRoom(lines, max, moved)
  }

  canAddInLine(moved?: SvgConnectorLine): boolean {
    return this.target && hasRoom(this.inConnectorLines, this.maxInConnectLineCount, moved)
  }

  /** Whether the element responds to the pointer, which may be right beside it, as its owner decides. */
  accepts(isBeside = false): boolean {
    return !this.filterFn || this.filterFn(this, isBeside)
  }

  /** Whether a line that starts or ends there means the drawing; its other end may be at another element. */
  isGroundFor(other: ConnectableElement | undefined, place: ClientPoint): boolean {
    return !!this.groundFn?.(place, other?.id)
  }

  linesAt(side: LineSide): SvgConnectorLine[] {
    return side === 'start' ? this.outConnectorLines : this.inConnectorLines
  }

  addLine(line: SvgConnectorLine, side: LineSide) {
    const lines = this.linesAt(side)
    if (!lines.includes(line)) lines.push(line)
    this.touch()
  }

  removeLine(line: SvgConnectorLine, side: LineSide) {
    const lines = this.linesAt(side)
    const index = lines.indexOf(line)
    if (index >= 0) lines.splice(index, 1)
    this.touch()
  }

  // --- geometry, in canvas units

  /** The last one known once the node is gone, so that its lines end where they were. */
  box(): NodeBox {
    return (this.lastBox = this.canvas.boxOf(this.id) ?? this.lastBox)
  }

  /** Whether the node has been moved, resized or turned since the last call, or a line is painted for another place. */
  hasMoved(): boolean {
    const { followed, isAhead } = this
    this.followed = this.measured = this.canvas.boxOf(this.id)
    this.isAhead = false
    return isAhead || differs(followed, this.measured)
  }

  /** Called when one of its lines is painted: should the node go back, the line has to follow. */
  notePainted() {
    if (differs(this.followed, this.measured)) this.isAhead = true
  }

  /** Lines on a timeline keep their heights when it gets longer or shorter. */
  keepHeights() {
    const { measured } = this
    const box = (this.measured = this.canvas.boxOf(this.id))
    if (!box?.isTimeline || !measured || box.height === measured.height) return
    for (const line of [...this.outConnectorLines, ...this.inConnectorLines]) {
      for (const end of [line.start, line.end]) {
        if (end.element !== this || !end.connector) continue
        const { x, y } = end.connector.pos
        // In the middle of its top or bottom a line stays there.
        if (x > 0 && x < 100) continue
        const height = measured.y + (measured.height * y) / 100 - box.y
        const share = Math.min(99.9, Math.max(0.1, (100 * height) / box.height))
        end.connector = this.getConnector([AnchorPositionType.CURSOR_CHOOSE, { x, y: share }])
        end.auto = false
        line.touch()
      }
    }
  }

  /**
   * Answers what brings the ends of level and upright lines back to where they are now on its sides. With `follow` ends
   * at chosen places beside it go to the height that this gives for theirs, both from its top on.
   */
  holdStraightEnds(follow?: (height: number) => number): () => void {
    const held = [...this.outConnectorLines, ...this.inConnectorLines].flatMap((line) => {
      const isLevel = Math.abs(line.start.y - line.end.y) < 1
      const isUpright = Math.abs(line.start.x - line.end.x) < 1
      return [line.start, line.end]
        .filter(({ element, connector }) => element === this && connector)
        .map((end) => {
          const height = follow && !end.auto && isBeside(end.connector!.pos) ? this.toOwn(end).y : undefined
          return { line, end, height, x: end.x, y: end.y }
        })
        .filter(
          ({ end, height }) => height !== undefined || (isBeside(end.connector!.pos) ? isLevel : isUpright),
        )
    })
    return () => {
      const { width, height } = this.box()
      for (const { line, end, height: chosen, ...point } of held) {
        const { pos } = end.connector!
        const own = this.toOwn(point)
        if (chosen !== undefined) own.y = follow!(chosen)
        const place = isBeside(pos)
          ? { x: pos.x, y: (100 * own.y) / height }
          : { x: (100 * own.x) / width, y: pos.y }
        if (Math.max(place.x, place.y) > 100 || Math.min(place.x, place.y) < 0) continue
        end.connector = this.getConnector([AnchorPositionType.CURSOR_CHOOSE, place])
        line.touch()
      }
    }
  }

  /** The canvas point of a place in percent of the box. */
  pointAt({ x, y }: Point): Point {
    const box = this.box()
    const point = { x: box.x + (box.width * x) / 100, y: box.y + (box.height * y) / 100 }
    return turned(box, point)
  }

  /** Where a line from another point, ending at this point of the box, meets the node's outline or text. */
  meetOutline(point: Point, from: Point): Point {
    const box = this.box()
    if (!box.outline && !box.textBelow) return point
    const [own, ownFrom] = [this.toOwn(point), this.toOwn(from)]
    const inside = Math.min(own.x, own.y, box.width - own.x, box.height - own.y)
    if (Math.abs(inside) >= 0.5) return point
    const met = underText(box, own, ownFrom) ?? (box.outline && meetOutline(box.outline, box, own, ownFrom))
    if (!met) return point
    return turned(box, { x: met.x + box.x, y: met.y + box.y })
  }

  /** The upright box around the element as it lies. */
  area(): RouteBox {
    const box = this.box()
    const degrees = box.transform?.rotate
    if (!degrees || !(degrees % 90)) return boundingBox(box)
    const { x, y, width, height } = box
    const own = { left: x, top: y, right: x + width, bottom: y + height }
    return { ...boundingBox(box), turned: { own, degrees } }
  }

  /** A canvas point, seen from the corner of the element before it was turned. */
  toOwn(point: Point): Point {
    const box = this.box()
    const { x, y } = unturned(box, point)
    return { x: x - box.x, y: y - box.y }
  }

  /** Whether a straight line that ends here strikes through its name, or its picture when the name stands below. */
  isStruck(end: Point, from: Point): boolean {
    const box = this.box()
    const { width, height, textBelow, isTimeline } = box
    // A message keeps its height, and has the side that faces its other end.
    if (isTimeline) return false
    const [own, ownFrom] = [this.toOwn(end), this.toOwn(from)]
    // From the middle of a side every way in leads through the shape; beside it, it may only cut off a corner of the box.
    const isMiddle = [own.x / width, own.y / height].some((share) => Math.abs(share - 0.5) < 0.2)
    const inset = textBelow ? { x: 1, y: 1 } : isMiddle ? { x: 4, y: 4 } : { x: width / 4, y: height / 4 }
    const inside = { left: inset.x, top: inset.y, right: width - inset.x, bottom: height - inset.y }
    if (shareInside(own, ownFrom, inside)) return true
    // A line that comes from below ends under the text.
    const name = height - own.y >= 0.5 && textAreaBelow(box)
    return !!name && !!shareInside(own, ownFrom, name)
  }

  /** Beside which row of a table a place in percent lies. */
  rowAt({ y }: Point): number | undefined {
    const { height, rowsFrom, rowHeight } = this.box()
    return rowsFrom !== undefined && rowHeight
      ? Math.floor(((y * height) / 100 - rowsFrom) / rowHeight)
      : undefined
  }

  /** The place in percent beside the row of a table that a point lies on, where it faces the line's other end. */
  placeBesideRow(point: Point, { aim, x }: LineEnd): Point | undefined {
    const { width, height, rowsFrom = height } = this.box()
    const { y } = this.toOwn(point)
    if (y <= rowsFrom || y >= height) return undefined
    const { left, right } = this.area()
    const far = aim?.area() ?? { left: x, right: x }
    const isLeft = far.right <= left || (far.left < right && x < left + width / 2)
    return { x: isLeft ? 0 : 100, y: (100 * y) / height }
  }

  /** How far outside its box a point lies. */
  distanceTo(point: Point): number {
    const { width, height } = this.box()
    const { x, y } = this.toOwn(point)
    return Math.hypot(Math.max(-x, 0, x - width), Math.max(-y, 0, y - height))
  }

  /** Edges included. */
  contains(point: Point): boolean {
    const { width, height } = this.box()
    const { x, y } = this.toOwn(point)
    return x >= 0 && y >= 0 && x <= width && y <= height
  }

  /** The node's element, while it is in the page. */
  pageElement(): HTMLElement | undefined {
    return this.canvas.page.nodeElement(this.id)
  }

  /** The lines lose this end and stay. */
  destroy() {
    this.hideConnectors()
    for (const line of [...this.outConnectorLines]) {
      line.start.release()
      // Its curves have no side to bulge away from any more.
      line.line.relativeToStart = undefined
      line.redraw()
    }
    for (const line of [...this.inConnectorLines]) line.end.release()
    this.source = this.target = false
  }

  // --- stored form

  /** Something that is stored has changed. */
  touch() {
    this.text = undefined
  }

  /** The stored form as text, kept until something changes. */
  storedText(): string {
    return (this.text ??= JSON.stringify(this))
  }

  /** The dot that follows the pointer is no part of it. */
  toJSON(): StoredElement {
    this.checkAndRemoveFreeAutoConnectors()
    const { id, name, source, target, maxInConnectLineCount, maxOutConnectLineCount } = this
    const { connectorPositionType, initConnectors } = this
    const connectors = [
      ...this.layout.map((position, i) => this.storedLayoutDot(position, i)),
      ...this.otherDots.map((dot) => dot.toJSON()),
    ]
    return {
      id,
      name,
      source,
      target,
      maxInConnectLineCount,
      maxOutConnectLineCount,
      connectors,
      connectorPositionType,
      initConnectors,
    }
  }

  static parseJSON(stored: StoredElement, canvas: LineCanvas, freshIds = false): ConnectableElement {
    const element = new ConnectableElement(stored.id, canvas)
    element.read(stored, freshIds)
    return element
  }

  /** Takes everything from a stored element. Lines that end here have to be read after it. */
  read(stored: StoredElement, freshIds = false) {
    const { source, target, maxInConnectLineCount, maxOutConnectLineCount, connectorPositionType } = stored
    for (const dot of this.otherDots) dot.destroy()
    this.otherDots = []
    this.updateOptions({
      source: !!source,
      target: !!target,
      maxInConnectLineCount,
      maxOutConnectLineCount,
      connectorPositionType,
      connectors: stored.initConnectors ?? ConnectorLayout.BORDER_ANGLE_MIDDLE,
    })
    this.name = stored.name
    this.otherDots = []
    for (const dot of stored.connectors ?? []) {
      if (!dot.id?.startsWith(cursorDotPrefix)) this.readDot(dot, freshIds)
    }
  }

  private takeLayout() {
    const { initConnectors } = this
    const known = this.layoutDots
    const names = this.layout
    const used = this.usedDots()
    this.otherDots = this.otherDots.filter((dot) => used.has(dot))
    if (Array.isArray(initConnectors)) {
      this.layout = []
      this.layoutDots = []
      for (const pair of initConnectors) this.getConnector([AnchorPositionType.CUSTOM, pair])
    } else {
      this.layout = ConnectorLayoutPositions[initConnectors] ?? names
      this.layoutDots = this.layout.map((position) => known[names.indexOf(position)])
    }
    for (const dot of known) {
      if (!(dot instanceof SvgElementConnector) || this.layoutDots.includes(dot)) continue
      if (used.has(dot)) this.otherDots.push(dot)
      else dot.destroy()
    }
  }

  private layoutDot(index: number): SvgElementConnector {
    const dot = this.layoutDots[index]
    if (dot instanceof SvgElementConnector) return dot
    return (this.layoutDots[index] = new SvgElementConnector(
      this,
      AnchorPositionType.BORDER_RELATIVE,
      this.layout[index],
      undefined,
      dot,
    ))
  }

  private storedLayoutDot(position: AnchorPosition, index: number): StoredDot {
    const dot = this.layoutDots[index]
    if (dot instanceof SvgElementConnector || this.canvas.options.connectorOptions?.color) {
      return this.layoutDot(index).toJSON()
    }
    const { left, top } = AnchorPositionPercent[position]
    return {
      id: (this.layoutDots[index] = dot ?? `SvgElementConnector-${generateUuid()}`),
      ...dotColors,
      pos: { x: left, y: top },
      positionType: AnchorPositionType.BORDER_RELATIVE,
      relativePosition: position,
      shapeType: ConnectorShape.CIRCLE,
    }
  }

  private readDot(stored: StoredDot, freshIds: boolean) {
    const id = freshIds ? undefined : stored.id
    const { positionType, relativePosition } = stored
    const index =
      positionType === 'BORDER_RELATIVE' && relativePosition ? this.layout.indexOf(relativePosition) : -1
    if (index >= 0 && isPlain(stored)) {
      this.layoutDots[index] = id
      return
    }
    const dot = new SvgElementConnector(this, positionType, relativePosition, pointOf(stored.pos), id)
    dot.name = stored.name
    for (const key of ['color', 'hoverColor', 'selectedColor'] as const) dot[key] = stored[key] ?? dot[key]
    dot.shapeType = (stored.shapeType as ConnectorShape) ?? dot.shapeType
    if (index >= 0) this.layoutDots[index] = dot
    else this.otherDots.push(dot)
  }

  private add(dot: SvgElementConnector): SvgElementConnector {
    this.otherDots.push(dot)
    this.touch()
    return dot
  }

  private usedDots(): Set<SvgElementConnector | undefined> {
    const lines = [...this.outConnectorLines, ...this.inConnectorLines]
    return new Set(
      lines.flatMap(({ start, end }) => [start, end].flatMap((e) => [e.connector, e.tempConnector])),
    )
  }
}

const hasRoom = (lines: SvgConnectorLine[], max: number, moved?: SvgConnectorLine) =>
  max < 0 || max > lines.filter((line) => line !== moved).length

/** By how much the text may be wider than its node on each side. */
const overhang = 40

function textAreaBelow({ width, height, textBelow }: NodeBox): Area | undefined {
  if (!textBelow) return undefined
  const size = textSize(textBelow.text, textBelow.fontSize, width + 2 * overhang)
  const left = (width - size.width) / 2
  return { left, top: height, right: left + size.width, bottom: height + size.height + 4 }
}

/** A line that comes from below ends under the text, which it would strike through. */
function underText(box: NodeBox, point: Point, from: Point): Point | undefined {
  const area = textAreaBelow(box)
  if (!area || Math.abs(point.y - box.height) >= 0.5) return undefined
  const [enters, leaves] = shareInside(point, from, area) ?? [1, 1]
  if (enters > 0.01 || leaves === 1) return undefined
  return { x: point.x + (from.x - point.x) * leaves, y: point.y + (from.y - point.y) * leaves }
}

const differs = (a?: NodeBox, b?: NodeBox) =>
  !!a &&
  !!b &&
  (a.x !== b.x ||
    a.y !== b.y ||
    a.width !== b.width ||
    a.height !== b.height ||
    (a.transform?.rotate || 0) !== (b.transform?.rotate || 0))

/** A place in percent comes as a record or as a pair. */
function pointOf(value: ConnectorSpecification[1]): Point {
  const [x, y] = Array.isArray(value) ? value : [(value as Point)?.x, (value as Point)?.y]
  return { x: Number(x) || 0, y: Number(y) || 0 }
}

const isPlain = ({ name, color, hoverColor, selectedColor, shapeType }: StoredDot) =>
  name === undefined &&
  color === dotColors.color &&
  hoverColor === dotColors.hoverColor &&
  selectedColor === dotColors.selectedColor &&
  shapeType === ConnectorShape.CIRCLE
