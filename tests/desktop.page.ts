/*
 * Runs the desktop program on its browser platform and drives its page with Chromium, while the
 * tests check the drawing files on disk. Each test has a temporary folder for its files and the
 * program's data, so a second start within a test meets what the first one left. A start while the
 * program still runs gives no program and no page of its own. Before final files are read or the
 * program is started anew, a test quits it and awaits `ended`.
 */
import { existsSync, mkdirSync, mkdtempSync, readFileSync, renameSync, rmSync, writeFileSync } from 'node:fs'
import { EventEmitter } from 'node:events'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { AppUpdater } from 'electron-updater'
import Database from 'libsql'
import { chromium, type Browser, type Page } from 'playwright-core'
import { afterAll, afterEach, beforeEach, expect, test, vi } from 'vitest'
import { browserPlatform } from '../host/browser/platform'
import type { Platform } from '../host/platform'
import { startProgram } from '../host/program'
import { findChromium } from '../scripts/chromium.mjs'
import { DiagramType, NodeType } from '../src/model'

let folder: string
let browser: Browser | undefined
const read = (name: string) => readFileSync(join(folder, name), 'utf8')

/**
 * The text of a drawing file with a single process node, whose content also names the drawing. It
 * starts at x = 100, the value that later checks measure a move against.
 */
function drawing(id: string, content: string) {
  const style = { x: 100, y: 100, width: 120, height: 40 }
  const nodes = [{ id: `node-${id}`, data: { type: NodeType.PROCESS, style, content } }]
  const viewData = { name: content, diagramType: DiagramType.PROCESS_DIAGRAM }
  const data = {
    viewData,
    canvasData: { nodes, connectors: [], groups: [] },
    otherData: { elements: [], lines: [] },
  }
  return JSON.stringify({ id, data })
}

beforeEach(() => {
  // A new folder for each test keeps stored drawings and sessions of one test out of the next.
  folder = mkdtempSync(join(tmpdir(), 'zorva-'))
  vi.spyOn(console, 'log').mockImplementation(() => {})
})
afterEach(() => rmSync(folder, { recursive: true, force: true }))
afterAll(() => browser?.close())

/** Starts the program with a window that the test drives. */
async function start(args: string[], changes: Partial<Platform> = {}) {
  let page: Page | undefined
  let address = ''
  // Stands in for opening a window: it notes the address for the test to visit. The promise's
  // executor runs at once, so `close` already holds the resolver when the window object is
  // returned, and `closed` settles when someone calls it.
  const showPage = (shown: string) => {
    address = shown
    let close = () => {}
    return { closed: new Promise<void>((resolve) => (close = resolve)), close: () => close() }
  }
  const data = join(folder, 'data')
  // Port 0 lets the system pick a free port; the address given to showPage tells which one it is.
  const platform = browserPlatform({ data, port: 0, page: 'dist/page-test', showPage })
  // The platform's own quit is kept before it is replaced. The replacement calls it first and then
  // resolves `ended`, by which a test knows that the program has finished.
  const { quit } = platform
  const ended = new Promise<void>((resolve) => {
    platform.quit = () => {
      quit()
      resolve()
    }
  })
  // The changes go over the prepared platform last, so a test can replace any part of it, such as
  // the updater. Without a program, as when a running one takes over the file, the browser part
  // below is skipped.
  const program = await startProgram(Object.assign(platform, changes), { data, args, greetingDelay: 0 })
  if (program) {
    // The first start that needs the browser launches it; later starts and tests share it until
    // afterAll closes it.
    browser ??= await chromium.launch({ executablePath: findChromium() })
    page = await browser.newPage({ locale: 'zh-CN' })
    page.setDefaultTimeout(60_000)
    await page.goto(address)
  }
  // The page is undefined when no program came up, in spite of the assertion: callers of such a
  // start must not use it.
  return { program, page: page!, address, ended }
}

