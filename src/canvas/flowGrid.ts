import type { BoxArea, FlowNode } from '@/nodes'
import { type BoxAxis, gapAlong, inColumn, inRow, placeOn } from './boxAxes'

// The columns and rows of a flowchart: steps that stand almost on one line are brought onto it.

/** A step in the column (x) and the row (y) that it stands in. */
export interface Step {
  node: FlowNode
  /** As it was drawn, but on no other one. */
  box: BoxArea
  x: Band
  y: Band
}

/** The steps of a column or row, and where the middle of each is. */
export interface Band {
  place: number
  steps: Step[]
}

/** An arrow from one step to another. */
export interface Arrow {
  from: Step
  to: Step
  /** So much it needs between them on an axis, where it leaves the one and comes to the other along it. */
  room: { x?: number; y?: number }
  /** The one of the two that it leaves, or comes to, along an axis if it turns a corner to the other. */
  corner: { x?: Step; y?: Step }
}

/** Steps that follow each other keep so much room, */
export const ROOM = 20
/** and no two come closer than this. */
const CLOSE = 15
/** Steps of a column that go to different rows part or close up by no more than this. */
const TORN = 45
/** So far out of line, steps come into it sooner or later. */
export const IN_LINE = 30

/** The box of a step where it stands now. */
export const standing = ({ box: { width, height }, x, y }: Step): BoxArea => ({
  x: x.place - width / 2,
  y: y.place - height / 2,
  width,
  height,
})

/** How far two boxes are apart; less than nothing where they share ground. */
export const apart = (a: BoxArea, b: BoxArea): number =>
  Math.max(gapAlong(a, b, inColumn), gapAlong(b, a, inColumn), gapAlong(a, b, inRow), gapAlong(b, a, inRow))

/** Steps closer than this part by so much. */
const TOUCHING = 5
const PARTED = 40

/**
 * Where steps stand that lie partly on others: beside these, on the shorter way, if there is room. Those that an arrow
 * joins part by their gaps.
 */
export function partCovering(
  boxes: Map<FlowNode, BoxArea>,
  isJoined: (a: FlowNode, b: FlowNode) => boolean,
): Map<FlowNode, BoxArea> {
  const parted = new Map(boxes)
  for (const [node, box] of boxes) {
    const others = [...parted].filter(([other]) => other !== node)
    const covered = others.find(
      ([other, place]) =>
        apart(box, place) < TOUCHING && !liesIn(box, place) && !liesIn(place, box) && !isJoined(node, other),
    )?.[1]
    if (!covered) continue
    const way = (place: BoxArea) => Math.abs(place.x - box.x) + Math.abs(place.y - box.y)
    const [nearest] = [inColumn, inRow]
      .flatMap(({ along, length }) => [
        { ...box, [along]: covered[along] + covered[length] + PARTED },
        { ...box, [along]: covered[along] - box[length] - PARTED },
      ])
      .filter((place) => others.every(([, other]) => apart(place, other) >= CLOSE))
      .sort((a, b) => way(a) - way(b))
    if (nearest) parted.set(node, nearest)
  }
  return parted
}

const liesIn = (a: BoxArea, b: BoxArea) =>
  a.x >= b.x && a.y >= b.y && a.x + a.width <= b.x + b.width && a.y + a.height <= b.y + b.height

export const openGrid = (boxes: Map<FlowNode, BoxArea>): Step[] =>
  [...boxes].map(([node, box]) => {
    const step = { node, box } as Step
    for (const axis of [inColumn, inRow]) step[axis.at] = { place: placeOn(box, axis), steps: [step] }
    return step
  })

/** How many arrows lead between steps that stand on one line, with another one in their way. */
export function countBlocked(steps: Step[], axis: BoxAxis, arrows: Arrow[]): number {
  const { at, along, size } = axis
  return arrows.filter(({ from, to }) => {
    if (Math.abs(from[at].place - to[at].place) > IN_LINE) return false
    const [first, last] = [from[along].place, to[along].place].sort((a, b) => a - b)
    const isInWay = (step: Step) => Math.abs(step[at].place - from[at].place) < (step.box[size] + ROOM) / 2
    return steps.some((step) => step[along].place > first && step[along].place < last && isInWay(step))
  }).length
}

/** The place at which most of the steps were drawn; of several the first. */
function commonPlace(steps: Step[], axis: BoxAxis): number {
  const places = steps.map(({ box }) => placeOn(box, axis))
  const counts = places.map((place) => places.filter((other) => Math.abs(other - place) <= 1).length)
  return places[counts.indexOf(Math.max(...counts))]
}

