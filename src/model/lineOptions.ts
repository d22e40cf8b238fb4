// The stored look of a line, and the anchor layouts of nodes. Connector records and templates hold
// them, so they stand here, below the line layer.

export enum LineStyle {
  STRAIT = 'STRAIT',
  CURVE = 'CURVE',
  QB_CURVE = 'QB_CURVE',
  BROKEN_STRAIT = 'BROKEN_STRAIT',
}

export enum LineWeightStyle {
  SINGLE_LINE = 'SINGLE_LINE',
  BOLD_LINE = 'BOLD_LINE',
}

export enum DashedLineType {
  SOLID = 'SOLID',
  DOT = 'DOT',
  BIG_DOT = 'BIG_DOT',
  BIG_SMALL_DOT = 'BIG_SMALL_DOT',
  BIG_SMALL_SMALL_DOT = 'BIG_SMALL_SMALL_DOT',
}

export enum SplitStrategyType {
  NO_SPLIT = 'NO_SPLIT',
  BROKEN_STRAIT_LINE = 'BROKEN_STRAIT_LINE',
  SPLIT_BY_LENGTH = 'SPLIT_BY_LENGTH',
}

export enum ArrowStyle {
  NO = 'NO',
  NORMAL = 'NORMAL',
  ANGLE = 'ANGLE',
  TOW_LINE = 'TOW_LINE',
  TOP_LINE = 'TOP_LINE',
  BOTTOM_LINE = 'BOTTOM_LINE',
  SQUARE = 'SQUARE',
  CIRCLE = 'CIRCLE',
  HALF_CIRCLE = 'HALF_CIRCLE',
  DIAMOND = 'DIAMOND',
  FIVE_ANGLE = 'FIVE_ANGLE',
  HEART = 'HEART',
}

/** How the place of an anchor on an element is given. */
export enum AnchorPositionType {
  BORDER_RELATIVE = 'BORDER_RELATIVE',
  CUSTOM = 'CUSTOM',
  CURSOR_CHOOSE = 'CURSOR_CHOOSE',
  ID = 'ID',
  PARSE_DATA = 'PARSE_DATA',
}

/** Preset sets of anchors. */
export enum ConnectorLayout {
  NODE_CENTER,
  SINGLE_TOP_MIDDLE,
  SINGLE_BOTTOM_MIDDLE,
  SINGLE_TOP_BOTTOM_MIDDLE,
  SINGLE_LEFT_RIGHT_MIDDLE,
  BORDER_MIDDLE,
  BORDER_ANGLE_MIDDLE,
  BORDER_ALL,
}

export interface ArrowOptions {
  enable?: boolean
  style?: ArrowStyle
  arrowLen?: number
  arrowFill?: boolean
  color?: string
  fill?: string
}

/** Hand-drawn look of a line, a node or a whole drawing. */
export interface SketchOptions {
  enableStroke?: boolean
  enableFill?: boolean
  roughness?: number
  fillStyle?: string
}

export interface LineDescInfo {
  startDesc?: string
  middleDesc?: string
  endDesc?: string
}
export const noLabels: LineDescInfo = { startDesc: '', middleDesc: '', endDesc: '' }

/** Form, routing and look of one line. An absent key leaves the drawing default. */
export interface LineOptions {
  style?: LineStyle
  strategyType?: SplitStrategyType
  lineWeightStyle?: LineWeightStyle
  lineWidth?: number
  innerLineWidth?: number
  dashedLineType?: DashedLineType
  color?: string
  fill?: string
  opacity?: number
  visible?: boolean
  zIndex?: number
  enableConnectRadius?: boolean
  startArrow?: ArrowOptions
  endArrow?: ArrowOptions
  fontSize?: number
  fontColor?: string
  fontFamily?: string
  fontWeight?: string
  fontStyle?: string
  textDecoration?: string
  sketch?: SketchOptions
  canvasSketch?: boolean
  descInfo?: LineDescInfo
}
