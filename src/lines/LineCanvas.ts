import type { Area, Point } from '@/geometry'
import { LineEventType, type LineOptions } from '@/model'
import { type BusListener, EventBus } from '@/base/bus'
import { mergeOptions } from '@/base/merge'
import { takeBestSides } from './bestSides'
import { clearUp } from './clearWay'
import { ConnectableElement } from './ConnectableElement'
import { joinCandidate } from './gestures/aimEnd'
import { Hover } from './gestures/Hover'
import type { LineEnd } from './LineEnd'
import { LineErrorCode, LineTargetType } from './lineEnums'
import { linesArea } from './linesArea'
import { announceConnection, limitRule, pairRule, refuse } from './refusals'
import { type LayerTexts, restoreLayer } from './restoreLayer'
import { readLayer } from './storedForm'
import { SvgConnectorLine } from './SvgConnectorLine'
import { changePlaces, tradeWays } from './tradeWays'
import { textsOf } from './texts'
import { tidyLines } from './tidyLines'
import type {
  BoxOf,
  ConnectionOptions,
  ConnectorSpecification,
  ElementOptions,
  LineCanvasOptions,
  LineEvent,
  LineListener,
  LinesArea,
  StoredLine,
  StoredLines,
} from './types'
import { LayerPage } from './view/LayerPage'
import { ShownLines } from './view/ShownLines'
import { watchWays } from './keptWays'
import { freeEnds, settleNew } from './settleLine'
import { bendAround, centreEnds, unwindLines, watchSides } from './winding'

/** So near to a node, in page pixels, nobody leaves the end of a line loose: a hand slips, and guides move what it drags. */
const LOOSE = 16
/** More often lines don't make room for each other, and more than so many only once: that takes long. */
const ROUNDS = 2
const MANY = 30

interface Offset {
  offsetX?: number
  offsetY?: number
}

/**
 * The connection layer of one canvas: the elements that lines join, the lines, and the gestures that draw them. It
 * works from records alone and needs a page element only to show itself.
 */
export class LineCanvas {
  readonly options: LineCanvasOptions
  /** A node's box in canvas units, from its record; none when the node is gone. */
  readonly boxOf: BoxOf
  readonly elements = new Map<string, ConnectableElement>()
  lines: SvgConnectorLine[] = []
  /** The line of the draw gesture; kept after a gesture that left one end loose. */
  drawingLine?: SvgConnectorLine
  movingLine?: SvgConnectorLine
  onDrawingLine = false
  onMovingLine = false
  /** A line's handle or part is being dragged. */
  busy = false
  ready = false

  readonly hover = new Hover()
  readonly shown = new ShownLines(this)
  readonly page = new LayerPage(this)
  /** No line is being drawn or moved. */
  get atRest() {
    return !this.onDrawingLine && !this.onMovingLine && !this.busy
  }
  /** While an end is drawn or moved: the other one of its line. */
  get otherEnd(): LineEnd | undefined {
    return this.onDrawingLine ? this.drawingLine?.start : this.movingLine?.movingEnd?.other
  }
  /**
   * A page pixel in canvas units when zoomed out, else 1: from afar, what the pointer aims at is as easy to hit. From very
   * far it would cover what stands next to it.
   */
  get pixel() {
    return 1 / Math.min(1, Math.max(0.5, this.options.scale || 1))
  }
  /** Ends the gesture that is under way. */
  stopGesture?: () => void
  private readonly linesById = new Map<string, SvgConnectorLine>()
  private readonly toPaint = new Set<SvgConnectorLine>()
  private readonly timers = new Set<ReturnType<typeof setTimeout>>()

  constructor(
    readonly id: string,
    { boxOf, ...options }: LineCanvasOptions & { boxOf: BoxOf },
  ) {
    this.boxOf = boxOf
    this.options = {
      id,
      enableDrawLine: true,
      enableBlankAreaDrawLine: true,
      enableSameSourceTargetLineConnect: false,
      enableSelfConnect: false,
      enableAutoSelectNearbyAnchor: true,
    }
    this.updateConfig(options)
  }

  updateConfig(options?: LineCanvasOptions) {
    mergeOptions(options, this.options, true)
  }

  // --- page

  /** The id of the page element that shows a node or a line. */
  pageId(id: string): string {
    return (this.options.pagePrefix ?? '') + id
  }

