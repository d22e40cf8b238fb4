import { AnchorPosition, type Area, getDirect, relativeDirectionPos } from '@/geometry'
import { SplitStrategyType } from '@/model'
import type { ConnectableElement } from './ConnectableElement'
import type { LineEnd } from './LineEnd'
import { overlap } from './othersOf'
import type { SvgConnectorLine } from './SvgConnectorLine'

const { TOP_MIDDLE, RIGHT_MIDDLE, BOTTOM_MIDDLE, LEFT_MIDDLE } = AnchorPosition

// On which sides a line's nodes lie from each other, and what its way makes of that.

export const joinsAtRightAngles = ({ lineOptions, start, end, visible }: SvgConnectorLine) =>
  lineOptions.strategyType === SplitStrategyType.BROKEN_STRAIT_LINE &&
  visible &&
  !!start.element &&
  !!end.element

export const isStraight = ({ line: { list } }: SvgConnectorLine) => list.length < 2

export const sideOf = (end: LineEnd) => relativeDirectionPos(end.element!.area(), end)

/** Whether a line that leaves one node on this side goes towards the other, so that it needs no way around. */
export function faces(from: ConnectableElement, position: string, to: ConnectableElement): boolean {
  const [a, b] = [from.area(), to.area()]
  if (position.startsWith('TOP')) return b.bottom <= a.top
  if (position.startsWith('BOTTOM')) return a.bottom <= b.top
  return position.startsWith('LEFT') ? b.right <= a.left : a.right <= b.left
}

/**
 * Whether a line has more bends than a way around one corner, as it does once one of its nodes has changed sides, and an
 * end that doesn't lie towards the other node.
 */
export function winds(line: SvgConnectorLine): boolean {
  if (!joinsAtRightAngles(line) || line.line.list.length <= 3) return false
  const [a, b] = [line.start.element!, line.end.element!]
  if ([a, b].some((element) => element.box().isTimeline) || overlap(a.area(), b.area())) return false
  return [line.start, line.end].some((end) => !facesOther(end))
}

/** Whether an end lies on the side of its node from which the other one can be seen. */
export const facesOther = (end: LineEnd) => faces(end.element!, sideOf(end), end.other.element!)

/** Whether it lies on the side opposite to that. */
export const turnsItsBack = (end: LineEnd) => faces(end.element!, getDirect(sideOf(end))!, end.other.element!)

/** Whether a line goes from a side to the same one, past both its nodes: so it was pulled. */
export const goesPast = ({ start, end }: SvgConnectorLine) =>
  sideOf(start) === sideOf(end) && !facesOther(start)

/** The sides of an end's node that the other one lies on. */
export const sidesTowards = ({ element, other }: LineEnd) =>
  [TOP_MIDDLE, RIGHT_MIDDLE, BOTTOM_MIDDLE, LEFT_MIDDLE].filter((side) =>
    faces(element!, side, other.element!),
  )

/** The sides between which a line runs straight, where the middles of its nodes stand level or above each other, or almost. */
export function straightSides(
  { start, end }: SvgConnectorLine,
  slack = 1,
): [AnchorPosition, AnchorPosition] | undefined {
  const [a, b] = [start.element!.area(), end.element!.area()]
  if (Math.abs(a.left + a.right - b.left - b.right) < 2 * slack) {
    if (a.bottom < b.top) return [BOTTOM_MIDDLE, TOP_MIDDLE]
    if (b.bottom < a.top) return [TOP_MIDDLE, BOTTOM_MIDDLE]
  } else if (Math.abs(a.top + a.bottom - b.top - b.bottom) < 2 * slack) {
    if (a.right < b.left) return [RIGHT_MIDDLE, LEFT_MIDDLE]
    if (b.right < a.left) return [LEFT_MIDDLE, RIGHT_MIDDLE]
  }
  return undefined
}

/** Whether a line runs between two sides of its nodes, either way. */
export const runsFacing = (line: SvgConnectorLine, sides: string[]) =>
  [line.start, line.end].every((end) => sides.some((side) => side.startsWith(sideOf(end)))) &&
  sideOf(line.start) !== sideOf(line.end)

/** The area from the middle of one to the middle of the other. */
export function areaBetween(a: Area, b: Area): Area {
  const [x, y] = [
    [a.left + a.right, b.left + b.right],
    [a.top + a.bottom, b.top + b.bottom],
  ].map((sums) => sums.map((sum) => sum / 2))
  return { left: Math.min(...x), right: Math.max(...x), top: Math.min(...y), bottom: Math.max(...y) }
}

/** A hand that puts a step beside another one means it to stand in line with that, but for so much. */
export const SLIP = 25

/** Whether a line runs straight between its nodes, or would if they stood where they were meant to. */
export function isDirect(line: SvgConnectorLine) {
  const sides = line.line.list.length <= 3 && straightSides(line, SLIP)
  return isStraight(line) || (!!sides && runsFacing(line, sides))
}
