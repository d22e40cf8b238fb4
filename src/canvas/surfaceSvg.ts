// The drawing surface as an SVG document of shapes and texts, which any viewer shows. Outlines and lines are SVG in the
// page already; boxes, texts and pictures around them are HTML and are translated here.
import type { PictureArea } from './surfacePicture'

const SVG = 'http://www.w3.org/2000/svg'

type Attributes = Record<string, string | number | undefined>
type Box = PictureArea

function make(name: string, attributes: Attributes, ...children: (Node | string)[]): SVGElement {
  const element = document.createElementNS(SVG, name)
  for (const [key, value] of Object.entries(attributes)) {
    if (value !== undefined && value !== '') element.setAttribute(key, String(value))
  }
  element.append(...children)
  return element
}

/** A box with round corners, given clockwise from the top left; `inset` makes it that much smaller on each side. */
function roundBox(
  { x, y, width, height }: Box,
  corners: number[],
  inset: number,
  attributes: Attributes = {},
) {
  const box = { x: x + inset, y: y + inset, width: width - 2 * inset, height: height - 2 * inset }
  const [a, b, c, d] = corners.map((radius) => Math.max(0, radius - inset))
  if (a === b && b === c && c === d) return make('rect', { ...box, rx: a || undefined, ...attributes })
  const arc = (radius: number, toX: number, toY: number) => `a${radius} ${radius} 0 0 1 ${toX} ${toY}`
  const [right, bottom] = [box.x + box.width, box.y + box.height]
  const path = [
    `M${box.x + a} ${box.y}H${right - b}${arc(b, b, b)}V${bottom - c}${arc(c, -c, c)}`,
    `H${box.x + d}${arc(d, -d, -d)}V${box.y + a}${arc(a, a, -a)}Z`,
  ]
  return make('path', { d: path.join(''), ...attributes })
}

/** As the page draws dashed and dotted borders: by their width, and thin ones longer. */
function dashOf(line: string, size: number) {
  if (line === 'dotted') return `${size} ${size}`
  if (line === 'dashed') return size < 3 ? `${3 * size} ${2 * size}` : `${2 * size} ${size}`
  return undefined
}

/** Shapes have their shadow as a filter already; that of a box lies around all it holds. */
function shadowOf({ filter, boxShadow }: CSSStyleDeclaration) {
  if (filter !== 'none') return filter
  return boxShadow === 'none' ? undefined : `drop-shadow(${boxShadow.replace(/ 0px$/, '')})`
}

const cornersOf = (style: CSSStyleDeclaration) =>
  (['TopLeft', 'TopRight', 'BottomRight', 'BottomLeft'] as const).map(
    (corner) => parseFloat(style[`border${corner}Radius`]) || 0,
  )

/** Elements that are drawn as a picture, and where it goes: their layout is beyond plain texts. */
export type Formulas = Map<SVGElement, HTMLElement>

/** Translates the surface; formulas are left for the caller to fill in. */
export function surfaceToSvg(surface: HTMLElement, area: PictureArea, backgroundColor?: string) {
  const parts = [...surface.children] as HTMLElement[]
  // Measured unturned and at zoom 1, within one task: nothing of it is seen.
  const turned = new Map([surface, ...parts].map((element) => [element, element.style.transform]))
  const formulas: Formulas = new Map()
  const root = make('svg', {
    xmlns: SVG,
    width: area.width,
    height: area.height,
    viewBox: [area.x, area.y, area.width, area.height].join(' '),
  })
  if (backgroundColor) root.append(make('rect', { ...area, fill: backgroundColor }))
  root.append(...gridOf(surface, area))
  surface.style.transform = 'none'
  for (const part of parts) part.style.transform = part.style.transform.replace(/rotate\(.*?\)/, '')
  try {
    const { left, top } = surface.getBoundingClientRect()
    const translator = new Translator({ x: left + surface.clientLeft, y: top + surface.clientTop }, formulas)
    const layer = (part: Element) => Number(getComputedStyle(part).zIndex) || 0
    for (const part of parts.sort((a, b) => layer(a) - layer(b))) {
      const angle = /rotate\((.*?)deg\)/.exec(turned.get(part)!)?.[1]
      const { x, y, width, height } = translator.boxOf(part)
      const group = make('g', { transform: angle && `rotate(${angle} ${x + width / 2} ${y + height / 2})` })
      translator.element(part, group)
      if (group.hasChildNodes()) root.append(group)
    }
  } finally {
    for (const [element, transform] of turned) element.style.transform = transform
  }
  return { root, formulas }
}

