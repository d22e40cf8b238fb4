/*
 * Drives a canvas in a browser page with pointer and keyboard input and compares what the page
 * draws with the model behind it. Each test opens its own page through openCanvas, places further
 * nodes with add where it needs them, and then measures boxes with Playwright or reads
 * canvas.data. Callbacks given to page.evaluate run inside the page: they reach the globals canvas
 * and factory there, but no variables of the test, so ids and enum values go over as arguments.
 * Where a view follows the model with a delay, the check polls instead of reading once.
 */
import type { Page } from 'playwright-core'
import { describe, expect, test } from 'vitest'
import type { DrawCanvas, FlowFactory } from '@/canvas'
import type { FlowContainerNode, FlowNode } from '@/nodes'
import { CanvasMode } from '../src/model/coreEnums'
import { NodeType } from '../src/model/nodeType'
import { openPage } from './support/page'

declare const canvas: DrawCanvas
declare const factory: FlowFactory
/**
 * Exists only after the pointer test of the large drawing has put it on the window of its page.
 */
declare const changed: Set<Node>

const surface = '.flow-container'

/**
 * Returns as soon as one top-level node is drawn, so a test that needs a certain node of a large
 * drawing still has to wait for that one.
 */
async function openCanvas(nodes = 8, expectErrors = false) {
  const page = await openPage(`/dev.html?nodes=${nodes}#Canvas`, { expectErrors })
  await page.waitForSelector(`${surface} > .component`)
  return page
}

/**
 * The pattern covers the whole text, so n1 does not also find n10 or n519. The text enters the
 * pattern as it is, so characters with a meaning in regular expressions would need escaping.
 */
const node = (page: Page, text: string) =>
  page.locator(`${surface} > .component`).filter({ hasText: new RegExp(`^\\s*${text}\\s*$`) })

/**
 * Answers viewport pixels, which is what the mouse calls take, so zoom and scrolling are already
 * contained in the point.
 */
async function middle(page: Page, text: string) {
  const box = (await node(page, text).boundingBox())!
  return { x: box.x + box.width / 2, y: box.y + box.height / 2 }
}

/**
 * The second point is a distance, not a target. The stop halfway gives the canvas a move between
 * press and release, as a hand would.
 */
async function drag(page: Page, from: { x: number; y: number }, by: { x: number; y: number }) {
  await page.mouse.move(from.x, from.y)
  await page.mouse.down()
  await page.mouse.move(from.x + by.x / 2, from.y + by.y / 2)
  await page.mouse.move(from.x + by.x, from.y + by.y)
  await page.mouse.up()
}

/** Adds a node and answers its id. */
const add = (page: Page, type: NodeType, x: number, y: number) =>
  page.evaluate(
    ([kind, left, top]) => {
      const added = factory.createCommonFlowNode(canvas, kind)
      // The place is set before the node joins the canvas, so it is never drawn at its default
      // position.
      Object.assign(added.data.style, { x: left, y: top })
      canvas.addNode(added)
      // Values leave the page as copies, so only the id goes back, and later calls look the living
      // node up by it.
      return added.id
    },
    [type, x, y] as const,
  )

