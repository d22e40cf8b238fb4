import { FlowFactory } from '@/canvas'
import { OPENED_CANVAS } from '@/shell/keys'

const idsOf = (text: string | null): string[] => {
  try {
    const ids = JSON.parse(text ?? '')
    return Array.isArray(ids) ? ids : []
  } catch {
    return []
  }
}

/** Follows which drawings other windows have open, and takes back this window's list when it goes. */
export function watchOtherWindows() {
  const { factory } = FlowFactory
  const changed = ({ key, oldValue, newValue }: StorageEvent) => {
    if (key !== OPENED_CANVAS) return
    const opened = idsOf(newValue)
    factory.mergeOpenedCanvasIds(
      opened,
      idsOf(oldValue).filter((id) => !opened.includes(id)),
    )
  }
  const leave = () => factory.clearActiveCanvas()
  // A page that the browser has kept comes back without its tabs.
  const comeBack = ({ persisted }: PageTransitionEvent) => persisted && location.reload()
  addEventListener('storage', changed)
  addEventListener('pagehide', leave)
  addEventListener('pageshow', comeBack)
  return () => {
    removeEventListener('storage', changed)
    removeEventListener('pagehide', leave)
    removeEventListener('pageshow', comeBack)
  }
}
