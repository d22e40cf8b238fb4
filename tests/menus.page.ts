// The ways to a command: menu bar, right click, keyboard.
import type { Page } from 'playwright-core'
import { beforeEach, expect, test } from 'vitest'
import { openPage } from './support/page'

/**
 * The id is also the key under which the drawing lies in local storage, so the page finds it there
 * and the checks read it from there.
 */
const id = 'DrawCanvas_menus'
/**
 * The id doubles as the text of the node, which is how `nodeAt` finds it on the page.
 */
const node = (id: string, x: number, y: number) => ({
  id,
  data: { type: 1, content: id, style: { x, y, width: 100, height: 40 } },
})
const drawing = {
  id,
  data: {
    viewData: { name: 'menus', width: 1050, height: 1500 },
    canvasData: { nodes: [node('a', 100, 100), node('b', 300, 200)], connectors: [], groups: [] },
  },
}

let page: Page

// Local storage gets both the list of drawings and the drawing itself. Once `b` is visible the
// drawing has been loaded, and keys and clicks have something to work on.
beforeEach(async () => {
  page = await openPage('/drawWorkspace.vhtml', {
    signedIn: true,
    stored: {
      CanvasDataIndexList: JSON.stringify({ [id]: { id, title: 'menus', crtTime: 1, lastTime: 1 } }),
      [id]: JSON.stringify(drawing),
    },
  })
  await nodeAt('b').waitFor()
})

const nodeAt = (text: string) => page.locator('.flow-container > .component', { hasText: text })
/**
 * The name matches part of a text, so several entries can fit, such as one in the bar and one in
 * an open list. The last in document order is taken.
 */
const entry = (name: string) => page.getByRole('menuitem', { name }).last()

/**
 * The names lead from list to list, with one click each. Waiting until the menu is gone matters
 * because keys pressed while it is open do not go to the drawing.
 */
async function choose(...names: string[]) {
  for (const name of names) await entry(name).click()
  await page.getByRole('menu').first().waitFor({ state: 'detached' })
}

/**
 * Positions come from the saved drawing and not from the screen, so a check also proves that the
 * change was stored. Saving may come after the command, which is why `expectPlaces` polls; called
 * without arguments, it expects no nodes.
 */
const places = () =>
  page.evaluate((id) => {
    const { data } = JSON.parse(localStorage.getItem(id)!)
    return data.canvasData.nodes.map(({ data }: { data: { style: { x: number; y: number } } }) => [
      Math.round(data.style.x),
      Math.round(data.style.y),
    ])
  }, id)
const expectPlaces = (...expected: [number, number][]) => expect.poll(places).toEqual(expected)

const selectBoth = () => page.keyboard.press('Control+a')

test('the menu bar offers what can be done with the selection', async () => {
  await entry('编辑').click()
  expect(await entry('剪切已选').getAttribute('aria-disabled')).toBe('true')
  await page.keyboard.press('Escape')
  await selectBoth()
  await entry('编辑').click()
  await page.getByRole('menu').waitFor()
  // With the menu open, Delete must not reach the drawing. The alignment that follows still finds
  // both nodes.
  await page.keyboard.press('Delete')
  await page.keyboard.press('Escape')
  await choose('编辑', '对齐', '左对齐')
  await expectPlaces([100, 100], [100, 200])
  // The keys are the drawing's again.
  await page.keyboard.press('ArrowRight')
  await expectPlaces([101, 100], [101, 200])
  // The first undo takes back the step to the right, the second the alignment, which had moved `b`
  // from x 300 to 100.
  await choose('编辑', '撤销')
  await choose('编辑', '撤销')
  await expectPlaces([100, 100], [300, 200])
  // Also while a list of the toolbar stays open for more.
  await selectBoth()
  await page.getByRole('button', { name: '对齐方式' }).click()
  await page.getByRole('button', { name: '左对齐', exact: true }).click()
  await expectPlaces([100, 100], [100, 200])
  await page.keyboard.press('Control+z')
  await expectPlaces([100, 100], [300, 200])
})

