/*
 * Plays random commands on canvases and checks what must hold after any mixture of them. One test
 * walks the whole history back and forth, comparing the drawing with each recorded text, and then
 * opens the stored drawing anew. Another grows a mind map and looks for overlaps, and the last one
 * plays the same commands on upright and on turned shapes. The numbers come from a seed, so a
 * failing run can be repeated. The checks collect what is wrong as lists, which are expected to be
 * empty, and the messages name the commands that led there.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import type { Area } from '@/geometry'
import { DashedLineType, DiagramType, LineStyle, NodeEvent, NodeType } from '@/model'
import {
  CompositeNode,
  FlowContainerNode,
  type FlowNode,
  itemGroupsOf,
  kindOf,
  MemberNode,
  TreeChildNode,
  TreeNode,
} from '@/nodes'
import { LocalStore } from '@/base/storage'
import type { DrawCanvas } from './DrawCanvas'
import { FlowFactory } from './FlowFactory'
import { SequenceCanvas } from './kinds/SequenceCanvas'
import { addNew, openCanvas } from './testCanvas'
import { switchNodeSelectedStatus, toggleSelectByLineId } from './selection'
import { updateAllNodeStyle } from './styleCommands'

const COMMANDS = 200

// Time moves on just where a test advances it, so that delayed work falls at the same place in
// each run of a seed. Promises still settle, which the tests use when they await null.
beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/** Numbers that a seed repeats. */
function numbers(seed: number) {
  // The state stays a 32-bit integer through `| 0`, and `>>> 0` takes the sign away before the
  // division, so results run from 0 to just below 1. Each call of numbers has a state of its own.
  const next = () => {
    seed = (seed + 0x6d2b79f5) | 0
    let t = Math.imul(seed ^ (seed >>> 15), 1 | seed)
    t = (t + Math.imul(t ^ (t >>> 7), 61 | t)) ^ t
    return ((t ^ (t >>> 14)) >>> 0) / 2 ** 32
  }
  // Whole numbers from 0 to end - 1. For an empty list pick reads index 0 and so gives undefined,
  // although its type doesn't say so.
  const below = (end: number) => Math.floor(next() * end)
  return { below, pick: <T>(items: readonly T[]) => items[below(items.length)] }
}

const plainTypes = [NodeType.PROCESS, NodeType.RECTANGLE, NodeType.TEXT, NodeType.CARD, NodeType.COMMENT]
const containerTypes = [
  NodeType.HORIZONTAL_TITLE_RECT_CONTAINER,
  NodeType.HORIZONTAL_SWIM_POOL,
  NodeType.VERTICAL_SWIM_POOL,
  NodeType.HORIZONTAL_LIST_CONTAINER,
  NodeType.VERTICAL_LIST_CONTAINER,
  NodeType.HORIZONTAL_TABLE_CONTAINER,
  NodeType.SEQUENCE_ACTOR_LIFE_LINE,
  NodeType.SEQUENCE_OBJECT_LIFE_LINE,
  NodeType.SEQUENCE_ACTIVATION,
  NodeType.SEQUENCE_BIG_ACTIVATION,
  NodeType.TREE_ROOT,
  NodeType.TREE_ROOT_BOTTOM,
  NodeType.CLASS_NODE,
  NodeType.INTERFACE_NODE_ONLY_METHOD,
  NodeType.DB_TABLE_NODE_CONTAINS_INDEX,
]
/**
 * Plain types stand in it twice, to be drawn more often: 10 of 25 entries instead of 5 of 20.
 */
const types = [...plainTypes, ...plainTypes, ...containerTypes]
const kinds = [
  DiagramType.PROCESS_DIAGRAM,
  DiagramType.PLAIN_FREE_STYLE,
  DiagramType.ARCHITECTURE_DIAGRAM,
  DiagramType.ACTIVITY_DIAGRAM,
  DiagramType.SEQUENCE_DIAGRAM,
  DiagramType.TREE,
]

