import { toRaw } from 'vue'
import type { Area } from '@/geometry'
import type { ConnectorSpecification, SvgConnectorLine } from '@/lines'
import type { NodeStyle } from '@/model'
import { boundingBox, FlowContainerNode, type FlowNode } from '@/nodes'
import type { DrawCanvas } from './DrawCanvas'
import { findNodeById } from './lookup'
import { anchorOf } from './nodeCommands'

// The rule for whatever arranges a drawing by itself: it lays nothing onto something else, and bends no straight line.

type Box = Pick<NodeStyle, 'x' | 'y' | 'width' | 'height'>

/** So much may boxes share, or a line stray, that nobody sees. */
const SLACK = 1

const styleOf = (node: FlowNode) => toRaw(toRaw(node.data).style)
const boxOf = (node: FlowNode): Box => {
  const { x, y, width, height } = styleOf(node)
  return { x, y, width, height }
}
const isSame = (a: Box, b: Box) => a.x === b.x && a.y === b.y && a.width === b.width && a.height === b.height

const overlap = (a: Area, b: Area) =>
  Math.min(a.right, b.right) - Math.max(a.left, b.left) > SLACK &&
  Math.min(a.bottom, b.bottom) - Math.max(a.top, b.top) > SLACK

/** Whether a line runs level or upright from end to end. */
export function isStraight(line: SvgConnectorLine): boolean {
  const points = line.drawnSegments().flatMap(({ xStart, yStart, xEnd, yEnd }) => [
    { x: xStart, y: yStart },
    { x: xEnd, y: yEnd },
  ])
  return (['x', 'y'] as const).some((axis) =>
    points.every((point) => Math.abs(point[axis] - points[0][axis]) <= SLACK),
  )
}

function showLines({ lineLineInstance: layer }: DrawCanvas) {
  layer?.followNodes()
  layer?.flush()
  return layer?.lines ?? []
}

/**
 * Arranges a drawing. What that has pushed onto something else goes back, and so do the ends of a line that was straight
 * and is bent now, unless lines may bend as those of trees do.
 */
export function withoutHarm(canvas: DrawCanvas, arrange: () => void, mayBend = false): void {
  const { nodes } = canvas.data!
  const before = new Map(nodes.map((node) => [node, boxOf(node)]))
  const straight = new Map<SvgConnectorLine, [ConnectorSpecification, ConnectorSpecification]>()
  for (const line of mayBend ? [] : showLines(canvas)) {
    if (isStraight(line)) straight.set(line, [anchorOf(line.startConnector), anchorOf(line.endConnector)])
  }
  arrange()
  // Lines may be painted where their nodes don't stay: they have to see them go back.
  showLines(canvas)

  const hasMoved = (node: FlowNode) => !isSame(before.get(node)!, boxOf(node))
  const way = (node: FlowNode) => {
    const [from, to] = [before.get(node)!, boxOf(node)]
    return Math.abs(to.x - from.x) + Math.abs(to.y - from.y)
  }
  const putBack = (node: FlowNode) => {
    let whole = node
    while (whole.holder && hasMoved(whole.holder)) whole = whole.holder
    const all = whole instanceof FlowContainerNode ? [...whole.getAllSubNodes(), whole] : [whole]
    for (const one of all) Object.assign(one.data.style, before.get(one))
    // Their rows and lines are drawn for the size that they have.
    for (const one of all)
      if (one instanceof FlowContainerNode) one.resize({}, { quiet: true, underway: true })
  }
  /** Of nodes that are in each other's way the one that has come the longer way goes back. */
  const farther = (...pair: FlowNode[]) => pair.filter(hasMoved).sort((a, b) => way(b) - way(a))[0]

  for (let rounds = nodes.length; rounds > 0; rounds--) {
    const back = [
      ...covering(nodes, before, hasMoved).map((pair) => farther(...pair)),
      ...bent(canvas, straight).map((ends) => farther(...ends)),
    ].filter(Boolean)
    if (!back.length) return
    for (const node of new Set(back)) putBack(node)
  }
}

/** The nodes that lie on each other and didn't before. */
function covering(nodes: FlowNode[], before: Map<FlowNode, Box>, hasMoved: (node: FlowNode) => boolean) {
  const free = nodes.filter(({ data }) => !data.isCompositeItem && !data.hide)
  const seen = new Map(free.map((node) => [node, boundingBox(styleOf(node))]))
  const seenBefore = (node: FlowNode) => boundingBox({ ...styleOf(node), ...before.get(node) })
  return free.filter(hasMoved).flatMap((node) =>
    free
      .filter((other) => other !== node && overlap(seen.get(node)!, seen.get(other)!))
      .filter((other) => !node.isChildOf(other) && !other.isChildOf(node))
      .filter((other) => !overlap(seenBefore(node), seenBefore(other)))
      .map((other) => [node, other]),
  )
}

/** The ends of the lines that are straight no longer. One that only left its dots goes back to them. */
function bent(
  canvas: DrawCanvas,
  straight: Map<SvgConnectorLine, [ConnectorSpecification, ConnectorSpecification]>,
): FlowNode[][] {
  if (!straight.size) return []
  const lines = showLines(canvas).filter((line) => straight.has(line) && !isStraight(line))
  for (const line of lines) {
    const [sourceConnector, targetConnector] = straight.get(line)!
    line.updateConfig({
      ...(line.startElement && { sourceConnector }),
      ...(line.endElement && { targetConnector }),
    })
    line.startElement?.checkAndRemoveFreeAutoConnectors()
    line.endElement?.checkAndRemoveFreeAutoConnectors()
    line.paint()
  }
  return lines
    .filter((line) => !isStraight(line))
    .map(({ startElement, endElement }) =>
      [startElement, endElement].flatMap((element) => (element && findNodeById(canvas, element.id)) ?? []),
    )
}
