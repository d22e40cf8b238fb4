// Makes the pictures of the program itself: the README's, and those of the community page.
import { mkdirSync, mkdtempSync, readdirSync, readFileSync, rmSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { chromium } from 'playwright-core'
import { findChromium } from './chromium.mjs'
import { prepare, root } from './setup.mjs'

// The paths below are relative to the root, so the script can be started from anywhere.
process.chdir(root)
await prepare()
const { startService } = await import('../dist/node/service.js')
/**
 * A fresh folder for the service's data, removed at the end. Port 0 lets the system choose a free
 * port.
 */
const data = mkdtempSync(join(tmpdir(), 'zorva-'))
const service = await startService({ port: 0, data })
const browser = await chromium.launch({ executablePath: findChromium() })

/** What the user of the pictures has drawn: a folder of drawings that started from templates. */
function drawings() {
  const folder = 'src/templates/built'
  const read = (file) => JSON.parse(readFileSync(join(folder, file), 'utf8'))
  const files = readdirSync(folder).filter((file) => file.endsWith('.json'))
  const index = {}
  const store = {}
  // The first twelve templates become drawings. Each is stored as text under its id, and the index
  // lists them by the same ids; creation times go back one day (864e5 ms) per drawing.
  for (const [i, file] of files.slice(0, 12).entries()) {
    const { title, imgData } = read(file)
    const document = read(join('drawings', file))
    Object.assign(document.data.viewData, {
      pkgName: ['项目方案', '日常工作'][i % 2],
      smallPreviewImgUrl: imgData,
    })
    store[document.id] = JSON.stringify(document)
    index[document.id] = { id: document.id, title, crtTime: Date.now() - i * 864e5, lastTime: Date.now() }
  }
  return { ...store, CanvasDataIndexList: JSON.stringify(index) }
}

/** A browser of its own, in which nothing is drawn yet. */
async function arrive() {
  // A page made straight from the browser gets a context of its own, so storage is not shared with
  // an earlier page.
  const page = await browser.newPage({ viewport: { width: 1440, height: 960 }, locale: 'zh-CN' })
  await page.goto(service.signInAddress())
  await page.waitForURL('**/user/drawing.vhtml')
  return page
}

let page
const open = (path) => page.goto(service.url + path)
/**
 * The default is looked up at each call, so it follows `page` when a new visitor takes over. The
 * shot waits until the progress bar has left the page.
 */
const shoot = async (path, shown = page) => {
  await shown.locator('#nprogress').waitFor({ state: 'detached' })
  await shown.screenshot({ path })
}
const picture = async (name, shown = page) => {
  // The page keeps this smaller size afterwards.
  await shown.setViewportSize({ width: 1280, height: 760 })
  await shoot(`public/ad/images/demos/pages/${name}.png`, shown)
}

try {
  page = await arrive()
  mkdirSync('public/ad/images/demos/pages', { recursive: true })
  await open('/runCodeOnline.html')
  await picture('EditAndRunCodeOnline')
  // Storage belongs to an origin, so it is filled while a page of the service is open and before
  // the list that shows the drawings is loaded.
  await page.evaluate((entries) => Object.assign(localStorage, entries), drawings())
  await open('/user/drawing.vhtml')
  await page.locator('article img').nth(1).waitFor()
  await picture('MyDrawing')
  await page.getByRole('button', { name: '新建绘图' }).click()
  await page.getByRole('dialog').getByRole('combobox').nth(1).press('Enter')
  const kind = page.getByRole('option', { name: '流程图' })
  await kind.click()
  // The choice has to be gone from the screen first, or the open list would be in the picture.
  await kind.waitFor({ state: 'hidden' })
  await picture('createNewDiagram')
  await open('/templates.html')
  await page.locator('article img').nth(1).waitFor()
  await picture('TemplatesMarket')
  // Listening starts before the key press, as a popup that opens at once could otherwise be
  // missed.
  const opened = page.waitForEvent('popup')
  await page.getByRole('button', { name: '预览 三层架构与领域驱动设计' }).press('Enter')
  const preview = await opened
  await preview.locator('.flow-container .component').nth(9).waitFor()
  await picture('TemplateDetail', preview)

  // A second visitor with empty storage, so the twelve drawings from above are not there.
  page = await arrive()
  await page.evaluate(
    (text) => {
      // The drawing is stored under its id, and the session names that id as the selected one,
      // both before the workspace opens.
      const { id } = JSON.parse(text)
      localStorage.setItem(id, text)
      sessionStorage.setItem('SELECTED_DRAWING_ID', id)
    },
    readFileSync('docs/order-fulfilment.zorva', 'utf8'),
  )
  await open('/drawWorkspace.vhtml')
  await page.getByText('签收完成').first().waitFor()
  await page.getByText('所有更改已暂存本地。').waitFor()
  // Taken before `picture` shrinks the window, so this one is 1440 by 960.
  await shoot('docs/workspace.png')
  await picture('DrawWorkspace')
} finally {
  // Runs after a failed step as well, so that no browser, service or data folder is left behind.
  await browser.close()
  await service.close()
  rmSync(data, { recursive: true, force: true })
}
