import { createSvgElement, type SvgDrawShape } from './SvgDrawShape'

export interface SvgRootOptions {
  className?: string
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

  /** Scales the drawing into its container; without a view box the paths are drawn in the page's pixels. */
  updateViewBox(viewBox: string) {
    this.target.setAttribute('viewBox', viewBox)
  }

  destroy() {
    this.svg?.remove()
  }

  private make(): SVGSVGElement {
    const { className, padding, keepAspectRatio = true } = this.options
    const svg = emptyRoot().cloneNode(true) as SVGSVGElement
    if (padding) {
      svg.setAttribute('width', `${100 - padding}%`)
      svg.setAttribute('height', `${100 - padding}%`)
    }
    if (className) svg.setAttribute('class', className)
    if (!keepAspectRatio) svg.setAttribute('preserveAspectRatio', 'none')
    return svg
  }
}

// Copying one element is much faster than making each by its attributes.
let template: SVGSVGElement | undefined
function emptyRoot(): SVGSVGElement {
  if (!template) {
    template = createSvgElement('svg')
    template.setAttribute('width', '100%')
    template.setAttribute('height', '100%')
    template.setAttribute('pointer-events', 'none')
    template.style.overflow = 'visible'
    // Not on the baseline of a text. Only a block is laid out by itself when a path in it changes.
    template.style.display = 'block'
    template.append(createSvgElement('g'))
  }
  return template
}
