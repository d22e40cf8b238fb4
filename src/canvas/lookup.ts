import { FlowContainerNode, type FlowNode } from '@/nodes'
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
