import { AnchorPositionPercent, type Area, inflate, type Point } from '@/geometry'
import { AnchorPositionType } from '@/model'
import { boxAround } from '@/base/turnedBox'
import { allSides, crossingsOf, linesBeside } from './bestSides'
import { isRoundabout, places } from './betterDots'
import { lead } from './detours'
import { dotHarmOf, leadBack } from './harm'
import {
  apart,
  costBeside,
  costs,
  leastEnd,
  plainPriceOf,
  priceOf,
  type Surroundings,
  surroundingsOf,
  touching,
  wayAlong,
} from './keepApart'
import { meansRows, runLevel } from './levelStart'
import type { LineEnd } from './LineEnd'
import {
  areaBetween,
  facesOther,
  goesPast,
  isStraight,
  joinsAtRightAngles,
  sideOf,
  straightSides,
} from './lineSides'
import { areaOfPart, areTogether, joinsSame, othersOf, overlap } from './othersOf'
import { leastClearance } from './routing/around'
import { cheapestWay, gridOf } from './routing/cheapestWay'
import type { SvgConnectorLine } from './SvgConnectorLine'
import type { ConnectionOptions, ConnectorSpecification } from './types'

// The clearest of all ways that a line can take among shapes and other lines, also from and to other dots.

/**
 * What another side costs: one that the hand chose, most of all the goal, or not; and a dot beside a corner, or one that a
 * straight line holds.
 */
const turned = { start: 2, end: 4, free: 0.5, beside: 3.1, held: 4 }
/** What others have to do with a dot costs so much more than in crossings. */
const DOT = 2
/** So much cheaper a way has to be, and one from or to another dot. */
export const better = { way: 0.5, sides: 1 }
/** What lies farther from a line than this doesn't count. */
const REACH = 400
/** Of more parts than this a way winds around its own shapes. */
const MANY = 4
/** From and to so many pairs of dots a way among others is looked for. */
const TRIES = 12
/** Without others the plainest ones will do. */
const PLAIN = 4
/** What is close to a shorter part costs less. */
const LONG = 60

/** Leads a line on the clearest way, if need be from and to other dots than the `chosen` ones. */
export function clearUp(line: SvgConnectorLine, chosen?: LineEnd[], hasLeft = leavesDots(line)) {
  if (!canTurn(line)) return
  takeClearWay(line)
  if (isMuddled(line)) takeClearSides(line, chosen ?? chosenEnds(line), false, hasLeft)
}

export const isMuddled = (line: SvgConnectorLine) =>
  crossingsOf(line) ||
  line.line.list.length > 3 ||
  isRoundabout(line) ||
  (line.isLed && goesPast(line)) ||
  isOnSlope(line.start) ||
  dotHarmOf(line)

/** Whether others leave a line too little room. */
export function isPressed(line: SvgConnectorLine) {
  const [way, near] = [pointsOf(line), nearTo(line)]
  return !!near && priceOf(way, near) - plainPriceOf(way) > better.sides
}

/** Whether a line starts beside the corner of a decision. */
const isOnSlope = ({ element, connector }: LineEnd) =>
  element!.box().isDecision && [connector!.pos.x, connector!.pos.y].every((place) => place !== 50)

/** The same for a new line: those that it crosses go aside, before it leaves the sides that the hand chose. */
export function clearNew(line: SvgConnectorLine, hasLeft: HasLeft) {
  if (!canTurn(line)) return
  takeClearWay(line)
  if (crossingsOf(line))
    for (const other of line.canvas.lines)
      if (other !== line && canTurn(other) && meet(line, other)) {
        takeClearWay(other)
        if (other.line.list.length > MANY) takeClearSides(other, [other.start, other.end])
      }
  clearUp(line, [line.start, line.end], hasLeft)
}

/** Whether a line may go other ways than its own. */
export const canTurn = (line: SvgConnectorLine) =>
  joinsAtRightAngles(line) &&
  !isStraight(line) &&
  line.start.element !== line.end.element &&
  [line.start, line.end].every(({ element }) => {
    const { isTimeline, rowHeight } = element!.box()
    return !element!.isBar && !isTimeline && !rowHeight && !element!.area().turned
  })

export function meet(one: SvgConnectorLine, other: SvgConnectorLine) {
  const [parts, others] = [one, other].map((line) =>
    line.drawnSegments().map((part) => inflate(areaOfPart(part), 0.5)),
  )
  return parts.some((part) => others.some((met) => overlap(part, met)))
}

export function takeClearWay(line: SvgConnectorLine, alone = false) {
  const near = nearTo(line, othersOf(line), alone)
  const found = near && findWay(line, near, priceOf(pointsOf(line), near) - better.way)
  if (found) follow(line, found.way)
}

/** What a way can come near to, for one `alone` without other lines that can go aside. */
const nearTo = (
  line: SvgConnectorLine,
  shapes = othersOf(line),
  alone = false,
  words?: Map<SvgConnectorLine, Area>,
) =>
  surroundingsOf(line, shapes, REACH, {
    counts: (other) => other.visible && !(alone && canTurn(other)),
    words,
  })

