// What comes onto a drawing from outside it: nodes of the palette, the next node of a line, pictures, own components.
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import type { DrawingDocument } from '../src/canvas/documentTypes'
import { NodeType } from '../src/model/nodeType'
import { openPage, told } from './support/page'

const { PROCESS, CONDITION, RECTANGLE_PICTURE, SEQUENCE_OBJECT_LIFE_LINE } = NodeType

/** A stored flowchart with one node, at a zoom. */
function storeAt(scale: number) {
  // It takes up 200 to 320 across and 60 to 100 down. The pointer moves of the first test are
  // reckoned from these edges and from the middle at 260, so a change here shifts them.
  const data = {
    type: PROCESS,
    content: 'first',
    style: { x: 200, y: 60, width: 120, height: 40 },
    ...{ enableSource: true, enableTarget: true, enableDrag: true },
  }
  const viewData = { name: 'one', diagramType: 100, width: 800, height: 1000, scale }
  const canvasData = { nodes: [{ id: 'first', data }], connectors: [], groups: [] }
  return {
    CanvasDataIndexList: JSON.stringify({ one: { id: 'one', title: 'one', crtTime: 1, lastTime: 1 } }),
    one: JSON.stringify({ id: 'one', data: { viewData, canvasData } }),
  }
}

async function openAt(scale: number, options: Parameters<typeof openPage>[1] = {}) {
  const page = await openPage('/drawWorkspace.vhtml', { ...options, signedIn: true, stored: storeAt(scale) })
  await page.locator('.flow-container').getByText('first').waitFor()
  return page
}

/**
 * Reads what has been stored, not what is on the screen. Storing can lag behind an action, so the
 * tests poll before they rely on it. The stored first node has index 0, and what a test adds
 * follows from 1.
 */
const nodes = (page: Page) =>
  page.evaluate(() => {
    const { canvasData } = (JSON.parse(localStorage.getItem('one')!) as DrawingDocument).data
    return canvasData!.nodes.map(({ data: { type, style } }) => ({ type, style }))
  })

/** Drops something from outside the page at a point of the drawing. */
const dropFromOutside = (
  page: Page,
  [x, y]: [number, number],
  dragged: { picture?: [number, number]; address?: string },
) =>
  page.evaluate(
    async ({ x, y, dragged: { picture, address } }) => {
      const data = new DataTransfer()
      if (address) data.setData('netImgUrl', address)
      if (picture) {
        const canvas = new OffscreenCanvas(...picture)
        // The context isn't used. Asking for one gives the canvas its drawing mode, and some
        // browsers refuse to make a blob of an OffscreenCanvas that has none.
        canvas.getContext('2d')
        data.items.add(new File([await canvas.convertToBlob()], 'a.png', { type: 'image/png' }))
      }
      const surface = document.querySelector<HTMLElement>('.flow-container')!
      const box = surface.getBoundingClientRect()
      // The bounding box includes the zoom and offsetWidth doesn't, so their ratio is the zoom: a
      // surface laid out 800 wide and shown 1600 wide gives 2.
      const scale = box.width / surface.offsetWidth
      const place = { clientX: box.left + x * scale, clientY: box.top + y * scale }
      const event = { bubbles: true, cancelable: true, dataTransfer: data, ...place }
      surface.dispatchEvent(new DragEvent('drop', event))
    },
    { x, y, dragged },
  )

