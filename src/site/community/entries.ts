import type { Phrase } from '@/plugins/locales'
// What the community page leads to. The numbers are those it starts with; what has been counted comes on top.

/** A screen of the program in the carousel. */
export interface Slide {
  picture: string
  name: Phrase
  /** The route that it leads to. */
  page?: string
}

export const slides: Slide[] = [
  { picture: 'createNewDiagram', name: '创建绘图' },
  { picture: 'DrawWorkspace', name: '画图工作空间' },
  { picture: 'MyDrawing', name: '我的绘图' },
  { picture: 'TemplateDetail', name: '模板详情' },
  { picture: 'TemplatesMarket', name: '模板市场', page: 'Templates' },
  { picture: 'EditAndRunCodeOnline', name: '在线Coding和运行', page: 'RunCodeOnline' },
]

/** `page` is the route of the guide, under which its readers are counted. */
export interface Tutorial {
  title: Phrase
  page: string
  viewCount: number
}

const tutorial = (title: Phrase, page: string, viewCount: number): Tutorial => ({ title, page, viewCount })

export const tutorials = () => [
  tutorial('快速掌握常用画图技能', 'QuickStart', 562),
  tutorial('使用画图组件', 'UseComponent', 679),
  tutorial('使用连线', 'UseLine', 528),
  tutorial('更多画图组件的使用', 'UseMoreComponent', 152),
  tutorial('更换绘图风格', 'ChangeDrawingStyle', 556),
  tutorial('更换连线样式', 'ChangeLineStyle', 967),
  tutorial('一键美化绘图', 'BeautyDrawing', 1211),
  tutorial('自定义绘图组件的使用', 'CustomDrawingComponent', 728),
  tutorial('提升画图效率的一些小技巧', 'DrawingSkill', 1361),
  tutorial('一些常用的批量操作', 'BatchOperate', 278),
]

export interface Likeable {
  likeCount: number
  liked?: boolean
}

export interface Comment extends Likeable {
  title: Phrase
}

export const comments = (): Comment[] => [
  { title: 'ZORVA提供的时序图绘图组件太好用了，非常棒，值得推荐', likeCount: 665 },
  {
    title:
      'UML类图竟然还可以生成代码和脚本，还能自动转换字段类型和命名风格，节省了我不少开发时间，太棒了，赞一个!',
    likeCount: 812,
  },
  {
    title: '这款在线绘图软件真是良心之作，能满足我大部分工作需求，而且还是国产的，要继续加油哦！',
    likeCount: 776,
  },
  {
    title: '建议新增添加自定义组件区域，用于存放自己常用的绘图组件，包括系统预置组件或者自定义图形组件等等',
    likeCount: 686,
  },
  { title: '能不能把绘图数据存储到云端，这样使用起来更方便', likeCount: 271 },
  {
    title:
      '连线风格真丰富，而且可以灵活切换，真不错！不过我发现了一个小问题，二次贝塞尔宽曲线两条边好像被重叠了，能尽快修改好吗？',
    likeCount: 128,
  },
]

export interface Article extends Tutorial, Likeable {
  type: Phrase
  cover: string
  intro: Phrase
  time: string
}

export const articles = (): Article[] => [
  {
    type: '使用简介',
    title: 'ZORVA在线画图是如何惊艳到你的?',
    intro:
      'ZORVA是一款支持低代码(lowcode)的免费在线画图工具。可用于绘制架构图、流程图、UML、网络拓扑图、韦恩图、鱼骨图、思维导图、BPMN等，并且支持对象建模、数据库建模、代码/脚本生成。',
    page: 'DrawingIntroDemo',
    cover: 'intro/cover.png',
    viewCount: 2659,
    likeCount: 408,
    time: '2023-02-18',
  },
  {
    type: '使用简介',
    title: 'ZORVA绘图元素简单介绍',
    intro: '对绘图组件进行简单介绍，包括绘图元素、连接机制、绘图模式、常用功能说明等等',
    page: 'DrawingElementDemo',
    cover: 'DrawingElementDemo/cover.jpeg',
    viewCount: 1258,
    likeCount: 27,
    time: '2023-02-02',
  },
  {
    type: '使用教程',
    title: '画图工作空间功能分布讲解',
    intro: '对画图工作空间内的工具、菜单、元素等功能进行简单介绍，用于快速解锁更多绘图技能！',
    page: 'DrawingWorkspaceDemo',
    cover: 'DrawingWorkspaceDemo/drawWorkspace.jpg',
    viewCount: 3289,
    likeCount: 19,
    time: '2023-02-02',
  },
  {
    type: '低代码',
    title: '如何使用ZORVA生成代码和脚本？',
    intro: 'ZORVA目前提供了UML类图、数据库模型图进行建模，可以直接生成、预览、下载代码和SQL',
    page: 'LowCodeDemo',
    cover: 'LowCodeDemo/LowCode.png',
    viewCount: 256,
    likeCount: 28,
    time: '2023-02-03',
  },
  {
    type: '使用教程',
    title: '流程图绘制示例',
    intro: '流程图绘制的基本要素，便捷的绘制简洁明了通俗易懂的流程图，常用绘图技巧讲解等等',
    page: 'ProcessDemo',
    cover: 'ProcessDemo/cover.png',
    viewCount: 662,
    likeCount: 21,
    time: '2023-02-04',
  },
  {
    type: '数据库建模',
    title: '数据库模型图的使用',
    intro:
      '数据库表结构设计，字段类型、长度、名字、编码、注释、默认值、限制条件和索引的配置，以图形方式展示，可以生成SQL脚本，也可以生成对象实体代码，还可转成类图进一步细化设计',
    page: 'DatabaseModelDemo',
    cover: 'DatabaseModelDemo/cover.png',
    viewCount: 712,
    likeCount: 67,
    time: '2023-02-04',
  },
  {
    type: '对象建模',
    title: '类图应该怎么设计?',
    intro:
      'UML类图的设计（代码框架结构、接口、类、关系等）、代码的生成、数据库脚本的生成、类图转数据库模型图等等',
    page: 'ObjectModelDemo',
    cover: 'ObjectModelDemo/cover.png',
    viewCount: 159,
    likeCount: 25,
    time: '2023-02-04',
  },
  {
    type: '使用教程',
    title: 'UML时序图绘制教程',
    intro: '常用绘图技巧普及，时序图常用组件作用讲解，美化绘图等技巧说明',
    page: 'SequenceDiagramDemo',
    cover: 'SequenceDiagramDemo/cover.png',
    viewCount: 2542,
    likeCount: 156,
    time: '2023-02-04',
  },
  {
    type: '使用教程',
    title: '如何使用数学表达式LaTeX',
    intro: '绘图中添加数学表达式，需要启用LaTeX支持',
    page: 'LaTeXDemo',
    cover: 'LaTeXDemo/cover.png',
    viewCount: 1542,
    likeCount: 278,
    time: '2023-02-05',
  },
  {
    type: '使用教程',
    title: '艺术范十足的手绘风',
    intro: '手绘/草图风格绘图使用示例',
    page: 'SketchDrawingDemo',
    cover: 'sketchDrawing/cover.png',
    viewCount: 2156,
    likeCount: 127,
    time: '2023-03-02',
  },
]
