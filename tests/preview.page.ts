import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import type { DrawCanvas, FlowFactory } from '@/canvas'
import { openPage } from './support/page'

declare const canvas: DrawCanvas
declare const factory: FlowFactory

const first = (page: Page, place: string) =>
  page.locator(`.${place} .component`).filter({ hasText: /^\s*n2\s*$/ })

async function drag(page: Page, place: string, x: number, y: number) {
  const box = (await first(page, place).boundingBox())!
  const [startX, startY] = [box.x + box.width / 2, box.y + box.height / 2]
  await page.mouse.move(startX, startY)
  await page.mouse.down()
  await page.mouse.move(startX + x / 2, startY + y / 2)
  await page.mouse.move(startX + x, startY + y)
  await page.mouse.up()
  const after = (await first(page, place).boundingBox())!
  return [after.x - box.x, after.y - box.y]
}

test('a drawing and a preview of it stand side by side, and only the drawing is edited', async () => {
  const page = await openPage('/dev.html#Preview')
  await first(page, 'live').click()
  await page.getByRole('button', { name: 'Preview' }).click()
  await first(page, 'preview').waitFor()
  await page.locator('.preview .line-line').first().waitFor()
  const twice = await page.evaluate(() => {
    const ids = [...document.querySelectorAll('[id]')].map(({ id }) => id)
    return ids.filter((id, index) => id && ids.indexOf(id) !== index)
  })
  expect(twice).toEqual([])
  expect(await page.evaluate(() => factory.getCanvasById(canvas.id) === canvas)).toBe(true)
  // What is selected in the drawing still is.
  expect(await page.evaluate(() => factory.currentNode()?.data.content)).toBe('n2')

  const still = (await first(page, 'preview').boundingBox())!
  expect(await drag(page, 'live', 37, 23)).toEqual([37, 23])
  expect(await first(page, 'preview').boundingBox()).toEqual(still)
  expect(await drag(page, 'preview', 37, 23)).toEqual([0, 0])
  const placeOf = () => page.evaluate(() => ({ ...canvas.data!.nodes[2]!.data.style }))
  const moved = await placeOf()

  await page.getByRole('button', { name: 'Close' }).click()
  await first(page, 'preview').waitFor({ state: 'detached' })
  expect(await placeOf()).toEqual(moved)
  expect(await drag(page, 'live', 31, 17)).toEqual([31, 17])
  await page.evaluate(() => canvas.undo())
  expect(await placeOf()).toMatchObject({ x: moved.x, y: moved.y })
  await expect
    .poll(() =>
      page.evaluate(() => JSON.parse(localStorage.getItem(canvas.id)!).data.canvasData.nodes[2].data.style.x),
    )
    .toBe(moved.x)
})
