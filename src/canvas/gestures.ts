import { CanvasMode, NodeEvent } from '@/model'
import type { FlowNode } from '@/nodes'
import { followPointer, type PressEvent } from '@/base/pointer'
import { RotationMath } from '@/base/rotation'
import type { DrawCanvas } from './DrawCanvas'
import { findNodesInArea } from './lookup'
import type { Point } from './viewData'

/** How near a corner of the selected node the pointer turns it. */
const ROTATE_DISTANCE = 12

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
  return canvas.canvasElement() ? canvas.canvasPoint(event) : { x: 50, y: 50 }
}

const isSurface = (target: EventTarget | null) =>
  !!(target as Element | null)?.classList?.contains('flow-container')

// --- rubber band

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

  const start = canvas.canvasPoint(event)
  const scale = viewData.scale || 1
  let width = 0
  let height = 0
  let band: HTMLElement | undefined
  viewData.reactSelect = false
  followPointer(event, {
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
    end() {
      if (!band) return
      band.remove()
      // The node dropped last is still selected: with it, a band around it would let it go.
      if (!event.ctrlKey && !event.metaKey && !event.shiftKey) canvas.unselectAll()
      const left = start.x + Math.min(0, width)
      const top = start.y + Math.min(0, height)
      canvas.tagInAreaSelectedNode(left, top, left + Math.abs(width), top + Math.abs(height))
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
  canvas.unSelectNodes(leaving)
  canvas.selectNodes(joining)
  for (const line of canvas.lineLineInstance?.getLinesInReactArea(left, top, right, bottom) ?? []) {
    if (line.visible) canvas.toggleSelectByLineId(line.id, true)
  }
}

// --- dragging the surface

/** Scrolls the view by dragging the surface, when it is larger than the view. */
export function onCanvasDrag(canvas: DrawCanvas, event: PressEvent): void {
  const { mode, editMode } = canvas.viewData
  if (mode !== CanvasMode.DRAG_CANVAS || !editMode.dragCanvas || !isSurface(event.target)) return
  event.preventDefault()
  followPointer(event, { move: (dx, dy) => canvas.scrollViewBy(-dx, -dy), end() {} })
  canvas.unSelectedAllNodes()
}

// --- rotation

interface Rotation {
  /** What the rotation mode replaced. */
  before: Pick<DrawCanvas, 'once' | 'lastMode'> & { mode: CanvasMode }
  near: FlowNode
  /** The same node, once it turns. */
  node?: FlowNode
  from: Point
}

const rotations = new WeakMap<DrawCanvas, Rotation>()

/**
 * Follows the pointer over the canvas. Near a corner of the selected node the canvas turns to the rotation mode; from
 * there a drag turns the node.
 */
export function onMouseHover(canvas: DrawCanvas, event: MouseEvent): void {
  const { lineLineInstance: layer, viewData, viewExtData } = canvas
  if (!layer || viewData.mode === CanvasMode.PREVIEW) return
  const point = canvas.canvasPoint(event)
  viewExtData.cursorPos = point
  if (layer.onDrawingLine || layer.onMovingLine || layer.busy || canvas.factory.multiSelected.value) return
  if (!viewData.enableNodeRotate) {
    canvas.clearCrossLines()
    return
  }
  const rotation = rotations.get(canvas)
  const pressed = event.buttons === 1
  if (rotation?.node) {
    if (pressed) turn(canvas, rotation, rotation.node, point)
    else endRotation(canvas, rotation)
    return
  }
  if (rotation && pressed) {
    const node = (rotation.node = rotation.near)
    rotation.from = point
    drawCrossLine(canvas, node.centerPos())
    viewExtData.rotate.showRotate = true
    showAngle(canvas, node)
    // No move may follow the release. Its click comes first: in this mode it leaves the selection.
    const release = (event: MouseEvent) => canvas.later(() => canvas.onMouseHover(event))
    addEventListener('mouseup', release, { once: true })
    return
  }
  const near = canvas.findRelationSelectedNode(ROTATE_DISTANCE, point) ?? nodeOfFlag(canvas, point)
  if (!near || near.data.isComposite || near.data.isCompositeItem) {
    if (rotation) endRotation(canvas, rotation)
  } else if (!rotation) {
    const { once, lastMode } = canvas
    rotations.set(canvas, { before: { once, lastMode, mode: viewData.mode }, near, from: point })
    canvas.updateMode(CanvasMode.ROTATE_NODE)
  } else rotation.near = near
}

/** The node whose rotation handle is at a point. */
function nodeOfFlag({ viewExtData }: DrawCanvas, { x, y }: Point): FlowNode | undefined {
  const { pos, rotateSelectedNode: node } = viewExtData.rotate
  const middle = { x: pos.x + 7, y: pos.y + 7 }
  return node?.data?.selected && Math.hypot(x - middle.x, y - middle.y) < ROTATE_DISTANCE ? node : undefined
}

/** The angle is measured around the node's bottom left corner. */
function turn(canvas: DrawCanvas, rotation: Rotation, node: FlowNode, point: Point) {
  const { x, y, height } = node.data.style
  node.rotate(RotationMath.xPosPosOffsetAngle({ x, y: y + height }, point, rotation.from), false)
  rotation.from = point
  showAngle(canvas, node)
  canvas.repaint(node.id)
}

function showAngle({ viewExtData }: DrawCanvas, node: FlowNode) {
  viewExtData.rotate.rotateAngle = Math.round((node.data.style.transform?.rotate ?? 0) * 10) / 10
}

function endRotation(canvas: DrawCanvas, { before, node }: Rotation) {
  rotations.delete(canvas)
  canvas.updateMode(before.mode)
  canvas.once = before.once
  canvas.lastMode = before.lastMode
  canvas.viewExtData.rotate.showRotate = false
  canvas.updateRotateFlagPos()
  canvas.clearCrossLines()
  if (node) canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
}

/** A cross through the centre of the node that is being turned. */
function drawCrossLine(canvas: DrawCanvas, { x, y }: Point) {
  for (const place of [
    `left: 0; right: 0; top: ${y}px; border-top`,
    `top: 0; bottom: 0; left: ${x}px; border-left`,
  ]) {
    const line = document.createElement('div')
    line.className = 'relative-line'
    line.style.cssText = `position: absolute; pointer-events: none; z-index: 9999; ${place}: 1px dashed deepskyblue`
    canvas.canvasElement()?.append(line)
  }
}

/** Places the rotation handle at the upper right corner of a node, of the one it belongs to when none is given. */
export function updateRotateFlagPos(canvas: DrawCanvas, node?: FlowNode): void {
  const { rotate } = canvas.viewExtData
  if (node?.data.isComposite || node?.data.isCompositeItem) {
    rotate.rotateSelectedNode = undefined
    rotate.showRotate = false
    return
  }
  const shown = node ?? rotate.rotateSelectedNode
  if (!shown?.data) return
  const centre = shown.centerPos()
  const corners = [shown.leftTop(), shown.rightTop(), shown.rightBottom(), shown.leftBottom()]
  const corner = corners.find(({ x, y }) => x >= centre.x && y <= centre.y) ?? corners[1]
  rotate.pos = { x: corner.x + 10, y: corner.y - 20 }
}

/** The node selected last, when a corner of it is within the distance of a point. */
export function findRelationSelectedNode(
  canvas: DrawCanvas,
  distance: number,
  point: Point,
): FlowNode | null {
  const node = canvas.data?.selectNodes.at(-1)
  return node?.isNearbyNodeApexPos(distance, point) ? node : null
}
