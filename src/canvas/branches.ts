import { TreeChildNode, TreeNode } from '@/nodes'
import type { DrawCanvas } from './DrawCanvas'
import { findNodeById, getLine, getNodeRelativeLines } from './lookup'

/**
 * A topic of a tree hangs where its line comes from: one whose line was taken to another topic, or that a first line
 * joins to one, goes with that one from now on. Further lines between topics change nothing.
 */
export function hangBranch(canvas: DrawCanvas, topicId: string): void {
  const topic = findNodeById(canvas, topicId)
  if (!(topic instanceof TreeChildNode)) return
  if (topic.holder instanceof TreeNode && getLine(canvas, topic.holder.id, topicId)) return
  const parent = getNodeRelativeLines(canvas, topicId)
    .map(({ data }) => findNodeById(canvas, data.preNodeId))
    .find((node) => node instanceof TreeNode && node !== topic && !node.isChildOf(topic))
  if (parent instanceof TreeNode) parent.takeBranch(topic)
}
