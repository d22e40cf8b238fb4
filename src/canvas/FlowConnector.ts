import { drawLineSketch, showPlainLine, type SvgConnectorLine } from '@/lines'
import {
  clonePlain,
  ConnectorData,
  type LineOptions,
  LineStyle,
  type SketchOptions,
  SplitStrategyType,
} from '@/model'
import { generateUuid } from '@/base/ids'
import { mergeOptions } from '@/base/merge'
import type { DrawCanvas } from './DrawCanvas'

/** The canvas's side of one line: its record, its looks and its hand-drawn picture. */
export class FlowConnector {
  connectorLine?: SvgConnectorLine
  /** A line begins plain. */
  private shownPlain = true
  /** Selected without handles it shows that by its colour, until its own look is chosen. */
  private marked = false

  constructor(
    /** the canvas it belongs to */
    public lineLineInstance: DrawCanvas,
    public data: ConnectorData,
    public id = `ZORVA_FlowConnector_${generateUuid()}`,
    public name?: string,
  ) {}

  /** Binds a line and gives it its ends and its look. */
  init(line: SvgConnectorLine): void {
    const { preNodeId, nextNodeId, style } = this.data
    line.updateConfig({ sourceId: preNodeId, targetId: nextNodeId })
    this.bind(line)
    line.updateStyle(this.routed(style), true, true)
  }

  /** Binds a line that was stored with the connector: it has its ends and its way. */
  initStored(line: SvgConnectorLine): void {
    const { style } = this.data
    this.bind(line)
    line.updateStyle(style, false)
    line.redraw()
  }

  private bind(line: SvgConnectorLine) {
    this.connectorLine = line
    this.id = line.id
    this.data.follow(line)
    line.moreOps = (root: SVGSVGElement, group: SVGGElement) => this.expandLineStyle(root, group)
  }

  select(inHand = true): void {
    const { data, connectorLine: line } = this
    if (data.selected && (!line || line.inHand)) return
    data.selected = true
    this.marked = !inHand
    line?.select(inHand)
    this.unhover()
  }

  unselect(): void {
    if (!this.data.selected) return
    this.data.selected = this.marked = false
    this.connectorLine?.unSelect()
    this.unhover()
  }

  /** A line in hand has handles and shows its own look, which may be what is being chosen. */
  hover(): void {
    if (!this.connectorLine?.inHand) this.connectorLine?.showLook(this.data.selectedStyle)
  }

  /** Back from hover or preview. */
  unhover(): void {
    this.connectorLine?.showLook(this.marked ? this.data.selectedStyle : undefined)
  }

  /** Called by the line after each rebuild of its picture. */
  expandLineStyle(root: SVGSVGElement, group: SVGGElement): void {
    const visible = this.data.style.visible !== false
    const sketch = this.sketchInForce()
    const line = this.connectorLine?.lineOptions
    if (sketch && line) drawLineSketch(root, group, line, sketch, visible)
    else if (!sketch && !(visible && this.shownPlain)) showPlainLine(root, visible)
    this.shownPlain = !sketch && visible
  }

  /** Merges a change into the line's own style and shows it; without a change that style is shown again. */
  updateStyle(style?: Partial<LineOptions>, canvasSketch?: boolean): void {
    const { data, connectorLine: line } = this
    const patch = { ...style }
    if (canvasSketch !== undefined) patch.canvasSketch = canvasSketch
    if (!line) {
      mergeOptions(patch, data.style, true)
      return
    }
    if (style) this.marked = false
    this.unhover()
    line.updateStyle(this.routed(patch), true, !!data.style.canvasSketch || !!data.style.sketch)
  }

  /** Shows a style without storing it, until the stored one is shown again. */
  updateTempStyle(style?: Partial<LineOptions>): void {
    if (style) this.connectorLine?.showLook(style)
  }

  updateOriginalStyle(canvasSketch?: boolean): void {
    this.updateStyle(undefined, canvasSketch)
  }

  /** A line's layer only rises this way. */
  updateZIndex(zIndex: number): void {
    const { style } = this.data
    if (style.zIndex !== undefined && style.zIndex > zIndex) return
    this.updateStyle({ zIndex })
  }

  remove(): void {
    if (this.connectorLine) this.lineLineInstance.lineLineInstance?.removeConnectLineById(this.id)
  }

  repaint(): void {
    this.connectorLine?.paint()
  }

  toJSON() {
    return { data: this.data, id: this.id, name: this.name }
  }

  showOrHide(visible: boolean): void {
    if (visible) this.connectorLine?.show()
    else this.connectorLine?.hide()
  }

  /** A change of style; a straight line from a node to itself would be a point, and gets corners. */
  private routed(patch: Partial<LineOptions>): Partial<LineOptions> {
    const { preNodeId, nextNodeId, style } = this.data
    const isPoint = preNodeId && preNodeId === nextNodeId && (patch.style ?? style.style) === LineStyle.STRAIT
    return isPoint ? { ...patch, strategyType: SplitStrategyType.BROKEN_STRAIT_LINE } : patch
  }

  /** The hand-drawn settings the line follows, its drawing's or its own; none when it is drawn plain. */
  private sketchInForce(): SketchOptions | undefined {
    const { canvasSketch, sketch } = this.data.style
    const used = canvasSketch ? this.lineLineInstance.viewExtData.sketch : sketch
    return used?.enableStroke ? used : undefined
  }
}

export const FlowConnectorFactory = {
  createCommonFlowConnector(
    canvas: DrawCanvas,
    sourceId?: string,
    targetId?: string,
    style: LineOptions = clonePlain(canvas.viewExtData.lineOptions),
    selectedStyle?: Partial<LineOptions>,
  ): FlowConnector {
    return new FlowConnector(canvas, new ConnectorData(sourceId || '', targetId || '', style, selectedStyle))
  },

  /** The connector of a record read from a document or an undo snapshot. */
  recoverFromExistsLine(canvas: DrawCanvas, record: ConnectorData): FlowConnector {
    return new FlowConnector(canvas, record)
  },
}
