import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import type { DrawCanvas, FlowFactory } from '@/canvas'
import type { ClassNode, DbTableNode } from '@/nodes'
import { CanvasMode } from '../src/model/coreEnums'
import { NodeType } from '../src/model/nodeType'
import { openPage } from './support/page'

declare const canvas: DrawCanvas
declare const factory: FlowFactory

/** A drawing with one box, and the rows of the box. */
async function openBox(type: NodeType, width: number) {
  const page = await openPage('/dev.html?nodes=1#Canvas')
  await page.waitForSelector('.flow-container > .component')
  const id = await page.evaluate(
    ([kind, width]) => {
      const box = factory.createCommonFlowNode(canvas, kind!)
      Object.assign(box.data.style, { x: 20, y: 100, width })
      return canvas.addNode(box).id
    },
    [type, width] as const,
  )
  const rows = page.locator(`[id="${id}"] .component`)
  await rows.first().waitFor()
  return { page, id, rows }
}

const members = (page: Page, id: string) =>
  page.evaluate((boxId) => {
    const box = canvas.findNodeById(boxId) as ClassNode | DbTableNode
    return box.getCompositeItemNodes().map(({ member }) => JSON.parse(JSON.stringify(member)))
  }, id)

/** Types over what is marked and goes on to the next field. */
async function type(page: Page, ...texts: string[]) {
  for (const [index, text] of texts.entries()) {
    if (index) await page.keyboard.press('Tab')
    await page.keyboard.type(text)
  }
}

test('a row is written with the keyboard alone', async () => {
  const { page, id, rows } = await openBox(NodeType.CLASS_NODE, 360)
  await rows.first().dblclick()
  await page.waitForFunction(() => (document.activeElement as HTMLInputElement).value === 'field1')
  await type(page, 'orderNo', 'number')
  // The button for the rest follows.
  await page.keyboard.press('Tab')
  await page.keyboard.press('Enter')
  const pane = page.locator('.edit-wrapper')
  await pane.waitFor()
  await page.waitForFunction(() => document.activeElement?.closest('.edit-wrapper'))
  await page.keyboard.press('Space')
  for (let field = 0; field < 6; field++) await page.keyboard.press('Tab')
  await page.keyboard.type("it's 编号")
  await page.keyboard.press('Enter')
  await pane.waitFor({ state: 'hidden' })

  expect((await members(page, id))[0]).toMatchObject({
    name: 'orderNo',
    type: 'number',
    isConst: true,
    desc: "it's 编号",
  })
  expect(await rows.first().innerText()).toMatch(/\+\s*orderNo\s*:\s*number/)
  await page.evaluate(() => canvas.undo())
  expect((await members(page, id))[0]).toMatchObject({ name: 'field1', type: 'string' })
})

test('Enter saves a row and goes on, Escape leaves it as it was', async () => {
  const { page, id, rows } = await openBox(NodeType.DB_TABLE_NODE_CONTAINS_INDEX, 520)
  const editor = page.locator('.member-editor')
  await rows.first().dblclick()
  await editor.waitFor()
  await type(page, 'order_no', '订单编号', 'big')
  // The first Enter takes the type that was found, the second saves.
  await page.locator('.el-select-dropdown__item.is-hovering', { hasText: 'bigint' }).waitFor()
  await page.keyboard.press('Enter')
  await page.waitForFunction(() => document.activeElement?.ariaExpanded === 'false')
  await page.keyboard.press('Enter')
  await editor.waitFor({ state: 'detached' })
  const [first, second] = await members(page, id)
  expect(first).toMatchObject({ code: 'order_no', name: '订单编号', type: 'bigint' })
  const selected = await page.evaluate(() => canvas.data!.selectNodes.map(({ id }) => id))
  expect(selected).toEqual([await rows.nth(1).getAttribute('id')])

  await rows.nth(1).dblclick()
  await editor.waitFor()
  await type(page, 'lost')
  await page.keyboard.press('Escape')
  await editor.waitFor({ state: 'detached' })
  expect((await members(page, id))[1]).toEqual(second)
})

test('a row is written as soon as it is added', async () => {
  const { page, id, rows } = await openBox(NodeType.DB_TABLE_NODE, 360)
  await page.locator(`[id="${id}"] .title-text`).hover()
  await page.locator('.add-icon button').last().hover()
  await page.locator('.composite-choice button').first().click()
  await page.waitForFunction(() => document.activeElement?.closest('.member-editor'))
  // The list of what can be added gives no focus back when it goes.
  await page.mouse.move(5, 5)
  await page.locator('.composite-choice').waitFor({ state: 'hidden' })
  await type(page, 'total', '总额')
  await page.keyboard.press('Enter')
  await page.locator('.member-editor').waitFor({ state: 'detached' })
  expect((await members(page, id)).at(-1)).toMatchObject({ code: 'total', name: '总额', index: 4 })
  expect(await rows.count()).toBe(5)
})

test('in line mode a line starts and ends anywhere on a class', async () => {
  const { page, id, rows } = await openBox(NodeType.CLASS_NODE, 300)
  const other = await page.evaluate(
    ([type, mode]) => {
      const box = factory.createCommonFlowNode(canvas, type)
      Object.assign(box.data.style, { x: 500, y: 100 })
      canvas.addNode(box)
      canvas.selectNode(box.id)
      canvas.updateMode(mode)
      return box.id
    },
    [NodeType.CLASS_NODE, CanvasMode.EDIT_LINE] as const,
  )
  const place = (await rows.first().boundingBox())!
  const [y, from, to] = [place.y + place.height / 2, place.x + 630, place.x + 150]
  await page.mouse.move(from, y)
  await page.mouse.down()
  await page.mouse.move(to, y, { steps: 5 })
  await page.mouse.up()
  const ends = () =>
    page.evaluate(() => canvas.data!.connectors.map(({ data }) => [data.preNodeId, data.nextNodeId]))
  await expect.poll(ends).toEqual([[other, id]])
})
