import { watch } from 'vue'
import { type DrawCanvas, FlowFactory, mergeDocuments } from '@/canvas'
import { OPENED_CANVAS, USER_COMPONENTS } from '@/base/keys'
import { Debouncer } from '@/base/timing'

const idsOf = (text: string | null): string[] => {
  try {
    const ids = JSON.parse(text ?? '')
    return Array.isArray(ids) ? ids : []
  } catch {
    return []
  }
}

/**
 * A drawing that is open here has been stored by another window: it is shown as it is now, so that the next change
 * here does not undo what was done there. Undo leads back to the state before.
 */
async function followDrawing(canvas: DrawCanvas, text: string) {
  const document = JSON.parse(text)
  const { storedText } = canvas
  canvas.storedText = undefined
  if (canvas.viewData.deleted) noteDeletion(canvas, false)
  if (canvas.unread) {
    canvas.unread = document
    return
  }
  // One that is just being read is brought up to date afterwards.
  if (!canvas.viewData.imported) {
    await new Promise((read) => watch(() => canvas.viewData.imported, read, { once: true }))
  }
  // A thumbnail that waits is no change: its text shows the drawing as it was.
  if (canvas.onlyThumbnailWaits) canvas.unstored = undefined
  if (!canvas.lineLineInstance || canvas.closed) return
  const { unstored } = canvas
  if (unstored === undefined) return canvas.followDocument(document)
  // What waits here goes on top of what was stored there, not over it.
  if (!storedText) return
  const merged = mergeDocuments(JSON.parse(storedText), JSON.parse(unstored), document)
  canvas.unstored = undefined
  await canvas.followDocument(merged)
  canvas.storedText = undefined
  canvas.store()
}

/** Of a drawing that another window has deleted the open one is all that is left. */
function noteDeletion(canvas: DrawCanvas, deleted = true) {
  const { viewData } = canvas
  canvas.storedText = undefined
  viewData.deleted = deleted
  viewData.saved = !deleted
}

/** Follows which drawings other windows have open, and takes back this window's list when it goes. */
export function watchOtherWindows() {
  const { factory } = FlowFactory
  // Once for all that the other window deletes.
  const storeRefusedSoon = Debouncer.use(() => factory.storeRefused(), 300)
  const changed = ({ key, oldValue, newValue }: StorageEvent) => {
    if (key === USER_COMPONENTS) factory.userComponentManager.init()
    // Without a key everything has been deleted.
    for (const { id } of factory.manageData.canvasInfos) {
      const canvas = key === id || !key ? factory.getCanvasById(id) : undefined
      if (canvas && newValue) void followDrawing(canvas, newValue)
      else if (canvas) noteDeletion(canvas)
    }
    if (key !== OPENED_CANVAS) {
      if ((newValue ?? '').length < (oldValue ?? '').length) storeRefusedSoon()
      return
    }
    const opened = idsOf(newValue)
    factory.mergeOpenedCanvasIds(
      opened,
      idsOf(oldValue).filter((id) => !opened.includes(id)),
    )
  }
  const leave = () => factory.clearActiveCanvas()
  // A page that the browser has kept comes back without its tabs.
  const comeBack = ({ persisted }: PageTransitionEvent) => persisted && location.reload()
  addEventListener('storage', changed)
  addEventListener('pagehide', leave)
  addEventListener('pageshow', comeBack)
  return () => {
    removeEventListener('storage', changed)
    removeEventListener('pagehide', leave)
    removeEventListener('pageshow', comeBack)
  }
}
