import { nextTick } from 'vue'
import type { Area, Point } from '@/geometry'
import { ZoomDirection } from '@/model'
import type { BoxArea, FlowNode } from '@/nodes'
import { t } from '@/plugins/locales'
import type { ClientPoint } from '@/base/pointer'
import { toast } from '@/base/toast'
import type { DrawCanvas } from './DrawCanvas'
import { boxOf } from './selection'
import { LARGEST_ZOOM, MINIMAP_WIDTH, SMALLEST_ZOOM } from './viewData'

/** Notes whether the surface is larger than its view, so that dragging it scrolls. */
export function updateDragCanvas(canvas: DrawCanvas): void {
  // A moment later: measuring a page that is being changed has it laid out twice.
  canvas.later(() => {
    const { viewData } = canvas
    const { width, height, scale } = viewData
    viewData.editMode.dragCanvas = width * scale > canvas.viewWidth() || height * scale > canvas.viewHeight()
  }, 50)
}

export function scaleCanvas(canvas: DrawCanvas, direction: ZoomDirection, step = 0.1): void {
  if (!canvas.data || !canvas.lineLineInstance) return
  const { scale } = canvas.viewData
  const next = Math.round((direction === ZoomDirection.enlarge ? scale + step : scale - step) * 100) / 100
  if (next > LARGEST_ZOOM) toast.warning(t('已达到放大极限值，无需再放大!'))
  else if (next < SMALLEST_ZOOM) toast.warning(t('再缩小就看不见了哦!'))
  else setZoom(canvas, next)
}

export function setZoom(canvas: DrawCanvas, scale: number): void {
  canvas.viewData.scale = scale
  canvas.viewData.drift = { x: 0, y: 0 }
  canvas.lineLineInstance?.setZoom(scale)
  for (const group of canvas.data?.selectedGroups ?? []) group.updateStatus()
  updateDragCanvas(canvas)
}

const within = (value: number, max: number) => Math.max(0, Math.min(value, max))

/** Scrolls the view by a distance on the screen, as far as it goes. */
export function scrollViewBy(canvas: DrawCanvas, x: number, y: number): void {
  const view = canvas.canvasElement()?.parentElement
  if (!view) return
  view.scrollLeft += x
  view.scrollTop += y
  canvas.viewExtData.scrollPos = { left: view.scrollLeft, top: view.scrollTop }
  updateViewArea(canvas)
}

/** Scrolls sideways. */
export function moveViewOnMouseWheel(canvas: DrawCanvas, delta: number): void {
  scrollViewBy(canvas, -delta, 0)
}

/** The page rectangle of the scrolling view. */
export function getPageOffsetArea(canvas: DrawCanvas): DOMRect | undefined {
  return canvas.canvasElement()?.parentElement?.getBoundingClientRect()
}

/** Space between what is inserted and the edge of the view. */
const EDGE = 30

/** The corners of the scrolling view, in canvas units. */
function viewCorners(canvas: DrawCanvas): { start: Point; end: Point } | undefined {
  const view = getPageOffsetArea(canvas)
  if (!view) return undefined
  return {
    start: canvasPoint(canvas, { clientX: view.left, clientY: view.top }),
    end: canvasPoint(canvas, { clientX: view.right, clientY: view.bottom }),
  }
}

/** The part of the paper that is in view beside the minimap, less its edge. */
export function areaInView(canvas: DrawCanvas) {
  const { width, height, scale, showPreview } = canvas.viewData
  const { start, end } = viewCorners(canvas) ?? { start: { x: 0, y: 0 }, end: { x: width, y: height } }
  return {
    left: Math.max(0, start.x) + EDGE,
    top: Math.max(0, start.y) + EDGE,
    right: Math.min(end.x - (showPreview ? MINIMAP_WIDTH / scale : 0), width) - EDGE,
    bottom: Math.min(end.y, height) - EDGE,
  }
}

/** On its way to a menu the pointer leaves the view, but what is inserted at it is to be seen whole. */
export function keepInView(canvas: DrawCanvas, box: BoxArea) {
  if (!getPageOffsetArea(canvas)) return
  const { left, top, right, bottom } = areaInView(canvas)
  box.x = Math.max(left, Math.min(box.x, right - box.width))
  box.y = Math.max(top, Math.min(box.y, bottom - box.height))
}

