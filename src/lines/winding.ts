import type { Area } from '@/geometry'
import {
  crossingsOf,
  isCramped,
  leadAround,
  makeDetour,
  passOthers,
  runsThrough,
  takeBestSides,
} from './bestSides'
import { isRoundabout, leaveCovered, shorten, slide, takeBack } from './betterDots'
import { leaveDetour, noteDetour, wayOf } from './detours'
import { clashesOf, leadBack, muddleOf, watchHarm } from './harm'
import { keepApart, liesOn } from './keepApart'
import { chosenEnds, clearUp } from './clearWay'
import { levelStart, meansRows } from './levelStart'
import type { LineCanvas } from './LineCanvas'
import type { LineEnd } from './LineEnd'
import {
  SLIP,
  areaBetween,
  facesOther,
  isStraight,
  joinsAtRightAngles,
  sidesTowards,
  straightSides,
  turnsItsBack,
  winds,
} from './lineSides'
import { areTogether, othersOf, overlap, solidAreas } from './othersOf'
import { claimSide, keepSides, makeWay, spareCrossings, straighten, takeNewSides } from './straighten'
import type { SvgConnectorLine } from './SvgConnectorLine'
import { changePlaces, tradeWays } from './tradeWays'

// Lines keep the sides that were chosen for them. Once a node has moved or an end was led elsewhere, these may make a line
// wind around its own nodes: then it gets new ones.

/** A line leaves its way for one that is better by so many crossings: others may have to go aside for it. */
const WORTH = 1

/** A line of more parts winds so much that its sides can't be meant any more. */
const MANY = 5

/**
 * Leads a line that winds to better sides. Where others stand between its nodes it was led around these: it leaves that
 * way only for one that crosses no more and has a dot of its own, and not past what stands in line with them. The sides
 * that a hand chose it leaves only for better ones.
 */
function unwind(line: SvgConnectorLine, others: Area[], solids: Area[]) {
  const between = areaBetween(line.start.element!.area(), line.end.element!.area())
  const isLedAround = others.some((other) => overlap(other, between))
  if (isLedAround && sidesTowards(line.start).length < 2) return
  makeDetour(line, others)
  const [text, clashes, isChosen] = [line.storedText(), clashesOf(line), !line.isLed]
  const settle = watchHarm(line, muddleOf, WORTH)
  takeNewSides(line, solids)
  const now = clashesOf(line)
  if (now && (isChosen ? now >= clashes : isLedAround && now > clashes)) leadBack(line, text)
  else makeWay(line)
  settle()
}

/**
 * A line that winds goes to better sides. One that runs through a third shape gets bends around it, and one that crosses
 * others better places for its bends.
 */
export function unwindLines(canvas: LineCanvas) {
  const solids = solidAreas(canvas)
  for (const line of canvas.lines) straighten(line, solids)
  const bent = canvas.lines.filter(joinsAtRightAngles).map((line) => {
    const others = othersOf(line, solids)
    // Those that have to leave their way go first, and last what has a single bend: it can't go aside without more of them.
    const turn = runsThrough(line, others) ? 0 : line.line.list.length === 2 ? 2 : 1
    return { line, others, turn }
  })
  for (const { line, others } of bent.sort((a, b) => a.turn - b.turn)) {
    endDetour(line, others)
    if (winds(line) || isCramped(line)) unwind(line, others, solids)
    makeDetour(line, others)
    spareCrossings(line, solids)
  }
  for (const line of canvas.lines) {
    comeBack(line, solids)
    shorten(line)
    leaveCovered(line)
  }
}

/** A line that goes a long way around its own nodes leaves that for a shorter one, unless this crosses more. */
function comeBack(line: SvgConnectorLine, solids: Area[]) {
  if (!joinsAtRightAngles(line) || !isRoundabout(line)) return
  const [text, crossings] = [line.storedText(), crossingsOf(line)]
  const settle = watchHarm(line, muddleOf)
  takeNewSides(line, solids)
  if (crossingsOf(line) > crossings) return leadBack(line, text)
  makeWay(line)
  settle()
}

