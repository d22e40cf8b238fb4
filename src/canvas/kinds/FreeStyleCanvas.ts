import type { FlowNode } from '@/nodes'
import { beautyMainLineNodes, layOutFreely } from '../tidyDrawing'
import { BeautyDrawCanvas } from './BeautyDrawCanvas'

/** Free drawings: nodes are lined up and keep their gaps. */
export class FreeStyleCanvas extends BeautyDrawCanvas {
  override layOut(nodes: FlowNode[]) {
    layOutFreely(this, nodes, () => beautyMainLineNodes(this, nodes, 'middle', [20, 10]))
  }
}
