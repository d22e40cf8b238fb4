// The gallery and the dialogs of the workspace, with drawings from the store.
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { openPage, told } from './support/page'

/**
 * Makes the store's content for empty drawings: the index, and each drawing under its own name as
 * id. The times rise with the position, so the last name is the most recent one.
 */
const stored = (...names: string[]) => {
  const index = names.map((id, i) => [id, { id, title: id, crtTime: i + 1, lastTime: i + 1 }])
  const drawing = (name: string) => ({
    id: name,
    data: {
      viewData: { name, width: 1050, height: 1500 },
      canvasData: { nodes: [], connectors: [], groups: [] },
    },
  })
  return {
    CanvasDataIndexList: JSON.stringify(Object.fromEntries(index)),
    ...Object.fromEntries(names.map((name) => [name, JSON.stringify(drawing(name))])),
  }
}
const open = (...names: string[]) =>
  openPage('/drawWorkspace.vhtml', { signedIn: true, stored: stored(...names) })

/**
 * The exact match keeps a short name from also finding buttons whose longer names contain it.
 */
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
const choose = async (page: Page, menu: string, entry: string) => {
  await page.getByRole('menuitem', { name: menu, exact: true }).click()
  await page.getByRole('menuitem', { name: entry, exact: true }).click()
}

test('a line style is tried on the lines and applied; their labels stay', async () => {
  const page = await open('lines')
  const surface = page.locator('.flow-container')
  await page
    .getByRole('button', { name: '继承关系' })
    .first()
    .dragTo(surface, { targetPosition: { x: 300, y: 200 } })
  // The path's geometry stands for the line's style: a preview or a change of style shows as a
  // different `d`.
  const look = () => surface.locator('.line-line path').first().getAttribute('d')
  const own = await look()

  const gallery = button(page, '连线样式预览，可快捷选择预置连线风格')
  const wide = page.locator('.gallery-pane button[aria-pressed]').nth(10)
  await gallery.hover()
  await wide.click()
  await expect.poll(look).not.toBe(own)
  // Moving the pointer off the gallery ends the trial, and the line has to return to the path it
  // had before.
  await surface.hover({ position: { x: 300, y: 500 } })
  await expect.poll(look).toBe(own)

  await gallery.hover()
  await wide.click()
  await button(page, '应用到全部').click()
  await surface.hover({ position: { x: 300, y: 500 } })
  // The gallery must be gone before the path is read. While it is open, a mere preview would look
  // the same as an applied style.
  await wide.waitFor({ state: 'hidden' })
  expect(await look()).not.toBe(own)
  // The label comes from the dragged relation and must survive the change of style.
  await surface.getByText('Extends').waitFor()
})

test('settings are refused, saved, and hold for new drawings', async () => {
  const page = await open('sizes')
  const dialog = page.getByRole('dialog')
  const width = dialog.getByLabel('宽度')
  await choose(page, '设置', '当前设置')
  // An empty width is refused with a message and the dialog stays open, so the same field can be
  // filled again.
  await width.fill('')
  await button(page, '保存设置').click()
  await told(page, '不能小于画布默认宽度最小值!')
  await width.fill('1200')
  await dialog.getByRole('textbox').first().fill('renamed')
  await button(page, '保存设置').click()
  // The width changes to 1200 while the height remains the 1500 of the stored drawing.
  await page.getByText('1200 * 1500').waitFor()
  await page.getByRole('tab', { name: 'renamed' }).waitFor()

  const other = await page.context().newPage()
  await other.goto(page.url())
  // Both windows open the settings before either saves, so the second one still holds the old
  // width when its turn comes.
  await choose(other, '设置', '全局设置')
  await choose(page, '设置', '全局设置')
  await width.fill('800')
  await button(page, '保存设置').click()
  await dialog.waitFor({ state: 'hidden' })
  // The dialog for a new drawing has to start with the width that was just saved.
  await page.keyboard.press('Control+m')
  expect(await width.inputValue()).toBe('800')

  // Each window saves what was changed there.
  await other.getByLabel('撤销步数上限').fill('40')
  await button(other, '保存设置').click()
  await other.getByRole('dialog').waitFor({ state: 'hidden' })
  // Had the second window written all its fields, its old width would have replaced the 800. Both
  // changes must be there.
  const stored = await page.evaluate(() => JSON.parse(localStorage.getItem('ZORVA-Settings')!))
  expect(stored).toMatchObject({ width: 800, revertMaxStep: 40 })
})

test('several stored drawings open at once, others are deleted', async () => {
  const page = await open('a', 'b (1)', 'c', 'd')
  await choose(page, '文件', '管理已缓存的设计稿')
  const row = (name: string) => page.getByRole('row', { name })
  // The drawing that is open cannot be picked in the list, and so cannot be deleted from there.
  expect(await row('d').getByRole('checkbox').isDisabled()).toBe(true)
  await row('c').click()
  await button(page, '删除').click()
  await row('c').waitFor({ state: 'detached' })

  await button(page, '搜索 标题').click()
  // The search ignores case and takes the bracket literally: 'B (' finds 'b (1)', though it would
  // be no valid pattern.
  await page.getByPlaceholder('搜索 标题').fill('B (')
  await page.keyboard.press('Enter')
  await row('a').waitFor({ state: 'detached' })
  await row('b (1)').click()
  await button(page, '搜索 标题').click()
  await button(page, '重置').click()
  // What a search has hidden is no longer meant: here the selection can be deleted.
  await row('b (1)').click()
  // The row was picked during the search too. Had that choice outlived the reset, this click would
  // have taken it back and the count would not be 1.
  await page.getByText('选择了 1 条记录').waitFor()
  await row('a').click()
  await page.getByText('选择了 2 条记录').waitFor()
  await button(page, '打开已选').click()
  await page.getByRole('tab', { name: 'a', selected: true }).waitFor()
  // The drawing that was open keeps its place, and the chosen ones follow it, the last of them in
  // front.
  expect(await page.getByRole('tab').allTextContents()).toEqual(['d', 'b (1)', 'a'])
  // Deleting takes the drawing itself out of the store, not just its row out of the list.
  expect(await page.evaluate(() => localStorage.getItem('c'))).toBeNull()
})

test('Escape drops the letters that an input method composes, and leaves the dialog open', async () => {
  const page = await open('composed')
  await page.locator('.flow-container').waitFor()
  await page.keyboard.press('Control+m')
  const dialog = page.getByRole('dialog', { name: '新建绘图' })
  await dialog.getByLabel('绘图名字').fill('')
  // Playwright's keyboard cannot compose text, so the input method is played through the browser's
  // debugging protocol.
  const ime = await page.context().newCDPSession(page)
  await ime.send('Input.imeSetComposition', { text: 'ni', selectionStart: 2, selectionEnd: 2 })
  // This Escape belongs to the composition: 'ni' has to vanish while the dialog stays. The next
  // one, with nothing being composed, closes it.
  await page.keyboard.press('Escape')
  await ime.send('Input.insertText', { text: '你' })
  await expect.poll(() => dialog.getByLabel('绘图名字').inputValue()).toBe('你')
  await page.keyboard.press('Escape')
  await dialog.waitFor({ state: 'hidden' })
})
