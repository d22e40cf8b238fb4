import { CLICK_SLIP, followPointer, type PressEvent } from '@/base/pointer'
import { RotationMath } from '@/base/rotation'
import { offsetRecord, ResizeStatus, type BoxArea, type OffsetRecord } from './offsets'
import './resizeDots.css'

/** A handle's place, its cursor, and how each measure of the box follows the pointer. */
interface Handle {
  place: string
  cursor: string
  x?: 1
  y?: 1
  width?: 1 | -1
  height?: 1 | -1
}

/** Clockwise from the upper left corner. */
export const ring: readonly Handle[] = [
  { place: 'top-left', cursor: 'nw', x: 1, y: 1, width: -1, height: -1 },
  { place: 'top-middle', cursor: 'n', y: 1, height: -1 },
  { place: 'top-right', cursor: 'ne', y: 1, width: 1, height: -1 },
  { place: 'middle-right', cursor: 'e', width: 1 },
  { place: 'bottom-right', cursor: 'se', width: 1, height: 1 },
  { place: 'bottom-middle', cursor: 's', height: 1 },
  { place: 'bottom-left', cursor: 'sw', x: 1, width: -1, height: 1 },
  { place: 'middle-left', cursor: 'w', x: 1, width: -1 },
]

const DOT = 8
/** A hand that presses so near the middle of a handle, in page pixels, means it. */
export const HANDLE_REACH = 8
/** Handles on the border would leave little to take hold of in a box that is shown this small: they lie outside. */
const COVERED = 20

/** On a turned box a handle has the cursor of the place where it lies now: one further for each 45 degrees. */
export function cursorAt(index: number, angle: number): string {
  const shift = Math.round((angle % 360) / 45)
  return ring[(index + shift + ring.length) % ring.length].cursor
}

/** The last step has no offsets when the gesture was given up. */
export type ResizeStep = (offsets: OffsetRecord | undefined, status: ResizeStatus) => void

export function findElement(id: string): HTMLElement | null {
  const element = document.getElementById(id)
  if (!element) console.warn(`Resize 组件初始化失败，组件未找到，请检查id:${id}`)
  return element
}

export const isHandle = (target: EventTarget | null) =>
  !!(target as Element | null)?.classList?.contains('resize-dot')

/** The eight resize handles of an element. They are in the page only while they are shown. */
export class ResizeDots {
  private rotateAngle = 0
  private scale = 1
  private element?: HTMLElement | null
  private dots: HTMLElement[] = []
  private stopResize?: () => void
  private listening?: AbortController

  constructor(
    public id: string,
    private callback: ResizeStep,
  ) {}

  /** Takes the element with the id, unless the caller has it at hand. */
  init(element: HTMLElement | null = findElement(this.id)) {
    this.element = element
  }

  setAngle(angle = 0) {
    this.rotateAngle = angle
    this.dots.forEach((dot, index) => (dot.style.cursor = `${cursorAt(index, angle)}-resize`))
  }

  /** However far the drawing is away, the handles can be hit. */
  setScale(scale: number) {
    this.scale = scale
    const enlarged = 1 / Math.min(1, scale)
    const { offsetWidth = 0, offsetHeight = 0 } = this.element ?? {}
    const aside = (side: number) => (side * scale < COVERED ? (enlarged * DOT) / 2 : 0)
    const [x, y] = [aside(offsetWidth), aside(offsetHeight)]
    const around = (reach: number) => Math.max(0, reach / Math.max(1, scale) - DOT / 2)
    // Half of the box is always there to take it by, and from afar the signs in its corners are there to be pressed.
    const within = (side: number) => around(Math.min(HANDLE_REACH * scale, HANDLE_REACH, (side * scale) / 4))
    this.dots.forEach(({ style }, index) => {
      const { width = 0, height = 0 } = ring[index]
      style.scale = String(enlarged)
      style.translate = `${width * x}px ${height * y}px`
      // Outside the middle of a side lines begin.
      const beyond = width && height ? around(HANDLE_REACH) : 0
      const [left, right] = [width < 0, width > 0].map((isOut) => (isOut ? beyond : within(offsetWidth)))
      const [top, bottom] = [height < 0, height > 0].map((isOut) => (isOut ? beyond : within(offsetHeight)))
      style.setProperty('--around', [top, right, bottom, left].map((reach) => `${-reach}px`).join(' '))
    })
  }

  show() {
    if (!this.element || this.dots.length) return
    this.dots = ring.map((_, index) => this.createDot(index))
    this.element.append(...this.dots)
    this.setAngle(this.rotateAngle)
    this.setScale(this.scale)
    this.listening = new AbortController()
    const options = { signal: this.listening.signal, capture: true }
    addEventListener('mousedown', (event) => this.pressBeside(event), options)
  }

  hide() {
    this.listening?.abort()
    this.dots.forEach((dot) => dot.remove())
    this.dots = []
  }

  clear() {
    this.stopResize?.()
    this.hide()
  }

  private createDot(index: number): HTMLElement {
    const dot = document.createElement('div')
    dot.className = `resize-dot resize-dot-${ring[index].place}`
    dot.style.zIndex = '9999'
    const press = (event: PressEvent) => this.press(event, index)
    dot.addEventListener('mousedown', press)
    dot.addEventListener('touchstart', press, { passive: false })
    return dot
  }

  /** Right beside a handle a press means it, unless there is more than the ground that the box lies on. */
  private pressBeside(event: MouseEvent) {
    const ground = event.target as Node
    if (ground === this.element || !ground.contains(this.element!)) return
    const index = this.dots.findIndex((dot) => {
      const { left, top, width, height } = dot.getBoundingClientRect()
      const [x, y] = [event.clientX - left - width / 2, event.clientY - top - height / 2]
      return width > 0 && Math.max(Math.abs(x), Math.abs(y)) <= HANDLE_REACH
    })
    if (index >= 0) this.press(event, index)
  }

  private press(event: PressEvent, index: number) {
    if (event instanceof MouseEvent) {
      if (event.button !== 0) return
      event.preventDefault()
    }
    event.stopPropagation()
    this.stopResize?.()
    this.callback(undefined, ResizeStatus.RESIZE_START)
    this.stopResize = followPointer(event, {
      slip: CLICK_SLIP,
      scrolls: true,
      move: (dx, dy) => this.drag(ring[index], dx, dy),
      end: (released) => {
        this.stopResize = undefined
        this.callback(released && offsetRecord(this.id), ResizeStatus.RESIZE_END)
      },
    })
  }

  private drag(handle: Partial<BoxArea>, stepX: number, stepY: number) {
    const { x = 0, y = 0, width = 0, height = 0 } = handle
    // Along the sides of the box as it is turned.
    const { x: dx, y: dy } = RotationMath.rotatePos({ x: stepX, y: stepY }, { x: 0, y: 0 }, -this.rotateAngle)
    const offsets = offsetRecord(this.id, { x: dx * x, y: dy * y, width: dx * width, height: dy * height })
    offsets.leads = { x: !!x, y: !!y }
    this.callback(offsets, ResizeStatus.RESIZING)
  }
}
