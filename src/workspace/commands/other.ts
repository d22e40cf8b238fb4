// Code, settings and help.
import { hasScreen, openScreen } from '@/shell/router'
import { type Command, table } from './Command'
import { classToDatabase, databaseToClass } from './convertModel'
import { openDialog, openHelp, openSettings } from './dialogs'

const screen = (route: string, name: string, icon: string, tip?: string): Command => ({
  name,
  icon,
  tip,
  ready: () => hasScreen(route),
  run: () => openScreen(route),
})

export const otherCommands = table({
  previewCode: { name: '代码预览', icon: 'code', tip: 'uml类图可生成代码' },
  downloadCode: { name: '代码下载', icon: 'download', tip: 'uml类图生成代码，打包下载' },
  previewSql: { name: 'SQL预览', icon: 'sql', tip: '数据库模型图可生成脚本' },
  downloadSql: { name: 'SQL下载', icon: 'download', tip: '数据库模型图生成脚本，打包下载' },
  classToDatabase,
  databaseToClass,
  runCode: screen(
    'RunCodeOnline',
    '在线编码运行',
    'run',
    '测试代码片段的小工具，目前支持TypeScript和JavaScript语言.',
  ),

  settings: { name: '当前设置', icon: 'settings', run: () => openSettings('1') },
  allSettings: { name: '全局设置', icon: 'settings-all', run: () => openSettings('2') },

  intro: { name: '简介', icon: 'info', run: () => openHelp('1') },
  quickStart: screen('QuickStart', '简易使用说明', 'book'),
  features: { name: '功能清单', icon: 'list', run: () => openHelp('2') },
  shortcuts: { name: '快捷键', icon: 'keyboard', run: () => openHelp('3') },
  examples: { name: '作品示例', icon: 'image' },
  reward: { name: '打赏', icon: 'reward', run: () => openDialog('reward') },
  aboutUs: screen('AboutUs', '关于我们', 'user'),
  feedback: screen('Feedback', '意见反馈', 'message'),
})
