/*
 * Joins the parts that move a box: ResizeDots and DragHandler follow the pointer, and both report
 * to step. There ResizeOffsetLimiter converts the offsets, the listener may refuse them, and what
 * remains is added to the shared area. Scale and angle go to the limiter and the handles alike,
 * and init has to come before the handles can be shown.
 */
import { DragResizeStatus } from '@/model'
import type { PressEvent } from '@/base/pointer'
import { DragHandler } from './DragHandler'
import {
  DragStatus,
  offsetKeys,
  offsetOf,
  ResizeStatus,
  smallestBox,
  type BoxArea,
  type OffsetRecord,
} from './offsets'
import { ResizeDots } from './ResizeDots'
import { ResizeOffsetLimiter } from './ResizeOffsetLimiter'

/** Hears every step before it is applied; a true answer cancels it. */
export type StepListener = (status: DragResizeStatus, offsets?: OffsetRecord) => unknown

const resizeSteps: Record<ResizeStatus, DragResizeStatus> = {
  [ResizeStatus.RESIZE_START]: DragResizeStatus.RESIZE_START,
  [ResizeStatus.RESIZING]: DragResizeStatus.RESIZING,
  [ResizeStatus.RESIZE_END]: DragResizeStatus.RESIZE_END,
}
const dragSteps: Record<DragStatus, DragResizeStatus> = {
  [DragStatus.DRAG_START]: DragResizeStatus.DRAG_START,
  [DragStatus.DRAGGING]: DragResizeStatus.DRAGGING,
  [DragStatus.DRAG_END]: DragResizeStatus.DRAG_END,
}

/** Drags and resizes one box: turns gestures into steps in canvas units and applies them to the box's area. */
export class DragResizeController {
  private readonly resize: ResizeDots
  private readonly dragable: DragHandler
  private readonly offsetHandler: ResizeOffsetLimiter

  constructor(
    id: string,
    private emit: StepListener,
    /** Shared with the box's view, which observes it. */
    private area: BoxArea,
    smallest?: () => typeof smallestBox,
  ) {
    this.offsetHandler = new ResizeOffsetLimiter(1, area, smallest)
    this.resize = new ResizeDots(id, (offsets, status) => this.step(resizeSteps[status], offsets))
    this.dragable = new DragHandler(id, (status, offsets) => this.step(dragSteps[status], offsets))
  }

  /** Called once the box is in the page. */
  init(element?: HTMLElement) {
    this.resize.init(element)
  }

  /** A press on the box. */
  onMouseDown(event: PressEvent) {
    this.dragable.press(event)
  }

  setScale(scale: number) {
    this.offsetHandler.scale = scale
    this.resize.setScale(scale)
  }

  setAngle(angle: number) {
    this.offsetHandler.rotateAngle = angle
    this.resize.setAngle(angle)
  }

  enableDragStatus() {
    this.dragable.enableDrag = true
  }

  disableDragStatus() {
    this.dragable.enableDrag = false
  }

  enableResizeStatus() {
    this.resize.show()
  }

  disableResizeStatus() {
    this.resize.hide()
  }

  enableLockWidthHeightRatio() {
    this.offsetHandler.lockWidthHeightRatio = true
  }

  unlockWidthHeightRatio() {
    this.offsetHandler.lockWidthHeightRatio = false
  }

  clear() {
    this.resize.clear()
    this.dragable.clear()
  }

  /**
   * Adds the offsets as they are, without asking the listener or applying limits.
   */
  updatePositionAndSize(offsets: OffsetRecord) {
    for (const key of offsetKeys) {
      const offset = offsetOf(offsets, key)
      if (offset) this.area[key] += offset
    }
  }

  private step(status: DragResizeStatus, offsets?: OffsetRecord) {
    // Steps without offsets start a gesture or give one up; either way leftovers of the last one
    // must not count in the next.
    if (!offsets) this.offsetHandler.begin()
    const allowed = offsets && this.offsetHandler.autoResizeOffsets(offsets)
    // The limiter has already counted a refused step. A refused drag step is therefore lost, while
    // a resize works from the total size asked for, so its next accepted step catches up.
    if (!this.emit(status, allowed) && allowed) this.updatePositionAndSize(allowed)
  }
}
