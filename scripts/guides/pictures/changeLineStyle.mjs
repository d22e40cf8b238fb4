/*
 * Opens the order's process, or a copy with fewer lines, and pictures how lines are styled and
 * drawn. The stills select a line by a fixed point on it, rest, and then capture an area. The
 * films either restyle lines that exist or pick a style first and then drag from one node's side
 * to another's. Moving the order's nodes or changing the window size shifts the line away from
 * `returned`, and the clicks would miss it.
 */
import { order } from '../drawings.mjs'

const narrow = { width: 800, height: 700, alone: true }

/** A place on the line from "通知采购" to "校验库存", in a narrow window. */
const returned = [416, 310]

const openPane = '[aria-label="属性面板"] [aria-label="展开"]'

/**
 * Opens a list and then clicks an entry counted from zero, so `entry` 2 is the third. Only the
 * visible `.choices` is searched, since other lists may stay in the page while closed.
 */
const choose = async (studio, list, entry) => {
  await studio.click(list)
  await studio.click(`.choices:visible .el-select-dropdown__item >> nth=${entry}`)
}

export default {
  async 'guides/ChangeLineStyle/LineStyleSet.png'(studio) {
    await studio.open(order, narrow)
    await studio.click(returned)
    await studio.move([640, 480])
    await studio.rest(1000)
    return studio.still([0, 56, 700, 450])
  },

  async 'guides/ChangeLineStyle/LineStylePaneSet.png'(studio) {
    // Taller than `narrow`, because the area ends at 104 + 600 = 704, below a window 700 high.
    await studio.open(order, { width: 800, height: 800, alone: true })
    await studio.click(returned)
    await studio.click(openPane)
    await studio.move([480, 600])
    await studio.rest(1000)
    return studio.still([100, 104, 700, 600])
  },

  async 'guides/ChangeLineStyle/SetStyle.gif'(studio) {
    await studio.open(order, narrow)
    return studio.film([0, 56, 800, 620], async () => {
      await studio.click(returned)
      await choose(studio, '[aria-label="线条风格"]', 2)
      await studio.click(openPane)
      await studio.click('.style-pane [aria-label="线条颜色"]')
      await studio.click('.swatches button:visible >> nth=2')
      // The colour dialog is closed by its primary button before the click on the drawing that
      // ends the film.
      await studio.click('.ask-colour .el-button--primary')
      await studio.click([480, 560])
    })
  },

  async 'guides/ChangeLineStyle/ChangeAll.gif'(studio) {
    await studio.open(order, { width: 1080, height: 640, alone: true })
    return studio.film([200, 56, 760, 480], async () => {
      // `^=` matches the start of the label, so whatever follows these words does not matter.
      await studio.click('[aria-label^="连线样式预览"]')
      await studio.page.locator('.gallery-pane:visible').waitFor()
      await studio.click('.gallery-pane button:visible >> nth=2')
      await studio.click('.gallery-pane button:visible >> nth=10')
      await studio.click('.gallery-pane button:visible >> text=应用到全部')
    })
  },

  async 'guides/ChangeLineStyle/SelectLineStyle.gif'(studio) {
    // `slice` copies, so the shared `order` keeps its lines while this drawing has the first five
    // at most.
    await studio.open({ ...order, lines: order.lines.slice(0, 5) }, { width: 1080, height: 640, alone: true })
    return studio.film([0, 104, 720, 480], async () => {
      await studio.click('aside [aria-label="展开"]')
      await studio.click(studio.offered('正常虚连线'))
      await studio.drag(await studio.side('通知采购', 'top'), await studio.side('校验库存', 'right'))
    })
  },

  async 'guides/ChangeLineStyle/AutoRememberStyle.gif'(studio) {
    await studio.open({ ...order, lines: order.lines.slice(0, 4) }, narrow)
    return studio.film([0, 56, 724, 520], async () => {
      await studio.click([310, 373])
      // The style is chosen before the two drags, as the film is to show lines drawn after that
      // choice.
      await choose(studio, '[aria-label="线条风格"]', 2)
      await studio.drag(await studio.side('通知采购', 'top'), await studio.side('校验库存', 'right'))
      await studio.drag(await studio.side('打包发货', 'bottom'), await studio.side('完成', 'top'))
      await studio.click([560, 520])
    })
  },
}
