/** A ZIP archive of texts. */
export class Archive {
  private readonly files = new Map<string, string>()

  file(path: string, text: string) {
    this.files.set(path, text)
  }

  /** A folder, which is there even when nothing is put into it. */
  folder(name: string) {
    this.files.set(`${name}/`, '')
    return { file: (path: string, text: string) => this.file(`${name}/${path}`, text) }
  }

  async toBlob(): Promise<Blob> {
    const { strToU8, zip } = await import('fflate')
    const entries = Object.fromEntries([...this.files].map(([path, text]) => [path, strToU8(text)]))
    return new Promise((resolve, reject) =>
      zip(entries, (error, bytes) =>
        error ? reject(error) : resolve(new Blob([bytes as BlobPart], { type: 'application/zip' })),
      ),
    )
  }
}
