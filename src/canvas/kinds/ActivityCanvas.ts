import type { FlowNode } from '@/nodes'
import { beautyMainLineNodes, layOutFreely } from '../tidyDrawing'
import { BeautyDrawCanvas } from './BeautyDrawCanvas'

export class ActivityCanvas extends BeautyDrawCanvas {
  override layOut(nodes: FlowNode[]) {
    layOutFreely(this, nodes, () => beautyMainLineNodes(this, nodes, 'middle', [40, 20], true))
  }
}
