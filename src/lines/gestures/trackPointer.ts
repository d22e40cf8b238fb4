import { CLICK_SLIP, type ClientPoint, followPointer, type PressEvent } from '@/base/pointer'

interface Follower {
  /** Answers false to end the gesture at once. */
  move: (point: ClientPoint) => unknown
  /** Only called after a move. Without an event the gesture was given up. */
  end: (event?: Event) => void
}

/** Nothing else gets the press, and nothing is marked by it; a text field that had the focus is left. */
export function takePress(press: PressEvent) {
  press.stopPropagation()
  if ('touches' in press) return
  press.preventDefault()
  if (document.activeElement instanceof HTMLElement) document.activeElement.blur()
}

/** Follows a press that draws or moves a line. Returns what ends it early. */
export function trackPointer(press: PressEvent, { move, end }: Follower): () => void {
  let moved = false
  const stop = followPointer(press, {
    slip: CLICK_SLIP,
    pane: false,
    scrolls: true,
    move(_dx, _dy, to) {
      moved = true
      leadsLine(true)
      if (move(to) === false) stop()
    },
    end(event) {
      if (!moved) return
      leadsLine(false)
      if (event?.type === 'mouseup') swallowClick()
      end(event)
    },
  })
  return stop
}

/** Commands that come up under the pointer would take the line's end: they are out of reach until it is let go. */
const leadsLine = (on: boolean) => document.documentElement.toggleAttribute('data-leads-line', on)

/** The click that follows the release of a drag is none. */
function swallowClick() {
  const swallow = (event: Event) => event.stopPropagation()
  document.addEventListener('click', swallow, { capture: true, once: true })
  setTimeout(() => document.removeEventListener('click', swallow, { capture: true }))
}
