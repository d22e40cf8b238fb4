import { edgeScroll } from './edgeScroll'

export type PressEvent = MouseEvent | TouchEvent

export interface ClientPoint {
  clientX: number
  clientY: number
}

/** Page pixels that a hand may slip on each axis between the press and the release of a click. */
export const CLICK_SLIP = 3

interface Follower {
  /** The step since the last move, in page pixels, and where it led; never (0, 0). */
  move(dx: number, dy: number, to: ClientPoint): void
  /** The pointer was released. Without an event the gesture was given up: by Escape, or because something cut it off. */
  end(event?: Event): void
  /** How far the pointer has to go before it counts as a move; then the whole way is the first step. */
  slip?: number
  /**
   * While the mouse drags, a transparent pane lies over the page: the browser then need not look for the element
   * under the pointer at each move. Gestures that do look for it go without.
   */
  pane?: boolean
  /** At the edge of the drawing's view the drag goes on beyond it: the view scrolls, and each step of it counts as a move. */
  scrolls?: boolean
}

const isTouch = (event: Event): event is TouchEvent => 'touches' in event

/** The place of a mouse event, or of the first finger. */
export const clientPoint = (event: PressEvent): ClientPoint =>
  isTouch(event) ? (event.touches[0] ?? event.changedTouches[0]) : event

/** A press that may start something: the left button, or one finger. */
export const isMainPress = (event: PressEvent) =>
  isTouch(event) ? event.touches.length === 1 : event.button === 0

/** The second click of a double click: it hits whatever the first has brought under the pointer. */
export const isSecondClick = ({ detail }: MouseEvent) => detail > 1

/** With these keys a click or a drag adds to the selection. */
export const addsToSelection = ({ ctrlKey, metaKey, shiftKey }: MouseEvent) => ctrlKey || metaKey || shiftKey

/** Follows the pointer over the whole page from a press to its release. Answers a function that stops it. */
export function followPointer(press: PressEvent, follower: Follower): () => void {
  const { move, end, slip = 0, pane: withPane = true, scrolls } = follower
  const listening = new AbortController()
  const options = { signal: listening.signal, passive: false, capture: true }
  let { clientX, clientY } = clientPoint(press)
  let pane: HTMLElement | undefined
  let moved = false
  const view = scrolls ? (press.target as Element).closest('.flow-canvas') : null
  const edge = view && edgeScroll(view, clientPoint(press), (x, y) => move(x, y, { clientX, clientY }))

  const stop = (event?: Event) => {
    if (listening.signal.aborted) return
    listening.abort()
    edge?.stop()
    // Under a button that is still held the page waits for its release, which is no click.
    if (event) pane?.remove()
    end(event)
  }
  const follow = (event: PressEvent) => {
    if (event.cancelable) event.preventDefault()
    const to = clientPoint(event)
    const [dx, dy] = [to.clientX - clientX, to.clientY - clientY]
    moved ||= Math.max(Math.abs(dx), Math.abs(dy)) > slip
    if (!moved || (!dx && !dy)) return
    ;({ clientX, clientY } = to)
    if (withPane && !isTouch(press)) pane ??= layPane(press.target as Element)
    move(dx, dy, to)
    edge?.follow({ clientX, clientY })
  }
  if (isTouch(press)) {
    // A finger's events go to the element it touched first, even when that has left the page.
    const target = press.target as HTMLElement
    target.addEventListener('touchmove', follow, options)
    target.addEventListener('touchend', stop, options)
    target.addEventListener('touchcancel', () => stop(), options)
  } else {
    // The button may have been released outside the window.
    window.addEventListener(
      'mousemove',
      (event) => (event.buttons & 1 ? follow(event) : stop(event)),
      options,
    )
    // Only the button that began the gesture ends it; what others do meanwhile reaches nobody.
    let others = false
    const ignore = (event: Event) => {
      others = true
      event.preventDefault()
      event.stopPropagation()
    }
    const isOther = ({ button }: MouseEvent) => button !== press.button
    window.addEventListener('mousedown', (event) => isOther(event) && ignore(event), options)
    window.addEventListener('mouseup', (event) => (isOther(event) ? ignore : stop)(event), options)
    window.addEventListener('contextmenu', (event) => others && ignore(event), options)
  }
  const escape = (event: KeyboardEvent) => {
    if (event.key !== 'Escape') return
    // It means the gesture, not the selection or a dialog.
    event.stopPropagation()
    stop()
  }
  window.addEventListener('keydown', escape, options)
  // Elements that lose the focus are heard here, too.
  window.addEventListener('blur', ({ target }) => target === window && stop(), options)
  return () => stop()
}

/** Laid at the first move only, so that a press without one stays a click on its element. */
function layPane(under: Element): HTMLElement {
  const pane = document.createElement('div')
  pane.style.cssText = 'position: fixed; inset: 0; z-index: 2147483647'
  pane.style.cursor = getComputedStyle(under).cursor
  const lift = (event: MouseEvent) => event.buttons || pane.remove()
  pane.addEventListener('mouseup', lift)
  pane.addEventListener('mousemove', lift)
  document.body.append(pane)
  return pane
}
