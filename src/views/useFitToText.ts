import { type Ref, watch } from 'vue'
import type { DrawCanvas } from '@/canvas'
import { NodeEvent } from '@/model'
import type { FlowNode } from '@/nodes'
import { measureSoon } from './measure'

const SMALLEST = 30
const WITHOUT_TEXT = 60

/** Keeps a node that follows its text as large as the text is shown. Answers what measures the text now. */
export function useFitToText(canvas: DrawCanvas, node: FlowNode, root: Readonly<Ref<HTMLElement | null>>) {
  const { data } = node
  /** What the size of the text depends on. While the text is typed the node keeps its size. */
  function look() {
    if (!data.enableAutoResize || data.enableEdit) return ''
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
    if (!data.enableAutoResize || data.enableEdit || (!text && data.content)) return
    const margins = 4
    const width = data.content ? Math.max(SMALLEST, text!.offsetWidth + margins) : WITHOUT_TEXT
    const height = Math.max(SMALLEST, (text?.offsetHeight ?? 0) + margins)
    if (width === data.style.width && height === data.style.height) return
    return () => node.resize({ width, height })
  }
  const fitLater = () => {
    const apply = fit()
    return (
      apply &&
      (() => {
        apply()
        canvas.emit(NodeEvent.PROCESS_DATA_UPDATE, { nodeId: node.id })
      })
    )
  }
  watch(look, (now) => now && measureSoon(fitLater), { flush: 'post' })
  return fit
}
