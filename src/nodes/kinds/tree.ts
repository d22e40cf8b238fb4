import { AnchorPosition, type Area as Box, type Point } from '@/geometry'
import { AnchorPositionType, FunctionType, type NodeData, NodeEvent, NodeType, TextAlign } from '@/model'
import { FlowContainerNode } from '../FlowContainerNode'
import type { ChangeOptions, FlowNode, MoveOptions } from '../FlowNode'
import type { ConnectionEnds, NodeCanvas } from '../nodeCanvas'
import type { MovePosition, Place, Room } from '../nodeGeometry'
import { boxParts, type NodeKind } from '../NodeKind'

export enum TreeDirection {
  RIGHT = 'RIGHT',
  BOTTOM = 'BOTTOM',
}

/** Shared by all nodes of a tree. */
export class TreeData {
  constructor(public direction = TreeDirection.RIGHT) {}
}

/**
 * The axis on which children of a tree follow each other, how long a new one is there, and the axis that leads away
 * from their parent.
 */
const growth = {
  [TreeDirection.RIGHT]: {
    axis: 'y',
    size: 'height',
    start: 'top',
    end: 'bottom',
    length: 40,
    away: 'x',
    awayStart: 'left',
    edge: 'right',
  },
  [TreeDirection.BOTTOM]: {
    axis: 'x',
    size: 'width',
    start: 'left',
    end: 'right',
    length: 100,
    away: 'y',
    awayStart: 'top',
    edge: 'bottom',
  },
} as const

const middles = {
  [TreeDirection.RIGHT]: [AnchorPosition.RIGHT_MIDDLE, AnchorPosition.LEFT_MIDDLE],
  [TreeDirection.BOTTOM]: [AnchorPosition.BOTTOM_MIDDLE, AnchorPosition.TOP_MIDDLE],
} as const

const borderedTypes = [NodeType.TREE_ROOT, NodeType.TREE_ROOT_BOTTOM, NodeType.TREE_CHILD]

/** A node of a tree or mind map. Its children stand beside it, to the right or below, each joined by a line. */
export class TreeNode extends FlowContainerNode {
  /** The gap between its children. */
  distance = 50
  /** The gap between the node and its children. */
  backDistance = 80
  treeData: TreeData

  constructor(canvas?: NodeCanvas, id?: string, name?: string, treeData = new TreeData()) {
    super(canvas, id, name)
    this.treeData = treeData
  }

  override init(record: NodeData, replace = true) {
    super.init(record, replace)
    this.data.otherParams ??= this.treeData
    this.treeData = this.data.otherParams as TreeData
  }

  /** Topics of one tree share what it says; here only the node's own goes back. */
  protected override restore(record: object) {
    this.data.otherParams = { ...this.data.otherParams }
    super.restore(record)
  }

  private get direction(): TreeDirection {
    return this.treeData.direction === TreeDirection.BOTTOM ? TreeDirection.BOTTOM : TreeDirection.RIGHT
  }

  override move(position: MovePosition, options: MoveOptions = {}) {
    super.move(position, { ...options, keepHolder: true })
    if (!options.quiet && !options.underway) this.settle()
  }

  override resize(size: Place, options: ChangeOptions = {}) {
    super.resize(size, options)
    if (options.quiet || options.underway) return
    this.uncoverBranches()
    this.settle()
  }

  /** Children that it has grown over get their distance again. */
  private uncoverBranches() {
    const { away, awayStart, edge } = growth[this.direction]
    const own = this.area().pos
    const start = (node: TreeNode) => node.data.style[away]
    const covered = this.treeChildren().filter(
      (child) => start(child) > own[awayStart] && start(child) <= own[edge],
    )
    const offset = own[edge] + this.backDistance - Math.min(...covered.map(start))
    for (const child of covered) child.move({ [away]: start(child) + offset }, { quiet: true })
  }

  /** A tree reaches beyond the node that holds it. */
  override adjustParentContainerNodeSize() {}

  protected override get hasGround() {
    return false
  }

  /** In the place of another node: it grows as its parent does, and its branches as it does. */
  joinTree() {
    const { holder } = this
    if (holder instanceof TreeNode) this.treeData = this.data.otherParams = holder.treeData
    const isTurned = this.treeChildren().some(({ direction }) => direction !== this.direction)
    this.leadBranches()
    if (isTurned) this.layOutTree()
  }

  /** Takes a topic with its branches from where it hung. It stays where it stands. */
  takeBranch(topic: TreeNode) {
    topic.holder?.removeNode(topic.id, false)
    this.addNode(topic, false)
    topic.joinTree()
    this.sortChildren()
  }

