// What context menus do with the node or the line that was right-clicked.
import { CompositeType, ContainerNodeData, FunctionType, NodeEvent, NodeType } from '@/model'
import { ClassNode, FlowContainerNode, type FlowNode, type TreeChildNode, TreeNode } from '@/nodes'
import type { Phrase } from '@/plugins/locales'
import { type Command, type Place, type Rule, table } from './Command'
import { openPreview } from './dialogs'
import { keepComponent } from './keepComponent'
import { offerReplacement } from './offerReplacement'
import * as is from './rules'

/** Adds a node to a tree and selects it, ready to be written in. */
const addToTree = <Node extends TreeNode>(
  name: Phrase,
  add: (node: Node) => FlowNode | undefined,
  suits = is.isTree,
): Command => ({
  name,
  icon: 'plus-circle',
  suits,
  // The cast holds only if `suits` was checked first: runCommand itself tests neither `suits` nor
  // `ready`. When `add` gives back nothing, the selection stays as it was.
  run({ canvas, node }) {
    const added = add(node as Node)
    if (added) canvas.selectNewNode(added)
  },
})
/** A branch that was copied by itself has no parent that could get another child. */
const addBeside = (name: Phrase, add: (node: TreeChildNode) => FlowNode | undefined): Command => ({
  ...addToTree(name, add, is.isTreeChild),
  // The `!` relies on isOffered testing `suits` before `ready`: isTreeChild has then already ruled
  // out a missing node.
  ready: ({ node }) => node!.holder instanceof TreeNode,
})

/** One of the two commands that turn something of a node on and off. */
const turn = (
  name: Phrase,
  icon: string,
  suits: Rule,
  isOn: (place: Place) => boolean,
  on: boolean,
  run: (place: Place, on: boolean) => unknown,
): Command => ({
  name,
  icon,
  // Lets one command of a pair suit at a time: with rounded corners on, isOn gives true, so the
  // `on` = true command drops out and the `on` = false one stays. isOn must give a real boolean,
  // since undefined differs from both and would let both through. Testing `suits` first keeps isOn
  // from reading a missing node.
  suits: (place) => suits(place) && isOn(place) !== on,
  run: (place) => run(place, on),
})

/**
 * A cast without a check. On a node with other data the container fields read as undefined, so
 * callers test for them or use `?.`.
 */
const container = ({ node }: Place) => node!.data as ContainerNodeData
/**
 * Announces a change that a command here made to a node. The corner and LaTeX pairs call it after
 * their change; the header pair doesn't.
 */
const changed = ({ canvas }: Place) => canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)

const corners = (name: Phrase, on: boolean) =>
  turn(
    name,
    'corner-round',
    is.isContainer,
    (place) => container(place).enableBorderRadius,
    on,
    (place) => {
      ;(place.node as FlowContainerNode).roundCorners(on)
      changed(place)
    },
  )

/**
 * The action ignores `on`: both commands of the pair call the same method without telling it which
 * state is wanted. Picking the right one is left to `suits`, so it has to be checked before
 * running. A container without headerData gets neither command.
 */
const header = (name: Phrase, on: boolean) =>
  turn(
    name,
    'tag',
    (place) => is.isContainer(place) && !!container(place).headerData,
    (place) => container(place).hasHeader,
    on,
    ({ node }) => (node as FlowContainerNode).showOrHideHeader(),
  )
/** Without its title a list, table or pool has no menu of its own: its rows, cells and lanes show it again. */
const ofWhole = (command: Command): Command => {
  // Swaps a row, cell or lane for the holder it belongs to and passes other nodes on unchanged. It
  // copies the place, so the caller's own place still names the part that was clicked.
  const whole = (place: Place) =>
    place.node?.data.isCompositeItem ? { ...place, node: place.node.holder } : place
  // Both the test and the action need the swap. For a clicked row, isContainer would fail on the
  // row itself, as standsAlone refuses composite items; and if the test alone were swapped, the
  // action would reach the row instead of its table. A `ready` rule isn't wrapped, so a command
  // that has one would still see the row there.
  return {
    ...command,
    suits: (place) => command.suits!(whole(place)),
    run: (place) => command.run(whole(place)),
  }
}

