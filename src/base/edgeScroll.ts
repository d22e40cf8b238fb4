type Place = Pick<MouseEvent, 'clientX' | 'clientY'>

/** So near to its edge, in page pixels, a drag scrolls the view, */
const BELT = 20
/** when the pointer has rested there for so long, in ms. */
const DELAY = 200
/** Pixels in a ms, for each pixel that the pointer is further out than that; it takes so many ms to get there. */
const PACE = 0.012
const FASTEST = 1
const RAMP = 1000

/** Scrolls a view while a drag is held at its edge or beyond, and tells each step that it went. */
export function edgeScroll(
  view: Element,
  { clientX, clientY }: Place,
  scrolled: (x: number, y: number) => void,
) {
  const edge = view.getBoundingClientRect()
  // Who began beside the edge doesn't mean it.
  const inner = {
    left: Math.min(edge.left + BELT, clientX),
    right: Math.max(edge.right - BELT, clientX),
    top: Math.min(edge.top + BELT, clientY),
    bottom: Math.max(edge.bottom - BELT, clientY),
  }
  let pointer: Place
  let frame = 0
  let begun = 0
  let last = 0

  const step = (now: number) => {
    const x = beyond(pointer.clientX, inner.left, inner.right)
    const y = beyond(pointer.clientY, inner.top, inner.bottom)
    const passed = Math.min(Math.max(0, now - last), 50) * Math.min(1, (now - begun) / RAMP)
    last = Math.max(last, now)
    const { scrollLeft, scrollTop } = view
    if (passed > 0) view.scrollBy({ left: way(x, passed), top: way(y, passed), behavior: 'instant' })
    const [dx, dy] = [view.scrollLeft - scrollLeft, view.scrollTop - scrollTop]
    if (dx || dy) scrolled(dx, dy)
    frame = x || y ? requestAnimationFrame(step) : 0
  }
  return {
    follow(to: Place) {
      pointer = to
      if (frame) return
      begun = last = performance.now() + DELAY
      frame = requestAnimationFrame(step)
    },
    stop: () => cancelAnimationFrame(frame),
  }
}

const beyond = (at: number, from: number, to: number) => Math.min(0, at - from) + Math.max(0, at - to)

const way = (distance: number, time: number) =>
  Math.sign(distance) * Math.ceil(Math.min(Math.abs(distance) * PACE, FASTEST) * time)
