// Draws a scene of src/templates/scenes with the editor's own commands.
import { type DrawCanvas, FlowFactory } from '@/canvas'
import { AnchorPosition } from '@/geometry'
import type { ConnectorSpecification } from '@/lines'
import {
  AnchorPositionType,
  type ContainerNodeData,
  DiagramType,
  LineType,
  NodeEvent,
  type NodeStyle,
  NodeType,
} from '@/model'
import { vendorIcons } from '@/model/vendorIcons'
import { CompositeNode, type FlowNode, TreeNode } from '@/nodes'
import { mergeOptions } from '@/base/merge'
import { PresetLineTypes } from '@/workspace/lines/presetLines'
import type { Scene, SceneBranch, SceneLine, SceneNode } from '@/templates/scenes/scene'

/** A canvas of the scene's kind, still empty: `drawScene` fills it once it is in the page. */
export const canvasFor = ({ kind, canvasKind = kind }: Scene): DrawCanvas =>
  FlowFactory.factory.createHistoryCanvas(undefined, DiagramType[canvasKind])

/** Answers what is left to do when all is shown: texts are written and then, as large as they are, centred. */
export function drawScene(canvas: DrawCanvas, scene: Scene) {
  const { title, size, look, lineLook, sketch, nodes, lines = [] } = scene
  canvas.updateTitle(title)
  canvas.setSize(...size)
  mergeOptions(look, canvas.viewExtData.nodeStyle, true)
  if (lineLook) canvas.updateLineOptions(lineLook)
  // Nodes come before lines, because a line looks up both ends here by name and may work out its
  // dot from a node's position and size.
  const drawn = new Map(Object.entries(nodes).map(([name, node]) => [name, drawNode(canvas, node)]))
  for (const line of lines) drawLine(canvas, drawn, line)
  if (sketch) canvas.updateSketch(sketch)
  // Only nodes that resize themselves are left for later. Each entry holds the node's live data,
  // so writing to it changes the drawn node.
  const texts = Object.keys(nodes)
    .map((name) => ({ ...nodes[name], data: drawn.get(name)!.data }))
    .filter(({ data }) => data.enableAutoResize)
  // To be run in this order, the second step only when the sizes have followed the new texts,
  // since centring reads width and height.
  return [
    () => texts.forEach(({ data, text }) => (data.content = text ?? '')),
    () => texts.forEach(({ data, at, mid }) => place(data.style, at, mid)),
  ]
}

/** By the corner at the top left, or by the middle. */
function place(style: NodeStyle, [x, y]: SceneNode['at'] = [0, 0], mid?: SceneNode['mid']) {
  // The middle wins over the corner, and without either the node goes to 0, 0. A node of 120 by 40
  // with its middle at [200, 100] gets x 140 and y 80.
  const { width, height } = style
  Object.assign(style, mid ? { x: mid[0] - width / 2, y: mid[1] - height / 2 } : { x, y })
}

const typeOf = (name: string): NodeType => {
  // The enum is asked first, so a vendor icon of the same name is not reached.
  const type =
    NodeType[name as keyof typeof NodeType] ?? vendorIcons.find(({ member }) => member === name)?.type
  if (type === undefined) throw new Error(`There is no node type ${name}`)
  return type
}

function drawNode(
  canvas: DrawCanvas,
  { type, at, mid, size, text, look, header, items, rows, record, branches, levels }: SceneNode,
) {
  const node = canvas.factory.createCommonFlowNode(canvas, typeOf(type))
  const { data } = node
  // The size has to be set before the place, which is worked out from it when the middle is given.
  if (size) Object.assign(data.style, { width: size[0], height: size[1] })
  place(data.style, at, mid)
  mergeOptions(look, data.style, true)
  // Stays empty until the first step that `drawScene` returns writes the text. Other nodes without
  // a text keep the content they were made with.
  if (data.enableAutoResize) data.content = ''
  else if (text !== undefined) data.content = text
  mergeOptions(header, (data as ContainerNodeData).headerData)
  if (items && node instanceof CompositeNode) {
    // The grid is given row by row and needs at least one row, whose length stands for all: two
    // rows of three names give `size` 2, `rowSize` 2 and `colSize` 3.
    const [first] = items
    Object.assign(node.compositeNodeData.otherParams, {
      size: items.length,
      rowSize: items.length,
      colSize: first.length,
    })
  }
  // Counts taken from the rows win over those in `record`. They are set before the node is added,
  // and its items are asked for only after that.
  if (node instanceof CompositeNode)
    Object.assign(node.compositeNodeData.otherParams, record, rows && rowsToMake(rows))
  canvas.addNode(node, false)
  // Items take the entries of all lists in one sequence: after two fields, the item with index 2
  // gets the first entry of the second list.
  if (rows && node instanceof CompositeNode)
    node.getCompositeItemNodes().forEach(({ data }, i) => Object.assign(data.otherParams!, rows.flat()[i]))
  if (items && node instanceof CompositeNode) nameItems(node, items.flat(), header)
  // Lines between its items have their look from it.
  if (look && node instanceof CompositeNode) node.updateStyle(look)
  // The tree is laid out once, when all branches have grown, rather than after each child.
  if (branches && node instanceof TreeNode) {
    addBranches(node, branches, levels)
    node.layOutTree()
    canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
  }
  return node
}

