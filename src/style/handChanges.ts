// Changes that follow a hand: a drag in a colour picker, a slider, a text being typed. The drawing shows the latest one
// at each frame, and one undo takes back all of them.
import type { DrawCanvas } from '@/canvas'
import { Debouncer } from '@/base/timing'
import { NodeEvent } from '@/model'

type Change = (canvas: DrawCanvas) => void

let frame = 0
let latest: { canvas: DrawCanvas; change: Change } | undefined
/** The canvas whose changes are not all in its history and store. */
let changed: DrawCanvas | undefined
/** The hand's changes have a step of the history already. */
let noted = false

/** A hand that pauses must not lose anything either. */
const noteSoon = Debouncer.use(note, 500)

function apply() {
  cancelAnimationFrame(frame)
  frame = 0
  if (!latest) return
  const { canvas, change } = latest
  latest = undefined
  canvas.build(() => change(canvas))
  changed = canvas
  noteSoon()
}

function note() {
  if (!changed) return
  const canvas = changed
  changed = undefined
  if (!canvas.closed) canvas.emit(NodeEvent.PROCESS_DATA_UPDATE, { amend: noted })
  noted = true
}

/** Makes a change at the next frame, unless a later one takes its place. */
export function followHand(canvas: DrawCanvas, change: Change) {
  latest = { canvas, change }
  frame ||= requestAnimationFrame(apply)
}

/** The hand has let go: what comes next is another step. */
export function settle() {
  apply()
  note()
  noted = false
}
