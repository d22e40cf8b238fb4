// What is being written on a drawing: a text, a title, the label of a line, or a member of a class or table. It is at
// most one. Here it begins and ends, whatever it is; views and nodes follow the `enableEdit` of its record. The focus
// may go and come back meanwhile.
import { NodeEvent } from '@/model'
import type { FlowNode } from '@/nodes'
import { snapshot } from './document'
import type { DrawCanvas } from './DrawCanvas'
import type { FlowConnector } from './FlowConnector'
import { pushState, undo, updateCanvasData } from './history'
import { getLineById } from './lookup'
import { isUnfilled, type Offer } from './offeredRow'
import { selectNode, selectWithoutHandles } from './selection'

/** One thing that can be written. The drawing has it letter by letter, so that whatever is stored has it. */
export interface Draft {
  /** The node, or the line whose label it is. */
  readonly owner: FlowNode | FlowConnector
  readonly record: { enableEdit?: boolean }
  /** All that has been typed, as one text. */
  typed: string
  /** Makes what was typed count where that is more than having it in the drawing. */
  finish?(): void
}

/** A draft that is being written. */
export interface Writing {
  readonly draft: Draft
  /** As it was when the writing began. */
  readonly first: string
  /** A new row, which goes again unless somebody fills it. */
  offer?: Offer
  field?: Field
  /** What is marked in it when it opens, if not all. */
  marked?: Marked
  /** A key has opened it, and no click has gone to a letter yet: a drag means the node, not its letters. */
  byKey?: boolean
  /** What stood here before undo began to take it back, until somebody types on. */
  taken?: string
  /** What was typed is given up: undo brings it back. */
  givenUp?: boolean
}

type Marked = readonly [from: number, to: number]

/** Where somebody was writing when a drag or a command came in between: the next letter goes there. */
export interface LeftText {
  record: object
  typed: string
  marked: Marked
}

/** Where it is written on the page. */
export interface Field {
  /** Gets the keys. */
  input: HTMLElement
  /** Presses in here belong to the writing. */
  place: Element
  /** Gives the node its size for the text that now stands in it. */
  fit?(): void
}

export function beginWriting(canvas: DrawCanvas, draft: Draft): void {
  endWriting(canvas)
  const { record, typed } = draft
  const { leftText: left } = canvas
  const marked = left?.record === record && left.typed === typed ? left.marked : undefined
  canvas.writing.value = { draft, first: typed, marked }
  draft.record.enableEdit = canvas.viewData.enableEdit = true
  selectWritten(canvas)
}

/** So that its look can be set. */
export function selectWritten(canvas: DrawCanvas): void {
  const { id } = canvas.writing.value?.draft.owner ?? {}
  if (!id) return
  if (getLineById(canvas, id)) selectWithoutHandles(canvas, id)
  else selectNode(canvas, id)
}

/** Keeps what was typed, as one step. A new row that nobody has filled goes, and nothing else with it. */
export function endWriting(canvas: DrawCanvas): void {
  const writing = canvas.writing.value
  if (!writing) return
  const { draft, field, taken } = writing
  if (taken !== undefined && taken !== draft.typed) {
    // A part of it: redo brings that back in the drawing as it would have here.
    writing.taken = undefined
    pushState(canvas)
    draft.typed = taken
    endWriting(canvas)
    return undo(canvas)
  }
  // An input method hands over what it is still composing.
  field?.input.blur()
  const withoutRow = isUnfilled(writing) ? snapshot(canvas) : undefined
  canvas.writing.value = undefined
  draft.record.enableEdit = canvas.viewData.enableEdit = false
  if (withoutRow) {
    updateCanvasData(canvas, withoutRow)
    selectNode(canvas, writing.offer!.selected)
  } else {
    const { typed } = draft
    draft.finish?.()
    // Another text than the one in the field is measured once the page has it.
    if (draft.typed === typed && field?.fit) {
      field.fit()
      // Lines that went around it while it was larger go as before.
      if (typed !== writing.first) canvas.lineLineInstance?.bendAround([])
    }
    if (field) {
      const { selectionStart: from, selectionEnd: to } = field.input as HTMLTextAreaElement
      canvas.leftText = { record: draft.record, typed: draft.typed, marked: [from, to] }
    }
  }
  canvas.emit(NodeEvent.PROCESS_DATA_UPDATE, { amend: withoutRow && !writing.givenUp && 'shown' })
}

/** Ends the writing and leaves everything as it was before. Undo brings back what was typed: a hand may have slipped. */
export function cancelWriting(canvas: DrawCanvas): void {
  const writing = canvas.writing.value
  if (!writing) return
  // Who leaves a field may still change what is in it.
  writing.field?.input.blur()
  writing.givenUp = writing.draft.typed !== writing.first
  if (writing.givenUp) pushState(canvas)
  writing.draft.typed = writing.first
  endWriting(canvas)
}
