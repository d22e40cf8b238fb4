// Browsers write what a page stores to the disk late, large texts minutes later, and a browser that is killed or a
// power cut loses it. So it is also written to a database that reaches the disk at once. At the next start the store
// takes back what it lacks.
import { LAST_COPIED, OPENED_CANVAS } from './keys'
import { inTime } from './timing'

/** The text under a key of the store; null once the key was removed. */
type Copied = string | null
/** Key of the store, and when it was written. */
type CopyId = [key: string, time: number]

const KEPT_FOR = 24 * 3600 * 1000
/** A database that doesn't answer holds up the first screen no longer; one that does has time for large drawings. */
const PATIENCE = { toOpen: 5_000, toRead: 30_000 }

let database: Promise<IDBDatabase> | undefined

const answer = <T>(request: IDBRequest<T>) =>
  new Promise<T>((resolve, reject) => {
    request.onsuccess = () => resolve(request.result)
    request.onerror = () => reject(request.error)
  })

function openDatabase() {
  const request = indexedDB.open('SecondCopies')
  request.onupgradeneeded = () => request.result.createObjectStore('texts')
  return answer(request)
}

async function change(step: (texts: IDBObjectStore) => void) {
  try {
    const all = (await (database ??= openDatabase())).transaction('texts', 'readwrite', {
      durability: 'strict',
    })
    step(all.objectStore('texts'))
    await new Promise((resolve, reject) => {
      all.oncomplete = resolve
      all.onabort = () => reject(all.error)
    })
  } catch (error) {
    // The browser may have closed it: the next copy opens it again.
    database = undefined
    console.warn(error)
  }
}

/** Lies in the store, which comes back whole after a crash: copies with a later time are newer than all that is in it. */
const lastCopied = () => Number(localStorage.getItem(LAST_COPIED)) || 0

const waiting = new Map<string, [CopyId, Copied]>()
let writing = false

/** Copies what was just stored under a key, or that it was removed. */
export function keepCopy(key: string, text: Copied) {
  // What windows have open is of no worth once they are gone.
  if (key === OPENED_CANVAS || !globalThis.indexedDB) return
  // Never earlier than the one before, whatever becomes of the clock.
  const time = Math.max(Date.now(), lastCopied() + 1)
  try {
    localStorage.setItem(LAST_COPIED, String(time))
  } catch {
    return // a store without room for this can't tell later which copies are newer
  }
  waiting.set(key, [[key, time], text])
  if (!writing) void writeCopies()
}

/** While one change is on its way to the disk only the newest text of each key waits for the next. */
async function writeCopies() {
  writing = true
  while (waiting.size) {
    const copies = [...waiting.values()]
    waiting.clear()
    await change((texts) => {
      for (const [id, text] of copies) {
        texts.delete(IDBKeyRange.bound([id[0]], id))
        texts.put(text, id)
      }
    })
  }
  writing = false
}

/** Gives the store back what a crash took from it. To be awaited before anything reads drawings. */
export const takeBackCopies = () =>
  asFirstWindow(async () => {
    try {
      const all = await inTime((database ??= openDatabase()), PATIENCE.toOpen)
      await inTime(takeBack(all.transaction('texts').objectStore('texts')), PATIENCE.toRead)
    } catch (error) {
      console.warn(error)
    }
  })

/**
 * Runs the step unless another window is there already: then nothing was lost, and what it stores may reach this one
 * later than its copies do. A window that starts at the same time waits for the step's end.
 */
async function asFirstWindow(step: () => Promise<void>) {
  const locks = navigator.locks as LockManager | undefined
  if (!locks) return step()
  const name = 'zorva-window'
  await locks.request(name, { ifAvailable: true }, (lock) => (lock ? step() : undefined))
  await new Promise<void>((entered) => {
    const stay = () => new Promise(() => entered())
    void locks.request(name, { mode: 'shared' }, stay)
  })
}

async function takeBack(texts: IDBObjectStore) {
  const ids = (await answer(texts.getAllKeys())) as CopyId[]
  const isLost = ([, time]: CopyId) => time > lastCopied()
  // They come in order: of each key the latest counts.
  const lost = [...new Map(ids)].filter(isLost)
  const copies = await Promise.all(
    lost.map(async (id) => [id[0], (await answer(texts.get(id))) as Copied] as const),
  )
  if (lost.length) {
    // All the old texts go first: only then there is room for the new ones for sure.
    for (const [key] of copies) localStorage.removeItem(key)
    for (const [key, text] of copies) if (text !== null) localStorage.setItem(key, text)
    // The disk has it late again.
    for (const [key, text] of copies) keepCopy(key, text)
  }
  const old = ids.filter((id) => !isLost(id) && id[1] < Date.now() - KEPT_FOR)
  if (old.length) void change((texts) => old.forEach((id) => texts.delete(id)))
}
