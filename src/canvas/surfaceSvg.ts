// The drawing surface as SVG shapes and texts, which any viewer shows. Outlines and lines are SVG in the page already;
// boxes, texts and pictures around them are HTML and are translated here.
import { type Shadow, shadowAround } from '@/lines'
import { isPageFont, type OutlinedText, type TextLine, unquoted } from './pageFonts'
import { type Box, boxAround, type Corner, make, roundBox, turnedBox } from './svgElements'

/** As the page draws dashed and dotted borders: by their width, and thin ones longer. */
function dashOf(line: string, size: number) {
  if (line === 'dotted') return `${size} ${size}`
  if (line === 'dashed') return size < 3 ? `${3 * size} ${2 * size}` : `${2 * size} ${size}`
  return undefined
}

/** The shadow of a box; other shapes have theirs as a filter. */
function shadowOf({ boxShadow }: CSSStyleDeclaration): Shadow | undefined {
  const [, color, ...sizes] = /^(.*\)) (\S+)px (\S+)px (\S+)px/.exec(boxShadow) ?? []
  const [x, y, blur] = sizes.map(Number)
  return color ? { x, y, blur, color } : undefined
}

/** In pixels, and smaller where two of a side would overlap, as in the page. */
function cornersOf(style: CSSStyleDeclaration, { width, height }: Box): Corner[] {
  const corners = (['TopLeft', 'TopRight', 'BottomRight', 'BottomLeft'] as const).map((corner): Corner => {
    const [across, down = across] = style[`border${corner}Radius`].split(' ')
    const pixels = (text: string, side: number) =>
      (parseFloat(text) || 0) * (text.endsWith('%') ? side / 100 : 1)
    return [pixels(across, width), pixels(down, height)]
  })
  const [a, b, c, d] = corners
  const sides = [width / (a[0] + b[0]), width / (c[0] + d[0]), height / (b[1] + c[1]), height / (d[1] + a[1])]
  const fit = Math.min(1, ...sides.filter(Number.isFinite))
  return corners.map(([across, down]) => [across * fit, down * fit])
}

const isRound = (corners: Corner[]) => corners.some(([across]) => across)

/** How SVG names the place of a text in its line, and which part of it lies before that place. */
const anchors: Partial<Record<string, [name: string, share: number]>> = {
  center: ['middle', 0.5],
  right: ['end', 1],
}

/** The blank at which a line was broken takes no part in its place. */
const withoutBlanksAtEnd = (line: TextLine) =>
  line.slice(0, line.findLastIndex(({ text }) => text.trim()) + 1)

const rounded = (value: number) => Math.round(value * 1000) / 1000

/** As the page draws a box: a thin border between two pixels would be grey and twice as wide. */
function onPixels({ x, y, width, height }: Box): Box {
  const [left, top, right, bottom] = [x, y, x + width, y + height].map(Math.round)
  return { x: left, y: top, width: right - left, height: bottom - top }
}

const paints = ['color', 'fill', 'stroke', 'stroke-width', 'stroke-linecap', 'stroke-linejoin']

/** What is written in them stands below. */
const FIELDS = 'input, .member-editor'

const endsWithEllipsis = ({ textOverflow, webkitLineClamp }: CSSStyleDeclaration) =>
  textOverflow === 'ellipsis' || webkitLineClamp !== 'none'

/** Translates what stands on the surface, in canvas units. */
export class SurfaceSvg {
  /** Texts whose fonts came with the page: other viewers don't have them, so they become outlines. */
  readonly outlines = new Map<SVGElement, OutlinedText>()
  /** The boxes of all texts in the drawing: they may reach beyond their nodes. */
  readonly texts: Box[] = []
  private readonly layers: { layer: number; group: SVGElement }[] = []
  private clips = 0
  private context = document.createElement('canvas').getContext('2d')!
  private origin = { x: 0, y: 0 }
  private scale = 1

  constructor(private readonly surface: HTMLElement) {}

  /** The parts of the drawing, the lowest first. */
  parts(): SVGElement[] {
    return this.layers.sort((a, b) => a.layer - b.layer).map(({ group }) => group)
  }

  /** Takes one node or line, measured unturned within one task: nothing of that is seen. */
  add(part: HTMLElement) {
    const { transform } = part.style
    const angle = Number(/rotate\((.*?)deg\)/.exec(transform)?.[1]) || 0
    if (angle) part.style.transform = transform.replace(/rotate\(.*?\)/, '')
    try {
      this.measure()
      const { x, y, width, height } = this.boxOf(part)
      const centre = { x: x + width / 2, y: y + height / 2 }
      const group = make('g', {
        transform: angle ? `rotate(${angle} ${centre.x} ${centre.y})` : undefined,
        style: part.style.mixBlendMode ? `mix-blend-mode: ${part.style.mixBlendMode}` : undefined,
      })
      const earlier = this.texts.length
      this.element(part, group)
      // What has no id, such as the watermark, belongs to the picture only.
      const texts = this.texts.splice(earlier)
      if (part.id) this.texts.push(...texts.map((text) => turnedBox(text, centre, angle)))
      const layer = Number(getComputedStyle(part).zIndex) || 0
      if (group.hasChildNodes()) this.layers.push({ layer, group })
    } finally {
      if (angle) part.style.transform = transform
    }
  }