// At zoom 1 a pixel of the screen equals a unit of the drawing, so mixing them up would go
// unnoticed. Below and above 1 the two differ in opposite directions.
test.each([0.5, 2])(
  'nodes, pictures and the next node of a line land at the pointer (zoom %d)',
  async (zoom) => {
    const page = await openAt(zoom)
    const surface = page.locator('.flow-container')
    const box = (await surface.boundingBox())!
    // From a point of the drawing to one of the window: at zoom 2, (260, 99) becomes 520 right and
    // 198 down of the surface's corner. The box is measured once, so the surface must not move
    // during the test.
    const at = (x: number, y: number) => [box.x + x * zoom, box.y + y * zoom] as const

    await page
      .locator(`[data-type="${CONDITION}"]`)
      .first()
      .dragTo(surface, { targetPosition: { x: 480 * zoom, y: 80 * zoom } })
    // A dropped node is centred on the pointer. Its size of 160 by 80 gives 480 - 80 = 400 and 80
    // - 40 = 40.
    await expect.poll(async () => (await nodes(page))[1]?.style).toMatchObject({ x: 400, y: 40 })
    // Keys are for the drawing again: Enter must not add another one.
    expect(await page.evaluate(() => document.activeElement?.closest('[data-type]'))).toBe(null)

    // This is one unit above the lower edge of the first node, in its middle. Pulling from there
    // starts a line, and letting go over empty ground opens the box that offers the next node.
    await page.mouse.move(...at(260, 99))
    await page.mouse.down()
    await page.mouse.move(...at(260, 180), { steps: 6 })
    await page.mouse.up()
    await page.locator(`.floating-box [data-type="${PROCESS}"]`).click()
    // The line's end becomes the middle of the new node's upper edge: 260 - 60 = 200 across, and
    // 180 down without any shift.
    await expect.poll(async () => (await nodes(page))[2]?.style).toMatchObject({ x: 200, y: 180 })
    // New nodes get ids the test can't know, so the ends are compared by index. An id that belongs
    // to no node would give -1.
    const ends = await page.evaluate(() => {
      const { canvasData } = (JSON.parse(localStorage.getItem('one')!) as DrawingDocument).data
      const { preNodeId, nextNodeId } = canvasData!.connectors[0]!.data
      return [preNodeId, nextNodeId].map((id) => canvasData!.nodes.findIndex((node) => node.id === id))
    })
    expect(ends).toEqual([0, 2])

    // One that is clicked in the palette instead lands there, too.
    await page.mouse.move(...at(260, 219))
    await page.mouse.down()
    await page.mouse.move(...at(260, 300), { steps: 6 })
    await page.mouse.up()
    // The click below has to meet a line that is waiting for its node, and the open box shows that
    // there is one.
    await page.locator('.floating-box').waitFor()
    await page.locator(`[data-type="${PROCESS}"]`).first().click()
    await expect.poll(async () => (await nodes(page))[3]?.style).toMatchObject({ x: 200, y: 300 })

    await dropFromOutside(page, [530, 280], { picture: [800, 400] })
    // The picture is shrunk from 800 by 400 to half of that, keeping 2 to 1, and centred on the
    // pointer: 530 - 200 = 330 and 280 - 100 = 180.
    await expect
      .poll(async () => (await nodes(page))[4]?.style)
      .toMatchObject({ x: 330, y: 180, width: 400, height: 200 })
  },
)

test('only addresses of pictures become pictures', async () => {
  const page = await openAt(1)
  for (const address of [
    'javascript:alert(1)',
    'file:///etc/passwd',
    'data:image/gif;base64,R0lGODlhAQABAAAAACw=',
  ]) {
    await dropFromOutside(page, [300, 300], { address })
  }
  // The address that counts is dropped last, so the poll can't succeed before the others have been
  // dropped too. An array must match in length here, so a second new node fails the test.
  await expect.poll(async () => (await nodes(page)).slice(1)).toMatchObject([{ type: RECTANGLE_PICTURE }])
})

test('a component is kept only when there is room for it', async () => {
  const page = await openAt(1)
  const keep = () => page.locator(`[data-type="${CONDITION}"]`).last().dragTo(page.locator('.components'))
  await page.evaluate(() => {
    // The original is kept so that other keys are still stored, among them 'room' itself. The
    // replacement lives in this document and is gone after the reload.
    const write = Storage.prototype.setItem
    Storage.prototype.setItem = function (key, text) {
      if (key === 'USER_COMPONENTS' && !sessionStorage.getItem('room')) throw new Error('full')
      write.call(this, key, text)
    }
  })
  await keep()
  await told(page, '本地存储空间不足')
  expect(await page.getByText('添加成功!').count()).toBe(0)
  await page.getByText('拖到这里').waitFor()

  await page.evaluate(() => sessionStorage.setItem('room', 'yes'))
  await keep()
  await told(page, '添加成功!')
  await page.reload()
  await page.locator('.components .node-cell').waitFor()
  await page
    .locator('.components .node-cell')
    .dragTo(page.locator('.flow-container'), { targetPosition: { x: 400, y: 400 } })
  // The component keeps the 160 by 80 of the palette's node and is centred like it: 400 - 80 = 320
  // and 400 - 40 = 360.
  await expect
    .poll(async () => (await nodes(page))[1])
    .toMatchObject({ type: CONDITION, style: { x: 320, y: 360 } })
})

test('a double click deletes one component of the list, and that can be taken back', async () => {
  const page = await openAt(1)
  const types = () =>
    page.evaluate(() => {
      const components = JSON.parse(localStorage.getItem('USER_COMPONENTS') ?? '[]')
      return components.map(({ data }: { data: { type: number } }) => data.type)
    })
  for (const type of [PROCESS, CONDITION, RECTANGLE_PICTURE]) {
    await page.locator(`[data-type="${type}"]`).last().dragTo(page.locator('.components'))
    await expect.poll(async () => (await types()).at(-1)).toBe(type)
  }
  await page.getByRole('button', { name: '管理我的组件' }).click()
  // After the first click the next component may move up under the pointer. The second click must
  // not delete it, which the two that are left prove.
  await page.getByRole('dialog').getByRole('button', { name: '删除' }).first().dblclick()
  await page.getByRole('button', { name: '撤销', exact: true }).waitFor()
  expect(await types()).toEqual([CONDITION, RECTANGLE_PICTURE])
  await page.getByRole('button', { name: '撤销', exact: true }).click()
  await expect.poll(types).toEqual([PROCESS, CONDITION, RECTANGLE_PICTURE])
})

