import { NodeEvent } from '@/model'
import {
  type BoxArea,
  type FlowNode,
  offsetOf,
  type OffsetRecord,
  ResizeOffsetKey,
  ResizeStatus,
  toWholePixels,
} from '@/nodes'
import { generateUuid } from '@/base/ids'
import type { StoredGroup } from './documentTypes'
import type { DrawCanvas } from './DrawCanvas'
import { GroupFrame } from './GroupFrame'
import { findNodeById } from './lookup'
import { repaints } from './nodeLines'
import { boxOf, selectNodes, unSelectNodes } from './selection'

export const newGroupId = () => `ZORVA_FlowGroup_${generateUuid()}`

/** The smallest side that resizing leaves a group. */
const MIN_SIDE = 10

/**
 * Nodes, and other groups, that are selected, dragged and resized together. Of nested groups the outermost, the root,
 * is the one that is selected and framed.
 */
export class FlowGroup {
  readonly nodes: FlowNode[] = []
  readonly subGroups: FlowGroup[] = []
  hovered = false
  inGroup = false
  group?: FlowGroup
  /** The box of the members, in canvas units. */
  rectArea: BoxArea = { x: 0, y: 0, width: 0, height: 0 }
  private readonly frame: GroupFrame
  /**
   * The members' box at the start of a resize, and how far the pointer has pulled since: the way it took doesn't count.
   * What pulls both ways is a corner.
   */
  private pull?: { from: BoxArea; x: number; y: number; corner: boolean }
  private stops: (() => void)[] = []

  constructor(
    readonly canvasInstance: DrawCanvas,
    nodes: readonly FlowNode[] = [],
    subGroups: readonly FlowGroup[] = [],
    readonly id = newGroupId(),
    readonly name?: string,
  ) {
    this.frame = new GroupFrame(
      id,
      () => canvasInstance.canvasElement(),
      (offsets, status) => this.updateRectPosition(offsets, status),
    )
    for (const node of nodes) this.addNode(node)
    for (const group of subGroups) this.addGroup(group)
  }

  /** Listens to the direct members; those of sub-groups are heard by their own group. */
  init() {
    this.stops.forEach((stop) => stop())
    const reactions: [NodeEvent, () => void][] = [
      [NodeEvent.HOVER, () => this.hover()],
      [NodeEvent.UN_HOVER, () => this.unhover()],
      [NodeEvent.MOVING, () => this.updateStatus()],
      [NodeEvent.MOVED, () => this.updateStatus()],
    ]
    this.stops = this.nodes.flatMap((node) =>
      reactions.map(([name, react]) => {
        const listener = node.on(name, react)
        return () => node.off(name, listener)
      }),
    )
  }

  /** Ends listening and hides the frame. */
  reset() {
    this.stops.forEach((stop) => stop())
    this.stops = []
    this.frame.hide()
  }

  /** Dissolves the group: its members and sub-groups stay, on their own. */
  clear() {
    this.reset()
    for (const node of this.nodes) node.removeFromGroup()
    for (const group of this.subGroups) group.removeFromGroup()
    this.nodes.length = 0
    this.subGroups.length = 0
  }

  // --- members

  addNode(node: FlowNode) {
    this.nodes.push(node)
    node.addToGroup(this)
  }

  addGroup(group: FlowGroup) {
    this.subGroups.push(group)
    group.inGroup = true
    group.group = this
    group.frame.hide()
  }

  removeNode(nodeId: string) {
    const index = this.nodes.findIndex(({ id }) => id === nodeId)
    if (index < 0) return
    this.nodes.splice(index, 1)[0].removeFromGroup()
    this.init()
    this.updateStatus()
  }

  removeGroup(groupId: string) {
    const index = this.subGroups.findIndex(({ id }) => id === groupId)
    if (index < 0) return
    this.subGroups.splice(index, 1)[0].removeFromGroup()
    this.updateStatus()
  }

  private removeFromGroup() {
    this.inGroup = false
    this.group = undefined
  }

  /** The members at every depth. */
  getAllNodes(): FlowNode[] {
    return [...this.nodes, ...this.subGroups.flatMap((group) => group.getAllNodes())]
  }

  getAllGroups(): FlowGroup[] {
    return this.subGroups.flatMap((group) => [group, ...group.getAllGroups()])
  }

  getRootGroup(): FlowGroup {
    return this.group?.getRootGroup() ?? this
  }

  // --- selection and frame, always those of the root

  /** A group is selected as its nodes are. */
  get selected() {
    return !this.inGroup && !!this.getAllNodes()[0]?.data.selected
  }

