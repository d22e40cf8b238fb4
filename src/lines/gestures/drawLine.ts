import type { Point } from '@/geometry'
import { AnchorPositionType, LineEventType } from '@/model'
import { type ClientPoint, clientPoint, isMainPress, type PressEvent } from '@/base/pointer'
import type { ConnectableElement } from '../ConnectableElement'
import type { LineCanvas } from '../LineCanvas'
import { ConnectorStatus, LineErrorCode, LineTargetType } from '../lineEnums'
import { announceConnection, type Refusal, refuse } from '../refusals'
import { SvgConnectorLine } from '../SvgConnectorLine'
import type { LineEvent } from '../types'
import { lineTargetOf } from '../view/LineView'
import { freeEnds, settleNew } from '../settleLine'
import { aimEnd, isRefused, isStub, joinCandidate } from './aimEnd'
import { takePress, trackPointer } from './trackPointer'

/**
 * A press on an element that may start lines, or on empty canvas or the open body of a container, and a move draw a new
 * line.
 */
export function pressToDraw(canvas: LineCanvas, press: PressEvent) {
  const { options } = canvas
  if (!options.enableDrawLine || !isMainPress(press) || !canvas.atRest) return
  const from = clientPoint(press)
  // The view may scroll on the way.
  const beginning = canvas.page.pointAt(from)
  const pressed = canvas.page.elementOf(press.target)
  const element = canvas.page.startFor(press)
  const isBlank = pressed ? pressed.isGroundFor(undefined, from) : press.target === canvas.element
  const isOnFree = options.enableFreeLineDrawLine && lineTargetOf(press.target)?.line.canWholeLineMove()
  if (!element && !(options.enableBlankAreaDrawLine && isBlank) && !isOnFree) return
  takePress(press)

  if (element) {
    const dot = canvas.hover.over(element, canvas.page.pointAt(from))
    element.currentSelectConnector = dot
    dot?.updateStatus(ConnectorStatus.SELECTED)
  }
  let line: SvgConnectorLine | undefined
  let source = element
  let hasLeft = false
  canvas.stopGesture = trackPointer(press, {
    move(client) {
      const isWithin = !!element?.contains(canvas.page.pointAt(client))
      hasLeft ||= !isWithin
      // From the open body of a container to another place in it, a line lies there and doesn't join it to itself.
      const comesFrom = isWithin && element?.isGroundFor(undefined, from) ? undefined : element
      if (!canvas.onDrawingLine || (line && source !== comesFrom)) {
        if (line) canvas.dropLine(line)
        canvas.onDrawingLine = true
        source = comesFrom
        line = beginLine(canvas, beginning, source)
      }
      // A vetoed start goes on to the release without a line.
      if (!line || emit(canvas, LineEventType.DRAWING_LINE, line)) return
      aimEnd(line, line.end, client)
    },
    end(event) {
      event?.stopPropagation()
      try {
        if (line && event && !line.isGone) letGo(canvas, line, beginning, event, pressed, hasLeft)
        else if (line) canvas.dropLine(line)
      } catch (error) {
        console.warn(error)
      } finally {
        canvas.onDrawingLine = false
        canvas.hover.leave()
      }
    },
  })
}

function beginLine(canvas: LineCanvas, from: Point, element?: ConnectableElement) {
  if (emit(canvas, LineEventType.START_DRAW_LINE, undefined, { sourceId: element?.id, source: element })) {
    return undefined
  }
  const dot = element?.currentSelectConnector
  const line = new SvgConnectorLine(canvas, {
    line: canvas.options.connectionOptions?.line,
    sourceId: element?.id,
    sourceConnector: dot && [AnchorPositionType.ID, dot.id],
  })
  canvas.drawingLine = line
  line.start.moveTo(from)
  line.end.moveTo(from)
  line.beginDraw()
  return line
}

/** So far the pointer has to get for a line, in page pixels, unless it reaches another shape: less is a slip of a click. */
const SHORTEST = 10
/** And so far for one that comes back to its own shape. */
const SHORTEST_LOOP = 30

