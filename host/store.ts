// The desktop program's lasting store: one file a key, replaced whole, so that a kill at any moment
// leaves every key with its newest or its former value.
import { createHash } from 'node:crypto'
import { existsSync, mkdirSync, readFileSync } from 'node:fs'
import { open, rename, rm } from 'node:fs/promises'
import { join } from 'node:path'

/** Hides a value from other programs where the system has a key facility. */
export interface Vault {
  seal(text: string): string
  open(sealed: string): string
}

/** Writes a file beside the target first, then puts it in its place. */
export async function replaceFile(
  path: string,
  text: string,
  mode = 0o600,
  beforeRename?: () => Promise<void>,
) {
  const fresh = `${path}.new`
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
}

/** Runs one action per name at a time; of those that wait only the newest is run. */
export class NewestOnly {
  private running = new Map<string, Promise<void>>()
  private waiting = new Map<string, () => Promise<void>>()

  constructor(private failed = () => {}) {}

  run(name: string, action: () => Promise<void>) {
    this.waiting.set(name, action)
    if (!this.running.has(name)) this.running.set(name, this.work(name))
  }

  private async work(name: string) {
    for (let next; (next = this.waiting.get(name));) {
      this.waiting.delete(name)
      await next().catch((error: unknown) => {
        console.error(error)
        this.failed()
      })
    }
    this.running.delete(name)
  }

  async settled() {
    while (this.running.size) await Promise.all(this.running.values())
  }
}

export class HostStore {
  private values = new Map<string, string | undefined>()
  private writes: NewestOnly

  constructor(
    private folder: string,
    private secretKeys: readonly string[] = [],
    private vault?: Vault,
    /** Called when something that was set could not be written. */
    failed?: () => void,
  ) {
    this.writes = new NewestOnly(failed)
    mkdirSync(folder, { recursive: true, mode: 0o700 })
  }

  private file(key: string) {
    const readable = key.replace(/[^A-Za-z0-9_-]/g, '_').slice(0, 60)
    return join(this.folder, `${readable}.${createHash('sha256').update(key).digest('hex').slice(0, 16)}`)
  }

  private sealed(key: string) {
    return this.secretKeys.includes(key) ? this.vault : undefined
  }

  get(key: string): string | undefined {
    if (!this.values.has(key)) this.values.set(key, this.read(key))
    return this.values.get(key)
  }

  private read(key: string) {
    const file = this.file(key)
    if (!existsSync(file)) return undefined
    const text = readFileSync(file, 'utf8')
    try {
      return this.sealed(key)?.open(text) ?? text
    } catch {
      console.error(`"${key}" could not be decrypted and counts as absent.`)
      return undefined
    }
  }

  set(key: string, value: string) {
    this.values.set(key, value)
    const text = this.sealed(key)?.seal(value) ?? value
    this.writes.run(key, () => replaceFile(this.file(key), text))
  }

  delete(key: string) {
    this.values.set(key, undefined)
    this.writes.run(key, () => rm(this.file(key), { force: true }))
  }

  /** Completes when everything that was set is on disk. */
  settled() {
    return this.writes.settled()
  }
}