  select() {
    selectNodes(this.canvasInstance, this.getAllNodes())
  }

  unselect() {
    unSelectNodes(this.canvasInstance, this.getAllNodes())
  }

  hover() {
    const root = this.getRootGroup()
    if (root.hovered) return
    root.hovered = true
    root.updateStatus()
  }

  unhover() {
    const root = this.getRootGroup()
    if (!root.hovered) return
    root.hovered = false
    root.updateStatus()
  }

  /** Draws the frame for the present state and place of the group. */
  updateStatus() {
    const root = this.getRootGroup()
    if (!root.selected && !root.hovered) return root.frame.hide()
    root.rectArea = root.area()
    root.frame.show(root.rectArea, root.selected, root.hovered, root.canvasInstance.viewData.scale)
  }

  /** The box of the frame, 2 wider than that of the members on the left and at the top. */
  area(): BoxArea {
    const { x, y, width, height } = this.membersBox()
    return width ? { x: x - 2, y: y - 2, width: width + 2, height: height + 2 } : { x, y, width, height }
  }

  private membersBox(): BoxArea {
    const nodes = this.getAllNodes()
    return nodes.length ? boxOf(nodes) : { x: 0, y: 0, width: 0, height: 0 }
  }

  /** A step of a handle: the members' box keeps its proportions, and they follow it. */
  updateRectPosition(offsets: OffsetRecord | undefined, status: ResizeStatus) {
    const canvas = this.canvasInstance
    if (status === ResizeStatus.RESIZE_START) {
      this.pull = undefined
      return canvas.beginGesture()
    }
    if (!offsets) return canvas.endGesture(false)
    const before = this.membersBox()
    const { width, height } = this.sizeAfter(offsets)
    // The corner or edge opposite to the handle stays.
    const x = before.x + (offsets.leads?.x ? before.width - width : 0)
    const y = before.y + (offsets.leads?.y ? before.height - height : 0)

    const nodes = this.getAllNodes()
    const box = { x, y, width, height }
    for (const node of nodes) node.resizeByParentRatio(box, before, ResizeStatus.RESIZING)
    if (status === ResizeStatus.RESIZE_END) {
      // Their container makes room first, for the final places: the end of a resize takes out of it what sticks out.
      for (const node of nodes) toWholePixels(node.data.style)
      for (const node of nodes) node.adjustParentContainerNodeSize()
      for (const node of nodes) node.resizeByParentRatio(box, box, status)
    }
    repaints(
      canvas,
      nodes.map(({ id }) => id),
    )
    this.updateStatus()
    if (status === ResizeStatus.RESIZE_END) canvas.endGesture()
  }

  private sizeAfter(offsets: OffsetRecord) {
    const pull = (this.pull ??= { from: this.membersBox(), x: 0, y: 0, corner: false })
    const { scale } = this.canvasInstance.viewData
    pull.x += offsetOf(offsets, ResizeOffsetKey.width) / scale
    pull.y += offsetOf(offsets, ResizeOffsetKey.height) / scale
    pull.corner ||= !!pull.x && !!pull.y
    const { width, height } = pull.from
    // A corner follows the pointer along the diagonal: led by its short side, a flat group would run away from it.
    const growth = pull.corner
      ? (pull.x * width + pull.y * height) / (width ** 2 + height ** 2)
      : pull.x / width + pull.y / height
    const factor = Math.max(1 + growth, Math.min(1, MIN_SIDE / Math.min(width, height)))
    return { width: width * factor, height: height * factor }
  }

  // --- stored form

  toJSON(): StoredGroup {
    return {
      id: this.id,
      name: this.name,
      nodeIds: this.nodes.map(({ id }) => id),
      subGroupDatas: this.subGroups.map((group) => group.toJSON()),
    }
  }

  /** Rebuilds a group from the nodes and groups that the canvas has, and what is missing of its sub-groups. */
  static recoverFromData(canvas: DrawCanvas, { id, name, nodeIds, subGroupDatas }: StoredGroup): FlowGroup {
    const nodes = nodeIds.map((nodeId) => findNodeById(canvas, nodeId)).filter((node) => node !== null)
    const subGroups = subGroupDatas.map(
      (stored) =>
        canvas.data?.groups.find((group) => group.id === stored.id) ??
        FlowGroup.recoverFromData(canvas, stored),
    )
    const group = new FlowGroup(canvas, nodes, subGroups, id, name)
    group.init()
    return group
  }
}
