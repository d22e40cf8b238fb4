import type { Phrase } from '@/plugins/locales'
import { offerNodeType } from './categories'
import { containerFunctionTypes, type FunctionType } from './coreEnums'
import type { NodeTypeGroup } from './nodeTypeGroup'
import { type NodeTypeMetadata, nodeTypeMetadata } from './nodeTypeMetadata'
import { nodeTypeInfos } from './nodeTypeInfos'
import { libraryRows } from './NodeTypeRegistry'
import type { TemplateRow } from './template'

/** A node type in one piece: what the tables here say of the others. */
export interface NewNodeType extends Pick<NodeTypeMetadata, 'keywords'> {
  type: number
  name: Phrase
  /** The palette category that offers it. */
  category: NodeTypeGroup
  template: TemplateRow
}

/** Enters the node types that a kind of node brings along. */
export function addNodeTypes(functionType: FunctionType, types: NewNodeType[]) {
  for (const { type, name, keywords, category, template } of types) {
    nodeTypeMetadata[type] = { name, keywords, functionType }
    libraryRows.set(type, template)
    offerNodeType(category, type)
    nodeTypeInfos.push({ type, name, keywords, functionType, groupTypes: [category] })
    if (template.container && !containerFunctionTypes.includes(functionType))
      containerFunctionTypes.push(functionType)
  }
}
