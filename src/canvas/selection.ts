import { CanvasMode } from '@/model'
import { type BoxArea, FlowContainerNode, type FlowNode, isHeldBy, kindOf, wholeOf } from '@/nodes'
import { addsToSelection } from '@/base/pointer'
import { hideNodeAnchors } from './anchors'
import type { DrawCanvas } from './DrawCanvas'
import type { FlowConnector } from './FlowConnector'
import { findNodeById, getLineById } from './lookup'
import { giveRotateFlag } from './rotateFlag'

// The canvas lists the selected nodes and lines. All else follows from that: their own marks, which groups are
// selected, and what menus and panes ask the canvas manager.

// --- nodes

/** Selects a node; without `ctrl` instead of everything else. A grouped node brings its whole group. */
export function selectNode(canvas: DrawCanvas, nodeId: string, ctrl = false): void {
  const node = findNodeById(canvas, nodeId)
  if (!node) return
  if (!ctrl) unselectAll(canvas)
  selectNodes(canvas, [node])
}

/** Adds nodes to the selection. */
export function selectNodes(canvas: DrawCanvas, nodes: readonly FlowNode[]): void {
  if (!canvas.data || !nodes.length) return
  const { selectNodes: selected, lastSelected } = canvas.data
  const { members, groups } = withGroups(nodes)
  const before = new Set(selected)
  selected.push(...members.filter((node) => !before.has(node)))
  for (const node of members) node.select()
  for (const group of groups) group.updateStatus()
  lastSelected.value = nodes.at(-1)!.id
  giveRotateFlag(canvas, getSelectedUnits(canvas).length > 1 ? undefined : nodes.at(-1))
}

/** Makes a node that was just added the only selection. */
export function selectNewNode(canvas: DrawCanvas, node: FlowNode): void {
  unselectAll(canvas)
  selectNodes(canvas, [node])
  canvas.pressed = undefined
  const { isGround, form } = kindOf(node.data.type)
  // What others are to lie on gets its size first.
  const awaitsOthers = isGround && !form && node instanceof FlowContainerNode && !node.isSmall
  node.data.isNew = !!node.data.enableSource && !awaitsOthers && canvas.chosenMode !== CanvasMode.SELECT
}

export function unSelectNode(canvas: DrawCanvas, nodeId: string): void {
  const node = findNodeById(canvas, nodeId)
  if (node) unSelectNodes(canvas, [node])
}

/** Takes nodes out of the selection, with their groups. */
export function unSelectNodes(canvas: DrawCanvas, nodes: readonly FlowNode[]): void {
  if (!canvas.data || !nodes.some(({ data }) => data?.selected)) return
  const { members, groups } = withGroups(nodes)
  const leaving = new Set(members)
  const { selectNodes: selected } = canvas.data
  selected.splice(0, selected.length, ...selected.filter((node) => !leaving.has(node)))
  for (const node of leaving) node.unselect()
  for (const group of groups) group.updateStatus()
  canvas.leftText = undefined
}

/** The nodes with the other members of their outermost groups. */
function withGroups(nodes: readonly FlowNode[]) {
  const groups = new Set(nodes.flatMap(({ group }) => group?.getRootGroup() ?? []))
  const members = [...nodes, ...[...groups].flatMap((group) => group.getAllNodes())]
  return { groups, members: [...new Set(members)] }
}

/** Selects a node or lets it go; one that its group holds stays selected. */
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

export function unSelectedAllNodes(canvas: DrawCanvas): void {
  const nodes = [...(canvas.data?.selectNodes ?? [])]
  unSelectNodes(canvas, nodes)
  for (const { id } of nodes) hideNodeAnchors(canvas, id)
}

// --- lines

export function selectLineById(canvas: DrawCanvas, lineId: string, ctrl = false): void {
  const line = getLineById(canvas, lineId)
  if (!line) return
  if (!ctrl) unselectAll(canvas)
  selectLines(canvas, [line])
}

function selectLines({ data }: DrawCanvas, lines: readonly FlowConnector[], inHand = true) {
  if (!data || !lines.length) return
  const before = new Set(data.selectConnectors)
  data.selectConnectors.push(...lines.filter((line) => !before.has(line)))
  for (const line of lines) line.select(inHand)
  data.lastSelected.value = lines[0].id
}

/**
 * Makes a line that is drawn or written on the only selection: it is named, styled or deleted next, and the next line
 * begins beside it.
 */
export function selectWithoutHandles(canvas: DrawCanvas, lineId: string): void {
  const line = getLineById(canvas, lineId)
  if (!line) return
  unselectAll(canvas)
  selectLines(canvas, [line], false)
}

