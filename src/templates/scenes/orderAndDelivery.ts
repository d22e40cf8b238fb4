import { angled, blue, ink, white } from './looks'
import type { Scene, SceneNode } from './scene'

const act = (x: number, y: number, text: string): SceneNode => ({
  type: 'ACTIVITY_OPERATE',
  mid: [x, y],
  text,
  look: blue,
})
const dark = { fill: ink, border: { color: ink } }
const bar = (y: number): SceneNode => ({
  type: 'ACTIVITY_SYNC_HORIZONTAL',
  mid: [380, y],
  size: [300, 8],
  look: dark,
})
const branch = (y: number): SceneNode => ({ type: 'ACTIVITY_BRANCH', mid: [380, y] })

export default {
  title: '下单支付配送活动图',
  desc: '支付与备货同时进行，都完成后才配送',
  kind: 'ACTIVITY_DIAGRAM',
  order: 1,
  size: [829, 725],
  look: { ...white, color: ink },
  lineLook: angled,
  nodes: {
    begin: { type: 'ACTIVITY_START', mid: [380, 35], size: [24, 24], look: dark },
    choose: act(380, 95, '选择商品'),
    order: act(380, 165, '提交订单'),
    stock: branch(240),
    remind: act(600, 240, '登记到货提醒'),
    fork: bar(310),
    pay: act(285, 370, '在线支付'),
    pick: act(475, 370, '仓库备货'),
    join: bar(430),
    deliver: act(380, 490, '配送上门'),
    met: branch(565),
    again: act(600, 565, '改约时间'),
    confirm: act(380, 640, '确认收货'),
    finish: { type: 'ACTIVITY_END', mid: [380, 700], size: [26, 26], look: dark },
  },
  lines: [
    ['begin.bottom', 'choose.top'],
    ['choose.bottom', 'order.top'],
    ['order.bottom', 'stock.top'],
    ['stock.right', 'remind.left', '缺货'],
    ['remind.top', 'choose.right'],
    ['stock.bottom', 'fork.top', '有货'],
    ['fork.bottom@285', 'pay.top'],
    ['fork.bottom@475', 'pick.top'],
    ['pay.bottom', 'join.top@285'],
    ['pick.bottom', 'join.top@475'],
    ['join.bottom', 'deliver.top'],
    ['deliver.bottom', 'met.top'],
    ['met.right', 'again.left', '无人'],
    ['again.top', 'deliver.right'],
    ['met.bottom', 'confirm.top', '签收'],
    ['confirm.bottom', 'finish.top'],
  ],
} satisfies Scene
