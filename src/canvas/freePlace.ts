import type { Point } from '@/geometry'
import { FlowContainerNode, type FlowNode } from '@/nodes'
import type { DrawCanvas } from './DrawCanvas'
import { areaInView } from './viewport'

const STEP = 20
const GAP = 10

type Box = Point & { width: number; height: number }

/**
 * Moves the box of a new node beside what lies there: to the right as far as the view goes, else further down. A
 * container that it lies in is no obstacle.
 */
export function takeFreePlace(canvas: DrawCanvas, box: Box): void {
  const { x: left, y: top, width, height } = box
  const holds = ({ x, y, ...size }: Box) =>
    x <= left && y <= top && x + size.width >= left + width && y + size.height >= top + height
  const obstacles = canvas
    .data!.nodes.filter(({ data }) => !data.hide && !data.isCompositeItem)
    .filter((node: FlowNode) => !(node instanceof FlowContainerNode && holds(node.data.style)))
    .map(({ data }) => data.style)
  const isFree = (x: number, y: number) =>
    !obstacles.some(
      (other) =>
        x < other.x + other.width + GAP &&
        x + width + GAP > other.x &&
        y < other.y + other.height + GAP &&
        y + height + GAP > other.y,
    )
  const { right, bottom } = areaInView(canvas)
  for (let y = top; y === top || y + height <= bottom; y += STEP) {
    for (let x = left; x === left || x + width <= right; x += STEP) {
      if (isFree(x, y)) return void Object.assign(box, { x, y })
    }
  }
  // Nowhere in view: at least no node hides the one before it.
  while (obstacles.some(({ x, y }) => x === box.x && y === box.y)) {
    box.x += STEP
    box.y += STEP
  }
}