test('after scrolling, what the menu bar inserts is in view, and what is pasted lies at the pointer', async () => {
  const top = async (place: string) => (await page.locator(place).boundingBox())!.y
  await nodeAt('a').click()
  await page.keyboard.press('Control+c')
  await page.mouse.move(800, 300)
  await page.mouse.wheel(0, 400)
  await expect.poll(() => top('.flow-container')).toBeLessThan(-200)
  await page.keyboard.press('Control+v')
  // The pointer stayed at y 300 while the paper moved under it. The copy has its top edge there,
  // within two pixels, and not at the place of the original, which has been scrolled away.
  expect(Math.abs((await top('.component.selected')) - 300)).toBeLessThan(2)
  const shown = await page.locator('.component').count()
  // On some systems a middle click pastes by itself, so the number of components must stay the
  // same.
  await page.mouse.click(900, 500, { button: 'middle' })
  expect(await page.locator('.component').count()).toBe(shown)
  await choose('插入', '插入文本')
  expect(await top('.component.selected')).toBeGreaterThan(await top('.tab-view'))
})

test('one undo takes back a formula', async () => {
  await choose('插入', '插入LaTeX数学表达式')
  const height = () => page.locator('.component.selected').evaluate((node: HTMLElement) => node.offsetHeight)
  // The formula gets its final height some time after it is inserted. Waiting for a height other
  // than 150 makes sure that this later change has happened before the single undo.
  await expect.poll(height).not.toBe(150)
  await page.keyboard.press('Control+z')
  await expectPlaces([100, 100], [300, 200])
})

test('a line inserted before the pointer was on the paper lies on it, and nothing makes room', async () => {
  await choose('插入', '插入连线')
  const start = () =>
    page.evaluate((id) => JSON.parse(localStorage.getItem(id)!).data.otherData?.lines[0]?.xStart, id)
  // Until the line is saved the value is undefined, which fails the comparison and makes the poll
  // try again.
  await expect.poll(start).toBeGreaterThan(0)
  await expectPlaces([100, 100], [300, 200])
})

test('a dialog is filled in and confirmed by keys', async () => {
  await selectBoth()
  await choose('编辑', '调整尺寸', '编辑宽高')
  // The dialog shows the width of the nodes, 100, and marks it. Only when it is marked does typing
  // replace it, instead of adding to it.
  await expect.poll(() => page.evaluate(() => getSelection()?.toString())).toBe('100')
  await page.keyboard.type('60')
  await page.keyboard.press('Tab')
  await page.keyboard.type('50')
  await page.keyboard.press('Enter')
  const size = () => nodeAt('a').evaluate((node: HTMLElement) => [node.offsetWidth, node.offsetHeight])
  await expect.poll(size).toEqual([60, 50])
})

test('a right click opens the menu of what is under it', async () => {
  await nodeAt('b').click({ button: 'right' })
  expect(await entry('组合').getAttribute('aria-disabled')).toBe('true')
  await nodeAt('a').click({ button: 'right' })
  await choose('删除')
  await expectPlaces([300, 200])
  // The point lies on free paper, since `b` ends at x 400 and y 240. The later right click there
  // must leave the selection alone, so that deleting takes what was selected before.
  await page.locator('.flow-container').click({ button: 'right', position: { x: 600, y: 300 } })
  await choose('全选')
  await page.locator('.flow-container').click({ button: 'right', position: { x: 600, y: 300 } })
  await choose('删除')
  await expectPlaces()
})

test('a right click on marked words leaves them to the menu of the browser', async () => {
  await nodeAt('a').dblclick()
  await page.keyboard.type('two words')
  await page.keyboard.press('Shift+ArrowLeft')
  // Not awaited yet, so that the listener is in place before the click. The timeout reads
  // `defaultPrevented` after the other handlers have run, because this one captures on the window
  // and comes early.
  const taken = page.evaluate(
    () =>
      new Promise((done) =>
        addEventListener('contextmenu', (event) => setTimeout(() => done(event.defaultPrevented)), true),
      ),
  )
  await page.locator('.flow-container textarea').click({ button: 'right' })
  expect(await taken).toBe(false)
})