test('a drawing file opens in the window, follows its drawing, and a second start hands its file over', async () => {
  const file = join(folder, 'plan.zorva')
  writeFileSync(file, drawing('DrawCanvas_1', '第一步'))
  const { program, page, address, ended } = await start([file])
  const node = page.locator('.flow-container').getByText('第一步')
  await node.click()
  await page.keyboard.press('ArrowRight')
  // The arrow key moves the node, and the file follows some time later, so it is read again until
  // x is no longer 100.
  await vi.waitFor(
    () => expect(JSON.parse(read('plan.zorva')).data.canvasData.nodes[0].data.style.x).not.toBe(100),
    10_000,
  )
  // The copy beside the file exists while the program runs and has to be gone after an orderly
  // end, as checked below.
  expect(existsSync(`${file}.bak`)).toBe(true)
  // The page may go away while a text is being typed.
  await node.dblclick()
  await page.keyboard.type('第二步')
  await page.reload()
  await page.locator('.flow-container').getByText('第二步').waitFor()

  const second = join(folder, 'second.zorva')
  writeFileSync(second, drawing('DrawCanvas_2', '第二张'))
  // The program that runs already takes the file: this start returns none, and the drawing appears
  // in the first page.
  expect((await start([second])).program).toBeUndefined()
  await page.locator('.flow-container').getByText('第二张').waitFor()
  // A path without a file is handed over in the same way, and the message about it shows up in the
  // first window.
  await start([join(folder, 'gone.zorva')])
  await page.getByText('无法读取文件').waitFor()

  // The window's address opens once, and a page without its cookie gets no bridge.
  expect((await fetch(address)).status).toBe(403)
  // A page made directly by the browser gets a context of its own and thus shares no cookies with
  // the first one.
  const stranger = await browser!.newPage()
  await stranger.goto(new URL('/', address).href)
  expect(await stranger.evaluate(() => typeof window.hostBridge)).toBe('undefined')
  expect(await stranger.evaluate(async () => (await fetch('/host/store?key=DrawCanvas_1')).status)).toBe(403)

  await page.locator('.flow-container').getByText('第二张').dblclick()
  await page.keyboard.type('最后一步')
  // The text is still being typed when the program quits. It has to reach the file before `ended`
  // resolves, or the last check fails.
  program!.quit()
  await ended
  expect(existsSync(`${file}.bak`)).toBe(false)
  expect(read('plan.zorva')).toContain('第二步')
  expect(read('second.zorva')).toContain('最后一步')
})

test('a file that was moved away is missed, and opened at its new place it keeps the newer work', async () => {
  const [here, there] = ['here', 'there'].map((name) => join(folder, name)) as [string, string]
  mkdirSync(here)
  writeFileSync(join(here, 'plan.zorva'), drawing('DrawCanvas_1', '第一步'))
  const { program, page, ended } = await start([join(here, 'plan.zorva')])
  const node = page.locator('.flow-container').getByText('第一步')
  await node.click()
  // Moving the whole folder takes the file away from under the running program. The key press that
  // follows makes a change to be written, and that is when the file is missed.
  renameSync(here, there)
  await page.keyboard.press('ArrowRight')
  await page.getByText('找不到绘图文件').waitFor()
  // The file at the new place still has x = 100, while the program holds the moved node at 101, so
  // it asks which of the two to keep.
  await start([join(there, 'plan.zorva')])
  await page.getByText('ZORVA中的绘图较新').waitFor()
  // Enter answers with the button that has the focus, so the focus has to be on '否' first. This
  // answer keeps the program's newer state: the file ends up with 101.
  await vi.waitFor(async () =>
    expect(await page.evaluate(() => document.activeElement?.textContent)).toContain('否'),
  )
  await page.keyboard.press('Enter')
  await page.getByText('所有更改已暂存本地').waitFor()
  expect(JSON.parse(read('there/plan.zorva')).data.canvasData.nodes[0].data.style.x).toBe(101)
  // The program must not make the old folder again just to write to the old path.
  expect(existsSync(here)).toBe(false)

  // The session has run out when the program is started with a file.
  program!.quit()
  await ended
  // The database is opened after the program has ended. Setting the time of last use to 0 makes
  // every session in it outdated, so the next start has to sign in anew and still open its file.
  const db = new Database(join(folder, 'data', 'service.db'))
  db.exec('update session set used = 0')
  db.close()
  const again = await start([join(there, 'plan.zorva')])
  await again.page.getByText('登录成功').waitFor()
  await again.page.locator('.flow-container').getByText('第一步').waitFor()
})

