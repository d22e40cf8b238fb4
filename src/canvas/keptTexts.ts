import { clonePlain } from '@/model'

/** A node or a connector. */
interface Item {
  toJSON(): { data: { toJSON(): object }; id: string; name?: string }
}

const kept = new WeakMap<Item, { form: object; text: string }>()

/**
 * The JSON text of a node or a connector. One that has not changed keeps its text: finding that out takes a fifth of
 * the time of writing it.
 */
export function textOf(item: Item): string {
  const { data, id, name } = item.toJSON()
  const form = { data: data.toJSON(), id, name }
  const last = kept.get(item)
  if (last && equal(form, last.form)) return last.text
  const text = JSON.stringify(form)
  kept.set(item, { form: clonePlain(form), text })
  return text
}

type Plain = Record<string, unknown>

/** Whether a record equals its copy, which has no absent values. */
function equal(record: object, copy: object): boolean {
  let keys = 0
  for (const key in record) {
    const value = (record as Plain)[key]
    if (value === undefined) continue
    keys++
    const old = (copy as Plain)[key]
    if (value === old) continue
    if (typeof value !== 'object' || typeof old !== 'object' || !value || !old || !equal(value, old))
      return false
  }
  for (const _ in copy) keys--
  return keys === 0
}
