import { toRaw } from 'vue'
import { type ComponentLine, FlowContainerNode } from '@/nodes'
import type { DrawCanvas } from './DrawCanvas'

/** While a node is dragged, guides are looked for this often, in ms. */
const SEARCH_INTERVAL = 100

const searching = new WeakSet<DrawCanvas>()

/** Shows, a moment later, where a dragged node lines up with others; the steps tell where it is heading. */
export function findNearbyLines(canvas: DrawCanvas, nodeId: string, stepX = 0, stepY = 0): void {
  if (searching.has(canvas)) return
  searching.add(canvas)
  canvas.later(() => {
    // The drag may have ended meanwhile.
    if (searching.delete(canvas)) showGuides(canvas, nodeId, stepX, stepY)
  }, SEARCH_INTERVAL)
}

function showGuides(canvas: DrawCanvas, nodeId: string, stepX: number, stepY: number) {
  const node = canvas.findNodeById(nodeId)
  if (!node?.data) return
  const excluded = new Set([node, ...(node instanceof FlowContainerNode ? node.getAllSubNodes() : [])])
  // Read past the reactive records: this runs during a drag, over all nodes.
  const others = canvas
    .data!.nodes.filter((other) => !excluded.has(other) && !toRaw(other.data).hide)
    .map((other) => toRaw(toRaw(other.data).style))
  const { componentLineManager: guides, viewData } = canvas
  guides.showNearbyLines(nodeId, node.data.style, stepX, stepY, others)
  for (const { id, data } of guides.lines) {
    if (data.visible) viewData.componentLines.add(id)
    else viewData.componentLines.delete(id)
  }
}

/** Ends a drag: the node snaps to the guides on show. */
export function alignNodePosByComponentLine(canvas: DrawCanvas, nodeId: string): void {
  const node = canvas.findNodeById(nodeId)
  const place = node?.data ? canvas.componentLineManager.snap(nodeId, node.data.style) : {}
  if (place.x !== undefined || place.y !== undefined) node!.move(place, false)
  canvas.hideComponentRelativeLine()
}

export function hideComponentRelativeLine(canvas: DrawCanvas): void {
  searching.delete(canvas)
  canvas.componentLineManager.hideLines()
  canvas.viewData.componentLines.clear()
}

export function getRelativeLineById(canvas: DrawCanvas, lineId: string): ComponentLine | undefined {
  return canvas.componentLineManager.getById(lineId)
}

/** Removes the cross that marks the centre of a node being turned. */
export function clearCrossLines(canvas: DrawCanvas): void {
  canvas
    .canvasElement()
    ?.querySelectorAll(':scope > .relative-line')
    .forEach((line) => line.remove())
}
