import type { Point } from '@/geometry'
import { CanvasMode, NodeEvent } from '@/model'
import { FlowContainerNode, type FlowNode, HANDLE_REACH, holdsPoint, kindOf, wholeOf } from '@/nodes'
import { followPointer } from '@/base/pointer'
import { RotationMath } from '@/base/rotation'
import { unturned, whole } from '@/base/turnedBox'
import type { DrawCanvas } from './DrawCanvas'
import { clearCrossLines } from './guides'
import { findNodeById } from './lookup'
import { repaint } from './nodeLines'
import { updateRotateFlagPos } from './rotateFlag'
import { canvasPoint, notePointer } from './viewport'

/** How near a corner of the selected node the pointer turns it. */
const ROTATE_DISTANCE = 12

interface Rotation {
  /** What the rotation mode replaced. */
  before: Pick<DrawCanvas, 'once' | 'lastMode'> & { mode: CanvasMode }
  /** The node that a press would turn. */
  node: FlowNode
}

const rotations = new WeakMap<DrawCanvas, Rotation>()

/**
 * Follows the pointer over the canvas. Near a corner of the selected node the canvas turns to the rotation mode; from
 * there a drag turns the node.
 */
export function onMouseHover(canvas: DrawCanvas, event: MouseEvent): void {
  if (!canvas.lineLineInstance || canvas.viewData.mode === CanvasMode.PREVIEW) return
  const point = notePointer(canvas, event)
  leaveNode(canvas, event)
  if (!canvas.atRest) return
  const rotation = rotations.get(canvas)
  if (event.buttons) {
    // A drag that only comes past a corner has begun elsewhere and means something else.
    if (rotation && event.buttons === 1) turnWith(canvas, rotation, event)
    return
  }
  const node = canvas.factory.multiSelected.value ? undefined : nodeToTurn(canvas, point)
  if (!node) {
    if (rotation) leaveMode(canvas, rotation)
  } else if (!rotation) {
    const { once, lastMode } = canvas
    rotations.set(canvas, { before: { once, lastMode, mode: canvas.viewData.mode }, node })
    canvas.updateMode(CanvasMode.ROTATE_NODE)
  } else rotation.node = node
}

/** Safari tells a node nothing of it when the pointer was on a dot of the node that went away. */
function leaveNode(canvas: DrawCanvas, { target }: MouseEvent) {
  const { hovered, lineLineInstance: layer } = canvas
  if (!hovered || layer?.page.nodeElement(hovered.id)?.contains(target as Node)) return
  canvas.hovered = undefined
  hovered.unHover()
}

function nodeToTurn(canvas: DrawCanvas, point: Point): FlowNode | undefined {
  // Right at a corner stands the handle that resizes the node.
  const handle = findRelationSelectedNode(canvas, HANDLE_REACH / canvas.viewData.scale, point)
  if (handle?.data.enableResize) return undefined
  // At the corners of a group stand the handles that resize all of it; from a new node's border lines start; while a
  // text is written, a drag that begins there marks its first words; within the node a hand takes the node.
  const near = canvas.writing.value ? null : findRelationSelectedNode(canvas, ROTATE_DISTANCE, point)
  const corner = near && isWithin(near, point) ? undefined : near
  const node = (corner?.inGroup || corner?.data.isNew ? undefined : corner) ?? nodeOfFlag(canvas, point)
  return node?.data.isComposite || node?.data.isCompositeItem ? undefined : node
}

function isWithin(node: FlowNode, point: Point): boolean {
  const { x, y } = unturned(node.data.style, point)
  return holdsPoint(node.area().pos, x, y)
}

/** Turns a node with what it holds, or the group that it belongs to around its middle. */
export function rotateNode(canvas: DrawCanvas, nodeId: string, degrees: number): void {
  const node = findNodeById(canvas, nodeId)
  if (!node) return
  const nodes = node.inGroup ? wholeOf(node) : [node]
  turner(nodes)(degrees)
  endTurn(nodes)
  canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
}

/** Turns a node back to where it is upright. */
export function cancelRotation(canvas: DrawCanvas, nodeId: string): void {
  const node = findNodeById(canvas, nodeId)
  if (!node) return
  turner([node])(-(node.data.style.transform?.rotate ?? 0))
  endTurn([node])
  node.cancelRotate()
}

/** Turned, nodes may reach through the walls of what holds them, and lie over others. */
function endTurn(nodes: readonly FlowNode[]) {
  for (const node of nodes) node.adjustParentContainerNodeSize()
  for (const node of nodes) node.emit(NodeEvent.ROTATE_END)
}

