/*
 * Checks where a node's text goes for a given shape, box and border width, and that an outline
 * keeps one area record through resizing. No case asks for the svg element, so only the area
 * arithmetic is tested, not the drawing.
 */
import { describe, expect, it } from 'vitest'
import { ShapeType } from '@/model'
import { ShapeImageFactory } from '.'

function textArea(shape: ShapeType, width: number, height: number, size?: number) {
  const image = ShapeImageFactory.getSvgImageInstance(shape, { border: { size } })
  // The constructor sets the area to the whole box; only this call asks the outline for it.
  image.updateParams(width, height)
  const { x, y, width: w, height: h } = image.innerContentArea
  return [x, y, w, h].map((n) => +n.toFixed(3))
}

describe('text area of a node outline', () => {
  // CUBE at 200 × 100 has insets of 20 and 10, plus border 1: 21 and 11. At 1000 × 600 both insets
  // stop at 50.
  it.each<[keyof typeof ShapeType, number, number, number | undefined, number[]]>([
    ['RECTANGLE', 120, 40, 1, [1, 1, 118, 38]],
    ['RECTANGLE', 120, 40, undefined, [0, 0, 120, 40]],
    ['SERVER', 120, 40, 1, [1, 1, 118, 38]],
    ['CUBE', 200, 100, 1, [21, 11, 178, 88]],
    ['CUBE', 1000, 600, 1, [51, 51, 948, 548]],
    ['SQUARE_CUBE', 1000, 600, 0, [250, 150, 750, 450]],
    ['ROUND', 160, 80, 1, [11.716, 11.716, 136.569, 56.569]],
    ['SIMPLE_FIVE_ANGLE', 100, 40, 1, [20, 13.6, 60, 16.8]],
    ['TOP_LEFT_CHAT_BOX', 120, 40, 1, [0, 7, 120, 33]],
    ['RIGHT_BIG_ARROW', 120, 60, 1, [0, 20, 60, 20]],
    ['TOP_BOTTOM_BIG_ARROW', 60, 200, 1, [20, 60, 20, 80]],
  ])('%s %d × %d, border %s', (shape, width, height, border, area) => {
    expect(textArea(ShapeType[shape], width, height, border)).toEqual(area)
  })

  it('follows the outline in the same record', () => {
    const image = ShapeImageFactory.getSvgImageInstance(ShapeType.RECTANGLE, { width: 10, height: 10 })
    const area = image.innerContentArea
    image.updateParams(50, 30)
    expect(area).toMatchObject({ width: 50, height: 30 })
  })
})
