import type { SvgConnectorLine } from '../SvgConnectorLine'
import type { LabelPosition } from '../types'
import { labelPlace } from './labelPlace'

/** A text on a line. Its place is the middle of the element, so nothing has to be measured. */
export class LineLabel {
  readonly element = document.createElement('div')
  private color?: string
  private at?: ReturnType<typeof labelPlace>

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
      background: 'white',
    })
    host.append(this.element)
  }

  place() {
    const { element, line, position } = this
    const { lineOptions: options } = line
    const text = line.labelText(position)
    const { x, y } = (this.at = labelPlace(line, position))
    const { style } = element
    if (element.textContent !== text) element.textContent = text
    style.left = `${x}px`
    style.top = `${y}px`
    style.color = options.fontColor || options.color || 'black'
    style.fontFamily = options.fontFamily ?? ''
    style.fontSize = options.fontSize ? `${options.fontSize}px` : ''
    style.fontWeight = options.fontWeight || 'normal'
    style.fontStyle = options.fontStyle || 'normal'
    style.textDecoration = options.textDecoration || 'unset'
    style.zIndex = `${options.zIndex ?? 999}`
    style.visibility = text ? 'visible' : 'hidden'
    if (options.fill && options.fill !== 'transparent') style.backgroundColor = this.color = options.fill
    else if (text) line.canvas.shown.awaitRest()
  }

  /** On the line, a label without a colour of its own takes that of what it lies on. */
  cover() {
    const { lineOptions: options, canvas } = this.line
    if (!this.at || (options.fill && options.fill !== 'transparent')) return
    const color = this.at.beside ? 'transparent' : (canvas.options.colorAt?.(this.at) ?? 'white')
    if (color !== this.color) this.element.style.backgroundColor = this.color = color
  }

  destroy() {
    this.element.remove()
  }
}
