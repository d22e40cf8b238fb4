import type { DrawCanvas } from '@/canvas'
import { boundedDrag, type FlowNode, idsWithContent, type MoveOptions, type MovePosition } from '@/nodes'
import { clientPoint, type PressEvent } from '@/base/pointer'
import { EditorSettings } from '@/base/settings'

/**
 * Drags nodes from a press on one of them to its release; what was selected with them comes along. The pressed one lines
 * up with others, a single one shows the containers that it would fall into. Answers what ends the drag early.
 */
export function dragNodes(
  canvas: DrawCanvas,
  nodes: readonly FlowNode[],
  pressed: FlowNode,
  press: PressEvent,
): () => void {
  const single = nodes.length === 1 ? nodes[0] : undefined
  const isSelection = !!nodes[0].data.selected
  const ids = nodes.map(({ id }) => id)
  const groups = new Set(nodes.flatMap(({ group }) => group?.getRootGroup() ?? []))
  const { width, height } = canvas.viewData
  const bounds =
    single || EditorSettings.defaultSettings.autoResize
      ? undefined
      : { left: 0, right: width, top: 0, bottom: height }

  const step = (by: MovePosition, options: MoveOptions = { quiet: !single, underway: true }) => {
    for (const node of nodes) node.move(by, options)
    if (isSelection) canvas.lineLineInstance?.moveSelectedLines(by.offsetX ?? 0, by.offsetY ?? 0)
  }
  const movedIds = () => idsWithContent(nodes)
  let moved = false
  let settleLines: (() => void) | undefined
  let settleLanes: (() => void) | undefined
  const begin = () => {
    moved = true
    // The next key must not meet another node than the one in hand.
    if (!isSelection) canvas.unselectAll()
    canvas.hideComponentRelativeLine()
    canvas.beginGesture()
    for (const { data } of nodes) data.isMoving = true
    settleLines = canvas.lineLineInstance?.watchSides(...movedIds())
    settleLanes = canvas.holdTogether(nodes)
  }
  return boundedDrag(
    press,
    nodes,
    (by) => {
      if (!moved) begin()
      step(by)
      canvas.findNearbyLines(pressed.id, by.offsetX, by.offsetY)
      canvas.repaints(ids)
      for (const group of groups) group.updateStatus()
    },
    (released) => {
      if (!moved) return
      const place = released && clientPoint(released as PressEvent)
      const back = place && canvas.stepIntoView(place, nodes)
      if (back) step(back)
      for (const node of nodes) node.move({})
      if (!back) canvas.alignNodePosByComponentLine(pressed.id, (by) => step(by, { quiet: true }))
      for (const { data } of nodes) data.isMoving = false
      // Lines go to where the nodes stay.
      if (released && single) canvas.takeIntoLane(single)
      else if (released) settleLanes?.()
      settleLines?.()
      canvas.lineLineInstance?.leaveShapes(...movedIds())
      if (released) canvas.takeLooseEnds(nodes)
      canvas.lineLineInstance?.bendAround(movedIds())
      // The next keys are for what the hand has moved.
      if (released && single && !isSelection) canvas.selectNewNode(single)
      // Under the pane of a drag the drawing has heard of no moves.
      if (place) canvas.notePointer(place)
      canvas.endGesture(!!released)
    },
    bounds,
  )
}