  /** The page element that holds the nodes and the lines. */
  get element(): HTMLElement {
    const element = this.page.find()
    if (!element) throw new Error('未找到dom组件' + this.id)
    return element
  }

  /** Completes when the layer is ready; it is at once, the promise only reports a failure. */
  async init(options?: LineCanvasOptions): Promise<boolean> {
    console.log('画布初始化!')
    this.updateConfig(options)
    this.ready = true
    const element = this.page.find()
    if (element) this.attach(element)
    return true
  }

  /** Tells the layer that its page element is there (again): it listens on it and shows its lines in it. */
  attach(element: HTMLElement) {
    this.detach()
    this.page.attach(element)
    this.shown.moveTo(element)
  }

  /** The page element is about to go; lines and elements stay. */
  detach() {
    this.stopGesture?.()
    this.hover.leave()
    this.shown.moveTo()
    this.page.detach()
  }

  scrollLeft(): number {
    return this.element.scrollLeft
  }
  scrollTop(): number {
    return this.element.scrollTop
  }

  /** A timer that dies with the layer; returns what stops it. */
  later(action: () => void, ms: number): () => void {
    const timer = setTimeout(() => {
      this.timers.delete(timer)
      action()
    }, ms)
    this.timers.add(timer)
    return () => {
      clearTimeout(timer)
      this.timers.delete(timer)
    }
  }

  clear() {
    this.stopGesture?.()
    for (const line of this.allLines()) line.destroy()
    for (const element of this.elements.values()) element.destroy()
    this.lines = []
    this.linesById.clear()
    this.toPaint.clear()
    this.elements.clear()
    this.drawingLine = undefined
  }

  destroy() {
    this.clear()
    this.detach()
    for (const timer of this.timers) clearTimeout(timer)
    this.timers.clear()
  }

  // --- events

  on(type: LineEventType, listener: LineListener): BusListener {
    return EventBus.on(type, (event) => listener(type, event.data), {
      group: LineTargetType.CANVAS,
      id: this.id,
    })
  }
  off(type: LineEventType, handle: BusListener) {
    EventBus.off(type, handle, { group: LineTargetType.CANVAS, id: this.id })
  }
  /** Answers whether a listener said true, which cancels what the event announces. */
  emit(type: LineEventType, event: LineEvent): boolean {
    return EventBus.emit(type, event, { group: LineTargetType.CANVAS, id: this.id, source: this })
  }

  /** Tells what happens to a line; answers as `emit` does. */
  announceLine(type: LineEventType, line: SvgConnectorLine): boolean {
    const { start, end } = line
    return this.emit(type, {
      sourceType: LineTargetType.CANVAS,
      type,
      sourceId: start.element?.id,
      source: start.element,
      targetId: end.tempElement?.id,
      target: end.tempElement,
      line,
      success: true,
      fromDraw: false,
    })
  }

  // --- elements

  enableSource(nodeId: string, options?: ElementOptions): ConnectableElement {
    return this.enable(nodeId, 'source', options)
  }
  enableTarget(nodeId: string, options?: ElementOptions): ConnectableElement {
    return this.enable(nodeId, 'target', options)
  }
  disableSource(nodeId: string): this {
    return this.disable(nodeId, 'source')
  }
  disableTarget(nodeId: string): this {
    return this.disable(nodeId, 'target')
  }
  enableSources(nodeIds: string[], options?: ElementOptions): ConnectableElement[] {
    return nodeIds.map((id) => this.enableSource(id, options))
  }
  enableTargets(nodeIds: string[], options?: ElementOptions): ConnectableElement[] {
    return nodeIds.map((id) => this.enableTarget(id, options))
  }
  disableSources(nodeIds: string[]): this {
    for (const id of nodeIds) this.disableSource(id)
    return this
  }
  disableTargets(nodeIds: string[]): this {
    for (const id of nodeIds) this.disableTarget(id)
    return this
  }

  getElement(nodeId: string): ConnectableElement | undefined {
    return this.elements.get(nodeId)
  }

