import { SvgRoot } from '@/lines'
import type { NodeStyle, ShapeType } from '@/model'
import { mergeOptions } from '@/base/merge'
import { borderWidth, colourParts, layOutParts, partsOf } from './outlineParts'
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
    this.root.parts = partsOf(this.outline)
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
    return borderWidth(this.style.border)
  }

  private draw() {
    const { root, outline, width, height } = this
    // In the page's pixels, strokes of an odd width are sharp when they run through the middle of pixels.
    const shift = !this.enableViewBox && this.borderSize % 2 ? 0.5 : 0
    layOutParts(root.parts, outline, width, height, shift)
    this.showStyle()
    root.build()
    this.afterDraw?.(root.target, root.graphTarget)
  }

  private showStyle() {
    const { root, width, height } = this
    colourParts(root.parts, this.outline, this.style, this.grounds)
    if (!this.enableViewBox) return
    for (const part of root.parts) part.fixedStroke = true
    const line = this.borderSize || 1
    root.updateViewBox(`${-line / 2} ${-line / 2} ${width + line} ${height + line}`)
  }
}
