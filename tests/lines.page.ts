/*
 * Draws, bends, moves, saves and loads lines between boxes with real mouse, touch and file input,
 * then checks where the lines run on the screen. Tests start from a page that already shows three
 * lines and pick lines by their order in the document, so a new line is expected at index 3.
 * Gestures and measurements both count from the corner of the area, which lets the same numbers
 * serve at each zoom. As the page redraws in its own time, results of a gesture are mostly polled
 * rather than read once.
 */
import { readFile } from 'node:fs/promises'
import type { Page } from 'playwright-core'
import { describe, expect, it } from 'vitest'
import { openPage, told } from './support/page'

interface Place {
  x: number
  y: number
}

const area = '#lineContainer'
/**
 * Event paths are left out, so that counts and indexes in the tests refer to the drawn lines
 * alone.
 */
const bodies = `${area} .line-line path[id*="Line"]:not(.ll-event-line)`

async function openLines(options: Parameters<typeof openPage>[1] = {}) {
  const page = await openPage('/svgLineCanvasTest', options)
  // Waits for exactly three lines, because the tests rely on these being there before they add or
  // move one.
  await page.waitForFunction(([selector]) => document.querySelectorAll(selector).length === 3, [bodies])
  return page
}

/** Places are those of the area, as the boxes have them. */
async function places(page: Page) {
  // The corner is read once per call, so the returned function holds only as long as the area
  // stays where it is in the window.
  const { x, y } = (await page.locator(area).boundingBox())!
  return (place: Place) => ({ x: x + place.x, y: y + place.y })
}

async function drag(page: Page, from: Place, to: Place) {
  const at = await places(page)
  const [start, end] = [at(from), at(to)]
  await page.mouse.move(start.x, start.y)
  await page.mouse.down()
  // The way is split at its midpoint into steps, so the page gets eight moves between press and
  // release instead of a single jump.
  await page.mouse.move((start.x + end.x) / 2, (start.y + end.y) / 2, { steps: 4 })
  await page.mouse.move(end.x, end.y, { steps: 4 })
  await page.mouse.up()
}

async function touchDrag(page: Page, from: Place, to: Place) {
  const at = await places(page)
  const [start, end] = [at(from), at(to)]
  // Touches go through the DevTools protocol, which ties this helper to Chromium.
  const finger = await page.context().newCDPSession(page)
  const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', point?: Place) =>
    finger.send('Input.dispatchTouchEvent', { type, touchPoints: point ? [point] : [] })
  await send('touchStart', start)
  // The fifth move lands on the end itself: from x 430 to 250 the finger passes 394, 358, 322 and
  // 286. The touchEnd after it carries no points, as the finger has left.
  for (let i = 1; i <= 5; i++) {
    await send('touchMove', {
      x: start.x + ((end.x - start.x) * i) / 5,
      y: start.y + ((end.y - start.y) * i) / 5,
    })
  }
  await send('touchEnd')
}

async function importFile(page: Page, buffer: Buffer) {
  // The wait starts before the click, since a chooser that opened earlier would be missed.
  const choosing = page.waitForEvent('filechooser')
  await page.getByRole('button', { name: '导入' }).click()
  await (await choosing).setFiles({ name: 'lines.json', mimeType: 'text/json', buffer })
}

/** Each drawn line as the pixels of the area that it runs through. */
const drawn = (page: Page) =>
  page.evaluate((selector) => {
    return [...document.querySelectorAll<SVGPathElement>(selector)].map((path) => {
      const { x, y } = document.getElementById('lineContainer')!.getBoundingClientRect()
      // The matrix turns the path's own units into window pixels, with scrolling and scaling
      // included; taking off the area's corner and rounding down then gives whole pixels
      // comparable with the places used for dragging.
      const matrix = path.getScreenCTM()!
      const at = (length: number) => {
        const point = path.getPointAtLength(length).matrixTransform(matrix)
        return [Math.floor(point.x - x), Math.floor(point.y - y)]
      }
      return { start: at(0), middle: at(path.getTotalLength() / 2), end: at(path.getTotalLength()) }
    })
  }, bodies)

