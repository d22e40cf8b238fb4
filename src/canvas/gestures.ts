import { CanvasMode } from '@/model'
import type { FlowNode } from '@/nodes'
import { addsToSelection, followPointer, type PressEvent } from '@/base/pointer'
import type { DrawCanvas } from './DrawCanvas'
import { findNodesInArea } from './lookup'
import {
  selectNodes,
  toggleSelectByLineId,
  unselectAll,
  unSelectedAllNodes,
  unSelectNodes,
} from './selection'
import { canvasPoint, scrollViewBy } from './viewport'

const isSurface = (target: EventTarget | null) =>
  !!(target as Element | null)?.classList?.contains('flow-container')

// --- rubber band

/** By so much, in page pixels, the band may miss the edge of what it means. */
const SLIP = 5

/** Starts a selection rectangle at a press on the surface, or in a container; false when there is none to start. */
export function onCanvasMultiSelect(
  canvas: DrawCanvas,
  event: MouseEvent,
  requireCanvasTarget = true,
): boolean {
  const { viewData } = canvas
  if (viewData.mode !== CanvasMode.SELECT && viewData.mode !== CanvasMode.SMART) return false
  if (!event.target || (requireCanvasTarget && !isSurface(event.target)) || !canvas.lineLineInstance)
    return false

  const start = canvasPoint(canvas, event)
  canvas.pressed = start
  const scale = viewData.scale || 1
  let width = 0
  let height = 0
  let band: HTMLElement | undefined
  viewData.reactSelect = false
  followPointer(event, {
    scrolls: true,
    move(dx, dy) {
      width += dx / scale
      height += dy / scale
      if (!band && width && height) {
        band = createBand()
        canvas.canvasElement()?.append(band)
        // Also keeps the click that ends the band from clearing the selection.
        viewData.reactSelect = true
      }
      if (!band) return
      band.style.left = `${start.x + Math.min(0, width)}px`
      band.style.top = `${start.y + Math.min(0, height)}px`
      band.style.width = `${Math.abs(width)}px`
      band.style.height = `${Math.abs(height)}px`
    },
    end(released) {
      band?.remove()
      if (!band || !released) return
      // The node dropped last is still selected: with it, a band around it would let it go.
      if (!addsToSelection(event)) unselectAll(canvas)
      const slip = SLIP / scale
      const left = start.x + Math.min(0, width) - slip
      const top = start.y + Math.min(0, height) - slip
      const [right, bottom] = [left + Math.abs(width) + 2 * slip, top + Math.abs(height) + 2 * slip]
      tagInAreaSelectedNode(canvas, left, top, right, bottom)
    },
  })
  return true
}

function createBand() {
  const band = document.createElement('div')
  band.className = 'zorva-rect-selector'
  band.style.cssText =
    'position: absolute; box-sizing: border-box; border: 1px solid black; background: deepskyblue; opacity: 0.3; z-index: 9999'
  return band
}

/** Selects what lies in a rectangle and lets go what was selected there. Groups stay selected. */
export function tagInAreaSelectedNode(
  canvas: DrawCanvas,
  left: number,
  top: number,
  right: number,
  bottom: number,
): void {
  const nodes = findNodesInArea(canvas, left, top, right, bottom).filter(({ data }) => !data.hide)
  const isLeaving = (node: FlowNode) => !!node.data.selected && !node.inGroup
  const leaving = nodes.filter(isLeaving)
  const joining = nodes.filter((node) => !isLeaving(node))
  unSelectNodes(canvas, leaving)
  selectNodes(canvas, joining)
  for (const line of canvas.lineLineInstance?.getLinesInReactArea(left, top, right, bottom) ?? []) {
    if (line.visible) toggleSelectByLineId(canvas, line.id, true)
  }
}

// --- dragging the surface

/** Scrolls the view by dragging the surface, when it is larger than the view. */
export function onCanvasDrag(canvas: DrawCanvas, event: PressEvent): void {
  const { mode, editMode } = canvas.viewData
  if (mode !== CanvasMode.DRAG_CANVAS || !editMode.dragCanvas || !isSurface(event.target)) return
  event.preventDefault()
  followPointer(event, { move: (dx, dy) => scrollViewBy(canvas, -dx, -dy), end() {} })
  unSelectedAllNodes(canvas)
}
