// Drawing without leaving the keyboard: what is typed goes into the node in hand.
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import type { DrawCanvas, FlowFactory } from '@/canvas'
import { DiagramType } from '../src/model/diagramType'
import { NodeType } from '../src/model/nodeType'
import { openPage } from './support/page'

/**
 * These two are globals of the page under test. They exist only in the browser, so they can be
 * used only inside functions given to `page.evaluate`.
 */
declare const canvas: DrawCanvas
declare const factory: FlowFactory

test('a node that was just added takes what is typed; Escape leaves text, then selection', async () => {
  const page = await openPage('/drawWorkspace.vhtml', { signedIn: true })
  const surface = page.locator('.flow-container')
  const selected = surface.locator('.component.selected')
  // The floating box is the list offered at the end of a line. The palette has entries with the
  // same `data-type`, so the search is kept to the box.
  const pick = (type: NodeType) => page.locator(`.floating-box [data-type="${type}"]`).first().click()

  await page
    .locator(`[data-type="${NodeType.START}"]`)
    .first()
    .dragTo(surface, { targetPosition: { x: 300, y: 100 } })
  await page.keyboard.type('Go')
  await page.keyboard.press('Escape')
  await surface.getByText('Go', { exact: true }).waitFor()
  // The first Escape ends the writing but keeps the node selected; the second one clears the
  // selection.
  expect(await selected.count()).toBe(1)
  await page.keyboard.press('Escape')
  await expect.poll(() => selected.count()).toBe(0)

  // A line into empty space offers the next node, which is written in at once.
  const { x, y } = (await surface.boundingBox())!
  await page.mouse.move(x + 300, y + 118)
  await page.mouse.down()
  await page.mouse.move(x + 300, y + 250, { steps: 8 })
  await page.mouse.up()
  await pick(NodeType.CONDITION)
  await page.keyboard.type('Ready?')
  await page.keyboard.press('Escape')
  await surface.getByText('Ready?', { exact: true }).waitFor()

  // The line runs from about 118 to 250, so 185 lies near its middle and the double click opens
  // its label.
  await page.mouse.dblclick(x + 300, y + 185)
  await page.keyboard.type('soon')
  await page.keyboard.press('Enter')
  await surface.getByText('soon', { exact: true }).waitFor()

  // What is still being written when the page goes is there when it comes back.
  await page.mouse.dblclick(x + 300, y + 185)
  await page.keyboard.type('later')
  // There is no Enter or Escape before the reload, so the open text has to be saved as the page
  // goes away. The same holds for leaving through the history below.
  await page.reload()
  await surface.getByText('later', { exact: true }).waitFor()
  await surface.getByText('Ready?', { exact: true }).dblclick()
  await page.keyboard.type('Sure?')
  await page.goBack()
  await page.goForward()
  await surface.getByText('Sure?', { exact: true }).waitFor()

  // A rectangle around all selects all, also the node that was selected before.
  await page.mouse.move(x + 100, y + 40)
  await page.mouse.down()
  await page.mouse.move(x + 500, y + 400, { steps: 8 })
  await page.mouse.up()
  // Two nodes are inside the rectangle. The line between them is no `.component` and does not
  // count.
  await expect.poll(() => selected.count()).toBe(2)
})

test('a step is drawn on from its border, also where a long text covers it, and beyond the edge of the paper', async () => {
  const page = await openPage('/drawWorkspace.vhtml', { signedIn: true })
  const surface = page.locator('.flow-container')
  const nodes = surface.locator('.component')
  const { x, y } = (await surface.boundingBox())!
  // Pulls a line into empty space, takes a process from the offered list and names it. The text is
  // left open, so the next pull begins while the last name is still being written.
  const next = async ([fromX, fromY]: number[], [toX, toY]: number[], text: string) => {
    await page.mouse.move(x + fromX, y + fromY)
    await page.mouse.down()
    await page.mouse.move(x + toX, y + toY, { steps: 8 })
    await page.mouse.up()
    await page.locator(`.floating-box [data-type="${NodeType.PROCESS}"]`).first().click()
    await page.keyboard.type(text)
  }
  // On a slow machine, pauses part what is typed into several steps.
  const takeBack = (text: string) =>
    expect
      .poll(async () => {
        await page.keyboard.press('Control+z')
        return surface.locator('textarea').inputValue()
      })
      .toBe(text)
  await page
    .locator(`[data-type="${NodeType.PROCESS}"]`)
    .first()
    .dragTo(surface, { targetPosition: { x: 150, y: 100 } })
  await page.keyboard.type('Ask when it began and whether the water is still running')
  // The long name of the first step reaches over its lower border at this point. The pull must
  // start a line there and not mark letters.
  await next([150, 113], [150, 250], 'Call')
  await next([91, 270], [50, 270], 'Wait')
  const box = (text: string) => nodes.filter({ hasText: text }).boundingBox()
  // The second pull began at x 91, on the left border of 'Call'. A step more than 130 further left
  // therefore starts beyond the edge of the paper at 0.
  await expect.poll(async () => (await box('Call'))!.x - (await box('Wait'))!.x).toBeGreaterThan(130)

  // Undo goes on in the drawing once the text is as it was.
  await takeBack('流程')
  await page.keyboard.press('Control+z')
  await expect.poll(() => nodes.count()).toBe(2)
  // The first redo brings back the node, the second its name.
  await page.keyboard.press('Control+y')
  await page.keyboard.press('Control+y')
  await nodes.getByText('Wait', { exact: true }).waitFor()

  // What it has taken back in one text stays out of the next.
  await nodes.getByText('Wait', { exact: true }).dblclick()
  await page.keyboard.type('Later')
  await takeBack('Wait')
  await nodes.getByText('Call', { exact: true }).dblclick()
  // Nothing was typed in 'Call', so this undo goes to the drawing. The last step there is the
  // naming of 'Wait', which falls back to the default word; 'Later' was already taken back and
  // must not turn up again.
  await page.keyboard.press('Control+z')
  await nodes.getByText('Call', { exact: true }).waitFor()
  await expect.poll(() => nodes.getByText('Wait', { exact: true }).count()).toBe(0)
  await expect.poll(() => nodes.allInnerTexts()).toContain('流程')
})

