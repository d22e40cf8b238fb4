/*
 * Checks the two tables of ready-made lines: that each kind of line has its preset, that a preset
 * merged into a styled line leaves alone what it doesn't hold, and that the gallery has the
 * expected combinations.
 */
import { describe, expect, test } from 'vitest'
import { ArrowStyle, type LineOptions, LineType, LineWeightStyle } from '@/model'
import { mergeOptions } from '@/base/merge'
import { lineStylePresets } from './lineStylePresets'
import { PresetLineTypes } from './presetLines'

describe('preset lines', () => {
  test('there is one for every kind of line', () => {
    for (let type = LineType.STRAIT_LINE; type <= LineType.STRAIT_LINE_DESC_M; type++) {
      expect(PresetLineTypes.get(type)?.type, LineType[type]).toBe(type)
    }
    // Goes up with each new kind of line. A type that stands in two rows counts once, as the Map
    // is keyed by it.
    expect(PresetLineTypes.size).toBe(70)
  })

  // A function, so that each case merges with a fresh object.
  const labelled = () => ({
    color: 'red',
    endArrow: { enable: true, style: ArrowStyle.HEART, arrowLen: 12 },
    descInfo: { startDesc: 'a', middleDesc: 'b', endDesc: 'c' },
  })

  // In turn: own middle label and length 0; labels cleared and length 0; labels kept and the end
  // only switched off, so 12 stays; labels kept and an end without a length, so 12 stays.
  test.each([
    [LineType.INHERITANCE, { startDesc: 'a', middleDesc: 'Extends', endDesc: 'c' }, 0],
    [LineType.STRAIT_END_NORMAL_ARROW_LINE, { startDesc: '', middleDesc: '', endDesc: '' }, 0],
    [LineType.DOT_STRAIT_LINE, { startDesc: 'a', middleDesc: 'b', endDesc: 'c' }, 12],
    [LineType.STRAIT_END_NORMAL_EMPTY_ARROW_LINE, { startDesc: 'a', middleDesc: 'b', endDesc: 'c' }, 12],
  ])('%i changes only the labels and ends it brings', (type, descInfo, arrowLen) => {
    const style: LineOptions = mergeOptions(PresetLineTypes.get(type)!.options, labelled(), true)
    expect(style).toMatchObject({ color: 'red', descInfo, endArrow: { arrowLen } })
  })
})

test('the gallery holds every combination but the senseless ones', () => {
  expect(new Set(lineStylePresets.map(({ id }) => id)).size).toBe(435)
  // The first and last ids pin the order of the loops.
  expect(lineStylePresets[0]!.id).toBe('SINGLE_LINE_SOLID_NO_NORMAL_true')
  expect(lineStylePresets.at(-1)!.id).toBe('BOLD_LINE_BIG_SMALL_SMALL_DOT_SQUARE_HEART_false')
  const bold = lineStylePresets.filter(({ options }) => options.lineWeightStyle === LineWeightStyle.BOLD_LINE)
  expect(bold.some(({ options }) => options.endArrow!.arrowFill)).toBe(false)
})
