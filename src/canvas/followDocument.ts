import { itemGroupsOf, kindOf, type MemberBoxNode, MemberNode } from '@/nodes'
import { inTime } from '@/base/timing'
import { checkDocument } from './checkDocument'
import { snapshot, undoneSettings } from './document'
import type { DrawCanvas } from './DrawCanvas'
import { followed, moveStates, pushState, updateCanvasData } from './history'
import { findNodeById, getLineById } from './lookup'
import { addItem } from './nodeTexts'
import { loadsFor } from './openDocument'
import { Snapshot } from './Snapshot'
import { endWriting } from './writing'

const textsOf = (items: { id: string }[]) => new Map(items.map((item) => [item.id, JSON.stringify(item)]))

/**
 * Shows the drawing as another window has stored it; undo leads back to the state before. What is being written here
 * stays and goes on top of that. It is stored with the next letter.
 */
export async function followDocument(canvas: DrawCanvas, stored: unknown): Promise<void> {
  const { view, canvasData, lines } = checkDocument(stored)
  const loads = loadsFor(new Set(canvasData.nodes.map(({ data }) => data.type)))
  if (loads.length) await inTime(Promise.all(loads), 500).catch(() => {})
  if (canvas.closed) return
  const { parts } = snapshot(canvas)
  const state = new Snapshot({
    ...parts,
    settings: undoneSettings(view),
    nodes: textsOf(canvasData.nodes),
    connectors: textsOf(canvasData.connectors),
    groups: JSON.stringify(canvasData.groups),
    lines: parts.lines && {
      ...parts.lines,
      elements: textsOf(lines?.elements ?? []),
      lines: textsOf(lines?.lines ?? []),
    },
  })
  // What is being typed and what was done there are undone one after the other.
  if (canvas.writing.value) pushState(canvas)
  canvas.smallPreviewImgUrl = view.smallPreviewImgUrl
  moveStates(canvas, view.pkgName)
  // Whatever another window does, of what is done here nothing goes beyond the reach of undo for it.
  const goesOn = followed.has(canvas.stateManager.currentState()!)
  const saysMore = keepWriting(canvas, () => updateCanvasData(canvas, state))
  const shown = pushState(canvas, goesOn)
  followed.add(shown)
  canvas.storedText = saysMore ? undefined : shown.text
}

/** Runs a step that may change or remove what is being written, and writes on; answers whether that says more now. */
function keepWriting(canvas: DrawCanvas, step: () => void): boolean {
  const { draft, first } = canvas.writing.value ?? {}
  if (!draft) {
    step()
    return false
  }
  const { typed, owner } = draft
  const box = owner instanceof MemberNode ? (owner.holder as MemberBoxNode<object>) : undefined
  step()
  if (findNodeById(canvas, owner.id) === owner || getLineById(canvas, owner.id) === owner) {
    const now =
      owner instanceof MemberNode
        ? JSON.stringify(kindOf(owner.data.type).member!.read(owner.data))
        : draft.typed
    // Who writes here is not writing there, where an earlier state may have been stored.
    const isMeant = now === first || globalThis.document?.hasFocus()
    if (typed !== first) draft.typed = isMeant ? typed : now
    return typed !== first && typed !== now && !!isMeant
  }
  // The other window knew nothing of a row that was just added.
  canvas.build(() => endWriting(canvas))
  if (!box || findNodeById(canvas, box.id) !== box) return true
  addItem(canvas, box, itemGroupsOf(box, owner as MemberNode)[0])
  if (typed !== first) canvas.writing.value!.draft.typed = typed
  return true
}
