import type { Point } from './angles'

/** A side of a box, or equality on one axis. */
export enum RelativeDirection {
  LEFT = 'LEFT',
  RIGHT = 'RIGHT',
  TOP = 'TOP',
  BOTTOM = 'BOTTOM',
  EQUALS_X = 'EQUALS_X',
  EQUALS_Y = 'EQUALS_Y',
}

const { LEFT, RIGHT, TOP, BOTTOM } = RelativeDirection

export interface Area {
  left: number
  top: number
  right: number
  bottom: number
}

export interface LineEnds {
  xStart: number
  yStart: number
  xEnd: number
  yEnd: number
}

/** Where the end lies from the start: [horizontal, vertical]. Equal rounded coordinates give RIGHT and BOTTOM. */
export function getDirection({
  xStart,
  yStart,
  xEnd,
  yEnd,
}: LineEnds): [RelativeDirection, RelativeDirection] {
  return [
    Math.round(xEnd) >= Math.round(xStart) ? RIGHT : LEFT,
    Math.round(yEnd) >= Math.round(yStart) ? BOTTOM : TOP,
  ]
}

/** The opposite side; none for the equalities. */
export function getDirect(side?: RelativeDirection): RelativeDirection | undefined {
  switch (side) {
    case LEFT:
      return RIGHT
    case RIGHT:
      return LEFT
    case TOP:
      return BOTTOM
    case BOTTOM:
      return TOP
  }
}

/**
 * The side of the area nearest to the point. On a corner a preferred side that does not meet there gives its
 * opposite, so that a line leaves the corner on the side facing its other end.
 */
export function relativeDirectionPos(
  area: Area,
  { x, y }: Point,
  preferred?: RelativeDirection,
): RelativeDirection {
  const left = Math.round(Math.abs(x - area.left))
  const right = Math.round(Math.abs(x - area.right))
  const top = Math.round(Math.abs(y - area.top))
  const bottom = Math.round(Math.abs(y - area.bottom))

  const nearest = Math.min(left, right, top, bottom)
  let side = nearest === left ? LEFT : nearest === right ? RIGHT : nearest === top ? TOP : BOTTOM
  const corner = (atCorner: boolean, ...away: RelativeDirection[]) => {
    if (atCorner && preferred && away.includes(preferred)) side = getDirect(preferred)!
  }
  corner(!left && !top, BOTTOM, RIGHT)
  corner(!left && !bottom, TOP, RIGHT)
  corner(!right && !top, BOTTOM, LEFT)
  corner(!right && !bottom, TOP, LEFT)
  return side
}

/** From where to where, in shares of its length, a segment runs inside an area; none when it passes by. */
export function shareInside(
  from: Point,
  to: Point,
  { left, top, right, bottom }: Area,
): [enters: number, leaves: number] | undefined {
  let [enters, leaves] = [0, 1]
  for (const [start, end, low, high] of [
    [from.x, to.x, left, right],
    [from.y, to.y, top, bottom],
  ]) {
    const step = end - start
    if (!step && (start <= low || start >= high)) return undefined
    if (!step) continue
    const [one, other] = [(low - start) / step, (high - start) / step]
    enters = Math.max(enters, Math.min(one, other))
    leaves = Math.min(leaves, Math.max(one, other))
  }
  return enters < leaves ? [enters, leaves] : undefined
}
