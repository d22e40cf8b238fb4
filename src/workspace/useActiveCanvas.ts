import { computed } from 'vue'
import { FlowFactory } from '@/canvas'

/**
 * The canvas in front, as the pieces around it follow it; commands take it at the moment of the click. None before
 * the first drawing is open.
 */
export function useActiveCanvas() {
  const { factory } = FlowFactory
  return computed(() => factory.activeCanvasInstance())
}
