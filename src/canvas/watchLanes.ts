import { FlowContainerNode, type FlowNode } from '@/nodes'
import { across, apartAlong, gapAlong, inColumn, inRow, placeOn } from './boxAxes'
import type { DrawCanvas } from './DrawCanvas'
import { areUpright, asideIn, BESIDE_BORDER, isInPool, joinsLanes, placeInside, takeIntoLane } from './lanes'

/** So far beside the middle of their lane steps still keep to that. */
const NEAR_MIDDLE = 40
/** No step comes closer than this to the next one. */
const APART = 40

/** A step in a pool or around it, where it stood before, and the lane next to it. */
interface Step {
  node: FlowNode
  place: number
  next: { leader: FlowNode; before: number }
  /** Whether it stood behind all lanes. */
  isBehind: boolean
}

/**
 * To be asked before a hand resizes a pool. The answer is called before that takes in what it covers now: steps near the
 * middle of their lane stay there, and those that stood around the pool go along with the lane next to them, behind all
 * lanes only if need be. All steps stay where the pool is being laid over what was drawn before it, some lie across a
 * border, or one would overtake the next.
 */
export function watchLanes(canvas: DrawCanvas, pool: FlowNode): () => void {
  if (!canvas.isFlow || !(pool instanceof FlowContainerNode) || !pool.data.isComposite) return () => {}
  const axis = areUpright(pool) ? inColumn : inRow
  const placeOf = (node: FlowNode) => placeOn(node.data.style, axis)
  const move = (node: FlowNode, by: number) => {
    const offset = axis === inColumn ? { offsetX: by } : { offsetY: by }
    if (by) node.move(offset, { quiet: true, keepHolder: true })
  }
  const lanes = (pool.getCompositeItemNodes() as FlowContainerNode[]).map((lane) => {
    const leader = Math.abs(asideIn(lane, axis)) <= NEAR_MIDDLE ? lane : (lane.nodes[0] ?? lane)
    return {
      lane,
      leader,
      before: placeOf(leader),
      end: lane.data.style[axis.at] + lane.data.style[axis.size],
    }
  })
  if (!lanes.length) return () => {}

  const steps = canvas
    .data!.nodes.filter((node) => !node.data.hide && !node.data.isCompositeItem && isInPool(node))
    .filter((node) => (node.holder ? node.isChildOf(pool) : !node.data.isContainer))
    .map((node) => {
      const place = placeOf(node)
      const next = lanes.find(({ end }) => place < end)
      return { node, place, next: next ?? lanes.at(-1)!, isBehind: !next }
    })
  const held = steps.filter(({ node }) => node.holder)
  const isAcross = held.some(({ node }) => node.holder === pool && !joinsLanes(lanes[0].lane, node))

  return () => {
    const covers = (node: FlowNode, by = 0) => {
      const { x, y } = node.centerPos()
      return axis === inColumn ? pool.isInNodePos(x + by, y) : pool.isInNodePos(x, y + by)
    }
    const covered = steps.filter(({ node }) => !node.holder && covers(node))
    const wayOf = ({ next: { leader, before } }: Step) => placeOf(leader) - before
    const drawn = canvas.data!.nodes
    const isOlder = ({ node }: Step) => drawn.indexOf(node) < drawn.indexOf(pool)
    let isLaidOver = isAcross || (!!covered.length && [...held, ...covered].every(isOlder))
    // None that the pool covers now comes out of it again, nor onto the next one.
    const end = placeOn(pool.data.style, axis, 1) - BESIDE_BORDER
    const gap = (step: Step, next: Step) => gapAlong(step.node.data.style, next.node.data.style, across(axis))
    const isFacing = (step: Step, next: Step) =>
      apartAlong(step.node.data.style, next.node.data.style, axis) < 0
    const fromEnd = covered.toSorted((a, b) => b.place - a.place)
    const waysWith = (wayOf: (step: Step) => number) => {
      const ways = new Map<Step, number>(steps.map((step) => [step, isLaidOver ? 0 : wayOf(step)]))
      for (const [i, step] of fromEnd.entries()) {
        const ahead = fromEnd.slice(0, i).filter((next) => gap(step, next) >= 0 && isFacing(step, next))
        const rooms = ahead.map((next) => ways.get(next)! + Math.max(0, gap(step, next) - APART))
        const room = Math.max(0, Math.min(end - placeOn(step.node.data.style, axis, 1), ...rooms))
        ways.set(step, Math.min(ways.get(step)!, room))
      }
      return ways
    }
    const stayingWay = (step: Step) => (step.isBehind ? 0 : wayOf(step))
    const staying = waysWith(stayingWay)
    const hasRoom = covered.every((step) => isLaidOver || staying.get(step) === stayingWay(step))
    const ways = hasRoom ? staying : waysWith(wayOf)
    /** Whether a step would go with its lane onto one that stood behind it, or past that. */
    const overtakes = (step: Step, next: Step) => {
      const lengths = [step, next].map(({ node }) => node.data.style[axis.size])
      const apart = (lengths[0] + lengths[1]) / 2
      const before = next.place - step.place
      return isFacing(step, next) && before >= apart && before + ways.get(next)! - ways.get(step)! < apart
    }
    const inside = [...held, ...covered]
    if (inside.some((step) => covered.some((next) => overtakes(step, next)))) {
      isLaidOver = true
      for (const step of steps) ways.set(step, 0)
    }
    for (const [{ node, place }, way] of ways) {
      if (node.holder === pool && !isLaidOver) continue
      const by = place + way - placeOf(node)
      if (node.holder || covers(node, by)) move(node, by)
    }
    const nodes = steps
      .filter(({ node }) => (node.holder ? isLaidOver : covers(node)))
      .map(({ node }) => node)
    for (const { lane } of lanes) {
      const inLane = nodes.filter((node) => lane.covers(node))
      const [first, last] = [0, 1].map((part) =>
        inLane.map(({ data: { style } }) => placeOn(style, axis, part)),
      )
      const start = Math.min(...first)
      const { style } = lane.data
      const room = [style[axis.at], style[axis.at] + style[axis.size]] as const
      const by = placeInside(start, Math.max(...last) - start, room) - start
      for (const node of inLane) move(node, by)
    }
    for (const node of nodes) takeIntoLane(canvas, node)
  }
}
