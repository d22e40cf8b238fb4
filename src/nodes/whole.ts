import { FlowContainerNode } from './FlowContainerNode'
import type { FlowNode } from './FlowNode'

/** Whether one of the holders holds the node, at any depth. */
export function isHeldBy(holders: ReadonlySet<FlowNode>, node: FlowNode): boolean {
  let above = node.holder
  while (above && !holders.has(above)) above = above.holder
  return !!above
}

/**
 * What goes and stays with a node: it alone, or all of the group that it belongs to. What a container holds comes with
 * it.
 */
export function wholeOf(node: FlowNode): FlowNode[] {
  if (!node.group) return node.data.isCompositeItem ? [] : [node]
  const members = new Set(node.group.getRootGroup().getAllNodes())
  return [...members].filter((member) => !member.data.isCompositeItem && !isHeldBy(members, member))
}

/** The ids of nodes and of all that they hold, which a gesture with them moves. */
export function idsWithContent(nodes: readonly FlowNode[]): string[] {
  const content = nodes.flatMap((node) => (node instanceof FlowContainerNode ? node.getAllSubNodes() : []))
  return [...nodes, ...content].map(({ id }) => id)
}
