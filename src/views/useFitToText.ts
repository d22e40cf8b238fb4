import { onBeforeUnmount, onMounted, type Ref, watch } from 'vue'
import type { DrawCanvas } from '@/canvas'
import { type FlowContainerNode, type FlowNode, kindOf } from '@/nodes'
import { measureSoon } from './measure'

const SMALLEST = 30
const WITHOUT_TEXT = 60
/** Free space around the text, in both directions. */
const MARGINS = 4

/** Keeps a node that follows its text as large as the text is shown; rows, entries and branches only grow with it. */
export function useFitToText(canvas: DrawCanvas, node: FlowNode, root: Readonly<Ref<HTMLElement | null>>) {
  const { data } = node
  const { growsWithText } = kindOf(data.type)
  /** What the size of the text depends on. While the text is typed only rows, entries and branches follow it. */
  function look() {
    if (!growsWithText && (!data.enableAutoResize || data.enableEdit)) return ''
    const { fontSize, fontWeight, fontFamily, fontName, fontStyle, textDirection } = data.style
    return [
      data.content,
      data.enableLatex,
      fontSize,
      fontWeight,
      fontFamily,
      fontName,
      fontStyle,
      textDirection,
    ].join()
  }
  const fit = () => {
    const text = root.value?.querySelector<HTMLElement>('.text')
    if (!text && data.content) return
    if (growsWithText && text) return grow(text)
    if (!data.enableAutoResize || data.enableEdit) return
    const { offsetWidth = 0, offsetHeight = 0 } = text ?? {}
    const room = (size: number, whole: number, part: number) =>
      Math.max(SMALLEST, Math.ceil(((size + MARGINS) * whole) / part))
    // Of a diamond or circle, only a part is there for the text.
    const fitted = () => {
      const { width: outer, height: high } = data.style
      const { width: inner = outer, height: low = high } = data.innerContentArea ?? {}
      return {
        width: data.content ? room(offsetWidth, outer, inner) : WITHOUT_TEXT,
        height: room(offsetHeight, high, low),
      }
    }
    const { width, height } = fitted()
    // The text area is rounded: a node that fits already keeps its size.
    if (Math.abs(width - data.style.width) <= 2 && Math.abs(height - data.style.height) <= 2) return
    return () => {
      const { x } = node.centerPos()
      node.resize({ width, height })
      // A border takes as much from a small node as from a large one: the part is another one now.
      node.resize(fitted())
      // Centred text stays where it was written.
      const { textAlign = 'center' } = data.style
      if (textAlign === 'center') node.move({ offsetX: Math.round(x - node.centerPos().x) }, { quiet: true })
    }
  }
  const grow = (text: HTMLElement) => {
    const box = text.parentElement!
    const upright = getComputedStyle(text).writingMode.startsWith('vertical')
    const { scrollWidth, scrollHeight } = sizeOfWhole(text)
    const missing = MARGINS + (upright ? scrollWidth - box.clientWidth : scrollHeight - box.clientHeight)
    if (missing <= 0) return
    const [side, edge] = upright ? (['width', 'right'] as const) : (['height', 'bottom'] as const)
    const before = data.style[side]
    return () => {
      // An entry beside it may have made room for all.
      const more = missing - (data.style[side] - before)
      if (more > 0) (node as FlowContainerNode).makeRoomForText({ [edge]: more })
    }
  }
  /** Where it has no room it is shown in part. */
  function sizeOfWhole(text: HTMLElement) {
    if (!text.matches('.clipped')) return text
    const whole = text.cloneNode() as HTMLElement
    whole.classList.remove('clipped')
    whole.textContent = data.content
    text.replaceWith(whole)
    const { scrollWidth, scrollHeight } = whole
    whole.replaceWith(text)
    return { scrollWidth, scrollHeight }
  }
  const later = () => measureSoon(canvas, fit)
  watch(
    () => [look(), data.style.width, data.style.height] as const,
    ([now, ...size], [before, ...sizeBefore]) => {
      // A size that comes with the text, as by undo, is its own.
      if (now && now !== before && size.join() === sizeBefore.join()) later()
    },
    { flush: 'post' },
  )
  onMounted(() => node.textsRestyled && later())
  onBeforeUnmount(() => (node.textsRestyled = false))
  return {
    now: () => fit()?.(),
    later,
  }
}
