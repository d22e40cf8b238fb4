import type { Area } from '@/geometry'
import { CLICK_SLIP, followPointer, type PressEvent } from '@/base/pointer'
import type { FlowNode } from '../FlowNode'
import { WholeSteps } from './ResizeOffsetLimiter'

/**
 * Drags nodes together. The steps are in canvas units, cut so that no node leaves the bounds; the caller moves the
 * nodes. Answers what ends the drag early.
 */
export function boundedDrag(
  press: PressEvent,
  nodes: readonly FlowNode[],
  onMove: (step: { offsetX: number; offsetY: number }) => void,
  /** Without an event the drag was given up. */
  onEnd: (released?: Event) => void,
  bounds?: Area,
): () => void {
  const scale = nodes[0]?.canvasInstance?.viewData.scale || 1
  const whole = new WholeSteps()
  return followPointer(press, {
    slip: CLICK_SLIP,
    scrolls: true,
    move(dx, dy) {
      const { x, y } = whole.next(dx / scale, dy / scale)
      if (x || y) onMove(boundStep(nodes, x, y, bounds))
    },
    end: onEnd,
  })
}

export function boundStep(nodes: readonly FlowNode[], offsetX: number, offsetY: number, bounds?: Area) {
  if (!bounds) return { offsetX, offsetY }
  for (const node of nodes) {
    const box = node.borderPos()
    offsetX = within(offsetX, box.left - bounds.left, bounds.right - box.right)
    offsetY = within(offsetY, box.top - bounds.top, bounds.bottom - box.bottom)
  }
  return { offsetX, offsetY }
}

/** The step as far as there is room before and after; a box that is outside already may only come back. */
const within = (step: number, before: number, after: number) =>
  step < 0 ? -Math.min(-step, Math.max(0, before)) : Math.min(step, Math.max(0, after))
