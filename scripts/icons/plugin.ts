import { createHash } from 'node:crypto'
import { existsSync, mkdirSync, readdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { type Plugin, runnerImport } from 'vite'
import { iconSetVendors } from '../../src/model/vendorIcons/index.ts'
import { NodeTypeGroup } from '../../src/model/nodeTypeGroup.ts'

const folder = fileURLToPath(new URL('.', import.meta.url))
const root = fileURLToPath(new URL('../..', import.meta.url))
const cache = join(root, '.cache', 'icon-sets')

const TABLE = 'virtual:icon-sets'
/** The files of the sets are called so, too. */
const SET = 'virtual:icon-set/icons-'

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
        const names = [...iconSetVendors.keys()].map((group) => NodeTypeGroup[group])
        const imports = names.map((name) => `${name}: () => import('${SET}${name}')`)
        return `export const iconSets = { ${imports.join(', ')} }`
      }
      return id.startsWith(`\0${SET}`) ? moduleOf(id.slice(SET.length + 1)) : undefined
    },
  }
}

/** The module with the pictures of a set. A kept file begins with the print of what it was made from. */
async function moduleOf(name: string): Promise<string> {
  const file = join(cache, `${name}.js`)
  print ??= `${sourcePrint()}\n`
  const kept = existsSync(file) && readFileSync(file, 'utf8')
  if (kept && kept.startsWith(print)) return kept.slice(print.length)
  drawing ??= runnerImport<typeof import('./pictures.ts')>(join(folder, 'pictures.ts'))
  const { module } = await drawing
  const { icons, shared } = module.drawIconSet(name)
  const own = `export const icons = ${JSON.stringify(icons)}`
  const text = shared
    ? `import { icons as shared } from '${SET}${shared}'\n${own}\nObject.assign(icons, shared)`
    : own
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
