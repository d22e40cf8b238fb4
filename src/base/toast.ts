export type ToastKind = 'info' | 'success' | 'warning' | 'error'

let show: (kind: ToastKind, text: string, stays?: boolean) => void = (kind, text) =>
  console.warn(`${kind}: ${text}`)

/** The entry sets how the page shows a toast; until then they go to the console. */
export function setToast(shown: typeof show) {
  show = shown
}

/** Short messages at the top of the page. They take translated texts. */
export const toast = {
  info: (text: string) => show('info', text),
  success: (text: string) => show('success', text),
  warning: (text: string, stays?: boolean) => show('warning', text, stays),
  error: (text: string) => show('error', text),
}
