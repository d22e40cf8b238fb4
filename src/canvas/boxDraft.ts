import { reactive, toRaw, watch } from 'vue'
import { clonePlain } from '@/model'
import { type FormValues, kindOf, type MemberBoxNode } from '@/nodes'
import type { Draft } from './writing'

/** The form of a class or a table while it is open: its fields read and write `values`. */
export interface BoxDraft extends Draft {
  readonly values: FormValues
}

export function boxDraft(box: MemberBoxNode<object>): BoxDraft {
  const { data } = box
  const form = kindOf(data.type).form!
  const kept: Record<string, unknown> = data.otherParams!.otherParams
  const title = data.headerData!.title
  // The rows have their own writing.
  const before = Object.entries(kept).filter(([, value]) => typeof value !== 'object')
  const first = JSON.stringify(form.read(data))
  const values: FormValues = reactive(JSON.parse(first))
  /** What is made of a name, say, must not come by way of each letter. */
  const restore = () => {
    Object.assign(kept, Object.fromEntries(before))
    data.headerData!.title = title
  }
  const stop = watch(
    values,
    () => {
      restore()
      form.save(box, clonePlain(toRaw(values)))
    },
    { deep: true, flush: 'sync' },
  )
  return {
    owner: box,
    record: reactive({}),
    values,
    get typed() {
      return JSON.stringify(values)
    },
    set typed(text) {
      Object.assign(values, JSON.parse(text))
    },
    finish() {
      stop()
      if (this.typed === first) restore()
    },
  }
}