describe('a node on the canvas', () => {
  test('is selected by a click, also of a hand that slips, and follows the pointer at any zoom', async () => {
    const page = await openCanvas()
    await page.evaluate(() => canvas.setZoom(0.5))
    const before = await middle(page, 'n1')
    // Two pixels to the side and one down must still count as a click: the node becomes selected
    // and stays where it is. The next drag starts from the same point and measures against it, so
    // a shift here would show up in the sum.
    await drag(page, before, { x: 2, y: 1 })
    await page.waitForSelector('.component.selected .resize-dot-bottom-right')
    await drag(page, before, { x: 100, y: 60 })
    const after = await middle(page, 'n1')
    expect([after.x - before.x, after.y - before.y]).toEqual([100, 60])
    const place = await page.evaluate(() => {
      const { x, y } = canvas.data!.nodes[1]!.data.style
      return [x, y]
    })
    // At zoom 0.5 the 100 by 60 pixels of the pointer are 200 by 120 canvas units, which takes n1
    // from 200, 40 to 400, 160.
    expect(place).toEqual([400, 160])
  })

  test('is resized by its handles, several nodes move together', async () => {
    const page = await openCanvas()
    // n1 lies at 200, 40 and is 120 by 40 in size, so this point is inside it, away from the
    // middle.
    await page.mouse.click(240, 50)
    const handle = (await page.locator('.resize-dot-bottom-right').boundingBox())!
    // Also by a hand that misses it by a little.
    await drag(page, { x: handle.x + 11, y: handle.y + 10 }, { x: 30, y: 20 })
    // 120 by 40 plus the drag of 30 by 20 gives 150 by 60.
    const box = (await node(page, 'n1').boundingBox())!
    expect([box.width, box.height]).toEqual([150, 60])
    // Grabs the right edge from 7 pixels outside the box, near the middle of its height, and pulls
    // it back by 30, from 150 to 120.
    await drag(page, { x: box.x + 157, y: box.y + 34 }, { x: -30, y: 0 })
    expect((await node(page, 'n1').boundingBox())!.width).toBe(120)

    // With Control held, the click adds n2 to the selection instead of replacing it. The drag that
    // follows starts on n2 alone and has to take n1 along.
    await page.keyboard.down('Control')
    await page.mouse.click(400, 50)
    await page.keyboard.up('Control')
    await drag(page, { x: 400, y: 50 }, { x: 10, y: 90 })
    const places = await page.evaluate(() => canvas.data!.nodes.slice(1, 4).map(({ data }) => data.style.y))
    // Both selected nodes go from 40 down by 90 to 130, while n3, which was not selected, stays at
    // 40.
    expect(places).toEqual([130, 130, 40])
  })

  test('is written on in place: several lines, composed Chinese, and markup stays text', async () => {
    const page = await openCanvas()
    const { x, y } = await middle(page, 'n2')
    await page.mouse.dblclick(x, y)
    await page.waitForSelector('.content-input-area textarea:focus')
    // Playwright's keyboard cannot leave a composition open, so the input method is played through
    // the DevTools protocol, which ties this test to Chromium.
    const ime = await page.context().newCDPSession(page)
    await ime.send('Input.imeSetComposition', { text: 'ni hao', selectionStart: 6, selectionEnd: 6 })
    // Letters that are still being composed must not reach the model. Only the insertText below
    // commits them, and it replaces the composed letters.
    expect(await page.evaluate(() => canvas.data!.nodes[2]!.data.content)).toBe('n2')
    await ime.send('Input.insertText', { text: '你好' })
    // Enter has to start a new line here, not end the writing. The click on the empty ground
    // further down does that.
    await page.keyboard.press('Enter')
    await page.keyboard.type('<img src=x onerror=alert(1)>')
    await page.mouse.click(700, 600)
    const text = page.locator('.component .text').nth(2)
    // It is longer than the node.
    await expect.poll(() => text.textContent()).toMatch(/^你好\n<img src=x.*…$/)
    // The view shortens the text with an ellipsis, so the full content can only be checked in the
    // model.
    const content = await page.evaluate(() => canvas.data!.nodes[2]!.data.content)
    expect(content).toBe('你好\n<img src=x onerror=alert(1)>')
    expect(await text.locator('img').count()).toBe(0)
    // Two lines need more than 30 pixels, so this fails if the line break is kept in the model but
    // not drawn.
    expect((await text.boundingBox())!.height).toBeGreaterThan(30)
    expect(await page.evaluate(() => canvas.viewData.enableEdit)).toBe(false)
  })

  // Each row gives a name for the title, the node type, the part to write on and the words to
  // type. The last words hold a line break, which the keyboard types as Enter.
  test.each([
    ['an upright shape', NodeType.USE_CASE_VERTICAL, '.component', 'Check'],
    [
      'an entry of a side-by-side list',
      NodeType.HORIZONTAL_LIST_CONTAINER,
      '.component .body',
      'Check order',
    ],
    ['a title at the side', NodeType.HORIZONTAL_RECTANGLE_CONTAINER, '.header', 'Check order'],
    ['the title of a lane', NodeType.HORIZONTAL_SWIM_POOL, '.component .header', 'Check order'],
    ['an actor', NodeType.SEQUENCE_ACTOR_LIFE_LINE, '.header', 'Customer of\nthe shop'],
  ])('%s is written on as its text will stand', async (_, type, target, words) => {
    const page = await openCanvas(1)
    const id = await add(page, type, 300, 200)
    const whole = page.locator(`[id="${id}"]`)
    // The added node is itself a .component, and a search inside it would only find its
    // descendants, so this selector stands for the node as a whole.
    const part = target === '.component' ? whole : whole.locator(target).first()
    const { width, height } = (await part.boundingBox())!
    await part.dblclick({ position: { x: width / 2, y: height / 2 } })
    const field = whole.locator('textarea:focus')
    await field.waitFor()
    await page.keyboard.type(words)
    // A scroll size above the client size means that part of the typed words is cut off or has to
    // be scrolled to.
    const hidden = await field.evaluate(
      (area) => area.scrollWidth > area.clientWidth || area.scrollHeight > area.clientHeight,
    )
    expect(hidden).toBe(false)
    // Has to be measured before Escape, which ends the writing and puts the plain text in place of
    // the field.
    const written = (await field.boundingBox())!
    await page.keyboard.press('Escape')
    // Only the first line is searched for, so the match does not depend on how the page represents
    // the line break.
    const text = (await whole.getByText(words.split('\n')[0]!).boundingBox())!
    // Place and size may each differ by 4 pixels, so the words do not visibly jump when the field
    // closes.
    for (const side of ['x', 'y', 'width', 'height'] as const)
      expect(Math.abs(written[side] - text[side])).toBeLessThanOrEqual(4)
  })
})

