import { type AnchorPosition, type Area, type LineSegment, type Point } from '@/geometry'
import {
  AnchorPositionType,
  clonePlain,
  DashedLineType,
  type LineOptions,
  LineStyle,
  SplitStrategyType,
} from '@/model'
import { generateUuid } from '@/base/ids'
import { isLegible, legible } from '@/base/legible'
import { mergeOptions } from '@/base/merge'
import { chooseSides, isBeside } from './chooseSides'
import type { ConnectableElement } from './ConnectableElement'
import { readDetour } from './detours'
import type { LineCanvas } from './LineCanvas'
import { LineEnd, type LineSide } from './LineEnd'
import { LineDrawStatus } from './lineEnums'
import { SvgAnchorLine } from './routing/SvgAnchorLine'
import type { SvgElementConnector } from './SvgElementConnector'
import { LineFactory, type SvgDrawShape } from './svg'
import type { ConnectionOptions, Detour, LabelPosition, StoredLine } from './types'

const labelKeys = {
  start: { text: 'startDesc', show: 'showStartDesc' },
  middle: { text: 'middleDesc', show: 'showMiddleDesc' },
  end: { text: 'endDesc', show: 'showEndDesc' },
} as const

/** So far from its ends lies the middle of a line's heads. */
const HEAD_MIDDLE = 6

/**
 * A line of the connection layer. Each end sits on an anchor dot of an element or lies free. Its way is worked out
 * from records; page elements exist only while the line is shown (`LineView`).
 */
export class SvgConnectorLine {
  name?: string
  status = LineDrawStatus.INIT
  lineOptions: LineOptions = { style: LineStyle.STRAIT, lineWidth: 1, innerLineWidth: 6, zIndex: 999 }
  /** The line's way. */
  line: SvgAnchorLine
  readonly start = new LineEnd(this, 'start')
  readonly end = new LineEnd(this, 'end')
  startDesc?: string
  middleDesc?: string
  endDesc?: string
  showStartDesc = false
  showMiddleDesc = false
  showEndDesc = false
  selected = false
  /** Has handles. A line just drawn or named is selected without: they would lie where the next lines begin. */
  inHand = false
  /** How many widths of a box the other one may lie aside for the line to run from top to bottom. */
  xSection = 2
  ySection = 2
  /** The routing the user chose, for the way back from an automatic one. */
  originalType?: SplitStrategyType
  /** The end that is being moved. */
  movingEnd?: LineEnd
  /** While an end has a candidate: the sides for ends without a dot of their own, if not those that face each other. */
  sides?: [AnchorPosition, AnchorPosition]
  /** Since it was led around something. */
  detour?: Detour
  /** Its way was worked out anew since lines last went around shapes. */
  isRelaid = false
  /** Its sides were found for it: what is better later may replace them. Those that a hand has chosen stay. */
  isLed?: boolean
  /** Called after every rebuild of the drawn line, with its SVG root and the group in it. */
  moreOps?: (svg: SVGSVGElement, group: SVGGElement) => void
  /** The way or the look has changed since the line was painted. */
  private needRebuild = true
  /** While a passing look is shown: the options that are stored, and the whole line when its way changed with it. */
  private own?: { look: LineOptions; options: LineOptions; line?: StoredLine }
  grounds?: string[]
  /** How large the outlines are that it was drawn up to. */
  private outlines?: string
  private text?: string
  private bounds?: Area

  constructor(
    readonly canvas: LineCanvas,
    options?: ConnectionOptions,
    readonly id = `SvgConnectorLine-${generateUuid()}`,
  ) {
    this.line = new SvgAnchorLine(id)
    mergeOptions(options?.line, this.lineOptions, true)
    if (options) this.updateConfig(options)
  }

  // --- ends

