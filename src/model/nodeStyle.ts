import type { AnchorPositionType, ConnectorLayout, SketchOptions } from './lineOptions'
import type { ShapeType } from './shapeType'

export interface NodeBorder {
  color?: string
  size?: number
  /** "solid", "dashed", … or the name of a `DashedLineType` */
  style?: string
  radiusType?: 'PX' | 'PERCENT'
  radiusValue?: number
}

export interface NodeShadow {
  enable?: boolean
  xShadow?: number
  yShadow?: number
  spread?: number
  color?: string
}

/** Geometry and look of a node, saved whole. Lengths in canvas pixels. */
export interface NodeStyle {
  shape: ShapeType
  width: number
  height: number
  x: number
  y: number
  fontSize?: number
  color?: string
  fill?: string
  fillOpacity?: number
  opacity?: number
  /** name, address or inline picture */
  bgPicture?: string
  fontWeight?: string
  fontStyle?: string
  fontName?: string
  fontFamily?: string
  textAlign?: string
  textDecoration?: string
  textVerticalAlign?: string
  textDirection?: string
  border?: NodeBorder
  shadow?: NodeShadow
  transform?: { rotate?: number; skewX?: number; skewY?: number }
  zIndex?: number
  visible?: boolean
  sketch?: SketchOptions
  /** follow the drawing's hand-drawn setting instead of `sketch` */
  canvasSketch?: boolean
}

/** Anchors of a node and the limits on its lines. */
export interface NodeProps {
  connectorPositionType?: AnchorPositionType
  connectors?: ConnectorLayout
  maxOutLine?: number
  maxInLine?: number
}
