// A double-click means what lies there, not the dots and handles that its first click brings up over it.
import type { DrawCanvas } from '@/canvas'
import { isDot, lineTargetOf } from '@/lines'
import { isHandle } from '@/nodes'

const covers = (target: EventTarget | null) => isDot(target) || isHandle(target)

export function doubleClicks(canvas: DrawCanvas) {
  let pressed: EventTarget | null = null
  let meant: Element | undefined

  /** What lies under the pointer; right beside a step, the line there, else the step. */
  function under({ clientX, clientY, target }: MouseEvent): Element | undefined {
    const layer = canvas.lineLineInstance
    const { page } = layer!
    // Its lines let the pointer through while the dots of a step show.
    layer!.hover.leave()
    const below = document.elementsFromPoint(clientX, clientY).find((element) => !covers(element))
    if (below && page.elementOf(below)) return below
    const step = page.elementOf(target) ?? page.elementOf(pressed)
    return page.lineAt({ clientX, clientY }) ?? (step && page.nodeElement(step.id))
  }

  return {
    press(event: MouseEvent) {
      if (event.detail < 2) pressed = event.target
    },
    click(event: MouseEvent) {
      const { detail, target } = event
      if (detail !== 2 || ![pressed, target].some((one) => covers(one) || lineTargetOf(one))) return
      meant = under(event)
      // Where the two clicks hit different things, the browser tells of no double-click.
      setTimeout(() => {
        const element = meant
        meant = undefined
        element?.dispatchEvent(new MouseEvent('dblclick', event))
      })
    },
    doubleClick(event: MouseEvent) {
      if (!meant || !event.isTrusted) return
      if (event.target === meant) meant = undefined
      else event.stopPropagation()
    },
  }
}
