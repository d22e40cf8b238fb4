import { expect, it } from 'vitest'
import { meetOutline, type OutlineDrawing } from './outline'
import * as P from './shapePaths'

const diamond: OutlineDrawing = (w, h, path) => P.diamond(0, 0, w, h, path)
const ellipse: OutlineDrawing = (w, h, path) => P.elliptical(0, 0, w / 2, h / 2, path)
const skewed: OutlineDrawing = (w, h, path) => P.biasRect(0, 0, w, h, 30, path)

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
