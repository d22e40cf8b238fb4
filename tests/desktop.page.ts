import { existsSync, mkdirSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { chromium, type Browser, type Page } from 'playwright-core'
import { afterAll, afterEach, beforeEach, expect, test, vi } from 'vitest'
import { browserPlatform } from '../host/browser/platform'
import { startProgram } from '../host/program'
import { findChromium } from '../scripts/chromium.mjs'

let folder: string
let browser: Browser | undefined
const read = (name: string) => readFileSync(join(folder, name), 'utf8')
const drawing = (id: string, name = 'a') => JSON.stringify({ id, data: { viewData: { name } } })

beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'zorva-'))
  vi.spyOn(console, 'log').mockImplementation(() => {})
})
afterEach(() => rmSync(folder, { recursive: true, force: true }))
afterAll(() => browser?.close())

/** A page that notes what it is sent. */
function writePage() {
  const script = `window.got = []; for (const name of ['redirect:DrawWorkspace', 'redirect:UserDrawing'])
    window.hostBridge?.hostEvents.on(name, (text) => got.push([name, text]))`
  mkdirSync(join(folder, 'page'))
  writeFileSync(
    join(folder, 'page/index.html'),
    `<script src="/config.js"></script><script>${script}</script>`,
  )
}

/** Starts the program with a window that the test drives. */
async function start(args: string[]) {
  let page: Page | undefined
  let address = ''
  const showPage = (shown: string) => {
    address = shown
    let close = () => {}
    return { closed: new Promise<void>((resolve) => (close = resolve)), close: () => close() }
  }
  const platform = browserPlatform({
    data: join(folder, 'data'),
    port: 0,
    page: join(folder, 'page'),
    showPage,
  })
  const program = await startProgram(platform, { data: join(folder, 'data'), args, greetingDelay: 0 })
  if (program) {
    browser ??= await chromium.launch({ executablePath: findChromium() })
    page = await browser.newPage()
    await page.goto(address)
  }
  return { program, page: page!, address }
}

const received = (page: Page, count: number) =>
  page
    .waitForFunction((n) => (window as never as { got: string[][] }).got.length >= n, count)
    .then((got) => got && page.evaluate('got'))

test('an opened drawing file is handed to the page and follows what the page stores', async () => {
  writePage()
  const file = join(folder, 'plan.zorva')
  writeFileSync(file, drawing('DrawCanvas_1'))
  const { program, page, address } = await start([file])
  expect(await received(page, 1)).toEqual([['redirect:DrawWorkspace', drawing('DrawCanvas_1')]])

  const store = (key: string, text: string) =>
    page.evaluate(([k, v]) => window.hostBridge!.store.set(k!, v!), [key, text])
  await store('DrawCanvas_1', drawing('DrawCanvas_1'))
  await store('DrawCanvas_1', drawing('DrawCanvas_1', 'b'))
  expect(await page.evaluate(() => window.hostBridge!.store.get('DrawCanvas_1'))).toBe(
    drawing('DrawCanvas_1', 'b'),
  )
  await vi.waitFor(() => expect(read('plan.zorva')).toBe(drawing('DrawCanvas_1', 'b')))
  expect(read('plan.zorva.bak')).toBe(drawing('DrawCanvas_1'))

  // A second start hands its file over and ends.
  const second = join(folder, 'second.zorva')
  writeFileSync(second, drawing('DrawCanvas_2'))
  expect((await start([second])).program).toBeUndefined()
  expect(await received(page, 2)).toContainEqual(['redirect:DrawWorkspace', drawing('DrawCanvas_2')])

  // A page without the run's token gets no bridge.
  const stranger = await browser!.newPage()
  await stranger.goto(new URL('/', address).href)
  expect(await stranger.evaluate(() => typeof window.hostBridge)).toBe('undefined')
  expect(await stranger.evaluate(async () => (await fetch('/host/store?key=DrawCanvas_1')).status)).toBe(403)

  await program!.quit()
  expect(existsSync(`${file}.bak`)).toBe(false)
  expect(read('plan.zorva')).toBe(drawing('DrawCanvas_1', 'b'))
})
