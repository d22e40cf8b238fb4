import type { ConnectorSpecification, SvgElementConnector } from '@/lines'
import { AnchorPositionType, NodeEvent, type NodeType, NodeTypeRegistry } from '@/model'
import { CompositeNode, FlowContainerNode, type FlowNode, TreeNode } from '@/nodes'
import { t } from '@/plugins/locales'
import { toast } from '@/base/toast'
import { seenBox } from '@/base/turnedBox'
import { alignHorizontalCenter, alignVerticalCenter } from './align'
import { enableSource, enableTarget } from './anchors'
import type { DrawCanvas } from './DrawCanvas'
import type { FlowConnector } from './FlowConnector'
import { stepAside, takeFreePlace } from './freePlace'
import { lineUpNew, lineUpNext } from './guides'
import { appendTo, replaceIn } from './indexedList'
import { keepInLane, takeIntoLane } from './lanes'
import { highestLayer } from './layers'
import { announceNow } from './lineWiring'
import { findNodeById, getLineById, getNodeRelativeLines } from './lookup'
import { placeInLane } from './nextInLane'
import { isSameKind, recordAsType } from './nodeTypeChange'
import { autoResizeByNode } from './paperSize'
import { plainRemoveSingleNode } from './removal'
import { selectNewNode, unSelectNode } from './selection'
import { keepInView, scrollToBox } from './viewport'

const sampleFormula = [
  'D(x) = \\begin{cases}',
  '\\lim\\limits_{x \\to 0} \\frac{a^x}{b+c}, & x<3 \\\\',
  '\\pi, & x=3 \\\\',
  '\\int_a^{3b}x_{ij}+e^2 \\mathrm{d}x,& x>3 \\\\',
  '\\end{cases} ',
  '\\\\',
  '% ',
  '',
].join('\n')

// --- adding

/** Lists a node and has it drawn; announces nothing. */
export function plainAddNode(canvas: DrawCanvas, node: FlowNode): void {
  if (!canvas.data || !node.data) return
  if (!findNodeById(canvas, node.id)) appendTo(canvas.data.nodes, node)
  if (!node.data.isCompositeItem) {
    const { id, autoId, data } = node
    canvas.viewData.nodes.set(id, { id, autoId, type: data.type, order: Date.now() })
  }
}

/** Adds a ready-made node. A new one comes to lie on top and falls into the container under it. */
export function addNode(canvas: DrawCanvas, node: FlowNode, emit = true): FlowNode {
  if (!canvas.data || !node.data) return node
  if (!node.data.style.zIndex && !node.data.isCompositeItem) node.data.style.zIndex = highestLayer(canvas) + 1
  plainAddNode(canvas, node)
  if (node instanceof CompositeNode) node.initItems()
  if (node.newCreate) {
    node.newCreate = false
    // The pointer that places it is seldom on a whole pixel of a drawing that is zoomed.
    const { style } = node.data
    Object.assign(style, { x: Math.round(style.x), y: Math.round(style.y) })
    node.enableTarget()
    node.enableSource()
  }
  node.emit(NodeEvent.NODE_INITED)
  canvas.emit(NodeEvent.ADD_NODE, node)
  // The rows of a composite come with it: they neither end a line nor refuse one.
  if (node.data.isCompositeItem) return node

  if (waitingLine(canvas) && node.data.enableTarget) {
    canvas.later(() => {
      canvas.autoConnectNextNode(node)
      canvas.lineLineInstance?.bendAround([node.id])
      // One undo takes back the line and the node that was chosen for its end.
      announceNow(canvas, canvas.stateManager.current === canvas.lineStep)
    })
    return node
  }
  if (waitingLine(canvas) && !canvas.showInsertNodeCount) toast.info(t('新增节点禁止引入连线，连接失败!'))
  canvas.autoConnectEndNode = false
  if (!emit) return node
  canvas.lineLineInstance?.bendAround([node.id])
  canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
  return node
}

/** The drawn line that still waits for its end node: the picker was closed at most once since. */
export function waitingLine(canvas: DrawCanvas): FlowConnector | undefined {
  const { autoConnectEndNode, showInsertNodeCount, lastLine } = canvas
  if (!autoConnectEndNode || showInsertNodeCount > 1 || !lastLine) return undefined
  // It may have been deleted or undone meanwhile.
  const line = getLineById(canvas, lastLine.id)
  return line && !line.data.nextNodeId ? line : undefined
}

