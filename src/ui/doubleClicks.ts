const closest = (target: EventTarget | null, selector: string) =>
  (target as Element | null)?.closest?.(selector) ?? null
const dialogAt = (target: EventTarget | null) => closest(target, '.el-overlay')
const buttonAt = (target: EventTarget | null) => closest(target, 'button, [role=menuitem]')
const isOver = (button: Element) => !button.isConnected || !!button.closest('.el-dropdown-menu')

/**
 * A double-click means what its first press hit: the second neither closes the dialog that the first one opened nor
 * hits what lay under one that it closed. A menu is chosen from once, also while it fades, whatever lies under it; and
 * where a list closes up because the first removed something, the next button that slides under the pointer isn't meant
 * either.
 */
export function keepDoubleClicksTogether() {
  let began: Element | null = null
  let pressed: Element | null = null
  const check = (event: MouseEvent) => {
    const { target, type, detail } = event
    const dialog = dialogAt(target)
    if (detail < 2) {
      if (type === 'mousedown') [began, pressed] = [dialog, buttonAt(target)]
    } else if (
      dialog !== began ||
      (pressed && isOver(pressed) && (pressed.matches('[role=menuitem]') || buttonAt(target)))
    ) {
      event.stopImmediatePropagation()
      event.preventDefault()
    }
  }
  document.addEventListener('mousedown', check, true)
  document.addEventListener('click', check, true)
}
