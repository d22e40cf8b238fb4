import { toRaw } from 'vue'
import {
  type BoxOf,
  type ConnectionOptions,
  LineCanvas,
  type LineCanvasOptions,
  type LineEvent,
  type LineListener,
  type SvgConnectorLine,
} from '@/lines'
import {
  CanvasMode,
  clonePlain,
  type ContainerNodeData,
  diagramTypeNames,
  FunctionType,
  functionTypeOf,
  hasTextBelow,
  LineEventType,
  type LineOptions,
  type NodeData,
  NodeEvent,
  NodeTypeRegistry,
  noLabels,
  ShapeType,
} from '@/model'
import { drawnOutline, FlowContainerNode, type FlowNode, MemberBoxNode } from '@/nodes'
import { t } from '@/plugins/locales'
import { mergeOptions } from '@/base/merge'
import { addsToSelection } from '@/base/pointer'
import { EditorSettings } from '@/base/settings'
import { toast } from '@/base/toast'
import type { DrawCanvas } from './DrawCanvas'
import { type FlowConnector, FlowConnectorFactory } from './FlowConnector'
import { frameEdges, frameTitles } from './frameEdges'
import { Grounds } from './grounds'
import { appendTo, removeFrom } from './indexedList'
import { FIXED_LINE_LAYER, getNodezIndex } from './layers'
import { layerDefaults } from './lineDefaults'
import { findNodeById, getLineById } from './lookup'
import { selectLineById, selectNode, selectWithoutHandles, unselectAll, unSelectLineById } from './selection'
import { keepInView } from './viewport'

// --- the layer

const timelines = [FunctionType.SEQUENCE_LIFE_LINE, FunctionType.SEQUENCE_ACTIVATION]

/** A container that is used as a plain shape. */
const isBlock = (node: FlowNode) =>
  functionTypeOf(node.data.type) === FunctionType.SIMPLE_CONTAINER &&
  node instanceof FlowContainerNode &&
  node.isSmall &&
  !node.hasChild()

/** Makes the canvas's line layer, once. Node boxes come from the records. */
export function initLineCanvas(canvas: DrawCanvas): void {
  if (canvas.lineLineInstance) return
  const options = layerDefaults(canvas.viewData.diagramType)
  options.id = canvas.id
  options.enableMouseMoveSelectDynamicConnector =
    EditorSettings.defaultSettings.enableMouseMoveSelectDynamicConnector
  const boxOf: BoxOf = (nodeId) => {
    const node = findNodeById(canvas, nodeId)
    const record = node?.data
    if (!record) return undefined
    // Asked at every paint of a line: read past the reactive record.
    const { type, style, content: text, isContainer, hide, headerData } = toRaw(record) as ContainerNodeData
    const { x, y, width, height, transform, shape, fontSize = 14 } = toRaw(style)
    const textBelow = text && hasTextBelow(type) ? { text, fontSize } : undefined
    const kind = functionTypeOf(type)
    const isTimeline = timelines.includes(kind)
    const rowsFrom = kind === FunctionType.DB_TABLE_NODE ? headerData?.height : undefined
    const outline = drawnOutline(type, shape)
    return {
      x,
      y,
      width,
      height,
      // A copy: who asks compares it with the box as it is later.
      transform: transform && { rotate: transform.rotate },
      outline,
      isTimeline,
      rowsFrom,
      rowHeight: node instanceof MemberBoxNode ? node.itemSize : undefined,
      isClosed: (!isContainer || node instanceof MemberBoxNode || isBlock(node)) && !hide,
      isDecision: shape === ShapeType.DIAMOND,
      isBare: shape === ShapeType.TEXT,
      textBelow,
    }
  }
  canvas.viewExtData.lineOptions = options.connectionOptions.line
  canvas.lineLineInstance = new LineCanvas(canvas.pageId(), {
    ...options,
    pagePrefix: canvas.pagePrefix,
    boxOf,
    groundsNow: () => new Grounds(canvas),
    edgesNow: () => frameEdges(canvas),
    titlesNow: () => frameTitles(canvas),
  })
  initLineLineEventListeners(canvas)
}

type Reaction = (canvas: DrawCanvas, event: LineEvent) => unknown

const subscriptions = new WeakMap<LineCanvas, (() => void)[]>()

export function initLineLineEventListeners(canvas: DrawCanvas): void {
  const layer = canvas.lineLineInstance
  if (!layer || subscriptions.has(layer)) return
  const stops = Object.entries(reactions).map(([type, react]) => {
    const name = type as LineEventType
    const listener: LineListener = (_, event) => react(canvas, event)
    const handle = layer.on(name, listener)
    return () => layer.off(name, handle)
  })
  subscriptions.set(layer, stops)
}

/** Ends the reactions to the layer. They stand on the page's event bus and would outlive the canvas. */
export function unbindLineLayer(canvas: DrawCanvas): void {
  const layer = canvas.lineLineInstance
  if (!layer) return
  subscriptions.get(layer)?.forEach((stop) => stop())
  subscriptions.delete(layer)
}

