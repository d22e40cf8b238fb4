import type { Point } from '@/geometry'
import type { SvgConnectorLine } from './SvgConnectorLine'
import type { Detour } from './types'

// A line that was led around something goes as before once that has gone.

/** Where a line goes, seen from its start. */
export const wayOf = ({ line: { list } }: SvgConnectorLine): Point[] =>
  list.map(({ xEnd, yEnd }) => ({ x: xEnd - list[0].xStart, y: yEnd - list[0].yStart }))

/** The turns of a way: when a node moves a little, its line keeps them. */
export const turnsOf = (way: Point[]) =>
  way
    .map(({ x, y }, i) => {
      const last = way[i - 1] ?? { x: 0, y: 0 }
      return [x - last.x, y - last.y].map((step) => (Math.abs(step) < 0.5 ? 0 : Math.sign(step))).join()
    })
    .join(' ')

const isSame = (a: Point, b: Point) => Math.abs(a.x - b.x) < 0.5 && Math.abs(a.y - b.y) < 0.5

/** The line has gone this way before it was led where it goes now. */
export function noteDetour(line: SvgConnectorLine, before: Point[]) {
  const way = wayOf(line)
  const isOther = way.length !== before.length || way.some((point, i) => !isSame(point, before[i]))
  if (isOther) line.detour = { before, turns: turnsOf(way) }
}

/** Leads a line that still makes its detour as before, if it can go there; answers whether it did. */
export function leaveDetour(line: SvgConnectorLine, isFree: () => boolean): boolean {
  const now = wayOf(line)
  const { detour } = line
  if (detour?.turns !== turnsOf(now)) return false
  if (isSame(detour.before.at(-1)!, now.at(-1)!)) lead(line, detour.before)
  else {
    line.line.list = []
    line.touch()
    line.paint()
  }
  if (isFree()) return true
  lead(line, now)
  return false
}

export function lead(line: SvgConnectorLine, way: Point[]) {
  line.line.lead(way)
  line.touch()
  line.paint(true)
}

const isPoint = (point: unknown): point is Point =>
  typeof point === 'object' && [(point as Point)?.x, (point as Point)?.y].every(Number.isFinite)

/** A stored detour, if it can be read. */
export const readDetour = (stored?: Detour) =>
  typeof stored?.turns === 'string' &&
  Array.isArray(stored.before) &&
  stored.before.length &&
  stored.before.every(isPoint)
    ? stored
    : undefined
