// Texts on what the page really shows below them, pixel by pixel.
import { readFileSync } from 'node:fs'
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { contrast } from '@/base/colour'
import type { DrawCanvas, FlowFactory } from '@/canvas'
import { NodeType } from '../src/model/nodeType'
import { openPage } from './support/page'

/**
 * These two exist as globals in the browser, so only functions handed to page.evaluate may use
 * them; the declarations just give them types here.
 */
declare const canvas: DrawCanvas
declare const factory: FlowFactory

/** The colour of each text and those that lie below it, with their share of its box. */
async function textsOn(page: Page) {
  // Colours and boxes are read before the texts are made transparent, since the computed colour
  // would be transparent afterwards. Elements without text content are left out.
  const texts = await page.evaluate(() =>
    [...document.querySelectorAll('.flow-container .text, .flow-container .line-line-desc')].flatMap(
      (text) => {
        const { x, y, width, height } = text.getBoundingClientRect()
        return text.textContent
          ? { text: text.textContent, color: getComputedStyle(text).color, x, y, width, height }
          : []
      },
    ),
  )
  // Transparent glyphs keep their place in the layout, so the screenshot shows exactly what lies
  // behind each box measured above.
  const hidden = await page.addStyleTag({
    content: '.flow-container .text, .flow-container .line-line-desc { color: transparent !important }',
  })
  const picture = (await page.screenshot()).toString('base64')
  // The style has to go before the next call, or that call would read transparent as the colour of
  // each text.
  await hidden.evaluate((style) => (style as HTMLElement).remove())
  return page.evaluate(
    async ({ picture, texts }) => {
      const image = new Image()
      image.src = `data:image/png;base64,${picture}`
      await image.decode()
      const context = new OffscreenCanvas(image.width, image.height).getContext('2d')!
      context.drawImage(image, 0, 0)
      return texts.map(({ text, color, x, y, width, height }) => {
        const { data } = context.getImageData(x, y, width, height)
        const shares: Record<string, number> = {}
        // Four bytes make a pixel, so each adds one pixel's part of the box and the shares sum to
        // 1. A box of 50 by 20 has 4000 bytes, and each pixel adds 0.001. Pixels of a box beyond
        // the picture count as black.
        for (let i = 0; i < data.length; i += 4) {
          const below = `rgb(${data[i]}, ${data[i + 1]}, ${data[i + 2]})`
          shares[below] = (shares[below] ?? 0) + 4 / data.length
        }
        return { text, color, shares }
      })
    },
    { picture, texts },
  )
}

test.each(['readingApp', 'weekend'])('every text of %s can be read under dark themes', async (name) => {
  const document = readFileSync(`src/templates/built/drawings/${name}.json`, 'utf8')
  const { id } = JSON.parse(document) as { id: string }
  const page = await openPage('/drawWorkspace.vhtml', {
    signedIn: true,
    stored: {
      CanvasDataIndexList: JSON.stringify({ [id]: { id, title: name, crtTime: 1, lastTime: 1 } }),
      [id]: document,
    },
  })
  await page.locator('.flow-container > .component').first().waitFor()
  for (const way of ['应用到全部', '应用到已选']) {
    for (const theme of [9, 12, 22]) {
      await page.keyboard.press('Control+a')
      await page.getByRole('button', { name: '快速修改整体风格', exact: true }).first().hover()
      await page.getByRole('button', { name: `快速修改整体风格 ${theme}`, exact: true }).click()
      await page.getByRole('button', { name: way, exact: true }).first().click()
      // The pointer leaves the menu so that it closes; while open it could cover texts in the
      // screenshot. The next line waits until it has gone.
      await page.mouse.move(5, 5)
      await page.getByRole('button', { name: way, exact: true }).first().waitFor({ state: 'hidden' })
      const hides = ([below, share]: [string, number], color: string) =>
        contrast(color, below) < 1.3 ? share : 0
      // A text is lost when the colours too close to its own cover more than a fifth of its box
      // together: shares of 0.15 and 0.1 make 0.25 and fail, though neither would alone.
      const lost = async () =>
        (await textsOn(page)).filter(
          ({ color, shares }) =>
            Object.entries(shares).reduce((sum, entry) => sum + hides(entry, color), 0) > 0.2,
        )
      await expect.poll(lost, { message: `theme ${theme}, ${way}` }).toEqual([])
    }
  }
})

test('the label of a line can be read on both sides of the edge of a dark container', async () => {
  const page = await openPage('/dev.html?nodes=1#Canvas')
  await page.waitForSelector('.flow-container > .component')
  // The function runs in the browser and can't reach this module's imports at run time, so the
  // node types come in as arguments.
  await page.evaluate(
    ([container, process]) => {
      const add = (type: NodeType, x: number, y: number) => {
        const node = factory.createCommonFlowNode(canvas, type)
        Object.assign(node.data.style, { x, y })
        return canvas.addNode(node)
      }
      // The container's left edge is at 400 and the two processes start at 100 and 440, so the
      // line between them crosses that edge.
      add(container, 400, 100).updateStyle({ fill: '#14161F' })
      const [from, to] = [100, 440].map((x) => add(process, x, 180))
      const line = canvas.addConnectLine(from!.id, to!.id)!
      line.connectorLine!.setMiddleDesc('a label as long as the whole line, and longer')
      canvas.emit('PROCESS_DATA_UPDATE')
    },
    [NodeType.SQUARE_CONTAINER, NodeType.PROCESS] as const,
  )
  const label = async () => (await textsOn(page)).find(({ text }) => text.startsWith('a label'))
  const lost = async () => {
    const { color, shares } = (await label())!
    return Object.entries(shares).reduce(
      (sum, [below, share]) => sum + (contrast(color, below) < 1.3 ? share : 0),
      0,
    )
  }
  // A twentieth of the box may be hard to read, which leaves no room for one side of the edge to
  // swallow its part of the label.
  await expect.poll(lost).toBeLessThan(0.05)
})
