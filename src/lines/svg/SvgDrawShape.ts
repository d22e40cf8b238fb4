import { PathDataBuilder } from '@/geometry'
import { DashedLineType } from '@/model'

const svgNamespace = 'http://www.w3.org/2000/svg'

export const createSvgElement = <K extends keyof SVGElementTagNameMap>(name: K): SVGElementTagNameMap[K] =>
  document.createElementNS(svgNamespace, name)

/** The lengths of dashes and of what lies between them. */
export const dashPatterns: Record<DashedLineType, string | undefined> = {
  SOLID: undefined,
  DOT: '4 4',
  BIG_DOT: '8 4',
  BIG_SMALL_DOT: '8 2 2 2',
  BIG_SMALL_SMALL_DOT: '8 4 2 2 2 4',
}

/** Colours come from files, too: one that names an address, which the page would ask for, paints nothing. */
const paint = (color: string) => (/url|\\/i.test(color) ? 'none' : color)

let made = 0

/** One path of a drawing with its look. The page element is made when `target` is first asked for. */
export class SvgDrawShape {
  readonly id: string
  pathBuilder = new PathDataBuilder()
  color = 'black'
  fill = 'transparent'
  lineWidth = 1
  dashedLineType = DashedLineType.SOLID
  visible = true
  strokeOpacity?: number
  fillOpacity?: number
  /** The stroke keeps its width when a view box scales the drawing. */
  fixedStroke = false

  private element?: SVGPathElement
  private written: Record<string, string | number | undefined> = {}

  /** The kind begins the id, which is unique in the page. */
  constructor(kind = 'SvgDrawShape') {
    this.id = `${kind}-${++made}`
  }

  get target(): SVGPathElement {
    if (!this.element) {
      this.element = createSvgElement('path')
      this.element.id = this.id
    }
    return this.element
  }

  /** Writes the path and the look onto the element, as far as they changed. */
  build() {
    this.write('d', this.pathBuilder.build())
    this.write('fill', paint(this.fill))
    this.write('stroke', paint(this.color))
    this.write('stroke-width', this.lineWidth)
    this.write('stroke-dasharray', dashPatterns[this.dashedLineType])
    this.write('visibility', this.visible ? undefined : 'hidden')
    this.write('stroke-opacity', this.strokeOpacity)
    this.write('fill-opacity', this.fillOpacity)
    this.write('vector-effect', this.fixedStroke ? 'non-scaling-stroke' : undefined)
  }

  private write(name: string, value: string | number | undefined) {
    if (this.written[name] === value) return
    this.written[name] = value
    if (value === undefined) this.target.removeAttribute(name)
    else this.target.setAttribute(name, `${value}`)
  }
}
