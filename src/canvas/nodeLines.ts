import { ContainerNodeData } from '@/model'
import { FlowContainerNode } from '@/nodes'
import type { DrawCanvas } from './DrawCanvas'
import { findNodeById, getLineById } from './lookup'
import { unSelectLineById, unSelectNodes } from './selection'

/** Shows or hides the lines of a container and of everything in it. Those to what is hidden elsewhere stay hidden. */
export function showOrHideInNodeLines(canvas: DrawCanvas, show: boolean, containerId: string): void {
  const container = findNodeById(canvas, containerId)
  if (!(container instanceof FlowContainerNode)) return
  const inner = container.getAllSubNodes()
  // What is hidden leaves the selection: the next command must not meet it unseen.
  if (!show) unSelectNodes(canvas, inner)
  const ids = [containerId, ...inner.map(({ id }) => id)]
  const isHidden = (id = '') => {
    const data = findNodeById(canvas, id)?.data
    return !!data && (data.hide || (data instanceof ContainerNodeData && data.collapse))
  }
  for (const { id, start, end } of canvas.lineLineInstance?.getNodeRelativeLines(false, ...ids) ?? []) {
    const visible = show && !isHidden(start.element?.id) && !isHidden(end.element?.id)
    if (!visible) unSelectLineById(canvas, id)
    getLineById(canvas, id)?.showOrHide(visible)
  }
}

/** Repaints the lines of a node, a container's with those of everything in it; without an id all lines. */
export function repaint(canvas: DrawCanvas, nodeId?: string, delayed = false, delay?: number): void {
  if (nodeId) repaints(canvas, [nodeId], delayed, delay)
  else canvas.lineLineInstance?.paint(undefined, undefined, delayed, delay)
}

export function repaints(canvas: DrawCanvas, nodeIds: string[], delayed = false, delay?: number): void {
  const ids = new Set<string>()
  for (const nodeId of nodeIds) {
    const node = findNodeById(canvas, nodeId)
    if (node instanceof FlowContainerNode) for (const inner of node.getAllSubNodes()) ids.add(inner.id)
    ids.add(nodeId)
  }
  canvas.lineLineInstance?.paints([...ids], delayed, delay)
}
