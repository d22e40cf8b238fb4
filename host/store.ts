// The desktop program's lasting store: one file a key, replaced whole, so that a kill at any moment
// leaves every key with its newest or its former value.
import { createHash } from 'node:crypto'
import { existsSync, mkdirSync, readdirSync, readFileSync } from 'node:fs'
import { rm } from 'node:fs/promises'
import { join } from 'node:path'
import { replaceFile, Writes } from './writes'

/** Hides a value from other programs where the system has a key facility. */
export interface Vault {
  seal(text: string): string
  open(sealed: string): string
}

export class HostStore {
  private values = new Map<string, string | undefined>()

  constructor(
    private folder: string,
    private writes = new Writes(),
    private secretKeys: readonly string[] = [],
    private vault?: Vault,
  ) {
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

  /** All that lies in the folder, whatever its key. */
  texts(): string[] {
    return readdirSync(this.folder).map((file) => readFileSync(join(this.folder, file), 'utf8'))
  }

  set(key: string, value: string) {
    this.values.set(key, value)
    const text = this.sealed(key)?.seal(value) ?? value
    this.write(key, () => replaceFile(this.file(key), text))
  }

  delete(key: string) {
    this.values.set(key, undefined)
    this.write(key, () => rm(this.file(key), { force: true }))
  }

  private write(key: string, write: () => Promise<void>) {
    this.writes.run(`key ${key}`, write)
  }
}
