// Finds the nodes and connectors of a canvas by id. Each list has an index beside it, made anew when the
// list's length shows that somebody else changed it.

interface Identified {
  id: string
}

const indexes = new WeakMap<readonly Identified[], Map<string, Identified>>()

function indexOf(list: readonly Identified[]): Map<string, Identified> {
  let index = indexes.get(list)
  if (!index || index.size !== list.length) {
    index = new Map(list.map((item) => [item.id, item]))
    indexes.set(list, index)
  }
  return index
}

export function findIn<T extends Identified>(list: readonly T[], id: string): T | undefined {
  const found = indexOf(list).get(id)
  return found?.id === id ? (found as T) : undefined
}

export function appendTo<T extends Identified>(list: T[], item: T) {
  const index = indexOf(list)
  list.push(item)
  index.set(item.id, item)
}

export function removeFrom<T extends Identified>(list: T[], id: string): T | undefined {
  const found = findIn(list, id)
  if (!found) return undefined
  indexOf(list).delete(id)
  list.splice(list.indexOf(found), 1)
  return found
}

export function replaceIn<T extends Identified>(list: T[], item: T, next: T) {
  list[list.indexOf(item)] = next
  indexes.delete(list)
}