test('what was cut can be pasted after the next start, also more than a page of a browser may keep', async () => {
  const file = join(folder, 'plan.zorva')
  // 6 << 20 is 6,291,456 characters, more than the roughly five million that Chromium grants
  // localStorage.
  const picture = `"bgPicture":"data:image/png;base64,${'A'.repeat(6 << 20)}"`
  // The picture is put into the JSON text at the first style, which is that of the single node.
  writeFileSync(file, drawing('DrawCanvas_1', '第一步').replace('"style":{', `"style":{${picture},`))
  const { program, page, ended } = await start([file])
  const node = page.locator('.flow-container').getByText('第一步')
  await node.click()
  await page.keyboard.press('Control+x')
  await node.waitFor({ state: 'detached' })
  program!.quit()
  await ended
  // The file has no nodes left, so the one that appears after the next start can come only from
  // the paste.
  expect(read('plan.zorva')).toContain('"nodes":[]')

  const again = await start([file])
  await again.page.locator('.flow-container').waitFor()
  await again.page.keyboard.press('Control+v')
  await again.page.locator('.flow-container').getByText('第一步').waitFor()
})

test('a newer version is loaded and installed only when its user says so', async () => {
  // An updater without a network: the test emits its events by hand, and the mocks show what the
  // program has asked for.
  const updater = Object.assign(new EventEmitter(), { checkForUpdates: vi.fn(), downloadUpdate: vi.fn() })
  updater.checkForUpdates.mockImplementation(async () => {
    updater.emit('update-available', { releaseNotes: '{"zh":"更快的<b>导出</b>","en":"faster"}' })
  })
  vi.spyOn(console, 'error').mockImplementation(() => {})
  const quitAndInstall = vi.fn()
  const { page } = await start([], { updater: () => updater as unknown as AppUpdater, quitAndInstall })
  // The tags have to appear as plain characters, which shows that the notes are not read as
  // markup. The page's zh-CN locale picks the Chinese text.
  await page.getByText('更快的<b>导出</b>').waitFor()
  expect(updater.downloadUpdate).not.toHaveBeenCalled()
  updater.downloadUpdate.mockImplementation(async () => {
    // A mock records a call before its implementation runs, so the count is 1 during the first
    // download, which fails, and 2 during the retry, which reports progress.
    const failed = updater.downloadUpdate.mock.calls.length === 1
    if (failed) return updater.emit('error', new Error('offline'), 'Error: offline\n    at client.js:1')
    updater.emit('download-progress', { percent: 40.123456 })
  })
  await page.getByRole('button', { name: '是' }).click()
  // With an exact match the message has to stand without the stack line that came along with it.
  await page.getByText('Error: offline', { exact: true }).waitFor()
  await page.keyboard.press('Escape')
  await page.getByRole('button', { name: '重试' }).click()
  // The percentage is rounded to four decimals: 40.123456 becomes 40.1235.
  await page.getByText('已下载: 40.1235 %').waitFor()
  updater.emit('update-downloaded')
  // Declining puts the installation off without losing it: the button for it stays on offer, and
  // nothing is installed until it is pressed.
  await page.getByRole('button', { name: '否' }).click()
  expect(quitAndInstall).not.toHaveBeenCalled()
  await page.getByRole('button', { name: '立即安装' }).click()
  await vi.waitFor(() => expect(quitAndInstall).toHaveBeenCalled(), 10_000)
})
