// The page finds drawings through their index. One that is gone or damaged is made anew from the drawings.
import { DRAWING_INDEX, isDrawingId } from '../src/base/keys'
import type { HostStore } from './store'

const parse = (text?: string) => {
  try {
    return JSON.parse(text ?? '')
  } catch {
    return undefined
  }
}

export function restoreIndex(store: HostStore) {
  if (parse(store.get(DRAWING_INDEX))) return
  const now = Date.now()
  const entries = store.texts().flatMap((text) => {
    const { id, data } = parse(text) ?? {}
    // Copies that were put aside lie under other keys than their drawings.
    if (!isDrawingId(id) || !data || store.get(id) !== text) return []
    return [[id, { id, title: String(data.viewData?.name ?? ''), crtTime: now, lastTime: now }]]
  })
  if (entries.length) store.set(DRAWING_INDEX, JSON.stringify(Object.fromEntries(entries)))
}