test('a double-click writes where it lands, whatever its first click brings up there', async () => {
  const page = await openPage('/drawWorkspace.vhtml', { signedIn: true })
  const surface = page.locator('.flow-container')
  const steps = surface.locator('.component')
  for (const [i, x] of [150, 300].entries()) {
    await page
      .locator(`[data-type="${NodeType.PROCESS}"]`)
      .first()
      .dragTo(surface, { targetPosition: { x, y: 100 } })
    await steps.nth(i).waitFor()
    // One Escape for the text and one for the selection, so that the next step is added with
    // nothing selected.
    await page.keyboard.press('Escape')
    await page.keyboard.press('Escape')
  }
  const { x, y } = (await surface.boundingBox())!
  // The steps have their middles at 150 and 300 and reach about 60 to each side, so the arrow
  // spans the gap from 210 to 240.
  await page.mouse.move(x + 210, y + 100)
  await page.mouse.down()
  await page.mouse.move(x + 240, y + 100, { steps: 8 })
  await page.mouse.up()
  // The arrow is level and its path has a box without height, which Playwright takes for
  // invisible. Hence the wait is only for its presence.
  await surface.locator('.line-line path').first().waitFor({ state: 'attached' })
  // In the steps close to their borders, and on the arrow close to its end.
  for (const [left, top, text] of [
    [150, 116, 'Ask'],
    [216, 100, 'soon'],
    [300, 84, 'Go'],
    [356, 100, 'Wait'],
  ] as const) {
    // A click on empty paper ends the last writing and clears the selection. Only then does the
    // first click of the double click bring up the handles that could catch the second.
    await page.mouse.click(x + 500, y + 300)
    await page.mouse.move(x + left, y + top, { steps: 3 })
    await page.mouse.dblclick(x + left, y + top)
    await surface.locator('textarea, input').waitFor()
    await page.keyboard.type(text)
  }
  await page.keyboard.press('Escape')
  // The third and fourth entries hit the same step, one near its upper and one near its right
  // border, so 'Wait' replaces 'Go'. 'soon' belongs to the arrow and is looked for separately.
  await expect.poll(() => steps.allInnerTexts()).toEqual(['Ask', 'Wait'])
  await surface.getByText('soon', { exact: true }).waitFor()
})

test('who types on while an ended session leads away loses no text', async () => {
  const page = await openPage('/drawWorkspace.vhtml', { signedIn: true })
  await page.locator(`[data-type="${NodeType.PROCESS}"]`).first().dragTo(page.locator('.flow-container'))
  await page.keyboard.type('Plan')
  await page.evaluate(() => {
    localStorage.removeItem('USER_SESSION')
    // A browser sends the storage event to other pages of the same origin, not to the one that
    // made the change. It is dispatched by hand here to look like a sign-out in another tab.
    dispatchEvent(new StorageEvent('storage', { key: 'USER_SESSION' }))
  })
  await page.keyboard.type(' the whole week')
  await page.getByRole('button', { name: '免费使用' }).waitFor()
  // The index list has a different beginning, so this finds the drawing itself.
  const stored = () => Object.entries(localStorage).find(([key]) => key.startsWith('DrawCanvas'))?.[1]
  // The closing quote is left out on purpose: how many of the later letters arrive before the page
  // changes depends on the speed of the machine.
  expect(await page.evaluate(stored)).toContain('"content":"Plan')
})

