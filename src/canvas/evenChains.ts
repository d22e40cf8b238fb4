import { across, apart, apartAlong, type BoxAxis, gapAlong, placeOn } from './boxAxes'
import { evenBetween, evenFrom, type Gap } from './evenGaps'
import { type Arrow, type Band, countBlocked, IN_LINE, ROOM, standing, type Step } from './flowGrid'

// The steps of a column get even gaps. Rows move as one for it, so that no step leaves its own.

/** How far the second of two bands at least lies behind the first. */
type Distances = Map<Band, Map<Band, number>>

const bandsOf = (steps: Step[], along: 'x' | 'y') =>
  [...new Set(steps.map((step) => step[along]))].sort((a, b) => a.place - b.place)

/** Steps that were drawn farther apart should keep so much between them, and at least so much. */
const WANTED = 40
const APART = 30

/**
 * What keeps the bands along an axis apart: steps that follow each other there, and arrows. `needed` distances no step
 * goes below, `wanted` ones the gaps of a chain leave to what stands beside it.
 */
function distancesOf(steps: Step[], axis: BoxAxis, arrows: Arrow[]) {
  const [needed, wanted]: Distances[] = [new Map(), new Map()]
  const note = (distances: Distances, from: Band, to: Band, least: number) => {
    const known = distances.get(from) ?? new Map<Band, number>()
    distances.set(from, known.set(to, Math.max(least, known.get(to) ?? 0)))
  }
  const part = (a: Step, b: Step, room: number) => {
    const gap = gapAlong(standing(a), standing(b), axis)
    const [first, second] = [a[axis.along], b[axis.along]]
    if (gap < 0 || first === second) return
    const touching = second.place - first.place - gap
    note(needed, first, second, touching + Math.min(gap, room))
    note(wanted, first, second, touching + Math.min(gapAlong(a.box, b.box, axis), Math.max(room, WANTED)))
  }
  for (const a of steps) {
    for (const b of steps) {
      const [one, other] = [standing(a), standing(b)]
      // Beside each other they would leave no room for an arrow between them.
      const beside = apartAlong(one, other, across(axis))
      if (beside < ROOM) part(a, b, APART)
    }
  }
  for (const { from, to, room, corner } of arrows) {
    const { [axis.along]: least } = room
    if (least !== undefined) {
      part(from, to, least)
      part(to, from, least)
    }
    const { [axis.along]: side } = corner
    if (!side) continue
    // Behind the side that it leaves there is the middle of the other.
    const bands = [side[axis.along], (side === from ? to : from)[axis.along]]
    const half = side.box[axis.length] / 2
    const way = Math.abs(bands[0].place - bands[1].place) - half
    const [first, second] = bands.sort((a, b) => a.place - b.place)
    if (way <= 0) continue
    note(needed, first, second, half + Math.min(way, ROOM))
    note(wanted, first, second, half + Math.min(way, WANTED))
  }
  return { needed, wanted }
}

/** The least distance from one band to another, with all that stands between them. */
function leastBetween(bands: Band[], distances: Distances, from: Band, to: Band): number {
  const reached = new Map([[from, 0]])
  for (const band of bands.slice(bands.indexOf(from), bands.indexOf(to))) {
    const way = reached.get(band)
    if (way === undefined) continue
    for (const [next, least] of distances.get(band) ?? [])
      reached.set(next, Math.max(way + least, reached.get(next) ?? 0))
  }
  return reached.get(to) ?? 0
}

/** So many times as wide as another, a gap beside other steps is no uneven one. */
const WIDER = 2

/** The even gaps of a chain, of which some steps stay. */
function evenGapsOf(
  gaps: Gap[],
  staying: number[],
  wayOf: (from: number, to: number) => number,
  usual?: number,
) {
  const [first, last] = [staying[0] ?? 0, staying.at(-1) ?? 0]
  return [
    ...evenFrom(gaps.slice(0, first).reverse()).reverse(),
    ...staying.slice(1).flatMap((to, i) => evenBetween(gaps.slice(staying[i], to), wayOf(staying[i], to))),
    ...evenFrom(gaps.slice(last), usual),
  ]
}

/** By so much gaps differ that were meant to be even. */
const ALMOST_EVEN = 12

/**
 * Gives the steps of each chain even gaps, the longest first, and of several the one that has them. What stands level with
 * them comes along. A chain that meets others at two places keeps these.
 */
