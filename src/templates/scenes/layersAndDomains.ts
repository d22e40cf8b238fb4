/*
 * Sets two architectures side by side, three layers on the left and four on the right, with dashed
 * lines between counterparts. `left` and `right` turn a row number into the rectangle that `layer`
 * fills with a title and parts. The lines refer to the keys handed to `layer`.
 */
import { angled, blue, dashed, green, ink, rose, sand, straight } from './looks'
import { layer, title } from './parts'
import type { Scene } from './scene'

const left = (row: number) => [40, 85 + row * 209, 370, 181] as [number, number, number, number]
/**
 * Both columns end at 684: 85 + 2 * 209 + 181 on the left and 85 + 3 * 157 + 128 here. A change to
 * one step or height has to be balanced in the other column.
 */
const right = (row: number) => [510, 85 + row * 157, 500, 128] as [number, number, number, number]

/**
 * For counterparts joined at different heights, such as 360 to 306; where both ends share a
 * height, `dashed` is enough.
 */
const angledDash = { ...angled, ...dashed }

export default {
  title: '三层架构与领域驱动设计',
  desc: '两种分层方式的对照：每一层放什么，层与层之间如何对应',
  kind: 'ARCHITECTURE_DIAGRAM',
  order: 1,
  size: [1050, 729],
  look: { color: ink },
  lineLook: straight,
  nodes: {
    layers: title(225, 50, '三层架构'),
    domains: title(760, 50, '领域驱动设计'),
    ...layer('show', left(0), green, '表示层', '页面', '接口', '参数校验'),
    ...layer('logic', left(1), blue, '业务逻辑层', '业务服务', '业务规则', '事务管理'),
    ...layer('access', left(2), sand, '数据访问层', '数据仓库', '对象映射', '连接池'),
    ...layer('user', right(0), green, '用户界面层', '页面', '开放接口', '定时任务', '消息监听'),
    ...layer('app', right(1), blue, '应用层', '应用服务', '流程编排', '事件发布', '权限校验'),
    ...layer('domain', right(2), rose, '领域层', '实体', '值对象', '领域服务', '聚合工厂'),
    ...layer('base', right(3), sand, '基础设施层', '仓储实现', '消息队列', '缓存', '外部网关'),
  },
  lines: [
    ['show.bottom', 'logic.top'],
    ['logic.bottom', 'access.top'],
    ['user.bottom', 'app.top'],
    ['app.bottom', 'domain.top'],
    ['domain.bottom', 'base.top'],
    ['show.right@150', 'user.left@150', '', dashed],
    ['logic.right@360', 'app.left@306', '', angledDash],
    ['logic.right@410', 'domain.left@463', '', angledDash],
    ['access.right@620', 'base.left@620', '', dashed],
  ],
} satisfies Scene
