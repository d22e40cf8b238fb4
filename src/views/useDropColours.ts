import { onBeforeUnmount, ref } from 'vue'
import { defaultColors, NodeEvent } from '@/model'
import type { FlowNode } from '@/nodes'
import type { BusEvent } from '@/base/bus'

export interface DropColours {
  fill: string
  border: string
}

const over = { fill: defaultColors.containerNodeOverBackground, border: defaultColors.borderHoverColor }
const outing = {
  fill: defaultColors.containerNodeOutBackground,
  border: defaultColors.containerNodeOutBorderColor,
}

/** The colours a container shows while a node is dragged into it or out of it. They never reach its record. */
export function useDropColours(node: FlowNode | undefined) {
  const colours = ref<DropColours>()
  if (!node) return colours
  let timer: ReturnType<typeof setTimeout> | undefined

  const show = (next?: DropColours) => {
    clearTimeout(timer)
    colours.value = next
  }
  // A drag that ends without a word leaves no colour behind.
  const showFor = (next: DropColours, ms: number) => (_: FlowNode, event: BusEvent) => {
    show(next)
    const check = () => {
      if (event.data?.node?.data?.isMoving) timer = setTimeout(check, ms)
      else show()
    }
    timer = setTimeout(check, ms)
  }
  const reset = () => show()

  const listeners = [
    [NodeEvent.NODE_OVER, showFor(over, 5000)],
    [NodeEvent.NODE_OUTING, showFor(outing, 2000)],
    [NodeEvent.NODE_LEAVE, reset],
    [NodeEvent.NODE_IN, reset],
    [NodeEvent.NODE_OUT, reset],
  ] as const
  const handles = listeners.map(([name, listener]) => [name, node.on(name, listener)] as const)
  onBeforeUnmount(() => {
    clearTimeout(timer)
    for (const [name, handle] of handles) node.off(name, handle)
  })
  return colours
}
