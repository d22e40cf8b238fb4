import { computed, reactive, shallowReactive } from 'vue'
import { CanvasMode, DiagramType, type NodeData, type NodeType } from '@/model'
import { t } from '@/plugins/locales'
import { ConfirmHelper } from '@/base/confirm'
import { isDrawingId, OPENED_CANVAS } from '@/base/keys'
import { LocalStore } from '@/base/storage'
import { toast } from '@/base/toast'
import { CanvasData } from './CanvasData'
import { CanvasDataCacheManager, openedElsewhere } from './CanvasDataCacheManager'
import { canPaste } from './clipboard'
import type { DrawingDocument } from './documentTypes'
import { DrawCanvas } from './DrawCanvas'
import { heldDrawings, holdDrawings, inTurn } from './heldDrawings'
import { pushState } from './history'
import './kinds'
import { copyNode, createNode, recoverNode } from './nodeFactory'
import { recoverDataFromJsonObj } from './openDocument'
import { canvasClasses } from './registry'
import { rekeyDrawing } from './rekeyDrawing'
import { store } from './saving'
import { getSelectedUnits } from './selection'
import { UserComponentManager } from './UserComponentManager'

/** One open tab. */
export interface CanvasInfo {
  id: string
  title: string
  open: true
}

type Loaded = (canvas: DrawCanvas) => void

/**
 * The canvas manager: makes canvases and nodes, keeps the open tabs and what is selected in the active one.
 *
 * Windows of one browser warn each other of a drawing open twice: each writes its tabs into the persistent store,
 * and notes in its own page store what the others have written.
 */
export class FlowFactory {
  static readonly OPENED_CANVAS_NAME = OPENED_CANVAS
  /** The node views have been registered. */
  static componentsInited = false
  static readonly canvasInstanceMap = shallowReactive(new Map<string, DrawCanvas>())
  /** The instance that every screen uses; the page's entry sets it. */
  static factory: FlowFactory

  readonly manageData = reactive({
    canvasInfos: [] as CanvasInfo[],
    currentInstanceId: undefined as string | undefined,
    currentCanvasTitle: undefined as string | undefined,
    canPaste: canPaste(),
    hideStyleSettingPane: true,
    addNewCanvasShow: false,
    settingShow: false,
  })
  // What is selected in the canvas in front.
  readonly nodeSelected = this.ask(({ data }) => data!.selectNodes.length > 0, false)
  readonly multiSelected = this.ask((canvas) => getSelectedUnits(canvas).length > 1, false)
  readonly lineSelected = this.ask(({ data }) => data!.selectConnectors.length > 0, false)
  readonly groupSelected = this.ask(({ data }) => data!.selectedGroups.length > 0, false)
  /** The node that was selected last, unless a line was. */
  readonly currentNodeId = this.ask(({ data }) => lastOf(data!, data!.selectNodes), '')
  readonly currentLineId = this.ask(({ data }) => lastOf(data!, data!.selectConnectors), '')
  readonly canvasInstanceMap = FlowFactory.canvasInstanceMap
  readonly userComponentManager = new UserComponentManager(this)

  private ask<T>(question: (canvas: DrawCanvas) => T, none: T) {
    return computed(() => {
      const canvas = this.activeCanvasInstance()
      return canvas?.data ? question(canvas) : none
    })
  }

  // Canvases

  private makeCanvas(
    kind: DiagramType,
    ready: (canvas: DrawCanvas) => void,
    ...settings: [id?: string, name?: string, width?: number, height?: number, pkgName?: string]
  ): DrawCanvas {
    const Canvas = canvasClasses.get(kind) ?? DrawCanvas
    const canvas = new Canvas(this, kind, ...settings)
    canvas.init(new CanvasData(), () => ready(canvas))
    return canvas
  }

  createNewCanvas(
    kind: DiagramType,
    name?: string,
    width?: number,
    height?: number,
    pkgName?: string,
  ): DrawCanvas {
    const ready = (canvas: DrawCanvas) => {
      store(canvas, pushState(canvas))
      toast.success(t('新建画布成功，开始您的设计吧!'))
    }
    return this.register(this.makeCanvas(kind, ready, undefined, name, width, height, pkgName))
  }

  private register(canvas: DrawCanvas): DrawCanvas {
    this.canvasInstanceMap.set(canvas.id, canvas)
    return canvas
  }

  /** A canvas that opens the document as soon as its view is in the page; with `copy` as a drawing of its own. */
  createHistoryCanvas(
    document?: DrawingDocument | null,
    kind?: DiagramType,
    copy = false,
    loaded?: Loaded,
    emit = true,
  ): DrawCanvas {
    return this.register(this.makeReader(document, kind, copy, loaded, emit))
  }

