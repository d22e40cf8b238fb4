/*
 * Moves one box around another and routes right-angled lines between the side middles of both,
 * then asks the router directly for a single tight passage. Boxes are shifted to be seen from the
 * start point, because that is how the ways are given.
 */
import { expect, it } from 'vitest'
import { type Area, type Point, RelativeDirection } from '@/geometry'
import { SplitStrategyType } from '@/model'
import { crosses, wayAround } from './around'
import { splitLine } from './split'

const [width, height] = [120, 60]
const boxAt = (x: number, y: number): Area => ({ left: x, top: y, right: x + width, bottom: y + height })
const middles = ({ left, top, right, bottom }: Area): Point[] => [
  { x: left, y: (top + bottom) / 2 },
  { x: right, y: (top + bottom) / 2 },
  { x: (left + right) / 2, y: top },
  { x: (left + right) / 2, y: bottom },
]
const seenFrom = (from: Point, { left, top, right, bottom }: Area): Area => ({
  left: left - from.x,
  top: top - from.y,
  right: right - from.x,
  bottom: bottom - from.y,
})

it('right-angled lines run through neither of their nodes, from any side to any other', () => {
  const start = boxAt(0, 0)
  const through: string[] = []
  for (let x = -400; x <= 400; x += 80) {
    for (let y = -240; y <= 240; y += 40) {
      const end = boxAt(x, y)
      const isOver = Math.abs(x) < width && Math.abs(y) < height
      // Partly overlapping boxes are left out, but x = y = 0 stays in: there both ends join the
      // same box.
      if (isOver && (x || y)) continue
      for (const [i, from] of middles(start).entries()) {
        for (const [j, to] of middles(end).entries()) {
          const line = { xStart: from.x, yStart: from.y, xEnd: to.x, yEnd: to.y }
          const way = splitLine(SplitStrategyType.BROKEN_STRAIT_LINE, line, start, end)
          const points = way.map(({ xEnd, yEnd }) => ({ x: xEnd, y: yEnd }))
          if ([start, end].some((box) => crosses(points, seenFrom(from, box))))
            through.push(`${x},${y} ${i}${j}`)
        }
      }
    }
  }
  expect(through).toEqual([])
})

it('finds the narrow way between two boxes, wherever others begin', () => {
  // The gap from beside, ending at x = -2, to end, starting at 20, also holds the left border of
  // start at 0. Looking right from -2 gives the middle -1, too near to beside; looking left from
  // 20 gives 9, which has room.
  const [start, end, beside] = [boxAt(0, 300), boxAt(20, 0), boxAt(-122, 0)]
  const from = { x: 0, y: 330 }
  const boxes = [start, end, beside].map((box) => seenFrom(from, box))
  const way = wayAround({ x: 20, y: -300 }, boxes, RelativeDirection.LEFT, RelativeDirection.LEFT)
  expect(way?.some(({ x }) => x > 0 && x < 20)).toBe(true)
})
