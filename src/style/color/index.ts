import type { App } from 'vue'
import ColorPicker from './ColorPicker.vue'

/** Makes the colour picker usable by name. */
export const install = (app: App) => void app.component('ColorPicker', ColorPicker)

export { ColorPicker }
