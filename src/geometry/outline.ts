import type { Point } from './angles'
import { PathDataBuilder } from './pathData'

type Edge = [from: Point, to: Point]

/** Straight pieces for each curve of an outline. */
const pieces = 32
/** A point this near to an outline lies on it. */
const touching = 1.5

/** Takes the drawing commands of an outline and keeps its edges. */
class EdgeCollector extends PathDataBuilder {
  readonly edges: Edge[] = []
  private start: Point = { x: 0, y: 0 }
  private at: Point = this.start

  override moveTo(x: number, y: number) {
    this.start = this.at = { x, y }
    return this
  }
  override lineTo(x: number, y: number) {
    const to = { x, y }
    this.edges.push([this.at, to])
    this.at = to
    return this
  }
  override horizontalLineTo(x: number) {
    return this.lineTo(x, this.at.y)
  }
  override verticalLineTo(y: number) {
    return this.lineTo(this.at.x, y)
  }
  override closePath() {
    return this.lineTo(this.start.x, this.start.y)
  }
  override curveTo(x1: number, y1: number, x2: number, y2: number, x: number, y: number) {
    const { at } = this
    return this.through((t) => {
      const s = 1 - t
      const [a, b, c, d] = [s ** 3, 3 * s * s * t, 3 * s * t * t, t ** 3]
      return [a * at.x + b * x1 + c * x2 + d * x, a * at.y + b * y1 + c * y2 + d * y]
    })
  }
  override qbCurveTo(x1: number, y1: number, x: number, y: number) {
    const { at } = this
    return this.curveTo(
      at.x + ((x1 - at.x) * 2) / 3,
      at.y + ((y1 - at.y) * 2) / 3,
      x + ((x1 - x) * 2) / 3,
      y + ((y1 - y) * 2) / 3,
      x,
      y,
    )
  }
  override arcTo(
    rx: number,
    ry: number,
    rotation: number,
    largeArc: number,
    sweep: number,
    dx: number,
    dy: number,
  ) {
    const { x, y } = this.at
    if (!rx || !ry || (!dx && !dy)) return this.lineTo(x + dx, y + dy)
    const turn = (rotation * Math.PI) / 180
    const [cos, sin] = [Math.cos(turn), Math.sin(turn)]
    // Seen with the ellipse as a unit circle, the chord's half decides how far its centre lies aside.
    const [u, v] = [(cos * dx + sin * dy) / (2 * rx), (cos * dy - sin * dx) / (2 * ry)]
    const half = Math.hypot(u, v)
    const size = Math.max(1, half)
    const aside = (Math.sqrt(size * size - half * half) / half) * (largeArc === sweep ? -1 : 1)
    const [cx, cy] = [u - aside * v, v + aside * u]
    const from = Math.atan2(-cy, -cx)
    let angle = Math.atan2(2 * v - cy, 2 * u - cx) - from
    if (sweep && angle < 0) angle += 2 * Math.PI
    if (!sweep && angle > 0) angle -= 2 * Math.PI
    return this.through((t) => {
      const [px, py] = [
        (cx + size * Math.cos(from + angle * t)) * rx,
        (cy + size * Math.sin(from + angle * t)) * ry,
      ]
      return [x + cos * px - sin * py, y + sin * px + cos * py]
    })
  }

  private through(pointAt: (t: number) => [x: number, y: number]) {
    for (let i = 1; i <= pieces; i++) this.lineTo(...pointAt(i / pieces))
    return this
  }
}

const lengthOf = ([a, b]: Edge) => Math.hypot(b.x - a.x, b.y - a.y)

/** Writes an outline that fills a box of this size. */
export type OutlineDrawing = (width: number, height: number, path: PathDataBuilder) => unknown

/** The edges that each outline had last: nodes of one shape are often of one size, and their lines ask again and again. */
const lastEdges = new WeakMap<OutlineDrawing, { width: number; height: number; edges: readonly Edge[] }>()

function edgesOf(draw: OutlineDrawing, width: number, height: number): readonly Edge[] {
  const last = lastEdges.get(draw)
  if (last?.width === width && last.height === height) return last.edges
  const collector = new EdgeCollector()
  draw(width, height, collector)
  // The long ones first: most lines end at them.
  const edges = collector.edges.sort((one, other) => lengthOf(other) - lengthOf(one))
  lastEdges.set(draw, { width, height, edges })
  return edges
}