// eslint-disable-next-line @typescript-eslint/no-explicit-any -- whatever a class is made from
type Class<T> = abstract new (...args: any[]) => T
type Random = ReturnType<typeof numbers>
/**
 * Padded, as small numbers have fewer digits: 255 gives ff and becomes #0000ff.
 */
const colour = ({ below }: Random) => `#${below(0xffffff).toString(16).padStart(6, '0')}`
/**
 * Callers read the result without a check. The loops that play these commands insert nodes as long
 * as there are fewer than three.
 */
const anyNode = (canvas: DrawCanvas, random: Random) =>
  random.pick(canvas.data!.nodes.filter(({ data }) => !data.isCompositeItem && !data.hide))
/**
 * Unlike anyNode it also finds items of composites, and it gives undefined if no visible node is
 * of these classes.
 */
const any = <T extends FlowNode>({ data }: DrawCanvas, { pick }: Random, ...classes: Class<T>[]) =>
  pick(
    data!.nodes.filter((node): node is T => !node.data.hide && classes.some((type) => node instanceof type)),
  )
const anyLine = (canvas: DrawCanvas, random: Random) => random.pick(canvas.data!.connectors)

/** What lies on something else, and what reaches out of its container. */
function faults(canvas: DrawCanvas): Set<string> {
  const nodes = canvas.data!.nodes.filter(({ data }) => !data.hide && !data.isCompositeItem)
  const boxes = nodes.map((node) => node.borderPos())
  // The smaller of the overlaps across and down, negative if there is a gap either way. Boxes that
  // share 10 across and 30 down give 10, and boxes 5 apart give -5 or less.
  const shared = (a: Area, b: Area) =>
    Math.min(
      Math.min(a.right, b.right) - Math.max(a.left, b.left),
      Math.min(a.bottom, b.bottom) - Math.max(a.top, b.top),
    )
  // Kept as texts, so that the faults before and after a command can be compared.
  const found = new Set<string>()
  nodes.forEach((node, i) => {
    const { holder } = node
    // Branches of a tree lie beside the node that holds them, so a tree node as holder is no
    // container to reach out of.
    if (holder && !(holder instanceof TreeNode) && !holder.isInNode(node)) found.add(`${node.id} out`)
    // Looks at the earlier nodes alone, so each pair is met once. As the slice starts at 0, j fits
    // the boxes, too.
    nodes.slice(0, i).forEach((other, j) => {
      if (node.isChildOf(other) || other.isChildOf(node)) return
      // More than one pixel, so that shapes which touch or are rounded onto each other don't
      // count.
      if (shared(boxes[i], boxes[j]) > 1) found.add(`${node.id} on ${other.id}`)
    })
  })
  return found
}

/** What arranges nodes by itself lays none onto another and pushes none out of its container. */
function makesNothingWorse(canvas: DrawCanvas, arrange: () => unknown) {
  // Random moves may have laid nodes onto each other already, so just the faults that are new
  // afterwards count.
  const before = faults(canvas)
  arrange()
  expect(
    [...faults(canvas)].filter((fault) => !before.has(fault)),
    'made worse',
  ).toEqual([])
}

/**
 * A command takes its numbers from the generator it is given, so its name and a seed repeat it.
 * The first test picks by position among the keys: to add, remove or reorder entries changes what
 * every seed plays.
 */
