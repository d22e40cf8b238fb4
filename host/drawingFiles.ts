// Drawing files that were opened stay bound to their drawings: what the page stores under the drawing's
// id is also written into the file, with the former text beside it in a backup until the program quits.
import { createHash } from 'node:crypto'
import { accessSync, constants, existsSync, readFileSync, realpathSync, rmSync, statSync } from 'node:fs'
import { access, copyFile, readFile, rm, stat } from 'node:fs/promises'
import { basename, dirname, join } from 'node:path'
import { FILE_BACKUPS, FILE_PRINTS, FILE_RELATIONS, isDrawingId } from '../src/base/keys'
import { newDrawingId } from '../src/canvas/documentTypes'
import type { HostStore } from './store'
import { beside, replaceFile, Writes } from './writes'

/** A file can't be found at the moment, or may not be changed. */
type Delay = 'away' | 'locked'

/** What the user hears of the files. */
export interface FileReports {
  /** Told once of each file that may not be changed. */
  locked(path: string): void
  /** The drawings whose files don't have their last changes, and why; told again and again while there are any. */
  late(drawings: Record<string, Delay>): void
  /** Another program had changed a file: where its version lies now. */
  aside(path: string): void
  /** Told once of an opened file that doesn't follow its drawing, since that was kept instead. */
  left(path: string): void
}

export const silent: FileReports = { locked() {}, late() {}, aside() {}, left() {} }

interface Offer {
  path: string
  /** With what the page takes it. */
  text: string
  print: string
  isLeft?: boolean
}

/** A file for the page. */
interface OpenedFile {
  text: string
  /** The drawing that it belongs to; undefined when it is none. */
  id?: string
  /** When it got this text; 0 when that is what this program wrote there, so that the drawing can only be newer. */
  changed: number
}

export class DrawingFiles {
  /** Files that were missing when the program started: they no longer follow their drawings. */
  readonly forgotten: readonly string[]
  readonly relations: Map<string, string>
  /** The backup that this program has made of each file. */
  private backups: Map<string, string>
  /** By drawing, the print of what its file held when this program last read or wrote it. */
  private prints: Map<string, string>
  /** Files that the page may take for its drawings. */
  private offered = new Map<string, Offer>()
  /** Drawings that wait for their files, and why. */
  private late = new Map<string, Delay>()
  private next?: NodeJS.Timeout