/** Changes the layer's options; a line style among them becomes that of the canvas's new lines. */
export function updateLineConfig(canvas: DrawCanvas, options: LineCanvasOptions = {}): void {
  const { connectionOptions, ...changed } = clonePlain(options)
  if (connectionOptions?.line) canvas.viewExtData.lineOptions = connectionOptions.line
  const layer = canvas.lineLineInstance
  if (!layer) return
  layer.updateConfig({ ...changed, id: canvas.id })
  // Replaced, not merged: what the new style leaves out is gone.
  layer.options.connectionOptions = { ...connectionOptions, line: clonePlain(canvas.viewExtData.lineOptions) }
}

/** Changes the look of the canvas's new lines. */
export function updateLineOptions(canvas: DrawCanvas, patch: LineOptions): void {
  mergeOptions(clonePlain(patch), canvas.viewExtData.lineOptions, true)
  updateLineConfig(canvas)
}

/** New lines take the look of this one, but not its labels. */
export function applyLineOptions(canvas: DrawCanvas, lineId: string): void {
  const line = getLineById(canvas, lineId)
  if (line) updateLineOptions(canvas, { ...line.data.style, descInfo: noLabels, zIndex: FIXED_LINE_LAYER })
}

// --- reactions to the layer; an answer of true cancels what the layer would do itself

const reactions: Partial<Record<LineEventType, Reaction>> = {
  [LineEventType.LINE_HOVER](canvas, { sourceEvent, line }) {
    sourceEvent?.stopPropagation()
    if (!line) return
    let connector = getLineById(canvas, line.id)
    if (!connector && line !== canvas.lineLineInstance?.drawingLine) {
      connector = registerLine(canvas, line, line.startElement?.id, line.endElement?.id)
    }
    canvas.hoveredLine = connector ?? undefined
    connector?.hover()
  },

  [LineEventType.LINE_UN_HOVER](canvas, { sourceEvent, line }) {
    sourceEvent?.stopPropagation()
    canvas.hoveredLine = undefined
    if (line) getLineById(canvas, line.id)?.unhover()
  },

  [LineEventType.LINE_CLICK](canvas, { sourceEvent, line }) {
    sourceEvent?.stopPropagation()
    canvas.viewData.selectNodeShow = false
    canvas.viewData.replaceNodeShow = false
    if (!line) return false
    const { inHand } = line
    if (EditorSettings.defaultSettings.selectOpenStylePane) {
      canvas.factory.manageData.hideStyleSettingPane = inHand
    }
    if (inHand) unSelectLineById(canvas, line.id)
    else selectLineById(canvas, line.id, !!sourceEvent && addsToSelection(sourceEvent as MouseEvent))
    return !!getLineById(canvas, line.id)
  },

  [LineEventType.LINE_CONNECT_FAILED]: showRefusal,
  [LineEventType.LINE_DISCONNECT_FAILED]: showRefusal,

  [LineEventType.LINE_ADD](canvas, { line, sourceId, targetId }) {
    if (canvas.once) {
      canvas.once = false
      canvas.updateMode(canvas.lastMode ?? CanvasMode.SMART)
    }
    registerLine(canvas, line, sourceId, targetId)
  },

  /** Who has written into a node draws on from right beside it. */
  [LineEventType.START_DRAW_LINE](canvas) {
    canvas.endWriting()
  },

  [LineEventType.END_DRAW_LINE](canvas, { line, fromDraw, connected, source, sourceEvent }) {
    // What was selected before would take what is typed for the line that is gone.
    if (connected === false) {
      if (source) selectNode(canvas, source.id, !!sourceEvent && addsToSelection(sourceEvent as MouseEvent))
      else unselectAll(canvas)
      return
    }
    if (line && fromDraw && !joinsUnnamed(canvas, line)) selectWithoutHandles(canvas, line.id)
    if (line?.startConnector && fromDraw && connected === undefined && !endsOnNode(canvas, line)) {
      canvas.later(() => canvas.autoShowInsertNode(line.id))
    }
  },

  [LineEventType.LINE_CONNECTED](canvas, { line, sourceId, targetId }) {
    const connector = line && getLineById(canvas, line.id)
    if (!connector) {
      registerLine(canvas, line, sourceId, targetId)
      return
    }
    connector.updateStyle({ zIndex: layerOf(canvas, sourceId, targetId) })
    announce(canvas, connector)
  },

  [LineEventType.LINE_MOVE]: (canvas) => announce(canvas),

  [LineEventType.LINE_CONTEXT_MENU](canvas, { sourceEvent, line }) {
    take(sourceEvent)
    if (line && getLineById(canvas, line.id)) {
      canvas.emit(NodeEvent.CONTEXT_MENU, { sourceEvent, id: line.id, type: 'LINE' })
    }
  },

  [LineEventType.LINE_DBLCLICK](canvas, { sourceEvent, line }) {
    take(sourceEvent)
    if (line) canvas.setLineText(line.id)
  },

  [LineEventType.LINE_DESC_DBLCLICK](canvas, { sourceEvent, line, descPosition }) {
    take(sourceEvent)
    if (line) canvas.setLineText(line.id, descPosition)
  },
}

