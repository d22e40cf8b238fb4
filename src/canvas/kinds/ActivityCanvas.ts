import type { FlowNode } from '@/nodes'
import { beautyMainLineNodes } from '../tidyDrawing'
import { BeautyDrawCanvas } from './BeautyDrawCanvas'

export class ActivityCanvas extends BeautyDrawCanvas {
  override layOut(nodes: FlowNode[]) {
    beautyMainLineNodes(this, nodes, 'middle', [40, 20], true)
  }
}
