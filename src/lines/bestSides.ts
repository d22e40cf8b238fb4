import { AnchorPosition, type Area } from '@/geometry'
import { SplitStrategyType } from '@/model'
import type { LineEnd } from './LineEnd'
import { othersOf } from './othersOf'
import { crosses } from './routing/around'
import type { SvgConnectorLine } from './SvgConnectorLine'

const { TOP_MIDDLE, RIGHT_MIDDLE, BOTTOM_MIDDLE, LEFT_MIDDLE } = AnchorPosition
const allSides = [TOP_MIDDLE, RIGHT_MIDDLE, BOTTOM_MIDDLE, LEFT_MIDDLE]

/** What makes a way worse, in pixels of its length. */
const costs = { part: 1000, oncoming: 1500, cramped: 3000 }

/** An arrow's head needs so much of its last part. */
const HEAD = 12

/**
 * An end without a dot of its own goes to the side that faces the other end. Where this leads through a third shape, onto
 * the head or the start of an arrow that goes the other way, or leaves no room for the line's own head, the line goes to
 * the sides that give it the best way, if there are any.
 */
export function takeBestSides(line: SvgConnectorLine) {
  const { start, end } = line
  if (line.lineOptions.strategyType !== SplitStrategyType.BROKEN_STRAIT_LINE) return
  if ((!start.auto && !end.auto) || start.aim === end.aim) return
  const others = othersOf(line)
  if (!isBlocked(line, others) && !harmOf(line)) return

  const take = (sides?: SvgConnectorLine['sides']) => {
    line.sides = sides
    for (const lineEnd of [start, end]) if (lineEnd.auto) lineEnd.tempConnector = undefined
    // The way between two left sides reaches as far as that between the right ones.
    line.line.list = []
    line.settle()
  }
  const sidesOf = ({ auto, aim }: LineEnd) => (auto && aim ? allSides : [TOP_MIDDLE])
  let best: { sides: SvgConnectorLine['sides']; cost: number } | undefined
  for (const from of sidesOf(start)) {
    for (const to of sidesOf(end)) {
      take([from, to])
      const cost = costOf(line)
      if ((!best || cost < best.cost) && !isBlocked(line, others)) best = { sides: [from, to], cost }
    }
  }
  take(best?.sides)
  line.paint()
}

function isBlocked({ line: { list }, start: { x, y } }: SvgConnectorLine, others: Area[]): boolean {
  const [{ xStart, yStart }] = list
  const way = list.map(({ xEnd, yEnd }) => ({ x: xEnd - xStart, y: yEnd - yStart }))
  return others.some(({ left, top, right, bottom }) =>
    crosses(way, { left: left - x, top: top - y, right: right - x, bottom: bottom - y }),
  )
}

const lengths = ({ line: { list } }: SvgConnectorLine) =>
  list.map(({ xStart, yStart, xEnd, yEnd }) => Math.abs(xEnd - xStart) + Math.abs(yEnd - yStart))

/** Of ways with as few bends the shortest. */
const costOf = (line: SvgConnectorLine) =>
  lengths(line).reduce((sum, length) => sum + costs.part + length, harmOf(line))

function harmOf(line: SvgConnectorLine): number {
  const ends = [line.start, line.end]
  // Messages lie as their timelines want it.
  if (ends.some(({ aim }) => aim?.box().isTimeline)) return 0
  const oncoming = ends.filter((end) => meetsOncoming(line, end)).length
  return oncoming * costs.oncoming + (isCramped(line) ? costs.cramped : 0)
}

/** Whether an arrow that goes the other way has its head or its start where the line ends. */
function meetsOncoming(line: SvgConnectorLine, { aim, side, tempConnector, connector }: LineEnd): boolean {
  const dot = tempConnector ?? connector
  const across = side === 'start' ? 'end' : 'start'
  return !!aim?.linesAt(across).some((other) => other !== line && other[across].connector === dot)
}

/** Whether a line between shapes that lie neither beside nor above one another has no room for its head. */
function isCramped(line: SvgConnectorLine): boolean {
  const [a, b] = [line.start.aim?.area(), line.end.aim?.area()]
  if (!a || !b || (a.left < b.right && b.left < a.right) || (a.top < b.bottom && b.top < a.bottom))
    return false
  const last = lengths(line).at(-1)!
  return line.line.list.length > 1 && last < HEAD
}