  private makeReader(
    document: DrawingDocument | null | undefined,
    kind: DiagramType | undefined,
    copy: boolean,
    loaded: Loaded | undefined,
    emit: boolean,
  ): DrawCanvas {
    const read = (canvas: DrawCanvas) => {
      const { unread } = canvas
      canvas.unread = undefined
      if (unread) void recoverDataFromJsonObj(canvas, unread, emit, copy, loaded)
    }
    const id = !copy && isDrawingId(document?.id) ? document.id : undefined
    const own = document?.data?.viewData?.diagramType
    const known = own && own in DiagramType ? own : DiagramType.PROCESS_DIAGRAM
    const canvas = this.makeCanvas(kind ?? known, read, id)
    canvas.unread = document
    // Until it is read, the canvas does not stand for the drawing.
    canvas.viewData.imported = !document
    return canvas
  }

  /** A canvas that only shows the document. Where the drawing is open, it stands beside the canvas that edits it. */
  createPreviewCanvas(document: DrawingDocument, loaded?: Loaded): DrawCanvas {
    const canvas = this.makeReader(document, undefined, false, loaded, false)
    canvas.pagePrefix = `${canvas.autoId}-`
    canvas.updateMode(CanvasMode.PREVIEW)
    return this.getCanvasById(canvas.id) ? canvas : this.register(canvas)
  }

  /** The stored drawing changed last that no other window shows, or a new flowchart. */
  createDefaultCanvas(): DrawCanvas {
    const document = CanvasDataCacheManager.loadLastCanvasDataCacheManager()
    return document ? this.createHistoryCanvas(document) : this.createNewCanvas(DiagramType.PROCESS_DIAGRAM)
  }

  getCanvasById(id: string) {
    return this.canvasInstanceMap.get(id)
  }

  activeCanvasInstance() {
    return this.canvasInstanceMap.get(this.manageData.currentInstanceId ?? '')
  }

  currentNode() {
    return this.activeCanvasInstance()?.findNodeById(this.currentNodeId.value) ?? null
  }

  currentLine() {
    return this.activeCanvasInstance()?.getLineById(this.currentLineId.value) ?? null
  }

  // Nodes

  createCommonFlowNode(canvas: DrawCanvas, type: NodeType) {
    return createNode(canvas, type)
  }

  createCommonFlowNodeWidthData(canvas: DrawCanvas, data: NodeData) {
    return copyNode(canvas, data)
  }

  recoverFromExistsNode(id: string, canvas: DrawCanvas, data: NodeData) {
    return recoverNode(id, canvas, data)
  }

  // Tabs

  /** Shows a canvas; answers whether it got a new tab. */
  setActiveCanvas(canvas: DrawCanvas, title?: string): boolean {
    const { manageData } = this
    manageData.currentInstanceId = canvas.id
    manageData.currentCanvasTitle = title || canvas.name
    if (this.isCurrentOpened(canvas.id)) return false
    manageData.canvasInfos.push({ id: canvas.id, title: title || canvas.viewData.name || '', open: true })
    const elsewhere = openElsewhere() ?? []
    if (elsewhere.includes(canvas.id)) warnOpenedElsewhere()
    noteOpenElsewhere(elsewhere)
    this.publishTabs()
    return true
  }

  activeLastCanvas() {
    const last = this.manageData.canvasInfos.at(-1)
    const canvas = last && this.getCanvasById(last.id)
    if (canvas) this.setActiveCanvas(canvas)
  }

  getCanvasInfoById(id: string) {
    return this.manageData.canvasInfos.find((info) => info.id === id)
  }

  isCurrentOpened(id: string): boolean {
    return !!this.getCanvasInfoById(id)
  }

  /** Whether some window shows the drawing. */
  isOpened(id: string, warn = true): boolean {
    const elsewhere = openElsewhere()
    if (!elsewhere) return false
    if (!elsewhere.includes(id)) return this.isCurrentOpened(id)
    if (warn) warnOpenedElsewhere()
    return true
  }

  updateCanvasTitle(id: string, title: string) {
    const info = this.getCanvasInfoById(id)
    if (info) info.title = title
    if (id === this.manageData.currentInstanceId) this.manageData.currentCanvasTitle = title
  }

  /** Closes a tab. */
  removeCanvasInfoById(id: string): boolean {
    const { canvasInfos, currentInstanceId } = this.manageData
    const index = canvasInfos.findIndex((info) => info.id === id)
    if (index < 0) return false
    canvasInfos.splice(index, 1)
    noteOpenElsewhere((openElsewhere() ?? []).filter((other) => other !== id))
    this.publishTabs()
    if (id === currentInstanceId) this.activeLastCanvas()
    // Else its view closes it, once the text that is being typed has been taken.
    const canvas = this.getCanvasById(id)
    if (!canvas?.surface) canvas?.destroy()
    return true
  }

