import { LineEventType } from '@/model'
import { type ClientPoint, clientPoint, isMainPress, type PressEvent } from '@/base/pointer'
import { passOthers } from '../bestSides'
import type { LineEnd } from '../LineEnd'
import { LineErrorCode, LineTargetType } from '../lineEnums'
import { announceConnection, limitRule, pairRule, refuse } from '../refusals'
import type { SvgConnectorLine } from '../SvgConnectorLine'
import { settleLed } from '../settleLine'
import type { LineEvent } from '../types'
import { aimEnd, isRefused, isStub, joinCandidate } from './aimEnd'
import { takePress, trackPointer } from './trackPointer'

/** What a handle moves: an end of the line, a joint between two parts, or a control point of a curve. */
export type HandleDrag =
  { kind: 'start' | 'end' | 'joint'; part: number } | { kind: 'curve'; part: number; control: number }

/** A press on a handle of a line. */
export function pressHandle(line: SvgConnectorLine, handle: HandleDrag, press: PressEvent) {
  const { line: route } = line
  if (handle.kind === 'joint') {
    dragParts(line, press, (client) => route.moveJoint(handle.part, placeIn(line, client)))
  } else if (handle.kind === 'curve') {
    const { part, control } = handle
    const move = (client: ClientPoint) =>
      route.moveControl(part, control, placeIn(line, client), line.lineOptions)
    dragParts(line, press, move, false)
  } else moveEnd(line, line[handle.kind], press)
}

/** So near to it, in page pixels, a press means the loose end of a line, or that of one in hand. */
const NEAR_END = 12

function endAt({ start, end, canvas, inHand }: SvgConnectorLine, press: PressEvent): LineEnd | undefined {
  const { x, y } = canvas.page.pointAt(clientPoint(press))
  const distance = (one: LineEnd) => Math.hypot(one.x - x, one.y - y) * (canvas.options.scale ?? 1)
  return [start, end]
    .filter((one) => (one.element ? inHand : one.other.element) && distance(one) < NEAR_END)
    .sort((one, other) => distance(one) - distance(other))[0]
}

/** A press on the line itself moves an end that is near, a segment of a right-angled line, or a free line as a whole. */
export function pressPart(line: SvgConnectorLine, part: number, press: PressEvent) {
  const end = endAt(line, press)
  if (end) moveEnd(line, end, press)
  else if (line.canWholeLineMove()) {
    if (line.canvas.options.enableFreeLineDrawLine) return
    let last = line.canvas.page.pointAt(clientPoint(press))
    dragParts(line, press, (client) => {
      const point = line.canvas.page.pointAt(client)
      line.moveWith(point.x - last.x, point.y - last.y)
      last = point
    })
  } else if (line.line.canMove(part)) {
    dragParts(line, press, (client) => line.line.moveSegment(part, placeIn(line, client)))
  }
}

const placeIn = (line: SvgConnectorLine, client: ClientPoint) =>
  line.toFrame(line.canvas.page.pointAt(client))

/** Whether the layer takes a press on a line; then nothing else gets it. */
function takesPress({ canvas, visible }: SvgConnectorLine, press: PressEvent): boolean {
  if (canvas.options.readOnly || !visible || !isMainPress(press)) return false
  takePress(press)
  return true
}

/** Shows the line as the gesture has left it; given up, it is as before. */
function settle(line: SvgConnectorLine, before: string, given?: Event) {
  if (line.isGone) return
  if (!given) line.goBack(before)
  line.paint(true)
  line.updateHandles()
}

function dragParts(
  line: SvgConnectorLine,
  press: PressEvent,
  move: (client: ClientPoint) => void,
  hideHandles = true,
) {
  if (!takesPress(line, press)) return
  const { canvas } = line
  const before = line.storedText()
  canvas.stopGesture = trackPointer(press, {
    move(client) {
      if (line.isGone) return false
      if (!canvas.busy && hideHandles) line.updateHandles(false)
      canvas.busy = true
      line.detour = undefined
      line.isRelaid = false
      move(client)
      line.touch()
      line.paint(true)
      return true
    },
    end(event) {
      canvas.busy = false
      line.line.reframe()
      line.touch()
      settle(line, before, event)
      if (!line.isGone) canvas.announceLine(LineEventType.LINE_MOVE, line)
    },
  })
}