  constructor(
    private store: HostStore,
    private writes = new Writes(),
    private reports = silent,
    private pause = 2000,
  ) {
    this.relations = this.read(FILE_RELATIONS, isDrawingId)
    this.backups = this.read(FILE_BACKUPS)
    this.prints = this.read(FILE_PRINTS)
    if (this.relations.size) console.log('opened relations:', this.relations)
    const gone = [...this.relations].filter(([, path]) => isGone(path))
    for (const [id] of gone) this.relations.delete(id)
    if (gone.length) this.save()
    this.forgotten = gone.map(([, path]) => path)
    for (const path of this.relations.values()) {
      try {
        // Left behind by a write that was cut off.
        rmSync(beside(path, '.new'), { force: true })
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

  /**
   * Writes what the last run could not: its file was away then, or the program was killed. One that somebody has changed
   * since stays until it is opened, or its drawing goes on.
   */
  catchUp() {
    for (const [id, path] of this.relations) {
      const text = this.store.get(id)
      const print = this.prints.get(id)
      if (text && print && print !== printOf(text) && print === printOfFile(path)) this.follow(id)
    }
  }

  /** Reads a drawing file for the page, which also tells the user when it is none; undefined when it can't be read. */
  open(path: string): OpenedFile | undefined {
    let file, text, changed
    try {
      file = realpathSync(path)
      text = plain.decode(readFileSync(file))
      changed = statSync(file).mtimeMs
    } catch (error) {
      console.error(String(error))
      return undefined
    }
    try {
      const document = JSON.parse(text)
      const print = printOf(text)
      const id = this.drawingOf(file, document.id)
      if (id !== document.id) text = JSON.stringify({ ...document, id })
      this.offered.set(id, { path: file, text, print })
      return { text, id, changed: this.prints.get(id) === print ? 0 : changed }
    } catch {
      return { text, changed }
    }
  }

  /** A copy made in a file manager names the drawing of the other file, but is a drawing of its own. */
  private drawingOf(path: string, named: unknown) {
    if (isDrawingId(named)) {
      // The page may still be about to take the other one.
      const offer = this.offered.get(named)
      const other = this.relations.get(named) ?? (offer?.isLeft ? undefined : offer?.path)
      if (!other || other === path || isGone(other)) return named
    }
    const owner = [...this.relations].find(([, bound]) => bound === path)?.[0]
    return owner ?? newDrawingId()
  }

  /**
   * Called with everything that the page has stored. It takes an opened file by storing its very text. Otherwise the
   * stored drawing stays; when what was opened is its own file, found at another place, it goes on there.
   */
  stored(id: string, text: string) {
    const offer = this.offered.get(id)
    if (offer && (offer.text === text || offer.print === this.prints.get(id))) this.bind(id, offer)
    else if (offer && !offer.isLeft && this.relations.get(id) !== offer.path) {
      offer.isLeft = true
      this.reports.left(offer.path)
    }
    this.follow(id)
  }

  private bind(id: string, { path, print }: Offer) {
    this.offered.delete(id)
    this.moveBackup(this.relations.get(id), path)
    // The file belongs to the drawing that it holds now, no more to one that it held before.
    for (const [other, bound] of this.relations) {
      if (bound !== path || other === id) continue
      this.relations.delete(other)
      this.arrived(other)
    }
    this.relations.set(id, path)
    this.prints.set(id, print)
    this.save()
  }

  /** A renamed folder has taken the backup of its file along. */
  private moveBackup(from = '', to: string) {
    const backup = this.backups.get(from)
    const moved = backup && join(dirname(to), basename(backup))
    if (!moved || from === to || !existsSync(moved)) return
    this.backups.delete(from)
    this.backups.set(to, moved)
  }

  /** The page has deleted a drawing. When it brings it back as it was, its file comes back to it, too. */
  forget(id: string, text = '') {
    const path = this.relations.get(id)
    if (path) this.offered.set(id, { path, text, print: this.prints.get(id) ?? '' })
    this.relations.delete(id)
    if (this.prints.delete(id) || path) this.save()
    this.arrived(id)
  }

  private save() {
    this.store.set(FILE_RELATIONS, JSON.stringify(Object.fromEntries(this.relations)))
    this.store.set(FILE_BACKUPS, JSON.stringify(Object.fromEntries(this.backups)))
    this.savePrints()
  }

  private savePrints() {
    this.store.set(FILE_PRINTS, JSON.stringify(Object.fromEntries(this.prints)))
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

  /** Brings the file of a drawing to what the store holds. */
  private follow(id: string) {
    const path = this.relations.get(id)
    if (path) this.writes.run(`file ${path}`, () => this.writeBack(id, path))
  }

  private async writeBack(id: string, path: string) {
    const text = this.store.get(id)
    if (!text || this.relations.get(id) !== path) return
    const fault = await access(path, constants.W_OK).catch(({ code }: NodeJS.ErrnoException) => code)
    if (fault) return this.wait(id, path, isLocked(fault) ? 'locked' : 'away')
    try {
      const there = plain.decode(await readFile(path))
      if (there !== text) {
        // A version that someone else has put there is kept beside the file.
        const foreign = printOf(there) !== this.prints.get(id)
        // Whoever could read the file still can.
        const { mode } = await stat(path)
        // The file is there at every moment: a kill leaves its former or its new text.
        const backup = foreign ? freeName(path.replace(/\.zorva$/, ''), '.zorva', 2) : this.backupOf(path)
        await replaceFile(path, text, mode, () => copyFile(path, backup))
        if (foreign) this.reports.aside(backup)
        console.log('File is saved successfully.')
      }
      this.prints.set(id, printOf(text))
      this.savePrints()
      this.arrived(id)
    } catch (error) {
      // A folder that takes no new file will take none soon.
      const { code, syscall } = error as NodeJS.ErrnoException
      if (syscall === 'open' && isLocked(code)) return this.wait(id, path, 'locked')
      throw new Error('写文件失败!', { cause: error })
    }
  }

  /** The store has every drawing: its file gets it as soon as it is back, or may be changed. None is made anew. */
  private wait(id: string, path: string, why: Delay) {
    if (why === 'locked' && this.late.get(id) !== why) this.reports.locked(path)
    this.late.set(id, why)
    this.reportLate()
    this.next ??= setTimeout(() => {
      this.next = undefined
      for (const late of this.late.keys()) this.follow(late)
    }, this.pause).unref()
  }

  /** The drawing waits for no file any more. */
  private arrived(id: string) {
    if (this.late.delete(id)) this.reportLate()
  }

  private reportLate() {
    this.reports.late(Object.fromEntries(this.late))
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

/** Some editors begin a file with a mark that is no part of its text. */
const plain = new TextDecoder()

const printOf = (text: string) => createHash('sha256').update(text).digest('base64url')

function printOfFile(path: string) {
  try {
    return printOf(plain.decode(readFileSync(path)))
  } catch {
    return undefined
  }
}

const isLocked = (code?: string) => ['EACCES', 'EPERM', 'EROFS'].includes(code ?? '')

/** Whether nothing lies at a path. One that can't be looked at may well have its file. */
function isGone(path: string) {
  try {
    accessSync(path)
    return false
  } catch (error) {
    return (error as NodeJS.ErrnoException).code === 'ENOENT'
  }
}

/** A name that no file has yet: "plan.zorva.bak", then "plan.zorva (2).bak". */
function freeName(path: string, ending: string, first = 1) {
  for (let number = first; ; number++) {
    const name = beside(path, number === 1 ? ending : ` (${number})${ending}`)
    if (!existsSync(name)) return name
  }
}
