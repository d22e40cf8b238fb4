import type { DrawCanvas } from '@/canvas'
import { DiagramType, type NodeData, type NodeType } from '@/model'
import { placeBeside } from './placeBeside'

interface Point {
  x: number
  y: number
}

/** Adds a node of a type at a point; where a line waits for its end node, beside the node that it comes from. */
export function addNodeType(canvas: DrawCanvas, type: NodeType, at: Point, centred: boolean) {
  const node = canvas.factory.createCommonFlowNode(canvas, type)
  if (!canvas.data || !node.data) return
  const { style } = node.data
  const from = canvas.autoConnectEndNode && lineStart(canvas)
  const place = from
    ? placeBeside(at, style, {
        box: from.data.style,
        leftTop: from.leftTop(),
        leftBottom: from.leftBottom(),
        rightTop: from.rightTop(),
      })
    : { x: at.x - style.width / 2, y: centred ? at.y - style.height / 2 : at.y }
  style.x = place.x < 0 ? 50 : place.x
  style.y = place.y < 0 ? 50 : place.y
  canvas.addNode(node)
  canvas.selectNewNode(node)
}

function lineStart(canvas: DrawCanvas) {
  if (canvas.viewData.diagramType === DiagramType.SEQUENCE_DIAGRAM) return null
  return canvas.findNodeById(canvas.lastLine?.data.preNodeId ?? '')
}

/** Adds a copy of a record where the pointer was last over the drawing. */
export function addNodeRecord(canvas: DrawCanvas, record: NodeData) {
  canvas.viewData.selectNodeShow = false
  if (!canvas.data) return
  const node = canvas.factory.createCommonFlowNodeWidthData(canvas, record)
  const { x, y } = canvas.viewExtData.cursorPos
  Object.assign(node.data.style, { x, y })
  canvas.addNode(node)
  canvas.selectNewNode(node)
}
