import { inflate, type Point } from '@/geometry'
import { crossingsOf, partLengths, runsThrough } from './bestSides'
import { lead, turnsOf, wayOf } from './detours'
import { leadBack, muddleOf } from './harm'
import { areJoined, keepApart, liesOn } from './keepApart'
import type { LineCanvas } from './LineCanvas'
import { joinsAtRightAngles, sideOf } from './lineSides'
import { areaOfPart, othersOf, solidAreas } from './othersOf'
import { leastClearance } from './routing/around'
import type { SvgConnectorLine } from './SvgConnectorLine'

// When nodes move, their lines bend at new places. Where those of before were better, they take these again.

/**
 * What a bend, another crossing, room at its start and beside another line are worth to a line that has a way already, in
 * crossings.
 */
const worth = { bend: 0.3, crossing: 0.5, start: 0.6, beside: 1 }
/** A line that turns closer behind its start seems to hug its shape. */
const CLOSE = 15
/** Closer than this for so long, two lines can hardly be told apart. */
const beside = { away: 7, length: 40 }
/** The way of before is taken back if it is so much better. */
const BETTER = 0.1

const harmOf = (line: SvgConnectorLine) =>
  muddleOf(line) +
  worth.bend * line.line.list.length +
  worth.crossing * crossingsOf(line) +
  (partLengths(line)[0] < CLOSE ? worth.start : 0) +
  worth.beside * linesAlong(line).length

/** What lies within the borders of the shapes that a line joins, so far from these that no way meets it from outside. */
const insidesOf = ({ start, end }: SvgConnectorLine) =>
  [start, end].map(({ element }) => inflate(element!.area(), -leastClearance - 1))

const linesAlong = (line: SvgConnectorLine) =>
  line.canvas.lines.filter(
    (other) =>
      other !== line &&
      other.visible &&
      !areJoined(line, other) &&
      liesOn(
        line,
        other.drawnSegments().map((part) => inflate(areaOfPart(part), beside.away)),
        beside.length,
      ),
  )

/** From another side the same way would lead along a border. */
const sidesOf = ({ start, end }: SvgConnectorLine) => [start, end].map(sideOf).join()

/**
 * To be asked before nodes move. In the answer the parts of lines between two bends run again where they did, beside each
 * other, if that is better.
 */
export function watchWays(canvas: LineCanvas): () => void {
  const before = canvas.lines
    .filter((line) => joinsAtRightAngles(line) && line.line.list.length > 2)
    .map((line) => ({ line, way: wayOf(line), sides: sidesOf(line) }))
  return () => {
    const solids = solidAreas(canvas)
    const ways = before.flatMap(({ line, way, sides }) => {
      const kept = stretch(way, line)
      if (!joinsAtRightAngles(line) || sidesOf(line) !== sides || turnsOf(kept) !== turnsOf(way)) return []
      return { line, kept, now: line.storedText(), others: othersOf(line, solids) }
    })
    const sum = () => ways.reduce((sum, { line }) => sum + harmOf(line), 0)
    const harm = sum()
    for (const { line, kept } of ways) lead(line, kept)
    for (const { line, now, others } of ways) {
      keepApart(line, others, false)
      const [text, harm] = [
        line.storedText(),
        runsThrough(line, [...others, ...insidesOf(line)]) ? Infinity : harmOf(line),
      ]
      leadBack(line, now)
      if (harmOf(line) > harm + BETTER) leadBack(line, text)
    }
    if (sum() > harm - BETTER) for (const { line, now } of ways) leadBack(line, now)
  }
}

/** A way whose ends have moved, each by itself: what is between them goes along with both. */
function stretch(way: Point[], { start, end }: SvgConnectorLine): Point[] {
  const last = way.at(-1)!
  const goal = { x: end.x - start.x, y: end.y - start.y }
  const by = { x: (goal.x - last.x) / 2, y: (goal.y - last.y) / 2 }
  const moved = way.map(({ x, y }) => ({ x: Math.round(x + by.x), y: Math.round(y + by.y) }))
  const isLevel = (from: Point, to: Point) => Math.abs(from.y - to.y) < 0.5
  // The first part begins at the start, and the last one ends at the goal.
  Object.assign(moved[0], isLevel({ x: 0, y: 0 }, way[0]) ? { y: 0 } : { x: 0 })
  Object.assign(moved.at(-2)!, isLevel(way.at(-2)!, last) ? { y: goal.y } : { x: goal.x })
  return [...moved.slice(0, -1), goal]
}
