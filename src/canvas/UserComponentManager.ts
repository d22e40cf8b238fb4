import { reactive } from 'vue'
import { type NodeData, readNodeData } from '@/model'
import { t } from '@/plugins/locales'
import { generateUuid } from '@/base/ids'
import { USER_COMPONENTS } from '@/base/keys'
import { offerUndo } from '@/base/offerUndo'
import { LocalStore } from '@/base/storage'
import { toast } from '@/base/toast'
import { checkNode } from './checkDocument'
import { ExportUtil } from './ExportUtil'
import type { FlowFactory } from './FlowFactory'
import { standAlone } from './rekeyDrawing'

/** One node that the user keeps for later drawings. */
export interface UserComponent {
  id: string
  data: NodeData
  crtTime: number
}

/** The user's own components: in the page's persistent store, and as a file. */
export class UserComponentManager {
  static readonly NAME = USER_COMPONENTS
  readonly components = reactive([]) as UserComponent[]

  constructor(readonly factory: FlowFactory) {}

  /** Takes what is stored, when there is something. */
  init() {
    const stored = LocalStore.get(USER_COMPONENTS)
    if (stored) this.components.splice(0, Infinity, ...readComponents(stored))
  }

  /** Keeps a copy of a record; answers whether it was stored. One that found no room is not kept. */
  addComponent(data: NodeData): boolean {
    const id = `comp_${generateUuid()}`
    // Through its saved form: the node may be selected, and is to look as it does at rest.
    const copy = readNodeData(JSON.parse(JSON.stringify(data)))
    return this.save((stored) => [...stored, { id, data: standAlone(copy), crtTime: Date.now() }])
  }

  removeComponent(id: string) {
    let before: UserComponent[] = []
    const isOther = (component?: UserComponent) => component?.id !== id
    if (!this.save((stored) => (before = stored).filter(isOther))) return
    const place = before.findIndex((component) => !isOther(component))
    const insert = (stored: UserComponent[]) => [
      ...stored.slice(0, place),
      before[place],
      ...stored.slice(place),
    ]
    if (place >= 0) offerUndo(t('删除成功!'), () => this.save(insert))
  }

  /**
   * Changes what is stored, not what this window remembers: others may have kept components since, and those of a
   * type that this program doesn't know stay.
   */
  save(change: (stored: UserComponent[]) => UserComponent[]): boolean {
    const stored = LocalStore.get(USER_COMPONENTS)
    const written = LocalStore.set(USER_COMPONENTS, change(Array.isArray(stored) ? stored : []))
    this.init()
    return written
  }

  /** Adds the components of a file that are not here yet. */
  importData() {
    ExportUtil.uploadJsonFile((value) => {
      const read = readComponents(value)
      if (!read.length) return toast.info(t('导入失败，数据格式异常！'))
      this.save((stored) => {
        const known = new Set(stored.map((component) => component?.id))
        // A file may name one twice.
        const isNew = ({ id }: UserComponent) => !known.has(id) && known.add(id)
        return [...stored, ...read.filter(isNew)]
      })
    }, 'json')
  }

  exportData() {
    ExportUtil.download('MyComponents.json', ExportUtil.objectToJsonBlob(this.components))
  }
}

/** The usable components of a list of any origin. */
function readComponents(list: unknown): UserComponent[] {
  return (Array.isArray(list) ? list : []).flatMap((entry: UserComponent) => {
    try {
      const { id, data, crtTime } = entry
      if (typeof id !== 'string') return []
      checkNode({ id, data })
      return { id, data: standAlone(readNodeData(data)), crtTime: Number(crtTime) || Date.now() }
    } catch {
      return [] // of a type this program doesn't know
    }
  })
}
