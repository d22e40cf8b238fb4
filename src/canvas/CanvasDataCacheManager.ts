import { DiagramType } from '@/model/diagramType'
import { t } from '@/plugins/locales'
import { isDesktopBuild } from '@/base/config'
import { ConfirmHelper } from '@/base/confirm'
import { tellChanged } from '@/base/followStore'
import { DRAWING_INDEX, isDrawingId, OPENED_CANVAS } from '@/base/keys'
import { EditorSettings } from '@/base/settings'
import { LocalStore } from '@/base/storage'
import { toast } from '@/base/toast'
import { type DrawingDocument, newDrawingId, type StoredViewData } from './documentTypes'
import type { CanvasViewData } from './viewData'

/** One stored drawing in the index. */
export interface CanvasIndexEntry {
  id: string
  title: string
  crtTime: number
  lastTime: number
  /** Kind and folder, so that lists need not read the drawing. Absent until known; null in a drawing without a kind. */
  diagramType?: DiagramType | null
  pkgName?: string
  /** It came from a file: whether it is still as it lies there. */
  asInFile?: boolean
}
type Index = Map<string, CanvasIndexEntry>

export const openedElsewhere =
  '您已经在其他页面打开了该绘图，为了避免数据不同步，请先关闭其他浏览器页面中的绘图!'
const tooManyDrawings =
  '绘图数量已经超过限制，请及时导出绘图进行备份，多余绘图数据将自动进行删除，是否立即删除历史未使用数据，释放存储空间？'

/** Where the text of a drawing that could not be read lies, until the drawing goes. */
const unreadableKey = (id: string) => `${id}_unreadable`

/** A drawing's name as lists show it. What comes from a file can be anything. */
export const titleOf = (view?: StoredViewData): string => (typeof view?.name === 'string' ? view.name : '')

function kindAndFolder({ diagramType, pkgName }: StoredViewData) {
  return {
    diagramType: diagramType && diagramType in DiagramType ? diagramType : null,
    pkgName: typeof pkgName === 'string' && pkgName ? pkgName : undefined,
  }
}

/**
 * The user's drawings in the page's persistent store: one text a drawing, and their index. No cache, whatever its public
 * name says: there is no other copy.
 */
export class CanvasDataCacheManager {
  static readonly canvasIndexCacheName = DRAWING_INDEX
  static readonly OPENED_CANVAS_NAME = OPENED_CANVAS
  static instances: Index = CanvasDataCacheManager.loadInstances()

  /** The drawing that gives way to this one, until this one is stored. */
  replaces?: string

  constructor(
    readonly canvas: { readonly id: string; readonly viewData: CanvasViewData; readonly changedAt?: number },
  ) {}

  /** Stores the canvas's document; answers whether it was written. */
  save(text: string): boolean {
    const { id, viewData, changedAt } = this.canvas
    // Several large drawings are stored when the page goes, and one of them may only have a new thumbnail.
    const lastTime = changedAt ?? CanvasDataCacheManager.instances.get(id)?.lastTime
    const former = this.replaces
    const write = () => CanvasDataCacheManager.set(id, viewData.name, text, !!former, viewData, lastTime)
    if (!former) return write()
    if (!write()) {
      // A large drawing may not find room beside its former self.
      const bringBack = CanvasDataCacheManager.remove(former)
      if (!write()) {
        bringBack()
        return false
      }
    }
    CanvasDataCacheManager.remove(former)
    this.replaces = undefined
    return true
  }

  get(id: string) {
    return CanvasDataCacheManager.get(id)
  }

  static exists(): boolean {
    return CanvasDataCacheManager.instances.size > 0 || CanvasDataCacheManager.loadInstances().size > 0
  }

  static loadInstancesFromLocal(): Index {
    const stored = LocalStore.get(DRAWING_INDEX)
    const entries = Object.entries<CanvasIndexEntry>(stored && typeof stored === 'object' ? stored : {})
    return new Map(entries.filter(([id, entry]) => entry?.id === id))
  }

  /** Stored drawings that the index lacks, because it was damaged or found no room, are entered again. */
  static loadInstances(): Index {
    const index = CanvasDataCacheManager.loadInstancesFromLocal()
    const { size } = index
    for (const id of LocalStore.keys()) {
      if (index.has(id) || !isDrawingId(id)) continue
      const document: DrawingDocument | null = LocalStore.get(id)
      if (document?.id !== id || !document.data) continue
      const now = Date.now()
      index.set(id, { id, title: titleOf(document.data.viewData), crtTime: now, lastTime: now })
    }
    if (index.size > size) CanvasDataCacheManager.writeIndex(index)
    return (CanvasDataCacheManager.instances = index)
  }

