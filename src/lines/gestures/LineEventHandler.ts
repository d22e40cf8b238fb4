import { LineEventType } from '@/model'
import type { LineCanvas } from '../LineCanvas'
import { LineTargetType } from '../lineEnums'
import type { SvgConnectorLine } from '../SvgConnectorLine'
import type { LineEvent } from '../types'
import { type LineTarget, lineTargetOf } from '../view/LineView'
import { meantLine } from '../view/meantLine'

/** Turns pointer events on lines and their labels into line events. One serves all lines of a layer. */
export class LineEventHandler {
  /** The line that shows the pointer. */
  private lit?: SvgConnectorLine
  private clicked?: SvgConnectorLine

  constructor(private readonly canvas: LineCanvas) {}

  handle(event: MouseEvent) {
    const target = lineTargetOf(event.target)
    const { readOnly } = this.canvas.options
    if (!target?.line.visible || target.line.canvas !== this.canvas || readOnly) return
    const isMove = event.type === 'mouseover' || event.type === 'mousemove'
    // While something is drawn or moved the lines under the pointer stay as they are.
    if (isMove && !this.canvas.atRest) return
    this.canvas.shown.updateHits()
    const line = (!target.label && this.meantBy(event)) || target.line
    if (event.type === 'click') this.onLineClick(event, line)
    else if (event.type === 'dblclick') this.onLineDblClick(event, { ...target, line })
    else if (isMove) this.lightUp(event, line)
    else if (event.type === 'mouseout') this.lightUp(event)
    else if (event.type === 'contextmenu') {
      take(event)
      this.emit(LineEventType.LINE_CONTEXT_MENU, event, line)
    }
  }

  /** A double-click means the line of its first click, which may have unselected that. */
  private meantBy(event: MouseEvent) {
    const clicked = event.detail > 1 ? this.clicked : undefined
    return meantLine(this.canvas, event, event.target as Element, clicked)
  }

  private onLineClick(event: MouseEvent, line: SvgConnectorLine) {
    this.clicked = line
    if (!this.emit(LineEventType.LINE_CLICK, event, line)) line.select()
  }

  private onLineDblClick(event: MouseEvent, { line, label }: LineTarget) {
    take(event)
    if (!label) {
      this.emit(LineEventType.LINE_DBLCLICK, event, line)
      return
    }
    const element = event.target as HTMLElement
    const more = { descId: element.id, descContent: element.textContent ?? '', descPosition: label }
    this.emit(LineEventType.LINE_DESC_DBLCLICK, event, line, more)
  }

  /**
   * The line that a click would take lights up: of several that lie on each other it is another one from place to place.
   */
  private lightUp(event: MouseEvent, line?: SvgConnectorLine) {
    if (line === this.lit) return
    if (this.lit) this.emit(LineEventType.LINE_UN_HOVER, event, this.lit)
    this.lit = line
    if (line) this.emit(LineEventType.LINE_HOVER, event, line)
  }

  private emit(type: LineEventType, sourceEvent: Event, line: SvgConnectorLine, more?: Partial<LineEvent>) {
    return this.canvas.emit(type, { sourceType: LineTargetType.CANVAS, type, line, sourceEvent, ...more })
  }
}

function take(event: Event) {
  event.preventDefault()
  event.stopPropagation()
}
