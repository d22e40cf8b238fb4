/*
 * Checks that growing and cropping a paper both shift its nodes by whole pixels, even when a line
 * sets the content's edge at a fraction.
 */
import { expect, it } from 'vitest'
import { autoResizeByNode } from './paperSize'
import { addBox, openCanvas } from './testCanvas'

it.each([
  ['makes room', autoResizeByNode],
  ['is cropped', (canvas) => canvas.removeBlankArea()],
] as [string, typeof autoResizeByNode][])(
  'a paper that %s for lines between dots shifts the nodes by whole pixels',
  (_, change) => {
    const canvas = openCanvas()
    const node = addBox(canvas, [300, 400, 120, 40])
    canvas.addLine(undefined, { x: 100, y: 0.4 })
    // From 100 the offset leads to -1.7, a fraction left of the paper.
    canvas.lineLineInstance!.moveLines({ offsetX: -101.7, offsetY: -20.1 })
    change(canvas)
    const { x, y } = node.data.style
    expect([x % 1, y % 1]).toEqual([0, 0])
    expect(x).toBeGreaterThan(300)
  },
)
