import { createApp } from 'vue'
import AppRoot from './AppRoot.vue'

/** The application: the entry completes and mounts it. */
export const GlobalApp = createApp(AppRoot)
