import { nodeMakers } from '@/canvas'
import { hasIconSet } from '@/icons'
import {
  FunctionType,
  functionTypeOf,
  getNodeTypeGroups,
  groupNodeTypes,
  type NodeType,
  NodeTypeGroup,
  NodeTypeRegistry,
} from '@/model'

/** Nodes that hold a model: they are offered once the module that makes them is there. */
const modelNodes = new Set([
  FunctionType.CLASS_NODE,
  FunctionType.CLASS_FIELD_NODE,
  FunctionType.CLASS_METHOD_NODE,
  FunctionType.DB_TABLE_NODE,
  FunctionType.DB_FIELD_NODE,
  FunctionType.DB_INDEX_NODE,
])

export function isOffered(type: NodeType): boolean {
  const kind = functionTypeOf(type)
  if (modelNodes.has(kind) && !nodeMakers.has(kind)) return false
  return NodeTypeRegistry.has(type) && getNodeTypeGroups(type).some(hasIconSet)
}

/** What a palette category shows. */
export const typesOf = (group: NodeTypeGroup): NodeType[] => (groupNodeTypes[group] ?? []).filter(isOffered)
