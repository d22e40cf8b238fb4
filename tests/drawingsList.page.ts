// The drawings list: folders, files, and what other windows do meanwhile.
import { readFile } from 'node:fs/promises'
import type { Locator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { openPage, told } from './support/page'

const cover = 'data:image/gif;base64,R0lGODlhAQABAIAAAAAAAP///yH5BAEAAAAALAAAAAABAAEAAAIBRAA7'
/**
 * The fields in view come last and so win over the defaults: a drawing made with a name of its own
 * carries that name, while the index below still lists it by its id.
 */
const drawing = (id: string, view: object = {}) => ({
  id,
  data: {
    viewData: { name: `Drawing ${id}`, width: 800, height: 600, diagramType: 100, ...view },
    canvasData: { nodes: [], connectors: [], groups: [] },
  },
})

/** Stored drawings by id, each older than the one before. */
function storeOf(drawings: Record<string, object | undefined>) {
  // Creation times lie 864e5 milliseconds, one day, apart: 1e12 for the first and 999913600000 for
  // the second. The list puts the newest first, so the titles appear in the order in which the
  // drawings are given here.
  const ids = Object.keys(drawings)
  const index = ids.map((id, i) => [
    id,
    { id, title: `Drawing ${id}`, crtTime: 1e12 - i * 864e5, lastTime: 1 },
  ])
  // An id whose value is undefined gets a place in the index but no text, as if its data had been
  // lost.
  const texts = ids.filter((id) => drawings[id]).map((id) => [id, JSON.stringify(drawing(id, drawings[id]))])
  return { CanvasDataIndexList: JSON.stringify(Object.fromEntries(index)), ...Object.fromEntries(texts) }
}
const open = (drawings: Record<string, object | undefined>, options = {}) =>
  openPage('/user/drawing.vhtml', { signedIn: true, stored: storeOf(drawings), ...options })

const titles = (page: Page) => page.locator('article h3').allInnerTexts()
const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true })
/**
 * For a drawing without a stored text this gives undefined, just as the folder of a drawing that
 * has none does. Tests that read pkgName directly from it therefore need the drawing to exist.
 */
const view = (page: Page, id: string) =>
  page.evaluate((id) => JSON.parse(localStorage.getItem(id) ?? 'null')?.data.viewData, id)
const card = (page: Page, id: string) => page.locator('article', { hasText: `Drawing ${id}` })

async function choose(page: Page, menu: Locator, entry: string) {
  // The menu of another one may still be fading.
  await page.mouse.move(0, 0)
  // An entry such as '删除' stands in several menus. Clicking before the old one is hidden could
  // meet two matches or the wrong menu.
  await page.getByRole('menuitem').first().waitFor({ state: 'hidden' })
  await menu.hover()
  await page.getByRole('menuitem', { name: entry, exact: true }).click()
}
async function importFile(page: Page, by: string, content: unknown) {
  // Waiting for the file chooser starts before the click, or the event could pass before anyone
  // listens.
  const chosen = page.waitForEvent('filechooser')
  await button(page, by).click()
  // A string goes into the file as it is, so broken JSON can be given. Anything else is turned
  // into JSON first.
  const buffer = Buffer.from(typeof content === 'string' ? content : JSON.stringify(content))
  await (await chosen).setFiles({ name: 'a.json', mimeType: 'text/json', buffer })
}

