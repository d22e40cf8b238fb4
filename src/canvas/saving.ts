import { CanvasMode } from '@/model'
import { t } from '@/plugins/locales'
import { toast } from '@/shell/toast'
import type { DrawCanvas } from './DrawCanvas'
import type { Snapshot } from './Snapshot'

/**
 * Stores the drawing as it is; answers whether it was written. A preview, a closed canvas and one that is being
 * rebuilt are never stored.
 */
export function store(canvas: DrawCanvas, state?: Snapshot): boolean {
  const { viewData } = canvas
  if (canvas.closed || canvas.importing || viewData.mode === CanvasMode.PREVIEW) return false
  viewData.saved = false
  canvas.stored = canvas.cacheManager.save((state ?? canvas.snapshot()).text)
  // What a full store refused is never shown as saved.
  canvas.later(() => (viewData.saved = canvas.stored), 1000)
  return canvas.stored
}

/** The user's own save: stores the drawing at once, and again with its new thumbnail. */
export function save(canvas: DrawCanvas): void {
  if (!canvas.store()) return
  toast.info(t('暂存设计图成功!'))
  canvas.updateSmallPreviewImg(() => canvas.store())
}
