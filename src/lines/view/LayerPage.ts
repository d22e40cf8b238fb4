import { type Area, type OutlineDrawing, type Point, reachOutline } from '@/geometry'
import { CLICK_SLIP, type ClientPoint, clientPoint, type PressEvent } from '@/base/pointer'
import { EditorSettings } from '@/base/settings'
import { turned, unturned } from '@/base/turnedBox'
import type { ConnectableElement } from '../ConnectableElement'
import { pressToDraw } from '../gestures/drawLine'
import { isOnDot } from '../gestures/Hover'
import { LineEventHandler } from '../gestures/LineEventHandler'
import { pressPart } from '../gestures/moveLine'
import type { LineCanvas } from '../LineCanvas'
import type { LineEnd } from '../LineEnd'
import { isDot } from '../SvgElementConnector'
import type { SvgConnectorLine } from '../SvgConnectorLine'
import type { NodeBox } from '../types'
import { lineTargetOf } from './LineView'
import { awayFrom, nearestTarget } from './meantLine'

const boxOutline: OutlineDrawing = (width, height, path) =>
  path.moveTo(0, 0).horizontalLineTo(width).verticalLineTo(height).horizontalLineTo(0).closePath()

/** A hand that presses or lets go so close to an element, in page pixels, means it. */
const REACH = 8
const aside = (distance: number) => [
  { x: distance, y: 0 },
  { x: -distance, y: 0 },
  { x: 0, y: distance },
  { x: 0, y: -distance },
]
const around = aside(REACH)
/** A line is wider to the pointer than it is seen. */
const besideLine = aside(3)

/** So far from the edge of the paper a line's end is still seen whole. */
const edge = 5

/** A layer's page element: what lies where on it, and the layer's listeners. */
export class LayerPage {
  host?: HTMLElement
  private listening?: AbortController
  /** Where the last press was, and on what of a line. */
  private pressed?: ClientPoint
  private pressedLine?: Element
  /** What is seen of the line that the pointer is right beside. */
  private beside?: Element

  constructor(private readonly canvas: LineCanvas) {}

  /** The layer's element, if it is in the page. */
  find(): HTMLElement | undefined {
    return this.host ?? globalThis.document?.getElementById(this.canvas.id) ?? undefined
  }

  attach(host: HTMLElement) {
    this.host = host
    this.listen(host)
  }

  detach() {
    this.listening?.abort()
    this.host = undefined
  }

  /** The canvas point under a place of the window. */
  pointAt({ clientX, clientY }: ClientPoint): Point {
    const { element } = this.canvas
    const { left, top } = element.getBoundingClientRect()
    const scale = this.scale()
    return {
      x: (clientX - left) / scale - element.clientLeft + element.scrollLeft,
      y: (clientY - top) / scale - element.clientTop + element.scrollTop,
    }
  }

  /** The same in view: a pointer that has left it means its edge, or that of a paper that doesn't grow. */
  placeAt({ clientX, clientY }: ClientPoint): Point {
    const { element } = this.canvas
    const view = EditorSettings.defaultSettings.autoResize && element.closest('.flow-canvas')
    const { left, top, right, bottom } = (view || element).getBoundingClientRect()
    const within = (value: number, from: number, to: number) =>
      Math.max(from + edge, Math.min(value, to - edge))
    return this.pointAt({ clientX: within(clientX, left, right), clientY: within(clientY, top, bottom) })
  }

  /** As the surface stands on the screen, also while it glides to another zoom. */
  private scale(): number {
    const { element, options } = this.canvas
    return element.getBoundingClientRect().width / element.offsetWidth || options.scale || 1
  }

  /** The connectable element that a page element belongs to. */
  elementOf(target: EventTarget | null): ConnectableElement | undefined {
    return this.findAround(target, (id) => this.canvas.elements.get(id))
  }

  /** The box of the node that a page element belongs to, if the node takes no lines at all. */
  private closedBoxOf(target: EventTarget | null): NodeBox | undefined {
    return this.findAround(target, (id) => {
      const box = this.canvas.boxOf(id)
      return box?.isClosed ? box : undefined
    })
  }

  private findAround<Found>(target: EventTarget | null, find: (id: string) => Found | undefined) {
    const prefix = this.canvas.options.pagePrefix?.length ?? 0
    for (let node = target as Element | null; node && node !== this.host; node = node.parentElement) {
      const found = node.id && find(node.id.slice(prefix))
      if (found) return found
    }
    return undefined
  }

