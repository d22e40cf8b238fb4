// Makes the built-in templates from their scenes: npm run templates [NAME …] [-- --pictures DIR].
// How a scene is written stands in src/templates/scenes/scene.ts. A running `npm run dev` whose address ZORVA_URL names
// saves the wait for one. The example pictures of the home screen come from the same scenes.
import { createHash } from 'node:crypto'
import { mkdirSync, readdirSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { parseArgs } from 'node:util'
import { chromium } from 'playwright-core'
import { createServer } from 'vite'
import { findChromium } from './chromium.mjs'
import { root } from './setup.mjs'

const folder = join(root, 'src/templates')
const others = ['scene.ts', 'looks.ts', 'parts.ts', 'sequence.ts']
const examples = {
  cloudOnAws: 'arcAll.png',
  domainCalls: 'umlAll.png',
  purchase: 'processAll.png',
  assistant: 'ai.jpeg',
  launch: 'styleAll1.png',
  officeNetwork: 'styleAll2.png',
  readingApp: 'other.png',
  payments: 'modelClass.png',
  shopTables: 'modelER.png',
}
const { values, positionals } = parseArgs({
  allowPositionals: true,
  options: { pictures: { type: 'string' } },
})
const names = positionals.length
  ? positionals
  : readdirSync(join(folder, 'scenes'))
      .filter((file) => !others.includes(file))
      .map((file) => file.replace('.ts', ''))
if (values.pictures) mkdirSync(values.pictures, { recursive: true })

const hash = (text) => createHash('md5').update(text).digest('hex')

/** Ids that are the same whenever the scene is: they come from its name. */
function fixIds(text, name) {
  const ids = new Map()
  return text.replace(/[0-9a-f]{32}/g, (id) => {
    if (!ids.has(id)) ids.set(id, hash(`${name} ${ids.size || ''}`))
    return ids.get(id)
  })
}

/** Without what belongs to the user's own editor, and what the editor makes anew for nodes without lines. */
function documentOf(text, name) {
  const document = JSON.parse(text)
  const { viewData, otherData } = document.data
  for (const key of ['smallPreviewImgUrl', 'removedInitGroupTypes', 'nodeGroupTypes']) delete viewData[key]
  const joined = new Set(otherData.lines.flatMap((line) => [line.startElementId, line.endElementId]))
  otherData.elements = otherData.elements.filter(({ id }) => joined.has(id))
  return fixIds(JSON.stringify(document), name)
}

const server = process.env.ZORVA_URL
  ? undefined
  : await (await createServer({ root, logLevel: 'error' })).listen()
const url = (process.env.ZORVA_URL ?? server.resolvedUrls.local[0]).replace(/\/$/, '')
const browser = await chromium.launch({ executablePath: findChromium() })
try {
  for (const name of names) {
    const page = await browser.newPage({ viewport: { width: 1600, height: 1600 }, locale: 'zh-CN' })
    page.on('pageerror', (error) => console.error(`${name}: ${error.message}`))
    page.on('console', (message) => {
      if (['error', 'warning'].includes(message.type())) console.error(`${name}: ${message.text()}`)
    })
    await page.goto(`${url}/dev.html?scene=${name}#Scene`)
    await page.waitForFunction(() => 'build' in window)
    const { text, template } = await page.evaluate(() => window.build())
    const paper = page.locator('.paper')
    if (values.pictures) await paper.screenshot({ path: join(values.pictures, `${name}.png`) })
    if (examples[name]) {
      await page.evaluate(() => window.show(1200, 720))
      await paper.screenshot({ path: join(root, 'public/ad/images/demos/homeImg', examples[name]) })
    }
    await page.evaluate(() => window.show(480, 300))
    const cover = await paper.screenshot({ type: 'jpeg', quality: 72 })
    if (values.pictures) await paper.screenshot({ path: join(values.pictures, `${name}-cover.png`) })
    const drawing = documentOf(text, name)
    const imgData = `data:image/jpeg;base64,${cover.toString('base64')}`
    const record = { name, id: JSON.parse(drawing).id, ...template, imgData }
    writeFileSync(join(folder, 'built', `${name}.json`), `${JSON.stringify(record, null, 2)}\n`)
    writeFileSync(join(folder, 'built', 'drawings', `${name}.json`), `${drawing}\n`)
    console.log(`${name}: ${template.title}, ${Math.round(drawing.length / 1024)} KB`)
    await page.close()
  }
} finally {
  await browser.close()
  await server?.close()
}
