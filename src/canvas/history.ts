import type { Point } from '@/geometry'
import { sortAs, type Texts } from '@/lines'
import { type Phrase, t } from '@/plugins/locales'
import { toast } from '@/base/toast'
import { addStoredConnector, addStoredNode, buildGroups, linkContainers } from './buildContent'
import { snapshot, undoneSettings, updateViewData, viewTexts } from './document'
import type { StoredConnector, StoredNode, StoredViewData } from './documentTypes'
import type { DrawCanvas } from './DrawCanvas'
import { removeFrom } from './indexedList'
import { textOf } from './keptTexts'
import { findNodeById, getLineById } from './lookup'
import { plainRemoveSingleNode } from './removal'
import { updateRotateFlagPos } from './rotateFlag'
import { store } from './saving'
import { unSelectLines, unSelectNodes } from './selection'
import { Snapshot } from './Snapshot'
import { holdView, showSome } from './viewport'

/** Where the paper of a state begins. */
const origins = new WeakMap<Snapshot, Point>()

/** States that another window has made: what is fitted here to show them is for that one to store. */
export const followed = new WeakSet<Snapshot>()

/** Notes the drawing's present state in the undo history. */
export function pushState(canvas: DrawCanvas, amend: boolean | 'shown' = false): Snapshot {
  const state = snapshot(canvas)
  origins.set(state, canvas.origin)
  if (amend) canvas.stateManager.amend(state, amend === 'shown')
  else canvas.stateManager.push(state)
  return state
}

/** Another window has put the drawing into a folder: it stays there, whatever is undone here. */
export function moveStates(canvas: DrawCanvas, to: string | undefined): void {
  const from = canvas.viewData.pkgName
  for (const { parts } of canvas.stateManager.states()) {
    const settings: StoredViewData = JSON.parse(parts.settings)
    if (settings.pkgName === from) parts.settings = undoneSettings({ ...settings, pkgName: to })
  }
}

export function undo(canvas: DrawCanvas, steps = 1): void {
  travel(canvas, steps, () => canvas.stateManager.undo(), '已经撤销到初始值了!')
}

export function redo(canvas: DrawCanvas, steps = 1): void {
  travel(canvas, steps, () => canvas.stateManager.redo(), '已经重做到最新值了!')
}

function travel(canvas: DrawCanvas, steps: number, next: () => Snapshot | null, atEnd: Phrase) {
  for (let i = 0; i < steps; i++) {
    const state = next()
    if (!state) {
      toast.info(t(atEnd))
      return
    }
    bringIntoView(canvas, updateCanvasData(canvas, state))
    store(canvas, new Snapshot({ ...state.parts, ...viewTexts(canvas), id: canvas.id }))
  }
}

/** Takes back what has changed since the last step. */
export function restoreLast(canvas: DrawCanvas): void {
  const state = canvas.stateManager.currentState()
  if (state) bringIntoView(canvas, updateCanvasData(canvas, state))
  for (const group of canvas.data?.selectedGroups ?? []) group.updateStatus()
}

export function updateStateMaxStep(canvas: DrawCanvas, depth: number): void {
  canvas.stateManager.setMaxStep(depth)
}

/** A drag may have taken the view along: what it moved has to be seen to be back. */
function bringIntoView(canvas: DrawCanvas, changed: readonly string[]) {
  const nodes = changed.flatMap((id) => findNodeById(canvas, id) ?? [])
  // The view is held first.
  if (nodes.length) canvas.later(() => showSome(canvas, nodes))
}

/**
 * Brings the canvas to a state. Only what differs is touched: other nodes keep their objects and views. Answers which
 * nodes came, went or changed.
 */
export function updateCanvasData(canvas: DrawCanvas, state: Snapshot): readonly string[] {
  const { origin: before } = canvas
  const origin = origins.get(state) ?? before
  let changed: readonly string[] = []
  holdView(canvas, { x: origin.x - before.x, y: origin.y - before.y }, () => {
    canvas.origin = origin
    canvas.build(() => (changed = takeState(canvas, state)))
  })
  canvas.lookChanged()
  canvas.updatePreviewImg()
  updateRotateFlagPos(canvas)
  return changed
}

function takeState(canvas: DrawCanvas, { parts }: Snapshot) {
  const { settings, nodes, connectors, groups, lines } = parts
  const now = snapshot(canvas, true).parts
  if (now.settings !== settings) {
    updateViewData(canvas, { ...JSON.parse(settings), scale: canvas.viewData.scale })
  }
  const changed = restoreNodes(canvas, now.nodes, nodes)
  if (changed.length || now.groups !== groups) buildGroups(canvas, JSON.parse(groups))
  if (lines) canvas.lineLineInstance?.restoreTexts(lines)
  restoreConnectors(canvas, connectors)
  return changed
}

/** Answers which nodes came, went or changed. */
function restoreNodes(canvas: DrawCanvas, now: Texts, target: Texts): string[] {
  const gone = [...now.keys()].filter((id) => !target.has(id))
  const changed = [...target].filter(([id, text]) => now.get(id) !== text)
  // All at once: one after the other would go through the whole selection for each.
  unSelectNodes(
    canvas,
    gone.flatMap((id) => findNodeById(canvas, id) ?? []),
  )
  // One by one: what a container held stays, unless it is gone as well.
  for (const id of gone) plainRemoveSingleNode(canvas, id, false)
  for (const [id, text] of changed) {
    const stored: StoredNode = JSON.parse(text)
    const node = findNodeById(canvas, id)
    if (node) {
      node.updateByData(stored.data, false)
      continue
    }
    const added = addStoredNode(canvas, stored)
    added?.enableTarget()
    added?.enableSource()
  }
  const all = [...gone, ...changed.map(([id]) => id)]
  if (!all.length) return all
  linkContainers(canvas)
  // Composites have laid out their items anew; where one was larger than its share, it is so again.
  for (const node of canvas.data!.nodes) {
    const text = target.get(node.id)!
    if (node.data.isCompositeItem && textOf(node) !== text) node.updateByData(JSON.parse(text).data, false)
  }
  sortAs(canvas.data!.nodes, target)
  return all
}

function restoreConnectors(canvas: DrawCanvas, target: Texts) {
  const { connectors } = canvas.data!
  const gone = connectors.filter(({ id }) => !target.has(id))
  unSelectLines(canvas, gone)
  for (const { id } of gone) removeFrom(connectors, id)
  // Those that stay say what their lines say.
  for (const [id, text] of target) {
    if (!getLineById(canvas, id)) addStoredConnector(canvas, JSON.parse(text) as StoredConnector)
  }
  sortAs(connectors, target)
}
