import { FunctionType, groupNodeTypes, NodeEvent, NodeTypeGroup } from '@/model'
import { FlowContainerNode, type FlowNode } from '@/nodes'
import { t } from '@/plugins/locales'
import { toast } from '@/shell/toast'
import type { DrawCanvas } from './DrawCanvas'

// Tidying a drawing: nodes that almost stand in one column or row are brought onto one line, and nodes along a chain
// get equal gaps.

const column = {
  ...({ at: 'x', size: 'width', along: 'y', length: 'height' } as const),
  /** How much wider than another a node of the same column may be. */
  ratio: 3.5,
  /** How far a node may stand from the others of its column. */
  reach: 300,
  align: { start: 'alignLeft', middle: 'alignVerticalCenter', end: 'alignRight' },
  space: 'equalVerticalMiddleDistance',
} as const
const row = {
  ...({ at: 'y', size: 'height', along: 'x', length: 'width' } as const),
  ratio: 3,
  reach: 400,
  align: { start: 'alignTop', middle: 'alignHorizontalCenter', end: 'alignBottom' },
  space: 'equalHorizotalMiddleDistance',
} as const
type Axis = typeof column | typeof row

/** The line of their boxes that nodes are brought onto: left, centre, right, or top, centre, bottom. */
type BoxLine = keyof Axis['align']
const partOf: Record<BoxLine, number> = { start: 0, middle: 0.5, end: 1 }

