/*
 * Checks at three zoom levels that a distance of the pointer becomes the right distance in the
 * drawing. The drags are scaled by the zoom, while boxOfNode reads the unscaled box from the
 * model, so the expected numbers are the same at each level. Each run opens its own page with a
 * single node.
 */
import type { Page } from 'playwright-core'
import { describe, expect, it } from 'vitest'
import type { DrawCanvas } from '@/canvas'
import { openPage } from './support/page'

// The page under test leaves its canvas on the window.
declare const canvas: DrawCanvas

type Box = [x: number, y: number, width: number, height: number]

/** The box of the only node, in canvas units: beside others it would snap to them. */
const boxOfNode = (page: Page) =>
  page.evaluate((): Box => {
    const { x, y, width, height } = canvas.data!.nodes[0].data.style
    return [x, y, width, height]
  })

async function drag(page: Page, from: { x: number; y: number }, dx: number, dy: number) {
  await page.mouse.move(from.x, from.y)
  await page.mouse.down()
  // Half of one distance and a third of the other lie off the straight line, so only the end point
  // may decide the result.
  await page.mouse.move(from.x + dx / 2, from.y + dy / 3)
  await page.mouse.move(from.x + dx, from.y + dy)
  await page.mouse.up()
}

const middle = ({ x, y, width, height }: { x: number; y: number; width: number; height: number }) => ({
  x: x + width / 2,
  y: y + height / 2,
})

describe.each([0.25, 1, 4])('at zoom %d', (zoom) => {
  it('a node moves by what the pointer moved, and a handle leaves the opposite edges alone', async () => {
    const page = await openPage('/dev.html?nodes=1#Canvas')
    const node = page.locator('.flow-container > .component')
    await node.waitFor()
    await page.evaluate((zoom) => canvas.setZoom(zoom), zoom)

    const before = await boxOfNode(page)
    // At zoom 0.25 this is 3 by 7 pixels, at 4 it is 48 by 112.
    await drag(page, middle((await node.boundingBox())!), 12 * zoom, 28 * zoom)
    const [x, y, width, height] = await boxOfNode(page)
    expect([x - before[0], y - before[1]]).toEqual([12, 28])

    await node.click()
    const dot = node.locator('.resize-dot-top-left')
    await drag(page, middle((await dot.boundingBox())!), 20 * zoom, 12 * zoom)
    // The corner moves by 20 and 12 and the size shrinks by as much, so the right and bottom edges
    // stay.
    expect(await boxOfNode(page)).toEqual([x + 20, y + 12, width - 20, height - 12])
  })
})
