import { chromium, type Browser, type BrowserContextOptions, type Page } from 'playwright-core'
import { afterAll, afterEach, expect, inject } from 'vitest'
import { findChromium } from '../../scripts/chromium.mjs'

let browser: Browser | undefined
const open: { page: Page; errors: string[] }[] = []

interface Options extends BrowserContextOptions {
  lang?: 'zh-CN' | 'en-US'
  /** What the page's local storage holds before its first script runs. */
  stored?: Record<string, string>
  /** Sign the local user in first, as the printed address does. */
  signedIn?: boolean
  /** Console errors that the test itself provokes. */
  expectErrors?: boolean
  /** Runs before the address is opened, to answer the page's requests. */
  prepare?: (page: Page) => Promise<unknown>
}

declare global {
  interface Window {
    told: string[]
  }
}

/** Waits for a message. Messages go by themselves, before a busy machine has looked: what they say is kept. */
export async function told(page: Page, text: string) {
  const take = (text: string) => {
    const place = window.told.findIndex((message) => message.includes(text))
    return place < 0 ? window.told : window.told.splice(place, 1)
  }
  await expect.poll(() => page.evaluate(take, text)).toEqual([expect.stringContaining(text)])
}

/** Opens an address of the page under test in a browser session of its own. Console errors fail the test. */
export async function openPage(
  path: string,
  { lang = 'zh-CN', stored = {}, signedIn, expectErrors, prepare, ...context }: Options = {},
) {
  browser ??= await chromium.launch({
    executablePath: findChromium(),
    args: ['--disable-background-networking'],
  })
  const session = await browser.newContext({
    viewport: { width: 1600, height: 1000 },
    locale: lang,
    ...context,
  })
  await session.addInitScript(
    (entries) => {
      if (sessionStorage.getItem('seeded')) return
      sessionStorage.setItem('seeded', '1')
      for (const [key, value] of entries) localStorage.setItem(key, value)
    },
    Object.entries({ locale: lang, ...stored }),
  )
  await session.addInitScript(() => {
    const seen = new WeakSet<Element>()
    window.told = []
    new MutationObserver(() => {
      for (const message of document.querySelectorAll('.el-message')) {
        if (seen.has(message) || !message.textContent) continue
        seen.add(message)
        window.told.push(message.textContent)
      }
    }).observe(document, { childList: true, subtree: true })
  })
  const page = await session.newPage()
  page.setDefaultTimeout(60_000)
  const errors: string[] = []
  page.on('pageerror', (error) => errors.push(String(error.stack ?? error)))
  page.on('console', (message) => message.type() === 'error' && errors.push(message.text()))
  if (!expectErrors) open.push({ page, errors })
  await prepare?.(page)
  if (signedIn) {
    await page.goto(`${inject('url')}/?sessionId=${inject('sessionId')}`)
    await page.waitForURL('**/user/drawing.vhtml')
  }
  await page.goto(inject('url') + path)
  return page
}

afterEach(async () => {
  for (const { page, errors } of open.splice(0)) {
    await page.context().close()
    expect(errors, 'console errors of the page').toEqual([])
  }
})

afterAll(() => browser?.close())
