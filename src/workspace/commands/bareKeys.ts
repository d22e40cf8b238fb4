// Keys that no command has.
import { CanvasMode } from '@/model'
import { commands, currentPlace, isOffered, runCommand } from '.'
import type { Command, Place } from './Command'

/** The code of each key that an input method takes. */
const COMPOSED = 229

/** The field in which an input method begins, while nothing is being written yet. */
export const standsBy = (target: EventTarget | null) =>
  target instanceof HTMLElement && 'standsBy' in target.dataset

/**
 * Text is written into the node or line that is selected alone, F2 and Enter open it; Escape leaves a mode first, then the
 * selection.
 */
export function pressBareKey(event: KeyboardEvent) {
  const { key, ctrlKey, metaKey, altKey, target } = event
  const place = currentPlace()
  if (!place || ctrlKey || metaKey || altKey) return
  // An input method has the key: what comes of it arrives by itself.
  if (event.keyCode === COMPOSED) return
  const { canvas } = place
  // Words typed at what takes no text would scroll the drawing away.
  if (key === ' ' && (target === document.body || standsBy(target))) event.preventDefault()
  if (key === 'Escape') {
    if (canvas.viewData.mode === CanvasMode.SMART) canvas.unselectAll()
    else canvas.updateMode(CanvasMode.SMART)
    return
  }
  const opens = key === 'F2' || (key === 'Enter' && !isOnControl(event))
  const isText = [...key].length === 1 && key !== ' '
  if ((isText || opens) && openText() && opens) event.preventDefault()
}

/** What opens the text of the node or line that is selected alone, if it takes any. */
function opener(): [Command, Place] | undefined {
  const place = currentPlace()
  if (!place) return
  const { selectNodes, selectConnectors } = place.canvas.data!
  if (!selectNodes.length && selectConnectors.length === 1)
    return [commands.editLineText, { canvas: place.canvas, line: selectConnectors[0] }]
  if (place.node && selectNodes.length === 1 && isOffered(commands.editNodeText, place))
    return [commands.editNodeText, place]
}

export const takesText = () => !!opener()

/** Opens that text in time for what the browser writes there. */
export function openText(): boolean {
  const found = opener()
  if (!found) return false
  runCommand(...found)
  const { writing } = found[1].canvas
  if (writing.value) writing.value.byKey = true
  return true
}

/** Enter presses what has the focus. */
const isOnControl = ({ target }: KeyboardEvent) =>
  !!(target as Element).closest?.('a, button, [role="button"], [role="tab"]')
