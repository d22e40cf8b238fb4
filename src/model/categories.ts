/*
 * Decides which node types each palette category offers, and answers the reverse question of which
 * categories offer a type. While the module loads, lists of names become type numbers, categories
 * without such a list take their types from the vendor icons, and an index from type to categories
 * is built from the result. The order of the declarations matters: the tables walk the list of
 * groups, and the index walks the finished tables. Offering a type later changes both table and
 * index, so the lookups, and the text placement that relies on them, see it too.
 */
import type { Phrase } from '@/plugins/locales'
import { FunctionType } from './coreEnums'
import { NodeTypeGroup } from './nodeTypeGroup'
import { NodeType } from './nodeType'
import { functionTypeOf } from './nodeTypeMetadata'
import { nodeTypeByName } from './nodeTypeNames'
import { vendorIcons, vendors } from './vendorIcons'

/** Captions of the categories with the program's own shapes. */
const ownNames: Partial<Record<NodeTypeGroup, Phrase>> = {
  [NodeTypeGroup.SHAPE]: '基本图形',
  [NodeTypeGroup.BASE_PROCESS]: '流程组件',
  [NodeTypeGroup.CONTAINER]: '容器组件',
  [NodeTypeGroup.ARROW]: '箭头组件',
  [NodeTypeGroup.ARCHITECTURE]: '功能组件',
  [NodeTypeGroup.USE_CASE]: '用例图',
  [NodeTypeGroup.COMMON_GRAPH]: '常用图标',
  [NodeTypeGroup.ACTIVITY_DIAGRAM]: '活动图/状态图',
  [NodeTypeGroup.DEPLOY_DIAGRAM]: '部署图',
  [NodeTypeGroup.COMPONENT_DIAGRAM]: '组件图',
  [NodeTypeGroup.SEQUENCE_DIAGRAM]: '时序图',
  [NodeTypeGroup.CLASS_DIAGRAM]: '类图',
  [NodeTypeGroup.ER_DIAGRAM]: '数据库模型图',
  [NodeTypeGroup.MIND_DIAGRAM]: '思维导图',
  [NodeTypeGroup.VENN]: '维恩图',
  [NodeTypeGroup.FISH_BONE]: '鱼骨图',
  [NodeTypeGroup.TREE]: '树状图',
  [NodeTypeGroup.ER_SIMPLE_DIAGRAM]: 'ER图',
}

/** Offered in nearly every category of a diagram kind. */
const common = `
    COMMENT RECTANGLE_PICTURE HORIZONTAL_RECT_CONTAINER HORIZONTAL_TITLE_RECT_CONTAINER
    VERTICAL_TITLE_RECT_CONTAINER DASHED_SPLIT_ROUND_RECT_CONTAINER TEXT BIG_TITLE SMALL_TITLE`

