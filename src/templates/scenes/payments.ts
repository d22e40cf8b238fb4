/*
 * Draws a class diagram of an order, a payment interface and three classes that implement it.
 * `box` turns short tuples of fields and methods into a node with a header and two lists of rows.
 * Its height follows from the number of rows, so added members make a box grow towards what lies
 * below. The lines use ready-made looks such as IMPLEMENTS instead of line options.
 */
import { angled, blue, green, ink, stroke } from './looks'
import type { Scene, SceneNode } from './scene'

type Field = readonly [name: string, type: string]
/**
 * `['pay', 'boolean', ['by', 'PayMethod']]` is a method pay that returns boolean and takes one
 * parameter, by, of the type PayMethod.
 */
type Method = readonly [name: string, returns: string, ...params: Field[]]

/**
 * Adds 30 per field or method to a fixed 40: Order, with three fields and one method, is 160 high.
 * `rows` has to hold the fields before the methods. Inside the two maps `name` and `type` belong
 * to the member and hide the parameters of the box.
 */
const box = (
  type: 'CLASS_NODE' | 'INTERFACE_NODE',
  at: readonly [number, number],
  name: string,
  desc: string,
  fields: readonly Field[],
  methods: readonly Method[],
): SceneNode => ({
  type,
  at,
  size: [305, 40 + (fields.length + methods.length) * 30],
  look: { fill: '#ffffff', border: { color: stroke } },
  header: { title: name, fill: type === 'CLASS_NODE' ? blue.fill : green.fill },
  record: { desc },
  rows: [
    fields.map(([name, type]) => ({ name, type, accessLevel: 'PRIVATE' })),
    methods.map(([name, returns, ...params]) => ({
      name,
      accessLevel: 'PUBLIC',
      inParams: params.map(([name, type]) => ({ name, type })),
      outParam: { type: returns },
    })),
  ],
})

/**
 * The dependency runs level at 100, a height that lies within both boxes: Order covers 50 to 210
 * and PayMethod 50 to 150.
 */
export default {
  title: '支付模块类图',
  desc: '一个接口、三种支付方式，可以直接生成代码',
  kind: 'CLASS_DIAGRAM',
  size: [1160, 510],
  look: { color: ink },
  lineLook: angled,
  nodes: {
    order: box(
      'CLASS_NODE',
      [825, 50],
      'Order',
      '一笔订单',
      [
        ['id', 'long'],
        ['amount', 'double'],
        ['paid', 'boolean'],
      ],
      [['pay', 'boolean', ['by', 'PayMethod']]],
    ),
    method: box(
      'INTERFACE_NODE',
      [428, 50],
      'PayMethod',
      '支付方式',
      [],
      [
        ['pay', 'boolean', ['order', 'Order']],
        ['refund', 'boolean', ['order', 'Order']],
      ],
    ),
    card: box(
      'CLASS_NODE',
      [30, 330],
      'CardPay',
      '银行卡支付',
      [['cardNo', 'string']],
      [
        ['pay', 'boolean', ['order', 'Order']],
        ['refund', 'boolean', ['order', 'Order']],
      ],
    ),
    balance: box(
      'CLASS_NODE',
      [428, 330],
      'BalancePay',
      '余额支付',
      [['balance', 'double']],
      [
        ['pay', 'boolean', ['order', 'Order']],
        ['refund', 'boolean', ['order', 'Order']],
      ],
    ),
    points: box(
      'CLASS_NODE',
      [825, 330],
      'PointsPay',
      '积分支付',
      [['points', 'int']],
      [
        ['pay', 'boolean', ['order', 'Order']],
        ['refund', 'boolean', ['order', 'Order']],
      ],
    ),
  },
  lines: [
    ['order.left@100', 'method.right@100', '依赖', 'DEPENDENCY'],
    ['card.top', 'method.bottom', '', 'IMPLEMENTS'],
    ['balance.top', 'method.bottom', '', 'IMPLEMENTS'],
    ['points.top', 'method.bottom', '', 'IMPLEMENTS'],
  ],
} satisfies Scene
