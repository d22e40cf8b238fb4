/*
 * Puts boxes of several types on one canvas, far enough apart on x that groups don't touch, and
 * asks Grounds for the colour at points in and between them. Boxes are then hidden or restyled in
 * place, so the order of the steps counts: each expectation builds on what the earlier ones left.
 */
import { expect, it } from 'vitest'
import { NodeType, nodeTypeByName } from '@/model'
import type { FlowContainerNode } from '@/nodes'
import { Grounds } from './grounds'
import { addBox, openCanvas } from './testCanvas'

it('tells the colour that shows at a point', () => {
  const canvas = openCanvas()
  const add = (type: NodeType, x: number, look: object) => {
    const node = addBox(canvas, [x, 0, 200, 300], type)
    Object.assign(node.data.style, look)
    node.resetStyle()
    return node
  }
  const at = (x: number, y = 200) => new Grounds(canvas).at({ x, y }).join()
  add(NodeType.SQUARE_CONTAINER, 0, { fill: '#FF0000', opacity: 0.5 })
  add(NodeType.PROCESS, 300, { fill: 'rgba(0, 0, 255, 0.2)' })
  add(NodeType.SEQUENCE_OBJECT_LIFE_LINE, 600, { fill: '#00FF00' })
  add(NodeType.SUB_PROCESS, 900, { fill: '#00FF00' })
  const box = add(NodeType.COLLAPSE_RECTANGLE_CONTAINER, 1200, { fill: '#00FF00' }) as FlowContainerNode
  box.addNode(add(NodeType.PROCESS, 1200, { fill: '#0000FF' }))
  // Half of red on white leaves 255 × 0.5, about 128 or 80 in hex; a fifth of blue leaves 204, CC.
  // The point at 250 lies in the gap from 200 to 300.
  expect([at(100), at(400), at(250)]).toEqual(['#FF8080', '#CCCCFF', 'white'])
  expect([at(700, 20), at(700), at(1000)]).toEqual(['#00FF00', 'white', '#00FF00'])
  expect(at(1300)).toBe('#0000FF')
  box.nodes[0].showOrHide(false)
  expect([at(1300), at(1300, 10)]).toEqual(['#00FF00', box.data.headerData!.fill])

  // The fill of a pool shows once, on its lanes.
  const pool = add(NodeType.HORIZONTAL_SWIM_POOL, 1500, {})
  pool.updateStyle({ fill: 'rgba(255, 0, 0, 0.2)' })
  // Laid on twice, by pool and lane, the green would be 255 × 0.8 × 0.8 = 163, A3 instead of CC.
  expect(at(1650)).toBe('#FFCCCC')
  pool.updateStyle({ fill: '#FF0000', opacity: 0.5 })
  expect(at(1650)).toBe('#FF8080')

  // A translucent circle of a Venn diagram is as coloured glass, an opaque one covers what is below.
  const [circle] = [2000, 2000].map((x) => add(nodeTypeByName('VENN_RED_CIRCLE')!, x, { fill: '#FF0000' }))
  expect(at(2100, 100)).toBe('#FF2929')
  // On something dark nothing could be seen through it: it shines.
  const night = add(NodeType.SQUARE_CONTAINER, 2000, { fill: '#000000', zIndex: -1 })
  expect(at(2100, 100)).toBe('#D60000')
  night.showOrHide(false)
  // Raised as well as opaque, or the other circle at the same place could still tint it.
  Object.assign(circle.data.style, { opacity: 1, zIndex: 1 })
  expect(at(2100, 100)).toBe('#FF0000')
})
