// Drawings come out of the store and into it as files: one in a .zorva file, any number in a .bzorva file.
import { CanvasDataCacheManager } from '@/canvas/CanvasDataCacheManager'
import type { DrawingDocument } from '@/canvas/documentTypes'
import { ExportUtil } from '@/canvas/ExportUtil'
import { t } from '@/plugins/locales'
import { ConfirmHelper } from '@/base/confirm'
import { isDrawingId } from '@/base/keys'
import { toast } from '@/base/toast'
import { type DrawingListItem, readDrawing, storedDrawing } from './drawings'

const replaceDrawing = '相同的绘图已存在，是否导入新绘图进行替换？'

export function exportDrawingFile(drawing: DrawingListItem) {
  const document = readDrawing(drawing)
  if (document) download(`${drawing.title}.zorva`, document)
}

export function exportBatchFile(drawings: DrawingListItem[]) {
  if (!drawings.length) return toast.warning(t('您还未选择绘图!'))
  const documents = drawings.map(({ id }) => storedDrawing(id)).filter((document) => !!document)
  if (documents.length) download('BatchDrawings.bzorva', documents)
  if (documents.length < drawings.length) drawings.filter(({ id }) => !storedDrawing(id)).forEach(readDrawing)
}

const download = (name: string, value: unknown) =>
  ExportUtil.download(name, ExportUtil.stringToJsonBlob(JSON.stringify(value)))

export function importDrawingFile(imported: () => void) {
  ExportUtil.uploadJsonFile((value) => void take(value && [value], imported), 'zorva')
}

export function importBatchFile(imported: () => void) {
  ExportUtil.uploadJsonFile((value) => void take(value, imported), 'bzorva')
}

async function take(value: unknown, imported: () => void) {
  if (!value) return
  if (!Array.isArray(value) || !value.every(isDrawing)) return toast.info(t('导入失败，数据格式异常！'))
  const replaces = value.some(({ id }) => isDrawingId(id) && CanvasDataCacheManager.get(id))
  if (
    replaces &&
    !(await ConfirmHelper.operationConfirm(replaceDrawing, undefined, undefined, '确定', '取消'))
  )
    return
  CanvasDataCacheManager.importDrawings(value)
  imported()
}

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

const isDrawing = (value: unknown): value is DrawingDocument =>
  isRecord(value) && !!value.id && isRecord(value.data) && isRecord(value.data.viewData)
