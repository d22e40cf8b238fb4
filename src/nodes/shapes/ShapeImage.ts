import { PathDataBuilder } from '@/geometry'
import { SvgDrawShape, SvgRoot } from '@/lines'
import { DashedLineType, type NodeStyle, type ShapeType } from '@/model'
import { legible } from '@/base/legible'
import { mergeOptions } from '@/base/merge'
import { outlineOf, type Outline } from './outlines'

export interface ContentArea {
  x: number
  y: number
  width: number
  height: number
}

export type ShapeStyle = Partial<NodeStyle>

/** Called with the svg element and its group after the outline was drawn. */
export type AfterDraw = (svg: SVGSVGElement, group: SVGGElement) => void

export const BorderStyleDashedLineType: Record<string, DashedLineType | undefined> = {
  dotted: DashedLineType.DOT,
  dashed: DashedLineType.BIG_DOT,
  solid: DashedLineType.SOLID,
}

/**
 * The outline of a node. It keeps a style of its own, and tells where the node's text goes. Page elements
 * are made when `target` is first asked for.
 */
export class ShapeImage {
  width: number
  height: number
  /** The same record for the life of the outline. */
  readonly innerContentArea: ContentArea

  private style: ShapeStyle
  private grounds?: readonly string[]
  private outline: Outline
  private image = new SvgDrawShape()
  private ring?: SvgDrawShape
  private root: SvgRoot
  private afterDraw?: AfterDraw
  private drawn = false

  constructor(
    readonly shapeType: ShapeType,
    style: ShapeStyle,
    private enableViewBox = false,
    padding = 0,
    keepAspectRatio = true,
  ) {
    this.style = mergeOptions(style, {}, true)
    this.width = style.width || 0
    this.height = style.height || 0
    this.innerContentArea = { x: 0, y: 0, width: this.width, height: this.height }
    this.outline = outlineOf(shapeType)
    this.root = new SvgRoot({ padding, keepAspectRatio })
    if (this.outline.ring) this.ring = new SvgDrawShape()
    this.root.parts = this.ring ? [this.ring, this.image] : [this.image]
  }

  get target(): SVGSVGElement {
    if (!this.drawn) {
      this.drawn = true
      this.draw()
    }
    return this.root.target
  }

  /** Resizes the outline and draws it anew. */
  updateParams(width: number, height: number, afterDraw?: AfterDraw) {
    this.width = width
    this.height = height
    this.afterDraw = afterDraw
    const [x, y, w, h] = this.outline.area(width, height, this.borderSize)
    Object.assign(this.innerContentArea, { x, y, width: w, height: h })
    if (this.drawn) this.draw()
  }

  /** Its lines are shown in a colour that is seen on these. */
  standOn(grounds?: readonly string[]) {
    this.grounds = grounds
    this.updateStyle({})
  }

  /** Takes over what the patch has and repaints. */
  updateStyle(patch: ShapeStyle) {
    mergeOptions(patch, this.style, true)
    if (!this.drawn) return
    this.showStyle()
    this.root.build()
  }

  private get borderSize() {
    const { size, style } = this.style.border ?? {}
    return style === 'none' ? 0 : Number(size) || 0
  }

  private draw() {
    const { width, height, outline, image, ring } = this
    // In the page's pixels, strokes of an odd width are sharp when they run through the middle of pixels.
    const shift = !this.enableViewBox && this.borderSize % 2 ? 0.5 : 0
    image.pathBuilder = new PathDataBuilder(shift)
    outline.draw(width, height, image.pathBuilder)
    if (ring) outline.ring!(width, height, (ring.pathBuilder = new PathDataBuilder(shift)))
    this.showStyle()
    this.root.build()
    this.afterDraw?.(this.root.target, this.root.graphTarget)
  }

  private showStyle() {
    const { style, outline, image, ring, borderSize, width, height } = this
    const border = style.border ?? {}
    const color = legible(border.color || style.color || 'black', this.grounds, 'mark')
    for (const shape of this.root.parts) {
      shape.color = color
      shape.dashedLineType = BorderStyleDashedLineType[border.style ?? ''] ?? DashedLineType.SOLID
      shape.visible = style.visible ?? true
      shape.fillOpacity = style.opacity || undefined
      shape.fixedStroke = this.enableViewBox
    }
    image.fill = (outline.solid && border.color && color) || style.fill || 'transparent'
    image.lineWidth = outline.bordered ? Math.max(borderSize, 1) : borderSize
    if (ring) ring.lineWidth = 4
    if (this.enableViewBox) {
      const line = borderSize || 1
      this.root.updateViewBox(`${-line / 2} ${-line / 2} ${width + line} ${height + line}`)
    }
  }
}