  /** The node's lines stay, with free ends. */
  removeElement(nodeId: string, removeFromPage = false): boolean {
    const element = this.elements.get(nodeId)
    if (!element) {
      console.warn(`${nodeId} remove failed ,not found element.`)
      return false
    }
    if (this.hover.element === element) this.hover.leave()
    element.destroy()
    this.elements.delete(nodeId)
    if (removeFromPage) this.page.nodeElement(nodeId)?.remove()
    return true
  }
  removeElements(nodeIds: string[], removeFromPage = false) {
    for (const id of nodeIds) this.removeElement(id, removeFromPage)
  }

  updateRotateAngle(nodeId: string, degrees: number) {
    const element = this.elements.get(nodeId)
    if (element) element.rotateAngle = degrees
  }

  // --- making and removing lines

  /** A new line between two nodes, or null when a rule or a listener refuses it. */
  connect(sourceId: string, targetId: string, options?: ConnectionOptions): SvgConnectorLine | null {
    const unmade = { sourceId, targetId }
    const broken = pairRule(this, sourceId, targetId)
    if (broken) return this.refuseNew(broken, unmade)
    const takeBack = this.remember(sourceId, targetId)
    const source = this.enableSource(sourceId)
    const target = this.enableTarget(targetId)
    const full = limitRule(source, target)
    if (full) {
      takeBack()
      return this.refuseNew(full, { ...unmade, source, target })
    }

    const { line: look } = this.options.connectionOptions ?? {}
    const line = new SvgConnectorLine(this, { ...(options ?? { line: look }), sourceId, targetId })
    line.settle()
    const refused = this.checkSameAnchorConnectors(line)
      ? LineErrorCode.EXISTS_SAME_LINE_ANCHOR_IN_ELEMENTS
      : announceConnection(this, { source, target, line })
        ? undefined
        : LineErrorCode.FORCE_CONNECT_LINE
    if (refused) {
      line.destroy()
      takeBack()
      return this.refuseNew(refused, { ...unmade, source, target, line })
    }
    this.addConnectLine(line)
    line.endDraw()
    return line
  }

  /** A free line; no event. */
  addLine(start: Point, end: Point): SvgConnectorLine {
    return this.addNewLine(undefined, undefined, {
      line: this.options.connectionOptions?.line,
      startPos: start,
      endPos: end,
    })
  }

  /** Adds a line without asking and without an event. */
  addNewLine(sourceId?: string, targetId?: string, options?: ConnectionOptions): SvgConnectorLine {
    if (sourceId) this.enableSource(sourceId)
    if (targetId) this.enableTarget(targetId)
    const { line: look } = this.options.connectionOptions ?? {}
    const line = new SvgConnectorLine(this, { ...(options ?? { line: look }), sourceId, targetId })
    this.list(line)
    line.endDraw()
    return line
  }

  /** Lists a line unless it is listed or LINE_ADD is vetoed; false after a veto. */
  addConnectLine(line: SvgConnectorLine): boolean {
    if (this.linesById.has(line.id)) return true
    if (this.announceLine(LineEventType.LINE_ADD, line)) {
      console.log('用户事件LINE_ADD监听返回true，取消添加连线!')
      return false
    }
    this.list(line)
    return true
  }

  /** Attaches the loose end of a line, the drawn one when none is given, to a node. */
  connectDrawLineToTarget(nodeId: string, line = this.drawingLine, connector?: ConnectorSpecification) {
    if (!line) return
    line.updateConfig({ tempTargetId: nodeId, tempTargetConnector: connector })
    // The end lies where it lay, but the way to it is another.
    line.line.list = []
    line.paint()
    takeBestSides(line)
    const free = freeEnds(line)
    joinCandidate(line, line.end)
    line.paint()
    settleNew(line, free)
    this.addConnectLine(line)
    announceConnection(this, { source: line.start.element, target: line.end.element, line })
    this.drawingLine = undefined
  }

  /** A line whose loose end lies on a node, or right beside it, and that may end there. */
  looseLineAt(nodeId: string): SvgConnectorLine | undefined {
    const target = this.elements.get(nodeId)
    if (!target?.box().isClosed) return undefined
    this.followNodes()
    this.flush()
    const reach = LOOSE / (this.options.scale || 1)
    return this.lines.find((line) => {
      const { element: source } = line.start
      if (!source || source === target || line.end.element || !line.visible) return false
      const isNear = target.distanceTo(line.end) <= reach
      return isNear && !pairRule(this, source.id, nodeId) && !limitRule(source, target, line)
    })
  }