test('drawings are found by title, kind and folder; only covers that lie in the drawing are shown', async () => {
  const page = await open({
    a: { pkgName: 'all', smallPreviewImgUrl: cover },
    b: { diagramType: 600, smallPreviewImgUrl: 'http://localhost/spy.png' },
    lost: undefined,
  })
  await expect.poll(() => titles(page)).toEqual(['Drawing a', 'Drawing b', 'Drawing lost'])
  // Three drawings but one image: the cover of b is an address on a server, which the list does
  // not load, and the third has no data.
  await expect.poll(() => page.locator('article img').count()).toBe(1)

  await button(page, '架构图').click()
  expect(await titles(page)).toEqual(['Drawing b'])
  await page.getByRole('group', { name: '绘图类型' }).getByRole('button', { name: '全部' }).click()
  // The folder is really called 'all'. It has to filter like any other folder and must not be
  // taken for the choice that shows everything.
  await button(page, 'all').click()
  expect(await titles(page)).toEqual(['Drawing a'])
  await page.getByPlaceholder('查找绘图').fill('nothing')
  await page.getByText('未找到符合条件的绘图').waitFor()

  // The double click must still lead to one dialog. One text box is filled, and after Enter no
  // dialog may be left.
  await button(page, '新建文件夹').dblclick()
  await page.getByRole('textbox', { name: '文件夹名' }).fill('New')
  await page.keyboard.press('Enter')
  await button(page, 'New').waitFor()
  await page.getByRole('dialog').waitFor({ state: 'hidden' })

  await page.getByRole('group', { name: '文件夹' }).getByRole('button', { name: '全部' }).click()
  await choose(page, card(page, 'lost').getByRole('button', { name: '更多' }), '克隆')
  await told(page, 'Drawing lost数据已丢失')
})

test('a folder that is renamed, moved into and deleted changes nothing else, whatever other windows stored', async () => {
  const page = await open({ a: { pkgName: 'Old' }, b: {}, gone: { pkgName: 'Old' } })
  const other = await page.context().newPage()
  await other.goto(page.url())
  // The other window writes around the list: a gets a group that the list has not made itself, and
  // one of the two drawings in the folder vanishes.
  await other.evaluate(() => {
    const changed = JSON.parse(localStorage.getItem('a')!)
    changed.data.canvasData.groups = [{ id: 'new', nodeIds: [], subGroupDatas: [] }]
    localStorage.setItem('a', JSON.stringify(changed))
    localStorage.removeItem('gone')
  })
  // What a window writes reaches the others a moment later.
  await expect.poll(() => view(page, 'gone')).toBeUndefined()

  await button(page, 'Old').click()
  await choose(page, button(page, '更多 Old'), '编辑')
  // The menu that closes leaves the focus where it is.
  await page.getByRole('menu').waitFor({ state: 'hidden' })
  await page.waitForFunction(() => document.activeElement?.matches('input'))
  await page.keyboard.type('New')
  await page.keyboard.press('Enter')
  await expect.poll(async () => (await view(page, 'a')).pkgName).toBe('New')
  // Renaming the folder rewrites the text of a. The group from the other window is still there
  // only if the change was made on what is stored now and not on an older copy.
  expect(await page.evaluate(() => localStorage.getItem('a'))).toContain('"id":"new"')
  // A drawing deleted elsewhere must not come back because its folder was renamed.
  expect(await view(page, 'gone')).toBeUndefined()
  // The filter goes with it.
  expect(await button(page, 'New').getAttribute('aria-pressed')).toBe('true')

  // The filter on the folder hides b, which lies in none, so it is lifted before b can be chosen.
  await page.getByRole('group', { name: '文件夹' }).getByRole('button', { name: '全部' }).click()
  await page.getByRole('checkbox', { name: 'Drawing b' }).press('Space')
  await button(page, '批量移动').click()
  await page.getByRole('combobox', { name: '文件夹' }).press('Enter')
  await page.getByRole('option', { name: 'New' }).click()
  await button(page, '确定').click()
  await expect.poll(async () => (await view(page, 'b')).pkgName).toBe('New')

  await choose(page, button(page, '更多 New'), '删除')
  // Deleting a folder from its menu leaves the drawings and takes away their pkgName. With no
  // folder left the whole group of buttons goes, too.
  await expect.poll(async () => (await view(page, 'b')).pkgName).toBeUndefined()
  expect(await page.getByRole('group', { name: '文件夹' }).count()).toBe(0)
})

