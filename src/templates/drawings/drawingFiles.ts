// Drawings come out of the store and into it as files: one in a .zorva file, any number in a .bzorva file.
import { CanvasDataCacheManager, titleOf } from '@/canvas/CanvasDataCacheManager'
import type { DrawingDocument } from '@/canvas/documentTypes'
import { ExportUtil } from '@/canvas/ExportUtil'
import { t } from '@/plugins/locales'
import { ConfirmHelper } from '@/base/confirm'
import { isDrawingId } from '@/base/keys'
import { offerUndo } from '@/base/offerUndo'
import { toast } from '@/base/toast'
import { type DrawingListItem, readDrawing, storedDrawing } from './drawings'

/**
 * The file is named after the title in the list row, while its contents are read from the store at
 * this moment. A lost drawing gives no file: readDrawing has already told the user.
 */
export function exportDrawingFile(drawing: DrawingListItem) {
  const document = readDrawing(drawing)
  if (document) download(`${drawing.title}.zorva`, document)
}

/**
 * Lost drawings don't stop the export. Of five chosen with two lost, three go into the file; the
 * second pass runs readDrawing on the other two only for its warning, as storedDrawing says
 * nothing.
 */
export function exportBatchFile(drawings: DrawingListItem[]) {
  if (!drawings.length) return toast.warning(t('您还未选择绘图!'))
  const documents = drawings.map(({ id }) => storedDrawing(id)).filter((document) => !!document)
  if (documents.length) download('BatchDrawings.bzorva', documents)
  if (documents.length < drawings.length) drawings.filter(({ id }) => !storedDrawing(id)).forEach(readDrawing)
}

const download = (name: string, value: unknown) =>
  ExportUtil.download(name, ExportUtil.stringToJsonBlob(JSON.stringify(value)))

/**
 * The single document is wrapped in an array, so that both kinds of file take the same way through
 * take().
 */
export function importDrawingFile(imported: () => void) {
  ExportUtil.uploadJsonFile((value) => void take([value], imported), 'zorva')
}

export function importBatchFile(imported: () => void) {
  ExportUtil.uploadJsonFile((value) => void take(value, imported), 'bzorva')
}

/**
 * Sorts out what can be read, asks about what would be replaced, stores the rest and offers the
 * way back. Each early return leaves the store as it was.
 */
async function take(value: unknown, imported: () => void) {
  // One entry of the wrong shape empties the whole list, which ends in the failure message below,
  // as does an empty array.
  const drawings = Array.isArray(value) && value.every(isDrawing) ? value : []
  const { checkDocument } = await import('@/canvas')
  const [readable, unreadable] = [[], []] as DrawingDocument[][]
  for (const drawing of drawings) {
    try {
      // Refuses by throwing, so the try stands inside the loop: one bad drawing is set aside and
      // the others still come in.
      checkDocument(drawing)
      readable.push(drawing)
    } catch (error) {
      console.warn(error)
      unreadable.push(drawing)
    }
  }
  if (!readable.length) return toast.info(t('导入失败，数据格式异常！'))
  const chosen = await withoutUnwanted(readable)
  if (!chosen.length) return
  // Both must come before importDrawings: afterwards the store would answer with the new drawings,
  // and their names would be shown as the replaced ones.
  const replaced = presentOf(chosen)
  const putBack = CanvasDataCacheManager.keep(...replaced.map(({ id }) => id))
  // What importDrawings hands back is named to the user together with the unreadable ones.
  const refused = [...unreadable, ...CanvasDataCacheManager.importDrawings(chosen)]
  if (refused.length) toast.warning(`${t('没有导入的绘图：')}${namesOf(refused)}`)
  imported()
  if (!replaced.length) return
  offerUndo(`${t('已替换的绘图：')}${namesOf(replaced)}`, putBack)
}

/** The drawings that the store has in the place of these. They may have got other names since. */
const presentOf = (documents: DrawingDocument[]): DrawingDocument[] =>
  documents.flatMap(({ id }) => (isDrawingId(id) && CanvasDataCacheManager.get(id)) || [])

/** What the user wants of the drawings in a file: those that are stored already may have changed since. */
async function withoutUnwanted(documents: DrawingDocument[]): Promise<DrawingDocument[]> {
  const stored = presentOf(documents)
  const missing = documents.filter(({ id }) => !stored.some((present) => present.id === id))
  if (!stored.length) return documents
  if (!missing.length && stored.length === 1) {
    const question = () => `${t('相同的绘图已存在，是否导入新绘图进行替换？')}\n${namesOf(stored)}`
    const replaces = await ConfirmHelper.operationConfirm(
      question,
      undefined,
      undefined,
      '确定',
      '取消',
      true,
    )
    return replaces ? documents : []
  }
  const question = `${t('文件中的这些绘图已经存在，替换后它们现在的内容将会丢失：')}\n${namesOf(stored)}`
  const replace = `${t('全部替换')} (${stored.length})`
  const onlyMissing = `${t('只导入缺少的绘图')} (${missing.length})`
  // The first button changes its meaning: with missing drawings "ok" brings only those, without
  // any it replaces. For a file of five with two stored, "ok" imports three and the other button
  // all five.
  const answer = await (missing.length
    ? ConfirmHelper.choose(question, onlyMissing, replace)
    : ConfirmHelper.choose(question, replace, undefined, true))
  if (!answer) return []
  return answer === 'ok' && missing.length ? missing : documents
}

/** The names of drawings, the first ones when there are many. */
function namesOf(documents: DrawingDocument[]): string {
  // Eleven drawings give eight names and "… (+3)".
  const names = documents.slice(0, 8).map(({ data }) => titleOf(data.viewData) || t('未命名设计图'))
  const more = documents.length - names.length
  return names.join(', ') + (more ? ` … (+${more})` : '')
}

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/**
 * Only the shape that the code here relies on: namesOf reads viewData without asking. The id may
 * be any truthy value, so presentOf tests it again.
 */
const isDrawing = (value: unknown): value is DrawingDocument =>
  isRecord(value) && !!value.id && isRecord(value.data) && isRecord(value.data.viewData)