test('writing goes on beside the text and with a new look; the next press elsewhere ends it', async () => {
  const page = await openPage('/drawWorkspace.vhtml', { signedIn: true })
  const surface = page.locator('.flow-container')
  // Reads the focused element, so it also proves that the keys are still with the text and not
  // with a tool.
  const written = () => page.evaluate(() => (document.activeElement as HTMLTextAreaElement).value)
  const process = page.locator(`[data-type="${NodeType.PROCESS}"]`).first()
  await process.dragTo(surface, { targetPosition: { x: 240, y: 100 } })

  // A name that was just typed is taken along from its letters: the node is seldom in place yet.
  const { x, y } = (await surface.boundingBox())!
  await page.keyboard.type('name')
  await page.mouse.move(x + 240, y + 100)
  await page.mouse.down()
  await page.mouse.move(x + 300, y + 100, { steps: 5 })
  await page.mouse.up()
  const place = async () => (await surface.locator('.component').boundingBox())!
  // Dropped with its middle at 240, the step begins at 180, since it is 120 wide. The drag adds
  // 60, which makes 240 for the left edge.
  expect((await place()).x - x).toBe(240)
  await page.keyboard.press('Escape')
  await page.keyboard.press('Escape')

  await page.mouse.dblclick(x + 300, y + 100)
  // Slides break lines with a sign of their own.
  await page.keyboard.insertText('a\vb\u0003')
  // This point is inside the step but beside its letters. The caret must end up behind the 'b', so
  // that 'c' and, after the bold button, 'd' continue the last line.
  await page.mouse.click(x + 340, y + 115)
  await page.keyboard.type('c')
  await page.getByRole('button', { name: '粗细' }).click()
  await page.keyboard.type('d')
  await page.getByRole('toolbar').locator('.choice-list').nth(1).click()
  await page.getByRole('option', { name: '16', exact: true }).click()
  await expect.poll(written).toBe('a\nbcd')
  // Enter takes the colour, and breaks no line.
  await page.getByRole('button', { name: '文字颜色' }).click()
  await page.getByLabel('HEX').fill('#c00000')
  await page.keyboard.press('Enter')
  await expect.poll(written).toBe('a\nbcd')
  // Who marks a line may begin before its first letter, and let go far beside it.
  const field = (await surface.locator('textarea').boundingBox())!
  // The press is 8 px left of the field, at the height of the last line, and the release is far
  // outside the step. That must mark the whole of 'bcd'; if it did not, typing the same letters
  // again would double some of them.
  await page.mouse.move(field.x - 8, field.y + field.height - 8)
  await page.mouse.down()
  await page.mouse.move(x + 385, y + 140, { steps: 5 })
  await page.mouse.up()
  await page.keyboard.type('bcd')

  // A drag from farther beside the text moves the shape, also over its border. Who types on goes on.
  await page.mouse.move(x + 265, y + 100)
  await page.mouse.down()
  // The pointer first goes to 242, next to the step's left border at 240, where a line could
  // start. The press at 265 has decided already that the shape is moved.
  await page.mouse.move(x + 242, y + 100)
  await page.mouse.move(x + 450, y + 190, { steps: 5 })
  await page.mouse.up()
  // Pulled from 265 to 450, the step moves by 185, so its left edge goes from 240 to about 425.
  await expect.poll(async () => (await place()).x - x).toBeGreaterThan(400)
  await page.keyboard.type('e')

  // So does one from the letters that leads far out of it.
  const letters = (await surface.locator('textarea').boundingBox())!
  // A press on the letters would normally mark them. As this one leads far out of the text, it
  // moves the step instead, and the writing stays open.
  await page.mouse.move(letters.x + letters.width / 2, letters.y + 8)
  await page.mouse.down()
  await page.mouse.move(x + 480, y + 300, { steps: 5 })
  await page.mouse.up()
  await expect.poll(async () => (await place()).y - y).toBeGreaterThan(250)

  await page.mouse.click(x + 700, y + 400)
  // `getByText` treats a line break as a space, so the two lines are found as 'a bcde'. The 'e' at
  // the end was typed after the drag of the shape.
  const text = surface.getByText('a bcde')
  await text.waitFor()
  const look = await text.evaluate((element) => {
    const { fontSize, fontWeight } = getComputedStyle(element)
    return [fontSize, fontWeight]
  })
  // Bold and size 16 were chosen in the middle of the writing and must apply to the finished text.
  expect(look).toEqual(['16px', '700'])
  await expect.poll(() => surface.locator('.component.selected').count()).toBe(0)
})

test('a quick pull from the border of a step whose name was just typed draws an arrow', async () => {
  const page = await openPage('/drawWorkspace.vhtml', { signedIn: true })
  const surface = page.locator('.flow-container')
  const process = page.locator(`[data-type="${NodeType.PROCESS}"]`).first()
  await process.dragTo(surface, { targetPosition: { x: 240, y: 100 } })
  // Its two lines reach over the border.
  await page.keyboard.type('Mail the employee')
  const { x, y } = (await surface.boundingBox())!
  // The step is 40 high around y 100, so 118 lies just inside its lower border, where the second
  // line of the name covers it.
  await page.mouse.move(x + 240, y + 118)
  await page.mouse.down()
  await page.mouse.move(x + 240, y + 208, { steps: 12 })
  await page.mouse.up()
  await expect.poll(() => surface.locator('.line-line').count()).toBe(1)
  // The top edge is still at 80, that is 100 less half of the height: the pull drew a line and did
  // not take the step along.
  expect(await surface.locator('.component').boundingBox()).toMatchObject({ y: y + 80 })
})

/** Shows letters as an input method does before it has the word. */
async function composer(page: Page) {
  // Playwright's keyboard cannot leave letters in composition, so they go through the DevTools
  // protocol, which ties this helper to Chromium.
  const session = await page.context().newCDPSession(page)
  return (text: string) =>
    session.send('Input.imeSetComposition', { text, selectionStart: text.length, selectionEnd: text.length })
}

