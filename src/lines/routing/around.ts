import type { Area, Point, RelativeDirection } from '@/geometry'
import { cheapestWay, gridOf } from './cheapestWay'

/** What a way keeps from the boxes that it runs around, where there is room. */
const clearance = 30
/** Nearer than this to a box no part of a way runs along it. */
export const leastClearance = 5
/** So near to a box that it doesn't join a part seems to belong to it, */
const close = 15
/** and so many pixels longer a way may be to keep off. */
const closeCost = 100
/** So many pixels longer a way may be to save a bend. */
const bendCost = 1000

function runsThrough(from: Point, to: Point, { left, top, right, bottom }: Area, margin: number): boolean {
  return (
    Math.min(from.x, to.x) < right + margin &&
    Math.max(from.x, to.x) > left - margin &&
    Math.min(from.y, to.y) < bottom + margin &&
    Math.max(from.y, to.y) > top - margin
  )
}

/** How many parts of a way, seen from its start, run through the inside of a box, or between its ends so near to a border. */
export function countCrossing(way: Point[], box: Area, near = 1): number {
  const isEnd = (part: number) => part === 0 || part === way.length - 1
  return way.filter((to, i) => runsThrough(way[i - 1] ?? { x: 0, y: 0 }, to, box, isEnd(i) ? -1 : near))
    .length
}

export const crosses = (way: Point[], box: Area, near?: number) => countCrossing(way, box, near) > 0

/** Whether a way, seen from its start, runs through a shape that it doesn't join, or too near to one to tell. */
export const meets = (way: Point[], box: Area) =>
  way.some((to, i) => runsThrough(way[i - 1] ?? { x: 0, y: 0 }, to, box, leastClearance))

/** Ways that were found before: a drawing that is tidied asks for the same again and again. */
const found = new Map<string, Point[] | undefined>()
const MOST = 5000

/**
 * The way with the fewest bends, among these the shortest, that leaves (0, 0) on one side, enters the end on another and
 * runs through no box; none when the boxes leave no room. The first two boxes are those that it joins.
 */
export function wayAround(
  end: Point,
  boxes: Area[],
  leaves: RelativeDirection,
  enters: RelativeDirection,
): Point[] | undefined {
  const key = JSON.stringify([
    end.x,
    end.y,
    leaves,
    enters,
    ...boxes.flatMap(({ left, top, right, bottom }) => [left, top, right, bottom]),
  ])
  if (found.size > MOST) found.clear()
  if (!found.has(key)) found.set(key, searchAround(end, boxes, leaves, enters))
  return found.get(key)?.map((point) => ({ ...point }))
}

function searchAround(
  end: Point,
  boxes: Area[],
  leaves: RelativeDirection,
  enters: RelativeDirection,
): Point[] | undefined {
  const xs = gridLines(
    end.x,
    boxes.map(({ left, right }) => [left, right]),
  )
  const ys = gridLines(
    end.y,
    boxes.map(({ top, bottom }) => [top, bottom]),
  )
  const others = boxes.slice(2)
  const priceOf = (from: Point, to: Point, isOuter: boolean) => {
    const margin = isOuter ? -1 : leastClearance
    if (boxes.some((box, i) => runsThrough(from, to, box, i < 2 ? margin : leastClearance))) return Infinity
    const isClose = others.some((box) => runsThrough(from, to, box, close))
    return Math.abs(to.x - from.x) + Math.abs(to.y - from.y) + (isClose ? closeCost : 0)
  }
  return cheapestWay(
    { point: { x: 0, y: 0 }, side: leaves },
    { point: end, side: enters },
    { xs, ys, bend: bendCost, unit: 1, priceOf },
  )
}

/** Where parts of a way may run: at its ends, beside the boxes, and in the middle between them. */
function gridLines(end: number, spans: number[][]): number[] {
  const lines = [0, end, ...spans.flatMap(([from, to]) => [from - clearance, to + clearance])]
  const [starts, ends] = [0, 1].map((side) => spans.map((span) => span[side]))
  for (const [from, to] of spans) {
    const next = Math.min(...starts.filter((start) => start > to))
    const last = Math.max(...ends.filter((end) => end < from))
    lines.push((to + next) / 2, (last + from) / 2)
  }
  return gridOf([0, end], lines.filter(Number.isFinite))
}
