import { NodeEvent } from '@/model'
import { FlowContainerNode, type FlowNode, type NodeLayer, wholeOf } from '@/nodes'
import { IndexedLinkedList } from '@/base/linkedList'
import type { DrawCanvas } from './DrawCanvas'
import { findNodeById, getNodeRelativeLines } from './lookup'

/** Lines at this layer keep it, whatever happens to their nodes. */
export const FIXED_LINE_LAYER = 999

/** What is selected is shown above this one. */
const HIGHEST_LAYER = 9997

interface Layered {
  data: { style: { zIndex?: number } }
}

/** Numbers the layers of nodes and lines anew: from the first one on, in their order and without gaps. */
export function numberLayers(nodes: Layered[], lines: Layered[], first = 1) {
  const layered = lines.filter(({ data: { style } }) => style.zIndex && style.zIndex !== FIXED_LINE_LAYER)
  const styles = [...nodes, ...layered].map(({ data }) => data.style)
  const layers = [...new Set(styles.map(({ zIndex = 0 }) => zIndex))].sort((a, b) => a - b)
  const numbers = new Map(layers.map((layer, i) => [layer, first + i]))
  for (const style of styles) style.zIndex = numbers.get(style.zIndex ?? 0)
}

/** Layers can have come to lie so far apart that nothing could be raised above them. */
export function closeLayers(nodes: Layered[], lines: Layered[]) {
  const isTooHigh = ({ data }: Layered) => (data.style.zIndex ?? 0) > HIGHEST_LAYER
  if (nodes.some(isTooHigh)) numberLayers(nodes, lines)
}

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
  if (!cascade) return
  // The list holds every descendant: each is moved once.
  const held = heldBy(node)
  for (const inner of held) {
    setNodezIndex(canvas, inner.id, Math.max(0, layerOf(inner) + zIndex - (old ?? 0)))
  }
  settleLines(canvas, held)
}

/** Lines between nodes go down with them, too. */
function settleLines(canvas: DrawCanvas, nodes: FlowNode[]) {
  const layers = new Map(nodes.map((node) => [node.id, layerOf(node)]))
  for (const line of canvas.data!.connectors) {
    const { preNodeId, nextNodeId, style } = line.data
    const [from, to] = [layers.get(preNodeId), layers.get(nextNodeId)]
    if (!from || !to || !style.zIndex || style.zIndex === FIXED_LINE_LAYER) continue
    line.updateStyle({ zIndex: Math.max(from, to) })
  }
}

/** The node and every overlapping node that it may change places with, from the lowest to the highest. */
export function calculateRelativeNodesLayers(
  canvas: DrawCanvas,
  nodeId: string,
): IndexedLinkedList | undefined {
  const node = findNodeById(canvas, nodeId)
  if (!node) return undefined
  const others = canvas.data!.nodes.filter((other) => competes(node, other) && mayTrade(node, other))
  const entries = [node, ...others].map(({ id }) => ({ id, ...getNodezIndex(canvas, id) }))
  return IndexedLinkedList.generateNumberList(entries, 'id', 'zIndex', 'autoZIndex')
}

const layerOf = (node: FlowNode) => node.data.style.zIndex ?? 0

const heldBy = (node: FlowNode) => (node instanceof FlowContainerNode ? node.getAllSubNodes() : [])

/** The layer of the highest container around a node. */
function groundOf(node: FlowNode): number {
  return node.holder ? Math.max(layerOf(node.holder), groundOf(node.holder)) : 0
}

/** Whether both nodes would still be seen: neither may come to lie under its own container. */
function mayTrade(node: FlowNode, other: FlowNode) {
  const [low, high] = layerOf(node) < layerOf(other) ? [node, other] : [other, node]
  return layerOf(low) === layerOf(high) || layerOf(low) > groundOf(high)
}

function competes(node: FlowNode, other: FlowNode) {
  return (
    other !== node &&
    !other.data?.isCompositeItem &&
    !other.isChildOf(node) &&
    !node.isChildOf(other) &&
    node.overlaps(other)
  )
}

/** Exchanges places with the highest overlapping node. */
export function topLayer(canvas: DrawCanvas, nodeId: string): void {
  swapLayers(canvas, nodeId, 'up', true)
}

export function upLayer(canvas: DrawCanvas, nodeId: string): void {
  swapLayers(canvas, nodeId, 'up')
}

