/*
 * Checks how a line is cut into parts, by length or at right angles, mostly through splitLine,
 * which also picks the sides from the boxes. The table of right-angled shapes is tested directly
 * as well, since there each pair of sides has to be asked for by hand. Lines in the right-angled
 * cases start at (0, 0), so canvas positions and positions seen from the start are the same
 * numbers.
 */
import { describe, expect, it } from 'vitest'
import { type Area, RelativeDirection } from '@/geometry'
import { SplitStrategyType } from '@/model'
import { orthogonalBends } from './orthogonal'
import { splitLine } from './split'

/**
 * Takes the four borders, not a position and a size.
 */
const area = (left: number, top: number, right: number, bottom: number): Area => ({
  left,
  top,
  right,
  bottom,
})
/**
 * The last part ends where the line ends, which is no bend; a straight line therefore gives an
 * empty list.
 */
const pointsOf = (parts: ReturnType<typeof splitLine>) =>
  parts.map((part) => [part.xEnd, part.yEnd]).slice(0, -1)

const { BROKEN_STRAIT_LINE, SPLIT_BY_LENGTH, NO_SPLIT } = SplitStrategyType

describe('right-angled lines', () => {
  // The start (0, 0) is the middle of its right side, so a way out begins towards positive x.
  const right = area(-100, -25, 0, 25) // left by its right side
  // Each case has a name, the line's end, the boxes at start and end (undefined for a free end)
  // and the expected bends. For the stacked boxes the gap from 0 to 100 is halved, which puts the
  // part across at y = 50. For the turned element the start is first moved to the border at x =
  // 14, and 30 of clearance make 44.
  it.each<[string, number[], Area | undefined, Area | undefined, number[][]]>([
    ['facing and level: straight', [200, 0], right, area(200, -25, 300, 25), []],
    [
      'facing, lower',
      [200, 50],
      right,
      area(200, 25, 300, 75),
      [
        [100, 0],
        [100, 50],
      ],
    ],
    ['into the top', [100, 80], right, area(50, 80, 150, 160), [[100, 0]]],
    [
      'into the left side of a box whose edge lies under the start: round its corner',
      [4, 100],
      area(-50, -50, 50, 0),
      area(4, 75, 104, 125),
      [
        [0, 37.5],
        [-26, 37.5],
        [-26, 100],
      ],
    ],
    [
      'from below onto a bar',
      [40, -100],
      area(-50, 0, 50, 50),
      area(-60, -112, 240, -88),
      [
        [0, -44],
        [40, -44],
      ],
    ],
    [
      'from the right end of a turned element, which lies within its box',
      [-200, -200],
      area(-100, -80, 14, 16),
      area(-300, -220, -200, -180),
      [
        [44, 0],
        [44, -200],
      ],
    ],
    [
      'stacked',
      [40, 100],
      area(-50, -50, 50, 0),
      area(0, 100, 80, 150),
      [
        [0, 50],
        [40, 50],
      ],
    ],
    [
      'end behind the start',
      [-300, 200],
      right,
      area(-300, 175, -200, 225),
      [
        [30, 0],
        [30, 112.5],
        [-330, 112.5],
        [-330, 200],
      ],
    ],
    [
      'to the left of a box 20 below, in the gap and not on a border',
      [-25, 60],
      area(-120, -20, 0, 20),
      area(-25, 40, 95, 80),
      [
        [30, 0],
        [30, 30],
        [-55, 30],
        [-55, 60],
      ],
    ],
    [
      'from left to left of the box below',
      [0, 100],
      area(0, -25, 100, 25),
      area(0, 75, 100, 125),
      [
        [-30, 0],
        [-30, 100],
      ],
    ],
    [
      'from the bottom back to the top of the box above',
      [0, -150],
      area(-50, -50, 50, 0),
      area(-50, -150, 50, -100),
      [
        [0, 30],
        [100, 30],
        [100, -180],
        [0, -180],
      ],
    ],
    [
      'from the left to the left of a box on the right, farther down: not over its own',
      [200, 300],
      area(0, -40, 160, 40),
      area(200, 280, 320, 320),
      [
        [-30, 0],
        [-30, 300],
      ],
    ],
    [
      'around its own element',
      [-60, -30],
      area(-120, -30, 0, 30),
      area(-120, -30, 0, 30),
      [
        [30, 0],
        [30, -60],
        [-60, -60],
      ],
    ],
    [
      'free end',
      [120, 90],
      right,
      undefined,
      [
        [60, 0],
        [60, 90],
      ],
    ],
    [
      'both ends free',
      [120, 90],
      undefined,
      undefined,
      [
        [60, 0],
        [60, 90],
      ],
    ],
  ])('%s', (_, [xEnd, yEnd], start, end, bends) => {
    const parts = splitLine(BROKEN_STRAIT_LINE, { xStart: 0, yStart: 0, xEnd, yEnd }, start, end)
    expect(pointsOf(parts)).toEqual(bends)
    // The outer ends of the whole line get handles; when it is straight, both flags belong to the
    // same part.
    expect([parts[0].enableStartAnchor, parts.at(-1)!.enableEndAnchor]).toEqual([true, true])
  })

  // Goes through all 64 combinations of the table: a lookup without a row would throw here.
  it('has a way for every pair of sides and every direction, all of it upright', () => {
    const { LEFT, RIGHT, TOP, BOTTOM } = RelativeDirection
    for (const leaves of [LEFT, RIGHT, TOP, BOTTOM]) {
      for (const enters of [LEFT, RIGHT, TOP, BOTTOM]) {
        // One end in each diagonal direction, far enough away that no shape is swapped for a near
        // bend.
        for (const end of [
          { x: 300, y: 200 },
          { x: -300, y: 200 },
          { x: 300, y: -200 },
          { x: -300, y: -200 },
        ]) {
          // Both boxes are centred on their ends, so the ends lie inside them. That is enough
          // here, as only the direction of the stretches is checked.
          const target = area(end.x - 50, end.y - 50, end.x + 50, end.y + 50)
          // The bends come without start and end; adding both checks the first and last stretch,
          // too.
          const points = [
            { x: 0, y: 0 },
            ...orthogonalBends(end, area(-50, -50, 50, 50), target, leaves, enters),
            end,
          ]
          for (let i = 1; i < points.length; i++) {
            const [from, to] = points.slice(i - 1)
            // Exact comparison works because neighbouring corners reuse the same coordinate
            // instead of computing it again. The message names the sides and points of a failing
            // case.
            expect(from.x === to.x || from.y === to.y, `${leaves} ${enters} ${JSON.stringify(points)}`).toBe(
              true,
            )
          }
        }
      }
    }
  })
})

