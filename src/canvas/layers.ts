import { NodeEvent } from '@/model'
import { FlowContainerNode, type FlowNode, type NodeLayer } from '@/nodes'
import { IndexedLinkedList, type ListNode } from '@/base/linkedList'
import type { DrawCanvas } from './DrawCanvas'
import { findNodeById, getNodeRelativeLines } from './lookup'

/** Lines at this layer keep it, whatever happens to their nodes. */
const FIXED_LINE_LAYER = 999

/** A node's layer: nodes without one lie below all others, in the order of the node list. */
export function getNodezIndex(canvas: DrawCanvas, nodeId: string): NodeLayer {
  const node = findNodeById(canvas, nodeId)
  const autoZIndex = node ? canvas.data!.nodes.indexOf(node) + 1 : 0
  return { zIndex: node?.data?.style.zIndex || 0, autoZIndex }
}

export function highestLayer({ data }: DrawCanvas): number {
  return (data?.nodes ?? []).reduce((highest, node) => Math.max(highest, node.data.style.zIndex ?? 0), 0)
}

/** Stores a node's layer; with `cascade` everything in a container goes up or down with it. */
export function setNodezIndex(canvas: DrawCanvas, nodeId: string, zIndex: number, cascade = false): void {
  const node = findNodeById(canvas, nodeId)
  if (!node?.data) return
  const old = node.data.style.zIndex
  if (old && old === zIndex) return
  node.data.style.zIndex = zIndex
  for (const line of getNodeRelativeLines(canvas, nodeId)) {
    const layer = line.data.style.zIndex
    if (!layer || (layer !== FIXED_LINE_LAYER && layer < zIndex)) line.updateZIndex(zIndex)
  }
  if (!cascade || !(node instanceof FlowContainerNode)) return
  // The list holds every descendant: each is moved once.
  for (const inner of node.getAllSubNodes()) {
    const layer = getNodezIndex(canvas, inner.id).zIndex + zIndex - (old ?? 0)
    setNodezIndex(canvas, inner.id, Math.max(0, layer))
  }
}

/** The node and every node that overlaps it, from the lowest to the highest. */
export function calculateRelativeNodesLayers(
  canvas: DrawCanvas,
  nodeId: string,
): IndexedLinkedList | undefined {
  const node = findNodeById(canvas, nodeId)
  if (!node) return undefined
  const entries = [node, ...canvas.data!.nodes.filter((other) => competes(node, other))].map(({ id }) => ({
    id,
    ...getNodezIndex(canvas, id),
  }))
  return IndexedLinkedList.generateNumberList(entries, 'id', 'zIndex', 'autoZIndex')
}

function competes(node: FlowNode, other: FlowNode) {
  return (
    other !== node &&
    !other.data?.isCompositeItem &&
    !other.isChildOf(node) &&
    !node.isChildOf(other) &&
    (hasCornerIn(node, other) || hasCornerIn(other, node))
  )
}

function hasCornerIn(inner: FlowNode, outer: FlowNode) {
  const { left, top, right, bottom } = inner.caculateNodePos()
  return [left, right].some((x) => [top, bottom].some((y) => outer.isInNodePos(x, y)))
}

/** Exchanges places with the highest overlapping node. */
export function topLayer(canvas: DrawCanvas, nodeId: string): void {
  swapLayers(canvas, nodeId, 'up', (list) => list.last)
}

export function upLayer(canvas: DrawCanvas, nodeId: string): void {
  swapLayers(canvas, nodeId, 'up', (_, own) => own.next)
}

export function downLayer(canvas: DrawCanvas, nodeId: string): void {
  swapLayers(canvas, nodeId, 'down', (_, own) => own.pre)
}

/** Exchanges places with the lowest overlapping node. */
export function bottomLayer(canvas: DrawCanvas, nodeId: string): void {
  swapLayers(canvas, nodeId, 'down', (list) => list.head)
}

function swapLayers(
  canvas: DrawCanvas,
  nodeId: string,
  direction: 'up' | 'down',
  pick: (list: IndexedLinkedList, own: ListNode<number>) => ListNode<number> | undefined,
) {
  const list = calculateRelativeNodesLayers(canvas, nodeId)
  const own = list?.get(nodeId)
  const target = own && pick(list!, own)
  if (!target || target === own) return
  let [ownLayer, targetLayer] = [own.data, target.data]
  if (ownLayer === targetLayer) {
    targetLayer += direction === 'up' ? 1 : -1
    // Layer 0 counts as none.
    if (targetLayer <= 0) [targetLayer, ownLayer] = [1, 2]
  }
  setNodezIndex(canvas, nodeId, targetLayer, true)
  setNodezIndex(canvas, target.id, ownLayer, true)
  canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
}
