// What the pointer does on a container. Small and empty ones, headers and the band along the border take it as any
// node does; a large open body belongs to the drawing behind it.
import type { DrawCanvas } from '@/canvas'
import { CanvasMode, NodeEvent, NodeMode } from '@/model'
import { type FlowContainerNode, MemberBoxNode } from '@/nodes'
import { isStill, startsLine } from './nodeGestures'

export interface LiveContainer {
  canvas: DrawCanvas
  node: FlowContainerNode
}

/** A click that means the drawing behind a container, not the container. */
export interface ContentEvents {
  (name: 'content-click', event: MouseEvent): void
  (name: 'content-dlbclick', event: MouseEvent): void
}

export function openMenu({ canvas, node }: LiveContainer, event: MouseEvent, onNode = true) {
  const target = onNode ? { id: node.id, type: 'NODE' } : { id: canvas.id, type: 'CANVAS' }
  node.emit(NodeEvent.CONTEXT_MENU, { sourceEvent: event, ...target })
}

/** Decides, while the pointer moves over a container, what a press would do. */
export function followPointerMode({ canvas, node }: LiveContainer, event: MouseEvent) {
  const { data } = node
  if (isStill(canvas) || data.isCompositeItem || data.isMoving || data.isResizing) return
  const inHeader = event.target instanceof Element && event.target.closest('.component > * > .header')
  const isPlain = inHeader || node.needActionToPlainNode(event)
  let mode = NodeMode.FIXED
  // Where nothing else can be meant, a line can also start inside.
  const draws = canvas.viewData.mode === CanvasMode.EDIT_LINE && (isPlain || node instanceof MemberBoxNode)
  if (draws || startsLine(canvas, node, event)) mode = NodeMode.SOURCE
  else if (data.selected || isPlain) mode = NodeMode.MOVE
  if (mode === data.mode) return
  node.updateMode(mode)
  if (mode !== NodeMode.SOURCE) canvas.hideNodeAnchors(node.id, true)
}

/** The listeners of a container's body; none where it is only shown. */
export function bodyGestures(live: LiveContainer | undefined, emit: ContentEvents) {
  if (!live) return {}
  const { canvas, node } = live
  const { data } = node
  const listener = (act: (event: MouseEvent, plain: boolean) => void) => (event: MouseEvent) => {
    if (!isStill(canvas)) act(event, node.needActionToPlainNode(event))
  }
  return {
    mousedown: listener((event, plain) => {
      const draws = canvas.viewData.mode === CanvasMode.EDIT_LINE || data.mode === NodeMode.SOURCE
      if (plain || event.button || data.enableEdit || draws) return
      // Selected with others, it is there to drag them all.
      const whole = data.isCompositeItem ? node.holder : node
      if (whole?.data.selected && canvas.factory.multiSelected.value) return
      event.stopPropagation()
      canvas.onCanvasMultiSelect(event, false)
    }),
    click: listener((event, plain) => {
      if (data.isComposite) event.stopPropagation()
      else if (!plain) {
        event.stopPropagation()
        emit('content-click', event)
      }
    }),
    dblclick: listener((event, plain) => {
      event.stopPropagation()
      if (data.isComposite) return
      // Between the steps of a lane its own text would lie hidden.
      const isFilledLane = data.hasHeader && node.hasChild()
      if (plain || (data.isCompositeItem && !isFilledLane)) canvas.editText(node)
      else emit('content-dlbclick', event)
    }),
    contextmenu: listener((event, plain) => {
      if (!data.isComposite) openMenu(live, event, plain)
    }),
  }
}
