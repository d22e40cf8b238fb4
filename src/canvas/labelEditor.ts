import { watch } from 'vue'
import type { LabelPosition } from '@/lines'
import type { DrawCanvas } from './DrawCanvas'
import { getLineById } from './lookup'
import { unselectAll } from './selection'
import { beginWriting, endWriting } from './writing'

const labels = {
  start: { text: 'startDesc', element: 'startDescElement', set: 'setStartDesc' },
  middle: { text: 'middleDesc', element: 'middleDescElement', set: 'setMiddleDesc' },
  end: { text: 'endDesc', element: 'endDescElement', set: 'setEndDesc' },
} as const

/** No wider than its text needs: the next line may start from the shape beside it. */
const MIN_WIDTH = 30
const PADDING = 4

/** Opens a label of a line, the middle one for anything but "start" and "end". */
export function setLineText(canvas: DrawCanvas, lineId: string, position = 'middle'): void {
  const connector = getLineById(canvas, lineId)
  const line = connector?.connectorLine
  if (!line) return
  const label = labels[position as LabelPosition] ?? labels.middle
  beginWriting(canvas, {
    owner: connector,
    record: connector.data,
    get typed() {
      return line[label.text] ?? ''
    },
    set typed(text) {
      line[label.set](text)
      connector.data.style.descInfo = { ...connector.data.style.descInfo, [label.text]: text }
    },
  })
  showField(canvas, line[label.element])
}

/** Puts a text field over a label. */
function showField(canvas: DrawCanvas, element: HTMLElement) {
  const writing = canvas.writing.value!
  const { draft } = writing
  const input = document.createElement('input')
  input.value = draft.typed
  /** Stands where the label does and looks like it, also when that changes meanwhile. */
  const fit = () => {
    input.style.cssText = `font: inherit; ${element.style.cssText}`
    Object.assign(input.style, {
      boxSizing: 'content-box',
      width: `${Math.max(element.offsetWidth, MIN_WIDTH)}px`,
      padding: `0 ${PADDING}px`,
      border: '1px solid deepskyblue',
      borderRadius: '4px',
      outline: 'none',
      background: 'white',
      textAlign: 'center',
      visibility: 'visible',
      opacity: '1',
      zIndex: '9999',
    })
  }
  fit()
  // Neither the canvas nor the line under the field takes part.
  input.addEventListener('click', (event) => event.stopPropagation())
  for (const press of ['pointerdown', 'mousedown']) {
    input.addEventListener(press, (event) => event.stopImmediatePropagation())
  }

  // The label keeps its text, so that whatever is stored meanwhile has it; it is only out of sight.
  element.style.opacity = '0'
  element.dataset.written = ''
  element.parentElement?.append(input)
  writing.field = { input, place: input }
  input.focus()
  input.select()

  input.addEventListener('input', () => {
    draft.typed = input.value
    // The label takes the text with the next picture.
    requestAnimationFrame(fit)
  })
  const restyled = new MutationObserver(fit)
  restyled.observe(element, { attributeFilter: ['style'] })
  input.addEventListener('keydown', (event) => {
    if (event.key === 'Enter' || event.key === 'Escape') endWriting(canvas)
    // A second line that somebody types must not take the place of the first.
    if (event.key === 'Enter') unselectAll(canvas)
    // Named first, a line still waits for the node at its end.
    if (event.key === 'Enter' && canvas.waitingLine() === draft.owner) {
      canvas.autoShowInsertNode(draft.owner.id)
      // Its name is a step of its own.
      canvas.lineStep = undefined
    }
    // There is no text beside it.
    if (event.key === 'Tab') event.preventDefault()
  })
  const close = () => {
    stop()
    restyled.disconnect()
    input.remove()
    element.style.opacity = ''
    delete element.dataset.written
  }
  const stop = watch(canvas.writing, close, { flush: 'sync' })
}
