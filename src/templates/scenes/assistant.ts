/*
 * Lays out a customer service system: users and a gateway on the left, then three columns of
 * services. The helpers group and icon write into the shared nodes, which has to exist before they
 * are called. The exported scene takes the filled record and adds lines, whose ends name nodes by
 * their keys, so a renamed key must be changed there too.
 */
import { angled, dashed, ink, mist, stroke } from './looks'
import { text } from './parts'
import type { Scene, SceneNode } from './scene'

const nodes: Record<string, SceneNode> = {}

/** Services that belong together, one below the other. */
function group(x: number, name: string, services: Record<string, [type: string, name: string]>) {
  // x is the middle of the column: the box reaches 95 to either side. The column's name is its key
  // as well, so it must differ from the ids of the services.
  nodes[name] = {
    type: 'DASHED_SPLIT_ROUND_RECT_CONTAINER',
    at: [x - 95, 50],
    size: [190, 470],
    look: { fill: mist.fill, border: { color: '#8fa1a7', size: 1, radiusValue: 12 } },
  }
  nodes[`${name}Name`] = text(x, 74, name, { fontWeight: 'bold' })
  // Three services lie at 145, 285 and 425, the last name at 471, inside the box that ends at 520.
  // A fourth at 565 would fall out of it. Here name is the service's own, not the column's.
  Object.entries(services).forEach(([id, [type, name]], i) => icon(id, type, x, 145 + i * 140, name))
}
function icon(id: string, type: string, x: number, y: number, name: string, above = false) {
  nodes[id] = { type, mid: [x, y], size: [60, 60] }
  nodes[`${id}Name`] = text(x, above ? y - 46 : y + 46, name)
}

group(450, '对话', {
  hear: ['NLS_ASRBAGSHISHIYUYINLIUSHIBIE', '语音识别'],
  robot: ['BEEBOTZHINENGDUIHUAJIQIREN', '对话机器人'],
  speak: ['NLS_TTSBAGYUYINHECHENG', '语音合成'],
})
group(700, '理解', {
  language: ['NLPZIRANYUYANCHULI', '意图识别'],
  search: ['OPENSEARCHKAIFANGSOUSUO', '知识检索'],
  model: ['LEARNJIQIXUEXI', '排序模型'],
})
group(950, '数据', {
  orders: ['MYSQLYUNSHUJUKUMYSQLBAN', '订单'],
  papers: ['OSSDUIXIANGCUNCHU', '知识文档'],
  talks: ['SLSRIZHIFUWU', '对话日志'],
})
nodes.users = { type: 'USER_GROUP', mid: [70, 285], size: [60, 54], look: { color: stroke } }
nodes.usersName = text(70, 331, '顾客')
// At the height of the middle services, 285. Its name goes above because the line to people leaves
// from the bottom.
icon('gateway', 'APIGATEWAYAPIWANGGUAN', 220, 285, '接口网关', true)
icon('people', 'CCCYUNHUJIAOZHONGXIN', 220, 440, '人工客服')

export default {
  title: '智能客服架构图',
  desc: '用阿里云产品图标画的人工智能应用：对话、理解和数据',
  kind: 'ARCHITECTURE_DIAGRAM',
  size: [1090, 570],
  look: { color: ink },
  lineLook: angled,
  nodes,
  lines: [
    ['users.right@276', 'gateway.left@276'],
    ['gateway.left@296', 'users.right@296'],
    ['gateway.right', 'hear.left'],
    ['gateway.right', 'robot.left'],
    ['speak.left', 'gateway.right@305'],
    ['gateway.bottom', 'people.top', '转人工', dashed],
    ['hear.right', 'language.left'],
    ['robot.right', 'search.left'],
    ['language.right', 'orders.left'],
    ['search.right', 'papers.left'],
    ['talks.left', 'model.right', '', dashed],
  ],
} satisfies Scene