  /**
   * The topmost connectable element under a place of the window, for a line whose other end may be at another one.
   * Lines don't hide it, nor does `above`.
   */
  elementAt(
    place: ClientPoint,
    other?: ConnectableElement,
    above?: ConnectableElement,
  ): ConnectableElement | undefined {
    const { element: host } = this.canvas
    for (const node of document.elementsFromPoint(place.clientX, place.clientY)) {
      if (node === host || !host.contains(node)) return undefined
      const element = this.elementOf(node)
      if (element && element === above) continue
      if (element ? !element.isGroundFor(other, place) : this.closedBoxOf(node)) return element
    }
    return undefined
  }

  /**
   * The element that a line is led to: the one under the pointer, else the nearest right beside it, but not where it
   * comes from. The open body of a container is only meant where nothing in it was missed.
   */
  elementFor(place: ClientPoint, other?: ConnectableElement): ConnectableElement | undefined {
    const under = this.elementAt(place, other)
    const point = this.pointAt(place)
    // A dot that has grown reaches out over what stands close to its element.
    const isDotOnly =
      isDot(document.elementFromPoint(place.clientX, place.clientY)) && !under?.contains(point)
    if (under && !isDotOnly && !under.isGroundFor(undefined, place)) return under
    const [nearest] = around
      .map(({ x, y }) => this.elementAt({ clientX: place.clientX + x, clientY: place.clientY + y }, other))
      .filter((near) => near !== undefined)
      .filter((near) => near !== other && (near !== under || isDotOnly))
      // The border of a container that the place itself lies in is none that was missed.
      .filter((near) => !near.isGroundFor(other, place))
      .sort((a, b) => a.distanceTo(point) - b.distanceTo(point))
    return nearest ?? under
  }

  /** Where a line from another point ends that is led there: at the border of a node that takes none. */
  besideClosed(client: ClientPoint, from: Point): Point {
    const place = this.placeAt(client)
    const { element: host } = this.canvas
    const nodes = document.elementsFromPoint(client.clientX, client.clientY)
    const box = nodes
      .slice(0, Math.max(0, nodes.indexOf(host)))
      .map((node) => (this.elementOf(node) ? undefined : this.closedBoxOf(node)))
      .find(Boolean)
    if (!box) return place
    const [own, ownFrom] = [place, from].map((point) => {
      const { x, y } = unturned(box, point)
      return { x: x - box.x, y: y - box.y }
    })
    const met = reachOutline(box.outline ?? boxOutline, box, own, ownFrom)
    return met ? turned(box, { x: met.x + box.x, y: met.y + box.y }) : place
  }

  /** A node's page element. Ids come from files, so only what lies in this canvas counts. */
  nodeElement(nodeId: string): HTMLElement | undefined {
    const { host } = this
    if (!host) return undefined
    const id = this.canvas.pageId(nodeId)
    const first = document.getElementById(id)
    if (first && first !== host && host.contains(first)) return first
    // Another open drawing may hold a node of the same id.
    return first ? ((host.getElementsByTagName('*').namedItem(id) as HTMLElement) ?? undefined) : undefined
  }

  /** Writes onto a node's page element whether lines may start and end there. */
  markNode({ id, source, target }: ConnectableElement) {
    const node = this.nodeElement(id)
    if (!node) return
    for (const [use, allowed] of Object.entries({ source, target })) {
      if (allowed) node.setAttribute(`data-type-${use}`, `svg-line-${use}-element`)
      else node.removeAttribute(`data-type-${use}`)
    }
  }

  /** A dot lies over the edge of the node whose menu is meant. */
  private passBelow(event: MouseEvent) {
    if (!isDot(event.target)) return
    event.preventDefault()
    event.stopPropagation()
    this.canvas.hover.leave()
    document.elementFromPoint(event.clientX, event.clientY)?.dispatchEvent(new MouseEvent(event.type, event))
  }