// The third column picks the part that is written on, with an empty string for the node itself.
// The last tells whether the whole node may become higher for its text.
test.each([
  ['an entry of a list', NodeType.HORIZONTAL_LIST_CONTAINER, '.component', true],
  ['a cell', NodeType.HORIZONTAL_TABLE_CONTAINER, '.component', true],
  ['a branch', NodeType.TREE_CHILD, '', true],
  ['the head of a lifeline', NodeType.SEQUENCE_OBJECT_LIFE_LINE, '.header', true],
  ['a box', NodeType.PROCESS, '', false],
])('a long text stays in %s, which grows if it may', async (_, type, part, grows) => {
  const page = await openCanvas(1)
  const whole = page.locator(`[id="${await add(page, type, 300, 200)}"]`)
  const box = part ? whole.locator(part).first() : whole
  const before = (await whole.boundingBox())!
  const { width, height } = (await box.boundingBox())!
  await box.dblclick({ position: { x: width / 2, y: height / 2 } })
  await whole.locator('textarea:focus').waitFor()
  await page.keyboard.type('Check whether the customer has paid the last three invoices in full')
  await page.keyboard.press('Escape')
  const text = box.getByText('Check whether')
  // Looks at the vertical direction only: the text must begin and end between the upper and lower
  // edge of the part.
  const reach = async () => {
    const [inner, outer] = [(await text.boundingBox())!, (await box.boundingBox())!]
    return inner.y >= outer.y && inner.y + inner.height <= outer.y + outer.height
  }
  await expect.poll(reach).toBe(true)
  // Works in both directions: a growing node must be higher than before, and the plain box must
  // not be.
  expect((await whole.boundingBox())!.height > before.height).toBe(grows)
  if (grows) {
    // A part with an id of its own, such as an entry or a cell, is restyled itself. Otherwise the
    // id of the whole node is used.
    await page.evaluate(
      (id) => canvas.findNodeById(id)!.updateStyle({ fontSize: 30 }),
      ((await box.getAttribute('id')) ?? (await whole.getAttribute('id')))!,
    )
    // A shortened text would end in an ellipsis, so the last words prove that the larger letters
    // still leave room for all of it.
    await expect.poll(async () => (await text.innerText()).endsWith('in full') && (await reach())).toBe(true)
  }
  // One undo has to bring back the box from before the typing, although the growing nodes were
  // restyled as well.
  await page.evaluate(() => canvas.undo())
  await expect.poll(() => whole.boundingBox()).toEqual(before)
  // With a shorter text it is as large as it was.
  await box.dblclick({ position: { x: width / 2, y: height / 2 } })
  await page.keyboard.type('Check whether the customer has paid the last three invoices in full')
  // Polled while the field is still open, so the node has to grow during the typing and not only
  // when it ends.
  if (grows) await expect.poll(async () => (await whole.boundingBox())!.height).toBeGreaterThan(before.height)
  // Selects the long text so that the short word replaces it within the same edit. After Escape
  // the node must be back at its first size.
  await page.keyboard.press('Control+a')
  await page.keyboard.type('Check')
  await page.keyboard.press('Escape')
  await expect.poll(() => whole.boundingBox()).toEqual(before)
})

