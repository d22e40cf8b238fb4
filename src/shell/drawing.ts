// The drawing code is large and arrives with the first screen that draws.
import { t } from '@/plugins/locales'
import { GlobalApp } from './app'
import { toast } from './toast'

/** The page's one canvas manager. */
export async function loadFlowFactory() {
  const { FlowFactory } = await import('@/canvas')
  return (FlowFactory.factory ??= new FlowFactory())
}

const unsupported = '浏览器不支持某些画图组件，加载失败，请使用新版Chrome或者Firefox浏览器！'

/** Loads a screen that draws, after everything it draws with. Where that fails the screen still gets its try. */
export function drawingScreen<T>(load: () => Promise<T>) {
  return async () => {
    try {
      const [{ initDrawComponents }, { registerIconViews }] = await Promise.all([
        import('@/views'),
        import('@/icons'),
        loadFlowFactory(),
      ])
      initDrawComponents(GlobalApp)
      registerIconViews(GlobalApp)
    } catch (error) {
      console.error(error)
      toast.warning(t(unsupported))
    }
    return load()
  }
}
