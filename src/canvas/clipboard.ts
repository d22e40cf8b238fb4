import type { Point } from '@/geometry'
import { clonePlain, NodeEvent } from '@/model'
import { FlowContainerNode, type FlowNode, kindOf } from '@/nodes'
import { type Phrase, t } from '@/plugins/locales'
import { isDesktopBuild } from '@/base/config'
import { CLIPBOARD } from '@/base/keys'
import { LocalStore } from '@/base/storage'
import { offerUndo } from '@/base/offerUndo'
import { CLICK_SLIP } from '@/base/pointer'
import { toast } from '@/base/toast'
import type { TurnedBox } from '@/base/turnedBox'
import { addStoredConnector, addStoredNode, linkContainers } from './buildContent'
import type { DrawingDocument, StoredGroup } from './documentTypes'
import type { DrawCanvas } from './DrawCanvas'
import type { FlowConnector } from './FlowConnector'
import { FlowGroup, newGroupId } from './FlowGroup'
import { takeFreePlace } from './freePlace'
import { lineUpNew } from './guides'
import { highestLayer, numberLayers } from './layers'
import { findNodeById, getNodesLines } from './lookup'
import { takeLooseEnds } from './nodeCommands'
import { loadsFor } from './openDocument'
import { rekeyDrawing } from './rekeyDrawing'
import { plainRemoveGroup, plainRemoveLine, plainRemoveNode, removeNode } from './removal'
import {
  boxOf,
  getPlainSelectedNodes,
  getSelectedUnits,
  selectLineById,
  selectNodes,
  unselectAll,
} from './selection'
import { scrollToBox, updateCursorPos } from './viewport'

/** How far copies lie beside what was copied. */
const OFFSET = 20

/** Part of a drawing, in its stored form: containers with all they hold, and the lines between the nodes. */
interface Copied {
  data: Required<Pick<DrawingDocument['data'], 'canvasData' | 'otherData'>>
  /** Where the node lies, when it is a single one: its copies land at the pointer, if that is over the drawing. */
  single?: TurnedBox
  /** It was cut and put nowhere yet: its drawing may have been closed without it. */
  cut?: true
}

/** Browsers give a page some megabytes. The desktop program has one window, and room for whatever is cut there. */
const inPageStore = !isDesktopBuild

/**
 * One for the whole page: what is copied on one canvas can be pasted on another. It outlives a reload, after which undo
 * no longer brings back what was cut.
 */
let clipboard: Copied | null | undefined = LocalStore.get(CLIPBOARD, inPageStore)

/** The copy that the pointer has placed, and where that was then: while it stays there, the next ones lie beside it. */
let placed = { id: '', x: 0, y: 0 }

export const canPaste = () => !!clipboard

function keep(copied: Copied) {
  clipboard = copied
  // Too much for the store is there until the page goes.
  if (!LocalStore.set(CLIPBOARD, copied, inPageStore, true)) LocalStore.remove(CLIPBOARD, inPageStore)
}

/** Answers what was cut before and is gone from the clipboard now. */
function copy(canvas: DrawCanvas, roots: FlowNode[], lines: FlowConnector[] = []): Copied | undefined {
  const former = clipboard?.cut && clipboard
  const copied = new Set(
    roots.flatMap((node) => (node instanceof FlowContainerNode ? [node, ...node.getAllSubNodes()] : [node])),
  )
  const connectors = new Set([
    ...getNodesLines(
      canvas,
      [...copied].map(({ id }) => id),
    ),
    ...lines,
  ])
  const data = {
    canvasData: {
      // In the drawing's order, which decides who lies above whom.
      nodes: canvas.data!.nodes.filter((node) => copied.has(node)),
      connectors: [...connectors],
      groups: canvas.data!.groups.filter(
        (group) => !group.inGroup && group.getAllNodes().every((node) => copied.has(node)),
      ),
    },
    otherData: { elements: [], lines: [...connectors].flatMap(({ connectorLine }) => connectorLine ?? []) },
  }
  const { x, y, width, height, transform } = roots[0]?.data.style ?? {}
  const single = roots.length === 1 ? { x, y, width, height, transform } : undefined
  keep(JSON.parse(JSON.stringify({ data, single })))
  canvas.factory.manageData.canPaste = true
  return former
}

