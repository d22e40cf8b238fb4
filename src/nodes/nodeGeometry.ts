import type { Area as Box, Point } from '@/geometry'
import { ShapeType, type NodeStyle } from '@/model'
import { boundingBox, boxAround, corners, unturned } from '@/base/turnedBox'

/** The numbers that a node's geometry is made of. */
export type Placed = Pick<NodeStyle, 'x' | 'y' | 'width' | 'height'> &
  Pick<Partial<NodeStyle>, 'shape' | 'transform'>

/** Where a move takes a node: to a place, by an offset, or both (first the place). */
export interface MovePosition {
  x?: number
  y?: number
  offsetX?: number
  offsetY?: number
}

export interface Size {
  width?: number
  height?: number
}

/** A new size, and where the box lies with it, as the node sees itself. */
export interface Place extends Size {
  x?: number
  y?: number
}

/** By how much a container is to grow on each side. */
export interface Room {
  left?: number
  top?: number
  right?: number
  bottom?: number
}

/** The box around a node as another one sees it that may be turned itself: in that one's unturned place. */
export function boxSeenFrom(other: Placed, style: Placed): Box {
  if (!other.transform?.rotate) return boundingBox(style)
  return boxAround(corners(style).map((corner) => unturned(other, corner)))
}

const meets = (one: Placed, other: Placed) => {
  const { left, top, right, bottom } = boxSeenFrom(one, other)
  return left <= one.x + one.width && right >= one.x && top <= one.y + one.height && bottom >= one.y
}

/** Whether two nodes lie over each other, each as it is turned; edges included. */
export const overlap = (one: Placed, other: Placed) => meets(one, other) && meets(other, one)

/** What boxes that are seen turned are rounded to. */
const fraction = 0.001

/** The unrotated box that overlap and containment tests use. A diamond counts as a square of its own area's side. */
export function contentBox({ x, y, width, height, shape }: Placed): Box {
  const bottom = y + height
  if (shape !== ShapeType.DIAMOND) return { left: x, top: y, right: x + width, bottom }
  const side = 2 * Math.sqrt((width * height) / 2)
  return { left: x, top: bottom - side, right: x + side, bottom }
}

/** Edges included. */
export const holdsPoint = (box: Box, x: number, y: number) =>
  x >= box.left && x <= box.right && y >= box.top && y <= box.bottom

/** Edges included, and the fraction by which rounding may put a turned box over them. */
export const holdsBox = (box: Box, { left, top, right, bottom }: Box, over = fraction) =>
  holdsPoint(box, left + over, top + over) && holdsPoint(box, right - over, bottom - over)

/**
 * Whether a point lies in the square around a centre. A square that reaches to within 4 of either axis takes
 * nothing.
 */
export function isNearBy({ x, y }: Point, distance: number, { x: cx, y: cy }: Point): boolean {
  const sides = [cx - distance, cx + distance, cy - distance, cy + distance]
  if (sides.some((side) => Math.abs(side) < 4)) return false
  return Math.abs(x - cx) < distance && Math.abs(y - cy) < distance
}

const isNumber = (value: unknown): value is number => typeof value === 'number' && !Number.isNaN(value)

/** The step that takes a node to a place, by an offset, or both. Values that are no numbers count as absent. */
export function stepTo(from: Placed, { x, y, offsetX, offsetY }: MovePosition): Point {
  const along = (now: number, place: unknown, offset: unknown) =>
    (isNumber(place) ? place - now : 0) + (isNumber(offset) ? offset : 0)
  return { x: along(from.x, x, offsetX), y: along(from.y, y, offsetY) }
}

/** Takes a new width, height or both; with `ratio` (width by height) the larger change decides for both. */
export function setSize(style: Placed, { width, height }: Size, ratio?: number) {
  if (width && height && ratio) {
    if (Math.abs(width - style.width) >= Math.abs(height - style.height)) height = undefined
    else width = undefined
  }
  if (width) {
    style.width = width
    if (ratio) style.height = width / ratio
  }
  if (height) {
    style.height = height
    if (ratio) style.width = height * ratio
  }
}

/** Rounds place and size each by itself: what was as wide or as high as another stays so. */
export function toWholePixels(style: Placed) {
  for (const key of ['x', 'y', 'width', 'height'] as const) style[key] = Math.round(style[key])
}