/** Nodes that almost stand in one column or row. */
interface Cluster {
  container?: FlowContainerNode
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

/** Tidies the nodes, all without a list, in the way of the canvas's diagram kind. */
export function beautyDraw(canvas: DrawCanvas, emit: boolean, nodes = canvas.data?.nodes ?? []): void {
  if (!canvas.data) return
  if (!nodes.length) return toast.info(t('还未创建组件，无需优化绘图!'))
  canvas.layOut(nodes.filter((node) => !isSmallIcon(node)))
  canvas.unselectAll()
  if (emit) canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
  toast.success(t('美化绘图成功!'))
}

const isSmallIcon = (node: FlowNode) =>
  node.functionType() === FunctionType.STATIC_GRAPH && node.width() < 50 && node.height() < 50

// --- columns and rows

/** Composites, arrows, grouped nodes and containers that hold something stay where they are. */
const isMovable = (node: FlowNode) =>
  !!node.data &&
  !node.data.isComposite &&
  !node.data.isCompositeItem &&
  !node.inGroup &&
  !(node instanceof FlowContainerNode && node.hasChild()) &&
  !groupNodeTypes[NodeTypeGroup.ARROW].includes(node.data.type)

/** Puts every node into the first cluster that accepts it, or into a new one. */
function cluster(
  nodes: FlowNode[],
  { at, size, along, length }: Axis,
  line: BoxLine,
  containerOf: (node: FlowNode) => FlowContainerNode | undefined,
  accepts: (cluster: Cluster, style: FlowNode['data']['style']) => boolean,
): Cluster[] {
  const clusters: Cluster[] = []
  for (const node of nodes.filter(isMovable)) {
    const { style } = node.data
    const container = containerOf(node)
    let found = clusters.find((known) => known.container === container && accepts(known, style))
    if (!found) {
      const place = style[at] + style[size] * partOf[line]
      clusters.push((found = { container, place, size: 0, from: Infinity, to: -Infinity, nodes: [] }))
    }
    found.nodes.push(node)
    found.size = Math.max(found.size, style[size])
    found.from = Math.min(found.from, style[along])
    found.to = Math.max(found.to, style[along] + style[length])
  }
  return clusters
}

const isAlike = (a: number, b: number, ratio: number) => Math.max(a, b) <= ratio * Math.min(a, b)

/** Leaves those nodes out of a cluster that would tear several arranged clusters apart. */
function keepArranged(clusters: Cluster[], arranged: FlowNode[][]): Cluster[] {
  return clusters.map((cluster) => {
    const touched = arranged.filter((nodes) => nodes.some((node) => cluster.nodes.includes(node)))
    if (touched.length < 2) return cluster
    return {
      ...cluster,
      nodes: cluster.nodes.filter((node) => !touched.some((nodes) => nodes.includes(node))),
    }
  })
}

// --- flowcharts

/**
 * A flowchart runs mainly down or across, where it has the longest column or row. That direction gets equal gaps, the
 * other is only lined up.
 */
export function layOutFlow(canvas: DrawCanvas, nodes: FlowNode[]): void {
  const columns = flowClusters(nodes, column, 40)
  const rows = flowClusters(nodes, row, 20)
  const longest = (clusters: Cluster[]) => Math.max(0, ...clusters.map(({ nodes }) => nodes.length))
  if (longest(rows) > longest(columns))
    arrangeFlow(canvas, row, rows, column, flowClusters(nodes, column, 12, 200))
  else arrangeFlow(canvas, column, columns, row, flowClusters(nodes, row, 6, 120))
}

function flowClusters(nodes: FlowNode[], axis: Axis, tolerance: number, maxGap?: number): Cluster[] {
  const { at, size, along, length, ratio } = axis
  return cluster(
    nodes,
    axis,
    'middle',
    (node) => node.getRootContainer(),
    (cluster, style) => {
      if (!isAlike(cluster.size, style[size], ratio)) return false
      if (maxGap !== undefined) {
        const first = cluster.nodes[0].data.style
        const start = Math.min(first[along], style[along])
        const end = Math.max(first[along] + first[length], style[along] + style[length])
        const gap = end - start - first[length] - style[length]
        if (gap <= 0 || gap > maxGap) return false
      }
      return Object.values(partOf).some(
        (part) => Math.abs(style[at] + style[size] * part - cluster.place) < tolerance,
      )
    },
  )
}

function arrangeFlow(canvas: DrawCanvas, main: Axis, mains: Cluster[], cross: Axis, crosses: Cluster[]) {
  const beautifyLines = (nodes: FlowNode[]) => canvas.lineLineInstance?.beauty(...nodes.map(({ id }) => id))
  const arranged: FlowNode[][] = []
  let last: Cluster | undefined
  let gap = 0
  for (const cluster of mains.filter(isLong).sort((a, b) => b.nodes.length - a.nodes.length)) {
    const { nodes, container } = cluster
    canvas[main.align.middle](false, nodes)
    // Neighbouring columns look alike.
    const known = last?.container === container && gap ? gap : undefined
    gap = canvas[main.space](false, [...nodes], known, true)
    beautifyLines(nodes)
    arranged.push(nodes)
    last = cluster
  }
  for (const { nodes } of keepArranged(crosses, arranged).filter(isLong)) {
    canvas[cross.align.middle](false, nodes)
    beautifyLines(nodes)
  }
}

const isLong = ({ nodes }: Cluster) => nodes.length > 2

// --- other drawings

/**
 * Lines up columns, then rows, whose boxes almost share a line; `spaced` ones also get equal gaps along their lines.
 * Answers what it arranged. What is given as arranged stays together.
 */
export function beautyMainLineNodes(
  canvas: DrawCanvas,
  nodes: FlowNode[],
  line: BoxLine,
  [columnTolerance, rowTolerance]: [number, number],
  spaced = false,
  arranged: FlowNode[][] = [],
): FlowNode[][] {
  const done: FlowNode[][] = []
  const passes = [
    { axis: column, clusters: nearClusters(nodes, column, line, columnTolerance) },
    { axis: row, clusters: nearClusters(nodes, row, line, rowTolerance) },
  ]
  for (const { axis, clusters } of passes) {
    for (const { nodes } of keepArranged(clusters, [...arranged, ...done])) {
      if (nodes.length < 2) continue
      canvas[axis.align[line]](false, nodes)
      if (spaced && nodes.length > 2) canvas[axis.space](false, [...nodes], undefined, true)
      done.push(nodes)
    }
  }
  return done
}

function nearClusters(nodes: FlowNode[], axis: Axis, line: BoxLine, tolerance: number): Cluster[] {
  const { at, size, along, length, ratio, reach } = axis
  return cluster(
    nodes,
    axis,
    line,
    (node) => node.holder,
    (cluster, style) => {
      const place = style[at] + style[size] * partOf[line]
      return (
        Math.abs(place - cluster.place) < tolerance &&
        style[along] - cluster.to <= reach &&
        cluster.from - (style[along] + style[length]) <= reach &&
        (line !== 'middle' || isAlike(cluster.size, style[size], ratio))
      )
    },
  )
}