const commands: Record<string, (canvas: DrawCanvas, random: Random) => unknown> = {
  insert(canvas, random) {
    canvas.viewExtData.cursorPos = { x: random.below(1000), y: random.below(1400) }
    canvas.insertNode(random.pick(types))
  },
  // Brings no containers, which is why the test of turned shapes can use it in place of insert.
  insertShape(canvas, random) {
    canvas.viewExtData.cursorPos = { x: random.below(800), y: random.below(800) }
    canvas.insertNode(random.pick(plainTypes))
  },
  join(canvas, random) {
    // Both ends are picked independently, so a node may be joined to itself.
    canvas.addConnectLine(anyNode(canvas, random).id, anyNode(canvas, random).id)
  },
  line: (canvas, { below }) => canvas.addLine(undefined, { x: below(900), y: below(900) }),
  move(canvas, random) {
    const node = anyNode(canvas, random)
    node.move({ offsetX: random.below(400) - 200, offsetY: random.below(400) - 200 })
    // The node is changed directly here, so the event is sent by hand. Commands of the canvas such
    // as removeBlankArea send it themselves.
    canvas.emit('PROCESS_DATA_UPDATE')
  },
  resize(canvas, random) {
    const node = anyNode(canvas, random)
    node.resize({ width: 50 + random.below(300), height: 50 + random.below(300) })
    canvas.emit('PROCESS_DATA_UPDATE')
  },
  turn: (canvas, random) => canvas.rotateNode(anyNode(canvas, random).id, random.below(90)),
  write(canvas, random) {
    anyNode(canvas, random).data.content = `文字 ${random.below(100)}`
    canvas.emit('PROCESS_DATA_UPDATE')
  },
  select(canvas, random) {
    // The same node may come up again, so this reaches one to three different ones.
    for (let i = 0; i < 3; i++) switchNodeSelectedStatus(canvas, anyNode(canvas, random).id, true)
  },
  selectLine: (canvas, random) => toggleSelectByLineId(canvas, anyLine(canvas, random)?.id, true),
  unselect: (canvas) => canvas.unselectAll(),
  group: (canvas) => canvas.selectedToGroup(),
  ungroup: (canvas) => canvas.cancelSelectedGroup(),
  align: (canvas) => canvas.alignLeft(),
  space: (canvas) => canvas.equalVerticalMiddleDistance(),
  nudge: (canvas) => canvas.moveRightOnePx(7),
  copy: (canvas) => canvas.copySelected(),
  cut: (canvas) => canvas.cutSelected(),
  paste: (canvas) => canvas.pasteClipboardData(),
  // Lines get their turn when the removal of nodes returns something falsy.
  delete: (canvas) => canvas.removeSelectedNode() || canvas.removeSelectedLine(),
  colour: (canvas, random) =>
    canvas.updateSelectedStyle({ fill: colour(random), border: { size: random.below(4) } }),
  lineStyle: (canvas, random) =>
    canvas.updateAllLineStyle({
      color: colour(random),
      style: random.pick(Object.values(LineStyle)),
      dashedLineType: random.pick(Object.values(DashedLineType)),
    }),
  handDrawn: (canvas, { below }) => canvas.updateSketch({ enableStroke: below(2) > 0, roughness: 1 }),
  raise: (canvas, random) => canvas.topLayer(anyNode(canvas, random).id),
  lower: (canvas, random) => canvas.bottomLayer(anyNode(canvas, random).id),
  replace(canvas, random) {
    const node = anyNode(canvas, random)
    // Containers are replaced from the list of containers and other nodes from the plain types, so
    // a replacement doesn't cross between the two lists.
    const like = node instanceof FlowContainerNode ? containerTypes : plainTypes
    canvas.replaceNode(node.id, random.pick(like))
  },
  collapse(canvas, random) {
    const containers = canvas.data!.nodes.filter(
      (node) => node instanceof FlowContainerNode && node.data.collapsed && !node.data.isCompositeItem,
    )
    ;(random.pick(containers) as FlowContainerNode | undefined)?.toggleCollapse()
  },
  addRow(canvas, random) {
    const composite = any(canvas, random, CompositeNode)
    if (composite) random.pick(kindOf(composite.data.type).items!).add(composite)
  },
  removeRow(canvas, random) {
    const composite = any(canvas, random, CompositeNode)
    const item = composite && random.pick(composite.getCompositeItemNodes())
    // The row is picked first, and then the groups whose item type is that of the row, as another
    // group would not be the one to remove it from.
    const groups = kindOf(composite?.data.type ?? 0).items?.filter(
      (group) => group.item === item?.functionType(),
    )
    if (item) random.pick(groups!).remove(composite, item.id)
  },
  moveRow(canvas, random) {
    const row = any(canvas, random, MemberNode)
    const box = row?.currentContainerNode
    if (row && box) random.pick(itemGroupsOf(box, row)[0].moves!).move(box, row.id)
  },
  drop(canvas, random) {
    const container = any(canvas, random, FlowContainerNode)
    const node = anyNode(canvas, random)
    if (!container || node === container) return
    const { x, y } = container.centerPos()
    // A place and not an offset as in move: the node's centre comes onto the container's. With the
    // centre at 500, 300 a node of 120 by 40 goes to 440, 280.
    node.move({ x: x - node.width() / 2, y: y - node.height() / 2 })
    canvas.emit('PROCESS_DATA_UPDATE')
  },
  growTree: (canvas, random) => any(canvas, random, TreeNode)?.addChildNodeLast(),
  cutTree: (canvas, random) => any(canvas, random, TreeNode)?.removeAllChild(),
  tidy(canvas) {
    // Activations lie on each other on purpose.
    if (canvas instanceof SequenceCanvas) canvas.beautyDraw()
    else makesNothingWorse(canvas, () => canvas.beautyDraw())
  },
  groupInContainer(canvas, random) {
    const container = any(canvas, random, FlowContainerNode)
    if (!container || container.data.isCompositeItem || container.data.collapse) return
    const { x, y } = container.centerPos()
    // Two small shapes, 40 wide and 30 apart, so before turning they overlap by 10 around the
    // middle of the container.
    const nodes = [0, 30].map((step) => {
      const node = canvas.factory.createCommonFlowNode(canvas, random.pick(plainTypes))
      const transform = { rotate: random.pick([0, 90, random.below(360)]) }
      Object.assign(node.data.style, { x: x - 20 + step, y: y - 20, width: 40, height: 15, transform })
      return canvas.addNode(node)
    })
    // Otherwise what was selected before would get into the group, too.
    canvas.unselectAll()
    canvas.selectNodes(nodes)
    canvas.selectedToGroup()
  },
  equalSize: (canvas) => canvas.equalWidthHeight(),
  nodeStyle: (canvas, random) =>
    updateAllNodeStyle(canvas, { color: colour(random), fontSize: 10 + random.below(9) }),
  disable(canvas, random) {
    const { id } = anyNode(canvas, random)
    // Taken from the canvas as plain functions, the methods lose their `this`, so call hands it
    // back.
    random.pick([canvas.disableSource, canvas.enableSource, canvas.disableTarget]).call(canvas, id)
    canvas.emit('PROCESS_DATA_UPDATE')
  },
  // Clears when below gives 0, one time in five, as the drawing would otherwise seldom grow large.
  clear: (canvas, { below }) => below(5) || canvas.clearCanvas(),
  kind: (canvas, random) => canvas.updateDiagramType(random.pick(kinds)),
  trim: (canvas) => canvas.removeBlankArea(),
  rename: (canvas, { below }) => canvas.updateTitle(`drawing ${below(100)}`),
  wait: () => vi.advanceTimersByTime(2000),
}

