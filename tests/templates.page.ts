// From the home screen to a drawing that started from a template.
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { openPage, told } from './support/page'

// The service remembers what a try has counted: the next one takes the next template.
const templates = ['校门出入管理流程图', '三层架构与领域驱动设计']
/**
 * Without a title the first template is meant; the cards are the `article` elements that contain
 * the title.
 */
const card = (page: Page, title = templates[0]) => page.locator('article', { hasText: title })
const nodes = (page: Page) => page.locator('.flow-container > .component')

test('a template is found, looked at, kept as a favourite and drawn on', async ({ task }) => {
  // The first try has a count of 0 and takes the first template, the first retry takes the second,
  // and a further one starts over, as 2 % 2 is 0.
  const title = templates[(task.result?.retryCount ?? 0) % templates.length]
  const page = await openPage('/templates.html', { signedIn: true })
  const use = async () => {
    await card(page, title).hover()
    await card(page, title).getByRole('button', { name: '立即使用' }).click()
    // Waiting for the tenth node shows that the template's content has arrived and not just an
    // empty drawing.
    await nodes(page).nth(9).waitFor()
  }
  await page.getByRole('link', { name: '首页' }).click()
  await page.waitForURL((url) => !url.pathname.endsWith('/templates.html'))
  // The leading space is deliberate: the search has to find the title in spite of it, and nothing
  // besides it.
  await page.getByPlaceholder('搜索模板').fill(` ${title}`)
  await page.keyboard.press('Enter')
  await expect.poll(() => page.locator('article h3').allInnerTexts()).toEqual([title])

  await card(page, title).hover()
  const favourite = card(page, title).getByRole('button', { name: '添加到收藏夹' })
  await favourite.click()
  await favourite.waitFor({ state: 'detached' })
  // The wait for the popup starts before the key press; started afterwards, it could miss a window
  // that opens quickly.
  const opened = page.waitForEvent('popup')
  await page.getByRole('button', { name: `预览 ${title}` }).press('Enter')
  const preview = await opened
  await nodes(preview).nth(9).waitFor()
  // The visit and the favourite count on top of what every template starts with.
  await preview.getByLabel('浏览 1783').waitFor()
  await preview.getByRole('button', { name: '268' }).waitFor()
  await preview.getByRole('button', { name: '点赞' }).click()
  await preview.getByLabel('点赞 237').waitFor()
  // Looking at a template must not add it to the user's own drawings.
  expect(await preview.evaluate(() => localStorage.CanvasDataIndexList)).toBeUndefined()
  // The next template looked at leaves this page its own, for when it is loaded again.
  const next = preview.waitForEvent('popup')
  await preview.getByRole('button', { name: /^预览/ }).first().press('Enter')
  await (await next).close()
  // Looks for a session storage key that is part of this page's address, which is how the preview
  // finds its drawing after a reload.
  const keepsOwn = () => Object.keys(sessionStorage).some((id) => location.href.includes(id))
  expect(await preview.evaluate(keepsOwn)).toBe(true)
  await preview.close()

  await page.goto(new URL('/user/collect.vhtml', page.url()).href)
  const numbers = card(page, title).locator('.counts')
  // Visits, likes and favourites must agree with what the preview showed: 1783, 237 and 268.
  await expect.poll(() => numbers.innerText()).toMatch(/^1783\s+237\s+268\s+26$/)
  await use()
  // A second use is another drawing.
  await page.goto(new URL('/templates.html', page.url()).href)
  // The first four characters are enough to find the template. After the drawing has opened, going
  // back must show this search again.
  await page.getByPlaceholder('搜索模板').fill(title!.slice(0, 4))
  await page.keyboard.press('Enter')
  await use()
  const drawings = () =>
    page.evaluate(() => Object.keys(JSON.parse(localStorage.CanvasDataIndexList ?? '{}')).length)
  await expect.poll(drawings).toBe(2)
  // Back leads to what was searched for.
  await page.goBack()
  await expect.poll(() => page.locator('article h3').allInnerTexts()).toEqual([title])
})

test('guests may look at everything; what needs an account asks for it', async () => {
  // The keyword is percent-encoded twice, %25 being the percent sign itself; the template must be
  // found all the same.
  const page = await openPage('/templates.html?type=100&keyword=%25E6%25A0%25A1%25E9%2597%25A8')
  await card(page).hover()
  await card(page).getByRole('button', { name: '立即使用' }).click()
  await told(page, '请先登录后再执行此操作!')
  await page.getByRole('dialog').waitFor()
  // An address without a template behind it must still offer a way back to the list.
  await page.goto(new URL('/templatePreview/nothing.vhtml', page.url()).href)
  await page.getByRole('button', { name: '模板' }).click()
  await card(page).waitFor()
})

test('a new drawing starts from a template with the name and kind that were asked for', async () => {
  const page = await openPage('/user/drawing.vhtml', { signedIn: true })
  await page.getByRole('button', { name: '新建绘图' }).click()
  const dialog = page.getByRole('dialog')
  await dialog.getByRole('combobox').nth(1).press('Enter')
  await page.getByRole('option', { name: '流程图' }).click()
  await dialog.getByRole('textbox').first().fill('Gate')
  await dialog.getByText(templates[0]).click()
  // The double click must create just one drawing: waiting for the tab below fails if its name
  // matches two tabs.
  await dialog.getByRole('button', { name: '创建绘图' }).dblclick()
  await nodes(page).nth(9).waitFor()
  await page.getByRole('tab', { name: 'Gate' }).waitFor()
  await page.getByRole('menuitem', { name: '帮助/其他', exact: true }).click()
  await page.getByRole('menuitem', { name: '作品示例' }).click()
  await card(page, templates[1]).waitFor()
})
