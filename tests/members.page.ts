/*
 * Drives class and table boxes in a browser page and checks that what keys and mouse enter into a
 * title, a row or a pane ends up in the drawing. A test begins with `openBox`, acts on the page,
 * and then reads the model back with `members` or with a callback of its own. Keys go to whatever
 * has the focus, so the order of steps matters: many of them first wait until a certain input is
 * focused or a pane or editor has come or gone. Undo, Escape and a click beside are then tried on
 * the same data.
 */
import { readFile } from 'node:fs/promises'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import type { DrawCanvas, FlowFactory } from '@/canvas'
import type { ClassNode, DbTableNode } from '@/nodes'
import { CanvasMode } from '../src/model/coreEnums'
import { NodeType } from '../src/model/nodeType'
import { openPage } from './support/page'

/**
 * These globals exist in the page, not in the test process. The declarations give types alone, so
 * they can be used just inside callbacks that the page evaluates; outside of them they would throw
 * a ReferenceError.
 */
declare const canvas: DrawCanvas
declare const factory: FlowFactory

/** A drawing with one box, and the rows of the box. */
async function openBox(type: NodeType, width: number) {
  const page = await openPage('/dev.html?nodes=1#Canvas')
  await page.waitForSelector('.flow-container > .component')
  // The callback runs in the browser and cannot see the variables of the test, so type and width
  // go in as an argument. The node itself stays in the page, and its id is what later steps use to
  // find it again.
  const id = await page.evaluate(
    ([kind, width]) => {
      const box = factory.createCommonFlowNode(canvas, kind!)
      Object.assign(box.data.style, { x: 20, y: 100, width })
      return canvas.addNode(box).id
    },
    [type, width] as const,
  )
  // The attribute form accepts any id, also one that begins with a digit, which `#` would not take
  // unescaped. A locator is looked up anew at each use, so `rows` follows rows that are added or
  // deleted later.
  const rows = page.locator(`[id="${id}"] .component`)
  await rows.first().waitFor()
  return { page, id, rows }
}

const members = (page: Page, id: string) =>
  page.evaluate((boxId) => {
    const box = canvas.findNodeById(boxId) as ClassNode | DbTableNode
    // The round trip through JSON leaves plain data that can be handed out of the page; properties
    // that are undefined or functions drop out on the way.
    return box.getCompositeItemNodes().map(({ member }) => JSON.parse(JSON.stringify(member)))
  }, id)

/** Types over what is marked and goes on to the next field. */
async function type(page: Page, ...texts: string[]) {
  for (const [index, text] of texts.entries()) {
    // There is no Tab before the first text or after the last, so the focus stays in the last
    // field. An empty text types nothing: 'lend', 'Receipt', '' means two Tabs and a stop at the
    // third place.
    if (index) await page.keyboard.press('Tab')
    await page.keyboard.type(text)
  }
}

test('a row is written with the keyboard alone', async () => {
  const { page, id, rows } = await openBox(NodeType.CLASS_NODE, 360)
  await rows.first().dblclick()
  // The old name in the focused input shows that the editor is open and ready. Keys sent earlier
  // would go to whatever had the focus before.
  await page.waitForFunction(() => (document.activeElement as HTMLInputElement).value === 'field1')
  await type(page, 'orderNo', 'number')
  // The button for the rest follows.
  await page.keyboard.press('Tab')
  await page.keyboard.press('Enter')
  const pane = page.locator('.edit-wrapper')
  await pane.waitFor()
  await page.waitForFunction(() => document.activeElement?.closest('.edit-wrapper'))
  // The pane opens with the focus on its first control, and Space switches that on, which the
  // check below sees as `isConst`. Six Tabs further on lies the remark, which arrives as `desc`.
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
  // The text is read from the row as shown. The pattern allows white space around the parts,
  // because `innerText` may put breaks between them.
  expect(await rows.first().innerText()).toMatch(/\+\s*orderNo\s*:\s*number/)
  // Name and type were typed in the row, the rest in the pane, yet a single undo brings back both
  // `field1` and `string`.
  await page.evaluate(() => canvas.undo())
  expect((await members(page, id))[0]).toMatchObject({ name: 'field1', type: 'string' })
})

