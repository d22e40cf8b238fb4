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

/** Leads a line that still makes its detour as before; answers whether it did. */
export function leaveDetour(line: SvgConnectorLine): boolean {
  const detour = detours.get(line)
  if (detour?.since !== JSON.stringify(wayOf(line))) return false
  line.line.lead(detour.before)
  line.touch()
  line.paint(true)
  return true
}
