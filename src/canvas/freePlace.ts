import { type BoxArea, FlowContainerNode, type FlowNode, MemberBoxNode } from '@/nodes'
import { seenBox } from '@/base/turnedBox'
import type { DrawCanvas } from './DrawCanvas'
import { areaInView } from './viewport'

const STEP = 20
const GAP = 10

/**
 * Moves the box of a new node beside what lies there: to the right as far as the view goes, else further down by no
 * more than the height of the view. A larger container that it lies in is no obstacle, unless rows fill it.
 */
export function takeFreePlace(canvas: DrawCanvas, box: BoxArea): void {
  const { x: left, y: top, width, height } = box
  const holds = ({ x, y, ...size }: BoxArea) =>
    x <= left &&
    y <= top &&
    x + size.width >= left + width &&
    y + size.height >= top + height &&
    (size.width > width || size.height > height)
  const hasRoom = (node: FlowNode) => node instanceof FlowContainerNode && !(node instanceof MemberBoxNode)
  const obstacles = canvas
    .data!.nodes.filter(({ data }) => !data.hide && !data.isCompositeItem)
    .map((node: FlowNode) => ({ node, box: seenBox(node.data.style) }))
    .filter(({ node, box }) => !(hasRoom(node) && holds(box)))
    .map(({ box }) => box)
  const isFree = (x: number, y: number) =>
    !obstacles.some(
      (other) =>
        x < other.x + other.width + GAP &&
        x + width + GAP > other.x &&
        y < other.y + other.height + GAP &&
        y + height + GAP > other.y,
    )
  const { right, ...view } = areaInView(canvas)
  const lowest = 2 * view.bottom - view.top
  for (let y = top; y === top || y + height <= lowest; y += STEP) {
    for (let x = left; x === left || x + width <= right; x += STEP) {
      if (isFree(x, y)) return void Object.assign(box, { x, y })
    }
  }
  // No room: at least no node hides the one before it.
  stepAside(canvas, box)
}

/** Moves the box of a new node by as little as shows what has the same corner. */
export function stepAside({ data }: DrawCanvas, box: BoxArea): void {
  const isTaken = ({ data: { hide, isCompositeItem, style } }: FlowNode) =>
    !hide && !isCompositeItem && style.x === Math.round(box.x) && style.y === Math.round(box.y)
  while (data!.nodes.some(isTaken)) {
    box.x += STEP
    box.y += STEP
  }
}
