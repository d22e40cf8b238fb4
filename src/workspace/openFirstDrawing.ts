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

/** Opens the text that another screen has left in the page's store under a drawing's id. */
function openHandedOver(id: string): boolean {
  const document = asDocument(LocalStore.get(id, true))
  if (!document) return false
  const { factory } = FlowFactory
  const opened: string | undefined = history.state?.opened
  const copy = !!LocalStore.get(id)
  // The page was loaded again: what the drawing has become since counts, not the text it came from.
  if (copy && opened) return opened === id && openStored(id)
  if (!copy) {
    const open = factory.isCurrentOpened(document.id) && factory.getCanvasById(document.id)
    if (open) void open.recoverDataFromJsonObj(document)
    openDrawing(document)
  } else {
    document.data.viewData = { ...document.data.viewData, name: `copyFrom_${id}` }
    paletteState.removedInitGroupTypes.clear()
    openDrawing(document, { copy })
  }
  history.replaceState({ ...history.state, opened: copy ? 'copy' : id }, '')
  return true
}

const asDocument = (value: unknown) => {
  const document = value as DrawingDocument | null
  return document?.data && typeof document.data === 'object' ? document : undefined
}
