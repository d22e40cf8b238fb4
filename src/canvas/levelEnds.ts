import type { SvgConnectorLine } from '@/lines'
import { type FlowNode, MemberBoxNode } from '@/nodes'

// Lines between nodes that stay where they are become level, or upright, by their ends.

const sides = { x: ['left', 'right'], y: ['top', 'bottom'] } as const
type Axis = keyof typeof sides

/** So near a corner of its nodes no line ends well. */
const MARGIN = 10

/** Whether they are all classes or tables, which relations join at any height. */
export const areBoxes = (...nodes: FlowNode[]) => nodes.every((node) => node instanceof MemberBoxNode)

/** How far the second node stands out of one row (y) or column (x) with the first: by its middle, or an edge of a box. */
export function outOfLine(first: FlowNode, second: FlowNode, at: Axis): number {
  const [from, to] = sides[at].map((side) => second.borderPos()[side] - first.borderPos()[side])
  const middle = (from + to) / 2
  if (!areBoxes(first, second)) return middle
  return [middle, from, to].reduce((least, one) => (Math.abs(one) < Math.abs(least) ? one : least))
}

/** Brings the ends of a line onto one height, or above each other, on the sides and beside the rows where they are. */
export function levelEnds(line: SvgConnectorLine, nodes: FlowNode[], at: Axis): void {
  const [from, to] = sides[at]
  const boxes = nodes.map((node) => node.borderPos())
  const lowest = Math.max(...boxes.map((box) => box[from])) + MARGIN
  const highest = Math.min(...boxes.map((box) => box[to])) - MARGIN
  const shares = (place: number) => boxes.map((box) => (100 * (place - box[from])) / (box[to] - box[from]))
  const keepsRows = (place: number) =>
    [line.start, line.end].every(({ element, connector }, i) => {
      const { pos } = connector!
      return element!.rowAt({ ...pos, [at]: shares(place)[i] }) === element!.rowAt(pos)
    })
  const fromMiddle = ({ connector }: SvgConnectorLine['start']) => Math.abs(connector!.pos[at] - 50)
  const ends = [line.start, line.end].toSorted((a, b) => fromMiddle(a) - fromMiddle(b))
  const place = [...ends.map((end) => end[at]), (lowest + highest) / 2].find(
    (place) => place >= lowest && place <= highest && keepsRows(place),
  )
  if (place === undefined) return
  const [start, end] = shares(place).map((share) =>
    at === 'x' ? ([share] as const) : ([undefined, share] as const),
  )
  line.updateStartConnectorPos(...start)
  line.updateEndConnectorPos(...end)
}
