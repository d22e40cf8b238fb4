/** A press: of the mouse, or of a finger. */
export type PressEvent = MouseEvent | TouchEvent

interface Follower {
  /** The step since the last move, in page pixels; never (0, 0). */
  move(dx: number, dy: number): void
  /** The pointer was released, or the gesture was stopped. */
  end(): void
}

const isTouch = (event: Event): event is TouchEvent => 'touches' in event

const placeOf = (event: PressEvent) => {
  const { clientX, clientY } = isTouch(event) ? event.touches[0] : event
  return { clientX, clientY }
}

/**
 * Follows the pointer over the whole page from a press to its release. Answers a function that stops it.
 *
 * While the mouse drags, a transparent pane lies over the page: the browser then need not look for the element
 * under the pointer at each move.
 */
export function followPointer(press: PressEvent, { move, end }: Follower): () => void {
  const listening = new AbortController()
  const options = { signal: listening.signal, passive: false }
  let last = placeOf(press)
  let pane: HTMLElement | undefined

  const stop = () => {
    if (listening.signal.aborted) return
    listening.abort()
    pane?.remove()
    end()
  }
  const onMove = (event: PressEvent) => {
    // The button may have been released outside the window.
    if (!isTouch(event) && !(event.buttons & 1)) return stop()
    event.preventDefault()
    const place = placeOf(event)
    const dx = place.clientX - last.clientX
    const dy = place.clientY - last.clientY
    last = place
    if (!dx && !dy) return
    if (!isTouch(press)) pane ??= layPane(press.target as Element)
    move(dx, dy)
  }
  const onRelease = (event: PressEvent) => {
    if (!isTouch(event)) event.preventDefault()
    stop()
  }
  if (isTouch(press)) {
    window.addEventListener('touchmove', onMove, options)
    window.addEventListener('touchend', onRelease, options)
    window.addEventListener('touchcancel', onRelease, options)
  } else {
    window.addEventListener('mousemove', onMove, options)
    window.addEventListener('mouseup', onRelease, options)
  }
  return stop
}

/** Laid at the first move only, so that a press without one stays a click on its element. */
function layPane(under: Element): HTMLElement {
  const pane = document.createElement('div')
  pane.style.cssText = 'position: fixed; inset: 0; z-index: 2147483647'
  pane.style.cursor = getComputedStyle(under).cursor
  document.body.append(pane)
  return pane
}
