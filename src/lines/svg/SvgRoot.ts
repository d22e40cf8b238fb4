import { createSvgElement, type SvgDrawShape } from './SvgDrawShape'

export interface SvgRootOptions {
  className?: string
  /** Scales the drawing into its container; without it the paths are drawn in canvas units. */
  viewBox?: string
  /** Part of the container that the drawing leaves free, in percent. */
  padding?: number
  keepAspectRatio?: boolean
}

/** An svg element with one group, into which a list of shapes is drawn. It never takes the pointer. */
export class SvgRoot {
  parts: SvgDrawShape[] = []
  private svg?: SVGSVGElement
  private drawn: SvgDrawShape[] = []

  constructor(private options: SvgRootOptions = {}) {}

  get target(): SVGSVGElement {
    return (this.svg ??= this.make())
  }

  get graphTarget(): SVGGElement {
    return this.target.firstChild as SVGGElement
  }

  /** Draws the parts in their order. */
  build() {
    for (const part of this.parts) part.build()
    const { parts, drawn } = this
    if (parts.length === drawn.length && parts.every((part, i) => part === drawn[i])) return
    this.graphTarget.replaceChildren(...parts.map((part) => part.target))
    this.drawn = [...parts]
  }

  updateViewBox(viewBox: string) {
    this.target.setAttribute('viewBox', viewBox)
  }

  destroy() {
    this.svg?.remove()
  }

  private make(): SVGSVGElement {
    const { className, viewBox, padding = 0, keepAspectRatio = true } = this.options
    const svg = createSvgElement('svg')
    const size = `${100 - padding}%`
    svg.setAttribute('width', size)
    svg.setAttribute('height', size)
    svg.setAttribute('pointer-events', 'none')
    // An inline element would stand on the text line below.
    svg.style.display = 'block'
    svg.style.overflow = 'visible'
    if (className) svg.setAttribute('class', className)
    if (viewBox) svg.setAttribute('viewBox', viewBox)
    if (!keepAspectRatio) svg.setAttribute('preserveAspectRatio', 'none')
    svg.append(createSvgElement('g'))
    return svg
  }
}
