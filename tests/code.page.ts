// Code made of drawings, and the pages that run typed code, fill typed templates and split typed texts.
import { readFile } from 'node:fs/promises'
import { strFromU8, unzipSync } from 'fflate'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { DiagramType } from '../src/model/diagramType'
import { NodeType } from '../src/model/nodeType'
import { openPage, told } from './support/page'

/**
 * Clicks a button and unpacks the zip that it downloads. The wait is set up before the click,
 * since a download that starts at once would otherwise be missed. Folders stay in the result as
 * entries of their own, such as 'src/', in the order of the archive.
 */
async function downloadArchive(page: Page, button: string) {
  const download = page.waitForEvent('download')
  await page.getByRole('button', { name: button }).click()
  const file = await download
  const entries = Object.entries(unzipSync(await readFile(await file.path())))
  const texts = Object.fromEntries(entries.map(([path, bytes]) => [path, strFromU8(bytes)]))
  return { name: file.suggestedFilename(), texts }
}

test('a class diagram gives code: of all, of one class, and as an archive', async () => {
  const id = 'DrawCanvas_classes'
  // Builds the stored form of a class node. The x differs per node, so that the two boxes of this
  // test lie side by side.
  const box = (id: string, title: string, x: number) => ({
    id,
    data: {
      type: NodeType.CLASS_NODE,
      hasHeader: true,
      headerData: { title },
      style: { x, y: 100, width: 290, height: 200 },
    },
  })
  const viewData = { name: 'classes', diagramType: DiagramType.CLASS_DIAGRAM, width: 1050, height: 1500 }
  // The second title looks like a path that leads upwards. The archive is expected to hold it as
  // src/User.ts all the same, inside the folder.
  const nodes = [box('a', 'Order', 50), box('b', '../User', 400)]
  const page = await openPage('/drawWorkspace.vhtml', {
    signedIn: true,
    stored: {
      CanvasDataIndexList: JSON.stringify({ [id]: { id, title: 'classes', crtTime: 1, lastTime: 1 } }),
      [id]: JSON.stringify({ id, data: { viewData, canvasData: { nodes, connectors: [], groups: [] } } }),
    },
  })
  // A name given as a string also matches entries that merely contain it, so '代码' fits '代码预览' too.
  // The last match in document order is the one clicked.
  const choose = (name: string) => page.getByRole('menuitem', { name }).last().click()
  const dialog = page.getByRole('dialog')
  const code = dialog.locator('.cm-content')

  await choose('代码')
  await choose('代码预览')
  await code.getByText('export class Order{').waitFor()
  // Escape leaves the search row first.
  await code.click()
  await page.keyboard.press('Control+f')
  await dialog.getByPlaceholder('查找').press('Escape')
  // isVisible answers at once without waiting, so the search row has to be gone before the code
  // behind it is looked at.
  await dialog.getByPlaceholder('查找').waitFor({ state: 'detached' })
  expect(await code.isVisible()).toBe(true)
  await page.keyboard.press('Escape')
  await dialog.waitFor({ state: 'detached' })

  // Opened from one class, the preview covers that class alone: the other one, Order, must leave
  // no trace in the SQL.
  await page.getByText('../User').click({ button: 'right' })
  await choose('SQL预览')
  await code.getByText('create table').waitFor()
  expect(await code.innerText()).not.toContain('order')
  // What is written here only the dialog has.
  await code.click()
  // The typed text serves as a marker. It goes away under Oracle, whose code is made separately,
  // and has to be back once MySQL is chosen again.
  await page.keyboard.type('drop table x; ')
  const show = async (name: string) => {
    await dialog.locator('.el-select').click()
    await page.getByRole('option', { name }).click()
  }
  await show('Oracle')
  await code.getByText('drop table x').waitFor({ state: 'detached' })
  await show('MySQL')
  // Closing with changed text asks first. '否' keeps the dialog together with the typed text, '是'
  // gives both up.
  await page.getByRole('button', { name: '关闭预览' }).click()
  await page.getByText('对预览内容的修改关闭后将会丢失').waitFor()
  await page.getByRole('button', { name: '否', exact: true }).click()
  await code.getByText('drop table x').waitFor()
  await page.getByRole('button', { name: '关闭预览' }).click()
  await page.getByRole('button', { name: '是', exact: true }).click()
  await expect.poll(() => dialog.count()).toBe(0)

  await choose('代码')
  await choose('代码下载')
  const { name, texts } = await downloadArchive(page, '下载')
  expect(name).toBe('src.zip')
  // The comparison covers the order of the entries and leaves no room for further ones.
  expect(Object.keys(texts)).toEqual(['README.txt', 'src/', 'src/Order.ts', 'src/User.ts'])
  expect(texts['src/Order.ts']).toContain('export class Order{')
})