/** Whether a line joins a node that was just added and still waits for its name: that is typed next. */
function joinsUnnamed({ data }: DrawCanvas, { startElement, endElement }: SvgConnectorLine) {
  return !!data?.selectNodes.some((node) => {
    const usual = nameOf(NodeTypeRegistry.get(node.data.type))
    const isEnd = node.id === startElement?.id || node.id === endElement?.id
    return node.data.isNew && isEnd && usual && nameOf(node.data) === usual
  })
}

/** Whether a line leads to a node that takes none, as bones do to the body of a fish: no other is to follow. */
const endsOnNode = ({ data }: DrawCanvas, { xEnd: x, yEnd: y }: SvgConnectorLine) =>
  !!data?.nodes.some((node) => {
    const { left, top, right, bottom } = node.borderPos()
    return !node.data.isContainer && !node.data.hide && x >= left && x <= right && y >= top && y <= bottom
  })

const nameOf = (record?: NodeData) => (record as ContainerNodeData)?.headerData?.title || record?.content

function take(event?: Event) {
  event?.preventDefault()
  event?.stopPropagation()
}

/** Canvases with a change to announce, and the lines that it connected. */
const announced = new WeakMap<DrawCanvas, Set<FlowConnector>>()

/**
 * Announces a change once the layer has finished: its events come while a line is only half joined or listed, several
 * to a gesture.
 */
function announce(canvas: DrawCanvas, connected?: FlowConnector) {
  let lines = announced.get(canvas)
  if (!lines) {
    announced.set(canvas, (lines = new Set()))
    queueMicrotask(() => announced.has(canvas) && announceNow(canvas))
  }
  if (connected) lines.add(connected)
}

/** Announces what lines have changed so far, as a step of its own or as part of the last one. */
export function announceNow(canvas: DrawCanvas, amend = false) {
  const lines = announced.get(canvas) ?? []
  announced.delete(canvas)
  if (canvas.closed) return
  for (const line of lines) canvas.lineConnected(line)
  canvas.emit(NodeEvent.PROCESS_DATA_UPDATE, { amend })
}

function showRefusal(canvas: DrawCanvas, { errorType, msg, line }: LineEvent) {
  // A new line may have been announced as connected before it was refused.
  if (line && !canvas.lineLineInstance?.getLineById(line.id)) removeFrom(canvas.data!.connectors, line.id)
  if (!errorType) return
  toast.warning(`[${t(diagramTypeNames.get(canvas.viewData.diagramType) ?? '')}]: ${t(errorType)}`)
  if (msg) console.log(msg)
}

/** A line lies with the nodes that it joins. One with a free end lies on top: it would be lost under what it points at. */
const layerOf = (canvas: DrawCanvas, from?: string, to?: string) =>
  from && to
    ? Math.max(getNodezIndex(canvas, from).zIndex, getNodezIndex(canvas, to).zIndex)
    : FIXED_LINE_LAYER

/** Gives a line of the layer its connector, unless it has one. */
function registerLine(canvas: DrawCanvas, line?: SvgConnectorLine, sourceId?: string, targetId?: string) {
  if (!canvas.data || !line) return null
  const known = getLineById(canvas, line.id)
  if (known) {
    known.updateStyle()
    return known
  }
  const style = { ...clonePlain(canvas.viewExtData.lineOptions), zIndex: layerOf(canvas, sourceId, targetId) }
  // While it was drawn, its routing may have changed by itself: it stays as it was seen.
  style.strategyType = line.lineOptions.strategyType ?? style.strategyType
  const connector = FlowConnectorFactory.createCommonFlowConnector(canvas, sourceId, targetId, style)
  connector.init(line)
  appendTo(canvas.data.connectors, connector)
  announce(canvas, connector)
  return connector
}

// --- commands

/** Adds a free line, rising to the right, at a place or at the pointer. */
export function addLine(
  canvas: DrawCanvas,
  lineOptions?: LineOptions,
  position?: { x: number; y: number },
): void {
  if (lineOptions) updateLineOptions(canvas, lineOptions)
  const layer = canvas.lineLineInstance
  if (!layer || !canvas.data) return
  const { x: left, y: top } = position ?? canvas.viewExtData.cursorPos
  const box = { x: left < 0 ? 50 : left, y: top < 0 ? 50 : top, width: 60, height: 60 }
  if (!position) keepInView(canvas, box)
  const { x, y, width, height } = box
  const line = layer.addLine({ x, y: y + height }, { x: x + width, y })
  const connector = FlowConnectorFactory.createCommonFlowConnector(canvas)
  connector.init(line)
  appendTo(canvas.data.connectors, connector)
  selectLineById(canvas, connector.id)
  canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
}

/** Connects two nodes; null when the layer refuses. */
export function addConnectLine(
  canvas: DrawCanvas,
  sourceId: string,
  targetId: string,
  options?: ConnectionOptions,
): FlowConnector | null {
  if (!canvas.data) return null
  const line = canvas.lineLineInstance?.connect(
    sourceId,
    targetId,
    options ?? { line: clonePlain(canvas.viewExtData.lineOptions) },
  )
  announceNow(canvas)
  return line ? getLineById(canvas, line.id) : null
}
