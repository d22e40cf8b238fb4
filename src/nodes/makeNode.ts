import { isContainerType } from '@/model'
import { FlowContainerNode } from './FlowContainerNode'
import { FlowNode } from './FlowNode'
import type { NodeCanvas } from './nodeCanvas'
import { kindOf } from './NodeKind'

/** The node object for a type, without a record. A preview stands on no canvas. */
export function makeNode(type: number, canvas?: NodeCanvas, id?: string, preview?: boolean): FlowNode {
  const { make } = kindOf(type)
  if (make) return make(canvas, id, preview)
  return isContainerType(type) ? new FlowContainerNode(canvas, id) : new FlowNode(canvas, id)
}