export function downLayer(canvas: DrawCanvas, nodeId: string): void {
  swapLayers(canvas, nodeId, 'down')
}

/** Exchanges places with the lowest overlapping node. */
export function bottomLayer(canvas: DrawCanvas, nodeId: string): void {
  swapLayers(canvas, nodeId, 'down', true)
}

type Direction = 'up' | 'down'

function swapLayers(canvas: DrawCanvas, nodeId: string, direction: Direction, toTheEnd = false) {
  const node = findNodeById(canvas, nodeId)
  if (node?.inGroup) return restackGroup(canvas, wholeOf(node), direction, toTheEnd)
  if (!swapOnce(canvas, nodeId, direction, toTheEnd)) return
  // What a container holds comes along with it, and may be in the way then.
  while (toTheEnd && swapOnce(canvas, nodeId, direction, toTheEnd));
  canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
}

/** Takes a group past the next node that it overlaps, or past all; its members keep their order. */
function restackGroup(canvas: DrawCanvas, members: FlowNode[], direction: Direction, toTheEnd: boolean) {
  const isMember = (node: FlowNode) => members.includes(node)
  const isInWay = (other: FlowNode) =>
    !isMember(other) && members.some((member) => competes(member, other) && mayTrade(member, other))
  const order = canvas.data!.nodes.filter((node) => isMember(node) || isInWay(node))
  order.sort((a, b) => layerOf(a) - layerOf(b))

  // In the order in which the group meets them.
  if (direction === 'down') order.reverse()
  const others = order.filter((node) => !isMember(node))
  const passed = order
    .slice(0, order.map(isMember).lastIndexOf(true))
    .filter((node) => !isMember(node)).length
  const place = toTheEnd ? others.length : passed + 1
  const next = [...others.slice(0, place), ...order.filter(isMember), ...others.slice(place)]
  if (next.every((node, index) => node === order[index])) return
  if (direction === 'down') next.reverse()
  stack(canvas, next)
  canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
}

/** Puts nodes above each other in this order, each with what it holds, on the layers that they have among them. */
function stack(canvas: DrawCanvas, order: FlowNode[]) {
  const layersOf = (nodes: FlowNode[]) => [...new Set(nodes.map(layerOf))].sort((a, b) => a - b)
  const ownerOf = (node?: FlowNode): FlowNode | undefined =>
    !node || order.includes(node) ? node : ownerOf(node.holder)
  const floors = order.flatMap((node) => {
    const nodes = [node, ...heldBy(node)].filter((inner) => ownerOf(inner) === node)
    return layersOf(nodes).map((layer) => nodes.filter((inner) => layerOf(inner) === layer))
  })
  const layers = layersOf(floors.flat())
  let layer = 0
  floors.forEach((nodes, index) => {
    layer = Math.max(layers[index] ?? 0, layer + 1)
    for (const node of nodes) setNodezIndex(canvas, node.id, layer)
  })
  settleLines(canvas, floors.flat())
}

function swapOnce(canvas: DrawCanvas, nodeId: string, direction: Direction, toTheEnd: boolean): boolean {
  const list = calculateRelativeNodesLayers(canvas, nodeId)
  const own = list?.get(nodeId)
  const up = direction === 'up'
  const target = toTheEnd ? (up ? list?.last : list?.head) : up ? own?.next : own?.pre
  if (!own || !target || target === own) return false
  let [ownLayer, targetLayer] = [own.data, target.data]
  if (ownLayer === targetLayer) {
    targetLayer += up ? 1 : -1
    // Not to the ground it stands on; that of all is layer 0.
    if (!up && targetLayer <= groundOf(findNodeById(canvas, nodeId)!))
      [targetLayer, ownLayer] = [ownLayer, ownLayer + 1]
  }
  setNodezIndex(canvas, nodeId, targetLayer, true)
  setNodezIndex(canvas, target.id, ownLayer, true)
  const [lower, higher] = [nodeId, target.id]
    .map((id) => findNodeById(canvas, id)!)
    .sort((a, b) => layerOf(a) - layerOf(b))
  // What the lower one holds may have stayed in front of the higher one.
  if (heldBy(lower).some((inner) => layerOf(inner) >= layerOf(higher))) stack(canvas, [lower, higher])
  return true
}
