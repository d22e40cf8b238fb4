import { markRaw, ref, shallowReactive, shallowRef } from 'vue'
import type { Point } from '@/geometry'
import type { LineCanvas } from '@/lines'
import { CanvasMode, type CanvasStatus, type DiagramType, EventGroup, NodeEvent } from '@/model'
import { ContainerMatcher, type FlowNode } from '@/nodes'
import { t } from '@/plugins/locales'
import { type BusEvent, type BusListener, EventBus } from '@/base/bus'
import { generateUuid } from '@/base/ids'
import { permData } from '@/base/permissions'
import type { ClientPoint } from '@/base/pointer'
import { CallLimiter, Debouncer, Throttler } from '@/base/timing'
import { toast } from '@/base/toast'
import { hangBranch } from './branches'
import type { CanvasData } from './CanvasData'
import { CanvasDataCacheManager } from './CanvasDataCacheManager'
import * as changes from './changes'
import * as commands from './commands'
import type { Commands } from './commandTypes'
import { ComponentLineManager } from './ComponentLineManager'
import type { FlowConnector } from './FlowConnector'
import type { FlowFactory } from './FlowFactory'
import { restoreLast } from './history'
import { keepLegible } from './legibility'
import { defaultLineOptions, layerDefaults } from './lineDefaults'
import { unbindLineLayer } from './lineWiring'
import * as nodeCommands from './nodeCommands'
import { autoResizeByNode } from './paperSize'
import { watchCanvas } from './reactions'
import { clearNodes } from './removal'
import { renewThumbnail, showSaved, storeLast } from './saving'
import type { Snapshot } from './Snapshot'
import { StateManager } from './StateManager'
import { beautyDraw } from './tidyDrawing'
import { layOutFlow } from './tidyFlow'
import { type CanvasViewData, createViewData, createViewExtData } from './viewData'
import { updateDragCanvas } from './viewport'
import { WatermarkManager } from './watermark'
import { endWriting, type LeftText, type Writing } from './writing'

/* eslint-disable @typescript-eslint/no-unsafe-declaration-merging --
   the methods of commands.ts and changes.ts are assigned at the end of the file */
export interface DrawCanvas extends Commands<typeof commands>, Commands<typeof changes> {}

/**
 * One open drawing: its records, its line layer, its event channel and its life. What others do with it is listed in
 * commands.ts and changes.ts.
 */
export class DrawCanvas {
  readonly viewData: CanvasViewData
  readonly viewExtData
  readonly fullPreviewImgUrl = ref('')
  /** Bars and menus follow whether there is something to undo. */
  readonly stateManager = shallowReactive(new StateManager<Snapshot>(undefined, (a, b) => a.equals(b)))
  readonly componentLineManager = new ComponentLineManager()
  readonly containerRelationHandler: ContainerMatcher
  readonly watermarkManager: WatermarkManager
  readonly cacheManager: CanvasDataCacheManager
  /** When the hands rest, never in the middle of a drag. */
  readonly storeSoon: () => void = Debouncer.use(() => {
    if (this.atRest) this.storeNow()
    else this.storeSoon()
  }, 500)
  readonly showSavedSoon = Debouncer.use(() => showSaved(this), 1000)
  readonly renewThumbnailSoon = Debouncer.use(() => renewThumbnail(this), 1000)
  readonly limitUpdatePreviewImg = Throttler.use(() => this.updatePreviewImgNow(), 100)
  /** A drag ends with a change, which asks for it again. */
  readonly limitAutoResize = CallLimiter.use(() => {
    if (!this.closed && this.atRest) autoResizeByNode(this)
  }, 1000)

  /** That of the object: a preview beside it may show the same drawing. */
  readonly autoId = generateUuid()
  /** Begins the ids of its page elements. Empty but for previews. */
  pagePrefix = ''
  /** The page element that shows the drawing; its view sets it. */
  surface?: HTMLElement

  /** What is under the pointer. */
  hovered?: FlowNode
  hoveredLine?: FlowConnector

  /** What is being written, if anything: `writing.ts` begins and ends it. */
  readonly writing = shallowRef<Writing>()
  /** Until its node is selected no more, or Escape has ended it. */
  leftText?: LeftText

  /** Where the drawing was pressed beside all that can be dragged, since something was last put there. */
  pressed?: Point
  /** Where on the page the pointer was last over the drawing. */
  pointer?: ClientPoint

  private readonly shownOrigin = shallowRef<Point>({ x: 0, y: 0 })
  /** Where the paper began at first: it also grows on the left and at the top. */
  get origin() {
    return this.shownOrigin.value
  }
  set origin(origin: Point) {
    this.shownOrigin.value = origin
  }

