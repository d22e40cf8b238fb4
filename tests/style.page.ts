// How nodes and lines get their looks: the format row, colours, the style pane, themes.
import type { Page } from 'playwright-core'
import { beforeEach, expect, test } from 'vitest'
import { openPage } from './support/page'

/**
 * One string serves as the local storage key, as the key in the index list and as the id inside
 * the drawing; `stored` reads by it, so the three must stay equal.
 */
const id = 'DrawCanvas_style'
/**
 * `more` is spread last and replaces whole entries, not parts of them: the `style` given for 'box'
 * drops the default one, so it repeats x, y and colour and ends up without a `fill`.
 */
const node = (id: string, type: number, x: number, y: number, more = {}) => ({
  id,
  data: {
    type,
    content: id,
    style: { x, y, width: 120, height: 60, fill: '#FFFFFF', color: '#0E0E0E' },
    ...more,
  },
})
/**
 * The tests rely on these numbers: the line width of 4 is what the format row must show, and a
 * title 30 high is hit by a click at y 15. No node has a `fontSize` or an `opacity`, so reading
 * either gives undefined until a test sets it.
 */
const drawing = {
  id,
  data: {
    viewData: { name: 'style', width: 1050, height: 1500, lineOptions: { lineWidth: 4 } },
    canvasData: {
      nodes: [
        node('plain', 1, 100, 100),
        node('other', 1, 400, 100),
        node('box', 1001, 100, 300, {
          content: '',
          style: { x: 100, y: 300, width: 300, height: 200, color: '#0E0E0E' },
          isContainer: true,
          hasHeader: true,
          headerData: { title: 'box', height: 30, color: '#0E0E0E' },
          nodeIds: [],
        }),
      ],
      connectors: [],
      groups: [],
    },
  },
}

let page: Page

// Each test gets its own browser session with the drawing already in local storage. Waiting for
// 'plain' keeps a test from clicking before the nodes are drawn.
beforeEach(async () => {
  page = await openPage('/drawWorkspace.vhtml', {
    signedIn: true,
    stored: {
      CanvasDataIndexList: JSON.stringify({ [id]: { id, title: 'style', crtTime: 1, lastTime: 1 } }),
      [id]: JSON.stringify(drawing),
    },
  })
  await component('plain').waitFor()
})

/**
 * The `>` leaves out components nested in a container. `hasText` also matches a part of the text,
 * so the names of the nodes must not contain one another.
 */
const component = (text: string) => page.locator('.flow-container > .component', { hasText: text }).first()
/**
 * `exact` is needed because the theme button's name is also the beginning of the names of its
 * cards, such as the one ending in 10.
 */
const button = (name: string) => page.getByRole('button', { name, exact: true }).first()
const picker = () => page.locator('.color-picker:visible')

/**
 * Reads what was saved, not what is on the screen. The function runs in the browser and cannot see
 * `id` from here, so it is passed in. Saving may come later than the action, which is why most
 * callers poll.
 */
const stored = () => page.evaluate((id) => JSON.parse(localStorage.getItem(id)!).data, id)
const styleOf = async (node: string) => {
  const { canvasData } = await stored()
  return canvasData.nodes.find((other: { id: string }) => other.id === node).data.style
}

/**
 * Offsets count from the top left corner of `place`, measured afresh for the drag. The 30 moves
 * between press and release matter: a picker that made an undo step of each would fail the counts
 * of undo below.
 */
async function dragIn(place: string, from: [number, number], to: [number, number]) {
  const { x, y } = (await picker().locator(place).boundingBox())!
  await page.mouse.move(x + from[0], y + from[1])
  await page.mouse.down()
  await page.mouse.move(x + to[0], y + to[1], { steps: 30 })
  await page.mouse.up()
}

test('the format row shows what new lines of an opened drawing look like', async () => {
  await page.locator('[data-tip="线宽"]').getByText('4px').waitFor()
})

