import type { LineSegment, Point } from '@/geometry'
import type { ClientPoint } from '@/base/pointer'
import { liesOn } from '../keepApart'
import type { LineCanvas } from '../LineCanvas'
import { areaOfPart } from '../othersOf'
import type { SvgConnectorLine } from '../SvgConnectorLine'
import { labelPlace } from './labelPlace'
import { type LineTarget, lineTargetOf } from './LineView'

// Lines are wider to the pointer than they are seen: where several are under it, one is meant.

/** Nobody sees which of two lines is nearer by less. */
const SLACK = 1

function distanceTo({ xStart, yStart, xEnd, yEnd }: LineSegment, { x, y }: Point): number {
  const [dx, dy] = [xEnd - xStart, yEnd - yStart]
  const share = ((x - xStart) * dx + (y - yStart) * dy) / (dx * dx + dy * dy || 1)
  const along = Math.max(0, Math.min(share, 1))
  return Math.hypot(x - xStart - along * dx, y - yStart - along * dy)
}

/** How far a point lies from what is seen of a part of a line. */
export const awayFrom = ({ line, part }: LineTarget, point: Point) =>
  part === undefined ? 0 : distanceTo(line.drawnSegments()[part], point)

const targetsAt = (canvas: LineCanvas, { clientX, clientY }: ClientPoint) =>
  document
    .elementsFromPoint(clientX, clientY)
    .flatMap((element) => lineTargetOf(element) ?? [])
    .filter(({ line }) => line.visible && line.canvas === canvas)

/** Where lines cross, the one that is seen nearest to the pointer, the topmost one if that makes no difference. */
export function nearestTarget(
  canvas: LineCanvas,
  place: ClientPoint,
  topmost: Element,
): LineTarget | undefined {
  const first = lineTargetOf(topmost)
  if (first?.part === undefined || first.label) return first
  const point = canvas.page.pointAt(place)
  const away = (target: LineTarget) => awayFrom(target, point)
  return targetsAt(canvas, place)
    .filter(({ part, label }) => part !== undefined && !label)
    .reduce((one, other) => (away(other) < away(one) - SLACK ? other : one), first)
}

/**
 * Where lines lie on each other, the one is meant that was clicked just now, or the selected one, or that whose word is
 * nearest, or would be if it had one.
 */
export function meantLine(
  canvas: LineCanvas,
  place: ClientPoint,
  topmost: Element,
  clicked?: SvgConnectorLine,
): SvgConnectorLine | undefined {
  const nearest = nearestTarget(canvas, place, topmost)?.line
  if (!nearest) return undefined
  const parts = nearest.drawnSegments().map(areaOfPart)
  const lines = targetsAt(canvas, place)
    .map(({ line }) => line)
    .filter((line) => liesOn(line, parts))
  const selected = lines.find((line) => line === clicked) ?? lines.find((line) => line.selected)
  if (selected || lines.every((line) => line === nearest)) return selected ?? nearest
  const point = canvas.page.pointAt(place)
  const distanceOf = (line: SvgConnectorLine) => {
    const { x, y } = labelPlace(line, 'middle')
    return Math.hypot(x - point.x, y - point.y)
  }
  return lines.reduce((one, other) => (distanceOf(other) < distanceOf(one) ? other : one), nearest)
}
