import { DefaultSwimPoolItemData } from './compositeItems'
import { ContainerNodeData, type SavedContainerNode } from './ContainerNodeData'
import { containerFunctionTypes } from './coreEnums'
import { NodeData, type SavedNode } from './NodeData'
import { NodeType } from './nodeType'
import { functionTypeOf } from './nodeTypeMetadata'
import { NodeTypeRegistry } from './NodeTypeRegistry'

/** Whether nodes of a type hold other nodes and have a `ContainerNodeData`. */
export function isContainerType(type: number): boolean {
  return containerFunctionTypes.includes(functionTypeOf(type))
}

/** The record of a saved node, completed from the template of its type. */
export function readNodeData(saved: SavedNode | SavedContainerNode): NodeData {
  const data = (isContainerType(saved.type) ? ContainerNodeData : NodeData).getInstanceFromData(saved)
  data.afterJsonParse(templateOf(saved.type))
  return data
}

/** Types that can't be placed, and types of later versions, take what drawings don't save from the card. */
function templateOf(type: number): NodeData {
  if (type === NodeType.COMPOSITE_CONTAINER_ITEM) return DefaultSwimPoolItemData
  return NodeTypeRegistry.get(type) ?? NodeTypeRegistry.get(NodeType.CARD)!
}
