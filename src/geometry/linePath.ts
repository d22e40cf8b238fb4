// The drawn form of a line: a chain of straight or curved segments, a single stroke or a band with two edges.
import type { ArrowStyle, LineStyle } from '@/model'
import { getQbCurveLineControlPosition, type Point } from './angles'
import { arrowHead } from './arrowHeads'
import { PathDataBuilder } from './pathData'
import { getDirection, RelativeDirection, type LineEnds } from './sides'

/** Control points that are absent are placed automatically. */
export interface LineSegment extends LineEnds {
  controlPos1?: Point
  controlPos2?: Point
}

export interface LineHead {
  style?: ArrowStyle
  length: number
}

export interface LineFigure {
  segments: LineSegment[]
  style?: LineStyle
  lineWidth: number
  /** Width of a double line; none for a single one. */
  band?: number
  rounded?: boolean
  /** The segments stand at right angles: curves without control points of their own are drawn as one. */
  rightAngled?: boolean
  startHead?: LineHead
  endHead?: LineHead
  /** The side of the start element at which the line begins. */
  startSide?: RelativeDirection
}

export interface LineDrawing {
  body: PathDataBuilder
  /** The area of a band between two heads, where the body is only its two edges. */
  fill?: PathDataBuilder
  startHead?: PathDataBuilder
  endHead?: PathDataBuilder
}

const cornerRadius = 6

/** Points that a segment adds to the line's polygon: its control points and its end. */
const degreeOf = (figure: LineFigure) =>
  isOneCurve(figure) ? 3 : figure.style === 'CURVE' ? 3 : figure.style === 'QB_CURVE' ? 2 : 1

/** Whether the line is one smooth curve that cuts the corners between its segments. */
export const isOneCurve = ({ segments, style, rightAngled }: LineFigure) =>
  !!rightAngled &&
  (style === 'CURVE' || style === 'QB_CURVE') &&
  !segments.some(({ controlPos1, controlPos2 }) => controlPos1 || controlPos2)

const distance = (a: Point, b: Point) => Math.hypot(b.x - a.x, b.y - a.y)

function towards(from: Point, to: Point, length: number): Point {
  const part = length / (distance(from, to) || 1)
  return { x: from.x + (to.x - from.x) * part, y: from.y + (to.y - from.y) * part }
}

/** Whether a quadratic segment bulges clockwise, so that it leaves its element rather than crossing it. */
function bulgesClockwise(segment: LineSegment, startSide?: RelativeDirection): boolean {
  const [horizontal, vertical] = getDirection(segment)
  const right = horizontal === RelativeDirection.RIGHT
  const down = vertical === RelativeDirection.BOTTOM
  switch (startSide) {
    case RelativeDirection.TOP:
      return right !== down
    case RelativeDirection.RIGHT:
      return down || !right
    case RelativeDirection.BOTTOM:
      return !right
    default:
      return right === down
  }
}

/** The control points with which a segment is drawn: two of a cubic, one of a quadratic curve. */
export function lineControlPoints(figure: LineFigure, index: number): Point[] {
  const segment = figure.segments[index]
  const { xStart, yStart, xEnd, yEnd, controlPos1, controlPos2 } = segment
  if (figure.style !== 'CURVE' && figure.style !== 'QB_CURVE') return []
  if (figure.style === 'QB_CURVE') {
    // Neighbouring segments bulge to alternate sides.
    const clockwise = bulgesClockwise(figure.segments[0], figure.startSide) === (index % 2 === 0)
    return [controlPos1 ?? getQbCurveLineControlPosition(xStart, yStart, xEnd, yEnd, 20, clockwise)]
  }
  const [x, y] = [(xStart + xEnd) / 2, (yStart + yEnd) / 2]
  const angle = figure.band ? 60 : 45
  const clockwise = !bulgesClockwise(segment, figure.startSide)
  return [
    controlPos1 ?? getQbCurveLineControlPosition(xStart, yStart, x, y, angle, clockwise),
    controlPos2 ?? getQbCurveLineControlPosition(x, y, xEnd, yEnd, angle, !clockwise),
  ]
}