/**
 * Adds signedIn to what `turn` builds, so that switching off asks for a login just as switching on
 * does. Any node suits, whatever its type.
 */
const latex = (name: Phrase, on: boolean): Command => ({
  ...turn(
    name,
    'latex',
    ({ node }) => !!node,
    ({ node }) => node!.data.enableLatex,
    on,
    (place) => {
      place.node!.data.enableLatex = on
      changed(place)
    },
  ),
  signedIn: true,
})

/**
 * Both halves are needed: the node must be a class or a table, and the canvas one for models.
 */
const previews: Rule = (place) => is.isModel(place) && is.hasModels(place)

const pictures = [FunctionType.STATIC_GRAPH, FunctionType.STATIC_PRESET_GRAPH]
/**
 * Function types that can't be kept as a component while their data has headerData; the same types
 * without it can.
 */
const keptByTheirDiagram = [
  FunctionType.CLASS_NODE,
  FunctionType.DB_TABLE_NODE,
  FunctionType.SEQUENCE_LIFE_LINE,
]

/**
 * The keys share one namespace with the other command tables: index.ts spreads them all into one
 * record, where a later duplicate replaces an earlier one. A `hint` binds no key, as keyboard.ts
 * reads `key` alone.
 */
export const nodeCommands = table({
  addChildFirst: addToTree('新增子节点-前', (node) => node.addChildNodeFirst()),
  addChildLast: addToTree('新增子节点-后', (node) => node.addChildNodeLast()),
  addSiblingBefore: addBeside('插入兄弟节点-前', (node) => node.addBrotherNodePre()),
  addSiblingAfter: addBeside('插入兄弟节点-后', (node) => node.addBrotherNodeAfter()),
  removeChildren: {
    name: '删除所有子节点',
    icon: 'delete',
    suits: is.isTree,
    // Safe to cast, as isOffered has tested isTree by then. A tree node without children suits but
    // isn't ready.
    ready: ({ node }) => (node as TreeNode).hasChild(),
    run: ({ node }) => (node as TreeNode).removeAllChild(),
  },

  copyNode: {
    name: '复制',
    icon: 'copy',
    hint: 'Ctl + C',
    suits: is.isNoTree,
    ready: is.standsAlone,
    copies: true,
    // The result has to be returned: runCommand calls dropOldText only if `copies` is set and the
    // result is truthy, so a failed copy leaves the system's clipboard alone.
    run: ({ canvas, node }) => canvas.copyCurrentNode(node!.id),
  },
  cutNode: {
    name: '剪切',
    icon: 'cut',
    hint: 'Ctl + X',
    suits: is.isNoTree,
    ready: is.standsAlone,
    copies: true,
    run: ({ canvas, node }) => canvas.cutNode(node!.id),
  },
  deleteNode: {
    name: '删除',
    icon: 'delete',
    hint: 'DELETE',
    ready: is.standsAlone,
    run: ({ canvas, node }) => canvas.removeNode(node!.id),
  },
  replaceNode: {
    name: '替换组件类型',
    icon: 'replace',
    // standsAlone comes first because the next two tests read the node without checking that there
    // is one. Nodes without otherParams pass the pool test through `?.`.
    ready: (place) =>
      is.standsAlone(place) &&
      container(place).otherParams?.compositeType !== CompositeType.SWIM_POOL &&
      place.node!.data.type !== NodeType.HORIZONTAL_RECTANGLE_CONTAINER_NO_HEADER,
    run: ({ canvas, node }) => offerReplacement(canvas, node!),
  },
  cloneNode: {
    name: '克隆',
    icon: 'clone',
    suits: is.isNoTree,
    ready: is.standsAlone,
    // Of several selected nodes all, as a drag by one of them takes them all along.
    run: ({ canvas, node }) =>
      (node!.data.selected ? canvas.copySelected('克隆成功') : canvas.copyCurrentNode(node!.id)) &&
      canvas.pasteClipboardData(),
  },

  editNodeText: {
    name: '编辑',
    hint: '双击',
    icon: 'edit',
    ready: ({ node }) => !!node?.data.editable,
    run({ canvas, node }) {
      const data = node!.data as ContainerNodeData
      // The name of a lifeline is its own text, also in its header.
      const inHeader = data.hasHeader && node!.functionType() !== FunctionType.SEQUENCE_LIFE_LINE
      canvas.editText(node!, inHeader)
    },
  },
  selectNode: {
    name: '选中',
    hint: '单击',
    icon: 'check-circle',
    run: ({ canvas, node }) => canvas.selectNode(node!.id, true),
  },
  selectSameType: {
    name: '选择所有同类型组件',
    icon: 'check',
    run: ({ canvas, node }) => canvas.selectSameTypeNodes(node!.id),
  },
  uploadBackground: {
    name: '上传背景图',
    icon: 'image',
    // isContainer isn't asked for here, so simple shapes qualify, while composite nodes and the
    // two picture types are left out.
    suits: ({ node }) => !!node && !node.data.isComposite && !pictures.includes(node.functionType()),
    run: ({ canvas, node }) => canvas.uploadCustomNodeImage(node!.id),
  },
  roundCorners: corners('启用圆角', true),
  squareCorners: corners('取消圆角', false),
  latexOn: latex('启用LaTeX', true),
  latexOff: latex('禁用LaTeX', false),
  showHeader: ofWhole(header('显示标题', true)),
  hideHeader: header('隐藏标题', false),

  previewNodeCode: {
    name: '代码预览',
    icon: 'code',
    suits: previews,
    run: ({ node }) => openPreview('codePreview', node!),
  },
  previewNodeSql: {
    name: 'SQL预览',
    icon: 'sql',
    // The transient test applies to class nodes alone; a node of another class passes once
    // `previews` holds.
    suits: (place) =>
      previews(place) && !(place.node instanceof ClassNode && place.node.classData.isTransient),
    run: ({ node }) => openPreview('sqlPreview', node!),
  },
  keepComponent: {
    name: '收藏至我的组件',
    icon: 'plus-square',
    // Rows, cells and lanes are refused by the first test on data, whatever their type.
    suits: ({ node }) =>
      !!node &&
      !node.data.isCompositeItem &&
      !((node.data as ContainerNodeData).headerData && keptByTheirDiagram.includes(node.functionType())),
    run: ({ canvas, node }) => keepComponent(canvas, node!),
  },
})

