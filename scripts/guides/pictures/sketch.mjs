// Pictures of the article on the hand-drawn look.
import { order as plain, withNodes } from '../drawings.mjs'

// Hatching needs stronger colours than a plain ground.
const colours = {
  start: '#7cc7ae',
  check: '#9aa6ea',
  enough: '#efbf80',
  pack: '#9aa6ea',
  buy: '#ee9c85',
  end: '#7cc7ae',
}
/**
 * Spreading the look first keeps its other settings. A node without an entry in the colours would
 * get an undefined fill, so a new node needs one there too.
 */
const order = withNodes(plain, ({ look }, name) => ({ look: { ...look, fill: colours[name] } }))

const window = { width: 1280, height: 760 }
/**
 * Starts at 56 rather than below the toolbar, because the films show clicks in it.
 */
const drawing = [198, 56, 760, 522]
const folder = 'articles/sketchDrawing/'

/** Opens the hand-drawn look in the toolbar. */
const sketchMenu = (studio) => studio.click('[aria-label="手绘风格"]')
/**
 * Finds the switch by its place in the panel: 填充 is the second, and any other name gives the
 * first. The panel has to be open already.
 */
const turn = (studio, name) =>
  studio.click(studio.page.locator('.sketch .el-switch').nth(name === '填充' ? 1 : 0))

export default {
  async [`${folder}cover.png`](studio) {
    await studio.open('weekend', { alone: true })
    return studio.still('.flow-container')
  },

  async [`${folder}whole2Sketch.gif`](studio) {
    await studio.open(order, window)
    return studio.film(drawing, async () => {
      await sketchMenu(studio)
      await turn(studio, '手绘')
      await turn(studio, '填充')
      await studio.click([900, 540])
    })
  },

  // Stroke and fill are on from the start, so the film goes straight to the hatching and the
  // roughness.
  async [`${folder}changeSketchStyle.gif`](studio) {
    const sketch = { enableStroke: true, enableFill: true, roughness: 2 }
    await studio.open({ ...order, sketch }, window)
    return studio.film(drawing, async () => {
      await sketchMenu(studio)
      for (const name of ['交叉影线', '实心的'])
        await studio.click(studio.page.getByText(name, { exact: true }))
      // The slider's handle is measured once the panel is open, as it needs a place on the page;
      // the drag then keeps its height and goes 70 pixels right.
      const [x, y] = await studio.pointOf('.sketch .el-slider__button')
      await studio.drag([x, y], [x + 70, y])
      await studio.click([900, 540])
    })
  },

  async [`${folder}selected2Sketch.gif`](studio) {
    await studio.open(order, window)
    return studio.film(drawing, async () => {
      // The node is selected before the panel opens; this click is what sets the film apart from
      // the one of the whole drawing.
      await studio.click(studio.node('通知采购'))
      await sketchMenu(studio)
      await turn(studio, '手绘')
      await turn(studio, '填充')
      await studio.click([900, 540])
    })
  },

  async [`${folder}sketch2MyComponents.gif`](studio) {
    const sketch = { enableStroke: true, enableFill: true, roughness: 2 }
    await studio.open({ ...order, sketch }, window)
    return studio.film([0, 104, 960, 480], async () => {
      await studio.rightClick(studio.node('通知采购'))
      await studio.menu('收藏至我的组件')
      // The drag starts 20 pixels left of and 34 below the middle of the palette's heading, so it
      // depends on the layout under that heading.
      const [x, y] = await studio.pointOf(studio.page.getByText('我的组件').first())
      await studio.drag([x - 20, y + 34], [700, 480])
    })
  },

  async [`${folder}sketchDemo.gif`](studio) {
    // Keeps the first three lines; the film draws two more by hand.
    await studio.open({ ...order, lines: order.lines.slice(0, 3) }, window)
    return studio.film(drawing, async () => {
      await sketchMenu(studio)
      await turn(studio, '手绘')
      await turn(studio, '填充')
      await studio.click([900, 540])
      await studio.drag(await studio.side('库存充足？', 'right'), await studio.side('通知采购', 'left'))
      await studio.drag(await studio.side('打包发货', 'bottom'), await studio.side('完成', 'top'))
      await studio.doubleClick(studio.node('打包发货'))
      // Selects the old text so that typing replaces it. The renaming comes last because the steps
      // before it find the node by its old text.
      await studio.key('Control+a')
      await studio.type('包装、发货')
      await studio.click([900, 540])
    })
  },
}
