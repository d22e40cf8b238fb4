import type { ContainerNodeData } from './ContainerNodeData'
import { NodeType } from './nodeType'
import { buildTemplate, type ContainerRow } from './template'

// What composite nodes clone for the rows and cells that they make themselves.

const item = (type: NodeType, width: number, height: number, container: ContainerRow) =>
  buildTemplate(type, {
    shape: 'RECTANGLE',
    size: [width, height],
    flags: 'DR',
    container: { squareCorners: true, ...container },
  }) as ContainerNodeData
const row = (type: NodeType) => item(type, 120, 30, { direction: 'row' })

/** Items of lists and cells of tables. */
export const DefaultContainerNodeData = item(NodeType.COMPOSITE_CONTAINER_ITEM, 200, 200, {
  direction: 'row',
})
/** Lanes of swim pools: 300 high, and the header. */
export const DefaultSwimPoolItemData = item(NodeType.COMPOSITE_CONTAINER_ITEM, 100, 330, {
  title: '泳道',
  collapsible: false,
})
export const DefaultClassFieldNodeData = row(NodeType.CLASS_FIELD_NODE)
export const DefaultClassMethodNodeData = row(NodeType.CLASS_METHOD_NODE)
export const DefaultDbFieldNodeData = row(NodeType.DB_FIELD_NODE)
export const DefaultDbIndexNodeData = row(NodeType.DB_INDEX_NODE)
