import type { FlowNode } from '@/nodes'
import { layOutFlow } from '../tidyFlow'
import { BeautyDrawCanvas } from './BeautyDrawCanvas'

/** Its steps are tidied as those of a flowchart. */
export class ActivityCanvas extends BeautyDrawCanvas {
  override layOut(nodes: FlowNode[]) {
    layOutFlow(this, nodes)
  }
}
