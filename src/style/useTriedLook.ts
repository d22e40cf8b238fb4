import { shallowRef } from 'vue'
import { type DrawCanvas, FlowFactory } from '@/canvas'

/** A look that one tries on the drawing: it is shown, but neither stored nor undoable, until it is withdrawn. */
export function useTriedLook<Look>(
  show: (canvas: DrawCanvas, look: Look) => void,
  withdraw: (canvas: DrawCanvas) => void,
) {
  const chosen = shallowRef<Look>()
  /** The user may have gone to another tab since. */
  let shownOn: DrawCanvas | undefined

  function end() {
    if (shownOn && !shownOn.closed) withdraw(shownOn)
    shownOn = undefined
    chosen.value = undefined
  }

  function tryOn(look: Look) {
    end()
    chosen.value = look
    shownOn = FlowFactory.factory.activeCanvasInstance()
    if (shownOn) show(shownOn, look)
  }

  return { chosen, tryOn, end }
}
