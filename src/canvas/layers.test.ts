/*
 * Checks which zIndex nodes and lines end up with after the layer commands and setNodezIndex. Each
 * case lays out boxes as x, y, width and height on its own canvas, because overlap and containment
 * decide which nodes trade places, and then reads the layers back from the node data.
 */
import { expect, it } from 'vitest'
import { NodeType } from '@/model'
import { addBox, openCanvas } from './testCanvas'
import { setNodezIndex } from './layers'

it.each([
  { command: 'topLayer', of: 0, after: [3, 2, 1] },
  { command: 'upLayer', of: 0, after: [2, 1, 3] },
  { command: 'downLayer', of: 2, after: [1, 3, 2] },
  { command: 'bottomLayer', of: 2, after: [3, 2, 1] },
  { command: 'upLayer', of: 2, after: [1, 2, 3] },
] as const)('$command of node $of gives $after', ({ command, of, after }) => {
  const canvas = openCanvas()
  const nodes = [0, 10, 20].map((x) => addBox(canvas, [x, x, 50, 50]))
  // Overlaps none of the three, so it is no partner to trade with: upLayer on the third finds
  // nothing above and leaves 1, 2, 3.
  addBox(canvas, [500, 500, 50, 50])
  canvas[command](nodes[of].id)
  expect(nodes.map(({ data }) => data.style.zIndex)).toEqual(after)
})

// On a tie going up, the node takes 3 + 1 = 4. Going down from 1 would reach 0, the ground, so the
// node keeps 1 and the other one is lifted to 2.
it.each([
  { command: 'upLayer', layer: 3, after: [4, 3] },
  { command: 'downLayer', layer: 1, after: [2, 1] },
] as const)('$command parts two nodes at layer $layer', ({ command, layer, after }) => {
  const canvas = openCanvas()
  const nodes = [0, 10].map((x) => addBox(canvas, [x, x, 50, 50]))
  for (const { data } of nodes) data.style.zIndex = layer
  canvas[command](nodes[command === 'upLayer' ? 0 : 1].id)
  expect(nodes.map(({ data }) => data.style.zIndex)).toEqual(after)
})

it.each(['topLayer', 'upLayer', 'downLayer', 'bottomLayer'] as const)(
  '%s leaves what a container holds above it, and goes as far as that allows',
  (command) => {
    const canvas = openCanvas()
    const types = [NodeType.RECTANGLE_CONTAINER, NodeType.HORIZONTAL_SWIM_POOL]
    for (const [index, type] of types.entries()) {
      // The containers are 500 high, so steps of 600 keep the two sets from overlapping.
      const y = index * 600
      const beside = addBox(canvas, [0, y + 100, 100, 50])
      const container = addBox(canvas, [50, y, 500, 500], type)
      const inner = addBox(canvas, [90, y + 100, 50, 50])
      expect(inner.getRootContainer()).toBe(container)
      const layers = () => [beside, container, inner].map(({ data }) => data.style.zIndex!)
      for (const node of [inner, beside]) {
        canvas[command](node.id)
        const [besides, containers, inners] = layers()
        expect(inners, layers().join()).toBeGreaterThan(containers)
        // Starting from 1, 2, 3, the outside box first trades with the container, whose content
        // comes down with it, and ends at 3 above 1 and 2.
        if (command === 'topLayer' && node === beside) expect(besides).toBeGreaterThan(inners)
      }
    }
  },
)

it('takes along what a container holds, and raises lines', () => {
  const canvas = openCanvas()
  const outer = addBox(canvas, [0, 0, 500, 500], NodeType.RECTANGLE_CONTAINER)
  addBox(canvas, [50, 100, 300, 300], NodeType.RECTANGLE_CONTAINER)
  const inner = addBox(canvas, [60, 200, 50, 50])
  const line = canvas.addConnectLine(inner.id, inner.id)!
  const before = inner.data.style.zIndex!
  // The inner box sits two containers deep, yet must rise by 7 once, not once per container.
  setNodezIndex(canvas, outer.id, outer.data.style.zIndex! + 7, true)
  expect(inner.data.style.zIndex).toBe(before + 7)
  expect(line.data.style.zIndex).toBe(before + 7)
})

it('knows nodes that cross, or overlap only as they are turned', () => {
  const canvas = openCanvas()
  const machine = addBox(canvas, [100, 100, 60, 60])
  // The two cross like a plus: neither has a corner inside the other.
  const belt = addBox(canvas, [0, 110, 300, 40])
  const turned = addBox(canvas, [70, 250, 120, 20])
  const layers = () => [machine, belt, turned].map(({ data }) => data.style.zIndex)
  canvas.bottomLayer(belt.id)
  expect(layers()).toEqual([2, 1, 3])
  canvas.bottomLayer(turned.id)
  expect(layers()).toEqual([2, 1, 3])
  turned.rotate(90)
  // Upright, it spans about y 155 to 275: it reaches the machine, which ends at 160, but not the
  // belt, which ends at 150.
  turned.move({ y: 205 })
  canvas.bottomLayer(turned.id)
  expect(layers()).toEqual([3, 1, 2])
})

it.each(['bottomLayer', 'downLayer'] as const)('%s takes all in a container behind another', (command) => {
  const canvas = openCanvas()
  const other = addBox(canvas, [0, 0, 300, 300], NodeType.RECTANGLE_CONTAINER)
  const container = addBox(canvas, [200, 100, 300, 300], NodeType.RECTANGLE_CONTAINER)
  const [a, b] = [addBox(canvas, [220, 140, 50, 50]), addBox(canvas, [400, 140, 50, 50])]
  const line = canvas.addConnectLine(a.id, b.id)!
  const above = addBox(canvas, [180, 280, 50, 50])
  for (const [i, { id }] of [other, container, a, b, above].entries()) setNodezIndex(canvas, id, i + 1)
  // The container takes 1 and its boxes 2 and 3. The other container would then lie among them at
  // 2, so it is restacked to 4, while the line follows its higher end down to 3.
  canvas[command](container.id)
  const layers = [container, a, b, line, other, above].map(({ data }) => data.style.zIndex)
  expect(layers).toEqual([1, 2, 3, 3, 4, 5])
})
