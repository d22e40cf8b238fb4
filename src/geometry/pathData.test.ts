/*
 * Checks the text that PathDataBuilder writes, without a shift and with one.
 */
import { expect, it } from 'vitest'
import { PathDataBuilder } from './pathData'

it('writes the text of every command', () => {
  const path = new PathDataBuilder()
  path.moveTo(0, 0).lineTo(10, 0).closePath()
  expect(path.build()).toBe('M 0 0 L 10 0  Z ')

  const shifted = new PathDataBuilder(0.5)
  // The arc's numbers stay unshifted, as its end is relative.
  shifted.qbCurveTo(5, -1, 10, -0).curveTo(1, 2, 3, 4, 5, 1e-7).arcTo(10, 10, 0, 1, 0, 20, 0)
  expect(shifted.build()).toBe('Q 5.5 -0.5, 10.5 0.5 C 1.5 2.5, 3.5 4.5, 5.5 0.5000001 a 10 10 0 1 0 20 0 ')
})