function moveEnd(line: SvgConnectorLine, end: LineEnd, press: PressEvent) {
  if (!takesPress(line, press)) return
  const { canvas } = line
  const before = line.storedText()
  canvas.stopGesture = trackPointer(press, {
    move(client) {
      if (line.isGone) return false
      canvas.busy = true
      if (end.element?.contains(canvas.page.pointAt(client))) {
        slideEnd(line, end, press, client)
        return true
      }
      if (!line.movingEnd && !takeOff(line, end)) return false
      aimEnd(line, end, client)
      return true
    },
    end(released) {
      const event = isStub(end) ? undefined : released
      canvas.busy = false
      const isMoved = !!line.movingEnd
      line.movingEnd = canvas.movingLine = undefined
      canvas.onMovingLine = false
      try {
        if (line.isGone) return
        const stands = isMoved
          ? () => !isRefused(line, end, clientPoint(event as PressEvent)) && drop(line, end)
          : () => !end.tempElement || dropOnOwn(line, end)
        if (!event) end.releaseTemp()
        else if (!stands()) line.goBack(before)
      } finally {
        canvas.hover.leave()
        settle(line, before, event)
      }
    },
  })
}

/** So far a hand slips, in page pixels. */
const SLIP = 10

/** Until the pointer has left its element, the end stays there: on another dot, if one is under the pointer. */
function slideEnd(line: SvgConnectorLine, end: LineEnd, press: PressEvent, client: ClientPoint) {
  const { canvas } = line
  const from = clientPoint(press)
  if (Math.hypot(client.clientX - from.clientX, client.clientY - from.clientY) < SLIP) return
  const dot = canvas.hover.over(end.element, canvas.page.pointAt(client), end.other)
  end.tempElement = dot && end.element
  end.tempConnector = dot
  line.paint()
  passOthers(line)
}

/** Joins an end to another dot of its own element. False when another line has both dots. */
function dropOnOwn(line: SvgConnectorLine, end: LineEnd): boolean {
  const { canvas } = line
  joinCandidate(line, end)
  end.auto = false
  if (canvas.checkSameAnchorConnectors(line)) return false
  canvas.announceLine(LineEventType.LINE_MOVE, line)
  return true
}

/** Takes an end off its element, unless a listener refuses. */
function takeOff(line: SvgConnectorLine, end: LineEnd): boolean {
  const { canvas } = line
  const { element } = end
  if (element) {
    const isStart = end.side === 'start'
    const event: LineEvent = {
      sourceType: LineTargetType.CANVAS,
      type: LineEventType.LINE_DISCONNECTED,
      elementId: element.id,
      releaseSource: isStart,
      releaseTarget: !isStart,
      line,
    }
    if (canvas.emit(event.type, event)) {
      const msg = `elementId:${element.id}的连接断开操作被用户主动禁用了!`
      const type = LineEventType.LINE_DISCONNECT_FAILED
      canvas.emit(type, { ...event, type, errorType: LineErrorCode.FORCE_DISCONNECT_LINE, msg })
      return false
    }
    end.release()
  }
  line.movingEnd = end
  canvas.movingLine = line
  canvas.onMovingLine = true
  line.updateHandles(false)
  return true
}

/** Joins the moved end to its candidate; without one it stays free. False when a rule or a listener refuses. */
function drop(line: SvgConnectorLine, end: LineEnd): boolean {
  const { canvas } = line
  const element = end.tempElement
  if (canvas.announceLine(LineEventType.LINE_MOVE, line) || !element) {
    end.releaseTemp()
    return true
  }
  const [source, target] = end.side === 'start' ? [element, end.other.element] : [end.other.element, element]
  const ends = { source, target, line }
  const broken =
    source && target && (pairRule(canvas, source.id, target.id) ?? limitRule(source, target, line))
  if (broken) {
    end.releaseTemp()
    refuse(canvas, broken, ends)
    return false
  }
  joinCandidate(line, end)
  const refused = !announceConnection(canvas, ends)
    ? LineErrorCode.FORCE_CONNECT_LINE
    : canvas.checkSameAnchorConnectors(line)
      ? LineErrorCode.EXISTS_SAME_LINE_ANCHOR_IN_ELEMENTS
      : undefined
  if (refused) refuse(canvas, refused, ends)
  else settleLed(line, end.other)
  return !refused
}
