import type { Point } from '@/geometry'
import { LineStyle, SplitStrategyType } from '@/model'
import type { ClientPoint } from '@/base/pointer'
import { takeBestSides } from '../bestSides'
import { isBeside } from '../chooseSides'
import type { ConnectableElement } from '../ConnectableElement'
import type { LineCanvas } from '../LineCanvas'
import type { LineEnd } from '../LineEnd'
import { ConnectorStatus } from '../lineEnums'
import { limitRule, refuse } from '../refusals'
import type { SvgConnectorLine } from '../SvgConnectorLine'

/** The loose end of a line follows the pointer. An element there that may take the end becomes its candidate. */
export function aimEnd(line: SvgConnectorLine, end: LineEnd, client: ClientPoint) {
  const { canvas } = line
  const point = canvas.page.placeAt(client)
  const found = canvas.page.elementFor(client, end.other.element)
  const element = found && mayTake(canvas, end, found) ? found : undefined
  // The dot that was chosen for an end without one of its own is marked.
  if (end.auto) end.tempConnector?.updateStatus(ConnectorStatus.NORMAL)
  line.sides = undefined
  const dot = canvas.hover.over(element, point, end.other)
  if (dot && dot === element?.tempConnector && end.other.element !== element) putLevel(element, end.other)
  end.tempElement = element
  end.tempConnector = dot
  end.auto = !dot
  end.moveTo(found ? point : canvas.page.besideClosed(client, end.other))
  if (canvas.options.autoChangeLinePathMode && end.side === 'end') updateLinePathMode(line)
  line.paint()
  if (element) takeBestSides(line)
  if (end.auto) end.tempConnector?.updateStatus(ConnectorStatus.SELECTED)
}

/** Aimed so little beside the height or the column of its other end, in page pixels, a line is meant to run straight. */
const ASIDE = 8

/** Brings the dot that follows the pointer onto a line with the other end, where it lies almost there. */
function putLevel(element: ConnectableElement, other: LineEnd) {
  const { tempConnector: dot, canvas } = element
  const { pos } = dot
  const box = element.box()
  const turnsOff = other.connector && isBeside(other.connector.pos) !== isBeside(pos)
  if (box.transform?.rotate || turnsOff) return
  const [at, size] = isBeside(pos) ? (['y', 'height'] as const) : (['x', 'width'] as const)
  const aside = other[at] - element.pointAt(pos)[at]
  const place = { ...pos, [at]: pos[at] + (100 * aside) / box[size] }
  if (Math.abs(aside) > ASIDE * canvas.pixel || place[at] < 0 || place[at] > 100) return
  if (element.rowAt(place) === element.rowAt(pos)) dot.updatePos(place)
}

function mayTake({ options, hover }: LineCanvas, end: LineEnd, element: ConnectableElement): boolean {
  if (!element.accepts()) return false
  if (!options.enableSelfConnect && end.other.element === element) return false
  if (end.mayJoin(element)) return true
  if (hover.full !== element) {
    console.warn(`${element.id}组件${end.side === 'start' ? '引出' : '引入'}连线数已达上限，连接失败！`)
  }
  hover.full = element
  return false
}

/** Whether an end is let go on a node that doesn't take it; tells why, where a limit is reached, also right beside it. */
export function isRefused(line: SvgConnectorLine, end: LineEnd, client: ClientPoint): boolean {
  if (end.tempElement) return false
  const { page } = line.canvas
  const element = page.elementFor(client, end.other.element)
  if (!element) return false
  const [source, target] = end.side === 'start' ? [element, end.other.element] : [end.other.element, element]
  const reason = source && target && limitRule(source, target, line)
  if (reason) refuse(line.canvas, reason, { source, target, line })
  return !!reason || !!page.elementAt(client, end.other.element)
}

/** Closer to the shape at the other end, in page pixels, a loose end makes a stub that nobody wants. */
const STUB = 16
/** So close to each other, in page pixels, two ends at one shape leave nothing to be seen of their line. */
const SHORTEST = 10

/** Whether hardly anything would be seen of a line whose end is let go where it is now. */
export function isStub({ element: joined, tempElement, tempConnector: dot, other, x, y }: LineEnd): boolean {
  const { element } = other
  if (!element) return false
  const { options, pixel } = element.canvas
  if (!tempElement) {
    const away = joined ? 0 : element.distanceTo({ x, y })
    return away > 0 && away * (options.scale ?? 1) < STUB
  }
  if (tempElement !== element || !dot) return false
  const place = element.pointAt(dot.pos)
  return Math.hypot(other.x - place.x, other.y - place.y) < SHORTEST * pixel
}

/** Joins an end to its candidate, at a dot that stays. */
export function joinCandidate(line: SvgConnectorLine, end: LineEnd) {
  const { tempElement: element, tempConnector: dot } = end
  // The next paint would lead it through the others again.
  if (line.sides) end.auto = end.other.auto = false
  end.releaseTemp()
  end.join(element, dot && element?.fixed(dot, end.other))
  element?.hideConnectors()
}

const farFromAxes = 36
const defaultAngle = 36

/** A free end near the axes of the start, nearly along the side it leaves, makes a straight line right-angled. */
function updateLinePathMode(line: SvgConnectorLine) {
  const { lineOptions, start, end, originalType, canvas } = line
  const { autoChangeLinePathForce, autoChangeLinePathAngle = defaultAngle } = canvas.options
  const { BROKEN_STRAIT_LINE, NO_SPLIT } = SplitStrategyType
  const { strategyType } = lineOptions
  if (lineOptions.style !== LineStyle.STRAIT) return
  if (!autoChangeLinePathForce && originalType === BROKEN_STRAIT_LINE) return

  const become = (type?: SplitStrategyType) => {
    if (type && type !== strategyType) line.updateStyle({ strategyType: type }, false)
  }
  if (start.aim && start.aim === end.aim) return become(BROKEN_STRAIT_LINE)
  if (Math.min(Math.abs(end.x - start.x), Math.abs(end.y - start.y)) > farFromAxes)
    return become(originalType)
  line.originalType ??= strategyType
  if (!start.element || !start.connector || end.element) return
  if (calculateTriangleAngle(start, end, cornerTowards(start, end)) < autoChangeLinePathAngle) {
    become(BROKEN_STRAIT_LINE)
  } else become(autoChangeLinePathForce && strategyType === BROKEN_STRAIT_LINE ? NO_SPLIT : line.originalType)
}

/** The corner towards which the end lies, on the side of the element that the line leaves. */
function cornerTowards({ element, connector, ...from }: LineEnd, to: Point): Point {
  const { x, y } = connector!.pos
  return element!.pointAt(
    x === 0 || x === 100 ? { x, y: to.y < from.y ? 0 : 100 } : { x: to.x < from.x ? 0 : 100, y: y ? 100 : 0 },
  )
}

/** The angle in degrees at a point between the rays to two others. */
function calculateTriangleAngle(at: Point, one: Point, other: Point): number {
  const turn = Math.atan2(one.y - at.y, one.x - at.x) - Math.atan2(other.y - at.y, other.x - at.x)
  const angle = Math.abs((turn * 180) / Math.PI)
  return Math.min(angle, 360 - angle)
}
