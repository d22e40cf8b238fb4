/** A node or a connector. */
interface Item {
  toJSON(): { data: { toJSON(): object }; id: string; name?: string }
}

/** What a text was written from: each key with its value, one after the other. */
type Fields = unknown[]

const kept = new WeakMap<Item, { fields: Fields; text: string }>()

/**
 * The JSON text of a node or a connector. One that has not changed keeps its text: finding that out takes a tenth of
 * the time of writing it.
 */
export function textOf(item: Item): string {
  const { data, id, name } = item.toJSON()
  const form = { data: data.toJSON(), id, name }
  const last = kept.get(item)
  if (last && matches(form, last.fields)) return last.text
  const text = JSON.stringify(form)
  kept.set(item, { fields: fieldsOf(form), text })
  return text
}

/** Stands before and after the fields of a record inside a record. */
const INNER = Symbol()

const isRecord = (value: unknown): value is object => typeof value === 'object' && value !== null

function fieldsOf(record: object, fields: Fields = []): Fields {
  for (const key in record) {
    const value: unknown = record[key as never]
    if (value === undefined) continue
    fields.push(key)
    if (isRecord(value)) {
      fields.push(INNER)
      fieldsOf(value, fields).push(INNER)
    } else fields.push(value)
  }
  return fields
}

let at = 0

function matches(record: object, fields: Fields): boolean {
  at = 0
  return matchesFrom(record, fields) && at === fields.length
}

function matchesFrom(record: object, fields: Fields): boolean {
  for (const key in record) {
    const value: unknown = record[key as never]
    if (value === undefined) continue
    if (fields[at++] !== key) return false
    // The test of isRecord, which is too hot here for a call.
    if (typeof value === 'object' && value !== null) {
      if (fields[at++] !== INNER || !matchesFrom(value, fields) || fields[at++] !== INNER) return false
    } else if (fields[at++] !== value) return false
  }
  return true
}