/**
 * Where a line that reaches a point of the box's border, coming from another one, meets the outline in the box. From a
 * corner, and where the line would miss the outline, it goes on towards the middle of the box.
 */
export function meetOutline(
  draw: OutlineDrawing,
  { width, height }: { width: number; height: number },
  point: Point,
  from: Point,
): Point | undefined {
  const edges = edgesOf(draw, width, height)
  if (edges.some(([a, b]) => distanceTo(point, a, b) < touching)) return undefined
  const { x, y } = point
  const isCorner = Math.min(x, width - x) < touching && Math.min(y, height - y) < touching
  const met = isCorner ? undefined : firstMet(edges, point, from, point)
  return met ?? firstMet(edges, point, point, { x: width / 2, y: height / 2 })
}

/** Where a line that is led from outside to a point within the outline comes up to it; elsewhere it doesn't. */
export function reachOutline(
  draw: OutlineDrawing,
  size: { width: number; height: number },
  point: Point,
  from: Point,
): Point | undefined {
  if (!isInOutline(draw, size, point) || isInOutline(draw, size, from)) return undefined
  return firstMet(edgesOf(draw, size.width, size.height), point, point, from)
}

/** Where a ray from a point, in the direction from one point to another, first meets the edges. */
function firstMet(edges: readonly Edge[], point: Point, from: Point, to: Point): Point | undefined {
  const length = Math.hypot(to.x - from.x, to.y - from.y)
  if (!length) return undefined
  const [dx, dy] = [(to.x - from.x) / length, (to.y - from.y) / length]
  let nearest = Infinity
  for (const [a, b] of edges) {
    const [ex, ey] = [b.x - a.x, b.y - a.y]
    const cross = dx * ey - dy * ex
    if (!cross) continue
    const [px, py] = [a.x - point.x, a.y - point.y]
    const along = (px * ey - py * ex) / cross
    const share = (px * dy - py * dx) / cross
    if (along > 0 && share >= 0 && share <= 1) nearest = Math.min(nearest, along)
  }
  if (nearest === Infinity) return undefined
  return { x: point.x + dx * nearest, y: point.y + dy * nearest }
}

/** Whether a point of the box lies within the outline, where it is filled. */
export function isInOutline(
  draw: OutlineDrawing,
  { width, height }: { width: number; height: number },
  { x, y }: Point,
): boolean {
  const path = new EdgeCollector()
  draw(width, height, path)
  const { edges } = path
  let windings = 0
  const pass = (a: Point, b: Point) => {
    const isToTheRight = a.y > y !== b.y > y && x < a.x + ((b.x - a.x) * (y - a.y)) / (b.y - a.y)
    if (isToTheRight) windings += a.y > y ? 1 : -1
  }
  // What is left open is filled as if it were closed; a line inside the shape then counts for nothing.
  let start = edges[0]?.[0]
  edges.forEach(([a, b], i) => {
    pass(a, b)
    const next = edges[i + 1]?.[0]
    if (next === b) return
    pass(b, start)
    start = next
  })
  return windings !== 0
}

/**
 * Whether a point of the box lies at the edge of a filled outline: so far within it, or so far beyond. Lines inside the
 * shape don't count.
 */
export function isAtOutline(
  draw: OutlineDrawing,
  size: { width: number; height: number },
  point: Point,
  within: number,
  beyond: number,
): boolean {
  const middle = { x: size.width / 2, y: size.height / 2 }
  if (!isInOutline(draw, size, middle)) return false
  const isNear = (distance: number) =>
    edgesOf(draw, size.width, size.height).some(([a, b]) => distanceTo(point, a, b) < distance)
  if (!isInOutline(draw, size, point)) return isNear(beyond)
  const [dx, dy] = [point.x - middle.x, point.y - middle.y]
  const farther = 1 + (2 * within) / (Math.hypot(dx, dy) || 1)
  const outwards = { x: middle.x + dx * farther, y: middle.y + dy * farther }
  return isNear(within) && !isInOutline(draw, size, outwards)
}

function distanceTo({ x, y }: Point, a: Point, b: Point): number {
  const [ex, ey] = [b.x - a.x, b.y - a.y]
  const share = ((x - a.x) * ex + (y - a.y) * ey) / (ex * ex + ey * ey || 1)
  const t = Math.min(1, Math.max(0, share))
  return Math.hypot(a.x + ex * t - x, a.y + ey * t - y)
}
