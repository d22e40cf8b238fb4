/**
 * While a text is being composed its keys are for the input method: Enter takes a word and Escape drops it. Nothing on
 * the page hears of them, or they would leave fields and close dialogs.
 */
export function leaveKeysToInputMethod() {
  addEventListener('keydown', (event) => event.isComposing && event.stopImmediatePropagation(), true)
}
