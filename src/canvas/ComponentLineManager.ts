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
  distance: number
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

/** How far a guide reaches beyond the two nodes. */
const OVERHANG = 10

/** The alignment guides of one canvas: at most one of each direction, shown while a node is dragged. */
export class ComponentLineManager {
  readonly lines = [HORIZONTAL, VERTICAL].map((direction) => new ComponentLine(direction, 0, 0, 0))
  /** How close two centre lines count as aligned; edges do three quarters as far apart. */
  showDistance = 8
  private matches = new Map<ComponentLine, Match>()
  private nodeId?: string

  /**
   * Shows where a dragged node lines up with others. Edges are compared with the same edges, the leading one of the
   * step, and centres with centres; the centre wins a tie, and always against the edges of the same node. A node without
   * steps is new: it is put somewhere by its middle.
   */
  showNearbyLines(nodeId: string, box: BoxArea, others: readonly BoxArea[], stepX?: number, stepY?: number) {
    this.hideLines()
    this.nodeId = nodeId
    for (const line of this.lines) {
      const axis = axes[line.direction]
      const step = line.direction === HORIZONTAL ? stepY : stepX
      const match = nearest(box, axis, step, others, this.showDistance)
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
}

function nearest(
  box: BoxArea,
  axis: Axis,
  step: number | undefined,
  others: readonly BoxArea[],
  reach: number,
): Match | undefined {
  const matchesAt = (position: ComponentLinePosition, among = others): Match[] => {
    const own = lineOf(box, axis, position)
    return among
      .map((other) => {
        const value = lineOf(other, axis, position)
        return { position, value, distance: distanceOf(value - own, position), box: other }
      })
      .filter(({ distance }) => distance <= reach)
  }
  const middles = matchesAt(ComponentLinePosition.MIDDLE)
  const inMiddle = new Set(middles.map((match) => match.box))
  const edge = step && step > 0 ? ComponentLinePosition.END : ComponentLinePosition.START
  // Among boxes of nearly the same size the edges are as near as the middle, which is meant.
  const apart = others.filter((other) => !inMiddle.has(other))
  const matches = step === undefined && middles.length ? middles : [...middles, ...matchesAt(edge, apart)]
  return matches.toSorted((a, b) => a.distance - b.distance)[0]
}