/** How many dots of a line a straight one holds, which can't go aside. */
const heldDots = (line: SvgConnectorLine) =>
  [
    ...linesBeside(line, 'start', 'start'),
    ...linesBeside(line, 'start', 'end'),
    ...linesBeside(line, 'end', 'start'),
  ].filter(isStraight).length

/** Tells whether an end has left what it had, or was meant to have. */
type HasLeft = (end: LineEnd) => boolean

/** The dots that a line has now. */
export function leavesDots({ start, end }: SvgConnectorLine): HasLeft {
  const dots = { start: { x: start.x, y: start.y }, end: { x: end.x, y: end.y } }
  return (one) => !areTogether(one, dots[one.side])
}

/** The sides that it has now. */
export function leavesSides({ start, end }: SvgConnectorLine): HasLeft {
  const sides = { start: sideOf(start), end: sideOf(end) }
  return (one) => sideOf(one) !== sides[one.side]
}

/** What it costs that the ends of a line have left something. */
export const costOfTurns = ({ start, end }: SvgConnectorLine, hasLeft: HasLeft, chosen: LineEnd[]) =>
  [start, end].filter(hasLeft).reduce((sum, one) => {
    return sum + (chosen.includes(one) ? turned[one.side] : turned.free)
  }, 0)

/**
 * The ends whose dots the hand chose. Two that face each other were chosen for a straight line: they mean nothing where
 * something stands in between, nor does a way around where nothing does any more.
 */
export function chosenEnds(line: SvgConnectorLine) {
  const ends = [line.start, line.end]
  if (
    line.isLed ||
    (!isStraight(line) && straightSides(line) && ends.every(facesOther) === isObstructed(line))
  )
    return []
  return ends
}

/** Whether something stands between the shapes that a line joins, or another line joins them. */
function isObstructed(line: SvgConnectorLine) {
  if (line.canvas.lines.some((other) => other !== line && joinsSame(other, line))) return true
  const between = areaBetween(line.start.element!.area(), line.end.element!.area())
  return othersOf(line).some((other) => overlap(other, between))
}

/** What speaks against a line as it is, also for those that it crosses. */
export function harmOf(line: SvgConnectorLine) {
  const near = nearTo(line)
  if (!near) return 0
  const slope = isOnSlope(line.start) ? turned.beside : 0
  return priceOf(pointsOf(line), near) + costs.crossing * crossingsOf(line) + DOT * dotHarmOf(line) + slope
}

/** Leads a line on the clearest way from and to any dots; `alone`, as if others went aside for it. */
export function takeClearSides(
  line: SvgConnectorLine,
  chosen: LineEnd[],
  alone = false,
  hasLeft = leavesDots(line),
) {
  const { start, end, isLed } = line
  const shapes = othersOf(line)
  const words = new Map<SvgConnectorLine, Area>()
  const near = nearTo(line, shapes, alone, words)
  if (!near) return
  const before = line.storedText()
  const costOfDots = () =>
    (alone ? heldDots(line) * turned.held : DOT * dotHarmOf(line)) +
    costOfTurns(line, hasLeft, chosen) +
    (isOnSlope(start) ? turned.beside : 0)
  const take = (dots: Pick<ConnectionOptions, 'sourceConnector' | 'targetConnector'>) => {
    line.updateConfig(dots)
    line.paint()
    if (!meansRows(line)) runLevel(line, alone)
  }
  let [least, best] = [priceOf(pointsOf(line), near) + costOfDots(), before]
  const ways = dotsOf(start)
    .flatMap((sourceConnector) =>
      dotsOf(end).map((targetConnector) => ({ sourceConnector, targetConnector })),
    )
    .map((dots) => {
      take(dots)
      const cost = costOfDots()
      return { dots, cost, plain: cost + plainPriceOf(pointsOf(line)) }
    })
  // To look for a way among others takes time: the best of those that are plain without them is found soon.
  for (const { dots, cost } of ways.sort((a, b) => a.plain - b.plain).slice(0, alone ? PLAIN : TRIES)) {
    if (cost >= least) continue
    take(dots)
    const near = nearTo(line, shapes, alone, words)
    const found = near && findWay(line, near, least - cost - better.sides)
    if (!found) continue
    follow(line, found.way)
    line.isLed = true
    ;[least, best] = [found.price + cost, line.storedText()]
    line.isLed = isLed
  }
  leadBack(line, best)
}

/** The dots that an end can take: a branch also those beside the corners of its decision. */
function dotsOf({ side, element }: LineEnd): ConnectorSpecification[] {
  const isBranch = side === 'start' && element!.box().isDecision
  return allSides.flatMap((middle) => {
    const { left: x, top: y } = AnchorPositionPercent[middle]
    const beside = isBranch ? places.map((place) => (x === 50 ? { x: place, y } : { x, y: place })) : []
    return [
      [AnchorPositionType.BORDER_RELATIVE, middle],
      ...beside.map((dot): ConnectorSpecification => [AnchorPositionType.CURSOR_CHOOSE, dot]),
    ]
  })
}

