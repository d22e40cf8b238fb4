import { NodeEvent } from '@/model'
import type { FlowNode } from '@/nodes'
import type { BusEvent } from '@/base/bus'
import { EditorSettings } from '@/base/settings'
import { CallLimiter } from '@/base/timing'
import { settle, uncover } from './containment'
import type { DrawCanvas } from './DrawCanvas'
import { hideComponentRelativeLine } from './guides'
import { followed, pushState } from './history'
import { updateRotateFlagPos } from './rotateFlag'
import { store, storeNow } from './saving'

/** What a change may say of itself. Which nodes it touched the canvas sees by itself. */
interface Change {
  /**
   * The change belongs to the one before: one undo takes back both. What is not the user's doing belongs to the state
   * that is shown, also to one that undo went back to: redo still leads on from there.
   */
  amend?: boolean | 'shown'
}

/** The one reaction to every change: undo history, store, lines, minimap. */
function onChange(canvas: DrawCanvas, { data }: BusEvent) {
  if (canvas.importing) return
  uncover(canvas)
  // Lines first: the drawing is stored as it is shown.
  canvas.lineLineInstance?.followNodes()
  canvas.lookChanged()
  for (const group of canvas.data?.selectedGroups ?? []) group.updateStatus()
  const { amend } = (data as Change) ?? {}
  const isFitted = amend === 'shown' && followed.has(canvas.stateManager.currentState()!)
  const state = pushState(canvas, amend)
  if (isFitted) {
    followed.add(state)
    if (canvas.storedText !== undefined) canvas.storedText = state.text
  } else store(canvas, state)
  canvas.updatePreviewImg()
  updateRotateFlagPos(canvas)
  if (EditorSettings.defaultSettings.autoResize) canvas.limitAutoResize()
}

const followRotationFlag = (canvas: DrawCanvas, node: FlowNode) => {
  if (canvas.viewExtData.rotate.rotateSelectedNode === node) updateRotateFlagPos(canvas)
}

/** A node is new or has got another place, size or angle. */
function onPlaced(canvas: DrawCanvas, { source }: BusEvent) {
  if (!canvas.importing) settle(canvas, source)
  followRotationFlag(canvas, source)
}

const reactions: Partial<Record<NodeEvent, (canvas: DrawCanvas, event: BusEvent) => void>> = {
  [NodeEvent.PROCESS_DATA_UPDATE]: onChange,

  // What a container holds is settled when its size is: a handle that is drawn too far and back changes nothing.
  [NodeEvent.RESIZING](canvas, { source }) {
    followRotationFlag(canvas, source)
  },

  [NodeEvent.MOVING](canvas, event) {
    canvas.containerRelationHandler.moving(event)
    followRotationFlag(canvas, event.source)
  },

  [NodeEvent.MOVED](canvas, event) {
    onPlaced(canvas, event)
    canvas.later(() => hideComponentRelativeLine(canvas), 100)
  },

  [NodeEvent.NODE_INITED]: onPlaced,
  [NodeEvent.RESIZE]: onPlaced,
  [NodeEvent.ROTATE_END]: onPlaced,
}

/** Starts the canvas's reactions to its events; the result ends them. */
export function watchCanvas(canvas: DrawCanvas): () => void {
  const stops = Object.entries(reactions).map(([name, react]) => {
    const listener = canvas.on(name, (_, event) => void react(canvas, event))
    return () => canvas.off(name, listener)
  })
  stops.push(watchPage(canvas))
  return () => stops.forEach((stop) => stop())
}

/** What still waits is stored before the page goes or sleeps. */
function watchPage(canvas: DrawCanvas): () => void {
  if (!globalThis.window) return () => {}
  const rest = () => {
    if (canvas.viewData.enableEdit) store(canvas)
    storeNow(canvas)
  }
  const leaving = () => void (document.visibilityState === 'hidden' && rest())
  const gone = () => {
    canvas.endWriting()
    storeNow(canvas)
  }
  // A program that is killed leaves its page no time: the store has all but the last letters. Asked for this often, a
  // large drawing waits for a pause.
  const typed = CallLimiter.use(() => canvas.viewData.enableEdit && store(canvas), 300)
  document.addEventListener('visibilitychange', leaving)
  document.addEventListener('input', typed)
  window.addEventListener('pagehide', gone)
  // Another window may be about to change the same drawing.
  window.addEventListener('blur', rest)
  return () => {
    document.removeEventListener('input', typed)
    document.removeEventListener('visibilitychange', leaving)
    window.removeEventListener('pagehide', gone)
    window.removeEventListener('blur', rest)
  }
}
