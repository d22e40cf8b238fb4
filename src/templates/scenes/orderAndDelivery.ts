/*
 * Draws an order as an activity diagram: payment and packing run side by side between two bars,
 * and delivery follows when both are done. Two branches lead back, from missing stock to choosing
 * goods and from nobody at home to delivering again. `bar` and `branch` fix the main column at
 * 352, so they take little more than a height.
 */
import { angled, blue, ink, white } from './looks'
import type { Scene, SceneNode } from './scene'

const act = (x: number, y: number, text: string): SceneNode => ({
  type: 'ACTIVITY_OPERATE',
  mid: [x, y],
  text,
  look: blue,
})
const dark = { fill: ink, border: { color: ink } }
/**
 * Reaches from 202 to 502, so lines can leave or arrive at 257 and 447, the columns of payment and
 * packing, and run straight down.
 */
const bar = (y: number): SceneNode => ({
  type: 'ACTIVITY_SYNC_HORIZONTAL',
  mid: [352, y],
  size: [300, 8],
  look: dark,
})
/**
 * Has no text; the conditions stand as labels on the lines that leave it.
 */
const branch = (y: number): SceneNode => ({ type: 'ACTIVITY_BRANCH', mid: [352, y] })

export default {
  title: '下单支付配送活动图',
  desc: '支付与备货同时进行，都完成后才配送',
  kind: 'ACTIVITY_DIAGRAM',
  order: 1,
  size: [829, 725],
  look: { ...white, color: ink },
  lineLook: angled,
  nodes: {
    begin: { type: 'ACTIVITY_START', mid: [352, 30], size: [24, 24], look: dark },
    choose: act(352, 85, '选择商品'),
    order: act(352, 150, '提交订单'),
    stock: branch(222),
    remind: act(572, 222, '登记到货提醒'),
    fork: bar(300),
    pay: act(257, 355, '在线支付'),
    pick: act(447, 355, '仓库备货'),
    join: bar(410),
    deliver: act(352, 465, '配送上门'),
    met: branch(537),
    again: act(572, 537, '改约时间'),
    confirm: act(352, 620, '确认收货'),
    finish: { type: 'ACTIVITY_END', mid: [352, 686], size: [26, 26], look: dark },
  },
  lines: [
    ['begin.bottom', 'choose.top'],
    ['choose.bottom', 'order.top'],
    ['order.bottom', 'stock.top'],
    ['stock.right', 'remind.left', '缺货'],
    ['remind.top', 'choose.right'],
    ['stock.bottom', 'fork.top', '有货'],
    ['fork.bottom@257', 'pay.top'],
    ['fork.bottom@447', 'pick.top'],
    ['pay.bottom', 'join.top@257'],
    ['pick.bottom', 'join.top@447'],
    ['join.bottom', 'deliver.top'],
    ['deliver.bottom', 'met.top'],
    ['met.right', 'again.left', '无人'],
    ['again.top', 'deliver.right'],
    ['met.bottom', 'confirm.top', '签收'],
    ['confirm.bottom', 'finish.top'],
  ],
} satisfies Scene
