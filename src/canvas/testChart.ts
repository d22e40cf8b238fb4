import { AnchorPosition } from '@/geometry'
import { takeBestSides } from '@/lines/bestSides'
import { settleNew } from '@/lines/settleLine'
import { AnchorPositionType, DiagramType, NodeType } from '@/model'
import type { FlowNode } from '@/nodes'
import type { DrawCanvas } from './DrawCanvas'
import { addBox, openCanvas } from './testCanvas'

/** For tests: draws arrows from side to side, as a hand does. */
export const joinsOn =
  (canvas: DrawCanvas) =>
  (from: FlowNode, leaves: AnchorPosition, to: FlowNode, enters: AnchorPosition, word?: string) => {
    const line = canvas.addConnectLine(from.id, to.id, {
      sourceConnector: [AnchorPositionType.BORDER_RELATIVE, leaves],
      targetConnector: [AnchorPositionType.BORDER_RELATIVE, enters],
    })!.connectorLine!
    takeBestSides(line)
    settleNew(line)
    if (word) line.setMiddleDesc(word)
    return line
  }

/**
 * For tests: draws a flowchart of steps like 'name x y', decisions with a question mark, and arrows like 'name SIDE name
 * SIDE word'.
 */
export function drawChart(steps: string[], arrows: string[], pool?: [number, number, number, number]) {
  const canvas = openCanvas(DiagramType.PROCESS_DIAGRAM)
  if (pool) addBox(canvas, pool, NodeType.VERTICAL_SWIM_POOL)
  const drawn = new Map(
    steps.map((step) => {
      const [name, x, y] = step.split(' ')
      return [
        name,
        name.endsWith('?')
          ? addBox(canvas, [+x - 80, +y - 40, 160, 80], NodeType.CONDITION)
          : addBox(canvas, [+x - 60, +y - 20, 120, 40]),
      ]
    }),
  )
  const side = (name: string) => AnchorPosition[`${name}_MIDDLE` as keyof typeof AnchorPosition]
  const lines = arrows.map((arrow) => {
    const [from, leaves, to, enters, word] = arrow.split(' ')
    return joinsOn(canvas)(drawn.get(from)!, side(leaves), drawn.get(to)!, side(enters), word)
  })
  return { canvas, lines, steps: drawn }
}

/** For tests: the same, tidied. */
export function drawAndTidy(...chart: Parameters<typeof drawChart>) {
  const drawn = drawChart(...chart)
  drawn.canvas.beautyDraw()
  return drawn
}

/** For tests: moves the middle of a step to a place, as a hand does. */
export function moveTo(canvas: DrawCanvas, step: FlowNode, x: number, y: number) {
  const lines = canvas.lineLineInstance!
  const settle = lines.watchSides(step.id)
  step.move({ x: x - step.width() / 2, y: y - step.height() / 2 })
  settle()
  lines.bendAround([step.id])
}
