import type { FlowNode } from '@/nodes'
import { beautyMainLineNodes } from '../beautify'
import { DrawCanvas } from '../DrawCanvas'
import { autoConnectNextNode } from '../nodeCommands'

/** The canvas of architecture diagrams, and the base of those that have no main direction. */
export class BeautyDrawCanvas extends DrawCanvas {
  override layOut(nodes: FlowNode[]) {
    const ends = beautyMainLineNodes(this, nodes, 'end', [10, 6])
    beautyMainLineNodes(this, nodes, 'start', [10, 6], false, ends)
    beautyMainLineNodes(this, nodes, 'middle', [20, 10], true)
  }

  /** The new node stays where it was put. */
  override autoConnectNextNode(node: FlowNode) {
    autoConnectNextNode(this, node, false)
  }
}