/** The step that brings nodes into view that were let go outside of it. */
export function stepIntoView(
  canvas: DrawCanvas,
  { clientX, clientY }: ClientPoint,
  nodes: readonly FlowNode[],
) {
  const view = getPageOffsetArea(canvas)
  if (!view) return undefined
  const { left, right, top, bottom } = view
  if (clientX >= left && clientX <= right && clientY >= top && clientY <= bottom) return undefined
  const box = boxOf(nodes)
  const seen = { ...box }
  keepInView(canvas, seen)
  return { offsetX: Math.round(seen.x - box.x), offsetY: Math.round(seen.y - box.y) }
}

/**
 * Changes the paper, on which the content moves by an offset: what the user looks at stays in its place on the screen.
 */
export function holdView(canvas: DrawCanvas, { x, y }: Point, change: () => void): void {
  const before = canvas.canvasElement()?.getBoundingClientRect()
  change()
  if (!before) return
  const { viewData } = canvas
  /** Scrolls back what has moved, and answers what is left of it at the end of the view. */
  const scrollBack = () => {
    const moved = () => {
      const { left, top } = canvas.canvasElement()?.getBoundingClientRect() ?? before
      return { x: left - before.left + x * viewData.scale, y: top - before.top + y * viewData.scale }
    }
    const way = moved()
    scrollViewBy(canvas, way.x, way.y)
    return moved()
  }
  void nextTick(async () => {
    const rest = scrollBack()
    if (Math.hypot(rest.x, rest.y) < 1) return
    viewData.drift = { x: viewData.drift.x - rest.x, y: viewData.drift.y - rest.y }
    await nextTick()
    scrollBack()
  })
}

/** Scrolls until a box is in view, if it isn't; of one larger than the view the upper left corner. */
export function scrollToBox(canvas: DrawCanvas, box: BoxArea): void {
  const corners = viewCorners(canvas)
  if (!corners) return
  const { start, end } = corners
  const step = (from: number, to: number, at: number, size: number) =>
    at >= from && at + size <= to ? 0 : Math.min(at - EDGE - from, Math.max(0, at + size + EDGE - to))
  const { scale } = canvas.viewData
  scrollViewBy(
    canvas,
    step(start.x, end.x, box.x, box.width) * scale,
    step(start.y, end.y, box.y, box.height) * scale,
  )
}

/** Scrolls to the nodes if nothing of them is in view. */
export function showSome(canvas: DrawCanvas, nodes: readonly FlowNode[]): void {
  const corners = viewCorners(canvas)
  if (!corners) return
  const { start, end } = corners
  const isSeen = ({ left, right, top, bottom }: Area) =>
    right > start.x && left < end.x && bottom > start.y && top < end.y
  if (!nodes.some((node) => isSeen(node.borderPos()))) scrollToBox(canvas, boxOf(nodes))
}

/** Notes a place of the drawing; the answer tells where it lies now, as the paper may have grown at its beginning. */
export function notePlace(canvas: DrawCanvas, { x, y }: Point): () => Point {
  const { origin } = canvas
  return () => ({ x: x + canvas.origin.x - origin.x, y: y + canvas.origin.y - origin.y })
}

/** The pointer is over the drawing: what is pasted or inserted next goes there. */
export function notePointer(canvas: DrawCanvas, { clientX, clientY }: ClientPoint): Point {
  canvas.pointer = { clientX, clientY }
  return updateCursorPos(canvas)
}

/** Notes the place of the drawing that is under the pointer, also when the drawing has moved. */
export function updateCursorPos(canvas: DrawCanvas): Point {
  if (canvas.pointer) canvas.viewExtData.cursorPos = canvasPoint(canvas, canvas.pointer)
  return canvas.viewExtData.cursorPos
}

/** Called when another part of the drawing is in view; shows it on the minimap. */
export function updateViewArea(canvas: DrawCanvas): void {
  updateCursorPos(canvas)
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

/** The place of a pointer event in canvas units: the one way from the page into the drawing. */
export function canvasPoint(canvas: DrawCanvas, event: { clientX: number; clientY: number }): Point {
  const surface = canvas.canvasElement()?.getBoundingClientRect()
  // As the surface stands on the screen, also while it glides to another zoom.
  const scale = (surface && surface.width / canvas.viewData.width) || canvas.viewData.scale || 1
  return {
    x: (event.clientX - (surface?.left ?? 0)) / scale,
    y: (event.clientY - (surface?.top ?? 0)) / scale,
  }
}

export function getMouseEventCurrentPos(canvas: DrawCanvas, event: MouseEvent): Point {
  return canvas.canvasElement() ? canvasPoint(canvas, event) : { x: 50, y: 50 }
}
