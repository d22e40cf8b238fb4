/*
 * Shows a weekly menu and a poem as two list containers that hold their entries in `items`.
 */
import { ink, white } from './looks'
import type { Scene } from './scene'

const fill = '#d7e5e8'

/**
 * Listed as free style but drawn on the canvas of a process diagram. Both containers are centred
 * on 421, half the width of the scene: 60 + 722 / 2 and 281 + 280 / 2.
 */
export default {
  title: '横向与纵向列表',
  desc: '一周菜单，和一首六句的诗',
  kind: 'PLAIN_FREE_STYLE',
  canvasKind: 'PROCESS_DIAGRAM',
  size: [842, 800],
  look: { ...white, color: ink },
  nodes: {
    week: {
      type: 'VERTICAL_LIST_CONTAINER',
      at: [60, 60],
      size: [722, 120],
      look: white,
      header: { title: '一周菜单', fill, width: 44 },
      items: ['番茄牛腩', '清蒸鲈鱼', '红烧豆腐', '宫保鸡丁', '冬瓜排骨', '韭菜饺子', '砂锅粥'],
    },
    poem: {
      type: 'HORIZONTAL_LIST_CONTAINER',
      at: [281, 260],
      size: [280, 420],
      look: white,
      header: { title: '游子吟', fill, height: 36 },
      items: ['慈母手中线', '游子身上衣', '临行密密缝', '意恐迟迟归', '谁言寸草心', '报得三春晖'],
    },
  },
} satisfies Scene
