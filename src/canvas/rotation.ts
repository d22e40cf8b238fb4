import type { Point } from '@/geometry'
import { CanvasMode, NodeEvent } from '@/model'
import type { FlowNode } from '@/nodes'
import { RotationMath } from '@/base/rotation'
import type { DrawCanvas } from './DrawCanvas'
import { clearCrossLines } from './guides'
import { repaint } from './nodeLines'
import { updateRotateFlagPos } from './rotateFlag'
import { updateCursorPos } from './viewport'

/** How near a corner of the selected node the pointer turns it. */
const ROTATE_DISTANCE = 12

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
  canvas.pointer = { clientX: event.clientX, clientY: event.clientY }
  const point = updateCursorPos(canvas)
  if (layer.onDrawingLine || layer.onMovingLine || layer.busy || canvas.factory.multiSelected.value) return
  if (!viewData.enableNodeRotate) {
    clearCrossLines(canvas)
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
    const release = (event: MouseEvent) => canvas.later(() => onMouseHover(canvas, event))
    addEventListener('mouseup', release, { once: true })
    return
  }
  // At the corners of a group stand the handles that resize all of it.
  const corner = findRelationSelectedNode(canvas, ROTATE_DISTANCE, point)
  const near = (corner?.inGroup ? undefined : corner) ?? nodeOfFlag(canvas, point)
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
  repaint(canvas, node.id)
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
  updateRotateFlagPos(canvas)
  clearCrossLines(canvas)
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

/** The node selected last, when a corner of it is within the distance of a point. */
export function findRelationSelectedNode(
  canvas: DrawCanvas,
  distance: number,
  point: Point,
): FlowNode | null {
  const node = canvas.data?.selectNodes.at(-1)
  return node?.isNearbyNodeApexPos(distance, point) ? node : null
}
