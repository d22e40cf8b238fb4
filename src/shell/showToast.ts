import 'element-plus/es/components/message/style/css'
import { ElMessage, type MessageHandler, type MessageOptions } from 'element-plus'
import { h } from 'vue'
import type { ToastAction, ToastKind } from '@/base/toast'

const shown: MessageHandler[] = []

/**
 * Two at most: a third takes the place of the oldest. What only says that all went well makes way for the next press,
 * which may open a list there. One that stays does so until its user closes it, and one that offers something until it
 * can be read and reached.
 */
export function showToast(type: ToastKind, message: string, lasting?: ToastAction | 'stays') {
  if (lasting === 'stays') return showLasting({ type, message, showClose: true })
  if (lasting) return showOffer(type, message, lasting)
  if (shown.length >= 2) shown[0]!.close()
  const toast = ElMessage({
    type,
    message,
    offset: 100,
    duration: 2000,
    customClass: 'passing',
    onClose() {
      shown.splice(shown.indexOf(toast), 1)
      document.removeEventListener('pointerdown', toast.close, true)
    },
  })
  shown.push(toast)
  if (type === 'success') document.addEventListener('pointerdown', toast.close, true)
}

function showOffer(type: ToastKind, message: string, { name, run }: ToastAction) {
  const take = () => {
    close()
    run()
  }
  const button = () => h('button', { type: 'button', class: 'offer', onClickOnce: take }, name)
  const close = showLasting({ type, message: () => h('span', [message, button()]) }, Date.now() + 10_000)
}

let escaping = false

function noteEscape({ key }: KeyboardEvent) {
  escaping = key === 'Escape'
  setTimeout(() => (escaping = false))
}

/** The kit closes messages by Escape, which is meant for something else: one that lasts comes back at once. */
function showLasting(options: MessageOptions, until?: number): () => void {
  document.addEventListener('keydown', noteEscape, true)
  let toast: MessageHandler
  let closed = false
  const show = () => {
    if (closed) return
    const duration = until ? Math.max(until - Date.now(), 1) : 0
    const onClose = () => void (escaping && setTimeout(show))
    toast = ElMessage({ ...options, offset: 100, duration, onClose })
  }
  show()
  return () => {
    closed = true
    toast.close()
  }
}