test('parameters are deleted, added and named with the keys alone', async () => {
  const { page, id, rows } = await openBox(NodeType.CLASS_NODE, 360)
  // Fields and methods count together here, so index 2 is the first method, `method1`. The check
  // at the end reads the same index from `members`.
  await rows.nth(2).dblclick()
  await page.waitForFunction(() => (document.activeElement as HTMLInputElement).value === 'method1')
  // The button for the rest comes last, though it stands between the two.
  await type(page, 'lend', 'Receipt', '')
  await page.keyboard.press('Enter')
  await page.waitForFunction(() => document.activeElement?.closest('.edit-wrapper'))
  const press = async (...keys: string[]) => {
    for (const key of keys) await page.keyboard.press(key)
  }
  const waitForEntry = (value: string) =>
    page.waitForFunction((value) => (document.activeElement as HTMLInputElement).value === value, value)
  // Three switches, then the name, the type and the button of each.
  await press('Tab', 'Tab', 'Tab', 'Tab', 'Tab', 'Enter')
  // From the first switch, five Tabs pass the two other switches, the name and the type, and reach
  // the button of the first parameter. Enter deletes that parameter, and the focus goes to the
  // name of the one that followed it.
  await waitForEntry('name2')
  await type(page, 'member', 'Member')
  // Past its button and the remark.
  await press('Tab', 'Tab', 'Tab', 'Enter')
  // The focus was in the type of `member`, so three Tabs lead past its button and the remark to
  // the button that adds a parameter. The new one starts with `name` as its name, already focused.
  await waitForEntry('name')
  await type(page, 'days', 'int')
  await press('Enter')
  await page.locator('.edit-wrapper').waitFor({ state: 'hidden' })
  expect((await members(page, id))[2]).toMatchObject({
    name: 'lend',
    outParam: { type: 'Receipt' },
    inParams: [
      { name: 'member', type: 'Member' },
      { name: 'days', type: 'int' },
    ],
  })
})

test('what an input method still composes in a row stays when one clicks beside', async () => {
  const { page, id, rows } = await openBox(NodeType.DB_TABLE_NODE, 520)
  await rows.first().dblclick()
  await page.waitForFunction(() => (document.activeElement as HTMLInputElement).value === 'code1')
  // Playwright's keyboard sends finished text, so the composition is set through the DevTools
  // protocol, which ties this test to Chromium. The text is not committed yet; 4 puts the caret
  // behind its four characters.
  const ime = await page.context().newCDPSession(page)
  await ime.send('Input.imeSetComposition', { text: '订单号码', selectionStart: 4, selectionEnd: 4 })
  await page.mouse.click(700, 600)
  await page.locator('.member-editor').waitFor({ state: 'detached' })
  expect((await members(page, id))[0].code).toBe('订单号码')
})

test('what is typed into the form of a table is in the drawing; Escape gives it up, undo brings it back', async () => {
  const { page, id } = await openBox(NodeType.DB_TABLE_NODE, 520)
  // The two values live in different places: the title in the header data of the node, the remark
  // in `tableData`. Reading them together shows whether Escape, undo and redo treat them as one.
  const held = () =>
    page.evaluate((id) => {
      const { tableData, data } = canvas.findNodeById(id) as DbTableNode
      return [data.headerData!.title, tableData.desc]
    }, id)
  const [title] = await held()
  await page.locator(`[id="${id}"] .title`).first().hover()
  await page.getByRole('button', { name: '编辑' }).click()
  const form = page.locator('.edit-wrapper')
  await form.getByRole('textbox', { name: '表名' }).fill('orders')
  const remark = form.getByRole('textbox', { name: '备注' })
  await remark.fill('a long story')
  expect(await held()).toEqual(['orders', 'a long story'])
  await remark.press('Escape')
  await form.waitFor({ state: 'hidden' })
  expect(await held()).toEqual([title, ''])
  // Giving up can itself be undone: undo after Escape returns to what had been typed, and not to a
  // state before the form was opened.
  await page.evaluate(() => canvas.undo())
  expect(await held()).toEqual(['orders', 'a long story'])

  // A command means the drawing with what has been typed.
  await page.locator(`[id="${id}"] .title`).first().hover()
  await page.getByRole('button', { name: '编辑' }).click()
  await remark.fill('another one')
  // `endWriting` closes the form and keeps its text, unlike Escape. The undo that follows takes
  // back just this remark, so the title `orders` from the earlier round stays.
  await page.evaluate(() => canvas.endWriting())
  await form.waitFor({ state: 'hidden' })
  await page.evaluate(() => canvas.undo())
  expect(await held()).toEqual(['orders', 'a long story'])
  await page.evaluate(() => canvas.redo())
  expect(await held()).toEqual(['orders', 'another one'])
})

