import { reactive } from 'vue'
import { FlowFactory } from '@/canvas'

/** The dialogs that commands open. Those for a new drawing and for settings follow the canvas manager's flags. */
export type DialogName = 'openRecent' | 'manageDrawings' | 'saveImage' | 'nodeSize' | 'help' | 'reward'

export const dialogs = reactive({
  open: undefined as DialogName | undefined,
  helpTab: '1',
  settingsTab: '1',
})

export function openDialog(name: DialogName) {
  dialogs.open = name
}

export function openHelp(tab: string) {
  dialogs.helpTab = tab
  openDialog('help')
}

export function openSettings(tab: string) {
  dialogs.settingsTab = tab
  FlowFactory.factory.manageData.settingShow = true
}