/** Where two documents differ, as paths with both values. */
function differences(a: unknown, b: unknown, path = ''): string[] {
  if (a === b) return []
  // A place that is computed anew may differ in its last digit.
  if (typeof a === 'number' && typeof b === 'number' && Math.abs(a - b) < 2e-6) return []
  // The type of null is object as well, hence the checks for falsy values before the keys are
  // read.
  if (typeof a !== 'object' || typeof b !== 'object' || !a || !b) {
    // isRest in the last test splits this text at the colon and the arrow, so the two have to
    // change together. Values are cut to 99 characters, and undefined has no JSON to cut.
    return [`${path}: ${JSON.stringify(a)?.slice(0, 99)} → ${JSON.stringify(b)?.slice(0, 99)}`]
  }
  const [one, other] = [a, b] as Record<string, unknown>[]
  // Keys of both sides, so that a value which one document lacks is found, too. Arrays are
  // compared by index: an item put in early makes the later ones differ.
  const keys = new Set([...Object.keys(one), ...Object.keys(other)])
  return [...keys].flatMap((key) => differences(one[key], other[key], `${path}.${key}`))
}

/** Ends of visible lines that are not at their nodes. Lines of collapsed containers are hidden with what they hold. */
const looseEnds = (canvas: DrawCanvas) =>
  canvas
    .lineLineInstance!.lines.filter(({ visible }) => visible)
    .flatMap(({ start, end }) => [start, end])
    .filter(({ element, connector, x, y }) => {
      const node = element && canvas.findNodeById(element.id)
      // An end at a collapsed container isn't compared with its dot.
      if (node instanceof FlowContainerNode && node.data.collapse) return false
      const dot = element && connector && element.pointAt(connector.pos)
      // An end that is tied to no node has no dot and so doesn't count as loose.
      return dot && Math.hypot(dot.x - x, dot.y - y) > 0.01
    })
    .map(({ element, side }) => `${side} at ${element?.id}`)