export function evenChains(steps: Step[], axis: BoxAxis, chains: Step[][], arrows: Arrow[]): void {
  const { along, length } = axis
  const { needed, wanted } = distancesOf(steps, axis, arrows)
  const settled = new Set<Band>()
  let usual: number | undefined
  const drawnGaps = (chain: Step[]) =>
    chain.slice(1).map(({ box }, index) => gapAlong(chain[index].box, box, axis))
  const isEven = (chain: Step[]) =>
    Math.max(...drawnGaps(chain)) - Math.min(...drawnGaps(chain)) <= ALMOST_EVEN
  for (const chain of chains.toSorted((a, b) => b.length - a.length || +isEven(b) - +isEven(a))) {
    const bands = bandsOf(steps, along)
    const line = chain.map((step) => step[along])
    const sizes = chain.slice(1).map((step, index) => (step.box[length] + chain[index].box[length]) / 2)
    const drawn = drawnGaps(chain)
    const gaps = sizes.map((size, index): Gap => {
      const [from, to] = [chain[index], chain[index + 1]]
      const arrow = arrows.find((one) => [one.from, one.to].every((end) => end === from || end === to))
      const least = Math.max(
        leastBetween(bands, wanted, from[along], to[along]) - size,
        arrow?.room[along] ?? ROOM,
      )
      // It was made so wide for what stands beside it.
      const isBeside = ({ box }: Step) => gapAlong(from.box, box, axis) > 0 && gapAlong(box, to.box, axis) > 0
      const isWide = drawn[index] > WIDER * Math.min(...drawn) && steps.some(isBeside)
      return { size: drawn[index], least: isWide ? Math.max(least, drawn[index]) : least }
    })
    const staying = line.flatMap((band, index) => (settled.has(band) ? index : []))
    const wayOf = (from: number, to: number) =>
      line[to].place - line[from].place - sumOf(sizes.slice(from, to))
    const even = evenGapsOf(gaps, staying, wayOf, usual)
    // Two steps alone set no example.
    if (chain.length > 2) usual ??= Math.min(...even)

    const wayTo = (index: number) => sumOf([...even.slice(0, index), ...sizes.slice(0, index)])
    const [first = 0] = staying
    const places = new Map([...settled].map((band) => [band, band.place]))
    for (const [index, band] of line.entries())
      if (!settled.has(band)) places.set(band, line[first].place + wayTo(index) - wayTo(first))
    const before = new Map(bands.map((band) => [band, band.place]))
    const blocked = countBlocked(steps, across(axis), arrows)
    for (const distances of [wanted, needed]) {
      if (follow(bands, distances, places) && countBlocked(steps, across(axis), arrows) <= blocked) break
      for (const band of bands) band.place = before.get(band)!
    }
    for (const band of line) settled.add(band)
  }
  const chained = new Set(chains.flat())
  for (const step of steps) if (!chained.has(step)) stayBetween(steps, step, axis, arrows)
}

/** A step in the middle between two branches stays there if no arrow joins it to its column, or row, and that goes far. */
function stayBetween(steps: Step[], step: Step, axis: BoxAxis, arrows: Arrow[]) {
  const { along } = axis
  const band = step[along]
  const drawn = ({ box }: Step) => placeOn(box, across(axis))
  const joined = arrows.flatMap(({ from, to }) => (from === step ? to : to === step ? from : []))
  const branches = arrows.flatMap(({ from, to }) => (from === step ? to : []))
  const sides = new Set(branches.map((other) => Math.sign(drawn(other) - drawn(step))))
  if (!sides.has(1) || !sides.has(-1) || joined.some((other) => other[along] === band)) return
  const way = sumOf(joined.map((other) => other[along].place - drawn(other))) / joined.length
  const place = Math.round(drawn(step) + way)
  if (Math.abs(place - band.place) <= IN_LINE) return
  step[along] = { place, steps: [step] }
  if (steps.some((other) => other !== step && apart(standing(step), standing(other)) < ROOM))
    step[along] = band
  else band.steps = band.steps.filter((other) => other !== step)
}

const sumOf = (values: number[]) => values.reduce((sum, value) => sum + value, 0)

/** On whole pixels something may come so much too near. */
const SLACK = 2

/** Brings bands to their new places, and others out of their way. Answers whether there is room for these. */
function follow(bands: Band[], distances: Distances, places: Map<Band, number>): boolean {
  const free = bands.filter((band) => !places.has(band))
  const wayFrom = (a: Band, b: Band) => distances.get(a)?.get(b) ?? -Infinity
  for (const [band, place] of places) band.place = place
  for (const band of free)
    band.place = Math.max(band.place, ...bands.map((other) => other.place + wayFrom(other, band)))
  for (const band of free.toReversed())
    band.place = Math.min(band.place, ...bands.map((other) => other.place - wayFrom(band, other)))
  return bands.every((a) => bands.every((b) => b.place - a.place >= wayFrom(a, b) - SLACK))
}
