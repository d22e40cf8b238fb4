import { toRaw } from 'vue'
import { type Area, isInside } from '@/geometry'
import {
  type ConnectorSpecification,
  isCramped,
  othersOf,
  overlap,
  runLevel,
  runsThrough,
  solidAreas,
  type SvgConnectorLine,
} from '@/lines'
import { type NodeStyle, ShapeType } from '@/model'
import { FlowContainerNode, type FlowNode } from '@/nodes'
import { boundingBox, seenBox } from '@/base/turnedBox'
import { type BoxAxis, gapAlong, inColumn, inRow, placeOn } from './boxAxes'
import { containerUnder } from './containment'
import type { DrawCanvas } from './DrawCanvas'
import { findNodeById } from './lookup'
import { anchorOf } from './nodeCommands'

// The rule for whatever arranges a drawing by itself: it lays nothing onto something else, bends no
// straight line, and pulls apart nothing that stands in order.

type Box = Pick<NodeStyle, 'x' | 'y' | 'width' | 'height'>

/** So much may boxes share, or a line stray, that nobody sees. */
const SLACK = 1
/** Shapes closer to each other than this seem to touch, and leave no room for an arrow. Texts have room around them. */
const ROOM = 20
/** The steps of a flow may stand closer. */
const ROOM_IN_FLOW = 10
const isText = (node: FlowNode) => styleOf(node).shape === ShapeType.TEXT

const styleOf = (node: FlowNode) => toRaw(toRaw(node.data).style)
const seen = (node: FlowNode) => seenBox(styleOf(node))
const boxOf = (node: FlowNode): Box => {
  const { x, y, width, height } = styleOf(node)
  return { x, y, width, height }
}
const isSame = (a: Box, b: Box) => a.x === b.x && a.y === b.y && a.width === b.width && a.height === b.height

const liesPartlyOn = (a: Area, b: Area) => overlap(a, b) && !isInside(a, b) && !isInside(b, a)

/** How far two boxes are apart; less than nothing where they share ground. */
const gapOf = (a: Area, b: Area) =>
  Math.max(
    Math.max(a.left, b.left) - Math.min(a.right, b.right),
    Math.max(a.top, b.top) - Math.min(a.bottom, b.bottom),
  )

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

export function showLines({ lineLineInstance: layer }: DrawCanvas) {
  layer?.followNodes()
  layer?.flush()
  return layer?.lines ?? []
}

const axes: BoxAxis[] = [inColumn, inRow]

/** How far a container has taken along what it holds: as it grows, that stays. */
function shift(from: Box, to: Box, { along, length }: BoxAxis): number {
  const start = to[along] - from[along]
  const end = start + to[length] - from[length]
  if (start * end <= 0) return 0
  return Math.abs(start) < Math.abs(end) ? start : end
}

/** The shapes of each container that stand on one line, in their order on it. */
function inLine(nodes: FlowNode[], axis: BoxAxis, part: number): FlowNode[][] {
  const groups = new Map<string, FlowNode[]>()
  for (const node of nodes) {
    const key = `${Math.round(placeOn(seen(node), axis, part))} ${node.holder?.id}`
    groups.set(key, [...(groups.get(key) ?? []), node])
  }
  return [...groups.values()].map((group) => group.sort((a, b) => seen(a)[axis.along] - seen(b)[axis.along]))
}

/**
 * Finds shapes that stand in order, three or more: at even gaps or, without lines, at one edge. Answers what tells
 * those that no longer do. In a flow, level lines matter more than the gaps of the steps that they join.
 */
function watchOrder({ data }: DrawCanvas, isFlow: boolean): () => FlowNode[][] {
  const { nodes, connectors } = data!
  const joined = new Set(connectors.flatMap(({ data: { preNodeId, nextNodeId } }) => [preNodeId, nextNodeId]))
  const shown = nodes.filter(({ data }) => !data.isCompositeItem && !data.hide)
  const free = shown.filter(({ id }) => !joined.has(id))
  const orders: { members: FlowNode[]; holds: () => boolean }[] = []
  for (const axis of axes) {
    const gap = (a: FlowNode, b: FlowNode) => gapAlong(seen(a), seen(b), axis)
    for (const part of [0, 0.5, 1]) {
      for (const members of inLine(part === 0.5 && !isFlow ? shown : free, axis, part)) {
        if (members.length < 3) continue
        if (part !== 0.5) {
          const place = (node: FlowNode) => placeOn(seen(node), axis, part)
          const holds = () => members.every((node) => Math.abs(place(node) - place(members[0])) <= SLACK)
          orders.push({ members, holds })
          continue
        }
        for (let i = 2; i < members.length; i++) {
          const [a, b, c] = members.slice(i - 2, i + 1)
          const holds = () => Math.abs(gap(a, b) - gap(b, c)) <= SLACK
          if (gap(a, b) > 0 && holds()) orders.push({ members: [a, b, c], holds })
        }
      }
    }
  }
  return () => orders.filter(({ holds }) => !holds()).map(({ members }) => members)
}

/**
 * Arranges a drawing. What that has pushed onto something else or out of its container goes back, and so do shapes that
 * stood in order, steps of a flow that have changed places with those that lead to them, and the ends of a line that was
 * straight and is bent now, unless lines may bend as those of trees do.
 */
