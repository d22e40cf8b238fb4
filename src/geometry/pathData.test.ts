import { expect, it } from 'vitest'
import { PathDataBuilder } from './pathData'

it('writes the text of every command', () => {
  const path = new PathDataBuilder()
  path.moveTo(0, 0).lineTo(10, 0).closePath()
  expect(path.build()).toBe('M 0 0 L 10 0  Z ')
  path.clear()
  expect(path.build()).toBe('')
  path.qbCurveTo(5, -1, 10, -0).curveTo(1, 2, 3, 4, 5, 1e-7).arcTo(10, 10, 0, 1, 0, 20, 0)
  expect(path.build()).toBe('Q 5 -1, 10 0 C 1 2, 3 4, 5 1e-7 a 10 10 0 1 0 20 0 ')
})