/** The types of each category in palette order; "A..B" stands for all types from A to B. */
const members: Partial<Record<NodeTypeGroup, string>> = {
  [NodeTypeGroup.SHAPE]: `
    RECTANGLE DIAMOND NOTE DISPLAY ROUND_RECTANGLE LEFT_RIGHT_FULL_ROUND_RECTANGLE SKEWX_RECTANGLE
    SIMPLE_FOUR_BORDER SIMPLE_DISPLAY STEP TAG SIMPLE_DOCUMENT CUBE SQUARE_CUBE NODE SIMPLE_QUEUE
    SUB_PROCESS INNER_STORE..COLLECT SIMPLE_DATABASE SIMPLE_VERTICAL_DATABASE SIMPLE_OUTER_DATA
    SIMPLE_MESSAGE_BOX LOOP_LIMIT PAGE_OUT SIMPLE_HEAD_BODY_HAND_DOWN SIMPLE_HEAD_BODY
    SIMPLE_GROUP_PEOPLES SIMPLE_CLOUD SIMPLE_FIVE_ANGLE HEART SIMPLE_FIVE_BORDER..SIMPLE_EIGHT_BORDER
    TOP_LEFT_CHAT_BOX..BOTTOM_RIGHT_CHAT_BOX TRIANGLE_SQUARE..TRIANGLE_ISOSCELES
    LEFT_ROUND_RECTANGLE..BOTTOM_ROUND_RECTANGLE SQUAR ROUND TOP_SUB_ROUND HALF_HALF_ROUND SECTOR
    ELLIPSE LEFT_SUB_ELLIPSE TOP_SUB_ELLIPSE`,
  [NodeTypeGroup.BASE_PROCESS]: `
    TEXT COMMENT RECTANGLE_PICTURE DASHED_SPLIT_ROUND_RECT_CONTAINER START PROCESS DELAY_PROCESS
    SUB_PROCESS CONDITION END DATA PREPARE MANUAL_INPUT DISPLAY STEP TAG OUT_DATA DOCUMENT CARD
    LOOP_LIMIT NOTE COLLECT INNER_STORE USE_IN_PAGE PAGE_OUT SIMPLE_VERTICAL_DATABASE DATABASE
    QUEUE_DATA DATA_STORE HORIZONTAL_SWIM_POOL VERTICAL_SWIM_POOL HORIZONTAL_RECT_CONTAINER
    HORIZONTAL_TITLE_RECT_CONTAINER VERTICAL_TITLE_RECT_CONTAINER LINE LINE_VERTICAL`,
  [NodeTypeGroup.CONTAINER]: `
    HORIZONTAL_RECTANGLE_CONTAINER_NO_HEADER COLLAPSE_RECTANGLE_CONTAINER
    COLLAPSE_HORIZONTAL_RECTANGLE_CONTAINER HORIZONTAL_LIST_CONTAINER..VERTICAL_SWIM_POOL`,
  [NodeTypeGroup.ARROW]: `
    LEFT_BIG_ARROW..BOTTOM_BIG_ARROW TOP_BOTTOM_BIG_ARROW LEFT_RIGHT_BIG_ARROW
    PLAIN_INDENT_NO_ANGLE_ARROW PLAIN_NO_ANGLE_ARROW SMALL_HEAD_BIG_PLAIN_ARROW..CALL_OUT_ARROW
    CALL_OUT_TWO_ARROW BEND_ARROW BEND_TWO_ARROW BEND_LINE QUAD_ARROW TEN T`,
  [NodeTypeGroup.ARCHITECTURE]: `
    SMALL_HORIZONTAL_RECT_NODE..SMALL_ROUND_SQUARE_NODE COMMENT RECTANGLE_PICTURE TEXT BIG_TITLE
    SMALL_TITLE DASHED_SPLIT_RECT_CONTAINER..DOT_SPLIT_ROUND_RECT_CONTAINER LINE LINE_VERTICAL
    HORIZONTAL_RECT_CONTAINER..TITLE_SQUARE_CONTAINER HORIZONTAL_SWIM_POOL VERTICAL_SWIM_POOL`,
  [NodeTypeGroup.USE_CASE]: `USER_TYPE USE_CASE USE_CASE_VERTICAL PACKAGE..ANNOTATION ${common}`,
  [NodeTypeGroup.COMMON_GRAPH]: `
    DESKTOP_COMPUTER..PAID SERVER CLOUD_SERVER SERVER_GROUP..ROUTER_SERVER DEPLOY SIGNAL_TOWER
    STATELLITE STATELLITE_SIGNAL HOTSPOT SECURITY FIREWALL..WEB_FIREWALL USER USER_GROUP CDN..IOS
    EARTH..STAR ROCKET WEIXIN..AWS REPAIR..COMPUTER_REPORT_FROM SMILE..POSTION LOCATION LAYER_GROUP
    SERVICE..JENKINS`,
  [NodeTypeGroup.ACTIVITY_DIAGRAM]: `
    ACTIVITY_OPERATE ACTIVITY_OBJECT ACTIVITY_STATE ACTIVITY_START..ACTIVITY_ABORT
    ACTIVITY_BRANCH..ACTIVITY_SYNC_VERTICAL ACTIVITY_HISTORY ACTIVITY_HISTORY_DETAIL
    ACTIVITY_SEND_SIGNAL ACTIVITY_RECEIVE_SIGNAL PACKAGE..ANNOTATION BOUNDARY_OBJECT CONTROL_OBJECT
    ENTITY_OBJECT COMMENT RECTANGLE_PICTURE VERTICAL_SWIM_POOL HORIZONTAL_SWIM_POOL
    HORIZONTAL_RECT_CONTAINER HORIZONTAL_TITLE_RECT_CONTAINER VERTICAL_TITLE_RECT_CONTAINER
    DASHED_SPLIT_ROUND_RECT_CONTAINER TEXT BIG_TITLE SMALL_TITLE`,
  [NodeTypeGroup.DEPLOY_DIAGRAM]: `COMPONENT..NODE_INSTANCE MODULE USER_TYPE PACKAGE..ANNOTATION ${common}`,
  [NodeTypeGroup.COMPONENT_DIAGRAM]: `
    COMPONENT NODE INTERFACE..ANNOTATION BOUNDARY_OBJECT CONTROL_OBJECT ENTITY_OBJECT ${common}`,
  [NodeTypeGroup.SEQUENCE_DIAGRAM]: `
    SEQUENCE_BIG_ACTIVATION SEQUENCE_ACTIVATION SEQUENCE_SMALL_ACTIVATION SEQUENCE_ACTOR_LIFE_LINE
    SEQUENCE_OBJECT_LIFE_LINE ENTITY_OBJECT_LIFE_LINE..BOUNDARY_OBJECT_LIFE_LINE
    USER_TYPE..BOUNDARY_OBJECT COMPONENT MODULE..ANNOTATION ${common} LINE LINE_VERTICAL`,
  [NodeTypeGroup.CLASS_DIAGRAM]: `
    INTERFACE_NODE..CLASS_NODE_ONLY_METHOD USER_TYPE..BOUNDARY_OBJECT COMPONENT MODULE..ANNOTATION
    ${common} LINE LINE_VERTICAL`,
  [NodeTypeGroup.ER_DIAGRAM]: `DB_TABLE_NODE DB_TABLE_NODE_CONTAINS_INDEX ${common} LINE LINE_VERTICAL`,
  [NodeTypeGroup.MIND_DIAGRAM]: `
    TREE_ROOT TREE_ROOT_BOTTOM TREE_ROOT_CIRCLE TREE_ROOT_CIRCLE_BOTTOM ${common}`,
  [NodeTypeGroup.VENN]: `
    VENN_RED_CIRCLE..VENN_BLUE_CIRCLE VENN_LIGHT_RED_CIRCLE..VENN_LIGHT_BLUE_CIRCLE
    VENN_RED_ELLIPSE..VENN_BLUE_ELLIPSE VENN_LIGHT_RED_ELLIPSE..VENN_LIGHT_BLUE_ELLIPSE ${common}`,
  [NodeTypeGroup.FISH_BONE]: `FISH_TAIL FISH_BODY ROUND SIMPLE_EIGHT_BORDER LINE LINE_VERTICAL ${common}`,
  [NodeTypeGroup.TREE]: `TREE_ROOT TREE_ROOT_BOTTOM TREE_ROOT_CIRCLE TREE_ROOT_CIRCLE_BOTTOM ${common}`,
  [NodeTypeGroup.AWS_INTERNET_0F_THINGS]: 'AWS_IOT_1_CLICK..FREERTOS',
  [NodeTypeGroup.BPMN_COMMON]: `
    ABSTRACTCALLACTIVITY BPMN_SUB_PROCESS USERCALLACTIVITY DATA_OBJECT EXCLUSIVE_GATEWAY_WITHOUT_MARKER
    START_EVENT INTERRUPTING_NONE_INTERMEDIATE_EVENT NONE_END_EVENT COMMENT RECTANGLE_PICTURE TEXT
    SMALL_TITLE DASHED_SPLIT_RECT_CONTAINER..DOT_SPLIT_ROUND_RECT_CONTAINER
    HORIZONTAL_TITLE_RECT_CONTAINER VERTICAL_TITLE_RECT_CONTAINER HORIZONTAL_SWIM_POOL
    VERTICAL_SWIM_POOL`,
  [NodeTypeGroup.ER_SIMPLE_DIAGRAM]: `ER_ENTITY..ER_RELATION ${common} LINE LINE_VERTICAL`,
}

