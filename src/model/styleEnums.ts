/**
 * Gives text settings names whose string values, not member names, are the style keywords;
 * `textAlignFlex` turns both horizontal and vertical alignments into flex positions, so left and
 * top both become `flex-start`.
 */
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
