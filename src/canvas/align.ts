import { NodeEvent } from '@/model'
import { type BoxArea, FlowContainerNode, type FlowNode } from '@/nodes'
import { type Phrase, t } from '@/plugins/locales'
import { toast } from '@/base/toast'
import type { DrawCanvas } from './DrawCanvas'
import { getNodeRelativeLines } from './lookup'
import {
  boxOf,
  getPlainSelectedNodes,
  getSelectedUnits,
  getSizableNodes,
  hasMovable,
  type Unit,
} from './selection'

// Without `emit` a command is silent: no message, no event. Without a node list it acts on the selection, whose
// first node or group is the one the others follow.

const axes = {
  x: { at: 'x', size: 'width', refusal: '已选中组件数小于3，无法执行水平间距等长操作!' },
  y: { at: 'y', size: 'height', refusal: '已选中组件数小于3，无法执行垂直间距等长操作!' },
} as const
type Axis = (typeof axes)['x' | 'y']

const unitsOf = (canvas: DrawCanvas, nodes?: FlowNode[]): Unit[] =>
  nodes?.map((node) => [node]) ?? getSelectedUnits(canvas)

/** Moves all of a unit so that its box begins at a place. */
function moveTo(unit: Unit, at: 'x' | 'y', place: number, quiet: boolean) {
  const offset = place - boxOf(unit)[at]
  for (const node of unit) node.move({ [at]: node.data.style[at] + offset }, { quiet })
}

function refuse(emit: boolean, text: Phrase) {
  if (emit) toast.info(t(text))
}

// --- alignment

/** Brings a line of every node onto that of the first: the part of its size at which the line lies, 0 to 1. */
function align(
  canvas: DrawCanvas,
  emit: boolean,
  nodes: FlowNode[] | undefined,
  { at, size }: Axis,
  part: number,
) {
  const units = unitsOf(canvas, nodes)
  if (units.length < 2) return refuse(emit, '已选中组件数小于2，无法执行对齐操作!')
  const first = boxOf(units[0])
  const value = first[at] + first[size] * part
  for (const unit of units) moveTo(unit, at, value - boxOf(unit)[size] * part, !emit)
  if (emit) canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
}

export function alignLeft(canvas: DrawCanvas, emit = true, nodes?: FlowNode[]): void {
  align(canvas, emit, nodes, axes.x, 0)
}

/** Onto one vertical centre line. */
export function alignVerticalCenter(canvas: DrawCanvas, emit = true, nodes?: FlowNode[]): void {
  align(canvas, emit, nodes, axes.x, 0.5)
}

export function alignRight(canvas: DrawCanvas, emit = true, nodes?: FlowNode[]): void {
  align(canvas, emit, nodes, axes.x, 1)
}

export function alignTop(canvas: DrawCanvas, emit = true, nodes?: FlowNode[]): void {
  align(canvas, emit, nodes, axes.y, 0)
}

/** Onto one horizontal centre line. */
export function alignHorizontalCenter(canvas: DrawCanvas, emit = true, nodes?: FlowNode[]): void {
  align(canvas, emit, nodes, axes.y, 0.5)
}

export function alignBottom(canvas: DrawCanvas, emit = true, nodes?: FlowNode[]): void {
  align(canvas, emit, nodes, axes.y, 1)
}

// --- equal size

export function equalWidth(canvas: DrawCanvas, emit = true): void {
  resizeAll(canvas, emit, getSizableNodes(canvas), ({ width }) => ({ width }))
}

export function equalHeight(canvas: DrawCanvas, emit = true): void {
  resizeAll(canvas, emit, getSizableNodes(canvas), ({ height }) => ({ height }))
}

/** Without a width or height the first node gives it. */
export function equalWidthHeight(
  canvas: DrawCanvas,
  emit = true,
  nodes = getSizableNodes(canvas),
  width?: number,
  height?: number,
): void {
  resizeAll(canvas, emit, nodes, (first) => ({ width: width || first.width, height: height || first.height }))
}

type Size = Pick<BoxArea, 'width' | 'height'>

/** Whether a node is turned so far that its width shows as its height. */
function liesOnSide({ data: { style } }: FlowNode) {
  const angle = Math.abs((style.transform?.rotate ?? 0) % 180)
  return angle > 45 && angle < 135
}

function seenSides(node: FlowNode) {
  const { width, height } = node.data.style
  return liesOnSide(node) ? { width: height, height: width } : { width, height }
}

function giveSize(node: FlowNode, { width, height }: Partial<Size>, quiet: boolean) {
  node.resize(liesOnSide(node) ? { width: height, height: width } : { width, height }, { quiet })
}

function resizeAll(
  canvas: DrawCanvas,
  emit: boolean,
  nodes: FlowNode[],
  sizeLike: (first: Size) => Partial<Size>,
) {
  const first = nodes[0]?.data && seenSides(nodes[0])
  if (!canvas.data || nodes.length < 2 || !first) {
    return refuse(emit, '已选中组件数小于2，无法执行宽度对比修改操作!')
  }
  const size = sizeLike(first)
  // What a container holds stays in it: one that can't get so small gives its size to all.
  for (const node of nodes) {
    if (!(node instanceof FlowContainerNode)) continue
    giveSize(node, size, true)
    node.holdContent()
    const { width, height } = seenSides(node)
    if (size.width) size.width = Math.max(size.width, width)
    if (size.height) size.height = Math.max(size.height, height)
  }
  for (const node of nodes) giveSize(node, size, !emit)
  if (emit) canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
}