test('an input method has the keys from the first letter on, for a new node, a line and the next node', async () => {
  const page = await openPage('/drawWorkspace.vhtml', { signedIn: true })
  const surface = page.locator('.flow-container')
  const compose = await composer(page)
  // Call it only when a node or line is selected but no text is open: it waits for the stand-by
  // field to have the focus. Composing starts there, `insertText` puts in the finished word, and
  // at the end the focus must be in a real field of the drawing.
  const write = async (letters: string, word: string) => {
    await page.locator('[data-stands-by]:focus').waitFor()
    await compose(letters)
    await page.keyboard.insertText(word)
    await surface.locator(':focus:not([data-stands-by])').waitFor()
  }
  const { x, y } = (await surface.boundingBox())!
  await page
    .locator(`[data-type="${NodeType.CONDITION}"]`)
    .first()
    .dragTo(surface, { targetPosition: { x: 300, y: 100 } })
  await write('tui huo', '退货')
  await page.keyboard.type('?')
  await page.keyboard.press('Escape')
  await surface.getByText('退货?', { exact: true }).waitFor()

  await page.keyboard.press('Escape')
  await page.mouse.move(x + 300, y + 139)
  await page.mouse.down()
  await page.mouse.move(x + 300, y + 250, { steps: 8 })
  await page.mouse.up()
  await page.locator('.floating-box').waitFor()
  // The line has just been drawn, so the word becomes its label even though the list for the next
  // node is open.
  await write('shi', '是')
  // Whatever is typed before the next node is chosen, the list stays, and nothing chooses by itself.
  expect(await page.locator('.floating-box').count()).toBe(1)
  // Enter ends the label and must not choose from the list, which is still needed for the click on
  // the process below.
  await page.keyboard.press('Enter')
  await surface.getByText('是', { exact: true }).waitFor()
  await page.keyboard.type('to sum up')
  await page.keyboard.press('Enter')
  await page.locator(`.floating-box [data-type="${NodeType.PROCESS}"]`).first().click()
  // A tool used on the new node must hand the keys back to the stand-by field, or `write` would
  // wait in vain.
  await page.getByRole('button', { name: '粗细' }).click()
  await write('tui kuan', '退款')
  await page.keyboard.press('Escape')
  await surface.getByText('退款', { exact: true }).waitFor()

  await page.keyboard.press('Escape')
  await surface.getByText('退款', { exact: true }).click()
  await page.locator('[data-stands-by]:focus').waitFor()
  // Keys that scroll and those of commands have their use all the same.
  const scrolled = () => page.locator('.desk').evaluate(({ scrollTop }) => scrollTop)
  // The stand-by field has the focus here. If it kept End and Home for itself, as a text field
  // does, the desk would not scroll.
  await page.keyboard.press('End')
  await expect.poll(scrolled).toBeGreaterThan(100)
  await page.keyboard.press('Home')
  await expect.poll(scrolled).toBe(0)
  // So have a tool and a menu, but then they leave the keys to the node.
  await page.getByRole('button', { name: '粗细' }).click()
  await page.getByRole('menuitem', { name: '文件' }).click()
  await page.getByRole('menu').waitFor()
  // Escape closes only the menu. The node must stay selected, because the word written next
  // replaces its text.
  await page.keyboard.press('Escape')
  await write('huan huo', '换货')
  await page.keyboard.press('Escape')
  await surface.getByText('换货', { exact: true }).waitFor()
  // The writing has ended and the node is still selected, so Delete removes the node and only the
  // condition remains.
  await page.keyboard.press('Delete')
  await expect.poll(() => surface.locator('.component').count()).toBe(1)
})

test('what an input method writes over a selected row stays there', async () => {
  const id = 'DrawCanvas_classes'
  const viewData = { name: 'classes', diagramType: DiagramType.CLASS_DIAGRAM }
  const canvasData = { nodes: [], connectors: [], groups: [] }
  const page = await openPage('/drawWorkspace.vhtml', {
    signedIn: true,
    stored: {
      CanvasDataIndexList: JSON.stringify({ [id]: { id, title: 'classes', crtTime: 1, lastTime: 1 } }),
      [id]: JSON.stringify({ id, data: { viewData, canvasData } }),
    },
  })
  const surface = page.locator('.flow-container')
  await page
    .locator(`[data-type="${NodeType.CLASS_NODE}"]`)
    .first()
    .dragTo(surface, { targetPosition: { x: 300, y: 200 } })
  // One click selects the row without opening it; the stand-by field takes the first letters, and
  // the row's own input takes over with the finished word.
  await surface.getByText('field1').click()
  await page.locator('[data-stands-by]:focus').waitFor()
  await (
    await composer(page)
  )('dan hao')
  await page.keyboard.insertText('单号')
  await surface.locator('.member-editor input:focus').waitFor()
  await page.keyboard.press('Enter')
  await surface.getByText('单号', { exact: true }).waitFor()
})