test('typed code runs, and lines typed behind its output run on', async () => {
  const page = await openPage('/runCodeOnline.html')
  const output = page.locator('#outputTextArea')
  const run = page.getByRole('button', { name: '运行代码' })
  // This click comes before the compiler has loaded: it must give a message and leave the output
  // empty.
  await run.click()
  await told(page, 'TSC工具正在加载中，请稍后再试!')
  expect(await output.inputValue()).toBe('')

  await page.waitForFunction(() => 'ts' in window)
  // The click is repeated until the compiler answers. Because the match is exact, the output of an
  // earlier click must not be left standing before that of the next.
  await expect
    .poll(async () => {
      await run.click()
      return output.inputValue()
    })
    .toBe('[LOG]:  hello zorva !\n')

  const editor = page.locator('.cm-content')
  // Who tries out storing doesn't lose the drawings.
  await page.evaluate(() => localStorage.setItem('drawing', 'mine'))
  // The typed code fills and then clears what it sees as localStorage. The real one is read from
  // the page afterwards and must still hold the drawing.
  await editor.fill(
    'localStorage.a = 1\nlocalStorage.clear()\nconsole.log(localStorage.a, localStorage.drawing)',
  )
  await run.click()
  await expect.poll(() => output.inputValue()).toBe('[LOG]:  undefined\n')
  expect(await page.evaluate(() => localStorage.drawing)).toBe('mine')

  // An export in the typed code must not stop it from running, and an object inside an array is
  // logued with its fields.
  await editor.fill('export class Order { no = 1 }\nconsole.log([new Order()])')
  await run.click()
  await editor.click()
  await expect.poll(() => output.inputValue()).toBe('[LOG]:  [{"no":1}]\n')

  // Adds a line behind the present output and runs it with Enter. As fill replaces the whole
  // value, the old output has to be put in front again.
  const type = async (line: string) => {
    await output.fill((await output.inputValue()) + line)
    await output.press('Enter')
  }
  await output.click()
  await page.keyboard.press('Control+End')
  // Each line break is typed as Enter, so the two lines run one after the other. The second sees
  // the variable of the first: 5 * 2 gives 10.
  await page.keyboard.type('let a: number = 5\nconsole.log(a * 2)\n')
  await expect.poll(() => output.inputValue()).toMatch(/\n\[LOG\]: {2}10\n$/)
  // A click into the output is for reading it.
  await output.click({ position: { x: 40, y: 12 } })
  await output.click({ position: { x: 60, y: 12 } })
  // The caret was last set near the top by the clicks, yet the typed line has to end up behind the
  // output and run there. The variable is still known: 5 * 3 gives 15.
  await page.keyboard.type('console.log(a * 3)')
  await page.keyboard.press('Enter')
  await expect.poll(() => output.inputValue()).toMatch(/\n\[LOG\]: {2}15\n$/)
  await type('nothing()')
  // An error in a typed line is shown as output like any other, and the pattern's end sign makes
  // sure that nothing follows it.
  await expect
    .poll(() => output.inputValue())
    .toMatch(/\n\[LOG\]: {2}ReferenceError: nothing is not defined\n$/)

  // Undo takes back the clearing alone, however soon it came.
  await editor.click()
  await page.keyboard.type('a++ // soon')
  await page.getByRole('button', { name: '清空代码' }).click()
  await editor.click()
  await page.keyboard.press('Control+z')
  await editor.getByText('soon').waitFor()

  // The text of the editor has to outlive the reload without having been saved by hand.
  await page.reload()
  await editor.getByText('export class Order').waitFor()

  // What was typed last, in any window, is there next time: nothing else goes unasked.
  const other = await page.context().newPage()
  // A page of the same context shares localStorage with the first, as a second window of one
  // browser would.
  await other.goto(page.url())
  await other.locator('.cm-content').fill('a quick try')
  // The draft now belongs to the other window, so the text in this one is no longer what the next
  // visit would bring back.
  await expect.poll(() => page.evaluate(() => localStorage['draft code'])).toContain('a quick try')
  await other.close()
  // Chromium asks before leaving only when the user has touched the page since it was loaded, and
  // the reload has reset that.
  await editor.click()
  const question = page.waitForEvent('dialog')
  // With runBeforeUnload the close lets the page object and does not wait for its end. Dismissing
  // the question means staying, which the key press at the end confirms.
  await page.close({ runBeforeUnload: true })
  await (await question).dismiss()
  // The page lives on.
  await editor.press('End')
})

test('a typed template is filled with typed data and downloaded', async () => {
  const page = await openPage('/dddDemo')
  await page.getByPlaceholder('模板代码').fill('class {{name}} {}')
  await page.getByPlaceholder('参数，json').fill('{"name": "Order"}')
  const { name, texts } = await downloadArchive(page, '下载代码')
  expect(name).toBe('sourceCode.zip')
  expect(Object.keys(texts)).toEqual(['README.txt', 'src/', 'src/SampleCode.ts'])
  // The placeholder takes its value from the field of the same name in the JSON: {{name}} becomes
  // Order.
  expect(texts['src/SampleCode.ts']).toBe('class Order {}')
  await page.getByText('class Order {}').last().waitFor()
})

test('a Chinese text is split into words with their parts of speech', async () => {
  const page = await openPage('/chineseSegmentDemo')
  const text = page.getByPlaceholder('输入描述内容')
  const result = page.getByPlaceholder('分词结果')
  const split = page.getByRole('button', { name: '分词' })
  await text.fill('小明去公园。')
  await split.click()
  // Each word is followed by its part of speech in brackets, and slashes part the words. Where the
  // pattern has a wildcard, the exact label is left open.
  await expect
    .poll(() => result.inputValue())
    .toMatch(/^小明\(人名\)\/去\(.+\)\/公园\(名词.*\)\/。\(标点符号\)$/)
  const before = await result.inputValue()
  await text.fill('')
  await split.click()
  // An empty text leaves the last result as it was. As no change is expected, there is nothing to
  // poll for, and the value is read right after the click.
  expect(await result.inputValue()).toBe(before)
})
