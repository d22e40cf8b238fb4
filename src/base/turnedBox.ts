import { RotationMath } from './rotation'

interface Point {
  x: number
  y: number
}

interface Box extends Point {
  width: number
  height: number
}

/** A box that is shown turned around its middle. Seen from itself it stands upright. */
export interface TurnedBox extends Box {
  transform?: { rotate?: number }
}

export const centre = ({ x, y, width, height }: Box): Point => ({ x: x + width / 2, y: y + height / 2 })

/** Where a point is seen that is given as the box sees it. */
export function turned(box: TurnedBox, point: Point): Point {
  const angle = box.transform?.rotate
  return angle ? RotationMath.rotatePos(point, centre(box), angle) : point
}

/** A point as the box sees it. */
export function unturned(box: TurnedBox, point: Point): Point {
  const angle = box.transform?.rotate
  return angle ? RotationMath.rotatePos(point, centre(box), -angle) : point
}

/** A step along the sides of the box, in whole pixels: a step back is as long as the step there. */
export function turnedStep(box: TurnedBox, step: Point): Point {
  const { x, y } = RotationMath.rotatePos(step, { x: 0, y: 0 }, box.transform?.rotate ?? 0)
  return { x: whole(x), y: whole(y) }
}

/** Half a pixel is rounded away from zero. */
export const whole = (value: number) => Math.sign(value) * Math.round(Math.abs(value))

/** Turning leaves tiny fractions, over which a box at a border would seem to reach. */
export const withoutFractions = (value: number) => Math.round(value * 1000) / 1000

/**
 * The place of a box that gets another size or reaches further, given as it sees itself: the sides that it keeps stay
 * where they are seen, although it turns around another middle now.
 */
export function reshaped(before: TurnedBox, { x, y, width, height }: Box): Box {
  if (!before.transform?.rotate) return { x, y, width, height }
  const middle = turned(before, centre({ x, y, width, height }))
  return {
    x: withoutFractions(middle.x - width / 2),
    y: withoutFractions(middle.y - height / 2),
    width,
    height,
  }
}