test('writing goes on after a dialog and after a look at another drawing', async () => {
  const page = await openPage('/drawWorkspace.vhtml', { signedIn: true })
  // Drawings in other tabs stay in the page but are inert, so this finds the surface of the tab in
  // front.
  const surface = page.locator('.tab-view:not([inert]) .flow-container')
  const first = await surface.getAttribute('id')
  await page
    .locator(`[data-type="${NodeType.PROCESS}"]`)
    .first()
    .dragTo(surface, { targetPosition: { x: 300, y: 100 } })
  await page.keyboard.type('one, too')

  // The shortcut may neither type a 4 nor take the focus away: the Backspace after it has to turn
  // 'one, too' into 'one, to'.
  await page.keyboard.press('Alt+4')
  await page.keyboard.press('Backspace')
  await page.keyboard.press('Control+r')
  const dialog = page.getByRole('dialog')
  await dialog.waitFor()
  // The letters that an input method composes have the first Escape for themselves.
  const compose = await composer(page)
  await dialog.locator('input:focus').waitFor()
  await compose('bi ji')
  // This Escape belongs to the composing and must leave the dialog open. The empty composition
  // then clears the letters, so that 'Notes' stands alone in the field.
  await page.keyboard.press('Escape')
  await compose('')
  await page.keyboard.type('Notes')
  await expect.poll(() => dialog.locator('input:focus').inputValue()).toBe('Notes')
  await page.keyboard.press('Escape')
  await dialog.waitFor({ state: 'hidden' })
  // The dialog has given the focus back with the caret at the end, and the text grows to 'one,
  // top, '.
  await page.keyboard.type('p, ')

  await page.keyboard.press('Control+m')
  await dialog.getByText('请选择').first().click()
  await page.getByRole('option', { name: '流程图', exact: true }).click()
  await dialog.getByRole('button', { name: '创建绘图' }).click()
  await expect.poll(() => surface.getAttribute('id')).not.toBe(first)
  await dialog.waitFor({ state: 'hidden' })
  // Nothing is selected in the new drawing. These letters must not find their way into the text
  // still open in the first one, which becomes 'one, top, three'.
  await page.keyboard.type('nowhere')
  await page.getByRole('tab').first().click()
  await expect.poll(() => surface.getAttribute('id')).toBe(first)
  await page.keyboard.type('three')
  await page.keyboard.press('Escape')
  await surface.getByText('one, top, three', { exact: true }).waitFor()
})

test('what was copied last is pasted, be it a text or a node', async () => {
  const page = await openPage('/drawWorkspace.vhtml', { signedIn: true })
  const surface = page.locator('.flow-container')
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write'])
  const search = page.getByRole('textbox', { name: '查找组件' })
  // Takes the search field as a source of plain text, so that the clipboard gets it by an ordinary
  // copy outside the drawing.
  const copyText = async (text: string) => {
    await search.fill(text)
    await search.press('Control+a')
    await search.press('Control+c')
  }
  const node = (text: string) => surface.getByText(text, { exact: true })
  await copyText('old')
  await page
    .locator(`[data-type="${NodeType.PROCESS}"]`)
    .first()
    .dragTo(surface, { targetPosition: { x: 300, y: 100 } })
  await page.keyboard.type('node')
  await page.keyboard.press('Escape')
  await page.keyboard.press('Control+c')
  // Copying a node empties the system clipboard. Were 'old' still in it, the paste could not know
  // that the node was copied later.
  await expect.poll(() => page.evaluate(() => navigator.clipboard.readText())).toBe('')
  await node('node').click()
  await page.mouse.move(900, 600)
  await page.keyboard.press('Control+v')
  await expect.poll(() => node('node').count()).toBe(2)
  // In the middle of a name, too, where nothing is marked.
  await page.keyboard.type('a')
  // With no letters marked, the node itself is copied as it reads at that moment, with 'a'. The
  // 'b' typed afterwards reaches only the original, so the paste leaves one 'ab' and one 'a'.
  await page.keyboard.press('Control+c')
  await page.keyboard.type('b')
  await expect.poll(() => page.evaluate(() => navigator.clipboard.readText())).toBe('')
  await page.keyboard.press('Control+v')
  await node('ab').waitFor()
  await node('a').waitFor()
  // Removes the pasted 'a'. 'ab' is then renamed, so that two nodes called 'node' are there for
  // the next part.
  await page.keyboard.press('Delete')
  await node('ab').click()
  await page.keyboard.type('node')
  await page.keyboard.press('Escape')

  await copyText('new')
  await node('node').first().click()
  // This time the text was copied last. It goes into the selected node in place of its name, 'er'
  // continues it to 'newer', and no further node appears.
  await page.keyboard.press('Control+v')
  await page.keyboard.type('er')
  await page.keyboard.press('Escape')
  await node('newer').waitFor()
  expect(await node('node').count()).toBe(1)

  // So it is with the menus in the middle of a text.
  const choose = async (entry: string) => {
    await page.getByRole('menuitem', { name: '编辑' }).click()
    await page.getByRole('menuitem', { name: entry }).click()
    // The keys pressed next are meant for the text, so the menu has to be gone first.
    await page.getByRole('menu').waitFor({ state: 'detached' })
  }
  await page.keyboard.type('one two')
  await page.keyboard.press('Control+Shift+ArrowLeft')
  await choose('剪切已选')
  await page.keyboard.press('Home')
  await choose('粘贴')
  // Cutting the marked 'two' leaves 'one ' with its space. Pasted at the beginning, it gives
  // 'twoone ', which also shows that the menus kept the caret and the marking.
  await expect.poll(() => surface.locator('textarea').inputValue()).toBe('twoone ')
})

test('Tab leads from cell to cell, and Delete empties one', async () => {
  const page = await openPage('/drawWorkspace.vhtml', { signedIn: true })
  const surface = page.locator('.flow-container')
  const items = surface.locator('.component .component')
  await page.getByPlaceholder('查找组件').fill('表格')
  await page.keyboard.press('Enter')
  const table = page.locator(`[data-type="${NodeType.HORIZONTAL_TABLE_CONTAINER}"]`)
  await table.dragTo(surface, { targetPosition: { x: 400, y: 200 } })
  await items.first().dblclick()
  for (const text of ['one', 'two']) {
    await page.keyboard.type(text)
    await page.keyboard.press('Tab')
  }
  // After 'two' the second Tab has moved on to the third cell, so one step back reaches the
  // second. Its content is replaced as a whole, which is why '2' remains and not 'two2'.
  await page.keyboard.press('Shift+Tab')
  await page.keyboard.type('2')
  await page.keyboard.press('Escape')
  // The table has 16 cells: the two that were written in and 14 empty ones.
  await expect.poll(() => items.allTextContents()).toEqual(['one', '2', ...Array(14).fill('')])
  // Escape has left the cell selected but not open. Delete clears its text and keeps the cell, so
  // the count stays at 16.
  await page.keyboard.press('Delete')
  await expect.poll(() => items.allTextContents()).toEqual(['one', ...Array(15).fill('')])
})

