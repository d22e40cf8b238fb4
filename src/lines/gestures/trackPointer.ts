export interface ClientPoint {
  clientX: number
  clientY: number
}
export type PressEvent = MouseEvent | TouchEvent

interface Follower {
  /** Answers false to end the gesture at once. */
  move: (point: ClientPoint) => unknown
  /** Only called after a move. */
  end: (event?: Event) => void
}

/** A press that moves less, in page pixels, is a click. */
const clickTolerance = 3

const isTouch = (event: Event): event is TouchEvent => 'touches' in event

/** The place of a mouse event, or of the first finger. */
export const clientPoint = (event: PressEvent): ClientPoint =>
  isTouch(event) ? (event.touches[0] ?? event.changedTouches[0]) : event

/** A press that may start something: the left button, or one finger. */
export const isMainPress = (event: PressEvent) =>
  isTouch(event) ? event.touches.length === 1 : event.button === 0

/** Nothing else gets the press, and nothing is marked by it; a text field that had the focus is left. */
export function takePress(press: PressEvent) {
  press.stopPropagation()
  if (isTouch(press)) return
  press.preventDefault()
  if (document.activeElement instanceof HTMLElement) document.activeElement.blur()
}

/** Follows a press over the whole page until its release. Returns what ends it early. */
export function trackPointer(press: PressEvent, { move, end }: Follower): () => void {
  const listening = new AbortController()
  const options = { signal: listening.signal, passive: false, capture: true }
  const from = clientPoint(press)
  let moved = false

  const finish = (event?: Event) => {
    if (listening.signal.aborted) return
    listening.abort()
    if (!moved) return
    if (event?.type === 'mouseup') swallowClick()
    end(event)
  }
  const follow = (event: PressEvent) => {
    if (event.cancelable) event.preventDefault()
    const to = clientPoint(event)
    moved ||= Math.hypot(to.clientX - from.clientX, to.clientY - from.clientY) >= clickTolerance
    if (moved && move(to) === false) finish(event)
  }
  if (isTouch(press)) {
    // A finger's events go to the element it touched first, even when that has left the page.
    const target = press.target as HTMLElement
    target.addEventListener('touchmove', follow, options)
    target.addEventListener('touchend', finish, options)
    target.addEventListener('touchcancel', finish, options)
  } else {
    // The button may have been released outside the window.
    document.addEventListener(
      'mousemove',
      (event) => (event.buttons & 1 ? follow(event) : finish(event)),
      options,
    )
    document.addEventListener('mouseup', finish, options)
  }
  return () => finish()
}

/** The click that follows the release of a drag is none. */
function swallowClick() {
  const swallow = (event: Event) => event.stopPropagation()
  document.addEventListener('click', swallow, { capture: true, once: true })
  setTimeout(() => document.removeEventListener('click', swallow, { capture: true }))
}