test('a drag in the colour picker is one step, and alpha can be set on a fresh node', async () => {
  await component('plain').click()
  await button('填充颜色').hover()
  await picker().waitFor()
  await dragIn('.bar >> nth=1', [7, 100], [7, 38])
  await expect.poll(async () => (await styleOf('plain')).fill).toBe('rgba(255, 255, 255, 0.25)')
  // Who looks for the right shade does so in one step, however often he lets go.
  for (const shade of [20, 60, 40]) await dragIn('.saturation', [10, 10], [shade, shade])
  await dragIn('.saturation', [10, 10], [100, 80])
  await expect.poll(async () => (await styleOf('plain')).fill).not.toMatch(/255, 255, 255/)
  expect(await page.evaluate(() => JSON.parse(localStorage.bgColorHistory).length)).toBe(7)
  await picker().getByRole('button', { name: 'rgba(0,0,0,0)' }).click()
  await expect.poll(async () => (await styleOf('plain')).fill).toBe('transparent')
  // The fill is fully transparent at this point. Choosing a shade must raise alpha to 1 again, or
  // the new colour would stay invisible.
  await dragIn('.saturation', [10, 10], [100, 80])
  await expect.poll(async () => (await styleOf('plain')).fill).toMatch(/, 1\)$/)

  await page.mouse.click(1500, 900)
  await picker().waitFor({ state: 'detached' })
  // Three undos take back the last shade, then the transparent fill, then the four saturation
  // drags as one step, which leaves white at alpha 0.25. The fourth undo takes back the alpha drag
  // and reaches the first #FFFFFF.
  await button('撤销一步').click()
  await button('撤销一步').click()
  await button('撤销一步').click()
  await expect.poll(async () => (await styleOf('plain')).fill).toBe('rgba(255, 255, 255, 0.25)')
  await button('撤销一步').click()
  await expect.poll(async () => (await styleOf('plain')).fill).toBe('#FFFFFF')
})

test('a colour can be typed letter by letter while the pointer is elsewhere', async () => {
  await component('plain').click()
  await button('文字颜色').hover()
  await picker().getByLabel('HEX').click()
  await page.keyboard.press('Control+a')
  // The picker was opened by hovering, so a pointer that leaves would normally close it. While its
  // field is being typed in it has to stay.
  await page.mouse.move(900, 700, { steps: 5 })
  await page.keyboard.type('#1BC7B1', { delay: 80 })
  // The hex pairs 1B, C7 and B1 are 27, 199 and 177; what is typed as hex is stored as rgba with
  // alpha 1.
  await expect.poll(async () => (await styleOf('plain')).color).toBe('rgba(27, 199, 177, 1)')
  await page.mouse.click(1500, 900)
  // One undo must lead back to the first colour, whatever the field made of the unfinished letters
  // in the 80 ms between keys.
  await button('撤销一步').click()
  await expect.poll(async () => (await styleOf('plain')).color).toBe('#0E0E0E')
})

test('a colour undone can be chosen again, and a typed value is one step that gives the keys back', async () => {
  const fill = (colour: string) => expect.poll(async () => (await styleOf('plain')).fill).toBe(colour)
  await component('plain').click()
  await button('填充颜色').hover()
  const red = picker().getByRole('button', { name: '#FF1900' })
  await red.click()
  await fill('rgba(255, 25, 0, 1)')
  await page.keyboard.press('Control+z')
  await fill('#FFFFFF')
  // The picker itself last handed out this same red. Comparing with that, instead of with the
  // node's fill after the undo, would make this click do nothing.
  await red.click()
  await fill('rgba(255, 25, 0, 1)')

  await picker().getByLabel('HEX').click()
  await page.keyboard.press('Control+a')
  await page.keyboard.type('#12ab9f', { delay: 80 })
  // Enter closes the picker and returns the keys to the drawing: the undo that follows goes back
  // to red in one step, and Delete then removes the node instead of a letter in the field.
  await page.keyboard.press('Enter')
  await fill('rgba(18, 171, 159, 1)')
  await picker().waitFor({ state: 'detached' })
  await page.keyboard.press('Control+z')
  await fill('rgba(255, 25, 0, 1)')
  await page.keyboard.press('Delete')
  await component('plain').waitFor({ state: 'detached' })
})

