import type { FlowNode } from '@/nodes'
import type { DrawCanvas } from './DrawCanvas'

/** Gives the rotation handle to a node, or to none. Composites, their items and members of groups are not turned. */
export function giveRotateFlag(canvas: DrawCanvas, node?: FlowNode): void {
  const { rotate } = canvas.viewExtData
  const turns = !!node && !node.inGroup && !node.data.isComposite && !node.data.isCompositeItem
  rotate.rotateSelectedNode = turns ? node : undefined
  if (turns) updateRotateFlagPos(canvas)
  else rotate.showRotate = false
}

/** Places the rotation handle at the upper right corner of its node. */
export function updateRotateFlagPos({ viewExtData: { rotate } }: DrawCanvas): void {
  const node = rotate.rotateSelectedNode
  if (!node?.data) return
  const centre = node.centerPos()
  const corners = [node.leftTop(), node.rightTop(), node.rightBottom(), node.leftBottom()]
  const corner = corners.find(({ x, y }) => x >= centre.x && y <= centre.y) ?? corners[1]
  rotate.pos = { x: corner.x + 10, y: corner.y - 20 }
}