  private leadBranches() {
    const { x, y } = this.data.style
    const [sourceConnector, targetConnector] = middles[this.direction]
    for (const child of this.treeChildren()) {
      const isTurned = child.direction !== this.direction
      child.treeData = child.data.otherParams = this.treeData
      if (isTurned) {
        child.move({ x, y }, { quiet: true })
        this.canvasInstance?.getLine(this.id, child.id)?.connectorLine?.updateConfig({
          sourceConnector: [AnchorPositionType.BORDER_RELATIVE, sourceConnector],
          targetConnector: [AnchorPositionType.BORDER_RELATIVE, targetConnector],
        })
      }
      child.leadBranches()
    }
  }

  /** The order of the children is that of their places. */
  override initSubNodes() {
    super.initSubNodes()
    this.sortChildren()
  }

  private sortChildren() {
    const { axis } = growth[this.direction]
    this.nodes.sort((a, b) => a.data.style[axis] - b.data.style[axis])
  }

  /**
   * Makes a child at a place and joins it to this node, at the anchors that the line to `sibling` has. Where something
   * else stands already, it goes on to that side.
   */
  addChildNode(x: number, y: number, sibling?: FlowNode, index = 0, side: 1 | -1 = 1): FlowNode | undefined {
    const canvas = this.canvasInstance
    if (!canvas) return undefined
    const type = borderedTypes.includes(this.data.type) ? NodeType.TREE_CHILD : NodeType.TREE_CHILD_NO_BORDER
    const child = canvas.factory.createCommonFlowNode(canvas, type) as TreeNode
    if (!child.data) return undefined
    child.treeData = child.data.otherParams = this.treeData
    Object.assign(child.data.style, { x, y })
    // Text without a border stands beside the line that comes from the left, but under one from above.
    if (this.direction === TreeDirection.BOTTOM) child.data.style.textAlign = TextAlign.CENTER
    // A child before it is on the canvas: so no container under it takes it.
    this.addNode(child, false, index)
    canvas.addNode(child, false)
    // Before the line: with it the new child counts as done, and is one step for undo.
    child.passOthers(side)
    child.partBranches()

    const line = canvas.addConnectLine(this.id, child.id, this.lineEnds(sibling))?.connectorLine
    if (line) line.autoDynamicStartConnector = line.autoDynamicEndConnector = false
    this.emitChange()
    return child
  }

  private lineEnds(sibling?: FlowNode): ConnectionEnds {
    const model = sibling && this.canvasInstance?.getLine(this.id, sibling.id)?.connectorLine
    if (!model) {
      const [source, target] = middles[this.direction]
      return {
        sourceConnector: [AnchorPositionType.BORDER_RELATIVE, source],
        targetConnector: [AnchorPositionType.BORDER_RELATIVE, target],
      }
    }
    const { startConnector: start, endConnector: end } = model
    return {
      ...(start?.relativePosition && { sourceConnector: [start.positionType, start.relativePosition] }),
      ...(end?.relativePosition && { targetConnector: [end.positionType, end.relativePosition] }),
    }
  }

  private addFirstChild() {
    const { left, right, top, bottom } = this.area().pos
    return this.direction === TreeDirection.RIGHT
      ? this.addChildNode(right + this.backDistance, (top + bottom) / 2 - 20)
      : this.addChildNode((left + right) / 2 - 50, bottom + this.backDistance)
  }

  private addBefore(sibling: TreeNode, index: number) {
    const { axis, start, length } = growth[this.direction]
    const { x, y } = sibling.data.style
    const place = { x, y, [axis]: sibling.treeArea()[start] - this.distance - length }
    return this.addChildNode(place.x, place.y, sibling, index, -1)
  }

  private addAfter(sibling: TreeNode, index: number) {
    const { axis, end } = growth[this.direction]
    const { x, y } = sibling.data.style
    const place = { x, y, [axis]: sibling.treeArea()[end] + this.distance }
    return this.addChildNode(place.x, place.y, sibling, index)
  }

  addChildNodeFirst() {
    this.sortChildren()
    const first = this.treeChildren()[0]
    return first ? this.addBefore(first, 0) : this.addFirstChild()
  }

  addChildNodeLast() {
    this.sortChildren()
    const last = this.treeChildren().at(-1)
    return last ? this.addAfter(last, -1) : this.addFirstChild()
  }

