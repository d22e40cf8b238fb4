import { onBeforeUnmount, onMounted, type ShallowRef, watch } from 'vue'
import type { FlowContainerNode } from '@/nodes'
import type { LiveContainer } from './bodyGestures'
import { HEADER } from './containerLook'
import { measureSoon } from './measure'

/** How thick the headers on the page have to be for their titles. */
const neededBy = new WeakMap<FlowContainerNode, () => number | undefined>()

/** Keeps a header as thick as its title needs; those of lanes as thick as the longest title needs. */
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
  const fit = () => {
    if (needed() === undefined) return
    const alike = node.withEqualSize()
    const size = Math.max(...alike.map((one) => neededBy.get(one)?.() ?? one.headerSize()))
    if (alike.some((one) => one.headerSize() !== size)) return () => node.sizeHeader(size)
  }
  const fitLater = () => measureSoon(canvas, fit)
  watch(look, fitLater, { flush: 'post' })
  onMounted(() => {
    neededBy.set(node, needed)
    if (node.textsRestyled) fitLater()
  })
  onBeforeUnmount(() => void neededBy.delete(node))
}