/** Lines without a record, and records without a line. */
function unequalRecords({ data, lineLineInstance }: DrawCanvas): string[] {
  // Compares ids regardless of their order.
  const [records, lines] = [data!.connectors, lineLineInstance!.lines].map((list) => list.map(({ id }) => id))
  return [...records.filter((id) => !lines.includes(id)), ...lines.filter((id) => !records.includes(id))]
}

/** Nodes and lines that are listed as selected and don't say so, or the other way round. */
const unequalMarks = ({ data }: DrawCanvas) =>
  (
    [
      [data!.nodes, data!.selectNodes],
      [data!.connectors, data!.selectConnectors],
    ] as const
  ).flatMap(([all, selected]) => {
    const listed = new Set<unknown>(selected)
    // delete tells whether the item was listed and takes it off at once. What is left in the set
    // afterwards is selected but no longer in the drawing, and is reported as well.
    const unlike = all.filter((item) => !!item.data.selected !== listed.delete(item))
    return [...unlike, ...(listed as Set<FlowNode>)].map(({ id }) => id)
  })

/** A drawing that is opened from its stored text is the drawing that was shown. */
function reopen(canvas: DrawCanvas) {
  const { id } = canvas
  const opened = new FlowFactory().createHistoryCanvas(LocalStore.get(id), undefined, false, undefined, false)
  opened.domReady()
  // The paper of an opened drawing has room for everything on it.
  canvas.setSize()
  // Besides the document this compares what is worked out from it: the paths of visible lines, and
  // the holder and group of each node.
  const [before, after] = [canvas, opened].map((shown) => ({
    document: shown.generateExportObjectData(),
    lines: shown.lineLineInstance!.lines.map(
      (line) => line.visible && line.pictureParts().map(({ pathBuilder }) => pathBuilder.build()),
    ),
    holders: shown.data!.nodes.map((node) => [node.id, node.holder?.id, node.inGroup && node.group?.id]),
  }))
  expect(differences(before, after), 'reopened').toEqual([])
  opened.destroy()
  // The opened drawing came from the record with this id, so the first canvas is entered under it
  // again once the other is destroyed.
  canvas.factory.canvasInstanceMap.set(id, canvas)
}

/** The same ways at every run; `npm run test:random` takes new ones, and SEED=… repeats one. */
const { SEED, RUNS } = process.env
/**
 * SEED wins if both are set. The name of each test shows its seed, so a failure among random ones
 * can be repeated.
 */
const seeds = SEED
  ? [Number(SEED)]
  : RUNS
    ? Array.from({ length: Number(RUNS) }, () => Math.floor(Math.random() * 1e9))
    : [1, 2, 3, 4, 5, 6, 304874912]

