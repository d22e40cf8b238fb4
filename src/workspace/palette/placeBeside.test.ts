/*
 * Runs one table of line ends against a fixed box and a new node of the box's size.
 */
import { expect, it } from 'vitest'
import { placeBeside } from './placeBeside'

const box = { x: 100, y: 100, width: 120, height: 40 }
// After the name come the end's x and y, then the expected left and top. For (230, 115) the box
// ends at 220, so left is 220 + 20 and top is 115 - 20.
it.each<[string, number, number, number, number, boolean?]>([
  ['far to the right: at the line end', 400, 110, 400, 90],
  ['near the right side: a gap away from it', 230, 115, 240, 95],
  ['below', 160, 300, 100, 300],
  ['just above: a gap away from it', 160, 90, 100, 40],
  ['above, as far as it is high', 160, 60, 100, 20],
  ['to the left', 60, 120, -60, 100],
  ['to the right and a little down', 260, 160, 260, 140],
  ['to the left and a little down', 60, 160, -60, 140],
  ['below the end of a line that comes from above, however far aside', 360, 200, 300, 200, true],
])('places a node %s', (_, x, y, left, top, isUpright) => {
  expect(placeBeside({ x, y }, { width: 120, height: 40 }, box, isUpright)).toEqual({ x: left, y: top })
})
