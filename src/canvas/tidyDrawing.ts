import type { Area as Box } from '@/geometry'
import type { SvgConnectorLine } from '@/lines'
import { FunctionType, groupNodeTypes, NodeEvent, NodeTypeGroup } from '@/model'
import { type BoxArea, FlowContainerNode, type FlowNode } from '@/nodes'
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
import { gapAlong, inColumn, inRow, placeOn } from './boxAxes'
import type { DrawCanvas } from './DrawCanvas'
import { evenGaps } from './evenGaps'
import { areBoxes, levelEnds, outOfLine } from './levelEnds'
import { getNodeRelativeLines, getNodesLines } from './lookup'
import { unselectAll } from './selection'
import { withoutHarm } from './withoutHarm'

// Tidying a drawing: nodes that almost stand in one column or row are brought onto one line, and nodes along a chain
// get equal gaps.

const column = {
  ...inColumn,
  /** How much wider than another a node of the same column may be. */
  ratio: 3.5,
  /** How far a node may stand from the others of its column. */
  reach: 300,
  align: { start: alignLeft, middle: alignVerticalCenter, end: alignRight },
  space: equalVerticalMiddleDistance,
} as const
const row = {
  ...inRow,
  ratio: 3,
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
const ROUNDS = 3

/** Tidies the nodes, all without a list, in the way of the canvas's diagram kind. */
export function beautyDraw(canvas: DrawCanvas, emit: boolean, nodes = canvas.data?.nodes ?? []): void {
  if (!canvas.data) return
  if (!nodes.length) return toast.info(t('还未创建组件，无需优化绘图!'))
  const places = () => canvas.data!.nodes.map(({ data: { style } }) => `${style.x} ${style.y}`).join()
  const before = places()
  // What stands in line now may have come almost into line with others.
  for (let last = '', round = 0; last !== places() && round < ROUNDS; round++) {
    last = places()
    canvas.layOut(nodes.filter((node) => !isSmallIcon(node)))
  }
  canvas.lineLineInstance?.leaveShapes()
  const isTidy = places() !== before || !slantedLines(canvas, nodes).length
  unselectAll(canvas)
  if (emit) canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
  if (isTidy) toast.success(t('美化绘图成功!'))
  else toast.info(t('对齐会造成重叠或弯折，绘图保持不变!'))
}

const isSmallIcon = (node: FlowNode) =>
  node.functionType() === FunctionType.STATIC_GRAPH && node.width() < 50 && node.height() < 50

// --- columns and rows

/** Rows, lanes and cells, arrows and grouped nodes stay where they are. */
const isMovable = ({ data, inGroup }: FlowNode) =>
  !!data && !data.isCompositeItem && !inGroup && !groupNodeTypes[NodeTypeGroup.ARROW].includes(data.type)

const isFilled = (node: FlowNode) => node instanceof FlowContainerNode && node.hasChild()

type Holder = (node: FlowNode) => FlowNode | undefined

const nextHolder: Holder = ({ holder }) => holder
/** The steps of a flow line up across the lanes of their pool. */
const outerHolder: Holder = ({ holder }) => holder && (outerHolder(holder) ?? holder)

const isAlike = (a: number, b: number, ratio: number) => Math.max(a, b) <= ratio * Math.min(a, b)

/** Answers whether a line joins a node to one of a cluster. */
function findJoined(canvas: DrawCanvas) {
  const joined = new Set(
    canvas.data!.connectors.flatMap(({ data: { preNodeId: from, nextNodeId: to } }) => [
      `${from} ${to}`,
      `${to} ${from}`,
    ]),
  )
  return ({ nodes }: Cluster, { id }: FlowNode) => nodes.some((node) => joined.has(`${node.id} ${id}`))
}

/** Answers whether an arrow leads from one and the same node to this one and to one of a cluster. */
function findSiblings(canvas: DrawCanvas) {
  const sources = new Map<string, string[]>()
  for (const { data } of canvas.data!.connectors) {
    const { preNodeId: from, nextNodeId: to } = data
    if (from && to) sources.set(to, [...(sources.get(to) ?? []), from])
  }
  return ({ nodes }: Cluster, { id }: FlowNode) =>
    !!sources.get(id)?.some((from) => nodes.some((node) => sources.get(node.id)?.includes(from)))
}

/**
 * Puts every node into the first cluster that accepts it, or into a new one. Answers the largest clusters first.
 * Containers that hold something line up only with their like, and other nodes with those of their container and those
 * that a line joins them to.
 */
function cluster(
  nodes: FlowNode[],
  axis: Axis,
  line: BoxLine,
  holderOf: Holder,
  isJoined: (cluster: Cluster, node: FlowNode) => boolean,
  accepts: (cluster: Cluster, node: FlowNode) => boolean,
): Cluster[] {
  const { size, along, length } = axis
  const clusters: Cluster[] = []
  for (const node of nodes.filter(isMovable)) {
    const box = boxOf(node)
    const holder = holderOf(node)
    let found = clusters.find(
      (known) =>
        isFilled(known.nodes[0]) === isFilled(node) &&
        accepts(known, node) &&
        (known.nodes.some((other) => holderOf(other) === holder) || isJoined(known, node)),
    )
    if (!found) {
      const place = placeOn(box, axis, partOf[line])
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
function byPlace(nodes: FlowNode[], axis: Axis, line: BoxLine = 'middle'): FlowNode[] {
  const places = nodes.map((node) => placeOn(boxOf(node), axis, partOf[line]))
  const inLine = places.map((place) => places.filter((other) => Math.abs(other - place) <= 1).length)
  const lead = nodes[inLine.indexOf(Math.max(...inLine))]
  return [lead, ...nodes.filter((node) => node !== lead)]
}

/**
 * Gives chained nodes equal gaps, those they have on average unless told. Nodes too close to each other part, the more
 * where a word stands between them.
 */
function space(canvas: DrawCanvas, axis: Axis, nodes: FlowNode[], gap?: number): number {
  const used = axis.space(canvas, false, nodes, gap, true)
  const lines = canvas.lineLineInstance?.getNodeRelativeLines(true, ...nodes.map(({ id }) => id))
  const least = lines?.some((line) => line.labelText('middle')) ? 40 : 16
  // 0 asks for a gap in the usual range.
  return used && used < least ? axis.space(canvas, false, nodes, 0, true) : used
}

// --- flowcharts

/**
 * A flowchart runs mainly down or across, where it has the longest column or row. That direction gets equal gaps, the
 * other is only lined up.
 */
export function layOutFlow(canvas: DrawCanvas, nodes: FlowNode[]): void {
  canvas.lineLineInstance?.unwind()
  const drawn = new Map(nodes.map((node) => [node, boxOf(node)]))
  const columns = flowClusters(canvas, nodes, column, 40)
  const rows = flowClusters(canvas, nodes, row, 20)
  const longest = ([largest]: Cluster[]) => largest?.nodes.length ?? 0
  const [main, mains, cross, tolerance, maxGap] =
    longest(rows) > longest(columns)
      ? ([row, rows, column, 20, 200] as const)
      : ([column, columns, row, 12, 120] as const)
  const crosses = flowClusters(canvas, nodes, cross, tolerance, maxGap)
  for (const pass of [
    () => arrangeFlow(canvas, main, mains, cross, crosses),
    () => levelJoined(canvas, nodes, drawn),
    () => followLevelled(canvas, nodes, main, cross, drawn),
    // These may stand almost level with others now.
    () => levelJoined(canvas, nodes, drawn),
  ]) {
    const arrange = () => {
      pass()
      // An end beside the middle of its step would bend the line between two that stand in line now.
      canvas.lineLineInstance?.unwind()
    }
    withoutHarm(canvas, arrange, { isFlow: true })
  }
  canvas.lineLineInstance?.centreEnds()
  // Lines of moved nodes have lost their ways around others.
  canvas.lineLineInstance?.unwind()
}

/**
 * Nodes more than `maxGap` apart only belong together when a line joins them, or both to the same one, or when they are
 * level already. A chain may stray a little more than a single node: else its end would stand the farther off.
 */
function flowClusters(
  canvas: DrawCanvas,
  nodes: FlowNode[],
  axis: Axis,
  tolerance: number,
  maxGap = Infinity,
): Cluster[] {
  const { size, ratio } = axis
  const [isJoined, isSibling] = [findJoined(canvas), findSiblings(canvas)]
  return cluster(nodes, axis, 'middle', outerHolder, isJoined, (cluster, node) => {
    const box = boxOf(node)
    if (!isAlike(cluster.size, box[size], ratio) && !isJoined(cluster, node)) return false
    const strayed = Math.abs(placeOn(box, axis) - cluster.place)
    const follows = (other: FlowNode) =>
      Math.abs(placeOn(box, axis) - placeOn(boxOf(other), axis)) < tolerance &&
      isJoined({ ...cluster, nodes: [other] }, node)
    const apart = strayed < 2 * tolerance && cluster.nodes.some(follows) ? 0 : strayed
    // Steps side by side in two branches are as far out of line as a decision is higher than a step.
    const isBeside = maxGap < Infinity && !isJoined(cluster, node)
    if (apart >= (isBeside ? 2 * tolerance : tolerance)) return false
    if (maxGap === Infinity) return true
    // It may stand between two that are in it already.
    const gaps = cluster.nodes
      .map(boxOf)
      .map((other) => Math.max(gapAlong(other, box, axis), gapAlong(box, other, axis)))
    const gap = Math.min(...gaps)
    const isNear = gap <= maxGap || isJoined(cluster, node) || isSibling(cluster, node)
    return gap > 0 && (apart <= 1 || isNear)
  })
}

function arrangeFlow(canvas: DrawCanvas, main: Axis, mains: Cluster[], cross: Axis, crosses: Cluster[]) {
  const ids = (nodes: FlowNode[]) => nodes.map(({ id }) => id)
  /** Two nodes may stand above each other by chance. */
  const arranged = mains.filter(
    ({ nodes }) => nodes.length > 2 || getNodesLines(canvas, ids(nodes)).length > 0,
  )
  let last: { gap: number; holder?: FlowNode } | undefined
  for (const { nodes } of arranged) {
    main.align.middle(canvas, false, byPlace(nodes, main))
    let gap = space(canvas, main, nodes)
    // Neighbouring columns that look almost alike do so.
    if (last && last.holder === nodes[0].holder && Math.abs(gap - last.gap) < last.gap / 2)
      gap = space(canvas, main, nodes, last.gap)
    if (gap) last = { gap, holder: nodes[0].holder }
    canvas.lineLineInstance?.beauty(...ids(nodes))
  }
  for (const cluster of crosses) {
    cross.align.middle(canvas, false, byRank(cluster, arranged))
    canvas.lineLineInstance?.beauty(...ids(cluster.nodes))
  }
}

/** The nodes of a cluster in their order along it, apart where no line joins one to the next. */
function chainsOf(canvas: DrawCanvas, cluster: Cluster, { along }: Axis): FlowNode[][] {
  const isJoined = findJoined(canvas)
  const chains: FlowNode[][] = []
  for (const node of cluster.nodes.toSorted((a, b) => boxOf(a)[along] - boxOf(b)[along])) {
    const last = chains.at(-1)
    if (last && isJoined({ ...cluster, nodes: last.slice(-1) }, node)) last.push(node)
    else chains.push([node])
  }
  return chains
}

/** Steps that have come level with others leave uneven gaps in their own chain: those in it that are level with none follow. */
function followLevelled(
  canvas: DrawCanvas,
  nodes: FlowNode[],
  main: Axis,
  cross: Axis,
  drawn: Map<FlowNode, BoxArea>,
) {
  const { along, length } = main
  const levels = flowClusters(canvas, nodes, cross, 1).filter((level) => level.nodes.length > 1)
  const chains = flowClusters(canvas, nodes, main, 1).flatMap((cluster) => chainsOf(canvas, cluster, main))
  for (const chain of chains) {
    if (chain.length < 3) continue
    const links = chain.map((node, index) => ({
      from: boxOf(node)[along],
      size: boxOf(node)[length],
      stays: levels.some((level) => level.nodes.includes(node)),
      drawnGap: index < chain.length - 1 ? gapAlong(drawn.get(node)!, drawn.get(chain[index + 1])!, main) : 0,
    }))
    evenGaps(links).forEach((place, i) => {
      const step = Math.round(place - links[i].from)
      if (step) chain[i].move(along === 'x' ? { offsetX: step } : { offsetY: step }, { quiet: true })
    })
  }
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
  const columns = nearClusters(canvas, nodes, column, line, columnTolerance)
  const rows = nearClusters(canvas, nodes, row, line, rowTolerance)
  const arrange = (axis: Axis, cluster: Cluster, arranged: Cluster[]) => {
    const done = settled[axis.at]
    const ranked = byRank(cluster, arranged)
    const first = ranked.find((node) => done.has(node)) ?? byPlace(ranked, axis, line)[0]
    axis.align[line](canvas, false, [first, ...ranked.filter((node) => node !== first && !done.has(node))])
    for (const node of ranked) done.add(node)
    const isFree = !arranged.some(({ nodes }) => nodes.some((node) => ranked.includes(node)))
    if (!spaced || !isFree) return
    for (const holder of new Set(ranked.map(nextHolder))) {
      const inside = ranked.filter((node) => node.holder === holder)
      if (inside.length > 2) space(canvas, axis, inside)
    }
  }
  for (const cluster of columns) arrange(column, cluster, [])
  for (const cluster of rows) arrange(row, cluster, columns)
}

/** Nodes of very different sizes only share a centre line when a line joins them. */
function nearClusters(
  canvas: DrawCanvas,
  nodes: FlowNode[],
  axis: Axis,
  line: BoxLine,
  tolerance: number,
): Cluster[] {
  const { size, along, length, ratio, reach } = axis
  const isJoined = findJoined(canvas)
  return cluster(nodes, axis, line, nextHolder, isJoined, (cluster, node) => {
    const box = boxOf(node)
    const place = placeOn(box, axis, partOf[line])
    return (
      Math.abs(place - cluster.place) < tolerance &&
      box[along] - cluster.to <= reach &&
      cluster.from - (box[along] + box[length]) <= reach &&
      (line !== 'middle' || isAlike(cluster.size, box[size], ratio) || isJoined(cluster, node))
    )
  })
}

/** Runs passes over columns and rows, and levels what lines still join at a slant. */
export function layOutFreely(canvas: DrawCanvas, nodes: FlowNode[], passes: () => void): void {
  withoutHarm(canvas, passes)
  withoutHarm(canvas, () => levelJoined(canvas, nodes))
  levelLines(canvas, nodes)
}

/** So far out of line, nodes that are joined were meant to stand in one. */
const SLANT = 25
/** Of classes and tables, which are larger: about a row. */
const BOX_SLANT = 35

/** A line between nodes of which one can move onto the level of the other. */
interface Joint {
  line: SvgConnectorLine
  from: FlowNode
  to: FlowNode
  at: 'x' | 'y'
  /** How far the second node has to come back; 0 where the line is level or upright, or is meant to be neither. */
  by: number
  isLevel: boolean
  /** It is slanted, and its nodes stay where they are: its ends can move. */
  canLevelEnds: boolean
}

/** Whether the end of a line lies at a side of a box from which a level, or upright, line can go on. */
const isBeside = (at: 'x' | 'y', { left, top, right, bottom }: Box, place: number) =>
  at === 'y' ? place > top + 1 && place < bottom - 1 : place > left + 1 && place < right - 1

/** Whether it starts or ends where others do, too. */
const isInFan = (line: SvgConnectorLine) =>
  [line.start, line.end].some(({ element, connector }) =>
    [...element!.inConnectorLines, ...element!.outConnectorLines].some(
      (other) => other !== line && [other.start.connector, other.end.connector].includes(connector),
    ),
  )

/** Nodes that were drawn almost in line count as such, wherever even gaps have brought one of them since. */
function findJoints(
  { data, lineLineInstance: layer }: DrawCanvas,
  nodes: FlowNode[],
  drawn?: Map<FlowNode, BoxArea>,
): Joint[] {
  const known = new Map(data!.nodes.map((node) => [node.id, node]))
  layer?.followNodes()
  return (layer?.getNodeRelativeLines(true, ...nodes.map(({ id }) => id)) ?? []).flatMap((line) => {
    const [from, to] = [line.startElement, line.endElement].map((element) => known.get(element?.id ?? ''))
    if (!from || !to || from === to || !isMovable(from) || !isMovable(to)) return []
    const [a, b] = [from.borderPos(), to.borderPos()]
    const at = a.right < b.left || b.right < a.left ? 'y' : a.bottom < b.top || b.bottom < a.top ? 'x' : null
    if (!at) return []
    const slant = at === 'y' ? line.yEnd - line.yStart : line.xEnd - line.xStart
    const apart = outOfLine(from, to, at)
    const isBoxes = areBoxes(from, to)
    const [before, after] = [drawn?.get(from), drawn?.get(to)]
    const axis = at === 'x' ? column : row
    const drawnApart = before && after ? placeOn(after, axis) - placeOn(before, axis) : apart
    const isNear = Math.min(Math.abs(apart), Math.abs(drawnApart)) <= (isBoxes ? BOX_SLANT : SLANT)
    // The ends may lie at very different heights of their nodes, which then can only be levelled themselves.
    const leadsAcross =
      isBeside(at, a, at === 'y' ? line.yStart : line.xStart) &&
      isBeside(at, b, at === 'y' ? line.yEnd : line.xEnd)
    const canLevelLine =
      leadsAcross && (Math.abs(slant) <= SLANT || (isNear && Math.abs(slant - apart) <= SLANT))
    // Classes and tables come into line themselves, and their relations by their ends.
    const offset = canLevelLine && !isBoxes ? slant : isNear ? apart : 0
    const by = Math.min(Math.abs(offset), Math.abs(apart)) < 1 ? 0 : offset
    const isSlanted = Math.abs(slant) >= 1
    const isLevel = !isSlanted && !(isBoxes && by)
    const isMeant = !isBoxes && Math.abs(slant) > SLANT && !line.start.auto && !line.end.auto
    const canLevelEnds = isSlanted && Math.abs(apart) <= 1 && leadsAcross && !isMeant && !isInFan(line)
    return [{ line, from, to, at, by, isLevel, canLevelEnds }]
  })
}

/** Lines that are almost level or upright themselves, or whose nodes stand almost level or above each other. */
const slantedLines = (canvas: DrawCanvas, nodes: FlowNode[]) =>
  findJoints(canvas, nodes).filter(({ by }) => by)

/** What is still slanted between nodes that stay where they are. */
function levelLines(canvas: DrawCanvas, nodes: FlowNode[]) {
  for (const { line, from, to, at, canLevelEnds } of findJoints(canvas, nodes)) {
    if (canLevelEnds) levelEnds(line, [from, to], at)
  }
}

/** Of two nodes the one with fewer lines comes to the other, with all that already stands level with it. */
function levelJoined(canvas: DrawCanvas, nodes: FlowNode[], drawn?: Map<FlowNode, BoxArea>) {
  const linesOf = ({ id }: FlowNode) => getNodeRelativeLines(canvas, id).length
  const tried = new Set<string>()
  for (;;) {
    const joints = findJoints(canvas, nodes, drawn)
    const next = joints.find(({ from, to, by }) => by && !tried.has(`${from.id} ${to.id}`))
    if (!next) return levelLines(canvas, nodes)
    const { from, to, at, by } = next
    tried.add(`${from.id} ${to.id}`)
    const [node, other, offset] = linesOf(from) < linesOf(to) ? [from, to, by] : [to, from, -by]
    const row = new Set([node])
    // The set grows while it is gone through.
    for (const member of row) {
      for (const joint of joints) {
        if (!joint.isLevel || joint.at !== at) continue
        if (joint.from === member) row.add(joint.to)
        if (joint.to === member) row.add(joint.from)
      }
    }
    if (row.has(other)) continue
    for (const member of row) {
      member.move(at === 'y' ? { offsetY: offset } : { offsetX: offset }, { quiet: true })
    }
  }
}
