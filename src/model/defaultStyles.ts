/*
 * Holds the base colours and the complete styles for ordinary nodes, headers and palette previews,
 * plus the borders laid over a node on selection and hover. The complete styles spread one set of
 * text defaults and then override single fields, so the spread has to come first.
 */
import type { NodeStyle } from './nodeStyle'
import { ShapeType } from './shapeType'
import { TextAlign, TextDecoration } from './styleEnums'

export const defaultColors = {
  fontColor: '#0E0E0E',
  headerFontColor: '#0E0E0E',
  headerBackground: '#E2DFD8',
  bodyBackground: '#FFFFFF',
  borderColor: '#000000',
  borderSelectedColor: 'deepskyblue',
  borderHoverColor: 'deepskyblue',
  nodePreviewColor: '#000000',
  nodePreviewBackground: '#FFFFFF',
  containerNodeOverBackground: '#D7FAF6',
  containerNodeOutBackground: '#b5b8b8',
  containerNodeOutBorderColor: '#929a9a',
} as const

/** The picture shown by picture nodes without one; on all other nodes this name stands for no picture. */
export const defaultNodeBgPic = 'defaultNodeBgPic.png'

/**
 * Spread into each complete style below; a change here reaches all three unless they override the
 * field.
 */
const plainText = {
  x: 0,
  y: 0,
  fontSize: 14,
  fontWeight: 'normal',
  fontStyle: 'normal',
  textDecoration: TextDecoration.NONE,
  textAlign: TextAlign.CENTER,
  fontName: '',
}
/**
 * The header and preview styles hold this very object, so changing it in place through one would
 * show in the other.
 */
const border = { color: defaultColors.borderColor, size: 1, style: 'solid' }

/**
 * The border is a new object here, so the radius of 5 does not leak into the shared one.
 */
export const defaultNodeStyle = {
  ...plainText,
  shape: ShapeType.RECTANGLE,
  width: 120,
  height: 40,
  color: defaultColors.fontColor,
  fill: defaultColors.bodyBackground,
  bgPicture: defaultNodeBgPic,
  border: { ...border, radiusValue: 5 },
} satisfies NodeStyle

/**
 * The bolder weight works because it follows the spread, which sets normal.
 */
export const headerNodeStyle = {
  ...plainText,
  shape: ShapeType.RECTANGLE,
  width: 30,
  height: 30,
  color: defaultColors.headerFontColor,
  fill: defaultColors.headerBackground,
  bgPicture: defaultNodeBgPic,
  fontWeight: 'bolder',
  border,
} satisfies NodeStyle

/**
 * Sets no background picture, unlike the two styles above.
 */
export const previewNodeStyle = {
  ...plainText,
  shape: ShapeType.SQUAR,
  width: 36,
  height: 36,
  fontSize: 12,
  color: defaultColors.nodePreviewColor,
  fill: defaultColors.nodePreviewBackground,
  border,
} satisfies NodeStyle

/** What selecting and hovering lay over a node: a border, no colour and no fill. */
export const selectedNodeStyle: Pick<NodeStyle, 'color' | 'fill'> & Required<Pick<NodeStyle, 'border'>> = {
  border: { color: defaultColors.borderSelectedColor, size: 2, style: 'dashed' },
}
/**
 * Thinner than the selection border, 1 against 2, in the same colour.
 */
export const hoverNodeStyle: typeof selectedNodeStyle = {
  border: { color: defaultColors.borderHoverColor, size: 1, style: 'dashed' },
}
