/*
 * Maps picture paths to functions that each get a `studio`, open a drawing in it, act on the page
 * by selectors or fixed page points, and return a still or a film. Areas are [x, y, width, height]
 * on the page. The steps of a film run inside the callback given to `studio.film`, so opening the
 * drawing comes before it. Since points and areas are fixed numbers, they hold only for the window
 * size given to `open` in the same function.
 */
import { blue, green, order, sand, withNodes } from '../drawings.mjs'

/** Only containers show all that can be set. */
const warehouse = {
  ...order,
  nodes: {
    store: {
      type: 'HORIZONTAL_RECTANGLE_CONTAINER_NO_HEADER',
      at: [40, 60],
      size: [390, 200],
      look: { ...blue, borderRadius: 10 },
    },
    goods: { type: 'ROUND_RECTANGLE', at: [80, 135], size: [120, 50], text: '商品入库', look: green },
    orders: { type: 'ROUND_RECTANGLE', at: [270, 135], size: [120, 50], text: '订单出库', look: sand },
  },
  lines: [['goods.right', 'orders.left']],
}

/** The order's process nearer to the left edge. */
const aside = withNodes(order, ({ at: [x, y] }) => ({ at: [x - 75, y] }))

/**
 * Both panes and lists use the label "展开", so the selector first narrows to the property pane.
 */
const openPane = '[aria-label="属性面板"] [aria-label="展开"]'
/**
 * `:visible` leaves out panes that are in the page but hidden.
 */
const applyToAll = '.gallery-pane button:visible >> text=应用到全部'

export default {
  async 'guides/ChangeDrawingStyle/ComponentStyleSet.png'(studio) {
    await studio.open(warehouse, { width: 800, height: 700, alone: true })
    await studio.click([270, 192])
    await studio.click(openPane)
    await studio.move([300, 480])
    await studio.rest(1000)
    return studio.still([0, 56, 800, 580])
  },

  async 'guides/ChangeDrawingStyle/SetStyle.gif'(studio) {
    await studio.open(order, { width: 800, height: 700, alone: true })
    return studio.film([0, 56, 800, 520], async () => {
      await studio.click(studio.node('校验库存'))
      await studio.click('[aria-label="填充颜色"]')
      // `nth` counts from zero, so this is the fifth swatch, and `nth=2` below is the third entry.
      await studio.click('.swatches button >> nth=4')
      await studio.click(openPane)
      await studio.click('.style-pane [aria-label="边框风格"]')
      await studio.click('.choices:visible .el-select-dropdown__item >> nth=2')
      await studio.click([430, 520])
    })
  },

  async 'guides/ChangeDrawingStyle/ChangeAll.gif'(studio) {
    await studio.open(aside, { width: 1080, height: 640, alone: true })
    return studio.film([200, 56, 800, 570], async () => {
      await studio.click('[aria-label="快速修改整体风格"]')
      // `first()` is needed because `waitFor` rejects a locator that matches several cards.
      await studio.page.locator('.theme-card').first().waitFor()
      // Straight into the pane, which closes when the pointer is slow to come.
      await studio.move([960, 130], 1)
      // The cards' labels are the button's label plus a number, so these selectors and the
      // button's compare the whole label, not its beginning.
      await studio.click('[aria-label="快速修改整体风格 2"]')
      await studio.click('[aria-label="快速修改整体风格 7"]')
      await studio.click(applyToAll)
    })
  },

  async 'guides/ChangeDrawingStyle/AutoRememberStyle.gif'(studio) {
    await studio.open(order, { width: 1080, height: 640, alone: true })
    return studio.film([0, 56, 720, 520], async () => {
      await studio.click(studio.node('校验库存'))
      await studio.click('[aria-label="填充颜色"]')
      await studio.click('.swatches button >> nth=4')
      await studio.drag(studio.offered('流程'), [590, 480])
      // Typed right after the drop with no click between, so the text relies on the new node
      // taking the keyboard.
      await studio.type('登记缺货')
    })
  },
}
