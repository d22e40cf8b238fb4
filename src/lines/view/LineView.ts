import type { Area, LineSegment, Point } from '@/geometry'
import { LineWeightStyle } from '@/model'
import type { SvgConnectorLine } from '../SvgConnectorLine'
import { createSvgElement, LineFactory, SvgRoot } from '../svg'
import { type LabelPosition, labelPositions, type LineGrounds } from '../types'
import { LineHandles } from './LineHandles'
import { LineLabel } from './LineLabel'

const hitWidth = 12
/** Seen from afar a line takes the pointer no farther from it, in canvas units, than it keeps off shapes. */
const widestHit = 18

/** What the pointer is over: a part of a line, by its number, and the label that covers it or lies beside it. */
export interface LineTarget {
  line: SvgConnectorLine
  part?: number
  label?: LabelPosition
}
/** By wrapper and by label. */
const views = new WeakMap<Element, LineView>()

export function lineTargetOf(target?: EventTarget | null): LineTarget | undefined {
  const element = target as Element
  return views.get(element?.closest?.('.line-line')?.parentElement ?? element)?.targetOf(element)
}

/** The page elements of one line while it is shown: the drawn line, its hit areas, labels and handles. */
export class LineView {
  private readonly wrapper = wrapperTemplate().cloneNode() as HTMLElement
  private readonly root = new SvgRoot({ className: 'line-line' })
  private readonly shape = LineFactory.getLineInstance()
  private readonly labels: Partial<Record<LabelPosition, LineLabel>> = {}
  private readonly handles: LineHandles
  private hits: SVGPathElement[] = []
  private listens = true
  private zIndex?: number
  /** The frame of the line's parts when its paths were built. */
  private builtAt: Point = { x: 0, y: 0 }

  constructor(
    private readonly line: SvgConnectorLine,
    private readonly host: HTMLElement,
  ) {
    this.handles = new LineHandles(line, host)
    this.wrapper.id = line.canvas.pageId(line.id)
    views.set(this.wrapper, this)
    this.wrapper.append(this.root.target)
  }

  /** Shows the line as it stands; with `rebuild` its way or look has changed. */
  draw(rebuild: boolean) {
    const { line, wrapper } = this
    // A line whose end is moved lies above everything.
    const { zIndex = 999 } = line.movingEnd ? {} : line.lineOptions
    if (zIndex !== this.zIndex) wrapper.style.zIndex = `${(this.zIndex = zIndex)}`
    if (rebuild) this.build()
    // The paths lie where they are drawn: only a line that was moved since has a transform, which browsers pay for
    // in every frame.
    const [dx, dy] = [line.origin.x - this.builtAt.x, line.origin.y - this.builtAt.y]
    wrapper.style.transform = dx || dy ? `translate(${dx}px, ${dy}px)` : ''
    // Into the page goes what is complete.
    if (!this.wrapper.parentNode) this.host.append(this.wrapper)
    this.updateLabels()
    this.handles.place()
  }

  /** The label's page element, also without text. */
  label(position: LabelPosition): HTMLElement {
    const label = (this.labels[position] ??= this.makeLabel(position))
    label.place()
    return label.element
  }

  targetOf(element: Element): LineTarget {
    const { line, hits, shape, labels } = this
    const label = labelPositions.find((position) => labels[position]?.element === element)
    if (label) return { line, label, part: labels[label]!.part }
    const hit = hits.indexOf(element as SVGPathElement)
    return { line, part: hit >= 0 ? hit : element === shape.heads.end?.target ? hits.length - 1 : 0 }
  }

  updateLabels() {
    for (const position of labelPositions) {
      if (this.labels[position] || this.line.labelText(position)) this.label(position)
    }
  }

  /** What its labels cover is a hurdle for the next ones. */
  coverLabels(hurdles: Area[], grounds?: LineGrounds) {
    for (const position of labelPositions) {
      const label = this.line.labelText(position) && this.labels[position]
      if (label) hurdles.push(label.cover(hurdles, grounds))
    }
  }

  showHandles(show: boolean) {
    if (show) this.handles.show()
    else this.handles.hide()
  }

  /** While the line doesn't listen, the pointer reaches what lies under it. */
  listen(listens: boolean) {
    if (listens === this.listens) return
    this.listens = listens
    for (const element of [...this.hits, ...this.headElements()]) this.showListening(element)
  }

  destroy() {
    this.handles.hide()
    this.wrapper.remove()
    for (const position of labelPositions) this.labels[position]?.destroy()
  }

