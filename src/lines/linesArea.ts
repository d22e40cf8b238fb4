/*
 * Unites the bounds of the visible lines first, then widens the result by labels that may stick
 * out. Hurdles for placing labels are gathered once, and only if a line has words.
 */
import { type Area, inflate, isInside, textSize } from '@/geometry'
import type { LineCanvas } from './LineCanvas'
import { labelHurdles } from './othersOf'
import type { SvgConnectorLine } from './SvgConnectorLine'
import { labelPositions, type LinesArea } from './types'
import { labelPlace } from './view/labelPlace'

const cover = (area: Area, { left, top, right, bottom }: Area): Area => ({
  left: Math.min(area.left, left),
  top: Math.min(area.top, top),
  right: Math.max(area.right, right),
  bottom: Math.max(area.bottom, bottom),
})

/** How far the visible lines of a layer reach, with their words. */
export function linesArea(canvas: LineCanvas): LinesArea {
  const lines = canvas.lines.filter(({ visible }) => visible)
  // Inside out, so the first line's bounds replace it whole. With no visible line it stays: minX
  // is Infinity, maxX -Infinity, width and height Infinity.
  const none: Area = { left: Infinity, top: Infinity, right: -Infinity, bottom: -Infinity }
  let area = lines.reduce((area, line) => cover(area, line.canvasBounds()), none)
  const words = lines.flatMap(wordsOf)
  const hurdles = words.length ? labelHurdles(canvas) : []
  for (const { line, position } of words) {
    // A label is taken to lie within its own width of its line's box; if even that fits the area
    // so far, placing it would change nothing.
    const { width } = textSize(line.labelText(position), line.lineOptions.fontSize || 12)
    // To place a word takes time: only those near the edge matter.
    if (!isInside(inflate(line.canvasBounds(), width), area))
      area = cover(area, labelPlace(line, position, hurdles).box)
  }
  const { left: minX, top: minY, right: maxX, bottom: maxY } = area
  return { minX, minY, maxX, maxY, width: Math.abs(maxX - minX), height: Math.abs(maxY - minY) }
}

const wordsOf = (line: SvgConnectorLine) =>
  labelPositions.filter((position) => line.labelText(position)).map((position) => ({ line, position }))
