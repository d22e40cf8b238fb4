import type { Point } from '@/geometry'
import type { LineEventType, LineOptions } from '@/model'
import type { BusListener } from '@/shell/bus'
import type { ConnectableElement } from './ConnectableElement'
import type { SvgConnectorLine } from './SvgConnectorLine'
import type {
  ConnectionOptions,
  ConnectorSpecification,
  ElementOptions,
  LineCanvasOptions,
  LineEvent,
  LineListener,
  LinesArea,
  ShownArea,
  StoredLine,
  StoredLines,
} from './types'

/**
 * The connection layer of one canvas: the elements that lines join, the lines, and the gestures that draw them.
 * With `boxOf` in its options it works from records alone and needs no page element until lines are shown.
 */
export class LineCanvas {
  options: LineCanvasOptions = {}
  elements = new Map<string, ConnectableElement>()
  lines: SvgConnectorLine[] = []
  /** The line of the draw gesture; kept after a gesture that left one end loose. */
  drawingLine?: SvgConnectorLine
  movingLine?: SvgConnectorLine
  onDrawingLine = false
  onMovingLine = false
  /** A line's handle or part is being dragged. */
  busy = false
  ready = false

  constructor(
    readonly id: string,
    _options?: LineCanvasOptions,
  ) {}

  /** The page element that holds the nodes and the lines. */
  get element(): HTMLElement {
    throw new Error('未找到dom组件' + this.id)
  }
  /** Tells the layer that its page element is there (again): it listens on it and shows its lines in it. */
  attach(_element: HTMLElement) {}
  /** The page element is about to go; lines and elements stay. */
  detach() {}
  offsetPage(): { left: number; top: number } {
    return { left: 0, top: 0 }
  }
  scrollLeft(): number {
    return 0
  }
  scrollTop(): number {
    return 0
  }

  async init(_options?: LineCanvasOptions): Promise<boolean> {
    return true
  }
  updateConfig(_options?: LineCanvasOptions) {}
  clear() {}
  destroy() {}

  on(_type: LineEventType, listener: LineListener): BusListener {
    return listener as unknown as BusListener
  }
  off(_type: LineEventType, _handle: BusListener) {}
  emit(_type: LineEventType, _event: LineEvent): boolean {
    return false
  }

  enableSource(_nodeId: string, _options?: ElementOptions): ConnectableElement {
    throw new Error('未找到dom组件' + _nodeId)
  }
  enableTarget(_nodeId: string, _options?: ElementOptions): ConnectableElement {
    throw new Error('未找到dom组件' + _nodeId)
  }
  disableSource(_nodeId: string): this {
    return this
  }
  disableTarget(_nodeId: string): this {
    return this
  }
  enableSources(nodeIds: string[], options?: ElementOptions): ConnectableElement[] {
    return nodeIds.map((id) => this.enableSource(id, options))
  }
  enableTargets(nodeIds: string[], options?: ElementOptions): ConnectableElement[] {
    return nodeIds.map((id) => this.enableTarget(id, options))
  }
  disableSources(_nodeIds: string[]): this {
    return this
  }
  disableTargets(_nodeIds: string[]): this {
    return this
  }
  getElement(nodeId: string): ConnectableElement | undefined {
    return this.elements.get(nodeId)
  }
  removeElement(_nodeId: string, _removeFromPage = false): boolean {
    return false
  }
  removeElements(_nodeIds: string[], _removeFromPage = false) {}
  updateRotateAngle(_nodeId: string, _degrees: number) {}
  showAllElementConnectors(_show: boolean) {}

