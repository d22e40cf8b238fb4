import type { Point } from '@/geometry'

interface Size {
  width: number
  height: number
}
const GAP = 20

/**
 * Where a new node goes that a waiting line ends on: at the line's loose end, on the side away from the node that it
 * comes from, and not too near to it. A line that points up or down there goes on doing so.
 */
export function placeBeside(
  end: Point,
  { width, height }: Size,
  box: Point & Size,
  isUpright = false,
): Point {
  const farX = Math.max(box.x - end.x, end.x - box.x - box.width)
  const farY = Math.max(box.y - end.y, end.y - box.y - box.height)
  if (farY > 0 && (isUpright || farY >= farX)) {
    const x = end.x - width / 2
    if (box.y <= end.y) return { x, y: Math.max(end.y, box.y + box.height + GAP) }
    return { x, y: Math.min(end.y, box.y - GAP) - height }
  }
  const y = end.y - height / 2
  if (box.x <= end.x) return { x: Math.max(end.x, box.x + box.width + GAP), y }
  return { x: Math.min(end.x, box.x - GAP) - width, y }
}
