import { onBeforeUnmount, onMounted, type Ref, watch, watchEffect } from 'vue'
import type { DrawCanvas } from '@/canvas'
import { DragResizeStatus } from '@/model'
import { DragResizeController, type FlowNode, idsWithContent, type OffsetRecord } from '@/nodes'
import { px } from './nodeView'

/** Lets a node be resized by its handles, which it gets when it is selected by itself. */
export function useNodeBox(canvas: DrawCanvas, node: FlowNode, element: Readonly<Ref<HTMLElement | null>>) {
  const { data } = node
  let controller: DragResizeController | undefined
  let settleLines: (() => void) | undefined
  let straighten: (() => void) | undefined
  let followLanes: (() => void) | undefined
  /** What a container holds may go aside for its new size. */
  const movedIds = () => idsWithContent([node])

  const steps: Partial<Record<DragResizeStatus, (offsets: OffsetRecord) => void>> = {
    [DragResizeStatus.RESIZE_START]() {
      data.isResizing = true
      canvas.beginGesture()
      settleLines = canvas.lineLineInstance?.watchSides(...movedIds())
      straighten = canvas.lineLineInstance?.holdStraight(node.id)
      followLanes = canvas.watchLanes(node)
    },
    [DragResizeStatus.RESIZING](offsets) {
      controller!.updatePositionAndSize(offsets)
      node.resize({}, { underway: true })
      straighten?.()
      canvas.repaint(node.id)
    },
    [DragResizeStatus.RESIZE_END](offsets) {
      followLanes?.()
      node.resize({})
      straighten?.()
      data.isResizing = false
      settleLines?.()
      canvas.lineLineInstance?.bendAround(movedIds(), false)
      canvas.endGesture(!!offsets)
    },
  }

  function prepare() {
    if (!controller) {
      const apply = (status: DragResizeStatus, offsets?: OffsetRecord) => {
        steps[status]?.(offsets!)
        return true // the node has taken the step itself
      }
      controller = new DragResizeController(node.id, apply, data.style, () => node.smallestSize())
      controller.init(frame ?? element.value!)
    }
    controller.setScale(canvas.viewData.scale)
    return controller
  }

  // Handles show on the one node that is selected by itself. For its rows, lanes and cells a composite has them.
  const { multiSelected, currentNodeId } = canvas.factory
  const hasCurrentItem = () => {
    const current = canvas.findNodeById(currentNodeId.value)
    return !!current?.data.isCompositeItem && !current.data.enableEdit && current.holder === node
  }
  const isCurrent = () =>
    data.selected ? currentNodeId.value === node.id : data.isComposite && hasCurrentItem()
  const resizable = () =>
    isCurrent() && data.enableResize && !data.enableEdit && !node.inGroup && !multiSelected.value

  // What a container holds lies above it. Its handles lie above all, in a frame of their own.
  const frame = data.isContainer ? document.createElement('div') : undefined
  function placeFrame(frame: HTMLElement) {
    if (!resizable()) return frame.remove()
    const { x, y, width, height, transform } = data.style
    const rotate = `${transform?.rotate ?? 0}deg`
    Object.assign(frame.style, { left: px(x), top: px(y), width: px(width), height: px(height), rotate })
    frame.className = node.startsLines ? 'resize-frame new' : 'resize-frame'
    if (!frame.isConnected) canvas.surface?.append(frame)
  }
  if (frame) {
    watchEffect(() => placeFrame(frame), { flush: 'sync' })
    onBeforeUnmount(() => frame.remove())
  }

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
  onMounted(() => showHandles(state()))
  onBeforeUnmount(() => controller?.clear())
}
