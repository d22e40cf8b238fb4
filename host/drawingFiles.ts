// Drawing files that were opened stay bound to their drawings: what the page stores under the drawing's
// id is also written into the file, with the former text beside it in a backup until the program quits.
import { existsSync, readFileSync, realpathSync, renameSync, rmSync } from 'node:fs'
import { readFile, rename, rm, stat } from 'node:fs/promises'
import { FILE_RELATIONS, isDrawingId } from '../src/base/keys'
import type { HostStore } from './store'
import { replaceFile, Writes } from './writes'

const backupOf = (path: string) => `${path}.bak`

export class DrawingFiles {
  readonly relations = new Map<string, string>()
  /** Files handed to the page whose text it has not taken yet. */
  private offered = new Map<string, { path: string; text: string }>()
  /** What each file held when this program last read or wrote it. */
  private held = new Map<string, string>()

  constructor(
    private store: HostStore,
    private writes = new Writes(),
  ) {
    try {
      const saved: unknown = JSON.parse(store.get(FILE_RELATIONS) || '{}')
      for (const [id, path] of Object.entries(saved as object)) {
        if (isDrawingId(id) && typeof path === 'string' && path) this.relations.set(id, path)
      }
    } catch (error) {
      console.error(error)
    }
    if (this.relations.size) console.log('opened relations:', this.relations)
    this.relations.forEach((path) => restore(path))
  }

  /** Reads a drawing file for the page, which also tells the user when it is none; undefined when it can't be read. */
  open(path: string) {
    let text
    try {
      const file = realpathSync(path)
      text = readFileSync(file, 'utf8')
      const id: unknown = JSON.parse(text)?.id
      if (isDrawingId(id)) this.offered.set(id, { path: file, text })
    } catch (error) {
      console.error(String(error))
    }
    return text
  }

  /** Called with everything the page stores, and what was stored there before. */
  stored(key: string, value: string, before?: string) {
    const offer = this.offered.get(key)
    if (offer) {
      // The page answers an opened file by storing its very text; anything else means the stored drawing stays.
      this.offered.delete(key)
      if (offer.text === value) {
        // The file belongs to the drawing that it holds now, no more to one that it held before.
        for (const [id, path] of this.relations) if (path === offer.path) this.relations.delete(id)
        this.relations.set(key, offer.path)
        this.held.set(offer.path, value)
        this.save()
        return
      }
    }
    const path = this.relations.get(key)
    if (!path) return
    if (!this.held.has(path) && before !== undefined) this.held.set(path, before)
    this.writes.run(`file ${path}`, () => this.writeBack(key, path, value))
  }

  forget(key: string) {
    if (this.relations.delete(key)) this.save()
  }

  private save() {
    this.store.set(FILE_RELATIONS, JSON.stringify(Object.fromEntries(this.relations)))
  }

  private async writeBack(id: string, path: string, text: string) {
    if (!existsSync(path)) {
      console.log('文件不存在，更新失败!')
      this.forget(id)
      return
    }
    try {
      // A version that someone else has put there is kept beside the file.
      const foreign = this.held.has(path) && (await readFile(path, 'utf8')) !== this.held.get(path)
      // Whoever could read the file still can.
      const { mode } = await stat(path)
      await replaceFile(path, text, mode, () => rename(path, foreign ? freeName(path) : backupOf(path)))
      this.held.set(path, text)
      console.log('File is saved successfully.')
    } catch (error) {
      restore(path)
      throw new Error('写文件失败!', { cause: error })
    }
  }

  /** Deletes the backups whose drawing files are in place. */
  async removeBackups() {
    for (const path of this.relations.values()) {
      if (!existsSync(path) || !existsSync(backupOf(path))) continue
      try {
        await rm(backupOf(path))
        console.log('文件已删除')
      } catch (error) {
        console.error('删除文件失败', error)
      }
    }
  }
}

/** The file's name with a number that no other file beside it has: "plan (2).zorva". */
function freeName(path: string) {
  for (let number = 2; ; number++) {
    const name = path.replace(/(\.zorva)?$/, ` (${number})$1`)
    if (!existsSync(name)) return name
  }
}

/** Clears up after a write that was cut off. Between its two renames only the backup is there: it is put back. */
function restore(path: string) {
  if (!existsSync(path) && existsSync(backupOf(path))) renameSync(backupOf(path), path)
  rmSync(`${path}.new`, { force: true })
}