export function unSelectLineById(canvas: DrawCanvas, lineId: string): void {
  const line = getLineById(canvas, lineId)
  if (line) unSelectLines(canvas, [line])
}

/** Takes lines out of the selection. */
export function unSelectLines({ data }: DrawCanvas, lines: readonly FlowConnector[]): void {
  const leaving = new Set(lines.filter((line) => line.data.selected))
  if (!data || !leaving.size) return
  const { selectConnectors: selected } = data
  selected.splice(0, selected.length, ...selected.filter((line) => !leaving.has(line)))
  for (const line of leaving) line.unselect()
}

export function toggleSelectByLineId(canvas: DrawCanvas, lineId: string, ctrl = false): void {
  if (getLineById(canvas, lineId)?.data.selected) unSelectLineById(canvas, lineId)
  else selectLineById(canvas, lineId, ctrl)
}

/** Lines in collapsed containers stay out of it. */
export function selectAllLines(canvas: DrawCanvas): void {
  const lines = canvas.data?.connectors ?? []
  selectLines(
    canvas,
    lines.filter(({ data }) => data.style.visible !== false),
  )
}

export function unSelectedAllLines({ data }: DrawCanvas): void {
  for (const line of data?.selectConnectors.splice(0) ?? []) line.unselect()
}

// --- everything

export function selectAll(canvas: DrawCanvas): void {
  // Controls show the look of what was selected last: of a node, where there is one.
  selectAllLines(canvas)
  selectAllNode(canvas)
}

export function unselectAll(canvas: DrawCanvas): void {
  unSelectedAllNodes(canvas)
  unSelectedAllLines(canvas)
  giveRotateFlag(canvas, undefined)
}

/** After a click: one on the bare surface clears the selection, unless it was meant to add to it. */
export function checkUnSelected(canvas: DrawCanvas, event: MouseEvent): void {
  if (addsToSelection(event)) return
  if ((event.target as Element | null)?.classList?.contains('flow-container')) unselectAll(canvas)
}

// --- queries

export function hasSelected({ data }: DrawCanvas): boolean {
  return !!data && (data.selectNodes.length > 0 || data.selectConnectors.length > 0)
}

export { hasSelected as hasSelectedTargets }

export function getSelectedNodeIds({ data }: DrawCanvas): string[] {
  return (data?.selectNodes ?? []).map(({ id }) => id)
}

/**
 * What is moved, aligned and copied as one: a node with all that it carries, or the members of a group. What a selected
 * container holds comes with it; rows, lanes and cells stay where they are.
 */
export type Unit = readonly FlowNode[]

function unitsOf(nodes: readonly FlowNode[]): Unit[] {
  const free = new Set(nodes.filter(({ data }) => !data.isCompositeItem))
  const units = new Map<object, FlowNode[]>()
  for (const node of free) {
    if (isHeldBy(free, node)) continue
    const whole = node.group?.getRootGroup() ?? node
    const unit = units.get(whole)
    if (unit) unit.push(node)
    else units.set(whole, [node])
  }
  return [...units.values()]
}

/** What is seen of the nodes: the box around them, each as it is turned. */
export function boxOf(unit: Unit): BoxArea {
  const boxes = unit.map((node) => node.borderPos())
  const x = Math.min(...boxes.map(({ left }) => left))
  const y = Math.min(...boxes.map(({ top }) => top))
  const right = Math.max(...boxes.map((box) => box.right))
  const bottom = Math.max(...boxes.map((box) => box.bottom))
  return { x, y, width: right - x, height: bottom - y }
}

export function getSelectedUnits({ data }: DrawCanvas): Unit[] {
  return unitsOf(data?.selectNodes ?? [])
}

/** The nodes of all selected units. */
export function getPlainSelectedNodes(canvas: DrawCanvas): FlowNode[] {
  return getSelectedUnits(canvas).flat()
}

/** Rows, lanes, cells and lines between two nodes don't move by themselves. */
export function hasMovable(canvas: DrawCanvas): boolean {
  const lines = canvas.data?.selectConnectors ?? []
  return getSelectedUnits(canvas).length > 0 || lines.some((line) => line.connectorLine?.hasFreeEnd())
}

/** The selected nodes that can be given a size: a group has none of its own. */
export function getSizableNodes(canvas: DrawCanvas): FlowNode[] {
  return getPlainSelectedNodes(canvas).filter((node) => !node.inGroup)
}

/** What a drag by a node moves: the selection that it belongs to, else its group, or it alone. */
export function getMovedNodes(canvas: DrawCanvas, node: FlowNode): FlowNode[] {
  return node.data.selected ? getPlainSelectedNodes(canvas) : wholeOf(node)
}
