import { ConnectorData, readNodeData } from '@/model'
import { CompositeNode, FlowContainerNode, type FlowNode } from '@/nodes'
import type { StoredConnector, StoredGroup, StoredNode } from './documentTypes'
import type { DrawCanvas } from './DrawCanvas'
import { type FlowConnector, FlowConnectorFactory } from './FlowConnector'
import { FlowGroup } from './FlowGroup'
import { appendTo } from './indexedList'
import { findNodeById } from './lookup'
import { plainAddNode } from './nodeCommands'

// The steps in which stored content becomes living content, for the reader and for undo.

export function addStoredNode(canvas: DrawCanvas, { id, name, data }: StoredNode): FlowNode | undefined {
  if (findNodeById(canvas, id)) return undefined
  const node = canvas.factory.recoverFromExistsNode(id, canvas, readNodeData(data))
  node.name = name
  plainAddNode(canvas, node)
  return node
}

/** Gives containers and composites the children that their records name. */
export function linkContainers(canvas: DrawCanvas, nodes: readonly FlowNode[] = canvas.data!.nodes) {
  const containers = nodes.filter((node) => node instanceof FlowContainerNode)
  for (const container of containers) container.initSubNodes()
  for (const container of containers) if (container instanceof CompositeNode) container.initItems()
}

/** Makes the groups anew; one with a single member is none. */
export function buildGroups(canvas: DrawCanvas, stored: StoredGroup[]) {
  const { groups } = canvas.data!
  for (const group of groups) group.clear()
  groups.length = 0
  for (const record of stored) {
    const members = record.nodeIds.length + record.subGroupDatas.length
    if (members < 2 || groups.some(({ id }) => id === record.id)) continue
    const group = FlowGroup.recoverFromData(canvas, record)
    for (const built of [group, ...group.getAllGroups()]) if (!groups.includes(built)) groups.push(built)
  }
  // What was selected is so with its group, as by a click.
  for (const group of groups) if (group.getAllNodes().some(({ data }) => data.selected)) group.select()
}

/** The connector of a stored record, bound to the layer's line of its id. */
export function addStoredConnector(canvas: DrawCanvas, { id, name, data }: StoredConnector): FlowConnector {
  const connector = FlowConnectorFactory.recoverFromExistsLine(
    canvas,
    // Whatever the file says, nothing of it is selected or being written.
    ConnectorData.getInstanceFromData({ ...data, selected: false, enableEdit: false }),
  )
  connector.id = id
  connector.name = name
  const line = canvas.lineLineInstance?.getLineById(id)
  if (line) connector.initStored(line)
  appendTo(canvas.data!.connectors, connector)
  return connector
}
