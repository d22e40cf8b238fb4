import { type BoxArea, FlowContainerNode, type FlowNode, MemberBoxNode, MemberNode } from '@/nodes'
import { seenBox } from '@/base/turnedBox'
import type { DrawCanvas } from './DrawCanvas'
import { bodyBox } from './textArea'
import { areaInView } from './viewport'

const STEP = 20
/** New nodes stand in rows high enough for a decision, with room for arrows, or else wherever they fit. */
const grids = [
  { row: 120, gap: 30 },
  { row: STEP, gap: 10 },
]

/**
 * Moves the box of a new node beside what lies there: to the right as far as the view goes, else into the next row, by
 * no more than the height of the view. It stays in the lane or container that it lies in while that has room, also to the
 * left. A row goes on behind the node that came last.
 */
export function takeFreePlace(canvas: DrawCanvas, box: BoxArea, last?: BoxArea): void {
  const nodes = canvas.data!.nodes.filter(({ data }) => !data.hide)
  const rooms = nodes
    .filter((node) => isRoom(node) && holds(seenBox(node.data.style), box))
    .toSorted((a, b) => sizeOf(a) - sizeOf(b))
  for (let i = 0; i <= rooms.length; i++) {
    const around = rooms.slice(i)
    // Beside its lane it would lie across the next one.
    if (around[0]?.data.isComposite) continue
    const obstacles = nodes.filter((node) => !node.data.isCompositeItem && !around.includes(node))
    const place = findPlace(canvas, box, obstacles, around[0], last)
    if (place) return void Object.assign(box, place)
  }
  // No room: at least no node hides the one before it.
  stepAside(canvas, box)
}

const isRoom = (node: FlowNode) =>
  node instanceof FlowContainerNode && !(node instanceof MemberBoxNode || node instanceof MemberNode)

const sizeOf = ({ data: { style } }: FlowNode) => style.width * style.height

/** Whether a larger box holds another. */
const holds = (large: BoxArea, { x, y, width, height }: BoxArea) =>
  large.x <= x &&
  large.y <= y &&
  large.x + large.width >= x + width &&
  large.y + large.height >= y + height &&
  (large.width > width || large.height > height)

/** Where a container has room, beside its title. That of a turned one is anywhere. */
function placeOfBody({ data }: FlowNode): BoxArea {
  if (data.style.transform?.rotate) return seenBox(data.style)
  const { x, y, ...size } = bodyBox(data)
  return { x: x + data.style.x, y: y + data.style.y, ...size }
}

function findPlace(canvas: DrawCanvas, box: BoxArea, obstacles: FlowNode[], room?: FlowNode, last?: BoxArea) {
  const { width, height } = box
  const around = room && placeOfBody(room)
  const boxes = obstacles.map(({ data }) => seenBox(data.style))
  const isFree = (place: BoxArea, gap: number) =>
    (!around || holds(around, place)) &&
    !boxes.some(
      (other) =>
        place.x < other.x + other.width + gap &&
        place.x + width + gap > other.x &&
        place.y < other.y + other.height + gap &&
        place.y + height + gap > other.y,
    )
  const { left, top, right, bottom } = areaInView(canvas)
  const columns = [box.x]
  for (let x = box.x + STEP; x + width <= right; x += STEP) columns.push(x)
  for (let x = box.x - STEP; around && x >= Math.max(left, around.x); x -= STEP) columns.push(x)
  for (const { row, gap } of grids) {
    const behind = last && last.y + last.height / 2 - box.y - height / 2
    const isInGrid = behind !== undefined && behind >= 0 && behind % row === 0
    const isNext = (x: number, y: number) =>
      !isInGrid || y - box.y > behind || (y - box.y === behind && x > last!.x)
    for (let { y } = box; y === box.y || y + height <= 2 * bottom - top; y += row) {
      const x = columns.find((x) => isNext(x, y) && isFree({ x, y, width, height }, gap))
      if (x !== undefined) return { x, y }
    }
  }
  return undefined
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