  get startElement(): ConnectableElement | undefined {
    return this.start.element
  }
  get endElement(): ConnectableElement | undefined {
    return this.end.element
  }
  get startConnector(): SvgElementConnector | undefined {
    return this.start.connector
  }
  get endConnector(): SvgElementConnector | undefined {
    return this.end.connector
  }
  get autoDynamicStartConnector() {
    return this.start.auto
  }
  set autoDynamicStartConnector(auto: boolean) {
    this.start.auto = auto
    this.touch()
  }
  get autoDynamicEndConnector() {
    return this.end.auto
  }
  set autoDynamicEndConnector(auto: boolean) {
    this.end.auto = auto
    this.touch()
  }
  get xStart() {
    return this.upToDate().start.x
  }
  get yStart() {
    return this.upToDate().start.y
  }
  get xEnd() {
    return this.upToDate().end.x
  }
  get yEnd() {
    return this.upToDate().end.y
  }

  /** Attaches the ends as the options say; what they leave out stays. */
  updateConfig(options: ConnectionOptions) {
    const { canvas, start, end } = this
    if (options.line?.strategyType) this.originalType = options.line.strategyType
    const sides = [
      [start, options.sourceId, options.sourceConnector, options.tempSourceId, options.tempSourceConnector],
      [end, options.targetId, options.targetConnector, options.tempTargetId, options.tempTargetConnector],
    ] as const
    for (const [lineEnd, id, connector, tempId, tempConnector] of sides) {
      if (!lineEnd.element) lineEnd.auto = !connector && !tempConnector
      const element = id ? canvas.getElement(id) : lineEnd.element
      lineEnd.join(element, connector && element?.getConnector(connector, true))
      if (tempId) lineEnd.tempElement = canvas.getElement(tempId)
      if (tempConnector && lineEnd.tempElement) {
        lineEnd.tempConnector = lineEnd.tempElement.getConnector(tempConnector)
      }
    }
    if (options.startPos) start.moveTo(options.startPos)
    if (options.endPos) end.moveTo(options.endPos)
    this.chooseConnectors()
    const { style, strategyType } = this.lineOptions
    if (start.element && start.element === end.element && style === LineStyle.STRAIT) {
      // A straight line from an element to itself would be a point.
      if (strategyType !== SplitStrategyType.BROKEN_STRAIT_LINE) {
        this.updateStyle({ strategyType: SplitStrategyType.BROKEN_STRAIT_LINE })
      }
    }
  }

  /** Moves the start to a place in percent of its element; a free end moves to a canvas point. */
  updateStartConnectorPos(x?: number, y?: number): boolean {
    return this.updateConnectorPos(this.start, x, y)
  }
  updateEndConnectorPos(x?: number, y?: number): boolean {
    return this.updateConnectorPos(this.end, x, y)
  }

  /** Ends at places that pointers have chosen move to a fixed dot next to them. */
  beauty() {
    for (const end of [this.start, this.end]) {
      if (end.connector?.positionType !== AnchorPositionType.CURSOR_CHOOSE) continue
      end.connector = end.element?.getMinDistancePosNearbyConnector(end.connector) ?? end.connector
    }
    this.touch()
  }

  /** A straight line that strikes through a shape that it joins goes to the side that faces the other end. */
  leaveShapes() {
    const { start, end, lineOptions } = this.upToDate()
    if (lineOptions.strategyType !== SplitStrategyType.NO_SPLIT || start.element === end.element) return
    const sides = chooseSides(start, end, this.xSection)
    const struck = [start, end].map((lineEnd) => !!lineEnd.element?.isStruck(lineEnd, lineEnd.other))
    ;[start, end].forEach((lineEnd, index) => {
      if (!struck[index]) return
      const element = lineEnd.element!
      const place = element.placeBesideRow(lineEnd, lineEnd.other)
      lineEnd.join(
        element,
        element.getConnector(
          place
            ? [AnchorPositionType.CURSOR_CHOOSE, place]
            : [AnchorPositionType.BORDER_RELATIVE, sides[index]],
        ),
      )
      // The other end looks where this one is now.
      lineEnd.settle()
    })
    if (!struck.includes(true)) return
    // Between rows of tables above one another it would run along their edges.
    const areBeside = [start, end].every(({ connector }) => connector && isBeside(connector.pos))
    if (areBeside && Math.abs(start.x - end.x) < 1) {
      this.updateStyle({ strategyType: SplitStrategyType.BROKEN_STRAIT_LINE }, false)
    }
    this.paint()
  }