  /** The view may scroll and zoom between two parts. */
  private measure() {
    const { surface } = this
    const { left, top, width } = surface.getBoundingClientRect()
    this.scale = width / surface.offsetWidth || 1
    this.origin = { x: left + surface.clientLeft * this.scale, y: top + surface.clientTop * this.scale }
  }

  private boxOf(element: Element | Range): Box {
    const { left, top, width, height } = element.getBoundingClientRect()
    const { origin, scale } = this
    return {
      x: rounded((left - origin.x) / scale),
      y: rounded((top - origin.y) / scale),
      width: rounded(width / scale),
      height: rounded(height / scale),
    }
  }

  private element(element: Element, parent: SVGElement) {
    const style = getComputedStyle(element)
    // A text that is being written stands out of sight, under its field.
    const written = element.hasAttribute('data-written')
    const opacity = written ? '1' : style.opacity
    // What is clipped to a point is there to be read aloud.
    const isClipped = style.clip !== 'auto' || style.clipPath === 'inset(50%)'
    if (style.display === 'none' || opacity === '0' || isClipped || element.matches(FIELDS)) return
    const filter = style.filter === 'none' ? undefined : style.filter
    const group = opacity === '1' && !filter ? parent : make('g', { opacity, filter })
    if (group !== parent) parent.append(group)
    if (element instanceof SVGSVGElement) {
      group.append(this.drawing(element))
      return
    }
    const visible = written || style.visibility !== 'hidden'
    if (visible) this.box(element as HTMLElement, style, group)
    const inside = this.clipped(element, style, group)
    for (const child of element.childNodes) {
      if (child instanceof Element) this.element(child, inside)
      else if (visible && child instanceof Text && child.data.trim()) this.text(child, element, style, inside)
    }
  }

  /** Where the content of an element goes: its box may cut it off. Texts that end with an ellipsis fit. */
  private clipped(element: Element, style: CSSStyleDeclaration, parent: SVGElement): SVGElement {
    if (style.overflowX === 'visible' || endsWithEllipsis(style)) return parent
    const box = this.boxOf(element)
    const corners = cornersOf(style, box)
    const { scrollWidth, clientWidth, scrollHeight, clientHeight } = element
    const isTooSmall = scrollWidth > clientWidth || scrollHeight > clientHeight
    if (!isTooSmall && !isRound(corners)) return parent
    return this.cut(roundBox(box, corners, parseFloat(style.borderTopWidth)), parent)
  }

  /** A group of which only what lies in the outline is seen. */
  private cut(outline: SVGElement, parent: SVGElement): SVGElement {
    const id = `clip${++this.clips}`
    const group = make('g', { 'clip-path': `url(#${id})` })
    parent.append(make('clipPath', { id }, outline), group)
    return group
  }

  /** A copy of an SVG element at its place, without what is there for the pointer only. */
  private drawing(svg: SVGSVGElement): SVGElement {
    const copy = svg.cloneNode(true) as SVGSVGElement
    const { width, height, ...place } = this.boxOf(svg)
    const isFormula = svg.closest('.katex')
    const { x, y } = svg.closest('.component') && !isFormula ? onPixels({ ...place, width, height }) : place
    for (const [key, value] of Object.entries({ x, y, width, height })) copy.setAttribute(key, String(value))
    copy.removeAttribute('class')
    for (const part of copy.querySelectorAll<SVGElement>('*')) {
      if (part.getAttribute('visibility') === 'hidden' || part.style.visibility === 'hidden') part.remove()
    }
    // In a picture that is shown in another size, strokes grow with all else.
    const { width: inner, height: high } = svg.viewBox.baseVal ?? {}
    for (const part of copy.querySelectorAll('[vector-effect]')) {
      const stroke = Number(part.getAttribute('stroke-width')) / (Math.min(width / inner, height / high) || 1)
      part.setAttribute('stroke-width', String(stroke))
      part.removeAttribute('vector-effect')
    }
    // Roots and braces of formulas are cut out of longer ones.
    if (!isFormula) copy.setAttribute('overflow', 'visible')
    if (isFormula || copy.querySelector('use')) {
      // These take their paint from the page.
      const style = getComputedStyle(svg)
      for (const name of paints) copy.style.setProperty(name, style.getPropertyValue(name))
      if (isFormula) copy.style.stroke = 'none'
    }
    return copy
  }

