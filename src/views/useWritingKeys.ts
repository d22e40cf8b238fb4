import { onBeforeUnmount, onMounted, watch } from 'vue'
import type { DrawCanvas, Draft } from '@/canvas'

/** What has a use of its own for the keys while it has the focus: fields, and what has opened. Panes are tooltips. */
const KEY_USERS = [
  ':read-write',
  '[aria-haspopup="menu"][aria-expanded="true"]',
  ...['combobox', 'dialog', 'tooltip', 'menu', 'listbox'].map((role) => `[role="${role}"]`),
].join()

/** After a pause this long, in ms, the browser's undo begins anew. */
const PAUSE = 1000

/** Letters, at most. */
const A_WORD = 12

/** What was typed up to now is taken back by itself. A selection that is set ends it, also where it was. */
function endBurst({ target }: Event) {
  if (!(target instanceof HTMLInputElement || target instanceof HTMLTextAreaElement)) return
  const { selectionStart: from, selectionEnd: to, selectionDirection } = target
  if (from !== null) target.setSelectionRange(from, to, selectionDirection ?? undefined)
}

/**
 * While something is written on the drawing in front the keys are for it, unless somebody has gone to another field or,
 * with the keys, to another control. A press elsewhere on the drawing ends the writing.
 */
export function useWritingKeys(canvas: DrawCanvas) {
  let pressed = false
  /** The control that Tab has led to. */
  let tabbedTo: EventTarget | null = null
  let tabbing = false
  let lastKey = 0
  /** A text as it was before letter after letter was deleted; empty once undo has it. */
  let whole: { draft: Draft; typed: string } | undefined

  const isInFront = () => canvas.factory.activeCanvasInstance() === canvas

  /** The field, if the keys are for it but would go elsewhere. */
  function strayedFrom() {
    const field = canvas.writing.value?.field
    const { activeElement: now } = document
    if (!isInFront() || !field || !now || field.place.contains(now) || now === tabbedTo) return
    return now.closest(KEY_USERS) ? undefined : field.input
  }
  /** Undo in a text that is as it was goes on in the drawing, where redo then finds what was typed. */
  function undoFurther(event: KeyboardEvent): boolean {
    const { key, ctrlKey, metaKey, shiftKey, altKey, target } = event
    const isUndo = key.toLowerCase() === 'z' && (ctrlKey || metaKey) && !shiftKey && !altKey
    const writing = canvas.writing.value
    if (!isUndo || !writing || !isInFront() || !writing.field?.place.contains(target as Node)) return false
    const { draft, first, offer, taken } = writing
    if (draft.typed !== first) {
      writing.taken ??= draft.typed
      return false
    }
    const steps = (offer ? 0 : 1) + (taken === undefined ? 0 : 1)
    if (taken !== undefined) draft.typed = taken
    writing.taken = undefined
    canvas.endWriting()
    // A new row that is still empty has gone with its text.
    if (steps) canvas.undo(steps)
    event.preventDefault()
    event.stopImmediatePropagation()
    return true
  }
  const takeFocusBack = () =>
    canvas.later(() => {
      if (!pressed && document.hasFocus()) strayedFrom()?.focus({ preventScroll: true })
    })

  watch(isInFront, takeFocusBack, { flush: 'post' })

  const listeners = {
    mousedown(event: Event) {
      pressed = true
      tabbing = false
      const target = event.target as Element
      const place = canvas.writing.value?.field?.place
      const desk = canvas.canvasElement()?.parentElement
      // What only opens a choice is no press on the drawing.
      const isLeaving = desk?.contains(target) && !target.closest('[data-choice]')
      if (!place || place.contains(target)) return
      if (isLeaving) canvas.endWriting()
      // What is pressed may change the drawing: undo then leads back to what has been typed until now.
      else canvas.pushState()
    },
    mouseup() {
      pressed = false
      takeFocusBack()
    },
    // More than a word that is taken away nobody should have to type again: undo has it also when the writing has ended.
    beforeinput(event: Event) {
      const { draft } = canvas.writing.value ?? {}
      if (!draft || !isInFront() || !(event.target instanceof HTMLElement)) return
      const { selectionStart: from, selectionEnd: to } = event.target as HTMLTextAreaElement
      if (to! - from! > A_WORD) canvas.pushState()
      if (!(event as InputEvent).inputType.startsWith('delete')) whole = undefined
      else if (whole?.draft !== draft) whole = { draft, typed: draft.typed }
    },
    input(event: Event) {
      const { inputType = '' } = event as InputEvent
      const writing = canvas.writing.value
      if (writing && !inputType.startsWith('history')) writing.taken = undefined
      if (writing?.draft !== whole?.draft || !whole?.typed) return
      const { draft, typed } = whole
      const rest = draft.typed
      if (typed.length - rest.length <= A_WORD) return
      draft.typed = typed
      canvas.pushState()
      draft.typed = rest
      whole.typed = ''
    },
    focusout: takeFocusBack,
    focusin({ target }: Event) {
      tabbedTo = tabbing ? target : null
    },
    keydown(event: Event) {
      const { key } = event as KeyboardEvent
      if (canvas.writing.value && event.timeStamp - lastKey > PAUSE) endBurst(event)
      lastKey = event.timeStamp
      tabbing = key === 'Tab'
      if (undoFurther(event as KeyboardEvent)) return
      const field = strayedFrom()
      if (!field) return
      // The browser writes the sign where the focus is by then. All else about the key the field decides.
      field.focus()
      event.stopImmediatePropagation()
      if (!field.dispatchEvent(new KeyboardEvent('keydown', event as KeyboardEvent))) event.preventDefault()
    },
  }
  const entries = Object.entries(listeners)
  onMounted(() => entries.forEach(([name, listener]) => addEventListener(name, listener, true)))
  onBeforeUnmount(() => entries.forEach(([name, listener]) => removeEventListener(name, listener, true)))
}