  // --- look

  /** The look that is stored, without one that passes. */
  get ownOptions(): LineOptions {
    return this.own?.options ?? this.lineOptions
  }

  /** Merges a change into the line's own options. A passing look ends when it would hide the change. */
  updateStyle(patch: LineOptions, repaint = true, rebuild = false) {
    const look = this.endLook()
    const options = this.lineOptions
    const covered = Object.entries(patch).filter(([key]) => look && key in look)
    const stays = look && holds(options, Object.fromEntries(covered))
    if (patch.style && patch.style !== options.style) this.line.freeCurves()
    const { descInfo } = patch
    if (options.enableConnectRadius === undefined || !holds(options, patch)) {
      options.enableConnectRadius ??= true
      mergeOptions(patch, options, true)
      this.needRebuild = true
      this.touch()
    }
    for (const position of ['start', 'middle', 'end'] as const) {
      const text = descInfo?.[labelKeys[position].text]
      if (typeof text === 'string') this.setDesc(position, text)
    }
    if (stays) this.lay(look)
    if (repaint) this.paint(rebuild)
  }

  /** Shows a look over the line's own that is never stored: of hover, selection or a preview. Without one it ends. */
  showLook(look?: LineOptions) {
    const ended = this.endLook()
    if (look) this.lay(look)
    else if (!ended) return
    if (this.own?.line) this.paint(true)
    else this.redraw()
  }

  private lay(look: LineOptions) {
    const options = this.lineOptions
    const shown = mergeOptions(look, clonePlain(options), true)
    const isRouted = shown.style !== options.style || shown.strategyType !== options.strategyType
    const line = isRouted ? (JSON.parse(this.storedText()) as StoredLine) : undefined
    this.own = { look, options, line }
    this.lineOptions = shown
    if (shown.style !== options.style) this.line.freeCurves()
  }

  private endLook(): LineOptions | undefined {
    const { own } = this
    if (!own) return undefined
    this.own = undefined
    this.needRebuild = true
    if (own.line) this.read(own.line)
    else this.lineOptions = own.options
    return own.look
  }

  /** As it is drawn. */
  get shownOptions(): LineOptions {
    return this.legibly(this.lineOptions)
  }

  /** As pictures of the drawing have it: without a look that passes. */
  get picturedOptions(): LineOptions {
    return this.legibly(this.ownOptions)
  }

  /** In its own colour where that can be seen. */
  private legibly(options: LineOptions): LineOptions {
    const { status } = this
    const own = options.color || 'black'
    // Where one that is being drawn will lie is not known yet.
    const isPale = status === LineDrawStatus.DRAWING && !isLegible(own, 'white', 'mark')
    const color = legible(own, this.grounds ?? (isPale ? ['white', 'black'] : []), 'mark')
    return color === options.color ? options : { ...options, color }
  }

  /** Takes the colours that it lies on, where its own may be lost on them. */
  lieOn(grounds?: string[]) {
    if (grounds?.join() === this.grounds?.join()) return
    this.grounds = grounds
    this.redraw()
  }

  /** Places all along the line, the first and the last in its heads. */
  spots(): Point[] {
    const { line, lineOptions } = this
    const last = line.list.length - 1
    return line.list.flatMap(({ xStart, yStart, xEnd, yEnd }, i) => {
      const length = Math.hypot(xEnd - xStart, yEnd - yStart)
      const count = Math.min(8, Math.ceil(length / 30))
      const shares = Array.from({ length: count }, (_, spot) => (spot + 0.5) / count)
      const inHead = Math.min(HEAD_MIDDLE / length, 0.5)
      if (i === 0) shares.unshift(inHead)
      if (i === last) shares.push(1 - inHead)
      return shares.map((share) => this.toCanvas(line.pointOn(i, share, lineOptions)))
    })
  }

