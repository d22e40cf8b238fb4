/*
 * Checks two pictures of a drawing against the drawing itself: a preview beside it on the
 * development page, and the minimap in the workspace. The first test drags the same node in either
 * view and compares its place on the screen, in the live canvas and in storage. Its steps build on
 * one another, as undo must later return to the place after the first drag. The second test judges
 * the minimap by the colours of its pixels.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import type { DrawCanvas, FlowFactory } from '@/canvas'
import { openPage } from './support/page'

/**
 * These names exist in the page, not in the test's own process, so they may be used only inside
 * functions given to evaluate, which run there.
 */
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
  // Two elements with one id would make a lookup by id find the first, so the drawing and its
  // preview could reach into each other.
  const twice = await page.evaluate(() => {
    const ids = [...document.querySelectorAll('[id]')].map(({ id }) => id)
    return ids.filter((id, index) => id && ids.indexOf(id) !== index)
  })
  expect(twice).toEqual([])
  expect(await page.evaluate(() => factory.getCanvasById(canvas.id) === canvas)).toBe(true)
  // What is selected in the drawing still is.
  expect(await page.evaluate(() => factory.currentNode()?.data.content)).toBe('n2')

  const still = (await first(page, 'preview').boundingBox())!
  // 37 and 23 are multiples of neither 5 nor 10, so snapping to such a grid would show.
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
  // Undo goes back by one drag: to the place after the first, not to the start. Closing the
  // preview has left the history as it was.
  expect(await placeOf()).toMatchObject({ x: moved.x, y: moved.y })
  await expect
    .poll(() =>
      page.evaluate(() => JSON.parse(localStorage.getItem(canvas.id)!).data.canvasData.nodes[2].data.style.x),
    )
    .toBe(moved.x)
})

test('the minimap shows the icons of every vendor', async () => {
  const id = 'DrawCanvas_icons'
  // The first icon of each
  const nodes = [61001, 70001, 71001, 73001].map((type, i) => ({
    id: `n${i}`,
    data: { type, style: { x: i * 200, y: 0, width: 200, height: 200 } },
  }))
  const page = await openPage('/drawWorkspace.vhtml', {
    signedIn: true,
    stored: {
      CanvasDataIndexList: JSON.stringify({ [id]: { id, title: 'icons', crtTime: 1, lastTime: 1 } }),
      [id]: JSON.stringify({
        id,
        data: { viewData: { width: 800, height: 200 }, canvasData: { nodes, connectors: [], groups: [] } },
      }),
    },
  })
  /** How far each of them is from grey: only their pictures have colours. */
  const colours = () =>
    page.evaluate(() => {
      const image = document.querySelector<HTMLImageElement>('.preview-area img')
      // Until the image has loaded there is nothing to measure. An empty list doesn't equal four
      // times true, so the poll tries again.
      if (!image?.naturalWidth) return []
      const { naturalWidth: width, naturalHeight: height } = image
      const context = Object.assign(document.createElement('canvas'), { width, height }).getContext('2d')!
      context.drawImage(image, 0, 0)
      // Each icon is 200 wide in a drawing of 800, so a quarter of the image belongs to each.
      return [0, 1, 2, 3].map((i) => {
        const { data } = context.getImageData((i * width) / 4, 0, width / 4, height)
        // Of the four bytes of a pixel the red one is taken, at k % 4 = 0, and compared with blue
        // two further on. Red 250 and blue 50 give 200, a grey pixel gives 0, and so does one with
        // an alpha below 200.
        return Math.max(
          ...data.map((red, k) => (k % 4 || data[k + 3] < 200 ? 0 : Math.abs(data[k + 2] - red))),
        )
      })
    })
  await expect.poll(async () => (await colours()).map((colour) => colour > 10)).toEqual(Array(4).fill(true))
})
