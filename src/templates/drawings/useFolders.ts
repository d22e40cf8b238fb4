import { reactive, ref, type Ref } from 'vue'
import { t } from '@/plugins/locales'
import { DRAWING_INDEX } from '@/base/keys'
import { offerUndo } from '@/base/offerUndo'
import { toast } from '@/base/toast'
import { anyFolder, type DrawingFilter, type DrawingListItem, moveToFolder, readDrawing } from './drawings'
import { tellChanged } from '@/base/followStore'
import { keepFolders, readFolders } from './folders'

/** The folders of the drawings list, and what is done with them. */
export function useFolders(drawings: Ref<DrawingListItem[]>, filter: DrawingFilter) {
  // Also those that only drawings name: they stay when the last of these goes.
  const folders = ref(keepFolders(readFolders()))
  const dialogs = reactive({
    create: { shown: false, name: '' },
    rename: { shown: false, name: '', from: '' },
    move: { shown: false, name: '' },
  })
  const inFolder = (folder: string) => drawings.value.filter(({ pkgName }) => pkgName === folder)

  /** Another window may have made or deleted some meanwhile. */
  const change = (to: (folders: string[]) => string[]) => (folders.value = keepFolders(to(readFolders())))

  function isRefused(name: string, former?: string): boolean {
    const problem = !name.trim()
      ? '请输入文件夹名!'
      : name !== former && readFolders().includes(name)
        ? '文件夹已存在，请更换名字!'
        : undefined
    if (problem) toast.warning(t(problem))
    return !!problem
  }

  function create() {
    const { create } = dialogs
    if (isRefused(create.name)) return
    change((folders) => [...folders, create.name])
    Object.assign(create, { shown: false, name: '' })
  }

  function askName(folder: string) {
    Object.assign(dialogs.rename, { shown: true, name: folder, from: folder })
  }

  function rename() {
    const { name, from } = dialogs.rename
    if (isRefused(name, from)) return
    moveToFolder(inFolder(from), name)
    change((folders) => folders.map((folder) => (folder === from ? name : folder)))
    if (filter.folder === from) filter.folder = name
    Object.assign(dialogs.rename, { shown: false, name: '' })
  }

  /**
   * Puts drawings into a folder or, without a name, into none, and offers the way back. Answers whether all are there.
   */
  function put(chosen: DrawingListItem[], folder?: string, undone = () => {}): boolean {
    const before = new Map(chosen.map(({ id, pkgName }) => [id, pkgName]))
    if (!moveToFolder(chosen, folder)) return false
    const undo = () => {
      // Those that were moved on since stay where they are.
      const moved = drawings.value.filter(({ id, pkgName }) => before.has(id) && pkgName === folder)
      const refused = moved.filter((drawing) => !moveToFolder([drawing], before.get(drawing.id)))
      undone()
      tellChanged(DRAWING_INDEX)
      return !refused.length
    }
    offerUndo(t('操作成功!'), undo, 'success')
    return true
  }

  function remove(folder: string) {
    const before = readFolders()
    put(inFolder(folder), undefined, () => change((folders) => [...new Set([...before, ...folders])]))
    change((folders) => folders.filter((name) => name !== folder))
    if (filter.folder === folder) filter.folder = anyFolder
  }

  function move(chosen: DrawingListItem[]) {
    if (!chosen.length) return toast.warning(t('您还未选择绘图!'))
    const there = chosen.filter(readDrawing)
    dialogs.move.shown = false
    if (!there.length || !put(there, dialogs.move.name || undefined)) return
    for (const drawing of chosen) drawing.checked = false
  }

  return { folders, dialogs, change, create, askName, rename, remove, move }
}
