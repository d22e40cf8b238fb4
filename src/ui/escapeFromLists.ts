/** The kit's lists keep Escape to themselves, even while they are closed: a dialog that they stand in gets it back. */
export function letEscapeOutOfLists() {
  const closedList = '[role="combobox"][aria-expanded="false"]'
  const pass = (event: KeyboardEvent) => {
    const list = event.target as Element
    if (event.key !== 'Escape' || !list.matches?.(closedList)) return
    const dialog = list.closest('[role="dialog"]')
    if (!dialog) return
    event.stopImmediatePropagation()
    dialog.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', code: 'Escape', bubbles: true }))
  }
  document.addEventListener('keydown', pass, true)
}
