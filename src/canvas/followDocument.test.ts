/*
 * Checks how an open drawing takes over a document that another window has stored, and what undo
 * and saving do afterwards. That document is always an export of the same canvas, so the moment of
 * the export decides what the other window knows: a box added later is missing from it, and one
 * removed later is still there. Some tests then change the export by hand to play the other
 * window's work.
 */
import { expect, it, vi } from 'vitest'
import { NodeEvent } from '@/model'
import { followDocument } from './followDocument'
import { undo } from './history'
import { addBox, openCanvas } from './testCanvas'

// The document differs in its folder only, which makes no step of its own: the first undo already
// takes back the second box. The folder is carried into the earlier states as well.
it('leaves the drawing in the folder that another window has put it into, whatever is undone', async () => {
  const canvas = openCanvas()
  addBox(canvas, [100, 100, 100, 50])
  addBox(canvas, [100, 300, 100, 50])
  const document = canvas.generateExportObjectData()
  document.data.viewData!.pkgName = 'Customers'
  await followDocument(canvas, document)

  undo(canvas)
  expect(canvas.data!.nodes).toHaveLength(1)
  undo(canvas)
  expect(canvas.data!.nodes).toHaveLength(0)
  expect(canvas.viewData.pkgName).toBe('Customers')
})

it('brings back what was being typed when another window deleted its node', async () => {
  const canvas = openCanvas()
  // Exported before the box exists, so following it removes the node whose text is open. What was
  // typed is pushed as a state first, which is why undo finds it.
  const document = canvas.generateExportObjectData()
  const node = addBox(canvas, [100, 100, 100, 50])
  canvas.editText(node)
  canvas.writing.value!.draft.typed = 'half a sent'
  await followDocument(canvas, document)
  expect(canvas.data!.nodes).toHaveLength(0)
  expect(canvas.writing.value).toBeUndefined()

  undo(canvas)
  expect(canvas.data!.nodes.map(({ data }) => data.content)).toEqual(['half a sent'])
})

it('undoes what another window did without what is being typed here', async () => {
  const canvas = openCanvas()
  const node = addBox(canvas, [100, 100, 100, 50])
  // The second box comes after this export, so to this canvas the other window has deleted it.
  // Undo brings it back and leaves the typed text alone.
  const document = canvas.generateExportObjectData()
  addBox(canvas, [100, 300, 100, 50])
  canvas.editText(node)
  canvas.writing.value!.draft.typed = 'half a sent'
  await followDocument(canvas, document)
  canvas.endWriting()
  expect(canvas.data!.nodes).toHaveLength(1)

  undo(canvas)
  expect(canvas.data!.nodes.map(({ data }) => data.content)).toEqual(['half a sent', ''])
})

it('takes over what another window has written on in the text that is open here', async () => {
  const canvas = openCanvas()
  const node = addBox(canvas, [100, 100, 100, 50])
  canvas.editText(node)
  canvas.writing.value!.draft.typed = 'Ann writes'
  const document = canvas.generateExportObjectData()
  document.data.canvasData!.nodes![0].data.content = 'Ann writes and tells Bob'
  await followDocument(canvas, document)
  canvas.endWriting()
  expect(node.data.content).toBe('Ann writes and tells Bob')
  // The text typed here became a state of its own before the longer one replaced it, so one undo
  // leads back to it.
  undo(canvas)
  expect(node.data.content).toBe('Ann writes')
})

it('is one step, however often the other window stores', async () => {
  const canvas = openCanvas()
  const node = addBox(canvas, [100, 100, 100, 50])
  const document = canvas.generateExportObjectData()
  canvas.removeNode(node.id)
  for (const x of [200, 300, 400]) {
    document.data.canvasData!.nodes![0].data.style!.x = x
    // A copy for each round, so that the next change of `x` can't reach a document already handed
    // over. The three rounds amend one state: one undo skips 400, 300 and 200 and returns to the
    // removal made here.
    await followDocument(canvas, JSON.parse(JSON.stringify(document)))
  }
  expect(canvas.data!.nodes[0].data.style.x).toBe(400)
  undo(canvas)
  expect(canvas.data!.nodes).toHaveLength(0)
  undo(canvas)
  expect(canvas.data!.nodes[0].data.style.x).toBe(100)
})

it('leaves it to the other window to store what is fitted here to its changes', async () => {
  const canvas = openCanvas()
  const node = addBox(canvas, [100, 100, 100, 50])
  const document = canvas.generateExportObjectData()
  document.data.canvasData!.nodes![0].data.content = 'half a sent'
  await followDocument(canvas, document)
  const save = vi.spyOn(canvas.cacheManager, 'save')
  node.resize({ width: 130 }, { quiet: true })
  // Amending events after a quiet resize must not save, and neither may a repeated one. The plain
  // resize below is a change made here and has to be stored.
  for (let i = 0; i < 2; i++) canvas.emit(NodeEvent.PROCESS_DATA_UPDATE, { amend: 'shown' })
  expect(save).not.toHaveBeenCalled()
  node.resize({ width: 160 })
  canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
  expect(save).toHaveBeenCalled()
})

it('stores nothing when a text is left that was only open while another window went on', async () => {
  const canvas = openCanvas()
  const node = addBox(canvas, [100, 100, 100, 50])
  canvas.editText(node)
  const document = canvas.generateExportObjectData()
  document.data.canvasData!.nodes![0].data.style!.x = 200
  await followDocument(canvas, document)
  const save = vi.spyOn(canvas.cacheManager, 'save')
  // Nothing was typed, so the state just shown counts as stored and closing the text adds nothing
  // to it. The move afterwards does.
  canvas.endWriting()
  expect(save).not.toHaveBeenCalled()
  node.move({ x: 300 })
  canvas.emit(NodeEvent.PROCESS_DATA_UPDATE)
  expect(save).toHaveBeenCalled()
})
