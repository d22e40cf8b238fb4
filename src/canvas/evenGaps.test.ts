/*
 * Checks how uneven gaps in a chain of steps are evened out, either within a fixed room between
 * two steps that stay or towards an open end.
 */
import { expect, it } from 'vitest'
import { evenBetween, evenFrom } from './evenGaps'

/**
 * A gap without a least size of its own gets 20.
 */
const gapsOf = (sizes: number[], least: number[] = []) =>
  sizes.map((size, index) => ({ size, least: least[index] ?? 20 }))

// With a least of 90 in the middle, the outer gaps share 150 - 90 = 60.
it.each([
  { what: 'shares the room evenly', gaps: [20, 60, 40], room: 120, even: [40, 40, 40] },
  { what: 'stays on whole pixels', gaps: [20, 30, 40], room: 91, even: [30, 31, 30] },
  {
    what: 'leaves steps between two others their room',
    gaps: [40, 70, 40],
    least: [0, 90],
    room: 150,
    even: [30, 90, 30],
  },
  { what: 'keeps one between two groups', gaps: [190, 35], room: 240, even: [190, 50] },
  { what: 'is even also where there is no room', gaps: [40, 40], least: [50, 50], room: 80, even: [40, 40] },
])('a gap between steps that stay $what', ({ gaps, least, room, even }) => {
  expect(evenBetween(gapsOf(gaps, least), room)).toEqual(even)
})

// The average of 50 gives way to a usual 70 but not to 120. In the last case 160 is set aside from
// 300, leaving 70 for each other gap.
it.each([
  { what: 'gets what they have on average', gaps: [40, 60, 53], even: [51, 51, 51] },
  { what: 'gets the usual size where it looks almost like it', gaps: [40, 60], usual: 70, even: [70, 70] },
  { what: 'keeps its own where it looks different', gaps: [40, 60], usual: 120, even: [50, 50] },
  { what: 'parts steps that touch', gaps: [0, -10], even: [40, 40] },
  { what: 'is as wide as its word', gaps: [90, 90, 120], least: [20, 160, 20], even: [70, 160, 70] },
])('a gap at the end of a chain $what', ({ gaps, least, usual, even }) => {
  expect(evenFrom(gapsOf(gaps, least), usual)).toEqual(even)
})
