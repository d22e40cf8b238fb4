/*
 * Fills a LineShape with the look that line options ask for, with defaults for what they leave
 * open. A line by itself and the line of a connection differ in band width and opacity; the rest
 * goes through one shared step. The stroke width has to be set before that step, and the colours
 * before the heads, because a head falls back on the shape's own values.
 */
import type { LineSegment } from '@/geometry'
import {
  ArrowStyle,
  DashedLineType,
  LineStyle,
  LineWeightStyle,
  SplitStrategyType,
  type ArrowOptions,
  type LineOptions,
} from '@/model'
import { LineShape, type LineHeadLook } from './LineShape'

/** Turns line options into drawn lines. */
export class LineFactory {
  /** A line by itself, as in a picture of a line style. */
  static getOriginalLineInstance(segments: LineSegment[], options: LineOptions = {}): LineShape {
    const shape = new LineShape()
    shape.segments = segments
    return LineFactory.updateOriginalLineStyle(shape, options)
  }

  /** The line of a connection, without segments yet. */
  static getLineInstance(options: LineOptions = {}): LineShape {
    return LineFactory.updateLineStyle(new LineShape(), options)
  }

  static updateOriginalLineStyle(shape: LineShape, options: LineOptions): LineShape {
    shape.lineWidth = strokeOf(options)
    shape.innerLineWidth = options.innerLineWidth ?? 10
    shape.opacity = options.opacity
    return applyLook(shape, options)
  }

  static updateLineStyle(shape: LineShape, options: LineOptions): LineShape {
    shape.lineWidth = strokeOf(options)
    // The band takes the width asked for, but at least 4: a double line of width 6 gets strokes of
    // 1 and a band of 6, one of width 2 a band of 4.
    shape.innerLineWidth = Math.max(options.lineWidth ?? 1, 4)
    return applyLook(shape, options)
  }
}

/** The width of a double line is that of its band; its strokes are thin. */
const strokeOf = ({ lineWeightStyle, lineWidth = 1 }: LineOptions) =>
  !lineWeightStyle || lineWeightStyle === LineWeightStyle.SINGLE_LINE ? lineWidth : 1

function applyLook(shape: LineShape, options: LineOptions): LineShape {
  shape.lineStyle = options.style ?? LineStyle.STRAIT
  shape.lineWeightStyle = options.lineWeightStyle ?? LineWeightStyle.SINGLE_LINE
  shape.dashedLineType = options.dashedLineType || DashedLineType.SOLID
  // An empty colour falls back like a missing one.
  shape.color = options.color || 'black'
  shape.fill = options.fill || 'transparent'
  shape.visible = options.visible ?? true
  shape.enableConnectRadius = options.enableConnectRadius ?? true
  shape.rightAngled = options.strategyType === SplitStrategyType.BROKEN_STRAIT_LINE
  shape.startArrow = headLook(shape, options.startArrow)
  shape.endArrow = headLook(shape, options.endArrow)
  return shape
}

function headLook(shape: LineShape, arrow?: ArrowOptions): LineHeadLook | undefined {
  if (!arrow?.enable) return undefined
  // A length of 0 counts as not given: a stroke of 2 then gets a head of 12 + 2.4 = 14.4.
  return {
    style: arrow.style ?? ArrowStyle.NORMAL,
    length: arrow.arrowLen || 12 + 1.2 * shape.lineWidth,
    filled: arrow.arrowFill ?? false,
    color: arrow.color || shape.color,
    fill: arrow.fill || shape.fill,
  }
}
