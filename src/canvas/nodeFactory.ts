import { reactive } from 'vue'
import { isContainerType, type NodeData, type NodeType, NodeTypeRegistry } from '@/model'
import { fittingLook, type FlowNode, keepsOwnLook, kindOf, makeNode } from '@/nodes'
import { mergeOptions } from '@/base/merge'
import type { DrawCanvas } from './DrawCanvas'

/** A new node of the type, in the drawing's default style. */
export function createNode(canvas: DrawCanvas, type: NodeType): FlowNode {
  const node = makeNode(type, canvas)
  const data = NodeTypeRegistry.get(type)?.deepClone()
  if (!data) return node
  if (takesDrawingStyle(data)) {
    const { nodeStyle, sketch } = canvas.viewExtData
    mergeOptions(fittingLook(data, nodeStyle), data.style, true)
    if (sketch.enableStroke) Object.assign(data.style, { canvasSketch: true, sketch: { ...sketch } })
  }
  node.init(reactive(data) as NodeData)
  return node
}

const takesDrawingStyle = (data: NodeData) =>
  !keepsOwnLook(data) && (!isContainerType(data.type) || !!kindOf(data.type).seeThrough)

/** A new node with a copy of the record. */
export function copyNode(canvas: DrawCanvas, record: NodeData): FlowNode {
  const data = record.deepClone()
  data.style.canvasSketch ??= false
  const node = makeNode(data.type, canvas)
  node.init(reactive(data) as NodeData)
  return node
}

/** The node of a record read from a document (`readNodeData`). */
export function recoverNode(id: string, canvas: DrawCanvas, data: NodeData): FlowNode {
  const node = makeNode(data.type, canvas, id)
  node.newCreate = false
  node.init(reactive(data) as NodeData)
  return node
}
