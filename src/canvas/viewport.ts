import { nextTick } from 'vue'
import { CanvasSizeChange, NodeEvent, ZoomDirection } from '@/model'
import type { BoxArea } from '@/nodes'
import { t } from '@/plugins/locales'
import { FullScreenUtil } from '@/base/fullScreen'
import { EditorSettings } from '@/base/settings'
import { toast } from '@/base/toast'
import type { DrawCanvas } from './DrawCanvas'
import { drawPicture } from './drawingPicture'
import { getMoveAbleNodes } from './lookup'
import { rasterOf } from './surfacePicture'
import type { Point } from './viewData'

const MINIMAP_WIDTH = 160
const THUMBNAIL_WIDTH = 300
const THUMBNAIL_EDGE = 20
const COVER_SHAPE = 8 / 5
const LARGEST_ZOOM = 6
const SMALLEST_ZOOM = 0.01

/** How far the content of a canvas reaches, in canvas units. */
export interface CanvasContentArea {
  width: number
  height: number
  minX: number
  minY: number
  maxX: number
  maxY: number
}

// --- size

/** The extent of nodes and lines. */
export function computeCanvasSize(canvas: DrawCanvas): CanvasContentArea {
  const { data, lineLineInstance, viewData } = canvas
  const lines = lineLineInstance?.linesArea()
  const area = {
    minX: lines?.minX ?? Infinity,
    minY: lines?.minY ?? Infinity,
    maxX: lines?.maxX ?? -Infinity,
    maxY: lines?.maxY ?? -Infinity,
  }
  for (const node of data?.nodes ?? []) {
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
  const { maxX, maxY } = canvas.computeCanvasSize()
  const asked = { width: Math.trunc(width ?? viewData.width), height: Math.trunc(height ?? viewData.height) }
  viewData.width = Math.max(asked.width, Math.trunc(maxX))
  viewData.height = Math.max(asked.height, Math.trunc(maxY))
  canvas.updateDragCanvas()
  if (!showMessages) return
  if (viewData.width > asked.width || viewData.height > asked.height) {
    toast.info(t('画布内容太多，无法设置目标大小，已使用最优大小!'))
  } else {
    toast.success(t('画布大小更新成功!'))
  }
}

/** Notes whether the surface is larger than its view, so that dragging it scrolls. */
export function updateDragCanvas(canvas: DrawCanvas): void {
  // A moment later: measuring a page that is being changed has it laid out twice.
  canvas.later(() => {
    const { viewData } = canvas
    const { width, height, scale } = viewData
    viewData.editMode.dragCanvas = width * scale > canvas.viewWidth() || height * scale > canvas.viewHeight()
  }, 50)
}

/** Grows or shrinks the canvas by a factor. */
export function resizeCanvas(canvas: DrawCanvas, change: CanvasSizeChange, factor = 1.2): void {
  if (!canvas.data || !canvas.lineLineInstance) return
  const { width, height } = canvas.viewData
  const { minWidth, minHeight } = EditorSettings.defaultSettings
  if (change === CanvasSizeChange.increase) canvas.setSize(width * factor, height * factor, true)
  else if (width > minWidth && height > minHeight) canvas.setSize(width / factor, height / factor, true)
  else toast.info(t('画布已经最小，无法继续裁剪!'))
  canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
}

/** Moves the content to the margin and trims the canvas to it. */
export function removeBlankArea(canvas: DrawCanvas): void {
  if (!canvas.data) return
  const { minWidth, minHeight, spaceDistance } = EditorSettings.defaultSettings
  if (!canvas.data.nodes.length && !canvas.data.connectors.length) {
    canvas.setSize(minWidth, minHeight, true)
    return
  }
  const { width, height } = canvas.viewData
  if (minWidth + 2 * spaceDistance > width && minHeight + 2 * spaceDistance > height) {
    toast.info(t('已经小于画布默认尺寸，不能更小了哦!'))
    return
  }
  const { minX, minY, maxX, maxY } = canvas.computeCanvasSize()
  const offsetX = spaceDistance - minX
  const offsetY = spaceDistance - minY
  shiftContent(canvas, offsetX, offsetY)
  canvas.setSize(maxX + offsetX + spaceDistance, maxY + offsetY + spaceDistance)
  canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
}

/** Grows the canvas so that everything fits, on the left and at the top, too. */
export function autoResizeByNode(canvas: DrawCanvas, emit = true): void {
  if (!canvas.data) return
  const { spaceDistance, maxWidth, maxHeight } = EditorSettings.defaultSettings
  const { minX, minY, maxX, maxY } = canvas.computeCanvasSize()
  let { width, height } = canvas.viewData
  if (width >= Math.trunc(maxX) && height >= Math.trunc(maxY) && minX >= 0 && minY >= 0) return
  const offsetX = minX < 0 ? spaceDistance - minX : 0
  const offsetY = minY < 0 ? spaceDistance - minY : 0
  width = (width < maxX ? maxX + spaceDistance : width) + offsetX
  height = (height < maxY ? maxY + spaceDistance : height) + offsetY
  shiftContent(canvas, offsetX, offsetY)
  canvas.setSize(Math.min(width, maxWidth), Math.min(height, maxHeight))
  // What the user looks at stays where it is.
  const { scale } = canvas.viewData
  if (offsetX || offsetY) void nextTick(() => canvas.scrollViewBy(offsetX * scale, offsetY * scale))
  // One undo takes back the change and the growth that it caused.
  if (emit) canvas.emit(NodeEvent.PROCESS_DATA_UPDATE, { amend: true })
}

function shiftContent(canvas: DrawCanvas, offsetX: number, offsetY: number) {
  if (!offsetX && !offsetY) return
  for (const node of getMoveAbleNodes(canvas)) node.move({ offsetX, offsetY }, false, false, false, false)
  canvas.lineLineInstance?.moveLines({ offsetX, offsetY })
}

// --- zoom and scrolling

export function scaleCanvas(canvas: DrawCanvas, direction: ZoomDirection, step = 0.1): void {
  if (!canvas.data || !canvas.lineLineInstance) return
  const { scale } = canvas.viewData
  const next = Math.round((direction === ZoomDirection.enlarge ? scale + step : scale - step) * 100) / 100
  if (next > LARGEST_ZOOM) toast.warning(t('已达到放大极限值，无需再放大!'))
  else if (next < SMALLEST_ZOOM) toast.warning(t('再缩小就看不见了哦!'))
  else canvas.setZoom(next)
}

export function setZoom(canvas: DrawCanvas, scale: number): void {
  canvas.viewData.scale = scale
  canvas.lineLineInstance?.setZoom(scale)
  canvas.updateDragCanvas()
}

const within = (value: number, max: number) => Math.max(0, Math.min(value, max))

/** Scrolls the view by a distance on the screen, as far as it goes. */
export function scrollViewBy(canvas: DrawCanvas, x: number, y: number): void {
  const view = canvas.canvasElement()?.parentElement
  if (!view) return
  view.scrollLeft += x
  view.scrollTop += y
  canvas.viewExtData.scrollPos = { left: view.scrollLeft, top: view.scrollTop }
  canvas.updateViewArea()
}

/** Scrolls sideways. */
export function moveViewOnMouseWheel(canvas: DrawCanvas, delta: number): void {
  canvas.scrollViewBy(-delta, 0)
}

/** The page rectangle of the scrolling view. */
export function getPageOffsetArea(canvas: DrawCanvas): DOMRect | undefined {
  return canvas.canvasElement()?.parentElement?.getBoundingClientRect()
}

/** Space between what is inserted and the edge of the view. */
const EDGE = 30

/** On its way to the menu the pointer leaves the view, but what is inserted at it is to be seen whole. */
export function keepInView(canvas: DrawCanvas, box: BoxArea) {
  const view = canvas.getPageOffsetArea()
  if (!view) return
  const start = canvas.canvasPoint({ clientX: view.left, clientY: view.top })
  const end = canvas.canvasPoint({ clientX: view.right, clientY: view.bottom })
  box.x = Math.max(EDGE, start.x + EDGE, Math.min(box.x, end.x - EDGE - box.width))
  box.y = Math.max(EDGE, start.y + EDGE, Math.min(box.y, end.y - EDGE - box.height))
}

// --- minimap

/** Draws the minimap anew, soon. */
export function updatePreviewImg(canvas: DrawCanvas): void {
  if (canvas.viewData.showPreview) canvas.limitUpdatePreviewImg()
}

export function updatePreviewImgNow(canvas: DrawCanvas): void {
  if (!canvas.viewData.showPreview || canvas.closed || canvas.importing) return
  const host = canvas
    .canvasElement()
    ?.closest('.flow-canvas-wrap')
    ?.querySelector<HTMLElement>('.process-img-preview-wrapper .preview-img-wrapper .flow-canvas')
  if (!host) return
  const image = new Image()
  image.src = drawPicture(canvas, MINIMAP_WIDTH)
  host.style.width = `${MINIMAP_WIDTH}px`
  host.style.height = `${(canvas.viewData.height / canvas.viewData.width) * MINIMAP_WIDTH}px`
  host.replaceChildren(image)
  canvas.updateViewArea()
}

/** Places the view rectangle on the minimap: the part of the surface that is in view. */
export function updateViewArea(canvas: DrawCanvas): void {
  const surface = canvas.canvasElement()
  const view = surface?.parentElement
  if (!surface || !view) return
  const paper = surface.getBoundingClientRect()
  const { left, top } = view.getBoundingClientRect()
  if (!paper.width) return
  const factor = MINIMAP_WIDTH / paper.width
  const [x, right] = [left, left + view.clientWidth].map(
    (at) => within(at - paper.left, paper.width) * factor,
  )
  const [y, bottom] = [top, top + view.clientHeight].map(
    (at) => within(at - paper.top, paper.height) * factor,
  )
  canvas.viewData.previewViewArea = { x, y, width: right - x, height: bottom - y }
}

/** Scrolls the canvas as the view rectangle is moved: to a point or by a distance on the minimap. */
export function moveViewArea(canvas: DrawCanvas, { x, y }: Point, absolute = false): void {
  const { previewViewArea: area, width, scale } = canvas.viewData
  const factor = MINIMAP_WIDTH / (width * scale)
  const [dx, dy] = absolute ? [x - area.x, y - area.y] : [x, y]
  canvas.scrollViewBy(dx / factor, dy / factor)
}

// --- pictures and full screen

/** The thumbnail shows what is drawn, in the shape of the lists' covers, and not the empty paper around it. */
export function thumbnailOf(canvas: DrawCanvas, quality = 0.3): string {
  const { minX, minY, width, height } = canvas.computeCanvasSize()
  const shown = Math.max(width + 2 * THUMBNAIL_EDGE, (height + 2 * THUMBNAIL_EDGE) * COVER_SHAPE, 400)
  const area = {
    x: minX + (width - shown) / 2,
    y: minY + (height - shown / COVER_SHAPE) / 2,
    width: shown,
    height: shown / COVER_SHAPE,
  }
  return drawPicture(canvas, THUMBNAIL_WIDTH, quality, area)
}

/** Makes the thumbnail that is stored with the drawing. The callback runs in every outcome. */
export function updateSmallPreviewImg(
  canvas: DrawCanvas,
  callback?: (picture?: string) => void,
  quality = 0.3,
): void {
  canvas.later(() => {
    try {
      canvas.smallPreviewImgUrl = thumbnailOf(canvas, quality)
    } catch (error) {
      console.warn(error)
    }
    callback?.(canvas.smallPreviewImgUrl)
  })
}

/** Shows the drawing as a picture in full screen. */
export function showFullPreviewImg(canvas: DrawCanvas): void {
  const { viewData } = canvas
  if (viewData.showFullPreview) canvas.hideFullPreviewImg()
  viewData.busy = true
  viewData.showFullPreview = true
  canvas.unselectAll()
  void canvas.updateFullPreviewImg()
  const ended = () => {
    viewData.showFullPreview = false
    viewData.busy = false
  }
  FullScreenUtil.showFullScreen(
    document.getElementById(`fullPreviewWrap${canvas.id}`),
    (isFull) => isFull || ended(),
    () => {
      ended()
      toast.warning(t('全屏演示操作失败，请重试!'))
    },
  )
}

/** Renders the picture of the full-screen presentation. */
export async function updateFullPreviewImg(canvas: DrawCanvas): Promise<void> {
  const { width, height } = canvas.viewData
  try {
    const raster = await rasterOf(canvas, { x: 0, y: 0, width, height }, { backgroundColor: 'white' })
    canvas.fullPreviewImgUrl.value = raster.toDataURL('image/jpeg', 1)
  } catch (error) {
    console.warn(error)
    toast.warning(t('全屏演示操作失败，请重试!'))
  } finally {
    canvas.viewData.busy = false
  }
}

export function hideFullPreviewImg(canvas: DrawCanvas): void {
  canvas.viewData.showFullPreview = false
  canvas.viewData.busy = false
  FullScreenUtil.exitFullScreen()
}

/** Puts the whole page into full screen. */
export function showFullScreen(canvas: DrawCanvas): void {
  const { viewData } = canvas
  viewData.fullScreen = true
  FullScreenUtil.showFullScreen(
    undefined,
    (isFull) => (viewData.fullScreen = isFull),
    () => {
      toast.warning(t('切换全屏操作失败，请重试!'))
      viewData.fullScreen = false
    },
  )
}

export function exitFullScreen(canvas: DrawCanvas): void {
  FullScreenUtil.exitFullScreen()
  canvas.viewData.fullScreen = false
}
