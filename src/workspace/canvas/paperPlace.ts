import type { DrawCanvas } from '@/canvas'

/** How much of the desk shows around the paper at least, in pixels. */
const DESK = 24

/** The small map covers so much of the view's right edge. */
const MAP = 180

const middleOf = ({ width, scale }: DrawCanvas['viewData']) =>
  `max(${DESK}px, (100% - ${width * scale}px) / 2)`

/** The paper lies in the middle of the desk, a wide one at its left; from there it is moved by its drift. */
export function paperPlace(view: DrawCanvas['viewData']) {
  const { drift } = view
  return {
    left: `calc(${middleOf(view)} + ${Math.max(0, drift.x)}px)`,
    top: `${DESK + Math.max(0, drift.y)}px`,
  }
}

/**
 * What there is to scroll: the paper and some desk around it, and as much more as it has drifted. From under the small map
 * the paper can be brought out.
 */
export function deskRoom(view: DrawCanvas['viewData']) {
  const { width, height, scale, drift, showPreview } = view
  const room = (size: number, moved: number, before = `${DESK}px`, after = DESK) =>
    `max(100% + ${Math.max(0, -moved)}px, ${before} + ${size * scale + after + Math.abs(moved)}px)`
  return {
    width: showPreview ? room(width, drift.x, middleOf(view), MAP) : room(width, drift.x),
    height: room(height, drift.y),
  }
}
