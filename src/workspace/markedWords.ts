import type { DrawCanvas } from '@/canvas'

/** Whether words are marked in a field. A text that is marked as a whole was only just opened. */
export const marksWords = ({ value, selectionStart: from, selectionEnd: to }: HTMLInputElement) =>
  !!value && from !== to && to! - from! < value.length

/** Does something with the words that are marked in the text being written, if there are any. */
export function editMarkedWords({ writing }: DrawCanvas, action: 'cut' | 'copy' | 'delete'): boolean {
  const field = writing.value?.field?.input as HTMLInputElement | undefined
  if (!field || !marksWords(field)) return false
  field.focus()
  return document.execCommand(action)
}

/** Puts the text that the system's clipboard holds where one is being written. */
export async function pasteIntoText({ writing }: DrawCanvas): Promise<boolean> {
  const field = writing.value?.field?.input
  const text = field && (await navigator.clipboard?.readText().catch(() => ''))
  if (!text) return false
  field.focus()
  return document.execCommand('insertText', false, text)
}
