// Outlines made of circles and ellipses, stick figures, triangles, regular polygons and the heart.
// A position is the upper left corner of the figure's square.
import { RotationMath } from '@/base/rotation'
import { angleToArc, type Point } from './angles'
import { PathDataBuilder } from './pathData'

export function circle(x: number, y: number, r: number, path = new PathDataBuilder()) {
  return elliptical(x, y, r, r, path)
}

export function elliptical(x: number, y: number, rx: number, ry: number, path = new PathDataBuilder()) {
  return path
    .moveTo(x, y + ry)
    .arcTo(rx, ry, 0, 1, 0, 2 * rx, 0)
    .arcTo(rx, ry, 0, 1, 0, -2 * rx, 0)
}

/** The upper half disc. */
export function halfCircle(x: number, y: number, r: number, path = new PathDataBuilder()) {
  return path
    .moveTo(x, y + r)
    .arcTo(r, r, 0, 1, 1, 2 * r, 0)
    .closePath()
}

/** The upper half of an ellipse 4 ry high. */
export function halfElliptical(x: number, y: number, rx: number, ry: number, path = new PathDataBuilder()) {
  return path
    .moveTo(x, y + 2 * ry)
    .arcTo(rx, 2 * ry, 0, 1, 1, 2 * rx, 0)
    .closePath()
}

/** The left half of an ellipse 4 rx wide. */
export function leftHalfElliptical(
  x: number,
  y: number,
  rx: number,
  ry: number,
  path = new PathDataBuilder(),
) {
  return path
    .moveTo(x + 2 * rx, y)
    .arcTo(2 * rx, ry, 0, 1, 0, 0, 2 * ry)
    .closePath()
}

/** The quarter disc below and to the right of (x, y), its radius 2r. */
export function halfHalfCircle(x: number, y: number, r: number, path = new PathDataBuilder()) {
  return path
    .moveTo(x, y)
    .lineTo(x + 2 * r, y)
    .arcTo(2 * r, 2 * r, 0, 0, 1, -2 * r, 2 * r)
    .closePath()
}

export function sector(x: number, y: number, r: number, path = new PathDataBuilder()) {
  return path
    .moveTo(x, y + r)
    .lineTo(x + (6.5 * r) / 4, y)
    .arcTo(2 * r, 2 * r, 0, 0, 1, 0, 2 * r)
    .closePath()
}

/** The dot inside `circle`(x, y, d). */
export function activityEnd(x: number, y: number, d: number, path = new PathDataBuilder()) {
  return circle(x + d / 2, y + d / 2, d / 2, path).closePath()
}

export function activityAbort(x: number, y: number, r: number, path = new PathDataBuilder()) {
  const inset = r - r * Math.cos(angleToArc(45))
  const [left, right] = [x + inset, x + 2 * r - inset]
  const [top, bottom] = [y + inset, y + 2 * r - inset]
  return circle(x, y, r, path).moveTo(left, top).lineTo(right, bottom).moveTo(right, top).lineTo(left, bottom)
}

export function entityObject(x: number, y: number, r: number, path = new PathDataBuilder()) {
  return path
    .moveTo(x + r, y + 2 * r)
    .arcTo(r, r, 0, 1, 1, 0, -2 * r)
    .arcTo(r, r, 0, 1, 1, 0, 2 * r)
    .lineTo(x, y + 2 * r)
    .lineTo(x + 2 * r, y + 2 * r)
    .closePath()
}

export function boundaryObject(x: number, y: number, n: number, path = new PathDataBuilder()) {
  const r = (3 * n) / 4
  return path
    .moveTo(x + n / 2, y + r)
    .arcTo(r, r, 0, 1, 1, 2 * r, 0)
    .arcTo(r, r, 0, 1, 1, -2 * r, 0)
    .lineTo(x, y + r)
    .lineTo(x, y + 2 * r)
    .lineTo(x, y)
    .lineTo(x, y + r)
    .closePath()
}

/** A circle with an open arrow head on its top point. */
export function controlObject(x: number, y: number, n: number, path = new PathDataBuilder()) {
  const head = n / 2
  const top = head * Math.sin(angleToArc(25))
  const r = n - top / 2
  return path
    .moveTo(x + r, y + top)
    .arcTo(r, r, 0, 1, 0, 0, 2 * r)
    .arcTo(r, r, 0, 1, 0, 0, -2 * r)
    .lineTo(x + n + head * Math.cos(angleToArc(25)), y)
    .lineTo(x + r, y + top)
    .lineTo(x + n + head * Math.cos(angleToArc(60)), y + top + head * Math.sin(angleToArc(60)))
    .closePath()
}

export function queue(x: number, y: number, r: number, path = new PathDataBuilder()) {
  return circle(x, y, r, path)
    .moveTo(x + r, y + 2 * r)
    .lineTo(x + 2 * r, y + 2 * r)
}