test('Enter opens the next row, Escape leaves it as it was', async () => {
  const { page, id } = await openBox(NodeType.DB_TABLE_NODE_CONTAINS_INDEX, 520)
  const editor = page.locator('.member-editor')
  await page.locator(`[id="${id}"] .title`).first().dblclick()
  await page.keyboard.type('orders')
  await page.keyboard.press('Enter')
  await editor.waitFor()
  // Enter and Tab take the highlighted option, so the test waits until the highlight is on the
  // wanted one. The anchors keep `int` from matching a longer name such as `bigint`.
  const found = (name: string) =>
    page.locator('.el-select-dropdown__item.is-hovering', { hasText: new RegExp(`^${name}$`) }).waitFor()
  await type(page, 'order_no', '订单编号', 'int')
  // Enter takes the type that is named so and goes on.
  await found('int')
  await page.keyboard.press('Enter')
  const isOpen = (code: string) =>
    page.waitForFunction((code) => (document.activeElement as HTMLInputElement).value === code, code)
  await isOpen('code2')
  await type(page, 'note', '备注', 'text')
  await found('text')
  // Tab leaves the type field and takes `text`, and Shift+Tab comes back to it. Enter from there
  // still has to lead on to the third row.
  await page.keyboard.press('Tab')
  await page.keyboard.press('Shift+Tab')
  await page.keyboard.press('Enter')
  await isOpen('code3')
  // Read while the editor is open but before anything is typed. Comparing with this copy later
  // shows that Escape left no trace of `lost` in the row.
  const third = (await members(page, id))[2]
  await type(page, 'lost')
  await page.keyboard.press('Escape')
  await editor.waitFor({ state: 'detached' })
  expect((await members(page, id)).slice(0, 3)).toMatchObject([
    { code: 'order_no', name: '订单编号', type: 'int' },
    { code: 'note', name: '备注', type: 'text' },
    third,
  ])
  await page.locator(`[id="${id}"] .title`).getByText('orders', { exact: true }).waitFor()
})

test('what was entered in a row and its pane stays, wherever the next click goes', async () => {
  const { page, id, rows } = await openBox(NodeType.DB_TABLE_NODE, 520)
  await rows.first().locator('.field-code').dblclick()
  await type(page, 'price', '价格', 'int')
  await page.locator('.member-editor > button').first().click()
  // The typed `int` has to be in the drawing before the pane is used, since the pane then changes
  // the same type to `decimal`.
  await expect.poll(async () => (await members(page, id))[0].type).toBe('int')
  const pane = page.locator('.edit-wrapper', { hasText: '自增' })
  await pane.getByLabel('默认值').fill('1')
  // The list of the row has to be gone before that of the pane opens.
  await expect.poll(() => page.getByRole('option').count()).toBe(0)
  // It lies over the pane; choosing from it leaves the pane open.
  await pane.getByLabel('类型').click()
  await page.getByRole('option', { name: 'decimal' }).click()
  await pane.getByLabel('长度').fill('10,2')
  await pane.getByText('主键').click()

  // This opens the second row while the pane of the first is still open. The values of that pane
  // must survive, although nothing has confirmed them.
  await rows.nth(1).locator('.field-code').dblclick()
  await page.waitForFunction(() => (document.activeElement as HTMLInputElement).value === 'code2')
  await type(page, 'amount')
  await rows.nth(2).hover()
  // A double click deletes one row, not the next one as well.
  await rows.nth(2).locator('.content-delete-icon').dblclick()
  // `toMatchObject` compares the length of arrays too, so three entries mean that one of the four
  // rows is gone. With `code4` in third place, the deleted one is `code3`.
  await expect
    .poll(() => members(page, id))
    .toMatchObject([
      { code: 'price', type: 'decimal', length: '10,2', defaultValue: '1', isPrimaryKey: true },
      { code: 'amount' },
      { code: 'code4' },
    ])
})

test('a typed type is taken by a press elsewhere, and by one on another of its list', async () => {
  const { page, id, rows } = await openBox(NodeType.DB_TABLE_NODE, 520)
  await rows.first().dblclick()
  await type(page, 'born', 'birth', 'datetime')
  await page.getByRole('option', { name: 'datetime' }).first().waitFor()
  await page.mouse.click(700, 600)
  await rows.nth(1).dblclick()
  await type(page, 'day', 'day', 'date')
  // What was typed is `date`, but the press is on `datetime` in the same list. The pressed option
  // has to win over the typed text, which leaving the field would otherwise take.
  await page.getByRole('option', { name: 'datetime' }).click()
  await page.locator('.member-editor .save').click()
  // An empty object matches any row. The two at the end are there to keep the length at four.
  await expect
    .poll(() => members(page, id))
    .toMatchObject([{ code: 'born', type: 'datetime' }, { code: 'day', type: 'datetime' }, {}, {}])
})

