// Drawing files that were opened stay bound to their drawings: what the page stores under the drawing's
// id is also written into the file, with the former text beside it in a backup until the program quits.
import { existsSync, readFileSync, realpathSync, renameSync } from 'node:fs'
import { rename, rm } from 'node:fs/promises'
import { isDrawingId } from '../src/shell/keys'
import { NewestOnly, replaceFile, type HostStore } from './store'

export const relationKey = 'filePathRelationKey'

const backupOf = (path: string) => `${path}.bak`

export class DrawingFiles {
  readonly relations = new Map<string, string>()
  /** Files handed to the page whose text it has not taken yet. */
  private offered = new Map<string, { path: string; text: string }>()
  private writes = new NewestOnly()

  constructor(private store: HostStore) {
    try {
      const saved: unknown = JSON.parse(store.get(relationKey) || '{}')
      for (const [id, path] of Object.entries(saved as object)) {
        if (isDrawingId(id) && typeof path === 'string' && path) this.relations.set(id, path)
      }
    } catch (error) {
      console.error(error)
    }
    console.log('opened relations:', this.relations)
    this.relations.forEach(restoreLoneBackup)
  }

  /** Reads a drawing file for the page; undefined when it is none. */
  open(path: string) {
    try {
      const file = realpathSync(path)
      const text = readFileSync(file, 'utf8')
      const id: unknown = JSON.parse(text)?.id
      if (isDrawingId(id)) this.offered.set(id, { path: file, text })
      return text
    } catch (error) {
      console.error(error)
      return undefined
    }
  }

  /** Called with everything the page stores. */
  stored(key: string, value: string) {
    const offer = this.offered.get(key)
    if (offer) {
      // The page answers an opened file by storing its very text; anything else means the stored drawing stays.
      this.offered.delete(key)
      if (offer.text === value) {
        this.relations.set(key, offer.path)
        this.save()
        return
      }
    }
    const path = this.relations.get(key)
    if (path) this.writes.run(path, () => this.writeBack(key, path, value))
  }

  forget(key: string) {
    if (this.relations.delete(key)) this.save()
  }

  private save() {
    this.store.set(relationKey, JSON.stringify(Object.fromEntries(this.relations)))
  }

  private async writeBack(id: string, path: string, text: string) {
    if (!existsSync(path)) {
      console.log('文件不存在，更新失败!')
      this.forget(id)
      return
    }
    try {
      await replaceFile(path, text, () => rename(path, backupOf(path)))
      console.log('File is saved successfully.')
    } catch (error) {
      console.error('写文件失败!', error)
      await rm(`${path}.new`, { force: true })
      restoreLoneBackup(path)
    }
  }

  settled() {
    return this.writes.settled()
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

/** A write that was cut off between its two renames leaves only the backup: put it back. */
function restoreLoneBackup(path: string) {
  if (!existsSync(path) && existsSync(backupOf(path))) renameSync(backupOf(path), path)
}