test('with the keys alone a node is chosen, added and written on, and the next one at the end of a line', async () => {
  const page = await openPage('/drawWorkspace.vhtml', { signedIn: true })
  const surface = page.locator('.flow-container')
  // An element without `data-type` gives NaN here, which the check after the second Tab uses to
  // tell that the focus has left the grid.
  const focused = () => page.evaluate(() => Number((document.activeElement as HTMLElement).dataset.type))

  await page.getByRole('button', { name: '流程组件', exact: true }).focus()
  await page.keyboard.press('Tab')
  await expect.poll(focused).toBe(NodeType.TEXT)
  await page.keyboard.press('ArrowDown')
  await page.keyboard.press('ArrowRight')
  await expect.poll(focused).toBe(NodeType.PROCESS)
  // The whole grid is one stop.
  await page.keyboard.press('Tab')
  expect(await focused()).toBeNaN()
  await page.keyboard.press('Shift+Tab')
  await page.keyboard.press('Enter')
  await surface.locator('.component.selected').waitFor()
  await page.keyboard.press('F2')
  await page.keyboard.type('Pack')
  await page.keyboard.press('Escape')
  await surface.getByText('Pack', { exact: true }).waitFor()
  // Enter opens the text of the selected node just as F2 did. What is typed replaces the old name,
  // so the result is 'Pack all' alone.
  await page.keyboard.press('Enter')
  await page.keyboard.type('Pack all')
  await page.keyboard.press('Escape')
  const node = (await surface.getByText('Pack all', { exact: true }).boundingBox())!

  await page.keyboard.press('Escape')
  const middle = node.x + node.width / 2
  // The box measured above is that of the text, not of the node, so the 25 px count from the top
  // of the letters down to the border.
  await page.mouse.move(middle, node.y + 25)
  await page.mouse.down()
  await page.mouse.move(middle, node.y + 150, { steps: 8 })
  await page.mouse.up()
  await page.locator('.floating-box').waitFor()
  // Letters would name the line: the first arrow key comes to the list.
  await page.keyboard.press('ArrowDown')
  await page.locator('.floating-box [data-type]:focus').waitFor()
  // The focus is on an entry of the list by now: the arrow moves to the next one and Enter adds
  // it. The new node then takes the letters without a click.
  await page.keyboard.press('ArrowRight')
  await page.keyboard.press('Enter')
  await expect.poll(() => page.locator('.floating-box').count()).toBe(0)
  await page.keyboard.type('Send')
  await page.keyboard.press('Escape')
  await surface.getByText('Send', { exact: true }).waitFor()
})

test('what is typed after a line was drawn is its label, and the next line begins at the same place', async () => {
  const page = await openPage('/drawWorkspace.vhtml', { signedIn: true })
  const surface = page.locator('.flow-container')
  const process = page.locator(`[data-type="${NodeType.PROCESS}"]`).first()
  // The name is left open; the next drag or pull has to end it without losing a letter.
  const add = async (x: number, y: number, name: string) => {
    await process.dragTo(surface, { targetPosition: { x, y } })
    await page.keyboard.type(name)
  }
  const { x, y } = (await surface.boundingBox())!
  const draw = async ([fromX, fromY]: number[], [toX, toY]: number[]) => {
    await page.mouse.move(x + fromX, y + fromY)
    await page.mouse.down()
    await page.mouse.move(x + toX, y + toY, { steps: 8 })
    await page.mouse.up()
  }
  await add(200, 100, 'Check')
  await add(500, 100, 'Pay')
  await add(500, 300, 'Refuse')
  // The steps reach about 60 to each side of their middles, so 259 is on the right border of
  // 'Check' and 441 on the left border of 'Pay'.
  await draw([259, 100], [441, 100])
  await page.keyboard.type('yes')
  await page.keyboard.press('Enter')
  // A line already starts at this point. The press must begin a second one there and not take hold
  // of the first.
  await draw([259, 100], [441, 300])
  await page.keyboard.type('no')
  await page.keyboard.press('Enter')
  for (const text of ['Check', 'Pay', 'Refuse', 'yes', 'no']) {
    await surface.getByText(text, { exact: true }).waitFor()
  }
  // Where a new node waits for its name, that is typed.
  await process.dragTo(surface, { targetPosition: { x: 200, y: 300 } })
  // Runs from the lower border of 'Check' to the upper one of the step just added. That one has no
  // name yet, so it gets the letters before the line does, and 'Ask' is looked for inside a
  // component.
  await draw([200, 119], [200, 281])
  await page.keyboard.type('Ask')
  await page.keyboard.press('Escape')
  await surface.locator('.component').getByText('Ask', { exact: true }).waitFor()
})

