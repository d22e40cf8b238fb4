import type { BoxArea } from '@/nodes'
import { across, apart, apartAlong, type BoxAxis, placeOn } from './boxAxes'
import { type Arrow, type Band, CLOSE, countBlocked, mostCovered, standing, type Step } from './flowGrid'

// Steps that stand almost on one line are brought onto it.

/** Steps of a column that go to different rows part or close up by no more than this. */
const TORN = 45

/** The place at which most of the steps were drawn; of several the first. */
function commonPlace(steps: Step[], axis: BoxAxis): number {
  const places = steps.map(({ box }) => placeOn(box, axis))
  const counts = places.map((place) => places.filter((other) => Math.abs(other - place) <= 1).length)
  return places[counts.indexOf(Math.max(...counts))]
}

/**
 * Brings steps onto one line that stand almost on it, after those that stand on one: first what an arrow joins, and what is
 * least out of it.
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
  const asideOn = (a: Step, b: Step, axis: BoxAxis) => Math.abs(placeOn(a.box, axis) - placeOn(b.box, axis))
  const pairs = steps.flatMap((a, index) =>
    steps.slice(index + 1).flatMap((b) => {
      const aside = asideOn(a, b, axis)
      // On both lines they would lie exactly on each other.
      if (aside > 1 && apart(a.box, b.box) < 0 && asideOn(a, b, across(axis)) <= 1) return []
      const limit = aside <= 1 ? Infinity : reach(a, b)
      return aside <= limit ? { a, b, aside, limit, isJoined: joined.has(`${a.node.id} ${b.node.id}`) } : []
    }),
  )
  // What stands on one line already goes to another one together.
  const rank = ({ aside, isJoined }: (typeof pairs)[number]) => (aside <= 1 ? 0 : isJoined ? 1 : 2)
  pairs.sort((one, other) => rank(one) - rank(other) || one.aside - other.aside)
  for (const { a, b, limit, isJoined } of pairs) {
    const [first, second] = [a[axis.at], b[axis.at]]
    if (first !== second)
      unite(steps, arrows, axis, [first, second], isJoined ? 2 * limit : 1.5 * limit, isJoined)
  }
}

/** Makes one band of two, at a place that takes no step farther than the limit from where it was drawn, if there is one. */
function unite(all: Step[], arrows: Arrow[], axis: BoxAxis, bands: Band[], limit: number, isJoined: boolean) {
  const { at } = axis
  const members = bands.flatMap(({ steps }) => steps)
  members.sort((a, b) => all.indexOf(a) - all.indexOf(b))
  const isSound = watchSteps(all, arrows, axis, members)
  for (const place of new Set([commonPlace(members, axis), ...bands.map((old) => old.place)])) {
    if (members.some(({ box }) => Math.abs(place - placeOn(box, axis)) > limit)) continue
    const band = { place, steps: members }
    for (const step of members) step[at] = band
    if (isSound(isJoined)) return
  }
  for (const old of bands) for (const step of old.steps) step[at] = old
}

/**
 * To be asked before steps go to another place on an axis. The answer tells whether that lays none onto others and none
 * into the way of an arrow or its word, and for steps that no arrow joins, whether it tears no column and no even gaps.
 */
function watchSteps(all: Step[], arrows: Arrow[], axis: BoxAxis, members: Step[]) {
  const { at, along } = axis
  const before = new Map(members.map((step) => [step, standing(step)]))
  const blocked = countBlocked(all, axis, arrows)
  const beforeOf = (step: Step) => before.get(step) ?? standing(step)
  const gap = (a: BoxArea, b: BoxArea) => apartAlong(a, b, across(axis))
  const isSqueezed = ({ from, to, room: { [at]: room } }: Arrow) => {
    if (room === undefined) return false
    const drawn = gap(beforeOf(from), beforeOf(to))
    return drawn > 0 && gap(standing(from), standing(to)) < Math.min(drawn, room) - 1
  }
  /** Between those that an arrow joins straight there is made room. */
  const willPart = (...pair: Step[]) =>
    arrows.some(({ from, to, room }) => room[at] !== undefined && pair.includes(from) && pair.includes(to))
  const isHarmed = (step: Step) => {
    const [from, to] = [before.get(step)!, standing(step)]
    return all.some((other) => {
      if (other === step) return false
      const now = standing(other)
      const gap = apart(to, now)
      const covered = mostCovered(to, now, axis.size)
      const least = gap > -covered && willPart(step, other) ? -covered : CLOSE
      return gap < least && gap < apart(from, before.get(other) ?? now) - 1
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
  return (isJoined: boolean) =>
    (isJoined || !members.some((step) => isTorn(step) || isOffMiddle(step))) &&
    !members.some(isHarmed) &&
    (isJoined || !arrows.some(isSqueezed)) &&
    countBlocked(all, axis, arrows) <= blocked
}