// Viewport sizes are in CSS pixels, as are the mouse and the boxes, so the scale factor changes
// the drawing's resolution but not the numbers in the test.
describe.each([
  ['100 %', {}],
  ['50 %', { viewport: { width: 3200, height: 2000 }, deviceScaleFactor: 0.5 }],
  ['200 %', { viewport: { width: 1200, height: 800 }, deviceScaleFactor: 2 }],
])('lines at a browser zoom of %s', (_, options) => {
  it('are drawn from box to box, bent at a middle segment, moved to another box and kept in a file', async () => {
    const page = await openLines(options)
    const [ab, ac] = await drawn(page)
    expect(ab.start).toEqual([300, 110])

    // from A to the lower dot of C
    await drag(page, { x: 270, y: 80 }, { x: 450, y: 360 })
    await expect.poll(() => drawn(page)).toHaveLength(4)
    expect((await drawn(page))[3].end[0]).toBe(450)

    // the level segment between A and C follows the pointer up and down only
    await drag(page, { x: 400, y: ac.middle[1] }, { x: 430, y: 150 })
    await expect.poll(async () => (await drawn(page))[1].middle[1]).toBe(150)

    // its end goes to B
    const at = await places(page)
    const onLine = at({ x: 400, y: 150 })
    // The click on the segment at its new height brings up the line's anchors, and the end can be
    // dragged only once the second of them is there.
    await page.mouse.click(onLine.x, onLine.y)
    await page.locator('.line-anchor-element').nth(1).waitFor()
    await drag(page, { x: 450, y: 300 }, { x: 200, y: 230 })
    await expect.poll(async () => (await drawn(page))[1].end[1]).toBe(230)

    const before = await drawn(page)
    const saved = page.waitForEvent('download')
    await page.getByRole('button', { name: '导出' }).click()
    const file = await (await saved).path()
    await page.getByRole('button', { name: '清空画布' }).click()
    await expect.poll(() => drawn(page)).toEqual([])
    await importFile(page, await readFile(file))
    // Equal lists mean that the file kept the order of the lines as well as their starts, middles
    // and ends, including the bend and the moved end.
    await expect.poll(() => drawn(page)).toEqual(before)
  })
})

it('refuses what the page forbids', async () => {
  const page = await openLines()
  await drag(page, { x: 430, y: 330 }, { x: 450, y: 420 })
  await told(page, 'sourceId:ccc,targetId:ddd的连接被用户主动禁用了!')
  const at = await places(page)
  const onLine = at({ x: 250, y: 170 })
  await page.mouse.click(onLine.x, onLine.y)
  await page.locator('.line-anchor-element').nth(1).waitFor()
  await drag(page, { x: 250, y: 200 }, { x: 60, y: 200 })
  await told(page, 'elementId:bbb的连接断开操作被用户主动禁用了!')
  // The message shows that the page has dealt with the drag, so one reading is enough: an end is
  // still at x 250, and no line was added or removed.
  expect((await drawn(page)).map(({ end }) => end[0])).toContain(250)
  expect(await drawn(page)).toHaveLength(3)
})

it('draws with a finger', async () => {
  const page = await openLines({ hasTouch: true })
  await touchDrag(page, { x: 430, y: 330 }, { x: 250, y: 255 })
  // Until the fourth line exists the value is undefined, which makes the poll try again.
  await expect.poll(async () => (await drawn(page))[3]?.end[0]).toBe(250)
})

it('joins boxes out of view, and shows them when one scrolls there', async () => {
  const page = await openLines()
  const size = { width: 100, height: 60, selected: false }
  const elements = [
    { id: 'near', name: 'near', x: 10, y: 10, ...size },
    { id: 'far', name: 'far', x: 3000, y: 2000, ...size },
    { id: 'beside', name: 'beside', x: 3300, y: 2000, ...size },
  ].map((box) => ({ ...box, autoId: box.id }))
  await importFile(page, Buffer.from(JSON.stringify({ elements })))
  await page.locator('#near').waitFor()
  // A box out of view isn't in the document at all, so the line has to be joined through the two
  // selects instead of by dragging.
  expect(await page.locator('#far').count()).toBe(0)

  await page.locator('#selectedDiv').selectOption('far')
  await page.locator('#selectedEndDiv').selectOption('beside')
  await page.getByRole('button', { name: '连线' }).click()
  await page.locator(area).evaluate((element) => element.scrollTo(element.scrollWidth, element.scrollHeight))
  await page.locator('#far').waitFor()
  const { x, y } = (await places(page))({ x: 0, y: 0 })
  const far = (await page.locator('#far').boundingBox())!
  // The line starts at the middle of the right side of the far box: 100 is its full width and 30
  // half its height of 60. The single entry also shows that the import replaced the three lines
  // from the start.
  expect((await drawn(page)).map(({ start }) => start)).toEqual([[far.x + 100 - x, far.y + 30 - y]])
})
