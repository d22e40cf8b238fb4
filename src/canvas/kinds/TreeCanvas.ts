import { NodeEvent } from '@/model'
import { type FlowNode, TreeNode } from '@/nodes'
import { BeautyDrawCanvas } from './BeautyDrawCanvas'

/** Trees and mind maps: a tidy lays out every tree around its root. */
export class TreeCanvas extends BeautyDrawCanvas {
  /** New nodes come from the tree, not from the node picker. */
  override autoShowInsertNode() {}

  override beautyDraw() {
    if (!this.data) return
    this.layOut(this.data.nodes)
    this.autoResizeByNode(false)
    this.emit(NodeEvent.PROCESS_DATA_UPDATE)
  }

  override layOut(nodes: FlowNode[]) {
    for (const root of nodes) if (root instanceof TreeNode && !root.holder) root.layOutTree()
  }
}
