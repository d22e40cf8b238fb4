/*
 * Runs `legibleText` over a table of text colours, grounds and expected styles, with colours that
 * are kept and colours that are replaced.
 */
import { expect, test } from 'vitest'
import { legibleText } from './legible'

test.each([
  ['black on the blue of a hand-drawn fill', '#0E0E0E', ['#0000FF'], { color: '#FFFFFF' }],
  [
    'between its strokes',
    '#0E0E0E',
    ['#0000FF', '#FFFFFF'],
    { color: '#0E0E0E', backgroundColor: '#FFFFFF' },
  ],
  ['black on red', '#0E0E0E', ['#FF1900'], { color: '#0E0E0E' }],
  ['nearly white on light green', '#EEFBF3', ['#22CB64'], { color: '#EEFBF3' }],
  ['yellow on white', '#FFE623', ['#FFFFFF'], { color: '#FFE623' }],
])('a text is shown in another colour only where it could not be read: %s', (_, colour, grounds, shown) => {
  // `toEqual` ignores undefined properties, so the `backgroundColor: undefined` returned for a
  // single ground passes.
  expect(legibleText(colour, grounds)).toEqual(shown)
})
