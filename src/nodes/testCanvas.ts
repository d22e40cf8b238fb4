/*
 * Replaces the drawing around nodes with a flat list and a few records, so that tests can build,
 * nest, drop, save and restore nodes without a page. Nodes are made by create, enter the list
 * through addNode and leave it through removeNode, while entering or leaving a container arrives
 * as an event under this canvas's id. Calls about lines, angles and changes are only noted in
 * fields for a test to read. save and restore form a round trip through JSON, in which nodes that
 * are still present keep their instance.
 */
import { reactive } from 'vue'
import {
  CanvasMode,
  ContainerNodeData,
  defaultNodeStyle,
  EventGroup,
  isContainerType,
  NodeData,
  NodeEvent,
  NodeType,
  NodeTypeRegistry,
  readNodeData,
  type NodeStyle,
  type SavedContainerNode,
} from '@/model'
import { EventBus, type BusListener } from '@/base/bus'
import { generateUuid } from '@/base/ids'
import { CompositeNode } from './CompositeNode'
import { ContainerMatcher } from './ContainerMatcher'
import { FlowContainerNode } from './FlowContainerNode'
import type { FlowNode } from './FlowNode'
import './kinds'
import { makeNode } from './makeNode'
import type { NodeCanvas } from './nodeCanvas'

/** A drawing without page, lines and history, for the tests of nodes. It keeps a record of what it was told. */
export class TestCanvas implements NodeCanvas {
  readonly id = generateUuid()
  readonly autoId = this.id
  viewData = { mode: CanvasMode.SMART, scale: 1 }
  viewExtData = { sketch: {} }
  nodes: FlowNode[] = []
  changes: unknown[] = []
  angles: Record<string, number> = {}
  hiddenLines = new Set<string>()
  connections: [string, string, unknown][] = []
  matcher = new ContainerMatcher(this)
  lineLineInstance = { updateRotateAngle: (id: string, angle: number) => (this.angles[id] = angle) }
  factory = {
    createCommonFlowNode: (_: unknown, type: NodeType) => this.create(type),
  }

  /**
   * The field initialisers have run by now, so id is set before on registers the listeners under
   * it.
   */
  constructor() {
    this.on(NodeEvent.NODE_IN, ({ source, data }) => void source.addNode(data.node, false))
    this.on(NodeEvent.NODE_OUT, ({ source, data }) => void source.removeNode(data.node.id, false))
    this.on(NodeEvent.Z_INDEX_CHNAGE, ({ source, data }) => void (source.data.style.zIndex = data.zIndex))
  }

  on(name: NodeEvent, listener: BusListener) {
    EventBus.on(name, listener, { group: EventGroup.FLOW_CANVAS, id: this.id })
  }

  /** A node from the template of its type; a white rectangle when the type has none here. */
  create(type: NodeType, style: Partial<NodeStyle> = {}): FlowNode {
    const isContainer = isContainerType(type)
    const plain = { type, style: defaultNodeStyle as NodeStyle }
    // The template is cloned because the given style is written into the data below; without the
    // copy it would change for later nodes of that type.
    const data =
      NodeTypeRegistry.get(type)?.deepClone() ??
      (isContainer ? ContainerNodeData : NodeData).getInstanceFromData(plain)
    Object.assign(data.style, style)
    const node = makeNode(type, this)
    node.init(reactive(data) as NodeData)
    return node
  }

  /**
   * A zIndex in style wins over the 1 given here. Node is only a cast: nothing checks that the
   * type yields that class.
   */
  add<Node extends FlowNode>(type: NodeType, style?: Partial<NodeStyle>): Node {
    return this.addNode(this.create(type, { zIndex: 1, ...style })) as Node
  }

  addNode(node: FlowNode) {
    // Adding a node twice leaves one entry, but a composite sets up its items each time, after it
    // is in the list.
    if (!this.nodes.includes(node)) this.nodes.push(node)
    if (node instanceof CompositeNode) node.initItems()
    return node
  }

