import type { DrawCanvas } from '@/canvas'
import type { Point } from '@/geometry'
import { DiagramType, type NodeData, type NodeType } from '@/model'
import { EditorSettings } from '@/base/settings'
import { seenBox } from '@/base/turnedBox'
import { placeBeside } from './placeBeside'

/**
 * Adds a node of a type at a point, which for the palette counts from the corner of what is in view. Where a line
 * waits for its end node, the node goes to the line's loose end, beside the node that the line comes from.
 */
export function addNodeType(canvas: DrawCanvas, type: NodeType, at: Point, fromPalette: boolean) {
  const node = canvas.factory.createCommonFlowNode(canvas, type)
  if (!canvas.data || !node.data) return
  const { style, enableTarget } = node.data
  const line = fromPalette && enableTarget && canvas.waitingLine()?.connectorLine
  if (line) {
    at = { x: line.xEnd, y: line.yEnd }
    fromPalette = false
  }
  const from = enableTarget && lineStart(canvas)
  const place = from
    ? placeBeside(at, style, seenBox(from.data.style), endsUpright(canvas))
    : { x: at.x - style.width / 2, y: fromPalette ? at.y - style.height / 2 : at.y }
  const corner = fromPalette ? cornerInView(canvas) : { x: 0, y: 0 }
  // At the end of a line it stays where that was led, and the paper grows.
  const grows = from && EditorSettings.defaultSettings.autoResize
  const onPaper = { x: place.x < (fromPalette ? 50 : 0) ? 50 : place.x, y: place.y < 0 ? 50 : place.y }
  const { x, y } = grows ? place : onPaper
  style.x = corner.x + x
  style.y = corner.y + y
  if (!fromPalette) canvas.addInPlace(node)
  else if (!canvas.addInLane(node)) canvas.addBeside(node)
}

/** The upper left corner of the part of the drawing that is in view, in tens: what is added in a row stands in line. */
function cornerInView(canvas: DrawCanvas): Point {
  const desk = canvas.canvasElement()?.parentElement?.getBoundingClientRect()
  const { x, y } = desk ? canvas.canvasPoint({ clientX: desk.left, clientY: desk.top }) : { x: 0, y: 0 }
  const tens = (place: number) => Math.max(0, Math.round(place / 10) * 10)
  return { x: tens(x), y: tens(y) }
}

function endsUpright(canvas: DrawCanvas): boolean {
  const last = canvas.waitingLine()?.connectorLine?.drawnSegments().at(-1)
  return !!last && Math.abs(last.yEnd - last.yStart) > Math.abs(last.xEnd - last.xStart)
}

function lineStart(canvas: DrawCanvas) {
  if (canvas.viewData.diagramType === DiagramType.SEQUENCE_DIAGRAM) return null
  return canvas.findNodeById(canvas.waitingLine()?.data.preNodeId ?? '')
}

/** Adds a copy of a record where the pointer was last over the drawing, and in view. */
export function addNodeRecord(canvas: DrawCanvas, record: NodeData) {
  canvas.viewData.selectNodeShow = false
  if (!canvas.data) return
  const node = canvas.factory.createCommonFlowNodeWidthData(canvas, record)
  const { style } = node.data
  const { x, y } = canvas.viewExtData.cursorPos
  Object.assign(style, { x: x - style.width / 2, y: y - style.height / 2 })
  canvas.keepInView(style)
  canvas.addBeside(node)
}
