import type { Point } from '@/geometry'
import { FunctionType } from '@/model'
import { FlowContainerNode, type FlowNode } from '@/nodes'
import { apart } from './boxAxes'
import type { DrawCanvas } from './DrawCanvas'
import { areUpright, findLane, leaveRoom } from './lanes'

/** So much is free between the steps of a lane that come one after the other, and between the first and its title. */
const room = { between: 60, before: 30 }
/** Closer than this to another one there is no place. */
const CLOSE = 20

/**
 * The lane that is being filled: the selected one or that of the selected step, else the one that was clicked, or where
 * the newest node lies.
 */
function currentLane(canvas: DrawCanvas, next: FlowNode): { lane?: FlowNode; last?: FlowNode } {
  const { selectNodes, nodes } = canvas.data!
  if (selectNodes.length > 1) return {}
  const { x, y } = canvas.pressed ?? { x: -Infinity, y: 0 }
  const clicked = selectNodes.length ? undefined : findLane(canvas, next, (lane) => lane.isInNodePos(x, y))
  if (clicked) return { lane: clicked }
  const newest = nodes.at(-1)
  const last = selectNodes[0] ?? (newest?.data.isCompositeItem ? newest.holder : newest)
  if (last instanceof FlowContainerNode && last.data.isComposite)
    return { lane: last.getCompositeItemNodes()[0] }
  return last?.data.isCompositeItem ? { lane: last } : { lane: last?.holder, last }
}

/**
 * Places a new step behind the selected one in its lane, or else, and where a lane is selected, behind all that is in it.
 * The lane grows for it. Answers whether there is such a lane.
 */
export function placeInLane(canvas: DrawCanvas, node: FlowNode): boolean {
  const { lane, last } = currentLane(canvas, node)
  if (!canvas.isFlow || node.data.isContainer) return false
  if (!(lane instanceof FlowContainerNode) || lane.holder?.functionType() !== FunctionType.SWIM_POOL)
    return false
  const isUpright = areUpright(lane.holder)
  const { style } = node.data
  const { left, top, right, bottom } = lane.caculateNodePos()
  const end = (one: FlowNode) => one.borderPos()[isUpright ? 'bottom' : 'right']
  const put = ({ x, y }: Point) => Object.assign(style, { x: x - style.width / 2, y: y - style.height / 2 })
  const putBehind = (one: FlowNode) => {
    const { x, y } = one.centerPos()
    if (isUpright) put({ x, y: end(one) + room.between + style.height / 2 })
    else put({ x: end(one) + room.between + style.width / 2, y })
  }
  const steps = lane.nodes.toSorted((a, b) => end(a) - end(b))
  if (last) putBehind(last)
  if (!last || steps.some((other) => apart(other.data.style, style) < CLOSE)) {
    if (steps.length) putBehind(steps.at(-1)!)
    else if (isUpright) put({ x: (left + right) / 2, y: top + room.before + style.height / 2 })
    else put({ x: left + room.before + style.width / 2, y: (top + bottom) / 2 })
  }
  const missing = end(node) + room.before - (isUpright ? bottom : right)
  if (missing > 0) lane.makeRoom({ [isUpright ? 'bottom' : 'right']: missing })
  leaveRoom(lane, node)
  return true
}
