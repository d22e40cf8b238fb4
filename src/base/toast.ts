export type ToastKind = 'info' | 'success' | 'warning' | 'error'

/** What a message offers to do, as long as it stands. */
export interface ToastAction {
  name: string
  run: () => void
  /** Ends the offer before its time. */
  until?: AbortSignal
  /** It stands until its reader closes it. */
  stays?: boolean
}

/** Most messages go by themselves after a moment; one that stays is closed by its reader. */
type Told = [text: string, lasting?: ToastAction | 'stays']

let show: (kind: ToastKind, ...told: Told) => void = (kind, text) => console.warn(`${kind}: ${text}`)

/** The entry sets how the page shows a toast; until then they go to the console. */
export function setToast(shown: typeof show) {
  show = shown
}

/** Short messages at the top of the page. They take translated texts. */
export const toast = {
  info: (...told: Told) => show('info', ...told),
  success: (...told: Told) => show('success', ...told),
  warning: (...told: Told) => show('warning', ...told),
  error: (...told: Told) => show('error', ...told),
}
