import { type AnchorPosition, AnchorPositionUtil, type Area } from '@/geometry'
import { AnchorPositionType, SplitStrategyType } from '@/model'
import { chooseSides } from './chooseSides'
import type { LineCanvas } from './LineCanvas'
import type { LineEnd } from './LineEnd'
import { othersOf, overlap, solidAreas } from './othersOf'
import type { SvgConnectorLine } from './SvgConnectorLine'

/**
 * Tidies line ends: those at places the pointer chose move to a fixed dot next to them. Right-angled lines between
 * given nodes also take the dots that most of these lines use, so that they run alongside.
 */
export function tidyLines(canvas: LineCanvas, nodeIds: string[]) {
  const lines = nodeIds.length ? canvas.getNodeRelativeLines(true, ...nodeIds) : [...canvas.lines]
  for (const line of lines) line.beauty()
  for (const id of nodeIds) canvas.getElement(id)?.checkAndRemoveFreeAutoConnectors()
  if (nodeIds.length) align(lines)
  for (const line of lines) line.paint()
}

/**
 * A line that leaves both its nodes on the far sides, as it does once one of them has changed sides, winds around them.
 * It goes to the near sides, unless something stands between the nodes, or another line joins them.
 */
export function unwindLines(canvas: LineCanvas) {
  const solids = solidAreas(canvas)
  for (const line of canvas.lines) {
    const { start, end, lineOptions } = line
    if (lineOptions.strategyType !== SplitStrategyType.BROKEN_STRAIT_LINE) continue
    if (!start.element || !end.element || start.element === end.element) continue
    const near = chooseSides(start, end, line.xSection)
    const isFar = (lineEnd: LineEnd, side: AnchorPosition) =>
      !!lineEnd.connector && AnchorPositionUtil.isPairPosition(sideOf(lineEnd), side)
    if (!isFar(start, near[0]) || !isFar(end, near[1])) continue
    if (canvas.lines.some((other) => other !== line && joinsSame(other, line))) continue
    const between = areaBetween(start.element.area(), end.element.area())
    if (othersOf(line, solids).some((other) => overlap(other, between))) continue
    line.updateConfig({
      sourceConnector: [AnchorPositionType.BORDER_RELATIVE, near[0]],
      targetConnector: [AnchorPositionType.BORDER_RELATIVE, near[1]],
    })
    line.paint()
  }
}

/** The area from the middle of one to the middle of the other. */
function areaBetween(a: Area, b: Area): Area {
  const [x, y] = [
    [a.left + a.right, b.left + b.right],
    [a.top + a.bottom, b.top + b.bottom],
  ].map((sums) => sums.map((sum) => sum / 2))
  return { left: Math.min(...x), right: Math.max(...x), top: Math.min(...y), bottom: Math.max(...y) }
}

function align(lines: SvgConnectorLine[]) {
  const startPosition = mostFrequent(lines.map((line) => namedPosition(line.start)))
  const endPosition = mostFrequent(lines.map((line) => namedPosition(line.end)))
  if (!startPosition || !endPosition || !AnchorPositionUtil.isPairPosition(startPosition, endPosition)) return

  const aligned = new Set()
  for (const line of lines) {
    const { start, end, lineOptions } = line
    if (!start.connector || !end.connector || aligned.has(start.element)) continue
    if (lineOptions.strategyType !== SplitStrategyType.BROKEN_STRAIT_LINE) continue
    if (lines.filter((other) => joinsSame(other, line)).length > 1) continue
    if (!AnchorPositionUtil.isPairPosition(sideOf(start), sideOf(end))) continue
    if (!faces(start, startPosition, end)) continue
    line.updateConfig({
      sourceConnector: [AnchorPositionType.BORDER_RELATIVE, startPosition],
      targetConnector: [AnchorPositionType.BORDER_RELATIVE, endPosition],
    })
    aligned.add(start.element)
  }
}

const namedPosition = ({ connector }: LineEnd) =>
  connector?.isNamed ? connector.relativePosition : undefined

const sideOf = (end: LineEnd) => namedPosition(end) ?? AnchorPositionUtil.posToType(end.connector!.pos)

/** Whether a line that leaves one end on this side goes towards the other, so that it needs no way around. */
function faces({ element: from }: LineEnd, position: AnchorPosition, { element: to }: LineEnd): boolean {
  const [a, b] = [from!.area(), to!.area()]
  if (position.startsWith('TOP')) return b.bottom <= a.top
  if (position.startsWith('BOTTOM')) return a.bottom <= b.top
  return position.startsWith('LEFT') ? b.right <= a.left : a.right <= b.left
}

const joinsSame = (a: SvgConnectorLine, b: SvgConnectorLine) =>
  (a.start.element === b.start.element && a.end.element === b.end.element) ||
  (a.start.element === b.end.element && a.end.element === b.start.element)

/** Of equally frequent values the first. */
function mostFrequent<T>(values: (T | undefined)[]): T | undefined {
  const counts = new Map<T, number>()
  for (const value of values) if (value !== undefined) counts.set(value, (counts.get(value) ?? 0) + 1)
  const most = Math.max(...counts.values())
  return [...counts].find(([, count]) => count === most)?.[0]
}