/** Whether the pointer has ended on its first dot or in the middle of its shape, hardly moved or hardly left it. */
function isSlip(line: SvgConnectorLine, from: Point, to: ClientPoint, hasLeft: boolean) {
  const { start, end } = line
  if (start.element && end.tempElement && end.tempElement !== start.element) return false
  if (isStub(end)) return true
  const isBack =
    !!end.tempElement &&
    end.tempElement === start.element &&
    (end.tempConnector === start.connector ||
      (end.auto && !hasLeft) ||
      isClick(line.canvas, from, to, SHORTEST_LOOP))
  return isBack || isClick(line.canvas, from, to)
}

function isClick({ page, options }: LineCanvas, from: Point, to: ClientPoint, shortest = SHORTEST) {
  const { x, y } = page.pointAt(to)
  return Math.hypot(x - from.x, y - from.y) * (options.scale ?? 1) < shortest
}

function letGo(
  canvas: LineCanvas,
  line: SvgConnectorLine,
  from: Point,
  sourceEvent: Event,
  pressed: ConnectableElement | undefined,
  hasLeft: boolean,
) {
  const to = clientPoint(sourceEvent as PressEvent)
  const slipped = isSlip(line, from, to, hasLeft)
  if (!slipped && !isRefused(line, line.end, to)) return endLine(canvas, line, sourceEvent)
  // A slip of the hand was a click on the element, unless a line came out too short: its word must not name that.
  const isTooShort = !isClick(canvas, from, to) && !pressed?.contains(canvas.page.pointAt(to))
  const source = slipped && !isTooShort ? pressed : undefined
  canvas.dropLine(line)
  emit(canvas, LineEventType.END_DRAW_LINE, line, { sourceEvent, connected: false, source })
}

function endLine(canvas: LineCanvas, line: SvgConnectorLine, sourceEvent: Event) {
  const connected = line.end.tempElement && connectDrawLine(canvas, line)
  if (connected === undefined) {
    line.endDraw()
    canvas.addConnectLine(line)
  }
  // A line with one loose end waits for the node that may be put there.
  if (connected !== undefined || !line.start.element) canvas.drawingLine = undefined
  emit(canvas, LineEventType.END_DRAW_LINE, line, { sourceEvent, connected })
}

/** Joins the drawn line to its candidate; a refused line goes. */
function connectDrawLine(canvas: LineCanvas, line: SvgConnectorLine): boolean {
  const ends = { source: line.start.element, target: line.end.tempElement, line, fromDraw: true }
  const refuseLine = (reason: Refusal) => {
    line.destroy()
    refuse(canvas, reason, ends)
    return false
  }
  const { enableSameSourceTargetLineConnect } = canvas.options
  if (!enableSameSourceTargetLineConnect && canvas.getLine(ends.source?.id, ends.target?.id)) {
    return refuseLine(LineErrorCode.EXISTS_SAME_LINE_IN_ELEMENTS)
  }
  const free = freeEnds(line)
  joinCandidate(line, line.end)
  line.endDraw()
  if (canvas.checkSameAnchorConnectors(line)) {
    return refuseLine(LineErrorCode.EXISTS_SAME_LINE_ANCHOR_IN_ELEMENTS)
  }
  if (!announceConnection(canvas, ends)) return refuseLine(LineErrorCode.FORCE_CONNECT_LINE)
  settleNew(line, free)
  canvas.addConnectLine(line)
  return true
}

function emit(
  canvas: LineCanvas,
  type: LineEventType,
  line?: SvgConnectorLine,
  more: Partial<LineEvent> = {},
) {
  return canvas.emit(type, {
    sourceType: LineTargetType.CANVAS,
    type,
    sourceId: line?.start.element?.id,
    source: line?.start.element,
    targetId: line?.end.tempElement?.id,
    target: line?.end.tempElement,
    line,
    success: true,
    fromDraw: true,
    ...more,
  })
}
