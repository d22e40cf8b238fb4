/*
 * Draws a purchase that moves between four lanes, from the request to filing. The pool names its
 * lanes in `items` and comes first, so the steps lie on it. Nothing in a step says which lane it
 * belongs to; that follows from its place alone.
 */
import { angled, blue, green, ink, rose, stroke, white } from './looks'
import { check, end, start, step } from './parts'
import type { Scene } from './scene'

/**
 * The heights 115, 272, 440 and 565 go with the lanes in the order of `items`, so reordering the
 * lanes means changing the y of the steps. The approval enters `order` at 705, beside its centre
 * at 740 where the line to `deliver` leaves.
 */
export default {
  title: '采购流程泳道图',
  desc: '申请、比价、付款和到货，各部门各走一条泳道',
  kind: 'PROCESS_DIAGRAM',
  size: [1120, 680],
  look: { ...white, color: ink },
  lineLook: angled,
  nodes: {
    pool: {
      type: 'HORIZONTAL_SWIM_POOL',
      at: [40, 40],
      size: [1040, 600],
      look: { fill: '#ffffff', border: { color: stroke } },
      header: { title: '采购流程', fill: '#d7e5e8' },
      items: ['申请部门', '采购部', '财务部', '供应商'],
    },
    need: start(200, 115, '提出需求', green),
    list: step(370, 115, '填写清单'),
    compare: step(370, 272, '比价'),
    big: check(550, 272, '超过一万？'),
    approve: check(550, 440, '预算批准？'),
    refuse: end(345, 440, '驳回申请', rose),
    order: step(740, 272, '下单'),
    deliver: step(740, 565, '发货'),
    receive: step(910, 115, '验收'),
    pay: step(910, 440, '付款', blue),
    file: end(1000, 272, '归档', rose),
  },
  lines: [
    ['need.right', 'list.left'],
    ['list.bottom', 'compare.top'],
    ['compare.right', 'big.left'],
    ['big.right', 'order.left', '否'],
    ['big.bottom', 'approve.top', '是'],
    ['approve.right', 'order.bottom@705', '是'],
    ['approve.left', 'refuse.right', '否'],
    ['order.bottom', 'deliver.top'],
    ['deliver.right', 'receive.left'],
    ['receive.bottom', 'pay.top'],
    ['pay.right', 'file.bottom'],
  ],
} satisfies Scene
