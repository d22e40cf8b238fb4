import { onBeforeUnmount, onMounted, type Ref, watch } from 'vue'
import type { DrawCanvas } from '@/canvas'
import { DragResizeStatus } from '@/model'
import { DragResizeController, type FlowNode, offsetOf, type OffsetRecord, ResizeOffsetKey } from '@/nodes'
import type { PressEvent } from '@/base/pointer'
import { canDragAlone } from './nodeGestures'

/**
 * Lets a node be dragged by its body and resized by its handles. The controller is made at the first press or
 * selection. Answers the listener for presses.
 */
export function useNodeBox(canvas: DrawCanvas, node: FlowNode, element: Readonly<Ref<HTMLElement | null>>) {
  const { data } = node
  let controller: DragResizeController | undefined

  const finish = (offsets?: OffsetRecord) => {
    data.isMoving = data.isResizing = false
    canvas.endGesture(!!offsets)
  }
  const steps: Partial<Record<DragResizeStatus, (offsets: OffsetRecord) => void>> = {
    [DragResizeStatus.DRAG_START]() {
      // The next key must not meet another node than the one in hand.
      if (!data.selected) canvas.unselectAll()
      data.isMoving = true
      canvas.beginGesture()
      canvas.hideComponentRelativeLine()
    },
    [DragResizeStatus.DRAGGING](offsets) {
      const offsetX = offsetOf(offsets, ResizeOffsetKey.x)
      const offsetY = offsetOf(offsets, ResizeOffsetKey.y)
      node.move({ offsetX, offsetY }, { underway: true })
      canvas.findNearbyLines(node.id, offsetX, offsetY)
      canvas.repaint(node.id)
    },
    [DragResizeStatus.DRAG_END](offsets) {
      node.move({})
      canvas.alignNodePosByComponentLine(node.id)
      finish(offsets)
    },
    [DragResizeStatus.RESIZE_START]() {
      data.isResizing = true
      canvas.beginGesture()
    },
    [DragResizeStatus.RESIZING](offsets) {
      controller!.updatePositionAndSize(offsets)
      node.resize({}, { underway: true })
      canvas.repaint(node.id)
    },
    [DragResizeStatus.RESIZE_END](offsets) {
      node.resize({})
      finish(offsets)
    },
  }

  function prepare() {
    if (!controller) {
      const apply = (status: DragResizeStatus, offsets?: OffsetRecord) => {
        steps[status]?.(offsets!)
        return true // the node has taken the step itself
      }
      controller = new DragResizeController(node.id, apply, data.style)
      controller.init(element.value!)
    }
    controller.setScale(canvas.viewData.scale)
    return controller
  }

  // Handles show on the one node that is selected by itself.
  const { multiSelected, currentNodeId } = canvas.factory
  const resizable = () =>
    data.selected &&
    data.enableResize &&
    !data.enableEdit &&
    !node.inGroup &&
    !multiSelected.value &&
    currentNodeId.value === node.id
  const state = () =>
    resizable() ? [canvas.viewData.scale, data.style.transform?.rotate, data.lockAspectRatio] : null
  const showHandles = (now: ReturnType<typeof state>) => {
    if (!now) return controller?.disableResizeStatus()
    const box = prepare()
    box.setAngle(data.style.transform?.rotate ?? 0)
    if (data.lockAspectRatio) box.enableLockWidthHeightRatio()
    else box.unlockWidthHeightRatio()
    box.enableResizeStatus()
  }
  watch(state, showHandles, { flush: 'post' })
  onMounted(() => data.selected && showHandles(state()))
  onBeforeUnmount(() => controller?.clear())

  return (event: PressEvent) => {
    if (canDragAlone(canvas, node)) prepare().onMouseDown(event)
  }
}
