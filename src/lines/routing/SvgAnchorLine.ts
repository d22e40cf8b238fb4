import {
  type Area,
  drawnSegment,
  isOneCurve,
  lineControlPoints,
  type LineEnds,
  type LineFigure,
  type Point,
  type RelativeDirection,
  relativeDirectionPos,
  isPlace,
} from '@/geometry'
import { type ArrowOptions, type LineOptions, LineWeightStyle, SplitStrategyType } from '@/model'
import { generateUuid } from '@/base/ids'
import type { StoredRoute, SvgAnchorLinePart } from '../types'
import { type PartPosition, partsThrough, splitLine } from './split'
import type { RouteBox } from './turned'

/** Every part lies at least this far inside the line's frame. */
const margin = 10
const headLength = 12
/** Stored control points this near to the automatic ones are such. */
const automaticTolerance = 4

interface RouteBoxes {
  start?: RouteBox
  end?: RouteBox
}

/**
 * The way of one line: a chain of parts in a frame of their own, in which the line's start point lies at
 * `offsets`. A line whose two ends move alike keeps its parts, and so the ones that the user moved.
 */
export class SvgAnchorLine {
  name?: string
  strategyType?: SplitStrategyType
  offsets: Point = { x: margin, y: margin }
  list: SvgAnchorLinePart[] = []
  /** The side of the start element at which the line begins; curves bulge away from it. */
  relativeToStart?: RelativeDirection
  /** From the start to the end: as the parts stand, and as they were when the line was last split. */
  private reach: Point = { x: NaN, y: NaN }
  private splitReach: Point = this.reach

  /** Those of its parts: a way that it takes again is the same as before. */
  private readonly ids: string[] = []

  constructor(readonly id: string) {}

  /** Brings the parts in step with the line's ends; answers whether they changed. */
  update(line: LineEnds, boxes: RouteBoxes, strategy?: SplitStrategyType): boolean {
    const reach = { x: line.xEnd - line.xStart, y: line.yEnd - line.yStart }
    this.relativeToStart =
      boxes.start && relativeDirectionPos(boxes.start, { x: line.xStart, y: line.yStart })
    if (strategy !== this.strategyType) {
      this.strategyType = strategy
      this.list = []
    }
    if (this.list.length && near(reach, this.splitReach)) {
      const [dx, dy] = [reach.x - this.reach.x, reach.y - this.reach.y]
      this.reach = reach
      if (!dx && !dy) return false
      this.nudgeEnd(dx, dy)
      return true
    }
    this.take(splitLine(strategy, line, boxes.start, boxes.end))
    this.reach = this.splitReach = reach
    return true
  }

  /** Leads it through points, seen from its start, until one of its ends moves. */
  lead(points: Point[]) {
    this.take(partsThrough(points, false))
  }

  /** Moves one end and leaves all joints where they are. */
  stretch(line: LineEnds, end: 'start' | 'end') {
    const reach = { x: line.xEnd - line.xStart, y: line.yEnd - line.yStart }
    const [dx, dy] = [reach.x - this.reach.x, reach.y - this.reach.y]
    const [first, last] = [this.list[0], this.list.at(-1)!]
    if (end === 'start') {
      // Seen from the new start everything else has moved.
      for (const part of this.list) shiftPart(part, dx, dy)
      first.xStart = this.offsets.x
      first.yStart = this.offsets.y
    } else {
      last.xEnd += dx
      last.yEnd += dy
    }
    this.reach = reach
  }

  /** Only the segments of a right-angled line between two others can be moved, across their direction. */
  canMove(index: number): 'x' | 'y' | undefined {
    const part = this.list[index]
    if (this.strategyType !== SplitStrategyType.BROKEN_STRAIT_LINE || !part) return undefined
    if (index === 0 || index === this.list.length - 1) return undefined
    if (equal(part.yStart, part.yEnd)) return 'y'
    return equal(part.xStart, part.xEnd) ? 'x' : undefined
  }

  /** Moves a segment to a point of the frame; its neighbours follow. */
  moveSegment(index: number, { x, y }: Point) {
    const [before, part, after] = this.list.slice(index - 1, index + 2)
    const direction = this.canMove(index)
    if (direction === 'y') before.yEnd = part.yStart = part.yEnd = after.yStart = y
    else if (direction === 'x') before.xEnd = part.xStart = part.xEnd = after.xStart = x
    for (const moved of direction ? [before, part, after] : []) moved.autoPath = false
  }

  /** Moves the joint behind a part to a point of the frame; it stays there when the line is split anew. */
  moveJoint(index: number, { x, y }: Point) {
    const [part, next] = [this.list[index], this.list[index + 1]]
    part.xEnd = next.xStart = x
    part.yEnd = next.yStart = y
    part.fixedEnd = next.fixedStart = true
    part.autoPath = next.autoPath = false
  }