/** Adds a new node at the pointer and selects it. */
export function insertNode(canvas: DrawCanvas, nodeType: NodeType, asFormula = false): FlowNode {
  const node = canvas.factory.createCommonFlowNode(canvas, nodeType)
  const { data } = node
  const { cursorPos } = canvas.viewExtData
  const x = cursorPos.x - data.style.width / 2
  const y = cursorPos.y - data.style.height / 2
  data.style.x = x < 100 ? 200 : x
  data.style.y = y < 50 ? 100 : y
  if (asFormula) {
    data.style.width = Math.max(data.style.width, 300)
    data.style.height = Math.max(data.style.height, 150)
    data.enableLatex = true
    data.content = sampleFormula
  }
  keepInView(canvas, data.style)
  node.updateImageStyle()
  // It lies at the pointer: a line that was left loose elsewhere stays so.
  canvas.autoConnectEndNode = false
  addBeside(canvas, node)
  return node
}

/** Adds a new node that was given no place of its own: beside what lies there. */
export function addBeside(canvas: DrawCanvas, node: FlowNode): void {
  const [last, ...others] = canvas.data!.selectNodes
  takeFreePlace(canvas, node.data.style, others.length ? undefined : last?.data.style)
  addInView(canvas, node)
}

/** Adds a new node to the lane that is selected or that the selected step lies in. Answers whether there is one. */
export function addInLane(canvas: DrawCanvas, node: FlowNode): boolean {
  if (!placeInLane(canvas, node)) return false
  addInView(canvas, node)
  takeIntoLane(canvas, node)
  return true
}

/** Adds a new node where the pointer has put it. */
export function addInPlace(canvas: DrawCanvas, node: FlowNode): void {
  const line = canvas.isFlow ? waitingLine(canvas) : undefined
  const from = findNodeById(canvas, line?.data.preNodeId ?? '')
  // It moves with the node later.
  const end = line?.connectorLine && { x: line.connectorLine.xEnd, y: line.connectorLine.yEnd }
  if (from) {
    lineUpNext(canvas, node.data.style, from)
    keepInLane(canvas, node, end!, from)
  }
  lineUpNew(canvas, node.data.style)
  addInView(canvas, node)
  if (from) takeIntoLane(canvas, node, end)
}

/** Adds a new node, selects it and brings it into view. */
function addInView(canvas: DrawCanvas, node: FlowNode) {
  stepAside(canvas, node.data.style)
  addNode(canvas, node)
  selectNewNode(canvas, node)
  // With a line that waits for it, it is announced later, with the paper that it has then.
  if (!showBeyond(canvas, node, !waitingLine(canvas))) scrollToBox(canvas, node.data.style)
}

/** What lies beyond the paper can't be scrolled to until that has grown. Answers whether it does. */
export function showBeyond(canvas: DrawCanvas, { data: { style } }: FlowNode, emit = false): boolean {
  const { width, height } = canvas.viewData
  const isOnPaper =
    style.x >= 0 && style.y >= 0 && style.x + style.width <= width && style.y + style.height <= height
  if (isOnPaper) return false
  autoResizeByNode(canvas, emit)
  canvas.later(() => scrollToBox(canvas, style))
  return true
}

/** Puts a node of another type in a node's place, with its lines, its container and what it holds. */
export function replaceNode(canvas: DrawCanvas, nodeId: string, nodeType: NodeType): boolean {
  const node = findNodeById(canvas, nodeId)
  const template = NodeTypeRegistry.get(nodeType)
  if (!canvas.data || !node?.data || node.data.isCompositeItem || !template) return false
  unSelectNode(canvas, nodeId)
  const next = canvas.build(() => {
    if (node instanceof FlowContainerNode) {
      if (node.data.collapse) node.toggleCollapse(false, { quiet: true })
      if (!isSameKind(node.data, template)) {
        for (const item of [...node.getCompositeItemNodes()]) plainRemoveSingleNode(canvas, item.id)
      }
    }
    const next = canvas.factory.createCommonFlowNodeWidthData(canvas, recordAsType(node.data, template))
    next.newCreate = false
    takePlace(canvas, node, next)
    takeLines(canvas, nodeId, next)
    if (next instanceof TreeNode) next.joinTree()
    node.destroy()
    // As large as its rows need, however small the one before was.
    next.resize({ width: next.width(), height: next.height() }, { quiet: true })
    if (next instanceof CompositeNode) fillItems(next)
    if (next instanceof FlowContainerNode) next.holdContent()
    next.adjustParentContainerNodeSize()
    return next
  })
  next.emit(NodeEvent.NODE_INITED)
  selectNewNode(canvas, next)
  canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
  return true
}

function takePlace(canvas: DrawCanvas, node: FlowNode, next: FlowNode) {
  const { nodes } = canvas.viewData
  replaceIn(canvas.data!.nodes, node, next)
  nodes.set(next.id, { ...nodes.get(node.id)!, id: next.id, autoId: next.autoId, type: next.data.type })
  nodes.delete(node.id)

  const { holder, group } = node
  holder?.addNode(next, false, holder.getNodes().indexOf(node))
  if (node.inGroup && group) {
    group.addNode(next)
    group.removeNode(node.id)
  }
  if (node instanceof FlowContainerNode) {
    for (const { id } of [...node.getNodes()]) node.removeNode(id, false)
  }
  if (next instanceof FlowContainerNode) next.initSubNodes()
  if (next instanceof CompositeNode) next.initItems()
}

