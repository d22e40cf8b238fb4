import { CanvasDataCacheManager, type StoredViewData } from '@/canvas'

export interface StoredDrawing {
  id: string
  title: string
  crtTime: number
  lastTime: number
  /** Absent when the drawing itself is lost. */
  view?: StoredViewData
}

/** The drawings in the store. It reads them all: once a dialog, not at each redraw. */
export const readStoredDrawings = (): StoredDrawing[] =>
  [...CanvasDataCacheManager.loadInstances().values()].map((entry) => ({
    ...entry,
    view: CanvasDataCacheManager.get(entry.id)?.data?.viewData,
  }))