test('a drawing that is only shown answers no gesture', async () => {
  const page = await openCanvas()
  await page.evaluate((preview) => canvas.updateMode(preview), CanvasMode.PREVIEW)
  const before = await middle(page, 'n1')
  await page.mouse.click(before.x, before.y)
  await drag(page, before, { x: 50, y: 50 })
  await page.mouse.dblclick(before.x, before.y)
  // Click, drag and double click have all run by now, so one look at place, selection and edit
  // state covers the three gestures.
  expect(await middle(page, 'n1')).toEqual(before)
  expect(
    await page.evaluate(() => canvas.data!.nodes.some(({ data }) => data.selected || data.enableEdit)),
  ).toBe(false)
})

describe('containers', () => {
  test('are resized by their handles, also where something lies on the border', async () => {
    const page = await openCanvas(1)
    const id = await add(page, NodeType.COLLAPSE_RECTANGLE_CONTAINER, 100, 200)
    const width = () => page.evaluate((id) => canvas.findNodeById(id)!.data.style.width, id)
    const before = await width()
    await page.evaluate(
      ([id, kind]) => {
        const { x, y, width, height } = canvas.findNodeById(id)!.data.style
        const step = factory.createCommonFlowNode(canvas, kind)
        // A step 60 wide that starts 60 before the right edge ends exactly on the border, and half
        // its height above the middle centres it there. It thus covers the spot of the middle
        // right handle.
        Object.assign(step.data.style, { x: x + width - 60, y: y + height / 2 - 20, width: 60, height: 40 })
        canvas.addNode(step)
        // Adding the step must not decide who is resized: the container is selected explicitly, so
        // the handle found below belongs to it.
        canvas.selectNode(id)
      },
      [id, NodeType.PROCESS] as const,
    )
    const handle = (await page.locator('.resize-dot-middle-right').boundingBox())!
    await drag(page, { x: handle.x + 4, y: handle.y + 4 }, { x: 50, y: 0 })
    expect(await width()).toBe(before + 50)
  })

  test('collapse to their header and grow it with the title', async () => {
    const page = await openCanvas(2)
    const id = await add(page, NodeType.COLLAPSE_RECTANGLE_CONTAINER, 100, 200)
    const container = page.locator(`#${id}`)
    const header = container.locator('.header')
    const height = async () => (await container.boundingBox())!.height
    const full = await height()

    // The double click opens the title, the typing replaces it, and the click on the empty ground
    // ends the edit. The height is polled because the header is measured after that.
    await header.dblclick()
    await page.keyboard.type('A title that needs more than one line of this container')
    await page.mouse.click(900, 700)
    await expect.poll(height).toBeGreaterThan(full)
    const grown = await height()
    // The growth belongs to the change of the title: undo must give back the exact first height
    // and redo the exact grown one.
    await page.evaluate(() => canvas.undo())
    await expect.poll(height).toBe(full)
    await page.evaluate(() => canvas.redo())
    await expect.poll(height).toBe(grown)

    await header.hover()
    await container.locator('.collapse-button').click()
    // Less than half of the grown height tells a collapsed container from one that only lost a
    // line of its title.
    await expect.poll(height).toBeLessThan(grown / 2)
    expect(await container.locator('.body').isVisible()).toBe(false)
    await container.locator('.collapse-button').click()
    await expect.poll(height).toBe(grown)

    // What the title needs while it is collapsed is added to the room for its content.
    await container.locator('.collapse-button').click()
    await header.dblclick()
    await page.keyboard.type('A title that needs even more lines than the other title of this container')
    await page.mouse.click(900, 700)
    await header.hover()
    await container.locator('.collapse-button').click()
    // The second title is longer than the first, so the opened container has to exceed the height
    // it had with the first one.
    await expect.poll(height).toBeGreaterThan(grown)
  })

  test('keep a header that is higher than its title needs, whatever their size', async () => {
    const page = await openCanvas(2)
    const ids = [
      await add(page, NodeType.RECTANGLE_CONTAINER, 100, 200),
      await add(page, NodeType.RECTANGLE_CONTAINER, 500, 200),
    ]
    const heights = () => page.locator('.header').evaluateAll((all) => all.map((one) => one.clientHeight))
    // Only the first id is unpacked, so the raised header belongs to the first container and the
    // second keeps the default.
    await page.evaluate(([id]) => (canvas.findNodeById(id) as FlowContainerNode).sizeHeader(40), ids)
    const [before, other] = await heights()
    await page.evaluate(
      ([high, narrow]) => {
        // The two containers change in one step: the first only gets another width, the second a
        // title that needs more lines. A header fitted to its title alone would lose the raised
        // height of the first.
        canvas.findNodeById(high)!.resize({ width: 300 })
        const container = canvas.findNodeById(narrow) as FlowContainerNode
        container.data.headerData!.title = 'A title that needs more than one line of this container'
      },
      ids as [string, string],
    )
    // Both are measured together.
    await expect.poll(async () => (await heights())[1]).toBeGreaterThan(other)
    expect((await heights())[0]).toBe(before)
  })

  test('a list, a table and a pool get and lose items by their commands', async () => {
    const page = await openCanvas(2)
    const list = page.locator(`#${await add(page, NodeType.VERTICAL_LIST_CONTAINER, 100, 200)}`)
    const table = page.locator(`#${await add(page, NodeType.VERTICAL_TABLE_CONTAINER, 300, 200)}`)
    const pool = page.locator(`#${await add(page, NodeType.VERTICAL_SWIM_POOL, 700, 200)}`)
    // Counts the components nested at any depth. The container itself is not among them, because a
    // locator searches below its start.
    const items = (of: typeof list) => of.locator('.component').count()

    await list.locator('.header').hover()
    await list.locator('.add-icon button').click()
    await expect.poll(() => items(list)).toBe(5)
    await list.locator('.component').last().hover()
    await list.locator('.content-delete-icon').click()
    await expect.poll(() => items(list)).toBe(4)

    await table.locator('.header').first().hover()
    await table.locator('.add-icon button').hover()
    // The button adds a row. The exact match matters, since a name is otherwise also found as part
    // of a longer one.
    await page.getByRole('button', { name: '行', exact: true }).click()
    await expect.poll(() => items(table)).toBe(20)

    await pool.locator('.component .header').first().hover()
    await pool.locator('.delete-icon').click()
    // Deleting a lane asks first, and this button says yes. Without it the lane would stay.
    await page.getByRole('button', { name: '是', exact: true }).click()
    await expect.poll(() => items(pool)).toBe(1)
  })

  test('what is dropped into a container moves with it', async () => {
    const page = await openCanvas(2)
    const id = await add(page, NodeType.COLLAPSE_RECTANGLE_CONTAINER, 300, 200)
    const start = await middle(page, 'n1')
    const box = (await page.locator(`#${id}`).boundingBox())!
    // The distance is worked out from the middle of n1, so that point lands 80 to the right of and
    // 100 below the corner of the container.
    await drag(page, start, { x: box.x + 80 - start.x, y: box.y + 100 - start.y })
    const inside = await middle(page, 'n1')
    // Takes the container near its upper edge, above n1, so the container is dragged and not the
    // node inside it.
    await drag(page, { x: box.x + 80, y: box.y + 15 }, { x: 200, y: 50 })
    const after = await middle(page, 'n1')
    expect([after.x - inside.x, after.y - inside.y]).toEqual([200, 50])
  })
})

