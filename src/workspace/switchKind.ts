import { nextTick, watch } from 'vue'
import { canvasClasses, DrawCanvas, FlowFactory } from '@/canvas'
import { type DiagramType, paletteState } from '@/model'
import { isDesktopBuild } from '@/base/config'
import { openDrawing } from './openDrawing'
import { useActiveCanvas } from './useActiveCanvas'

/**
 * Makes a drawing one of another kind: each kind has a canvas of its own, so the drawing is opened again, with what it
 * was before. In the browser it gets a new id, and the old one goes when the new one is stored. On the desktop it keeps
 * its id, by which the program knows the drawing's file.
 */
export async function switchKind(canvas: DrawCanvas, kind: DiagramType) {
  const { factory } = FlowFactory
  const { canvasInfos } = factory.manageData
  const place = canvasInfos.findIndex(({ id }) => id === canvas.id)
  if (!canvas.viewData.imported || place < 0 || isOfKind(canvas, kind)) return

  paletteState.removedInitGroupTypes.clear()
  // A document or an undone step brings its kind along, and its own lines.
  if (kind !== canvas.viewData.diagramType) canvas.updateDiagramType(kind)
  const document = canvas.generateExportObjectData()
  const { step, head, last, current } = canvas.stateManager
  const takeHistory = (reopened: DrawCanvas) => {
    Object.assign(reopened.stateManager, { step, head, last, current })
    reopened.origin = canvas.origin
    reopened.pushState('shown')
  }
  if (isDesktopBuild) {
    factory.removeCanvasInfoById(canvas.id)
    await nextTick() // its view lets go of it
    openDrawing(document, { kind, loaded: takeHistory })
  } else {
    openDrawing(document, {
      kind,
      copy: true,
      loaded(reopened) {
        takeHistory(reopened)
        // One that a full store has never taken stands for its own former self.
        reopened.cacheManager.replaces = canvas.cacheManager.replaces ?? canvas.id
        reopened.store()
        if (reopened.storeNow()) factory.removeActiveCanvasById([canvas.id])
        else factory.removeCanvasInfoById(canvas.id)
      },
    })
  }
  canvasInfos.splice(place, 0, canvasInfos.pop()!)
}

/** A document that is read into an open canvas, and a step that is undone, can bring a kind without its canvas. */
export function followKind() {
  const canvas = useActiveCanvas()
  watch(
    () => canvas.value?.viewData.imported && canvas.value.viewData.diagramType,
    (kind) => kind && void switchKind(canvas.value!, kind),
  )
}

const isOfKind = (canvas: DrawCanvas, kind: DiagramType) =>
  kind === canvas.viewData.diagramType && canvas.constructor === (canvasClasses.get(kind) ?? DrawCanvas)