test('what is done in the middle of writing is undone without the text', async () => {
  const page = await openPage('/drawWorkspace.vhtml', { signedIn: true })
  const surface = page.locator('.flow-container')
  const process = page.locator(`[data-type="${NodeType.PROCESS}"]`).first()
  await process.dragTo(surface, { targetPosition: { x: 300, y: 100 } })
  await page.keyboard.press('F2')
  await page.keyboard.type('Plan')
  await page.getByRole('button', { name: '粗细' }).click()
  await page.keyboard.type(' B')
  const kind = page.locator('.kind')
  const before = await kind.innerText()
  await kind.click()
  await page.getByRole('option', { name: '思维导图' }).click()

  const { x, y } = (await surface.boundingBox())!
  await page.mouse.click(x + 600, y + 400)
  // The click has ended the writing, so this undo takes back the last step of the drawing, the
  // change of kind, and 'Plan B' must stay whole.
  await page.keyboard.press('Control+z')
  await kind.getByText(before.trim()).waitFor()
  await surface.getByText('Plan B').waitFor()
  // These two take back ' B' and then the bold look. 'Plan' was typed before both and stays, in
  // the normal weight of 400.
  await page.keyboard.press('Control+z')
  await page.keyboard.press('Control+z')
  const text = surface.getByText('Plan', { exact: true })
  await expect.poll(() => text.evaluate((element) => getComputedStyle(element).fontWeight)).toBe('400')
})

test('undo takes back what was typed in one go, also when the drawing was stored meanwhile', async () => {
  const page = await openPage('/drawWorkspace.vhtml', { signedIn: true })
  const surface = page.locator('.flow-container')
  // Both kinds of field are named because the same helper writes first in a step and then in the
  // label of a line.
  const field = surface.locator('textarea, input')
  // On a slow machine a pause may part the words, even before the last letter.
  const undoTyped = () =>
    expect
      .poll(async () => {
        await page.keyboard.press('Control+a')
        await page.keyboard.type('a drawing with words', { delay: 40 })
        expect(await field.inputValue()).toBe('a drawing with words')
        await page.keyboard.press('Control+z')
        return (await field.inputValue()).length
      })
      .toBeLessThan(19)
  await page
    .locator(`[data-type="${NodeType.PROCESS}"]`)
    .first()
    .dragTo(surface, { targetPosition: { x: 300, y: 100 } })
  await page.keyboard.press('F2')
  await undoTyped()
  await page.keyboard.press('Escape')
  const { x, y } = (await surface.boundingBox())!
  await page.mouse.move(x + 300, y + 118)
  await page.mouse.down()
  await page.mouse.move(x + 300, y + 300, { steps: 8 })
  await page.mouse.up()
  // The line ends in empty space, so the list for the next node is open. Escape puts it away
  // before the double click at 210, halfway between 118 and 300, opens the label.
  await page.keyboard.press('Escape')
  await page.mouse.dblclick(x + 300, y + 210)
  await undoTyped()
})

test('what undo has taken back of a text redo still has once the writing has ended', async () => {
  const page = await openPage('/drawWorkspace.vhtml', { signedIn: true })
  const surface = page.locator('.flow-container')
  const field = surface.locator('textarea')
  await page
    .locator(`[data-type="${NodeType.PROCESS}"]`)
    .first()
    .dragTo(surface, { targetPosition: { x: 300, y: 100 } })
  await page.keyboard.press('F2')
  const first = 'Ann writes.'
  const all = `${first} Bo waits.`
  await page.keyboard.type(first)
  // A pause: what comes is taken back by itself.
  await page.waitForTimeout(1100)
  await page.keyboard.type(all.slice(first.length))
  await page.keyboard.press('Control+z')
  const rest = await field.inputValue()
  // The undo may reach into the second sentence but not into the first, because the pause has
  // parted them.
  expect(rest.startsWith(first) && rest.length < all.length).toBe(true)
  await page.keyboard.press('Escape')
  const shown = surface.locator('.component').first()
  await expect.poll(() => shown.innerText()).toBe(rest.trim())
  // The writing ended after an undo within the field. What was taken back there has to be handed
  // to the drawing's own history, or this redo would find nothing.
  await page.keyboard.press('Control+y')
  await expect.poll(() => shown.innerText()).toBe(all)
  // The first undo removes the second sentence again, the second one the first sentence, and the
  // default word of a new process returns.
  await page.keyboard.press('Control+z')
  await page.keyboard.press('Control+z')
  await expect.poll(() => shown.innerText()).toBe('流程')

  // A slip takes all of it away.
  for (const keys of [['Control+a'], Array(all.length).fill('Backspace')]) {
    await page.keyboard.press('F2')
    await page.keyboard.press('Control+a')
    await page.keyboard.type(all)
    for (const key of keys) await page.keyboard.press(key)
    await page.keyboard.type('x')
    await page.keyboard.press('Escape')
    await expect.poll(() => shown.innerText()).toBe('x')
    await page.keyboard.press('Control+z')
    await expect.poll(() => shown.innerText()).toBe(all)
  }
})

/** Looks at another window for a moment: the page loses the focus and gets it back. */
async function lookAway(page: Page) {
  const session = await page.context().newCDPSession(page)
  // Playwright lets a page believe that it has the focus at all times. With that switched off,
  // bringing another page to the front really takes the focus away, as the wait for `hasFocus`
  // confirms.
  await session.send('Emulation.setFocusEmulationEnabled', { enabled: false })
  const other = await page.context().newPage()
  await other.bringToFront()
  await page.waitForFunction(() => !document.hasFocus())
  await other.close()
  await page.bringToFront()
  await page.waitForFunction(() => document.hasFocus())
}

