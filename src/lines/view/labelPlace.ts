import { type Area, type LineSegment, type Point, shareInside, textSize } from '@/geometry'
import type { ArrowOptions } from '@/model'
import type { SvgConnectorLine } from '../SvgConnectorLine'
import type { LabelPosition } from '../types'

const shares = { start: 0.2, middle: 0.5, end: 0.8 }
/** How far a label may slide along its part, so that the heads stay visible. */
const slides = [0, 0.05, -0.05, 0.1, -0.1, 0.15, -0.15, 0.2, -0.2]
const headLength = 12
/** So much of a line without a head stays visible at its ends. */
const leastVisible = 8
/** Between the line and a label beside it: half the width of a head. */
const gap = 7

/** The middle of a label, in canvas units, and the part of the line that it belongs to. */
export interface LabelPlace extends Point {
  width: number
  part: number
  beside?: boolean
}

/** A label lies on the line while both ends of that can be seen, else beside it. */
export function labelPlace(line: SvgConnectorLine, position: LabelPosition): LabelPlace {
  const { line: route, lineOptions: options } = line
  const parts = line.drawnSegments()
  const { width, height } = textSize(line.labelText(position), options.fontSize || 12)
  const middle = parts.length === 2 ? roomier(parts, width, height) : Math.ceil(parts.length / 2) - 1
  const index = { start: 0, middle, end: parts.length - 1 }[position]
  const boxAt = ({ x, y }: Point): Area => ({
    left: x - width / 2,
    right: x + width / 2,
    top: y - height / 2,
    bottom: y + height / 2,
  })
  const ends = [outerEnd(parts[0], options.startArrow), outerEnd(turned(parts.at(-1)!), options.endArrow)]
  const pointAt = (share: number) => line.toCanvas(route.pointOn(index, share, options))
  for (const slide of slides) {
    const point = pointAt(shares[position] + slide)
    if (!ends.some(([from, to]) => shareInside(from, to, boxAt(point))))
      return { ...point, width, part: index }
  }

  const point = pointAt(shares[position])
  const { xStart, yStart, xEnd, yEnd } = parts[index]
  const [dx, dy] = [xEnd - xStart, yEnd - yStart]
  const length = Math.hypot(dx, dy) || 1
  // Up from a level line, to the right of an upright one.
  const side = Math.sign(Math.abs(dx) >= Math.abs(dy) ? dx : dy)
  const across = { x: (side * dy) / length, y: (-side * dx) / length }
  const away = (Math.abs(across.x) * width + Math.abs(across.y) * height) / 2 + gap
  const places = [away, -away].map((by) => ({
    x: point.x + across.x * by,
    y: point.y + across.y * by,
    width,
    part: index,
    beside: true,
  }))
  const isFree = (place: Point) =>
    !parts.some((part) => shareInside(startOf(part), startOf(turned(part)), boxAt(place)))
  return places.find(isFree) ?? places[0]
}

const lengthOf = ({ xStart, yStart, xEnd, yEnd }: LineSegment) => Math.hypot(xEnd - xStart, yEnd - yStart)

/** Around one bend: the first part, unless the label has no room there and the second part is longer. */
function roomier([first, second]: LineSegment[], width: number, height: number): 0 | 1 {
  const isLevel = Math.abs(first.xEnd - first.xStart) >= Math.abs(first.yEnd - first.yStart)
  const needed = (isLevel ? width : height) + 2 * headLength
  return lengthOf(first) >= needed || lengthOf(first) >= lengthOf(second) ? 0 : 1
}

const startOf = ({ xStart, yStart }: LineSegment): Point => ({ x: xStart, y: yStart })
const turned = ({ xStart, yStart, xEnd, yEnd }: LineSegment): LineSegment => ({
  xStart: xEnd,
  yStart: yEnd,
  xEnd: xStart,
  yEnd: yStart,
})

/** What has to be seen of a line where its first part starts. */
function outerEnd(part: LineSegment, arrow?: ArrowOptions): [Point, Point] {
  const { xStart: x, yStart: y, xEnd, yEnd } = part
  const visible = arrow?.enable ? (arrow.arrowLen || headLength) + 3 : leastVisible
  const share = Math.min(1, visible / (Math.hypot(xEnd - x, yEnd - y) || 1))
  return [startOf(part), { x: x + (xEnd - x) * share, y: y + (yEnd - y) * share }]
}
