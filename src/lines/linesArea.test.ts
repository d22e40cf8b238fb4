/*
 * Checks that a long label between two elements, one above the other, widens the measured area
 * sideways but leaves its height that of the line alone.
 */
import { expect, it } from 'vitest'
import { layerOver } from './testLayer'

it('reaches as far as the words of the lines do', () => {
  const layer = layerOver({ upper: [0, 0], lower: [0, 200] })
  const line = layer.connect('upper', 'lower')!
  line.setMiddleDesc('Ask the customer for another address')
  const { left, right, top, bottom } = line.canvasBounds()
  const { minX, maxX, minY, maxY } = layer.linesArea()
  expect([minY, maxY]).toEqual([top, bottom])
  expect(maxX - right).toBeGreaterThan(80)
  expect(minX).toBeLessThanOrEqual(left)
})
