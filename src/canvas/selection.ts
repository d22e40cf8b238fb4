import { FlowContainerNode, type FlowNode } from '@/nodes'
import { hideNodeAnchors } from './anchors'
import type { DrawCanvas } from './DrawCanvas'
import type { FlowConnector } from './FlowConnector'
import type { FlowGroup } from './FlowGroup'
import { findNodeById, getLineById } from './lookup'
import { updateRotateFlagPos } from './rotateFlag'

// The lists of selected objects are the canvas's own; the canvas manager's flags tell menus and panes what kind of
// selection there is.

// --- nodes

/** Selects a node; without `ctrl` instead of everything else. A grouped node brings its whole group. */
export function selectNode(canvas: DrawCanvas, nodeId: string, ctrl = false): void {
  const node = findNodeById(canvas, nodeId)
  if (!node) return
  if (!ctrl) {
    unselectAll(canvas, false)
    canvas.factory.lineSelected.value = false
  }
  selectNodes(canvas, [node])
}

/** Adds nodes to the selection. */
export function selectNodes(canvas: DrawCanvas, nodes: readonly FlowNode[]): void {
  if (!canvas.data || !nodes.length) return
  const { selectNodes: selected } = canvas.data
  for (const node of nodes) {
    // Listed first: a group answers the node's event by selecting its other members.
    if (!selected.includes(node)) selected.push(node)
    node.select()
  }
  const last = nodes[nodes.length - 1]
  const { factory, viewExtData } = canvas
  const plain = getPlainSelectedNodes(canvas)
  factory.nodeSelected.value = true
  factory.multiSelected.value = plain.length > 1
  factory.currentNodeId.value = last.id
  factory.currentLineId.value = ''
  viewExtData.rotate.rotateSelectedNode = plain.length > 1 ? undefined : last
  if (plain.length <= 1) updateRotateFlagPos(canvas, last)
}

/** Makes a node that was just added the only selection. */
export function selectNewNode(canvas: DrawCanvas, node: FlowNode): void {
  if (!canvas.data) return
  unselectAll(canvas, false)
  node.select(false)
  canvas.data.selectNodes.push(node)
  const { factory } = canvas
  factory.nodeSelected.value = true
  factory.multiSelected.value = false
  factory.lineSelected.value = false
  factory.currentNodeId.value = node.id
  factory.currentLineId.value = ''
}

export function unSelectNode(canvas: DrawCanvas, nodeId: string): void {
  const node = findNodeById(canvas, nodeId)
  if (node) unSelectNodes(canvas, [node])
}

/** Takes nodes out of the selection. */
export function unSelectNodes(canvas: DrawCanvas, nodes: readonly FlowNode[]): void {
  if (!canvas.data) return
  const { data, factory } = canvas
  const leaving = new Set(nodes.filter((node) => node.data?.selected || data.selectNodes.includes(node)))
  if (!leaving.size) return
  replaceAll(
    data.selectNodes,
    data.selectNodes.filter((node) => !leaving.has(node)),
  )
  for (const node of leaving) {
    node.unselect()
    if (factory.currentNodeId.value === node.id) factory.currentNodeId.value = ''
  }
  if (!data.selectNodes.length) factory.nodeSelected.value = false
  if (getPlainSelectedNodes(canvas).length < 2) factory.multiSelected.value = false
}

/** What a click on a node does: a selected node is let go, unless its group holds it. */
export function switchNodeSelectedStatus(canvas: DrawCanvas, nodeId: string, ctrl = false): void {
  const node = findNodeById(canvas, nodeId)
  if (!node) return
  if (node.data.selected && !node.inGroup) unSelectNode(canvas, nodeId)
  else selectNode(canvas, nodeId, ctrl)
}

/** Those that can be seen: the next command must not meet others. */
const visibleNodes = ({ data }: DrawCanvas) => (data?.nodes ?? []).filter((node) => !node.data.hide)

export function selectAllNode(canvas: DrawCanvas): void {
  selectNodes(canvas, visibleNodes(canvas))
}

export function selectSameTypeNodes(canvas: DrawCanvas, nodeId: string): void {
  const type = findNodeById(canvas, nodeId)?.data.type
  if (type === undefined) return
  selectNodes(
    canvas,
    visibleNodes(canvas).filter(({ data }) => data.type === type),
  )
}

export function unSelectedAllNodes(canvas: DrawCanvas, updateFlags = true): void {
  if (!canvas.data) return
  const { data, factory } = canvas
  if (updateFlags) {
    factory.multiSelected.value = false
    factory.nodeSelected.value = false
    factory.currentNodeId.value = ''
  }
  const nodes = [...data.selectNodes]
  data.selectNodes.length = 0
  for (const node of nodes) {
    node.unselect()
    hideNodeAnchors(canvas, node.id)
  }
}

// --- lines

export function selectLineById(canvas: DrawCanvas, lineId: string, ctrl = false): void {
  const line = getLineById(canvas, lineId)
  if (!line) return
  const { factory } = canvas
  if (!ctrl) {
    unselectAll(canvas, false)
    factory.nodeSelected.value = false
    factory.multiSelected.value = false
  }
  markLine(canvas, line)
  factory.lineSelected.value = true
  factory.currentNodeId.value = ''
  factory.currentLineId.value = lineId
}

function markLine(canvas: DrawCanvas, line: FlowConnector) {
  line.select()
  const { selectConnectors } = canvas.data!
  if (!selectConnectors.includes(line)) selectConnectors.push(line)
}

