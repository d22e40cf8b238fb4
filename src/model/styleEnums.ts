import type { NodeStyle } from './nodeStyle'

export enum TextAlign {
  LEFT = 'left',
  CENTER = 'center',
  RIGHT = 'right',
  TOP = 'top',
  BOTTOM = 'bottom',
}

/** Text alignment as the flex-box keyword that gives it. */
export const textAlignFlex: Record<TextAlign, 'center' | 'flex-start' | 'flex-end'> = {
  [TextAlign.CENTER]: 'center',
  [TextAlign.LEFT]: 'flex-start',
  [TextAlign.TOP]: 'flex-start',
  [TextAlign.RIGHT]: 'flex-end',
  [TextAlign.BOTTOM]: 'flex-end',
}

export enum TextDecoration {
  UPPER_LINE = 'overline',
  DELETE_LINE = 'line-through',
  UNDER_LINE = 'underline',
  NONE = 'unset',
}

export enum WritingMode {
  HORIZENTAL = 'lr-tb',
  VERTICAL = 'vertical-lr',
}

export enum FontWeight {
  LIGHTER = 'lighter',
  NORMAL = 'normal',
  BOLD = 'bold',
  BOLDER = 'bolder',
}

const inherited = [
  'visible',
  'opacity',
  'fillOpacity',
  'color',
  'fill',
  'zIndex',
  'fontName',
  'fontWeight',
  'fontSize',
] as const

export const StyleUtil = {
  /** The part of a style that a child element inherits. */
  cloneChildStyle(style: Partial<NodeStyle>): Partial<NodeStyle> {
    const child: Record<string, unknown> = {}
    for (const key of inherited) if (style[key] !== undefined) child[key] = style[key]
    if (style.border) {
      const { size, style: line, color } = style.border
      child.border = { size, style: line, color }
    }
    return child
  },
}
