import { computed, reactive, ref, type Ref } from 'vue'
import { t } from '@/plugins/locales'
import { toast } from '@/base/toast'
import { anyFolder, type DrawingFilter, type DrawingListItem, moveToFolder } from './drawings'

/**
 * The folders of the drawings list. A folder is only a name that drawings carry: one without drawings lasts as long
 * as the page.
 */
export function useFolders(drawings: Ref<DrawingListItem[]>, filter: DrawingFilter) {
  const folders = ref<string[]>([])
  const dialogs = reactive({
    create: { shown: false, name: '' },
    rename: { shown: false, name: '', from: '' },
    move: { shown: false, name: '' },
  })
  const inFolder = (folder: string) => drawings.value.filter(({ pkgName }) => pkgName === folder)

  /** Adds the folders that the drawings bring; a drawing that a full store refuses to move stays in its own. */
  function learn(found: DrawingListItem[]) {
    const names = found.map(({ pkgName }) => pkgName).filter((name) => !!name) as string[]
    folders.value = [...new Set([...folders.value, ...names])]
  }

  function isRefused(name: string, former?: string): boolean {
    const problem = !name
      ? '请输入文件夹名!'
      : name !== former && folders.value.includes(name)
        ? '文件夹已存在，请更换名字!'
        : undefined
    if (problem) toast.warning(t(problem))
    return !!problem
  }

  function create() {
    const { create } = dialogs
    if (isRefused(create.name)) return
    folders.value.push(create.name)
    Object.assign(create, { shown: false, name: '' })
  }

  function askName(folder: string) {
    Object.assign(dialogs.rename, { shown: true, name: folder, from: folder })
  }

  function rename() {
    const { name, from } = dialogs.rename
    if (isRefused(name, from)) return
    folders.value = folders.value.map((folder) => (folder === from ? name : folder))
    moveToFolder(inFolder(from), name)
    learn(drawings.value)
    if (filter.folder === from) filter.folder = name
    Object.assign(dialogs.rename, { shown: false, name: '' })
  }

  function remove(folder: string) {
    folders.value = folders.value.filter((name) => name !== folder)
    const complete = moveToFolder(inFolder(folder))
    learn(drawings.value)
    if (filter.folder === folder) filter.folder = anyFolder
    if (complete) toast.success(t('操作成功!'))
  }

  function move(chosen: DrawingListItem[]) {
    if (!chosen.length) return toast.warning(t('您还未选择绘图!'))
    const complete = moveToFolder(chosen, dialogs.move.name || undefined)
    dialogs.move.shown = false
    if (complete) toast.success(t('操作成功!'))
  }

  return { folders: computed(() => folders.value), dialogs, learn, create, askName, rename, remove, move }
}
