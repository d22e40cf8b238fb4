/*
 * Checks trees and lifelines on a real canvas, mostly by the exact coordinates that nodes end up
 * with. The tree tests add, move, resize and tidy branches, and look at whether siblings keep
 * their gaps, what else stands there stays put, and the order in `nodes` agrees with the places.
 * The lifeline tests look at how it holds its bars, grows for its name and collapses. Many
 * expected numbers follow from the distances in the tree classes: 50 between children of a root,
 * 20 between those further down, and 80 between parent and child.
 */
import { beforeEach, describe, expect, it } from 'vitest'
import type { DrawCanvas } from '@/canvas'
import { addNew, drag, openCanvas } from '@/canvas/testCanvas'
import { NodeType } from '@/model'
import type { FlowContainerNode } from '../FlowContainerNode'
import type { FlowNode } from '../FlowNode'
import type { LifelineContainerNode } from './lifeline'
import type { TreeChildNode, TreeNode } from './tree'

let canvas: DrawCanvas
// The tests look at all nodes and lines of the canvas, so each needs an empty one.
beforeEach(() => (canvas = openCanvas()))

const placeOf = ({ data }: FlowNode) => [data.style.x, data.style.y]

describe('a tree', () => {
  it('places and joins its first child beside or below the root', () => {
    const right = addNew<TreeNode>(canvas, NodeType.TREE_ROOT, { x: 100, y: 100 })
    // The root ends at 220, and 80 further is 300. Its middle is at 140, less 20 for half the
    // child makes 120.
    expect(placeOf(right.addChildNodeFirst()!)).toEqual([300, 120])
    const down = addNew<TreeNode>(canvas, NodeType.TREE_ROOT_BOTTOM, { x: 100, y: 100 })
    // Here the middle is at 180, less 50 for half the child's width, and the lower edge at 180,
    // plus 80.
    expect(placeOf(down.addChildNodeLast()!)).toEqual([130, 260])
    const ends = canvas.data!.connectors.map(({ connectorLine }) =>
      [connectorLine!.start, connectorLine!.end].map(({ element, connector }) => [
        element?.id,
        connector?.relativePosition,
      ]),
    )
    expect(ends).toEqual([
      [
        [right.id, 'RIGHT_MIDDLE'],
        [right.nodes[0].id, 'LEFT_MIDDLE'],
      ],
      [
        [down.id, 'BOTTOM_MIDDLE'],
        [down.nodes[0].id, 'TOP_MIDDLE'],
      ],
    ])
  })

  it('comes back to where it was when a long text gets shorter', () => {
    const root = addNew<TreeNode>(canvas, NodeType.TREE_ROOT, { x: 100, y: 300 })
    const branches = [1, 2, 3].map(() => root.addChildNodeLast() as TreeChildNode)
    branches.forEach((branch) => branch.addChildNodeLast())
    // The hand has left more room here.
    branches[2].move({ offsetY: 35 })
    // Copies the numbers, so that later changes to the nodes don't reach the earlier snapshot.
    const places = () => canvas.data!.nodes.map(({ data }) => [data.style.y, data.style.height])
    const before = places()
    const [first, second] = branches
    // The two branches grow and shrink by turns, so each has to take back its own share of the
    // shifts, in whatever order that happens.
    second.fitToText('height', 100)
    second.fitToText('height', 50)
    first.fitToText('height', 40)
    second.fitToText('height', -70)
    // 40 at first, plus 100 and 50, less 70.
    expect(second.data.style.height).toBe(120)
    // More than the 80 that it has still grown by: it must stop at its first height. `-Infinity`
    // likewise takes back whatever growth is left.
    second.fitToText('height', -200)
    first.fitToText('height', -Infinity)
    expect(places()).toEqual(before)
    // A size given by hand is its own.
    second.fitToText('height', 100)
    second.resize({ height: 90 })
    expect(second.hasGrownForText('height')).toBe(false)
  })

  it('makes room for a sibling, in one step for undo', () => {
    const root = addNew<TreeNode>(canvas, NodeType.TREE_ROOT, { x: 100, y: 100 })
    const parent = root.addChildNodeFirst() as TreeChildNode
    const [first, second, third] = [1, 2, 3].map(() => parent.addChildNodeLast() as TreeChildNode)
    // Each child is 40 high, and 20 lie between two of them, which makes steps of 60.
    expect([first, second, third].map((node) => node.data.style.y)).toEqual([120, 180, 240])
    second.addBrotherNodePre()
    // The new one goes to 180 - 20 - 40 = 120, where the first child stands, and that one moves up
    // to 60. The second stays at 180.
    expect(parent.nodes.map((node) => node.data.style.y)).toEqual([60, 120, 180, 240])
    expect(parent.nodes[2]).toBe(second)
    third.addBrotherNodeAfter()
    // Below the last child there is room, so nobody moves.
    expect(parent.nodes.map((node) => node.data.style.y)).toEqual([60, 120, 180, 240, 300])
    first.addBrotherNodeAfter()
    // One undo has to take back the new child and also the shifts that it caused.
    canvas.undo()
    expect(parent.nodes.map((node) => node.data.style.y)).toEqual([60, 120, 180, 240, 300])
  })

  it('tidies leaves into a column or a row', () => {
    const right = addNew<TreeNode>(canvas, NodeType.TREE_ROOT, { x: 100, y: 100 })
    const down = addNew<TreeNode>(canvas, NodeType.TREE_ROOT_BOTTOM, { x: 100, y: 100 })
    for (const root of [right, down]) {
      for (let count = 0; count < 3; count++) root.addChildNodeLast()
      root.beautyChildren()
    }
    // Tidying starts at 50, and each leaf takes its 40 plus a gap of 50. In the other tree the
    // leaves are 100 wide, so the steps there are 150.
    expect(right.nodes.map(placeOf)).toEqual([50, 140, 230].map((y) => [300, y]))
    expect(down.nodes.map(placeOf)).toEqual([50, 200, 350].map((x) => [x, 260]))
  })

  it('centres nodes on their children, and tidies deep trees in no time', () => {
    const root = addNew<TreeNode>(canvas, NodeType.TREE_ROOT, { x: 100, y: 100 })
    const child = root.addChildNodeFirst() as TreeNode
    child.addChildNodeLast()
    child.addChildNodeLast()
    let deepest = child.nodes[1] as TreeNode
    // A layout that went through every subtree twice on each level would need about 2 to the power
    // of 40 visits here.
    for (let depth = 0; depth < 40; depth++) deepest = deepest.addChildNodeFirst() as TreeNode
    root.beautyChildren()
    // The children stand at 50 and 50 + 40 + 20 = 110. Their middle is (50 + 110 + 40) / 2 = 100,
    // so the parent, 40 high, starts at 80.
    expect([child, ...child.nodes].map((node) => node.data.style.y)).toEqual([80, 50, 110])
  })

  it('leaves new branches room beside what stands there, and beside a shape on the topic', () => {
    const root = addNew<TreeNode>(canvas, NodeType.TREE_ROOT, { x: 100, y: 100 })
    const [first, second] = [1, 2].map(() => root.addChildNodeLast() as TreeNode)
    const { x, y } = first.data.style
    const shape = addNew(canvas, NodeType.ROUND, { x: x + 5, y: y + 5, width: 10, height: 10 })
    first.addNode(shape)
    // The shape is a child of the topic as well, but no tree node, so the first leaf takes its
    // place from the topic: 100 for its width and 80 for the gap.
    const leaves = [1, 2, 3].map(() => first.addChildNodeLast()!)
    expect(leaves.map((leaf) => leaf.data.style.x)).toEqual([x + 180, x + 180, x + 180])
    expect(second.data.style.y).toBeGreaterThan(first.treeArea().bottom)

    // A branch that was dragged below the other stays there.
    first.move({ y: second.data.style.y + 200 })
    // Sorts by place before it lays out, so the order made by moving wins over that of creation.
    root.beautyChildren()
    expect(first.data.style.y).toBeGreaterThan(second.data.style.y)
  })

  it('never covers with new or moved branches what else stands there, but goes past it', () => {
    const root = addNew<TreeNode>(canvas, NodeType.TREE_ROOT, { x: 100, y: 300 })
    const [first, second] = [root.addChildNodeLast()!, root.addChildNodeLast()!]
    const [x, y] = placeOf(second)
    // The next child would start 90 below the second one and cover this note; the other tree
    // stands close behind it.
    const note = addNew(canvas, NodeType.TEXT, { x: x + 10, y: y + 95 })
    const other = addNew<TreeNode>(canvas, NodeType.TREE_ROOT, { x: x - 40, y: y + 150 })
    const stands = [note, other].map(placeOf)
    const last = root.addChildNodeLast()!
    expect(last.data.style.y).toBeGreaterThan(other.borderPos().bottom)
    ;(first as TreeChildNode).addBrotherNodeAfter()
    // The sibling added in between pushes branches down, and those have to get past the obstacles
    // too.
    for (const topic of root.nodes) for (const one of [note, other]) expect(topic.overlaps(one)).toBe(false)
    expect([note, other].map(placeOf)).toEqual(stands)
  })

  it('makes room in one way for a branch that is new, grows or is moved', () => {
    const root = addNew<TreeNode>(canvas, NodeType.TREE_ROOT, { x: 100, y: 300 })
    const branches = [1, 2, 3].map(() => root.addChildNodeLast() as TreeNode)
    const leaves = branches.map((branch) => [1, 2, 3].map(() => branch.addChildNodeLast() as TreeNode))
    const areas = () => root.nodes.map((node) => (node as TreeNode).treeArea())
    // The smallest gap between a subtree and the next one, negative when they overlap. After
    // `slice(1)` the index points to the area before.
    const leastGap = () =>
      Math.min(
        ...areas()
          .slice(1)
          .map(({ top }, index) => top - areas()[index].bottom),
      )
    expect(leastGap()).toBeGreaterThanOrEqual(root.distance)

    // The room is needed at a leaf, but the branches of the root have to part as well: the push
    // climbs from level to level.
    leaves[1][2].makeRoomForText({ bottom: 200 })
    expect(leastGap()).toBeGreaterThanOrEqual(root.distance)

    // A long text that comes at once reaches past all others.
    leaves[1][1].makeRoomForText({ bottom: 2000 })
    expect(root.nodes).toEqual(branches)
    // Sorts the leaves by place again, so the next line proves that their places, not just the
    // list, have kept the order.
    branches[1].initSubNodes()
    expect(branches[1].nodes).toEqual(leaves[1])
    expect(leastGap()).toBeGreaterThanOrEqual(root.distance)

    // Dragged to the top, onto the first one.
    const last = branches[2]
    // Just 5 above the first branch is enough to become the first; the others have to make way.
    drag(last, last.data.style.x, branches[0].data.style.y - 5)
    expect(root.nodes[0]).toBe(last)
    expect(leastGap()).toBeGreaterThanOrEqual(root.distance)
    root.addChildNodeLast()
    expect(root.nodes.indexOf(last)).toBe(0)
    expect(leastGap()).toBeGreaterThanOrEqual(root.distance)
  })

  it('never covers its own branches when it gets larger', () => {
    const root = addNew<TreeNode>(canvas, NodeType.TREE_ROOT, { x: 300, y: 300 })
    const [near, left] = [root.addChildNodeLast()!, root.addChildNodeLast()!]
    left.move({ x: 50 })
    root.resize({ width: 400 })
    // The root now ends at 700, over the near child at 500, which goes to 700 + 80. The one to the
    // left of the root isn't covered and stays.
    expect([near, left].map(({ data }) => data.style.x)).toEqual([780, 50])
    root.resize({ width: 300 })
    // Shrinking doesn't pull branches back.
    expect(near.data.style.x).toBe(780)
  })

  it('keeps its children wherever they are dropped, and removes them with their subtrees', () => {
    const root = addNew<TreeNode>(canvas, NodeType.TREE_ROOT, { x: 100, y: 100 })
    const container = addNew<FlowContainerNode>(canvas, NodeType.RECTANGLE_CONTAINER, {
      x: 600,
      y: 0,
      width: 400,
    })
    const child = root.addChildNodeFirst() as TreeNode
    child.addChildNodeFirst()
    // This place lies within the container, which would take another node.
    drag(child, 700, 100)
    expect([child.holder, container.nodes]).toEqual([root, []])
    root.removeAllChild()
    // The grandchild has to be gone from the canvas too.
    expect(canvas.data!.nodes).toEqual([root, container])
  })

  it('orders its children by their places when it is read', () => {
    const root = addNew<TreeNode>(canvas, NodeType.TREE_ROOT, { x: 100, y: 100 })
    const low = root.addChildNodeFirst()!
    const high = root.addChildNodeLast()!
    // A quiet move doesn't sort the siblings, so the list still has the old order when it is read.
    high.move({ y: 0 }, { quiet: true })
    root.initSubNodes()
    expect(root.nodes).toEqual([high, low])
  })
})

