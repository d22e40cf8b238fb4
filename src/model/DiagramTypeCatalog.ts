/*
 * Builds, once while the module loads, a read-only map from each diagram kind to its palette
 * categories, its group and, for some kinds, its line kinds under names of their own. The facts
 * stand in a compact table that one pass expands into full records, adding the names from the
 * diagram and category tables. Position carries meaning: a row's place sets the kind's order, and
 * the sequence of categories and lines within a row is kept in the result.
 */
import type { Phrase } from '@/plugins/locales'
import { nodeTypeGroupInfo } from './categories'
import { DiagramType, diagramTypeNames } from './diagramType'
import { LineType } from './lineType'
import { NodeTypeGroup, PaletteGroup } from './nodeTypeGroup'

/**
 * The expanded form of a Row, as readers of the catalog get it.
 */
export interface DiagramTypeInfo {
  /**
   * A new kind needs an entry in diagramTypeNames: the lookup is asserted to be non-null, so a
   * missing one would show up here as undefined and not as an error.
   */
  name: Phrase
  type: DiagramType
  /** the group under which a new drawing of the kind is chosen */
  group: PaletteGroup
  /**
   * The row's index plus one: PLAIN_FREE_STYLE gets 1, PROCESS_DIAGRAM 2 and BPMN2, in the last
   * row, 16. A row inserted in between shifts each later kind by one.
   */
  order: number
  /**
   * True for each kind in the table; a Row has no field to turn it off.
   */
  enable: boolean
  /** the kind's own palette categories in palette order */
  nodeTypeGroups: { type: NodeTypeGroup; name: string }[]
  /**
   * The row's own array, not a copy, while nodeTypeGroups is built from it once. A change made in
   * place here would reach the row but not nodeTypeGroups.
   */
  groups: NodeTypeGroup[]
  /** the line kinds the gallery offers for the kind, under names of their own; all when absent */
  lineTypes?: { type: LineType; name: string }[]
}

/**
 * The short form in which a kind is written down. Its name, order and category names are left out
 * because they are derived from the type, the position and nodeTypeGroupInfo.
 */
interface Row {
  /**
   * Becomes the map's key, so it must be unique among the rows: a later row of the same type would
   * replace the earlier record.
   */
  type: DiagramType
  /**
   * PaletteGroup.BASIC when absent, as for PROCESS_DIAGRAM; UML and OTHER have to be written out.
   */
  group?: PaletteGroup
  /**
   * Each one needs a record in nodeTypeGroupInfo, whose name is read while the module loads; a
   * missing record would throw there. Order and repeats are kept.
   */
  categories: NodeTypeGroup[]
  /**
   * Pairs of a line kind and its label. Labels may repeat, so they can't serve as keys: the
   * DEPLOY_DIAGRAM row has three kinds named '依赖关系'. Without this field the record has no
   * lineTypes key at all, whereas an empty array would give an empty list.
   */
  lines?: [LineType, string][]
}

/**
 * ARROW and SHAPE stand in each row, COMMON_GRAPH in each but that of BPMN2.
 */
const { ARROW, COMMON_GRAPH, SHAPE } = NodeTypeGroup

/**
 * Must stand above DiagramTypeCatalog, which reads it at once. For example, SEQUENCE_DIAGRAM in
 * the eighth row becomes a record with order 8, group UML, four categories and four line types,
 * the first named '消息'.
 */
