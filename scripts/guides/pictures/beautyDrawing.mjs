/*
 * Films the tidy-up button on three drawings: a process, an architecture and a sequence diagram.
 * The first two are untidy in their own coordinates, while the sequence diagram is defined in
 * order and gets disturbed by mouse drags after it is opened. All go through tidy, which shifts
 * the nodes, opens the drawing, lets the optional disturbance run and only then starts filming.
 */
import { blue, green, looks, order, rose, sand, withNodes } from '../drawings.mjs'

/** Where a hasty hand left the nodes of the order's process. */
const places = {
  start: [118, 42],
  check: [84, 126],
  enough: [104, 226],
  pack: [126, 338],
  buy: [330, 232],
  end: [88, 408],
}
/**
 * Every node of the order needs an entry in places: a missing one would set its position to
 * undefined, and tidy would throw on taking it apart.
 */
const untidyOrder = withNodes(order, (_, name) => ({ at: places[name] }))

/**
 * All boxes are equally large, so only the positions are uneven: the top row starts at 36, 44 and
 * 38, with gaps of 72 and 36.
 */
const box = (x, y, text, look) => ({ type: 'ROUND_RECTANGLE', at: [x, y], size: [120, 44], text, look })
const untidyShop = {
  title: '商城架构',
  kind: 'ARCHITECTURE_DIAGRAM',
  size: [1050, 1500],
  ...looks,
  nodes: {
    web: box(60, 36, '网页商城', green),
    app: box(252, 44, '手机应用', green),
    desk: box(408, 38, '客服后台', green),
    gateway: box(241, 140, '服务网关', sand),
    orders: box(72, 250, '订单服务', blue),
    stock: box(234, 243, '库存服务', blue),
    payment: box(420, 248, '支付服务', blue),
    database: box(250, 352, '数据库', rose),
  },
  lines: [
    ['web.bottom', 'gateway.top'],
    ['app.bottom', 'gateway.top'],
    ['desk.bottom', 'gateway.top'],
    ['gateway.bottom', 'orders.top'],
    ['gateway.bottom', 'stock.top'],
    ['gateway.bottom', 'payment.top'],
    ['orders.bottom', 'database.top'],
    ['stock.bottom', 'database.top'],
    ['payment.bottom', 'database.top'],
  ],
}

const life = (x, y, text, look) => ({
  type: 'SEQUENCE_OBJECT_LIFE_LINE',
  at: [x, y],
  size: [120, 400],
  text,
  look,
})
/**
 * A bar is 16 wide and centred on its life line of 120: for the customer, 30 + 60 = 82 + 8 = 90.
 */
const busy = (x, y, height) => ({ type: 'SEQUENCE_ACTIVATION', at: [x, y], size: [16, height] })
/**
 * The numbers after @ are heights in the drawing, not within a bar: 215 lies in the bar from 180
 * to 270, which is only 90 high. Keep them inside both bars when moving one.
 */
const payment = {
  title: '支付时序',
  kind: 'SEQUENCE_DIAGRAM',
  size: [1050, 1500],
  ...looks,
  nodes: {
    customer: life(30, 30, '顾客', green),
    shop: life(210, 30, '商城', blue),
    bank: life(390, 30, '支付平台', sand),
    order: busy(82, 100, 260),
    accept: busy(262, 140, 200),
    pay: busy(442, 180, 90),
  },
  lines: [
    ['order.right@120', 'accept.left@160', '提交订单'],
    ['accept.right@190', 'pay.left@215', '请求支付'],
    ['pay.left@255', 'accept.right@280', '支付成功', { dashedLineType: 'DOT' }],
    ['accept.left@320', 'order.right@340', '订单完成', { dashedLineType: 'DOT' }],
  ],
}

/** Films the button at work; `disturb` brings a drawing out of order that keeps itself tidy. */
async function tidy(studio, scene, disturb) {
  // Moves everything 60 to the right and keeps the heights, so 118 becomes 178.
  const aside = withNodes(scene, ({ at: [x, y] }) => ({ at: [x + 60, y] }))
  await studio.open(aside, { width: 1080, height: 700, alone: true })
  await disturb?.()
  return studio.film([280, 56, 800, 530], async () => {
    // Keeps the untidy state in view before the button is clicked.
    await studio.hold(800)
    await studio.click('[aria-label="一键美化绘图"]')
    await studio.move([960, 500])
  })
}

export default {
  'guides/BeautyDrawing/process.gif': (studio) => tidy(studio, untidyOrder),
  'guides/BeautyDrawing/architecture.gif': (studio) => tidy(studio, untidyShop),
  'guides/BeautyDrawing/sequence.gif': (studio) =>
    tidy(studio, payment, async () => {
      // Page positions, 180 apart like the shop's and the bank's life lines; they depend on the
      // window size and the shift in tidy.
      await studio.drag([540, 180], [560, 215])
      await studio.drag([720, 180], [830, 200])
    }),
}
