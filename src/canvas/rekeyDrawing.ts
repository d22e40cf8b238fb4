import type { StoredLines } from '@/lines'
import { ContainerNodeData, type NodeData } from '@/model'
import { kindOf } from '@/nodes'
import { generateUuid } from '@/base/ids'
import type { DrawingDocument, StoredCanvasData, StoredGroup } from './documentTypes'

/** Ids become ids of page elements and names inside pictures: only these signs are harmless there. */
export const isSafeId = (id: unknown): id is string => typeof id === 'string' && /^[\w-]+$/.test(id)

const withSubGroups = (group: StoredGroup): StoredGroup[] => [
  group,
  ...(group.subGroupDatas ?? []).flatMap(withSubGroups),
]

export const hasSafeIds = (canvasData: StoredCanvasData, layer?: StoredLines): boolean =>
  [
    ...canvasData.nodes,
    ...canvasData.connectors,
    ...canvasData.groups.flatMap(withSubGroups),
    ...(layer?.lines ?? []),
  ].every(({ id }) => isSafeId(id))

interface Identified {
  id: string
}

/** Old id → new id for all items that get one. */
function newIds(items: Identified[], prefix: string, all: boolean) {
  return new Map(items.map(({ id }) => [id, all || !isSafeId(id) ? prefix + generateUuid() : id]))
}

/**
 * Gives nodes and lines fresh ids and keeps every reference to them: all of them for a copy of a drawing, else only
 * those whose id cannot be used. A reference to nothing becomes "".
 */
export function rekeyDrawing({ canvasData, otherData, linelineData }: DrawingDocument['data'], all = true) {
  const { nodes = [], connectors = [], groups = [] } = canvasData ?? {}
  const { lines = [], elements = [] } = linelineData ?? otherData ?? {}
  const allGroups = groups.flatMap(withSubGroups)

  const nodeIds = newIds(nodes, 'ZOR_VA_FlowNode_', all)
  const lineIds = newIds(lines, 'SvgConnectorLine-', all)
  const groupIds = newIds(allGroups, 'ZORVA_FlowGroup_', false)
  const nodeId = (id?: string) => nodeIds.get(id ?? '') ?? ''

  for (const node of nodes) {
    node.id = nodeId(node.id)
    rekeyChildren(node.data as ContainerNodeData, nodeIds)
  }
  for (const line of lines) {
    line.id = lineIds.get(line.id)!
    if (line.line) line.line.id = line.id
    line.startElementId &&= nodeId(line.startElementId)
    line.endElementId &&= nodeId(line.endElementId)
  }
  for (const connector of connectors) {
    connector.id = lineIds.get(connector.id)!
    connector.data.preNodeId = nodeId(connector.data.preNodeId)
    connector.data.nextNodeId = nodeId(connector.data.nextNodeId)
  }
  for (const element of elements) element.id = nodeId(element.id)
  for (const group of allGroups) {
    group.id = groupIds.get(group.id)!
    group.nodeIds = group.nodeIds.map(nodeId)
  }
}

/** Where the record of a composite names its items; the rows and columns of a table are in one list. */
const itemLists = (data: NodeData) => new Set(kindOf(data.type).items?.map(({ ids }) => ids))

function rekeyChildren(data: ContainerNodeData, nodeIds: Map<string, string>) {
  const rename = (id: string) => nodeIds.get(id) ?? ''
  // A document holds a list where the living record has a set.
  if (data.nodeIds) data.nodeIds = [...data.nodeIds].map(rename) as unknown as Set<string>
  const items = data.otherParams?.otherParams ?? {}
  for (const key of itemLists(data)) {
    if (!Array.isArray(items[key])) continue
    items[key] = items[key].map((entry: string | string[]) =>
      // A table has rows of ids; a cell that names nothing keeps its id.
      Array.isArray(entry) ? entry.map((id) => nodeIds.get(id) ?? id) : rename(entry),
    )
  }
}

/** Makes a copied record that of a node by itself: it holds nothing yet and is no one's item. */
export function standAlone(data: NodeData): NodeData {
  if (!(data instanceof ContainerNodeData)) return data
  data.nodeIds = new Set()
  const items = data.otherParams?.otherParams
  if (items) for (const key of itemLists(data)) items[key] = []
  if (data.isCompositeItem) {
    data.isCompositeItem = false
    data.enableSource = data.enableTarget = data.enableDrag = data.enableResize = true
  }
  return data
}
