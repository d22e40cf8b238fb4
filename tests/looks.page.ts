// Every look on every class of node: the page, saved pictures and covers show the same, cell by cell.
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import type { DrawCanvas } from '@/canvas'
import { openPage } from './support/page'

declare const canvas: DrawCanvas

/** The size of a cell on the page that shows them, and of the margin around all, in the blocks that are compared. */
const sizes = { BLOCK: 10, ACROSS: 15, DOWN: 13, LEFT: 3, TOP: 2 }

/** How much a saved picture and a cover differ from the page in a cell at most, in percent of what is drawn there. */
async function differences(page: Page) {
  const seen = (await page.locator('.flow-container').screenshot()).toString('base64')
  await page.getByRole('button').click()
  await page.locator('button ~ img').nth(1).waitFor()
  return page.evaluate(
    async ({ seen, BLOCK, ACROSS, DOWN, LEFT, TOP }) => {
      const first = new Image()
      first.src = `data:image/png;base64,${seen}`
      const pictures = [first, ...document.querySelectorAll<HTMLImageElement>('button ~ img')]
      const blocks = await Promise.all(
        pictures.map(async (picture) => {
          await picture.decode()
          const [width, height] = [picture.naturalWidth, picture.naturalHeight].map((size) => size / BLOCK)
          const context = new OffscreenCanvas(width, height).getContext('2d')!
          context.imageSmoothingQuality = 'high'
          context.drawImage(picture, 0, 0, width, height)
          return context.getImageData(0, 0, width, height)
        }),
      )
      const [{ width, height }] = blocks
      const most = { saved: 0, cover: 0 }
      const sum = (values: number[]) => values.reduce((all, value) => all + Math.abs(value), 0)
      for (let top = TOP; top + DOWN <= height; top += DOWN) {
        for (let left = LEFT; left + ACROSS <= width; left += ACROSS) {
          const [shown, saved, cover] = blocks.map(({ data }) =>
            Array.from({ length: DOWN }, (_, row) => {
              const start = 4 * ((top + row) * width + left)
              return [...data.slice(start, start + 4 * ACROSS)]
            }).flat(),
          )
          const ground = blocks[0].data.slice(4 * (TOP * width + TOP))
          const ink = sum(shown.map((value, i) => value - ground[i % 4])) + 1500
          const from = (other: number[]) => Math.round((100 * sum(shown.map((v, i) => v - other[i]))) / ink)
          most.saved = Math.max(most.saved, from(saved))
          most.cover = Math.max(most.cover, from(cover))
        }
      }
      return most
    },
    { seen, ...sizes },
  )
}

test.each([
  ['ground=white&looks=fill,dark,bare,opacity', 50],
  ['ground=%23111827&looks=fill,dark,bare,opacity', 50],
  // Covers have no shadows, and patterns as an even fill.
  ['ground=white&looks=font,shadow,picture,fadedPicture,hand,handShadow,handOpacity', Infinity],
])('%s', async (looks, onCover) => {
  const page = await openPage(`/dev.html?${looks}#LookGallery`, { viewport: { width: 4200, height: 900 } })
  await page.locator('.flow-container > .component').first().waitFor()
  await page.evaluate(() => (canvas.watermarkManager.items.length = 0))
  // Icons come later, to each of them.
  await expect
    .poll(async () => {
      const { saved, cover } = await differences(page)
      return saved < 25 && cover < onCover ? 'alike' : { saved, cover }
    })
    .toBe('alike')
})
