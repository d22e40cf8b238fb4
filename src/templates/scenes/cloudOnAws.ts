/*
 * Draws a website that runs in two zones of one region, with its entry services above, databases
 * below and a column of notes at the left. Plain coordinates and small helpers fill the shared
 * nodes; the loop builds both zones alike, so a change there shows in both. The lines at the end
 * refer to the keys made on the way, such as a and b for the zones.
 */
import { angled, bare, blue, dashed, green, ink, mist, sand, white } from './looks'
import { text } from './parts'
import type { Scene, SceneNode } from './scene'
import type { NodeStyle } from '@/model'

const nodes: Record<string, SceneNode> = {}

/** A service's icon with its name below, or above where a line leaves downwards. */
function service(id: string, type: string, x: number, y: number, name: string, below = true) {
  nodes[id] = { type, mid: [x, y], size: [64, 64] }
  nodes[`${id}Name`] = text(x, below ? y + 48 : y - 46, name)
}

/**
 * Of the look only the fill is taken; the border is the same for all regions, whatever the look
 * says.
 */
const region = (
  type: string,
  at: [number, number],
  size: [number, number],
  look: Partial<NodeStyle> = bare,
): SceneNode => ({
  type,
  at,
  size,
  look: { fill: look.fill, border: { color: '#8fa1a7', size: 1, radiusValue: 12 } },
})

nodes.region = region('DASHED_SPLIT_ROUND_RECT_CONTAINER', [480, 40], [540, 890])
nodes.regionName = { type: 'SMALL_TITLE', at: [504, 54], text: '华北地域' }
// The zones are 235 wide and reach from 505 to 740 and from 760 to 995, within the region's 480 to
// 1020. Their middles are about 622 and 877, where the two databases stand, and the load balancer
// at 750 is halfway between.
for (const [zone, x] of [
  ['a', 505],
  ['b', 760],
] as const) {
  nodes[zone] = region('DOT_SPLIT_ROUND_RECT_CONTAINER', [x, 260], [235, 400], mist)
  nodes[`${zone}Name`] = text(x + 117, 282, zone === 'a' ? '可用区一' : '可用区二', { fontWeight: 'bold' })
  // Made anew for each zone, as it uses that zone's x and key prefix: the web servers of the first
  // are aWeb1 and aWeb2. The box at 305 has its servers at 349 and 399, each 40 high, and ends at
  // 460.
  const group = (id: string, y: number, name: string, look: object) => {
    nodes[`${zone}${id}`] = region('DASHED_SPLIT_ROUND_RECT_CONTAINER', [x + 20, y], [195, 155], look)
    nodes[`${zone}${id}Name`] = text(x + 117, y + 20, name)
    for (const i of [1, 2])
      nodes[`${zone}${id}${i}`] = {
        type: 'SMALL_HORIZONTAL_ROUND_RECT_NODE',
        at: [x + 45, y - 6 + i * 50],
        size: [145, 40],
        text: `${id === 'Web' ? '网页' : '应用'}服务器 ${i}`,
        look: white,
      }
  }
  group('Web', 305, '自动伸缩组', green)
  group('App', 485, '自动伸缩组', blue)
}

service('names', 'AMAZON_ROUTE_53_HOSTED_ZONE', 230, 150, '域名解析', false)
service('edge', 'AMAZON_CLOUDFRONT', 390, 150, '内容分发', false)
service('files', 'AMAZON_S_S_S_BUCKET', 390, 330, '对象存储')
service('balance', 'ELASTIC_LOAD_BALANCING_NET_LOAD_BALANCER', 750, 150, '负载均衡', false)
service('sql', 'AMAZON_RDS', 622, 820, '关系数据库')
service('keys', 'AMAZON_DYNAMODB', 877, 820, '键值数据库')
nodes.users = { type: 'START', mid: [90, 150], size: [90, 44], text: '用户', look: sand }

const notes = [
  ['域名解析', '把访问引到最近的入口'],
  ['内容分发', '图片和脚本就近返回'],
  ['对象存储', '保存上传的文件，按量付费'],
  ['负载均衡', '避开有故障的服务器'],
  ['自动伸缩', '高峰时加机器，闲时收回'],
  ['数据库', '订单用关系型，会话用键值'],
]
nodes.notes = {
  type: 'HORIZONTAL_RECTANGLE_CONTAINER_NO_HEADER',
  at: [40, 480],
  size: [390, 450],
  look: mist,
}
nodes.notesName = { type: 'SMALL_TITLE', at: [64, 500], text: '各司其职' }
// Name and explanation are separate texts at the same height, so that the explanations line up at
// 150. Six rows go from 560 to 860; the box ends at 930.
notes.forEach(([name, what], i) => {
  nodes[`note${i}`] = { type: 'TEXT', at: [64, 560 + i * 60], text: name, look: { fontWeight: 'bold' } }
  nodes[`what${i}`] = { type: 'TEXT', at: [150, 560 + i * 60], text: what }
})

export default {
  title: 'AWS 云服务架构图',
  desc: '双可用区的网站：解析、分发、负载均衡、自动伸缩和数据库',
  kind: 'ARCHITECTURE_DIAGRAM',
  order: -1,
  size: [1059, 970],
  look: { color: ink },
  lineLook: angled,
  nodes,
  lines: [
    ['users.right', 'names.left'],
    ['names.right', 'edge.left'],
    ['edge.right', 'balance.left'],
    ['edge.bottom', 'files.top', '', dashed],
    ['balance.bottom', 'a.top'],
    ['balance.bottom', 'b.top'],
    ['a.bottom', 'sql.top'],
    ['b.bottom', 'keys.top'],
    ['a.bottom', 'keys.top'],
    ['b.bottom', 'sql.top'],
  ],
} satisfies Scene
