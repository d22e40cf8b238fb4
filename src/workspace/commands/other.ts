// Settings and help.
import { openScreen } from '@/shell/router'
import type { Phrase } from '@/plugins/locales'
import { type Command, table } from './Command'
import { openDialog, openHelp, openSettings } from './dialogs'

const screen = (route: string, name: Phrase, icon: string): Command => ({
  name,
  icon,
  run: () => openScreen(route),
})

export const otherCommands = table({
  settings: { name: '当前设置', icon: 'settings', run: () => openSettings('1') },
  allSettings: { name: '全局设置', icon: 'settings-all', run: () => openSettings('2') },

  intro: { name: '简介', icon: 'info', run: () => openHelp('1') },
  quickStart: screen('QuickStart', '简易使用说明', 'book'),
  features: { name: '功能清单', icon: 'list', run: () => openHelp('2') },
  shortcuts: { name: '快捷键', icon: 'keyboard', run: () => openHelp('3') },
  examples: { name: '作品示例', icon: 'image', run: () => openHelp('4') },
  reward: { name: '打赏', icon: 'reward', run: () => openDialog('reward') },
  aboutUs: screen('AboutUs', '关于我们', 'user'),
  feedback: screen('Feedback', '意见反馈', 'message'),
})
