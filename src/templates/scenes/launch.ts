/*
 * Describes a product launch as a mind map: one tree node that arranges its own branches, so
 * nothing but the root has a place.
 */
import { blue, curved, green, headless, ink, white } from './looks'
import type { Scene } from './scene'

/**
 * `levels` goes by depth: blue for the five stages, white for the tasks under them.
 */
export default {
  title: '新品发布思维导图',
  desc: '从调研到复盘，一次发布要想到的事',
  kind: 'MIND_DIAGRAM',
  size: [600, 980],
  look: { ...white, color: ink },
  lineLook: { ...curved, ...headless },
  nodes: {
    launch: {
      type: 'TREE_ROOT',
      at: [60, 465],
      text: '新品发布',
      look: { ...green, fontSize: 18, fontWeight: 'bold' },
      levels: [blue, white],
      branches: [
        { 调研: ['用户访谈', '竞品对比', '定价测试'] },
        { 准备: ['样品', '包装', '说明书'] },
        { 推广: ['发布会', '试用名单', '社交媒体'] },
        { 上市: ['首批备货', '门店培训'] },
        { 复盘: ['销量', '评价'] },
      ],
    },
  },
} satisfies Scene
