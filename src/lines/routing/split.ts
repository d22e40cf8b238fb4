import {
  type Area,
  getDirect,
  getDirection,
  type LineEnds,
  type Point,
  RelativeDirection,
  relativeDirectionPos,
  seenFrom,
} from '@/geometry'
import { SplitStrategyType } from '@/model'
import { crosses, wayAround } from './around'
import { orthogonalBends } from './orthogonal'
import { type RouteBox, wayPastTurned } from './turned'

/** One stretch of a route, seen from the line's start, and whether its ends get handles. */
export interface PartPosition extends LineEnds {
  enableStartAnchor: boolean
  enableEndAnchor: boolean
}

const partLength = 100
/** A free end is routed as if it sat on the middle of one side of a box of this size. */
const freeEndSize = 100

/**
 * Cuts the way from the start to the end into parts. A missing strategy splits by length, an unknown one not
 * at all. The boxes are those of the elements at the ends, in canvas units.
 */
export function splitLine(
  strategy: SplitStrategyType | undefined,
  line: LineEnds,
  startBox?: RouteBox,
  endBox?: RouteBox,
): PartPosition[] {
  const end = { x: line.xEnd - line.xStart, y: line.yEnd - line.yStart }
  switch (strategy ?? SplitStrategyType.SPLIT_BY_LENGTH) {
    case SplitStrategyType.SPLIT_BY_LENGTH:
      return partsThrough(pointsByLength(end), true)
    case SplitStrategyType.BROKEN_STRAIT_LINE:
      return partsThrough(orthogonalPoints(line, end, startBox, endBox), false)
    default:
      return partsThrough([end], false)
  }
}

/** The parts of a way through points, seen from its start. */
export function partsThrough(points: Point[], jointHandles: boolean): PartPosition[] {
  let from = { x: 0, y: 0 }
  return points.map((to, i) => {
    const part = {
      xStart: from.x,
      yStart: from.y,
      xEnd: to.x,
      yEnd: to.y,
      enableStartAnchor: i === 0,
      enableEndAnchor: jointHandles || i === points.length - 1,
    }
    from = to
    return part
  })
}

function pointsByLength(end: Point): Point[] {
  const length = Math.hypot(end.x, end.y)
  const count = Math.max(1, Math.round(length / partLength))
  return Array.from({ length: count }, (_, i) => {
    if (i === count - 1) return end
    const share = ((i + 1) * partLength) / length
    return { x: end.x * share, y: end.y * share }
  })
}

function orthogonalPoints(line: LineEnds, end: Point, startBox?: RouteBox, endBox?: RouteBox): Point[] {
  const past = wayPastTurned(line, startBox, endBox)
  if (past) return [...past.map(({ x, y }) => ({ x: x - line.xStart, y: y - line.yStart })), end]
  const realStart = onBorder({ x: line.xStart, y: line.yStart }, startBox)
  const realEnd = onBorder({ x: line.xEnd, y: line.yEnd }, endBox)
  const [dx, dy] = [realStart.x - line.xStart, realStart.y - line.yStart]
  const bends = wayBetween(realStart, realEnd, startBox, endBox).slice(0, -1)
  return [...bends.map(({ x, y }) => ({ x: x + dx, y: y + dy })), end]
}

/**
 * Where a line that ends within a box crosses its border: the sides of a turned element lie within its box. A bar, in
 * the middle of its box, is met from either side.
 */
function onBorder(at: Point, box?: Area): Point {
  if (!box) return at
  const { LEFT, TOP, BOTTOM } = RelativeDirection
  const side = relativeDirectionPos(box, at)
  const isUpright = side === TOP || side === BOTTOM
  const [before, after] = isUpright
    ? [at.y - box.top, box.bottom - at.y]
    : [at.x - box.left, box.right - at.x]
  if (Math.min(before, after) <= 1 || Math.abs(before - after) <= 2) return at
  return isUpright
    ? { x: at.x, y: side === TOP ? box.top : box.bottom }
    : { x: side === LEFT ? box.left : box.right, y: at.y }
}

