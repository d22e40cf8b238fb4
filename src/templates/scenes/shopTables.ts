/*
 * Draws four database tables and the one-to-many lines between them. Each column is written as a
 * short tuple, which `table` turns into a row object, and the height of a table follows from the
 * number of its columns.
 */
import { angled, green, ink, stroke } from './looks'
import type { Scene, SceneNode } from './scene'

/**
 * `more` holds further fields of the row. It is spread last, so it would win over code, name or
 * type.
 */
type Column = readonly [code: string, name: string, type: string, more?: object]

const id: Column = ['id', '编号', 'bigint', { isPrimaryKey: true, isAutoIncrement: true, permitNull: false }]
const foreign = { isForeignKey: true, permitNull: false }

/**
 * The head takes 40 and each column 30: four columns make 160, five make 190. Inside `map`, `code`
 * and `name` are those of the column and hide the table's own `code`.
 */
const table = (
  at: readonly [number, number],
  code: string,
  desc: string,
  columns: readonly Column[],
): SceneNode => ({
  type: 'DB_TABLE_NODE',
  at,
  size: [310, 40 + columns.length * 30],
  look: { fill: '#ffffff', border: { color: stroke } },
  header: { title: code, fill: green.fill },
  record: { name: code, code, desc },
  rows: [columns.map(([code, name, type, more]) => ({ code, name, type, ...more })), []],
})

export default {
  title: '商城数据库模型',
  desc: '用户、订单、明细和商品四张表，可以直接生成建表脚本',
  kind: 'ER_DIAGRAM',
  size: [920, 640],
  look: { color: ink },
  lineLook: angled,
  nodes: {
    user: table([50, 50], 't_user', '注册用户', [
      id,
      ['name', '昵称', 'varchar', { length: 32 }],
      ['phone', '手机号', 'varchar', { length: 20 }],
      ['joined', '注册时间', 'datetime'],
    ]),
    order: table([560, 50], 't_order', '一次购买', [
      id,
      ['user_id', '用户', 'bigint', foreign],
      ['amount', '应付金额', 'decimal', { length: '10,2' }],
      ['status', '状态', 'tinyint'],
      ['paid_at', '支付时间', 'datetime'],
    ]),
    item: table([560, 370], 't_order_item', '订单里的一种商品', [
      id,
      ['order_id', '订单', 'bigint', foreign],
      ['goods_id', '商品', 'bigint', foreign],
      ['quantity', '数量', 'int'],
      ['price', '成交单价', 'decimal', { length: '10,2' }],
    ]),
    goods: table([50, 370], 't_goods', '可以卖的东西', [
      id,
      ['title', '名称', 'varchar', { length: 64 }],
      ['price', '单价', 'decimal', { length: '10,2' }],
      ['stock', '库存', 'int'],
      ['on_sale', '上架', 'tinyint'],
    ]),
  },
  lines: [
    ['user.right@130', 'order.left@130', '', 'STRAIT_LINE_1_N'],
    ['order.bottom', 'item.top', '', 'STRAIT_LINE_1_N'],
    ['goods.right', 'item.left', '', 'STRAIT_LINE_1_N'],
  ],
} satisfies Scene
