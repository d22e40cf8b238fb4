import type { Area } from '@/geometry'
import {
  offsetKeys,
  offsetOf,
  offsetRecord,
  ResizeOffsetKey,
  type BoxArea,
  type OffsetRecord,
} from './offsets'

const { x: X, y: Y, width: WIDTH, height: HEIGHT } = ResizeOffsetKey

/** The smallest side of a box. */
const minimum = 3

/** Turns the steps of a gesture, in page pixels, into steps in canvas units that the box may take. */
export class ResizeOffsetLimiter {
  ratio: number

  constructor(
    public scale: number,
    public area: BoxArea,
    public lockWidthHeightRatio = false,
    public fixInParent = false,
    /** The box that `fixInParent` keeps to, in the area's own coordinates; without a size it limits nothing. */
    public parentArea: Area = { left: 0, top: 0, right: 0, bottom: 0 },
  ) {
    this.ratio = area.width / area.height
  }

  /** A new record with the entries that are left to apply. */
  autoResizeOffsets(record: OffsetRecord): OffsetRecord {
    const { scale } = this
    const step: BoxArea = {
      x: offsetOf(record, X) / scale,
      y: offsetOf(record, Y) / scale,
      width: offsetOf(record, WIDTH) / scale,
      height: offsetOf(record, HEIGHT) / scale,
    }
    const leads = record.leads ?? { x: step.x !== 0, y: step.y !== 0 }
    if (step.width || step.height) this.limitSize(step, leads)
    else this.limitPlace(step)

    const limited = offsetRecord(record.id, step)
    for (const key of offsetKeys) if (!limited[key]!.enable) delete limited[key]
    return limited
  }

  private limitSize(step: BoxArea, leads: { x: boolean; y: boolean }) {
    const { area, ratio } = this
    if (this.bounded) {
      const { right, bottom } = this.parentArea
      step.width = Math.min(step.width, leads.x ? area.x : right - area.x - area.width)
      step.height = Math.min(step.height, leads.y ? area.y : bottom - area.y - area.height)
    }
    const fits = () => area.width + step.width >= minimum && area.height + step.height >= minimum
    if (this.lockWidthHeightRatio) {
      if (Math.abs(step.width) >= Math.abs(step.height)) {
        step.height = (area.width + step.width) / ratio - area.height
      } else {
        step.width = (area.height + step.height) * ratio - area.width
      }
      if (!fits()) step.width = step.height = 0
    } else {
      if (area.width + step.width < minimum && step.width < 0) step.width = 0
      if (area.height + step.height < minimum && step.height < 0) step.height = 0
    }
    // The edge opposite to the handle stays, also when a size step was refused or follows the other one.
    step.x = leads.x ? -step.width : 0
    step.y = leads.y ? -step.height : 0
  }

  private limitPlace(step: BoxArea) {
    if (!this.bounded) return
    const { area, parentArea } = this
    step.x = Math.max(-area.x, Math.min(step.x, parentArea.right - area.x - area.width))
    step.y = Math.max(-area.y, Math.min(step.y, parentArea.bottom - area.y - area.height))
  }

  private get bounded() {
    return this.fixInParent && this.parentArea.right > 0 && this.parentArea.bottom > 0
  }
}
