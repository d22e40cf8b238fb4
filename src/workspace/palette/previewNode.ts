import type { DrawCanvas } from '@/canvas'
import type { NodeData } from '@/model'

/** Shows beside the palette, at the height of its cell, the node that a drop would add. */
export function showNodePreview(
  canvas: DrawCanvas | undefined,
  record: NodeData,
  event: MouseEvent | FocusEvent,
  own = false,
) {
  const desk = canvas?.canvasElement()?.parentElement
  const cell = event.currentTarget as HTMLElement
  // Of a press on the cell, the pointer has told already.
  if (!canvas || !desk || (event.type === 'focus' && !cell.matches(':focus-visible'))) return
  const { factory } = canvas
  const node = own
    ? factory.createCommonFlowNodeWidthData(canvas, record)
    : factory.createCommonFlowNode(canvas, record.type)
  node.destroy()
  const { style } = node.data
  style.x = 10 + desk.scrollLeft
  const lowest = desk.clientHeight - style.height - 60
  const height = 'clientY' in event ? event.clientY : cell.getBoundingClientRect().bottom
  const y = height - desk.getBoundingClientRect().top - 50
  style.y = Math.max(10, Math.min(y, lowest)) + desk.scrollTop
  canvas.viewData.previewNodeData = node.data
  canvas.viewData.showPreviewNode = true
}

export function hideNodePreview(canvas: DrawCanvas | undefined) {
  if (canvas) canvas.viewData.showPreviewNode = false
}
