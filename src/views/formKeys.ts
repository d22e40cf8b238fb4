/** Enter in a field saves its form, unless it chooses from an open list, presses a button or ends a composed word. */
export function saveOnEnter(event: KeyboardEvent, save: () => void) {
  const field = event.target as HTMLElement
  if (event.isComposing || event.shiftKey || field.ariaExpanded === 'true' || field.closest('button')) return
  event.preventDefault()
  event.stopPropagation()
  save()
}