/** The bends between two ends, and the last end, seen from the first. */
function wayBetween(realStart: Point, realEnd: Point, startBox?: Area, endBox?: Area): Point[] {
  const end = { x: realEnd.x - realStart.x, y: realEnd.y - realStart.y }
  const [horizontal] = getDirection({ xStart: 0, yStart: 0, xEnd: end.x, yEnd: end.y })

  // Missing boxes are placed by the sides of those that are there; then the sides are read from the boxes.
  const towards = startBox ? relativeDirectionPos(startBox, realStart) : horizontal
  const from = endBox ? relativeDirectionPos(endBox, realEnd, towards) : getDirect(horizontal)!
  const target = endBox ?? boxBehind(realEnd, towards)
  const start = startBox ?? boxBehind(realStart, from)
  const leaves = sideFacing(start, realStart, realEnd)
  const enters = sideFacing(target, realEnd, realStart, leaves)

  const level = Math.abs(end.x) < 2 || Math.abs(end.y) < 2
  if (level && leaves === getDirect(enters) && liesAhead(end, leaves)) return [end]
  const [own, other] = [seenFrom(realStart, start), seenFrom(realStart, target)]
  const way = [...orthogonalBends(end, own, other, leaves, enters), end]
  const boxes = [startBox && own, endBox && other].filter((box) => !!box)
  if (overlap(boxes)) return way
  if (boxes.some((box) => crosses(way, box))) return wayAround(end, boxes, leaves, enters) ?? way
  // Four bends may lead the long way around a box, or be more than it takes.
  const shorter = way.length > 4 && boxes.length === 2 && wayAround(end, boxes, leaves, enters)
  return shorter && lengthOf(shorter) < lengthOf(way) - DETOUR ? shorter : way
}

/** So much longer than another one is a way that looks like a detour. */
const DETOUR = 50

const lengthOf = (way: Point[]) =>
  way.reduce(
    (sum, { x, y }, i) => sum + Math.abs(x - (way[i - 1]?.x ?? 0)) + Math.abs(y - (way[i - 1]?.y ?? 0)),
    0,
  )

/** The side on which an end lies. Within a box, as on a bar, that is the one towards the other end. */
function sideFacing(box: Area, at: Point, other: Point, preferred?: RelativeDirection): RelativeDirection {
  const { LEFT, RIGHT, TOP, BOTTOM } = RelativeDirection
  const side = relativeDirectionPos(box, at, preferred)
  const depth = Math.min(at.x - box.left, box.right - at.x, at.y - box.top, box.bottom - at.y)
  if (depth <= 1) return side
  if (side === TOP || side === BOTTOM) return other.y < at.y ? TOP : BOTTOM
  return other.x < at.x ? LEFT : RIGHT
}

/** Whether a line that leaves on a side gets there without running back through its own box. */
function liesAhead({ x, y }: Point, leaves: RelativeDirection): boolean {
  const { LEFT, RIGHT, TOP } = RelativeDirection
  return (leaves === LEFT ? -x : leaves === RIGHT ? x : leaves === TOP ? -y : y) > -2
}

/** The box that a line going towards a side meets at the point. */
function boxBehind({ x, y }: Point, towards: RelativeDirection): Area {
  const half = freeEndSize / 2
  const [left, top] =
    towards === RelativeDirection.RIGHT
      ? [x, y - half]
      : towards === RelativeDirection.LEFT
        ? [x - freeEndSize, y - half]
        : towards === RelativeDirection.TOP
          ? [x - half, y - freeEndSize]
          : [x - half, y]
  return { left, top, right: left + freeEndSize, bottom: top + freeEndSize }
}

/** Whether two different boxes lie over each other: then there is no way around them. */
function overlap([one, other]: Area[]): boolean {
  if (!other || (one.left === other.left && one.top === other.top)) return false
  return one.left < other.right && other.left < one.right && one.top < other.bottom && other.top < one.bottom
}
