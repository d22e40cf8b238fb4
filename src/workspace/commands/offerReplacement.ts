import type { DrawCanvas } from '@/canvas'
import {
  functionTypeOf,
  getNodeTypeGroups,
  groupNodeTypes,
  type NodeType,
  NodeTypeGroup,
  nodeTypeMetadata,
} from '@/model'
import type { FlowNode } from '@/nodes'

const { CONTAINER, BASE_PROCESS, ARROW, COMMON_GRAPH, SHAPE } = NodeTypeGroup
const shapes = [SHAPE, COMMON_GRAPH, BASE_PROCESS]

/**
 * Which categories can replace a type, by the first category that holds it; "alike": its types of the same function.
 * Those can also replace a type that stands in no category.
 */
const offers: [NodeTypeGroup, NodeTypeGroup[] | 'alike'][] = [
  [CONTAINER, 'alike'],
  [BASE_PROCESS, [BASE_PROCESS, SHAPE, COMMON_GRAPH]],
  [ARROW, [ARROW]],
  [COMMON_GRAPH, [COMMON_GRAPH, SHAPE, BASE_PROCESS]],
  [NodeTypeGroup.ARCHITECTURE, 'alike'],
  [NodeTypeGroup.SEQUENCE_DIAGRAM, 'alike'],
  [NodeTypeGroup.CLASS_DIAGRAM, 'alike'],
  [NodeTypeGroup.ER_DIAGRAM, 'alike'],
  [NodeTypeGroup.TREE, 'alike'],
]

/** The categories, or else the single types, that a node of a type can become. */
function replacementsOf(type: NodeType): { groups: NodeTypeGroup[]; types: NodeType[] } {
  const [group, offer] = offers.find(([group]) => groupNodeTypes[group].includes(type)) ?? []
  const isShape = groupNodeTypes[SHAPE].includes(type)
  const alike = (other: number) => functionTypeOf(other) === functionTypeOf(type)
  if (!getNodeTypeGroups(type).length)
    return { groups: [], types: Object.keys(nodeTypeMetadata).map(Number).filter(alike) }
  if (group !== undefined && offer === 'alike') {
    return { groups: isShape ? shapes : [], types: groupNodeTypes[group].filter(alike) }
  }
  const groups = [...((offer as NodeTypeGroup[]) ?? getNodeTypeGroups(type)), ...(isShape ? shapes : [])]
  return { groups: [...new Set(groups)], types: [] }
}

/** Shows the types that can take a node's place, beside it. */
export function offerReplacement({ viewData }: DrawCanvas, { id, data }: FlowNode) {
  const { groups, types } = replacementsOf(data.type)
  Object.assign(viewData, {
    selectedNodeId: id,
    selectedNodeType: data.type,
    selectNodeData: data,
    replaceTypes: groups,
    replaceNodeTypes: types,
    replaceNodeShow: true,
  })
}
