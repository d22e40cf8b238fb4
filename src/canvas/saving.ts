import { CanvasMode } from '@/model'
import { t } from '@/plugins/locales'
import { isDesktopBuild } from '@/base/config'
import { toast } from '@/base/toast'
import { snapshot } from './document'
import type { DrawCanvas } from './DrawCanvas'
import { thumbnailOf, updateSmallPreviewImg } from './smallPictures'
import type { Snapshot } from './Snapshot'

/**
 * The browser's storage takes up to a second for a text of some megabytes: larger drawings wait until the hands rest.
 * The desktop program's store is quick, and can't be reached any more while the window closes.
 */
const mayWait = (text: string) => !isDesktopBuild && text.length >= 500_000

/** One that is changed without a pause is stored this often. */
const LONGEST_WAIT = 2000

/** Notes what is to be stored. */
function take(canvas: DrawCanvas, state?: Snapshot): string | undefined {
  // A preview, a closed canvas, and one that is being rebuilt or waits for its drawing are never stored.
  const { imported, mode } = canvas.viewData
  if (canvas.closed || canvas.importing || !imported || mode === CanvasMode.PREVIEW) return
  const { text } = state ?? snapshot(canvas)
  // Who only leaves a text has changed nothing: what another window stores at that moment must not wait behind it.
  if (text === canvas.storedText && canvas.unstored === undefined) return
  canvas.viewData.saved = canvas.onlyThumbnailWaits = false
  canvas.whole = undefined
  canvas.changedAt = Date.now()
  canvas.waitsSince ??= canvas.changedAt
  return (canvas.unstored = text)
}

/** Stores a state of the drawing: at once, or a large drawing when its changes pause. */
export function store(canvas: DrawCanvas, state?: Snapshot): void {
  const text = take(canvas, state)
  if (!text) return
  if (mayWait(text) && Date.now() - canvas.waitsSince! < LONGEST_WAIT) canvas.storeSoon()
  else storeNow(canvas)
  canvas.thumbnailDue = true
  canvas.renewThumbnailSoon()
}

/** The lists of drawings show them as they are. The thumbnail of a large one is written with what comes next. */
export function renewThumbnail(canvas: DrawCanvas): void {
  if (canvas.closed || canvas.importing || canvas.unstored !== undefined || !canvas.canvasElement()) return
  if (canvas.viewData.deleted) return
  if (!canvas.atRest || canvas.viewData.enableEdit) return canvas.renewThumbnailSoon()
  const before = canvas.smallPreviewImgUrl
  canvas.thumbnailDue = false
  updateSmallPreviewImg(canvas, (picture) => {
    if (picture === before || canvas.unstored !== undefined) return
    // A picture alone is not worth writing over what another window may be storing at this moment.
    if (!canvas.factory.pickUnopenedCanvas([canvas.id]).length) return
    canvas.unstored = snapshot(canvas).text
    canvas.onlyThumbnailWaits = true
    if (!mayWait(canvas.unstored)) storeNow(canvas)
  })
}

/** The last step before a canvas closes: who goes straight back to the lists finds the drawing as it is. */
export function storeLast(canvas: DrawCanvas): void {
  if (
    canvas.thumbnailDue &&
    !canvas.viewData.deleted &&
    canvas.factory.pickUnopenedCanvas([canvas.id]).length
  ) {
    try {
      canvas.smallPreviewImgUrl = thumbnailOf(canvas)
      canvas.unstored = snapshot(canvas).text
    } catch (error) {
      console.warn(error)
    }
  }
  storeNow(canvas)
}

/** Writes what waits to be stored; answers whether the store holds the drawing as it is. */
export function storeNow(canvas: DrawCanvas): boolean {
  const { unstored } = canvas
  if (unstored === undefined || canvas.closed) return !canvas.closed && !canvas.viewData.deleted
  canvas.waitsSince = undefined
  canvas.viewData.refused = !canvas.cacheManager.save(unstored)
  if (canvas.viewData.refused) return false
  canvas.storedText = unstored
  canvas.unstored = undefined
  canvas.viewData.deleted = false
  canvas.showSavedSoon()
  return true
}

/** What a full store refused is never shown as saved. */
export function showSaved({ viewData, unstored, onlyThumbnailWaits }: DrawCanvas): void {
  viewData.saved = (unstored === undefined || onlyThumbnailWaits) && !viewData.deleted
}

/** The user's own save: stores the drawing at once, and again with its new thumbnail. */
export function save(canvas: DrawCanvas): void {
  // Whoever asks is told again why it can't be.
  canvas.viewData.refused = false
  if (!take(canvas) || !storeNow(canvas)) return
  toast.info(t('暂存设计图成功!'))
  updateSmallPreviewImg(canvas, () => store(canvas))
}