  get visible() {
    return this.lineOptions.visible !== false
  }

  hide(): this {
    return this.setVisible(false)
  }
  show(): this {
    return this.setVisible(true)
  }

  select(inHand = true) {
    this.selected = true
    this.inHand = inHand
    this.updateHandles()
  }
  unSelect() {
    this.selected = this.inHand = false
    this.updateHandles()
  }

  /** A line in hand shows its handles. */
  updateHandles(show = this.inHand) {
    this.canvas.shown.viewOf(this)?.showHandles(show)
  }

  /** While a line doesn't listen, the pointer reaches what lies under it. */
  listen(listens: boolean) {
    this.canvas.shown.viewOf(this)?.listen(listens)
  }

  // --- labels

  setStartDesc(text: string, show = true) {
    this.setDesc('start', text, show)
  }
  setMiddleDesc(text: string, show = true) {
    this.setDesc('middle', text, show)
  }
  setEndDesc(text: string, show = true) {
    this.setDesc('end', text, show)
  }
  /** The labels' page elements, made and placed when they are asked for. */
  get startDescElement(): HTMLElement {
    return this.labelElement('start')
  }
  get middleDescElement(): HTMLElement {
    return this.labelElement('middle')
  }
  get endDescElement(): HTMLElement {
    return this.labelElement('end')
  }

  /** The text that a label shows now. */
  labelText(position: LabelPosition): string {
    const { text, show } = labelKeys[position]
    return (this[show] && this[text]) || ''
  }

  // --- way

  /** Brings ends, way and picture up to date. */
  paint(rebuild = false): this {
    if (this.visible) this.settle()
    this.redraw(rebuild)
    return this
  }

  /** Draws the line as it stands: working out its way anew could choose other dots. */
  redraw(rebuild = true) {
    this.canvas.shown.update(this, rebuild || this.needRebuild)
    this.needRebuild = false
  }

  /** Works out the ends and the way from the records. */
  settle() {
    const { start, end, movingEnd, line } = this
    for (const { element } of [start, end]) {
      element?.keepHeights()
      element?.notePainted()
    }
    start.faceOther()
    end.faceOther()
    this.chooseConnectors()
    const moved = [start.settle(), end.settle()].includes(true)
    const ends = { xStart: start.x, yStart: start.y, xEnd: end.x, yEnd: end.y }
    const { strategyType = SplitStrategyType.SPLIT_BY_LENGTH } = this.lineOptions
    let rerouted = true
    if (movingEnd && strategyType === SplitStrategyType.SPLIT_BY_LENGTH && line.list.length) {
      line.stretch(ends, movingEnd.side)
    } else {
      rerouted = line.update(ends, { start: start.aim?.area(), end: end.aim?.area() }, strategyType)
    }
    const outlines = [start, end].map(({ aim }) => sizeOfOutline(aim)).join()
    if (rerouted || outlines !== this.outlines) this.needRebuild = true
    if (rerouted) this.isRelaid = true
    if (rerouted || moved) this.touch()
    this.outlines = outlines
  }

  /** The line's box in canvas units. */
  area(): { x: number; y: number; width: number; height: number } {
    const { left, top, right, bottom } = this.upToDate().canvasBounds()
    return { x: left, y: top, width: Math.max(right - left, 4), height: Math.max(bottom - top, 4) }
  }

  /** The same as a box of sides, as the line was last painted. */
  canvasBounds(): Area {
    if (!this.bounds) {
      const { left, top, right, bottom } = this.line.area(this.lineOptions)
      const from = this.toCanvas({ x: left, y: top })
      const to = this.toCanvas({ x: right, y: bottom })
      this.bounds = { left: from.x, top: from.y, right: to.x, bottom: to.y }
    }
    return this.bounds
  }

  /** What pictures show of the line, in canvas units: its body and its heads, each with its look. */
  pictureParts(): SvgDrawShape[] {
    const { line, lineOptions } = this.upToDate()
    const { style, strategyType } = lineOptions
    const shape = LineFactory.getLineInstance({ ...this.picturedOptions, style, strategyType })
    shape.relativeToStart = line.relativeToStart
    shape.segments = this.drawnSegments()
    return shape.getComponents()
  }

