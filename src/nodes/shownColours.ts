import type { ContainerNodeData, NodeData } from '@/model'
import { legible, legibleText } from '@/base/legible'
import type { ComponentLine } from './ComponentLine'
import type { CompositeNode } from './CompositeNode'
import { signColours } from './NodeKind'

// The colours of a node as they are shown: its own, where they can be seen on what the node lies on.

/** The text, and a ground of its own where it needs one. */
export const textColours = ({ currentStyle, style, grounds }: NodeData) =>
  legibleText(currentStyle?.color ?? style.color, grounds?.text, grounds?.hatched ? 'between' : 'text')

export const titleColour = ({ headerData, grounds }: ContainerNodeData) =>
  legibleText(headerData?.color, grounds?.title).color

/** An icon in the colour of its text. */
export const iconColour = ({ currentStyle, style, grounds }: NodeData) =>
  legible(currentStyle?.color ?? style.color ?? 'black', grounds?.mark, 'mark')

/** Of a sign in a row. */
export const signColour = (colour: keyof typeof signColours, { grounds }: NodeData) =>
  legible(signColours[colour], grounds?.mark, 'mark')

/** Without a look, of the one in force now. */
export function borderColour({ currentStyle, style, grounds }: NodeData, look = currentStyle ?? style) {
  const color = look.border?.color
  return color && legible(color, grounds?.mark, 'mark')
}

/** A line between the items of a composite, on which it lies. */
export const separatorColour = ({ data }: ComponentLine, composite: CompositeNode) =>
  legible(
    data.color,
    composite.getCompositeItemNodes().flatMap((item) => item.data.grounds?.mark ?? []),
    'mark',
  )