it.each(seeds)(
  'undoes random commands to the empty drawing and redoes them, SEED=%d',
  async (seed) => {
    const random = numbers(seed)
    const canvas = openCanvas(random.pick(kinds))
    // Without a limit no early step is dropped, and undoing can lead all the way back to the empty
    // drawing.
    canvas.updateStateMaxStep(Infinity)
    const done: string[] = []

    const shown = () => canvas.generateExportData()
    const empty = shown()
    for (let i = 0; i < COMMANDS; i++) {
      // Also fills the drawing again after a command that has emptied it.
      const name = canvas.data!.nodes.length < 3 ? 'insert' : random.pick(Object.keys(commands))
      done.push(name)
      commands[name](canvas, random)
      // Lines are painted when the event that moved them ends.
      await null
      // Undoing in the middle of the run makes later commands start from an earlier state, with
      // steps ahead of it that could still be redone.
      if (random.below(20) === 0) canvas.undo()
      if (random.below(40) === 0) canvas.redo()
      await null
      expect(unequalMarks(canvas), `selected after ${done.slice(-6)}`).toEqual([])
    }
    // Lets work that still waits for a timer finish before the stored text is compared.
    vi.advanceTimersByTime(5000)
    canvas.unselectAll()

    const check = (text: string, step: string) => {
      expect(unequalRecords(canvas), `${step}, after ${done.slice(-6)}`).toEqual([])
      expect(looseEnds(canvas), `${step}, after ${done.slice(-6)}`).toEqual([])
      if (shown() === text) return
      // Texts that differ may still mean the same, as differences lets the last digits of numbers
      // pass. So they are parsed just when the quick comparison fails.
      const found = differences(JSON.parse(text), JSON.parse(shown()))
      if (found.length) expect.fail([`${step}, after ${done.slice(-6)}`, ...found.slice(0, 20)].join('\n'))
    }
    const { stateManager } = canvas
    check(JSON.stringify(LocalStore.get(canvas.id)), 'stored')
    // A random undo may have left the history in the middle, so this goes to its end before the
    // walk back starts.
    while (stateManager.current?.next) canvas.redo()
    const last = shown()
    for (let step = 1; stateManager.current?.pre; step++) {
      canvas.undo()
      check(stateManager.currentState()!.text, `undo ${step}`)
    }
    // The steps were compared with the recorded texts. This compares with the drawing as it was
    // before any command, so a wrong first record shows, too.
    check(empty, 'undone')
    for (let step = 1; stateManager.current?.next; step++) {
      canvas.redo()
      check(stateManager.currentState()!.text, `redo ${step}`)
    }
    check(last, 'redone')
    reopen(canvas)
  },
  60_000,
)

it.each(seeds)('keeps the branches of a mind map apart, SEED=%d', (seed) => {
  const random = numbers(seed)
  const canvas = openCanvas(DiagramType.MIND_DIAGRAM)
  canvas.viewExtData.cursorPos = { x: 300, y: 400 }
  const root = canvas.insertNode(random.pick([NodeType.TREE_ROOT, NodeType.TREE_ROOT_BOTTOM])) as TreeNode
  // Undefined as long as the root has no branches: some steps then turn to the root, and others do
  // nothing.
  const branch = () => random.pick(root.getAllSubNodes()) as TreeChildNode | undefined
  const steps: Record<string, () => unknown> = {
    first: () => (branch() ?? root).addChildNodeFirst(),
    last: () => (branch() ?? root).addChildNodeLast(),
    main: () => root.addChildNodeLast(),
    before: () => branch()?.addBrotherNodePre(),
    after: () => branch()?.addBrotherNodeAfter(),
    grow: () => branch()?.makeRoomForText({ bottom: random.below(90) }),
    drag() {
      const offset = random.below(600) - 300
      // Moves across the direction of growth, up and down in a tree that grows to the right, so
      // that a branch can pass its neighbours.
      branch()?.move(root.treeData.direction === 'RIGHT' ? { offsetY: offset } : { offsetX: offset })
    },
    // Removes one time in four, so the tree grows more than it shrinks.
    remove: () => random.below(4) || canvas.removeNode(branch()?.id ?? ''),
    tidy: () => canvas.beautyDraw(),
  }
  const done: string[] = []
  for (let i = 0; i < 60; i++) {
    const name = random.pick(Object.keys(steps))
    done.push(name)
    steps[name]()
    // Nothing is compared with an earlier state here: a mind map must be free of overlaps after
    // each step.
    expect([...faults(canvas)], `after ${done.slice(-6)}`).toEqual([])
  }
})

