import { ref, shallowReactive } from 'vue'
import type { FlowNode } from '@/nodes'
import { CanvasStatus } from '@/model'
import type { FlowConnector } from './FlowConnector'
import type { FlowGroup } from './FlowGroup'

/** The content of one canvas, and what of it is selected; bars and panes follow the selection. */
export class CanvasData {
  status: CanvasStatus
  nodes: FlowNode[]
  readonly selectNodes: FlowNode[] = shallowReactive([])
  connectors: FlowConnector[]
  readonly selectConnectors: FlowConnector[] = shallowReactive([])
  readonly groups: FlowGroup[] = shallowReactive([])
  /** Id of the node or line that was selected last. */
  readonly lastSelected = ref('')

  constructor(status = CanvasStatus.ACTIVE, nodes: FlowNode[] = [], connectors: FlowConnector[] = []) {
    this.status = status
    this.nodes = nodes
    this.connectors = connectors
  }

  get selectedGroups(): FlowGroup[] {
    return this.groups.filter((group) => group.selected)
  }

  toJSON() {
    return { status: this.status, nodes: this.nodes, connectors: this.connectors, groups: this.groups }
  }
}
