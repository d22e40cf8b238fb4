/*
 * Checks that the label in the middle of a line between two lanes is moved off their border, to
 * just below it.
 */
import { expect, it } from 'vitest'
import { labelHurdles, labelPlace } from '@/lines'
import { NodeType } from '@/model'
import { addBox, openCanvas } from './testCanvas'

it('the label of a line from lane to lane stands beside their border', () => {
  const canvas = openCanvas()
  addBox(canvas, [0, 0, 460, 300], NodeType.HORIZONTAL_SWIM_POOL)
  const [above, below] = [50, 210].map((y) => addBox(canvas, [200, y, 100, 40]))
  // The first lane with `y` above 0 is the lower one, and its top is the border.
  const border = canvas.data!.nodes.find(({ data }) => data.isCompositeItem && data.style.y > 0)!.data.style.y
  const line = canvas.addConnectLine(above.id, below.id)!.connectorLine!
  line.setMiddleDesc('Yes')
  const { box, beside } = labelPlace(line, 'middle', labelHurdles(canvas.lineLineInstance!))
  expect(beside).toBe(false)
  expect([box.top > border, box.top - border < 15]).toEqual([true, true])
})
