import { reactive } from 'vue'
import {
  FunctionType,
  functionTypeOf,
  isContainerType,
  type NodeData,
  NodeType,
  NodeTypeRegistry,
  ShapeType,
} from '@/model'
import { FlowContainerNode, FlowNode } from '@/nodes'
import { mergeOptions } from '@/base/merge'
import type { DrawCanvas } from './DrawCanvas'
import { nodeMakers } from './registry'

/** Containers without a ground of their own: they take the drawing's default style as plain nodes do. */
export const seeThroughKinds: ReadonlySet<FunctionType> = new Set([
  FunctionType.SIMPLE_CONTAINER,
  FunctionType.SEQUENCE_LIFE_LINE,
  FunctionType.SEQUENCE_ACTIVATION,
  FunctionType.TREE_ROOT_NODE,
  FunctionType.TREE_CHILD_NODE,
  FunctionType.CLASS_FIELD_NODE,
  FunctionType.CLASS_METHOD_NODE,
  FunctionType.DB_INDEX_NODE,
  FunctionType.DB_FIELD_NODE,
])
const transparent = ['transparent', 'rgba(255,255,255,0)']

function makeNode(canvas: DrawCanvas, type: NodeType, id?: string): FlowNode {
  const make = nodeMakers.get(functionTypeOf(type))
  if (make) return make(canvas, id)
  return isContainerType(type) ? new FlowContainerNode(canvas, id) : new FlowNode(canvas, id)
}

/** A new node of the type, in the drawing's default style. */
export function createNode(canvas: DrawCanvas, type: NodeType): FlowNode {
  const node = makeNode(canvas, type)
  const data = NodeTypeRegistry.get(type)?.deepClone()
  if (!data) return node
  if (takesDrawingStyle(data)) {
    const { nodeStyle, sketch } = canvas.viewExtData
    mergeOptions(nodeStyle, data.style, true)
    if (sketch.enableStroke) Object.assign(data.style, { canvasSketch: true, sketch: { ...sketch } })
  }
  node.init(reactive(data) as NodeData)
  return node
}

function takesDrawingStyle({ type, style }: NodeData): boolean {
  if (style.shape === ShapeType.TEXT || type === NodeType.RECTANGLE_PICTURE || type === NodeType.COMMENT) {
    return false
  }
  if (!isContainerType(type)) return true
  return seeThroughKinds.has(functionTypeOf(type)) && !transparent.includes(style.fill ?? '')
}

/** A new node with a copy of the record. */
export function copyNode(canvas: DrawCanvas, record: NodeData): FlowNode {
  const data = record.deepClone()
  data.style.canvasSketch ??= false
  const node = makeNode(canvas, data.type)
  node.init(reactive(data) as NodeData)
  return node
}

/** The node of a record read from a document (`readNodeData`). */
export function recoverNode(id: string, canvas: DrawCanvas, data: NodeData): FlowNode {
  const node = makeNode(canvas, data.type, id)
  node.newCreate = false
  node.init(reactive(data) as NodeData)
  return node
}
