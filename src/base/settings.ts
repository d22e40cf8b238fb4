import { reactive } from 'vue'
import { SETTINGS } from './keys'
import { LocalStore } from './storage'

/** The view of a new canvas. */
export const canvasViewDefaults = {
  width: 1050,
  height: 1500,
  scale: 1,
  viewHeight: 100,
  viewWidth: 100,
  spaceDistance: 50,
  revertMaxStep: 28,
  borderDistancePercent: 10,
  showPreview: true,
}

const defaults = {
  /** Drawings kept in the browser's storage; beyond it the longest unchanged ones go. Not on the desktop. */
  maxCanvasCount: 20,
  autoSaveTimer: false,
  /** Selecting a node or a line opens the style pane. */
  selectOpenStylePane: false,
  /** The canvas grows and shrinks with its content. */
  autoResize: true,
  minWidth: 600,
  minHeight: 800,
  maxWidth: 10000,
  maxHeight: 10000,
  width: canvasViewDefaults.width,
  height: canvasViewDefaults.height,
  /** Margin around the content when the canvas is cropped to it. */
  spaceDistance: canvasViewDefaults.spaceDistance,
  /** Steps that can be undone. */
  revertMaxStep: canvasViewDefaults.revertMaxStep,
  /** Width, in percent of a node's size, of the band along its border where the pointer starts a line. */
  borderDistancePercent: canvasViewDefaults.borderDistancePercent,
  showPreview: canvasViewDefaults.showPreview,
  /** The user picks a line's anchor point by hand, along the border of the target node. */
  enableMouseMoveSelectDynamicConnector: true,
  /** A node dropped onto a container becomes its child. */
  enableAutoAddNodeToContainer: true,
}

export type Settings = typeof defaults

/** Settings that stored records of earlier versions may lack. */
const completed = [
  'showPreview',
  'maxCanvasCount',
  'maxWidth',
  'maxHeight',
  'minWidth',
  'minHeight',
  'enableMouseMoveSelectDynamicConnector',
  'enableAutoAddNodeToContainer',
] as const

export class EditorSettings {
  /** The settings in force; readers take them from here at the moment of use. */
  static defaultSettings: Settings = EditorSettings.init()

  static init(): Settings {
    const stored = LocalStore.get(SETTINGS)
    const settings: Settings = stored && typeof stored === 'object' ? stored : { ...defaults }
    settings.borderDistancePercent ||= defaults.borderDistancePercent
    for (const key of completed) Object.assign(settings, { [key]: settings[key] ?? defaults[key] })
    LocalStore.set(SETTINGS, settings)
    return (EditorSettings.defaultSettings = reactive(settings))
  }

  /** A copy to work on, with the defaults of what old stored records lack. */
  static copy(): Settings {
    return { ...defaults, ...EditorSettings.defaultSettings }
  }

  static update() {
    return LocalStore.set(SETTINGS, EditorSettings.defaultSettings)
  }
}
