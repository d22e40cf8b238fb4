import { CanvasDataCacheManager } from '@/canvas/CanvasDataCacheManager'
import { DRAWING_FOLDERS } from '@/base/keys'
import { LocalStore } from '@/base/storage'

// A folder is a name that drawings carry. The names are also kept by themselves: a folder stays when nothing is in it.

/** The folders that there are, those of drawings from elsewhere included. */
export function readFolders(): string[] {
  const kept: unknown = LocalStore.get(DRAWING_FOLDERS)
  const carried = CanvasDataCacheManager.describeAll().map(({ pkgName }) => pkgName)
  const names = [...(Array.isArray(kept) ? kept : []), ...carried]
  return [...new Set(names.filter((name): name is string => !!name && typeof name === 'string'))]
}

/** Answers with what there is then: a drawing that a full store refused to move stays in its folder. */
export function keepFolders(folders: string[]): string[] {
  LocalStore.set(DRAWING_FOLDERS, [...new Set(folders)])
  return readFolders()
}