test('the list shows what other windows do, and keeps what was chosen', async () => {
  const page = await open({ a: {}, b: {} })
  await page.getByRole('checkbox', { name: 'Drawing b' }).press('Space')
  // The list has noted the kinds.
  await page.waitForFunction(() => localStorage.CanvasDataIndexList.includes('diagramType'))
  const other = await page.context().newPage()
  await other.goto(`${new URL(page.url()).origin}/templates.html`)
  await other.evaluate((cover) => {
    const changed = JSON.parse(localStorage.getItem('a')!)
    changed.data.viewData.smallPreviewImgUrl = cover
    localStorage.setItem('a', JSON.stringify(changed))
    const index = localStorage.getItem('CanvasDataIndexList')!
    localStorage.setItem('CanvasDataIndexList', index.replace('Drawing a', 'Drawing of today'))
  }, cover)
  await expect.poll(() => titles(page)).toEqual(['Drawing of today', 'Drawing b'])
  await page.locator('article img').waitFor()
  // The selection belongs to the drawing and has to survive the list being built anew from the
  // changed store.
  expect(await page.getByRole('checkbox', { name: 'Drawing b' }).isChecked()).toBe(true)
})

test('a batch goes out and comes back; hostile and broken files change nothing of the program', async () => {
  const page = await open({ a: {}, b: {} })
  await page.getByRole('checkbox', { name: '绘图', exact: true }).press('Space')
  const download = page.waitForEvent('download')
  await button(page, '批量导出').click()
  const file = await download
  expect(file.suggestedFilename()).toBe('BatchDrawings.bzorva')
  const batch = await readFile(await file.path(), 'utf8')
  // The exported file holds the drawings just as they are stored, in the order of the list, so the
  // same text can be imported again below.
  expect(JSON.parse(batch)).toEqual([drawing('a'), drawing('b')])

  // All were chosen for the export. This key press takes b out of the choice, so the deletion that
  // follows means a alone.
  await card(page, 'b').getByRole('checkbox').press('Space')
  await button(page, '删除').click()
  await expect.poll(() => titles(page)).toEqual(['Drawing b'])
  // What is stored may have changed: it is only replaced when the user says so.
  await importFile(page, '批量导入', batch)
  await button(page, '取消').click()
  expect(await titles(page)).toEqual(['Drawing b'])
  await importFile(page, '批量导入', batch)
  // The number counts the drawings that are there already. The batch holds a and b, a has been
  // deleted, and so one is replaced and one is added.
  await button(page, '全部替换 (1)').click()
  await expect.poll(() => titles(page)).toHaveLength(2)

  // The session and the number of entries are noted, since an import that fails halfway would
  // leave something behind in the store.
  const kept = await page.evaluate(() => [localStorage.USER_SESSION, Object.keys(localStorage).length])
  const unreadable = drawing('x')
  unreadable.data.canvasData.nodes.push({ id: 'n', data: { type: -5 } } as never)
  // These are an empty file, broken JSON, a drawing without any content, a list where a single
  // drawing is expected, a list holding a number, and a drawing with a node of type -5.
  for (const content of ['', '{ broken', { id: 'x', data: {} }, [drawing('a')], [7], unreadable]) {
    await importFile(page, '导入', content)
    await told(page, '导入失败')
  }
  expect(await page.evaluate(() => [localStorage.USER_SESSION, Object.keys(localStorage).length])).toEqual(
    kept,
  )
  // The id of this drawing is the key under which the session is stored, and neither its name nor
  // its folder is text. It is taken in as a third drawing, but the session entry has to stay what
  // it was.
  await importFile(page, '导入', drawing('USER_SESSION', { name: { toString: 1 }, pkgName: 7 }))
  await expect.poll(() => titles(page)).toHaveLength(3)
  expect(await page.evaluate(() => localStorage.USER_SESSION)).toBe(kept[0])
})

