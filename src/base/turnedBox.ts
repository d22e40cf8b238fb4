import { RotationMath } from './rotation'

interface Point {
  x: number
  y: number
}

interface Box extends Point {
  width: number
  height: number
}

interface Area {
  left: number
  top: number
  right: number
  bottom: number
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

/** Left-top, left-bottom, right-top, right-bottom, after rotation. */
export function corners(box: TurnedBox): [Point, Point, Point, Point] {
  const { x, y, width, height } = box
  return [
    turned(box, { x, y }),
    turned(box, { x, y: y + height }),
    turned(box, { x: x + width, y }),
    turned(box, { x: x + width, y: y + height }),
  ]
}

/** What is seen of it: the box around its corners as they are turned. */
export function boundingBox(box: TurnedBox): Area {
  const { x, y, width, height } = box
  if (!box.transform?.rotate) return { left: x, top: y, right: x + width, bottom: y + height }
  return boxAround(corners(box))
}

/** What is seen of it, as place and size. */
export function seenBox(box: TurnedBox): Box {
  const { left, top, right, bottom } = boundingBox(box)
  return { x: left, y: top, width: right - left, height: bottom - top }
}

/** The upright box around points. */
export function boxAround(points: Point[]): Area {
  const xs = points.map(({ x }) => withoutFractions(x))
  const ys = points.map(({ y }) => withoutFractions(y))
  return { left: Math.min(...xs), top: Math.min(...ys), right: Math.max(...xs), bottom: Math.max(...ys) }
}

/** A step along the sides of the box, in whole pixels: a step back is as long as the step there. */
export function turnedStep(box: TurnedBox, step: Point): Point {
  const { x, y } = RotationMath.rotatePos(step, { x: 0, y: 0 }, box.transform?.rotate ?? 0)
  return { x: whole(x), y: whole(y) }
}

/** Half a pixel is rounded away from zero. */
export const whole = (value: number) => Math.sign(value) * Math.round(Math.abs(value))

/** Turning leaves tiny fractions, over which a box at a border would seem to reach. */
const withoutFractions = (value: number, parts = 1000) => Math.round(value * parts) / parts
/** So fine that half of a size is no half of it: there and back again a place would be another one. */
const FINE = 1e6

/**
 * The place of a box that gets another size or reaches further, given as it sees itself: the sides that it keeps stay
 * where they are seen, although it turns around another middle now.
 */
export function reshaped(before: TurnedBox, { x, y, width, height }: Box): Box {
  if (!before.transform?.rotate) return { x, y, width, height }
  const middle = turned(before, centre({ x, y, width, height }))
  return {
    x: withoutFractions(middle.x - width / 2, FINE),
    y: withoutFractions(middle.y - height / 2, FINE),
    width,
    height,
  }
}

/** The place of a box that gets another size: what is seen of it keeps its upper left corner. */
export function resized(box: TurnedBox, { width, height }: Box): Box {
  const [from, to] = [seenBox(box), seenBox({ ...box, width, height })]
  return { x: box.x + from.x - to.x, y: box.y + from.y - to.y, width, height }
}
