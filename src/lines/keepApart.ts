import { type Area, inflate, type Point, seenFrom } from '@/geometry'
import { boxAround } from '@/base/turnedBox'
import { noteDetour, wayOf } from './detours'
import { areaOfPart, areTogether, labelHurdles, othersOf, overlap, sharedLength } from './othersOf'
import { countCrossing, crosses, leastClearance, meets } from './routing/around'
import type { RouteBox } from './routing/turned'
import type { SvgConnectorLine } from './SvgConnectorLine'
import { labelPlace } from './view/labelPlace'
import { REACH, wayPast } from './wayPast'

/**
 * What makes a way worse: each line that it crosses or lies on, the more the longer, each word or head that it strikes
 * out, and each shape close by or in the way; words and heads close by as well. Lines side by side cost the more the
 * closer they are. Two more bends and each unit of length count where one way is weighed against another.
 */
export const costs = {
  crossing: 3,
  covering: 8,
  named: 0.8,
  close: 1.6,
  short: 1.6,
  sign: 5,
  through: 100,
  outside: 4,
  bends: 3,
  length: 0.005,
}
/** Nearer than this to each other, in canvas units, lines are hard to tell apart. */
export const apart = 15
/** Closer than this, a way seems to touch a shape or a word. */
export const touching = 9
/** The first and the last part of a line stay so long that its heads can be seen. */
export const leastEnd = 25
/** Of a shorter last part only the head is seen. */
const leastSeen = 18
/** A word needs about so much of its line. */
const STRETCH = 40
/** No wider than this, a word finds room beside a line. */
const SHORT = 50
/** So long is a head. */
const HEAD = 12
const step = 10
/** A part that leads around something goes fewer steps than these farther out or in. */
const STEPS = 5
/** What a part may come near to where it goes farther out or in. */
const BEYOND = STEPS * step + apart
/** Among more lines than these no better place is looked for: that takes too long while a hand draws. */
const MANY = 60

/** A part of another line, or a border. */
interface Other extends Area {
  /** That one starts, or ends, where the line does: they may lie on each other where they run the same way. */
  joins: boolean
  /** Whether it runs down or to the right (1), or up or to the left (-1). */
  way?: number
  /** One of the two has a word: that has to stand on what is its own. */
  isNamed?: boolean
  isBorder?: boolean
  /** Whether that lies between the ends of the line, which has to cross it. */
  isBetween?: boolean
}

/** What a way can come too near to. */
export interface Surroundings {
  /** The shapes that the line joins, and others. */
  ends: RouteBox[]
  areas: Area[]
  others: Other[]
  /** Words and heads of other lines. */
  signs: Area[]
}

/**
 * Where a line crosses others, or lies on one that it has nothing to do with, its parts between two bends go to better
 * places. Where that doesn't help, it takes another way if it may.
 */
export function keepApart(line: SvgConnectorLine, shapes = othersOf(line), mayTurn = true) {
  const { line: route, start, end } = line
  if (route.list.length < 2 || [start, end].some(({ aim }) => aim?.box().isTimeline)) return
  const near = surroundingsOf(line, shapes, BEYOND)
  if (!near) return
  const before = [start, ...route.list.map(({ xEnd, yEnd }) => line.toCanvas({ x: xEnd, y: yEnd }))]
  const moved = moveParts(before, near)
  const way = mayTurn && costOf(moved, near) >= costs.crossing ? otherWay(line, moved, shapes, near) : moved
  if (way === before) return
  const last = wayOf(line)
  route.lead(way.slice(1).map(({ x, y }) => ({ x: x - start.x, y: y - start.y })))
  if (way !== moved) noteDetour(line, last)
  line.touch()
  line.paint(true)
}

/**
 * What lies so near to a line, of other lines those that count; nothing is told of a crowd. `words` keeps where the words
 * of others stand, for who asks again.
 */