/** Lanes have their title in a header, which looks as that of the pool; other items have it in themselves. */
function nameItems(node: CompositeNode, texts: readonly string[], header?: SceneNode['header']) {
  // Names are matched by position in the flattened grid. The header is copied for each lane, so
  // the titles don't end up in the scene's own record.
  node.getCompositeItemNodes().forEach(({ data }, i) => {
    if (data.headerData) mergeOptions({ ...header, title: texts[i] }, data.headerData)
    else data.content = texts[i]
  })
}

/** The record of a class or table, which says how many rows it starts with. */
function rowsToMake(rows: NonNullable<SceneNode['rows']>) {
  // The second list holds methods for a class and indexes for a table, so its length is given
  // under both names: lists of 3 and 2 make `fieldCount` 3 and the other two counts 2.
  const [fieldCount, others] = rows.map(({ length }) => length)
  return { fieldCount, methodCount: others, indexCount: others }
}

/**
 * A plain text is a leaf, while a record maps texts to their own branches: { Fruit: ['Apple',
 * 'Pear'] } grows one child with two children. Each depth uses up one entry of `levels`; below the
 * last one no look is applied.
 */
function addBranches(parent: TreeNode, branches: readonly SceneBranch[], levels: SceneNode['levels'] = []) {
  for (const branch of branches) {
    const grown: [string, readonly SceneBranch[]][] =
      typeof branch === 'string' ? [[branch, []]] : Object.entries(branch)
    for (const [text, inner] of grown) {
      const child = parent.addChildNodeLast() as TreeNode
      child.data.content = text
      if (levels[0]) child.updateStyle(levels[0])
      addBranches(child, inner, levels.slice(1))
    }
  }
}

/**
 * The keys are also the side names that `endOf` accepts.
 */
const sides = {
  left: AnchorPosition.LEFT_MIDDLE,
  right: AnchorPosition.RIGHT_MIDDLE,
  top: AnchorPosition.TOP_MIDDLE,
  bottom: AnchorPosition.BOTTOM_MIDDLE,
}

function drawLine(canvas: DrawCanvas, nodes: Map<string, FlowNode>, [from, to, label, given]: SceneLine) {
  // A text names a preset; anything else is the look itself or is left out.
  const look = typeof given === 'string' ? PresetLineTypes.get(LineType[given])!.options : given
  const [source, target] = [endOf(nodes, from), endOf(nodes, to)]
  const ends = { sourceConnector: source.dot, targetConnector: target.dot }
  const line = canvas.addConnectLine(source.node.id, target.node.id, ends)
  if (!line) throw new Error(`The line from ${from} to ${to} was refused`)
  // Later entries win: the canvas's options, then the line's look, then the label. The look's
  // `descInfo` is spread again because the label's record replaces it whole.
  line.updateStyle({
    ...canvas.viewExtData.lineOptions,
    ...look,
    ...(label !== undefined && { descInfo: { ...look?.descInfo, middleDesc: label } }),
  })
}

/** The node and the dot that "name.side@place" stands for. */
function endOf(nodes: Map<string, FlowNode>, end: string): { node: FlowNode; dot?: ConnectorSpecification } {
  // "box.right@120" gives box, right and 120. Node names can therefore hold neither a dot nor an
  // @, and a place has to be a whole number, as decimals would be cut off.
  const [name, side, place] = end.split(/[.@]/)
  const node = nodes.get(name)
  if (!node) throw new Error(`No node is called ${name}`)
  if (!side) return { node }
  if (!(side in sides)) throw new Error(`${end}: a node has no side ${side}`)
  if (!place) return { node, dot: [AnchorPositionType.BORDER_RELATIVE, sides[side as keyof typeof sides]] }
  // The place is a canvas coordinate, turned here into percent of the node: "box.right@120" on a
  // node with y 100 and height 80 gives the dot [100, 25].
  const { x, y, width, height } = node.data.style
  const dot = {
    left: [0, ((Number(place) - y) / height) * 100],
    right: [100, ((Number(place) - y) / height) * 100],
    top: [((Number(place) - x) / width) * 100, 0],
    bottom: [((Number(place) - x) / width) * 100, 100],
  }[side] as [number, number]
  return { node, dot: [AnchorPositionType.CURSOR_CHOOSE, dot] }
}