/** What a container held that has lanes or cells now lies in these, also where it stands across their borders. */
function fillItems(composite: CompositeNode) {
  const items = composite.getCompositeItemNodes().filter((item) => item instanceof FlowContainerNode)
  for (const node of composite.getNodes().filter(({ data }) => !data.isCompositeItem)) {
    // In the middle between two it goes to the first, which grows away from the start of the drawing.
    const { x, y } = node.centerPos()
    const item = items.find((item) => item.isInNodePos(x - 2, y - 2)) ?? items[0]
    if (item?.accepts(node)) item.addNode(node, false)
  }
}

/** Takes the lines of a node that is gone to the one in its place. Ends that this one doesn't allow become free. */
function takeLines(canvas: DrawCanvas, oldId: string, { id, data }: FlowNode) {
  if (data.enableTarget) enableTarget(canvas, id)
  if (data.enableSource) enableSource(canvas, id)
  const connectors = getNodeRelativeLines(canvas, oldId)
  for (const { connectorLine: line } of connectors) {
    if (!line) continue
    const { startElement: start, endElement: end } = line
    line.updateConfig({
      ...(start?.id === oldId &&
        data.enableSource && { sourceId: id, sourceConnector: anchorOf(line.startConnector) }),
      ...(end?.id === oldId &&
        data.enableTarget && { targetId: id, targetConnector: anchorOf(line.endConnector) }),
    })
  }
  const layer = canvas.lineLineInstance
  if (layer?.getElement(oldId)) layer.removeElement(oldId)
  // Also those that the new node refuses: their other ends may have chosen another dot.
  for (const { connectorLine: line } of connectors) line?.paint()
}

export function anchorOf(dot?: SvgElementConnector): ConnectorSpecification {
  if (dot?.positionType && dot.relativePosition) return [dot.positionType, dot.relativePosition]
  return [AnchorPositionType.CURSOR_CHOOSE, [dot?.pos.x ?? 0, dot?.pos.y ?? 0]]
}

// --- line ends and anchors of one node

export function lockAspectRatio(canvas: DrawCanvas, nodeId: string, locked: boolean): void {
  const node = findNodeById(canvas, nodeId)
  if (node?.data) node.data.lockAspectRatio = locked
}

// --- the next node at a loose line end

/** Offers the node picker for the loose end of a line; the node that is added next gets connected. */
export function autoShowInsertNode(canvas: DrawCanvas, lineId?: string): void {
  canvas.viewData.selectNodeShow = true
  canvas.autoConnectEndNode = true
  canvas.showInsertNodeCount = 0
  canvas.lineStep = canvas.stateManager.current
  if (lineId) canvas.lastLine = getLineById(canvas, lineId)
}

/** Who pulls a line so little aside means it to be straight, also where a third node has drawn the new one aside. */
const STRAIGHT = 42

/** Connects the waiting line to a node; `lineUp` aligns the node with the one the line comes from, unless others hold it. */
export function autoConnectNextNode(canvas: DrawCanvas, node: FlowNode, lineUp = canvas.isFlow): void {
  const { lineLineInstance: layer } = canvas
  const line = waitingLine(canvas)
  if (!line || !layer) return
  const previous = findNodeById(canvas, line.data.preNodeId)
  if (lineUp && previous?.data && node.data && !getNodeRelativeLines(canvas, node.id).length) {
    const [from, to] = [previous, node].map(({ data }) => seenBox(data.style))
    const dx = Math.abs(from.x + from.width / 2 - to.x - to.width / 2)
    const dy = Math.abs(from.y + from.height / 2 - to.y - to.height / 2)
    if (dx < Math.min(dy, STRAIGHT)) alignVerticalCenter(canvas, false, [previous, node])
    else if (dy < STRAIGHT) alignHorizontalCenter(canvas, false, [previous, node])
  }
  layer.connectDrawLineToTarget(node.id, line.connectorLine)
  canvas.autoConnectEndNode = false
}

/** A node that a hand has put onto the loose end of a line, or right beside it, is the one that this has waited for. */
export function takeLooseEnds(canvas: DrawCanvas, nodes: readonly FlowNode[]): void {
  const takeNext = (node: FlowNode) => {
    const line = canvas.lineLineInstance?.looseLineAt(node.id)
    if (!line) return false
    canvas.lastLine = getLineById(canvas, line.id)
    canvas.autoConnectEndNode = true
    canvas.showInsertNodeCount = 0
    // Several keep their places to each other.
    if (nodes.length > 1) autoConnectNextNode(canvas, node, false)
    else canvas.autoConnectNextNode(node)
    return !!line.endElement
  }
  let taken = false
  for (const node of nodes) while (takeNext(node)) taken = true
  if (taken) announceNow(canvas)
}
