import type { Point } from './angles'
import type { Area } from './sides'

export const inflate = ({ left, top, right, bottom }: Area, by: number): Area => ({
  left: left - by,
  top: top - by,
  right: right + by,
  bottom: bottom + by,
})

/** Whether an area lies wholly in another one. */
export const isInside = (area: Area, { left, top, right, bottom }: Area) =>
  area.left >= left && area.top >= top && area.right <= right && area.bottom <= bottom

/** An area in the frame that begins at a point. */
export const seenFrom = ({ x, y }: Point, { left, top, right, bottom }: Area): Area => ({
  left: left - x,
  top: top - y,
  right: right - x,
  bottom: bottom - y,
})
