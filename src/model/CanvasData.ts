/*
 * Keeps what a canvas holds beside lists of what is selected in it.
 */
import type { FlowConnector, FlowGroup } from '@/canvas'
import type { FlowNode } from '@/nodes'
import { CanvasStatus } from './coreEnums'

/** The content of one canvas. */
export class CanvasData {
  status: CanvasStatus
  nodes: FlowNode[]
  selectNodes: FlowNode[] = []
  connectors: FlowConnector[]
  selectConnectors: FlowConnector[] = []
  groups: FlowGroup[] = []
  selectedGroups: FlowGroup[] = []

  /**
   * The arrays passed in are kept, not copied; groups start empty and are filled in afterwards.
   */
  constructor(status = CanvasStatus.ACTIVE, nodes: FlowNode[] = [], connectors: FlowConnector[] = []) {
    this.status = status
    this.nodes = nodes
    this.connectors = connectors
  }

  /**
   * JSON.stringify calls this by itself: selections stay out, and so does a new field until it is
   * added here.
   */
  toJSON() {
    return { status: this.status, nodes: this.nodes, connectors: this.connectors, groups: this.groups }
  }
}
