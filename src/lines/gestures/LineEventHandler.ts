import { LineEventType } from '@/model'
import type { LineCanvas } from '../LineCanvas'
import { LineTargetType } from '../lineEnums'
import type { SvgConnectorLine } from '../SvgConnectorLine'
import type { LineEvent } from '../types'
import { type LineTarget, lineTargetOf } from '../view/LineView'
import { meantLine } from '../view/meantLine'

const clicks = new Set(['click', 'dblclick', 'contextmenu'])

/** Turns pointer events on lines and their labels into line events. One serves all lines of a layer. */
export class LineEventHandler {
  constructor(private readonly canvas: LineCanvas) {}

  handle(event: MouseEvent) {
    const target = lineTargetOf(event.target)
    const { readOnly } = this.canvas.options
    if (!target?.line.visible || target.line.canvas !== this.canvas || readOnly) return
    const isClick = !target.label && clicks.has(event.type)
    const line = (isClick && meantLine(this.canvas, event, event.target as Element)) || target.line
    if (event.type === 'click') this.onLineClick(event, line)
    else if (event.type === 'dblclick') this.onLineDblClick(event, { ...target, line })
    else if (event.type === 'mouseover') this.onLineHover(event, line)
    else if (event.type === 'mouseout') this.emit(LineEventType.LINE_UN_HOVER, event, line)
    else if (event.type === 'contextmenu') {
      take(event)
      this.emit(LineEventType.LINE_CONTEXT_MENU, event, line)
    }
  }

  private onLineClick(event: MouseEvent, line: SvgConnectorLine) {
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

  /** While something is drawn or moved the lines under the pointer stay as they are. */
  private onLineHover(event: MouseEvent, line: SvgConnectorLine) {
    if (this.canvas.atRest) this.emit(LineEventType.LINE_HOVER, event, line)
  }

  private emit(type: LineEventType, sourceEvent: Event, line: SvgConnectorLine, more?: Partial<LineEvent>) {
    return this.canvas.emit(type, { sourceType: LineTargetType.CANVAS, type, line, sourceEvent, ...more })
  }
}

function take(event: Event) {
  event.preventDefault()
  event.stopPropagation()
}
