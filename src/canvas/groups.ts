import { NodeEvent } from '@/model'
import type { FlowNode } from '@/nodes'
import { t } from '@/plugins/locales'
import { toast } from '@/base/toast'
import { settle } from './containment'
import type { DrawCanvas } from './DrawCanvas'
import { FlowGroup } from './FlowGroup'
import { getPlainSelectedNodes, getSelectedUnits, unselectAll } from './selection'

// --- grouping

/** Whether the selection can become a group; tells the user why not. */
export function canGroup(canvas: DrawCanvas): boolean {
  if (!canvas.data) return false
  const units = getSelectedUnits(canvas)
  if (units.length < 2) {
    toast.info(t('已选组件数小于2，无法创建分组!'))
    return false
  }
  if (new Set(units.flat().map((node) => node.holder)).size > 1) {
    toast.info(t('已选内容包含非同一容器内的组件，无法创建分组!'))
    return false
  }
  return true
}

export function selectedToGroup(canvas: DrawCanvas): void {
  if (!canGroup(canvas)) return
  const { groups, selectedGroups } = canvas.data!
  const nodes = getPlainSelectedNodes(canvas)
  const members = [
    nodes.filter((node) => !node.inGroup),
    selectedGroups.filter((group) => nodes.some((node) => node.group?.getRootGroup() === group)),
  ] as const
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
  const members = root.getAllNodes()
  dropGroups(canvas, [root])
  // A group is in a container as a whole or not at all; each by itself may lie in one.
  for (const node of members) settle(canvas, node)
  canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
}

export function cancelSelectedGroup(canvas: DrawCanvas): void {
  for (const group of canvas.data?.selectedGroups ?? []) cancelGroup(canvas, group.id)
}

export function dropGroups({ data }: DrawCanvas, dropped: FlowGroup[]) {
  for (const group of dropped) {
    group.clear()
    const index = data!.groups.indexOf(group)
    if (index >= 0) data!.groups.splice(index, 1)
  }
}

/** Takes a node out of its group. One member alone is no group: it joins the group around, if there is one. */
export function leaveGroup(canvas: DrawCanvas, node: FlowNode): void {
  let group = canvas.data?.groups.find(({ nodes }) => nodes.includes(node))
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
