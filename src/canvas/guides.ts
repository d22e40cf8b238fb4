import { toRaw } from 'vue'
import type { Point } from '@/geometry'
import type { NodeData } from '@/model'
import {
  type BoxArea,
  type ComponentLine,
  FlowContainerNode,
  type FlowNode,
  MemberNode,
  type MovePosition,
} from '@/nodes'
import { seenBox, type TurnedBox } from '@/base/turnedBox'
import { apart } from './boxAxes'
import type { DrawCanvas } from './DrawCanvas'
import { findNodeById } from './lookup'

/** While a node is dragged, guides are looked for this often, in ms. */
const SEARCH_INTERVAL = 100

/** So close the middle of a node lines up with others, in page pixels. */
const REACH = 8
/** The steps of a flow, and new nodes, which show no guides yet, are put somewhere by their middles. */
const REACH_OF_MIDDLES = 12

/** What looks for the guides of the last step. */
const searches = new WeakMap<DrawCanvas, () => void>()

/** Shows, a moment later, where a dragged node lines up with others; the steps tell where it is heading. */
export function findNearbyLines(canvas: DrawCanvas, nodeId: string, stepX = 0, stepY = 0): void {
  const isWaiting = searches.has(canvas)
  searches.set(canvas, () => showGuides(canvas, nodeId, stepX, stepY))
  // The drag may have ended meanwhile.
  if (!isWaiting) canvas.later(() => searchNow(canvas), SEARCH_INTERVAL)
}

function searchNow(canvas: DrawCanvas) {
  const search = searches.get(canvas)
  searches.delete(canvas)
  search?.()
}

const boxOf = (node: FlowNode): BoxArea => seenBox(toRaw(toRaw(node.data).style))

/** The boxes that the dragged node may line up with: they rest until the drag ends. */
const resting = new WeakMap<DrawCanvas, BoxArea[]>()

/** No rows of classes and tables, and lanes and cells only for what has room in them. */
function othersOf(canvas: DrawCanvas, { width, height }: BoxArea, node?: FlowNode): FlowNode[] {
  const { nodes } = canvas.data!
  const moving = nodes.filter((other) => other === node || toRaw(other.data).isMoving)
  const content = moving.flatMap((moved) =>
    moved instanceof FlowContainerNode ? moved.getAllSubNodes() : [],
  )
  const excluded = new Set([...moving, ...content])
  const hasRoom = ({ style }: NodeData) => style.width >= width && style.height >= height
  const isOther = (node: FlowNode) => {
    const data = toRaw(node.data)
    if (excluded.has(node) || node instanceof MemberNode || data.hide) return false
    return !data.isCompositeItem || hasRoom(data)
  }
  return nodes.filter(isOther)
}

/** They reach as far on the screen at any zoom. */
function guidesOf({ componentLineManager: guides, viewData }: DrawCanvas, byMiddles: boolean) {
  guides.showDistance = (byMiddles ? REACH_OF_MIDDLES : REACH) / viewData.scale
  guides.centresFirst = byMiddles
  return guides
}

function showGuides(canvas: DrawCanvas, nodeId: string, stepX: number, stepY: number) {
  const node = findNodeById(canvas, nodeId)
  if (!node?.data) return
  const box = boxOf(node)
  if (!resting.has(canvas)) resting.set(canvas, othersOf(canvas, box, node).map(boxOf))
  const { viewData } = canvas
  const byMiddles = canvas.isFlow && !node.data.isContainer
  const guides = guidesOf(canvas, byMiddles)
  // Small shapes, like icons in a plan, are moved by small steps.
  if (!byMiddles) guides.showDistance = Math.min(guides.showDistance, Math.max(box.width, box.height) / 4)
  guides.showNearbyLines(nodeId, box, resting.get(canvas)!, stepX, stepY)
  for (const { id, data } of guides.lines) {
    if (data.visible) viewData.componentLines.add(id)
    else viewData.componentLines.delete(id)
  }
}

