import { NodeEvent } from '@/model'
import { FlowContainerNode, type FlowNode, itemGroupsOf } from '@/nodes'
import { ConfirmHelper } from '@/base/confirm'
import { hangBranch } from './branches'
import type { DrawCanvas } from './DrawCanvas'
import type { FlowConnector } from './FlowConnector'
import type { FlowGroup } from './FlowGroup'
import { dropGroups, leaveGroup } from './groups'
import { removeFrom } from './indexedList'
import { findNodeById, getLineById, getNodeRelativeLines } from './lookup'
import { giveRotateFlag } from './rotateFlag'
import {
  getPlainSelectedNodes,
  unSelectedAllLines,
  unSelectedAllNodes,
  unSelectLineById,
  unSelectNode,
} from './selection'

// Taking things off the canvas. What is named "plain" announces nothing.

// --- nodes

/** Takes one node off the canvas; what a container holds stays. */
export function plainRemoveSingleNode(canvas: DrawCanvas, nodeId: string, withLines = true): boolean {
  const node = findNodeById(canvas, nodeId)
  if (!canvas.data || !node) return false
  unSelectNode(canvas, nodeId)
  if (withLines) plainRemoveNodeRelativeLines(canvas, nodeId)
  if (canvas.viewExtData.rotate.rotateSelectedNode === node) giveRotateFlag(canvas)
  if (node instanceof FlowContainerNode) {
    for (const child of [...node.getNodes()]) node.removeNode(child.id, false)
  }
  leaveGroup(canvas, node)
  removeFrom(canvas.data.nodes, nodeId)
  if (canvas.lineLineInstance?.getElement(nodeId)) canvas.lineLineInstance.removeElement(nodeId)
  canvas.viewData.nodes.delete(nodeId)
  node.destroy()
  return true
}

/** Takes a node off the canvas and, with a container, everything in it. */
export function plainRemoveNode(canvas: DrawCanvas, nodeId: string, withLines = true): boolean {
  const node = findNodeById(canvas, nodeId)
  if (!node) return false
  if (node instanceof FlowContainerNode) {
    for (const inner of node.getAllSubNodes()) plainRemoveSingleNode(canvas, inner.id, withLines)
  }
  return plainRemoveSingleNode(canvas, nodeId, withLines)
}

/** Takes every node off the canvas at once. */
export function clearNodes({ data, viewData }: DrawCanvas): void {
  if (!data) return
  const nodes = [...data.nodes]
  data.nodes.length = 0
  viewData.nodes.clear()
  for (const node of nodes) node.destroy()
}

export function removeNode(canvas: DrawCanvas, nodeId: string, emit = true, withLines = true): boolean {
  const removed = plainRemoveNode(canvas, nodeId, withLines)
  if (!emit) return removed
  canvas.lineLineInstance?.bendAround([])
  canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
  return removed
}

export function plainRemoveNodeRelativeLines(canvas: DrawCanvas, nodeId: string): FlowConnector[] {
  const lines = getNodeRelativeLines(canvas, nodeId)
  for (const line of lines) plainRemoveLine(canvas, line.id)
  return lines
}

/** Deletes the selected nodes; a node whose text is being edited stays. */
export function removeSelectedNode(canvas: DrawCanvas): boolean {
  const nodes = getPlainSelectedNodes(canvas)
  if (!nodes.length) return false
  unSelectedAllNodes(canvas)
  for (const node of nodes) if (!node.data.enableEdit) plainRemoveNode(canvas, node.id)
  canvas.lineLineInstance?.bendAround([])
  canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
  return true
}

/**
 * Deletes the selected entries, lanes and rows out of their composites. A cell goes only with its row or column: here it
 * loses its text.
 */
export function removeSelectedItems(canvas: DrawCanvas): boolean {
  const items = (canvas.data?.selectNodes ?? []).filter(
    ({ data }) => data.isCompositeItem && !data.enableEdit,
  )
  const remove = () => {
    if (canvas.closed) return
    canvas.build(() => items.forEach(removeItem))
    canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
  }
  if (items.some(isFullLane)) {
    void ConfirmHelper.operationConfirm('删除泳道会将泳道内的所有组件一起删除，确定要删除泳道?', remove)
  } else if (items.length) remove()
  return items.length > 0
}

const isFullLane = (item: FlowNode) =>
  item instanceof FlowContainerNode && item.data.hasHeader && item.hasChild()

function removeItem(item: FlowNode) {
  const composite = item.currentContainerNode
  if (!composite) return
  const [group, ...others] = itemGroupsOf(composite, item)
  if (others.length) item.data.content = ''
  else group?.remove(composite, item.id)
}

// --- lines

export function plainRemoveLine(canvas: DrawCanvas, lineId: string): boolean {
  if (!canvas.data) return false
  unSelectLineById(canvas, lineId)
  const connector = removeFrom(canvas.data.connectors, lineId)
  connector?.remove()
  return !!connector
}

export function removeLineById(canvas: DrawCanvas, lineId: string, emit = true): boolean {
  const topicId = getLineById(canvas, lineId)?.data.nextNodeId
  const removed = plainRemoveLine(canvas, lineId)
  if (topicId) hangBranch(canvas, topicId)
  if (emit) canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
  return removed
}

/** Deletes the selected lines; one whose label is being edited stays. */
export function removeSelectedLine(canvas: DrawCanvas): boolean {
  const lines = [...(canvas.data?.selectConnectors ?? [])]
  if (!lines.length) return false
  unSelectedAllLines(canvas)
  const topicIds = lines.map(({ data }) => data.nextNodeId)
  for (const line of lines) if (!line.data.enableEdit) plainRemoveLine(canvas, line.id)
  for (const id of topicIds) hangBranch(canvas, id)
  canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
  return true
}

// --- groups

/** Deletes a group with its members. For a nested group the user is asked whether all around it may go. */
export function removeGroup(canvas: DrawCanvas, groupId: string): boolean {
  const group = canvas.data?.groups.find(({ id }) => id === groupId)
  if (!group) return false
  const remove = () => {
    if (canvas.closed) return
    plainRemoveGroup(canvas, group.getRootGroup())
    canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
  }
  if (group.inGroup) {
    void ConfirmHelper.operationConfirm('该分组包含多个子分组，确定全部删除？', remove)
    return false
  }
  remove()
  return true
}

/** Takes a group off the canvas, with its members and sub-groups; announces nothing. */
export function plainRemoveGroup(canvas: DrawCanvas, group: FlowGroup): void {
  const nodes = group.getAllNodes()
  dropGroups(canvas, [group, ...group.getAllGroups()])
  for (const { id } of nodes) plainRemoveNode(canvas, id)
}

export function removeSelectedGroup(canvas: DrawCanvas): boolean {
  const groups = canvas.data?.selectedGroups ?? []
  for (const group of groups) plainRemoveGroup(canvas, group)
  if (groups.length) canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
  return groups.length > 0
}
