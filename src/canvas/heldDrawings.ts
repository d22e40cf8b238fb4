// Which drawings the windows of this browser have open. The browser keeps the list: a window that is gone, by whatever
// end, holds nothing any more.

const prefix = 'zorva-drawing:'
const held = new Map<string, () => void>()
const locks = () => globalThis.navigator?.locks as LockManager | undefined

/** Holds these drawings for this window and lets go all others. */
export function holdDrawings(ids: string[]) {
  for (const [id, release] of held) {
    if (ids.includes(id)) continue
    release()
    held.delete(id)
  }
  for (const id of ids) {
    if (held.has(id)) continue
    const released = new Promise<void>((release) => held.set(id, release))
    void locks()?.request(prefix + id, { mode: 'shared' }, () => released)
  }
}

/** Runs a step while no other window runs it: those that start together choose their drawings one after the other. */
export async function inTurn(step: () => Promise<void>) {
  await (locks()?.request('zorva-choosing', step) ?? step())
}

/** The drawings that any window holds. */
export async function heldDrawings(): Promise<string[]> {
  const { held = [] } = (await locks()?.query()) ?? {}
  return held.flatMap(({ name }) => (name?.startsWith(prefix) ? name.slice(prefix.length) : []))
}
