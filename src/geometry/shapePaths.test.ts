/*
 * Checks the path text that the outline generators produce, with one telling fragment for each
 * case. A generator called without a builder hands back the one it drew on, whose output is
 * brought to three decimals and single spaces before the fragment is sought in it. The heart is
 * judged by its extent, and the small man by the number it returns.
 */
import { describe, expect, it } from 'vitest'
import { ShapePaths as P } from '.'
import type { PathDataBuilder } from './pathData'

/** Every number of a path to three decimals, with its command letters. */
const text = (path: PathDataBuilder) =>
  path
    .build()
    .replace(/-?\d+\.\d+(e-\d+)?/g, (n) => `${+Number(n).toFixed(3)}`)
    .replace(/\s+/g, ' ')
    .trim()

describe('ShapePaths', () => {
  // The paths are built while the tests are collected, so a generator that throws stops the whole
  // file and not one case. The polygons show how a figure is centred by its height: with radius 50
  // the triangle is 75 high, which leaves 12.5 above and below in a square of 100; the pentagon is
  // 90.451 high and starts at 4.775; the hexagon fills the height and starts at 0.
  it.each<[string, PathDataBuilder, string]>([
    ['roundRect', P.roundRect(0, 0, 100, 60), 'Q -1 -1, 0 10'],
    ['roundRect', P.roundRect(0, 0, 100, 60), 'Q 101 61, 100 50'],
    ['roundRect in a low box', P.roundRect(0, 0, 100, 8), 'M 2 0'],
    ['cloud', P.cloud(0, 0, 100, 60), 'M 25 60 Q 13 48, 25 36 Q 22 17, 40 24 Q 65 0, 75 33 Q 94 44, 80 60 Z'],
    ['document', P.document(0, 0, 100, 60), 'Q 24 65.75, 50 53.75 Q 74 36.75, 100 48.75'],
    ['pentagram', P.pentagram(0, 0, 100, 100), 'M 50 0 L 61.226 34.549 L 97.553 34.549'],
    ['callout', P.calloutLeftBottom(0, 0, 400, 200, 38, 30), 'L 50 162 L 40 200 L 100 162'],
    ['pageOut', P.pageOut(0, 0, 300, 100, 40), 'L 250 100'],
    ['squareCube', P.squareCube(0, 0, 90, 90), 'L 22 22'],
    ['component', P.component(0, 0, 120, 80), 'M 99 5 L 99 9 L 95 9'],
    ['circle', P.circle(0, 0, 10), 'M 0 10 a 10 10 0 1 0 20 0 a 10 10 0 1 0 -20 0'],
    ['activityEnd', P.activityEnd(2, 2, 18), 'M 11 20 a 9 9 0 1 0 18 0'],
    ['triangle', P.squareMultiBorder(0, 0, 3, 50), 'M 50 12.5 L 93.301 87.5 L 6.699 87.5 Z'],
    ['pentagon', P.squareMultiBorder(0, 0, 5, 50), 'M 50 4.775 L 97.553 39.324 L 79.389 95.225'],
    ['hexagon', P.squareMultiBorder(0, 0, 6, 50), 'M 50 0'],
    ['controlObject', P.controlObject(0, 0, 50), 'L 72.658 0 L 44.717 10.565 L 62.5 32.216 Z'],
    [
      'block arrow',
      P.endBigArrowLine(0, 30, 100, 30, 60, 1, true, true),
      'L 48.038 20 L 48.038 0 L 100 30 L 48.038 60 L 48.038 40 L 0 40 L 10 30 Z',
    ],
    ['callOutArrowLine', P.callOutArrowLine(0, 0, 200, 60, 60), 'L 165.359 20 L 165.359 10 L 200 30'],
    ['quadArrowLine', P.quadArrowLine(0, 0, 120, 120, 120), 'M 70 50 L 85.359 50'],
    ['ten', P.ten(0, 0, 120, 120, 120), 'M 70 50 L 120 50 L 120 70 L 70 70'],
    ['bendLine', P.bendLine(0, 0, 120, 120, 120), 'M 120 0 L 110 20 L 20 20 L 20 110'],
  ])('%s', (_name, path, part) => {
    expect(text(path)).toContain(part)
  })

  it('centres the heart in its square', () => {
    const points = [
      ...P.heart(0, 0, 2)
        .build()
        .matchAll(/[ML] (\S+) (\S+)/g),
    ]
    const [xs, ys] = [points.map((p) => +p[1]), points.map((p) => +p[2])]
    // The count also guards the pattern: without matches the extremes would be Infinity and
    // -Infinity, and their sum NaN.
    expect(points).toHaveLength(40)
    // Least plus greatest is twice the middle, so 80 puts the centre at 40 on this axis.
    expect(Math.min(...xs) + Math.max(...xs)).toBeCloseTo(80)
    expect(Math.min(...ys) + Math.max(...ys)).toBeCloseTo(80)
  })

  it('tells where the shoulders of a figure end', () => {
    expect(P.smallMan(0, 0, 40, 200)).toBe(100)
  })
})
