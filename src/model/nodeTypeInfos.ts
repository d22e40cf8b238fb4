import { getNodeTypeGroups } from './categories'
import type { NodeTypeGroup } from './nodeTypeGroup'
import { nodeTypeMetadata, type NodeTypeMetadata } from './nodeTypeMetadata'

export interface NodeTypeInfo extends NodeTypeMetadata {
  type: number
  groupTypes: NodeTypeGroup[]
}

/** Every node type with its facts and categories, in ascending order of its value. */
export const nodeTypeInfos: NodeTypeInfo[] = Object.entries(nodeTypeMetadata).map(([key, metadata]) => ({
  type: +key,
  ...metadata!,
  groupTypes: getNodeTypeGroups(+key),
}))
