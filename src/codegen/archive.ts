/** A folder of an archive being filled. */
export interface ArchiveFolder {
  file(path: string, text: string): unknown
}

/** Names for files of one folder: what no file system takes gives way. */
export const fileNames = (wanted: { folders?: string[]; name: string }[], extension: string): string[] =>
  distinct(wanted.map(({ folders = [], name }) => [...folders, name].map(safeName).join('/'))).map(
    (path) => `${path}.${extension}`,
  )

/** Names that meet are numbered; `keyOf` tells when they do. */
export function distinct(
  names: string[],
  keyOf: (name: string, index: number) => string = (name) => name.toLowerCase(),
): string[] {
  const taken = new Set<string>()
  return names.map((name, i) => {
    let own = name
    for (let number = 2; taken.has(keyOf(own, i)); number++) own = `${name}_${number}`
    taken.add(keyOf(own, i))
    return own
  })
}

const safeName = (name: string) => name.replace(/[\\/:*?"<>|\p{Cc}]/gu, '_').replace(/^\.\.?$/, '_')
