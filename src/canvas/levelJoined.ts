import type { Area as Box } from '@/geometry'
import type { SvgConnectorLine } from '@/lines'
import type { FlowNode } from '@/nodes'
import type { DrawCanvas } from './DrawCanvas'
import { areBoxes, levelEnds, outOfLine } from './levelEnds'
import { getNodeRelativeLines } from './lookup'
import { isMovable } from './tidyRules'

// Nodes that a line joins almost level, or almost upright, come into line.

/** So far out of line, nodes that are joined were meant to stand in one. */
const SLANT = 25
/** Of classes and tables, which are larger: about a row. */
const BOX_SLANT = 35

/** A line between nodes of which one can move onto the level of the other. */
interface Joint {
  line: SvgConnectorLine
  from: FlowNode
  to: FlowNode
  at: 'x' | 'y'
  /** How far the second node has to come back; 0 where the line is level or upright, or is meant to be neither. */
  by: number
  isLevel: boolean
  /** It is slanted, and its nodes stay where they are: its ends can move. */
  canLevelEnds: boolean
}

/** Whether the end of a line lies at a side of a box from which a level, or upright, line can go on. */
const isBeside = (at: 'x' | 'y', { left, top, right, bottom }: Box, place: number) =>
  at === 'y' ? place > top + 1 && place < bottom - 1 : place > left + 1 && place < right - 1

/** Whether it starts or ends where others do, too. */
const isInFan = (line: SvgConnectorLine) =>
  [line.start, line.end].some(({ element, connector }) =>
    [...element!.inConnectorLines, ...element!.outConnectorLines].some(
      (other) => other !== line && [other.start.connector, other.end.connector].includes(connector),
    ),
  )

function findJoints({ data, lineLineInstance: layer }: DrawCanvas, nodes: FlowNode[]): Joint[] {
  const known = new Map(data!.nodes.map((node) => [node.id, node]))
  layer?.followNodes()
  return (layer?.getNodeRelativeLines(true, ...nodes.map(({ id }) => id)) ?? []).flatMap((line) => {
    const [from, to] = [line.startElement, line.endElement].map((element) => known.get(element?.id ?? ''))
    if (!from || !to || from === to || !isMovable(from) || !isMovable(to)) return []
    const [a, b] = [from.borderPos(), to.borderPos()]
    const at = a.right < b.left || b.right < a.left ? 'y' : a.bottom < b.top || b.bottom < a.top ? 'x' : null
    if (!at) return []
    const slant = at === 'y' ? line.yEnd - line.yStart : line.xEnd - line.xStart
    const apart = outOfLine(from, to, at)
    const isBoxes = areBoxes(from, to)
    const isNear = Math.abs(apart) <= (isBoxes ? BOX_SLANT : SLANT)
    // The ends may lie at very different heights of their nodes, which then can only be levelled themselves.
    const leadsAcross =
      isBeside(at, a, at === 'y' ? line.yStart : line.xStart) &&
      isBeside(at, b, at === 'y' ? line.yEnd : line.xEnd)
    const canLevelLine =
      leadsAcross && (Math.abs(slant) <= SLANT || (isNear && Math.abs(slant - apart) <= SLANT))
    // Classes and tables come into line themselves, and their relations by their ends.
    const offset = canLevelLine && !isBoxes ? slant : isNear ? apart : 0
    const by = Math.min(Math.abs(offset), Math.abs(apart)) < 1 ? 0 : offset
    const isSlanted = Math.abs(slant) >= 1
    const isLevel = !isSlanted && !(isBoxes && by)
    const isMeant = !isBoxes && Math.abs(slant) > SLANT && !line.start.auto && !line.end.auto
    const canLevelEnds = isSlanted && Math.abs(apart) <= 1 && leadsAcross && !isMeant && !isInFan(line)
    return [{ line, from, to, at, by, isLevel, canLevelEnds }]
  })
}

/** Lines that are almost level or upright themselves, or whose nodes stand almost level or above each other. */
export const slantedLines = (canvas: DrawCanvas, nodes: FlowNode[]) =>
  findJoints(canvas, nodes).filter(({ by }) => by)

/** What is still slanted between nodes that stay where they are. */
export function levelLines(canvas: DrawCanvas, nodes: FlowNode[]) {
  for (const { line, from, to, at, canLevelEnds } of findJoints(canvas, nodes)) {
    if (canLevelEnds) levelEnds(line, [from, to], at)
  }
}

/** Of two nodes the one with fewer lines comes to the other, with all that already stands level with it. */
export function levelJoined(canvas: DrawCanvas, nodes: FlowNode[]): void {
  const linesOf = ({ id }: FlowNode) => getNodeRelativeLines(canvas, id).length
  const tried = new Set<string>()
  for (;;) {
    const joints = findJoints(canvas, nodes)
    const next = joints.find(({ from, to, by }) => by && !tried.has(`${from.id} ${to.id}`))
    if (!next) return levelLines(canvas, nodes)
    const { from, to, at, by } = next
    tried.add(`${from.id} ${to.id}`)
    const [node, other, offset] = linesOf(from) < linesOf(to) ? [from, to, by] : [to, from, -by]
    const row = new Set([node])
    // The set grows while it is gone through.
    for (const member of row) {
      for (const joint of joints) {
        if (!joint.isLevel || joint.at !== at) continue
        if (joint.from === member) row.add(joint.to)
        if (joint.to === member) row.add(joint.from)
      }
    }
    if (row.has(other)) continue
    for (const member of row) {
      member.move(at === 'y' ? { offsetY: offset } : { offsetX: offset }, { quiet: true })
    }
  }
}