export function surroundingsOf(
  line: SvgConnectorLine,
  shapes: Area[],
  reach: number,
  { counts = (other: SvgConnectorLine) => other.visible, words = new Map<SvgConnectorLine, Area>() } = {},
): Surroundings | undefined {
  const bounds = inflate(line.canvasBounds(), reach)
  const isNear = (area: Area) => overlap(area, bounds)
  const others = line.canvas.allLines().filter((other) => other !== line && counts(other))
  const near = others.filter((other) => isNear(other.canvasBounds()))
  if (near.length > MANY) return undefined
  const parts = near.flatMap((other) => {
    const joins = areJoined(line, other)
    const isNamed = [line, other].some((one) => one.labelText('middle'))
    return other.drawnSegments().map((part) => {
      const { xStart: x, yStart: y, xEnd, yEnd } = part
      return { ...areaOfPart(part), joins, isNamed, way: wayAlong({ x, y }, { x: xEnd, y: yEnd }) }
    })
  })
  const named = near.filter((other) => other.labelText('middle'))
  const hurdles = named.some((other) => !words.has(other)) ? labelHurdles(line.canvas) : []
  const wordOf = (other: SvgConnectorLine) => {
    const { box, beside } = labelPlace(other, 'middle', hurdles)
    const isShort = box.right - box.left <= SHORT
    // It makes way for the line where it has room to.
    const makesWay = isShort || (!beside && !hurdles.some((area) => overlap(area, box)))
    return makesWay ? box : labelPlace(other, 'middle', hurdles, others).box
  }
  for (const other of named) if (!words.has(other)) words.set(other, wordOf(other))
  const edges = (line.canvas.options.edgesNow?.() ?? []).filter(isNear)
  return {
    ends: [line.start, line.end].flatMap(({ aim }) => aim?.area() ?? []),
    areas: shapes.filter(isNear),
    others: [...parts, ...edges.map((edge) => borderOf(thin(edge), line))],
    signs: [
      ...named.map((other) => words.get(other)!),
      ...near.filter((other) => !areTogether(other.end, line.end)).map(headOf),
    ],
  }
}

function borderOf(edge: Area, { start, end }: SvgConnectorLine): Other {
  const liesBetween = (a: number, b: number, from: number, to: number) =>
    from === to && (a - from) * (b - from) < 0
  const isBetween =
    liesBetween(start.x, end.x, edge.left, edge.right) || liesBetween(start.y, end.y, edge.top, edge.bottom)
  return { ...edge, joins: false, isBorder: true, isBetween }
}

/** Whether a line runs through the head of another one. */
export const strikesHead = (line: SvgConnectorLine, other: SvgConnectorLine) =>
  !areTogether(line.end, other.end) &&
  line.drawnSegments().some((part) => overlap(areaOfPart(part), headOf(other)))

/** Where the head of a line lies on its last part. */
function headOf(line: SvgConnectorLine): Area {
  const { xStart, yStart, xEnd: x, yEnd: y } = line.drawnSegments().at(-1)!
  const share = Math.min(1, HEAD / (Math.hypot(xStart - x, yStart - y) || 1))
  return inflate(
    boxAround([
      { x, y },
      { x: x + (xStart - x) * share, y: y + (yStart - y) * share },
    ]),
    2,
  )
}

/** Another way is less than so many times as long. */
const DETOUR = 2.1

/** A way past the signs of other lines, past these too, or one with more bends, if it is worth its length and these. */
function otherWay(line: SvgConnectorLine, way: Point[], shapes: Area[], near: Surroundings): Point[] {
  if (near.ends.some(({ turned }) => turned)) return way
  const around = surroundingsOf(line, shapes, REACH + BEYOND) ?? near
  const [{ x, y }] = way
  const signs = [...shapes, ...around.signs.map((area) => inflate(area, step))]
  const lines = around.others.filter(({ joins, isBorder }) => !joins && !isBorder)
  const ways = [signs, [...signs, ...lines]].flatMap((others) => {
    const past = wayPast(line, others)
    return past ? [[way[0], ...past.map((point) => ({ x: x + point.x, y: y + point.y }))]] : []
  })
  if (way.length === 3) ways.push(withMoreBends(way))
  if (way.length === 4) ways.push(withMiddlePart(way))
  const [outside] = waysOutside(way, around.areas)
    .map((other) => ({ other, price: priceOf(other, around) }))
    .sort((a, b) => a.price - b.price)
  if (outside) ways.push(outside.other)
  return ways
    .map((other) => moveParts(other, around))
    .filter((other) => lengthOf(other) < DETOUR * lengthOf(way))
    .filter((other) => lengthOf(other.slice(-2)) >= Math.min(leastEnd, lengthOf(way.slice(-2))))
    .reduce((best, other) => (priceOf(other, around) < priceOf(best, around) ? other : best), way)
}

/** What a way costs, with its bends and its length. */
export const priceOf = (way: Point[], near: Surroundings) => costOf(way, near) + plainPriceOf(way)

/** The same without anything near it. */
export const plainPriceOf = (way: Point[]) => (costs.bends / 2) * way.length + costs.length * lengthOf(way)