test('undo in a row takes back what was typed, not its last letter', async () => {
  const { page, rows } = await openBox(NodeType.CLASS_NODE, 360)
  await rows.first().dblclick()
  await type(page, 'order')
  // The five letters typed over `field1` go in one step; letter by letter, the field would hold
  // `orde` now.
  await page.keyboard.press('Control+z')
  await page.waitForFunction(() => (document.activeElement as HTMLInputElement).value === 'field1')
})

test('a type that is being typed is there again after a look at another window', async () => {
  const { page, id, rows } = await openBox(NodeType.DB_TABLE_NODE, 520)
  await rows.first().dblclick()
  await type(page, 'since', 'since', 'ye')
  await page.getByRole('option', { name: 'year' }).waitFor()
  // This imitates a change of windows: the focused element gets a blur while `document.hasFocus()`
  // says false, and it stays the active element. Events are dispatched synchronously, so the
  // handlers run before the function is replaced again.
  await page.evaluate(() => {
    document.hasFocus = () => false
    document.activeElement!.dispatchEvent(new FocusEvent('blur'))
    document.hasFocus = () => true
  })
  // These two letters complete `ye` to `year`, which works only if the field has kept both its
  // text and its caret.
  await page.keyboard.type('ar')
  expect(await page.evaluate(() => (document.activeElement as HTMLInputElement).value)).toBe('year')
  expect((await members(page, id))[0].type).toBe('year')
})

test('what was entered about a table stays when its pane is left, unless it is cancelled', async () => {
  const { page, id } = await openBox(NodeType.DB_TABLE_NODE, 360)
  const enter = async (remark: string) => {
    await page.locator('.title-text').hover()
    await page.locator('.add-icon button').first().click()
    await page.locator('.edit-wrapper textarea').fill(remark)
  }
  const isClosed = () => page.locator('.edit-wrapper').waitFor({ state: 'hidden' })
  await enter('all books')
  await page.mouse.click(700, 600)
  await isClosed()
  await enter('none')
  await page.keyboard.press('Escape')
  await isClosed()
  const remark = () => page.evaluate((id) => (canvas.findNodeById(id) as DbTableNode).tableData.desc, id)
  // A click beside keeps `all books`, and Escape drops `none` in favour of the last remark kept,
  // not of an empty one. Undo then brings the dropped text back.
  expect(await remark()).toBe('all books')
  await page.evaluate(() => canvas.undo())
  expect(await remark()).toBe('none')
})

test('a picture taken while a row is written shows it as a row, and what is typed next still goes there', async () => {
  const { page, id, rows } = await openBox(NodeType.CLASS_NODE, 360)
  await rows.first().dblclick()
  await type(page, 'order')
  // The wait starts before the export is triggered and is awaited afterwards; otherwise the
  // download could begin before anyone listens.
  const download = page.waitForEvent('download')
  await page.evaluate(() => canvas.convertToImgAndDownload('drawing', true, 'svg'))
  const picture = await readFile(await (await download).path(), 'utf8')
  // The bracket before the name means that it stands as the text of an element, as in a finished
  // row, and not as the value of an input.
  expect(picture).toContain('>order')
  expect(picture).not.toContain('public')
  await page.keyboard.type('No')
  expect((await members(page, id))[0]).toMatchObject({ name: 'orderNo' })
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
  // The next one that it offers goes when it stays empty.
  await expect.poll(() => rows.count()).toBe(6)
  await page.keyboard.press('Escape')
  // The table starts with four rows; `total` and the empty one offered after Enter make six.
  // Escape removes the empty one, so `total` is last, with the zero-based index 4.
  await expect.poll(() => rows.count()).toBe(5)
  expect((await members(page, id)).at(-1)).toMatchObject({ code: 'total', name: '总额', index: 4 })
  // A press on what only opens the list leaves the offered row open.
  await rows.last().dblclick()
  await page.keyboard.press('Enter')
  await expect.poll(() => rows.count()).toBe(6)
  await page.locator(`[id="${id}"] .title-text`).hover()
  await page.locator('.add-icon button').last().click()
  await type(page, 'tax')
  await page.keyboard.press('Enter')
  // `tax` went into the row that was already offered, and Enter offered another. That makes seven:
  // four old rows, the two named ones and an empty one.
  await expect
    .poll(() => members(page, id))
    .toMatchObject([{}, {}, {}, {}, { code: 'total' }, { code: 'tax' }, {}])
})

