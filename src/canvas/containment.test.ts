import { beforeEach, expect, it, vi } from 'vitest'
import { NodeEvent, NodeType } from '@/model'
import type { CompositeSwimPoolNode, FlowContainerNode } from '@/nodes'
import type { DrawCanvas } from './DrawCanvas'
import { addBox, drag, openCanvas } from './testCanvas'

let canvas: DrawCanvas
beforeEach(() => {
  canvas = openCanvas()
})

const container = (x: number, y: number, size = 300) =>
  addBox(canvas, [x, y, size, size], NodeType.RECTANGLE_CONTAINER) as FlowContainerNode

it('puts a dropped node into the container under it, above it, without a change of its own', () => {
  const node = addBox(canvas, [10, 10, 50, 50])
  const box = container(200, 200)
  const changes = vi.fn()
  canvas.on(NodeEvent.PROCESS_DATA_UPDATE, changes)
  drag(node, 250, 300)
  expect([node.holder, [...box.data.nodeIds]]).toEqual([box, [node.id]])
  expect(node.data.style.zIndex).toBeGreaterThan(box.data.style.zIndex!)
  drag(node, 10, 10)
  expect([node.holder, [...box.data.nodeIds]]).toEqual([undefined, []])
  expect(changes).not.toHaveBeenCalled()
})

it('hands a node on to an inner container', () => {
  const outer = container(100, 100, 600)
  const inner = container(150, 200, 300)
  const node = addBox(canvas, [500, 600, 50, 50])
  expect([inner.holder, node.holder]).toEqual([outer, outer])
  drag(node, 200, 300)
  expect(node.holder).toBe(inner)
  expect(outer.getNodes()).toEqual([inner])
})

it('takes in what a new, moved or grown container covers, and lets go what it leaves', () => {
  const near = addBox(canvas, [150, 200, 50, 50])
  const far = addBox(canvas, [550, 600, 50, 50])
  const box = container(100, 100)
  expect(box.getNodes()).toEqual([near])
  box.resize({ width: 700, height: 700 })
  expect(new Set(box.getNodes())).toEqual(new Set([near, far]))
  box.resize({ width: 200, height: 200 })
  expect(box.getNodes()).toEqual([near])
})

it('keeps nodes in their lanes when a pool is resized too far and back, and puts them back when it grows', () => {
  const pool = addBox(canvas, [0, 0, 400, 400], NodeType.HORIZONTAL_SWIM_POOL) as CompositeSwimPoolNode
  const [upper, lower] = pool.items
  const above = addBox(canvas, [100, 100, 50, 50])
  const below = addBox(canvas, [100, 300, 50, 50])
  const lanes = () => [above.holder, below.holder]
  expect(lanes()).toEqual([upper, lower])

  for (const height of [300, 120, 400]) pool.resize({ height }, { underway: true })
  pool.resize({})
  expect(lanes()).toEqual([upper, lower])
  expect(below.data.style.y).toBeCloseTo(300)

  pool.resize({ height: 240 })
  expect(above.holder).toBe(pool)
  pool.resize({ height: 400 })
  expect(above.holder).toBe(upper)
})

it('a container that opens or gets another type holds all that is in it, and so does the one around it', () => {
  const outer = container(100, 100, 500)
  const inner = container(150, 400, 150)
  const node = addBox(canvas, [200, 460, 60, 60])
  expect([node.holder, inner.holder]).toEqual([inner, outer])
  inner.toggleCollapse(true)
  outer.resize({ height: 340 })
  inner.toggleCollapse(false)
  expect([inner.holder, outer.isInNode(inner)]).toEqual([outer, true])

  canvas.replaceNode(inner.id, NodeType.HORIZONTAL_RECT_CONTAINER)
  const next = node.holder!
  expect([next.isInNode(node), outer.isInNode(next)]).toEqual([true, true])
})

it('a container shows its content when the title goes that it was collapsed to', () => {
  const pool = addBox(canvas, [0, 0, 400, 400], NodeType.HORIZONTAL_SWIM_POOL) as FlowContainerNode
  pool.toggleCollapse(true)
  pool.showOrHideHeader()
  expect([pool.data.collapse, pool.width(), pool.height()]).toEqual([false, 400, 400])
})

it('a shape that just fits an entry of a list lies in the entry', () => {
  const list = addBox(canvas, [100, 100, 200, 240], NodeType.HORIZONTAL_LIST_CONTAINER) as FlowContainerNode
  const [, entry] = list.getCompositeItemNodes()
  const { x, y, width, height } = entry.data.style
  const node = addBox(canvas, [x, y - 1, width, height + 2])
  expect(node.holder).toBe(entry)
})