const lengthOf = (way: Point[]) =>
  way.slice(1).reduce((sum, { x, y }, i) => sum + Math.abs(x - way[i].x) + Math.abs(y - way[i].y), 0)

/**
 * Moves each part between two bends to where the way costs least. One that would lie on another line even so may turn
 * right behind its start.
 */
function moveParts(way: Point[], around: Surroundings, leastStart = leastEnd): Point[] {
  let cost = costOf(way, around)
  for (let part = 1; part < way.length - 2 && cost; part++) {
    const at = (['y', 'x'] as const).find((at) => Math.abs(way[part][at] - way[part + 1][at]) < 0.01)
    for (const place of at ? placesFor(part, at, way, around.others, leastStart) : []) {
      const moved = way.map((point, i) => (i === part || i === part + 1 ? { ...point, [at!]: place } : point))
      const movedCost = costOf(moved, around)
      if (movedCost < cost) [way, cost] = [moved, movedCost]
    }
  }
  return cost >= costs.covering && leastStart > step ? moveParts(way, around, step) : way
}

/** One that goes past both its ends, seen from the side, can also do so on the far side of what stands there. */
function waysOutside([start, first, last, end, ...more]: Point[], areas: Area[]): Point[][] {
  if (!end || more.length) return []
  const at = Math.abs(first.x - last.x) < 0.01 ? 'x' : 'y'
  const side = Math.sign(first[at] - start[at])
  if (!side || side !== Math.sign(last[at] - end[at])) return []
  const edge = at === 'x' ? (side < 0 ? 'left' : 'right') : side < 0 ? 'top' : 'bottom'
  const places = new Set(areas.map((area) => area[edge] + side * apart))
  return [...places]
    .filter((place) => side * (place - first[at]) > 0)
    .map((place) => [start, { ...first, [at]: place }, { ...last, [at]: place }, end])
}

/** A way with a single bend has no part that can go aside: here it has two, half way between its ends. */
function withMoreBends([start, bend, end]: Point[]): Point[] {
  const middle = { x: (start.x + end.x) / 2, y: (start.y + end.y) / 2 }
  const isUpright = Math.abs(start.x - bend.x) < 1
  return isUpright
    ? [start, { x: start.x, y: middle.y }, middle, { x: middle.x, y: end.y }, end]
    : [start, { x: middle.x, y: start.y }, middle, { x: end.x, y: middle.y }, end]
}

/** Two that have to change places between the same two rows lie on each other at both ends, unless one crosses in the middle. */
function withMiddlePart([start, first, last, end]: Point[]): Point[] {
  const at = Math.abs(first.x - last.x) < 0.01 ? 'y' : 'x'
  const across = at === 'x' ? 'y' : 'x'
  const [middle, third] = [(first[at] + last[at]) / 2, (end[across] - start[across]) / 4]
  const from = { ...first, [across]: start[across] + third }
  const to = { ...last, [across]: end[across] - third }
  return [start, from, { ...from, [at]: middle }, { ...to, [at]: middle }, to, end]
}

/** Whether a line runs along a border, where it can't be seen, or along a part of another line. */
export const liesOn = (line: SvgConnectorLine, edges: Area[], least = apart) =>
  line.drawnSegments().some((part) => edges.some((edge) => sharedLength(areaOfPart(part), edge) > least))

/** Whether two lines start, or end, on the same dot: they may lie on each other. */
export const areJoined = (one: SvgConnectorLine, other: SvgConnectorLine) =>
  areTogether(one.start, other.start) || areTogether(one.end, other.end)

/** The middle of a border: on it a line can't be seen. */
function thin({ left, top, right, bottom }: Area): Area {
  const [x, y] = [(left + right) / 2, (top + bottom) / 2]
  return right - left < bottom - top ? { left: x, right: x, top, bottom } : { left, right, top: y, bottom: y }
}

/**
 * Where a part can run, the nearest places first, also on lines that it may join. Between the ends of its neighbours it
 * stays between them, and beyond both, where it leads around something, it stays beyond. To stay within a border it may
 * turn right behind its start, where no head is.
 */
