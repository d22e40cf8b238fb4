/*
 * Checks the distance of a box from the view, which nodes stay in the page, and the order in which
 * missing ones come, all on plain records.
 */
import { expect, test } from 'vitest'
import { gap, nextNodes, pickNear } from './nearView'

const view = { left: 0, top: 0, right: 100, bottom: 100 }
const node = (x: number, y: number, more = {}) => ({
  style: { x, y, width: 20, height: 10 },
  held: false,
  shown: false,
  ...more,
})

test('a node is near when its box, turned or not, meets the view', () => {
  // The left edge, 99, lies 1 inside the right edge of the view: the gap is -1.
  expect(gap({ x: 99, y: 50, width: 20, height: 10 }, view)).toBeLessThanOrEqual(0)
  expect(gap({ x: 130, y: 50, width: 20, height: 10 }, view)).toBe(30)
  // 100 long and lying beside the view; upright it reaches into it
  const bar = { x: 10, y: 110, width: 100, height: 10 }
  expect(gap(bar, view)).toBe(10)
  // Half the diagonal is about 50.2, so from centre y 115 it reaches up to about 65.
  expect(gap({ ...bar, transform: { rotate: 90 } }, view)).toBeLessThanOrEqual(0)
})

test('views leave together, and held ones stay', () => {
  const near = node(10, 10)
  // These 59 are one short of the limit, so all stay.
  const far = Array.from({ length: 59 }, (_, i) => node(500 + i, 0, { shown: true }))
  expect(pickNear([near, ...far], view)).toHaveLength(60)
  const held = node(900, 0, { shown: true, held: true })
  // The node at 800 is the 60th to leave; held ones don't count.
  const all = [near, ...far, node(800, 0, { shown: true }), held, node(900, 0, { held: true })]
  expect(pickNear(all, view)).toEqual([near, held])
})

test('what is missing comes nearest first', () => {
  const nodes = [node(300, 0), node(110, 0), node(200, 0)]
  const { next, reach } = nextNodes(nodes, view, 2)
  expect([...next]).toEqual([nodes[1], nodes[2]])
  expect(reach).toBe(100)
})
