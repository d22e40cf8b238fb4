import { type Area, type Point, relativeDirectionPos, seenFrom } from '@/geometry'
import { meets, wayAround } from './routing/around'
import type { SvgConnectorLine } from './SvgConnectorLine'

/** Farther from its ends no line goes to get around something, in canvas units. */
export const REACH = 300

/** Among more shapes than these no way is looked for: that takes too long while a hand draws. */
const MANY = 20

/** A way for a line, seen from its start, that meets nothing of this, from and to the sides that it has; none without room. */
export function wayPast({ start, end }: SvgConnectorLine, others: Area[]): Point[] | undefined {
  const nodes = [start, end].flatMap(({ aim }) => aim ?? [])
  const areas = nodes.map((node) => node.area())
  if (nodes.length < 2 || areas.some(({ turned }) => turned) || nodes.some((node) => node.box().isTimeline))
    return undefined
  const [leaves, enters] = [start, end].map((lineEnd, i) => relativeDirectionPos(areas[i], lineEnd))
  const [x, y] = [end.x - start.x, end.y - start.y]
  const near = {
    left: Math.min(0, x) - REACH,
    top: Math.min(0, y) - REACH,
    right: Math.max(0, x) + REACH,
    bottom: Math.max(0, y) + REACH,
  }
  const boxes = [...areas, ...others].map((area) => seenFrom(start, area))
  const isNear = ({ x, y }: Point) => x > near.left && x < near.right && y > near.top && y < near.bottom
  // Only what a way meets is in the way: among all shapes of a large drawing the search would take seconds.
  const find = (inTheWay: Area[]): Point[] | undefined => {
    const way = inTheWay.length > MANY ? undefined : wayAround({ x, y }, inTheWay, leaves, enters)
    if (!way?.every(isNear)) return undefined
    const met = boxes.filter((box) => !inTheWay.includes(box) && meets(way, box))
    return met.length ? find([...inTheWay, ...met]) : way
  }
  return find(boxes.slice(0, 2))
}
