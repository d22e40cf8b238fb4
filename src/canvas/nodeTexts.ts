// Writing in nodes: in their texts and titles, and in the rows of classes and tables, one after the other.
import type { ContainerNodeData, HeaderData } from '@/model'
import {
  ClassNode,
  type CompositeNode,
  type FlowNode,
  type ItemGroup,
  itemGroupsOf,
  MemberBoxNode,
  MemberNode,
} from '@/nodes'
import { boxDraft } from './boxDraft'
import { snapshot } from './document'
import type { DrawCanvas } from './DrawCanvas'
import { findNodeById } from './lookup'
import { memberDraft } from './memberDraft'
import { followClassName } from './renamedClass'
import { isUnfilled } from './offeredRow'
import { selectNode } from './selection'
import { beginWriting, type Draft, endWriting } from './writing'

/** Opens the text of a node, or its title. What can't be seen can't be written. */
export function editText(canvas: DrawCanvas, node: FlowNode, inTitle = false): void {
  if (node.data.hide) return
  const { headerData, isNew } = node.data as ContainerNodeData
  // A double click beside the text doesn't begin it anew.
  if (canvas.writing.value?.draft.record === ((inTitle && headerData) || node.data)) return
  canvas.viewData.selectNodeShow = canvas.viewData.replaceNodeShow = false
  if (node instanceof MemberNode) beginWriting(canvas, memberDraft(node))
  else if (inTitle && headerData) beginWriting(canvas, titleDraft(canvas, node, headerData))
  else beginWriting(canvas, draftOf(node, node.data, 'content'))
  // A new node still starts lines when its name is written.
  node.data.isNew = isNew
}

function draftOf<Key extends string>(
  owner: FlowNode,
  record: { enableEdit?: boolean } & Record<Key, string>,
  key: Key,
): Draft {
  const texts: Record<Key, string> = record
  const first = texts[key]
  return {
    owner,
    record,
    get typed() {
      return texts[key]
    },
    set typed(text) {
      texts[key] = text
    },
    /** Many end a text with Enter: the empty line would move it and stand in its way where it just fits. */
    finish() {
      if (texts[key] !== first) texts[key] = texts[key].replace(/\n\s*$/, '')
    },
  }
}

function titleDraft(canvas: DrawCanvas, node: FlowNode, header: HeaderData): Draft {
  const draft = draftOf(node, header, 'title')
  const { typed: first, finish } = draft
  if (!(node instanceof ClassNode)) return draft
  draft.finish = () => {
    finish!()
    if (draft.typed !== first) followClassName(canvas, first, draft.typed)
  }
  return draft
}

/** Takes away a new row that is still empty; answers whether there was one. */
export function dropEmptyRow(canvas: DrawCanvas): boolean {
  const { value: writing } = canvas.writing
  if (!writing || !isUnfilled(writing)) return false
  endWriting(canvas)
  return true
}

/** Opens the form of a class or table. */
export function editForm(canvas: DrawCanvas, box: MemberBoxNode<object>): void {
  beginWriting(canvas, boxDraft(box))
}

/** Adds an item to a composite, ready to be written in. */
export function addItem<Box extends CompositeNode>(canvas: DrawCanvas, box: Box, group: ItemGroup<Box>) {
  endWriting(canvas)
  if (box instanceof MemberBoxNode) return offerRow(canvas, () => group.add(box))
  const before = new Set(box.getCompositeItemNodes())
  group.add(box)
  const added = box.getCompositeItemNodes().find((item) => !before.has(item))
  if (added) selectNode(canvas, added.id)
}

/** Adds a row, which opens itself. It and what is written in it are one change. */
function offerRow(canvas: DrawCanvas, add: () => unknown) {
  const selected = canvas.data!.lastSelected.value
  const before = snapshot(canvas).parts
  canvas.build(add)
  canvas.lineLineInstance?.followNodes()
  canvas.writing.value!.offer = { before, after: snapshot(canvas).parts, selected }
}

/** Goes on to the next row. After the last of its kind comes a new one; who leaves that empty is done with them. */
export function writeNextRow(canvas: DrawCanvas): void {
  const row = canvas.writing.value?.draft.owner
  if (!(row instanceof MemberNode)) return
  const box = row.currentContainerNode as MemberBoxNode<object>
  const rows = box.getCompositeItemNodes()
  const next = rows[rows.indexOf(row) + 1]
  endWriting(canvas)
  const stays = findNodeById(canvas, row.id) === row
  if (next && (next.data.type === row.data.type || !stays)) editText(canvas, next)
  else if (stays) offerRow(canvas, () => itemGroupsOf(box, row)[0].add(box))
}