  /** The index for a list that also shows kinds and folders. What it lacks is read from the drawings, once. */
  static describeAll(): CanvasIndexEntry[] {
    const index = CanvasDataCacheManager.loadInstances()
    const vague = [...index.values()].filter(({ diagramType }) => diagramType === undefined)
    for (const entry of vague) {
      const view: StoredViewData = LocalStore.get(entry.id)?.data?.viewData
      Object.assign(entry, kindAndFolder(view ?? { diagramType: DiagramType.PLAIN_FREE_STYLE }))
    }
    if (vague.length) CanvasDataCacheManager.writeIndex(index)
    return [...index.values()]
  }

  /**
   * The index as the last window left it. What only this one remembers has been deleted there, unless its drawing is
   * still stored.
   */
  static getMergeInstances(): Index {
    // The desktop program has one window, whose page can't read the store any more while it goes away.
    if (isDesktopBuild) return CanvasDataCacheManager.instances
    const merged = CanvasDataCacheManager.loadInstancesFromLocal()
    for (const [id, entry] of CanvasDataCacheManager.instances) {
      if (!merged.has(id) && LocalStore.has(id)) merged.set(id, entry)
    }
    return merged
  }

  private static writeIndex(index: Index, known?: boolean): boolean {
    CanvasDataCacheManager.instances = index
    return LocalStore.set(DRAWING_INDEX, index, false, known)
  }

  /**
   * Stores a drawing as text. A fresh one, from a file, counts as made now and never leads to a clean-up. With its
   * view settings at hand, lists learn of its kind and folder; an open one may show already that it was refused.
   */
  static set(
    id: string,
    title: string,
    text: string,
    fresh = false,
    view?: StoredViewData & { refused?: boolean },
    lastTime = Date.now(),
  ): boolean {
    if (!isDrawingId(id)) return false
    const index = CanvasDataCacheManager.getMergeInstances()
    const known = index.get(id)
    // The text first: an index entry without a drawing would be a dead one.
    if (!LocalStore.set(id, text, false, view?.refused)) return false
    if (!known && !fresh && !isDesktopBuild && index.size > EditorSettings.defaultSettings.maxCanvasCount) {
      CanvasDataCacheManager.offerCleanUp(index)
    }
    const crtTime = fresh || !known ? Date.now() : known.crtTime
    const entry: CanvasIndexEntry = { id, title, crtTime, lastTime, ...(view && kindAndFolder(view)) }
    if (known?.asInFile !== undefined) entry.asInFile = false
    index.set(id, entry)
    return CanvasDataCacheManager.writeIndex(index, view?.refused)
  }

  /** Whether this window or another has the drawing open. */
  private static isShown = (id: string) =>
    [true, false].some((session) => LocalStore.get(OPENED_CANVAS, session)?.includes(id))

  /** Offers to delete the drawing changed longest ago that no window shows. */
  private static offerCleanUp(index: Index) {
    const unused = [...index.values()].filter(({ id }) => !CanvasDataCacheManager.isShown(id))
    if (!unused.length) return
    const oldest = unused.reduce((a, b) => (b.lastTime < a.lastTime ? b : a))
    void ConfirmHelper.operationConfirm(
      () =>
        `${t(tooManyDrawings)}\n${t('将被删除的是最久未修改的绘图：')}“${oldest.title || t('未命名设计图')}”`,
      () => CanvasDataCacheManager.remove(oldest.id),
      undefined,
      '我已备份，确定删除',
      '取消，稍后再处理',
      true,
    )
  }

  /**
   * Keeps the stored text of a drawing that could not be opened under a key of its own, before the canvas that stands
   * in for it is stored. Answers whether nothing can be lost any more.
   */
  static keepAside(id: string): boolean {
    const text = LocalStore.get(id)
    return !text || LocalStore.set(unreadableKey(id), text)
  }

  /**
   * Stores drawings from a file, all as made now; one without a usable id gets a fresh one. Answers with those that
   * the store had no room for.
   */
  static importDrawings(documents: DrawingDocument[]): DrawingDocument[] {
    const index = CanvasDataCacheManager.getMergeInstances()
    const now = Date.now()
    const refused = documents.filter(({ id: ownId, data }) => {
      const id = isDrawingId(ownId) ? ownId : newDrawingId()
      if (!LocalStore.set(id, JSON.stringify({ id, data }))) return true
      const view = data?.viewData
      index.set(id, {
        id,
        title: titleOf(view),
        crtTime: now,
        lastTime: now,
        asInFile: true,
        ...(view && kindAndFolder(view)),
      })
    })
    return CanvasDataCacheManager.writeIndex(index) ? refused : documents
  }

