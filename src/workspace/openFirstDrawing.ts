import { type DrawingDocument, FlowFactory } from '@/canvas'
import { paletteState } from '@/model'
import { t } from '@/plugins/locales'
import { decoded } from '@/base/decoded'
import { SELECTED_DRAWING_ID } from '@/base/keys'
import { router } from '@/shell/router'
import { LocalStore } from '@/base/storage'
import { toast } from '@/base/toast'
import { openDefaultDrawing, openDrawing } from './openDrawing'

/** Decides what the workspace shows when it is entered: what another screen has handed over, or the last drawing. */
export function openFirstDrawing() {
  const { factory } = FlowFactory
  const chosen = LocalStore.get(SELECTED_DRAWING_ID, true)
  if (chosen) {
    LocalStore.remove(SELECTED_DRAWING_ID, true)
    return openStored(String(chosen))
  }
  const { templateId } = router.currentRoute.value.query
  if (templateId && openHandedOver(decoded(templateId))) return
  if (!factory.activeCanvasInstance() || !factory.manageData.canvasInfos.length) void openDefaultDrawing()
}

/** Who has chosen a drawing that is gone must not find himself in another one. */
function openStored(id: string) {
  const document = asDocument(LocalStore.get(id))
  if (document) return void openDrawing(document)
  toast.warning(t('该绘图已被删除或无法读取!'))
  void router.replace({ name: 'UserDrawing' })
}

/** Starts a drawing of its own from the text that another screen has left in the page's store. */
function openHandedOver(id: string): boolean {
  const document = asDocument(LocalStore.get(id, true))
  if (!document) return false
  // The page was loaded again: what the drawing has become since counts, not the text it came from.
  const opened: string | undefined = history.state?.opened
  if (opened) {
    openStored(opened)
    return true
  }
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
