import { FunctionType, NodeEvent } from '@/model'
import type { FlowNode } from '@/nodes'
import { t } from '@/plugins/locales'
import { toast } from '@/base/toast'
import { seenBox } from '@/base/turnedBox'
import {
  alignBottom,
  alignHorizontalCenter,
  alignLeft,
  alignRight,
  alignTop,
  alignVerticalCenter,
  equalHorizotalMiddleDistance,
  equalVerticalMiddleDistance,
} from './align'
import { inColumn, inRow, placeOn } from './boxAxes'
import type { DrawCanvas } from './DrawCanvas'
import { levelJoined, levelLines, slantedLines } from './levelJoined'
import { unselectAll } from './selection'
import { findJoined, isAlike, isFilled, isMovable, placesIn } from './tidyRules'
import { showLines, withoutHarm } from './withoutHarm'

// Tidying a drawing: nodes that almost stand in one column or row are brought onto one line, and nodes along a chain
// get equal gaps.

const column = {
  ...inColumn,
  /** How far a node may stand from the others of its column. */
  reach: 300,
  align: { start: alignLeft, middle: alignVerticalCenter, end: alignRight },
  space: equalVerticalMiddleDistance,
} as const
const row = {
  ...inRow,
  reach: 400,
  align: { start: alignTop, middle: alignHorizontalCenter, end: alignBottom },
  space: equalHorizotalMiddleDistance,
} as const
type Axis = typeof column | typeof row

const boxOf = ({ data }: FlowNode) => seenBox(data.style)

/** The line of their boxes that nodes are brought onto: left, centre, right, or top, centre, bottom. */
type BoxLine = keyof Axis['align']
const partOf: Record<BoxLine, number> = { start: 0, middle: 0.5, end: 1 }

/** Nodes that almost stand in one column or row. */
interface Cluster {
  /** The place of the line in its first node. */
  place: number
  /** The largest size across it. */
  size: number
  /** What its nodes cover along it. */
  from: number
  to: number
  nodes: FlowNode[]
}

// --- the frame of a tidy

/** More often a drawing isn't gone through. */
const ROUNDS = 6
/** Nor is it tidied anew more often than this, and not at all with more nodes: that takes long. */
const PASSES = 2
const MANY = 40
/** What still goes or grows so far the third time doesn't come to rest. */
const FAR = 40

/** Tidies the nodes, all without a list, in the way of the canvas's diagram kind. */
export function beautyDraw(canvas: DrawCanvas, emit: boolean, nodes = canvas.data?.nodes ?? []): void {
  if (!canvas.data) return
  if (!nodes.length) return toast.info(t('还未创建组件，无需优化绘图!'))
  const before = placesIn(canvas)
  // What another tidying would find better is done at once.
  for (let pass = 0; pass < (nodes.length > MANY ? 1 : PASSES); pass++) {
    const last = textOf(canvas)
    arrange(canvas, nodes)
    if (textOf(canvas) === last) break
  }
  const isTidy = wayFrom(canvas, before) > 0 || !slantedLines(canvas, nodes).length
  unselectAll(canvas)
  if (emit) canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
  if (isTidy) toast.success(t('美化绘图成功!'))
  else toast.info(t('对齐会造成重叠或弯折，绘图保持不变!'))
}

/** How far something has gone from where it was. */
const wayFrom = (canvas: DrawCanvas, last: number[]) =>
  placesIn(canvas).reduce((way, place, i) => Math.max(way, Math.abs(place - last[i])), 0)

/** Where all nodes and lines are. */
const textOf = (canvas: DrawCanvas) =>
  [...placesIn(canvas), ...showLines(canvas).map((line) => line.storedText())].join()

function arrange(canvas: DrawCanvas, nodes: FlowNode[]) {
  const keepWays = canvas.lineLineInstance?.watchWays()
  // What stands in line now may have come almost into line with others.
  for (let way = Infinity, round = 0; way > 0 && round < ROUNDS; round++) {
    const last = placesIn(canvas)
    canvas.layOut(nodes.filter((node) => !isSmallIcon(node)))
    way = wayFrom(canvas, last)
    if (round > 1 && way > FAR) break
  }
  canvas.lineLineInstance?.leaveShapes()
  canvas.lineLineInstance?.bendAround([])
  keepWays?.()
  canvas.lineLineInstance?.clearUp()
}

const isSmallIcon = (node: FlowNode) =>
  node.functionType() === FunctionType.STATIC_GRAPH && node.width() < 50 && node.height() < 50

// --- columns and rows

/**
 * Puts every node into the first cluster that accepts it, or into a new one. Answers the largest clusters first.
 * Containers that hold something line up only with their like, and other nodes with those of their container and those
 * that a line joins them to. Nodes of very different sizes only share a centre line when a line joins them.
 */