export function withoutHarm(
  canvas: DrawCanvas,
  arrange: () => void,
  { mayBend = false, isFlow = false } = {},
): void {
  const { nodes } = canvas.data!
  const before = new Map(nodes.map((node) => [node, boxOf(node)]))
  const straight = new Map<SvgConnectorLine, [ConnectorSpecification, ConnectorSpecification]>()
  const lines = mayBend ? [] : showLines(canvas)
  const solids = lines.length ? solidAreas(canvas.lineLineInstance!) : []
  for (const line of lines) {
    const ends = [line.startElement, line.endElement].flatMap((element) => element?.area() ?? [])
    const laidOnEnds = solids.filter((area) => !area.frame && ends.some((end) => liesPartlyOn(area, end)))
    const others = [...othersOf(line, solids), ...laidOnEnds]
    // One that runs through a third shape, or has no room, may leave its way.
    if (isStraight(line) && !isCramped(line) && !runsThrough(line, others))
      straight.set(line, [anchorOf(line.startConnector), anchorOf(line.endConnector)])
  }
  const disordered = watchOrder(canvas, isFlow || mayBend)
  const held = nodes.filter((node) => node.holder?.isInNode(node))
  const places = new Map(nodes.map((node) => [node, containerUnder(canvas, node)]))
  arrange()
  // Lines may be painted where their nodes don't stay: they have to see them go back.
  showLines(canvas)

  const hasMoved = (node: FlowNode) => !isSame(before.get(node)!, boxOf(node))
  const way = (node: FlowNode) => {
    const [from, to] = [before.get(node)!, boxOf(node)]
    return Math.abs(to.x - from.x) + Math.abs(to.y - from.y)
  }
  const restore = (all: FlowNode[]) => {
    for (const one of all) Object.assign(one.data.style, before.get(one))
    // Their rows and lines are drawn for the size that they have.
    for (const one of all)
      if (one instanceof FlowContainerNode) one.resize({}, { quiet: true, underway: true })
  }
  const returned = new Set<FlowNode>()
  /** Where a container has gone elsewhere or grown, one of its shapes goes back to where it stood in that, if this helps. */
  const putBack = (node: FlowNode) => {
    const { holder } = node
    if (holder && hasMoved(holder) && !returned.has(node)) {
      returned.add(node)
      const [from, to] = [holder, node].map((one) => before.get(one)!)
      const [here, now] = [boxOf(holder), boxOf(node)]
      const { transform } = holder.data.style
      const seen = [from, here].map((box) => seenBox({ ...box, transform }))
      const [x, y] = [inRow, inColumn].map((axis) => shift(seen[0], seen[1], axis))
      const [offsetX, offsetY] = [to.x + x - now.x, to.y + y - now.y]
      return node.move({ offsetX, offsetY }, { quiet: true, keepHolder: true })
    }
    let whole = node
    while (whole.holder && hasMoved(whole.holder)) whole = whole.holder
    const all = whole instanceof FlowContainerNode ? [...whole.getAllSubNodes(), whole] : [whole]
    restore(all)
  }
  /** Whether a node has come into a container that it doesn't belong to. */
  const hasStrayed = (node: FlowNode) => {
    const place = hasMoved(node) && containerUnder(canvas, node)
    return place && place !== node.holder && place !== places.get(node)
  }
  /** Of nodes that are in each other's way the one that has come the longer way goes back. */
  const farther = (...pair: FlowNode[]) =>
    pair.filter(hasMoved).sort((a, b) => +returned.has(a) - +returned.has(b) || way(b) - way(a))[0]

  for (let rounds = nodes.length; rounds > 0; rounds--) {
    const back = [
      ...covering(nodes, before, hasMoved, isFlow ? ROOM_IN_FLOW : ROOM).map((pair) => farther(...pair)),
      // Not every container grows with what it holds.
      ...held.filter((node) => !node.holder?.isInNode(node)).map((node) => farther(node, node.holder!)),
      ...nodes.filter(hasStrayed),
      ...bent(canvas, straight).map((ends) => farther(...ends)),
      ...disordered().flatMap((members) => members.filter(hasMoved)),
    ].filter(Boolean)
    if (!back.length) return
    for (const node of new Set(back)) putBack(node)
  }
  // What doesn't come to rest stays as it was.
  restore(nodes)
}

/** The nodes that have come onto each other, or so close that they seem to touch. */
function covering(
  nodes: FlowNode[],
  before: Map<FlowNode, Box>,
  hasMoved: (node: FlowNode) => boolean,
  room: number,
) {
  const free = nodes.filter(({ data }) => !data.isCompositeItem && !data.hide)
  const seen = new Map(free.map((node) => [node, boundingBox(styleOf(node))]))
  const seenBefore = (node: FlowNode) => boundingBox({ ...styleOf(node), ...before.get(node) })
  const isHarmed = (node: FlowNode, other: FlowNode) => {
    const gap = gapOf(seen.get(node)!, seen.get(other)!)
    if (gap >= (isText(node) || isText(other) ? 0 : room) || node.isChildOf(other) || other.isChildOf(node))
      return false
    const gapBefore = gapOf(seenBefore(node), seenBefore(other))
    return gapBefore >= -SLACK && gap < Math.max(gapBefore - SLACK, -SLACK)
  }
  return free
    .filter(hasMoved)
    .flatMap((node) =>
      free.filter((other) => other !== node && isHarmed(node, other)).map((other) => [node, other]),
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
    line.paint()
    if (!isStraight(line) && line.startElement && line.endElement) runLevel(line)
  }
  return lines
    .filter((line) => !isStraight(line))
    .map(({ startElement, endElement }) =>
      [startElement, endElement].flatMap((element) => (element && findNodeById(canvas, element.id)) ?? []),
    )
}
