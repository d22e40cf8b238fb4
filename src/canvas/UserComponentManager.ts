import { reactive } from 'vue'
import { type NodeData, readNodeData } from '@/model'
import { generateUuid } from '@/base/ids'
import { USER_COMPONENTS } from '@/base/keys'
import { LocalStore } from '@/base/storage'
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
    const stored = readComponents(LocalStore.get(USER_COMPONENTS))
    if (stored.length) this.components.splice(0, Infinity, ...stored)
  }

  /** Keeps a copy of a record; answers whether it was stored. One that found no room is not kept. */
  addComponent(data: NodeData): boolean {
    const id = `comp_${generateUuid()}`
    // Through its saved form: the node may be selected, and is to look as it does at rest.
    const copy = readNodeData(JSON.parse(JSON.stringify(data)))
    this.components.push({ id, data: standAlone(copy), crtTime: Date.now() })
    const stored = this.save()
    if (!stored) this.components.pop()
    return stored
  }

  removeComponent(id: string) {
    const index = this.components.findIndex((component) => component.id === id)
    if (index < 0) return
    this.components.splice(index, 1)
    this.save()
  }

  save(): boolean {
    return LocalStore.set(USER_COMPONENTS, this.components)
  }

  /** Adds the components of a file that are not here yet. */
  importData() {
    ExportUtil.uploadJsonFile((value) => {
      const known = new Set(this.components.map(({ id }) => id))
      const before = this.components.length
      for (const component of readComponents(value)) {
        if (known.has(component.id)) continue
        known.add(component.id)
        this.components.push(component)
      }
      if (!this.save()) this.components.length = before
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
