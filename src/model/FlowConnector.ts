import type { DrawCanvas } from '@/canvas'
import type { SvgConnectorLine } from '@/lines'
import { generateUuid } from '@/shell/ids'
import { mergeOptions } from '@/shell/merge'
import { clonePlain } from './clone'
import { ConnectorData } from './ConnectorData'
import { type LineOptions, LineStyle, type SketchOptions, SplitStrategyType } from './lineOptions'
import { drawLineSketch, showPlainLine } from './lineSketch'

/** The canvas's side of one line: its record, its looks and its hand-drawn picture. */
export class FlowConnector {
  connectorLine?: SvgConnectorLine
  private shownPlain = false

  constructor(
    /** the canvas it belongs to */
    public lineLineInstance: DrawCanvas,
    public data: ConnectorData,
    public id = `ZORVA_FlowConnector_${generateUuid()}`,
    public name?: string,
  ) {}

  /** Binds a line and gives it its ends and its look. */
  init(line?: SvgConnectorLine, copyEnds = true): void {
    this.connectorLine = line ?? this.connectorLine
    if (!this.connectorLine) return
    this.id = this.connectorLine.id
    const { data } = this
    if (copyEnds) {
      data.startPos = { x: line?.xStart || 0, y: line?.yStart || 0 }
      data.endPos = { x: line?.xEnd || 0, y: line?.yEnd || 0 }
    }
    this.configureLine()
    this.connectorLine.moreOps = (root: SVGSVGElement, group: SVGGElement) =>
      this.expandLineStyle(root, group)
    this.routeSelfLoop()
    this.innerUpdateStyle(data.style, true)
  }

  select(): void {
    if (this.data.selected) return
    this.data.selected = true
    this.innerUpdateStyle(this.data.selectedStyle)
    this.connectorLine?.select()
  }

  unselect(): void {
    if (!this.data.selected) return
    this.data.selected = false
    this.showStoredStyle()
    this.connectorLine?.unSelect()
  }

  hover(): void {
    this.innerUpdateStyle(this.data.selectedStyle)
  }

  unhover(): void {
    if (!this.data.selected) this.showStoredStyle()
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

  /** Merges a change into the stored style and shows it; without a change the stored style is shown again. */
  updateStyle(style?: Partial<LineOptions>, canvasSketch?: boolean): void {
    const { data, lineLineInstance: canvas } = this
    const drawing = canvas.lineLineInstance?.drawingLine
    if (drawing && drawing === this.connectorLine) style = canvas.viewExtData.lineOptions
    if (style) mergeOptions(style, data.style, true)
    if (canvasSketch !== undefined) data.style.canvasSketch = canvasSketch
    this.routeSelfLoop()
    this.innerUpdateStyle(data.style, !!data.style.canvasSketch)
  }

  /** Shows a style without storing it. */
  updateTempStyle(style?: Partial<LineOptions>): void {
    if (style) this.connectorLine?.updateStyle(style, true, !!style.sketch)
  }

  updateOriginalStyle(canvasSketch?: boolean): void {
    if (canvasSketch !== undefined) this.data.style.canvasSketch = canvasSketch
    this.connectorLine?.updateStyle(this.data.style, true, true)
  }

  innerUpdateStyle(style?: Partial<LineOptions>, forceRebuild = false): void {
    if (style) mergeOptions(style, this.data.currentStyle, true)
    const shown = style ?? this.data.currentStyle
    this.connectorLine?.updateStyle(shown, true, forceRebuild || !!shown.sketch)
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

  /** A connector of the same look between the same nodes, without a line. */
  clone(canvas: DrawCanvas, freshId = true): FlowConnector {
    const { preNodeId, nextNodeId, style, selectedStyle, startPos, endPos } = this.data
    const copy = FlowConnectorFactory.createCommonFlowConnector(
      canvas,
      preNodeId,
      nextNodeId,
      clonePlain(style),
      clonePlain(selectedStyle),
    )
    if (!freshId) copy.id = this.id
    copy.data.startPos = { ...startPos }
    copy.data.endPos = { ...endPos }
    return copy
  }

  /** Joins the line to other nodes at the same anchors, under a new id. */
  updateId(sourceId?: string, targetId?: string): void {
    const { data, connectorLine: line } = this
    if (!line) return
    data.preNodeId = sourceId || ''
    data.nextNodeId = targetId || ''
    line.updateConfig({
      sourceId: data.preNodeId,
      targetId: data.nextNodeId,
      sourceConnector: anchorOf(line.startConnector),
      targetConnector: anchorOf(line.endConnector),
    })
    line.updateId()
    this.id = line.id
  }

  showOrHide(visible: boolean): void {
    this.data.style.visible = visible
    if (!this.connectorLine) return
    if (visible) this.connectorLine.show()
    else this.connectorLine.hide()
    this.updateStyle(undefined, !!this.lineLineInstance.viewExtData.sketch?.enableStroke)
  }

  /** A style may lack the colour that the selected look has set. */
  private showStoredStyle(): void {
    this.innerUpdateStyle({ color: 'black', ...this.data.style })
  }

  private configureLine(): void {
    const { preNodeId, nextNodeId, startPos, endPos } = this.data
    this.connectorLine?.updateConfig({ sourceId: preNodeId, targetId: nextNodeId, startPos, endPos })
  }

  /** A straight line from a node to itself would be a point. */
  private routeSelfLoop(): void {
    const { preNodeId, nextNodeId, style } = this.data
    if (preNodeId && preNodeId === nextNodeId && style.style === LineStyle.STRAIT) {
      style.strategyType = SplitStrategyType.BROKEN_STRAIT_LINE
    }
  }

  /** The hand-drawn settings the line follows, its drawing's or its own; none when it is drawn plain. */
  private sketchInForce(): SketchOptions | undefined {
    const { canvasSketch, sketch } = this.data.style
    const used = canvasSketch ? this.lineLineInstance.viewExtData.sketch : sketch
    return used?.enableStroke ? used : undefined
  }
}

function anchorOf(connector: SvgConnectorLine['startConnector']) {
  const { positionType, relativePosition } = connector ?? {}
  return positionType && relativePosition ? ([positionType, relativePosition] as const) : undefined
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
