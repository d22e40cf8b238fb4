// Makes the pictures of the guide's articles: npm run guide-pictures [PART-OF-A-NAME …]. How each is made stands in
// scripts/guides/pictures.
import { mkdirSync, mkdtempSync, readdirSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { dirname, join } from 'node:path'
import { chromium } from 'playwright-core'
import { createServer } from 'vite'
import { findChromium } from './chromium.mjs'
import { Studio } from './guides/studio.mjs'
import { prepare, root } from './setup.mjs'

/**
 * Parts of names; one match is enough, so "move align" picks both move.gif and align.gif. Without
 * any, every picture is made.
 */
const wanted = process.argv.slice(2)
const folder = join(root, 'scripts/guides/pictures')
const pictures = {}
// All modules share one map from picture name to maker, so a name used in two modules keeps only
// the maker read last.
for (const file of readdirSync(folder)) Object.assign(pictures, (await import(join(folder, file))).default)
const names = Object.keys(pictures).filter(
  (name) => !wanted.length || wanted.some((part) => name.includes(part)),
)

process.chdir(root)
await prepare()
/**
 * Loaded here because a static import would be resolved before prepare() has run.
 */
const { startService } = await import('../dist/node/service.js')
const data = mkdtempSync(join(tmpdir(), 'zorva-'))
const service = await startService({ port: 0, data })
// Draws the scenes; what is filmed is the finished program.
const drawing = await (await createServer({ root, logLevel: 'error', server: { hmr: false } })).listen()
const browser = await chromium.launch({ executablePath: findChromium() })
try {
  const studio = await Studio.signIn(browser, service, drawing.resolvedUrls.local[0])
  // Each picture has its own try: a failing one is logged and makes the exit code 1, while the
  // others are still made.
  for (const name of names) {
    try {
      const bytes = await pictures[name](studio)
      // The name doubles as the path below this folder, hence the recursive mkdir.
      const file = join(root, 'public/ad/images/demos', name)
      mkdirSync(dirname(file), { recursive: true })
      writeFileSync(file, bytes)
      console.log(`${name}: ${Math.round(bytes.length / 1024)} KB`)
    } catch (error) {
      console.error(`${name}: ${error.stack}`)
      process.exitCode = 1
    }
  }
} finally {
  await browser.close()
  await drawing.close()
  await service.close()
  // Removed last, once the service that was given this folder has been closed.
  rmSync(data, { recursive: true, force: true })
}
