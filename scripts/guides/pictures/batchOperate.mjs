/*
 * Films short clips of one small architecture drawing whose three middle boxes are handled
 * together. Each entry of the exported map hands a scene and an action to filmServices, which
 * opens the scene, drags a selection frame and then runs the action, so every action may count on
 * the three being selected. Entries that need a crooked start pass changes by node name; nodes
 * without any keep their places, since spreading undefined adds nothing.
 */
import { blue, green, looks, sand, withNodes } from '../drawings.mjs'

/** What a shop is made of, placed and sized by a hasty hand. */
const shop = {
  title: '商城服务',
  kind: 'ARCHITECTURE_DIAGRAM',
  size: [1050, 1500],
  ...looks,
  nodes: {
    gateway: { type: 'ROUND_RECTANGLE', at: [230, 30], size: [160, 44], text: '服务网关', look: green },
    orders: { type: 'ROUND_RECTANGLE', at: [40, 150], size: [120, 44], text: '订单服务', look: blue },
    stock: { type: 'ROUND_RECTANGLE', at: [250, 150], size: [120, 44], text: '库存服务', look: blue },
    payment: { type: 'ROUND_RECTANGLE', at: [460, 150], size: [120, 44], text: '支付服务', look: blue },
    database: { type: 'ROUND_RECTANGLE', at: [230, 280], size: [160, 44], text: '数据库', look: sand },
  },
  lines: [
    ['gateway.bottom', 'orders.top'],
    ['gateway.bottom', 'stock.top'],
    ['gateway.bottom', 'payment.top'],
    ['orders.bottom', 'database.top'],
    ['stock.bottom', 'database.top'],
    ['payment.bottom', 'database.top'],
  ],
}

/** The same with other places and sizes for its three services. */
const withServices = (changes) => withNodes(shop, (_, name) => changes[name])

/** The format row and the paper below it. */
const view = [0, 56, 760, 510]

/** Opens a drawing and films what is done with its three services, which are selected by a frame around them. */
async function filmServices(studio, scene, act) {
  await studio.open(scene, { width: 800, height: 640, alone: true })
  return studio.film(view, async () => {
    // Fixed page positions, so changed places and sizes must still fit the frame: it measures 590
    // by 135, and the services spread at most 560 across (size.gif) and 84 down (align.gif, 140 to
    // 224).
    await studio.drag([50, 240], [640, 375], 10)
    await act()
  })
}

const choose = async (studio, menu, command) => {
  await studio.click(`[aria-label="${menu}"]`)
  // The label need only begin with the command, and :visible passes over matches that are not
  // shown.
  await studio.click(studio.page.locator(`[aria-label^="${command}"]:visible`))
  await studio.move([560, 460])
}

/**
 * Keys are output paths, and each maker returns the bytes to be written there. The altered scenes
 * give the command something to even out: in distance.gif the gaps are 30 and 150, where the plain
 * drawing has 90 and 90.
 */
export default {
  'guides/BatchOperate/move.gif': (studio) =>
    filmServices(studio, shop, async () => {
      const [x, y] = await studio.pointOf(studio.node('库存服务'))
      await studio.drag([x, y], [x + 30, y + 30], 12)
      // Starts where the first drag ended and goes back, so the clip ends with the services in
      // their first places.
      await studio.drag([x + 30, y + 30], [x, y], 12)
    }),

  'guides/BatchOperate/style.gif': (studio) =>
    filmServices(studio, shop, async () => {
      await studio.click('[aria-label="填充颜色"]')
      // nth counts from zero: this is the fifth swatch.
      await studio.click('.swatches button >> nth=4')
      await studio.click('[aria-label="粗细"]')
      await studio.click([560, 460])
    }),

  'guides/BatchOperate/align.gif': (studio) =>
    filmServices(
      studio,
      withServices({ orders: { at: [40, 165] }, stock: { at: [250, 140] }, payment: { at: [460, 180] } }),
      () => choose(studio, '对齐方式', '顶部对齐'),
    ),

  'guides/BatchOperate/group.gif': (studio) =>
    filmServices(studio, shop, async () => {
      await studio.rightClick(studio.node('库存服务'))
      await studio.menu('组合')
      // Asked for after grouping; the drag takes hold of another member than the one whose menu
      // was used.
      const [x, y] = await studio.pointOf(studio.node('订单服务'))
      await studio.drag([x, y], [x + 20, y + 30], 12)
    }),

  'guides/BatchOperate/size.gif': (studio) =>
    filmServices(studio, withServices({ orders: { size: [90, 34] }, payment: { size: [140, 60] } }), () =>
      choose(studio, '改变组件尺寸', '等宽等高'),
    ),

  'guides/BatchOperate/distance.gif': (studio) =>
    filmServices(studio, withServices({ stock: { at: [190, 150] } }), () =>
      choose(studio, '改变组件尺寸', '间距等宽'),
    ),
}
