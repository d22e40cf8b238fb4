import type { DrawCanvas } from '@/canvas'

/** How much of the desk shows around the paper at least, in pixels. */
const DESK = 24

/** The paper lies in the middle of the desk, a wide one at its left; from there it is moved by its drift. */
export function paperPlace({ width, scale, drift }: DrawCanvas['viewData']) {
  const middle = `max(${DESK}px, (100% - ${width * scale}px) / 2)`
  return { left: `calc(${middle} + ${Math.max(0, drift.x)}px)`, top: `${DESK + Math.max(0, drift.y)}px` }
}

/** What there is to scroll: the paper and some desk around it, and as much more as it has drifted. */
export function deskRoom({ width, height, scale, drift }: DrawCanvas['viewData']) {
  const room = (size: number, moved: number) =>
    `max(100% + ${Math.max(0, -moved)}px, ${size * scale + 2 * DESK + Math.abs(moved)}px)`
  return { width: room(width, drift.x), height: room(height, drift.y) }
}