  /** All listeners stand on the one element: nodes and lines come and go. */
  private listen(host: HTMLElement) {
    this.listening = new AbortController()
    const { signal } = this.listening
    const { canvas } = this
    const lineEvents = new LineEventHandler(canvas)
    // Lines answer first, so that their listeners can keep an event from the canvas.
    for (const type of ['click', 'dblclick', 'mouseover', 'mousemove', 'mouseout', 'contextmenu'] as const) {
      host.addEventListener(type, (event) => lineEvents.handle(event), { signal, capture: true })
    }
    for (const type of ['click', 'dblclick', 'contextmenu'] as const) {
      host.addEventListener(type, (event) => this.passAside(event), { signal, capture: true })
    }
    host.addEventListener('contextmenu', (event) => this.passBelow(event), { signal })
    const pressLine = (event: PressEvent) => {
      this.pressed = clientPoint(event)
      this.pressedLine = lineTargetOf(event.target) ? (event.target as Element) : undefined
      const under = lineTargetOf(event.target) ? (event.target as Element) : this.lineBeside(event)
      const target = under && nearestTarget(canvas, clientPoint(event), under)
      if (target?.part !== undefined && !this.startBeside(under!, event))
        pressPart(target.line, target.part, event)
    }
    const press = (event: PressEvent) => {
      if (!canvas.options.readOnly) pressToDraw(canvas, event)
    }
    for (const type of ['mousedown', 'touchstart'] as const) {
      const passive = type === 'touchstart'
      host.addEventListener(type, pressLine, { signal, passive, capture: true })
      host.addEventListener(type, press, { signal, passive })
    }
    // Told of it beforehand, the browser asks before it scrolls under a finger that draws.
    host.addEventListener('touchmove', () => {}, { signal, passive: false })
    host.addEventListener('mousemove', (event) => this.follow(event), { signal })
    host.addEventListener('mouseleave', () => canvas.atRest && this.leave(), { signal })
    host.addEventListener('click', () => canvas.hover.leave(), { signal })
  }

  /** What is seen of a line at a place of the window or right beside it, also under the dots of an element. */
  lineAt({ clientX, clientY }: ClientPoint): Element | undefined {
    for (const { x, y } of [{ x: 0, y: 0 }, ...besideLine]) {
      const found = document.elementsFromPoint(clientX + x, clientY + y).find(lineTargetOf)
      if (found) return found
    }
    return undefined
  }

  /** What is seen of a line right beside the pointer, where nothing else is and no new line starts. */
  private lineBeside(event: PressEvent, startsLine = !!this.startFor(event)): Element | undefined {
    const { enableDrawLine, enableBlankAreaDrawLine, readOnly } = this.canvas.options
    if (!enableDrawLine || enableBlankAreaDrawLine || readOnly) return undefined
    if (startsLine || !this.isGround(event)) return undefined
    const { clientX, clientY } = clientPoint(event)
    // In a large drawing the browser takes long to find what lies at a place.
    const point = this.pointAt({ clientX, clientY })
    const reach = 1.5 * REACH * this.canvas.pixel
    const isNear = ({ left, top, right, bottom }: Area) =>
      Math.max(left - point.x, point.x - right, top - point.y, point.y - bottom) < reach
    if (!this.canvas.allLines().some((line) => isNear(line.canvasBounds()))) return undefined
    for (const { x, y } of besideLine) {
      const found = document.elementFromPoint(clientX + x, clientY + y)
      if (found && lineTargetOf(found)) return found
    }
    return undefined
  }

  /** A hand that clicks right beside a line means it, but not at the end of a drag. */
  private passAside(event: MouseEvent) {
    const { clientX = 0, clientY = 0 } = this.pressed ?? event
    const slip = Math.max(Math.abs(clientX - event.clientX), Math.abs(clientY - event.clientY))
    // The dots that come with a press may lie over the line before it is let go.
    const pressed =
      !lineTargetOf(event.target) && this.pressedLine?.isConnected ? this.pressedLine : undefined
    const line = slip > CLICK_SLIP ? undefined : (pressed ?? this.lineBeside(event))
    if (!line) return
    event.stopPropagation()
    if (!line.dispatchEvent(new MouseEvent(event.type, event))) event.preventDefault()
  }

  /** A line lights up when the pointer comes right beside it. */
  private lightUp(line?: Element, over?: EventTarget | null) {
    const { beside } = this
    if (line === beside) return
    this.beside = line
    // A press there does what the pointer shows.
    if (this.host) this.host.style.cursor = line?.getAttribute('cursor') ?? ''
    if (beside && lineTargetOf(beside)?.line !== lineTargetOf(over)?.line)
      beside.dispatchEvent(new MouseEvent('mouseout', { bubbles: true }))
    line?.dispatchEvent(new MouseEvent('mouseover', { bubbles: true }))
  }

