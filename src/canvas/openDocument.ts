import { CanvasMode, NodeEvent, type NodeType } from '@/model'
import { t } from '@/plugins/locales'
import { LocalStore } from '@/base/storage'
import { inTime } from '@/base/timing'
import { toast, type ToastAction } from '@/base/toast'
import { addStoredConnector, addStoredNode, buildGroups, linkContainers } from './buildContent'
import { CanvasDataCacheManager } from './CanvasDataCacheManager'
import { checkDocument, type CheckedDrawing } from './checkDocument'
import { snapshot, updateViewData } from './document'
import type { DrawingDocument, StoredConnector } from './documentTypes'
import type { DrawCanvas } from './DrawCanvas'
import { ExportUtil } from './ExportUtil'
import { pushState } from './history'
import { findNodeById } from './lookup'
import { setSize } from './paperSize'
import { typeLoaders } from './registry'
import { store } from './saving'

interface OpenOptions {
  /** The drawing is stored and undoable once it is open. */
  emit: boolean
  /** All that is in it gets fresh ids: the drawing it comes from may be open, too. */
  copy: boolean
  loaded?: (canvas: DrawCanvas) => void
}

/**
 * The one door for drawings of every origin. The document is checked, then it takes the place of the canvas's content.
 * A failure leaves the content that was there. A canvas that was never shown reads the document when it is.
 */
export async function openDocument(
  canvas: DrawCanvas,
  document: unknown,
  { emit, copy, loaded }: OpenOptions,
): Promise<boolean> {
  const { viewData } = canvas
  if (canvas.unread) {
    canvas.unread = document
    return true
  }
  viewData.imported = false
  // A canvas without any state is not changed but opened.
  const opening = !canvas.stateManager.current
  const backup: [ToastAction?] = opening ? [offerFile(canvas.id, document)] : []
  try {
    const drawing = checkDocument(document, copy)
    const loads = loadsFor(new Set(drawing.canvasData.nodes.map(({ data }) => data.type)))
    // With nothing to load the drawing is there when the call returns. Icons that are slow fill in later: an empty
    // canvas is something that people draw on.
    if (loads.length) await inTime(Promise.all(loads), 500).catch(() => {})
    if (canvas.closed) return false
    canvas.build(() => replaceContent(canvas, drawing, copy))
    canvas.whole = undefined
    if (isIncomplete(canvas, document as DrawingDocument)) {
      toast.warning(t(incomplete), ...backup)
      canvas.whole = document
    }
  } catch (error) {
    console.error(error)
    toast.warning(t('历史数据异常，导入失败！'), ...backup)
    viewData.imported = true
    if (opening) canvas.whole = document
    // The stored text is not overwritten by the canvas that stands in for it.
    if (opening && !CanvasDataCacheManager.keepAside(canvas.id)) canvas.updateMode(CanvasMode.PREVIEW)
    // What was changed while the document was loading.
    else if (canvas.data?.nodes.length) store(canvas)
    return false
  }
  viewData.imported = true
  // What had to be loaded may have come after the minimap was first drawn.
  canvas.updatePreviewImg()
  loaded?.(canvas)
  if (emit) {
    pushState(canvas)
    // After the drawing has been shown. A stored one that was only opened stays as it is, and so does its file.
    canvas.later(() => {
      const isStored = LocalStore.has(canvas.id) || viewData.deleted
      if (!opening || copy || !isStored) canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
    }, 50)
  }
  return true
}

/** What can't be shown can still be taken away as it is. */
const offerFile = (name: string, document: unknown): ToastAction => ({
  name: t('下载'),
  run: () => ExportUtil.download(`${name}.zorva`, ExportUtil.objectToJsonBlob(document)),
})

const incomplete = '绘图中有部分内容已损坏，无法显示，修改前请先备份!'

/** Whether something that the document lists could not be read. */
function isIncomplete({ data, lineLineInstance }: DrawCanvas, document: DrawingDocument): boolean {
  const { canvasData, linelineData, otherData } = document.data
  const misses = (found: unknown[], listed: unknown) =>
    Array.isArray(listed) ? listed.length > found.length : !!listed
  return (
    misses(data!.nodes, canvasData?.nodes) ||
    misses(data!.connectors, canvasData?.connectors) ||
    misses(lineLineInstance!.lines, (linelineData ?? otherData)?.lines)
  )
}

export const loadsFor = (types: ReadonlySet<NodeType>) =>
  [...typeLoaders].map((load) => load(types)).filter((load) => load !== undefined)

function replaceContent(canvas: DrawCanvas, drawing: CheckedDrawing, copy: boolean) {
  const before =
    canvas.data?.nodes.length || canvas.data?.connectors.length ? snapshot(canvas).text : undefined
  try {
    fill(canvas, drawing, copy)
  } catch (error) {
    canvas.reset()
    if (before) fill(canvas, checkDocument(JSON.parse(before)), false)
    throw error
  }
}

function fill(canvas: DrawCanvas, { view, canvasData, lines }: CheckedDrawing, copy: boolean) {
  canvas.reset()
  updateViewData(canvas, view)
  if (canvasData.status !== undefined) canvas.setStatus(canvasData.status)
  for (const node of canvasData.nodes) {
    try {
      addStoredNode(canvas, node)
    } catch (error) {
      console.warn(error) // the rest can still be shown
    }
  }
  linkContainers(canvas)
  buildGroups(canvas, canvasData.groups)
  fillLines(canvas, canvasData.connectors, lines, copy)
  // What reaches beyond the limit still has its place.
  setSize(canvas)
}

function fillLines(
  canvas: DrawCanvas,
  connectors: StoredConnector[],
  lines: CheckedDrawing['lines'],
  copy: boolean,
) {
  const layer = canvas.lineLineInstance!
  // The layer reads at once; its promise only reports a refusal.
  void layer.initData(lines, true, copy)
  for (const id of layer.elements.keys()) if (!findNodeById(canvas, id)) layer.removeElement(id)
  updateSourceAndTargets(canvas)
  for (const connector of connectors) addStoredConnector(canvas, connector)
  hideLineByHideNodes(canvas)
}

/**
 * Opens a document in this canvas, in place of what it shows. With `emit` the drawing is then stored and undoable;
 * with `copy` all that is in it gets fresh ids. Answers whether it was opened.
 */
export function recoverDataFromJsonObj(
  canvas: DrawCanvas,
  document: unknown,
  emit = true,
  copy = false,
  loaded?: (canvas: DrawCanvas) => void,
): Promise<boolean> {
  return openDocument(canvas, document, { emit, copy, loaded })
}

/** Makes every node what its record says: a start and an end of lines, or not. */
export function updateSourceAndTargets(canvas: DrawCanvas): void {
  for (const node of canvas.data?.nodes ?? []) {
    node.enableTarget()
    node.enableSource()
  }
}

/** Hides the lines of hidden nodes. */
export function hideLineByHideNodes(canvas: DrawCanvas): void {
  const hidden = canvas.data?.nodes.filter(({ data }) => data.hide).map(({ id }) => id)
  if (hidden?.length) canvas.lineLineInstance?.showOrHideNodeRelativeLines(false, ...hidden)
}

/** Puts a file that the user picks in the place of what the canvas shows; undo brings that back. */
export function importExists(canvas: DrawCanvas): void {
  ExportUtil.uploadJsonFile((document) => void recoverDataFromJsonObj(canvas, document, true, true))
}