  /** Ground, border and pictures of an HTML element. */
  private box(element: HTMLElement, style: CSSStyleDeclaration, parent: SVGElement) {
    const hasGround = !/^(transparent|rgba\(.*, 0\))$/.test(style.backgroundColor)
    const picture =
      element instanceof HTMLImageElement ? element.src : /^url\("(.*)"\)$/.exec(style.backgroundImage)?.[1]
    const shadow = shadowOf(style)
    // Most elements only hold others: they need not be measured.
    if (!hasGround && !picture && !shadow && style.borderStyle === 'none') return
    const box = onPixels(this.boxOf(element))
    const { x, y, width, height } = box
    const corners = cornersOf(style, box)
    if (shadow) parent.append(shadowAround(roundBox(box, corners, 0), shadow, box))
    if (hasGround) parent.append(roundBox(box, corners, 0, { fill: style.backgroundColor }))
    if (picture) {
      // An SVG picture keeps its shape in the page, also where it is stretched.
      const isSvg = /^data:image\/svg|\.svg$/.test(picture)
      const stretched = style.backgroundSize === '100% 100%' && !isSvg ? 'none' : undefined
      const inside = isRound(corners) ? this.cut(roundBox(box, corners, 0), parent) : parent
      inside.append(make('image', { ...box, href: picture, preserveAspectRatio: stretched }))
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
  private text(node: Text, element: Element, style: CSSStyleDeclaration, parent: SVGElement) {
    const upright = style.writingMode.startsWith('vertical')
    const font = {
      family: unquoted(style.fontFamily.split(',')[0]),
      size: parseFloat(style.fontSize),
      bold: Number(style.fontWeight) >= 600,
      italic: style.fontStyle !== 'normal',
    }
    const isOutlined = isPageFont(font.family)
    const lines = this.linesOf(node, upright, isOutlined || style.textOverflow === 'ellipsis')
    this.context.font = `${style.fontStyle} ${style.fontWeight} ${style.fontSize} ${style.fontFamily}`
    if (endsWithEllipsis(style))
      this.shorten(lines, Number(style.webkitLineClamp) || 1, this.boxOf(element), upright)
    const { fontBoundingBoxAscent: ascent } = this.context.measureText('x')
    // A viewer may have another font: then the text still stands in the middle, or ends where it should.
    const [anchor, share] = anchors[style.textAlign] ?? [undefined, 0]
    const write = (line: TextLine) => {
      const { x, y, width, height } = boxAround(anchor ? withoutBlanksAtEnd(line) : line)
      const attributes = {
        // A line from right to left ends where it is drawn from.
        x: rounded(x + (upright ? width / 2 : width * share)),
        y: rounded(y + (upright ? height * share : ascent)),
        'text-anchor': anchor,
        fill: style.color,
        'font-family': style.fontFamily,
        'font-size': style.fontSize,
        'font-weight': style.fontWeight,
        'font-style': style.fontStyle,
        'text-decoration': style.textDecorationLine === 'none' ? undefined : style.textDecorationLine,
        'writing-mode': upright ? 'vertical-rl' : undefined,
        'xml:space': 'preserve',
      }
      const text = line.map(({ text }) => text).join('')
      return make('text', attributes, anchor ? text.trimEnd() : text)
    }
    for (const line of lines) {
      if (!line.some(({ text }) => text.trim())) continue
      this.texts.push(boxAround(line))
      if (isOutlined) {
        const outline = make('path', { fill: style.color })
        this.outlines.set(outline, { signs: line, ascent, font, write })
        parent.append(outline)
      } else parent.append(write(line))
    }
  }

  private linesOf(node: Text, upright: boolean, isEachSignAsked: boolean): TextLine[] {
    const range = document.createRange()
    range.selectNodeContents(node)
    const isPlain = !/^\s|\s\s|\n|\s$/.test(node.data)
    if (isPlain && !isEachSignAsked && range.getClientRects().length === 1)
      return [[{ ...this.boxOf(range), text: node.data }]]

    const lines: TextLine[] = []
    for (let i = 0; i < node.length; i++) {
      range.setStart(node, i)
      range.setEnd(node, i + 1)
      const box = this.boxOf(range)
      if (!box.width || !box.height) continue
      const last = lines.at(-1)
      const isSameLine = last && Math.abs(upright ? last[0].x - box.x : last[0].y - box.y) < 2
      const sign = { ...box, text: node.data[i] }
      if (isSameLine) last.push(sign)
      else lines.push([sign])
    }
    return lines
  }

  /** Ends the last line that is shown with an ellipsis where the page does. */
  private shorten(lines: TextLine[], shown: number, box: Box, upright: boolean) {
    const end = ({ x, y, width, height }: Box) => (upright ? y + height : x + width)
    const last = lines[shown - 1]
    if (!last || (lines.length <= shown && end(last.at(-1)!) <= end(box) + 1)) return
    const { width } = this.context.measureText('…')
    while (last.length > 1 && end(last.at(-1)!) + width > end(box)) last.pop()
    const cut = last.at(-1)!
    cut.text += '…'
    cut[upright ? 'height' : 'width'] += width
    lines.length = lines.indexOf(last) + 1
  }
}