test.each<[what: string, type: NodeType, place: string]>([
  ['a shape', NodeType.PROCESS, ''],
  ['a title', NodeType.COLLAPSE_RECTANGLE_CONTAINER, '.header'],
  ['an entry of a list', NodeType.VERTICAL_LIST_CONTAINER, '.component'],
  ['a cell', NodeType.HORIZONTAL_TABLE_CONTAINER, '.component'],
  ['the title of a lane', NodeType.HORIZONTAL_SWIM_POOL, '.component .header'],
  ['a lane', NodeType.HORIZONTAL_SWIM_POOL, '.component .body'],
  ['a field of a class', NodeType.CLASS_NODE, '.component'],
  ['a column of a table', NodeType.DB_TABLE_NODE, '.component'],
  ['a line', NodeType.PROCESS, 'line'],
])('who writes in %s, looks at another window and comes back writes on', async (_, type, place) => {
  const page = await openPage('/dev.html?nodes=1#Canvas')
  await page.waitForSelector('.flow-container > .component')
  const id = await page.evaluate((type) => {
    const node = factory.createCommonFlowNode(canvas, type)
    Object.assign(node.data.style, { x: 300, y: 200 })
    canvas.addNode(node)
    // The connection to the node that the page starts with is there for the last case, which
    // writes on the line instead of in the node.
    canvas.addConnectLine(canvas.data!.nodes[0]!.id, node.id)
    return node.id
  }, type)
  // An attribute selector takes the id as it is, whereas one with # would need certain characters
  // escaped.
  const node = page.locator(`[id="${id}"]`)
  await node.waitFor()
  if (place === 'line') await page.evaluate(() => canvas.setLineText(canvas.data!.connectors[0]!.id))
  else {
    const part = place ? node.locator(place).first() : node
    const { width, height } = (await part.boundingBox())!
    await part.dblclick({ position: { x: width / 2, y: height / 2 } })
  }
  await page.waitForFunction(() => document.activeElement?.matches('textarea, input'))
  await page.keyboard.type('half ')
  await lookAway(page)
  await page.keyboard.type('and hal')
  // A button that has nothing to do with the drawing gives the keys back, too.
  await page.evaluate(() => {
    const button = document.body.appendChild(document.createElement('button'))
    button.style.cssText = 'position: fixed; right: 0; bottom: 0; width: 20px; height: 20px'
  })
  // The window is 1600 by 1000 and the button fills its last 20 px in both directions, so this
  // click lands on it. The 'f' that follows must still reach the text.
  await page.mouse.click(1590, 990)
  await page.keyboard.type('f')
  await page.mouse.click(900, 700)
  // The quotes on both sides make sure that the three parts form the whole text, with nothing lost
  // or doubled when the focus went and came back.
  await expect.poll(() => page.evaluate(() => canvas.generateExportData())).toContain('"half and half"')
  expect(await page.evaluate(() => canvas.viewData.enableEdit)).toBe(false)
})

test('on the letters of a text the mouse is for them, not for the corners and commands beside them', async () => {
  const page = await openPage('/dev.html?nodes=1#Canvas')
  await page.waitForSelector('.flow-container > .component')
  const ids = await page.evaluate(
    ([shape, list]) =>
      [shape!, list!].map((type, index) => {
        const node = factory.createCommonFlowNode(canvas, type)
        Object.assign(node.data.style, { x: 300 + index * 300, y: 200 })
        canvas.addNode(node)
        return node.id
      }),
    [NodeType.PROCESS, NodeType.HORIZONTAL_LIST_CONTAINER],
  )
  const [shape, list] = ids.map((id) => page.locator(`[id="${id}"]`))
  // Returns the marked part of the focused field, or undefined if the focus is on something
  // without a value.
  const written = () =>
    page.evaluate(() => {
      const { value, selectionStart, selectionEnd } = document.activeElement as HTMLTextAreaElement
      return value?.slice(selectionStart, selectionEnd)
    })

  await shape!.dblclick()
  await page.keyboard.type('Look in the book for him')
  const field = (await shape!.locator('textarea').boundingBox())!
  await page.mouse.move(field.x + 3, field.y + 6)
  await page.mouse.down()
  await page.mouse.move(field.x + 40, field.y + 6, { steps: 5 })
  await page.mouse.up()
  expect(await written()).toMatch(/^Look/)
  // The drag ran along the first letters, close to the corner of the step. It must mark them and
  // not turn the shape.
  expect(await shape!.evaluate((element) => element.style.transform)).not.toContain('rotate')

  // The first line is as wide as the entry, whose delete command lies on its end.
  const entries = list!.locator('.component')
  await entries.first().dblclick()
  // The text consists of words of nine equal letters, 120 characters with the spaces. A double
  // click on it marks one such word, wherever it lands.
  await page.keyboard.type('iiiiiiiii '.repeat(12))
  await page.mouse.click(900, 700)
  const command = entries.first().getByRole('button')
  await entries.first().hover()
  const { x, y, height } = (await command.boundingBox())!
  // The click goes to the left edge of the delete command, where the letters run beneath it. The
  // text has to win: a word is marked, and the list still has its four entries.
  await page.mouse.dblclick(x + 1, y + height / 2)
  await expect.poll(written).toContain('iiii')
  expect(await entries.count()).toBe(4)
})
