import { type Point, RelativeDirection } from '@/geometry'

const { LEFT, RIGHT, TOP, BOTTOM } = RelativeDirection
/** Where a way can go: by number, as the search takes thousands of steps. */
const sides = [LEFT, RIGHT, TOP, BOTTOM]
const steps = [
  [-1, 0],
  [1, 0],
  [0, -1],
  [0, 1],
]
const opposite = (side: number) => side ^ 1

/** Where a way starts or ends, on which side of its shape, and how long it runs straight there at least. */
export interface WayEnd {
  point: Point
  side: RelativeDirection
  least?: number
}

export interface Prices {
  /** Where parts can run, in order. */
  xs: number[]
  ys: number[]
  bend: number
  unit: number
  /** What it costs to go from one place to the next; outer steps lie in line with an end. */
  priceOf: (from: Point, to: Point, isOuter: boolean) => number
  /** No way may cost more. */
  limit?: number
}

interface Place extends Point {
  column: number
  row: number
  /** Where the way went last. */
  side: number
  spent: number
  /** With the least that is still to come. */
  cost: number
  before?: Place
}

/** Closer to each other two places are the same. */
const NEXT = 4

/** Where parts of a way can run, in order: at its own places, and at one of several others that are close together. */
export function gridOf(own: number[], others: number[]): number[] {
  const kept: number[] = []
  for (const place of others.toSorted((a, b) => a - b))
    if (![...own, ...kept.slice(-1)].some((other) => Math.abs(other - place) < NEXT)) kept.push(place)
  return [...new Set([...own, ...kept])].sort((a, b) => a - b)
}

const awayFrom = (a: Point, b: Point) => Math.abs(a.x - b.x) + Math.abs(a.y - b.y)

/** The cheapest way from one end to another, without its start; none within the limit. */
export function cheapestWay(start: WayEnd, end: WayEnd, prices: Prices): Point[] | undefined {
  const { xs, ys, bend, unit, priceOf, limit } = prices
  const [leaves, arrives] = [sides.indexOf(start.side), opposite(sides.indexOf(end.side))]
  const isInLine = (place: Point, { point }: WayEnd, side: number) =>
    steps[side][0] ? place.y === point.y : place.x === point.x
  const leastFrom = (place: Point, side: number) => {
    // Without a limit the search goes evenly to all sides: so bends come to lie in the middle.
    if (limit === undefined) return 0
    const isLast = side === arrives && isInLine(place, end, side)
    const bends = isLast ? 0 : side === arrives || side === opposite(arrives) ? 2 : 1
    return unit * awayFrom(place, end.point) + bend * bends
  }

  const { x, y } = start.point
  /** The cheapest last. */
  const open: Place[] = [
    { x, y, column: xs.indexOf(x), row: ys.indexOf(y), side: leaves, spent: 0, cost: 0, before: undefined },
  ]
  const keyOf = (column: number, row: number, side: number) => (column * ys.length + row) * 4 + side
  const done = new Uint8Array(xs.length * ys.length * 4)
  const known = new Float64Array(done.length)
  while (open.length) {
    const place = open.pop()!
    if (place.side === arrives && !awayFrom(place, end.point)) return bendsOf(place)
    const key = keyOf(place.column, place.row, place.side)
    if (done[key]) continue
    done[key] = 1
    const isStart = place.side === leaves && isInLine(place, start, leaves)
    const mayTurn = !!place.before && !(isStart && awayFrom(place, start.point) < (start.least ?? 0))
    for (let side = 0; side < 4; side++) {
      const turns = side !== place.side
      if (side === opposite(place.side) || (turns && !mayTurn)) continue
      const isLast = side === arrives && isInLine(place, end, side)
      if (turns && isLast && awayFrom(place, end.point) < (end.least ?? 0)) continue
      const [column, row] = [place.column + steps[side][0], place.row + steps[side][1]]
      const [x, y] = [xs[column], ys[row]]
      if (x === undefined || y === undefined || done[keyOf(column, row, side)]) continue
      const next = { x, y }
      const isOuter = isLast || (side === leaves && isInLine(place, start, side))
      const price = (known[keyOf(place.column, place.row, side)] ||= priceOf(place, next, isOuter))
      const spent = place.spent + price + (turns ? bend : 0)
      const cost = spent + leastFrom(next, side)
      if (cost < (limit ?? Infinity))
        open.splice(placeFor(cost, open), 0, { x, y, column, row, side, spent, cost, before: place })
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
  let next: number | undefined
  for (let place: Place | undefined = end; place?.before; place = place.before) {
    if (place.side !== next) points.unshift({ x: place.x, y: place.y })
    next = place.side
  }
  return points
}