  /** A new child before a child; those before it make room. */
  insertBefore(childId: string) {
    this.sortChildren()
    const index = this.nodes.findIndex(({ id }) => id === childId)
    const child = this.nodes[index]
    if (!(child instanceof TreeNode)) return
    const added = this.addBefore(child, index)
    this.canvasInstance?.repaint()
    return added
  }

  /** A new child after a child; those after it make room. */
  insertAfter(childId: string) {
    this.sortChildren()
    const index = this.nodes.findIndex(({ id }) => id === childId)
    const child = this.nodes[index]
    if (!(child instanceof TreeNode)) return
    const added = this.addAfter(child, index + 1)
    this.canvasInstance?.repaint()
    return added
  }

  /**
   * The one way in which a tree makes room for a branch that is new, has grown or was moved: it stays, and those that it
   * would cover move aside, up to the root.
   */
  private partBranches() {
    const { holder } = this
    if (!(holder instanceof TreeNode)) return
    const { awayStart, edge } = growth[this.direction]
    const own = this.treeArea()
    const isBeside = (other: TreeNode) => {
      const area = other.treeArea()
      return area[awayStart] < own[edge] && own[awayStart] < area[edge]
    }
    const branches = holder.treeChildren()
    const index = branches.indexOf(this)
    holder.pushAway(own, branches.slice(index + 1).filter(isBeside), 1)
    holder.pushAway(own, branches.slice(0, index).reverse().filter(isBeside), -1)
    holder.partBranches()
  }

  /** Moves branches that follow each other off an area, and each off the one before it. */
  private pushAway(area: Box, branches: TreeNode[], side: 1 | -1) {
    const { axis, start, end } = growth[this.direction]
    for (const branch of branches) {
      const own = branch.treeArea()
      const missing = this.distance + (side > 0 ? area[end] - own[start] : own[end] - area[start])
      if (missing <= 0) return
      const offset = side * missing
      branch.move(axis === 'y' ? { offsetY: offset } : { offsetX: offset }, { quiet: true })
      branch.passOthers(side)
      area = branch.treeArea()
    }
  }

  /** Goes on until the branch covers nothing that isn't of its tree. */
  private passOthers(side: 1 | -1) {
    const { axis, start, end } = growth[this.direction]
    const tree = new Set(this.wholeTree())
    const isOther = (node: FlowNode) => !tree.has(node) && !node.data.hide && !this.isChildOf(node)
    const others = this.canvasInstance?.data?.nodes.filter(isOther) ?? []
    const covered = () => {
      for (const topic of [this, ...this.getAllSubNodes()])
        for (const other of others)
          if (topic.overlaps(other) && !isGround(other, topic)) return { topic, other }
      return undefined
    }
    // Each is passed once.
    for (let found = covered(), left = others.length; found && left; found = covered(), left--) {
      const [own, stands] = [found.topic.area().pos, found.other.borderPos()]
      const offset = side > 0 ? stands[end] - own[start] : stands[start] - own[end]
      this.move({ [axis === 'y' ? 'offsetY' : 'offsetX']: offset + side * this.distance }, { quiet: true })
    }
  }

  removeAllChild() {
    for (const { id } of [...this.nodes]) {
      this.removeNode(id, false)
      this.canvasInstance?.removeNode(id, false)
    }
    this.canvasInstance?.emit(NodeEvent.PROCESS_DATA_UPDATE)
  }

  /**
   * Lays out the subtree from a place on, each node centred on its children. They keep their distance from the node
   * when they stand clear of it.
   */
  beautyChildren(top = 50, left?: number) {
    this.sortChildren()
    const children = this.treeChildren()
    if (!children.length) return
    const isRight = this.direction === TreeDirection.RIGHT
    const { away, edge } = growth[this.direction]
    const own = this.area().pos[edge]
    const nearest = children[0].data.style[away]
    const level = (isRight && left) || (nearest > own ? nearest : own + this.backDistance)
    let cursor = isRight ? top : (left ?? 50)
    for (const child of children) {
      child.move({ [away]: level }, { quiet: true })
      cursor = child.spread(cursor) + this.distance
    }
  }

  /** Lays out the whole tree around this node, which stays where it is. */
  layOutTree() {
    const { x, y } = this.data.style
    this.spread(this.data.style[growth[this.direction].axis])
    this.move({ x, y }, { quiet: true })
  }