function placesFor(part: number, at: 'x' | 'y', way: Point[], others: Other[], leastStart: number): number[] {
  const own = way[part][at]
  const ends = [part - 1, part + 2]
  const [low, high] = ends.map((end) => way[end][at]).sort((a, b) => a - b)
  const gap = high - low
  const isBetween = own > low && own < high
  const isNarrow = isBetween && gap < 2 * leastEnd
  const roomAt = (end: number) => {
    if (end > 0 && end < way.length - 1) return step
    // Between two shapes that are close together the head gets most of it.
    return isNarrow ? gap * (end ? 0.6 : 0.15) : end ? leastEnd : leastStart
  }
  const by = isBetween && gap < 200 ? step / 2 : step
  const reach = isBetween ? gap : STEPS * step
  const steps = Array.from({ length: Math.ceil(reach / by) }, (_, i) => i * by)
  const placeOf = (other: Other) => other[at === 'x' ? 'left' : 'top']
  const joined = others.filter(({ joins }) => joins).map(placeOf)
  const besideBorders = others
    .filter(({ isBorder }) => isBorder)
    .flatMap((border) => [-apart, -step / 2, step / 2, apart].map((by) => placeOf(border) + by))
  // Where there is little room, it may be just enough.
  const besideLines =
    leastStart < leastEnd ? others.flatMap((other) => [-apart, apart].map((by) => placeOf(other) + by)) : []
  const hasRoom = (place: number, atStart = roomAt(0)) =>
    Math.abs(place - own) <= reach &&
    ends.every((end) => {
      const away = place - way[end][at]
      return (
        Math.sign(away) === Math.sign(own - way[end][at]) && Math.abs(away) >= (end ? roomAt(end) : atStart)
      )
    })
  // The cells of a table have many borders on one line.
  const places = new Set([
    ...[...joined, ...besideLines, ...steps.flatMap((by) => [own - by, own + by])].filter((place) =>
      hasRoom(place),
    ),
    ...besideBorders.filter((place) => hasRoom(place, step / 2)),
  ])
  return [...places].sort((a, b) => Math.abs(a - own) - Math.abs(b - own))
}

function costOf(way: Point[], { ends, areas, others, signs }: Surroundings): number {
  const [start, ...bends] = way
  const seen = bends.map(({ x, y }) => ({ x: x - start.x, y: y - start.y }))
  const [joined, passed, marks] = [ends, areas, signs].map((some) =>
    some.map((area) => seenFrom(start, area)),
  )
  const met = [
    ...joined.filter((area) => crosses(seen, area, leastClearance)),
    ...passed.filter((area) => meets(seen, area)),
  ]
  const close =
    [...joined, ...passed].reduce((sum, area) => sum + countCrossing(seen, area, apart), 0) +
    passed.filter((area) => crosses(seen, area, touching)).length +
    marks.filter((area) => crosses(seen, area, step)).length
  const struck = marks.filter((area) => crosses(seen, area))
  const isShort = lengthOf(way.slice(-2)) < leastSeen
  let cost =
    costs.through * met.length +
    costs.close * close +
    costs.sign * struck.length +
    (isShort ? costs.short : 0)
  if (bends.some(({ x, y }) => Math.min(x, y) < 0)) cost += costs.outside
  bends.forEach((to, i) => {
    const part = boxAround([way[i], to])
    const along = wayAlong(way[i], to)
    for (const other of others) cost += costBeside(part, other, other.joins && along === other.way)
  })
  return cost
}

export const wayAlong = (from: Point, to: Point) =>
  Math.sign(Math.round(to.x - from.x) + Math.round(to.y - from.y))

/** What a part costs beside one of another line, which it may join. */
export function costBeside(part: Area, other: Other, mayJoin: boolean): number {
  if (!overlap(part, other, apart)) return 0
  const isUpright = part.bottom - part.top > part.right - part.left
  const [from, to, low, high] = isUpright
    ? (['top', 'bottom', 'left', 'right'] as const)
    : (['left', 'right', 'top', 'bottom'] as const)
  if (other[high] - other[low] >= 1) {
    // Two bends that touch look like a crossing.
    const inside = other.joins ? 1 : -1
    const isCrossed =
      part[low] > other[low] + inside &&
      part[low] < other[high] - inside &&
      other[from] > part[from] + inside &&
      other[to] < part[to] - inside
    return isCrossed && !other.isBetween ? costs.crossing : 0
  }
  const distance = Math.abs(part[low] - other[low])
  const length = Math.min(part[to], other[to]) - Math.max(part[from], other[from])
  // Two that go on from each other look like one, but not where both turn to the same end.
  if (length <= (other.joins ? 1 : -apart) || distance >= apart) return 0
  if (distance < 2 && mayJoin) return other.isNamed && length > STRETCH ? costs.named : 0
  if (distance < 2) return costs.covering * (1 + Math.max(0, length) / 1000)
  return costs.covering * (1 - distance / apart) ** 3
}
