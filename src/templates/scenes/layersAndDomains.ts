import { angled, blue, dashed, green, ink, rose, sand, straight, white } from './looks'
import type { Scene, SceneNode } from './scene'
import type { NodeStyle } from '@/model'

/** A layer of the given width with its title and its parts in one row. */
function layer(
  name: string,
  [x, y, width, height]: [number, number, number, number],
  look: Partial<NodeStyle>,
  title: string,
  ...parts: string[]
): Record<string, SceneNode> {
  const gap = 14
  const part = (width - gap * (parts.length + 1)) / parts.length
  const nodes: Record<string, SceneNode> = {
    [name]: { type: 'HORIZONTAL_RECTANGLE_CONTAINER_NO_HEADER', at: [x, y], size: [width, height], look },
    [`${name}Title`]: {
      type: 'TEXT',
      at: [x + gap, y + 8],
      text: title,
      look: { fontWeight: 'bold', textAlign: 'left' },
    },
  }
  parts.forEach((text, i) => {
    nodes[name + i] = {
      type: 'ROUND_RECTANGLE',
      at: [x + gap + i * (part + gap), y + height - gap - 40],
      size: [part, 40],
      text,
      look: white,
    }
  })
  return nodes
}

const left = (y: number, height: number) => [40, y, 370, height] as [number, number, number, number]
const right = (y: number) => [510, y, 500, 90] as [number, number, number, number]

const angledDash = { ...angled, ...dashed }

export default {
  title: '三层架构与领域驱动设计',
  desc: '两种分层方式的对照：每一层放什么，层与层之间如何对应',
  kind: 'ARCHITECTURE_DIAGRAM',
  order: 1,
  size: [1050, 560],
  look: { color: ink },
  lineLook: straight,
  nodes: {
    layers: { type: 'SMALL_TITLE', at: [185, 30], text: '三层架构' },
    domains: { type: 'SMALL_TITLE', at: [700, 30], text: '领域驱动设计' },
    ...layer('show', left(80, 123), green, '表示层', '页面', '接口', '参数校验'),
    ...layer('logic', left(233, 123), blue, '业务逻辑层', '业务服务', '业务规则', '事务管理'),
    ...layer('access', left(386, 123), sand, '数据访问层', '数据仓库', '对象映射', '连接池'),
    ...layer('user', right(80), green, '用户界面层', '页面', '开放接口', '定时任务', '消息监听'),
    ...layer('app', right(193), blue, '应用层', '应用服务', '流程编排', '事件发布', '权限校验'),
    ...layer('domain', right(306), rose, '领域层', '实体', '值对象', '领域服务', '聚合工厂'),
    ...layer('base', right(419), sand, '基础设施层', '仓储实现', '消息队列', '缓存', '外部网关'),
  },
  lines: [
    ['show.bottom', 'logic.top'],
    ['logic.bottom', 'access.top'],
    ['user.bottom', 'app.top'],
    ['app.bottom', 'domain.top'],
    ['domain.bottom', 'base.top'],
    ['show.right@125', 'user.left@125', '', dashed],
    ['logic.right@275', 'app.left@238', '', angledDash],
    ['logic.right@315', 'domain.left@351', '', angledDash],
    ['access.right@464', 'base.left@464', '', dashed],
  ],
} satisfies Scene