test('a file that replaces a drawing under another name says so, and that can be taken back', async () => {
  const page = await open({ a: { name: 'February' }, b: {} })
  await importFile(page, '导入', drawing('a', { name: 'January' }))
  // The question shows the name stored in the drawing, 'February', although the index lists it as
  // 'Drawing a'.
  await page.getByRole('dialog').getByText('February').waitFor()
  await button(page, '确定').click()
  await expect.poll(() => titles(page)).toContain('January')
  await button(page, '撤销').click()
  await expect.poll(() => titles(page)).toEqual(['Drawing a', 'Drawing b'])

  // Who has opened what came may have gone on in it: both stay.
  await importFile(page, '导入', drawing('a', { name: 'January' }))
  await button(page, '确定').click()
  await page.getByText('January', { exact: true }).click()
  await page.waitForURL('**/drawWorkspace.vhtml')
  await page.locator('.flow-container').first().waitFor()
  // The message and its button outlive the change from the list to the workspace, so the import is
  // taken back while the imported drawing is open.
  await button(page, '撤销').last().click()
  await page.goBack()
  await expect.poll(async () => (await titles(page)).sort()).toEqual(['Drawing a', 'Drawing b', 'January'])
})

test('what was deleted or moved comes back as long as the message stands', async () => {
  const page = await open({ a: { pkgName: 'F' }, b: { pkgName: 'F' }, c: {} })
  const all = ['Drawing a', 'Drawing b', 'Drawing c']
  // The message before may still be fading.
  const takeBack = () => button(page, '撤销').last().click()
  await card(page, 'b').getByRole('button', { name: '更多' }).hover()
  // The second click of the double click must not reach another drawing: just b may be gone
  // afterwards.
  await page.getByRole('menuitem', { name: '删除' }).dblclick()
  await expect.poll(() => titles(page)).toEqual(['Drawing a', 'Drawing c'])
  // Escape is meant for what is open.
  await page.keyboard.press('Escape')
  // Had Escape closed the message, it would be fading out now. Waiting for that to end makes sure
  // that the button pressed next belongs to a message that still stands.
  await page.locator('.el-message-fade-leave-active').waitFor({ state: 'detached' })
  await takeBack()
  await expect.poll(() => titles(page)).toEqual(all)
  expect(await view(page, 'b')).toMatchObject({ pkgName: 'F' })

  await page.getByRole('checkbox', { name: 'Drawing a' }).press('Space')
  await button(page, '批量移动').click()
  // No folder is picked in the dialog, so confirming moves a out of its folder.
  await button(page, '确定').click()
  await expect.poll(async () => (await view(page, 'a')).pkgName).toBeUndefined()
  await expect.poll(() => page.getByRole('checkbox', { checked: true }).count()).toBe(0)
  await takeBack()
  await expect.poll(async () => (await view(page, 'a')).pkgName).toBe('F')
  await choose(page, button(page, '更多 F'), '删除')
  await expect.poll(async () => (await view(page, 'b')).pkgName).toBeUndefined()
  // The list that shows it may be another one by now.
  await page.getByRole('link', { name: '我的消息' }).click()
  await page.getByRole('link', { name: '我的绘图' }).click()
  await takeBack()
  await expect.poll(async () => (await view(page, 'b')).pkgName).toBe('F')
  await button(page, 'F').waitFor()

  await button(page, 'F').click()
  await importFile(page, '导入', drawing('d'))
  // The imported drawing has no folder, yet the filter on F was set. All four titles show that the
  // filter is lifted, so that what has just come is in sight.
  await expect.poll(() => titles(page)).toEqual(['Drawing d', ...all])

  // A drawing that is open by then goes on in its folder, too.
  await choose(page, button(page, '更多 F'), '删除')
  await expect.poll(async () => (await view(page, 'b')).pkgName).toBeUndefined()
  await page.getByText('Drawing b', { exact: true }).click()
  const paper = page.locator('.flow-container').first()
  await paper.waitFor()
  await takeBack()
  // The folder is given back in the store while b is open in the workspace, which loaded it
  // without one.
  await expect.poll(async () => (await view(page, 'b')).pkgName).toBe('F')
  await page.locator('[data-type="1"]').first().dragTo(paper)
  const nodes = () => page.evaluate(() => JSON.parse(localStorage.b).data.canvasData.nodes.length)
  await expect.poll(nodes).toBe(1)
  // Adding a node makes the workspace save b. If it wrote the view data it had loaded, the folder
  // just given back would be lost again.
  expect(await view(page, 'b')).toMatchObject({ pkgName: 'F' })
})

