import type { DrawingDocument } from '@/canvas'
import { decoded } from '@/base/decoded'
import { SELECTED_DRAWING_ID } from '@/base/keys'
import { router } from '@/shell/router'
import { LocalStore } from '@/base/storage'

// Screens hand a drawing to the next one as text in the page's own store, under the drawing's id. That store is
// small, and on the desktop lives as long as the window: only the drawing handed over last stays in it, and the one
// that the page shows, for when it is loaded again.
const HANDED_OVER = 'HANDED_OVER'

/** The id in the address of a preview screen. */
export const shownId = () => decoded(router.currentRoute.value.params.templateId)

function leave(id: string, text: string): boolean {
  const before: string[] = [LocalStore.get(HANDED_OVER, true) ?? []].flat().map(String)
  const kept = before.filter((other) => other === shownId() && other !== id)
  for (const other of before) if (!kept.includes(other)) LocalStore.remove(other, true)
  return LocalStore.set(id, text, true) && LocalStore.set(HANDED_OVER, [...kept, id], true)
}

/** Starts a drawing in the workspace from a document. */
export function openCopy(id: string, text: string) {
  if (leave(id, text))
    void router.push({ name: 'DrawWorkspace', query: { templateId: encodeURIComponent(id) } })
}

/** Opens a stored drawing itself in the workspace. */
export function openStored(id: string) {
  if (LocalStore.set(SELECTED_DRAWING_ID, id, true)) void router.push({ name: 'DrawWorkspace' })
}

let previewed = -Infinity

/**
 * Shows a document on one of the preview screens: in a window of its own, on the desktop in the one there is. A
 * double-click opens one window.
 */
export function openPreview(name: 'TemplatePreview' | 'DrawingPreview', id: string, text: string) {
  if (performance.now() - previewed < 500 || !leave(id, text)) return
  previewed = performance.now()
  window.open(router.resolve({ name, params: { templateId: encodeURIComponent(id) } }).href, '_blank')
}

/** The document that a preview screen was opened with; none when its address was typed or is an old one. */
export function handedOver(): DrawingDocument | undefined {
  const document = LocalStore.get(shownId(), true)
  return document?.id && document.data?.viewData ? document : undefined
}
