import { AnchorPosition, type Area, inflate, type Point, relativeDirectionPos, seenFrom } from '@/geometry'
import { SplitStrategyType } from '@/model'
import { noteDetour, wayOf } from './detours'
import { apart, areJoined, keepApart, liesOn } from './keepApart'
import type { LineEnd, LineSide } from './LineEnd'
import { sideOf, turnsItsBack } from './lineSides'
import { areaOfPart, areTogether, edgesOf, othersOf, overlap, sharedLength } from './othersOf'
import { meets } from './routing/around'
import type { SvgConnectorLine } from './SvgConnectorLine'
import { wayPast } from './wayPast'

const { TOP_MIDDLE, RIGHT_MIDDLE, BOTTOM_MIDDLE, LEFT_MIDDLE } = AnchorPosition
export const allSides = [TOP_MIDDLE, RIGHT_MIDDLE, BOTTOM_MIDDLE, LEFT_MIDDLE]

/** What makes a way worse, in pixels of its length. */
const costs = {
  part: 1000,
  change: 100,
  away: 250,
  meeting: 1500,
  oncoming: 3000,
  cramped: 3000,
  branch: 4000,
  shared: 900,
  stub: 1300,
  crossing: 600,
  through: 9000,
}

/** An arrow's head needs so much of its last part. */
const HEAD = 10

/**
 * An end without a dot of its own goes to the side that faces the other end. Where this leads through a third shape, onto
 * an arrow that goes the other way, the start of a branch or the bend of another line, or leaves no room for the line's
 * own head, the line goes to the sides that give it the best way. So does a line for which they are `wanted`. With two
 * dots of its own it keeps them.
 */
export function takeBestSides(line: SvgConnectorLine, wanted = false, solids?: Area[]) {
  const { start, end } = line
  if (line.lineOptions.strategyType !== SplitStrategyType.BROKEN_STRAIT_LINE) return
  if (start.aim === end.aim) return
  const others = othersOf(line, solids)
  const isFree = start.auto || end.auto
  if (
    isFree &&
    (wanted || runsThrough(line, others) || harmOf(line) || isMistakable(line) || crossingsOf(line))
  )
    compareSides(line, others)
  makeDetour(line, others)
}

/** Leads a line past others, until they have gone. */
export function makeDetour(line: SvgConnectorLine, others: Area[]) {
  const before = wayOf(line)
  passOthers(line, others)
  noteDetour(line, before)
}

/** A line with sides of its own bends around what stands between, and keeps off other lines. */
export function passOthers(line: SvgConnectorLine, others = othersOf(line)) {
  if (line.lineOptions.strategyType !== SplitStrategyType.BROKEN_STRAIT_LINE) return
  if (line.start.aim === line.end.aim) return
  leadAround(line, others)
  keepApart(line, others)
}

/** For so many pairs of sides a way around others is looked for: that takes long while a hand draws. */
const TRIES = 4

function compareSides(line: SvgConnectorLine, others: Area[]) {
  const { start, end } = line
  const take = (sides?: SvgConnectorLine['sides']) => {
    line.sides = sides
    for (const lineEnd of [start, end]) if (lineEnd.auto) lineEnd.tempConnector = undefined
    // The way between two left sides reaches as far as that between the right ones.
    line.line.list = []
    line.settle()
  }
  const { connector: held } = start
  const heldSides = [start, end].map((end) => end.connector && end.element && sideOf(end))
  const isLoose = !start.element || !end.element
  const costOf = () =>
    partLengths(line).reduce((sum, length) => sum + costs.part + length, harmOf(line)) +
    (held && start.connector !== held ? costs.change : 0) +
    costs.away * [start, end].filter((end) => end.auto && !isLoose && turnsItsBack(end)).length
  const sidesOf = ({ auto, aim }: LineEnd) => (auto && aim ? allSides : [TOP_MIDDLE])
  const ways = sidesOf(start).flatMap((from) =>
    sidesOf(end).map((to) => {
      take([from, to])
      // Around something a line has two more bends, unless its middle part can go aside.
      const bends = line.line.list.length < 3 && runsThrough(line, others) ? 2 : 0
      return { from, to, cost: costOf() + bends * costs.part }
    }),
  )
  let best: { sides: SvgConnectorLine['sides']; cost: number } | undefined
  let tries = 0
  for (const { from, to, cost: least } of ways.sort((a, b) => a.cost - b.cost)) {
    if (best && least >= best.cost) break
    take([from, to])
    const isHeld = [from, to].every((side, i) => heldSides[i] && side.startsWith(heldSides[i]))
    if (runsThrough(line, others) && (isHeld || tries++ < TRIES)) leadAround(line, others)
    else if (crossingsOf(line) && tries++ < TRIES) keepApart(line, others)
    const cost =
      costOf() +
      (runsThrough(line, others) ? costs.through : 0) +
      (isMistakable(line) ? costs.meeting : 0) +
      costs.crossing * crossingsOf(line) +
      (linesBeside(line, 'start', 'start').some((other) => !isBranch(other)) ? costs.shared : 0)
    if (!best || cost < best.cost) best = { sides: [from, to], cost }
  }
  take(best?.sides)
  line.paint()
}

