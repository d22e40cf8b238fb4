import { AnchorPosition, type Area } from '@/geometry'
import { SplitStrategyType } from '@/model'
import { crosses } from '../routing/around'
import type { LineEnd } from '../LineEnd'
import { othersOf } from '../othersOf'
import type { SvgConnectorLine } from '../SvgConnectorLine'

const { TOP_MIDDLE, RIGHT_MIDDLE, BOTTOM_MIDDLE, LEFT_MIDDLE } = AnchorPosition
const allSides = [TOP_MIDDLE, RIGHT_MIDDLE, BOTTOM_MIDDLE, LEFT_MIDDLE]

/**
 * An end that is aimed at the inside of a shape goes to the side that faces the other end. Where a third shape is in the
 * way, the line goes to the sides that lead past it, if there are any.
 */
export function passOthers(line: SvgConnectorLine) {
  const { start, end } = line
  if (line.lineOptions.strategyType !== SplitStrategyType.BROKEN_STRAIT_LINE) return
  if ((!start.auto && !end.auto) || start.aim === end.aim) return
  const others = othersOf(line)
  if (!isBlocked(line, others)) return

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

/** Of ways with as few bends the shortest. */
const costOf = ({ line: { list } }: SvgConnectorLine) =>
  list.reduce(
    (sum, { xStart, yStart, xEnd, yEnd }) => sum + 1000 + Math.abs(xEnd - xStart) + Math.abs(yEnd - yStart),
    0,
  )
