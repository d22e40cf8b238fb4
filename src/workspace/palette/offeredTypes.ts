import { groupNodeTypes, type NodeType, NodeTypeGroup, NodeTypeRegistry } from '@/model'
import { kindOf } from '@/nodes'

export function isOffered(type: NodeType): boolean {
  if (!NodeTypeRegistry.has(type)) return false
  // A composite is offered once the module that makes it is there.
  const { items, make } = kindOf(type)
  return !items || !!make
}

/** What a palette category shows. */
export const typesOf = (group: NodeTypeGroup): NodeType[] => (groupNodeTypes[group] ?? []).filter(isOffered)