/** Ends a drag: the node snaps to the guides where it is let go. Whoever drags more than the node moves all of it. */
export function alignNodePosByComponentLine(
  canvas: DrawCanvas,
  nodeId: string,
  move = (step: MovePosition) => findNodeById(canvas, nodeId)?.move(step, { quiet: true }),
): void {
  searchNow(canvas)
  const node = findNodeById(canvas, nodeId)
  const step = node?.data ? canvas.componentLineManager.snap(nodeId, boxOf(node)) : {}
  if (step.offsetX || step.offsetY) move(step)
  hideComponentRelativeLine(canvas)
}

/** An arrow to the next node needs so much, in canvas units. */
const BESIDE = 30

/**
 * The box of a node that is yet to be added lines up with those beside it as one does that is dragged there, unless this
 * would take the room between it and another one.
 */
export function lineUpNew(canvas: DrawCanvas, box: TurnedBox): void {
  const guides = guidesOf(canvas, true)
  const seen = seenBox(box)
  const others = othersOf(canvas, seen)
  guides.showNearbyLines('', seen, others.map(boxOf))
  const { offsetX = 0, offsetY = 0 } = guides.snap('', seen)
  guides.hideLines()
  // No arrow leads to the next lane itself.
  const steps = others.filter(({ data }) => !data.isCompositeItem).map(boxOf)
  const hasRoom = ({ x, y }: Point) =>
    steps.every((other) => {
      const room = apart(seen, other)
      return room < 0 || apart({ ...seen, x, y }, other) >= Math.min(BESIDE, room)
    })
  if (hasRoom({ x: seen.x + offsetX, y: seen.y })) box.x += offsetX
  if (hasRoom({ x: seen.x, y: seen.y + offsetY })) box.y += offsetY
}

/** So much of a line is left for its word, in canvas units, and no farther a node goes from the end of its line. */
const ROOM = 40

/**
 * A node that was picked for the end of a line hangs there by its border. Where that is the border of a column or row, and
 * the node wider than what stands there, or narrower, it goes to the middle of these, but not onto another one.
 */
export function lineUpNext(canvas: DrawCanvas, box: TurnedBox, previous: FlowNode): void {
  const [own, from] = [seenBox(box), boxOf(previous)]
  const others = othersOf(canvas, own)
  const steps = others.filter(({ data }) => !data.isContainer).map(boxOf)
  const reach = REACH_OF_MIDDLES / canvas.viewData.scale
  for (const [at, size] of [
    ['x', 'width'],
    ['y', 'height'],
  ] as const) {
    const isAfter = own[at] >= from[at] + from[size]
    if (!isAfter && own[at] + own[size] > from[at]) continue
    const distanceTo = (other: BoxArea) =>
      Math.abs(other[at] - own[at] + (isAfter ? 0 : other[size] - own[size]))
    const stepTo = (other: BoxArea) => other[at] - own[at] + (other[size] - own[size]) / 2
    const roomAfter = (step: number) =>
      isAfter ? own[at] + step - from[at] - from[size] : from[at] - own[at] - step - own[size]
    const covers = (step: number) => {
      const box = { ...own, [at]: own[at] + step }
      return steps.some((other) => apart(box, other) < Math.min(0, apart(own, other)))
    }
    const [nearest] = others
      .map(boxOf)
      .filter((other) => distanceTo(other) <= reach && Math.abs(stepTo(other)) <= ROOM)
      .filter((other) => roomAfter(stepTo(other)) >= ROOM && !covers(stepTo(other)))
      .toSorted((a, b) => distanceTo(a) - distanceTo(b))
    if (nearest) box[at] += stepTo(nearest)
  }
}

export function hideComponentRelativeLine(canvas: DrawCanvas): void {
  searches.delete(canvas)
  resting.delete(canvas)
  canvas.componentLineManager.hideLines()
  canvas.viewData.componentLines.clear()
}

export function getRelativeLineById(canvas: DrawCanvas, lineId: string): ComponentLine | undefined {
  return canvas.componentLineManager.getById(lineId)
}

/** Removes the cross that marks the centre of a node being turned. */
export function clearCrossLines(canvas: DrawCanvas): void {
  canvas
    .canvasElement()
    ?.querySelectorAll(':scope > .relative-line')
    .forEach((line) => line.remove())
}
