import type { Phrase } from '@/plugins/locales'
/** The articles of the guide in the order of their routes. Their texts stand in `articles`, by name and language. */
export interface Article {
  /** Also the name of its route and, behind "Page_", the id under which the web service counts it. */
  name: string
  title: Phrase
  type: Phrase
  time: string
  /** A tutorial stands beside the list of tutorials. */
  tutorial?: boolean
}

const tutorial = (name: string, title: Phrase, time = '2023-02-02'): Article => ({
  name,
  title,
  type: '使用教程',
  time,
  tutorial: true,
})

export const articles: Article[] = [
  tutorial('QuickStart', '快速掌握常用画图技能'),
  tutorial('UseComponent', '使用画图组件', '2023-02-01'),
  tutorial('UseLine', '使用连线', '2023-02-01'),
  tutorial('DrawingSkill', '提升画图效率的一些小技巧'),
  tutorial('UseMoreComponent', '更多画图组件的使用'),
  tutorial('ChangeDrawingStyle', '更换绘图风格'),
  tutorial('ChangeLineStyle', '更换连线样式'),
  tutorial('BeautyDrawing', '一键美化绘图'),
  tutorial('BatchOperate', '一些常用的批量操作', '2023-02-03'),
  tutorial('CustomDrawingComponent', '自定义绘图组件的使用'),
  {
    name: 'DrawingElementDemo',
    title: 'ZORVA绘图元素简单介绍',
    type: '使用简介',
    time: '2023-02-02',
  },
  {
    name: 'DrawingWorkspaceDemo',
    title: '画图工作空间功能分布讲解',
    type: '使用简介',
    time: '2023-02-03',
  },
  { name: 'LowCodeDemo', title: '如何使用ZORVA生成代码和脚本？', type: '低代码', time: '2023-02-03' },
  { name: 'DatabaseModelDemo', title: '数据库模型图的使用', type: '数据库建模', time: '2023-02-04' },
  { name: 'ObjectModelDemo', title: '类图应该怎么设计?', type: '对象建模', time: '2023-02-04' },
  { name: 'ProcessDemo', title: '流程图绘制示例', type: '使用教程', time: '2023-02-04' },
  { name: 'SequenceDiagramDemo', title: 'UML时序图绘制教程', type: '使用教程', time: '2023-02-04' },
  { name: 'LaTeXDemo', title: '如何使用数学表达式LaTeX', type: '使用教程', time: '2023-02-05' },
  { name: 'SketchDrawingDemo', title: '艺术范十足的手绘风', type: '使用教程', time: '2023-03-02' },
  {
    name: 'DrawingIntroDemo',
    title: 'ZORVA在线画图是如何惊艳到你的?',
    type: '使用简介',
    time: '2023-02-05',
  },
]

/** The tutorials as they are listed beside each other. */
export const tutorials = [
  'QuickStart',
  'UseComponent',
  'UseLine',
  'UseMoreComponent',
  'ChangeDrawingStyle',
  'ChangeLineStyle',
  'BeautyDrawing',
  'CustomDrawingComponent',
  'DrawingSkill',
  'BatchOperate',
].map((name) => articles.find((article) => article.name === name)!)

/** Reads and likes from before this web service counted. */
export const earlierCounts: Record<string, [views: number, likes: number]> = {
  QuickStart: [562, 39],
  UseComponent: [679, 56],
  UseLine: [528, 32],
  UseMoreComponent: [152, 12],
  ChangeDrawingStyle: [556, 28],
  ChangeLineStyle: [967, 38],
  BeautyDrawing: [1211, 102],
  CustomDrawingComponent: [728, 39],
  DrawingSkill: [1361, 228],
  BatchOperate: [278, 17],
  DrawingElementDemo: [1258, 27],
  DrawingWorkspaceDemo: [3289, 19],
  LowCodeDemo: [256, 28],
  ProcessDemo: [662, 21],
  DatabaseModelDemo: [712, 67],
  ObjectModelDemo: [159, 25],
  SequenceDiagramDemo: [2542, 156],
  LaTeXDemo: [1542, 278],
}