/**
 * The three label commands differ in the position they hand to setLineText; `where` must match the
 * end named in the menu.
 */
const editLabel = (name: Phrase, where: 'start' | 'middle' | 'end', hint?: string): Command => ({
  name,
  hint,
  icon: 'edit',
  run: ({ canvas, line }) => canvas.setLineText(line!.id, where),
})

/**
 * These need a place that carries a line. currentPlace() fills in canvas and node only, so running
 * one without a given place would fail at `line!`. As they have no `suits`, isOffered doesn't
 * catch that either.
 */
export const lineCommands = table({
  editLineText: editLabel('编辑', 'middle', '双击'),
  selectLine: {
    name: '选中连线',
    hint: '单击',
    icon: 'check',
    run: ({ canvas, line }) => canvas.selectLineById(line!.id),
  },
  deleteLine: {
    name: '删除连线',
    hint: 'DELETE',
    icon: 'delete',
    run: ({ canvas, line }) => canvas.removeLineById(line!.id),
  },
  editLineStart: editLabel('编辑文本(起点)', 'start'),
  editLineEnd: editLabel('编辑文本(终点)', 'end'),
  useLineStyle: {
    name: '应用当前连线风格',
    icon: 'copy',
    run: ({ canvas, line }) => canvas.applyLineOptions(line!.id),
  },
})

/**
 * As with lines, the caller must supply the group in the place. Both commands return the canvas's
 * result, on which dropping the old system text depends.
 */
export const groupCommands = table({
  copyGroup: {
    name: '复制',
    hint: 'Ctl + C',
    icon: 'copy',
    copies: true,
    run: ({ canvas, group }) => canvas.copyCurrentGroup(group!.id),
  },
  cutGroup: {
    name: '剪切',
    hint: 'Ctl + X',
    icon: 'cut',
    copies: true,
    run: ({ canvas, group }) => canvas.cutGroup(group!.id),
  },
})
