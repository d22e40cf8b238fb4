import { reactive, toRaw, watch } from 'vue'
import { clonePlain } from '@/model'
import { type FormValues, kindOf, type MemberNode } from '@/nodes'
import type { Draft } from './writing'

/** A row of a class or a table while it is written: its fields read and write `values`. */
export interface MemberDraft extends Draft {
  readonly owner: MemberNode
  readonly values: FormValues
  /** Shows what was made of what was typed: the length that stood behind a type, the parameters behind a name. */
  settle(): void
  /** Gives the fields of the pane their first values back, or those that were typed in the row. */
  cancelRest(): void
}

export function memberDraft(row: MemberNode): MemberDraft {
  const form = kindOf(row.data.type).member!
  const before = clonePlain(toRaw(row.member))
  const first = form.read(row.data)
  const unchanged = clonePlain(first)
  const values: FormValues = reactive(clonePlain(first))
  const write = form.writer(row)
  let touched = false
  /** Its place among its like may be another one by now. */
  const restore = () => (row.data.otherParams = { ...clonePlain(before), index: row.member.index })
  const writeValues = () => {
    touched = true
    write(clonePlain(toRaw(values)))
  }
  const stop = watch(values, writeValues, { deep: true, flush: 'sync' })
  /** What the form lacks now, the member lacks again. */
  const take = (given: FormValues) => {
    for (const key in values) if (!(key in given)) delete values[key]
    Object.assign(values, given)
    restore()
    writeValues()
  }

  return {
    owner: row,
    record: row.data,
    values,
    get typed() {
      return JSON.stringify(values)
    },
    set typed(text) {
      take(JSON.parse(text))
    },
    finish() {
      stop()
      if (!touched) return
      // Not by way of each letter.
      restore()
      writeValues()
      // What follows the member has gone back with it.
      if (this.typed === JSON.stringify(first)) restore()
    },
    settle() {
      const made = form.read(row.data)
      // A field that was emptied stays so, unless another one speaks for it.
      const isMade = form.typed.some((key) => values[key] && values[key] !== made[key])
      for (const key in made) {
        if (!isMade && form.typed.includes(key)) continue
        if (JSON.stringify(made[key]) === JSON.stringify(values[key])) continue
        unchanged[key] = clonePlain(made[key])
        values[key] = clonePlain(made[key])
      }
    },
    cancelRest() {
      const typed = Object.entries(values).filter(([key]) => form.typed.includes(key))
      take({ ...clonePlain(unchanged), ...Object.fromEntries(typed) })
    },
  }
}
