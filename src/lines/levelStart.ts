import { passOthers } from './bestSides'
import { slide } from './betterDots'
import type { LineEnd } from './LineEnd'
import { joinsAtRightAngles, sideOf, SLIP } from './lineSides'
import { areTogether } from './othersOf'
import type { SvgConnectorLine } from './SvgConnectorLine'

// Between shapes that stand almost in line a line runs straight, beside their middles.

/** So close to the corner of a shape no line starts: it may be round. */
const CORNER = 8

/** Relations join the rows that they mean. */
export const meansRows = ({ start, end }: SvgConnectorLine) =>
  [start, end].some(({ element }) => !!element!.box().rowHeight)

/**
 * Moves the start along its side to where the line runs straight, if that is near; from the corner of a decision, the end.
 * Where that would reach a corner, the other one comes half way, if the line is `alone` on these sides. Answers the first
 * one.
 */
export function runLevel(line: SvgConnectorLine, alone = false): LineEnd | undefined {
  const { start, end } = line
  const boxes = [start, end].map(({ element }) => element!.box())
  if (!joinsAtRightAngles(line) || boxes.some(({ transform }) => transform?.rotate)) return undefined
  const [moved, other] = boxes[0].isDecision && !boxes[1].isDecision ? [end, start] : [start, end]
  for (const [at, size, along] of [
    ['x', 'width', 'y'],
    ['y', 'height', 'x'],
  ] as const) {
    const [from, to] = [moved, other].map(({ connector }) => connector!.pos)
    const isFacing = Math.abs(from[along] - to[along]) === 100 && from[along] % 100 === 0
    const aside = other[at] - moved[at]
    if (!isFacing || !aside || Math.abs(aside) > SLIP) continue
    const placeOf = ({ element, connector }: LineEnd, by: number) => {
      const length = element!.box()[size]
      const place = connector!.pos[at] + (100 * by) / length
      return Math.min(place, 100 - place) * length >= 100 * CORNER ? place : undefined
    }
    const whole = placeOf(moved, aside)
    const halves = [placeOf(moved, aside / 2), placeOf(other, -aside / 2)]
    if (whole !== undefined) slide(line, moved, whole)
    else if (
      halves.includes(undefined) ||
      other.element!.box().isDecision ||
      (!alone && isBesideOthers(line))
    )
      continue
    else for (const [i, end] of [moved, other].entries()) slide(line, end, halves[i]!)
    return moved
  }
  return undefined
}

/** Whether another line leaves from, or comes to, a side that a line has. */
const isBesideOthers = (line: SvgConnectorLine) =>
  [line.start, line.end].some((end) =>
    (['start', 'end'] as const).some((side) =>
      [...end.element!.linesAt(side)].some((other) => other !== line && sideOf(other[side]) === sideOf(end)),
    ),
  )

/** The same for a line that stays so: others make way for it. */
export function levelStart(line: SvgConnectorLine) {
  const { start } = line
  const arriving = start.element?.linesAt('end').filter((other) => areTogether(other.end, start)) ?? []
  const moved = runLevel(line)
  if (!moved) return
  passOthers(line)
  // One that ends on the dot of the start makes way for the line as if it ran straight from there.
  const { pos } = start.connector!
  if (moved === start) for (const other of arriving) slide(other, other.end, pos.x % 100 ? pos.x : pos.y)
}
