import 'element-plus/es/components/message/style/css'
import { ElMessage, type MessageHandler } from 'element-plus'
import { h } from 'vue'
import type { ToastAction, ToastKind } from '@/base/toast'

const shown: MessageHandler[] = []

/**
 * Two at most: a third takes the place of the oldest. What only says that all went well makes way for the next press,
 * which may open a list there. One that stays does so until its user closes it, and one that offers something until it
 * can be read and reached.
 */
export function showToast(type: ToastKind, message: string, lasting?: ToastAction | 'stays') {
  if (lasting === 'stays') return void ElMessage({ type, message, offset: 100, duration: 0, showClose: true })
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
    toast.close()
    run()
  }
  const button = h('button', { type: 'button', class: 'offer', onClickOnce: take }, name)
  const toast = ElMessage({ type, message: h('span', [message, button]), offset: 100, duration: 10_000 })
}
