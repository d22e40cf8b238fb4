/*
 * Holds the guide's articles as plain data, from which the tutorials are picked out once, when the
 * module loads. The name ties an entry to the rest: `articlePage` finds the entry by it and builds
 * the path of the Markdown text from it and the language. A new entry therefore needs a `.zh.md`
 * and an `.en.md` text, and a changed name needs both files renamed.
 */
import type { Phrase } from '@/plugins/locales'

/** Reads and likes from before this web service counted. */
type Counts = [views: number, likes: number]

/** The articles of the guide as they are listed. Their texts stand in `articles`, by name and language. */
export interface Article {
  /** Also the name of its route and, behind "Page_", the id under which the web service counts it. */
  name: string
  title: Phrase
  type: Phrase
  /**
   * Year, month and day as text, padded with zeros.
   */
  time: string
  /**
   * Left out where only the card has numbers, as for `DrawingIntroDemo`.
   */
  counts?: Counts
  /** A tutorial stands beside the list of tutorials. */
  tutorial?: boolean
  /** How the community page presents it. What it says of the article itself holds there only. */
  card?: { intro: Phrase; cover: string } & Partial<Pick<Article, 'type' | 'time' | 'counts'>>
}

/**
 * Sets the type and the flag together, so that an entry made here is sure to appear among the
 * tutorials. The time is given only where it differs from the usual one.
 */
const tutorial = (name: string, title: Phrase, counts: Counts, time = '2023-02-02'): Article => ({
  ...{ name, title, counts, time },
  type: '使用教程',
  tutorial: true,
})

/**
 * Names must be unique, since a lookup by name stops at the first match. `UseComponent` is also
 * compared literally in `articlePage`, where its English text gets the full width. A card
 * overrides single fields only: `DrawingWorkspaceDemo` has another type and time on its card but
 * no counts there, so its own 3289 and 19 are the ones given.
 */
export const articles: Article[] = [
  tutorial('QuickStart', '快速掌握常用画图技能', [562, 39]),
  tutorial('UseComponent', '使用画图组件', [679, 56], '2023-02-01'),
  tutorial('UseLine', '使用连线', [528, 32], '2023-02-01'),
  tutorial('UseMoreComponent', '更多画图组件的使用', [152, 12]),
  tutorial('ChangeDrawingStyle', '更换绘图风格', [556, 28]),
  tutorial('ChangeLineStyle', '更换连线样式', [967, 38]),
  tutorial('BeautyDrawing', '一键美化绘图', [1211, 102]),
  tutorial('CustomDrawingComponent', '自定义绘图组件的使用', [728, 39]),
  tutorial('DrawingSkill', '提升画图效率的一些小技巧', [1361, 228]),
  tutorial('BatchOperate', '一些常用的批量操作', [278, 17], '2023-02-03'),
  {
    name: 'DrawingIntroDemo',
    title: 'ZORVA在线画图是如何惊艳到你的?',
    type: '使用简介',
    time: '2023-02-05',
    card: {
      intro:
        'ZORVA是一款支持低代码(lowcode)的免费在线画图工具。可用于绘制架构图、流程图、UML、网络拓扑图、韦恩图、鱼骨图、思维导图、BPMN等，并且支持对象建模、数据库建模、代码/脚本生成。',
      cover: 'intro/cover.png',
      time: '2023-02-18',
      counts: [2659, 408],
    },
  },
  {
    name: 'DrawingElementDemo',
    title: 'ZORVA绘图元素简单介绍',
    type: '使用简介',
    time: '2023-02-02',
    counts: [1258, 27],
    card: {
      intro: '对绘图组件进行简单介绍，包括绘图元素、连接机制、绘图模式、常用功能说明等等',
      cover: 'DrawingElementDemo/cover.jpeg',
    },
  },
  {
    name: 'DrawingWorkspaceDemo',
    title: '画图工作空间功能分布讲解',
    type: '使用简介',
    time: '2023-02-03',
    counts: [3289, 19],
    card: {
      intro: '对画图工作空间内的工具、菜单、元素等功能进行简单介绍，用于快速解锁更多绘图技能！',
      cover: 'DrawingWorkspaceDemo/drawWorkspace.jpg',
      type: '使用教程',
      time: '2023-02-02',
    },
  },
  {
    name: 'LowCodeDemo',
    title: '如何使用ZORVA生成代码和脚本？',
    type: '低代码',
    time: '2023-02-03',
    counts: [256, 28],
    card: {
      intro: 'ZORVA目前提供了UML类图、数据库模型图进行建模，可以直接生成、预览、下载代码和SQL',
      cover: 'LowCodeDemo/LowCode.png',
    },
  },
  {
    name: 'ProcessDemo',
    title: '流程图绘制示例',
    type: '使用教程',
    time: '2023-02-04',
    counts: [662, 21],
    card: {
      intro: '流程图绘制的基本要素，便捷的绘制简洁明了通俗易懂的流程图，常用绘图技巧讲解等等',
      cover: 'ProcessDemo/cover.png',
    },
  },
  {
    name: 'DatabaseModelDemo',
    title: '数据库模型图的使用',
    type: '数据库建模',
    time: '2023-02-04',
    counts: [712, 67],
    card: {
      intro:
        '数据库表结构设计，字段类型、长度、名字、编码、注释、默认值、限制条件和索引的配置，以图形方式展示，可以生成SQL脚本，也可以生成对象实体代码，还可转成类图进一步细化设计',
      cover: 'DatabaseModelDemo/cover.png',
    },
  },
  {
    name: 'ObjectModelDemo',
    title: '类图应该怎么设计?',
    type: '对象建模',
    time: '2023-02-04',
    counts: [159, 25],
    card: {
      intro:
        'UML类图的设计（代码框架结构、接口、类、关系等）、代码的生成、数据库脚本的生成、类图转数据库模型图等等',
      cover: 'ObjectModelDemo/cover.png',
    },
  },
  {
    name: 'SequenceDiagramDemo',
    title: 'UML时序图绘制教程',
    type: '使用教程',
    time: '2023-02-04',
    counts: [2542, 156],
    card: {
      intro: '常用绘图技巧普及，时序图常用组件作用讲解，美化绘图等技巧说明',
      cover: 'SequenceDiagramDemo/cover.png',
    },
  },
  {
    name: 'LaTeXDemo',
    title: '如何使用数学表达式LaTeX',
    type: '使用教程',
    time: '2023-02-05',
    counts: [1542, 278],
    card: { intro: '绘图中添加数学表达式，需要启用LaTeX支持', cover: 'LaTeXDemo/cover.png' },
  },
  {
    name: 'SketchDrawingDemo',
    title: '艺术范十足的手绘风',
    type: '使用教程',
    time: '2023-03-02',
    card: {
      intro: '手绘/草图风格绘图使用示例',
      cover: 'sketchDrawing/cover.png',
      counts: [2156, 127],
    },
  },
]

/**
 * Goes by the flag and not by the type: `ProcessDemo` bears the same type as the tutorials but
 * stays out. The order is that of `articles`, and the entries are the same objects, not copies.
 */
export const tutorials = articles.filter((article) => article.tutorial)
