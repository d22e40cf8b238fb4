import { type Area, inflate } from '@/geometry'
import { AnchorPositionType } from '@/model'
import {
  branchesBeside,
  crossingsOf,
  isBranch,
  isMerged,
  lengthOf,
  meetingsOf,
  passOthers,
  takeBestSides,
} from './bestSides'
import { leaveCovered, mayShareSide, places, slide } from './betterDots'
import { clashesOf, leadBack, muddleOf, watchHarm } from './harm'
import { areJoined, keepApart, liesOn, strikesHead } from './keepApart'
import {
  areaBetween,
  goesPast,
  isDirect,
  isStraight,
  joinsAtRightAngles,
  runsFacing,
  sideOf,
  sidesTowards,
  straightSides,
  winds,
} from './lineSides'
import { areaOfPart, areTogether, joinsSame, othersOf, overlap, solidAreas } from './othersOf'
import type { LineEnd } from './LineEnd'
import type { SvgConnectorLine } from './SvgConnectorLine'
import type { ConnectorSpecification } from './types'

// Lines run straight where they can, and others leave the dots that they take for it.

/**
 * Leads a line straight where nothing stands between its nodes, and no other line that joins these. Bent lines leave the
 * dots of a straight one.
 */
export function straighten(line: SvgConnectorLine, solids: Area[], slack?: number) {
  if (!joinsAtRightAngles(line)) return
  const { canvas, start, end } = line
  const slant = Math.min(Math.abs(start.x - end.x), Math.abs(start.y - end.y))
  if (isStraight(line) && slant < 0.1) return makeWay(line)
  const sides = straightSides(line, slack)
  if (!sides || [start, end].some(({ element }) => element!.isBar || element!.box().isTimeline)) return
  const between = areaBetween(start.element!.area(), end.element!.area())
  if (othersOf(line, solids).some((other) => overlap(other, inflate(between, 1)))) return
  const rivals = canvas.lines.filter((other) => other !== line && joinsSame(other, line))
  if (
    rivals.length &&
    ((!line.isLed && !runsFacing(line, sides)) || rivals.some((other) => runsFacing(other, sides)))
  )
    return
  const [sourceConnector, targetConnector] = sides.map((side): ConnectorSpecification => [
    AnchorPositionType.BORDER_RELATIVE,
    side,
  ])
  const [dot, goal] = [start, end].map(({ element }, i) =>
    element!.pointAt(element!.getConnector([sourceConnector, targetConnector][i]).pos),
  )
  // A hand has led it past both nodes to where no other one ends.
  const isTaken = end.element!.linesAt('end').some((other) => other !== line && areTogether(other.end, goal))
  if (!line.isLed && isTaken && goesPast(line)) return
  const isKeptOff = !line.isLed && !sides[0].startsWith(sideOf(start))
  // Beside the word of another branch nobody could tell which it names.
  const branches = start
    .element!.linesAt('start')
    .filter((other) => other !== line && areTogether(other.start, dot) && (isKeptOff || isBranch(other)))
  if (branches.some((branch) => isStraight(branch) || !joinsAtRightAngles(branch))) return
  const settle = watchHarm(line, muddleOf)
  const before = [line, ...branches].map((one) => ({ one, text: one.storedText(), length: lengthOf(one) }))
  const isKeptFree = !line.isLed && !sides[1].startsWith(sideOf(end))
  const leaving = end.element!.linesAt('start').filter((other) => areTogether(other.start, goal))
  const others = [
    ...(isKeptOff ? start.element!.linesAt('end').filter((other) => areTogether(other.end, dot)) : []),
    ...(isKeptFree ? leaving : []),
  ].map((other) => ({ other, length: lengthOf(other) }))
  if (!areTogether(start, dot) || !areTogether(end, goal)) line.isLed = true
  line.updateConfig({ sourceConnector, targetConnector })
  line.paint()
  for (const branch of branches) giveWay(branch, line, solids)
  // The hand has kept off the corner of a branch: that stays unless it finds one as good.
  const isHarmed = branches.some((branch, i) => {
    const { length } = before[i + 1]
    return areTogether(branch.start, start) || lengthOf(branch) > longer.chosen * length
  })
  if (isKeptOff && isHarmed) return before.forEach(({ one, text }) => leadBack(one, text))
  makeWay(line)
  // Nor does what arrives there, or leaves its goal, go a longer way for it.
  settle(others.some(({ other, length }) => lengthOf(other) > longer.other * length))
}