const between = (a: Point, b: Point, share: number): Point => ({
  x: a.x + (b.x - a.x) * share,
  y: a.y + (b.y - a.y) * share,
})

/** What is drawn for a segment: its start, control points and end. */
export function drawnSegment(figure: LineFigure, index: number): Point[] {
  const { xStart, yStart, xEnd, yEnd } = figure.segments[index]
  const [start, end] = [
    { x: xStart, y: yStart },
    { x: xEnd, y: yEnd },
  ]
  if (!isOneCurve(figure)) return [start, ...lineControlPoints(figure, index), end]
  // The curve runs from the middle of a segment around the corner to the middle of the next; each segment's part
  // of it goes from corner to corner.
  const isFirst = index === 0
  const isLast = index === figure.segments.length - 1
  const middle = between(start, end, 0.5)
  const before = isFirst ? start : cut(figure, index - 1)
  const after = isLast ? end : cut(figure, index)
  const [towardsStart, towardsEnd] = [isFirst ? start : middle, isLast ? end : middle]
  const [leave, arrive] = [between(start, towardsEnd, 0.5), between(end, towardsStart, 0.5)]
  return isFirst
    ? [before, between(before, arrive, 2 / 3), between(after, arrive, 2 / 3), after]
    : isLast
      ? [before, between(before, leave, 2 / 3), between(after, leave, 2 / 3), after]
      : [before, between(before, leave, 4 / 3), between(after, arrive, 4 / 3), after]
}

/** Where the curve passes the corner behind a segment. */
function cut({ segments }: LineFigure, index: number): Point {
  const [one, next] = [segments[index], segments[index + 1]]
  const corner = { x: one.xEnd, y: one.yEnd }
  const from = between({ x: one.xStart, y: one.yStart }, corner, index === 0 ? 0 : 0.5)
  const to = between(corner, { x: next.xEnd, y: next.yEnd }, index + 2 === segments.length ? 1 : 0.5)
  return between(between(from, to, 0.5), corner, 0.5)
}

const polygonOf = (figure: LineFigure): Point[] =>
  figure.segments.flatMap((_, i) => drawnSegment(figure, i).slice(i ? 1 : 0))

/** Runs through the polygon from its second point on. */
function run(path: PathDataBuilder, points: Point[], degree: number) {
  for (let i = degree; i < points.length; i += degree) {
    const [{ x, y }, c2, c1] = [points[i], points[i - 1], points[i - 2]]
    if (degree === 1) path.lineTo(x, y)
    else if (degree === 2) path.qbCurveTo(c2.x, c2.y, x, y)
    else path.curveTo(c1.x, c1.y, c2.x, c2.y, x, y)
  }
  return path
}

const start = (path: PathDataBuilder, { x, y }: Point) => path.moveTo(x, y)

/** Straight segments with rounded corners; short segments get smaller ones. */
function runRounded(path: PathDataBuilder, points: Point[]) {
  for (let i = 1; i < points.length - 1; i++) {
    const [before, corner, after] = points.slice(i - 1, i + 2)
    const turn = (corner.x - before.x) * (after.y - corner.y) - (corner.y - before.y) * (after.x - corner.x)
    const radius = Math.min(cornerRadius, distance(before, corner) / 2, distance(corner, after) / 2)
    if (Math.abs(turn) < 0.01) {
      path.lineTo(corner.x, corner.y)
      continue
    }
    const [from, to] = [towards(corner, before, radius), towards(corner, after, radius)]
    path.lineTo(from.x, from.y).qbCurveTo(corner.x, corner.y, to.x, to.y)
  }
  const end = points.at(-1)!
  path.lineTo(end.x, end.y)
}

