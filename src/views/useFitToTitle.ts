import { onBeforeUnmount, onMounted, type ShallowRef, watch } from 'vue'
import type { FlowContainerNode } from '@/nodes'
import type { LiveContainer } from './bodyGestures'
import { HEADER } from './containerLook'
import { measureSoon } from './measure'

/** How thick the headers on the page have to be for their titles. */
const neededBy = new WeakMap<FlowContainerNode, () => number | undefined>()

/** What their titles needed when that was last asked. */
const lastNeeds = new WeakMap<FlowContainerNode, number>()

/**
 * Gives a header the thickness that a longer title needs and takes it back with a shorter one; those of lanes follow the
 * longest title. One that is thicker by itself stays so.
 */
export function useFitToTitle(
  { canvas, node }: LiveContainer,
  title: Readonly<ShallowRef<HTMLElement | null>>,
  direction: () => string,
) {
  const { data } = node
  const header = data.headerData!
  const isColumn = () => data.direction === 'column'
  /** What the size of the title depends on. */
  const look = () => {
    const { title, fontSize, fontFamily, fontWeight, fontStyle, enableEdit } = header
    const across = isColumn() ? data.style.width : data.style.height
    const font = [fontSize, fontFamily, fontWeight, fontStyle]
    return [title, ...font, enableEdit, across, direction(), data.hasHeader, data.collapse].join()
  }
  const needed = () => {
    const text = title.value
    if (!text || !data.hasHeader || header.enableEdit) return undefined
    return Math.max(HEADER, isColumn() ? text.offsetHeight : text.offsetWidth)
  }
  const measure = (alike: FlowContainerNode[]) => {
    const need = Math.max(...alike.map((one) => neededBy.get(one)?.() ?? one.headerSize()))
    for (const one of alike) lastNeeds.set(one, need)
    return need
  }
  const fit = () => {
    if (needed() === undefined) return
    const alike = node.withEqualSize()
    const followTitles = alike.every((one) => one.headerSize() === (lastNeeds.get(one) ?? HEADER))
    const need = measure(alike)
    const size = followTitles ? need : Math.max(need, ...alike.map((one) => one.headerSize()))
    if (alike.some((one) => one.headerSize() !== size)) return () => node.sizeHeader(size)
  }
  const fitLater = () => measureSoon(canvas, fit)
  watch(look, fitLater, { flush: 'post' })
  onMounted(() => {
    neededBy.set(node, needed)
    if (node.textsRestyled) fitLater()
    else if (node.headerSize() > HEADER) measureSoon(canvas, () => void measure(node.withEqualSize()))
  })
  onBeforeUnmount(() => void neededBy.delete(node))
}
