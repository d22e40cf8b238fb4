import { expect, it } from 'vitest'
import { AnchorPosition } from '@/geometry'
import { AnchorPositionType, SplitStrategyType } from '@/model'
import { takeBestSides } from './bestSides'
import { LineCanvas } from './LineCanvas'

it('leads a line past others, and only onto one that ends where it does', () => {
  const places: Record<string, [x: number, y: number]> = {
    from: [0, 300],
    to: [700, 0],
    left: [250, 150],
    right: [450, 150],
    below: [0, 450],
    other: [700, 80],
  }
  const boxOf = (id: string) => {
    const [x, y] = places[id]
    return { x, y, width: 100, height: 50, isClosed: true }
  }
  const layer = new LineCanvas('canvas', { boxOf })
  for (const id of Object.keys(places)) layer.enableSource(id)
  /** Where the line from the right of one shape to the left of another runs upright. */
  const connect = (from: string, to: string) => {
    const line = layer.connect(from, to, {
      line: { strategyType: SplitStrategyType.BROKEN_STRAIT_LINE },
      sourceConnector: [AnchorPositionType.BORDER_RELATIVE, AnchorPosition.RIGHT_MIDDLE],
      targetConnector: [AnchorPositionType.BORDER_RELATIVE, AnchorPosition.LEFT_MIDDLE],
    })!
    takeBestSides(line)
    return line.drawnSegments()[1]?.xStart
  }
  expect(connect('from', 'to')).toBe(400)
  connect('left', 'right')
  // The first line stays where it is, and the next would cross the one between the two.
  const beside = connect('below', 'other')
  expect(beside < 235 || beside > 565).toBe(true)
  expect(connect('below', 'to')).toBe(beside)
})
