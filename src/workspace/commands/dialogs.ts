import { reactive } from 'vue'
import { FlowFactory } from '@/canvas'
import type { FlowNode } from '@/nodes'

/** The dialogs that commands open. Those for a new drawing and for settings follow the canvas manager's flags. */
export type DialogName =
  | 'openRecent'
  | 'manageDrawings'
  | 'saveImage'
  | 'saveImageFromBar'
  | 'nodeSize'
  | 'codePreview'
  | 'sqlPreview'
  | 'codeDownload'
  | 'sqlDownload'
  | 'help'
  | 'reward'

export const dialogs = reactive({
  open: undefined as DialogName | undefined,
  /** The one class or table that a preview is of. */
  previewNode: undefined as string | undefined,
  helpTab: '1',
  settingsTab: '1',
})

export function openDialog(name: DialogName) {
  dialogs.open = name
  dialogs.previewNode = undefined
}

export function openPreview(name: 'codePreview' | 'sqlPreview', node: FlowNode) {
  openDialog(name)
  dialogs.previewNode = node.id
}

export function openHelp(tab: string) {
  dialogs.helpTab = tab
  openDialog('help')
}

export function openSettings(tab: string) {
  dialogs.settingsTab = tab
  FlowFactory.factory.manageData.settingShow = true
}
