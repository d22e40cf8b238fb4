/*
 * Works in passes over the whole set of lines, not line by line: ends are tidied first, then the
 * dots in use are counted, and painting comes last. The count relies on that order, as only ends
 * with named dots have a vote. Without node ids every line of the canvas is tidied, but none is
 * aligned.
 */
import { AnchorPositionUtil } from '@/geometry'
import { AnchorPositionType, SplitStrategyType } from '@/model'
import type { LineCanvas } from './LineCanvas'
import type { LineEnd } from './LineEnd'
import { joinsSame } from './othersOf'
import type { SvgConnectorLine } from './SvgConnectorLine'
import { faces } from './lineSides'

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

function align(lines: SvgConnectorLine[]) {
  const startPosition = mostFrequent(lines.map((line) => namedPosition(line.start)))
  const endPosition = mostFrequent(lines.map((line) => namedPosition(line.end)))
  // The two winners are counted separately, so they may come from different lines and not form a
  // pair.
  if (!startPosition || !endPosition || !AnchorPositionUtil.isPairPosition(startPosition, endPosition)) return

  const aligned = new Set()
  for (const line of lines) {
    const { start, end, lineOptions } = line
    // Only one line per start element moves; more would leave from the same dot.
    if (!start.connector || !end.connector || aligned.has(start.element)) continue
    if (lineOptions.strategyType !== SplitStrategyType.BROKEN_STRAIT_LINE) continue
    // The list holds the line itself too, so only a second match tells of another line that would
    // get the same two dots.
    if (lines.filter((other) => joinsSame(other, line)).length > 1) continue
    if (!AnchorPositionUtil.isPairPosition(sideOf(start), sideOf(end))) continue
    if (!faces(start.element!, startPosition, end.element!)) continue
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

/** Of equally frequent values the first. */
function mostFrequent<T>(values: (T | undefined)[]): T | undefined {
  const counts = new Map<T, number>()
  for (const value of values) if (value !== undefined) counts.set(value, (counts.get(value) ?? 0) + 1)
  // Without any named dot this is -Infinity, which no count equals, so the result is undefined and
  // `align` stops.
  const most = Math.max(...counts.values())
  // A Map keeps insertion order: a, b, b, a counts 2 for both and gives a.
  return [...counts].find(([, count]) => count === most)?.[0]
}
