import type { Area, LineSegment, Point } from '@/geometry'
import { boxAround } from '@/base/turnedBox'
import type { ConnectableElement } from './ConnectableElement'
import type { LineCanvas } from './LineCanvas'
import type { SvgConnectorLine } from './SvgConnectorLine'
import type { TitleArea } from './types'

type Solid = Area & Partial<TitleArea>

/** The shapes and titles that lines should not run through: they may cross containers, messages cross lifelines. */
export function solidAreas(canvas: LineCanvas): Solid[] {
  return [...areasOf(canvas, isSolid), ...(canvas.options.titlesNow?.() ?? [])]
}

/** What labels should not lie on: messages cross the activations of others, their names stand between these. */
export function labelHurdles(canvas: LineCanvas): Area[] {
  const shapes = areasOf(canvas, (element) => isSolid(element) || !!element.box().isTimeline)
  return [...shapes, ...(canvas.options.edgesNow?.() ?? [])]
}

const areasOf = ({ elements }: LineCanvas, isWanted: (element: ConnectableElement) => boolean) =>
  [...elements.values()].filter(isWanted).map((element) => element.area())

function isSolid(element: ConnectableElement) {
  const { isClosed, isTimeline } = element.box()
  return !!isClosed && !isTimeline && !element.isBar
}

/** Those in the way of one line. What lies under one of its ends or on it is not, nor the title of a frame that it leaves. */
export function othersOf({ canvas, start, end }: SvgConnectorLine, solids = solidAreas(canvas)): Area[] {
  const ends = [start, end].flatMap(({ aim }) => aim?.area() ?? [])
  const isInWay = ({ frame }: Solid) => !frame || ends.every((box) => overlap(frame, box))
  return solids.filter((area) => isInWay(area) && !ends.some((box) => overlap(area, box)))
}

/** Whether two areas share ground, or come closer than a margin. */
export const overlap = (a: Area, b: Area, margin = 0) =>
  a.left < b.right + margin &&
  b.left < a.right + margin &&
  a.top < b.bottom + margin &&
  b.top < a.bottom + margin

/** Whether two lines join the same shapes, there or back. */
export const joinsSame = (a: SvgConnectorLine, b: SvgConnectorLine) =>
  (a.start.element === b.start.element && a.end.element === b.end.element) ||
  (a.start.element === b.end.element && a.end.element === b.start.element)

/** The box around a straight part of a line. */
export const areaOfPart = ({ xStart, yStart, xEnd, yEnd }: LineSegment): Area =>
  boxAround([
    { x: xStart, y: yStart },
    { x: xEnd, y: yEnd },
  ])

/** To each side of a border. */
const BESIDE = 2

/** Where the four borders of a box are seen. */
export function edgesOf({ left, top, right, bottom }: Area, beside = BESIDE): Area[] {
  const upright = (x: number) => ({ left: x - beside, right: x + beside, top, bottom })
  const level = (y: number) => ({ left, right, top: y - beside, bottom: y + beside })
  return [upright(left), upright(right), level(top), level(bottom)]
}

/** Whether an area is that of a border. */
export const isEdge = ({ left, top, right, bottom }: Area) =>
  Math.min(right - left, bottom - top) <= 2 * BESIDE

/** How far two level or upright parts lie on each other. */
export function sharedLength(a: Area, b: Area): number {
  const width = Math.min(a.right, b.right) - Math.max(a.left, b.left)
  const height = Math.min(a.bottom, b.bottom) - Math.max(a.top, b.top)
  return Math.min(width, height) > -2 ? Math.max(width, height) : 0
}

/** Whether two ends lie on the same dot. */
export const areTogether = (a: Point, b: Point) => Math.hypot(a.x - b.x, a.y - b.y) < 2
