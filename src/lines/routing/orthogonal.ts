/*
 * Gives the bends of a right-angled line from a table of ready shapes instead of searching for
 * them. The table is spread into a map once, when the module loads; orthogonalBends then joins the
 * two sides and the direction of the end into a key and lets the matching row compute the corners.
 * Everything is measured from the line's start at (0, 0), with y growing downwards, so a caller
 * shifts the end and the boxes first and shifts the bends back afterwards. The result holds
 * corners only, without start or end, and whether they run across a box is for the caller to
 * check.
 */
import { type Area, getDirect, getDirection, type Point, RelativeDirection } from '@/geometry'

/** Clearance of a route that runs around a box. */
const D = 30
/** A line with one bend runs at least so far before it, and behind it as far as a head is long. */
const leastPart = { start: 8, end: 12 }

/** Seen from the line's start: its end, and the sides of the boxes at its start (s) and end (e). */
interface Ends {
  X: number
  Y: number
  /**
   * A side that the line starts on is at 0 here: with the start on the right side of a box 100
   * wide, sL is -100 and sR is 0.
   */
  sL: number
  sT: number
  sR: number
  sB: number
  eL: number
  eT: number
  eR: number
  eB: number
}
type Side = RelativeDirection
/**
 * The sign of the result carries no meaning, because only its absolute value is used; so a row may
 * subtract in either order.
 */
type Gap = (ends: Ends) => number
/**
 * Gets half the gap as d, or 0 for a row without one. Rows that use D or d alone count from the
 * start point, those that add it to a side count from that box.
 */
type Bends = (ends: Ends, d: number) => [x: number, y: number][]

const { LEFT, RIGHT, TOP, BOTTOM } = RelativeDirection
/**
 * In the third or fourth place of a row: it holds for both directions.
 */
const any = undefined
/**
 * In the fifth place of a row: there is no gap to halve, and the bends don't use d.
 */
const none = undefined

