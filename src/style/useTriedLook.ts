import { type Ref, shallowRef, watch } from 'vue'
import { type DrawCanvas, FlowFactory } from '@/canvas'
import { type Phrase, t } from '@/plugins/locales'
import { toast } from '@/base/toast'

interface Trial<Look> {
  /** Shows a look that is neither stored nor undoable. */
  show: (canvas: DrawCanvas, look: Look) => void
  withdraw: (canvas: DrawCanvas) => void
  /** For what is drawn later: it takes every look that is applied. */
  remember: (canvas: DrawCanvas, look: Look) => void
  /** Chinese source text: said when nothing is chosen that could be applied. */
  nothingChosen: Phrase
}

/** Ends the trial that is on the drawing now. */
let endTrial: (() => void) | undefined

/** What undo does first: the user sees the tried look, not the step before it. Answers whether there was one. */
export function withdrawTriedLook(): boolean {
  if (!endTrial) return false
  endTrial()
  return true
}

/** Lets one try the looks of a gallery on the drawing before one is applied; a closing gallery withdraws it. */
export function useTriedLook<Look>(
  visible: Ref<boolean | undefined>,
  { show, withdraw, remember, nothingChosen }: Trial<Look>,
) {
  const chosen = shallowRef<Look>()
  /** The user may have gone to another tab since. */
  let shownOn: DrawCanvas | undefined
  const front = () => FlowFactory.factory.activeCanvasInstance()

  function end() {
    if (shownOn && !shownOn.closed) withdraw(shownOn)
    shownOn = undefined
    chosen.value = undefined
    if (endTrial === end) endTrial = undefined
  }

  function tryOn(look: Look) {
    end()
    chosen.value = look
    shownOn = front()
    if (!shownOn) return
    show(shownOn, look)
    endTrial = end
  }

  function apply(change: (canvas: DrawCanvas, look: Look) => void) {
    const look = chosen.value
    if (!look) return toast.info(t(nothingChosen))
    visible.value = false
    end()
    const canvas = front()
    if (!canvas) return
    remember(canvas, look)
    change(canvas, look)
  }

  watch(visible, (shown) => !shown && end())

  return { chosen, tryOn, end, apply }
}
