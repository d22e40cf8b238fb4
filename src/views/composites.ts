import { type ContainerNodeData, FunctionType, functionTypeOf } from '@/model'
import { CompositeListNode, type CompositeNode, CompositeSwimPoolNode, CompositeTableNode } from '@/nodes'
import { LocaleUtil } from '@/plugins/locales'

/**
 * Makes composite nodes that stand on no canvas, for palette cells and samples. The class and table models enter
 * theirs when they load.
 */
export const previewComposites = new Map<FunctionType, () => CompositeNode>([
  [FunctionType.LIST_CONTAINER, () => new CompositeListNode(undefined, true)],
  [FunctionType.TABLE_CONTAINER, () => new CompositeTableNode(undefined, true)],
  [FunctionType.SWIM_POOL, () => new CompositeSwimPoolNode(undefined, true)],
])

export function previewComposite(data: ContainerNodeData): CompositeNode | undefined {
  const node = previewComposites.get(functionTypeOf(data.type))?.()
  node?.init(data)
  node?.initItems()
  return node
}

/** What a table's rows and columns are called. The English dictionary has the two words the other way round. */
export const rowAndColumn = (): [string, string] => (LocaleUtil.isChinese() ? ['行', '列'] : ['列', '行'])
