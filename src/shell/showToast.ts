import 'element-plus/es/components/message/style/css'
import { ElMessage, type MessageHandler, type MessageOptions } from 'element-plus'
import { h } from 'vue'
import type { ToastAction, ToastKind } from '@/base/toast'

interface Toast {
  message: string
  close: () => void
}
let shown: Toast[] = []

const TOP = 100
/** What can be pressed keeps off what else can be: on the site it stands in the header's middle, or below a full header. */
function topOfLasting(): number {
  if (!document.querySelector('.frame > header')) return TOP
  return innerWidth < 1100 ? 58 : 6
}
/** So far from the middle of its place a short message may reach. */
const REACH = { x: 250, y: 50 }
let press: MouseEvent | undefined
document.addEventListener('pointerdown', (event) => (press = event), true)

/** A message mostly answers a press: it stands below what was pressed rather than on it. */
function topOfNext(): number {
  if (!press) return TOP
  const { clientX, clientY } = press
  const isUnder = Math.abs(clientX - innerWidth / 2) < REACH.x && Math.abs(clientY - TOP) < REACH.y
  return isUnder ? clientY + REACH.y : TOP
}

/**
 * Two at most: a third takes the place of the oldest, and one that says the same that of the one before. What only says
 * that all went well makes way for the next press, which may open a list there. One that stays does so until its user
 * closes it, and one that offers something until it can be read and reached.
 */
export function showToast(type: ToastKind, message: string, lasting?: ToastAction | 'stays') {
  if (lasting === 'stays') return showLasting({ type, message, showClose: true })
  if (lasting) return showOffer(type, message, lasting)
  const former =
    shown.find((toast) => toast.message === message) ?? (shown.length >= 2 ? shown[0] : undefined)
  former?.close()
  const { close } = ElMessage({
    type,
    message,
    offset: topOfNext(),
    duration: 2000,
    customClass: 'passing',
    onClose: () => forget(toast),
  })
  const toast = { message, close: () => (forget(toast), close()) }
  shown.push(toast)
  if (type === 'success') document.addEventListener('pointerdown', toast.close, true)
}

function forget(toast: Toast) {
  shown = shown.filter((other) => other !== toast)
  document.removeEventListener('pointerdown', toast.close, true)
}

function showOffer(type: ToastKind, message: string, { name, run, until, stays }: ToastAction) {
  const take = () => {
    close()
    run()
  }
  const button = () => h('button', { type: 'button', class: 'offer', onClickOnce: take }, name)
  const offer = { type, message: () => h('span', [message, button()]), showClose: stays }
  // What the user wants back is nowhere else.
  const leaving = (event: Event) => event.preventDefault()
  if (stays) addEventListener('beforeunload', leaving)
  const gone = () => removeEventListener('beforeunload', leaving)
  const close = showLasting(offer, stays ? undefined : Date.now() + 10_000, gone)
  until?.addEventListener('abort', close)
}

let escaping = false
document.addEventListener(
  'keydown',
  ({ key }) => {
    escaping = key === 'Escape'
    setTimeout(() => (escaping = false))
  },
  true,
)

/** The kit closes messages by Escape, which is meant for something else: one that lasts comes back at once. */
function showLasting(options: MessageOptions, until?: number, gone = () => {}): () => void {
  let toast: MessageHandler
  let closed = false
  const show = () => {
    if (closed) return
    const duration = until ? Math.max(until - Date.now(), 1) : 0
    const onClose = () => void (escaping && !closed ? setTimeout(show) : gone())
    toast = ElMessage({ ...options, offset: topOfLasting(), duration, onClose })
  }
  show()
  return () => {
    closed = true
    toast.close()
  }
}
