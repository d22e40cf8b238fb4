/*
 * Draws two lines with the mouse, reads back the path and place of each, then drags one of them.
 */
import { expect, it } from 'vitest'
import { openPage } from './support/page'

it('draws free lines, level ones too, and moves them whole', async () => {
  const page = await openPage('/drawLineTest')
  const area = (await page.locator('#lineContainer').boundingBox())!
  const drag = async (fromX: number, fromY: number, toX: number, toY: number) => {
    await page.mouse.move(area.x + fromX, area.y + fromY)
    await page.mouse.down()
    await page.mouse.move(area.x + toX, area.y + toY, { steps: 3 })
    await page.mouse.up()
  }
  const lines = () =>
    page.locator('#lineContainer .event-line').evaluateAll((paths) =>
      paths.map((path) => {
        const { left, top } = (path.parentElement as HTMLElement).style
        return [path.getAttribute('d'), left, top]
      }),
    )

  // Drawn from right to left: the element stands at the smaller x and y, 100 and 150, and its path
  // runs inside it from 200, 50 to 0, 0.
  await drag(300, 200, 100, 150)
  await drag(100, 300, 300, 300)
  expect(await lines()).toEqual([
    ['M200 50 L0 0', '100px', '150px'],
    ['M0 0 L200 0', '100px', '300px'],
  ])
  await drag(200, 302, 230, 342)
  expect((await lines())[1]).toEqual(['M0 0 L200 0', '130px', '340px'])
})
