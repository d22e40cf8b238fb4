/*
 * Checks where a line meets a shape's outline and which points count as at its edge. Each shape
 * writes into the path it is handed, which lets the outline code collect edges instead of text.
 */
import { expect, it } from 'vitest'
import { isAtOutline, meetOutline, type OutlineDrawing } from './outline'
import * as P from './shapePaths'

const diamond: OutlineDrawing = (w, h, path) => P.diamond(0, 0, w, h, path)
const ellipse: OutlineDrawing = (w, h, path) => P.elliptical(0, 0, w / 2, h / 2, path)
const skewed: OutlineDrawing = (w, h, path) => P.biasRect(0, 0, w, h, 30, path)

// In the row that would pass by, the ray straight up at x = 0 misses, so the search turns to the
// middle (50, 50) and meets x + y = 50 at (16.7, 33.3).
it.each<[string, OutlineDrawing, [number, number], [number, number], [number, number] | undefined]>([
  ['a diamond from above', diamond, [25, 0], [25, -50], [25, 25]],
  ['its tip, which lies on the border', diamond, [50, 0], [50, -50], undefined],
  ['a diamond from aside, obliquely', diamond, [0, 25], [-25, 0], [12.5, 37.5]],
  ['an ellipse', ellipse, [10, 100], [10, 150], [10, 80]],
  ['an ellipse at a corner of its box', ellipse, [0, 0], [-50, 0], [14.6, 14.6]],
  ['a diamond that it would pass by', diamond, [0, 25], [0, 90], [16.7, 33.3]],
  ['an ellipse from the right', ellipse, [100, 80], [150, 80], [90, 80]],
])('a line meets the outline of %s', (_, draw, [x, y], [fromX, fromY], expected) => {
  const met = meetOutline(draw, { width: 100, height: 100 }, { x, y }, { x: fromX, y: fromY })
  expect(met && [Math.round(met.x), Math.round(met.y)]).toEqual(expected?.map(Math.round))
})

it('a line reaches a parallelogram in the middle of its side', () => {
  const met = meetOutline(skewed, { width: 100, height: 60 }, { x: 0, y: 30 }, { x: -50, y: 30 })
  expect(met?.x).toBeCloseTo(7.5)
})

/**
 * The bar is a subpath left open; closing it runs back along itself, so its windings cancel.
 */
const barred: OutlineDrawing = (w, h, path) => diamond(w, h, path.moveTo(50, 20).lineTo(50, 80))

it.each<[string, OutlineDrawing, [number, number], boolean]>([
  ['a little within its slanted side', diamond, [28, 28], true],
  ['farther within', diamond, [33, 33], false],
  ['a little beyond it', diamond, [20, 20], true],
  ['in the empty corner of the box', diamond, [10, 10], false],
  ['on a line inside the shape', barred, [51, 60], false],
])('a point is at the edge of a diamond or not: %s', (_, draw, [x, y], expected) => {
  // The slanted side is x + y = 50: (28, 28) lies 4.2 within, under 5, and (20, 20) 7.1 beyond,
  // under 8.
  expect(isAtOutline(draw, { width: 100, height: 100 }, { x, y }, 5, 8)).toBe(expected)
})