/** Answers what turns nodes, with what they hold, around their middle by an angle from where they are now. */
function turner(nodes: readonly FlowNode[]): (degrees: number) => void {
  const parts = nodes.flatMap(turningParts)
  const centres = parts.map((part) => part.centerPos())
  let turned = 0
  return (degrees) => {
    const steps = centres.map(({ x, y }) => turnStep(x - centres[0].x, y - centres[0].y, degrees))
    const own = steps.filter((_, index) => nodes.includes(parts[index]))
    const mean = (axis: 'x' | 'y') => whole(own.reduce((sum, step) => sum + step[axis], 0) / own.length)
    const drift = { x: mean('x'), y: mean('y') }
    parts.forEach((part, index) => {
      const { x, y } = part.centerPos()
      const offsetX = centres[index].x + steps[index].x - drift.x - x
      const offsetY = centres[index].y + steps[index].y - drift.y - y
      const options = { quiet: true, keepHolder: true, alone: turnsContent(part) }
      if (offsetX || offsetY) part.move({ offsetX, offsetY }, options)
      part.rotate(degrees - turned, false)
    })
    turned = degrees
  }
}

/** Composites are never turned, and only take along what they hold; so do trees and lifelines. */
const turnsContent = (node: FlowNode): node is FlowContainerNode =>
  node instanceof FlowContainerNode && !node.data.isComposite && !!kindOf(node.data.type).isGround

/** A node and what turns with it. */
const turningParts = (node: FlowNode): FlowNode[] => [
  node,
  ...(turnsContent(node) ? node.getNodes().flatMap(turningParts) : []),
]

/** Where a turn takes an offset, in whole pixels. It is made of three shears: turned back, all lies as it did before. */
function turnStep(fromX: number, fromY: number, degrees: number): Point {
  // The shears of a half turn would be endless.
  if (Math.abs(degrees) > 90) {
    const half = turnStep(fromX, fromY, degrees / 2)
    const rest = turnStep(fromX + half.x, fromY + half.y, degrees / 2)
    return { x: half.x + rest.x, y: half.y + rest.y }
  }
  const angle = (degrees * Math.PI) / 180
  const slant = Math.tan(angle / 2)
  let x = fromX - whole(slant * fromY)
  const y = fromY + whole(Math.sin(angle) * x)
  x -= whole(slant * y)
  return { x: x - fromX, y: y - fromY }
}

/** The node whose rotation handle is at a point. */
function nodeOfFlag({ viewExtData }: DrawCanvas, { x, y }: Point): FlowNode | undefined {
  const { pos, rotateSelectedNode: node } = viewExtData.rotate
  const middle = { x: pos.x + 7, y: pos.y + 7 }
  return node?.data?.selected && Math.hypot(x - middle.x, y - middle.y) < ROTATE_DISTANCE ? node : undefined
}

/** Turns the node while the pointer is held. The angle is measured around the node's bottom left corner. */
function turnWith(canvas: DrawCanvas, rotation: Rotation, press: MouseEvent) {
  const { node } = rotation
  const { rotate } = canvas.viewExtData
  let from = canvasPoint(canvas, press)
  const turn = turner([node])
  let angle = 0
  canvas.beginGesture()
  drawCrossLine(canvas, node.centerPos())
  rotate.showRotate = true
  showAngle(canvas, node)
  followPointer(press, {
    move(_dx, _dy, client) {
      const to = canvasPoint(canvas, client)
      const { x, y, height } = node.data.style
      angle += RotationMath.xPosPosOffsetAngle({ x, y: y + height }, to, from)
      turn(angle)
      from = to
      showAngle(canvas, node)
      repaint(canvas, node.id)
    },
    end(released) {
      // The click of the release comes first: in this mode it leaves the selection.
      canvas.later(() => {
        leaveMode(canvas, rotation)
        endTurn([node])
        canvas.endGesture(!!released)
      })
    },
  })
}

function showAngle({ viewExtData }: DrawCanvas, node: FlowNode) {
  viewExtData.rotate.rotateAngle = Math.round((node.data.style.transform?.rotate ?? 0) * 10) / 10
}

function leaveMode(canvas: DrawCanvas, { before }: Rotation) {
  rotations.delete(canvas)
  canvas.updateMode(before.mode)
  canvas.once = before.once
  canvas.lastMode = before.lastMode
  canvas.viewExtData.rotate.showRotate = false
  updateRotateFlagPos(canvas)
  clearCrossLines(canvas)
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