const rows: Row[] = [
  {
    type: DiagramType.PLAIN_FREE_STYLE,
    categories: [NodeTypeGroup.ARCHITECTURE, SHAPE, ARROW, COMMON_GRAPH, NodeTypeGroup.CONTAINER],
  },
  {
    type: DiagramType.PROCESS_DIAGRAM,
    categories: [NodeTypeGroup.BASE_PROCESS, ARROW, COMMON_GRAPH, SHAPE],
  },
  {
    type: DiagramType.ARCHITECTURE_DIAGRAM,
    categories: [NodeTypeGroup.ARCHITECTURE, SHAPE, ARROW, COMMON_GRAPH],
  },
  {
    type: DiagramType.USE_CASE_DIAGRAM,
    group: PaletteGroup.UML,
    categories: [NodeTypeGroup.USE_CASE, SHAPE, ARROW, COMMON_GRAPH, SHAPE],
  },
  {
    type: DiagramType.ACTIVITY_DIAGRAM,
    group: PaletteGroup.UML,
    categories: [NodeTypeGroup.ACTIVITY_DIAGRAM, SHAPE, ARROW, COMMON_GRAPH, SHAPE],
  },
  {
    type: DiagramType.DEPLOY_DIAGRAM,
    group: PaletteGroup.UML,
    categories: [NodeTypeGroup.DEPLOY_DIAGRAM, SHAPE, ARROW, COMMON_GRAPH, SHAPE],
    lines: [
      [LineType.STRAIT_LINE, '连接'],
      [LineType.DOT_STRAIT_LINE, '注释连接'],
      [LineType.DASHED_STRAIT_END_TOW_LINE_ARROW_LINE, '依赖关系'],
      [LineType.DASHED_STRAIT_END_NORMAL_ARROW_LINE, '依赖关系'],
      [LineType.DASHED_STRAIT_END_ANGLE_ARROW_LINE, '依赖关系'],
      [LineType.STRAIT_END_TOW_LINE_ARROW_LINE, '实现关系'],
      [LineType.STRAIT_END_NORMAL_ARROW_LINE, '实现关系'],
      [LineType.STRAIT_END_ANGLE_ARROW_LINE, '实现关系'],
      [LineType.STRAIT_START_NORMAL_END_NORMAL_ARROW_LINE, '连接'],
      [LineType.DOT_STRAIT_START_NORMAL_END_NORMAL_ARROW_LINE, '注释连接'],
    ],
  },
  {
    type: DiagramType.COMPONENT_DIAGRAM,
    group: PaletteGroup.UML,
    categories: [NodeTypeGroup.COMPONENT_DIAGRAM, SHAPE, ARROW, COMMON_GRAPH, SHAPE],
    lines: [
      [LineType.STRAIT_END_TOW_LINE_ARROW_LINE, '实现关系'],
      [LineType.DASHED_STRAIT_END_TOW_LINE_ARROW_LINE, '依赖关系'],
      [LineType.DOT_STRAIT_LINE, '注释连接'],
      [LineType.STRAIT_LINE, '连接'],
      [LineType.STRAIT_END_NORMAL_ARROW_LINE, '实现关系'],
      [LineType.STRAIT_END_ANGLE_ARROW_LINE, '实现关系'],
      [LineType.DASHED_STRAIT_END_NORMAL_ARROW_LINE, '依赖关系'],
      [LineType.DASHED_STRAIT_END_ANGLE_ARROW_LINE, '依赖关系'],
      [LineType.DOT_STRAIT_START_NORMAL_END_NORMAL_ARROW_LINE, '注释连接'],
      [LineType.STRAIT_START_NORMAL_END_NORMAL_ARROW_LINE, '连接'],
      [LineType.STRAIT_END_CIRCLE_EMPTY_ARROW_LINE, '供给接口'],
      [LineType.STRAIT_END_HALF_CIRCLE_EMPTY_ARROW_LINE, '使用接口'],
    ],
  },
  {
    type: DiagramType.SEQUENCE_DIAGRAM,
    group: PaletteGroup.UML,
    categories: [NodeTypeGroup.SEQUENCE_DIAGRAM, ARROW, COMMON_GRAPH, SHAPE],
    lines: [
      [LineType.STRAIT_END_ANGLE_ARROW_LINE, '消息'],
      [LineType.STRAIT_END_TOW_LINE_ARROW_LINE, '异步消息'],
      [LineType.DASHED_STRAIT_END_ANGLE_ARROW_LINE, '返回消息'],
      [LineType.DASHED_STRAIT_END_TOW_LINE_ARROW_LINE, '返回异步消息'],
    ],
  },
  {
    type: DiagramType.CLASS_DIAGRAM,
    group: PaletteGroup.UML,
    categories: [NodeTypeGroup.CLASS_DIAGRAM, ARROW, COMMON_GRAPH, SHAPE],
    lines: [
      [LineType.ASSOCIATION, '关联关系'],
      [LineType.INHERITANCE, '继承关系'],
      [LineType.IMPLEMENTS, '实现关系'],
      [LineType.DEPENDENCY, '依赖关系'],
      [LineType.AGGREGATE, '聚合关系'],
      [LineType.COMPOSITION, '组合关系'],
      [LineType.STRAIT_END_NORMAL_ARROW_LINE, '关联关系'],
      [LineType.DASHED_STRAIT_END_NORMAL_ARROW_LINE, '依赖关系'],
      [LineType.STRAIT_START_DIAMOND_EMPTY_END_TOW_LINE_ARROW_LINE, '聚合关系'],
      [LineType.STRAIT_START_DIAMOND_END_TOW_LINE_ARROW_LINE, '组合关系'],
    ],
  },
  {
    type: DiagramType.ER_SIMPLE_DIAGRAM,
    categories: [NodeTypeGroup.ER_SIMPLE_DIAGRAM, ARROW, COMMON_GRAPH, SHAPE],
    lines: [
      [LineType.STRAIT_LINE, '包含字段'],
      [LineType.STRAIT_LINE_DESC, '通用联系'],
      [LineType.STRAIT_LINE_DESC_1, '1'],
      [LineType.STRAIT_LINE_DESC_N, 'N'],
      [LineType.STRAIT_LINE_DESC_M, 'M'],
    ],
  },
  {
    type: DiagramType.ER_DIAGRAM,
    categories: [NodeTypeGroup.ER_DIAGRAM, ARROW, COMMON_GRAPH, SHAPE],
    lines: [
      [LineType.DASHED_STRAIT_END_NORMAL_ARROW_LINE, '外键(弱依赖)'],
      [LineType.STRAIT_END_NORMAL_ARROW_LINE, '外键(强依赖)'],
      [LineType.STRAIT_LINE_1_1, '关联关系1:1(强)'],
      [LineType.DOT_STRAIT_LINE_1_1, '关联关系1:1(弱)'],
      [LineType.STRAIT_LINE_1_N, '关联关系1:n(强)'],
      [LineType.DOT_STRAIT_LINE_1_N, '关联关系1:n(弱)'],
      [LineType.STRAIT_LINE_M_N, '关联关系m:n(强)'],
      [LineType.DOT_STRAIT_LINE_M_N, '关联关系m:n(弱)'],
    ],
  },
  {
    type: DiagramType.MIND_DIAGRAM,
    categories: [NodeTypeGroup.MIND_DIAGRAM, ARROW, COMMON_GRAPH, SHAPE],
  },
  {
    type: DiagramType.VENN,
    group: PaletteGroup.OTHER,
    categories: [NodeTypeGroup.VENN, ARROW, COMMON_GRAPH, SHAPE],
  },
  {
    type: DiagramType.FISH_BONE,
    group: PaletteGroup.OTHER,
    categories: [NodeTypeGroup.FISH_BONE, ARROW, COMMON_GRAPH, SHAPE],
  },
  {
    type: DiagramType.TREE,
    group: PaletteGroup.OTHER,
    categories: [NodeTypeGroup.TREE, ARROW, COMMON_GRAPH, SHAPE],
  },
  {
    type: DiagramType.BPMN2,
    categories: [
      NodeTypeGroup.BPMN_COMMON,
      NodeTypeGroup.BPMN_ACTIVITY,
      NodeTypeGroup.BPMN_DATA,
      NodeTypeGroup.BPMN_GATEWAY,
      NodeTypeGroup.BPMN_EVENT,
      NodeTypeGroup.CONTAINER,
      ARROW,
      SHAPE,
    ],
    lines: [
      [LineType.STRAIT_END_NORMAL_ARROW_LINE, '顺序流'],
      [LineType.DOT_STRAIT_START_CIRCLE_END_ANGLE_EMPTY_ARROW_LINE, '消息流'],
      [LineType.DOT_STRAIT_LINE, '关联'],
      [LineType.DASHED_STRAIT_END_TOW_LINE_ARROW_LINE, '数据关联'],
    ],
  },
]

/** What each diagram kind offers, in the order in which the kinds are listed. */
export const DiagramTypeCatalog: ReadonlyMap<DiagramType, DiagramTypeInfo> = new Map(
  rows.map(({ type, group = PaletteGroup.BASIC, categories, lines }, i) => [
    type,
    {
      name: diagramTypeNames.get(type)!,
      type,
      group,
      order: i + 1,
      enable: true,
      nodeTypeGroups: categories.map((category) => ({
        type: category,
        name: nodeTypeGroupInfo[category].name,
      })),
      groups: categories,
      ...(lines && { lineTypes: lines.map(([line, name]) => ({ type: line, name })) }),
    },
  ]),
)