describe('a large drawing', () => {
  test('has only what is near the view in the page, and shows the rest when it comes there', async () => {
    const page = await openCanvas(1000)
    const shown = () => page.locator(`${surface} > .component`).count()
    expect(await shown()).toBeLessThan(300)
    await page.evaluate(() => document.querySelector('.desk')!.scrollTo(1700, 2000))
    await node(page, 'n519').waitFor()
    expect(await shown()).toBeLessThan(300)
    await page.evaluate(() => document.querySelector('.desk')!.scrollTo(0, 0))
    await node(page, 'n0').waitFor()
    // The wheel acts where the pointer is, so it has to be over the drawing first. Twenty turns of
    // 50 then scroll 1000 pixels in small steps.
    await page.mouse.move(800, 500)
    for (let step = 0; step < 20; step++) await page.mouse.wheel(0, 50)
    // After the scrolling the rest of the nodes has to arrive in the page, and the picture shown
    // in the drawing has to go.
    await expect.poll(shown).toBe(1000)
    await expect.poll(() => page.locator('.drawing-picture').count()).toBe(0)
  })

  test('fits a node to a text that was restyled out of view once it is seen', async () => {
    const page = await openCanvas(1000)
    const [near, far] = [await add(page, NodeType.TEXT, 300, 20), await add(page, NodeType.TEXT, 3000, 1400)]
    // Joins width and height into one string, so a single toBe compares both.
    const size = (id: string) =>
      page.evaluate((id) => [canvas.findNodeById(id)!.width(), canvas.findNodeById(id)!.height()].join(), id)
    // Also serves as the first size of the near node, since both are fresh nodes of the same type.
    const before = await size(far)
    await page.evaluate(
      (ids) => ids.forEach((id) => canvas.findNodeById(id)!.updateStyle({ fontSize: 60 })),
      [near, far],
    )
    await expect.poll(() => size(near)).not.toBe(before)
    // Read once and not polled: the near node has already been fitted, so the far one had the same
    // chance and must still have its old size.
    expect(await size(far)).toBe(before)
    await page.evaluate(() => canvas.surface!.parentElement!.scrollTo(2900, 1300))
    await expect.poll(() => size(far)).toBe(await size(near))
  })

  test('gives a long text the same size each time it was open, and its place on the paper', async () => {
    const page = await openCanvas(1000)
    const id = await add(page, NodeType.TEXT, 10, 100)
    async function write(text = '') {
      // Without a text the field is only opened and closed again, which must leave the size alone.
      await page.evaluate((id) => canvas.editText(canvas.findNodeById(id)!), id)
      await page.locator('textarea').waitFor()
      if (text) await page.keyboard.insertText(text)
      await page.keyboard.press('Escape')
      return page.evaluate((id) => canvas.findNodeById(id)!.width(), id)
    }
    const width = await write('Many a word, '.repeat(30))
    expect(width).toBeGreaterThan(200)
    expect([await write(), await write()]).toEqual([width, width])
    // The node began at x 10. Growing may push it to the left edge of the paper, at 0, but not
    // beyond.
    expect(await page.evaluate((id) => canvas.findNodeById(id)!.data.style.x, id)).toBe(0)
  })

  test('a text made narrower keeps that width and grows down, until it is wide again', async () => {
    const page = await openCanvas(1000)
    const id = await add(page, NodeType.TEXT, 300, 100)
    const change = (change: { content?: string; width?: number }) =>
      page.evaluate(
        ([id, { content, width }]) => {
          const node = canvas.findNodeById(id)!
          if (content) node.data.content = content
          if (width) node.resize({ width })
        },
        [id, change] as const,
      )
    // Answers a copy, so whole and narrow keep the sizes of their moment while the node changes
    // on.
    const size = () => page.evaluate((id) => ({ ...canvas.findNodeById(id)!.data.style }), id)
    const height = async () => (await size()).height
    await change({ content: 'Please call the kitchen before ten' })
    await expect.poll(async () => (await size()).width).toBeGreaterThan(200)
    const whole = await size()
    await change({ width: 120 })
    // The factor 1.5 asks for at least another line, not just a small correction of the height.
    await expect.poll(height).toBeGreaterThan(1.5 * whole.height)
    const narrow = await size()
    await change({ content: 'Please call the kitchen before ten, or the cook and all the others go home' })
    await expect.poll(height).toBeGreaterThan(narrow.height)
    expect([narrow.width, (await size()).width]).toEqual([120, 120])
    await change({ content: 'Please call the kitchen before ten' })
    // A width 20 above what the text took by itself lets it stand as at first, so the height must
    // return exactly.
    await change({ width: whole.width + 20 })
    await expect.poll(height).toBe(whole.height)
  })

  test('draws nothing anew while the pointer passes over it', async () => {
    const page = await openCanvas(1000)
    await page.evaluate(() => {
      const targets = new Set<Node>()
      // The set is put on the window because a later evaluate has to read what this one collects.
      Object.assign(window, { changed: targets })
      const watcher = new MutationObserver((records) => records.forEach(({ target }) => targets.add(target)))
      watcher.observe(document.querySelector('.flow-container')!, {
        subtree: true,
        childList: true,
        characterData: true,
        attributes: true,
      })
    })
    // Entering the node may change it, as the hovered class shows. The count is taken after that,
    // so only the moves within the node are judged.
    await page.mouse.move(100, 60)
    await page.waitForSelector('.component.hovered')
    const drawn = () =>
      page.evaluate(() => [...changed].filter((target) => (target as Element).closest?.('.component')).length)
    const before = await drawn()
    await page.mouse.move(110, 62, { steps: 5 })
    expect(await drawn()).toBe(before)
  })
})

