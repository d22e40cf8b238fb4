/** A menu that closes gives the focus back to its button, but not when a dialog that it has opened has it by now. */
export function leaveFocusToDialogs() {
  const released = (event: Event) => {
    const dialog = document.activeElement?.closest('[role="dialog"]')
    if (dialog && !dialog.contains(event.target as Node)) event.preventDefault()
  }
  document.addEventListener('focus-trap.focus-after-released', released, true)
}
