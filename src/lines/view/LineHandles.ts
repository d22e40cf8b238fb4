/*
 * Puts draggable dots over a connector line and keeps them in place while the line changes.
 * Nothing is made until show() passes its checks; from then on each place() works out which drags
 * the line offers, remakes the dots if that list differs, and moves them to points read afresh
 * from the line. A press on a dot is handed to pressHandle with the drag it stands for.
 */
import type { Point } from '@/geometry'
import { generateUuid } from '@/base/ids'
import { type HandleDrag, pressHandle } from '../gestures/moveLine'
import type { SvgConnectorLine } from '../SvgConnectorLine'
import { createSvgElement } from '../svg'

interface Handle {
  drag: HandleDrag
  element: HTMLElement
  /** In the frame of the line's parts. */
  point: () => Point
  /** The handle of a control point is tied to its end of the curve. */
  guide?: { svg: SVGSVGElement; from: () => Point }
}

/** So near its middle, in page pixels, a press means a handle. */
const REACH = 8
const endColor = '#85f1cd'
const curveColors = { selectedColor: '#faaf6e', relativeLineColor: '#ffe0b8' }

/** The dots by which a selected line is changed: at its ends and joints, and at the control points of its curves. */
export class LineHandles {
  private handles: Handle[] = []
  private shown = false

  constructor(
    private readonly line: SvgConnectorLine,
    private readonly host: HTMLElement,
  ) {}

  show() {
    const { options, atRest } = this.line.canvas
    // A refused call isn't remembered: the handles appear only if show() is called again once the
    // canvas is at rest.
    if (this.shown || !options.enableDrawLine || options.readOnly || !atRest) return
    this.shown = true
    this.place()
  }

  hide() {
    this.shown = false
    this.clear()
  }

  /** Brings the handles in step with the line's parts. */
  place() {
    if (!this.shown) return
    const wanted = this.wanted()
    // Control numbers needn't be compared: they run upwards from 0 within each part, so equal
    // kinds and parts in a list of equal length imply equal controls.
    const fits = (drag: HandleDrag, index: number) => {
      const made = this.handles[index].drag
      return made.kind === drag.kind && made.part === drag.part
    }
    // The length is compared first, so that `fits` finds a handle at every index.
    if (wanted.length !== this.handles.length || !wanted.every(fits)) {
      this.clear()
      this.handles = wanted.map((drag) => this.make(drag))
    }
    for (const { element, point, guide } of this.handles) {
      const { x, y } = this.line.toCanvas(point())
      // The second translate shifts the dot back by half its own size: one 12px wide at x = 100
      // spans 94 to 106.
      element.style.transform = `translate(${x}px, ${y}px) translate(-50%, -50%)`
      if (!guide) continue
      const from = this.line.toCanvas(guide.from())
      guide.svg.firstElementChild!.setAttribute('d', `M ${from.x} ${from.y} L ${x} ${y}`)
    }
  }

  private clear() {
    for (const { element, guide } of this.handles) {
      element.remove()
      guide?.svg.remove()
    }
    this.handles = []
  }

  /**
   * With all anchors enabled, two parts and two control points each give start, joint, two curves,
   * end, two curves: seven handles.
   */
  private wanted(): HandleDrag[] {
    const { line, lineOptions } = this.line
    const last = line.list.length - 1
    // One curve is bent by moving its parts.
    const controls = line.isOneCurve(lineOptions) ? [] : line.controlPoints(0, lineOptions).map((_, i) => i)
    return line.list.flatMap((part, index) => [
      ...(part.enableStartAnchor && index === 0 ? [{ kind: 'start', part: index } as const] : []),
      ...(part.enableEndAnchor ? [{ kind: index === last ? 'end' : 'joint', part: index } as const] : []),
      ...controls.map((control) => ({ kind: 'curve', part: index, control }) as const),
    ])
  }

  private make(drag: HandleDrag): Handle {
    const { line, host } = this
    // Looked up by number at each call, so a handle still finds its part after the list or its
    // entries are replaced.
    const part = () => line.line.list[drag.part]
    const start = () => ({ x: part().xStart, y: part().yStart })
    const end = () => ({ x: part().xEnd, y: part().yEnd })
    const isCurve = drag.kind === 'curve'
    const colors = { ...curveColors, ...line.canvas.options.adjustorOptions }
    const element = document.createElement('div')
    element.id = `${isCurve ? 'AdjustAnchor' : 'LineAnchor'}-${generateUuid()}`
    element.className = 'line-anchor-element'
    const size = isCurve ? '10px' : '12px'
    Object.assign(element.style, {
      position: 'absolute',
      left: '0',
      top: '0',
      boxSizing: 'border-box',
      width: size,
      height: size,
      borderRadius: '50%',
      border: isCurve ? '0' : '1px solid black',
      background: isCurve
        ? colors.selectedColor
        : line.canvas.options.connectorOptions?.selectedColor || endColor,
      cursor: 'move',
      touchAction: 'none',
      zIndex: '1000',
    })
    // A hand that slips off it by a little still has it.
    const around = document.createElement('div')
    // Both sizes of dot have 10px inside the border, from which the inset counts, so 5 is the way
    // to the middle. With `pixel` at 1 the inset is -3px, which gives a circle of radius 8; at 2
    // it is -11px, for a radius of 16.
    const inset = `${5 - REACH * line.canvas.pixel}px`
    Object.assign(around.style, { position: 'absolute', inset, borderRadius: '50%' })
    element.append(around)
    const press = (event: MouseEvent | TouchEvent) => pressHandle(line, drag, event)
    element.addEventListener('mousedown', press)
    // A passive listener can't prevent scrolling; `touchAction` does that.
    element.addEventListener('touchstart', press, { passive: true })
    if (!isCurve) {
      host.append(element)
      return { drag, element, point: drag.kind === 'start' ? start : end }
    }
    const svg = guideLine(colors.relativeLineColor)
    host.append(svg, element)
    const point = () => line.line.controlPoints(drag.part, line.lineOptions)[drag.control]
    // Control 0 is tied to the start of its part, a later one to the end.
    return { drag, element, point, guide: { svg, from: drag.control ? end : start } }
  }
}

/**
 * The 1px svg lets its path overflow, so the path can use canvas coordinates without the svg being
 * resized.
 */
function guideLine(color: string): SVGSVGElement {
  const svg = createSvgElement('svg')
  svg.setAttribute('class', 'relative-line')
  Object.assign(svg.style, {
    position: 'absolute',
    left: '0',
    top: '0',
    width: '1px',
    height: '1px',
    overflow: 'visible',
    pointerEvents: 'none',
    zIndex: '999',
  })
  const path = createSvgElement('path')
  path.setAttribute('stroke', color)
  path.setAttribute('fill', 'none')
  svg.append(path)
  return svg
}