test('replacing, cutting and undoing leave no view behind and release no living node', async () => {
  const page = await openCanvas(4)
  const containerId = await add(page, NodeType.COLLAPSE_RECTANGLE_CONTAINER, 100, 200)
  // Makes every living node announce a hover and counts what reaches the canvas, so a node whose
  // events were cut off is noticed. The listener is removed again because this runs repeatedly
  // while polling.
  const state = () =>
    page.evaluate((id) => {
      const living = canvas.data!.nodes
      const views = [...document.querySelectorAll('.flow-container > .component')].map((view) => view.id)
      const heard: FlowNode[] = []
      const listener = canvas.on('HOVER', (_, { source }) => void heard.push(source))
      living.forEach((each) => each.hover())
      canvas.off('HOVER', listener)
      return {
        views:
          views.sort().join() ===
          living
            .map((each) => each.id)
            .sort()
            .join(),
        heard: heard.length === living.length,
        children: [...(canvas.findNodeById(id) as { nodes?: FlowNode[] }).nodes!].length,
        nodes: living.length,
      }
    }, containerId)

  await page.evaluate((condition) => {
    // The first node is moved onto the container and then replaced, so its replacement has to take
    // over the place among the children. The second is cut.
    const [first, second] = canvas.data!.nodes as FlowNode[]
    first!.move({ x: 120, y: 260 })
    canvas.emit('PROCESS_DATA_UPDATE')
    canvas.replaceNode(first!.id, condition)
    canvas.selectNode(second!.id)
    canvas.cutSelected()
  }, NodeType.CONDITION)
  // Four nodes and the container make five. Replacing keeps that number and cutting takes one
  // away.
  await expect.poll(state).toEqual({ views: true, heard: true, children: 1, nodes: 4 })
  // Brings back the cut node, which must again have a view and be heard, while the container still
  // has one child.
  await page.evaluate(() => canvas.undo())
  await expect.poll(state).toEqual({ views: true, heard: true, children: 1, nodes: 5 })
})