describe('a lifeline', () => {
  it('takes what is dropped on it or shortly below and keeps it on its centre line', () => {
    const lifeline = addNew<LifelineContainerNode>(canvas, NodeType.SEQUENCE_OBJECT_LIFE_LINE, {
      x: 200,
      y: 0,
      width: 100,
      height: 300,
    })
    const bar = addNew(canvas, NodeType.SEQUENCE_ACTIVATION, { width: 20, height: 60, zIndex: 2 })
    drag(bar, 205, 400)
    // The centre is at 250, so a bar 20 wide starts at 240. It ends at 460, and the lifeline has
    // grown to reach 20 further.
    expect([bar.holder, bar.data.style.x, lifeline.data.style.height]).toEqual([lifeline, 240, 480])
    lifeline.resize({ width: 140 })
    lifeline.move({ offsetX: 10 })
    // The centre moves to 270 with the new width and to 280 with the shift.
    expect(bar.data.style.x).toBe(270)
  })

  it('grows upwards for a long name: messages stay level', () => {
    const line = addNew<LifelineContainerNode>(canvas, NodeType.SEQUENCE_OBJECT_LIFE_LINE, { x: 100, y: 200 })
    const activation = addNew(canvas, NodeType.SEQUENCE_ACTIVATION, { x: 150, y: 300 })
    line.addNode(activation)
    const bottom = () => line.data.style.y + line.data.style.height
    const before = [...placeOf(activation), line.contentStart().y, bottom()]
    line.fitToText('height', 40)
    expect(line.data.style.y).toBe(160)
    // The whole growth goes to the top, so neither the bar nor the lower end may move.
    expect([...placeOf(activation), line.contentStart().y, bottom()]).toEqual(before)
    line.fitToText('height', -60)
    // Only the 40 that were added can be taken back, not 60.
    expect(line.data.style.y).toBe(200)
  })

  it('stays short while it is collapsed, wherever it goes', () => {
    const lifeline = addNew<LifelineContainerNode>(canvas, NodeType.SEQUENCE_OBJECT_LIFE_LINE, {
      x: 200,
      y: 100,
    })
    const bar = addNew(canvas, NodeType.SEQUENCE_ACTIVATION, { x: 240, y: 200 })
    lifeline.addNode(bar)
    // Taken out as a number, because the style changes when the lifeline collapses.
    const { height } = lifeline.data.style
    lifeline.toggleCollapse()
    const collapsed = lifeline.data.style.height
    expect(collapsed).toBeLessThan(height)
    lifeline.move({ offsetY: 50 })
    expect(lifeline.data.style.height).toBe(collapsed)
    lifeline.toggleCollapse()
    expect(lifeline.data.style.height).toBe(height)
  })
})
