// Makes the pictures of the guide's articles: npm run guide-pictures [PART-OF-A-NAME …]. How each is made stands in
// scripts/guides/pictures.
import { spawn } from 'node:child_process'
import { mkdirSync, mkdtempSync, readdirSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { dirname, join } from 'node:path'
import { createInterface } from 'node:readline'
import { chromium } from 'playwright-core'
import { findChromium } from './chromium.mjs'
import { Studio } from './guides/studio.mjs'
import { root } from './setup.mjs'

const wanted = process.argv.slice(2)
const scenes = join(root, 'scripts/guides/pictures')
const pictures = {}
for (const file of readdirSync(scenes)) Object.assign(pictures, (await import(join(scenes, file))).default)
const names = Object.keys(pictures).filter(
  (name) => !wanted.length || wanted.some((part) => name.includes(part)),
)

/** Starts the program with data of its own; answers the address that signs in. */
async function startProgram(data) {
  const port = String(20_000 + Math.floor(Math.random() * 20_000))
  const program = spawn(process.execPath, [join(root, 'scripts/dev.mjs')], {
    env: { ...process.env, ZORVA_PORT: port, ZORVA_DATA: data, ZORVA_HMR: '0' },
    stdio: ['ignore', 'pipe', 'inherit'],
  })
  for await (const line of createInterface(program.stdout)) {
    const address = /http:\S+sessionId=\S+/.exec(line)?.[0]
    if (address) return { program, address }
  }
  throw new Error('The program did not start')
}

const data = mkdtempSync(join(tmpdir(), 'zorva-'))
const { program, address } = await startProgram(data)
const browser = await chromium.launch({ executablePath: findChromium() })
try {
  const page = await browser.newPage()
  await page.goto(address, { timeout: 120_000 })
  await page.waitForURL('**/user/drawing.vhtml', { timeout: 120_000 })
  const session = await page.evaluate(() => localStorage.getItem('USER_SESSION'))
  await page.close()
  const studio = new Studio(browser, new URL(address).origin, session)
  for (const name of names) {
    try {
      const bytes = await pictures[name](studio)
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
  program.kill()
  rmSync(data, { recursive: true, force: true })
}
