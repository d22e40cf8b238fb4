/*
 * Groups the ordering use cases by stage in frames stacked downwards, with `top` holding where the
 * next one starts. The actor and the case nodes are made by the helpers of the ungrouped scene,
 * and the lines count on the key `guest` that one of them returns.
 */
import { headless, ink, straight, white } from './looks'
import { guest, useCase } from './orderingUseCases'
import { title } from './parts'
import type { Scene, SceneLine, SceneNode } from './scene'

const groups = {
  点餐: ['浏览菜单', '搜索菜品', '提交订单'],
  支付: ['使用优惠券', '在线支付'],
  用餐: ['选择座位', '查看进度', '评价菜品'],
}

const nodes: Record<string, SceneNode> = guest(120, 448)
const lines: SceneLine[] = []
let top = 40
for (const [name, cases] of Object.entries(groups)) {
  // Cases are 72 apart, and the first and last centres lie 56 from the edges of the frame. Three
  // cases give 256, so the second frame starts at 40 + 256 + 36 = 332.
  const height = 40 + cases.length * 72
  nodes[name] = {
    type: 'DASHED_SPLIT_ROUND_RECT_CONTAINER',
    at: [380, top],
    size: [420, height],
    look: { border: { size: 1, color: '#8fa1a7', radiusValue: 12 } },
  }
  nodes[`${name}标题`] = title(730, top + height / 2, name)
  cases.forEach((text, i) => {
    // The text is the key as well, so it must differ from the other cases and from the group
    // names.
    nodes[text] = useCase(540, top + 56 + i * 72, text)
    lines.push(['guest.right', `${text}.left`])
  })
  top += height + 36
}

export default {
  title: '点餐服务用例图（分组）',
  desc: '同样的用例按点餐、支付、用餐三个阶段分组',
  kind: 'USE_CASE_DIAGRAM',
  size: [869, 896],
  look: { ...white, color: ink },
  lineLook: { ...straight, ...headless },
  nodes,
  lines,
} satisfies Scene