/** A branch leaves the dot that a straight line takes. */
function giveWay(branch: SvgConnectorLine, line: SvgConnectorLine, solids: Area[]) {
  keepApart(branch)
  const [text, crossings, isStubShared] = [branch.storedText(), crossingsOf(branch), !isMerged(branch)]
  leaveDot(branch, branch.start, line.start, solids)
  straighten(branch, solids)
  // It turns aside at once: across others it would be no clearer.
  if (isStubShared && crossingsOf(branch) > crossings) leadBack(branch, text)
}

/**
 * Others that end on the dot where a new line starts, or start where it ends, lie on it: they leave the dot. From a
 * straight one, which can't, the new one goes away, if its end is free to. Those that lie on it elsewhere go aside.
 */
export function makeWay(line: SvgConnectorLine, free = [line.start, line.end]) {
  const { canvas, start, end } = line
  const solids = solidAreas(canvas)
  for (const lineEnd of [start, end]) {
    const { side } = lineEnd.other
    for (const other of [...(lineEnd.element?.linesAt(side) ?? [])]) {
      if (areTogether(other[side], lineEnd)) part(line, lineEnd, other, other[side], free, solids)
    }
  }
  if (isMerged(line))
    for (const branch of branchesBeside(line))
      if (joinsAtRightAngles(branch) && !isStraight(branch)) spareCrossings(branch, solids)
  for (const other of othersOn(line)) {
    keepApart(other)
    if (!isStraight(line) && othersOn(line).includes(other)) spareCrossings(line, solids, free)
  }
  leaveCovered(line)
  for (const other of canvas.lines)
    if (other !== line && joinsAtRightAngles(other) && strikesHead(other, line))
      keepApart(other, othersOf(other, solids), false)
}

/** Those that lie on a line without having to do with it, and can go aside. */
function othersOn(line: SvgConnectorLine) {
  const bounds = inflate(line.canvasBounds(), 1)
  const parts = line.drawnSegments().map(areaOfPart)
  return line.canvas.lines.filter(
    (other) =>
      other !== line &&
      joinsAtRightAngles(other) &&
      !isStraight(other) &&
      !areJoined(line, other) &&
      overlap(bounds, other.canvasBounds()) &&
      liesOn(other, parts),
  )
}

/**
 * Where a line leaves a dot, a longer way from another side of its other node is as bad as so many crossings, and so is
 * another corner of its decision.
 */
const turned = { longer: 0.8, corner: 2 }

/**
 * One of two lines that lie on a dot there and back leaves it, whichever does less harm; a straight one doesn't. Where
 * each other side means a long way it goes to a place beside the dot.
 */
