/*
 * Shows exam marks as one table container whose rows are the arrays in `items`.
 */
import { ink, white } from './looks'
import type { Scene } from './scene'

/**
 * The first row holds the column titles. Totals are typed in, not computed, so a changed mark
 * needs a new total: 92 + 88 + 95 = 275.
 */
export default {
  title: '学生成绩表',
  desc: '五行五列的表格，表头和单元格都可以直接修改',
  kind: 'PLAIN_FREE_STYLE',
  canvasKind: 'PROCESS_DIAGRAM',
  size: [797, 800],
  look: { ...white, color: ink },
  nodes: {
    marks: {
      type: 'HORIZONTAL_TABLE_CONTAINER',
      at: [78, 100],
      size: [640, 480],
      look: white,
      header: { title: '期末成绩', fill: '#d7e5e8', height: 40 },
      items: [
        ['姓名', '语文', '数学', '英语', '总分'],
        ['小林', '92', '88', '95', '275'],
        ['小周', '85', '97', '90', '272'],
        ['小吴', '96', '81', '93', '270'],
        ['小赵', '88', '90', '86', '264'],
      ],
    },
  },
} satisfies Scene
