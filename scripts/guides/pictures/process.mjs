// Pictures of the article on flowcharts.
import { looks, order, withNodes } from '../drawings.mjs'

const window = { width: 1280, height: 760 }
/**
 * Page area as [x, y, width, height], chosen for `window`.
 */
const paper = [198, 108, 700, 480]
const folder = 'articles/ProcessDemo/'

export default {
  async [`${folder}new.png`](studio) {
    await studio.goTo('/user/drawing.vhtml')
    await studio.click(studio.page.getByRole('button', { name: '新建绘图' }))
    // A locator looks up its elements at each use, so it may be made before the dialog is there.
    const dialog = studio.page.locator('.el-dialog:visible')
    // The second combobox, as `nth` counts from zero. It is opened from the keyboard, and the rest
    // lets its options appear before one is clicked.
    await dialog.getByRole('combobox').nth(1).press('Enter')
    await studio.rest()
    await studio.click(studio.page.getByRole('option', { name: '流程图' }))
    await studio.rest(1500)
    return studio.still('.el-dialog:visible')
  },

  async [`${folder}skill.gif`](studio) {
    // Keeps at most the first four lines, without touching the shared `order`.
    await studio.open({ ...order, lines: order.lines.slice(0, 4) }, window)
    return studio.film(paper, async () => {
      await studio.drag(await studio.side('通知采购', 'right'), [720, 373])
      // The line was dropped on an empty place, and the choice of what to put there comes from the
      // floating box.
      await studio.click(studio.offered('流程', '.floating-box'))
      await studio.type('到货入库')
      await studio.click([850, 560])
      // The new node is found by its text, so this works only after the typing.
      const [x, y] = await studio.pointOf(studio.node('到货入库'))
      await studio.drag([x, y], [x + 12, y + 95], 18)
    })
  },

  async [`${folder}swimPool.png`](studio) {
    // Nodes do not name their lane; their place alone puts them in it. The pool is 750 wide with
    // three lanes, 250 each, and the nodes stand at 95, 345 and 595, all 65 from the left edge of
    // their lane.
    const lanes = {
      title: '采购流程',
      kind: 'PROCESS_DIAGRAM',
      size: [1050, 800],
      ...looks,
      nodes: {
        pool: {
          type: 'VERTICAL_SWIM_POOL',
          at: [30, 20],
          size: [750, 460],
          text: '采购流程',
          header: { title: '采购流程' },
          items: ['申请部门', '采购部', '财务部'],
        },
        ask: { type: 'START', at: [95, 110], text: '提出申请' },
        compare: { type: 'PROCESS', at: [345, 110], text: '询价比价' },
        order: { type: 'PROCESS', at: [345, 230], text: '下单' },
        check: { type: 'PROCESS', at: [95, 350], text: '验收' },
        pay: { type: 'END', at: [595, 350], text: '付款' },
      },
      lines: [
        ['ask.right', 'compare.left'],
        ['compare.bottom', 'order.top'],
        ['order.left', 'check.top'],
        ['check.right', 'pay.left'],
      ],
    }
    await studio.open(lanes)
    return studio.still([220, 128, 800, 520])
  },

  async [`${folder}style.gif`](studio) {
    await studio.open(order, window)
    return studio.film([198, 56, 1070, 522], async () => {
      await studio.click('[aria-label="快速修改整体风格"]')
      await studio.hold(1000)
      // The card is picked by a fixed point, so it depends on the window size and on the gallery
      // being open.
      await studio.click([1094, 150])
      await studio.click(studio.page.getByRole('button', { name: '应用到全部' }))
    })
  },

  async [`${folder}beauty.gif`](studio) {
    const moved = { check: [130, 140], enough: [70, 235], pack: [125, 345], buy: [350, 238] }
    // Nodes are looked up by name; those without an entry in `moved` keep their place through
    // `??`.
    const untidy = withNodes(order, ({ at }, name) => ({ at: moved[name] ?? at }))
    await studio.open(untidy, window)
    return studio.film([198, 56, 1070, 522], async () => {
      await studio.click('[aria-label^="一键美化绘图"]')
      await studio.hold(1200)
    })
  },

  async [`${folder}cover.png`](studio) {
    await studio.open(order, window)
    return studio.still([220, 150, 560, 430])
  },
}
