import {
  CanvasDataCacheManager,
  checkDocument,
  type DrawingDocument,
  ExportUtil,
  FlowFactory,
} from '@/canvas'
import { t } from '@/plugins/locales'
import { toast } from '@/base/toast'
import { openDrawing } from '../openDrawing'

/** Opens a file that the user picks in a tab of its own. A drawing that is open or stored already gets a copy. */
export function importAsTab() {
  ExportUtil.uploadJsonFile((file) => {
    const document = read(file)
    if (document) openDrawing(document, { copy: isKnown(document.id) })
    else toast.info(t('导入失败，数据格式异常！'))
  })
}

const isKnown = (id: string) => FlowFactory.factory.isCurrentOpened(id) || !!CanvasDataCacheManager.get(id)

function read(file: unknown): DrawingDocument | undefined {
  try {
    const { view } = checkDocument(file)
    const { id, data } = file as DrawingDocument
    return { id, data: { ...data, viewData: view } }
  } catch (error) {
    console.warn(error)
    return undefined
  }
}
