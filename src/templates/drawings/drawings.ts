// The user's drawings as the list shows them, and what it changes in them. The store holds them; a drawing is read
// when something is done with it, so that nothing is overwritten that another window has stored meanwhile.
import { CanvasDataCacheManager, titleOf } from '@/canvas/CanvasDataCacheManager'
import type { DrawingDocument } from '@/canvas/documentTypes'
import type { FlowFactory } from '@/canvas/FlowFactory'
import type { DiagramType } from '@/model/diagramType'
import { t } from '@/plugins/locales'
import { ConfirmHelper } from '@/base/confirm'
import { DRAWING_INDEX } from '@/base/keys'
import { offerUndo } from '@/base/offerUndo'
import { toast } from '@/base/toast'
import type { KindFilter } from '../kinds'
import { tellChanged } from '@/base/followStore'

/** One row of the list. */
export interface DrawingListItem {
  id: string
  title: string
  /** The folder, if it is in one. */
  pkgName?: string
  typeValue?: DiagramType
  crtTime: string
  crtTimeValue: number
  checked: boolean
}

/** Every stored drawing, the latest first. */
export function readDrawingList(): DrawingListItem[] {
  return CanvasDataCacheManager.describeAll()
    .map(({ id, title, pkgName, diagramType, crtTime }) => ({
      id,
      title: String(title ?? ''),
      pkgName,
      typeValue: diagramType ?? undefined,
      crtTime: formatDrawingDate(crtTime),
      crtTimeValue: Number(crtTime) || 0,
      checked: false,
    }))
    .sort((a, b) => b.crtTimeValue - a.crtTimeValue)
}

export function formatDrawingDate(time: number | string): string {
  const value = Number(time)
  if (Number.isNaN(value)) toast.warning(t('输入参数无法识别为时间戳'))
  const date = new Date(value)
  if (Number.isNaN(date.getTime())) return ''
  return [date.getFullYear(), String(date.getMonth() + 1).padStart(2, '0'), date.getDate()].join('-')
}

/** Lets every folder pass: no text, for any text can be a folder's name. */
export const anyFolder = Symbol('all')

export interface DrawingFilter {
  text: string
  kind: KindFilter
  folder: string | typeof anyFolder
}

export function filterDrawings(drawings: DrawingListItem[], { text, kind, folder }: DrawingFilter) {
  const searched = text.trim().toLowerCase()
  return drawings.filter(
    ({ title, typeValue, pkgName }) =>
      title.toLowerCase().includes(searched) &&
      (kind === 'all' || kind === typeValue) &&
      (folder === anyFolder || folder === pkgName),
  )
}

/** The drawing as it is stored now; one that is lost is refused with a message. */
export function readDrawing({ id, title }: DrawingListItem): DrawingDocument | undefined {
  const document = storedDrawing(id)
  if (!document) toast.warning(title + t('数据已丢失，无法导入！'))
  return document
}

export function storedDrawing(id: string): DrawingDocument | undefined {
  const document = CanvasDataCacheManager.get(id)
  return document?.data?.viewData ? document : undefined
}

/** The picture of a drawing. Only pictures that lie in the drawing itself are shown. */
export function coverOf(id: string): string | undefined {
  const picture: unknown = storedDrawing(id)?.data.viewData!.smallPreviewImgUrl
  return typeof picture === 'string' && /^data:image\//.test(picture) ? picture : undefined
}

/** Puts drawings into a folder or, without a name, into none. Answers whether all of them are there. */
export function moveToFolder(drawings: DrawingListItem[], folder?: string): boolean {
  let complete = true
  for (const drawing of drawings) {
    const document = storedDrawing(drawing.id)
    if (!document) {
      CanvasDataCacheManager.moveEntry(drawing.id, folder)
      drawing.pkgName = folder
      complete = false
      continue
    }
    const { viewData = {} } = document.data
    if (folder) viewData.pkgName = folder
    else delete viewData.pkgName
    const title = titleOf(viewData)
    const newValue = JSON.stringify(document)
    if (CanvasDataCacheManager.set(drawing.id, title, newValue, false, viewData)) {
      // It may be open in this window, too.
      dispatchEvent(new StorageEvent('storage', { key: drawing.id, newValue }))
      drawing.pkgName = folder
      drawing.title = title
    } else complete = false
  }
  return complete
}

/** Deletes drawings and offers to bring them back. */
export function deleteDrawings(factory: FlowFactory, ids: string[]) {
  const restore = factory.removeActiveCanvasById(ids)
  tellChanged(DRAWING_INDEX)
  offerUndo(t('删除成功!'), restore)
}

/** Who deletes several drawings is asked. */
export async function mayDelete(count: number): Promise<boolean> {
  const question = () => `${t('选中的绘图：')}${count}${t('。是否全部删除？')}`
  return count < 2 || ConfirmHelper.operationConfirm(question, undefined, undefined, '删除', '取消', true)
}
