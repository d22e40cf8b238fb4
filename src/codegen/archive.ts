/** A folder of an archive being filled. */
export interface ArchiveFolder {
  file(path: string, text: string): unknown
}

/** Names for files of one folder: what no file system takes gives way, and names that meet are numbered. */
export function fileNames(wanted: { folders?: string[]; name: string }[], extension: string): string[] {
  const taken = new Set<string>()
  return wanted.map(({ folders = [], name }) => {
    const path = [...folders, name].map(safeName).join('/')
    for (let number = 1; ; number++) {
      const file = `${path}${number > 1 ? `_${number}` : ''}.${extension}`
      if (taken.has(file.toLowerCase())) continue
      taken.add(file.toLowerCase())
      return file
    }
  })
}

const safeName = (name: string) => name.replace(/[\\/:*?"<>|\p{Cc}]/gu, '_').replace(/^\.\.?$/, '_')