  data?: CanvasData
  lineLineInstance?: LineCanvas
  /** The last thumbnail, stored with the drawing. */
  smallPreviewImgUrl?: string
  /** It does not show the last changes yet. */
  thumbnailDue = false
  /** The document that the canvas reads when it is first shown. */
  unread?: unknown
  /** What was read, while it holds more than the canvas can show and nothing has been changed. */
  whole?: unknown
  /** The drawing as text while it waits to be stored, or because the store refused it. */
  unstored?: string
  /** The text that this window has stored last, while no other one has stored another. */
  storedText?: string
  changedAt?: number
  /** Since when the oldest of the changes waits. */
  waitsSince?: number
  /** All that waits is the last thumbnail: the drawing itself is stored. */
  onlyThumbnailWaits = false
  /** A closed canvas is never stored again. */
  closed = false

  /** The mode holds for the next line only; then `lastMode` returns. */
  once = false
  lastMode?: CanvasMode

  /** A line drawn into empty space waits for the next node. */
  autoConnectEndNode = false
  showInsertNodeCount = 0
  lastLine?: FlowConnector | null
  /** The undo step that drew it. */
  lineStep?: object

  protected domReadyFn?: () => void
  private stopWatching?: () => void
  private building = 0
  private looksWait = false
  private readonly timers = new Set<ReturnType<typeof setTimeout>>()

  constructor(
    readonly factory: FlowFactory,
    diagramType: DiagramType,
    readonly id = `DrawCanvas_${generateUuid()}`,
    public name = t('未命名设计图'),
    width?: number,
    height?: number,
    pkgName?: string,
  ) {
    markRaw(this)
    this.viewData = createViewData({ id, name, diagramType, width, height, pkgName })
    this.viewExtData = createViewExtData(defaultLineOptions(diagramType))
    this.containerRelationHandler = new ContainerMatcher(this)
    this.watermarkManager = new WatermarkManager(id)
    this.cacheManager = new CanvasDataCacheManager(this)
  }

  init(data: CanvasData, domReadyFn?: () => void) {
    this.data = data
    this.domReadyFn = domReadyFn
    this.stopWatching = watchCanvas(this)
  }

  /** Called by the view once the drawing surface is in the page. */
  domReady() {
    updateDragCanvas(this)
    this.initLineCanvas()
    this.watermarkManager.init(t('ZORVA免费在线画图'))
    this.updateMode(this.viewData.mode)
    this.domReadyFn?.()
    this.later(() => this.updatePreviewImgNow(), 100)
  }

  /** Called by the view before it leaves the page. The stored drawing stays; nothing else of the canvas does. */
  destroy() {
    if (this.closed) return
    endWriting(this)
    storeLast(this)
    if (this.isLive) this.factory.canvasInstanceMap.delete(this.id)
    this.closed = true
    URL.revokeObjectURL(this.fullPreviewImgUrl.value)
    this.stopWatching?.()
    this.timers.forEach(clearTimeout)
    this.stateManager.reset()
    this.reset()
    unbindLineLayer(this)
    this.lineLineInstance?.destroy()
  }

  /** Empties the canvas; view settings and undo history stay. */
  reset() {
    if (!this.data || !this.lineLineInstance) return
    const { data, viewData } = this
    this.viewExtData.nodeStyle = {}
    this.viewExtData.lineOptions = defaultLineOptions(viewData.diagramType)
    this.updateLineConfig()
    this.unselectAll()
    data.groups.forEach((group) => group.clear())
    data.groups.length = 0
    data.connectors.length = 0
    clearNodes(this)
    this.lineLineInstance.clear()
    this.hideComponentRelativeLine()
  }

  clearCanvas(emit = true) {
    this.reset()
    if (!emit) return
    this.emit(NodeEvent.PROCESS_DATA_UPDATE)
    toast.info(t('画布已清空!'))
  }

  setStatus(status: CanvasStatus) {
    if (this.data && this.lineLineInstance) this.data.status = status
  }

  updateMode(mode: CanvasMode, once = false) {
    if (once && mode === this.viewData.mode) return
    // A selected node is there to be moved and sized, not to start lines.
    if (mode === CanvasMode.EDIT_LINE) this.unselectAll()
    this.once = once
    this.lastMode = this.viewData.mode
    this.viewData.mode = mode
    this.showPreviewWatermark()
    this.lineLineInstance?.updateConfig({
      enableDrawLine: mode === CanvasMode.SMART || mode === CanvasMode.EDIT_LINE,
      enableBlankAreaDrawLine: mode === CanvasMode.EDIT_LINE,
      enableFreeLineDrawLine: mode === CanvasMode.EDIT_LINE,
      ...(mode === CanvasMode.PREVIEW && { readOnly: true }),
    })
  }

  /** The mode that the user has chosen: turning a node only interrupts it. */
  get chosenMode(): CanvasMode {
    const { mode } = this.viewData
    return mode === CanvasMode.ROTATE_NODE ? (this.lastMode ?? CanvasMode.SMART) : mode
  }

  updateTitle(name: string, emit = true) {
    this.name = name
    this.viewData.name = name
    if (emit) this.emit(NodeEvent.PROCESS_DATA_UPDATE)
    if (this.isLive) this.factory.updateCanvasTitle(this.id, name)
  }

  updateDiagramType(diagramType: DiagramType, emit = true) {
    this.viewData.diagramType = diagramType
    this.updateLineConfig(layerDefaults(diagramType))
    if (emit) this.emit(NodeEvent.PROCESS_DATA_UPDATE)
  }