  /** The parts in canvas units, as they are drawn: up to the outlines of their nodes. */
  drawnSegments(): LineSegment[] {
    const { line, start, end } = this
    const segments = line.list.map((part): LineSegment => {
      const from = this.toCanvas({ x: part.xStart, y: part.yStart })
      const to = this.toCanvas({ x: part.xEnd, y: part.yEnd })
      return {
        xStart: from.x,
        yStart: from.y,
        xEnd: to.x,
        yEnd: to.y,
        controlPos1: part.controlPos1 && this.toCanvas(part.controlPos1),
        controlPos2: part.controlPos2 && this.toCanvas(part.controlPos2),
      }
    })
    for (const { aim, side } of [start, end]) {
      const { outline, textBelow } = aim?.box() ?? {}
      if (outline || textBelow) this.meetOutline(aim!, side, segments)
    }
    if (segments.length === 1 && this.lineOptions.strategyType === SplitStrategyType.BROKEN_STRAIT_LINE)
      level(segments[0])
    return segments
  }

  /** Ends the outer part at the element's outline or the text below it. One at a right angle keeps it, and its neighbour follows. */
  private meetOutline(element: ConnectableElement, side: LineSide, segments: LineSegment[]) {
    const { line, lineOptions } = this
    const isStart = side === 'start'
    const points = line.drawnPoints(isStart ? 0 : segments.length - 1, lineOptions)
    const [at, from] = isStart ? points : points.toReversed()
    const [part, next] = isStart ? segments : segments.toReversed()
    const { x, y } = element.meetOutline(this.toCanvas(at), this.toCanvas(from))
    const [xKey, yKey] = isStart ? (['xStart', 'yStart'] as const) : (['xEnd', 'yEnd'] as const)
    const [xBack, yBack] = isStart ? (['xEnd', 'yEnd'] as const) : (['xStart', 'yStart'] as const)
    if (next && lineOptions.strategyType === SplitStrategyType.BROKEN_STRAIT_LINE) {
      if (part.yStart === part.yEnd) part[yBack] = next[yKey] = y
      else if (part.xStart === part.xEnd) part[xBack] = next[xKey] = x
    }
    part[xKey] = x
    part[yKey] = y
  }

  /** Where the frame of the parts lies on the canvas. */
  get origin(): Point {
    return { x: this.start.x - this.line.offsets.x, y: this.start.y - this.line.offsets.y }
  }
  toCanvas({ x, y }: Point): Point {
    const { origin } = this
    return { x: x + origin.x, y: y + origin.y }
  }
  toFrame({ x, y }: Point): Point {
    const { origin } = this
    return { x: x - origin.x, y: y - origin.y }
  }

  move({ offsetX = 0, offsetY = 0 }: { offsetX?: number; offsetY?: number }) {
    if (!offsetX && !offsetY) return
    for (const end of [this.start, this.end]) end.moveTo({ x: end.x + offsetX, y: end.y + offsetY })
    this.touch()
    this.paint()
  }

  /** The pointer moves the line as a whole, a selected one with all that are selected. */
  moveWith(dx: number, dy: number) {
    if (this.selected) this.canvas.moveSelectedLines(dx, dy)
    else this.move({ offsetX: dx, offsetY: dy })
  }

  /** Only a line without elements can be moved as a whole. */
  canWholeLineMove() {
    return !this.start.element && !this.end.element
  }

  hasFreeEnd() {
    return !this.start.element || !this.end.element
  }

  // --- life

  /** The line was taken off its canvas. */
  get isGone() {
    return this.status === LineDrawStatus.INIT
  }

  /** The line begins to follow the pointer. */
  beginDraw() {
    this.status = LineDrawStatus.DRAWING
    this.paint()
  }

  /** The line is complete and shows itself, unless many are to be shown together. */
  endDraw(paint = true) {
    this.status = LineDrawStatus.END
    if (paint) this.paint()
  }

