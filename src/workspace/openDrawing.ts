import { type DrawCanvas, type DrawingDocument, FlowFactory } from '@/canvas'
import type { DiagramType } from '@/model'
import { isDrawingId } from '@/base/keys'

interface OpenOptions {
  /** The kind whose canvas it gets; the document's own when absent. */
  kind?: DiagramType
  /** As a drawing of its own: it and all that is in it get fresh ids. */
  copy?: boolean
  loaded?: (canvas: DrawCanvas) => void
}

/**
 * Opens a document in a tab and brings it to the front; a drawing that has a tab already is only shown. A drawing is
 * read when its tab is first in front, and `viewData.imported` tells when that has ended, well or not.
 */
export function openDrawing(document: DrawingDocument, { kind, copy, loaded }: OpenOptions = {}): DrawCanvas {
  const { factory } = FlowFactory
  const open = !copy && factory.isCurrentOpened(document.id) && factory.getCanvasById(document.id)
  if (open) {
    factory.setActiveCanvas(open)
    return open
  }
  const canvas = factory.createHistoryCanvas(document, kind, copy || !isDrawingId(document.id), loaded)
  factory.setActiveCanvas(canvas, document.data.viewData?.name)
  return canvas
}
