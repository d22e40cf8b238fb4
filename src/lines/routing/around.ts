import { type Area, getDirect, type Point, RelativeDirection } from '@/geometry'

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

const { LEFT, RIGHT, TOP, BOTTOM } = RelativeDirection
const sides = [LEFT, RIGHT, TOP, BOTTOM]
const stepTo = (side: RelativeDirection) => [
  +(side === RIGHT) - +(side === LEFT),
  +(side === BOTTOM) - +(side === TOP),
]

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

interface Place extends Point {
  /** Where the way went last. */
  side: RelativeDirection
  cost: number
  before?: Place
}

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
  const xs = gridLines(
    end.x,
    boxes.map(({ left, right }) => [left, right]),
  )
  const ys = gridLines(
    end.y,
    boxes.map(({ top, bottom }) => [top, bottom]),
  )
  const others = boxes.slice(2)
  const arrives = getDirect(enters)
  const isFirst = ({ x, y }: Point, side: RelativeDirection) => side === leaves && (stepTo(side)[0] ? !y : !x)
  const isLast = ({ x, y }: Point, side: RelativeDirection) =>
    side === arrives && (stepTo(side)[0] ? y === end.y : x === end.x)

  /** The cheapest last. */
  const open: Place[] = [{ x: 0, y: 0, side: leaves, cost: 0 }]
  const done = new Set<number>()
  const keyOf = (column: number, row: number, side: RelativeDirection) =>
    (column * ys.length + row) * sides.length + sides.indexOf(side)
  while (open.length) {
    const place = open.pop()!
    if (place.x === end.x && place.y === end.y && place.side === arrives) return bendsOf(place)
    const [column, row] = [xs.indexOf(place.x), ys.indexOf(place.y)]
    const key = keyOf(column, row, place.side)
    if (done.has(key)) continue
    done.add(key)
    for (const side of sides) {
      if (side === getDirect(place.side) || (!place.before && side !== leaves)) continue
      const [dx, dy] = stepTo(side)
      const [x, y] = [xs[column + dx], ys[row + dy]]
      if (x === undefined || y === undefined || done.has(keyOf(column + dx, row + dy, side))) continue
      const margin = isFirst(place, side) || isLast(place, side) ? -1 : leastClearance
      const to = { x, y }
      if (boxes.some((box, i) => runsThrough(place, to, box, i < 2 ? margin : leastClearance))) continue
      const isClose = others.some((box) => runsThrough(place, to, box, close))
      const length = Math.abs(x - place.x) + Math.abs(y - place.y) + (isClose ? closeCost : 0)
      const cost = place.cost + length + (side === place.side ? 0 : bendCost)
      open.splice(placeFor(cost, open), 0, { x, y, side, cost, before: place })
    }
  }
  return undefined
}

function placeFor(cost: number, open: Place[]): number {
  let [from, to] = [0, open.length]
  while (from < to) {
    const middle = (from + to) >> 1
    if (open[middle].cost < cost) to = middle
    else from = middle + 1
  }
  return from
}

function bendsOf(end: Place): Point[] {
  const points: Point[] = []
  let next: RelativeDirection | undefined
  for (let place: Place | undefined = end; place?.before; place = place.before) {
    if (place.side !== next) points.unshift({ x: place.x, y: place.y })
    next = place.side
  }
  return points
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
  return [...new Set(lines)].filter(Number.isFinite).sort((a, b) => a - b)
}
