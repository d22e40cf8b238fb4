import { toRaw } from 'vue'
import { isInOutline, type Point } from '@/geometry'
import { drawnOutline, FlowContainerNode, type FlowNode } from '@/nodes'
import { RotationMath } from '@/base/rotation'
import type { DrawCanvas } from './DrawCanvas'
import type { FlowConnector } from './FlowConnector'
import { findIn } from './indexedList'

// What is where in a drawing: questions that change nothing.

export function findNodeById(canvas: DrawCanvas, nodeId: string): FlowNode | null {
  return (canvas.data && findIn(canvas.data.nodes, nodeId)) ?? null
}

/** The containers in the order of the node list; with `selected` those that are, or are not, selected. */
export function getAllContainerNodes(canvas: DrawCanvas, selected?: boolean): FlowContainerNode[] {
  return (canvas.data?.nodes ?? []).filter(
    (node): node is FlowContainerNode =>
      node instanceof FlowContainerNode && (selected === undefined || !!node.data.selected === selected),
  )
}

export function getNodeRelativeLines(canvas: DrawCanvas, nodeId: string): FlowConnector[] {
  return (canvas.data?.connectors ?? []).filter(
    ({ data }) => data.preNodeId === nodeId || data.nextNodeId === nodeId,
  )
}

/** The lines that run between the given nodes. */
export function getNodesLines(canvas: DrawCanvas, nodeIds: string[]): FlowConnector[] {
  const ids = new Set(nodeIds)
  return (canvas.data?.connectors ?? []).filter(
    ({ data }) => ids.has(data.preNodeId) && ids.has(data.nextNodeId),
  )
}

export function getLine(canvas: DrawCanvas, sourceId: string, targetId: string): FlowConnector | null {
  return (
    canvas.data?.connectors.find(({ data }) => data.preNodeId === sourceId && data.nextNodeId === targetId) ??
    null
  )
}

export function getLineById(canvas: DrawCanvas, lineId: string): FlowConnector | null {
  return (canvas.data && findIn(canvas.data.connectors, lineId)) ?? null
}

/** The nodes that carry the whole drawing when it is shifted. */
export function getMoveAbleNodes({ data }: DrawCanvas): FlowNode[] {
  return (data?.nodes ?? []).filter((node) => !node.inContainer)
}

/** The nodes that lie wholly inside a rectangle. */
export function findNodesInArea(
  { data }: DrawCanvas,
  left: number,
  top: number,
  right: number,
  bottom: number,
): FlowNode[] {
  return (data?.nodes ?? []).filter((node) => node.isInArea(left, top, right, bottom))
}

/** The colour of what lies at a point: of the topmost node that has one, else of the paper. */
export function colorAt({ data }: DrawCanvas, point: Point): string {
  let color = 'white'
  let layer = -Infinity
  for (const { data: record } of data?.nodes ?? []) {
    const { type, style } = toRaw(record)
    const { x, y, width, height, transform, shape, fill, zIndex = 0 } = toRaw(style)
    if (!fill || fill === 'transparent' || zIndex < layer) continue
    const centre = { x: x + width / 2, y: y + height / 2 }
    const at = transform?.rotate ? RotationMath.rotatePos(point, centre, -transform.rotate) : point
    const own = { x: at.x - x, y: at.y - y }
    if (own.x < 0 || own.y < 0 || own.x > width || own.y > height) continue
    const outline = drawnOutline(type, shape)
    if (!outline || isInOutline(outline, { width, height }, own)) [color, layer] = [fill, zIndex]
  }
  return color
}
