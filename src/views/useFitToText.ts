import { onBeforeUnmount, onMounted, type Ref, watch } from 'vue'
import type { DrawCanvas } from '@/canvas'
import { type FlowContainerNode, type FlowNode, kindOf } from '@/nodes'
import { measureSoon } from './measure'
import { isFreeText } from './textRoom'

const SMALLEST = 30
const WITHOUT_TEXT = 60
/** Free space around the text, in both directions. */
const MARGINS = 4

/** How much room the texts on the page lack; less than nothing is what they leave free. */
const missingBy = new WeakMap<FlowNode, () => number>()

/**
 * Keeps a node that follows its text as large as the text is shown. Rows, entries and branches grow with it, and get
 * as small again as they were. A free text that was made narrower by hand keeps its width: its height follows.
 */
export function useFitToText(canvas: DrawCanvas, node: FlowNode, root: Readonly<Ref<HTMLElement | null>>) {
  const { data } = node
  const { growsWithText } = kindOf(data.type)
  const isFree = isFreeText(data)
  const follows = () => (data.enableAutoResize || isFree) && !data.enableEdit
  /** What the size of the text depends on. While the text is typed only rows, entries and branches follow it. */
  function look() {
    if (!growsWithText && !follows()) return ''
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
  const textOnPage = () => root.value?.querySelector<HTMLElement>('.text')
  const fit = () => {
    const text = textOnPage()
    if (!text && data.content) return
    if (growsWithText) return grow()
    if (!follows()) return
    const { offsetWidth, offsetHeight } = measure(text)
    const room = (size: number, whole: number, part: number) =>
      Math.max(SMALLEST, Math.ceil(((size + MARGINS) * whole) / part))
    // Of a diamond or circle, only a part is there for the text.
    const fitted = () => {
      const { width: outer, height: high } = data.style
      const { width: inner = outer, height: low = high } = data.innerContentArea ?? {}
      const width = data.content ? room(offsetWidth, outer, inner) : WITHOUT_TEXT
      return { width: data.enableAutoResize ? width : outer, height: room(offsetHeight, high, low) }
    }
    const { width, height } = fitted()
    // The text area is rounded: a node that fits already keeps its size.
    if (Math.abs(width - data.style.width) <= 2 && Math.abs(height - data.style.height) <= 2) return
    return () => {
      const { x, y, width: before } = data.style
      node.resize({ x, y, width, height }, { quiet: true, underway: true })
      // A border takes as much from a small node as from a large one: the part is another one now.
      const size = fitted()
      // Centred text stays where it was written: on the paper. Its container makes room for it there.
      const { x: left, textAlign = 'center', transform } = data.style
      const edge = left < 0 || transform?.rotate ? -Infinity : 0
      node.resize({
        x: textAlign === 'center' ? Math.max(edge, Math.round(left + (before - size.width) / 2)) : left,
        ...size,
      })
    }
  }
  /** How large a text is that may take the room it asks for. */
  function measure(text: HTMLElement | null | undefined, classes = ['measured']) {
    text?.classList.add(...classes)
    const { offsetWidth = 0, offsetHeight = 0 } = text ?? {}
    text?.classList.remove(...classes)
    return { offsetWidth, offsetHeight }
  }
  /** Who makes a free text narrower than it asks to be wants its lines to be broken there, until it is wide again. */
  const chooseWidth = () => {
    const text = textOnPage()
    if (!text || data.enableEdit || data.enableLatex || isUpright(text)) return
    const fixed = data.enableAutoResize ? [] : ['fits']
    const isWide = data.style.width >= measure(text, [...fixed, 'measured']).offsetWidth
    if (isWide && data.enableAutoResize) return
    return () => {
      data.enableAutoResize = isWide
      later()
    }
  }
  const isUpright = (text?: HTMLElement | null) =>
    !!text && getComputedStyle(text).writingMode.startsWith('vertical')
  function missing() {
    const text = textOnPage()
    if (!text) return data.content ? 0 : -Infinity
    const box = text.parentElement!
    const { scrollWidth, scrollHeight } = sizeOfWhole(text)
    return MARGINS + (isUpright(text) ? scrollWidth - box.clientWidth : scrollHeight - box.clientHeight)
  }
  const grow = () => {
    const container = node as FlowContainerNode
    const side = isUpright(textOnPage()) ? 'width' : 'height'
    let room = missing()
    if (room <= 0) {
      if (!container.hasGrownForText(side)) return
      room = Math.max(...container.withEqualSize().map((one) => missingBy.get(one)?.() ?? 0))
      // Sizes on the page are rounded.
      if (room > -MARGINS) return
    }
    const before = container.sizeForText(side)
    return () => {
      // An entry beside it may have made room for all.
      const more = room - (container.sizeForText(side) - before)
      if (more) container.fitToText(side, more)
    }
  }
  /** Where it has no room it is shown in part. */
  function sizeOfWhole(text: HTMLElement) {
    const words = text.firstChild
    if (!text.matches('.clipped') || !(words instanceof Text)) return text
    const shown = words.data
    text.classList.remove('clipped')
    words.data = data.content
    const { scrollWidth, scrollHeight } = text
    text.classList.add('clipped')
    words.data = shown
    return { scrollWidth, scrollHeight }
  }
  const later = () => measureSoon(canvas, fit)
  watch(
    () => [look(), data.style.width, data.style.height] as const,
    ([now, ...size], [before, ...sizeBefore]) => {
      // A size that comes with the text, as by undo, is its own.
      if (now && now !== before && size.join() === sizeBefore.join()) later()
      else if (isFree && now === before && size[0] !== sizeBefore[0]) measureSoon(canvas, chooseWidth)
    },
    { flush: 'post' },
  )
  onMounted(() => {
    if (growsWithText) missingBy.set(node, missing)
    if (node.textsRestyled) later()
  })
  onBeforeUnmount(() => {
    missingBy.delete(node)
    node.textsRestyled = false
  })
  return {
    now: () => fit()?.(),
    later,
  }
}