/** The grid, which the page draws as gradients: one for its lines in each direction and distance, the top one first. */
function gridOf(surface: HTMLElement, area: PictureArea): SVGElement[] {
  const { backgroundImage, backgroundSize } = getComputedStyle(surface)
  const sizes = backgroundSize.split(', ').map(parseFloat)
  const lines = [...backgroundImage.matchAll(/gradient\((90deg, )?(rgb\(.*?\)) (\d+)px/g)]
  const layers = lines.map(([, isUpright, fill, thickness], i) => {
    const [id, size] = [`grid${i}`, sizes[i]]
    const line = isUpright ? { width: thickness, height: size } : { width: size, height: thickness }
    return make(
      'g',
      {},
      make(
        'pattern',
        { id, width: size, height: size, patternUnits: 'userSpaceOnUse' },
        make('rect', { ...line, fill }),
      ),
      make('rect', { ...area, fill: `url(#${id})` }),
    )
  })
  return layers.reverse()
}

class Translator {
  private clips = 0
  private context = document.createElement('canvas').getContext('2d')!

  constructor(
    private origin: { x: number; y: number },
    private formulas: Formulas,
  ) {}

  boxOf(element: Element | Range) {
    const { left, top, width, height } = element.getBoundingClientRect()
    return { x: left - this.origin.x, y: top - this.origin.y, width, height }
  }

  element(element: Element, parent: SVGElement) {
    const style = getComputedStyle(element)
    if (style.display === 'none' || style.opacity === '0') return
    const filter = shadowOf(style)
    const group = style.opacity === '1' && !filter ? parent : make('g', { opacity: style.opacity, filter })
    if (group !== parent) parent.append(group)
    if (element instanceof SVGSVGElement) {
      group.append(this.drawing(element))
      return
    }
    const visible = style.visibility !== 'hidden'
    if (visible) this.box(element as HTMLElement, style, group)
    if (element.classList.contains('katex')) {
      const image = make('image', this.boxOf(element))
      this.formulas.set(image, element as HTMLElement)
      group.append(image)
      return
    }
    const inside = this.clipped(element, style, group)
    for (const child of element.childNodes) {
      if (child instanceof Element) this.element(child, inside)
      else if (visible && child instanceof Text && child.data.trim()) this.text(child, style, inside)
    }
  }

  /** Where the content of an element goes: round corners cut it off. */
  private clipped(element: Element, style: CSSStyleDeclaration, parent: SVGElement): SVGElement {
    const corners = cornersOf(style)
    if (style.overflowX !== 'hidden' || !corners.some(Boolean)) return parent
    const id = `clip${++this.clips}`
    const group = make('g', { 'clip-path': `url(#${id})` })
    const border = parseFloat(style.borderTopWidth)
    parent.append(make('clipPath', { id }, roundBox(this.boxOf(element), corners, border)), group)
    return group
  }

  /** A copy of an SVG element at its place, without what is there for the pointer only. */
  private drawing(svg: SVGSVGElement): SVGElement {
    const copy = svg.cloneNode(true) as SVGSVGElement
    const { x, y, width, height } = this.boxOf(svg)
    for (const [key, value] of Object.entries({ x, y, width, height })) copy.setAttribute(key, String(value))
    copy.removeAttribute('class')
    copy.setAttribute('overflow', 'visible')
    for (const part of copy.querySelectorAll<SVGElement>('*')) {
      if (part.getAttribute('visibility') === 'hidden' || part.style.visibility === 'hidden') part.remove()
    }
    return copy
  }

  /** Ground, border and pictures of an HTML element. */
  private box(element: HTMLElement, style: CSSStyleDeclaration, parent: SVGElement) {
    const box = this.boxOf(element)
    const { x, y, width, height } = box
    const corners = cornersOf(style)
    if (!/^(transparent|rgba\(.*, 0\))$/.test(style.backgroundColor)) {
      parent.append(roundBox(box, corners, 0, { fill: style.backgroundColor }))
    }
    const picture =
      element instanceof HTMLImageElement ? element.src : /^url\("(.*)"\)$/.exec(style.backgroundImage)?.[1]
    if (picture) {
      // An SVG picture keeps its shape in the page, also where it is stretched.
      const isSvg = /^data:image\/svg|\.svg$/.test(picture)
      const stretched = style.backgroundSize === '100% 100%' && !isSvg ? 'none' : undefined
      parent.append(make('image', { ...box, href: picture, preserveAspectRatio: stretched }))
    }
    const sides = (['Top', 'Right', 'Bottom', 'Left'] as const).map((side) => {
      const line = style[`border${side}Style`]
      const size = line === 'none' ? 0 : parseFloat(style[`border${side}Width`])
      return { size, color: style[`border${side}Color`], dash: dashOf(line, size) }
    })
    const [{ size, color, dash }] = sides
    if (size && sides.every((side) => side.size === size && side.color === color)) {
      const stroke = { stroke: color, 'stroke-width': size, 'stroke-dasharray': dash }
      parent.append(roundBox(box, corners, size / 2, { fill: 'none', ...stroke }))
      return
    }
    const [right, bottom] = [x + width, y + height]
    // A border lies inside its box.
    const [top, end, foot, start] = sides.map((side) => side.size / 2)
    const lines = [
      [x, y + top, right, y + top],
      [right - end, y, right - end, bottom],
      [x, bottom - foot, right, bottom - foot],
      [x + start, y, x + start, bottom],
    ]
    sides.forEach((side, i) => {
      if (!side.size) return
      const [x1, y1, x2, y2] = lines[i]
      const stroke = { stroke: side.color, 'stroke-width': side.size, 'stroke-dasharray': side.dash }
      parent.append(make('line', { x1, y1, x2, y2, ...stroke }))
    })
  }

  /** One text element for each line that the page has broken the text into. */
  private text(node: Text, style: CSSStyleDeclaration, parent: SVGElement) {
    const upright = style.writingMode.startsWith('vertical')
    const lines: { text: string; x: number; y: number; size: number }[] = []
    const range = document.createRange()
    for (let i = 0; i < node.length; i++) {
      range.setStart(node, i)
      range.setEnd(node, i + 1)
      const { x, y, width, height } = this.boxOf(range)
      if (!width || !height) continue
      const last = lines.at(-1)
      const across = upright ? x : y
      if (last && Math.abs((upright ? last.x : last.y) - across) < 2) {
        last.text += node.data[i]
        // A line from right to left ends where it is drawn from.
        last.x = Math.min(last.x, x)
      } else lines.push({ text: node.data[i], x, y, size: upright ? width : 0 })
    }
    const shown = Number(style.webkitLineClamp) || lines.length
    const last = lines[shown - 1]
    if (lines.length > shown) last.text = `${last.text.trimEnd().slice(0, -2)}…`
    lines.length = Math.min(lines.length, shown)
    const font = {
      'font-family': style.fontFamily,
      'font-size': style.fontSize,
      'font-weight': style.fontWeight,
    }
    this.context.font = `${style.fontStyle} ${style.fontWeight} ${style.fontSize} ${style.fontFamily}`
    const { fontBoundingBoxAscent: ascent } = this.context.measureText('x')
    for (const { text, x, y, size } of lines) {
      parent.append(
        make(
          'text',
          {
            x: upright ? x + size / 2 : x,
            y: upright ? y : y + ascent,
            fill: style.color,
            ...font,
            'font-style': style.fontStyle,
            'text-decoration': style.textDecorationLine === 'none' ? undefined : style.textDecorationLine,
            'writing-mode': upright ? 'vertical-rl' : undefined,
            'xml:space': 'preserve',
          },
          text,
        ),
      )
    }
  }
}
