import type { NodeTypeRepo } from '../template'

/** Rectangle containers, lists, tables, swim pools and database tables. */
export const ContainerNodeTypeRepo: NodeTypeRepo = {
  RECTANGLE_CONTAINER: {
    shape: 'RECTANGLE',
    size: [160, 200],
    container: { title: '标题', collapsible: false },
  },
  COLLAPSE_RECTANGLE_CONTAINER: { shape: 'RECTANGLE', size: [160, 200], container: { title: '标题' } },
  HORIZONTAL_RECTANGLE_CONTAINER: {
    shape: 'RECTANGLE',
    size: [200, 140],
    container: { direction: 'row', title: '标题', collapsible: false },
  },
  COLLAPSE_HORIZONTAL_RECTANGLE_CONTAINER: {
    shape: 'RECTANGLE',
    size: [200, 140],
    container: { direction: 'row', title: '标题' },
  },
  HORIZONTAL_LIST_CONTAINER: {
    shape: 'RECTANGLE',
    size: [140, 150],
    composite: true,
    container: { title: '列表' },
  },
  VERTICAL_LIST_CONTAINER: {
    shape: 'RECTANGLE',
    size: [150, 140],
    composite: true,
    container: { direction: 'row', title: '列表' },
  },
  HORIZONTAL_TABLE_CONTAINER: {
    shape: 'RECTANGLE',
    size: [300, 150],
    composite: true,
    container: { title: '表格', squareCorners: true },
  },
  VERTICAL_TABLE_CONTAINER: {
    shape: 'RECTANGLE',
    size: [330, 120],
    composite: true,
    container: { direction: 'row', title: '表格', squareCorners: true },
  },
  VERTICAL_SWIM_POOL: {
    shape: 'RECTANGLE',
    size: [300, 400],
    composite: true,
    container: { title: '泳池', squareCorners: true },
  },
  HORIZONTAL_SWIM_POOL: {
    shape: 'RECTANGLE',
    size: [460, 300],
    composite: true,
    container: { direction: 'row', title: '泳池', squareCorners: true },
  },
  HORIZONTAL_RECTANGLE_CONTAINER_NO_HEADER: {
    shape: 'RECTANGLE',
    size: [200, 200],
    container: { direction: 'row' },
  },
  DB_TABLE_NODE: {
    shape: 'RECTANGLE',
    size: [290, 160],
    composite: true,
    container: { title: 'Table' },
  },
  DB_TABLE_NODE_CONTAINS_INDEX: {
    shape: 'RECTANGLE',
    size: [290, 200],
    composite: true,
    container: { title: 'Table', otherParams: { otherParams: { fieldCount: 3, indexCount: 2 } } },
  },
}