/**
 * Brings steps onto one line that stand almost on it: those first that an arrow joins, and that are least out of it.
 * `reach` tells how far out of line two may be.
 */
export function lineUp(
  steps: Step[],
  arrows: Arrow[],
  axis: BoxAxis,
  reach: (a: Step, b: Step) => number,
): void {
  const joined = new Set(
    arrows.flatMap(({ from, to }) => [`${from.node.id} ${to.node.id}`, `${to.node.id} ${from.node.id}`]),
  )
  const pairs = steps.flatMap((a, index) =>
    steps.slice(index + 1).flatMap((b) => {
      const aside = Math.abs(placeOn(a.box, axis) - placeOn(b.box, axis))
      const limit = aside <= 1 ? Infinity : reach(a, b)
      return aside <= limit ? { a, b, aside, limit, isJoined: joined.has(`${a.node.id} ${b.node.id}`) } : []
    }),
  )
  pairs.sort((one, other) => +other.isJoined - +one.isJoined || one.aside - other.aside)
  for (const { a, b, limit, isJoined } of pairs) {
    const [first, second] = [a[axis.at], b[axis.at]]
    if (first !== second)
      unite(steps, arrows, axis, [first, second], isJoined ? 2 * limit : 1.5 * limit, isJoined)
  }
}

/**
 * Makes one band of two, unless that lays steps onto each other or into the way of an arrow, takes one too far from where
 * it was drawn or, for another that it has nothing to do with, tears a column or even gaps.
 */
function unite(all: Step[], arrows: Arrow[], axis: BoxAxis, bands: Band[], limit: number, isJoined: boolean) {
  const { at, along } = axis
  const alongIt = at === 'x' ? inRow : inColumn
  const members = bands.flatMap(({ steps }) => steps)
  members.sort((a, b) => all.indexOf(a) - all.indexOf(b))
  const before = new Map(members.map((step) => [step, standing(step)]))
  const blocked = countBlocked(all, axis, arrows)
  const beforeOf = (step: Step) => before.get(step) ?? standing(step)
  const gap = (a: BoxArea, b: BoxArea) => Math.max(gapAlong(a, b, alongIt), gapAlong(b, a, alongIt))
  const isSqueezed = ({ from, to, room: { [at]: room } }: Arrow) => {
    if (room === undefined) return false
    const drawn = gap(beforeOf(from), beforeOf(to))
    return drawn > 0 && gap(standing(from), standing(to)) < Math.min(drawn, room) - 1
  }
  const isHarmed = (step: Step) => {
    const [from, to] = [before.get(step)!, standing(step)]
    return all.some((other) => {
      if (other === step) return false
      const now = standing(other)
      const gap = apart(to, now)
      return gap < CLOSE && gap < apart(from, before.get(other) ?? now) - 1
    })
  }
  const shift = (step: Step) => step[at].place - placeOn(step.box, axis)
  const isTorn = (step: Step) =>
    step[along].steps.some((other) => Math.abs(shift(step) - shift(other)) > TORN)
  /** Whether a step has come out of the middle between two that arrows join it to. */
  const isOffMiddle = (step: Step) => {
    const drawnAt = (one: Step) => placeOn(beforeOf(one), axis)
    const beside = arrows
      .flatMap(({ from, to }) => (from === step ? to : to === step ? from : []))
      .filter((other) => Math.abs(other[along].place - step[along].place) <= 1)
    const sides = [-1, 1].map((way) => beside.filter((other) => way * (drawnAt(other) - drawnAt(step)) > 0))
    const aside = (boxOf: (one: Step) => BoxArea) => {
      const [first, second] = sides.map((some) =>
        Math.min(...some.map((other) => gap(boxOf(step), boxOf(other)))),
      )
      return Math.abs(first - second)
    }
    return aside(beforeOf) <= 2 && aside(standing) > 2 * CLOSE
  }
  for (const place of new Set([commonPlace(members, axis), ...bands.map((old) => old.place)])) {
    if (members.some(({ box }) => Math.abs(place - placeOn(box, axis)) > limit)) continue
    const band = { place, steps: members }
    for (const step of members) step[at] = band
    const isWhole = isJoined || !members.some((step) => isTorn(step) || isOffMiddle(step))
    const hasRoom = !members.some(isHarmed) && !arrows.some(isSqueezed)
    if (isWhole && hasRoom && countBlocked(all, axis, arrows) <= blocked) return
  }
  for (const old of bands) for (const step of old.steps) step[at] = old
}