  removeNode(nodeId: string) {
    const node = this.findNodeById(nodeId)
    if (!node) return
    // Children go first, to any depth. The loop runs over a copy, since removing a child may
    // change the container's own list.
    if (node instanceof FlowContainerNode) [...node.nodes].forEach((child) => this.removeNode(child.id))
    this.nodes = this.nodes.filter((other) => other !== node)
    node.destroy()
  }

  /** Writes the drawing as a document does. */
  save(): string {
    return JSON.stringify(this.nodes)
  }

  /** Takes a saved drawing back, as undo does. */
  restore(text: string) {
    const saved: { id: string; data: SavedContainerNode }[] = JSON.parse(text)
    for (const node of [...this.nodes]) {
      // A node that is still in the saved text keeps its instance, so a reference held by a test
      // stays valid.
      if (saved.some(({ id }) => id === node.id)) continue
      // removeNode takes the content of a container along. The children are let out first, because
      // some may still be in the saved text.
      if (node instanceof FlowContainerNode)
        [...node.nodes].forEach((child) => node.removeNode(child.id, false))
      this.removeNode(node.id)
    }
    // The list takes the order of the saved entries, on which the pairing by index in the next
    // step relies.
    this.nodes = saved.map(({ id, data }) => this.findNodeById(id) ?? this.rebuild(id, data))
    saved.forEach(({ data }, index) => this.nodes[index].updateByData(data, false))
    // Containers and then composites are set up last, when every saved node is in the list with
    // its data, whatever the saved order.
    this.nodes.forEach((node) => node instanceof FlowContainerNode && node.initSubNodes())
    this.nodes.forEach((node) => node instanceof CompositeNode && node.initItems())
  }

  private rebuild(id: string, saved: SavedContainerNode): FlowNode {
    const node = this.create(saved.type)
    node.id = id
    node.init(reactive(readNodeData(saved)) as NodeData)
    return node
  }

  drop(node: FlowNode, x: number, y: number) {
    node.move({ x, y }, { quiet: true, underway: true })
    this.matcher.moved({ type: NodeEvent.MOVED, source: node, data: undefined })
  }

  findNodeById(nodeId: string) {
    return this.nodes.find(({ id }) => id === nodeId)
  }

  getAllContainerNodes() {
    return this.nodes.filter((node) => node instanceof FlowContainerNode)
  }

  getNodezIndex(nodeId: string) {
    return { zIndex: this.findNodeById(nodeId)?.data.style.zIndex ?? 0, autoZIndex: 0 }
  }

  emit(event: NodeEvent, data?: unknown) {
    // Only noted as a pair; nothing goes out on the bus, so the listeners of the constructor don't
    // hear it.
    this.changes.push([event, data])
  }

  later(action: () => void) {
    // Runs at once, so a test needs no waiting.
    action()
  }

  canvasPoint({ clientX, clientY }: { clientX: number; clientY: number }) {
    return { x: clientX, y: clientY }
  }

  showOrHideInNodeLines(show: boolean, id: string) {
    const container = this.findNodeById(id) as FlowContainerNode
    for (const node of [container, ...container.getAllSubNodes()]) {
      // Showing a container doesn't reveal a node that is hidden itself: with show true and
      // data.hide set, its id still goes into hiddenLines.
      if (show && !node.data.hide) this.hiddenLines.delete(node.id)
      else this.hiddenLines.add(node.id)
    }
  }

  addConnectLine(source: string, target: string, ends: unknown) {
    this.connections.push([source, target, ends])
    return undefined
  }

  getLine() {
    return undefined
  }

  topLayer() {}
  upLayer() {}
  downLayer() {}
  bottomLayer() {}
  enableSource() {}
  enableTarget() {}
  showNodeAnchors() {}
  hideNodeAnchors() {}
  repaint() {}
  hideComponentRelativeLine() {}
}
