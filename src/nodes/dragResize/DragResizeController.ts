import type { Area } from '@/geometry'
import { DragResizeStatus } from '@/model'
import type { PressEvent } from '@/shell/pointer'
import { DragHandler } from './DragHandler'
import { DragStatus, offsetKeys, offsetOf, ResizeStatus, type BoxArea, type OffsetRecord } from './offsets'
import { ResizeDots } from './ResizeDots'
import { ResizeOffsetLimiter } from './ResizeOffsetLimiter'

/** Hears every step before it is applied; a true answer cancels it. */
export type StepListener = (status: DragResizeStatus, offsets?: OffsetRecord) => unknown

const resizeSteps: Partial<Record<ResizeStatus, DragResizeStatus>> = {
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
  lastArea: BoxArea
  readonly parentArea: Area = { left: 0, top: 0, right: 0, bottom: 0 }
  readonly resize: ResizeDots
  readonly dragable: DragHandler
  readonly offsetHandler: ResizeOffsetLimiter

  constructor(
    public id: string,
    public parentId: string | undefined,
    public scale: number,
    public rotateAngle: number,
    private emit: StepListener,
    /** Shared with the box's view, which observes it. */
    public area: BoxArea,
    public enableDrag: boolean,
    public enableResize: boolean,
    public lockWidthHeightRatio = false,
    public fixInParent = false,
    public status = DragResizeStatus.INIT,
    public name?: string,
  ) {
    this.lastArea = { ...area }
    this.offsetHandler = new ResizeOffsetLimiter(
      scale,
      area,
      lockWidthHeightRatio,
      fixInParent,
      this.parentArea,
    )
    this.resize = new ResizeDots(
      id,
      (_start, offsets, status) => {
        this.step(resizeSteps[status]!, offsets)
        return this.area
      },
      rotateAngle,
    )
    this.dragable = new DragHandler(id, enableDrag, (status, offsets) =>
      this.step(dragSteps[status], offsets),
    )
  }

  /** Called once the box is in the page. */
  init(element?: HTMLElement) {
    this.resize.init(element)
    if (this.enableResize) this.resize.show()
  }

  /** A press on the box. */
  onMouseDown(event: PressEvent) {
    this.dragable.press(event)
  }

  setScale(scale: number) {
    this.scale = scale
    this.offsetHandler.scale = scale
  }

  setAngle(angle: number) {
    this.rotateAngle = angle
    this.resize.setAngle(angle)
  }

  enableDragStatus() {
    this.enableDrag = true
    this.status = DragResizeStatus.DRAG_ACTIVATED
    this.dragable.enable()
  }

  disableDragStatus() {
    this.enableDrag = false
    this.status = DragResizeStatus.DRAG_DISABLED
    this.dragable.disable()
  }

  enableResizeStatus() {
    this.enableResize = true
    this.status = DragResizeStatus.RESIZE_ACTIVATED
    this.resize.show()
  }

  disableResizeStatus() {
    this.enableResize = false
    this.status = DragResizeStatus.RESIZE_DISABLED
    this.resize.hide()
  }

  enableLockWidthHeightRatio() {
    this.lockWidthHeightRatio = this.offsetHandler.lockWidthHeightRatio = true
  }

  unlockWidthHeightRatio() {
    this.lockWidthHeightRatio = this.offsetHandler.lockWidthHeightRatio = false
  }

  clear() {
    this.resize.clear()
    this.dragable.clear()
  }

  /** The part of a step, in page pixels, that the box may take, in canvas units. */
  translateOffsets(offsets: OffsetRecord): OffsetRecord {
    return this.offsetHandler.autoResizeOffsets(offsets)
  }

  updatePositionAndSize(offsets: OffsetRecord) {
    this.lastArea = { ...this.area }
    for (const key of offsetKeys) {
      const offset = offsetOf(offsets, key)
      if (offset) this.area[key] += offset
    }
  }

  private step(status: DragResizeStatus, offsets?: OffsetRecord) {
    const allowed = offsets && this.translateOffsets(offsets)
    if (!this.emit(status, allowed) && allowed) this.updatePositionAndSize(allowed)
  }
}
