/*
 * Checks reading, converting and writing colours with tables of inputs and expected results,
 * mostly at the edges: half-typed texts, hue wrap-around and channels out of range.
 */
import { expect, test } from 'vitest'
import { readColor, rgbaStringShort, rgbToHex, rgbToHsv, storedColour } from './colour'

// Unreadable channels become 0 and an unreadable alpha 1. "#1Bc" doubles to 11, BB, CC, and
// "constructor" must not find an inherited member of the table of names.
test.each([
  [undefined, '0, 0, 0, 1'],
  ['#1BC7B1', '27, 199, 177, 1'],
  ['#fff', '255, 255, 255, 1'],
  ['#1Bc', '17, 187, 204, 1'],
  ['#F', '15, 0, 0, 1'],
  ['#', '0, 0, 0, 1'],
  ['#GG00ff', '0, 0, 255, 1'],
  ['rgb(255, 255, 255)', '255, 255, 255, 1'],
  ['rgba(0, 0, 0, 0.16)', '0, 0, 0, 0.16'],
  ['rgb(0, 0, 0, 0)', '0, 0, 0, 0'],
  ['rgb', '0, 0, 0, 1'],
  ['rgba(1,,x,y)', '1, 0, 0, 1'],
  ['12, 34, 56, 0.5', '12, 34, 56, 0.5'],
  ['12, 34, 56', '12, 34, 56, 1'],
  ['transparent', '0, 0, 0, 0'],
  ['white', '255, 255, 255, 1'],
  ['red', '0, 0, 0, 1'],
  ['constructor', '0, 0, 0, 1'],
])('%j reads as %s', (text, colour) => {
  expect(rgbaStringShort(readColor(text))).toBe(colour)
})

// In the first row the hue is -60/255 + 360, about 359.76, and is floored, not rounded to 360.
test.each([
  [255, 0, 1, 359, 1, 1],
  [255, 128, 0, 30, 1, 1],
  [128, 128, 128, 0, 0, 0.5],
  [18, 52, 86, 210, 0.79, 0.34],
])('rgb(%i, %i, %i) has hue %i', (r, g, b, h, s, v) => {
  expect(rgbToHsv({ r, g, b })).toEqual({ h, s, v })
})

test('colours are written as the boxes and drawings hold them', () => {
  expect(rgbToHex({ r: 12, g: 34, b: 255 })).toBe('#0C22FF')
  expect(rgbToHex({ r: 300, g: -5, b: 12.7 })).toBe('#FF000D')
  expect(storedColour({ r: 0, g: 0, b: 0, a: 0 })).toBe('transparent')
  expect(storedColour({ r: 255, g: 0, b: 0, a: 0 })).toBe('rgba(255, 0, 0, 0)')
})
