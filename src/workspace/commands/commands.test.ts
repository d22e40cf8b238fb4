/*
 * Runs commands against a real canvas and checks what they change and where they are offered.
 * Before each test a new process diagram with four boxes and a line is set up. The functions in
 * places then add what a command needs and return it as part of a Place, and changes pairs those
 * places with command ids. A command that alters the drawing belongs in changes, where it is also
 * checked that a single undo restores the exported data exactly.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { type DrawCanvas, FlowFactory } from '@/canvas'
import { addBox, openCanvas } from '@/canvas/testCanvas'
import { DiagramType, NodeEvent, NodeType } from '@/model'
import type { ClassNode, FlowContainerNode, FlowNode, TreeNode } from '@/nodes'
import { EventBus } from '@/base/bus'
import { type CommandId, commands, isOffered, runCommand } from '.'
import type { Place } from './Command'

let canvas: DrawCanvas
let boxes: FlowNode[]

beforeEach(() => {
  canvas = openCanvas(DiagramType.PROCESS_DIAGRAM)
  // Some command code reaches the factory through this static field and not through the place, so
  // it has to belong to the canvas under test.
  FlowFactory.factory = canvas.factory
  // The first two numbers differ from box to box, so the alignment commands find something to
  // change. Were the boxes lined up already, the export would stay the same and the test would
  // fail.
  boxes = [
    addBox(canvas, [100, 100, 120, 40], NodeType.PROCESS),
    addBox(canvas, [116, 230, 100, 60], NodeType.PROCESS),
    addBox(canvas, [180, 120, 100, 60], NodeType.PROCESS),
    addBox(canvas, [620, 410, 80, 30], NodeType.PROCESS),
  ]
  canvas.addConnectLine(boxes[0].id, boxes[1].id)
  canvas.viewExtData.cursorPos = { x: 700, y: 300 }
})

/** What commands find, by what they are for. */
const places: Record<string, () => Partial<Place>> = {
  selection: () => {
    canvas.selectNodes(boxes)
    return {}
  },
  node: () => ({ node: boxes[0] }),
  container: () => ({ node: addBox(canvas, [100, 600, 200, 200], NodeType.TITLE_SQUARE_CONTAINER) }),
  tree: () => {
    const node = addBox(canvas, [500, 700, 120, 40], NodeType.TREE_ROOT) as TreeNode
    node.addChildNodeLast()
    return { node }
  },
  // Calls tree, which builds another tree on every call, so the node belongs to a tree of its own.
  branch: () => ({ node: (places.tree().node as TreeNode).getNodes()[0] }),
  'copied branch': () => {
    canvas.copyCurrentNode(places.branch().node!.id)
    canvas.pasteClipboardData()
    // Relies on the paste leaving the new copy selected.
    return { node: canvas.data!.selectNodes[0] }
  },
  line: () => ({ line: canvas.data!.connectors[0] }),
  row: () => {
    const list = addBox(canvas, [500, 100, 200, 200], NodeType.VERTICAL_LIST_CONTAINER) as FlowContainerNode
    return { node: list.getNodes()[0] }
  },
  'row of a list without title': () => {
    const { node } = places.row()
    // A toggle: it hides the title only because the new list still shows one.
    node!.holder!.showOrHideHeader()
    return { node }
  },
  group: () => {
    canvas.selectNodes(boxes)
    canvas.selectedToGroup()
    return { group: canvas.data!.groups[0] }
  },
}

/**
 * To the compiler the keys are plain strings, so a misspelt one shows only when the test calls a
 * place that isn't there.
 */
const changes: Record<keyof typeof places, CommandId[]> = {
  selection: [
    'cutSelected',
    'cloneSelected',
    'deleteSelected',
    'clearCanvas',
    'group',
    'alignHorizontalCenter',
    'alignVerticalCenter',
    'alignLeft',
    'alignRight',
    'alignTop',
    'alignBottom',
    'moveLeft',
    'moveRight',
    'moveUp',
    'moveDown',
    'equalHeight',
    'equalWidth',
    'equalSize',
    'spaceHorizontally',
    'spaceVertically',
    'insertText',
    'insertLine',
    'insertImage',
    'insertFormula',
    'tidy',
    'paperA3',
    'growCanvas',
    'cropCanvas',
  ],
  node: [
    'cutNode',
    'deleteNode',
    'cloneNode',
    'topLayer',
    'upLayer',
    'rotateRight15',
    'rotateLeft90',
    'latexOn',
  ],
  container: ['roundCorners', 'hideHeader'],
  tree: ['addChildFirst', 'addChildLast', 'removeChildren'],
  branch: ['addSiblingBefore', 'addSiblingAfter'],
  'row of a list without title': ['showHeader'],
  line: ['deleteLine'],
  group: ['ungroup', 'cutGroup', 'deleteGroup'],
}

