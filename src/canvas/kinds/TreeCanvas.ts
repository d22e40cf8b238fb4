import type { Area as Box } from '@/geometry'
import { NodeEvent } from '@/model'
import { type FlowNode, TreeNode } from '@/nodes'
import { autoResizeByNode } from '../paperSize'
import { withoutHarm } from '../withoutHarm'
import { BeautyDrawCanvas } from './BeautyDrawCanvas'

/** What a tree keeps from the edge of the paper. */
const margin = 20

/** Trees and mind maps: a tidy lays out every tree around its root. */
export class TreeCanvas extends BeautyDrawCanvas {
  /** New nodes come from the tree, not from the node picker. */
  override autoShowInsertNode() {}

  override beautyDraw() {
    if (!this.data) return
    this.layOut(this.data.nodes)
    autoResizeByNode(this, false)
    this.emit(NodeEvent.PROCESS_DATA_UPDATE)
  }

  /** Each tree spreads around its root, on the paper; one that would lie over another moves below it. */
  override layOut(nodes: FlowNode[]) {
    withoutHarm(this, () => this.spreadTrees(nodes), { mayBend: true })
  }

  private spreadTrees(nodes: FlowNode[]) {
    const roots = nodes.filter((node) => node instanceof TreeNode && !node.holder) as TreeNode[]
    const placed: Box[] = []
    for (const root of roots.sort((a, b) => a.data.style.y - b.data.style.y)) {
      root.layOutTree()
      const { left, top } = root.treeArea()
      const [offsetX, offsetY] = [left, top].map((edge) => Math.max(0, margin - edge))
      root.move({ offsetX, offsetY }, { quiet: true })
      const isOver = (other: Box) => overlap(other, root.treeArea())
      for (let other = placed.find(isOver); other; other = placed.find(isOver)) {
        root.move({ offsetY: other.bottom + root.distance - root.treeArea().top }, { quiet: true })
      }
      placed.push(root.treeArea())
    }
  }
}

const overlap = (a: Box, b: Box) =>
  a.left < b.right && b.left < a.right && a.top < b.bottom && b.top < a.bottom
