import type { Point } from '@/geometry'
import type { SvgConnectorLine } from './SvgConnectorLine'

// A line that was led around something goes as before once that has gone.

const detours = new WeakMap<SvgConnectorLine, { before: Point[]; since: string }>()

/** Where a line goes, seen from its start. */
export const wayOf = ({ line: { list } }: SvgConnectorLine): Point[] =>
  list.map(({ xEnd, yEnd }) => ({ x: xEnd - list[0].xStart, y: yEnd - list[0].yStart }))

/** The line has gone this way before it was led where it goes now. */
export function noteDetour(line: SvgConnectorLine, before: Point[]) {
  const since = JSON.stringify(wayOf(line))
  if (since !== JSON.stringify(before)) detours.set(line, { before, since })
}

/** Leads a line that still makes its detour as before, if it can go there; answers whether it did. */
export function leaveDetour(line: SvgConnectorLine, isFree: () => boolean): boolean {
  const now = wayOf(line)
  const detour = detours.get(line)
  if (detour?.since !== JSON.stringify(now)) return false
  lead(line, detour.before)
  if (isFree()) return true
  lead(line, now)
  return false
}

function lead(line: SvgConnectorLine, way: Point[]) {
  line.line.lead(way)
  line.touch()
  line.paint(true)
}
