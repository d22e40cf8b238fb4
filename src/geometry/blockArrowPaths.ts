// Block arrows, crosses and bent bars inside a box; `size` sets the length of their heads and the width of their bars.
import type { Point } from './angles'
import { bigArrowPoints, convertBigLinePosOffsets, type BigArrowOptions } from './arrowPaths'
import { PathDataBuilder } from './pathData'

/** An arrow's outline without the edge where it starts. */
function arm(x1: number, y1: number, x2: number, y2: number, options: BigArrowOptions): Point[] {
  const { band, head } = bigArrowPoints(x1, y1, x2, y2, options)
  return [band[0], ...head, band[1]]
}

/** The same for a bar without a head. */
function bar(x1: number, y1: number, x2: number, y2: number, width: number): Point[] {
  const [startA, startB, endA, endB] = convertBigLinePosOffsets(x1, y1, x2, y2, width)
  return [startA, endA, endB, startB]
}

/** A block arrow along a line; ratio 0 draws the tail to a point, `notched` cuts into it. */
export function endBigArrowLine(
  x1: number,
  y1: number,
  x2: number,
  y2: number,
  size: number,
  ratio = 1,
  notched = false,
  plain = false,
  path = new PathDataBuilder(),
) {
  const points = arm(x1, y1, x2, y2, { length: size, width: size / 3, ratio, plain })
  if (notched) points.push({ x: x1 + (x2 - x1) * 0.1 * ratio, y: y1 + (y2 - y1) * 0.1 * ratio })
  return path.polyline(points).closePath()
}

/** A block arrow with a head at both ends. */
export function twoEndsBigArrowLine(
  x1: number,
  y1: number,
  x2: number,
  y2: number,
  size: number,
  path = new PathDataBuilder(),
) {
  const [x, y] = [(x1 + x2) / 2, (y1 + y2) / 2]
  const options = { length: size, width: size / 3, plain: true }
  return path.polyline([...arm(x, y, x2, y2, options), ...arm(x, y, x1, y1, options)]).closePath()
}

type BlockArrow = (
  x1: number,
  y1: number,
  x2: number,
  y2: number,
  size: number,
  path?: PathDataBuilder,
) => PathDataBuilder

/** A square box with an arrow to the right. */
export const callOutArrowLine: BlockArrow = (x1, y1, x2, y2, size, path = new PathDataBuilder()) => {
  const middle = (y1 + y2) / 2
  const right = x1 + size
  return path
    .polyline(arm(right, middle, x2, middle, { length: (2 * size) / 3, width: size / 3, plain: true }))
    .lineTo(right, y2)
    .lineTo(x1, y2)
    .lineTo(x1, y1)
    .lineTo(right, y1)
    .closePath()
}

/** A square box between two arrows. */
export const callOutTwoArrowLine: BlockArrow = (x1, y1, x2, y2, size, path = new PathDataBuilder()) => {
  const middle = (y1 + y2) / 2
  const left = (x1 + x2 - size) / 2
  const right = left + size
  const options = { length: (2 * size) / 3, width: size / 3, plain: true }
  const points = [
    ...arm(right, middle, x2, middle, options),
    { x: right, y: y2 },
    { x: left, y: y2 },
    ...arm(left, middle, x1, middle, options),
    { x: left, y: y1 },
    { x: right, y: y1 },
  ]
  return path.polyline(points).closePath()
}

/** Four arrows from the centre. */
export const quadArrowLine: BlockArrow = (x1, y1, x2, y2, size, path = new PathDataBuilder()) => {
  const [x, y, half] = [(x1 + x2) / 2, (y1 + y2) / 2, size / 12]
  const options = { length: size / 3, width: size / 6, plain: true }
  const points = [
    ...arm(x + half, y, x2, y, options),
    ...arm(x, y + half, x, y2, options),
    ...arm(x - half, y, x1, y, options),
    ...arm(x, y - half, x, y1, options),
  ]
  return path.polyline(points).closePath()
}

export const ten: BlockArrow = (x1, y1, x2, y2, size, path = new PathDataBuilder()) => {
  const [x, y, width] = [(x1 + x2) / 2, (y1 + y2) / 2, size / 6]
  const points = [
    ...bar(x + width / 2, y, x2, y, width),
    ...bar(x, y + width / 2, x, y2, width),
    ...bar(x - width / 2, y, x1, y, width),
    ...bar(x, y - width / 2, x, y1, width),
  ]
  return path.polyline(points).closePath()
}

export const t: BlockArrow = (x1, y1, x2, y2, size, path = new PathDataBuilder()) => {
  const width = size / 6
  const [x, y] = [(x1 + x2) / 2, y1 + width]
  const points = [
    ...bar(x + width / 2, y, x2, y, width),
    ...bar(x, y + width / 2, x, y2, width),
    ...bar(x - width / 2, y, x1, y, width),
  ]
  return path.polyline(points).closePath()
}

/** A pentagon that points to the right, or with the notch a chevron. */
export function noAngleArrowLine(
  x1: number,
  y1: number,
  x2: number,
  y2: number,
  size: number,
  notched = false,
  path = new PathDataBuilder(),
) {
  path
    .moveTo(x1, y1 + size)
    .lineTo(x2 - size, y2)
    .lineTo(x2, y1 + size / 2)
    .lineTo(x2 - size, y1)
    .lineTo(x1, y1)
  if (notched) path.lineTo(x1 + size, y1 + size / 2)
  return path.closePath()
}

/** An arrow to the right on top of a stem. */
export const bendArrowLine: BlockArrow = (x1, y1, x2, y2, size, path = new PathDataBuilder()) => {
  const width = size / 6
  const { head } = bigArrowPoints(x1, y1 + width, x2, y1 + width, { length: size / 3, width, plain: true })
  return path
    .polyline(head)
    .lineTo(x1 + width, y1 + 1.5 * width)
    .lineTo(x1 + width, y2)
    .lineTo(x1, y2)
    .lineTo(x1, y1 + width / 2)
    .closePath()
}

/** A corner whose two ends are cut at a slant. */
export const bendLine: BlockArrow = (x1, y1, x2, y2, size, path = new PathDataBuilder()) => {
  const width = size / 6
  return path
    .moveTo(x2, y1)
    .lineTo(x2 - width / 2, y1 + width)
    .lineTo(x1 + width, y1 + width)
    .lineTo(x1 + width, y2 - width / 2)
    .lineTo(x1, y2)
    .lineTo(x1, y1)
    .closePath()
}

/** A corner with an arrow to the right and one downwards. */
export const bendTwoArrowLine: BlockArrow = (x1, y1, x2, y2, size, path = new PathDataBuilder()) => {
  const width = size / 6
  const options = { length: size / 3, width, plain: true }
  const down = bigArrowPoints(x1 + width, y1 + width / 2, x1 + width, y2, options)
  const points = [
    ...bigArrowPoints(x1, y1 + width, x2, y1 + width, options).head,
    { x: x1 + 1.5 * width, y: y1 + 1.5 * width },
    ...down.head,
    down.band[1],
  ]
  return path.polyline(points).closePath()
}
