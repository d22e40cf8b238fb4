import type { SvgConnectorLine } from '../SvgConnectorLine'
import type { LabelPosition } from '../types'

/** A text on a line. Its place is the middle of the element, so nothing has to be measured. */
export class LineLabel {
  readonly element = document.createElement('div')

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
      transform: 'translateX(-50%)',
      background: 'white',
    })
    host.append(this.element)
  }

  place() {
    const { element, line, position } = this
    const { lineOptions: options } = line
    const text = line.labelText(position)
    const { x, y } = line.labelPoint(position)
    const { style } = element
    if (element.textContent !== text) element.textContent = text
    style.left = `${x}px`
    style.top = `${y - (5 * (options.fontSize || 12)) / 6 - 2}px`
    style.color = options.fontColor || options.color || 'black'
    style.fontFamily = options.fontFamily ?? ''
    style.fontSize = options.fontSize ? `${options.fontSize}px` : ''
    style.fontWeight = options.fontWeight || 'normal'
    style.fontStyle = options.fontStyle || 'normal'
    style.textDecoration = options.textDecoration || 'unset'
    style.zIndex = `${options.zIndex ?? 999}`
    style.visibility = text ? 'visible' : 'hidden'
    if (options.fill && options.fill !== 'transparent') style.background = options.fill
    else if (text) line.canvas.shown.awaitRest({ label: element })
  }

  destroy() {
    this.element.remove()
  }
}
