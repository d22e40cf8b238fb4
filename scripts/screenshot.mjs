// Makes the README's picture: the workspace with the sample drawing of docs/.
import { mkdtempSync, readFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { chromium } from 'playwright-core'
import { findChromium } from './chromium.mjs'
import { build, root } from './setup.mjs'

process.chdir(root)
await build()
const { startService } = await import('../dist/node/service.js')
const data = mkdtempSync(join(tmpdir(), 'zorva-'))
const service = await startService({ port: 0, data })
const browser = await chromium.launch({ executablePath: findChromium() })
try {
  const page = await browser.newPage({ viewport: { width: 1440, height: 960 }, locale: 'zh-CN' })
  await page.goto(service.signInAddress())
  await page.waitForURL('**/user/drawing.vhtml')
  await page.evaluate(
    (text) => {
      const { id } = JSON.parse(text)
      localStorage.setItem(id, text)
      sessionStorage.setItem('SELECTED_DRAWING_ID', id)
    },
    readFileSync('docs/order-fulfilment.zorva', 'utf8'),
  )
  await page.goto(`${service.url}/drawWorkspace.vhtml`)
  await page.getByText('签收完成').first().waitFor()
  await page.getByText('所有更改已暂存本地。').waitFor()
  await page.locator('#nprogress').waitFor({ state: 'detached' })
  await page.screenshot({ path: 'docs/workspace.png' })
} finally {
  await browser.close()
  await service.close()
  rmSync(data, { recursive: true, force: true })
}