/** The polygon moved sideways, to the left for positive distances; its corners are mitred. */
function offsetPolygon(points: Point[], aside: number, bevel: boolean): Point[] {
  const normals: Point[] = []
  for (let i = 1; i < points.length; i++) {
    const length = distance(points[i - 1], points[i])
    const [dx, dy] = [points[i].x - points[i - 1].x, points[i].y - points[i - 1].y]
    normals.push(length ? { x: dy / length, y: -dx / length } : (normals.at(-1) ?? { x: 0, y: -1 }))
  }
  return points.flatMap(({ x, y }, i) => {
    const before = normals[Math.max(i - 1, 0)]
    const after = normals[Math.min(i, normals.length - 1)]
    const moved = (normal: Point, by = aside) => ({ x: x + by * normal.x, y: y + by * normal.y })
    const spread = 1 + before.x * after.x + before.y * after.y
    // At a hairpin the mitre would run away.
    if (spread < 0.2) return bevel ? [moved(before), moved(after)] : moved(after)
    return moved({ x: before.x + after.x, y: before.y + after.y }, aside / spread)
  })
}

/** Draws a head whose tip lies at the first point of the polygon; returns where the line is to end. */
function drawHead(figure: LineFigure, head: LineHead, path: PathDataBuilder, [end, next]: Point[]): Point[] {
  const { lineWidth, band } = figure
  const tip = towards(end, next, Math.min(lineWidth, head.length))
  return arrowHead(path, head.style, { from: next, tip, length: head.length, lineWidth, band })
}

/** The path texts of a line: its body, and each head by itself since heads have colours of their own. */
export function drawLine(figure: LineFigure): LineDrawing {
  const drawing: LineDrawing = { body: new PathDataBuilder() }
  if (!figure.segments.length) return drawing
  const polygon = polygonOf(figure)
  let startCut: Point[] | undefined
  let endCut: Point[] | undefined
  if (figure.startHead) {
    drawing.startHead = new PathDataBuilder()
    startCut = drawHead(figure, figure.startHead, drawing.startHead, polygon)
  }
  if (figure.endHead) {
    drawing.endHead = new PathDataBuilder()
    endCut = drawHead(figure, figure.endHead, drawing.endHead, polygon.slice(-2).reverse())
  }
  if (figure.band) drawBand(figure, drawing, polygon, startCut, endCut)
  else drawStroke(figure, drawing.body, polygon, startCut, endCut)
  return drawing
}

function drawStroke(
  figure: LineFigure,
  body: PathDataBuilder,
  polygon: Point[],
  startCut?: Point[],
  endCut?: Point[],
) {
  if (startCut) polygon[0] = startCut[0]
  if (endCut) polygon[polygon.length - 1] = endCut[0]
  start(body, polygon[0])
  const degree = degreeOf(figure)
  if (degree === 1 && figure.rounded) runRounded(body, polygon)
  else run(body, polygon, degree)
}

function drawBand(
  figure: LineFigure,
  drawing: LineDrawing,
  polygon: Point[],
  startCut?: Point[],
  endCut?: Point[],
) {
  const { body } = drawing
  const degree = degreeOf(figure)
  const left = offsetPolygon(polygon, figure.band! / 2, degree === 1)
  const right = offsetPolygon(polygon, -figure.band! / 2, degree === 1)
  // The start head looks the other way, so its sides are exchanged.
  if (startCut) [, , right[0], left[0]] = startCut
  if (endCut) [, , left[left.length - 1], right[right.length - 1]] = endCut

  const around = (path: PathDataBuilder, there: Point[], back: Point[]) => {
    run(start(path, there[0]), there, degree).lineTo(back[0].x, back[0].y)
    return run(path, back, degree)
  }
  // Open where a head joins, closed where the line just ends.
  if (startCut && endCut) {
    run(start(body, left[0]), left, degree)
    run(start(body, right[0]), right, degree)
    drawing.fill = around(new PathDataBuilder(), left, right.toReversed())
  } else if (endCut) around(body, left.toReversed(), right)
  else around(body, left, right.toReversed())
  if (!startCut && !endCut) body.closePath()
}

/** The path of one segment by itself. */
export function lineSegmentPath(figure: LineFigure, index: number): string {
  const points = drawnSegment(figure, index)
  return run(start(new PathDataBuilder(), points[0]), points, degreeOf(figure)).build()
}