  private build() {
    const { line, shape, root } = this
    LineFactory.updateLineStyle(shape, line.shownOptions)
    this.builtAt = line.origin
    shape.segments = sharpened(line.drawnSegments(), shape.lineWidth)
    shape.relativeToStart = line.line.relativeToStart
    root.parts = shape.getComponents()
    root.build()
    line.canvas.shown.awaitRest(line)
    line.moreOps?.(root.target, root.graphTarget)
  }

  /**
   * One wide, invisible path a part: it takes the pointer where the drawn line is thin or has gaps. Brought up to date
   * when the line rests.
   */
  buildHits() {
    const { line, shape, root, hits } = this
    const { list } = line.line
    for (const surplus of hits.splice(list.length)) surplus.remove()
    const { lineWeightStyle } = line.lineOptions
    const width = lineWeightStyle === LineWeightStyle.BOLD_LINE ? shape.innerLineWidth : shape.lineWidth
    list.forEach((part, i) => {
      const hit = (hits[i] ??= hitTemplate().cloneNode() as SVGPathElement)
      if (hit.parentNode !== root.graphTarget) root.graphTarget.append(hit)
      hit.id = line.canvas.pageId(`eventLine-${part.id}`)
      hit.setAttribute('d', shape.segmentPath(i))
      setIfOther(hit, 'stroke-width', `${Math.max(Math.min(hitWidth * line.canvas.pixel, widestHit), width)}`)
      const cursor = this.cursorOf(i)
      setIfOther(hit, 'cursor', cursor)
      setIfOther(hit, 'class', cursor === 'auto' ? 'll-event-line static-part' : 'll-event-line')
      this.showListening(hit)
    })
    for (const head of this.headElements()) this.showListening(head)
    for (const { element, part } of Object.values(this.labels))
      element.style.cursor = part === undefined ? '' : this.cursorOf(part)
  }

  /** Tells how the pointer can move a part. */
  private cursorOf(part: number): string {
    if (this.line.canWholeLineMove()) return 'move'
    const direction = this.line.line.canMove(part)
    return direction ? (direction === 'x' ? 'col-resize' : 'row-resize') : 'auto'
  }

  private headElements(): SVGPathElement[] {
    const { start, end } = this.shape.heads
    return [start, end].flatMap((head) => head?.target ?? [])
  }

  private showListening(element: SVGPathElement) {
    setIfOther(element, 'pointer-events', this.listens ? 'painted' : 'none')
  }

  private makeLabel(position: LabelPosition): LineLabel {
    const label = new LineLabel(this.line, position, this.host)
    views.set(label.element, this)
    return label
  }
}

/** The chain of segments on whole pixels; strokes of an odd width run through the middle of them. */
function sharpened(segments: LineSegment[], lineWidth: number): LineSegment[] {
  const middle = lineWidth % 2 ? 0.5 : 0
  // The little more keeps points together that differ by what calculating leaves.
  const snap = (value: number) => Math.floor(value + 0.51 - middle) + middle
  // What is level but for a fraction of a pixel gets no step.
  const follow = (value: number, last: number) => (Math.abs(value - last) < 0.75 ? last : snap(value))
  let [xEnd, yEnd] = [snap(segments[0].xStart), snap(segments[0].yStart)]
  return segments.map((segment) => {
    const [xStart, yStart] = [xEnd, yEnd]
    xEnd = follow(segment.xEnd, xStart)
    yEnd = follow(segment.yEnd, yStart)
    return { ...segment, xStart, yStart, xEnd, yEnd }
  })
}

function setIfOther(element: Element, name: string, value: string) {
  if (element.getAttribute(name) !== value) element.setAttribute(name, value)
}

// Copying an element is much faster than making it by its attributes.
let emptyWrapper: HTMLElement | undefined
function wrapperTemplate(): HTMLElement {
  if (!emptyWrapper) {
    emptyWrapper = document.createElement('div')
    Object.assign(emptyWrapper.style, {
      position: 'absolute',
      left: '0',
      top: '0',
      width: '1px',
      height: '1px',
      pointerEvents: 'none',
    })
  }
  return emptyWrapper
}

let emptyHit: SVGPathElement | undefined
function hitTemplate(): SVGPathElement {
  if (!emptyHit) {
    emptyHit = createSvgElement('path')
    const look = {
      class: 'll-event-line',
      visibility: 'hidden',
      fill: 'none',
      stroke: 'black',
      'stroke-width': `${hitWidth}`,
      'pointer-events': 'painted',
    }
    for (const [name, value] of Object.entries(look)) emptyHit.setAttribute(name, value)
  }
  return emptyHit
}
