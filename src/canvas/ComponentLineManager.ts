import {
  type BoxArea,
  ComponentLine,
  ComponentLineDirection,
  ComponentLinePosition,
  type MovePosition,
} from '@/nodes'

interface Match {
  position: ComponentLinePosition
  /** Where the guide lies, across its direction. */
  value: number
  /** The line of a neighbour is meant sooner than one as near of a node far away. */
  rank: number
  box: BoxArea
}

const { HORIZONTAL, VERTICAL } = ComponentLineDirection

/** For each direction of a guide: the box's place and size across it, and along it. */
const axes = {
  [HORIZONTAL]: { at: 'y', offset: 'offsetY', size: 'height', start: 'x', length: 'width' },
  [VERTICAL]: { at: 'x', offset: 'offsetX', size: 'width', start: 'y', length: 'height' },
} as const
type Axis = (typeof axes)[ComponentLineDirection]

/** The first edge, the centre line or the last edge of a box. */
const lineOf = (box: BoxArea, axis: Axis, position: ComponentLinePosition) =>
  box[axis.at] + (box[axis.size] * position) / 2

/** A hand aims with the middle of a node: edges as far from each other seem farther apart. */
const distanceOf = (offset: number, position: ComponentLinePosition) =>
  Math.abs(offset) / (position === ComponentLinePosition.MIDDLE ? 1 : 0.75)

/** So many pixels between two nodes count as one beside their line. */
const FAR = 50

/** How much paper lies between two boxes, along the guide. A lane is as far from its steps as it is long. */
function gapBetween(a: BoxArea, b: BoxArea, { start, length }: Axis) {
  const [before, after] = [b[start] - a[start], b[start] + b[length] - a[start] - a[length]]
  return before < 0 && after > 0 ? b[length] : Math.max(0, before - a[length], -after - a[length])
}

/** So much of what is around it a node takes at least that is put into the middle. */
const LEAST_SHARE = 0.2

/** Whether a lane runs along an axis: its steps stand beside each other there. */
const isLong = ({ width, height }: BoxArea, { size }: Axis) =>
  size === 'width' ? width > 1.5 * height : height > 1.5 * width

/** Whether the middle of a node lies in a larger one. */
const isAround = (other: BoxArea, box: BoxArea) => {
  const [x, y] = [box.x + box.width / 2, box.y + box.height / 2]
  return (
    other.width > box.width &&
    other.height > box.height &&
    x > other.x &&
    x < other.x + other.width &&
    y > other.y &&
    y < other.y + other.height
  )
}

/** How far a guide reaches beyond the two nodes. */
const OVERHANG = 10

/** The alignment guides of one canvas: at most one of each direction, shown while a node is dragged. */
export class ComponentLineManager {
  readonly lines = [HORIZONTAL, VERTICAL].map((direction) => new ComponentLine(direction, 0, 0, 0))
  /** How close two centre lines count as aligned; edges do three quarters as far apart. */
  showDistance = 8
  /** Edges count only where no centre line is near. */
  centresFirst = false
  private matches = new Map<ComponentLine, Match>()
  private nodeId?: string

  /**
   * Shows where a dragged node lines up with others. Edges are compared with the same edges, the leading one of the
   * step, and centres with centres; the centre wins a tie, and always against the edges of the same node.
   */
  showNearbyLines(nodeId: string, box: BoxArea, others: readonly BoxArea[], stepX = 0, stepY = 0) {
    this.hideLines()
    this.nodeId = nodeId
    for (const line of this.lines) {
      const axis = axes[line.direction]
      const step = line.direction === HORIZONTAL ? stepY : stepX
      const match = this.nearest(box, axis, step, others)
      if (!match) continue
      const from = Math.min(box[axis.start], match.box[axis.start]) - OVERHANG
      const to =
        Math.max(...[box, match.box].map((shown) => shown[axis.start] + shown[axis.length])) + OVERHANG
      if (line.direction === HORIZONTAL) line.updateLen(from, match.value, to - from)
      else line.updateLen(match.value, from, to - from)
      line.show()
      this.matches.set(line, match)
    }
  }

  /** The step that takes a node onto the guides that are on show for it and still close. */
  snap(nodeId: string, box: BoxArea): MovePosition {
    const step: MovePosition = {}
    if (nodeId !== this.nodeId) return step
    for (const [line, { position, value }] of this.matches) {
      const axis = axes[line.direction]
      const offset = value - lineOf(box, axis, position)
      if (distanceOf(offset, position) <= this.showDistance) step[axis.offset] = offset
    }
    return step
  }

  hideLines() {
    for (const line of this.matches.keys()) line.hide()
    this.matches.clear()
    this.nodeId = undefined
  }

  getById(id: string): ComponentLine | undefined {
    return this.lines.find((line) => line.id === id)
  }

  /** Where centres matter most, edges in line must not bring them almost into line, as those of a step and a decision. */
  private isAlmostAsLarge(box: BoxArea, other: BoxArea, { size }: Axis) {
    const apart = Math.abs(box[size] - other[size]) / 2
    return this.centresFirst && apart > 0 && apart <= 2 * this.showDistance
  }

  private nearest(box: BoxArea, axis: Axis, step: number, others: readonly BoxArea[]): Match | undefined {
    const matchesAt = (position: ComponentLinePosition, among = others): Match[] => {
      const own = lineOf(box, axis, position)
      return among.flatMap((other) => {
        const value = lineOf(other, axis, position)
        const distance = distanceOf(value - own, position)
        if (distance > this.showDistance) return []
        return { position, value, rank: distance + gapBetween(box, other, axis) / FAR, box: other }
      })
    }
    const around = others.filter((other) => isAround(other, box))
    // In the middle of a long lane nothing stands but by chance, and on a border nobody puts it.
    const middles = others.filter(
      (other) =>
        !around.includes(other) ||
        (box[axis.size] >= LEAST_SHARE * other[axis.size] && !(this.centresFirst && isLong(other, axis))),
    )
    const centres = matchesAt(ComponentLinePosition.MIDDLE, middles)
    const centred = new Set(centres.map((match) => match.box))
    // Among boxes of nearly the same size the edges are as near as the middle, which is meant.
    const apart = others.filter(
      (other) => !centred.has(other) && !around.includes(other) && !this.isAlmostAsLarge(box, other, axis),
    )
    const edge = step > 0 ? ComponentLinePosition.END : ComponentLinePosition.START
    const matches = this.centresFirst && centres.length ? centres : [...centres, ...matchesAt(edge, apart)]
    return matches.toSorted((a, b) => a.rank - b.rank)[0]
  }
}
