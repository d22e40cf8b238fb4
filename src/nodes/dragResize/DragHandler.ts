import { CLICK_SLIP, followPointer, type PressEvent } from '@/base/pointer'
import { DragStatus, offsetRecord, type OffsetRecord } from './offsets'

/** Ends the drag under way: only one box of the page is dragged at a time. */
let stopCurrent: (() => void) | undefined

/** Drags one box. */
export class DragHandler {
  enableDrag = true
  private dragging = false
  private stop?: () => void

  constructor(
    private id: string,
    /** The end has no offsets when the drag was given up. */
    private callback: (status: DragStatus, offsets?: OffsetRecord) => void,
  ) {}

  press(event: PressEvent) {
    if (!this.enableDrag || ('button' in event && event.button !== 0)) return
    stopCurrent?.()
    this.stop = followPointer(event, {
      slip: CLICK_SLIP,
      scrolls: true,
      move: (dx, dy) => {
        if (!this.dragging) this.callback(DragStatus.DRAG_START)
        this.dragging = true
        this.callback(DragStatus.DRAGGING, offsetRecord(this.id, { x: dx, y: dy }))
      },
      end: (released) => {
        if (stopCurrent === this.stop) stopCurrent = undefined
        const dragged = this.dragging
        this.dragging = false
        if (dragged) this.callback(DragStatus.DRAG_END, released && offsetRecord(this.id))
      },
    })
    stopCurrent = this.stop
  }

  clear() {
    this.stop?.()
  }
}
