import type { Point } from '@/geometry'
import { isBeside } from '../chooseSides'
import type { ConnectableElement } from '../ConnectableElement'
import { ConnectorStatus, ElementStatus } from '../lineEnums'
import type { LineEnd } from '../LineEnd'
import type { SvgConnectorLine } from '../SvgConnectorLine'
import type { SvgElementConnector } from '../SvgElementConnector'

/** So near the pointer is on a dot. */
const catchRadius = 10
const dotRadius = 5
/** Width of the border band in which a dot follows the pointer, in percent and in canvas units. */
const band = 5

/** The element under the pointer: it shows its dots, and its lines let the pointer through to them. */
export class Hover {
  element?: ConnectableElement
  dot?: SvgElementConnector
  /** The element that refused the line last; said once. */
  full?: ConnectableElement
  /** The lines that the element had when the pointer came. */
  private silenced: SvgConnectorLine[] = []

  /** The pointer is on an element, or on none; answers the dot it is on, for a line that comes from another end. */
  over(
    element: ConnectableElement | undefined,
    point: Point,
    from?: LineEnd,
  ): SvgElementConnector | undefined {
    if (element !== this.element) {
      this.leave()
      if (!element) return undefined
      this.element = element
      element.status = ElementStatus.HOVERED
      element.showConnectors()
      this.silenced = linesOf(element)
      for (const line of this.silenced) line.listen(false)
    }
    const dot = element && dotAt(element, point, from)
    if (dot !== this.dot) {
      this.dot?.updateStatus(ConnectorStatus.NORMAL)
      if (this.dot === element?.tempConnector) this.dot?.updateStatus(ConnectorStatus.HIDDEN)
      this.dot = dot
    }
    dot?.updateStatus(ConnectorStatus.HOVERED)
    return dot
  }

  leave() {
    const { element } = this
    this.element = this.dot = undefined
    if (!element) return
    element.status = ElementStatus.NORMAL
    element.hideConnectors()
    for (const line of this.silenced) line.listen(true)
    this.silenced = []
  }
}

const linesOf = ({ inConnectorLines, outConnectorLines }: ConnectableElement) => [
  ...inConnectorLines,
  ...outConnectorLines,
]

/** Whether a point lies on one of the element's fixed dots as they are drawn, and this near to its middle. */
export const isOnDot = (element: ConnectableElement, point: Point, reach = Infinity) =>
  element.connectors.some((dot) => {
    const place = element.pointAt(dot.pos)
    return (
      dot !== element.tempConnector &&
      Math.hypot(place.x - point.x, place.y - point.y) <= Math.min(reach, dotRadius * element.canvas.pixel)
    )
  })

/** The fixed dot at a point, else the one that follows the pointer along the border. */
function dotAt(element: ConnectableElement, point: Point, from?: LineEnd): SvgElementConnector | undefined {
  const { tempConnector, canvas } = element
  const { width, height } = element.box()
  const own = element.toOwn(point)
  // Beside the element the pointer means the border next to it.
  const [x, y] = [Math.max(0, Math.min(own.x, width)), Math.max(0, Math.min(own.y, height))]
  let nearest: SvgElementConnector | undefined
  let least = Infinity
  for (const dot of element.connectors) {
    if (dot === tempConnector) continue
    const [dx, dy] = [(width * dot.pos.x) / 100 - x, (height * dot.pos.y) / 100 - y].map(Math.abs)
    const distance = Math.hypot(dx, dy)
    // Next to a corner one means the side; where that is short, its middle.
    const isCorner = [dot.pos.x, dot.pos.y].every((place) => place === 0 || place === 100)
    const [side, across, along, depth] = isBeside(dot.pos) ? [height, dx, dy, width] : [width, dy, dx, height]
    // The middle of an element means it as a whole, also from afar.
    if (across > depth / 4) continue
    const hasSide = !isCorner && side <= 4 * catchRadius * canvas.pixel && across < band * canvas.pixel
    const reach = (isCorner ? dotRadius : catchRadius) * canvas.pixel
    // Deeper than the border no other place of the side is meant.
    const isDeep = !isCorner && across >= band * canvas.pixel && across < reach && along < 2 * reach
    if (!isDeep && distance >= (hasSide ? Math.max(side / 2, reach) : reach)) continue
    const weight = isCorner ? distance * 2 : distance
    if (weight < least) [nearest, least] = [dot, weight]
  }
  if (nearest || !canvas.options.enableMouseMoveSelectDynamicConnector) return nearest
  const placeIn = element.isBar ? barPlace : borderPlace
  const place = placeIn(own, width, height) ?? (from && element.placeBesideRow(point, from))
  if (place) tempConnector.updatePos(middleBeside(element, place) ?? place)
  return place && tempConnector
}

/** The middle of a slanted side, which has no dot, for a place close to it. */
function middleBeside(element: ConnectableElement, place: Point): Point | undefined {
  const { height, isTimeline } = element.box()
  const { canvas, connectors, isBar, tempConnector } = element
  if (!isBeside(place) || isBar || isTimeline || element.rowAt(place) !== undefined) return undefined
  if ((Math.abs(place.y - 50) * height) / 100 > catchRadius * canvas.pixel) return undefined
  const hasDot = connectors.some((dot) => dot !== tempConnector && dot.pos.x === place.x)
  return hasDot ? undefined : { x: place.x, y: 50 }
}

/** The place in percent along a bar: it has no inside, and is aimed at where it is drawn. */
function barPlace({ x, y }: Point, width: number, height: number): Point {
  const percent = (value: number, size: number) =>
    Math.round(Math.min(1, Math.max(0, value / size)) * 10000) / 100
  return width > height ? { x: percent(x, width), y: 50 } : { x: 50, y: percent(y, height) }
}

/** The place in percent on the border next to a point of the box; none in its inside. */
function borderPlace(point: Point, width: number, height: number): Point | undefined {
  const [x, y] = [Math.max(point.x, 0), Math.max(point.y, 0)]
  const percent = (value: number, size: number) => Math.round((value / size) * 10000) / 100
  const place = { x: percent(x, width), y: percent(y, height) }
  const axis = (smaller: boolean) => (smaller ? 'x' : 'y')
  if ((place.x < band && place.y < band) || x < band || y < band) place[axis(place.x < place.y)] = 0
  else if ((place.x > 100 - band && place.y > 100 - band) || width - x < band || height - y < band) {
    place[axis(place.x > place.y)] = 100
  } else if (place.x < band) place.x = 0
  else if (place.x > 100 - band) place.x = 100
  else if (place.y < band) place.y = 0
  else if (place.y > 100 - band) place.y = 100
  else return undefined
  return { x: Math.min(place.x, 100), y: Math.min(place.y, 100) }
}
