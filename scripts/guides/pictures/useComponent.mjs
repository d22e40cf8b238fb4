/*
 * Films the ways to add a component to a drawing: from the palette, from the floating box, by
 * copying and by pulling out a line. The films start from a shortened order process, placed
 * further right for the palette film, and one adds a second drawing to copy into. Each opens its
 * drawings first and records only the steps that follow. Nodes are found by their text, but empty
 * spots are fixed window pixels, so moving nodes can make those miss.
 */
import { order, withNodes } from '../drawings.mjs'

const paper = [198, 108, 640, 590]
const window = { width: 1280, height: 760 }
const { start, check, enough, pack } = order.nodes

/** The order's process while it is being drawn. */
const begun = {
  ...order,
  nodes: { start, check, enough, pack },
  lines: order.lines.slice(0, 3),
}
/** The same further right, where nothing is in the way of what a click adds. */
const aside = withNodes(begun, ({ at: [x, y] }) => ({ at: [x + 120, y + 20] }))
const returns = {
  ...order,
  title: '退货流程',
  nodes: {
    ask: { type: 'START', at: [100, 50], text: '申请退货', look: start.look },
    check: { type: 'PROCESS', at: [100, 130], text: '检查商品' },
  },
  lines: [['ask.bottom', 'check.top']],
}

export default {
  async 'guides/UseComponent/addFromLeftPane.gif'(studio) {
    await studio.open(aside, window)
    return studio.film([0, 104, 760, 480], async () => {
      await studio.drag(studio.offered('流程'), [650, 393])
      await studio.click(studio.offered('结束'))
    })
  },

  async 'guides/UseComponent/addFromPopupPane.gif'(studio) {
    await studio.open(begun, window)
    return studio.film(paper, async () => {
      await studio.doubleClick([520, 220])
      // The second argument looks in the floating box; without it the entry of the same name in
      // the palette would be taken.
      await studio.click(studio.offered('流程', '.floating-box'))
      await studio.rightClick([520, 330])
      await studio.menu('新建组件')
      await studio.click(studio.offered('条件', '.floating-box'))
    })
  },

  async 'guides/UseComponent/copyFromCurrent.gif'(studio) {
    await studio.open(begun, window)
    return studio.film(paper, async () => {
      await studio.click(studio.node('打包发货'))
      await studio.key('Control+c')
      // Takes the pointer off the copied node before pasting.
      await studio.move([600, 400])
      await studio.key('Control+v')
      await studio.rightClick(studio.node('校验库存'))
      await studio.menu('其他操作', '克隆')
    })
  },

  async 'guides/UseComponent/copyFormOther.gif'(studio) {
    // The first drawing is the one shown, so the order process has to be opened from the recently
    // used ones before the film begins.
    const page = await studio.open([returns, begun], { width: 1280, height: 640 })
    await page.locator('.main-menu-name', { hasText: '文件' }).click()
    await studio.menu('打开最近使用')
    await studio.click(page.locator('tr', { hasText: order.title }).locator('.el-checkbox'))
    await studio.click(page.getByText('打开已选'))
    await studio.rest(1000)
    return studio.film([186, 104, 600, 512], async () => {
      await studio.click(studio.node('打包发货'))
      await studio.key('Control+c')
      await studio.click(page.getByRole('tab', { name: returns.title }))
      await studio.move([560, 300])
      await studio.key('Control+v')
    })
  },

  async 'guides/UseComponent/autoByLine.gif'(studio) {
    await studio.open(begun, window)
    return studio.film(paper, async () => {
      // The line ends on an empty spot, where the floating box then offers what to put at its end.
      await studio.drag(await studio.side('库存充足？', 'right'), [540, 373])
      await studio.click(studio.offered('流程', '.floating-box'))
      await studio.type('通知采购')
      await studio.click([600, 250])
    })
  },
}
