// The drawing code is large and arrives with the first screen that draws.
import { GlobalApp } from './app'

/** The page's one canvas manager. */
export async function loadFlowFactory() {
  const { FlowFactory } = await import('@/canvas')
  return (FlowFactory.factory ??= new FlowFactory())
}

/** Loads a screen that draws, after everything it draws with. */
export function drawingScreen<T>(load: () => Promise<T>) {
  return async () => {
    const [{ initDrawComponents }, { registerIconViews }] = await Promise.all([
      import('@/views'),
      import('@/icons'),
      loadFlowFactory(),
    ])
    initDrawComponents(GlobalApp)
    registerIconViews(GlobalApp)
    return load()
  }
}
