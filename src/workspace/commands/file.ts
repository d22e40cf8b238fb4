/*
 * Defines the commands that concern a drawing as a whole: creating, finding, naming, saving,
 * importing and exporting it. They open a dialog or call the canvas directly, and all of them set
 * writesOn, so a text being written isn't interrupted.
 */
import { table } from './Command'
import { openDialog, openSettings } from './dialogs'
import { importAsTab } from './importDrawing'

export const fileCommands = table({
  newDrawing: {
    name: '新建',
    icon: 'file-new',
    key: 'Ctl + M',
    whileEditing: true,
    writesOn: true,
    // Raises a flag of the canvas manager instead of calling openDialog; the value of the
    // assignment is of no use.
    run: ({ canvas }) => (canvas.factory.manageData.addNewCanvasShow = true),
  },
  openRecent: {
    name: '打开最近使用',
    icon: 'recent',
    writesOn: true,
    run: () => openDialog('openRecent'),
  },
  manageDrawings: {
    name: '管理已缓存的设计稿',
    icon: 'archive',
    writesOn: true,
    run: () => openDialog('manageDrawings'),
  },
  rename: {
    name: '重命名设计图',
    icon: 'rename',
    key: 'Ctl + R',
    whileEditing: true,
    writesOn: true,
    run: () => openSettings('1'),
  },
  save: {
    name: '保存',
    icon: 'save',
    key: 'Ctl + S',
    whileEditing: true,
    writesOn: true,
    // Not marked signedIn, so guests can save too.
    run: ({ canvas }) => canvas.save(),
  },
  saveImage: {
    name: '保存为图片',
    short: '下载',
    icon: 'save-image',
    key: 'Ctl + D',
    whileEditing: true,
    writesOn: true,
    signedIn: true,
    run: () => openDialog('saveImage'),
    // The key skips the dialog and downloads at once with the default setting.
    runByKey: ({ canvas }) => canvas.convertToImgAndDownload('default'),
  },
  importDrawing: {
    name: '导入设计稿',
    short: '导入',
    icon: 'import',
    key: 'Ctl + I',
    whileEditing: true,
    writesOn: true,
    signedIn: true,
    run: importAsTab,
  },
  exportDrawing: {
    name: '导出设计稿',
    short: '导出',
    icon: 'export',
    key: 'Ctl + E',
    whileEditing: true,
    writesOn: true,
    signedIn: true,
    run: ({ canvas }) => canvas.export(),
  },
})