test('the pane beside the drawing follows the selection and edits titles, bodies and properties', async () => {
  const pane = page.locator('.style-pane')
  const size = pane.getByRole('textbox', { name: '字体大小' })
  const headerOf = async (id: string) =>
    (await stored()).canvasData.nodes.find((node: { id: string }) => node.id === id).data.headerData
  await page.getByRole('complementary', { name: '属性面板' }).getByRole('button').click()

  // The title is 30 high, so y 15 selects it and not the body. The size typed next must therefore
  // go to `headerData` and leave the size in `style` alone.
  await component('box').click({ position: { x: 150, y: 15 } })
  await size.fill('')
  await page.keyboard.type('20')
  await page.keyboard.press('Tab')
  await expect.poll(async () => (await headerOf('box')).fontSize).toBe(20)
  expect((await styleOf('box')).fontSize).not.toBe(20)

  await component('plain').click()
  // 'plain' has no size of its own, and the pane shows the default of 14 for it.
  await expect.poll(() => size.inputValue()).toBe('14')
  await size.fill('18')
  // An empty field is no size: on leaving it, the last valid value of 18 comes back.
  await size.fill('')
  await page.keyboard.press('Tab')
  expect(await size.inputValue()).toBe('18')
  await expect.poll(async () => (await styleOf('plain')).fontSize).toBe(18)
  await size.fill('40')
  // Escape drops the 40 before it counts. As neither the empty field nor the 40 left a step, the
  // single undo goes from 18 straight to 14.
  await page.keyboard.press('Escape')
  await expect.poll(() => size.inputValue()).toBe('18')
  await page.keyboard.press('Control+z')
  await expect.poll(() => size.inputValue()).toBe('14')

  await pane.getByRole('textbox', { name: '边框宽度' }).fill('5')
  await page.locator('[data-tip="边框风格"]').click()
  await page.getByRole('option').last().click()
  // Width and style are kept in the same `border` object, so choosing the style must not lose the
  // 5 that was typed just before.
  await expect.poll(async () => (await styleOf('plain')).border).toMatchObject({ size: 5, style: 'dashed' })

  await pane.getByRole('tab', { name: '属性' }).click()
  await pane.getByRole('switch', { name: '引入连线' }).locator('..').click()
  const isTarget = async () =>
    (await stored()).canvasData.nodes.find((node: { id: string }) => node.id === 'plain').data.enableTarget
  await expect.poll(isTarget).toBe(true)
})

test('the value that is shown, chosen again, reaches all that are selected', async () => {
  const choose = async (text: string) => {
    await page.locator('[data-tip="修改字体大小"]').click()
    await page.getByRole('option', { name: text }).click()
  }
  await component('other').click()
  await choose('20')
  await component('plain').click()
  // What is typed into an open list is not for the drawing.
  await page.locator('[data-tip="修改字体大小"]').click()
  await page.getByRole('option').first().waitFor()
  // With the list open, Delete must not remove the selected node; the Control-click and the check
  // at the end still need 'plain'.
  for (const key of ['2', 'Delete', 'Escape']) await page.keyboard.press(key)
  await component('other').click({ modifiers: ['Control'] })
  // 'other' already has 20 and 'plain' does not. A list that reports only a changed value would
  // stay silent here, and 'plain' would keep its old size.
  await choose('20')
  await expect.poll(async () => (await styleOf('plain')).fontSize).toBe(20)
})

test('so does a colour, pasted with its sign behind the one that a double click leaves', async () => {
  const fill = (id: string) => expect.poll(async () => (await styleOf(id)).fill)
  await component('other').click()
  await button('填充颜色').hover()
  // The double click marks the digits but not the sign before them, so the pasted text leaves two
  // signs in the field. The extra one must be ignored: 10, 18 and 28 give 16, 24 and 40.
  await picker().getByLabel('HEX').dblclick()
  await page.keyboard.insertText('#101828')
  await page.keyboard.press('Enter')
  await fill('other').toBe('rgba(16, 24, 40, 1)')

  await component('plain').click()
  await component('other').click({ modifiers: ['Control'] })
  await button('填充颜色').hover()
  // The last one chosen stands first below the others.
  await picker().getByRole('button', { name: 'rgba(16, 24, 40, 1)' }).click()
  await fill('plain').toBe('rgba(16, 24, 40, 1)')
})

test('so does the opacity, when its slider is let go where it stood', async () => {
  await page.getByRole('complementary', { name: '属性面板' }).getByRole('button').click()
  const slider = page.getByRole('slider', { name: '透明度值' })
  await component('plain').click()
  // A held key is one step: undo has room for others.
  for (let i = 0; i < 30; i++) await slider.press('ArrowLeft')
  // Thirty presses of 0.01 lead from 1 to 0.7. A single undo removes them together and leaves no
  // opacity at all, not a stored 1.
  await expect.poll(async () => (await styleOf('plain')).opacity).toBe(0.7)
  await page.keyboard.press('Control+z')
  await expect.poll(async () => (await styleOf('plain')).opacity).toBeUndefined()
  await slider.press('Home')
  await expect.poll(async () => (await styleOf('plain')).opacity).toBe(0.01)
  await component('other').click({ modifiers: ['Control'] })
  // 'plain' stands at 0.01, the lowest the slider goes, while 'other' has no opacity and shows as
  // 100. The click leaves the slider at 100, yet it must still bring 'plain' up to 1.
  await expect.poll(() => slider.getAttribute('aria-valuenow')).toBe('100')
  await slider.click()
  await expect.poll(async () => (await styleOf('plain')).opacity).toBe(1)
})