// The side left, the side entered, where the end lies from the start (horizontally, vertically), the gap whose
// half is d, and the bends.
// prettier-ignore
const rows: [Side, Side, Side | undefined, Side | undefined, Gap | undefined, Bends][] = [
  [RIGHT, LEFT, RIGHT, any, ({ X }) => X, ({ Y }, d) => [[d, 0], [d, Y]]],
  [RIGHT, LEFT, LEFT, BOTTOM, ({ Y, sB }) => sB - Y, ({ Y, sR, sB, eL }, d) => [[sR + D, 0], [sR + D, sB + d], [eL - D, sB + d], [eL - D, Y]]],
  [RIGHT, LEFT, LEFT, TOP, none, ({ Y, sR, eL, eT }) => [[sR + D, 0], [sR + D, eT - D], [eL - D, eT - D], [eL - D, Y]]],
  [RIGHT, TOP, RIGHT, BOTTOM, none, ({ X }) => [[X, 0]]],
  [RIGHT, TOP, RIGHT, TOP, ({ sR, eL }) => sR - eL, ({ X, sR, eT }, d) => [[sR + d, 0], [sR + d, eT - D], [X, eT - D]]],
  [RIGHT, TOP, LEFT, BOTTOM, ({ Y, sB }) => sB - Y, ({ X, sR, sB }, d) => [[sR + D, 0], [sR + D, sB + d], [X, sB + d]]],
  [RIGHT, TOP, LEFT, TOP, none, ({ X, sR, eT }) => [[sR + D, 0], [sR + D, eT - D], [X, eT - D]]],
  [RIGHT, RIGHT, RIGHT, any, none, ({ Y, eR }) => [[eR + D, 0], [eR + D, Y]]],
  [RIGHT, RIGHT, LEFT, any, none, ({ Y, sR }) => [[sR + D, 0], [sR + D, Y]]],
  [RIGHT, BOTTOM, RIGHT, BOTTOM, ({ sR, eL }) => sR - eL, ({ X, sR, eB }, d) => [[sR + d, 0], [sR + d, eB + D], [X, eB + D]]],
  [RIGHT, BOTTOM, RIGHT, TOP, none, ({ X }) => [[X, 0]]],
  [RIGHT, BOTTOM, LEFT, BOTTOM, none, ({ X, sR, eB }) => [[sR + D, 0], [sR + D, eB + D], [X, eB + D]]],
  [RIGHT, BOTTOM, LEFT, TOP, ({ sT, eB }) => sT - eB, ({ X, sR, eB }, d) => [[sR + D, 0], [sR + D, eB + d], [X, eB + d]]],

  [LEFT, RIGHT, LEFT, any, ({ X }) => X, ({ Y }, d) => [[-d, 0], [-d, Y]]],
  [LEFT, RIGHT, RIGHT, BOTTOM, none, ({ X, Y, sL, sT }) => [[sL - D, 0], [sL - D, sT - D], [X + D, sT - D], [X + D, Y]]],
  [LEFT, RIGHT, RIGHT, TOP, ({ sT, eB }) => sT - eB, ({ Y, sL, eR, eB }, d) => [[sL - D, 0], [sL - D, eB + d], [eR + D, eB + d], [eR + D, Y]]],
  [LEFT, TOP, RIGHT, BOTTOM, ({ sB, eT }) => eT - sB, ({ X, eT }, d) => [[-D, 0], [-D, eT - d], [X, eT - d]]],
  [LEFT, TOP, RIGHT, TOP, none, ({ X, eT }) => [[-D, 0], [-D, eT - D], [X, eT - D]]],
  [LEFT, TOP, LEFT, BOTTOM, none, ({ X }) => [[X, 0]]],
  [LEFT, TOP, LEFT, TOP, ({ sL, eR }) => sL - eR, ({ X, eT }, d) => [[-d, 0], [-d, eT - D], [X, eT - D]]],
  [LEFT, LEFT, RIGHT, BOTTOM, ({ sR, eL }) => sR - eL, ({ Y, sT, sR }, d) => [[-D, 0], [-D, sT - D], [sR + d, sT - D], [sR + d, Y]]],
  [LEFT, LEFT, RIGHT, TOP, none, ({ Y }) => [[-D, 0], [-D, Y]]],
  [LEFT, LEFT, LEFT, any, none, ({ Y, eL }) => [[eL - D, 0], [eL - D, Y]]],
  [LEFT, BOTTOM, RIGHT, BOTTOM, none, ({ X, Y, sL }) => [[sL - D, 0], [sL - D, Y + D], [X, Y + D]]],
  [LEFT, BOTTOM, RIGHT, TOP, ({ sT, eB }) => sT - eB, ({ X, sL, sT }, d) => [[sL - D, 0], [sL - D, sT - d], [X, sT - d]]],
  [LEFT, BOTTOM, LEFT, BOTTOM, ({ sL, eR }) => sL - eR, ({ X, eB }, d) => [[-d, 0], [-d, eB + D], [X, eB + D]]],
  [LEFT, BOTTOM, LEFT, TOP, none, ({ X }) => [[X, 0]]],

  [BOTTOM, BOTTOM, any, BOTTOM, none, ({ X, eB }) => [[0, eB + D], [X, eB + D]]],
  [BOTTOM, BOTTOM, any, TOP, none, ({ X }) => [[0, D], [X, D]]],
  [BOTTOM, RIGHT, RIGHT, BOTTOM, ({ sB, eT }) => sB - eT, ({ Y, eR }, d) => [[0, d], [eR + D, d], [eR + D, Y]]],
  [BOTTOM, RIGHT, RIGHT, TOP, none, ({ X, Y }) => [[0, D], [X + D, D], [X + D, Y]]],
  [BOTTOM, RIGHT, LEFT, BOTTOM, none, ({ Y }) => [[0, Y]]],
  [BOTTOM, RIGHT, LEFT, TOP, ({ sL, eR }) => eR - sL, ({ Y, sL }, d) => [[0, D], [sL - d, D], [sL - d, Y]]],
  [BOTTOM, TOP, any, BOTTOM, ({ sB, eT }) => sB - eT, ({ X }, d) => [[0, d], [X, d]]],
  [BOTTOM, TOP, RIGHT, TOP, ({ sR, eL }) => sR - eL, ({ X, Y, sR }, d) => [[0, D], [sR + d, D], [sR + d, Y - D], [X, Y - D]]],
  [BOTTOM, TOP, LEFT, TOP, ({ sL, eR }) => eR - sL, ({ X, Y, sL }, d) => [[0, D], [sL - d, D], [sL - d, Y - D], [X, Y - D]]],
  [BOTTOM, LEFT, RIGHT, BOTTOM, none, ({ Y }) => [[0, Y]]],
  [BOTTOM, LEFT, RIGHT, TOP, ({ sR, eL }) => eL - sR, ({ Y, sR }, d) => [[0, D], [sR + d, D], [sR + d, Y]]],
  [BOTTOM, LEFT, LEFT, BOTTOM, ({ sB, eT }) => eT - sB, ({ Y, eL }, d) => [[0, d], [eL - D, d], [eL - D, Y]]],
  [BOTTOM, LEFT, LEFT, TOP, none, ({ Y, eL }) => [[0, D], [eL - D, D], [eL - D, Y]]],

  [TOP, BOTTOM, RIGHT, BOTTOM, ({ sR, eL }) => eL - sR, ({ X, Y, sR }, d) => [[0, -D], [sR + d, -D], [sR + d, Y + D], [X, Y + D]]],
  [TOP, BOTTOM, any, TOP, ({ sT, eB }) => eB - sT, ({ X }, d) => [[0, -d], [X, -d]]],
  [TOP, BOTTOM, LEFT, BOTTOM, ({ sL, eR }) => eR - sL, ({ X, Y, sL }, d) => [[0, -D], [sL - d, -D], [sL - d, Y + D], [X, Y + D]]],
  [TOP, LEFT, RIGHT, BOTTOM, ({ sR, eL }) => eL - sR, ({ Y, sR }, d) => [[0, -D], [sR + d, -D], [sR + d, Y]]],
  [TOP, LEFT, RIGHT, TOP, none, ({ Y }) => [[0, Y]]],
  [TOP, LEFT, LEFT, BOTTOM, none, ({ Y, eL }) => [[0, -D], [eL - D, -D], [eL - D, Y]]],
  [TOP, LEFT, LEFT, TOP, ({ sT, eB }) => eB - sT, ({ Y, eL }, d) => [[0, -d], [eL - D, -d], [eL - D, Y]]],
  [TOP, TOP, any, BOTTOM, none, ({ X }) => [[0, -D], [X, -D]]],
  [TOP, TOP, any, TOP, none, ({ X, Y }) => [[0, Y - D], [X, Y - D]]],
  [TOP, RIGHT, RIGHT, BOTTOM, none, ({ Y, eR }) => [[0, -D], [eR + D, -D], [eR + D, Y]]],
  [TOP, RIGHT, RIGHT, TOP, ({ sT, eB }) => eB - sT, ({ Y, eR }, d) => [[0, -d], [eR + D, -d], [eR + D, Y]]],
  [TOP, RIGHT, LEFT, BOTTOM, ({ sL, eR }) => eR - sL, ({ Y, eR }, d) => [[0, -D], [eR + d, -D], [eR + d, Y]]],
  [TOP, RIGHT, LEFT, TOP, none, ({ Y }) => [[0, Y]]],
]

