import { RotationMath } from '@/base/rotation'
import {
  offsetKeys,
  offsetOf,
  offsetRecord,
  ResizeOffsetKey,
  smallestBox,
  type BoxArea,
  type OffsetRecord,
} from './offsets'

const { x: X, y: Y, width: WIDTH, height: HEIGHT } = ResizeOffsetKey

/** Turns the steps of a gesture, in page pixels, into steps in canvas units that the box may take. */
export class ResizeOffsetLimiter {
  lockWidthHeightRatio = false
  rotateAngle = 0

  constructor(
    public scale: number,
    public area: BoxArea,
    private readonly smallest = () => smallestBox,
  ) {}

  /** A new record with the entries that are left to apply. */
  autoResizeOffsets(record: OffsetRecord): OffsetRecord {
    const { scale } = this
    const step: BoxArea = {
      x: offsetOf(record, X) / scale,
      y: offsetOf(record, Y) / scale,
      width: offsetOf(record, WIDTH) / scale,
      height: offsetOf(record, HEIGHT) / scale,
    }
    const { leads } = record
    if (leads) this.limitSize(step, leads)

    const limited = offsetRecord(record.id, step)
    for (const key of offsetKeys) if (!limited[key]!.enable) delete limited[key]
    return limited
  }

  private limitSize(step: BoxArea, leads: { x: boolean; y: boolean }) {
    const { area } = this
    const ratio = area.width / area.height
    const { width, height } = this.smallest()
    const fits = () => area.width + step.width >= width && area.height + step.height >= height
    if (this.lockWidthHeightRatio) {
      if (Math.abs(step.width) >= Math.abs(step.height)) {
        step.height = (area.width + step.width) / ratio - area.height
      } else {
        step.width = (area.height + step.height) * ratio - area.width
      }
      if (!fits()) step.width = step.height = 0
    } else {
      if (area.width + step.width < width && step.width < 0) step.width = 0
      if (area.height + step.height < height && step.height < 0) step.height = 0
    }
    // The edge opposite to the handle stays, also when a size step was refused or follows the other one.
    const centre = {
      x: (leads.x ? -step.width : step.width) / 2,
      y: (leads.y ? -step.height : step.height) / 2,
    }
    const turned = RotationMath.rotatePos(centre, { x: 0, y: 0 }, this.rotateAngle)
    step.x = turned.x - step.width / 2
    step.y = turned.y - step.height / 2
  }
}
