import { PathDataBuilder } from '@/geometry'
import { SvgDrawShape } from '@/lines'
import { DashedLineType, type NodeBorder, type NodeStyle } from '@/model'
import { legible } from '@/base/legible'
import { type Outline, outlineOf } from './outlines'

// How an outline is drawn: on the page, and in the small pictures of a drawing.

export const dashesOfBorder: Record<string, DashedLineType | undefined> = {
  dotted: DashedLineType.DOT,
  dashed: DashedLineType.BIG_DOT,
  solid: DashedLineType.SOLID,
}

export const borderWidth = ({ size, style }: NodeBorder = {}) => (style === 'none' ? 0 : Number(size) || 0)

/** The paths that an outline is drawn with, the lowest first, still without their looks. */
export const partsOf = ({ ring }: Outline) =>
  ring ? [new SvgDrawShape(), new SvgDrawShape()] : [new SvgDrawShape()]

export function layOutParts(
  parts: SvgDrawShape[],
  outline: Outline,
  width: number,
  height: number,
  shift = 0,
) {
  const draws = outline.ring ? [outline.ring, outline.draw] : [outline.draw]
  parts.forEach((part, i) => draws[i](width, height, (part.pathBuilder = new PathDataBuilder(shift))))
}

/** The lines are shown in a colour that is seen on the grounds. */
export function colourParts(
  parts: SvgDrawShape[],
  outline: Outline,
  { border = {}, color, fill, opacity, visible = true }: Partial<NodeStyle>,
  grounds?: readonly string[],
) {
  const size = borderWidth(border)
  const line = legible(border.color || color || 'black', grounds, 'mark')
  for (const part of parts) {
    part.color = line
    part.dashedLineType = dashesOfBorder[border.style ?? ''] ?? DashedLineType.SOLID
    part.visible = visible
    part.fillOpacity = opacity || undefined
    part.lineWidth = 4
  }
  const shape = parts.at(-1)!
  shape.fill = (outline.solid && border.color && line) || fill || 'transparent'
  shape.lineWidth = outline.bordered ? Math.max(size, 1) : size
}

/** All of it at once, for a picture that is not kept. */
export function outlineParts(style: Omit<NodeStyle, 'x' | 'y'>, grounds?: readonly string[]): SvgDrawShape[] {
  const outline = outlineOf(style.shape)
  const parts = partsOf(outline)
  layOutParts(parts, outline, style.width, style.height)
  colourParts(parts, outline, style, grounds)
  return parts
}