  /** Moves a control point of a curve to a point of the frame; both stay where they are from now on. */
  moveControl(index: number, control: number, point: Point, options: LineOptions) {
    const points = this.controlPoints(index, options)
    points[control] = point
    const part = this.list[index]
    part.controlPos1 = points[0]
    part.controlPos2 = points[1]
    part.autoPath = false
  }

  /** Control points are placed automatically again. */
  freeCurves() {
    for (const part of this.list) part.controlPos1 = part.controlPos2 = undefined
  }

  /**
   * Curves of a line that was read bulge as they did. Earlier versions stored automatic control points, too: those that
   * lie where they would be placed are free.
   */
  settleCurves(options: LineOptions, start: Point, startBox?: Area) {
    this.relativeToStart = startBox && relativeDirectionPos(startBox, start)
    const { list } = this
    const stored = list.map(({ controlPos1, controlPos2 }) => [controlPos1, controlPos2])
    if (!stored.flat().some(Boolean)) return
    this.freeCurves()
    const isAutomatic = list.every((_, i) =>
      this.controlPoints(i, options).every(({ x, y }, control) => {
        const point = stored[i][control]
        return !point || Math.hypot(point.x - x, point.y - y) < automaticTolerance
      }),
    )
    if (isAutomatic) return
    list.forEach((part, i) => ([part.controlPos1, part.controlPos2] = stored[i]))
  }

  /** Fits the frame to the parts as they stand. */
  reframe() {
    const { x, y } = this.offsets
    const parts = this.list.map((part) => shiftPart({ ...part }, -x, -y))
    const offsets = frameOffsets(parts)
    for (const part of this.list) shiftPart(part, offsets.x - x, offsets.y - y)
    this.offsets = offsets
  }

  /** The control points by which a part is bent: those the user placed, else automatic ones. */
  controlPoints(index: number, options: LineOptions): Point[] {
    return lineControlPoints(this.figure(options), index)
  }

  /** Whether the line is one curve, which is bent by moving its parts. */
  isOneCurve(options: LineOptions): boolean {
    return isOneCurve(this.figure(options))
  }

  /** The start, control points and end with which a part is drawn. */
  drawnPoints(index: number, options: LineOptions): Point[] {
    return drawnSegment(this.figure(options), index)
  }

  /** The point at a share of a part's length, of a curve at that parameter. */
  pointOn(index: number, share: number, options: LineOptions): Point {
    let points = this.drawnPoints(index, options)
    while (points.length > 1) {
      points = points.slice(1).map((to, i) => ({
        x: points[i].x + (to.x - points[i].x) * share,
        y: points[i].y + (to.y - points[i].y) * share,
      }))
    }
    return points[0]
  }

  /** The box that the drawn line covers, in the frame. */
  area(options: LineOptions): Area {
    const { lineWidth = 1, startArrow, endArrow, innerLineWidth = 6 } = options
    const bold = options.lineWeightStyle === LineWeightStyle.BOLD_LINE
    const strokes = bold ? lineWidth || (innerLineWidth * 2) / 3 : lineWidth
    const length = (head: ArrowOptions) => head.arrowLen || headLength + 1.2 * lineWidth
    const figure = this.figure(options)
    const points = this.list.flatMap((_, i) => drawnSegment(figure, i))
    const heads = [
      startArrow?.enable ? headCorners(points[0], points[1], length(startArrow), bold) : [],
      endArrow?.enable ? headCorners(points.at(-1)!, points.at(-2)!, length(endArrow), bold) : [],
    ]
    const area = { left: Infinity, top: Infinity, right: -Infinity, bottom: -Infinity }
    for (const { x, y } of [...points, ...heads.flat()]) {
      area.left = Math.min(area.left, x - strokes)
      area.top = Math.min(area.top, y - strokes)
      area.right = Math.max(area.right, x + strokes)
      area.bottom = Math.max(area.bottom, y + strokes)
    }
    return area
  }

  private figure({ style, lineWeightStyle, strategyType }: LineOptions): LineFigure {
    return {
      segments: this.list,
      style,
      band: lineWeightStyle === LineWeightStyle.BOLD_LINE ? 1 : undefined,
      lineWidth: 1,
      rightAngled: strategyType === SplitStrategyType.BROKEN_STRAIT_LINE,
      startSide: this.relativeToStart,
    }
  }

  toJSON(): StoredRoute {
    const { id, name, strategyType, offsets, list } = this
    return { id, name, strategyType, offsets, list }
  }

  /** A stored way is taken as it is; the ends are those it was stored with. */
  static parseJSON(stored: StoredRoute, id: string, line: LineEnds): SvgAnchorLine {
    if (!stored.list.length) throw new Error('a line without parts')
    const route = new SvgAnchorLine(id)
    route.name = stored.name
    route.strategyType = stored.strategyType
    route.list = stored.list.map(readPart)
    const [first] = route.list
    const { x, y } = stored.offsets ?? { x: first.xStart, y: first.yStart }
    route.offsets = { x: placed(x), y: placed(y) }
    route.reach = route.splitReach = {
      x: placed(line.xEnd - line.xStart),
      y: placed(line.yEnd - line.yStart),
    }
    return route
  }

