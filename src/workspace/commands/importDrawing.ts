import { CanvasDataCacheManager, type DrawCanvas, type DrawingDocument, ExportUtil } from '@/canvas'
import { t } from '@/plugins/locales'
import { toast } from '@/shell/toast'
import { openDrawing } from '../openDrawing'
import { switchKind } from '../switchKind'

/** Opens a file that the user picks in a tab of its own. A drawing that is open or stored already gets a copy. */
export function importAsTab() {
  ExportUtil.uploadJsonFile((value) => {
    const document = value as DrawingDocument | null
    if (!document?.data?.canvasData && !document?.data?.linelineData) {
      toast.info(t('导入失败，数据格式异常！'))
      return
    }
    openDrawing(document, { copy: !!CanvasDataCacheManager.get(document.id) })
  })
}

/** Puts a file that the user picks in the place of what a canvas shows. */
export function importInto(canvas: DrawCanvas) {
  ExportUtil.uploadJsonFile(async (document) => {
    if (await canvas.recoverDataFromJsonObj(document)) await switchKind(canvas, canvas.viewData.diagramType)
  })
}
