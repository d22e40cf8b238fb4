import {
  drawLine,
  lineSegmentPath,
  type LineFigure,
  type LineSegment,
  type PathDataBuilder,
  type RelativeDirection,
} from '@/geometry'
import { ArrowStyle, DashedLineType, LineStyle, LineWeightStyle } from '@/model'
import { SvgDrawShape } from './SvgDrawShape'

export interface LineHeadLook {
  style: ArrowStyle
  length: number
  filled: boolean
  color: string
  fill: string
}

/** Heads that are never hollow on a double line. */
const solidOnBand = new Set([
  ArrowStyle.CIRCLE,
  ArrowStyle.HALF_CIRCLE,
  ArrowStyle.DIAMOND,
  ArrowStyle.FIVE_ANGLE,
  ArrowStyle.HEART,
])

/** A whole line: one path for all its segments and one for each head. */
export class LineShape {
  segments: LineSegment[] = []
  /** The side of the start element at which the line begins. */
  relativeToStart?: RelativeDirection
  lineStyle = LineStyle.STRAIT
  lineWeightStyle = LineWeightStyle.SINGLE_LINE
  dashedLineType = DashedLineType.SOLID
  color = 'black'
  fill = 'transparent'
  lineWidth = 1
  /** Width of the band of a double line. */
  innerLineWidth = 10
  opacity?: number
  visible = true
  enableConnectRadius = true
  rightAngled = false
  startArrow?: LineHeadLook
  endArrow?: LineHeadLook

  /** The heads as last drawn. */
  heads: { start?: SvgDrawShape; end?: SvgDrawShape } = {}
  // Hand-drawn copies tell bodies from heads by the "Line" in their id.
  private readonly body = new SvgDrawShape('LineShape')
  private band?: SvgDrawShape

  /** The path text of one segment. */
  segmentPath(segment: number): string {
    return lineSegmentPath(this.figure(), segment)
  }

  /** Draws the line as it stands now: its body and its heads, ready for a root. */
  getComponents(): SvgDrawShape[] {
    const { body } = this
    const drawing = drawLine(this.figure())
    body.pathBuilder = drawing.body
    body.dashedLineType = this.dashedLineType
    this.showLook(body, this.color, this.isBand ? this.fill : 'none')
    const components = [body]
    if (drawing.fill && this.fill !== 'transparent') {
      this.band ??= new SvgDrawShape('LineBand')
      this.band.pathBuilder = drawing.fill
      this.showLook(this.band, 'none', this.fill)
      components.unshift(this.band)
    }
    const start = this.drawHead(this.heads.start, drawing.startHead, this.startArrow)
    const end = this.drawHead(this.heads.end, drawing.endHead, this.endArrow)
    this.heads = { start, end }
    if (start) components.push(start)
    if (end) components.push(end)
    return components
  }

  private drawHead(drawn?: SvgDrawShape, path?: PathDataBuilder, look?: LineHeadLook) {
    if (!path || !look) return undefined
    const head = drawn ?? new SvgDrawShape('Arrow')
    head.pathBuilder = path
    this.showLook(head, look.color, this.headFill(look))
    return head
  }

  private get isBand() {
    return this.lineWeightStyle !== LineWeightStyle.SINGLE_LINE
  }

  private figure(): LineFigure {
    return {
      segments: this.segments,
      style: this.lineStyle,
      lineWidth: this.lineWidth,
      band: this.isBand ? this.innerLineWidth : undefined,
      rounded: this.enableConnectRadius,
      rightAngled: this.rightAngled,
      startHead: this.startArrow,
      endHead: this.endArrow,
      startSide: this.relativeToStart,
    }
  }

  private headFill({ style, filled, color, fill }: LineHeadLook): string {
    if (!this.isBand) return filled ? color : 'none'
    const shown = filled ? fill : 'transparent'
    return shown === 'transparent' && solidOnBand.has(style) ? color : shown
  }

  private showLook(shape: SvgDrawShape, color: string, fill: string) {
    shape.color = color
    shape.fill = fill
    shape.lineWidth = this.lineWidth
    shape.visible = this.visible
    shape.strokeOpacity = shape.fillOpacity = this.opacity
  }
}