  /** Whether the pointer is on the open ground of the drawing, of a container or of a lifeline, which takes no lines. */
  private isGround(event: PressEvent): boolean {
    const { target } = event
    const under = this.elementOf(target)
    if (under) return under.isGroundFor(undefined, clientPoint(event))
    return target === this.host || this.findAround(target, this.canvas.boxOf)?.isClosed === false
  }

  /**
   * The element that a press there starts a line at: the one under the pointer, else one right beside it. Where a text is
   * written close to a shape, the shape's border is meant.
   */
  startFor(event: PressEvent): ConnectableElement | undefined {
    const { target } = event
    const under = this.elementOf(target)
    const own = under?.canAddOutLine() ? under : undefined
    if (own && !own.box().isBare) return own
    const place = clientPoint(event)
    const point = this.pointAt(place)
    const line = lineTargetOf(target)?.line
    if (line) return this.startAtEnd(line, point) ?? this.startBeside(target as Element, event)
    if (!own && !isDot(target) && !this.isGround(event)) return undefined
    // From afar there is still room for a selection frame between two steps.
    const reach = Math.min(REACH / this.scale(), 2 * REACH)
    for (const { x, y } of around) {
      const near = this.elementAt({ clientX: place.clientX + x, clientY: place.clientY + y }, undefined, own)
      if (own && near?.box().isBare) continue
      const distance = near?.distanceTo(point)
      if (distance && distance <= reach && near!.accepts(true) && near!.canAddOutLine(true)) return near
    }
    return own
  }

  /** Where a line ends, it covers the place where the next one begins. */
  private startAtEnd({ start, end }: SvgConnectorLine, { x, y }: Point): ConnectableElement | undefined {
    const isNear = (one: LineEnd) => Math.hypot(one.x - x, one.y - y) * this.scale() <= REACH
    return [start, end]
      .filter(isNear)
      .map(({ element }) => element)
      .find((element) => element?.accepts(true) && element.canAddOutLine(true))
  }

  /** Where a line passes close to a dot of an element, what the pointer is nearer to is meant. */
  private startBeside(line: Element, event: PressEvent): ConnectableElement | undefined {
    const place = clientPoint(event)
    const target = nearestTarget(this.canvas, place, line)
    if (!target || target.label || target.line.inHand) return undefined
    const point = this.pointAt(place)
    const reach = awayFrom(target, point)
    return [...this.canvas.elements.values()].find(
      (element) =>
        element !== target.line.start.element &&
        element !== target.line.end.element &&
        isOnDot(element, point, reach) &&
        element.accepts(true) &&
        element.canAddOutLine(true),
    )
  }

  private leave() {
    this.canvas.hover.leave()
    this.lightUp()
  }

  /** An element that may start a line shows its dots under the pointer. */
  private follow(event: MouseEvent) {
    const { canvas } = this
    if (!canvas.atRest || event.buttons) return
    canvas.shown.updateHits()
    const { enableDrawLine, readOnly } = canvas.options
    const mayStart = enableDrawLine && !readOnly && !this.isOverOther(event)
    const element = mayStart ? this.startUnder(event) : undefined
    if (element) canvas.hover.over(element, this.pointAt(event))
    else canvas.hover.leave()
    this.lightUp(this.lineBeside(event, !!element), event.target)
  }

  /** Whether the pointer is on a dot where that reaches over another element, which is meant then. */
  private isOverOther(event: MouseEvent): boolean {
    const { target, clientX, clientY } = event
    if (!isDot(target)) return false
    const below = document.elementsFromPoint(clientX, clientY).find((element) => !isDot(element))
    const other = this.elementOf(below ?? null)
    return !!other && other !== this.elementOf(target) && !other.isGroundFor(undefined, event)
  }

  /** The element that the pointer is on. A line that ends there covers the dot, which then must show to be taken. */
  private startUnder(event: MouseEvent): ConnectableElement | undefined {
    const line = lineTargetOf(event.target)?.line
    if (!line) return this.startFor(event)
    const point = this.pointAt(event)
    const atEnd = [line.start, line.end]
      .map(({ element }) => element)
      .find((element) => element?.canAddOutLine() && isOnDot(element, point))
    return atEnd ?? this.startBeside(event.target as Element, event)
  }
}