/**
 * A numeric enum object also maps its values back to their names, so its values mix strings and
 * numbers: for { A: 0 } they are 'A' and 0. The filter keeps the numbers. This must stand above
 * the tables below, because byGroup reads it while they are built.
 */
export const allNodeTypeGroups = Object.values(NodeTypeGroup).filter((group) => typeof group === 'number')

/**
 * The categories of a vendor are pairs of group and caption, which flatMap joins into one list of
 * Map entries. If a group occurs twice, the later caption wins.
 */
const vendorCaptions = new Map(vendors.flatMap(({ categories }) => categories))

/** Caption of each category, and whether its shapes are the program's own (no icon set to load). */
export const nodeTypeGroupInfo = byGroup((group) => ({
  name: ownNames[group] ?? vendorCaptions.get(group)!,
  preset: group in ownNames,
}))

/** The node types that each category offers, in palette order. */
export const groupNodeTypes: Readonly<Record<NodeTypeGroup, readonly number[]>> = byGroup((group) => {
  // A written list takes precedence, even for a category that is not among the program's own, such
  // as BPMN_COMMON: its caption still comes from the vendors.
  const own = members[group]
  // Most lists start with a line break, so without trim the split would yield an empty name first.
  // Line breaks and indentation inside a list count as plain separators.
  if (own) return own.trim().split(/\s+/).flatMap(typeRange)
  // Types keep the order of the icon table. A category without icons gets an empty array, not
  // undefined, so offerNodeType can still push to it. The array is a new one, so that push leaves
  // the icon table alone.
  return vendorIcons.filter((icon) => icon.category === group).map((icon) => icon.type)
})

