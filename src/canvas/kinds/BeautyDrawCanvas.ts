import type { FlowNode } from '@/nodes'
import { DrawCanvas } from '../DrawCanvas'
import { beautyMainLineNodes, layOutFreely } from '../tidyDrawing'

/** The canvas of architecture diagrams, and the base of those that have no main direction. */
export class BeautyDrawCanvas extends DrawCanvas {
  override readonly isFlow = false

  override layOut(nodes: FlowNode[]) {
    const settled = { x: new Set<FlowNode>(), y: new Set<FlowNode>() }
    layOutFreely(this, nodes, () => {
      beautyMainLineNodes(this, nodes, 'middle', [20, 10], true, settled)
      // Boxes of different sizes share an edge rather than their centre.
      beautyMainLineNodes(this, nodes, 'start', [10, 6], false, settled)
      beautyMainLineNodes(this, nodes, 'end', [10, 6], false, settled)
    })
  }
}