  /** Takes the line off its elements and out of the page. */
  destroy() {
    this.selected = this.inHand = false
    this.status = LineDrawStatus.INIT
    this.canvas.shown.remove(this)
    for (const end of [this.start, this.end]) {
      end.releaseTemp()
      end.release()
    }
  }

  // --- stored form

  /** Something that is stored or drawn has changed. */
  touch() {
    this.text = this.bounds = undefined
  }

  /** The stored form as text, kept until something changes. */
  storedText(): string {
    this.upToDate()
    return (this.text ??= JSON.stringify(this))
  }

  toJSON(): StoredLine {
    if (this.own?.line) return this.own.line
    const { start, end } = this.upToDate()
    const { id, name, line, xSection, ySection } = this
    const { showStartDesc, showMiddleDesc, showEndDesc, startDesc, middleDesc, endDesc } = this
    return {
      id,
      name,
      lineOptions: this.ownOptions,
      autoDynamicStartConnector: start.auto,
      autoDynamicEndConnector: end.auto,
      startElementId: start.element?.id,
      endElementId: end.element?.id,
      startConnectorType: start.connector?.positionType,
      startConnectorRelativePosition: start.connector?.relativePosition,
      startConnectorRelativePos: start.connector?.pos,
      endConnectorType: end.connector?.positionType,
      endConnectorRelativePosition: end.connector?.relativePosition,
      endConnectorRelativePos: end.connector?.pos,
      line: line.toJSON(),
      xSection,
      ySection,
      xStart: start.x,
      yStart: start.y,
      xEnd: end.x,
      yEnd: end.y,
      showStartDesc,
      showMiddleDesc,
      showEndDesc,
      startDesc,
      middleDesc,
      endDesc,
      detour: this.detour,
      isLed: this.isLed,
    }
  }

  /** Takes everything from a stored line, which itself stays untouched. */
  read(stored: Omit<StoredLine, 'id'>) {
    this.own = undefined
    const line = SvgAnchorLine.parseJSON(stored.line, this.id, stored)
    this.name = stored.name
    this.lineOptions = mergeOptions(stored.lineOptions, {}, true)
    this.lineOptions.dashedLineType ||= DashedLineType.SOLID
    this.lineOptions.strategyType = line.strategyType
    this.line = line
    this.detour = readDetour(stored.detour)
    this.isLed = stored.isLed === true || undefined
    const ends = [
      {
        end: this.start,
        auto: stored.autoDynamicStartConnector,
        elementId: stored.startElementId,
        type: stored.startConnectorType,
        place:
          stored.startConnectorRelativePosition ??
          stored.startConnectorRelativePos ??
          stored.startConnectorId,
        point: { x: stored.xStart, y: stored.yStart },
      },
      {
        end: this.end,
        auto: stored.autoDynamicEndConnector,
        elementId: stored.endElementId,
        type: stored.endConnectorType,
        place: stored.endConnectorRelativePosition ?? stored.endConnectorRelativePos ?? stored.endConnectorId,
        point: { x: stored.xEnd, y: stored.yEnd },
      },
    ]
    for (const { end, auto, elementId, type, place, point } of ends) {
      end.auto = !!auto
      const element = elementId ? this.canvas.getElement(elementId) : undefined
      const known = type || place !== undefined
      if (!element) end.release()
      else end.join(element, known ? element.getConnector([type ?? AnchorPositionType.ID, place]) : undefined)
      end.moveTo(point)
    }
    line.settleCurves(this.lineOptions, this.start, this.start.element?.area())
    this.xSection = stored.xSection ?? 2
    this.ySection = stored.ySection ?? 2
    for (const { text, show } of Object.values(labelKeys)) {
      this[text] = typeof stored[text] === 'string' ? stored[text] : undefined
      this[show] = !!stored[show]
    }
    this.touch()
  }

  /** Takes back what has changed since `storedText` gave this text. A passing look stays. */
  goBack(text: string) {
    const look = this.endLook()
    const { line: last } = this
    this.read(JSON.parse(text) as StoredLine)
    this.line.follow(last)
    if (look) this.lay(look)
    this.needRebuild = true
  }

