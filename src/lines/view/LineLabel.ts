import type { Area } from '@/geometry'
import type { SvgConnectorLine } from '../SvgConnectorLine'
import { legibleText } from '@/base/legible'
import { shownFont } from '@/base/shownFont'
import type { LabelPosition, LineGrounds } from '../types'
import { LABEL_MARGIN, labelLayer, type LabelPlace, labelPlace } from './labelPlace'

/** A text on a line. Its place is the middle of the element, so nothing has to be measured. */
export class LineLabel {
  readonly element = document.createElement('div')
  /** Changes in place: what goes from the page ends what the browser's undo takes back at once. */
  private readonly text = document.createTextNode('')
  /** What it lies on. */
  private grounds?: string[]
  private background?: string
  /** What it shouldn't lie on, as of the last rest: the first so many of these, which all labels share. */
  private hurdles: Area[] = []
  private known = 0
  private at?: LabelPlace

  constructor(
    private readonly line: SvgConnectorLine,
    private readonly position: LabelPosition,
    host: HTMLElement,
  ) {
    this.element.id = line.canvas.pageId(`${line.id}_${position}Desc`)
    this.element.className = 'line-line-desc'
    Object.assign(this.element.style, {
      position: 'absolute',
      display: 'inline-flex',
      whiteSpace: 'pre',
      userSelect: 'none',
      transform: 'translate(-50%, -50%)',
      lineHeight: '1.2',
      textAlign: 'center',
      padding: `0 ${LABEL_MARGIN}px`,
      background: 'white',
    })
    this.element.append(this.text)
    host.append(this.element)
  }

  /** The part of the line that it covers, which is taken by it, too. */
  get part() {
    return this.at?.beside ? undefined : this.at?.part
  }

  place() {
    const { element, line, position } = this
    const { lineOptions: options } = line
    const text = line.labelText(position)
    const { style } = element
    if (this.text.data !== text) this.text.data = text
    this.stand()
    style.fontFamily = shownFont(options.fontFamily) ?? ''
    style.fontSize = options.fontSize ? `${options.fontSize}px` : ''
    style.fontWeight = options.fontWeight || 'normal'
    style.fontStyle = options.fontStyle || 'normal'
    style.textDecoration = options.textDecoration || 'unset'
    style.zIndex ||= `${options.zIndex ?? 999}`
    style.visibility = text ? 'visible' : 'hidden'
    this.colour()
    if (text) line.canvas.shown.awaitRest()
  }

  private stand(): LabelPlace {
    const at = (this.at = labelPlace(this.line, this.position, this.hurdles.slice(0, this.known)))
    const { style } = this.element
    style.left = `${at.x}px`
    style.top = `${at.y}px`
    return at
  }

  /**
   * Once the drawing rests: goes where it has room now, and takes the colours of what it lies on from one end to the
   * other, those in its middle last. Answers what it covers.
   */
  cover(hurdles: Area[], grounds?: LineGrounds): Area {
    this.hurdles = hurdles
    this.known = hurdles.length
    const { x, y, box } = this.stand()
    this.element.style.zIndex = `${labelLayer(this.line, this.at!)}`
    const width = box.right - box.left
    const seen = grounds && [0, 0.4, -0.4].map((share) => grounds.at({ x: x + share * width, y }))
    this.grounds = seen && [...new Set(seen.flatMap((colours) => colours.toReversed()))].reverse()
    this.colour()
    return box
  }

  private get fill() {
    const { fill } = this.line.lineOptions
    return fill === 'transparent' ? undefined : fill
  }

  /** On the line, a label without a ground of its own covers it with that of the drawing. */
  private colour() {
    const { fontColor, color } = this.line.lineOptions
    const { fill, at, grounds = [] } = this
    const covering = fill ?? (at?.beside ? undefined : (grounds.at(-1) ?? 'white'))
    const shown = legibleText(fontColor || color, fill ? [fill] : grounds.length ? grounds : ['white'])
    const background = shown.backgroundColor ?? covering ?? 'transparent'
    const { style } = this.element
    if (style.color !== shown.color) style.color = shown.color
    if (background !== this.background) style.backgroundColor = this.background = background
  }

  destroy() {
    this.element.remove()
  }
}