/** A head over round shoulders, 2w wide, down to `bottom`. Returns where the shoulders end. */
export function smallMan(
  x: number,
  y: number,
  w: number,
  bottom: number,
  path = new PathDataBuilder(),
): number {
  const n = w / 2
  const shoulder = y + 5 * n
  elliptical(x + n, y, n, 1.5 * n, path)
    .moveTo(x, shoulder)
    .arcTo(2 * n, 2 * n, 0, 1, 1, 4 * n, 0)
    .lineTo(x + 4 * n, bottom)
    .lineTo(x, bottom)
    .lineTo(x, shoulder)
  return shoulder
}

/** A stick figure, 2w wide, down to `bottom`. */
export function man(x: number, y: number, w: number, bottom: number, path = new PathDataBuilder()) {
  const neck = y + w
  const arms = neck + (bottom - y) / 8
  const hip = y + (2 * (bottom - y)) / 3
  return circle(x + w / 2, y, w / 2, path)
    .moveTo(x + w, neck)
    .lineTo(x + w, hip)
    .lineTo(x, bottom)
    .lineTo(x + w, hip)
    .lineTo(x + 2 * w, bottom)
    .lineTo(x + w, hip)
    .lineTo(x + w, arms)
    .lineTo(x, arms)
    .lineTo(x + 2 * w, arms)
    .lineTo(x + w, arms)
    .closePath()
}

/** Two small figures behind a larger one, 2n wide, down to `bottom`. */
export function groupMan(x: number, y: number, n: number, bottom: number, path = new PathDataBuilder()) {
  const height = bottom - y
  const [sideTop, sideBottom] = [y + height / 6, y + (4 * height) / 5]
  const innerEdge = (outerX: number, innerX: number) => {
    path
      .moveTo(innerX, shoulder - n / 8)
      .lineTo(innerX, sideBottom - n / 6)
      .lineTo(outerX, sideBottom - n / 6)
      .lineTo(outerX, shoulder)
  }
  const shoulder = smallMan(x, sideTop, n / 3, sideBottom, path)
  smallMan(x + n / 2, y, n / 2, bottom, path)
  innerEdge(x + 2 * n, x + 2 * n - n / 8)
  smallMan(x + (4 * n) / 3, sideTop, n / 3, sideBottom, path)
  innerEdge(x, x + n / 8)
  return path
}

/** A horizontal base at y from xa to xb, the apex over its middle. */
export function isoscelesTriangle(
  y: number,
  xa: number,
  xb: number,
  apexY: number,
  path = new PathDataBuilder(),
) {
  return path
    .moveTo(xa, y)
    .lineTo(xb, y)
    .lineTo((xa + xb) / 2, apexY)
    .closePath()
}

export function straitAngleTriangle(
  x: number,
  y: number,
  w: number,
  h: number,
  path = new PathDataBuilder(),
) {
  return path
    .moveTo(x, y)
    .lineTo(x + w, y + h)
    .lineTo(x, y + h)
    .closePath()
}

/** Moves points that lie around the origin into the middle of the square from (0, 0) to (2r, 2r). */
function convertPosArr(points: Point[], r: number): Point[] {
  const shift = (values: number[]) => {
    const min = Math.min(0, ...values)
    const extent = Math.max(0, ...values) - min
    return -min + Math.max(0, (2 * r - extent) / 2)
  }
  const dx = shift(points.map((p) => p.x))
  const dy = shift(points.map((p) => p.y))
  return points.map((p) => ({ x: p.x + dx, y: p.y + dy }))
}

/** The corners of a regular polygon, the first one at the top. */
function getMultiBorderPoints(cx: number, cy: number, r: number, corners: number): Point[] {
  const points = Array.from({ length: corners }, (_, i) => {
    const angle = (2 * Math.PI * i) / corners
    return { x: cx + r * Math.sin(angle), y: cy - r * Math.cos(angle) }
  })
  return convertPosArr(points, r)
}

export function squareMultiBorder(
  x: number,
  y: number,
  corners: number,
  r = 100,
  path = new PathDataBuilder(),
) {
  getMultiBorderPoints(x, y, r, corners).forEach((p, i) =>
    i ? path.lineTo(p.x, p.y) : path.moveTo(p.x, p.y),
  )
  return path.closePath()
}

/** With `place` the heart is moved into the square of side 40 × scale, else it stays around (cx, cy). */
export function heart(
  cx: number,
  cy: number,
  scale: number,
  angle = 0,
  place = true,
  path = new PathDataBuilder(),
) {
  const count = Math.max(40, Math.round(20 * scale))
  const points = Array.from({ length: count }, (_, i) => {
    const t = (2 * Math.PI * i) / count
    const x = cx + scale * 16 * Math.sin(t) ** 3
    const y = cy - scale * (13 * Math.cos(t) - 5 * Math.cos(2 * t) - 2 * Math.cos(3 * t) - Math.cos(4 * t))
    return RotationMath.rotatePosByArc(x, y, cx, cy, angle)
  })
  return path.polyline(place ? convertPosArr(points, 20 * scale) : points).closePath()
}
