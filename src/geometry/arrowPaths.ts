// Arrow heads, lines with their heads, and block arrows.
// Side A of a line is on the left when travelling from its start to its end, side B on the right.
import { angleToArc, type Point } from './angles'
import { PathDataBuilder } from './pathData'

/** Corners of a band: start side A, start side B, end side A, end side B. */
export type Band = [startA: Point, startB: Point, endA: Point, endB: Point]

/** The corners of a band along a line; the ratio widens or narrows its start. */
export function convertBigLinePosOffsets(
  x1: number,
  y1: number,
  x2: number,
  y2: number,
  width = 6,
  ratio = 1,
): Band {
  const direction = Math.atan2(y2 - y1, x2 - x1)
  const dx = (width / 2) * Math.sin(direction)
  const dy = (-width / 2) * Math.cos(direction)
  return [
    { x: x1 + dx * ratio, y: y1 + dy * ratio },
    { x: x1 - dx * ratio, y: y1 - dy * ratio },
    { x: x2 + dx, y: y2 + dy },
    { x: x2 - dx, y: y2 - dy },
  ]
}

/** Where the unbounded lines p1 p2 and q1 q2 meet; not finite when they are parallel. */
export function twoLineMixPos(p1: Point, p2: Point, q1: Point, q2: Point): Point {
  const cross = (origin: Point, a: Point, b: Point) =>
    (a.x - origin.x) * (b.y - origin.y) - (a.y - origin.y) * (b.x - origin.x)
  const t = cross(p1, q1, q2) / (cross(q2, p1, p2) - cross(q1, p1, p2))
  return { x: p1.x + t * (p2.x - p1.x), y: p1.y + t * (p2.y - p1.y) }
}

const behind = (tip: Point, length: number, angle: number): Point => ({
  x: tip.x - length * Math.cos(angle),
  y: tip.y - length * Math.sin(angle),
})

/** Wings of a head at the end of a line, on side A and side B, and the notch between them on the axis. */
function headPoints(x1: number, y1: number, tip: Point, length: number, inner: number, innerBottom: number) {
  const direction = Math.atan2(tip.y - y1, tip.x - x1)
  const [opening, back] = [angleToArc(inner), angleToArc(innerBottom)]
  const wingA = behind(tip, length, direction + opening)
  const wingB = behind(tip, length, direction - opening)
  const notch = behind(wingA, (-length * Math.sin(opening)) / Math.sin(back), direction + back)
  return { wingA, wingB, notch }
}

/** A thin head; returns where the line is to end: the notch, or the middle of a plain head's back. */
export function arrow(
  path: PathDataBuilder,
  x1: number,
  y1: number,
  x2: number,
  y2: number,
  length = 10,
  plain = false,
  inner = 30,
  innerBottom = 60,
): Point {
  const { wingA, wingB, notch } = headPoints(x1, y1, { x: x2, y: y2 }, length, inner, innerBottom)
  const base = plain ? { x: (wingA.x + wingB.x) / 2, y: (wingA.y + wingB.y) / 2 } : notch
  path.polyline([base, wingA, { x: x2, y: y2 }, wingB, base])
  return base
}

/** An open head of two strokes; returns the tip, where the line ends. */
export function singleLineArrow(
  path: PathDataBuilder,
  x1: number,
  y1: number,
  x2: number,
  y2: number,
  length = 10,
  inner = 30,
): Point {
  const tip = { x: x2, y: y2 }
  const { wingA, wingB } = headPoints(x1, y1, tip, length, inner, 60)
  path.polyline([tip, wingA, tip, wingB, tip])
  return tip
}

/** Only the stroke on side A. */
export function singleTopLineArrow(
  path: PathDataBuilder,
  x1: number,
  y1: number,
  x2: number,
  y2: number,
  length = 10,
  inner = 30,
): Point {
  const tip = { x: x2, y: y2 }
  path.polyline([tip, headPoints(x1, y1, tip, length, inner, 60).wingA, tip])
  return tip
}

/** Only the stroke on side B. */
export function singleBottomLineArrow(
  path: PathDataBuilder,
  x1: number,
  y1: number,
  x2: number,
  y2: number,
  length = 10,
  inner = 30,
): Point {
  return singleTopLineArrow(path, x1, y1, x2, y2, length, -inner)
}

export interface BigArrowOptions {
  length?: number
  width?: number
  ratio?: number
  plain?: boolean
  inner?: number
  innerBottom?: number
}

/**
 * The head of a band, from side A over the tip to side B, and the band cut where its sides meet the back of
 * the head.
 */
export function bigArrowPoints(
  x1: number,
  y1: number,
  x2: number,
  y2: number,
  { length = 10, width = 6, ratio = 1, plain = false, inner = 30, innerBottom = 60 }: BigArrowOptions = {},
): { band: Band; head: Point[] } {
  const tip = { x: x2, y: y2 }
  const { wingA, wingB, notch } = headPoints(x1, y1, tip, length, inner, innerBottom)
  const [startA, startB, endA, endB] = convertBigLinePosOffsets(x1, y1, x2, y2, width, ratio)
  const finite = (point: Point, otherwise: Point) =>
    Number.isFinite(point.x) && Number.isFinite(point.y) ? point : otherwise
  const joinA = finite(twoLineMixPos(startA, endA, wingA, plain ? wingB : notch), endA)
  const joinB = finite(twoLineMixPos(startB, endB, wingB, plain ? wingA : notch), endB)
  return { band: [startA, startB, joinA, joinB], head: [joinA, wingA, tip, wingB, joinB] }
}

/** Draws the head of a band and returns the band that is left. */
export function bigArrow(
  path: PathDataBuilder,
  x1: number,
  y1: number,
  x2: number,
  y2: number,
  options?: BigArrowOptions,
): Band {
  const { band, head } = bigArrowPoints(x1, y1, x2, y2, options)
  path.polyline(head)
  return band
}

/** A half circle of diameter 2r from (x, y), at right angles to the direction, bulging against it. */
export function halfCircleArrow(
  x: number,
  y: number,
  r: number,
  direction: number,
  path = new PathDataBuilder(),
) {
  const dx = 2 * r * Math.sin(direction)
  const dy = 2 * r * Math.cos(direction)
  return path.moveTo(x, y).arcTo(r, r, 0, 1, 0, -dx, dy).arcTo(r, r, 0, 1, 1, dx, -dy)
}