/**
 * Holds 64 entries: 4 sides to leave, 4 to enter, 2 horizontal and 2 vertical directions.
 */
const recipes = new Map<string, { gap?: Gap; bends: Bends }>()
for (const [start, end, horizontal, vertical, gap, bends] of rows) {
  for (const h of horizontal ? [horizontal] : [LEFT, RIGHT]) {
    // The sides are strings, so adding them joins them, in the same order as in the lookup below.
    // A second row for a key would silently replace the first.
    for (const v of vertical ? [vertical] : [TOP, BOTTOM]) recipes.set(start + end + h + v, { gap, bends })
  }
}

/**
 * The bends of a right-angled line that ends at `end`, seen from its start. It leaves the start box on one side
 * and enters the end box on another; both boxes are seen from the line's start, too.
 */
export function orthogonalBends(end: Point, start: Area, target: Area, leaves: Side, enters: Side): Point[] {
  const ends: Ends = {
    X: end.x,
    Y: end.y,
    sL: start.left,
    sT: start.top,
    sR: start.right,
    sB: start.bottom,
    eL: target.left,
    eT: target.top,
    eR: target.right,
    eB: target.bottom,
  }
  // Can be asked for a direction in which the end does not lie; that is how a line with its bend
  // too near gets another shape.
  const way = (h: Side, v: Side) => {
    // The table must cover every combination, with h to the left or right and v to the top or
    // bottom. Without a row for one, taking the entry apart would throw.
    const { gap, bends } = recipes.get(leaves + enters + h + v)!
    // For an end at (200, 50), left by the right side and entered by the left, the gap is 200 and
    // d is 100: the bends are (100, 0) and (100, 50).
    return bends(ends, gap ? Math.abs(gap(ends)) / 2 : 0).map(([x, y]) => ({ x, y }))
  }
  const [h, v] = getDirection({ xStart: 0, yStart: 0, xEnd: end.x, yEnd: end.y })
  const direct = way(h, v)
  const leavesLevel = leaves === LEFT || leaves === RIGHT
  // The only bend splits the line into a horizontal and a vertical part. Leaving to the left or
  // right, the horizontal one comes first and needs 8, the vertical one needs 12; leaving upwards
  // or downwards it is the other way round.
  const [least, other] = leavesLevel ? [leastPart.start, leastPart.end] : [leastPart.end, leastPart.start]
  const [isNarrow, isFlat] = [Math.abs(end.x) < least, Math.abs(end.y) < other]
  // Only shapes with a single bend depend on these lengths. An end at (4, 100), left downwards and
  // entered from the left, is narrow as 4 < 12; so the row for an end on the left is used, which
  // goes round the corner with three bends.
  if (direct.length > 1 || (!isNarrow && !isFlat)) return direct
  // With its one bend so near, the line would run along a box and its head lie across it.
  return way(isNarrow ? getDirect(h)! : h, isFlat ? getDirect(v)! : v)
}
