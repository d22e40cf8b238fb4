import { AnchorPositionPercent } from '@/geometry'
import { AnchorPositionType } from '@/model'
import { crossingsOf, meetingsOf, runsThrough } from './bestSides'
import { leadBack, muddleOf } from './harm'
import { keepApart } from './keepApart'
import type { LineEnd } from './LineEnd'
import { facesOther, isStraight, joinsAtRightAngles, sideOf, sidesTowards, turnsItsBack } from './lineSides'
import { areTogether, othersOf } from './othersOf'
import type { SvgConnectorLine } from './SvgConnectorLine'
import type { ConnectorSpecification } from './types'

// Dots from which a line takes a better way, also beside the middles of sides.

/** Where an end may share its side with that of another line: so far along it, in percent. */
export const places = [25, 75]

/** Arrows come to the corners of a decision, and beside a table each place belongs to a row. */
export function mayShareSide({ element, side }: LineEnd) {
  const { isDecision, rowHeight, isTimeline } = element!.box()
  return (!isDecision || side === 'start') && !rowHeight && !isTimeline && !element!.isBar
}

/** Moves an end along its side, to a place in percent of it. */
export function slide(line: SvgConnectorLine, { side, connector }: LineEnd, place: number) {
  const { pos } = connector!
  const at = pos.x % 100 === 0 ? 'y' : 'x'
  const dot: ConnectorSpecification = [AnchorPositionType.CURSOR_CHOOSE, { ...pos, [at]: place }]
  line.updateConfig(side === 'start' ? { sourceConnector: dot } : { targetConnector: dot })
  line.paint()
}

/** So much better a later one of several ways has to be: the first ones are the plainest. */
const BETTER = 0.1

/** Takes that of several ways which does least harm, if it does less than the line's own. */
function takeLeast(line: SvgConnectorLine, ways: (() => void)[], isMeant = () => true) {
  const before = line.storedText()
  const others = othersOf(line)
  let [least, best] = [muddleOf(line), before]
  for (const take of ways) {
    take()
    if (!runsThrough(line, others)) {
      keepApart(line, others)
      const now = muddleOf(line)
      if (now < least - (best === before ? 0 : BETTER) && isMeant()) [least, best] = [now, line.storedText()]
    }
    leadBack(line, before)
  }
  if (best !== before) leadBack(line, best)
}

/** Whether a line was led to the far side of one of its nodes, or around them, because others were in its way. */
export function isRoundabout(line: SvgConnectorLine) {
  const ends = [line.start, line.end]
  if (line.isLed && ends.some(turnsItsBack)) return true
  // From sides that face each other it need not go farther than its nodes reach.
  const [a, b] = ends.map(({ element }) => element!.area())
  const { left, top, right, bottom } = line.canvasBounds()
  const isBeyond =
    left < Math.min(a.left, b.left) ||
    top < Math.min(a.top, b.top) ||
    right > Math.max(a.right, b.right) ||
    bottom > Math.max(a.bottom, b.bottom)
  return isBeyond && ends.every(facesOther)
}

/** Where an end can lie on the sides towards the other one. */
const dotsTowards = (end: LineEnd) =>
  sidesTowards(end).flatMap((side) => {
    const { left: x, top: y } = AnchorPositionPercent[side]
    return (mayShareSide(end) ? [50, ...places] : [50]).map((place): ConnectorSpecification => [
      AnchorPositionType.CURSOR_CHOOSE,
      x === 50 ? { x: place, y } : { x, y: place },
    ])
  })

/**
 * A line that takes a roundabout way, or one around to the far side of a node just below the corner that it leaves, goes
 * from side to side if there is room beside others. A new one leaves only the dots that were free to choose.
 */
export function shorten(line: SvgConnectorLine, free?: LineEnd[]) {
  if (!joinsAtRightAngles(line)) return
  const { start, end } = line
  const [{ length }, crossings] = [line.line.list, crossingsOf(line)]
  const isPast = length === 3 && sideOf(start) === sideOf(end)
  const isAround = isRoundabout(line) || !!free?.some(turnsItsBack)
  if (!isPast && !isAround) return
  const isFree = (end: LineEnd) => !free || free.includes(end)
  // The branches of a decision keep their corners.
  const mayLeave = isAround && (free || !start.element!.box().isDecision)
  const starts = mayLeave && isFree(start) ? dotsTowards(start) : [undefined]
  const ends = isFree(end) ? dotsTowards(end) : [undefined]
  const ways = starts.flatMap((sourceConnector) =>
    ends.map((targetConnector) => () => {
      line.updateConfig({
        ...(sourceConnector && { sourceConnector }),
        ...(targetConnector && { targetConnector }),
      })
      line.paint()
    }),
  )
  takeLeast(line, ways, () => line.line.list.length < length && crossingsOf(line) <= crossings)
}

/**
 * Leads a line back to the dots that it has left, if that is better now. With the one that it starts on another side of
 * its end may be.
 */
export function takeBack(line: SvgConnectorLine, dots: LineEnd['connector'][]) {
  const [hasStart, hasEnd] = [line.start, line.end].map(
    ({ connector }, i) => !connector || !dots[i] || areTogether(connector.pos, dots[i].pos),
  )
  if (hasStart && hasEnd) return
  const [sourceConnector, last] = dots.map(
    (dot): ConnectorSpecification | undefined => dot && [AnchorPositionType.CURSOR_CHOOSE, { ...dot.pos }],
  )
  takeLeast(
    line,
    [last, ...(hasStart ? [] : dotsTowards(line.end))].map((targetConnector) => () => {
      line.updateConfig({ sourceConnector, targetConnector })
      line.paint()
    }),
  )
}

/** A line that lies on another one even so ends beside the middle of a side, if it gets off that by it. */
export function leaveCovered(line: SvgConnectorLine) {
  if (!joinsAtRightAngles(line) || isStraight(line) || !meetingsOf(line).covered) return
  const ends = [line.start, line.end].filter(mayShareSide)
  takeLeast(
    line,
    ends.flatMap((end) => places.map((place) => () => slide(line, end, place))),
  )
}
