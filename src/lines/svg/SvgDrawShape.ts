import { PathDataBuilder } from '@/geometry'
import { DashedLineType } from '@/model'
import { generateUuid } from '@/shell/ids'

const svgNamespace = 'http://www.w3.org/2000/svg'

export const createSvgElement = <K extends keyof SVGElementTagNameMap>(name: K): SVGElementTagNameMap[K] =>
  document.createElementNS(svgNamespace, name)

export const dashPatterns: Record<DashedLineType, string> = {
  SOLID: '',
  DOT: '4 4',
  BIG_DOT: '8 4',
  BIG_SMALL_DOT: '8 2 2 2',
  BIG_SMALL_SMALL_DOT: '8 4 2 2 2 4',
}

/** One path of a drawing with its look. The page element is made when `target` is first asked for. */
export class SvgDrawShape {
  pathBuilder = new PathDataBuilder()
  color = 'black'
  fill = 'transparent'
  lineWidth = 1
  dashedLineType = DashedLineType.SOLID
  visible = true
  strokeOpacity?: number
  fillOpacity?: number
  className?: string

  private element?: SVGPathElement
  private written: Record<string, string> = {}

  constructor(readonly id = `SvgDrawShape-${generateUuid()}`) {}

  get target(): SVGPathElement {
    if (!this.element) {
      this.element = createSvgElement('path')
      this.element.id = this.id
      this.element.setAttribute('vector-effect', 'non-scaling-stroke')
    }
    return this.element
  }

  /** Writes the path and the look onto the element, as far as they changed. */
  build() {
    this.write('d', this.pathBuilder.build())
    this.write('fill', this.fill)
    this.write('stroke', this.color)
    this.write('stroke-width', `${this.lineWidth}px`)
    this.write('stroke-dasharray', dashPatterns[this.dashedLineType])
    this.write('visibility', this.visible ? '' : 'hidden')
    this.write('stroke-opacity', `${this.strokeOpacity ?? ''}`)
    this.write('fill-opacity', `${this.fillOpacity ?? ''}`)
    this.write('class', this.className ?? '')
  }

  destroy() {
    this.element?.remove()
  }

  private write(name: string, value: string) {
    if ((this.written[name] ?? '') === value) return
    this.written[name] = value
    if (value) this.target.setAttribute(name, value)
    else this.target.removeAttribute(name)
  }
}