test('the ground of a text in two lines leaves the hand-drawn outline in sight', async () => {
  const page = await openCanvas(1)
  const id = await add(page, NodeType.RECTANGLE, 300, 200)
  await page.evaluate((step) => {
    const node = canvas.findNodeById(step)!
    node.resize({ width: 120, height: 40 })
    node.data.content = 'Ask for the papers now'
    node.updateStyle({ sketch: { enableStroke: true, enableFill: true } }, false)
  }, id)
  const text = page.locator(`[id="${id}"] p.text`)
  await expect.poll(async () => (await text.boundingBox())!.height).toBeGreaterThan(30)
  // Below 112 of the node's 120 pixels, the ground of the text leaves a strip free for the outline
  // beside it.
  await expect.poll(async () => (await text.boundingBox())!.width).toBeLessThan(112)
})

test('a hand-drawn note, which has no border, keeps its ground', async () => {
  const page = await openCanvas(1)
  const id = await add(page, NodeType.COMMENT, 300, 200)
  await page.evaluate((note) => {
    canvas.findNodeById(note)!.updateStyle({ sketch: { enableStroke: true, enableFill: true } }, false)
  }, id)
  const hatching = page.locator(`[id="${id}"] .hand-draw-g path`).first()
  // An empty path has no height, so more than 50 pixels show that the ground is really drawn.
  await expect.poll(async () => (await hatching.boundingBox())!.height).toBeGreaterThan(50)
})

