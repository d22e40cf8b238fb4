import 'element-plus/es/components/message/style/css'
import { ElMessage, type MessageHandler } from 'element-plus'
import type { ToastKind } from '@/base/toast'

const shown: MessageHandler[] = []

/**
 * Two at most: a third takes the place of the oldest. What only says that all went well makes way for the next press,
 * which may open a list there. One that stays does so until its user closes it.
 */
export function showToast(type: ToastKind, message: string, stays = false) {
  if (stays) return void ElMessage({ type, message, offset: 100, duration: 0, showClose: true })
  if (shown.length >= 2) shown[0]!.close()
  const toast = ElMessage({
    type,
    message,
    offset: 100,
    duration: 2000,
    onClose() {
      shown.splice(shown.indexOf(toast), 1)
      document.removeEventListener('pointerdown', toast.close, true)
    },
  })
  shown.push(toast)
  if (type === 'success') document.addEventListener('pointerdown', toast.close, true)
}