/** Says that something was copied, with a way back to what had been cut. */
function tellCopied(former: Copied | undefined, message: Phrase = '复制成功!') {
  const bringBack = () => {
    keep(former!)
    return true
  }
  if (former) offerUndo(t(message), bringBack)
  else toast.info(t(message))
}

const noteCut = () => keep({ ...clipboard!, cut: true })

// --- copying

/** Rows, lanes and cells are nothing by themselves: what was copied before stays. */
const hasCopyable = (canvas: DrawCanvas) =>
  getSelectedUnits(canvas).length > 0 || !!canvas.data?.selectConnectors.length

/** The text of a row or a cell that is selected alone. */
export function selectedText({ data }: DrawCanvas): string {
  const [node, ...others] = [...(data?.selectNodes ?? []), ...(data?.selectConnectors ?? [])]
  if (others.length || !(node instanceof FlowContainerNode) || !node.data.isCompositeItem) return ''
  return kindOf(node.data.type).member?.text(node.data) ?? node.data.content
}

export function copySelected(canvas: DrawCanvas, message: Phrase = '复制成功!'): boolean {
  if (!canvas.data || !canvas.lineLineInstance) return false
  if (!hasCopyable(canvas)) {
    toast.info(t('您还未选择可复制的目标，无法复制!'))
    return false
  }
  const former = copy(canvas, getPlainSelectedNodes(canvas), canvas.data.selectConnectors)
  // After a cut, a way back would seem to be one for what has just gone.
  tellCopied(message === '剪切成功!' ? undefined : former, message)
  unselectAll(canvas)
  return true
}

export function copyCurrentNode(canvas: DrawCanvas, nodeId: string, isCut = false): boolean {
  const node = findNodeById(canvas, nodeId)
  if (!node || node.data.isCompositeItem) return false
  const former = copy(canvas, [node])
  if (former && !isCut) tellCopied(former)
  unselectAll(canvas)
  return true
}

/** Copies the outermost group around a group. */
export function copyCurrentGroup(canvas: DrawCanvas, groupId: string): boolean {
  const group = canvas.data?.groups.find(({ id }) => id === groupId)
  if (!group) return false
  copy(canvas, group.getRootGroup().getAllNodes())
  unselectAll(canvas)
  return true
}

// --- cutting

export function cutSelected(canvas: DrawCanvas): boolean {
  if (!canvas.data || !hasCopyable(canvas)) {
    toast.info(t('您还未选择可剪切的目标，无法执行剪切命令!'))
    return false
  }
  const nodes = getPlainSelectedNodes(canvas)
  const groups = canvas.data.selectedGroups
  const lines = [...canvas.data.selectConnectors]
  if (!copySelected(canvas, '剪切成功!')) return false
  noteCut()
  for (const group of groups) plainRemoveGroup(canvas, group)
  for (const { id } of nodes) plainRemoveNode(canvas, id)
  for (const { id } of lines) plainRemoveLine(canvas, id)
  canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
  return true
}

export function cutNode(canvas: DrawCanvas, nodeId: string): boolean {
  if (!copyCurrentNode(canvas, nodeId, true)) return false
  noteCut()
  removeNode(canvas, nodeId)
  return true
}

export function cutGroup(canvas: DrawCanvas, groupId: string): boolean {
  if (!copyCurrentGroup(canvas, groupId)) return false
  noteCut()
  const group = canvas.data!.groups.find(({ id }) => id === groupId)!
  plainRemoveGroup(canvas, group.getRootGroup())
  canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
  return true
}

// --- pasting