test('hand-drawn strokes and pictures are as translucent as a plain fill', async () => {
  const page = await openCanvas(1)
  const black = `<svg xmlns="http://www.w3.org/2000/svg" width="9" height="9"><path d="M0 0h9v9H0z"/></svg>`
  // The same black at opacity 0.3 in three ways: as a plain fill, as hand-drawn strokes and as a
  // picture.
  const looks = [
    {},
    { sketch: { enableStroke: true, enableFill: true } },
    { bgPicture: `data:image/svg+xml,${encodeURIComponent(black)}` },
  ]
  for (const [i, look] of looks.entries()) {
    const id = await page.evaluate(
      ([type, y, own]) => {
        const added = factory.createCommonFlowNode(canvas, type)
        // The look comes last and can override the shared style. With 80 units between them, the
        // three nodes stand at y 100, 180 and 260.
        Object.assign(added.data.style, { x: 300, y, fill: 'black', opacity: 0.3 }, own)
        // Without text, no dark letters can enter the measurement.
        added.data.content = ''
        canvas.addNode(added)
        return added.id
      },
      [NodeType.PROCESS, 100 + 80 * i, look] as const,
    )
    const darkest = async () => {
      const { x, y, width, height } = (await page.locator(`[id="${id}"]`).boundingBox())!
      // Leaves out 10 pixels on each side, so the border does not count as the darkest spot.
      const clip = { x: x + 10, y: y + 10, width: width - 20, height: height - 20 }
      const picture = (await page.screenshot({ clip })).toString('base64')
      return page.evaluate(async (png) => {
        const image = new Image()
        image.src = `data:image/png;base64,${png}`
        await image.decode()
        const context = new OffscreenCanvas(image.width, image.height).getContext('2d')!
        context.drawImage(image, 0, 0)
        const { data } = context.getImageData(0, 0, image.width, image.height)
        // Takes the smallest byte of all channels. The alpha of an opaque screenshot is 255 and
        // never lowers it.
        return Math.min(...data)
      }, picture)
    }
    // Black at 0.3 over white gives about 255 × 0.7 = 178. An empty node would stay near 255, and
    // opaque black would come to 0. Two layers give about 125, still above the lower bound.
    await expect.poll(darkest).toBeLessThan(200)
    // Where two strokes meet they are darker.
    expect(await darkest()).toBeGreaterThan(100)
  }
})

test('text, colours, addresses and ids from a file never become markup or load anything', async () => {
  // The broken picture address is asked for from the page's own server, which has no such picture.
  const page = await openCanvas(2, true)
  const asked: string[] = []
  // Listens before the drawing is loaded, so requests made while it is being built are recorded
  // too.
  page.on('request', (request) => asked.push(request.url()))
  // The quote and bracket would end an attribute and its tag, and the image after them would run
  // its handler, if the text were ever read as markup.
  const evil = `x"><img src=//evil.test/a onerror="window.hacked=1">`
  await page.evaluate(
    async ([text, container]) => {
      const added = factory.createCommonFlowNode(canvas, Number(container))
      added.data.style.y = 200
      canvas.addNode(added)
      // Takes the exported form, changes it and reads it back, so the values come in the way those
      // of a saved drawing do.
      const drawing = canvas.generateExportObjectData()
      for (const entry of drawing.data.canvasData!.nodes as unknown as { id: string; data: never }[]) {
        const { style, headerData } = entry.data as Record<string, Record<string, unknown>>
        // The old id stays in front, so the ids remain distinct from each other.
        entry.id = `${entry.id}${text}`
        Object.assign(entry.data, { content: text, desc: text })
        if (headerData)
          Object.assign(headerData, { title: text, fill: `url(//evil.test/b)`, fontFamily: text })
        // Each value tries to leave its place in a style: the colour adds a second declaration,
        // the fill is an address itself, and the picture closes its address and appends another.
        Object.assign(style!, {
          color: `red; background: url(//evil.test/c)`,
          fill: `url(//evil.test/d)`,
          bgPicture: `a") , url("//evil.test/e`,
          fontFamily: text,
        })
      }
      await canvas.recoverDataFromJsonObj(drawing, false)
    },
    [evil, String(NodeType.COLLAPSE_RECTANGLE_CONTAINER)] as const,
  )
  // The text must be there literally. This also keeps the checks below from passing merely because
  // nothing was drawn.
  await expect.poll(() => page.locator(surface).textContent()).toContain(evil)
  expect(await page.locator(`${surface} img`).count()).toBe(0)
  expect(await page.evaluate(() => 'hacked' in window)).toBe(false)
  expect(asked.filter((url) => new URL(url).host === 'evil.test')).toEqual([])
})
