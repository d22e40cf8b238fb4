import type { Point } from '@/geometry'
import type { LineOptions } from '@/model'
import type { ConnectableElement } from './ConnectableElement'
import type { LineCanvas } from './LineCanvas'
import type { SvgElementConnector } from './SvgElementConnector'
import type { ConnectionOptions, StoredLine } from './types'

/** A line of the connection layer. Each end sits on an anchor dot of an element or lies free. */
export class SvgConnectorLine {
  id = ''
  name?: string
  lineOptions: LineOptions = {}
  startElement?: ConnectableElement
  endElement?: ConnectableElement
  startConnector?: SvgElementConnector
  endConnector?: SvgElementConnector
  xStart = 0
  yStart = 0
  xEnd = 0
  yEnd = 0
  startDesc?: string
  middleDesc?: string
  endDesc?: string
  selected = false
  /** Called after every rebuild of the drawn line, with its SVG root and the group in it. */
  moreOps?: (svg: SVGSVGElement, group: SVGGElement) => void

  constructor(readonly canvas: LineCanvas) {}

  /** The labels' page elements, made when they are first asked for. */
  get startDescElement(): HTMLElement {
    throw new Error('not drawn yet')
  }
  get middleDescElement(): HTMLElement {
    throw new Error('not drawn yet')
  }
  get endDescElement(): HTMLElement {
    throw new Error('not drawn yet')
  }

  updateConfig(_options: ConnectionOptions) {}
  updateStyle(_patch: LineOptions, _repaint = true, _rebuild?: boolean) {}
  updateStartConnectorPos(_x?: number, _y?: number): boolean {
    return true
  }
  updateEndConnectorPos(_x?: number, _y?: number): boolean {
    return true
  }
  updateId() {}
  select() {}
  unSelect() {}
  hide(): this {
    return this
  }
  show(): this {
    return this
  }
  paint(_rebuild?: boolean): this {
    return this
  }
  setStartDesc(_text: string, _show = true) {}
  setMiddleDesc(_text: string, _show = true) {}
  setEndDesc(_text: string, _show = true) {}
  /** The line's box in canvas units. */
  area(): { x: number; y: number; width: number; height: number } {
    return { x: 0, y: 0, width: 0, height: 0 }
  }
  move(_offset: { offsetX?: number; offsetY?: number }) {}
  getStartPos(): Point {
    return { x: 0, y: 0 }
  }
  getEndPos(): Point {
    return { x: 0, y: 0 }
  }
  toJSON(): StoredLine {
    throw new Error('not stored yet')
  }
}
