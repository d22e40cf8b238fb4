/**
 * Enter in a field saves its form and Escape leaves it. An open list and a button have their own use for these keys.
 */
export function answerFormKeys(event: KeyboardEvent, save: () => void, leave: () => void) {
  const field = event.target as HTMLElement
  if (event.shiftKey || field.matches('[role="combobox"][aria-expanded="true"]')) return
  const saves = event.key === 'Enter' && !field.closest('button')
  if (!saves && event.key !== 'Escape') return
  event.preventDefault()
  event.stopPropagation()
  if (saves) save()
  else leave()
}