  /** Led as the other way was, its parts are the same ones. */
  follow({ ids, list }: SvgAnchorLine) {
    Object.assign(
      this.ids,
      ids,
      list.map(({ id }) => id),
    )
  }

  /** Takes a new split, reusing the parts and the joints that the user placed. */
  private take(positions: PartPosition[]) {
    const old = this.list
    for (const [i, { id }] of old.entries()) this.ids[i] = id
    const before = this.offsets
    const fewer = positions.length < old.length
    this.offsets = frameOffsets(positions)
    const [dx, dy] = [this.offsets.x - before.x, this.offsets.y - before.y]
    this.list = positions.map((position, i) => {
      const part = old[i] ? shiftPart(old[i], dx, dy) : newPart(this.ids[i])
      if (fewer) part.autoPath = part.fixedStart = part.fixedEnd = false
      if (!part.fixedStart) {
        part.xStart = position.xStart + this.offsets.x
        part.yStart = position.yStart + this.offsets.y
      }
      if (!part.fixedEnd) {
        part.xEnd = position.xEnd + this.offsets.x
        part.yEnd = position.yEnd + this.offsets.y
      }
      part.enableStartAnchor = position.enableStartAnchor
      part.enableEndAnchor = position.enableEndAnchor
      return part
    })
  }

  /** A shift of less than a unit since the split moves the last joint along. */
  private nudgeEnd(dx: number, dy: number) {
    const [before, last] = [this.list.at(-2), this.list.at(-1)!]
    if (before && this.strategyType === SplitStrategyType.BROKEN_STRAIT_LINE) {
      if (equal(last.yStart, last.yEnd)) before.yEnd = last.yStart += dy
      else before.xEnd = last.xStart += dx
    }
    last.xEnd += dx
    last.yEnd += dy
  }
}

const equal = (a: number, b: number) => Math.abs(a - b) < 0.01
const near = (a: Point, b: Point) => Math.abs(a.x - b.x) < 1 && Math.abs(a.y - b.y) < 1

function frameOffsets(parts: LineEnds[]): Point {
  let [left, top] = [0, 0]
  for (const { xStart, yStart, xEnd, yEnd } of parts) {
    left = Math.min(left, xStart, xEnd)
    top = Math.min(top, yStart, yEnd)
  }
  return { x: margin - left, y: margin - top }
}

function shiftPart(part: SvgAnchorLinePart, dx: number, dy: number): SvgAnchorLinePart {
  part.xStart += dx
  part.xEnd += dx
  part.yStart += dy
  part.yEnd += dy
  for (const key of ['controlPos1', 'controlPos2'] as const) {
    const point = part[key]
    if (point) part[key] = { x: point.x + dx, y: point.y + dy }
  }
  return part
}

// The order of the keys is that of the stored form.
const newPart = (id = `SvgAnchorLinePart-${generateUuid()}`): SvgAnchorLinePart => ({
  id,
  name: undefined,
  autoPath: false,
  fixedStart: false,
  fixedEnd: false,
  enableStartAnchor: false,
  enableEndAnchor: false,
  xEnd: 0,
  xStart: 0,
  yEnd: 0,
  yStart: 0,
  controlPos1: undefined,
  controlPos2: undefined,
})

const readPart = (stored: SvgAnchorLinePart): SvgAnchorLinePart => ({
  id: stored.id,
  name: stored.name,
  autoPath: !!stored.autoPath,
  fixedStart: !!stored.fixedStart,
  fixedEnd: !!stored.fixedEnd,
  enableStartAnchor: !!stored.enableStartAnchor,
  enableEndAnchor: !!stored.enableEndAnchor,
  xEnd: placed(stored.xEnd),
  xStart: placed(stored.xStart),
  yEnd: placed(stored.yEnd),
  yStart: placed(stored.yStart),
  controlPos1: readPoint(stored.controlPos1),
  controlPos2: readPoint(stored.controlPos2),
})

const readPoint = (point?: Point) => point && { x: placed(point.x), y: placed(point.y) }

function placed(value: unknown): number {
  if (!isPlace(value)) throw new Error(`not a place: ${value}`)
  return value
}

/** The corners of the box behind a tip that holds a head of any style; on a bold line it is as wide as the band asks. */
function headCorners(tip: Point, from: Point, length: number, bold: boolean): Point[] {
  const angle = Math.atan2(tip.y - from.y, tip.x - from.x)
  const [x, y] = [Math.cos(angle), Math.sin(angle)]
  const half = bold ? 2 * length : length / 2
  return [0, length].flatMap((back) =>
    [-half, half].map((side) => ({ x: tip.x - back * x + side * y, y: tip.y - back * y - side * x })),
  )
}
