import { type DrawingDocument, FlowFactory } from '@/canvas'
import { paletteState } from '@/model'
import { decoded } from '@/base/decoded'
import { SELECTED_DRAWING_ID } from '@/base/keys'
import { router } from '@/shell/router'
import { LocalStore } from '@/base/storage'
import { openDefaultDrawing, openDrawing } from './openDrawing'

/** Decides what the workspace shows when it is entered: what another screen has handed over, or the last drawing. */
export function openFirstDrawing() {
  const { factory } = FlowFactory
  const chosen = LocalStore.get(SELECTED_DRAWING_ID, true)
  if (chosen) {
    LocalStore.remove(SELECTED_DRAWING_ID, true)
    if (!openStored(String(chosen))) void openDefaultDrawing()
    return
  }
  const { templateId } = router.currentRoute.value.query
  if (templateId && openHandedOver(decoded(templateId))) return
  if (!factory.activeCanvasInstance() || !factory.manageData.canvasInfos.length) void openDefaultDrawing()
}

function openStored(id: string): boolean {
  const document = asDocument(LocalStore.get(id))
  if (document) openDrawing(document)
  return !!document
}

/** Starts a drawing of its own from the text that another screen has left in the page's store. */
function openHandedOver(id: string): boolean {
  const document = asDocument(LocalStore.get(id, true))
  if (!document) return false
  // The page was loaded again: what the drawing has become since counts, not the text it came from.
  const opened: string | undefined = history.state?.opened
  if (opened) return openStored(opened)
  if (LocalStore.has(id)) document.data.viewData = { ...document.data.viewData, name: `copyFrom_${id}` }
  paletteState.removedInitGroupTypes.clear()
  const canvas = openDrawing(document, { copy: true })
  history.replaceState({ ...history.state, opened: canvas.id }, '')
  return true
}

const asDocument = (value: unknown) => {
  const document = value as DrawingDocument | null
  return document?.data && typeof document.data === 'object' ? document : undefined
}
