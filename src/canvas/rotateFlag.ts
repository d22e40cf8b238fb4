import type { FlowNode } from '@/nodes'
import type { DrawCanvas } from './DrawCanvas'

/** Places the rotation handle at the upper right corner of a node, of the one it belongs to when none is given. */
export function updateRotateFlagPos(canvas: DrawCanvas, node?: FlowNode): void {
  const { rotate } = canvas.viewExtData
  if (node?.data.isComposite || node?.data.isCompositeItem) {
    rotate.rotateSelectedNode = undefined
    rotate.showRotate = false
    return
  }
  const shown = node ?? rotate.rotateSelectedNode
  if (!shown?.data) return
  const centre = shown.centerPos()
  const corners = [shown.leftTop(), shown.rightTop(), shown.rightBottom(), shown.leftBottom()]
  const corner = corners.find(({ x, y }) => x >= centre.x && y <= centre.y) ?? corners[1]
  rotate.pos = { x: corner.x + 10, y: corner.y - 20 }
}