/**
 * Turns one word of a list into type numbers, both ends included. The result depends on the
 * numeric values, so a type whose number falls inside a range joins the category without being
 * named there.
 */
function typeRange(names: string): number[] {
  // A word without ".." has no second part, so last falls back to first and the range holds one
  // type.
  const [first, last = first] = names.split('..').map((name) => nodeTypeByName(name)!)
  // With first 5 and last 8 the length is 4 and the result 5, 6, 7, 8. A name without a number
  // makes the length NaN, and an end below its start makes it zero or less; Array.from then gives
  // an empty list and throws nothing.
  return Array.from({ length: last - first + 1 }, (_, i) => first + i)
}

/**
 * Calls make once for each group, in the order of allNodeTypeGroups, and gathers the results in a
 * record. It is a hoisted function, so the tables above can call it.
 */
function byGroup<T>(make: (group: NodeTypeGroup) => T): Record<NodeTypeGroup, T> {
  // The keys become strings here, but a lookup by enum number still finds them. The cast is needed
  // because Object.fromEntries types its keys only as strings.
  return Object.fromEntries(allNodeTypeGroups.map((group) => [group, make(group)])) as Record<
    NodeTypeGroup,
    T
  >
}

/**
 * The inverse of groupNodeTypes, built once so that a lookup by type need not search the lists of
 * the categories.
 */
const groupsOfType = new Map<number, NodeTypeGroup[]>()
// The copy is needed because reverse works in place and would turn round the exported list as
// well.
for (const group of [...allNodeTypeGroups].reverse()) {
  // Groups are appended as they are visited, so the last ones of the enum come first: a type
  // offered by groups 1 and 5, declared in that order, gets [5, 1].
  for (const type of groupNodeTypes[group]) groupsOfType.set(type, [...(groupsOfType.get(type) ?? []), group])
}

/** The categories that offer a node type, highest value first. */
export function getNodeTypeGroups(type: number): NodeTypeGroup[] {
  // A copy, so that callers can sort or change it without touching the index. A type that no
  // category offers gives an empty list.
  return [...(groupsOfType.get(type) ?? [])]
}

/** Offers one more type in a category. */
export function offerNodeType(group: NodeTypeGroup, type: number) {
  ;(groupNodeTypes[group] as number[]).push(type)
  // Lets getNodeTypeGroups answer for the new type as well; its list then holds this category
  // alone.
  groupsOfType.set(type, [group])
}

/** They leave no room for a text. */
const figures = [
  NodeType.USER_TYPE,
  NodeType.SIMPLE_HEAD_BODY,
  NodeType.SIMPLE_GROUP_PEOPLES,
  NodeType.COLLECT,
]

/** Whether a node's text stands below it: of the pictures, only the activities of a process leave room for text. */
export function hasTextBelow(type: number): boolean {
  // These types are settled by themselves, whatever their function type is.
  if (figures.includes(type)) return true
  // Beyond the figures, just the two static kinds can have their text below; other kinds end in
  // false.
  const kind = functionTypeOf(type)
  // For this kind the categories play no part. For preset graphs they do: being offered in
  // BPMN_ACTIVITY is enough to keep the text inside, even if other categories offer the type too.
  if (kind === FunctionType.STATIC_GRAPH) return true
  return (
    kind === FunctionType.STATIC_PRESET_GRAPH &&
    !getNodeTypeGroups(type).includes(NodeTypeGroup.BPMN_ACTIVITY)
  )
}
