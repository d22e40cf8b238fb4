import type { BoxArea } from '@/nodes'
import { across, apart, apartAlong, type BoxAxis, gapAlong, inColumn, inRow } from './boxAxes'
import { type Arrow, type Band, isBetween, mostCovered, standing, type Step } from './flowGrid'

// Where steps stand too close for what runs between them, all that stands beyond goes aside.

/** Between steps closer than this arrows can't be told apart: they part by so much. */
const TIGHT = 30
const PARTED = 40
/** A part of an arrow that turns a corner can't be seen if it is shorter: it gets so much. */
const SHORT = 15
const LEG = 25
/** Steps that cover each other by no more stand above each other. */
const TOUCHING = 5
/** Even gaps are whole pixels: so much may be missing. */
const SLACK = 1

/** Two steps, one before the other on an axis, and the gap that they need there. */
interface Pair {
  first: Step
  second: Step
  least: number
}

/** `runs` are the parts of arrows, as they are now. */
export function makeRoom(steps: Step[], arrows: Arrow[], runs: BoxArea[]): void {
  for (const axis of [inColumn, inRow]) {
    for (const { first, second, least } of tightPairs(steps, arrows, axis, runs)) {
      const missing = least - gapAlong(standing(first), standing(second), axis)
      if (missing > SLACK) part(steps, axis, [first[axis.along], second[axis.along]], missing)
    }
  }
}

/** Side by side, arrows need so much more between two steps. */
const SIDE_BY_SIDE = 15

/** How many arrows run between two steps, across the way from one to the other. */
function countBetween(first: Step, second: Step, runs: BoxArea[], axis: BoxAxis): number {
  const { along, length, at, size } = axis
  const [from, to] = [first.box[along] + first.box[length], second.box[along]]
  const [low, high] = [
    Math.min(first.box[at], second.box[at]),
    Math.max(...[first, second].map(({ box }) => box[at] + box[size])),
  ]
  const between = runs.filter((run) => run[length] < 1 && run[along] > from && run[along] < to)
  return between.filter((run) => run[at] < high && run[at] + run[size] > low).length
}

function tightPairs(steps: Step[], arrows: Arrow[], axis: BoxAxis, runs: BoxArea[]): Pair[] {
  const { along, length } = axis
  const gap = (a: Step, b: Step) => gapAlong(standing(a), standing(b), axis)
  const isFacing = (a: Step, b: Step) => apartAlong(standing(a), standing(b), across(axis)) < 0
  /** Whether an arrow between others leaves the one or comes to the other: it may turn between the two. */
  const isPassed = (...pair: Step[]) => {
    const [joining, others] = [2, 1].map((ends) =>
      arrows.filter(({ from, to }) => pair.filter((step) => step === from || step === to).length === ends),
    )
    const isAlong = ({ room, corner }: Arrow) => room[along] !== undefined || pair.includes(corner[along]!)
    return !joining.length && others.some(isAlong)
  }
  const neighbours = steps.flatMap((first) =>
    steps
      .filter((second) => gap(first, second) >= 0 && gap(first, second) < PARTED && isFacing(first, second))
      .filter((second) => gap(first, second) < TIGHT || isPassed(first, second))
      .map((second): Pair => ({ first, second, least: PARTED })),
  )
  const passed = steps.flatMap((first) =>
    steps
      .filter((second) => gap(first, second) >= 0 && isFacing(first, second))
      .flatMap((second): Pair[] => {
        const count = countBetween(first, second, runs, axis)
        return count > 1 ? [{ first, second, least: PARTED + count * SIDE_BY_SIDE }] : []
      }),
  )
  const between = arrows.flatMap(({ from, to }) => {
    const [first, last] = [from, to].sort((a, b) => a[along].place - b[along].place)
    return steps
      .filter((step) => step !== from && step !== to && isBetween(step.box, [from.box, to.box], axis))
      .flatMap((step): Pair[] => [
        { first, second: step, least: PARTED },
        { first: step, second: last, least: PARTED },
      ])
      .filter(({ first, second }) => gap(first, second) < TIGHT)
  })
  const joined = arrows.flatMap(({ from, to, room }): Pair[] => {
    // Between steps that cover each other it can't lead along the way.
    const least = room[along] ?? (apart(from.box, to.box) < 0 ? PARTED : undefined)
    const [first, second] = from[along].place <= to[along].place ? [from, to] : [to, from]
    if (least === undefined) return []
    const [free, isOver] = [gap(first, second), isFacing(first, second)]
    // Without a word an arrow that turns aside finds its way, but not along the borders of both.
    const needsRoom = least > TIGHT || isOver || free < SHORT
    const covered = isOver ? mostCovered(from.box, to.box, axis.length) : TOUCHING
    return needsRoom && free >= -covered ? [{ first, second, least }] : []
  })
  const turning = arrows.flatMap(({ from, to, corner }): Pair[] => {
    const step = corner.x && corner.y && corner[along]
    if (!step) return []
    const other = step === from ? to : from
    const [first, second] = from[along].place <= to[along].place ? [from, to] : [to, from]
    const leg = gap(first, second) + other.box[length] / 2
    return leg > 0 && leg < SHORT ? [{ first, second, least: LEG - other.box[length] / 2 }] : []
  })
  return [...neighbours, ...between, ...passed, ...joined, ...turning].sort(
    (a, b) => a.first[along].place - b.first[along].place,
  )
}

/** How far a step stands from the beginning of its lane, or of the paper. */
function roomBefore(step: Step, { along }: BoxAxis) {
  const { holder } = step.node
  if (!holder) return standing(step)[along]
  // The content of a turned one lies elsewhere than it is seen.
  const isTurned = !!holder.data.style.transform?.rotate
  const { left: x, top: y } = isTurned ? holder.borderPos() : holder.caculateNodePos()
  return standing(step)[along] - { x, y }[along]
}

/** Moves the fewer ones of what stands on this side of a gap, and beyond. */
function part(steps: Step[], axis: BoxAxis, [first, second]: Band[], by: number) {
  const { along } = axis
  const before = steps.filter((step) => step[along].place <= first.place)
  const behind = steps.filter((step) => step[along].place >= second.place)
  const hasRoom = before.every((step) => roomBefore(step, axis) >= by + PARTED)
  const [moved, way] = before.length < behind.length && hasRoom ? [before, -by] : [behind, by]
  for (const band of new Set(moved.map((step) => step[along]))) band.place += way
  for (const step of moved) step.box = { ...step.box, [along]: step.box[along] + way }
}
