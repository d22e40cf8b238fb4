const dialogAt = (target: EventTarget | null) => (target as Element | null)?.closest?.('.el-overlay') ?? null

/**
 * A double-click means what its first press hit: the second neither closes the dialog that the first one opened nor
 * hits what lay under one that it closed.
 */
export function keepDoubleClicksTogether() {
  let began: Element | null = null
  const check = (event: MouseEvent) => {
    const dialog = dialogAt(event.target)
    if (event.detail < 2) {
      if (event.type === 'mousedown') began = dialog
    } else if (dialog !== began) {
      event.stopImmediatePropagation()
      event.preventDefault()
    }
  }
  document.addEventListener('mousedown', check, true)
  document.addEventListener('click', check, true)
}
