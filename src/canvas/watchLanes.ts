import { FlowContainerNode, type FlowNode } from '@/nodes'
import { inColumn, inRow, placeOn } from './boxAxes'
import type { DrawCanvas } from './DrawCanvas'
import { areUpright, asideIn, BESIDE_BORDER, isInPool, joinsLanes, placeInside, takeIntoLane } from './lanes'

/** So far beside the middle of their lane steps still keep to that. */
const NEAR_MIDDLE = 40

/**
 * To be asked before a hand resizes a pool. The answer is called before that takes in what it covers now: steps near the
 * middle of their lane stay there, and those that stood around the pool go along with the lane next to them. All steps stay
 * where the pool is being laid over what was drawn before it, or some lie across a border.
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
      return { node, place, next: lanes.find(({ end }) => place < end) ?? lanes.at(-1)! }
    })
  const held = steps.filter(({ node }) => node.holder)
  const isAcross = held.some(({ node }) => node.holder === pool && !joinsLanes(lanes[0].lane, node))

  return () => {
    const covers = (node: FlowNode, by = 0) => {
      const { x, y } = node.centerPos()
      return axis === inColumn ? pool.isInNodePos(x + by, y) : pool.isInNodePos(x, y + by)
    }
    const covered = steps.filter(({ node }) => !node.holder && covers(node))
    const wayOf = ({ next: { leader, before } }: (typeof steps)[number]) => placeOf(leader) - before
    const drawn = canvas.data!.nodes
    const isOlder = ({ node }: (typeof steps)[number]) => drawn.indexOf(node) < drawn.indexOf(pool)
    const isLaidOver = isAcross || (!!covered.length && [...held, ...covered].every(isOlder))
    /** None that the pool covers now comes out of it again, and none comes closer to another one. */
    const roomFor = ({ next }: (typeof steps)[number]) => {
      const ends = covered
        .filter((step) => step.next === next)
        .map(({ node }) => placeOn(node.data.style, axis, 1))
      return Math.max(0, placeOn(pool.data.style, axis, 1) - BESIDE_BORDER - Math.max(...ends))
    }
    const ways = steps.map((step) => {
      if (isLaidOver) return 0
      return covered.includes(step) ? Math.min(wayOf(step), roomFor(step)) : wayOf(step)
    })
    steps.forEach(({ node, place }, index) => {
      if (node.holder === pool && !isLaidOver) return
      const by = place + ways[index] - placeOf(node)
      if (node.holder || covers(node, by)) move(node, by)
    })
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