  /** Lays out the node with its subtree from a place on. Answers where that ends. */
  private spread(start: number): number {
    const { axis, end } = growth[this.direction]
    this.move({ [axis]: start }, { quiet: true })
    if (axis === 'y') this.beautyChildren(start)
    else this.beautyChildren(undefined, start)
    this.centreOnChildren()
    // A node larger than all its children takes them along.
    if (this.data.style[axis] < start) this.move({ [axis]: start }, { quiet: true })
    return this.treeArea()[end]
  }

  /** Moves the node to the middle of its children, with the shapes that it carries. */
  private centreOnChildren() {
    const children = this.treeChildren()
    if (!children.length) return
    const { axis, size } = growth[this.direction]
    const first = children[0].data.style
    const last = children.at(-1)!.data.style
    const middle = (first[axis] + last[axis] + last[size]) / 2
    const offset = middle - this.data.style[size] / 2 - this.data.style[axis]
    const step = axis === 'y' ? { offsetY: offset } : { offsetX: offset }
    this.move(step, { quiet: true, alone: true })
    for (const node of this.nodes) if (!(node instanceof TreeNode)) node.move(step, { quiet: true })
  }

  /** What stands above and below makes room: other branches or, in a tree that grows down, the own ones. */
  override makeRoomForText(room: Room) {
    // Before it reaches past its siblings.
    if (this.holder instanceof TreeNode) this.holder.sortChildren()
    super.makeRoomForText(room)
    const { bottom = 0 } = room
    if (this.direction === TreeDirection.BOTTOM) {
      for (const child of this.nodes) child.move({ offsetY: bottom }, { quiet: true })
    } else this.move({ offsetY: -bottom / 2 }, { quiet: true, alone: true })
    const pushed = this.grown?.pushed ?? new Map<FlowNode, Point>()
    if (bottom < 0) {
      for (const [node, { x, y }] of pushed)
        node.move({ offsetX: -x, offsetY: -y }, { quiet: true, alone: true })
      pushed.clear()
    }
    const before = this.wholeTree().map((node) => ({ node, x: node.data.style.x, y: node.data.style.y }))
    this.partBranches()
    for (const { node, x, y } of before) {
      const { x: lastX, y: lastY } = pushed.get(node) ?? { x: 0, y: 0 }
      const { style } = node.data
      if (style.x !== x || style.y !== y) pushed.set(node, { x: lastX + style.x - x, y: lastY + style.y - y })
    }
  }

  private wholeTree(): FlowNode[] {
    return this.holder instanceof TreeNode ? this.holder.wholeTree() : [this, ...this.getAllSubNodes()]
  }

  /** Where the hand has put the branch it stays. */
  private settle() {
    if (!(this.holder instanceof TreeNode)) return
    this.holder.sortChildren()
    this.partBranches()
  }

  private treeChildren() {
    return this.nodes.filter((node) => node instanceof TreeNode)
  }

  /** The box around the whole subtree. */
  treeArea() {
    return boxAround([this, ...this.getAllSubNodes()])
  }
}

/** A picture or frame that a topic stands on is in nobody's way. */
const isGround = (other: FlowNode, topic: FlowNode) =>
  other.width() * other.height() > 4 * topic.width() * topic.height()

function boxAround(nodes: FlowNode[]) {
  const boxes = nodes.map((node) => node.area().pos)
  return {
    left: Math.min(...boxes.map((box) => box.left)),
    top: Math.min(...boxes.map((box) => box.top)),
    right: Math.max(...boxes.map((box) => box.right)),
    bottom: Math.max(...boxes.map((box) => box.bottom)),
  }
}

/** A tree node below the root. */
export class TreeChildNode extends TreeNode {
  override distance = 20

  /** It stands beside its parent, not in it: it stays its child wherever it is dropped. */
  override get staysWithHolder() {
    return this.holder instanceof TreeNode
  }

  addBrotherNodePre() {
    return this.holder instanceof TreeNode ? this.holder.insertBefore(this.id) : undefined
  }

  addBrotherNodeAfter() {
    return this.holder instanceof TreeNode ? this.holder.insertAfter(this.id) : undefined
  }
}

export const treeRoot: NodeKind<TreeNode> = {
  functionType: FunctionType.TREE_ROOT_NODE,
  view: 'SimpleContainerNode',
  shows: () => boxParts,
  make: (canvas, id) => new TreeNode(canvas, id),
  seeThrough: true,
  growsWithText: true,
}

export const treeChild: NodeKind<TreeChildNode> = {
  functionType: FunctionType.TREE_CHILD_NODE,
  view: 'SimpleContainerNode',
  shows: () => boxParts,
  make: (canvas, id) => new TreeChildNode(canvas, id),
  seeThrough: true,
  growsWithText: true,
}