/** Gives a line that still runs through others bends around them. */
export function leadAround(line: SvgConnectorLine, others: Area[]) {
  const way = runsThrough(line, others) && wayPast(line, others)
  if (!way) return
  line.line.lead(way)
  line.touch()
  line.paint(true)
}

/** Whether a line leads through a third shape. */
export function runsThrough(line: SvgConnectorLine, others: Area[]): boolean {
  const { list } = line.line
  const [{ xStart, yStart }] = list
  const way = list.map(({ xEnd, yEnd }) => ({ x: xEnd - xStart, y: yEnd - yStart }))
  return others.some((area) => meets(way, seenFrom(line.start, area)))
}

export const partLengths = ({ line: { list } }: SvgConnectorLine) =>
  list.map(({ xStart, yStart, xEnd, yEnd }) => Math.abs(xEnd - xStart) + Math.abs(yEnd - yStart))

export const lengthOf = (line: SvgConnectorLine) => partLengths(line).reduce((sum, length) => sum + length, 0)

/** What other sides could spare the line. */
function harmOf(line: SvgConnectorLine): number {
  const { start, end } = line
  // Messages lie as their timelines want it.
  if ([start, end].some(({ aim }) => aim?.box().isTimeline)) return 0
  const oncoming = [start, end].filter(
    ({ auto, side, other }) => auto && linesBeside(line, side, other.side).length,
  ).length
  const together = start.auto
    ? branchesBeside(line).reduce(
        (most, other) => Math.max(most, harmTogether(partLengths(line), partLengths(other))),
        0,
      )
    : 0
  return oncoming * costs.oncoming + together + (isCramped(line) ? costs.cramped : 0)
}

/** Whether a line is a branch: it has a word, or will get one. */
export const isBranch = (line: SvgConnectorLine) =>
  !!line.labelText('middle') || !!line.start.element?.box().isDecision

/** Branches that start where a line does: while two run together, their words don't tell which is which. */
export const branchesBeside = (line: SvgConnectorLine) => linesBeside(line, 'start', 'start').filter(isBranch)

/** As soon as this a way turns aside. */
const STUB = 40

/** Whether a line runs together with a branch for more than a stub. */
export const isMerged = (line: SvgConnectorLine) =>
  branchesBeside(line).some((other) => Math.min(partLengths(line)[0], partLengths(other)[0]) > STUB)

/** What it costs that two ways leave a dot together: the more of the shorter one, the more, and a stub more than a bend. */
function harmTogether(...ways: [number[], number[]]): number {
  const whole = ways.map((lengths) => lengths.reduce((sum, length) => sum + length))
  const shared = Math.min(...ways.map(([first]) => first))
  return Math.max(costs.stub, shared > STUB ? (costs.branch * shared) / Math.min(...whole) : 0)
}

/**
 * Whether a line with a single bend, which can't go aside, bends where another one does or lies on it: the two would look
 * like a crossing, or like one.
 */
function isMistakable(line: SvgConnectorLine): boolean {
  const [bend, ...more] = bendsOf(line)
  if (!bend || more.length) return false
  const bounds = inflate(line.canvasBounds(), apart)
  const parts = line.drawnSegments().map(areaOfPart)
  return line.canvas
    .allLines()
    .filter((other) => other !== line && other.visible && overlap(other.canvasBounds(), bounds))
    .filter((other) => !areJoined(line, other))
    .some(
      (other) =>
        bendsOf(other).some(({ x, y }) => Math.hypot(x - bend.x, y - bend.y) < apart) || liesOn(other, parts),
    )
}

