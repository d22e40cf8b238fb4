/** What scripts have stored. */
const own = new Set<string>()
const storedKeys = () => [localStorage, sessionStorage].flatMap((store) => Object.keys(store))

/**
 * An exercise on storing ends with `localStorage.clear()`. From now on that takes away what scripts have stored, not
 * the drawings. The result is to be called when the script has run.
 */
export function guardStorage(): () => void {
  if (!globalThis.Storage) return () => {}
  const kept = new Set(storedKeys().filter((key) => !own.has(key)))
  const noteOwn = () => {
    for (const key of storedKeys()) if (!kept.has(key)) own.add(key)
  }
  let running = true
  Storage.prototype.clear = function () {
    if (running) noteOwn()
    for (const key of own) this.removeItem(key)
  }
  return () => {
    noteOwn()
    running = false
  }
}