  private upToDate(): this {
    this.canvas.flush()
    return this
  }

  private setVisible(visible: boolean): this {
    this.endLook()
    this.lineOptions.visible = visible
    this.touch()
    return this.paint()
  }

  private setDesc(position: LabelPosition, text: string, shown = true) {
    const { text: textKey, show } = labelKeys[position]
    if (this[textKey] === text && this[show] === shown) return
    this[textKey] = text
    this[show] = shown
    this.touch()
    this.canvas.shown.viewOf(this)?.updateLabels()
  }

  private labelElement(position: LabelPosition): HTMLElement {
    this.upToDate()
    return this.canvas.shown.show(this).label(position)
  }

  private updateConnectorPos(end: LineEnd, x?: number, y?: number): boolean {
    if (end.element && end.connector) {
      const { pos } = end.connector
      end.connector = end.element.getConnector([
        AnchorPositionType.CURSOR_CHOOSE,
        { x: x || pos.x, y: y || pos.y },
      ])
      this.start.auto = this.end.auto = false
      this.touch()
      this.paint()
    } else end.moveTo({ x: x ?? end.x, y: y ?? end.y })
    return true
  }

  /** Picks the dots of the ends that choose theirs themselves. */
  private chooseConnectors() {
    const { start, end } = this
    if (!start.auto && !end.auto && !needsDot(start) && !needsDot(end)) return
    const sides = this.sides ?? chooseSides(start, end, this.xSection)
    const [startDot, endDot] = [start, end].map((lineEnd, i) => {
      const { element, tempElement, auto, connector } = lineEnd
      const dotOf = (owner: ConnectableElement) => {
        const dot = owner.getConnector([AnchorPositionType.BORDER_RELATIVE, sides[i]])
        // On the right side already, an end may have a place that keeps its line straight.
        return owner === element && connector && isOnSideOf(dot, connector) ? connector : dot
      }
      if (tempElement) lineEnd.tempConnector ??= dotOf(tempElement)
      return element && (!connector || auto) ? dotOf(element) : undefined
    })
    const taken =
      start.element &&
      end.element?.inConnectorLines.some(
        (line) =>
          line !== this &&
          line.start.element === start.element &&
          line.start.connector === (startDot ?? start.connector) &&
          line.end.connector === (endDot ?? end.connector),
      )
    for (const [lineEnd, dot] of [
      [start, startDot],
      [end, endDot],
    ] as const) {
      if (!dot || dot === lineEnd.connector || (taken && lineEnd.connector)) continue
      lineEnd.connector = dot
      this.touch()
    }
  }
}

/** Whether a place that was chosen lies on the side that has the other dot in its middle. */
const isOnSideOf = ({ pos: middle }: SvgElementConnector, { pos, positionType }: SvgElementConnector) =>
  positionType === AnchorPositionType.CURSOR_CHOOSE &&
  (middle.y === 50 ? pos.x === middle.x : pos.y === middle.y)

function sizeOfOutline(element?: ConnectableElement) {
  const { outline, width, height } = element?.box() ?? {}
  return outline ? `${width} ${height}` : ''
}

const needsDot = (end: LineEnd) => !!end.element && !end.connector

/** Whether the target holds everything that the patch would bring. */
function holds(target: unknown, patch: unknown): boolean {
  if (patch === undefined || patch === null) return true
  if (typeof patch !== 'object') return target === patch
  const own = target as Record<string, unknown> | undefined
  const wanted = patch as Record<string, unknown>
  for (const key in wanted) if (!holds(own?.[key], wanted[key])) return false
  return true
}

/** A part whose ends lie less than a pixel out of line would be seen to slant. */
function level(part: LineSegment) {
  if (Math.abs(part.yStart - part.yEnd) < 1) part.yEnd = part.yStart
  else if (Math.abs(part.xStart - part.xEnd) < 1) part.xEnd = part.xStart
}
