/*
 * Turns a canvas into the text of a drawing document and takes stored view settings back in.
 * Writing runs through a snapshot, which gathers separate texts for the view, nodes, connectors,
 * groups and lines; the exports use its joined text. Reading here covers the view settings alone
 * and writes them straight into the canvas, in an order that matters for the line options. Besides
 * the canvas, both directions use two module-wide collections of palette group types.
 */
import { toRaw } from 'vue'
import { textsOf } from '@/lines'
import { addedGroupTypes, CanvasMode, paletteState } from '@/model'
import { t } from '@/plugins/locales'
import { canvasViewDefaults } from '@/base/settings'
import type { DrawingDocument, StoredViewData } from './documentTypes'
import type { DrawCanvas } from './DrawCanvas'
import { ExportUtil } from './ExportUtil'
import { textOf } from './keptTexts'
import { layerDefaults } from './lineDefaults'
import { updateLineConfig } from './lineWiring'
import { withoutOffered } from './offeredRow'
import { updateSmallPreviewImg } from './smallPictures'
import { Snapshot } from './Snapshot'
import type { SketchSettings } from './viewData'
import { setZoom, updateDragCanvas } from './viewport'

// --- writing

/** The drawing's present state; with `offered` also a new row that nobody has filled yet. */
export function snapshot(canvas: DrawCanvas, offered = false): Snapshot {
  const { data, lineLineInstance, stateManager } = canvas
  // The parts of the current undo state go along as the earlier texts for nodes, connectors and
  // lines; they are undefined while there is no such state.
  const before = stateManager.currentState()?.parts
  const parts = {
    id: canvas.id,
    ...viewTexts(canvas),
    status: data?.status ?? 0,
    nodes: textsOf(toRaw(data?.nodes) ?? [], textOf, before?.nodes),
    connectors: textsOf(toRaw(data?.connectors) ?? [], textOf, before?.connectors),
    groups: JSON.stringify(data?.groups ?? []),
    lines: lineLineInstance?.dataTexts(before?.lines),
  }
  return new Snapshot(offered ? parts : withoutOffered(parts, canvas.writing.value))
}

/** The view settings as text: all, and those that undo brings back. */
export function viewTexts(canvas: DrawCanvas): { view: string; settings: string } {
  const view = storedView(canvas)
  return { view: JSON.stringify(view), settings: undoneSettings(view) }
}

/**
 * Leaves out id, mode, visible size, scale, preview and group types, so going from scale 1 to 2
 * gives the same text. The fixed key order keeps equal settings equal as strings.
 */
export function undoneSettings(view: StoredViewData): string {
  const { name, diagramType, pkgName, style, width, height, lineOptions, nodeStyle, sketch } = view
  return JSON.stringify({
    name,
    diagramType,
    pkgName,
    style,
    width,
    height,
    lineOptions,
    nodeStyle,
    sketch,
  })
}

/** The keys are written in this order. */
function storedView({ viewData, viewExtData, smallPreviewImgUrl, chosenMode }: DrawCanvas): StoredViewData {
  const { id, name, diagramType, pkgName, style, width, height, viewWidth, viewHeight, scale } = viewData
  // The group types are spread into arrays because JSON.stringify would write a Set as {}.
  return {
    id,
    name,
    diagramType,
    pkgName,
    mode: chosenMode,
    style,
    width,
    height,
    viewWidth,
    viewHeight,
    scale,
    smallPreviewImgUrl,
    lineOptions: viewExtData.lineOptions,
    nodeStyle: viewExtData.nodeStyle,
    sketch: viewExtData.sketch,
    removedInitGroupTypes: [...paletteState.removedInitGroupTypes],
    nodeGroupTypes: [...addedGroupTypes],
  }
}

/** The drawing document as text: what is stored, exported and handed on. */
export function generateExportData(canvas: DrawCanvas): string {
  return snapshot(canvas).text
}

/**
 * Parsed from fresh text, so the result shares no objects with the canvas and may be changed
 * freely.
 */
