/*
 * Checks right-angled lines at elements that were turned, where the upright box is larger than the
 * element itself. The drawing is laid out level, turned about the origin and routed by splitLine;
 * the bends are then turned back, so that they can be compared with the level layout.
 */
import { expect, it } from 'vitest'
import type { Area, Point } from '@/geometry'
import { SplitStrategyType } from '@/model'
import { RotationMath } from '@/base/rotation'
import { splitLine } from './split'
import type { RouteBox } from './turned'

const [width, height] = [120, 40]
const origin = { x: 0, y: 0 }
const turn = (point: Point, degrees: number) => RotationMath.rotatePos(point, origin, degrees)

/** A box that was turned together with the drawing around it. */
function boxAt(x: number, y: number, degrees: number): RouteBox {
  const centre = turn({ x, y }, degrees)
  const around = (w: number, h: number): Area => ({
    left: centre.x - w / 2,
    top: centre.y - h / 2,
    right: centre.x + w / 2,
    bottom: centre.y + h / 2,
  })
  // The upright box of a turned rectangle adds the shares of both sides: at 45 degrees, 120 by 40
  // becomes about 113 by 113.
  const [cos, sin] = [Math.cos, Math.sin].map((of) => Math.abs(of((degrees * Math.PI) / 180)))
  const upright = around(width * cos + height * sin, width * sin + height * cos)
  return { ...upright, turned: { own: around(width, height), degrees } }
}

it('joins neighbours that were turned together without a detour and without running through them', () => {
  const wrong: string[] = []
  for (let degrees = 15; degrees < 360; degrees += 15) {
    // At quarter turns the upright box is the element's own outline.
    if (degrees % 90 === 0) continue
    for (const y of [-40, 0, 40]) {
      // From the middle of the first one's right side to the middle of the second one's left side,
      // 20 further on.
      const [start, end] = [turn({ x: width / 2, y: 0 }, degrees), turn({ x: width / 2 + 20, y }, degrees)]
      const line = { xStart: start.x, yStart: start.y, xEnd: end.x, yEnd: end.y }
      const boxes = [boxAt(0, 0, degrees), boxAt(width + 20, y, degrees)]
      const way = splitLine(SplitStrategyType.BROKEN_STRAIT_LINE, line, boxes[0], boxes[1])
      const length = way.reduce(
        (sum, p) => sum + Math.abs(p.xEnd - p.xStart) + Math.abs(p.yEnd - p.yStart),
        0,
      )
      // Stepping aside at both ends adds at most four times the step. The ends are up to 44.7
      // apart, so a step is at most 14.9 and the detour stays below 60.
      if (length > Math.abs(end.x - start.x) + Math.abs(end.y - start.y) + 60)
        wrong.push(`${degrees} ${y}: ${length}`)
      for (const bend of way.slice(0, -1)) {
        // Bends are seen from the line's start, so it is added before turning back.
        const point = turn({ x: start.x + bend.xEnd, y: start.y + bend.yEnd }, -degrees)
        const isIn = (x: number, top: number) =>
          Math.abs(point.x - x) < width / 2 && Math.abs(point.y - top) < height / 2
        if (isIn(0, 0) || isIn(width + 20, y)) wrong.push(`${degrees} ${y}: through`)
      }
    }
  }
  // Failures are collected, so one run names each angle and offset that went wrong.
  expect(wrong).toEqual([])
})

// Start and end are the same point, so there is no direction to route in; the way must still come
// back with an end at zero.
it('begins at a turned element', () => {
  const way = splitLine(
    SplitStrategyType.BROKEN_STRAIT_LINE,
    { xStart: 5, yStart: 5, xEnd: 5, yEnd: 5 },
    boxAt(0, 0, 45),
  )
  expect(way.at(-1)).toMatchObject({ xEnd: 0, yEnd: 0 })
})
