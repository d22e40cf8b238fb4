import { isPlace } from '@/geometry'
import type { StoredLine } from '@/lines'
import {
  clonePlain,
  type ContainerNodeData,
  DiagramType,
  FunctionType,
  functionTypeOf,
  type LineOptions,
  NodeType,
  nodeTypeMetadata,
  NodeTypeRegistry,
} from '@/model'
import type {
  DrawingDocument,
  StoredCanvasData,
  StoredConnector,
  StoredGroup,
  StoredNode,
  StoredViewData,
} from './documentTypes'
import { defaultLineOptions } from './lineDefaults'
import { closeLayers } from './layers'
import { hasSafeIds, rekeyDrawing } from './rekeyDrawing'
import { LARGEST_ZOOM, SMALLEST_ZOOM } from './viewData'

/** A document whose every field can be relied on. */
export interface CheckedDrawing {
  view: StoredViewData
  canvasData: StoredCanvasData
  lines?: DrawingDocument['data']['otherData']
}

type Plain = Record<string, unknown>

const isRecord = (value: unknown): value is Plain =>
  typeof value === 'object' && value !== null && !Array.isArray(value)
const listOf = <T>(value: unknown): T[] => (Array.isArray(value) ? value.filter(isRecord) : []) as T[]
const isFilled = (value: unknown) => (Array.isArray(value) ? value.length > 0 : !!value)
const isText = (value: unknown) => typeof value === 'string'
const isNumber = (value: unknown) => typeof value === 'number' && Number.isFinite(value)
/** A text to show; one that is only a number may have been written as such. */
const shownText = (value: unknown) => (isText(value) || isNumber(value) ? String(value) : '')

const viewFields: Record<keyof StoredViewData, (value: unknown) => boolean> = {
  id: isText,
  name: isText,
  diagramType: (value) => isNumber(value) && (value as number) in DiagramType,
  pkgName: isText,
  mode: isNumber,
  style: isRecord,
  width: isNumber,
  height: isNumber,
  viewWidth: isNumber,
  viewHeight: isNumber,
  scale: (value) =>
    isNumber(value) && (value as number) >= SMALLEST_ZOOM && (value as number) <= LARGEST_ZOOM,
  smallPreviewImgUrl: (value) => isText(value) && /^data:image\//.test(value as string),
  lineOptions: isRecord,
  nodeStyle: isRecord,
  sketch: isRecord,
  removedInitGroupTypes: Array.isArray,
  nodeGroupTypes: Array.isArray,
}

/**
 * Reads a document of any origin into a copy that can be relied on: what is not as it should be is left out, and ids
 * that could do harm are replaced wherever they are named; for a copy, all of them. Fails when the document is no
 * drawing, or nothing in it can be read.
 */
export function checkDocument(document: unknown, copy = false): CheckedDrawing {
  const source = isRecord(document) && isRecord(document.data) ? document.data : undefined
  if (!source || !(isRecord(source.canvasData) || isRecord(source.linelineData))) {
    throw new Error('The document is no drawing')
  }
  // Nodes and connectors become living records; the line layer copies what it takes.
  const canvasData = isRecord(source.canvasData) ? clonePlain(source.canvasData) : {}
  const view = isRecord(source.viewData) ? clonePlain(source.viewData) : {}
  for (const key of Object.keys(view)) {
    if (!viewFields[key as keyof StoredViewData]?.(view[key])) delete view[key]
  }
  const lines = isRecord(source.linelineData) ? source.linelineData : source.otherData
  const checked: CheckedDrawing = {
    view,
    canvasData: {
      status: isNumber(canvasData.status) ? (canvasData.status as number) : undefined,
      nodes: listOf<StoredNode>(canvasData.nodes).filter(isReadable),
      connectors: listOf<StoredConnector>(canvasData.connectors).filter(
        ({ id, data }) => isText(id) && isRecord(data),
      ),
      groups: listOf<StoredGroup>(canvasData.groups).map(checkGroup),
    },
    lines: isRecord(lines) ? { elements: listOf(lines.elements), lines: listOf(lines.lines) } : undefined,
  }
  const { nodes, connectors } = checked.canvasData
  const standsFree = ({ data }: StoredConnector) => !data.preNodeId && !data.nextNodeId
  if (isFilled(canvasData.nodes) && !nodes.length && !connectors.some(standsFree)) {
    throw new Error('Nothing in the drawing can be read')
  }
  for (const { id, data } of connectors) {
    // The line itself also knows how it looks.
    if (!isRecord(data.style)) data.style = clonePlain(lookOf(id, checked.lines?.lines))
  }
  closeLayers(nodes, connectors)
  if (copy || !hasSafeIds(checked.canvasData, checked.lines)) {
    checked.lines = clonePlain(checked.lines)
    rekeyDrawing({ canvasData: checked.canvasData, otherData: checked.lines }, copy)
  }
  return checked
}

function lookOf(id: string, lines: StoredLine[] = []): LineOptions {
  const options = lines.find((line) => line.id === id)?.lineOptions
  return isRecord(options) ? (options as LineOptions) : defaultLineOptions(DiagramType.PROCESS_DIAGRAM)
}

function isReadable(node: StoredNode): boolean {
  try {
    checkNode(node)
    return true
  } catch (error) {
    console.warn(error)
    return false
  }
}

/** Fails when nothing can be made of the node. */
export function checkNode({ id, data }: StoredNode) {
  if (!isRecord(data) || !isRecord(data.style)) throw new Error(`Node ${id} has no record`)
  if (!Object.hasOwn(nodeTypeMetadata, data.type))
    throw new Error(`Node ${id} has the unknown type ${data.type}`)
  const plainContainer = [FunctionType.CONTAINER, FunctionType.SIMPLE_CONTAINER].includes(
    functionTypeOf(data.type),
  )
  if (data.isCompositeItem && plainContainer) data.type = NodeType.COMPOSITE_CONTAINER_ITEM
  data.content = shownText(data.content)
  const header = (data as Partial<ContainerNodeData>).headerData
  if (isRecord(header)) header.title = shownText(header.title)
  const { style } = data
  const template = NodeTypeRegistry.get(data.type)?.style
  for (const key of ['x', 'y', 'width', 'height'] as const) {
    if (!isPlace(style[key])) style[key] = template?.[key] ?? 100
  }
}

function checkGroup({ id, name, nodeIds, subGroupDatas }: StoredGroup): StoredGroup {
  return {
    id,
    name,
    nodeIds: Array.isArray(nodeIds) ? nodeIds.filter(isText) : [],
    subGroupDatas: listOf<StoredGroup>(subGroupDatas).map(checkGroup),
  }
}
