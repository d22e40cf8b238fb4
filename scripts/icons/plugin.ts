import { createHash } from 'node:crypto'
import { existsSync, mkdirSync, readdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { type Plugin, runnerImport } from 'vite'
import type { Artwork } from './artwork.ts'
import { vendors } from './vendors.ts'

const folder = fileURLToPath(new URL('.', import.meta.url))
const root = fileURLToPath(new URL('../..', import.meta.url))
const cache = join(root, '.cache', 'icon-sets')

const TABLE = 'virtual:icon-sets'
const SET = 'virtual:icon-set/'

const sets = Object.assign(
  {},
  ...Object.values<Artwork>(vendors).map((vendor) => vendor.sets),
) as Artwork['sets']

/**
 * Gives the page the vendor icon sets, each a module of its own. They are drawn when they are first needed and kept
 * until something changes that they are made from.
 */
export function iconSets(): Plugin {
  return {
    name: 'icon-sets',
    resolveId: (id) => (id === TABLE || id.startsWith(SET) ? `\0${id}` : undefined),
    load(id) {
      if (id === `\0${TABLE}`) {
        const imports = Object.keys(sets).map((name) => `${name}: () => import('${SET}${name}')`)
        return `export const iconSets = { ${imports.join(', ')} }`
      }
      return id.startsWith(`\0${SET}`) ? moduleOf(id.slice(SET.length + 1)) : undefined
    },
  }
}

async function moduleOf(name: string): Promise<string> {
  const icons = await picturesOf(name)
  const shared = sets[name].with
  if (!shared) return `export const icons = ${icons}`
  return `import { icons as shared } from '${SET}${shared}'\nexport const icons = { ...shared, ...${icons} }`
}

/** The pictures of a set as JSON. A kept file begins with the print of what it was made from. */
async function picturesOf(name: string): Promise<string> {
  const file = join(cache, `${name}.json`)
  print ??= `${sourcePrint()}\n`
  const kept = existsSync(file) && readFileSync(file, 'utf8')
  if (kept && kept.startsWith(print)) return kept.slice(print.length)
  drawing ??= runnerImport<typeof import('./pictures.ts')>(join(folder, 'pictures.ts'))
  const { module } = await drawing
  const text = JSON.stringify(module.drawIconSet(name))
  mkdirSync(cache, { recursive: true })
  // Another build may be reading it.
  writeFileSync(`${file}.${process.pid}`, print + text)
  renameSync(`${file}.${process.pid}`, file)
  return text
}
let drawing: ReturnType<typeof runnerImport<typeof import('./pictures.ts')>> | undefined
let print: string | undefined

function sourcePrint() {
  const hash = createHash('sha256').update(readFileSync(join(root, 'package-lock.json')))
  for (const file of readdirSync(folder, { recursive: true, encoding: 'utf8' }).sort()) {
    if (file.endsWith('.ts')) hash.update(readFileSync(join(folder, file)))
  }
  return hash.digest('hex')
}
