import { getCurrentInstance } from 'vue'
import { FlowFactory } from '@/canvas'
import { registerIconViews } from '@/icons'
import { initDrawComponents } from '@/views'

/** Sets up what a page needs that shows drawings by itself. */
export function setUpDrawing(): FlowFactory {
  const { app } = getCurrentInstance()!.appContext
  FlowFactory.factory ??= new FlowFactory()
  initDrawComponents(app)
  registerIconViews(app)
  return FlowFactory.factory
}