// The length divided by 100 is rounded to a count, at least 1, and the last part takes what is
// left: 149 stays whole, 151 gives 100 and 51, and 250 rounds up to three parts.
describe('parts of a length', () => {
  it.each([
    [149, [149]],
    [151, [100, 51]],
    [250, [100, 100, 50]],
    [40, [40]],
  ])('a line of %d', (length, parts) => {
    // The start is not at the origin, so that a length measured without subtracting it would show.
    // Rounding removes the small errors of the shares.
    const split = splitLine(SPLIT_BY_LENGTH, { xStart: 5, yStart: 5, xEnd: 5, yEnd: 5 + length })
    expect(split.map((part) => Math.round(part.yEnd - part.yStart))).toEqual(parts)
    // Split by length, a line has a handle at each joint, not only at its end.
    expect(split.every((part) => part.enableEndAnchor)).toBe(true)
  })

  it('is what a missing strategy means, and an unknown one means no split', () => {
    const line = { xStart: 0, yStart: 0, xEnd: 300, yEnd: 0 }
    expect(splitLine(undefined, line)).toHaveLength(3)
    expect(splitLine(NO_SPLIT, line)).toHaveLength(1)
    // The cast lets a value outside the enum reach the default branch, which keeps the line whole.
    expect(splitLine('else' as SplitStrategyType, line)).toHaveLength(1)
  })
})