test('finds components, and pictures of the web page by page', async () => {
  const asked: string[] = []
  let answer = (_: URLSearchParams): object | undefined => undefined
  const page = await openAt(1, {
    expectErrors: true,
    prepare: async (page) => {
      await page.route('**/config.js', async (route) => {
        // The real settings are fetched and added to, not replaced, so the page keeps what it
        // needs from them. The added line runs after them, when zorvaConfig exists.
        const own = await route.fetch()
        const more = { iconSearchAddress: 'https://icons.example/api/search', iconSearchAppKey: 'k' }
        await route.fulfill({
          response: own,
          body: `${await own.text()}\nObject.assign(zorvaConfig, ${JSON.stringify(more)})`,
        })
      })
      await page.route('https://icons.example/**', async (route) => {
        const query = new URL(route.request().url()).searchParams
        // The parameters are decoded here. A search text sent without escaping would break at the
        // & and be noted as 'a', so 'a&b' proves that it was escaped.
        asked.push(`${query.get('query')} ${query.get('page')}`)
        const json = answer(query)
        await (json
          ? route.fulfill({ json, headers: { 'access-control-allow-origin': '*' } })
          : route.abort())
      })
    },
  })
  const search = async (text: string) => {
    await page.getByPlaceholder('查找组件').fill(text)
    await page.keyboard.press('Enter')
  }
  const hits = page.locator('.pictures .node-cell')
  const pictures = (count: number) => ({
    pages: {
      pageCount: 2,
      elements: Array.from({ length: count }, (_, i) => ({
        iconName: `${i}`,
        url: 'data:image/gif;base64,R0lGODlhAQABAAAAACw=',
      })),
    },
  })

  await search('条件')
  await page.locator(`.result [data-type="${CONDITION}"]`).waitFor()
  // The middle of this one is its line, which on a drawing answers clicks itself.
  await search('对象生命线')
  await page.locator(`.result [data-type="${SEQUENCE_OBJECT_LIFE_LINE}"]`).click()
  await expect.poll(async () => (await nodes(page))[1]?.type).toBe(SEQUENCE_OBJECT_LIFE_LINE)
  await search('a&b')
  await page.getByText('未找到您要的组件').waitFor()
  await page.getByRole('button', { name: '搜索网络图片' }).click()
  await expect.poll(() => asked).toEqual(['a&b 1'])

  // A page that did not come is asked for again.
  answer = () => pictures(3)
  await page.getByRole('button', { name: '搜索网络图片' }).click()
  await expect.poll(() => hits.count()).toBe(3)
  await page.getByRole('button', { name: '加载更多' }).click()
  await expect.poll(() => hits.count()).toBe(6)
  expect(await page.getByRole('button', { name: '加载更多' }).count()).toBe(0)
  // The failed call didn't use up its page: 1 is asked for twice, and then 2. With a pageCount of
  // 2 there is no further page, so the button is gone.
  expect(asked).toEqual(['a&b 1', 'a&b 1', 'a&b 2'])
})

test('what is drawn on the pad without a ground becomes one clear picture in its proportions', async () => {
  const page = await openAt(1)
  const dialog = page.getByRole('dialog', { name: 'DIY设计组件' })
  await page.getByRole('button', { name: 'DIY设计组件' }).click()
  const save = dialog.getByRole('button', { name: '保存' })
  expect(await save.isDisabled()).toBe(true)
  await dialog
    .locator('.pad')
    .dragTo(dialog.locator('.pad'), { sourcePosition: { x: 50, y: 50 }, targetPosition: { x: 400, y: 200 } })
  // It is there in another tab, too.
  await page.evaluate(() => sessionStorage.clear())
  // Tabs share localStorage but not sessionStorage, so with the latter emptied this reload stands
  // for a new tab.
  await page.reload()
  await page.getByRole('button', { name: 'DIY设计组件' }).click()
  // The ground changes beneath it, and what was cleared comes back.
  await dialog.locator('.el-color-picker').first().click()
  // Two buttons have names that begin alike, and exact keeps this from matching the one that
  // clears the pad. This one belongs to the open colour picker and takes the ground away.
  await page.getByRole('button', { name: '清空', exact: true }).click()
  await dialog.getByRole('button', { name: '清空画板' }).click()
  await page.getByRole('button', { name: '撤销', exact: true }).click()
  await save.dblclick()
  await told(page, '添加成功!')
  await dialog.getByRole('button', { name: '关闭', exact: true }).last().click()
  expect(await page.locator('.components .node-cell').count()).toBe(1)
  await page.locator('.components .node-cell').click()
  await expect.poll(async () => (await nodes(page)).length).toBe(2)
  const { bgPicture, width, height } = (await nodes(page))[1]!.style
  expect(bgPicture).toMatch(/^data:image\/svg/)
  // The part after the comma is base64. An empty SVG would have passed the check above, but it has
  // no stroke attribute.
  expect(atob(bgPicture!.split(',')[1]!)).toContain('stroke=')
  expect(width / height).toBe(2)
})
