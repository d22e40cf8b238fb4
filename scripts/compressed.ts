import { writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { gzipSync } from 'node:zlib'
import type { Plugin } from 'vite'

/** Less than a packet is as quick as it is. */
const SMALLEST = 1400

/** Puts a compressed copy beside each script and style of the page, which the service sends in its place. */
export function compressed(): Plugin {
  return {
    name: 'compressed',
    apply: 'build',
    writeBundle({ dir }, bundle) {
      for (const output of Object.values(bundle)) {
        const text = output.type === 'chunk' ? output.code : output.source
        if (/\.(js|css|svg)$/.test(output.fileName) && text.length > SMALLEST)
          writeFileSync(join(dir!, `${output.fileName}.gz`), gzipSync(text))
      }
    },
  }
}