test('a colour of the pane, also one picked from the drawing, reaches the drawing once it is confirmed', async () => {
  await page.getByRole('complementary', { name: '属性面板' }).getByRole('button').click()
  await component('plain').click()
  const swatch = page.locator('.style-pane').getByRole('button', { name: '背景颜色' })
  const red = page.getByRole('dialog').getByRole('button', { name: '#FF1900' })
  await swatch.click()
  await red.click()
  await page.getByRole('button', { name: '取消' }).click()
  await swatch.click()
  await red.click()
  // The colour was chosen twice by now, once cancelled and once still open. Neither may have
  // reached the stored drawing.
  expect((await styleOf('plain')).fill).toBe('#FFFFFF')
  await page.getByRole('button', { name: '确认' }).click()
  await expect.poll(async () => (await styleOf('plain')).fill).toBe('rgba(255, 25, 0, 1)')

  await swatch.click()
  await red.click()
  // Selecting another node closes the open dialog, so the swatch has to be clicked again for
  // 'other'.
  await component('other').click()
  await red.waitFor({ state: 'detached' })
  await swatch.click()
  await page.getByRole('button', { name: '吸管' }).click()
  // The eyedropper works with a snapshot of the drawing, so the click waits until that is in the
  // page.
  await page.locator('.canvas-snapshot').waitFor({ state: 'attached' })
  const { x, y } = (await component('plain').boundingBox())!
  await page.mouse.click(x + 15, y + 15)
  // This Escape ends only the picking; the dialog must stay open, since its confirm button is
  // clicked next.
  await page.keyboard.press('Escape')
  await page.getByRole('button', { name: '确认' }).click()
  await expect.poll(async () => (await styleOf('other')).fill).toBe('rgba(255, 25, 0, 1)')
})

test('a theme that was only tried on leaves no trace; applied to all, one undo takes it back', async () => {
  const before = await stored()
  const card = page.getByRole('button', { name: '快速修改整体风格 10', exact: true })
  // Reads the colour from the drawn shape. A theme that is being tried on shows there without
  // being in the stored style, which lets the test tell the two apart.
  const outline = component('plain').locator('.bg-shape path').first()
  const green = () => expect.poll(() => outline.getAttribute('fill')).toBe('#0b6f33')

  await button('快速修改整体风格').hover()
  await card.click()
  await green()
  // Leaving the cards with the pointer ends the trial: the old fill returns, undo stays disabled
  // and the stored drawing equals the one read at the start.
  await page.mouse.move(700, 800, { steps: 5 })
  await card.waitFor({ state: 'hidden' })
  await expect.poll(() => outline.getAttribute('fill')).toBe('#FFFFFF')
  expect(await button('撤销一步').isDisabled()).toBe(true)
  expect(await stored()).toEqual(before)

  await button('快速修改整体风格').hover()
  await card.click()
  await button('应用到全部').click()
  await expect.poll(async () => (await styleOf('other')).fill).toBe('#0b6f33')
  await green()

  await button('快速修改整体风格').hover()
  await page.getByRole('button', { name: '快速修改整体风格 1', exact: true }).click()
  // The lower case matters: it tells the white of this theme from the #FFFFFF that the nodes began
  // with.
  await expect.poll(() => outline.getAttribute('fill')).toBe('#ffffff')
  // Undo during a trial drops the trial alone. Green comes back and undo stays enabled, because
  // the step of the applied theme is still there for the button below.
  await page.keyboard.press('Control+z')
  await green()
  expect(await button('撤销一步').isDisabled()).toBe(false)

  await button('撤销一步').click()
  await expect.poll(async () => (await styleOf('other')).fill).toBe('#FFFFFF')
  expect(await button('撤销一步').isDisabled()).toBe(true)
})
