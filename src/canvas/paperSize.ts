import { CanvasSizeChange, NodeEvent } from '@/model'
import { t } from '@/plugins/locales'
import { EditorSettings } from '@/base/settings'
import { toast } from '@/base/toast'
import type { DrawCanvas } from './DrawCanvas'
import { getMoveAbleNodes } from './lookup'
import { holdView, updateDragCanvas } from './viewport'

/** How far the content of a canvas reaches, in canvas units. */
export interface CanvasContentArea {
  width: number
  height: number
  minX: number
  minY: number
  maxX: number
  maxY: number
}

/** The extent of nodes, and of lines with some room beside them. */
export function computeCanvasSize(canvas: DrawCanvas, beside = 0): CanvasContentArea {
  const { data, lineLineInstance, viewData } = canvas
  const lines = lineLineInstance?.linesArea()
  const area = {
    minX: (lines?.minX ?? Infinity) - beside,
    minY: (lines?.minY ?? Infinity) - beside,
    maxX: (lines?.maxX ?? -Infinity) + beside,
    maxY: (lines?.maxY ?? -Infinity) + beside,
  }
  for (const node of data?.nodes ?? []) {
    if (node.data.hide) continue
    const { left, top, right, bottom } = node.borderPos()
    area.minX = Math.min(area.minX, left)
    area.minY = Math.min(area.minY, top)
    area.maxX = Math.max(area.maxX, right)
    area.maxY = Math.max(area.maxY, bottom)
  }
  if (area.minX > area.maxX) {
    return { width: viewData.width, height: viewData.height, minX: 0, minY: 0, maxX: 0, maxY: 0 }
  }
  return { ...area, width: area.maxX - area.minX, height: area.maxY - area.minY }
}

/** Sets the size within the settings' bounds, and never below the content. Without a size only the latter. */
export function setSize(canvas: DrawCanvas, width?: number, height?: number, showMessages = false): void {
  const { viewData } = canvas
  const { maxWidth, maxHeight } = EditorSettings.defaultSettings
  if ((width ?? 0) > maxWidth || (height ?? 0) > maxHeight) {
    if (showMessages) toast.warning(t('画布大小已超过上限，增大失败!'))
    return
  }
  const { maxX, maxY } = computeCanvasSize(canvas)
  const asked = {
    width: Math.trunc(width ?? Math.min(viewData.width, maxWidth)),
    height: Math.trunc(height ?? Math.min(viewData.height, maxHeight)),
  }
  viewData.width = Math.max(asked.width, Math.trunc(maxX))
  viewData.height = Math.max(asked.height, Math.trunc(maxY))
  viewData.drift = { x: 0, y: 0 }
  updateDragCanvas(canvas)
  if (!showMessages) return
  if (viewData.width > asked.width || viewData.height > asked.height) {
    toast.info(t('画布内容太多，无法设置目标大小，已使用最优大小!'))
  } else {
    toast.success(t('画布大小更新成功!'))
  }
}

/** Grows or shrinks the canvas by a factor. */
export function resizeCanvas(canvas: DrawCanvas, change: CanvasSizeChange, factor = 1.2): void {
  if (!canvas.data || !canvas.lineLineInstance) return
  const { width, height } = canvas.viewData
  const { minWidth, minHeight } = EditorSettings.defaultSettings
  if (change === CanvasSizeChange.increase) setSize(canvas, width * factor, height * factor, true)
  else if (width > minWidth && height > minHeight) setSize(canvas, width / factor, height / factor, true)
  else toast.info(t('画布已经最小，无法继续裁剪!'))
  canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
}

/** Moves the content to the margin and trims the canvas to it. */
export function removeBlankArea(canvas: DrawCanvas): void {
  if (!canvas.data) return
  const { minWidth, minHeight, spaceDistance } = EditorSettings.defaultSettings
  if (!canvas.data.nodes.length && !canvas.data.connectors.length) {
    setSize(canvas, minWidth, minHeight, true)
    canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
    return
  }
  const { width, height } = canvas.viewData
  if (minWidth + 2 * spaceDistance > width && minHeight + 2 * spaceDistance > height) {
    toast.info(t('已经小于画布默认尺寸，不能更小了哦!'))
    return
  }
  const { minX, minY, maxX, maxY } = computeCanvasSize(canvas)
  const offsetX = stepTo(spaceDistance, minX)
  const offsetY = stepTo(spaceDistance, minY)
  shiftContent(canvas, offsetX, offsetY)
  setSize(canvas, maxX + offsetX + spaceDistance, maxY + offsetY + spaceDistance)
  canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
}

/** So close to the edge of the paper a line is hardly told from it. */
const EDGE = 10

/** Grows the canvas so that everything fits, on the left and at the top, too. */
export function autoResizeByNode(canvas: DrawCanvas, emit = true): void {
  if (!canvas.data) return
  const { spaceDistance, maxWidth, maxHeight } = EditorSettings.defaultSettings
  const { minX, minY, maxX, maxY } = computeCanvasSize(canvas, EDGE)
  let { width, height } = canvas.viewData
  if (width >= Math.trunc(maxX) && height >= Math.trunc(maxY) && minX >= 0 && minY >= 0) return
  const offsetX = minX < 0 ? stepTo(spaceDistance, minX) : 0
  const offsetY = minY < 0 ? stepTo(spaceDistance, minY) : 0
  width = (width < maxX ? maxX + spaceDistance : width) + offsetX
  height = (height < maxY ? maxY + spaceDistance : height) + offsetY
  holdView(canvas, { x: offsetX, y: offsetY }, () => {
    canvas.origin = { x: canvas.origin.x + offsetX, y: canvas.origin.y + offsetY }
    shiftContent(canvas, offsetX, offsetY)
    setSize(canvas, Math.min(width, maxWidth), Math.min(height, maxHeight))
  })
  // One undo takes back the change and the growth that it caused.
  if (emit) canvas.emit(NodeEvent.PROCESS_DATA_UPDATE, { amend: 'shown' })
}

/** Whole: at a fraction of a pixel nodes are blurred. */
const stepTo = (margin: number, edge: number) => Math.ceil(margin - edge)

function shiftContent(canvas: DrawCanvas, offsetX: number, offsetY: number) {
  if (!offsetX && !offsetY) return
  for (const node of getMoveAbleNodes(canvas))
    node.move({ offsetX, offsetY }, { quiet: true, keepHolder: true })
  canvas.lineLineInstance?.moveLines({ offsetX, offsetY })
}
