import { nextTick } from 'vue'
import { CanvasDataCacheManager, canvasClasses, DrawCanvas, FlowFactory } from '@/canvas'
import { type DiagramType, paletteState } from '@/model'
import { isDesktopBuild } from '@/base/config'
import { openDrawing } from './openDrawing'

/**
 * Makes a drawing one of another kind: each kind has a canvas of its own, so the drawing is opened again. In the
 * browser it gets a new id, and the old one goes when the new one is stored. On the desktop it keeps its id, by which
 * the program knows the drawing's file. Its undo history starts anew, unless what was there before is to come back.
 */
export async function switchKind(canvas: DrawCanvas, kind: DiagramType, keepHistory = false) {
  const { factory } = FlowFactory
  const { canvasInfos } = factory.manageData
  const place = canvasInfos.findIndex(({ id }) => id === canvas.id)
  if (!canvas.viewData.imported || place < 0 || isOfKind(canvas, kind)) return

  const { step, head, last, current } = canvas.stateManager
  const history = keepHistory && { step, head, last, current }
  paletteState.removedInitGroupTypes.clear()
  canvas.updateDiagramType(kind)
  const document = canvas.generateExportObjectData()
  if (isDesktopBuild) {
    factory.removeCanvasInfoById(canvas.id)
    await nextTick() // its view lets go of it
    openDrawing(document, { kind, loaded: ({ stateManager }) => Object.assign(stateManager, history) })
  } else {
    openDrawing(document, {
      kind,
      copy: true,
      loaded(reopened) {
        Object.assign(reopened.stateManager, history)
        reopened.cacheManager.replacing = true
        reopened.store()
        if (reopened.storeNow() || takeRoomOf(canvas, reopened)) factory.removeActiveCanvasById([canvas.id])
        else factory.removeCanvasInfoById(canvas.id)
        reopened.cacheManager.replacing = false
      },
    })
  }
  canvasInfos.splice(place, 0, canvasInfos.pop()!)
}

/** A large drawing may not find room beside its former self: it is stored in its place, or not at all. */
function takeRoomOf(canvas: DrawCanvas, reopened: DrawCanvas): boolean {
  const text = canvas.generateExportData()
  CanvasDataCacheManager.remove(canvas.id)
  const stored = reopened.storeNow()
  if (!stored) CanvasDataCacheManager.set(canvas.id, canvas.name, text)
  return stored
}

/** A document that was read into an open canvas can have brought a kind without its canvas. */
const isOfKind = (canvas: DrawCanvas, kind: DiagramType) =>
  kind === canvas.viewData.diagramType && canvas.constructor === (canvasClasses.get(kind) ?? DrawCanvas)
