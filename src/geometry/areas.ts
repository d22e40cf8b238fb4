import type { Point } from './angles'
import type { Area } from './sides'

export const inflate = ({ left, top, right, bottom }: Area, by: number): Area => ({
  left: left - by,
  top: top - by,
  right: right + by,
  bottom: bottom + by,
})

/** An area in the frame that begins at a point. */
export const seenFrom = ({ x, y }: Point, { left, top, right, bottom }: Area): Area => ({
  left: left - x,
  top: top - y,
  right: right - x,
  bottom: bottom - y,
})
