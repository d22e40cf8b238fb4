// What is dropped onto a drawing becomes a node at the pointer.
import type { Point } from '@/geometry'
import { FunctionType, functionTypeOf, NodeEvent, NodeType, NodeTypeRegistry } from '@/model'
import type { FlowNode } from '@/nodes'
import type { DrawCanvas } from './DrawCanvas'
import { ExportUtil } from './ExportUtil'
import { fitPicture } from './fitPicture'
import { lineUpNew } from './guides'
import { takeIntoLane } from './lanes'
import { findNodeById } from './lookup'
import { addNode, showBeyond, takeLooseEnds } from './nodeCommands'
import { selectNewNode } from './selection'
import { canvasPoint } from './viewport'

/** Taller nodes hang from the pointer, others lie around it. */
const TALL = 200
/** The longer side of a picture that comes from a file is at most so long. */
const LARGEST_PICTURE = 400

/** Places a new node at a point, adds it and makes it the only selected one. */
function place(canvas: DrawCanvas, node: FlowNode, { x, y }: Point): FlowNode {
  const { style, type } = node.data
  const hangs = functionTypeOf(type) === FunctionType.SEQUENCE_LIFE_LINE || style.height > TALL
  style.x = x - style.width / 2
  style.y = hangs ? y : y - style.height / 2
  lineUpNew(canvas, style)
  // A line that waits for its end node waits for one picked from the grid.
  canvas.autoConnectEndNode = false
  addNode(canvas, node, false)
  takeIntoLane(canvas, node)
  takeLooseEnds(canvas, [node])
  canvas.lineLineInstance?.bendAround([node.id])
  // Elsewhere it is seen where the hand has put it.
  if (style.x < 0 || style.y < 0) showBeyond(canvas, node)
  canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
  selectNewNode(canvas, node)
  return node
}

/** Drops a node type, which the drag carries as "nodeType". */
export function onDragDrop(canvas: DrawCanvas, event: DragEvent): void {
  event.preventDefault()
  const type = Number(event.dataTransfer?.getData('nodeType') || NaN)
  if (!canvas.data || !canvas.lineLineInstance || !NodeTypeRegistry.has(type)) return
  place(canvas, canvas.factory.createCommonFlowNode(canvas, type), canvasPoint(canvas, event))
}

/** Drops a copy of one of the user's components. */
export function addNodeFromMyComponent(canvas: DrawCanvas, event: MouseEvent, id: string): FlowNode | null {
  const component = canvas.factory.userComponentManager.components.find((item) => item.id === id)
  if (!component || !canvas.data) return null
  const node = canvas.factory.createCommonFlowNodeWidthData(canvas, component.data)
  // Not the layer that it had where it was kept.
  delete node.data.style.zIndex
  return place(canvas, node, canvasPoint(canvas, event))
}

/** Drops a picture by its address. */
export async function addNodeFromImgUrl(
  canvas: DrawCanvas,
  event: MouseEvent,
  address: string,
): Promise<void> {
  const point = canvasPoint(canvas, event)
  const node = pictureNode(canvas, address)
  Object.assign(node.data.style, await fitPicture(address, node.data.style))
  if (!canvas.closed) place(canvas, node, point)
}

function pictureNode(canvas: DrawCanvas, address: string): FlowNode {
  const node = canvas.factory.createCommonFlowNode(canvas, NodeType.RECTANGLE_PICTURE)
  node.data.style.bgPicture = address
  return node
}

/** Drops a picture file; the node takes the picture's proportions. */
export function addNodeFromImageFile(canvas: DrawCanvas, event: MouseEvent, file: File): void {
  const point = canvasPoint(canvas, event)
  ExportUtil.readImageFile(file, (address, { naturalWidth: width, naturalHeight: height }) => {
    if (canvas.closed) return
    const node = pictureNode(canvas, address)
    const scale = Math.min(1, LARGEST_PICTURE / Math.max(width, height))
    // A vector picture may have no size of its own.
    if (width && height) Object.assign(node.data.style, { width: width * scale, height: height * scale })
    place(canvas, node, point)
  })
}

/** Lets the user pick a picture for a node's background. A node that is a picture takes its proportions. */
export function uploadCustomNodeImage(canvas: DrawCanvas, nodeId: string): void {
  const node = findNodeById(canvas, nodeId)
  if (!node) return
  ExportUtil.uploadImageFile(async (address) => {
    const isPicture = node.data.type === NodeType.RECTANGLE_PICTURE
    const size = isPicture && (await fitPicture(address, node.data.style))
    if (canvas.closed || !findNodeById(canvas, node.id)) return
    node.data.style.bgPicture = address
    if (size) node.resize(size)
    canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
  })
}