function part(
  line: SvgConnectorLine,
  end: LineEnd,
  other: SvgConnectorLine,
  its: LineEnd,
  free: LineEnd[],
  solids: Area[],
) {
  const harm = () => muddleOf(line) + muddleOf(other)
  const mayLeave = (one: SvgConnectorLine) => joinsAtRightAngles(one) && !isStraight(one)
  const leaves = mayLeave(other) && !isDirect(other)
  const ways = [
    ...(leaves ? [{ bent: other, from: its, another: end }] : []),
    ...(mayLeave(line) && free.includes(end) && !(leaves && isDirect(line))
      ? [{ bent: line, from: end, another: its }]
      : []),
  ]
  let [least, best] = [harm(), () => {}]
  const weigh = (bent: SvgConnectorLine, { other: far }: LineEnd, leave: () => void) => {
    const [before, side, length] = [bent.storedText(), sideOf(far), lengthOf(bent)]
    leave()
    const isLonger = lengthOf(bent) > longer.chosen * length
    const isCorner = far.side === 'start' && far.element!.box().isDecision
    const more = sideOf(far) === side ? 0 : isCorner ? turned.corner : isLonger ? turned.longer : 0
    const [now, text] = [harm() + more, bent.storedText()]
    if (now < least) [least, best] = [now, () => leadBack(bent, text)]
    leadBack(bent, before)
  }
  for (const { bent, from, another } of ways) {
    weigh(bent, from, () => leaveDot(bent, from, another, solids, bent === line ? free : undefined))
    const mayTurn = bent !== line || free.includes(from.other)
    for (const place of mayShareSide(from) ? places : []) {
      weigh(bent, from, () => {
        slide(bent, from, place)
        passOthers(bent)
      })
      if (mayTurn)
        weigh(bent, from, () => {
          slide(bent, from, place)
          takeNewSides(bent, solids, [from.other])
        })
    }
  }
  best()
}

/** Leads an end away from that of another line, and the other end of its line as well if that is what it takes. */
function leaveDot(line: SvgConnectorLine, end: LineEnd, another: LineEnd, solids: Area[], free?: LineEnd[]) {
  takeNewSides(line, solids, [end])
  if (areTogether(end, another) || winds(line)) takeNewSides(line, solids, free)
}

/** Leads a line to the best sides of its nodes. Beside a table an end stays with its row. */
export function takeNewSides(line: SvgConnectorLine, solids: Area[], ends = [line.start, line.end]) {
  const { isLed, start, end } = line
  const dots = () => [start.x, start.y, end.x, end.y].join()
  const before = dots()
  for (const end of ends) {
    const { element, other } = end
    const place = element!.placeBesideRow(end, other)
    if (place) end.join(element, element!.getConnector([AnchorPositionType.CURSOR_CHOOSE, place]))
    else end.auto = true
  }
  takeBestSides(line, true, solids)
  line.paint()
  keepSides(line)
  // Where the hand has led it there is no better place.
  if (dots() === before) line.isLed = isLed
}

/** A line that winds because others hold the sides towards its other end takes one of these, if they find better ones. */
export function claimSide(line: SvgConnectorLine, solids: Area[]) {
  for (const side of winds(line) ? sidesTowards(line.start) : []) {
    const settle = watchHarm(line, muddleOf)
    line.updateConfig({ sourceConnector: [AnchorPositionType.BORDER_RELATIVE, side] })
    takeNewSides(line, solids, [line.end])
    makeWay(line, [line.end])
    settle()
    if (!winds(line)) return
  }
}

/** The next paint would choose others again. */
export function keepSides(line: SvgConnectorLine) {
  if (!line.sides) return
  line.start.auto = line.end.auto = false
  line.sides = undefined
  line.isLed = true
  line.touch()
}

/** So many times as long a way may be that crosses fewer others: where a hand chose the sides, and else. */
const longer = { chosen: 1.1, other: 1.5 }

/** Leads a line to other sides if it crosses fewer others from there, or leaves alone, without a long way around. */
export function spareCrossings(line: SvgConnectorLine, solids: Area[], ends = [line.start, line.end]) {
  for (const other of othersOn(line)) keepApart(other)
  const clashes = clashesOf(line)
  if (!clashes) return
  const isChosen = !line.isLed && !meetingsOf(line).covered
  const longest = lengthOf(line) * (isChosen ? longer.chosen : longer.other)
  const settle = watchHarm(line, muddleOf)
  const text = line.storedText()
  takeNewSides(line, solids, ends)
  if (clashesOf(line) >= clashes || lengthOf(line) > longest) line.goBack(text)
  line.paint()
  settle()
}
