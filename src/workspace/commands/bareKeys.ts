// Keys that no command has.
import { CanvasMode } from '@/model'
import { commands, currentPlace, isOffered, runCommand } from '.'

/** Text is written into the node that is selected alone; Escape leaves a mode first, then the selection. */
export function pressBareKey({ key, ctrlKey, metaKey, altKey }: KeyboardEvent) {
  const place = currentPlace()
  if (!place || ctrlKey || metaKey || altKey) return
  const { canvas } = place
  if (key === 'Escape') {
    if (canvas.viewData.mode === CanvasMode.SMART) canvas.unselectAll()
    else canvas.updateMode(CanvasMode.SMART)
    return
  }
  // An input method hands its first key over as "Process".
  const isText = key === 'Process' || ([...key].length === 1 && key !== ' ')
  const alone = place.node && !canvas.factory.multiSelected.value
  // The field has the focus before the browser writes the sign.
  if (isText && alone && isOffered(commands.editNodeText, place)) runCommand(commands.editNodeText)
}
