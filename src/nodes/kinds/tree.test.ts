import { beforeEach, describe, expect, it } from 'vitest'
import { NodeType } from '@/model'
import type { FlowContainerNode } from '../FlowContainerNode'
import type { FlowNode } from '../FlowNode'
import type { LifelineContainerNode } from './lifeline'
import { TestCanvas } from '../testCanvas'
import type { TreeChildNode, TreeNode } from './tree'

let canvas: TestCanvas
beforeEach(() => (canvas = new TestCanvas()))

const placeOf = ({ data }: FlowNode) => [data.style.x, data.style.y]

describe('a tree', () => {
  it('places and joins its first child beside or below the root', () => {
    const right = canvas.add<TreeNode>(NodeType.TREE_ROOT, { x: 100, y: 100 })
    expect(placeOf(right.addChildNodeFirst()!)).toEqual([300, 120])
    const down = canvas.add<TreeNode>(NodeType.TREE_ROOT_BOTTOM, { x: 100, y: 100 })
    expect(placeOf(down.addChildNodeLast()!)).toEqual([130, 260])
    expect(
      canvas.connections.map(([source, target, ends]) => [source, target, JSON.stringify(ends)]),
    ).toEqual([
      [
        right.id,
        right.nodes[0].id,
        '{"sourceConnector":["BORDER_RELATIVE","RIGHT_MIDDLE"],"targetConnector":["BORDER_RELATIVE","LEFT_MIDDLE"]}',
      ],
      [
        down.id,
        down.nodes[0].id,
        '{"sourceConnector":["BORDER_RELATIVE","BOTTOM_MIDDLE"],"targetConnector":["BORDER_RELATIVE","TOP_MIDDLE"]}',
      ],
    ])
  })

  it('makes room for a sibling', () => {
    const root = canvas.add<TreeNode>(NodeType.TREE_ROOT, { x: 100, y: 100 })
    const parent = root.addChildNodeFirst() as TreeChildNode
    const [first, second, third] = [1, 2, 3].map(() => parent.addChildNodeLast() as TreeChildNode)
    expect([first, second, third].map((node) => node.data.style.y)).toEqual([120, 180, 240])
    second.addBrotherNodePre()
    expect(parent.nodes.map((node) => node.data.style.y)).toEqual([60, 120, 180, 240])
    expect(parent.nodes[2]).toBe(second)
    third.addBrotherNodeAfter()
    expect(parent.nodes.map((node) => node.data.style.y)).toEqual([60, 120, 180, 240, 300])
  })

  it('tidies leaves into a column or a row', () => {
    const right = canvas.add<TreeNode>(NodeType.TREE_ROOT, { x: 100, y: 100 })
    const down = canvas.add<TreeNode>(NodeType.TREE_ROOT_BOTTOM, { x: 100, y: 100 })
    for (const root of [right, down]) {
      for (let count = 0; count < 3; count++) root.addChildNodeLast()
      root.beautyChildren()
    }
    expect(right.nodes.map(placeOf)).toEqual([50, 140, 230].map((y) => [300, y]))
    expect(down.nodes.map(placeOf)).toEqual([50, 200, 350].map((x) => [x, 260]))
  })

  it('centres nodes on their children, and tidies deep trees in no time', () => {
    const root = canvas.add<TreeNode>(NodeType.TREE_ROOT, { x: 100, y: 100 })
    const child = root.addChildNodeFirst() as TreeNode
    child.addChildNodeLast()
    child.addChildNodeLast()
    let deepest = child.nodes[1] as TreeNode
    for (let depth = 0; depth < 40; depth++) deepest = deepest.addChildNodeFirst() as TreeNode
    root.beautyChildren()
    expect([child, ...child.nodes].map((node) => node.data.style.y)).toEqual([80, 50, 110])
  })

  it('keeps its children wherever they are dropped, and removes them with their subtrees', () => {
    const root = canvas.add<TreeNode>(NodeType.TREE_ROOT, { x: 100, y: 100 })
    const container = canvas.add<FlowContainerNode>(NodeType.RECTANGLE_CONTAINER, {
      x: 600,
      y: 0,
      width: 400,
    })
    const child = root.addChildNodeFirst() as TreeNode
    child.addChildNodeFirst()
    canvas.drop(child, 700, 100)
    expect([child.holder, container.nodes]).toEqual([root, []])
    root.removeAllChild()
    expect(canvas.nodes).toEqual([root, container])
  })

  it('orders its children by their places when it is read', () => {
    const root = canvas.add<TreeNode>(NodeType.TREE_ROOT, { x: 100, y: 100 })
    const low = root.addChildNodeFirst()!
    const high = root.addChildNodeLast()!
    high.move({ y: 0 }, { quiet: true })
    root.initSubNodes()
    expect(root.nodes).toEqual([high, low])
  })
})

describe('a lifeline', () => {
  it('takes what is dropped on it or shortly below and keeps it on its centre line', () => {
    const lifeline = canvas.add<LifelineContainerNode>(NodeType.SEQUENCE_OBJECT_LIFE_LINE, {
      x: 200,
      y: 0,
      width: 100,
      height: 300,
    })
    const bar = canvas.add(NodeType.SEQUENCE_ACTIVATION, { width: 20, height: 60, zIndex: 2 })
    canvas.drop(bar, 205, 400)
    expect([bar.holder, bar.data.style.x, lifeline.data.style.height]).toEqual([lifeline, 240, 480])
    lifeline.resize({ width: 140 })
    lifeline.move({ offsetX: 10 })
    expect(bar.data.style.x).toBe(270)
  })
})