  /** A new line between two nodes, or null when a rule or a listener refuses it. */
  connect(_sourceId: string, _targetId: string, _options?: ConnectionOptions): SvgConnectorLine | null {
    return null
  }
  /** A free line; no event. */
  addLine(_start: Point, _end: Point): SvgConnectorLine {
    throw new Error('not drawn yet')
  }
  /** Joins two nodes without asking and without an event. */
  addNewLine(_sourceId?: string, _targetId?: string, _options?: ConnectionOptions): SvgConnectorLine {
    throw new Error('not drawn yet')
  }
  /** Lists a line unless it is listed or LINE_ADD is vetoed; false after a veto. */
  addConnectLine(_line: SvgConnectorLine): boolean {
    return true
  }
  /** Attaches the loose end of a line, the drawn one when none is given, to a node. */
  connectDrawLineToTarget(_nodeId: string, _line?: SvgConnectorLine, _connector?: ConnectorSpecification) {}
  removeConnectLine(_sourceId: string, _targetId: string): boolean {
    return false
  }
  removeConnectLineById(_lineId: string): boolean {
    return false
  }
  removeConnectLineByIds(_lineIds: string[]) {}

  getLineById(_lineId: string): SvgConnectorLine | undefined {
    return undefined
  }
  getLine(_sourceId?: string, _targetId?: string): SvgConnectorLine | undefined {
    return undefined
  }
  getRelatedLines(_nodeId: string): SvgConnectorLine[] {
    return []
  }
  /** Each line of the nodes once; with `onlyBetween` those whose other end is free or at one of them. */
  getNodeRelativeLines(_onlyBetween: boolean, ..._nodeIds: string[]): SvgConnectorLine[] {
    return []
  }
  /** Lines with both end points in the rectangle, edges included. */
  getLinesInReactArea(_x1: number, _y1: number, _x2: number, _y2: number): SvgConnectorLine[] {
    return []
  }
  linesArea(): LinesArea {
    throw new Error('not drawn yet')
  }

  /** Repaints the lines of a node, the line between two, or all; `delay` ms later when delayed. */
  paint(_nodeId?: string, _targetId?: string, _delayed = false, _delay = 20) {}
  paints(_nodeIds: string[], _delayed = false, _delay = 20) {}
  /** Takes the zoom. The surface's own transform is up to whoever shows it when boxes come from records. */
  setZoom(_scale: number, _repaint = true) {}
  /** Only lines that meet the area have page elements; null, the default, stands for all. */
  showArea(_area: ShownArea | null) {}
  showOrHideNodeRelativeLines(_show: boolean, ..._nodeIds: string[]) {}
  moveLines(_offset: { offsetX?: number; offsetY?: number }, ..._lineIds: string[]) {}
  moveSelectedLines(_dx: number, _dy: number) {}
  unSelectAllLine() {}
  updateLineStyle(_patch: LineOptions, _sourceId?: string, _targetId?: string, _repaint = true) {}
  updateLineStyleById(_patch: LineOptions, _lineId?: string, _repaint = true) {}
  beauty(..._nodeIds: string[]) {}

  /** Live objects whose JSON form is the layer's stored form. */
  exportData(): { elements: ConnectableElement[]; lines: SvgConnectorLine[]; options: LineCanvasOptions } {
    return { elements: [...this.elements.values()], lines: this.lines, options: this.options }
  }
  /** The stored form as text; unchanged lines and elements keep theirs. */
  dataText(): string {
    return JSON.stringify(this.exportData())
  }
  /** The same by parts: the kept text of each element and line, by id. */
  dataTexts(): { elements: Map<string, string>; lines: Map<string, string>; options: string } {
    return { elements: new Map(), lines: new Map(), options: JSON.stringify(this.options) }
  }
  /** Reads a stored form at once; the promise only reports a refusal. */
  async initData(_data?: StoredLines, _clearFirst = true, _freshIds = false): Promise<boolean> {
    return true
  }
  /** A copy of a stored line with a new id, between the given nodes. */
  copyByOldLine(_stored: StoredLine, _sourceId?: string, _targetId?: string): SvgConnectorLine | null {
    return null
  }
  recoverLineFromData(_stored: StoredLine): SvgConnectorLine | null {
    return null
  }
  /** The line takes everything the record says: ends, route, style, labels, visibility. */
  updateLineFromData(_stored: StoredLine, _repaint = true) {}
}
