import { expect, it } from 'vitest'
import { placeBeside } from './placeBeside'

const box = { x: 100, y: 100, width: 120, height: 40 }
it.each([
  ['far to the right: at the line end', 400, 110, 400, 90],
  ['near the right side: a gap away from it', 230, 115, 240, 95],
  ['below', 160, 300, 100, 300],
  ['just above: a gap away from it', 160, 90, 100, 40],
  ['to the left', 60, 120, -60, 100],
])('places a node %s', (_, x, y, left, top) => {
  expect(placeBeside({ x, y }, { width: 120, height: 40 }, box)).toEqual({ x: left, y: top })
})