it.each(seeds)('treats turned shapes as upright ones that look the same, SEED=%d', async (seed) => {
  const { below, pick } = numbers(seed)
  const rotate = pick([90, 180, 270])
  const canvases = [0, rotate].map((angle) => {
    const canvas = openCanvas()
    const add = (type: NodeType, x: number, y: number, width: number, height: number, rotate = 0) => {
      // The box passed in is the one to be seen. Turned by 90 or 270 degrees, a shape needs width
      // and height swapped around the same centre: 120 by 40 at 400, 130 is stored as 40 by 120 at
      // 440, 90.
      const [w, h] = rotate % 180 ? [height, width] : [width, height]
      const style = { x: x + (width - w) / 2, y: y + (height - h) / 2, width: w, height: h }
      addNew(canvas, type, { ...style, transform: { rotate } })
    }
    add(NodeType.HORIZONTAL_RECTANGLE_CONTAINER_NO_HEADER, 300, 400, 400, 200, angle)
    add(NodeType.RECTANGLE, 100, 100, 120, 40)
    add(NodeType.RECTANGLE, 400, 130, 120, 40, angle)
    add(NodeType.RECTANGLE, 700, 110, 120, 60)
    // This shape and the next start inside the container, which reaches from 300 to 700 across and
    // from 400 to 600 down.
    add(NodeType.RECTANGLE, 340, 450, 120, 40)
    add(NodeType.RECTANGLE, 520, 460, 80, 60, angle)
    return canvas
  })
  // Holders are given by their index, as ids can't be compared between two canvases; -1 stands for
  // none.
  const seen = ({ data }: DrawCanvas) =>
    data!.nodes.map((node) => ({
      ...node.borderPos(),
      layer: node.data.style.zIndex,
      holder: data!.nodes.findIndex(({ id }) => id === node.holder?.id),
    }))
  const names = [
    ...'insertShape move drop nudge select select unselect group ungroup delete undo'.split(' '),
    ...'align space equalSize tidy trim raise lower'.split(' '),
  ]
  const done: string[] = []
  for (let i = 0; i < 20; i++) {
    // One seed is drawn for both canvases, and each gets a fresh generator from it. With a shared
    // one the second canvas would get other numbers.
    const [name, next] = [canvases[0].data!.nodes.length < 3 ? 'insertShape' : pick(names), below(1e9)]
    done.push(name)
    for (const canvas of canvases) {
      if (name === 'undo') canvas.undo()
      else commands[name](canvas, numbers(next))
      await null
    }
    const [upright, turned] = canvases.map(seen)
    const found = differences(upright, turned)
    // The two pixels that a container leaves beside what it holds turn with it; what comes of them doesn't count.
    const isRest = (path: string) => {
      // `.3.left: 300 → 302` gives 300 and 302, which is close enough. Layers and holders are
      // exempt from this, as there a difference of 1 already means another order or container.
      const [before, after] = path.split(': ')[1].split(' → ').map(Number)
      return Math.abs(before - after) < 3 && !/layer|holder/.test(path)
    }
    expect(
      found.filter((path) => !isRest(path)),
      `after ${done}`,
    ).toEqual([])
    // What belongs to what is settled by the command itself, not when somebody next touches a shape.
    const holders = () => canvases.map(({ data }) => data!.nodes.map(({ holder }) => holder?.id))
    const settled = holders()
    // Stands for somebody touching each shape: the holders must be the same before and after.
    for (const node of canvases.flatMap(({ data }) => data!.nodes)) node.emit(NodeEvent.MOVED)
    expect(holders(), `unsettled after ${done}`).toEqual(settled)
    // Even a tolerated difference of two pixels could lead later commands to different results, so
    // the run ends here.
    if (found.length) break
  }
})