/** Leads a line as before its detour if nothing is in the way there any more; answers whether it did. */
function endDetour(line: SvgConnectorLine, others: Area[]) {
  const crossings = crossingsOf(line)
  return leaveDetour(line, () => !runsThrough(line, others) && crossingsOf(line) <= crossings)
}

/**
 * To be asked before nodes move. The answer sees to the lines between these and others: one that winds, has no room for
 * its head or leads through a third shape since then goes to better sides, and ends that choose theirs themselves to the
 * best.
 */
export function watchSides(canvas: LineCanvas, nodeIds: string[]): () => void {
  const between = new Set(canvas.getNodeRelativeLines(true, ...nodeIds))
  const lines = canvas
    .getNodeRelativeLines(false, ...nodeIds)
    .filter((line) => joinsAtRightAngles(line) && !between.has(line))
  const isTangled = (line: SvgConnectorLine, solids: Area[]) =>
    winds(line) || isCramped(line) || runsThrough(line, othersOf(line, solids))
  const solidsBefore = solidAreas(canvas)
  const before = new Map(
    lines
      .filter((line) => !line.isLed && isTangled(line, solidsBefore))
      .map((line) => [line, sidesTowards(line.start)]),
  )
  /** Where the one node lay from the other when the line ran around them, it may go on doing so. */
  const isKept = (line: SvgConnectorLine) => {
    const [sides, now] = [before.get(line) ?? [], sidesTowards(line.start)]
    return sides.length > 0 && sides.every((side) => now.includes(side))
  }
  const straight = lines.filter(isStraight)
  const bends = new Map(lines.map((line) => [line, line.line.list.length]))
  const dots = new Map(lines.map((line) => [line, [line.start.connector, line.end.connector]]))
  const crossings = new Map(canvas.lines.map((line) => [line, crossingsOf(line)]))
  const facing = new Set(lines.flatMap(({ start, end }) => [start, end]).filter(facesOther))
  /** Whether the other node has gone to the far side of one that a line leaves towards it. */
  const isTurned = ({ start, end }: SvgConnectorLine) =>
    [start, end].some((one) => facing.has(one) && turnsItsBack(one))
  /** These go around though they could run straight: they were meant to. */
  const roundabout = new Set(lines.filter((line) => !line.isLed && straightSides(line) && !isStraight(line)))
  /** Whether a line gets past all shapes from the sides that it has, without more bends than before. */
  const goesOn = (line: SvgConnectorLine, solids: Area[]) => {
    const others = othersOf(line, solids)
    if (!winds(line)) leadAround(line, others)
    return !isTangled(line, solids) && line.line.list.length <= bends.get(line)!
  }
  return () => {
    const solids = solidAreas(canvas)
    for (const line of lines.filter((line) => !roundabout.has(line)))
      if (line.isLed || isTurned(line)) level(line, solids)
      else straighten(line, solids)
    const tangled = lines.filter(
      (line) => isTurned(line) || (!isKept(line) && isTangled(line, solids) && !goesOn(line, solids)),
    )
    // A second time, as those that went first kept off the sides that the others have left since.
    for (const line of [...tangled, ...tangled]) takeNewSides(line, solids)
    for (const line of lines) {
      takeBestSides(line, false, solids)
      keepSides(line)
    }
    for (const line of lines) {
      const [start, end] = dots.get(line)!
      if (line.start.connector !== start || line.end.connector !== end) makeWay(line)
    }
    // Those that went first know where the others run only now.
    for (const line of lines) {
      if (line.line.list.length > 2) keepApart(line, othersOf(line, solids))
      if (line.isLed) spareCrossings(line, solids)
    }
    // What lies across others since the move goes elsewhere, first of all what has moved. That may leave a better side free.
    const crossed = [...new Set([...lines, ...canvas.lines])].filter(
      (line) => joinsAtRightAngles(line) && crossingsOf(line) > crossings.get(line)!,
    )
    for (const line of crossed) spareCrossings(line, solids)
    if (crossed.length) for (const line of lines) if (line.isLed) takeNewSides(line, solids)
    for (const line of tangled) claimSide(line, solids)
    // Where one went aside only for what has gone on since, it comes back.
    for (const line of lines) takeBack(line, dots.get(line)!)
    for (const line of lines) {
      const [start, end] = dots.get(line)!
      const isFree = crossingsOf(line) > crossings.get(line)! || line.line.list.length > MANY
      const kept = chosenEnds(line).filter(({ connector }) => connector === start || connector === end)
      clearUp(line, isFree ? [] : kept)
    }
    for (const line of lines) changePlaces(line)
    // The sides that face each other were chosen for where the nodes stood, but for the corners of decisions.
    const isMeant = ({ line, side, element }: LineEnd) =>
      !straight.includes(line) || isStraight(line) || (side === 'start' && element!.box().isDecision)
    for (const line of lines) tradeWays(line, { chosenOf: (line) => chosenEnds(line).filter(isMeant) })
  }
}

