import type { Phrase } from '@/plugins/locales'

// What the community page shows beside the articles of the guide.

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

export interface Comment {
  title: Phrase
  likeCount: number
  liked?: boolean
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