// --- equal spacing

/** Makes the gaps between the nodes, from top to bottom, the same. Answers the gap; 0 when refused. */
export function equalVerticalMiddleDistance(
  canvas: DrawCanvas,
  emit = true,
  nodes?: FlowNode[],
  spacing?: number,
  followLines = false,
): number {
  return distribute(canvas, axes.y, emit, nodes, spacing, followLines)
}

/** The same from left to right. */
export function equalHorizotalMiddleDistance(
  canvas: DrawCanvas,
  emit = true,
  nodes?: FlowNode[],
  spacing?: number,
  followLines = false,
): number {
  return distribute(canvas, axes.x, emit, nodes, spacing, followLines)
}

function distribute(
  canvas: DrawCanvas,
  { at, size, refusal }: Axis,
  emit: boolean,
  nodes: FlowNode[] | undefined,
  spacing: number | undefined,
  followLines: boolean,
): number {
  const end = (unit: Unit) => boxOf(unit)[at] + boxOf(unit)[size]
  const units = [...unitsOf(canvas, nodes)].sort((a, b) => end(a) - end(b))
  if (spacing === undefined && !followLines && units.length < 3) {
    refuse(emit, refusal)
    return 0
  }
  if (!units.length) return 0
  const [{ holder }] = units[0]
  if (followLines && units.flat().some((node) => node.holder !== holder)) return 0

  // With `followLines` a node that no line joins to the one before it stays where it is.
  const isChained = ([node]: Unit, index: number) =>
    !followLines || index === 0 || followsPrevious(canvas, node, units[index - 1][0])
  const chained = units.map(isChained)
  const measured = measureGap(units.map(boxOf), { at, size }, chained)
  const wanted = spacing ? spacing : spacing === 0 ? Math.min(200, Math.max(40, measured)) : measured
  // Along a chain a gap of one pixel less may be too small for the word on its line.
  const gap = followLines ? Math.round(wanted) : wanted
  if (!Number.isFinite(gap)) return 0

  let last = end(units[0])
  units.forEach((unit, index) => {
    const isMoved = index > 0 && chained[index]
    const place = isMoved ? last + gap : boxOf(unit)[at]
    // On whole pixels, without adding up what that leaves.
    if (isMoved) moveTo(unit, at, Math.round(place), !emit)
    last = place + boxOf(unit)[size]
  })
  if (emit) canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
  return gap
}

/** Whether a line joins the two; a row may also run back to the left. */
function followsPrevious(canvas: DrawCanvas, node: FlowNode, previous: FlowNode) {
  return getNodeRelativeLines(canvas, node.id).some(
    ({ data: { preNodeId: from, nextNodeId: to } }) =>
      (to === node.id && (!from || from === previous.id)) || (from === node.id && to === previous.id),
  )
}

/** The mean gap of the longest run of joined boxes, of equally long ones the first. NaN for a single one. */
function measureGap(boxes: BoxArea[], { at, size }: Pick<Axis, 'at' | 'size'>, chained: boolean[]): number {
  const runs: BoxArea[][] = []
  boxes.forEach((box, index) => (chained[index] && index ? runs.at(-1)!.push(box) : runs.push([box])))
  const [run] = runs.sort((a, b) => b.length - a.length)
  const start = Math.min(...run.map((box) => box[at]))
  const end = Math.max(...run.map((box) => box[at] + box[size]))
  const filled = run.reduce((sum, box) => sum + box[size], 0)
  return (end - start - filled) / (run.length - 1)
}

// --- nudges

/** Nudges that follow each other within so many ms are one step of undo: a held key would use up all there are. */
const SERIES = 1000

const lastNudges = new WeakMap<DrawCanvas, { state: unknown; nodes: string; time: number }>()

/** Moves the selection, unless a node would reach the edge of the canvas. */
function nudge(canvas: DrawCanvas, dx: number, dy: number) {
  if (!hasMovable(canvas)) return toast.info(t('未选中可移动组件，无法移动!'))
  const nodes = getPlainSelectedNodes(canvas)
  const { width, height } = canvas.viewData
  const fits = nodes.every((node) => {
    const { left, top, right, bottom } = node.borderPos()
    return (
      (dx >= 0 || left + dx > 0) &&
      (dy >= 0 || top + dy > 0) &&
      (dx <= 0 || right + dx < width) &&
      (dy <= 0 || bottom + dy < height)
    )
  })
  if (!fits) return
  for (const node of nodes) node.move({ offsetX: dx, offsetY: dy })
  canvas.lineLineInstance?.moveSelectedLines(dx, dy)

  const { stateManager } = canvas
  const before = lastNudges.get(canvas)
  const moved = [...nodes, ...canvas.data!.selectConnectors].map(({ id }) => id).join()
  const time = Date.now()
  const amend =
    before?.state === stateManager.currentState() && before?.nodes === moved && time - before.time < SERIES
  canvas.emit(NodeEvent.PROCESS_DATA_UPDATE, { amend })
  lastNudges.set(canvas, { state: stateManager.currentState(), nodes: moved, time })
}

export function moveLeftOnePx(canvas: DrawCanvas, step = 1): void {
  nudge(canvas, -step, 0)
}

export function moveRightOnePx(canvas: DrawCanvas, step = 1): void {
  nudge(canvas, step, 0)
}

export function moveTopOnePx(canvas: DrawCanvas, step = 1): void {
  nudge(canvas, 0, -step)
}

export function moveBottomOnePx(canvas: DrawCanvas, step = 1): void {
  nudge(canvas, 0, step)
}
