/*
 * Checks how points and line ends are assigned to the sides of a box, mostly at the corners and
 * roundings where two answers are possible.
 */
import { describe, expect, it } from 'vitest'
import { AnchorPositionUtil, getDirection, RelativeDirection, relativeDirectionPos } from '.'

const { LEFT, RIGHT, TOP, BOTTOM } = RelativeDirection

describe('sides', () => {
  // At (50, 58) the bottom is 2 away and no corner is met, so the preferred LEFT has no say. At
  // (0, 0) left and top tie: LEFT wins by order, but preferring BOTTOM gives its opposite, TOP.
  it.each([
    [{ x: 2, y: 50 }, undefined, LEFT],
    [{ x: 50, y: 58 }, LEFT, BOTTOM],
    [{ x: 0, y: 0 }, undefined, LEFT],
    [{ x: 0, y: 0 }, RIGHT, LEFT],
    [{ x: 0, y: 0 }, BOTTOM, TOP],
    [{ x: 100, y: 0 }, LEFT, RIGHT],
    [{ x: 100, y: 60 }, TOP, BOTTOM],
    [{ x: 0, y: 60 }, TOP, BOTTOM],
  ])('side nearest to %o, preferring %s: %s', (point, preferred, side) => {
    const area = { left: 0, top: 0, right: 100, bottom: 60 }
    expect(relativeDirectionPos(area, point, preferred)).toBe(side)
  })

  it('counts level and plumb ends as right of and below the start', () => {
    // 9.6 rounds to 10 and counts as level, hence RIGHT; 9.4 rounds to 9, hence TOP.
    expect(getDirection({ xStart: 10, yStart: 10, xEnd: 9.6, yEnd: 9.4 })).toEqual([RIGHT, TOP])
  })

  it.each([
    [0, 0, 'BOTTOM'],
    [100, 0, 'TOP'],
    [0, 100, 'LEFT'],
    [100, 100, 'RIGHT'],
  ])('percent position %d, %d lies on the side %s', (x, y, side) => {
    expect(AnchorPositionUtil.posToType({ x, y })).toBe(side)
  })

  it('recognises opposite sides', () => {
    expect(AnchorPositionUtil.isPairPosition('BOTTOM_LEFT', 'TOP_MIDDLE')).toBe(true)
    // The second name contains LEFT too, but its side is TOP.
    expect(AnchorPositionUtil.isPairPosition('LEFT_MIDDLE', 'TOP_LEFT')).toBe(false)
  })
})