test('a double click chooses from a menu once and leaves what lies under it alone', async () => {
  await nodeAt('a').click({ button: 'right', position: { x: 4, y: 2 } })
  await entry('复制').dblclick()
  // Were its text being written, nothing would come.
  await page.keyboard.press('Control+v')
  await expect.poll(() => nodeAt('a').count()).toBe(2)
})

test('the release of a right press that slips chooses nothing', async () => {
  const release = async () => {
    const box = (await nodeAt('a').boundingBox())!
    await page.mouse.move(box.x + 50, box.y + 20)
    await page.mouse.down({ button: 'right' })
    await page.getByRole('menu').waitFor()
    // The pointer slips from the middle of the node down across the opened menu before the button
    // goes up. The menu must still be open then, with nothing chosen.
    for (const [dx, dy] of [
      [56, 24],
      [66, 80],
    ])
      await page.mouse.move(box.x + dx!, box.y + dy!, { steps: 3 })
    await page.mouse.up({ button: 'right' })
    expect(await page.getByRole('menu').count()).toBe(1)
    await page.keyboard.press('Escape')
  }
  await release()
  await selectBoth()
  // The second round repeats the slip on a group. The group must still be there afterwards, and
  // both nodes in their places.
  await page.keyboard.press('Control+g')
  await release()
  await expectPlaces([100, 100], [300, 200])
  expect(
    await page.evaluate((id) => JSON.parse(localStorage.getItem(id)!).data.canvasData.groups.length, id),
  ).toBe(1)
})

test('keys run commands, but not during a drag, while a text is written or a dialog is open', async () => {
  await selectBoth()
  await page.keyboard.press('ArrowRight')
  await expectPlaces([101, 100], [301, 200])
  await page.keyboard.press('Control+ArrowLeft')
  await expectPlaces([101, 100], [101, 200])

  // The modifier may go up first.
  await page.keyboard.down('Control')
  await page.keyboard.down('z')
  await page.keyboard.up('Control')
  await page.keyboard.up('z')
  await expectPlaces([101, 100], [301, 200])

  const { x, y } = (await nodeAt('b').boundingBox())!
  await page.mouse.move(x + 50, y + 20)
  await page.mouse.down()
  await page.mouse.move(x + 60, y + 20, { steps: 3 })
  await page.keyboard.press('Control+z')
  // The drag ends one pixel below its start, so both selected nodes move by 0 and 1. The undo
  // pressed on the way was ignored; otherwise the earlier steps would be missing from the result.
  await page.mouse.move(x + 50, y + 21)
  await page.mouse.up()
  await expectPlaces([101, 101], [301, 201])
  await page.keyboard.press('Control+z')
  await expectPlaces([101, 100], [301, 200])

  // From here on, keys are pressed in a confirmation, in a search field and in a dialog. None of
  // them may delete a node, which the last check confirms for the whole series.
  await page.getByRole('button', { name: '清空画布' }).click()
  await page.locator('.el-popconfirm').press('Delete')
  await page.keyboard.press('Escape')
  await page.locator('.el-popconfirm').waitFor({ state: 'hidden' })
  await page.getByRole('textbox', { name: '查找组件' }).fill('x')
  await page.keyboard.press('Backspace')
  await page.keyboard.press('Control+m')
  await page.getByRole('dialog').waitFor()
  await page.getByRole('dialog').getByRole('button').first().focus()
  await page.keyboard.press('Delete')
  await page.keyboard.press('Escape')
  await page.getByRole('dialog').waitFor({ state: 'hidden' })
  await expectPlaces([101, 100], [301, 200])
})

test('keys scroll the presentation of a drawing that is higher than the screen', async () => {
  await page.getByRole('button', { name: '全屏演示' }).click()
  const leave = page.getByRole('button', { name: '退出演示窗口' })
  await leave.waitFor()
  // The scrolling element must have the focus and be higher than the window, or End would have
  // nothing to scroll.
  await page.waitForFunction(() => document.activeElement!.scrollHeight > innerHeight)
  await page.keyboard.press('End')
  await page.waitForFunction(() => document.activeElement!.scrollTop > 0)
  await leave.click()
  await leave.waitFor({ state: 'detached' })
})