/**
 * Shapes have been laid somewhere: lines between others that run through them now bend around them. Once nothing lies
 * there any more they go as before. Lines whose own shapes have made room go around others anew. One that the border of a
 * frame has come to lie on goes beside it. Shapes that were moved as one keep the lines that they have, unless these run
 * through others now; in a container of another size they have not.
 */
export function bendAround(canvas: LineCanvas, nodeIds: string[], asOne: boolean) {
  const solids = solidAreas(canvas)
  const kept = new Set(asOne ? canvas.getNodeRelativeLines(false, ...nodeIds) : [])
  const placed = nodeIds.flatMap((id) => canvas.getElement(id)?.area() ?? [])
  const edges = canvas.options.edgesNow?.() ?? []
  for (const line of canvas.lines) {
    if (!joinsAtRightAngles(line)) continue
    const others = othersOf(line, solids)
    if (kept.has(line) && !runsThrough(line, others)) continue
    // What stood in its way may have gone.
    if (line.isLed && !isStraight(line)) level(line, solids)
    if (liesOn(line, edges)) keepApart(line, others)
    const isBack = endDetour(line, others)
    if (!isBack && !line.isRelaid && !kept.has(line) && !runsThrough(line, placed)) continue
    const before = wayOf(line)
    passOthers(line, others)
    const oncoming = isStraight(line) ? [] : [line.start, line.end].filter(meetsAnother)
    if (oncoming.length) takeNewSides(line, solids, oncoming)
    else noteDetour(line, before)
  }
  for (const line of canvas.lines) line.isRelaid = false
}

/** Leads a line straight also between nodes that stand only almost in line. */
function level(line: SvgConnectorLine, solids: Area[]) {
  straighten(line, solids, SLIP)
  if (!meansRows(line)) levelStart(line)
}

/** Whether a line starts where another one ends, or ends where one starts. */
const meetsAnother = (end: LineEnd) => {
  const { side } = end.other
  return [...end.element!.linesAt(side)].some((line) => areTogether(line[side], end))
}

/** Ends of bent lines that lie beside the middle of a side, where nothing else is, go there. */
export function centreEnds(canvas: LineCanvas) {
  for (const line of canvas.lines) {
    if (!joinsAtRightAngles(line) || isStraight(line)) continue
    for (const end of [line.start, line.end]) {
      const { element, connector } = end
      const { pos } = connector!
      const { rowHeight, isTimeline } = element!.box()
      const at = pos.x % 100 === 0 ? 'y' : 'x'
      const along = at === 'x' ? 'y' : 'x'
      if (rowHeight || isTimeline || element!.isBar || pos[along] % 100 || pos[at] === 50) continue
      const others = [...element!.linesAt('start'), ...element!.linesAt('end')].filter(
        (other) => other !== line,
      )
      // Beside the head of another one in the middle it joins that.
      const joins = (other: LineEnd) =>
        end.side === 'end' &&
        other.side === 'end' &&
        other.connector!.pos[at] === 50 &&
        Math.hypot(other.x - end.x, other.y - end.y) < SLIP
      const isShared = others.some((other) =>
        [other.start, other.end].some(
          (its) => its.element === element && its.connector!.pos[along] === pos[along] && !joins(its),
        ),
      )
      if (isShared) continue
      slide(line, end, 50)
    }
  }
}
