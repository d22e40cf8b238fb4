// Changes that follow a hand: a drag in a colour picker, a slider, a text being typed. The drawing shows the latest one
// at each frame, and one undo takes back all of them.
import { nextTick } from 'vue'
import { type DrawCanvas, type Snapshot, updateCanvasData } from '@/canvas'
import { Debouncer } from '@/base/timing'
import { NodeEvent } from '@/model'

type Change = (canvas: DrawCanvas) => void

let frame = 0
let latest: { canvas: DrawCanvas; change: Change } | undefined
/** The canvas whose changes are not all in its history and store. */
let changed: DrawCanvas | undefined
/** Where the history was before the hand's changes got their step of it. */
let before: { canvas: DrawCanvas; place: ReturnType<DrawCanvas['stateManager']['place']> } | undefined
/** The step that they have got. */
let step: unknown

/** The control that the mouse was pressed on last, if no key was since. */
let pressed: Element | null | undefined
globalThis.addEventListener?.('keydown', () => (pressed = undefined), true)
globalThis.addEventListener?.(
  'pointerdown',
  ({ target }) => {
    const control = target instanceof Element ? target.parentElement : undefined
    if (control !== pressed) last = undefined
    pressed = control
  },
  true,
)
/** What the mouse let go of last, as `before`: who presses the same control again, looking for a shade, goes on there. */
let last: typeof before
/** What he had let go of by then. */
let kept: Snapshot | undefined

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
  const { stateManager } = canvas
  const now = stateManager.currentState()
  // Something else has come in between.
  if (now !== step) before = last = undefined
  if (!before && last) [before, kept] = [last, now!]
  const place = stateManager.place()
  if (!canvas.closed) canvas.emit(NodeEvent.PROCESS_DATA_UPDATE, { amend: !!before })
  before ??= { canvas, place }
  step = stateManager.currentState()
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
  last = pressed ? before : undefined
  before = kept = undefined
}

const settleSoon = Debouncer.use(settle, 500)

/** The same for a slider: there each press of a key says so, and a held one would fill all that undo has. */
export const settleSlider = () => (pressed ? settle() : settleSoon())

/** What the hand has done since it last let go is not meant: it leaves no trace. */
export async function takeBack() {
  apply()
  note()
  const [undone, former] = [before, kept]
  before = kept = undefined
  // The controls show what they are told first, then what is there again.
  await nextTick()
  if (!undone || undone.canvas.closed) return
  const { canvas, place } = undone
  if (former) canvas.stateManager.amend(former)
  else canvas.stateManager.returnTo(place)
  const state = canvas.stateManager.currentState()
  if (state) updateCanvasData(canvas, state)
  canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
}
