/*
 * Checks which topic of a tree holds another one as the line between them is removed or drawn from
 * elsewhere. The tests start from the same small tree, a root with two topics of which the first
 * holds one more, and work through canvas commands.
 */
import { expect, it } from 'vitest'
import { NodeType } from '@/model'
import type { TreeNode } from '@/nodes'
import { addBox, openCanvas } from './testCanvas'

function plant() {
  const canvas = openCanvas()
  const root = addBox(canvas, [100, 400, 120, 80], NodeType.TREE_ROOT) as TreeNode
  const [first, second] = [0, 1].map(() => root.addChildNodeLast() as TreeNode)
  return { canvas, first, second, topic: first.addChildNodeLast() as TreeNode }
}

it('a topic whose line is taken to another one hangs there and outlives the old one; undo puts it back', () => {
  const { canvas, first, second, topic } = plant()
  const line = canvas.getLine(first.id, topic.id)!
  canvas.selectLineById(line.id)
  canvas.removeSelectedLine()
  canvas.addConnectLine(second.id, topic.id)
  expect([topic.holder, first.getNodes()]).toEqual([second, []])
  canvas.removeNode(first.id)
  expect(canvas.findNodeById(topic.id)).toBe(topic)
  canvas.undo()
  canvas.undo()
  // Looked up anew and compared by id, so the check holds even where undo makes other node
  // objects.
  expect(canvas.findNodeById(topic.id)!.holder!.id).toBe(first.id)
})

it('a further line to a topic only decides once it is the last one', () => {
  const { canvas, first, second, topic } = plant()
  // hangBranch keeps the holder while a line from it to the topic exists, so this one has no
  // effect yet.
  canvas.addConnectLine(second.id, topic.id)
  expect(topic.holder).toBe(first)
  canvas.removeLineById(canvas.getLine(first.id, topic.id)!.id)
  expect(topic.holder).toBe(second)
})

it('a topic taken to a tree that grows down grows to the right again when that is undone', async () => {
  const { canvas, first, topic } = plant()
  const below = addBox(canvas, [100, 700, 120, 80], NodeType.TREE_ROOT_BOTTOM) as TreeNode
  canvas.removeLineById(canvas.getLine(first.id, topic.id)!.id)
  await null
  // Taken after the line is gone, so undo has only the new connection to take back.
  const before = canvas.generateExportData()
  canvas.addConnectLine(below.id, topic.id)
  await null
  expect(topic.holder).toBe(below)
  canvas.undo()
  expect(canvas.generateExportData()).toBe(before)
})