export function generateExportObjectData(canvas: DrawCanvas): DrawingDocument {
  return JSON.parse(generateExportData(canvas))
}

// --- reading

/** Takes view settings, as read; reports no change. */
export function updateViewData(canvas: DrawCanvas, view?: StoredViewData): void {
  if (!view) return
  const { viewData, viewExtData } = canvas
  canvas.updateTitle(view.name ?? t('未命名设计图'), false)
  viewData.pkgName = view.pkgName
  if (view.diagramType && view.diagramType !== viewData.diagramType) {
    viewData.diagramType = view.diagramType
    // Must come before the view's own line options are taken further down, so that those have the
    // last word over the defaults of the new type.
    updateLineConfig(canvas, layerDefaults(view.diagramType))
  }
  viewData.width = view.width || canvasViewDefaults.width
  viewData.height = view.height || canvasViewDefaults.height
  // The default is also the lower limit: if it were 2000, a stored 1500 would become 2000 and 3000
  // would stay. A missing size keeps the present one, under the same limit.
  viewData.viewWidth = Math.max(view.viewWidth ?? viewData.viewWidth, canvasViewDefaults.viewWidth)
  viewData.viewHeight = Math.max(view.viewHeight ?? viewData.viewHeight, canvasViewDefaults.viewHeight)
  updateDragCanvas(canvas)
  viewData.style = view.style
  // A missing or zero scale counts as 1, so a canvas at 2 is then set back to 1.
  if ((view.scale || 1) !== viewData.scale) setZoom(canvas, view.scale || 1)
  canvas.smallPreviewImgUrl = view.smallPreviewImgUrl ?? canvas.smallPreviewImgUrl
  if (view.sketch) takeSketch(canvas, view.sketch)
  if (view.nodeStyle) viewExtData.nodeStyle = view.nodeStyle
  if (view.lineOptions) viewExtData.lineOptions = view.lineOptions
  updateLineConfig(canvas)
  // A preview stays one; elsewhere the two passing modes have nothing to return to.
  if (view.mode !== undefined && viewData.mode !== CanvasMode.PREVIEW) {
    canvas.updateMode(
      [CanvasMode.ROTATE_NODE, CanvasMode.PREVIEW].includes(view.mode) ? CanvasMode.SMART : view.mode,
    )
  }
  // Only adds: types already in these shared collections stay, and the next stored view lists them
  // too.
  view.nodeGroupTypes?.forEach((type) => addedGroupTypes.add(type))
  view.removedInitGroupTypes?.forEach((type) => paletteState.removedInitGroupTypes.add(type))
}

/** What is in the drawing already and follows its hand-drawn look is drawn anew. */
function takeSketch({ viewExtData, data }: DrawCanvas, sketch: SketchSettings) {
  // Compared as text, since a sketch read from JSON is a new object each time, and before the
  // assignment below, after which both would be equal.
  const isOther = JSON.stringify(sketch) !== JSON.stringify(viewExtData.sketch)
  viewExtData.sketch = sketch
  if (!isOther || !data) return
  for (const node of data.nodes) if (node.data.style.canvasSketch) node.updateImageStyle()
  for (const line of data.connectors) if (line.data.style.canvasSketch) line.connectorLine?.redraw()
}

// --- drawing files

/** Downloads the drawing as a file. */
function exportDrawing(canvas: DrawCanvas, fileName?: string): void {
  canvas.viewData.exporting = true
  updateSmallPreviewImg(
    canvas,
    () => {
      const name = `${fileName || canvas.viewData.name || 'process'}.zorva`
      // The text is taken when the preview calls back, not when the export begins. A canvas that
      // has `whole` writes that instead of its own state.
      const text = canvas.whole ? JSON.stringify(canvas.whole) : generateExportData(canvas)
      ExportUtil.download(name, ExportUtil.stringToJsonBlob(text))
      canvas.viewData.exporting = false
    },
    0.8,
  )
}

/**
 * `export` is a reserved word and can't name a function declaration, but it is allowed as an
 * exported alias.
 */
export { exportDrawing as export }
