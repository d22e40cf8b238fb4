/*
 * Checks that separator lines of composite nodes stay visible once keepLegible has told each node
 * what it lies on.
 */
import { expect, it } from 'vitest'
import { NodeType } from '@/model'
import { CompositeNode, separatorColour } from '@/nodes'
import { isLegible } from '@/base/legible'
import { keepLegible } from './legibility'
import { addNew, openCanvas } from './testCanvas'

it.each([
  NodeType.HORIZONTAL_LIST_CONTAINER,
  NodeType.VERTICAL_TABLE_CONTAINER,
  NodeType.VERTICAL_SWIM_POOL,
  NodeType.HORIZONTAL_SWIM_POOL,
  NodeType.CLASS_NODE,
])('the lines between the items of %s are seen on a dark fill, and on the titles that they pass', (type) => {
  const canvas = openCanvas()
  const node = addNew<CompositeNode>(canvas, type, { x: 100, y: 100 })
  node.updateStyle({ fill: '#0F172A' })
  keepLegible(canvas)
  // Items without a title give undefined here, which the check below lets pass.
  const grounds = node
    .getCompositeItemNodes()
    .flatMap(({ data }) => [data.style.fill!, data.headerData?.fill])
  const lines = [...node.componentLines.values()].map((line) => separatorColour(line, node))
  // Without any lines the loops below would check nothing and still pass.
  expect(lines).not.toHaveLength(0)
  // One line may run along several items, so its colour has to stand out from every fill and
  // title.
  for (const line of lines)
    for (const ground of grounds) expect(!ground || isLegible(line, ground, 'mark')).toBe(true)
})
