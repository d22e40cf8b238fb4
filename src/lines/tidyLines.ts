import { AnchorPositionUtil, type Area, getDirect, relativeDirectionPos } from '@/geometry'
import { AnchorPositionType, SplitStrategyType } from '@/model'
import { takeBestSides } from './bestSides'
import type { ConnectableElement } from './ConnectableElement'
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
 * It goes to the near sides, unless something stands between the nodes.
 */
export function unwindLines(canvas: LineCanvas) {
  const solids = solidAreas(canvas)
  for (const line of canvas.lines) {
    const ends = woundEnds(line)
    if (ends.length < 2) continue
    const between = areaBetween(line.start.element!.area(), line.end.element!.area())
    if (othersOf(line, solids).some((other) => overlap(other, between))) continue
    leaveSides(line, ends)
  }
}

/**
 * To be asked before nodes move. The answer sees to the lines between these and others: an end around whose node its line
 * winds since then goes to a better side, and ends that choose theirs themselves to the best.
 */
export function watchSides(canvas: LineCanvas, nodeIds: string[]): () => void {
  const between = new Set(canvas.getNodeRelativeLines(true, ...nodeIds))
  const lines = canvas.getNodeRelativeLines(false, ...nodeIds).filter((line) => !between.has(line))
  const before = new Set(lines.flatMap(woundEnds))
  return () => {
    for (const line of lines) {
      const ends = woundEnds(line)
      if (!ends.some((end) => before.has(end))) leaveSides(line, ends)
    }
  }
}

/** The ends of a right-angled line that lie on the side away from the other one, so that it has to wind around them. */
function woundEnds({ start, end, line, lineOptions }: SvgConnectorLine): LineEnd[] {
  if (lineOptions.strategyType !== SplitStrategyType.BROKEN_STRAIT_LINE || line.list.length <= 3) return []
  return [start, end].filter(({ element, other, x, y }) => {
    if (!element || !other.element || element.box().isTimeline) return false
    const side = relativeDirectionPos(element.area(), { x, y })
    return faces(element, getDirect(side)!, other.element)
  })
}

/** Leads a line to the best sides of these ends. Beside a table an end stays with its row. */
function leaveSides(line: SvgConnectorLine, ends: LineEnd[]) {
  for (const end of ends) {
    const { element, other } = end
    const place = element!.placeBesideRow(end, other)
    if (place) end.join(element, element!.getConnector([AnchorPositionType.CURSOR_CHOOSE, place]))
    else end.auto = true
  }
  if (ends.length) line.paint()
  takeBestSides(line)
  if (line.sides) line.start.auto = line.end.auto = false
  for (const end of ends) end.auto = false
  line.sides = undefined
  line.touch()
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

/** Whether a line that leaves one node on this side goes towards the other, so that it needs no way around. */
function faces(from: ConnectableElement, position: string, to: ConnectableElement): boolean {
  const [a, b] = [from.area(), to.area()]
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