  /** Puts a drawing that is lost into a folder, or into none: its entry is all that is left of it. */
  static moveEntry(id: string, pkgName?: string) {
    const index = CanvasDataCacheManager.getMergeInstances()
    const entry = index.get(id)
    if (!entry) return
    entry.pkgName = pkgName
    CanvasDataCacheManager.writeIndex(index)
  }

  /** Stores the text of a file that follows its drawing from now on: what it held can't be had from there again. */
  static take(id: string, title: string, text: string): boolean {
    if (!CanvasDataCacheManager.set(id, title, text)) return false
    const { instances } = CanvasDataCacheManager
    instances.get(id)!.asInFile = false
    return CanvasDataCacheManager.writeIndex(instances)
  }

  /** Answers what puts stored drawings back as they are now, each in its place; that answers whether all are there. */
  static keep(...ids: string[]): () => boolean {
    const index = CanvasDataCacheManager.getMergeInstances()
    const order = [...index.keys()]
    const entries = ids.flatMap((id) => index.get(id) ?? [])
    const texts = new Map<string, string>()
    for (const key of entries.flatMap(({ id }) => [id, unreadableKey(id)])) {
      const text = LocalStore.textOf(key)
      if (text !== null) texts.set(key, text)
    }
    return () => CanvasDataCacheManager.restore(entries, texts, order)
  }

  /** Deletes drawings. Answers with what brings them back. */
  static remove(...ids: string[]): () => boolean {
    const restore = CanvasDataCacheManager.keep(...ids)
    const index = CanvasDataCacheManager.getMergeInstances()
    const known = ids.filter((id) => index.delete(id))
    // The index first: a window that has waited for room stores its drawing at once, and the index as it finds it.
    CanvasDataCacheManager.writeIndex(index)
    for (const key of known.flatMap((id) => [id, unreadableKey(id)])) {
      if (LocalStore.has(key)) LocalStore.remove(key)
    }
    return restore
  }

  private static restore(entries: CanvasIndexEntry[], removed: Map<string, string>, order: string[]) {
    const index = CanvasDataCacheManager.getMergeInstances()
    const doubled: string[] = []
    for (const [key, text] of removed) {
      const now = index.get(key)
      const isUntouched = now?.asInFile && !CanvasDataCacheManager.isShown(key)
      if (!LocalStore.has(key) || isUntouched) {
        if (!LocalStore.set(key, text)) continue
        index.delete(key)
      } else if (now?.asInFile !== undefined) {
        // Somebody goes on in what a file has put in its place: it comes back beside that.
        const id = newDrawingId()
        if (!LocalStore.set(id, JSON.stringify({ ...JSON.parse(text), id }))) continue
        const entry = entries.find((entry) => entry.id === key)!
        index.set(id, { ...entry, id })
        doubled.push(entry.title || t('未命名设计图'))
      }
      // Else another window has stored it since.
      removed.delete(key)
    }
    if (doubled.length) toast.info(`${t('已作为另一个绘图恢复：')}${doubled.join(', ')}`)
    for (const entry of entries) {
      if (!removed.has(entry.id) && !index.has(entry.id)) index.set(entry.id, entry)
    }
    const place = ([id]: [string, unknown]) => (order.includes(id) ? order.indexOf(id) : order.length)
    const sorted = new Map([...index].sort((a, b) => place(a) - place(b)))
    const isWritten = CanvasDataCacheManager.writeIndex(sorted)
    tellChanged(DRAWING_INDEX)
    return isWritten && !removed.size
  }

  /** The stored document; null when the index or the store lacks it. */
  static get(id: string): DrawingDocument | null {
    if (!CanvasDataCacheManager.getMergeInstances().has(id)) return null
    return LocalStore.get(id) ?? null
  }

  /** Whether another window has told this one that it shows the drawing. */
  static isOpened(id: string, warn = false): boolean {
    const opened = LocalStore.get(OPENED_CANVAS, true)
    if (!Array.isArray(opened) || !opened.includes(id)) return false
    console.warn(openedElsewhere)
    if (warn) toast.warning(t(openedElsewhere))
    return true
  }

  /** The drawing changed last that no other window shows. */
  static loadLastCanvasDataCacheManager(): DrawingDocument | null {
    const free = [...CanvasDataCacheManager.instances.values()].filter(
      ({ id }) => !CanvasDataCacheManager.isOpened(id),
    )
    if (!free.length) return null
    return CanvasDataCacheManager.get(free.reduce((a, b) => (b.lastTime > a.lastTime ? b : a)).id)
  }
}
