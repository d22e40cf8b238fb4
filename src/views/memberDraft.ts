// What is typed into a row of a class or a table. The drawing has it letter by letter, so that whatever is stored
// meanwhile has it; it becomes a change that can be undone when the row is left.
import { reactive, toRaw, watch } from 'vue'
import { type DrawCanvas, type Snapshot, updateCanvasData } from '@/canvas'
import { clonePlain, NodeEvent } from '@/model'
import { type FormValues, itemGroupsOf, kindOf, type MemberBoxNode, type MemberNode } from '@/nodes'

/** Rows that Enter has added, with the drawing before: it comes back unless something is written in them. */
const offered = new WeakMap<MemberNode, Snapshot>()

export function useMemberDraft(canvas: DrawCanvas, row: MemberNode) {
  const form = kindOf(row.data.type).member!
  const memberOf = () => clonePlain(toRaw(row.member))
  const first = form.read(row.data)
  const before = memberOf()
  /** The member without what was typed since the last change. */
  let kept = before
  let typed = false

  const values: FormValues = reactive(clonePlain(first))
  const restore = (member: object) => (row.data.otherParams = clonePlain(member))
  const writeInto = form.writer(row)
  const write = (written = toRaw(values)) => writeInto(clonePlain(written))
  watch(
    values,
    () => {
      typed = true
      write()
    },
    { deep: true, flush: 'sync' },
  )

  /** Shows what was made of what was typed: the length that stood behind a type, the parameters behind a name. */
  function settle() {
    const made = form.read(row.data)
    if (form.typed.some((key) => values[key] && values[key] !== made[key]))
      Object.assign(values, clonePlain(made))
  }

  const isThere = () => !canvas.closed && canvas.findNodeById(row.id) === row
  const tell = () => canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)

  /** Makes what was typed a change. */
  function keep() {
    if (!typed || !isThere()) return
    typed = false
    offered.delete(row)
    restore(kept)
    write()
    kept = memberOf()
    tell()
  }

  /** Ends the writing; answers whether there still is a row. */
  function leave(): boolean {
    keep()
    // Another row may be open already.
    if (row.data.enableEdit) row.data.enableEdit = canvas.viewData.enableEdit = false
    const before = offered.get(row)
    if (!isThere() || !before) return isThere()
    updateCanvasData(canvas, before)
    canvas.emit(NodeEvent.PROCESS_DATA_UPDATE, { amend: 'shown' })
    return false
  }

  /** Ends the writing and leaves the member as it was. */
  function cancel() {
    const changed = typed || kept !== before
    typed = false
    if (changed && isThere()) {
      restore(kept)
      // What follows the member goes back with it.
      write(first)
      restore(before)
      tell()
    }
    leave()
  }

  /** Gives the fields of the pane their first values back. */
  function cancelRest() {
    for (const key in first) if (!form.typed.includes(key)) values[key] = clonePlain(first[key])
  }

  /** Goes on to the next row. After the last of its kind comes a new one; who leaves that empty is done with them. */
  function goOn() {
    const box = row.currentContainerNode as MemberBoxNode<object>
    const rows = box.getCompositeItemNodes()
    const next = rows[rows.indexOf(row) + 1]
    const stays = leave()
    if (next && (next.data.type === row.data.type || !stays)) {
      canvas.selectNode(next.id)
      box.editRow(next)
    } else if (stays) {
      canvas.selectNode(row.id)
      const before = canvas.stateManager.currentState()!
      // It is part of the change that fills it.
      offered.set(canvas.build(() => itemGroupsOf(box, row)[0].add(box)) as MemberNode, before)
      canvas.lineLineInstance?.followNodes()
    }
  }

  return { values, settle, keep, leave, cancel, cancelRest, goOn }
}