export function unSelectLineById(canvas: DrawCanvas, lineId: string): void {
  const line = getLineById(canvas, lineId)
  if (!line) return
  line.unselect()
  const { factory } = canvas
  const { selectConnectors } = canvas.data!
  const index = selectConnectors.indexOf(line)
  if (index >= 0) selectConnectors.splice(index, 1)
  if (!selectConnectors.length) factory.lineSelected.value = false
  if (factory.currentLineId.value === lineId) factory.currentLineId.value = ''
}

export function toggleSelectByLineId(canvas: DrawCanvas, lineId: string, ctrl = false): void {
  if (getLineById(canvas, lineId)?.data.selected) unSelectLineById(canvas, lineId)
  else selectLineById(canvas, lineId, ctrl)
}

/** Lines in collapsed containers stay out of it. */
export function selectAllLines(canvas: DrawCanvas): void {
  const lines = (canvas.data?.connectors ?? []).filter(({ data }) => data.style.visible !== false)
  if (!lines.length) return
  for (const line of lines) line.select()
  replaceAll(canvas.data!.selectConnectors, lines)
  const { factory } = canvas
  factory.lineSelected.value = true
  factory.currentNodeId.value = ''
  factory.currentLineId.value = lines[0].id
}

export function unSelectedAllLines(canvas: DrawCanvas, updateFlags = true): void {
  if (!canvas.data) return
  for (const line of canvas.data.selectConnectors) line.unselect()
  canvas.data.selectConnectors.length = 0
  if (!updateFlags) return
  canvas.factory.lineSelected.value = false
  canvas.factory.currentLineId.value = ''
}

// --- everything

export function selectAll(canvas: DrawCanvas): void {
  selectAllNode(canvas)
  selectAllLines(canvas)
}

export function unselectAll(canvas: DrawCanvas, updateFlags = true): void {
  unselectAllGroup(canvas, updateFlags)
  unSelectedAllNodes(canvas, updateFlags)
  unSelectedAllLines(canvas, updateFlags)
  if (updateFlags) canvas.viewExtData.rotate.rotateSelectedNode = undefined
}

/** After a click: one on the bare surface clears the selection. */
export function checkUnSelected(canvas: DrawCanvas, event: Event): void {
  if ((event.target as Element | null)?.classList?.contains('flow-container')) unselectAll(canvas)
}

/** Ends the editing of every row, lane and cell. */
export function unEditAllCompositeItemNodes(canvas: DrawCanvas): void {
  if (!canvas.data) return
  for (const { data } of canvas.data.nodes)
    if (data.isCompositeItem && data.enableEdit) data.enableEdit = false
  canvas.viewData.enableEdit = false
}

/** The manager's flags are those of the canvas in front, whatever was selected in another one meanwhile. */
export function tellSelection(canvas: DrawCanvas): void {
  const { factory } = canvas
  const { selectNodes: nodes = [], selectConnectors: lines = [], selectedGroups = [] } = canvas.data ?? {}
  factory.nodeSelected.value = nodes.length > 0
  factory.multiSelected.value = getPlainSelectedNodes(canvas).length > 1
  factory.lineSelected.value = lines.length > 0
  factory.groupSelected.value = selectedGroups.length > 0
  factory.currentLineId.value = lines.at(-1)?.id ?? ''
  factory.currentNodeId.value = (!lines.length && nodes.at(-1)?.id) || ''
}

// --- queries

export function hasSelected({ factory }: DrawCanvas): boolean {
  return factory.nodeSelected.value || factory.lineSelected.value || factory.groupSelected.value
}

export function hasSelectedTargets({ data }: DrawCanvas): boolean {
  return !!data && (data.selectNodes.length > 0 || data.selectConnectors.length > 0)
}

export function getSelectedNodeIds({ data }: DrawCanvas): string[] {
  return (data?.selectNodes ?? []).map(({ id }) => id)
}

/**
 * The nodes that commands act on: selected, outside groups, and of a container and what it holds only the container.
 * Containers that hold something count only with `withContainers`, or when nothing but containers is selected;
 * rows, lanes and cells only without it.
 */
export function getPlainSelectedNodes(canvas: DrawCanvas, withContainers = false): FlowNode[] {
  const single = (canvas.data?.selectNodes ?? []).filter(
    (node) => !node.inGroup && !(withContainers && node.data.isCompositeItem),
  )
  let kept = withContainers
    ? single
    : single.filter((node) => !(node instanceof FlowContainerNode && node.hasChild()))
  if (kept.every((node) => node instanceof FlowContainerNode)) {
    kept = single.filter((node) => node instanceof FlowContainerNode)
  }
  const holders = new Set(kept.filter((node) => node instanceof FlowContainerNode))
  return holders.size ? kept.filter((node) => !isHeldBy(holders, node)) : kept
}

function isHeldBy(holders: ReadonlySet<FlowNode>, node: FlowNode) {
  let above = node.holder
  while (above && !holders.has(above)) above = above.holder
  return !!above
}

function replaceAll<T>(list: T[], items: readonly T[]) {
  list.length = 0
  for (const item of items) list.push(item)
}

export function selectGroup(canvas: DrawCanvas, group: FlowGroup): void {
  if (!canvas.data) return
  const { selectedGroups } = canvas.data
  if (!selectedGroups.includes(group)) selectedGroups.push(group)
  canvas.factory.groupSelected.value = true
}

export function unselectGroup(canvas: DrawCanvas, group: FlowGroup): void {
  if (!canvas.data) return
  const { selectedGroups } = canvas.data
  const index = selectedGroups.indexOf(group)
  if (index >= 0) selectedGroups.splice(index, 1)
  if (!selectedGroups.length) canvas.factory.groupSelected.value = false
}

export function unselectAllGroup(canvas: DrawCanvas, updateFlags = true): void {
  if (!canvas.data) return
  for (const group of [...canvas.data.selectedGroups]) group.unselect()
  if (updateFlags) canvas.factory.groupSelected.value = false
}
