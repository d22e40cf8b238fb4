import { expect, it } from 'vitest'
import { evenGaps } from './evenGaps'

it.each([
  { what: 'all that stands free follows', gaps: [30, 30, 48], stay: [3], to: [18, 88, 158, 228] },
  {
    what: 'what lies between two that stay gets even gaps',
    gaps: [20, 60, 40],
    stay: [0, 2],
    to: [0, 80, 160, 240],
  },
  {
    what: 'what was drawn near one of two that stay goes there',
    gaps: [40, 200],
    drawn: [190, 35],
    stay: [0, 2],
    to: [0, 245, 320],
  },
  { what: 'the first one does not go farther out', gaps: [40, 20, 40], stay: [2], to: [0, 70, 140, 220] },
  { what: 'even gaps stay', gaps: [30, 31, 30], stay: [1], to: [0, 70, 141, 211] },
  { what: 'nothing to follow', gaps: [10, 50, 30], stay: [], to: [0, 50, 140, 210] },
])('$what', ({ gaps, drawn = gaps, stay, to }) => {
  let from = 0
  const places = [0, ...gaps.map((gap) => (from += 40 + gap))]
  const chain = places.map((from, i) => ({
    from,
    size: 40,
    stays: stay.includes(i),
    drawnGap: drawn[i] ?? 0,
  }))
  expect(evenGaps(chain)).toEqual(to)
})