/** Whether an upright part runs across a level one; at their ends they only meet. */
const runsAcross = (upright: Area, level: Area) =>
  upright.left > level.left + 1 &&
  upright.right < level.right - 1 &&
  level.top > upright.top + 1 &&
  level.bottom < upright.bottom - 1

/** Two that lie on each other look like one: that is worse than a crossing. */
const COVERED = 2

/** Whether two parts lie one behind the other on one line, so close that they look like one. */
function goOn(a: Area, b: Area): boolean {
  const width = Math.max(a.right, b.right) - Math.min(a.left, b.left)
  const height = Math.max(a.bottom, b.bottom) - Math.min(a.top, b.top)
  const lengths = [a, b].map(({ left, top, right, bottom }) => right - left + bottom - top)
  return Math.min(width, height) < 2 && Math.max(width, height) < lengths[0] + lengths[1] + apart
}

/**
 * How many parts of other lines a line crosses, on how many it lies without having to do with them, and how many it seems to
 * go on.
 */
export function meetingsOf(line: SvgConnectorLine) {
  const bounds = inflate(line.canvasBounds(), 1)
  const parts = line.drawnSegments().map(areaOfPart)
  const others = line.canvas
    .allLines()
    .filter((other) => other !== line && other.visible && overlap(inflate(other.canvasBounds(), 1), bounds))
  const count = { crossed: 0, covered: 0, continued: 0 }
  for (const other of others) {
    const isJoined = areJoined(line, other)
    const itsParts = other.drawnSegments().map(areaOfPart)
    for (const met of itsParts) {
      if (parts.some((part) => runsAcross(part, met) || runsAcross(met, part))) count.crossed++
      else if (!isJoined && parts.some((part) => sharedLength(part, met) > 2)) count.covered++
    }
    const arrivesToo = areTogether(line.end, other.end) && !areTogether(line.start, other.start)
    if (arrivesToo && goOn(parts[0], itsParts[0])) count.continued++
  }
  return count
}

export function crossingsOf(line: SvgConnectorLine): number {
  const { crossed, covered, continued } = meetingsOf(line)
  return crossed + COVERED * (covered + continued)
}

const bendsOf = (line: SvgConnectorLine): Point[] =>
  line
    .drawnSegments()
    .slice(1)
    .map(({ xStart: x, yStart: y }) => ({ x, y }))

/** The others that start, or end, where the line does. */
export const linesBeside = (
  line: SvgConnectorLine,
  side: LineSide,
  otherSide: LineSide,
): SvgConnectorLine[] =>
  line[side].aim
    ?.linesAt(otherSide)
    .filter((other) => other !== line && areTogether(other[otherSide], line[side])) ?? []

/** From side to side a line runs straight where its nodes share more than so much of a column or row. */
const FACING = 2

/** So close to a border of its own nodes, and so far along it, a line seems to be part of that. */
const hugging = { beside: 5, along: 15 }

/**
 * Whether a line runs along a border of its nodes, has no room for its head, or runs straight between shapes that lie
 * neither beside nor above one another.
 */
export function isCramped(line: SvgConnectorLine): boolean {
  const { start, end } = line
  if (!start.aim || !end.aim || start.aim === end.aim) return false
  const [a, b] = [start.aim.area(), end.aim.area()]
  const shapes = [start.aim, end.aim].filter((node) => {
    const { isTimeline, isDecision } = node.box()
    return !node.isBar && !isTimeline && !isDecision
  })
  const edges = shapes.flatMap((node) => edgesOf(node.area(), hugging.beside))
  if (liesOn(line, edges, hugging.along)) return true
  const isFacing =
    Math.min(a.right - b.left, b.right - a.left) > FACING ||
    Math.min(a.bottom - b.top, b.bottom - a.top) > FACING
  if (line.line.list.length < 2) return !isFacing
  // Between two that stand close to each other there is no better way.
  const [leaves, enters] = [relativeDirectionPos(a, start), relativeDirectionPos(b, end)]
  return partLengths(line).at(-1)! < HEAD && (!isFacing || leaves === enters)
}
