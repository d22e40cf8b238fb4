import {
  type Area,
  inflate,
  type LineEnds,
  type Point,
  RelativeDirection,
  relativeDirectionPos,
  shareInside,
} from '@/geometry'
import { RotationMath } from '@/base/rotation'

/** The upright box around an element, and its own before it was turned. */
export interface RouteBox extends Area {
  turned?: { own: Area; degrees: number }
}

/** A line stands out from the side that it ends on at least at so steep an angle, in degrees. */
const leastAngle = 30
/** What a line keeps from both elements. */
const clearance = 1
/** A line steps aside as far as around any box; where its ends are near, at least as far as a head is long. */
const aside = (distance: number) => Math.min(30, Math.max(12, Math.abs(distance) / 3))

const { LEFT, RIGHT, TOP } = RelativeDirection

/**
 * The bends of a right-angled line without a detour that passes by both elements as they lie, where there is one. The
 * upright boxes of turned elements may leave no room between them for it.
 */
export function wayPastTurned(line: LineEnds, startBox?: RouteBox, endBox?: RouteBox): Point[] | undefined {
  const isDrawn = line.xStart !== line.xEnd || line.yStart !== line.yEnd
  if (!isDrawn || (!startBox?.turned && !endBox?.turned)) return undefined
  const [start, end] = [
    { x: line.xStart, y: line.yStart },
    { x: line.xEnd, y: line.yEnd },
  ]
  return shortWays(start, end).find((bends) => {
    const points = [start, ...bends, end]
    return passes(points, startBox) && passes(points.reverse(), endBox)
  })
}

/** With one bend, with a part across the middle, or with one that the line steps aside for at both ends. */
function shortWays(start: Point, end: Point): Point[][] {
  const [x, y] = [(start.x + end.x) / 2, (start.y + end.y) / 2]
  const at = (...points: [x: number, y: number][]) => points.map(([x, y]) => ({ x, y }))
  return [
    at([end.x, start.y]),
    at([start.x, end.y]),
    at([x, start.y], [x, end.y]),
    at([start.x, y], [end.x, y]),
    ...[1, -1].flatMap((direction) => {
      const dx = direction * aside(end.y - start.y)
      const dy = direction * aside(end.x - start.x)
      return [
        at([start.x + dx, start.y], [start.x + dx, y], [end.x - dx, y], [end.x - dx, end.y]),
        at([start.x, start.y + dy], [x, start.y + dy], [x, end.y - dy], [end.x, end.y - dy]),
      ]
    }),
  ]
}

/** Whether a way that begins on a side of an element leads away from it and runs nowhere through it. */
function passes(points: Point[], box?: RouteBox): boolean {
  if (!box) return true
  const { own = box, degrees = 0 } = box.turned ?? {}
  const centre = { x: (own.left + own.right) / 2, y: (own.top + own.bottom) / 2 }
  const [first, next, ...others] = points
    .filter(({ x, y }, i) => x !== points[i - 1]?.x || y !== points[i - 1]?.y)
    .map((point) => RotationMath.rotatePos(point, centre, -degrees))
  const side = relativeDirectionPos(own, first)
  const step = { x: next.x - first.x, y: next.y - first.y }
  const away = side === LEFT ? -step.x : side === RIGHT ? step.x : side === TOP ? -step.y : step.y
  if (away < Math.hypot(step.x, step.y) * Math.sin((leastAngle * Math.PI) / 180)) return false
  const room = inflate(own, clearance)
  let from = next
  return others.every((to) => {
    const isThrough = shareInside(from, to, room)
    from = to
    return !isThrough
  })
}
