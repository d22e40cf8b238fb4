import type { LabelPosition, SvgConnectorLine } from '@/lines'
import { NodeEvent } from '@/model'
import type { DrawCanvas } from './DrawCanvas'

const labels = {
  start: { text: 'startDesc', element: 'startDescElement', set: 'setStartDesc' },
  middle: { text: 'middleDesc', element: 'middleDescElement', set: 'setMiddleDesc' },
  end: { text: 'endDesc', element: 'endDescElement', set: 'setEndDesc' },
} as const

const MIN_WIDTH = 100

/** Puts a text field over a label of a line; leaving the field takes the text. */
export function editLabel(canvas: DrawCanvas, line?: SvgConnectorLine, position: LabelPosition = 'middle') {
  const connector = line && canvas.getLineById(line.id)
  if (!connector || connector.data.enableEdit) return
  const { data } = connector
  const label = labels[position]
  const element = line[label.element]
  data.enableEdit = true
  canvas.viewData.enableEdit = true

  const input = document.createElement('input')
  input.className = 'el-input__inner line-label-input'
  input.value = line[label.text] ?? ''
  input.style.cssText = element.style.cssText
  input.style.visibility = 'visible'
  const { offsetWidth: width, offsetLeft: left } = element
  input.style.width = `${Math.max(width, MIN_WIDTH)}px`
  if (width < MIN_WIDTH) input.style.left = `${left - (MIN_WIDTH - width) / 2}px`
  // Neither the canvas nor the line under the field takes part.
  input.addEventListener('click', (event) => event.stopPropagation())
  for (const press of ['pointerdown', 'mousedown']) {
    input.addEventListener(press, (event) => event.stopImmediatePropagation())
  }

  line[label.set]('', false)
  element.parentElement?.append(input)
  input.focus()
  input.select()

  const finish = () => {
    const text = input.value
    input.remove()
    data.enableEdit = false
    canvas.viewData.enableEdit = false
    if (canvas.closed) return
    line[label.set](text)
    data.style.descInfo = { ...data.style.descInfo, [label.text]: text }
    canvas.emit(NodeEvent.PROCESS_DATA_UPDATE, { repaint: false })
  }
  // Removing a focused field ends its focus once more.
  input.addEventListener('blur', finish, { once: true })
}
