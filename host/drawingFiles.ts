// Drawing files that were opened stay bound to their drawings: what the page stores under the drawing's
// id is also written into the file, with the former text beside it in a backup until the program quits.
import { constants, existsSync, readFileSync, realpathSync, rmSync } from 'node:fs'
import { access, copyFile, readFile, rm, stat } from 'node:fs/promises'
import { FILE_BACKUPS, FILE_RELATIONS, isDrawingId } from '../src/base/keys'
import type { HostStore } from './store'
import { replaceFile, Writes } from './writes'

export class DrawingFiles {
  readonly relations: Map<string, string>
  /** The backup that this program has made of each file. */
  private backups: Map<string, string>
  /** Files handed to the page whose text it has not taken yet. */
  private offered = new Map<string, { path: string; text: string }>()
  /** What each file held when this program last read or wrote it. */
  private held = new Map<string, string>()
  /** Files that may not be changed, of which the user has been told. */
  private locked = new Set<string>()

  constructor(
    private store: HostStore,
    private writes = new Writes(),
    /** Told once of each file that may not be changed. */
    private reportLocked: (path: string) => void = () => {},
  ) {
    this.relations = this.read(FILE_RELATIONS, isDrawingId)
    this.backups = this.read(FILE_BACKUPS)
    if (this.relations.size) console.log('opened relations:', this.relations)
    for (const path of this.relations.values()) {
      try {
        // Left behind by a write that was cut off.
        rmSync(`${path}.new`, { force: true })
      } catch (error) {
        console.error(String(error))
      }
    }
  }

  private read(key: string, isKnown: (name: string) => boolean = () => true) {
    const texts = new Map<string, string>()
    try {
      const saved: unknown = JSON.parse(this.store.get(key) || '{}')
      for (const [name, path] of Object.entries(saved as object)) {
        if (isKnown(name) && typeof path === 'string' && path) texts.set(name, path)
      }
    } catch (error) {
      console.error(error)
    }
    return texts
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
    this.store.set(FILE_BACKUPS, JSON.stringify(Object.fromEntries(this.backups)))
  }

  /** Where the backup of a file goes: beside it, and never over a file that its user has there. */
  private backupOf(path: string) {
    const known = this.backups.get(path)
    if (known) return known
    const backup = freeName(path, '.bak')
    this.backups.set(path, backup)
    this.save()
    return backup
  }

  private async writeBack(id: string, path: string, text: string) {
    const fault = await access(path, constants.W_OK).catch(({ code }: NodeJS.ErrnoException) => code)
    if (fault === 'ENOENT') {
      console.log('文件不存在，更新失败!')
      this.forget(id)
      return
    }
    if (fault) return this.keepLocked(path)
    try {
      // A version that someone else has put there is kept beside the file.
      const foreign = this.held.has(path) && (await readFile(path, 'utf8')) !== this.held.get(path)
      // Whoever could read the file still can.
      const { mode } = await stat(path)
      // The file is there at every moment: a kill leaves its former or its new text.
      const backup = foreign ? freeName(path.replace(/\.zorva$/, ''), '.zorva', 2) : this.backupOf(path)
      await replaceFile(path, text, mode, () => copyFile(path, backup))
      this.held.set(path, text)
      this.locked.delete(path)
      console.log('File is saved successfully.')
    } catch (error) {
      // A folder that takes no new file will take none later.
      const { code = '', syscall } = error as NodeJS.ErrnoException
      if (syscall === 'open' && ['EACCES', 'EPERM', 'EROFS'].includes(code)) return this.keepLocked(path)
      throw new Error('写文件失败!', { cause: error })
    }
  }

  /** What can't be written stays in the store, which has every drawing; to try again would change nothing. */
  private keepLocked(path: string) {
    if (this.locked.has(path)) return
    this.locked.add(path)
    this.reportLocked(path)
  }

  /** Deletes the backups whose drawing files are in place. */
  async removeBackups() {
    for (const [path, backup] of this.backups) {
      if (!existsSync(path)) continue
      try {
        await rm(backup, { force: true })
        this.backups.delete(path)
        console.log('文件已删除')
      } catch (error) {
        console.error('删除文件失败', error)
      }
    }
    this.save()
  }
}

/** A name that no file has yet: "plan.zorva.bak", then "plan.zorva (2).bak". */
function freeName(path: string, ending: string, first = 1) {
  for (let number = first; ; number++) {
    const name = number === 1 ? path + ending : `${path} (${number})${ending}`
    if (!existsSync(name)) return name
  }
}