test('a command means the drawings on show: those of the folder, and of them the ones that match', async () => {
  const mine = { pkgName: 'Mine' }
  const page = await open({ a: mine, b: mine, c: mine, d: {}, e: { pkgName: 'Single' } })
  await page.getByRole('link', { name: '我的消息' }).click()
  await page.getByRole('link', { name: '我的绘图' }).click()
  await choose(page, card(page, 'e').getByRole('button', { name: '更多' }), '删除')
  await button(page, 'Mine').click()
  await choose(page, card(page, 'a').getByRole('button', { name: '更多' }), '删除')
  await expect.poll(() => titles(page)).toEqual(['Drawing b', 'Drawing c'])

  const all = page.getByRole('checkbox', { name: '绘图', exact: true })
  await all.press('Space')
  await page.getByPlaceholder('查找绘图').fill('b')
  await expect.poll(() => titles(page)).toEqual(['Drawing b'])
  await page.getByPlaceholder('查找绘图').fill('')
  // Typing in the search has narrowed the choice of b and c to b. Clearing the search does not
  // widen it again, and so c is still there after the deletion.
  await button(page, '删除').click()
  await expect.poll(() => titles(page)).toEqual(['Drawing c'])

  await page.getByRole('group', { name: '文件夹' }).getByRole('button', { name: '全部' }).click()
  await all.press('Space')
  await button(page, '删除').click()
  await page.getByText('选中的绘图：2').waitFor()
  // Who leaves has not agreed.
  await page.goBack()
  await page.getByText('选中的绘图：2').waitFor({ state: 'hidden' })
  await page.goForward()
  // Going back closed the question without an answer, so both drawings are still there.
  await expect.poll(() => titles(page)).toEqual(['Drawing c', 'Drawing d'])
  // A folder stays when its last drawing goes, for new ones too.
  await choose(page, card(page, 'c').getByRole('button', { name: '更多' }), '删除')
  await expect.poll(() => titles(page)).toEqual(['Drawing d'])
  await page.reload()
  // The only drawing of this folder was deleted above, yet the folder is there even after a
  // reload.
  await button(page, 'Single').waitFor()
  await button(page, '新建绘图').click()
  await page.getByRole('combobox', { name: '文件夹' }).press('Enter')
  await page.getByRole('option', { name: 'Mine' }).waitFor()
})

test('a backup brings back what is missing and leaves the newer drawings alone', async () => {
  const page = await open({ a: { width: 900 } })
  await importFile(page, '批量导入', [drawing('a'), drawing('b'), drawing('c')])
  await button(page, '只导入缺少的绘图 (2)').click()
  // The imported drawings stand before a, whose creation time lies far in the past.
  await expect.poll(() => titles(page)).toEqual(['Drawing b', 'Drawing c', 'Drawing a'])
  // The a in the backup is 800 wide. The 900 shows that the stored one was left as it was.
  expect((await view(page, 'a')).width).toBe(900)
})

test('a drawing is opened, and its cover shows what was drawn when one goes straight back', async () => {
  const page = await open({ a: {} })
  await card(page, 'a').getByRole('button', { name: '打开绘图' }).click()
  const surface = page.locator('.flow-container')
  await page
    .locator('[data-type]')
    .first()
    .dragTo(surface, { targetPosition: { x: 300, y: 200 } })
  await surface.locator('> .component').first().waitFor()
  // There is no wait for saving between the drop and going back. The cover has to be made on
  // leaving or after it, for the stored drawing had none.
  await page.goBack()
  await card(page, 'a').locator('img').waitFor()
  expect(await titles(page)).toEqual(['Drawing a'])
})
