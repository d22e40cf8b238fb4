import type { LabelPosition, SvgConnectorLine } from '@/lines'
import { NodeEvent } from '@/model'
import type { DrawCanvas } from './DrawCanvas'
import { getLineById } from './lookup'
import { selectLineById } from './selection'

const labels = {
  start: { text: 'startDesc', element: 'startDescElement', set: 'setStartDesc' },
  middle: { text: 'middleDesc', element: 'middleDescElement', set: 'setMiddleDesc' },
  end: { text: 'endDesc', element: 'endDescElement', set: 'setEndDesc' },
} as const

const MIN_WIDTH = 100
const PADDING = 4

/** Puts a text field over a label of a line; leaving the field takes the text. The line is selected: its look can be set. */
export function editLabel(canvas: DrawCanvas, line?: SvgConnectorLine, position: LabelPosition = 'middle') {
  const connector = line && getLineById(canvas, line.id)
  if (!connector || connector.data.enableEdit) return
  const { data } = connector
  const label = labels[position]
  const element = line[label.element]
  selectLineById(canvas, line.id)
  data.enableEdit = true
  canvas.viewData.enableEdit = true

  const input = document.createElement('input')
  input.value = line[label.text] ?? ''
  input.style.cssText = `font: inherit; ${element.style.cssText}`
  const fit = () => (input.style.width = `${Math.max(element.offsetWidth + 2 * PADDING, MIN_WIDTH)}px`)
  fit()
  Object.assign(input.style, {
    boxSizing: 'border-box',
    padding: `0 ${PADDING}px`,
    border: '1px solid deepskyblue',
    borderRadius: '4px',
    outline: 'none',
    background: 'white',
    textAlign: 'center',
    visibility: 'visible',
    zIndex: '9999',
  })
  // Neither the canvas nor the line under the field takes part.
  input.addEventListener('click', (event) => event.stopPropagation())
  for (const press of ['pointerdown', 'mousedown']) {
    input.addEventListener(press, (event) => event.stopImmediatePropagation())
  }

  // The label keeps its text, so that whatever is stored meanwhile has it; it is only out of sight.
  element.style.opacity = '0'
  element.parentElement?.append(input)
  input.focus()
  input.select()

  const take = () => {
    line[label.set](input.value)
    data.style.descInfo = { ...data.style.descInfo, [label.text]: input.value }
  }
  const finish = () => {
    input.remove()
    element.style.opacity = ''
    data.enableEdit = false
    canvas.viewData.enableEdit = false
    if (canvas.closed) return
    take()
    canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
  }
  input.addEventListener('input', () => {
    take()
    // The label takes the text with the next picture.
    requestAnimationFrame(fit)
  })
  input.addEventListener('keydown', ({ key, isComposing }) => {
    // While text is being composed the key belongs to the input method.
    if ((key === 'Enter' || key === 'Escape') && !isComposing) input.blur()
  })
  // Removing a focused field ends its focus once more.
  input.addEventListener('blur', finish, { once: true })
}
