/*
 * Draws the platform behind a children's watch from top to bottom: clients, load balancer,
 * gateways, two groups of services, message queue, data service and stores. Nodes are placed by
 * their centres and regions by their corners. The regions are nodes of their own that merely lie
 * behind their members, so a member that moves far needs its region changed by hand.
 */
import { angled, blue, dashed, green, ink, mist, rose, sand, white } from './looks'
import { text } from './parts'
import type { Scene, SceneNode } from './scene'
import type { NodeStyle } from '@/model'

/**
 * Since `mid` is the centre, another width grows to both sides: `balance` with 420 reaches from
 * 315 to 735 and stays centred on 525.
 */
const box = (x: number, y: number, name: string, look: Partial<NodeStyle>, width = 170): SceneNode => ({
  type: 'SMALL_HORIZONTAL_ROUND_RECT_NODE',
  mid: [x, y],
  size: [width, 56],
  text: name,
  look,
})
/**
 * The border is written after `mist` and replaces any border from there as a whole, not field by
 * field.
 */
const region = (x: number, y: number, width: number, height: number): SceneNode => ({
  type: 'DASHED_SPLIT_ROUND_RECT_CONTAINER',
  at: [x, y],
  size: [width, height],
  look: { ...mist, border: { color: '#8fa1a7', size: 1, radiusValue: 12 } },
})
/**
 * All gateways share the height 480, so they span 445 to 515 and leave room for the region's name
 * at 412, inside a region from 390 to 540.
 */
const gateway = (x: number): SceneNode => ({
  type: 'CUBE',
  mid: [x, 480],
  size: [140, 70],
  text: '网关',
  look: blue,
})
const store = (x: number, name: string): SceneNode => ({
  type: 'SIMPLE_VERTICAL_DATABASE',
  mid: [x, 1250],
  size: [140, 90],
  text: name,
  look: sand,
})
/**
 * Puts the head that `angled` has at the end of a line at its start as well, for connections that
 * carry data both ways.
 */
const bothWays = { startArrow: angled.endArrow }

/**
 * A number after @ on a top or bottom side is an x. `balance.bottom@345` leaves right above
 * `gate1`, whose centre is 345, and so runs straight down; `devices.top@345` continues it. When a
 * gateway moves, these numbers must move along, and must stay within the side they name: 90 to 510
 * for `devices`.
 */
export default {
  title: '儿童手表平台架构图',
  desc: '手表和家长端怎样经过网关、消息队列和数据库互相联系',
  kind: 'ARCHITECTURE_DIAGRAM',
  order: 1,
  size: [1050, 1500],
  look: { ...white, color: ink },
  lineLook: angled,
  nodes: {
    gateways: region(200, 390, 650, 150),
    devices: region(90, 660, 420, 170),
    business: region(540, 660, 420, 170),
    watch: box(175, 90, '儿童手表', green),
    parents: box(525, 90, '家长端', green),
    web: box(875, 90, '客服后台', green),
    balance: box(525, 260, '负载均衡集群', white, 420),
    gatewaysName: text(435, 412, '接入网关集群', { fontWeight: 'bold' }),
    gate1: gateway(345),
    gate2: gateway(525),
    gate3: gateway(705),
    devicesName: text(300, 685, '设备服务集群', { fontWeight: 'bold' }),
    place: box(200, 760, '定位', blue),
    talk: box(400, 760, '通话', blue),
    businessName: text(750, 685, '业务服务集群', { fontWeight: 'bold' }),
    account: box(650, 760, '账号', blue),
    alarm: box(850, 760, '告警', blue),
    queue: { type: 'INNER_STORE', mid: [525, 940], size: [200, 80], text: '消息队列', look: rose },
    writer: box(525, 1090, '数据服务', blue),
    replica: store(225, '从库'),
    main: store(525, '主库'),
    cache: store(825, '缓存'),
    often: {
      type: 'NOTE',
      mid: [225, 1410],
      size: [190, 90],
      text: '家长查询只读从库',
      look: white,
    },
    recent: { type: 'NOTE', mid: [825, 1410], size: [190, 90], text: '只留最近一天的轨迹', look: white },
  },
  lines: [
    ['watch.bottom', 'balance.left', '长连接', bothWays],
    ['parents.bottom', 'balance.top', '网页请求'],
    ['web.bottom', 'balance.right', '网页请求'],
    ['balance.bottom@345', 'gate1.top'],
    ['balance.bottom', 'gate2.top'],
    ['balance.bottom@705', 'gate3.top'],
    ['gate1.bottom', 'devices.top@345', '远程调用'],
    ['gate3.bottom', 'business.top@705', '远程调用'],
    ['devices.bottom', 'queue.left', '上报消息'],
    ['queue.right', 'business.bottom', '订阅消息', dashed],
    ['queue.bottom', 'writer.top', '消费'],
    ['writer.bottom', 'main.top', '写'],
    ['writer.left', 'replica.top', '读'],
    ['writer.right', 'cache.top', '读写', bothWays],
    ['main.left', 'replica.right', '复制', dashed],
  ],
} satisfies Scene
