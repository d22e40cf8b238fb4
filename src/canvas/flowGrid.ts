import type { BoxArea, FlowNode } from '@/nodes'
import { across, apart, apartAlong, type BoxAxis, gapAlong, inColumn, inRow, placeOn } from './boxAxes'

// The columns and rows of a flowchart.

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
export const CLOSE = 15
/** So far out of line, steps come into it sooner or later. */
export const IN_LINE = 30

/** Steps that cover no more of each other than half of the smaller one were meant to stand beside each other. */
export const mostCovered = (a: BoxArea, b: BoxArea, length: BoxAxis['length']) =>
  Math.min(a[length], b[length]) / 2

/** The box of a step where it stands now. */
export const standing = ({ box: { width, height }, x, y }: Step): BoxArea => ({
  x: x.place - width / 2,
  y: y.place - height / 2,
  width,
  height,
})

/** Steps closer than this part by so much. */
const TOUCHING = 5
const PARTED = 40
/** Out of its line a step goes only where the way along it is so much longer. */
const OUT_OF_LINE = 200

/** Whether a box was put between two others that follow each other along an axis, however little room there is. */
export function isBetween(box: BoxArea, ends: BoxArea[], axis: BoxAxis): boolean {
  const [first, last] = ends.toSorted((a, b) => a[axis.along] - b[axis.along])
  const isBehind = (a: BoxArea, b: BoxArea) => gapAlong(a, b, axis) >= -mostCovered(a, b, axis.length)
  return (
    isBehind(first, box) && isBehind(box, last) && ends.every((end) => apartAlong(end, box, across(axis)) < 0)
  )
}

/**
 * Where steps stand that lie partly on others: beside these, on the shorter way, if there is room. Those that an arrow
 * joins part by their gaps, and so do those that were put between two of them.
 */
export function partCovering(
  boxes: Map<FlowNode, BoxArea>,
  isJoined: (a: FlowNode, b: FlowNode) => boolean,
): Map<FlowNode, BoxArea> {
  const parted = new Map(boxes)
  for (const [node, box] of boxes) {
    const others = [...parted].filter(([other]) => other !== node)
    /** Whether the one was put between the other and a step that an arrow joins that to. */
    const isPutBetween = (one: BoxArea, [other, place]: [FlowNode, BoxArea]) =>
      others.some(
        ([next, end]) =>
          isJoined(other, next) && [inColumn, inRow].some((axis) => isBetween(one, [place, end], axis)),
      )
    const covered = others.find(
      ([other, place]) =>
        apart(box, place) < TOUCHING &&
        !liesIn(box, place) &&
        !liesIn(place, box) &&
        (!isJoined(node, other) || isHidden(box, place)) &&
        !isPutBetween(box, [other, place]) &&
        !isPutBetween(place, [node, box]),
    )?.[1]
    if (!covered) continue
    // What the hand has put into line stays there.
    const inLine = [covered, ...others.flatMap(([other, place]) => (isJoined(node, other) ? place : []))]
    const leaves = (place: BoxArea, axis: BoxAxis) =>
      place[axis.at] !== box[axis.at] &&
      inLine.some((other) => Math.abs(placeOn(box, axis) - placeOn(other, axis)) <= 1)
    const way = (place: BoxArea) =>
      Math.abs(place.x - box.x) +
      Math.abs(place.y - box.y) +
      ([inColumn, inRow].some((axis) => leaves(place, axis)) ? OUT_OF_LINE : 0)
    const isFree = (place: BoxArea) => others.every(([, other]) => apart(place, other) >= CLOSE)
    const [nearest] = [inColumn, inRow]
      .flatMap(({ along, length }) => [
        (gap: number) => ({ ...box, [along]: covered[along] + covered[length] + gap }),
        (gap: number) => ({ ...box, [along]: covered[along] - box[length] - gap }),
      ])
      .flatMap((beside) => [PARTED, CLOSE].map(beside).find(isFree) ?? [])
      .sort((a, b) => way(a) - way(b))
    if (nearest) parted.set(node, nearest)
  }
  return parted
}

/** Whether steps cover so much of each other that nobody can tell how they were meant to stand. */
const isHidden = (a: BoxArea, b: BoxArea) =>
  [inColumn, inRow].every((axis) => apartAlong(a, b, axis) < -mostCovered(a, b, axis.length))

const liesIn = (a: BoxArea, b: BoxArea) =>
  a.x >= b.x && a.y >= b.y && a.x + a.width <= b.x + b.width && a.y + a.height <= b.y + b.height

export const openGrid = (boxes: Map<FlowNode, BoxArea>): Step[] =>
  [...boxes].map(([node, box]) => {
    const step = { node, box } as Step
    for (const axis of [inColumn, inRow]) step[axis.at] = { place: placeOn(box, axis), steps: [step] }
    return step
  })

/**
 * How many arrows lead between steps that stand on one line, or around a corner, with another one in their way, and around
 * how many corners they lie on each other.
 */
export function countBlocked(steps: Step[], axis: BoxAxis, arrows: Arrow[]): number {
  const turning = arrows.flatMap((arrow) => legsOf(arrow) ?? [])
  const lying = turning.filter((one, i) => turning.slice(i + 1).some((other) => lieOnEachOther(one, other)))
  const blocked = arrows.filter((arrow) => isBlocked(steps, axis, arrow))
  return blocked.length + turning.filter((legs) => isCut(steps, legs, arrows)).length + lying.length
}

function isBlocked(steps: Step[], { at, along, size }: BoxAxis, { from, to, room }: Arrow) {
  if (room[along] === undefined) return false
  const [first, last] = [from[along].place, to[along].place].sort((a, b) => a - b)
  const isInWay = (step: Step) =>
    [from, to].every((end) => Math.abs(step[at].place - end[at].place) < (step.box[size] + ROOM) / 2)
  return steps.some((step) => step[along].place > first && step[along].place < last && isInWay(step))
}

/** An arrow passes a step by so much. */
const PASSING = 8

/** The two parts of an arrow with one corner, first the level one. */
interface Legs extends Arrow {
  legs: BoxArea[]
}

function legsOf(arrow: Arrow): Legs | undefined {
  const { x: level, y: upright } = arrow.corner
  if (!level || !upright) return undefined
  const [x, y] = [upright.x.place, level.y.place]
  return {
    ...arrow,
    legs: [
      { x: Math.min(level.x.place, x), y, width: Math.abs(level.x.place - x), height: 0 },
      { x, y: Math.min(upright.y.place, y), width: 0, height: Math.abs(upright.y.place - y) },
    ],
  }
}

const lieOnEachOther = (one: Legs, other: Legs) =>
  one.from !== other.from &&
  one.to !== other.to &&
  one.legs.some((leg, i) => apart(leg, other.legs[i]) < PASSING)

/**
 * Whether another step stands on the way of an arrow with one corner. One from which an arrow leads to the same step may
 * if it was drawn beside that way: the two go on together then.
 */
function isCut(steps: Step[], { from, to, legs }: Legs, arrows: Arrow[]) {
  const isOnWay = (box: BoxArea, reach: number) => legs.some((leg) => apart(box, leg) < reach)
  const mayStand = (step: Step) =>
    isOnWay(step.box, IN_LINE) && arrows.some((arrow) => arrow.from === step && arrow.to === to)
  return steps.some(
    (step) => step !== from && step !== to && isOnWay(standing(step), PASSING) && !mayStand(step),
  )
}
