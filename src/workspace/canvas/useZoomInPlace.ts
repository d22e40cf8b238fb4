import { type Ref, watch } from 'vue'
import type { DrawCanvas } from '@/canvas'

interface Place {
  clientX: number
  clientY: number
}

/**
 * Keeps a place of the drawing where it is on the screen while the zoom changes: what lies under the pointer when the
 * wheel turns, else the middle of the view. The wheel is followed at once, commands glide to their zoom.
 */
export function useZoomInPlace(canvas: DrawCanvas, desk: Readonly<Ref<HTMLElement | null>>) {
  let before: DOMRect | undefined
  let wheel: Place | undefined
  let glide: Animation | undefined

  const scale = () => canvas.viewData.scale
  const measure = () => {
    if (canvas.viewData.imported) before ??= canvas.canvasElement()?.getBoundingClientRect()
  }
  const settle = () => {
    const surface = canvas.canvasElement()
    if (before?.width && surface && desk.value) {
      glide?.cancel()
      scrollInto(before, wheel ?? middleOf(desk.value), surface, desk.value)
      if (!wheel) glide = glideFrom(before, surface, desk.value)
      canvas.updateViewArea()
    }
    before = wheel = undefined
  }
  // The first one runs before the surface changes, since it is there before the surface.
  watch(scale, measure, { flush: 'sync' })
  watch(scale, settle, { flush: 'post' })

  return (place: Place | undefined, zoom: () => void) => {
    wheel = place ?? (desk.value ? middleOf(desk.value) : undefined)
    zoom()
    if (!before) wheel = undefined
  }
}

function middleOf(desk: HTMLElement): Place {
  const { left, top, width, height } = desk.getBoundingClientRect()
  return { clientX: left + width / 2, clientY: top + height / 2 }
}

function scrollInto(before: DOMRect, { clientX, clientY }: Place, surface: HTMLElement, desk: HTMLElement) {
  const { left, top, width } = surface.getBoundingClientRect()
  const grown = width / before.width
  desk.scrollLeft += left + (clientX - before.left) * grown - clientX
  desk.scrollTop += top + (clientY - before.top) * grown - clientY
}

function glideFrom(before: DOMRect, surface: HTMLElement, desk: HTMLElement): Animation | undefined {
  if (matchMedia('(prefers-reduced-motion: reduce)').matches) return
  const { left, top } = surface.getBoundingClientRect()
  const moved = `translate(${before.left - left}px, ${before.top - top}px)`
  const animation = surface.animate(
    {
      transform: [`${moved} scale(${before.width / surface.offsetWidth})`, surface.style.transform || 'none'],
    },
    { duration: 500, easing: 'ease' },
  )
  // Whoever watches what is in view looks again where it has come to rest.
  animation.onfinish = () => desk.dispatchEvent(new Event('scroll'))
  return animation
}
