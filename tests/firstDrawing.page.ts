// What a new user does in the first five minutes, by mouse and keys.
import { readFile } from 'node:fs/promises'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { NodeType } from '../src/model/nodeType'
import type { Phrase } from '../src/plugins/locales'
import { english } from '../src/plugins/locales/english'
import { openPage } from './support/page'

const { START, PROCESS, CONDITION, END } = NodeType
const left = 200
const right = 500
/**
 * Where the pointer lets go, which becomes the middle of the node. The lines below count on it: a
 * step at 130 that is 40 high ends at 150, and its line is begun at 149, just inside.
 */
const nodes: [NodeType, x: number, y: number][] = [
  [START, left, 50],
  [PROCESS, left, 130],
  [CONDITION, left, 230],
  [PROCESS, left, 340],
  [PROCESS, left, 420],
  [END, left, 500],
  [PROCESS, right, 130],
  [PROCESS, right, 230],
  [PROCESS, right, 340],
  [END, right, 420],
]
/** From the border of one node into another */
const lines: [x1: number, y1: number, x2: number, y2: number, label?: string][] = [
  [left, 69, left, 130],
  [left, 149, left, 230],
  [left + 59, 130, right, 130],
  [left, 269, left, 340, 'yes'],
  [left, 359, left, 420],
  [left, 439, left, 500],
  [left + 79, 230, right, 230, 'no'],
  [right, 249, right, 340, 'retry'],
  [right, 359, right, 420],
]

/**
 * All nodes are dropped before the first line is drawn, since the lines start and end on them.
 */
async function draw(page: Page) {
  const surface = page.locator('.flow-container')
  for (const [type, x, y] of nodes) {
    await page.locator(`[data-type="${type}"]`).first().dragTo(surface, { targetPosition: { x, y } })
  }
  // The mouse works in window coordinates, so the place of the surface is added. It is read once,
  // after the drops; the surface must not shift while lines are drawn.
  const { x: dx, y: dy } = (await surface.boundingBox())!
  const { mouse } = page
  for (const [x1, y1, x2, y2, label] of lines) {
    await mouse.move(dx + x1, dy + y1)
    await mouse.down()
    // Several moves, so the page sees a drag under way and not one jump to the end.
    await mouse.move(dx + x2, dy + y2, { steps: 8 })
    await mouse.up()
    if (!label) continue
    // The label is opened at the middle of its line, for 'yes' at (269 + 340) / 2 = 304.5. The
    // click in empty space afterwards ends the writing.
    await mouse.dblclick(dx + (x1 + x2) / 2, dy + (y1 + y2) / 2)
    await page.keyboard.type(label)
    await mouse.click(dx + 750, dy + 550)
  }
}

test.each([
  ['zh-CN', 1600, 1000],
  ['en-US', 1280, 800],
] as const)('a flowchart is drawn, named, saved and reopened (%s, %i wide)', async (lang, width, height) => {
  const page = await openPage('/drawWorkspace.vhtml', { lang, signedIn: true, viewport: { width, height } })
  // The Chinese phrase is both the text itself and the key into the English table.
  const t = (text: Phrase) => (lang === 'zh-CN' ? text : english[text])
  const button = (name: Phrase) => page.getByRole('button', { name: t(name), exact: true })
  const choose = async (entry: Phrase) => {
    await page.getByRole('menuitem', { name: t('文件'), exact: true }).click()
    await page.getByRole('menuitem', { name: t(entry) }).click()
  }
  const tab = page.getByRole('tab', { name: 'Order' })

  await draw(page)
  await page.getByRole('button', { name: '.zorva' }).click()
  await page.keyboard.type('Order')
  await page.keyboard.press('Enter')
  // The tab bearing the name shows that Enter was taken; both downloads below are named after it.
  await tab.waitFor()

  await choose('保存为图片')
  const downloaded = page.waitForEvent('download')
  await page
    .getByRole('dialog')
    .getByRole('button', { name: t('下载') })
    .click()
  const picture = await downloaded
  expect(picture.suggestedFilename()).toBe('Order.jpeg')
  expect((await readFile(await picture.path())).length).toBeGreaterThan(5000)

  // Choosing this entry starts the download with no dialog between, so the wait has to begin
  // before the menu is opened.
  const exported = page.waitForEvent('download')
  await choose('导出设计稿')
  const file = await exported
  expect(file.suggestedFilename()).toBe('Order.zorva')
  const { canvasData } = JSON.parse(await readFile(await file.path(), 'utf8')).data
  expect([canvasData.nodes.length, canvasData.connectors.length]).toEqual([nodes.length, lines.length])

  // Another drawing is created before the first one is closed. Once the tab is gone, the drawing
  // has to be opened again, not merely brought to the front.
  await page.keyboard.press('Control+m')
  await page.getByRole('dialog').getByText(t('请选择')).first().click()
  await page.getByRole('option', { name: t('流程图'), exact: true }).click()
  await button('创建绘图').click()
  await button('关闭').first().click()
  await tab.waitFor({ state: 'detached' })

  await choose('打开最近使用')
  await page.getByRole('row', { name: 'Order' }).click()
  await button('打开已选').click()
  // Surfaces of other drawings may be in the page as well, hidden.
  const drawn = page.locator('.flow-container:visible')
  await expect.poll(() => drawn.locator('> .component').count()).toBe(nodes.length)
  // The count of nodes says nothing about labels, so these are looked for one by one.
  for (const label of ['yes', 'no', 'retry']) await drawn.getByText(label, { exact: true }).waitFor()
})

test.each([
  ['left', 20, 200],
  ['right', 1040, 200],
  ['top', 300, 5],
])('what is drawn stands on the screen while the paper grows at the %s', async (_, x, y) => {
  const page = await openPage('/drawWorkspace.vhtml', { signedIn: true })
  const paper = page.locator('.flow-container')
  const step = page.locator(`[data-type="${PROCESS}"]`).first()
  const first = paper.locator('.component').first()
  // Width and height in one sum, which grows at whichever side the paper is extended.
  const sizeOf = () => paper.evaluate(({ clientWidth, clientHeight }) => clientWidth + clientHeight)
  await step.dragTo(paper, { targetPosition: { x: 500, y: 100 } })
  const [place, size] = [await first.boundingBox(), await sizeOf()]
  await step.dragTo(paper, { targetPosition: { x, y } })
  await expect.poll(sizeOf).toBeGreaterThan(size)
  // Both boxes are measured in the window. Paper added at the left or top would push the first
  // node along unless the view made up for it, and likewise when the undo takes the paper away.
  expect(await first.boundingBox()).toEqual(place)
  await page.keyboard.press('Control+z')
  await expect.poll(sizeOf).toBe(size)
  expect(await first.boundingBox()).toEqual(place)
})
