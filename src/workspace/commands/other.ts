// Settings and help.
import { openScreen } from '@/shell/router'
import type { Phrase } from '@/plugins/locales'
import { type Command, table } from './Command'
import { openDialog, openHelp, openSettings } from './dialogs'

/**
 * Without `suits` or `ready`, isOffered holds for these commands at any place. With writesOn,
 * runCommand doesn't end a text that is being written on the canvas.
 */
const look = (name: Phrase, icon: string, run: () => unknown): Command => ({
  name,
  icon,
  writesOn: true,
  run,
})

/**
 * The actions here take no place, yet runCommand without a given place still does nothing when no
 * canvas is in front.
 */
export const otherCommands = table({
  settings: look('当前设置', 'settings', () => openSettings('1')),
  allSettings: look('全局设置', 'settings-all', () => openSettings('2')),

  intro: look('简介', 'info', () => openHelp('1')),
  quickStart: look('简易使用说明', 'book', () => openScreen('QuickStart')),
  features: look('功能清单', 'list', () => openHelp('2')),
  shortcuts: look('快捷键', 'keyboard', () => openHelp('3')),
  examples: look('作品示例', 'image', () => openHelp('4')),
  reward: look('打赏', 'reward', () => openDialog('reward')),
  aboutUs: look('关于我们', 'user', () => openScreen('AboutUs')),
  feedback: look('意见反馈', 'message', () => openScreen('Feedback')),
})
