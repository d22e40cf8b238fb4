import type { Point } from '@/geometry'
import type { ConnectionOptions, SvgConnectorLine } from '@/lines'
import type { CanvasMode, NodeEvent, NodeType, SketchOptions } from '@/model'
import type { FlowNode } from './FlowNode'

/** A node's layer, 0 without one, and its place among the nodes, which decides between equal layers. */
export interface NodeLayer {
  zIndex: number
  autoZIndex: number
}

/** The anchors where a new line starts and ends. */
export type ConnectionEnds = Pick<ConnectionOptions, 'sourceConnector' | 'targetConnector'>

/** A line of the drawing. */
interface DrawnLine {
  connectorLine?: SvgConnectorLine
}

/** Nodes that are selected, dragged and resized together. */
export interface NodeGroup {
  readonly id: string
  readonly selected: boolean
  addNode(node: FlowNode): unknown
  removeNode(nodeId: string): unknown
  /** The outermost group around it, or itself. */
  getRootGroup(): NodeGroup
  /** The members at every depth. */
  getAllNodes(): FlowNode[]
  /** Draws its frame for its present state and place. */
  updateStatus(): unknown
}

/** Makes node objects of the class that a node type asks for. */
export interface NodeFactory {
  createCommonFlowNode(canvas: NodeCanvas | undefined, type: NodeType): FlowNode
}

/** What nodes need of the drawing they stand in. */
export interface NodeCanvas {
  readonly id: string
  /** Its channel on the event bus. */
  readonly autoId: string
  readonly viewData: { mode: CanvasMode; scale: number }
  readonly viewExtData: { sketch: SketchOptions }
  readonly lineLineInstance?: {
    updateRotateAngle(nodeId: string, degrees: number): unknown
    /** Before a node gets another size: answers what keeps the lines straight that run straight to it. */
    holdStraight(nodeId: string, follow?: (height: number) => number): () => void
  }
  readonly factory: NodeFactory
  readonly data?: { readonly nodes: readonly FlowNode[] }

  emit(event: NodeEvent, data?: unknown): unknown
  /** Runs an action later, unless the canvas has gone by then. */
  later(action: () => void, ms: number): unknown
  /** The place of a pointer event in canvas units. */
  canvasPoint(event: { clientX: number; clientY: number }): Point

  /** Opens the text of a node for writing. */
  editText(node: FlowNode): unknown
  /** Ends the writing that is under way. */
  endWriting(): unknown

  findNodeById(nodeId: string): FlowNode | undefined | null
  addNode(node: FlowNode, emitEvent?: boolean): unknown
  /** Removes a node and, with a container, everything in it. */
  removeNode(nodeId: string, emitEvent?: boolean): unknown
  /** Every container, in the order of the node list. Asked at each step of a drag. */
  getAllContainerNodes(): readonly FlowNode[]
  getNodezIndex(nodeId: string): NodeLayer
  setNodezIndex(nodeId: string, zIndex: number, cascade?: boolean): unknown

  topLayer(nodeId: string): unknown
  upLayer(nodeId: string): unknown
  downLayer(nodeId: string): unknown
  bottomLayer(nodeId: string): unknown

  enableSource(nodeId: string): unknown
  enableTarget(nodeId: string): unknown
  showNodeAnchors(nodeId: string): unknown
  hideNodeAnchors(nodeId: string, keepHovered?: boolean): unknown

  /** A node looks another way: it may hide what lies on it, or be hidden. */
  lookChanged(): unknown
  repaint(nodeId?: string, delayed?: boolean, delay?: number): unknown
  getLine(sourceId: string, targetId: string): DrawnLine | undefined | null
  addConnectLine(sourceId: string, targetId: string, ends?: ConnectionEnds): DrawnLine | undefined | null
  showOrHideInNodeLines(show: boolean, containerId: string): unknown

  hideComponentRelativeLine(): unknown
}
