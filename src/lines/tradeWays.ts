import { AnchorPositionType } from '@/model'
import { crossingsOf } from './bestSides'
import {
  better,
  canTurn,
  chosenEnds,
  costOfTurns,
  harmOf,
  isMuddled,
  isPressed,
  leavesDots,
  meet,
  takeClearSides,
  takeClearWay,
} from './clearWay'
import { leadBack, muddleOf } from './harm'
import { apart } from './keepApart'
import type { LineEnd } from './LineEnd'
import { areTogether } from './othersOf'
import type { SvgConnectorLine } from './SvgConnectorLine'
import type { ConnectorSpecification } from './types'

// Lines make room for each other where that is clearer for all of them.

/** More than so many don't go aside for one. */
const MANY = 3

/** Two lines of a shape that cross each other change their places there, if that parts them. */
export function changePlaces(line: SvgConnectorLine) {
  if (!canTurn(line) || !crossingsOf(line)) return
  for (const one of [line.start, line.end])
    for (const side of ['start', 'end'] as const)
      for (const other of [...one.element!.linesAt(side)])
        if (other !== line && canTurn(other) && meet(line, other)) exchange(one, other[side])
}

function exchange(...ends: [LineEnd, LineEnd]) {
  if (areTogether(...ends)) return
  const lines = ends.map(({ line }) => line)
  const [texts, dots] = [lines.map((line) => line.storedText()), ends.map(({ connector }) => connector!)]
  const harm = () => lines.reduce((sum, line) => sum + muddleOf(line), 0)
  const before = harm()
  for (const [i, { line, side }] of ends.entries()) {
    const dot: ConnectorSpecification = [AnchorPositionType.CURSOR_CHOOSE, { ...dots[1 - i].pos }]
    line.updateConfig(side === 'start' ? { sourceConnector: dot } : { targetConnector: dot })
    line.paint()
  }
  for (const line of lines) takeClearWay(line)
  if (harm() > before - better.sides) for (const [i, line] of lines.entries()) leadBack(line, texts[i])
}

/** Whether a line starts right beside the place where another one ends, or the other way round. */
const isNextTo = ({ start, end }: SvgConnectorLine, other: SvgConnectorLine) =>
  [
    [start, other.end],
    [end, other.start],
  ].some(([a, b]) => Math.hypot(a.x - b.x, a.y - b.y) < apart)

/**
 * A line that others send a long way round takes the one that it would have without them, and they go aside for it, if
 * that is better for all of them together. A new one keeps its dots.
 */
export function tradeWays(line: SvgConnectorLine, { isNew = false, chosenOf = chosenEnds } = {}) {
  if (!canTurn(line) || !(isMuddled(line) || isPressed(line))) return
  const own = line.storedText()
  if (isNew) takeClearWay(line, true)
  else takeClearSides(line, chosenOf(line), true)
  const way = line.storedText()
  if (way === own) return
  const inWay = line.canvas.lines.filter(
    (other) => other !== line && canTurn(other) && (meet(line, other) || isNextTo(line, other)),
  )
  leadBack(line, own)
  if (!inWay.length || inWay.length > MANY) return

  const all = [line, ...inWay].map((one) => ({
    one,
    text: one.storedText(),
    hasLeft: leavesDots(one),
    chosen: chosenOf(one),
  }))
  const before = all.reduce((sum, { one }) => sum + harmOf(one), 0)
  leadBack(line, way)
  for (const { one, chosen } of all.slice(1)) {
    takeClearWay(one)
    if (meet(line, one) || isNextTo(line, one)) takeClearSides(one, chosen)
  }
  takeClearWay(line)
  const after = all.reduce(
    (sum, { one, hasLeft, chosen }) => sum + harmOf(one) + costOfTurns(one, hasLeft, chosen),
    0,
  )
  if (after > before - better.sides) for (const { one, text } of all) leadBack(one, text)
}