// The second value names the property that holds the first text of a row: `name` in a class,
// `code` in a table. The casts to `ClassNode` below serve the types alone, since tables have
// `fieldNodes` as well.
test.each([
  [NodeType.CLASS_NODE, 'name'],
  [NodeType.DB_TABLE_NODE, 'code'],
])('ten rows of a box (%d) are as they were typed, whatever is done between', async (kind, key) => {
  const { page, id } = await openBox(kind, 360)
  const names = async () =>
    (
      await page.evaluate(
        (id) => (canvas.findNodeById(id) as ClassNode).fieldNodes.map(({ member }) => member),
        id,
      )
    )
      .map((member) => member[key as 'name'])
      .join(' ')
  const write = async (names: string) => {
    // Enter goes on to the next field or offers a new one after the last, so more names can be
    // written than the box has fields. The wait matters for the first name; later ones rely on
    // Enter moving the focus.
    await page.waitForFunction(() => document.activeElement?.closest('.member-editor'))
    for (const name of names.split(' ')) {
      await page.keyboard.type(name)
      await page.keyboard.press('Enter')
    }
  }
  async function add() {
    // A list left open by an earlier round closes once the pointer is away. Hovering the button
    // again then opens it afresh.
    await page.mouse.move(5, 5)
    await page.locator('.composite-choice').waitFor({ state: 'hidden' })
    await page.locator(`[id="${id}"] .title-text`).hover()
    await page.locator('.add-icon button').last().hover()
    await page.locator('.composite-choice button').first().click()
  }
  await page.locator(`[id="${id}"] .title-text`).dblclick()
  await page.keyboard.type('Order')
  await page.keyboard.press('Enter')
  await write('one two three four five')
  // The row that is offered now goes, and the new look stays.
  await page.evaluate(() => canvas.updateAllNodeStyle({ fill: '#ffeeee' }))
  await add()
  await write('six')
  // No Enter follows this name, so the undo comes while it is still being written. It takes the
  // row away too: in the final list `7` stands directly after `six`.
  await page.keyboard.type('seven')
  await page.evaluate(() => canvas.undo())
  await add()
  await write('7 8')
  // A new row takes the place of one that nobody has filled.
  await add()
  await write('9 10')
  await page.keyboard.press('Escape')
  await expect.poll(names).toBe('one two three four five six 7 8 9 10')
  const { fill, title } = await page.evaluate((id) => {
    const { data, title } = canvas.findNodeById(id) as ClassNode
    return { fill: data.style.fill, title }
  }, id)
  // The fill was changed and the title written before the undo, which must reach back no further
  // than the row `seven`.
  expect([fill, title]).toEqual(['#ffeeee', 'Order'])
})

test('a click selects a row, however high it is', async () => {
  const { page, id, rows } = await openBox(NodeType.CLASS_NODE, 360)
  // The rows share the added height, so the second one grows beyond 100 pixels. The click goes to
  // the middle of that row.
  await page.evaluate((id) => canvas.findNodeById(id)!.resize({ height: 600 }), id)
  await expect.poll(async () => (await rows.nth(1).boundingBox())!.height).toBeGreaterThan(100)
  await rows.nth(1).click()
  await expect.poll(() => rows.nth(1).locator('.member-row.selected').count()).toBe(1)
})

test('a double click begins with the text that it hits', async () => {
  const field = await openBox(NodeType.CLASS_NODE, 360)
  await field.rows
    .first()
    .locator('.field-type')
    .dblclick({ position: { x: 20, y: 8 } })
  await field.page.waitForFunction(() => (document.activeElement as HTMLInputElement).value === 'string')
  await type(field.page, 'Money')
  await field.page.keyboard.press('Enter')
  expect((await members(field.page, field.id))[0]).toMatchObject({ name: 'field1', type: 'Money' })

  const { page, id, rows } = await openBox(NodeType.DB_TABLE_NODE, 360)
  for (const [entry, text] of [
    ['.field-type', 'date'],
    ['.field-name', 'born'],
  ] as const) {
    await rows
      .first()
      .locator(entry)
      .dblclick({ position: { x: 10, y: 8 } })
    await page.waitForFunction(() => document.activeElement?.closest('.member-editor'))
    await type(page, text)
    // This closes the editor and keeps the text, so that the next round starts again with a double
    // click on a finished row.
    await page.evaluate(() => canvas.endWriting())
  }
  expect((await members(page, id))[0]).toMatchObject({ code: 'code1', name: 'born', type: 'date' })
})