// Flattens the table to one test for each pair of command and place. The id comes first because
// the title's first %s takes it.
test.each(Object.entries(changes).flatMap(([place, ids]) => ids.map((id) => [id, place] as const)))(
  '%s changes the drawing (%s), and one undo takes it back',
  (id, place) => {
    const at = { canvas, ...places[place]() }
    // Comes after the place is built, so that the undo returns to the prepared drawing and not to
    // the one before it.
    canvas.pushState()
    const before = canvas.generateExportData()
    expect(isOffered(commands[id], at)).toBe(true)
    // Calls run directly, past the sign-in check of runCommand, which would stop insertFormula for
    // a guest.
    commands[id].run(at)
    expect(canvas.generateExportData()).not.toBe(before)
    canvas.undo()
    expect(canvas.generateExportData()).toBe(before)
  },
)

test.each<[place: string, offered: CommandId[], refused: CommandId[]]>([
  [
    'row',
    ['selectNode', 'editNodeText'],
    ['copyNode', 'deleteNode', 'topLayer', 'rotateRight15', 'hideHeader'],
  ],
  ['copied branch', ['addChildFirst'], ['addSiblingBefore', 'addSiblingAfter']],
  ['tree', ['addChildFirst', 'deleteNode'], ['addSiblingBefore', 'copyNode', 'cloneNode', 'group']],
  [
    'node',
    ['copyNode', 'replaceNode'],
    ['group', 'cancelRotation', 'roundCorners', 'latexOff', 'addChildFirst'],
  ],
])('a %s is offered what can be done with it', (place, offered, refused) => {
  const at = { canvas, ...places[place]() }
  // Building a place may leave nodes selected, which would make commands for a selection
  // available.
  canvas.unselectAll()
  const isOfferedHere = (id: CommandId) => isOffered(commands[id], at)
  // Comparing lists instead of counts makes a failure name the command that is wrong.
  expect(offered.filter(isOfferedHere)).toEqual(offered)
  expect(refused.filter(isOfferedHere)).toEqual([])
})

test('a class gives code, and SQL if its objects are kept; in other drawings it gives neither', () => {
  const offered = (kind: DiagramType, isTransient = false) => {
    const canvas = openCanvas(kind)
    const node = addBox(canvas, [100, 100, 290, 200], NodeType.CLASS_NODE) as ClassNode
    node.updateModifiers(undefined, false, false, isTransient)
    const ids: CommandId[] = ['previewNodeCode', 'previewNodeSql', 'previewCode', 'downloadSql']
    return ids.filter((id) => isOffered(commands[id], { canvas, node }))
  }
  expect(offered(DiagramType.CLASS_DIAGRAM)).toHaveLength(4)
  // Only the SQL of the node itself drops out; the SQL download for the whole drawing is still
  // offered.
  expect(offered(DiagramType.CLASS_DIAGRAM, true)).toEqual(['previewNodeCode', 'previewCode', 'downloadSql'])
  expect(offered(DiagramType.PROCESS_DIAGRAM)).toEqual([])
})

test("arrow keys are the page's while nothing that moves by itself is selected", () => {
  const moves = () => isOffered(commands.moveLeft, { canvas })
  const table = addBox(canvas, [500, 100, 300, 200], NodeType.HORIZONTAL_TABLE_CONTAINER) as FlowContainerNode
  // A table's cell is selected but can't be moved on its own, so the arrow keys are not taken.
  canvas.selectNode(table.getCompositeItemNodes()[0].id)
  expect(moves()).toBe(false)
  canvas.selectNodes(boxes)
  expect(moves()).toBe(true)
})

test('guests are asked to sign in for what needs an account', () => {
  const asked = vi.fn()
  EventBus.on(NodeEvent.OPEN_LOGIN_DLG, asked)
  // Goes through runCommand, since that is where guests are held back: the four boxes stay the
  // only nodes and the login event is sent once.
  runCommand(commands.insertFormula, { canvas })
  expect(canvas.data!.nodes).toHaveLength(boxes.length)
  expect(asked).toHaveBeenCalledOnce()
})