  /** Whether the loose end of a line lies at a place. */
  hasLooseEndAt({ x, y }: Point): boolean {
    const reach = LOOSE / (this.options.scale || 1)
    return this.lines.some(({ start, end, visible }) => {
      const isLoose = !!start.element && !end.element && visible
      return isLoose && Math.hypot(end.x - x, end.y - y) <= reach
    })
  }

  removeConnectLineById(lineId: string): boolean {
    const line = this.linesById.get(lineId)
    if (line && this.announceLine(LineEventType.LINE_REMOVE, line)) return false
    const removed = line ?? (this.drawingLine?.id === lineId ? this.drawingLine : undefined)
    if (removed) this.dropLine(removed)
    else console.warn(`${lineId} remove line failed ,not found line.`)
    return !!removed
  }

  /** Removes a line without asking anybody. */
  dropLine(line: SvgConnectorLine) {
    if (this.linesById.delete(line.id)) this.lines.splice(this.lines.indexOf(line), 1)
    if (this.drawingLine === line) this.drawingLine = undefined
    this.toPaint.delete(line)
    line.destroy()
  }

  // --- finding lines

  /** The committed lines, and the one that is drawn. */
  allLines(): SvgConnectorLine[] {
    const { drawingLine, lines } = this
    return drawingLine && !this.linesById.has(drawingLine.id) ? [...lines, drawingLine] : lines
  }

  getLineById(lineId: string): SvgConnectorLine | undefined {
    return this.linesById.get(lineId)
  }

  getLine(sourceId?: string, targetId?: string): SvgConnectorLine | undefined {
    if (!sourceId || !targetId) return undefined
    const lines = this.elements.get(sourceId)?.outConnectorLines
    return lines?.find((line) => line.end.element?.id === targetId && this.linesById.has(line.id))
  }

  /** Whether another line joins the same elements at the same dots, which the options may allow. */
  checkSameAnchorConnectors(line: SvgConnectorLine): boolean {
    if (this.options.enableSameSourceTargetAnchorLineConnect || !line.start.element) return false
    return line.start.element.outConnectorLines.some(
      (other) =>
        other !== line &&
        other.end.element === line.end.element &&
        other.start.connector === line.start.connector &&
        other.end.connector === line.end.connector &&
        !!line.end.element &&
        this.linesById.has(other.id),
    )
  }

  getRelatedLines(nodeId: string): SvgConnectorLine[] {
    const element = this.elements.get(nodeId)
    return element ? [...new Set([...element.outConnectorLines, ...element.inConnectorLines])] : []
  }

  /** Each line of the nodes once; with `onlyBetween` those whose other end is free or at one of them. */
  getNodeRelativeLines(onlyBetween: boolean, ...nodeIds: string[]): SvgConnectorLine[] {
    const ids = new Set(nodeIds)
    const isInside = (element?: ConnectableElement) => !onlyBetween || !element || ids.has(element.id)
    const found = new Set<SvgConnectorLine>()
    for (const id of ids) {
      const element = this.elements.get(id)
      for (const line of element?.outConnectorLines ?? []) if (isInside(line.end.element)) found.add(line)
      for (const line of element?.inConnectorLines ?? []) if (isInside(line.start.element)) found.add(line)
    }
    return [...found]
  }

  /** Lines with both end points in the rectangle, edges included. */
  getLinesInReactArea(x1: number, y1: number, x2: number, y2: number): SvgConnectorLine[] {
    this.flush()
    return this.lines.filter(({ start, end }) =>
      [start, end].every(({ x, y }) => x >= x1 && x <= x2 && y >= y1 && y <= y2),
    )
  }

  linesArea(): LinesArea {
    this.flush()
    return linesArea(this)
  }

  // --- painting

  /**
   * Repaints the lines of a node, the line between two, or all; `delay` ms later when delayed. Each line is painted
   * once after the event that is under way, however many of its nodes have moved.
   */
  paint(nodeId?: string, targetId?: string, delayed = false, delay = 20) {
    if (delayed) {
      this.later(() => this.paint(nodeId, targetId), delay)
      return
    }
    const between = nodeId && targetId ? this.getLine(nodeId, targetId) : undefined
    if (between) this.paintSoon([between])
    else if (!targetId) this.paintSoon(nodeId ? this.getRelatedLines(nodeId) : this.allLines())
  }

