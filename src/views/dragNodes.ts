import type { DrawCanvas } from '@/canvas'
import { boundedDrag, FlowContainerNode, type FlowNode } from '@/nodes'
import { clientPoint, type PressEvent } from '@/base/pointer'
import { EditorSettings } from '@/base/settings'

/**
 * Drags nodes from a press to its release; what was selected with them comes along. A single one lines up with others
 * and shows the containers that it would fall into. Answers what ends the drag early.
 */
export function dragNodes(canvas: DrawCanvas, nodes: readonly FlowNode[], press: PressEvent): () => void {
  const single = nodes.length === 1 ? nodes[0] : undefined
  const isSelection = !!nodes[0].data.selected
  const ids = nodes.map(({ id }) => id)
  const groups = new Set(nodes.flatMap(({ group }) => group?.getRootGroup() ?? []))
  const { width, height } = canvas.viewData
  const bounds =
    single || EditorSettings.defaultSettings.autoResize
      ? undefined
      : { left: 0, right: width, top: 0, bottom: height }

  const step = (by: { offsetX: number; offsetY: number }) => {
    for (const node of nodes) node.move(by, { quiet: !single, underway: true })
    if (isSelection) canvas.lineLineInstance?.moveSelectedLines(by.offsetX, by.offsetY)
  }
  let moved = false
  const begin = () => {
    moved = true
    // The next key must not meet another node than the one in hand.
    if (!isSelection) canvas.unselectAll()
    canvas.hideComponentRelativeLine()
    canvas.beginGesture()
    for (const { data } of nodes) data.isMoving = true
  }
  return boundedDrag(
    press,
    nodes,
    (by) => {
      if (!moved) begin()
      step(by)
      if (single) canvas.findNearbyLines(single.id, by.offsetX, by.offsetY)
      canvas.repaints(ids)
      for (const group of groups) group.updateStatus()
    },
    (released) => {
      if (!moved) return
      const place = released && clientPoint(released as PressEvent)
      const back = place && canvas.stepIntoView(place, nodes)
      if (back) step(back)
      for (const node of nodes) node.move({})
      if (single && !back) canvas.alignNodePosByComponentLine(single.id)
      for (const { data } of nodes) data.isMoving = false
      const content = nodes.flatMap((node) =>
        node instanceof FlowContainerNode ? node.getAllSubNodes() : [],
      )
      canvas.lineLineInstance?.leaveShapes(...[...nodes, ...content].map(({ id }) => id))
      // Under the pane of a drag the drawing has heard of no moves.
      if (place) canvas.notePointer(place)
      canvas.endGesture(!!released)
    },
    bounds,
  )
}