  /** Deletes drawings. Answers with what brings them back, and whether it could. */
  removeActiveCanvasById(ids: string[]): () => boolean {
    noteOpenElsewhere((openElsewhere() ?? []).filter((id) => !ids.includes(id)))
    this.manageData.canvasInfos = this.manageData.canvasInfos.filter(({ id }) => !ids.includes(id))
    // A deleted drawing must not be stored again by what still shows it.
    for (const id of ids) {
      const canvas = this.getCanvasById(id)
      if (canvas) {
        canvas.unstored = undefined
        canvas.thumbnailDue = false
      }
      canvas?.destroy()
    }
    const restore = CanvasDataCacheManager.remove(...ids)
    this.storeRefused()
    if (ids.includes(this.manageData.currentInstanceId ?? '')) this.activeLastCanvas()
    return restore
  }

  /** What a full store has refused may have room when something was deleted. */
  storeRefused() {
    for (const canvas of this.canvasInstanceMap.values()) if (canvas.viewData.refused) canvas.storeNow()
  }

  /** Forgets every tab. */
  clearActiveCanvas() {
    this.manageData.canvasInfos = []
    if (!openElsewhere()) return
    noteOpenElsewhere([])
    this.publishTabs()
  }

  pickUnopenedCanvas(ids: string[]): string[] {
    const elsewhere = openElsewhere()
    return elsewhere ? ids.filter((id) => !elsewhere.includes(id)) : ids
  }

  /** Finds out what other windows have open before this one chooses its first drawing. */
  meetOtherWindows(choose: () => void) {
    return inTurn(async () => {
      const ids = await heldDrawings()
      if (!this.manageData.canvasInfos.length) noteOpenElsewhere(ids)
      choose()
    })
  }

  /** Another window has written its tabs. */
  mergeOpenedCanvasIds(opened: string[], closed: string[] = []) {
    if (opened.some((id) => this.isCurrentOpened(id))) this.offerClosing(opened)
    const elsewhere = new Set([...(openElsewhere() ?? []), ...opened])
    for (const id of closed) {
      if (!this.isCurrentOpened(id)) elsewhere.delete(id)
    }
    noteOpenElsewhere([...elsewhere])
  }

  private offerClosing(ids: string[]) {
    const close = () => {
      if (this.manageData.canvasInfos.length === 1) {
        toast.info(t('仅剩一个绘图，您可以手动关闭浏览器页面!'))
      } else {
        // What the store has refused stays.
        for (const id of ids) if (this.getCanvasById(id)?.storeNow()) this.removeCanvasInfoById(id)
      }
    }
    void ConfirmHelper.operationConfirm(
      '检测到您已经在其他页面打开了相同的绘图，为了避免错误修改绘图数据，建议您关闭当前未使用到的绘图？',
      close,
      undefined,
      '关闭',
      // In English the same words speak of deleting where drawings are deleted.
      () => t('取消') + t('，稍后再处理'),
      // It comes by itself, and who is writing may press a key: that must not close what he writes in.
      true,
    )
  }

  private publishTabs() {
    const ids = this.manageData.canvasInfos.map(({ id }) => id)
    holdDrawings(ids)
    // Windows hear only of what changes, and one that has just the same drawings open is to hear of it, too.
    LocalStore.remove(OPENED_CANVAS)
    LocalStore.set(OPENED_CANVAS, ids)
  }

  /** Gives a drawing that is copied fresh ids, and a name and size when given. Public; nothing here calls it. */
  updateData(data: DrawingDocument['data'], name?: string, width?: number, height?: number) {
    rekeyDrawing(data)
    Object.assign((data.viewData ??= {}), name && { name }, width && { width }, height && { height })
  }
}

const lastOf = ({ lastSelected }: CanvasData, selected: readonly { id: string }[]) =>
  selected.some(({ id }) => id === lastSelected.value) ? lastSelected.value : ''

/** What other windows have reported open; nothing before the first tab. */
function openElsewhere(): string[] | null {
  const ids = LocalStore.get(OPENED_CANVAS, true)
  return Array.isArray(ids) ? ids : null
}

function noteOpenElsewhere(ids: string[]) {
  LocalStore.set(OPENED_CANVAS, ids, true)
}

function warnOpenedElsewhere() {
  console.warn(openedElsewhere)
  toast.warning(t(openedElsewhere))
}
