import { containerFields, type NodeData, savedFields, shownText } from '@/model'

type Plain = Record<string, unknown>

const isRecord = (value: unknown): value is Plain =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/** Makes a record equal to another one, in place, so that whoever observes it sees only what changed. */
function become(target: Plain, source: Plain) {
  const before = { ...target }
  // Written as text, the records have to be equal, too: so the keys stand in the same order.
  const keys = Object.keys(before).filter((key) => before[key] !== undefined)
  if (keys.join() !== Object.keys(source).join()) for (const key of keys) delete target[key]
  for (const key of Object.keys(source)) target[key] = takeOver(before[key], source[key])
}

/** A value in the place of an old one, which stays when it is a record. */
function takeOver(old: unknown, value: unknown): unknown {
  if (!isRecord(value) || !isRecord(old)) return value
  become(old, value)
  return old
}

/**
 * Takes a saved record back: afterwards the node's record says what the saved one says, and no more. Selection, hover
 * and edit marks are not among it.
 */
export function restoreRecord(data: NodeData, saved: object) {
  // Through its text, since a living record writes its saved form there.
  const source: Plain = JSON.parse(JSON.stringify(saved))
  const { content, headerData } = source
  source.content = shownText(content as string, data.sources?.content)
  if (isRecord(headerData)) headerData.title = shownText(headerData.title as string, data.sources?.title)
  const target = data as unknown as Plain
  for (const key of savedFields) target[key] = takeOver(target[key], source[key])
  if (!data.isContainer) return
  const nodeIds = new Set(Array.isArray(source.nodeIds) ? source.nodeIds : [])
  for (const key of containerFields) {
    target[key] = key === 'nodeIds' ? nodeIds : takeOver(target[key], source[key])
  }
}
