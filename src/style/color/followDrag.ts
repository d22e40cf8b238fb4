interface Area {
  /** Where the pointer is, from the element's top left corner and never outside it. */
  take(x: number, y: number): void
  /** The button was released. */
  end(): void
}

/** Follows the pointer from a press on an element to its release, at most one step a frame. */
export function followDrag(press: PointerEvent, { take, end }: Area) {
  const element = press.currentTarget as HTMLElement
  press.preventDefault()
  press.stopPropagation()
  let last = press
  let frame = 0
  const step = () => {
    frame = 0
    const { left, top, width, height } = element.getBoundingClientRect()
    const within = (value: number, size: number) => Math.min(Math.max(value, 0), size)
    take(within(last.clientX - left, width), within(last.clientY - top, height))
  }
  const listening = new AbortController()
  const { signal } = listening
  const release = () => {
    listening.abort()
    if (frame) {
      cancelAnimationFrame(frame)
      step()
    }
    end()
  }
  // The pointer is the element's until the button is up, wherever it goes: nothing around closes meanwhile.
  element.setPointerCapture(press.pointerId)
  element.addEventListener(
    'pointermove',
    (event) => {
      last = event
      frame ||= requestAnimationFrame(step)
    },
    { signal },
  )
  element.addEventListener('lostpointercapture', release, { signal })
  step()
}