test('a double click opens a row of a narrow table, whose fields answer on its border too', async () => {
  const { page, rows } = await openBox(NodeType.DB_TABLE_NODE, 110)
  // Between the clicks the row is selected.
  await rows.first().dblclick({ delay: 100 })
  const editor = page.locator('.member-editor')
  await editor.waitFor()
  const row = (await rows.last().boundingBox())!
  const { y, height } = (await editor.boundingBox())!
  // The pointer first goes to the right border of the last row and then along it, in ten moves, to
  // the height of the editor. A press there must not close the editor.
  await page.mouse.move(row.x + row.width, row.y + row.height / 2)
  await page.mouse.move(row.x + row.width, y + height / 2, { steps: 10 })
  await page.mouse.down()
  await page.mouse.up()
  expect(await editor.count()).toBe(1)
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
  // The first box starts at x 20 and the other at 500, so 630 from the left edge of the first is
  // about 150 inside the other. The line runs from right to left, hence `other` comes first in the
  // result.
  const [y, from, to] = [place.y + place.height / 2, place.x + 630, place.x + 150]
  await page.mouse.move(from, y)
  await page.mouse.down()
  await page.mouse.move(to, y, { steps: 5 })
  await page.mouse.up()
  const ends = () =>
    page.evaluate(() => canvas.data!.connectors.map(({ data }) => [data.preNodeId, data.nextNodeId]))
  await expect.poll(ends).toEqual([[other, id]])
})

test('rows stand in line, keys are seen whole, and long texts end with dots', async () => {
  const { page, id, rows } = await openBox(NodeType.DB_TABLE_NODE, 290)
  await page.evaluate((boxId) => {
    const [first, second] = (canvas.findNodeById(boxId) as DbTableNode).fieldNodes
    // The values are written straight into the members, without the editor, so the test waits for
    // the keys to show before it measures.
    Object.assign(first!.member, {
      code: 'customer_id',
      name: 'customer',
      isPrimaryKey: true,
      isForeignKey: true,
    })
    Object.assign(second!.member, { code: 'state', type: 'enum', length: "'new','paid','sent','lost'" })
  }, id)
  await rows.first().getByText('[PK][FK]').waitFor()
  // Left edges are rounded to whole pixels, so that fractions do not count as a difference. One
  // value left in the set means that the part starts at the same x in all rows.
  const places = (name: string) =>
    rows.locator(name).evaluateAll((parts) => parts.map((part) => Math.round(part.getBoundingClientRect().x)))
  for (const name of ['.field-name', '.field-type', '.field-flags']) {
    expect(new Set(await places(name)).size).toBe(1)
  }
  const isWhole = (name: string, row: number) =>
    rows
      .nth(row)
      .locator(name)
      .evaluate((part) => {
        // A range measures the text itself, also where it is wider than its element. The rectangle
        // of the element would not show that letters stick out of the box.
        const range = document.createRange()
        range.selectNodeContents(part)
        return (
          range.getBoundingClientRect().right <= part.closest('.component')!.getBoundingClientRect().right
        )
      })
  expect(await isWhole('.field-flags', 0)).toBe(true)
  expect(
    await rows
      .nth(1)
      .locator('.field-type')
      .evaluate((part) => getComputedStyle(part).textOverflow),
  ).toBe('ellipsis')
})

test('after Enter in a remark nothing is selected whose name the next line would replace', async () => {
  const { page, id, rows } = await openBox(NodeType.DB_TABLE_NODE, 520)
  const selected = () => page.evaluate(() => canvas.data!.selectNodes.length)
  await rows.first().dblclick()
  await page.locator('.member-editor > button').first().click()
  await page.locator('.edit-wrapper textarea').fill('first line')
  // The open pane has one node selected. After Enter the count must fall to zero, or the next
  // words typed would go into that node.
  expect(await selected()).toBe(1)
  await page.keyboard.press('Enter')
  await expect.poll(selected).toBe(0)
  expect((await members(page, id))[0]).toMatchObject({ desc: 'first line' })

  await page.locator('.title-text').click()
  await page.locator('.add-icon button').first().click()
  await page.locator('.edit-wrapper textarea').last().fill('about it')
  expect(await selected()).toBe(1)
  await page.keyboard.press('Enter')
  await expect.poll(selected).toBe(0)
})
