import { getDirect } from '@/geometry'
import { linesBeside, crossingsOf, isCramped, lengthOf, passOthers, runsThrough } from './bestSides'
import { mayShareSide, shorten, slide } from './betterDots'
import { clearNew, clearUp, leavesSides } from './clearWay'
import { leadBack } from './harm'
import { levelStart, meansRows } from './levelStart'
import type { LineEnd } from './LineEnd'
import {
  facesOther,
  goesPast,
  isStraight,
  joinsAtRightAngles,
  sideOf,
  sidesTowards,
  SLIP,
  winds,
} from './lineSides'
import { areTogether, othersOf, solidAreas } from './othersOf'
import { keepSides, makeWay, spareCrossings, straighten, takeNewSides } from './straighten'
import type { SvgConnectorLine } from './SvgConnectorLine'
import { tradeWays } from './tradeWays'

// What becomes of a line once a hand has drawn it, or led one of its ends elsewhere.

/**
 * A new line between nodes that stand in line runs straight, wherever their borders were pressed, and so does one whose
 * ends lie almost in line. Others make way. `free` are the ends that the hand has left to the line.
 */
export function settleNew(line: SvgConnectorLine, free = freeEnds(line)) {
  if (meansRows(line)) return makeWay(line)
  const others = line.canvas.lines.filter((other) => other !== line)
  const texts = new Map(others.map((other) => [other, other.storedText()]))
  if (!goesPast(line)) straighten(line, solidAreas(line.canvas))
  levelStart(line)
  joinHeads(line)
  unhook(line)
  const hasLeft = leavesSides(line)
  // One back that runs straight only since it was tidied goes around instead.
  for (const other of waysBack(line)) if (other.isLed) takeNewSides(other, solidAreas(line.canvas))
  const hasNoWay = () => isCramped(line) || waysBack(line).length || runsThrough(line, othersOf(line))
  // It keeps one of its places, if that is enough.
  for (const ends of [[line.start], [line.end], undefined])
    if (joinsAtRightAngles(line) && hasNoWay()) takeNewSides(line, solidAreas(line.canvas), ends)
  makeWay(line)
  clearNew(line, hasLeft)
  for (const other of linesBeside(line, 'start', 'start')) clearUp(other)
  const moved = others.filter((other) => other.storedText() !== texts.get(other) && crossingsOf(other))
  for (const other of moved) clearUp(other)
  tradeWays(line, { isNew: true })
  for (const other of moved) tradeWays(other)
  if (!crossingsOf(line)) return
  keepSides(line)
  shorten(line, free)
}

/** The ends whose dots were not chosen. */
export const freeEnds = ({ start, end }: SvgConnectorLine) => [start, end].filter(({ auto }) => auto)

/** Two arrows there and back between the same dots would look like one with two heads. */
const waysBack = ({ start, end }: SvgConnectorLine) =>
  [...start.element!.linesAt('end')].filter(
    (other) => areTogether(other.end, start) && areTogether(other.start, end),
  )

/** So close to the line that goes on from its start, an end leaves an arrow no room but for a hook. */
const HOOK = 25

/** A hand that went straight on meant no hook at the end of its way: the side that looks elsewhere is left for another. */
function unhook(line: SvgConnectorLine) {
  const { start, end } = line
  // Between steps of a row nobody means to go around both from below one to above the other.
  const isInRow = sidesTowards(start).length < 2
  const isAround = isInRow && ![start, end].some(facesOther) && getDirect(sideOf(start)) === sideOf(end)
  if (winds(line) && isAround) return takeNewSides(line, solidAreas(line.canvas), [end])
  if (!winds(line) || Math.min(Math.abs(start.x - end.x), Math.abs(start.y - end.y)) > HOOK) return
  const [turned, ...more] = [start, end].filter((one) => !facesOther(one))
  if (more.length) return
  const text = line.storedText()
  turned.connector = undefined
  takeNewSides(line, solidAreas(line.canvas), [turned])
  // Something stands in the straight way.
  if (!facesOther(turned)) leadBack(line, text)
}

/** A bent line that ends right beside another one goes to the dot of that. */
function joinHeads(line: SvgConnectorLine) {
  const { end } = line
  if (!joinsAtRightAngles(line) || isStraight(line) || !mayShareSide(end)) return
  const isBeside = ({ end: { x, y } }: SvgConnectorLine) => Math.hypot(x - end.x, y - end.y) < SLIP
  const other = [...end.element!.linesAt('end')].find(
    (other) => other !== line && sideOf(other.end) === sideOf(end) && isBeside(other),
  )
  if (!other || areTogether(other.end, end)) return
  const { pos } = other.end.connector!
  slide(line, end, pos.x % 100 === 0 ? pos.y : pos.x)
  passOthers(line)
}

/**
 * An end of a line was led to another place: the line takes no long way there, nor one across others if its other end can
 * spare it that, and others leave its dots.
 */
export function settleLed(line: SvgConnectorLine, end: LineEnd) {
  line.isLed = undefined
  turnEnd(line, end)
  spareCrossings(line, solidAreas(line.canvas), [end])
  makeWay(line, [end])
}

/**
 * A line of which one end was led to another node may wind now: its other end turns there, too. The pointer may have come
 * to that node from behind; where the line would lead around it, or along a border, the first end turns as well.
 */
export function turnEnd(line: SvgConnectorLine, end: LineEnd) {
  const [text, length] = [line.storedText(), isCramped(line) ? Infinity : lengthOf(line)]
  for (const ends of [[end], [end, end.other]])
    if (winds(line) || isCramped(line)) takeNewSides(line, solidAreas(line.canvas), ends)
  // What is on the short way makes the hand's own way the better one.
  if (lengthOf(line) > length) line.goBack(text)
  line.paint()
}