function clustersOf(
  canvas: DrawCanvas,
  nodes: FlowNode[],
  axis: Axis,
  line: BoxLine,
  tolerance: number,
): Cluster[] {
  const { size, along, length, reach } = axis
  const areJoined = findJoined(canvas)
  const clusters: Cluster[] = []
  for (const node of nodes.filter(isMovable)) {
    const box = boxOf(node)
    const place = placeOn(box, axis, partOf[line])
    let found = clusters.find((known) => {
      const isJoined = known.nodes.some((other) => areJoined(other, node))
      return (
        isFilled(known.nodes[0]) === isFilled(node) &&
        Math.abs(place - known.place) < tolerance &&
        box[along] - known.to <= reach &&
        known.from - (box[along] + box[length]) <= reach &&
        (line !== 'middle' || isAlike(size, known.size, box[size]) || isJoined) &&
        (known.nodes.some(({ holder }) => holder === node.holder) || isJoined)
      )
    })
    if (!found) {
      clusters.push((found = { place, size: 0, from: Infinity, to: -Infinity, nodes: [] }))
    }
    found.nodes.push(node)
    found.size = Math.max(found.size, box[size])
    found.from = Math.min(found.from, box[along])
    found.to = Math.max(found.to, box[along] + box[length])
  }
  return clusters.filter(({ nodes }) => nodes.length > 1).sort((a, b) => b.nodes.length - a.nodes.length)
}

/** The nodes of a cluster, those first that were arranged first: the others come to them. */
function byRank({ nodes }: Cluster, arranged: Cluster[]): FlowNode[] {
  const rank = (node: FlowNode) => {
    const index = arranged.findIndex((cluster) => cluster.nodes.includes(node))
    return index < 0 ? arranged.length : index
  }
  return [...nodes].sort((a, b) => rank(a) - rank(b))
}

/** The nodes, one first of those that most stand in line with already: the others come to it. */
function byPlace(nodes: FlowNode[], axis: Axis, line: BoxLine): FlowNode[] {
  const places = nodes.map((node) => placeOn(boxOf(node), axis, partOf[line]))
  const inLine = places.map((place) => places.filter((other) => Math.abs(other - place) <= 1).length)
  const lead = nodes[inLine.indexOf(Math.max(...inLine))]
  return [lead, ...nodes.filter((node) => node !== lead)]
}

/** Gives chained nodes equal gaps. Nodes too close to each other part, the more where a word stands between them. */
function space(canvas: DrawCanvas, axis: Axis, nodes: FlowNode[]) {
  const used = axis.space(canvas, false, nodes, undefined, true)
  const lines = canvas.lineLineInstance?.getNodeRelativeLines(true, ...nodes.map(({ id }) => id))
  const least = lines?.some((line) => line.labelText('middle')) ? 40 : 16
  // 0 asks for a gap in the usual range.
  if (used && used < least) axis.space(canvas, false, nodes, 0, true)
}

// --- other drawings

/** The nodes that have found their column or row. */
export type Settled = Record<'x' | 'y', Set<FlowNode>>

/**
 * Lines up columns and rows whose boxes almost share a line; `spaced` ones also get equal gaps along their lines.
 * Settled nodes stay, and others come to them.
 */
export function beautyMainLineNodes(
  canvas: DrawCanvas,
  nodes: FlowNode[],
  line: BoxLine,
  [columnTolerance, rowTolerance]: [number, number],
  spaced = false,
  settled: Settled = { x: new Set(), y: new Set() },
): void {
  const columns = clustersOf(canvas, nodes, column, line, columnTolerance)
  const rows = clustersOf(canvas, nodes, row, line, rowTolerance)
  const arrange = (axis: Axis, cluster: Cluster, arranged: Cluster[]) => {
    const done = settled[axis.at]
    const ranked = byRank(cluster, arranged)
    const first = ranked.find((node) => done.has(node)) ?? byPlace(ranked, axis, line)[0]
    axis.align[line](canvas, false, [first, ...ranked.filter((node) => node !== first && !done.has(node))])
    for (const node of ranked) done.add(node)
    const isFree = !arranged.some(({ nodes }) => nodes.some((node) => ranked.includes(node)))
    if (!spaced || !isFree) return
    for (const holder of new Set(ranked.map(({ holder }) => holder))) {
      const inside = ranked.filter((node) => node.holder === holder)
      if (inside.length > 2) space(canvas, axis, inside)
    }
  }
  for (const cluster of columns) arrange(column, cluster, [])
  for (const cluster of rows) arrange(row, cluster, columns)
}

/** Runs passes over columns and rows, and levels what lines still join at a slant. */
export function layOutFreely(canvas: DrawCanvas, nodes: FlowNode[], passes: () => void): void {
  withoutHarm(canvas, passes)
  withoutHarm(canvas, () => levelJoined(canvas, nodes))
  levelLines(canvas, nodes)
}
