import { reshaped } from '@/base/turnedBox'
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

type Size = Pick<BoxArea, 'width' | 'height'>

/** Steps of the pointer as whole steps; what is left over counts with the next. */
export class WholeSteps {
  private rest = { x: 0, y: 0 }

  next(dx: number, dy: number) {
    const sum = { x: this.rest.x + dx, y: this.rest.y + dy }
    const step = { x: Math.round(sum.x), y: Math.round(sum.y) }
    this.rest = { x: sum.x - step.x, y: sum.y - step.y }
    return step
  }
}

/** Turns the steps of a gesture, in page pixels, into steps in canvas units that the box may take. */
export class ResizeOffsetLimiter {
  lockWidthHeightRatio = false
  rotateAngle = 0
  /** The size at the start of a resize, and the one that the pointer has asked for since: its way doesn't count. */
  private resize?: { from: Size; asked: Size }
  private drag = new WholeSteps()

  constructor(
    public scale: number,
    public area: BoxArea,
    private readonly smallest = () => smallestBox,
  ) {}

  /** Called before each gesture. */
  begin() {
    this.resize = undefined
    this.drag = new WholeSteps()
  }

  /** A new record with the entries that are left to apply. */
  autoResizeOffsets(record: OffsetRecord): OffsetRecord {
    const { scale } = this
    const [x, y] = [offsetOf(record, X) / scale, offsetOf(record, Y) / scale]
    const step: BoxArea = record.leads
      ? this.stepTo(
          this.sizeAfter({
            width: offsetOf(record, WIDTH) / scale,
            height: offsetOf(record, HEIGHT) / scale,
          }),
          record.leads,
        )
      : { ...this.drag.next(x, y), width: 0, height: 0 }

    const limited = offsetRecord(record.id, step)
    for (const key of offsetKeys) if (!limited[key]!.enable) delete limited[key]
    return limited
  }

  private sizeAfter(step: Size): Size {
    const { width, height } = this.area
    const { from, asked } = (this.resize ??= { from: { width, height }, asked: { width, height } })
    asked.width += step.width
    asked.height += step.height
    const smallest = this.smallest()
    const side = (name: 'width' | 'height') =>
      asked[name] === from[name] ? from[name] : Math.max(smallest[name], Math.round(asked[name]))
    if (!this.lockWidthHeightRatio) return { width: side('width'), height: side('height') }

    const ratio = from.width / from.height
    const isWidthAhead = Math.abs(asked.width - from.width) >= Math.abs(asked.height - from.height)
    const wide = Math.max(
      isWidthAhead ? side('width') : side('height') * ratio,
      smallest.width,
      smallest.height * ratio,
    )
    return { width: wide, height: wide / ratio }
  }

  /** The edge opposite to the handle stays, also when a side is as short as it may be or follows the other one. */
  private stepTo(size: Size, leads: { x: boolean; y: boolean }): BoxArea {
    const { x, y, width, height } = this.area
    const corner = {
      x: leads.x ? x + width - size.width : x,
      y: leads.y ? y + height - size.height : y,
    }
    const place = reshaped({ ...this.area, transform: { rotate: this.rotateAngle } }, { ...corner, ...size })
    return { x: place.x - x, y: place.y - y, width: size.width - width, height: size.height - height }
  }
}