  paints(nodeIds: string[], delayed = false, delay = 20) {
    if (delayed) this.later(() => this.paints(nodeIds), delay)
    else for (const id of nodeIds) this.paint(id)
  }

  /**
   * To be asked before a node changes its size. The answer keeps its lines straight that run straight to its sides. What
   * lines beside it point at may go elsewhere in it: they follow.
   */
  holdStraight(nodeId: string, follow?: (height: number) => number): () => void {
    this.flush()
    const settle = this.elements.get(nodeId)?.holdStraightEnds(follow)
    return () => {
      settle?.()
      this.paint(nodeId)
    }
  }

  /** Has the lines painted whose nodes have changed their place or size, whoever changed it. */
  followNodes() {
    for (const element of this.elements.values()) {
      element.keepHeights()
      if (element.hasMoved()) this.paintSoon(this.getRelatedLines(element.id))
    }
    this.shown.awaitRest()
  }

  /** Paints what waits for it. */
  flush() {
    if (!this.toPaint.size) return
    const lines = [...this.toPaint]
    this.toPaint.clear()
    for (const line of lines) line.paint()
  }

  /** Takes the zoom. Whoever shows the surface scales it. */
  setZoom(scale: number) {
    this.options.scale = scale
    this.shown.followZoom()
  }

  /** Only lines that meet the area, in canvas units, have page elements; null, the default, stands for all. */
  showArea(area: Area | null) {
    this.flush()
    this.shown.showArea(area)
  }

  // --- changing lines

  showOrHideNodeRelativeLines(show: boolean, ...nodeIds: string[]) {
    for (const line of this.getNodeRelativeLines(false, ...nodeIds)) {
      if (show) line.show()
      else line.hide()
    }
  }

  moveLines(offset: Offset, ...lineIds: string[]) {
    const lines = lineIds.length ? lineIds.map((id) => this.getLineById(id)) : this.lines
    for (const line of lines) line?.move(offset)
  }

  /** Moves the selected lines; those between two elements follow these. */
  moveSelectedLines(dx: number, dy: number) {
    for (const line of this.lines)
      if (line.selected && line.hasFreeEnd()) line.move({ offsetX: dx, offsetY: dy })
  }

  updateLineStyle(patch: LineOptions, sourceId?: string, targetId?: string, repaint = true) {
    const lines = sourceId && targetId ? [this.getLine(sourceId, targetId)] : this.allLines()
    for (const line of lines) line?.updateStyle(patch, repaint)
  }

  /** Tidies the ends of the lines between the nodes, of all lines when none are given. */
  beauty(...nodeIds: string[]) {
    tidyLines(this, nodeIds)
  }

  /** Ends of bent lines come to the middles of the sides that they have for themselves. */
  centreEnds() {
    this.followNodes()
    this.flush()
    centreEnds(this)
  }

  /** Lines that wind around the nodes that they join go straight to the other one. */
  unwind() {
    this.followNodes()
    this.flush()
    unwindLines(this)
  }

  /** Asked before nodes move; the answer, called when they have, leads their lines straight that wind around them since. */
  watchSides(...nodeIds: string[]): () => void {
    this.flush()
    const settle = watchSides(this, nodeIds)
    return () => {
      this.followNodes()
      this.flush()
      settle()
    }
  }

  /** Asked before a drawing is arranged; the answer leads lines back to the ways that were better. */
  watchWays(): () => void {
    this.flush()
    const settle = watchWays(this)
    return () => {
      this.followNodes()
      this.flush()
      settle()
    }
  }

  /** Lines take the clearest ways from and to their nodes. */
  clearUp() {
    this.followNodes()
    this.flush()
    const ways = () => this.lines.map((line) => line.storedText()).join()
    // Where one has gone elsewhere, others may find better ways.
    for (let round = 0; round < (this.lines.length > MANY ? 1 : ROUNDS); round++) {
      const before = ways()
      for (const step of [clearUp, changePlaces, tradeWays]) for (const line of this.lines) step(line)
      if (ways() === before) return
    }
  }

  /** Nodes have been laid somewhere: lines that have nothing to do with them bend around them, as long as they lie there. */
  bendAround(nodeIds: string[], asOne = true) {
    this.followNodes()
    this.flush()
    bendAround(this, nodeIds, asOne)
  }

