// Drawing without leaving the keyboard: what is typed goes into the node in hand.
import { expect, test } from 'vitest'
import { NodeType } from '../src/model/nodeType'
import { openPage } from './support/page'

test('a node that was just added takes what is typed; Escape leaves text, then selection', async () => {
  const page = await openPage('/drawWorkspace.vhtml', { signedIn: true })
  const surface = page.locator('.flow-container')
  const selected = surface.locator('.component.selected')
  const pick = (type: NodeType) => page.locator(`.floating-box [data-type="${type}"]`).first().click()

  await page
    .locator(`[data-type="${NodeType.START}"]`)
    .first()
    .dragTo(surface, { targetPosition: { x: 300, y: 100 } })
  await page.keyboard.type('Go')
  await page.keyboard.press('Escape')
  await surface.getByText('Go', { exact: true }).waitFor()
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

  await page.mouse.dblclick(x + 300, y + 185)
  await page.keyboard.type('soon')
  await page.keyboard.press('Enter')
  await surface.getByText('soon', { exact: true }).waitFor()

  // What is still being written when the page goes is there when it comes back.
  await page.mouse.dblclick(x + 300, y + 185)
  await page.keyboard.type('later')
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
  await expect.poll(() => selected.count()).toBe(2)
})
