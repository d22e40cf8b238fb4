// Source code and SQL.
import { openScreen } from '@/shell/router'
import type { Phrase } from '@/plugins/locales'
import { type Command, table } from './Command'
import { classToDatabase, databaseToClass } from './convertModel'
import { type DialogName, openDialog } from './dialogs'
import { hasModels } from './rules'

/**
 * Gives the four dialogs the same two conditions: a signed-in user and a drawing that has models.
 */
const open = (dialog: DialogName, name: Phrase, icon: string, tip: Phrase): Command => ({
  name,
  icon,
  tip,
  signedIn: true,
  ready: hasModels,
  // openDialog also clears previewNode, so the dialog covers the whole drawing even if a single
  // class was previewed before.
  run: () => openDialog(dialog),
})

export const codeCommands = table({
  previewCode: open('codePreview', '代码预览', 'code', 'uml类图可生成代码'),
  downloadCode: open('codeDownload', '代码下载', 'download', 'uml类图生成代码，打包下载'),
  previewSql: open('sqlPreview', 'SQL预览', 'sql', '数据库模型图可生成脚本'),
  downloadSql: open('sqlDownload', 'SQL下载', 'download', '数据库模型图生成脚本，打包下载'),
  classToDatabase,
  databaseToClass,
  runCode: {
    name: '在线编码运行',
    icon: 'run',
    tip: '测试代码片段的小工具，目前支持TypeScript和JavaScript语言.',
    // Has neither signedIn nor ready, so guests can use it from whatever drawing is open.
    run: () => openScreen('RunCodeOnline'),
  },
})