  /** Lines between these nodes and others, all without any, no longer strike through the shapes that they join. */
  leaveShapes(...nodeIds: string[]) {
    this.followNodes()
    const lines = nodeIds.length ? this.getNodeRelativeLines(false, ...nodeIds) : [...this.lines]
    const isInside = ({ element }: LineEnd) => !!element && nodeIds.includes(element.id)
    for (const line of lines) if (!isInside(line.start) || !isInside(line.end)) line.leaveShapes()
  }

  // --- stored form

  /** Live objects whose JSON form is the layer's stored form. */
  exportData(): { elements: ConnectableElement[]; lines: SvgConnectorLine[]; options: LineCanvasOptions } {
    return { elements: [...this.elements.values()], lines: this.allLines(), options: this.options }
  }

  /**
   * The stored form as text by parts; unchanged lines and elements keep theirs. A line that is being drawn is no part
   * of it: it may yet be refused.
   */
  dataTexts(before?: LayerTexts): LayerTexts {
    this.flush()
    const storedText = (item: ConnectableElement | SvgConnectorLine) => item.storedText()
    return {
      elements: textsOf([...this.elements.values()], storedText, before?.elements),
      lines: textsOf(this.lines, storedText, before?.lines),
      options: JSON.stringify(this.options),
    }
  }

  /** Brings the layer back to a state that `dataTexts` gave. What has the same text keeps its object. */
  restoreTexts(texts: LayerTexts) {
    restoreLayer(this, texts)
  }

  /** Reads a stored form before it returns; the promise only reports a refusal. */
  async initData(data?: StoredLines, clearFirst = true, freshIds = false): Promise<boolean> {
    this.ready = false
    try {
      if (data) readLayer(this, data, clearFirst, freshIds)
      else if (clearFirst) this.clear()
    } catch (error) {
      console.error(error)
      throw new Error('导入画布数据失败:' + (error as Error).message, { cause: error })
    }
    this.ready = true
    return true
  }

  /** Reads one line and shows it; a record that can't be read gives none, and a warning. */
  readLine(stored: Omit<StoredLine, 'id'> & { id?: string }, paint = true): SvgConnectorLine | null {
    const line = new SvgConnectorLine(this, undefined, stored.id)
    try {
      line.read(stored)
    } catch (error) {
      console.warn(`line ${stored.id} can't be read:`, error)
      line.destroy()
      return null
    }
    // Whoever hides the lines of hidden nodes does it again.
    if (!line.visible) line.lineOptions.visible = true
    this.list(line)
    line.endDraw(paint)
    return line
  }

  private list(line: SvgConnectorLine) {
    this.lines.push(line)
    this.linesById.set(line.id, line)
  }

  private paintSoon(lines: SvgConnectorLine[]) {
    if (!this.toPaint.size && lines.length) queueMicrotask(() => this.flush())
    for (const line of lines) this.toPaint.add(line)
  }

  /** Answers what makes the elements start and end lines as they do now, or not at all. */
  private remember(...nodeIds: string[]) {
    const before = nodeIds.map((id) => [id, usesOf(this.elements.get(id))] as const)
    return () => {
      for (const [id, uses] of before) {
        const element = this.elements.get(id)
        if (!uses) this.removeElement(id)
        else if (element) {
          element.updateOptions(uses)
          this.page.markNode(element)
        }
      }
    }
  }

  private enable(nodeId: string, use: 'source' | 'target', options?: ElementOptions): ConnectableElement {
    let element = this.elements.get(nodeId)
    if (!element) {
      if (!this.boxOf(nodeId)) throw new Error('未找到dom组件' + nodeId)
      element = new ConnectableElement(nodeId, this, options)
      this.elements.set(nodeId, element)
    }
    element.updateOptions({ [use]: true, ...options })
    this.page.markNode(element)
    return element
  }

  private disable(nodeId: string, use: 'source' | 'target'): this {
    const element = this.elements.get(nodeId)
    element?.updateOptions({ [use]: false })
    if (element) this.page.markNode(element)
    return this
  }

  private refuseNew(reason: Parameters<typeof refuse>[1], connection: Parameters<typeof refuse>[2]) {
    refuse(this, reason, connection)
    return null
  }
}

const usesOf = (element?: ConnectableElement) => element && { source: element.source, target: element.target }
