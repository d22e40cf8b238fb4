/*
 * Checks how many lines remain when a text is too long for its shape.
 */
import { expect, it } from 'vitest'
import { type NodeData, NodeType } from '@/model'
import { shownLines } from './shownLines'

// In the second row the middle is 50, 30 from the lower edge: 60 high, room for 3 lines.
it.each([
  { place: 'in the middle', y: 20, height: 40, lines: 4 },
  { place: 'below a cut', y: 20, height: 60, lines: 3 },
  { place: 'at the edge', y: 0, height: 20, lines: 1 },
  { place: 'under the shape', y: 80, height: 40, lines: 4 },
])('a long text $place shows $lines lines', ({ y, height, lines }) => {
  const data = {
    type: NodeType.PROCESS,
    content: 'word '.repeat(30),
    style: { width: 120, height: 80 },
    innerContentArea: { x: 0, y, width: 120, height },
  }
  expect(shownLines(data as NodeData)).toBe(lines)
})
