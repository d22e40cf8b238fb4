import { NodeEvent } from '@/model'
import type { FlowNode } from '@/nodes'
import { t } from '@/plugins/locales'
import { ConfirmHelper } from '@/base/confirm'
import { toast } from '@/base/toast'
import type { DrawCanvas } from './DrawCanvas'
import { FlowGroup } from './FlowGroup'
import { getPlainSelectedNodes, unselectAll } from './selection'

// --- grouping

/** Whether the selection can become a group; tells the user why not. */
export function canGroup(canvas: DrawCanvas): boolean {
  if (!canvas.data) return false
  const { selectedGroups } = canvas.data
  const single = getPlainSelectedNodes(canvas, true)
  if (single.length + selectedGroups.length < 2) {
    toast.info(t('已选组件数小于2，无法创建分组!'))
    return false
  }
  const nodes = [...single, ...selectedGroups.flatMap((group) => group.getAllNodes())]
  if (new Set(nodes.map((node) => node.holder)).size > 1) {
    toast.info(t('已选内容包含非同一容器内的组件，无法创建分组!'))
    return false
  }
  return true
}

export function selectedToGroup(canvas: DrawCanvas): void {
  if (!canvas.canGroup()) return
  const { groups, selectedGroups } = canvas.data!
  const members = [getPlainSelectedNodes(canvas, true), [...selectedGroups]] as const
  // Selected anew, the members show that they are in a group.
  unselectAll(canvas)
  const group = new FlowGroup(canvas, ...members)
  groups.push(group)
  group.init()
  group.select()
  canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
}

/** Dissolves the outermost group around a group; its sub-groups stay. */
export function cancelGroup(canvas: DrawCanvas, groupId: string): void {
  unselectAll(canvas)
  const root = canvas.data?.groups.find(({ id }) => id === groupId)?.getRootGroup()
  if (!root) return
  dropGroups(canvas, [root])
  canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
}

export function cancelSelectedGroup(canvas: DrawCanvas): void {
  for (const group of [...(canvas.data?.selectedGroups ?? [])]) canvas.cancelGroup(group.id)
}

function dropGroups({ data }: DrawCanvas, dropped: FlowGroup[]) {
  for (const group of dropped) {
    group.clear()
    const index = data!.groups.indexOf(group)
    if (index >= 0) data!.groups.splice(index, 1)
  }
}

// --- deleting

/** Deletes a group with its members. For a nested group the user is asked whether all around it may go. */
export function removeGroup(canvas: DrawCanvas, groupId: string): boolean {
  const group = canvas.data?.groups.find(({ id }) => id === groupId)
  if (!group) return false
  const remove = () => {
    if (canvas.closed) return
    canvas.plainRemoveGroup(group.getRootGroup())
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
  for (const { id } of nodes) canvas.plainRemoveNode(id)
}

export function removeSelectedGroup(canvas: DrawCanvas): boolean {
  const groups = [...(canvas.data?.selectedGroups ?? [])]
  for (const group of groups) canvas.plainRemoveGroup(group)
  if (groups.length) canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
  return groups.length > 0
}

/** Takes a node out of its group. One member alone is no group: it joins the group around, if there is one. */
export function leaveGroup(canvas: DrawCanvas, node: FlowNode): void {
  let { group } = node
  group?.removeNode(node.id)
  while (group && group.nodes.length + group.subGroups.length < 2) {
    const { group: around, nodes, subGroups } = group
    const left = { nodes: [...nodes], subGroups: [...subGroups] }
    around?.removeGroup(group.id)
    dropGroups(canvas, [group])
    left.nodes.forEach((member) => around?.addNode(member))
    left.subGroups.forEach((member) => around?.addGroup(member))
    around?.init()
    group = around
  }
}
