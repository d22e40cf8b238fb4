import type { CSSProperties } from 'vue'
import { CompositeType, type ContainerNodeData } from '@/model'
import { bodyFill, type FlowNode, textColours } from '@/nodes'
import { shownFont } from '@/base/shownFont'
import { bodyPicture, flexAlign, px } from './nodeView'
import type { DropColours } from './useDropColours'

/** The smallest thickness of a header. */
export const HEADER = 30

/** The frame line of a container. */
export const frameWidth = ({ isCompositeItem, currentStyle }: ContainerNodeData) =>
  isCompositeItem ? 0 : (currentStyle?.border?.size ?? 0)

/** How round the corners of a container are; in the palette all pixels are alike. */
export function cornerRadius({ enableBorderRadius, style }: ContainerNodeData, inPalette?: string) {
  if (!enableBorderRadius) return undefined
  const { radiusType, radiusValue } = style.border ?? {}
  if (radiusType === 'PERCENT') return `${radiusValue ?? 0}%`
  return inPalette ?? `${radiusValue ?? 5}px`
}

/** Ground and text of a container's body. */
export function bodyLook(data: ContainerNodeData, drop?: DropColours, node?: FlowNode): CSSProperties {
  const { style, currentStyle, isMoving, isComposite, collapse } = data
  const picture = bodyPicture(style)
  return {
    display: collapse ? 'none' : undefined,
    justifyContent: flexAlign(style.textAlign),
    alignItems: flexAlign(style.textVerticalAlign),
    color: textColours(data).color,
    backgroundColor: drop?.fill ?? bodyFill(data, data.isCompositeItem ? node?.holder?.data : undefined),
    ...picture,
    opacity: isMoving ? 0.7 : picture?.opacity,
    fontSize: px(style.fontSize ?? 14),
    fontFamily: shownFont(style.fontFamily || style.fontName),
    fontWeight: currentStyle?.fontWeight ?? style.fontWeight,
    fontStyle: currentStyle?.fontStyle ?? style.fontStyle,
    // Items stand at fractions of a pixel and must not wash out the frame.
    ...(isComposite && { position: 'relative', overflow: 'clip' }),
  }
}

/** Writing along the container's direction: down a strip at its side, across one on top of it. */
export const writingAlong = (direction: ContainerNodeData['direction']) =>
  direction === 'row' ? 'vertical-rl' : 'horizontal-tb'

/** Entries of a list are written along it; other texts as their style says. */
export const writingInList = (node?: FlowNode) =>
  node?.currentContainerNode?.data?.otherParams?.compositeType === CompositeType.LIST
    ? writingAlong((node.data as ContainerNodeData).direction)
    : undefined

/** Palette cells show the header to scale; containers without one stand a little smaller in their cell. */
export function shrinkForPreview(data: ContainerNodeData) {
  const { hasHeader, headerData, direction, style, isCompositeItem } = data
  if (hasHeader && headerData) {
    style.fontSize = headerData.fontSize = 12
    headerData.height = direction === 'row' ? undefined : (headerData.height ?? HEADER) / 6
    headerData.width = direction === 'row' ? (headerData.width ?? HEADER) / 6 : undefined
  } else if (!isCompositeItem) {
    style.width *= 0.8
    style.height *= 0.8
  }
}
