import { inflate } from '@/geometry'
import {
  branchesBeside,
  crossingsOf,
  isCramped,
  isMerged,
  lengthOf,
  linesBeside,
  runsThrough,
} from './bestSides'
import { apart } from './keepApart'
import type { LineEnd } from './LineEnd'
import { sideOf, winds } from './lineSides'
import { othersOf } from './othersOf'
import type { SvgConnectorLine } from './SvgConnectorLine'

// What speaks against a line, each measured in crossings: whatever leads lines elsewhere weighs it before and after.

/**
 * A line that leaves together with another branch, most of all from the corner of a decision, one that does so for more than
 * a stub, one that winds or has no room, and one that starts on a side beside the place where another one ends, or the other
 * way round, on a short side close by; that is worse where it can take any other dot.
 */
const harms = {
  shared: 2,
  corner: 2.5,
  forked: 1,
  merged: 0.5,
  winding: 2,
  beside: 0.6,
  close: 1.1,
  next: 1.7,
  mixed: 2,
}

/** What a line has to do with others that other sides could spare it. */
export const clashesOf = (line: SvgConnectorLine) =>
  crossingsOf(line) + (branchesBeside(line).length ? harms.shared : 0) + (isMerged(line) ? harms.merged : 0)

/** So close by a shape a line seems to belong to it. */
const TIGHT = 8

export const tightness = (line: SvgConnectorLine) =>
  +runsThrough(
    line,
    othersOf(line).map((other) => inflate(other, TIGHT)),
  )

/** So many pixels more are as bad as a crossing. */
const FAR = 400

export const muddleOf = (line: SvgConnectorLine) =>
  clashesOf(line) +
  tightness(line) +
  (winds(line) || isCramped(line) ? harms.winding : 0) +
  Math.max(...[line.start, line.end].map((end) => besideOncoming(end, harms.close))) +
  lengthOf(line) / FAR

function besideOncoming(end: LineEnd, close: number): number {
  const { side } = end.other
  const places = (end.element?.linesAt(side) ?? []).map((line) => line[side])
  const beside = places.filter((other) => sideOf(other) === sideOf(end))
  if (!beside.length) return 0
  return beside.some(({ x, y }) => Math.hypot(x - end.x, y - end.y) < apart) ? close : harms.beside
}

/** Whether a line leaves with one line and arrives with another: nobody could tell which of them goes where. */
function isMixed(line: SvgConnectorLine) {
  const [leaving, arriving] = (['start', 'end'] as const).map((side) => linesBeside(line, side, side))
  return leaving.some((one) => arriving.some((other) => other !== one))
}

function harmOfFork(line: SvgConnectorLine) {
  if (!branchesBeside(line).length) return 0
  return line.start.element!.box().isDecision ? harms.corner : harms.forked
}

/** What the dots of a line have to do with those of others. */
export const dotHarmOf = (line: SvgConnectorLine) =>
  harmOfFork(line) +
  (isMerged(line) ? harms.merged : 0) +
  (isMixed(line) ? harms.mixed : 0) +
  Math.max(...[line.start, line.end].map((end) => besideOncoming(end, harms.next)))

/** Leads a line as it was when its text was stored. */
export function leadBack(line: SvgConnectorLine, text: string) {
  line.goBack(text)
  line.paint()
}

/** The answer takes all back if that has done more harm than there was to the lines of a line's nodes, or spared too little. */
export function watchHarm(
  { canvas, start, end }: SvgConnectorLine,
  harmOf: (line: SvgConnectorLine) => number,
  least = 0,
) {
  const lines = new Set(
    [start, end].flatMap(({ element }) => [...element!.linesAt('start'), ...element!.linesAt('end')]),
  )
  const count = () => [...lines].reduce((sum, line) => sum + harmOf(line), 0)
  const [before, texts] = [count(), new Map(canvas.allLines().map((line) => [line, line.storedText()]))]
  return (isHarmed = false) => {
    if (!isHarmed && count() <= before - least) return
    for (const [line, text] of texts) if (line.storedText() !== text) leadBack(line, text)
  }
}
