import { watch } from 'vue'
import { type DrawingDocument, FlowFactory } from '@/canvas'
import { paletteState } from '@/model'
import { t } from '@/plugins/locales'
import { decoded } from '@/base/decoded'
import { SELECTED_DRAWING_ID } from '@/base/keys'
import { router } from '@/shell/router'
import { LocalStore } from '@/base/storage'
import { toast } from '@/base/toast'
import { openDrawing } from './openDrawing'

/**
 * Decides what the workspace shows when it is entered: what another screen has handed over, the drawing that was in
 * front when the page was loaded again, or the last one.
 */
export function openFirstDrawing() {
  const { factory } = FlowFactory
  const chosen = LocalStore.get(SELECTED_DRAWING_ID, true)
  if (chosen) {
    LocalStore.remove(SELECTED_DRAWING_ID, true)
    return openStored(String(chosen))
  }
  // What a drawing has become since counts, not the text it came from.
  const front: string | undefined = history.state?.front
  const { templateId } = router.currentRoute.value.query
  if (!front && templateId && openHandedOver(decoded(templateId))) return
  const isOpen = () => factory.activeCanvasInstance() && factory.manageData.canvasInfos.length
  if (isOpen()) return
  void factory.meetOtherWindows(() => {
    if (isOpen()) return
    if (front && factory.pickUnopenedCanvas([front]).length) openStored(front)
    else factory.setActiveCanvas(factory.createDefaultCanvas())
  })
}

/** Notes the drawing in front with the page's place in the history, where it outlives the page. */
export function noteFront() {
  const { manageData } = FlowFactory.factory
  watch(
    () => manageData.currentInstanceId,
    (front) => history.replaceState({ ...history.state, front }, ''),
    { immediate: true },
  )
}

/** Who has chosen a drawing that is gone must not find himself in another one. */
function openStored(id: string) {
  const document = asDocument(LocalStore.get(id))
  // Who has it open as well is to be known before anything here is stored.
  if (document) return void FlowFactory.factory.meetOtherWindows(() => void openDrawing(document))
  toast.warning(t('该绘图已被删除或无法读取!'))
  void router.replace({ name: 'UserDrawing' })
}

/** Starts a drawing of its own from the text that another screen has left in the page's store. */
function openHandedOver(id: string): boolean {
  const document = asDocument(LocalStore.get(id, true))
  if (!document) return false
  if (LocalStore.has(id)) document.data.viewData = { ...document.data.viewData, name: `copyFrom_${id}` }
  paletteState.removedInitGroupTypes.clear()
  openDrawing(document, { copy: true })
  return true
}

const asDocument = (value: unknown) => {
  const document = value as DrawingDocument | null
  return document?.data && typeof document.data === 'object' ? document : undefined
}
