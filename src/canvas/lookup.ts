import { toRaw } from 'vue'
import { isInOutline, type Point } from '@/geometry'
import { type ContainerNodeData, FunctionType, functionTypeOf } from '@/model'
import { actorSize, bodyFill, drawnOutline, FlowContainerNode, type FlowNode, shows } from '@/nodes'
import { layOver, readColor, rgbToHex } from '@/base/colour'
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

/** The colour that shows at a point: of the topmost node that has one, over what can be seen through it. */
export function colorAt({ data }: DrawCanvas, point: Point): string {
  const fills: (Fill & { layer: number })[] = []
  for (const node of data?.nodes ?? []) {
    const record = toRaw(node.data)
    const { x, y, width, height, transform, shape, zIndex = 0 } = toRaw(record.style)
    const centre = { x: x + width / 2, y: y + height / 2 }
    const at = transform?.rotate ? RotationMath.rotatePos(point, centre, -transform.rotate) : point
    const own = { x: at.x - x, y: at.y - y }
    if (record.hide || own.x < 0 || own.y < 0 || own.x > width || own.y > height) continue
    const outline = drawnOutline(record.type, shape)
    const fill = outline && !isInOutline(outline, { width, height }, own) ? undefined : fillAt(node, own)
    if (fill) fills.push({ ...fill, layer: zIndex })
  }
  return fills
    .sort((a, b) => a.layer - b.layer)
    .reduce((below, { colour, opacity }) => seenOver(colour, below, opacity), 'white')
}

function seenOver(colour: string, below: string, opacity = 1) {
  const read = readColor(colour)
  const a = read.a * opacity
  return a < 1 ? rgbToHex(layOver({ ...read, a }, readColor(below))) : colour
}

interface Fill {
  colour: string
  opacity?: number
}

/** What a node is filled with at a point of its box. */
function fillAt(node: FlowNode, { x, y }: Point): Fill | undefined {
  const record = toRaw(node.data) as ContainerNodeData
  if (!shows(record, 'fill')) return undefined
  const { hasHeader, headerData, direction, style, currentStyle } = record
  // A look may be tried on.
  const colour = currentStyle?.fill ?? style.fill
  const inHeader = direction === 'row' ? x < (headerData?.width ?? 0) : y < (headerData?.height ?? 0)
  if (functionTypeOf(record.type) === FunctionType.SEQUENCE_LIFE_LINE) {
    // Its name or picture stands over an open line.
    return inHeader && !actorSize(record) && colour ? { colour, opacity: style.opacity } : undefined
  }
  const isTitle = hasHeader && inHeader
  const shown = isTitle ? headerData?.fill : colour
  const holder = record.isCompositeItem && (node.holder?.data as ContainerNodeData | undefined)
  // The body of a composite shows only through its items, which are as translucent as it is.
  if (!shown || (record.isComposite && !isTitle)) return undefined
  if (!holder) return { colour: shown, opacity: isTitle ? 1 : style.opacity }
  const ground = bodyFill(holder)
  return { colour: ground ? seenOver(shown, ground) : shown, opacity: holder.style.opacity }
}