  /** The listener gets the canvas and the event; `off` needs what `on` returns. */
  on(name: string, listener: (canvas: DrawCanvas, event: BusEvent) => unknown): BusListener {
    return EventBus.on(name, (event) => listener(this, event), this.channel)
  }

  off(name: string, listener: BusListener) {
    EventBus.off(name, listener, this.channel)
  }

  emit(name: string, data?: unknown) {
    EventBus.emit(name, data, { ...this.channel, source: this })
  }

  private get channel() {
    return { group: EventGroup.FLOW_CANVAS, id: this.autoId }
  }

  /** Nothing is being moved, resized, turned or drawn. Who stores, measures or trims the drawing waits for it. */
  get atRest() {
    return this.viewData.enableNodeRotate && this.lineLineInstance?.atRest !== false
  }

  /** Called by every gesture that changes nodes, with its first step. */
  beginGesture() {
    this.viewData.enableNodeRotate = false
    // While it lasts the drawing hears of no moves, and the next paste goes to the pointer.
    globalThis.window?.addEventListener('mouseup', (event) => this.notePointer(event), {
      once: true,
      capture: true,
    })
  }

  /** Ends the gesture: what it did is one step, or, when it was given up, undone. */
  endGesture(released = true) {
    this.viewData.enableNodeRotate = true
    if (released) this.emit(NodeEvent.PROCESS_DATA_UPDATE)
    else if (!this.closed) restoreLast(this)
  }

  /** A timer that ends with the canvas. */
  later(action: () => void, ms = 0) {
    const timer = setTimeout(() => {
      this.timers.delete(timer)
      action()
    }, ms)
    this.timers.add(timer)
  }

  /** Runs a step that rebuilds much at once: until it ends nothing is stored, undoable or fitted into containers. */
  build<T>(step: () => T): T {
    this.building++
    try {
      return step()
    } finally {
      this.building--
    }
  }

  get importing() {
    return this.building > 0
  }

  /** Whether this is the canvas in which the drawing is edited, not a preview beside it. */
  get isLive() {
    return this.factory.getCanvasById(this.id) === this
  }

  /** What is drawn stays legible: looked at once, before anybody sees the change. */
  lookChanged() {
    if (this.looksWait) return
    this.looksWait = true
    queueMicrotask(() => {
      this.looksWait = false
      keepLegible(this)
    })
  }

  /** Draws the minimap anew, soon. */
  updatePreviewImg() {
    if (this.viewData.showPreview) this.limitUpdatePreviewImg()
  }

  /** What had to be loaded has come: the small pictures lacked it. One of a drawing that was only opened stays. */
  picturesCame() {
    this.updatePreviewImg()
    if (!this.changedAt) return
    this.thumbnailDue = true
    this.renewThumbnailSoon()
  }

  canvasElement() {
    return this.surface
  }

  /** The id of the page element that shows a node or, without one, the drawing. */
  pageId(nodeId = this.id) {
    return this.pagePrefix + nodeId
  }

  width() {
    return this.canvasElement()?.clientWidth ?? 0
  }

  height() {
    return this.canvasElement()?.clientHeight ?? 10
  }

  viewWidth() {
    return this.canvasElement()?.parentElement?.offsetWidth ?? 10
  }

  viewHeight() {
    return this.canvasElement()?.parentElement?.offsetHeight ?? 0
  }

  private showPreviewWatermark() {
    if (this.viewData.mode === CanvasMode.PREVIEW && !permData.disableWaterMask) this.watermarkManager.show()
  }

  // What the canvases of some diagram kinds do in their own way.

  /** Its steps follow each other in rows and columns: a new one lines up with the one that it comes from. */
  readonly isFlow: boolean = true

  /** A line has been registered or connected. */
  lineConnected({ data }: FlowConnector) {
    hangBranch(this, data.nextNodeId)
  }

  autoShowInsertNode(lineId?: string) {
    nodeCommands.autoShowInsertNode(this, lineId)
  }

  autoConnectNextNode(node: FlowNode) {
    nodeCommands.autoConnectNextNode(this, node)
  }

  /** Tidies the nodes, all of them without a list. Public names say `beauty` for it, and stay. */
  beautyDraw(emit = true, nodes?: FlowNode[]) {
    beautyDraw(this, emit, nodes)
  }

  /** The moves of a tidy. */
  layOut(nodes: FlowNode[]) {
    layOutFlow(this, nodes)
  }

  /** Fills a new drawing from class or table models. */
  initDataFromModel(_models: unknown[]) {}
}

type Command = (canvas: DrawCanvas, ...args: never[]) => unknown

function assign(family: Record<string, Command>, before?: (canvas: DrawCanvas) => void) {
  for (const [name, command] of Object.entries(family)) {
    Object.defineProperty(DrawCanvas.prototype, name, {
      value(this: DrawCanvas, ...args: never[]) {
        if (!this.importing) before?.(this)
        return command(this, ...args)
      },
      configurable: true,
      writable: true,
    })
  }
}
assign(commands)
assign(changes, endWriting)