/** Adds copies of what the clipboard holds and selects them. */
export function pasteClipboardData(canvas: DrawCanvas): boolean {
  const layer = canvas.lineLineInstance
  if (!canvas.data || !layer) return false
  if (!clipboard?.data.canvasData.nodes.length && !clipboard?.data.canvasData.connectors.length) {
    toast.info(t('剪切板内容为空，无法粘贴组件!'))
    return false
  }
  if (clipboard.cut) keep({ ...clipboard, cut: undefined })
  const { single } = clipboard
  const { x, y } = canvas.viewExtData.cursorPos
  const isStill = Math.hypot(x - placed.x, y - placed.y) * canvas.viewData.scale <= CLICK_SLIP
  const before = isStill && findNodeById(canvas, placed.id)
  const { width, height } = canvas.viewData
  // On its way to a menu the pointer leaves the paper.
  const isOnPaper = x > 0 && y > 0 && x < width && y < height
  let [offsetX, offsetY] = [OFFSET, OFFSET]
  if (single && isOnPaper) {
    const box = before ? placeBeside(canvas, single, before) : placeAt(canvas, single, { x, y })
    offsetX = Math.round(box.x) - single.x
    offsetY = Math.round(box.y) - single.y
  }
  // Pasted again at the same place, a copy would hide the one before.
  while (isTaken(canvas, clipboard.data, offsetX, offsetY)) {
    offsetX += OFFSET
    offsetY += OFFSET
  }
  const data = clonePlain(clipboard.data)
  rekeyDrawing(data)
  const { canvasData, otherData } = data
  // Copied before a reload, their icons may not be there: they fill in later.
  loadsFor(new Set(canvasData.nodes.map(({ data }) => data.type)))

  for (const { data } of canvasData.nodes) {
    data.style.x += offsetX
    data.style.y += offsetY
  }
  for (const line of otherData.lines) {
    line.xStart += offsetX
    line.yStart += offsetY
    line.xEnd += offsetX
    line.yEnd += offsetY
  }
  // Copies come to lie on top, in their own order: a line lies above the container that its nodes lie in.
  numberLayers(canvasData.nodes, canvasData.connectors, highestLayer(canvas) + 1)

  const added = canvas.build(() => {
    const nodes = canvasData.nodes.flatMap((node) => addStoredNode(canvas, node) ?? [])
    linkContainers(canvas, nodes)
    for (const node of nodes) {
      node.enableTarget()
      node.enableSource()
    }
    for (const record of canvasData.groups) {
      const group = FlowGroup.recoverFromData(canvas, withNewIds(record))
      canvas.data!.groups.push(group, ...group.getAllGroups())
    }
    for (const line of otherData.lines) layer.readLine(line)
    const connectors = canvasData.connectors.map((connector) => addStoredConnector(canvas, connector))
    return { nodes, connectors }
  })

  const roots = added.nodes.filter((node) => !node.inContainer)
  for (const node of roots) {
    node.emit(NodeEvent.NODE_INITED)
    canvas.emit(NodeEvent.ADD_NODE, node)
  }
  unselectAll(canvas)
  selectNodes(canvas, roots)
  for (const { id } of added.connectors) selectLineById(canvas, id, true)
  if (single) takeLooseEnds(canvas, roots)
  canvas.lineLineInstance?.bendAround(added.nodes.map(({ id }) => id))
  canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
  if (roots.length) scrollToBox(canvas, boxOf(roots))
  // The drawing may have moved under the pointer.
  if (single && roots.length) placed = { id: (before || roots[0]).id, ...updateCursorPos(canvas) }
  return true
}

function placeAt(canvas: DrawCanvas, single: TurnedBox, { x, y }: Point): TurnedBox {
  const box = { ...single, x, y }
  // The line that it ends comes to the middle of its side, as when it is dropped there.
  if (canvas.lineLineInstance!.hasLooseEndAt(box)) {
    box.x -= box.width / 2
    box.y -= box.height / 2
  }
  lineUpNew(canvas, box)
  return box
}

function placeBeside(canvas: DrawCanvas, single: TurnedBox, { data }: FlowNode): TurnedBox {
  const box = { ...single, x: data.style.x, y: data.style.y }
  takeFreePlace(canvas, box)
  return box
}

/** Whether the first of the copied things would lie exactly on another one. */
function isTaken(canvas: DrawCanvas, { canvasData, otherData }: Copied['data'], dx: number, dy: number) {
  const [node] = canvasData.nodes
  const [line] = otherData.lines
  if (!node) {
    return canvas.lineLineInstance!.lines.some(
      ({ xStart, yStart }) => xStart === line.xStart + dx && yStart === line.yStart + dy,
    )
  }
  const { x, y } = node.data.style
  return canvas.data!.nodes.some(({ data: { style } }) => style.x === x + dx && style.y === y + dy)
}

const withNewIds = (group: StoredGroup): StoredGroup => ({
  ...group,
  id: newGroupId(),
  subGroupDatas: group.subGroupDatas.map(withNewIds),
})