/** The points of the way that a line has. */
const pointsOf = (line: SvgConnectorLine): Point[] => [
  line.start,
  ...line.line.list.map(({ xEnd, yEnd }) => line.toCanvas({ x: xEnd, y: yEnd })),
]

function follow(line: SvgConnectorLine, way: Point[]) {
  const { x, y } = line.start
  const seen = way.map((point) => ({ x: point.x - x, y: point.y - y }))
  lead(line, seen)
}

/** The best way between the dots of a line that costs less than the limit. */
function findWay({ start, end }: SvgConnectorLine, near: Surroundings, limit: number) {
  const way = cheapestWay(
    { point: start, side: sideOf(start), least: apart },
    { point: end, side: sideOf(end), least: leastEnd },
    { ...placesAmong(near, start, end), ...pricesAmong(near), limit: limit - costs.bends },
  )
  const price = way ? priceOf([start, ...way], near) : Infinity
  return price < limit ? { way: way!, price } : undefined
}

/** Where the parts of a way can run: at its ends, beside shapes and other lines, and in the middle between two shapes. */
function placesAmong({ ends, areas, others }: Surroundings, ...points: Point[]) {
  const shapes = [...ends, ...areas]
  const placesOn = (at: 'x' | 'y') => {
    const [from, to] = at === 'x' ? (['left', 'right'] as const) : (['top', 'bottom'] as const)
    const besideEnds = points.flatMap((point) => [point[at] - leastEnd, point[at] + leastEnd])
    const besideShapes = shapes.flatMap((area) => {
      const next = Math.min(...shapes.map((other) => other[from]).filter((place) => place > area[to]))
      const between = Number.isFinite(next) ? [(area[to] + next) / 2] : []
      return [...[1, 2].flatMap((by) => [area[from] - by * apart, area[to] + by * apart]), ...between]
    })
    const besideLines = others
      .filter((other) => other[to] - other[from] < 1)
      .flatMap((other) => [-2, -1, ...(other.joins ? [0] : []), 1, 2].map((by) => other[from] + by * apart))
    const places = [...besideEnds, ...besideShapes, ...besideLines].map(Math.round)
    return gridOf(
      points.map((point) => point[at]),
      places,
    )
  }
  return { xs: placesOn('x'), ys: placesOn('y') }
}

/** What a bend, a unit of length and a step from one place to the next cost. Between its ends a way keeps off their shapes. */
function pricesAmong(near: Surroundings) {
  const besides = { x: new Map<number, Surroundings>(), y: new Map<number, Surroundings>() }
  /** What a part between two points can come near to: the search asks thousands of times. */
  const besideOf = (from: Point, to: Point) => {
    const [at, low, high] =
      from.y === to.y ? (['y', 'top', 'bottom'] as const) : (['x', 'left', 'right'] as const)
    const place = from[at]
    const isBeside = (area: Area) => area[low] < place + apart && area[high] > place - apart
    let beside = besides[at].get(place)
    if (!beside) {
      const { ends, areas, others, signs } = near
      beside = {
        ends: ends.filter(isBeside),
        areas: areas.filter(isBeside),
        others: others.filter(isBeside),
        signs: signs.filter(isBeside),
      }
      besides[at].set(place, beside)
    }
    return beside
  }
  const priceOf = (from: Point, to: Point, isOuter: boolean): number => {
    const { ends, areas, others, signs } = besideOf(from, to)
    const part = boxAround([from, to])
    const [width, height] = [part.right - part.left, part.bottom - part.top]
    const isNear = (area: Area, margin: number) => overlap(part, area, margin)
    if (areas.some((area) => isNear(area, leastClearance))) return Infinity
    if (ends.some((area) => isNear(area, isOuter ? -1 : leastClearance))) return Infinity
    const share = Math.min(1, (width + height) / LONG)
    const isClose = [...areas, ...(isOuter ? [] : ends)].some((area) => isNear(area, apart - 1))
    const touches = areas.some((area) => isNear(area, touching))
    let cost = costs.length * (width + height) + (+isClose + +touches) * share * costs.close
    if (Math.min(part.left, part.top) < 0) cost += share * costs.outside
    for (const sign of signs)
      if (isNear(sign, 0)) cost += costs.sign
      else if (isNear(sign, touching)) cost += costs.close
    const way = wayAlong(from, to)
    for (const other of others) {
      const isAlong = width > height === other.right - other.left > other.bottom - other.top
      cost += (isAlong ? share : 1) * costBeside(part, other, other.joins && way === other.way)
    }
    return cost
  }
  return { bend: costs.bends / 2, unit: costs.length, priceOf }
}
