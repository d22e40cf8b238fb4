// What is to be written to disk: replaced whole, the newest of each file, and again until it succeeds.
import { open, rename, rm } from 'node:fs/promises'
import { basename, dirname, join } from 'node:path'

/** A path beside a file's, with one more ending; a name that leaves it no room is cut. */
export function beside(path: string, ending: string) {
  const letters = [...basename(path)]
  while (Buffer.byteLength(letters.join('') + ending) > 255) letters.pop()
  return join(dirname(path), letters.join('') + ending)
}

/** Writes a file beside the target first, then puts it in its place. */
export async function replaceFile(
  path: string,
  text: string,
  mode = 0o600,
  beforeRename?: () => Promise<void>,
) {
  const fresh = beside(path, '.new')
  try {
    const file = await open(fresh, 'w', 0o600)
    try {
      await file.chmod(mode)
      await file.writeFile(text, 'utf8')
      await file.sync()
    } finally {
      await file.close()
    }
    await beforeRename?.()
    await rename(fresh, path)
  } catch (error) {
    // On a full disk its half would take the room that the next try needs.
    await rm(fresh, { force: true }).catch(() => {})
    throw error
  }
}

/**
 * Runs one write per name at a time; of those that wait only the newest is run. One that fails is tried again every
 * two seconds, or when something newer comes.
 */
export class Writes {
  private waiting = new Map<string, () => Promise<void>>()
  private running = new Map<string, Promise<void>>()
  private next?: NodeJS.Timeout
  private complete = true

  constructor(
    /** Told after every failure, and when all is written again. */
    private report: (complete: boolean) => void = () => {},
    private pause = 2000,
  ) {}

  run(name: string, write: () => Promise<void>) {
    this.waiting.set(name, write)
    this.start(name)
  }

  private start(name: string) {
    if (!this.running.has(name)) this.running.set(name, this.work(name))
  }

  private async work(name: string) {
    for (let write; (write = this.waiting.get(name));) {
      this.waiting.delete(name)
      try {
        await write()
      } catch (error) {
        if (this.complete) console.error(error)
        this.complete = false
        this.report(false)
        if (this.waiting.has(name)) continue
        this.waiting.set(name, write)
        this.next ??= setTimeout(() => this.again(), this.pause).unref()
        break
      }
    }
    this.running.delete(name)
    if (this.complete || this.waiting.size || this.running.size) return
    this.complete = true
    this.report(true)
  }

  private again() {
    clearTimeout(this.next)
    this.next = undefined
    for (const name of this.waiting.keys()) this.start(name)
  }

  /** Completes when nothing is being written, after one more try of what failed; answers whether all is on disk. */
  async settled() {
    this.again()
    while (this.running.size) await Promise.all(this.running.values())
    return this.complete
  }
}
