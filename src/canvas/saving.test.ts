/*
 * Drives real canvases through changes, closing, undo, import and reopening, and checks what
 * LocalStore then holds under the drawing's id. Time stands still unless a test advances it, so a
 * count read right after a change shows a write made at once, and one read after an advance shows
 * a delayed write. Spies on LocalStore.set either refuse writes, as a full store would, or count
 * them. Records are not cleared between tests, so each one looks only at ids of its own.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { CanvasMode, DiagramType, NodeType } from '@/model'
import { LocalStore } from '@/base/storage'
import { toast } from '@/base/toast'
import { CanvasDataCacheManager } from './CanvasDataCacheManager'
import { FlowFactory } from './FlowFactory'
import { addBox, drag, openCanvas } from './testCanvas'

beforeEach(() => void vi.useFakeTimers())
// Spies are undone even when a test fails halfway; otherwise a LocalStore.set that refuses would
// leak into the tests that follow.
afterEach(() => {
  vi.useRealTimers()
  vi.restoreAllMocks()
})

/**
 * Gives undefined when nothing is stored under the id, but throws when a record has no canvasData,
 * so a number also proves that the record is readable.
 */
const storedNodes = (id: string) => LocalStore.get(id)?.data.canvasData.nodes.length

it('stores a new drawing before its first change', () => {
  const canvas = openCanvas(DiagramType.MIND_DIAGRAM)
  expect(LocalStore.get(canvas.id).data.viewData.diagramType).toBe(DiagramType.MIND_DIAGRAM)
})

it('stores a change at once, and leaves the drawing alone when its canvas closes', () => {
  const canvas = openCanvas()
  canvas.save()
  addBox(canvas, [100, 100, 100, 50])
  expect(storedNodes(canvas.id)).toBe(1)
  canvas.destroy()
  // Gives timers left over from the first save their chance to run. A late write of an emptied
  // canvas would show as 0 instead of 1.
  vi.advanceTimersByTime(10_000)
  canvas.save()
  expect(storedNodes(canvas.id)).toBe(1)
})

it('stores a large drawing when its changes pause, every two seconds, or when its canvas closes', () => {
  const canvas = openCanvas()
  const node = addBox(canvas, [100, 100, 100, 50])
  // Set directly on the record, which announces nothing: the store keeps the small drawing with 1
  // node until the next box makes the canvas store again, now with a text that is large enough to
  // wait.
  node.data.content = 'x'.repeat(600_000)
  addBox(canvas, [100, 300, 100, 50])
  vi.advanceTimersByTime(400)
  addBox(canvas, [100, 500, 100, 50])
  vi.advanceTimersByTime(400)
  // 800 ms have passed since the second box but only 400 since the third: each change starts the
  // pause anew. After 200 more the pause is long enough and all 3 nodes are written.
  expect(storedNodes(canvas.id)).toBe(1)
  vi.advanceTimersByTime(200)
  expect(storedNodes(canvas.id)).toBe(3)
  // Seven changes 300 ms apart never leave a long enough pause, so the count stays at 3. The next
  // box comes 2100 ms after the first waiting one and is written at once: 3 + 7 + 1 = 11.
  for (let i = 0; i < 7; i++) {
    addBox(canvas, [300, 100 * i, 100, 50])
    vi.advanceTimersByTime(300)
  }
  expect(storedNodes(canvas.id)).toBe(3)
  addBox(canvas, [300, 700, 100, 50])
  expect(storedNodes(canvas.id)).toBe(11)
  // The undo comes right after a write and has to wait; closing the canvas writes it without any
  // time passing.
  canvas.undo()
  canvas.destroy()
  expect(storedNodes(canvas.id)).toBe(10)
})

it('says "saved" only of what was written', () => {
  const canvas = openCanvas()
  const told = vi.spyOn(toast, 'info')
  const write = vi.spyOn(LocalStore, 'set').mockReturnValue(false)
  addBox(canvas, [100, 100, 100, 50])
  canvas.save()
  vi.advanceTimersByTime(5000)
  expect(canvas.viewData.saved).toBe(false)
  expect(told).not.toHaveBeenCalled()

  write.mockRestore()
  canvas.save()
  vi.advanceTimersByTime(5000)
  expect(canvas.viewData.saved).toBe(true)
  expect(told).toHaveBeenCalledWith('暂存设计图成功!')
  expect(storedNodes(canvas.id)).toBe(1)
})

it('stores what a full store refused once another drawing is deleted', () => {
  const [old, canvas] = [openCanvas(), openCanvas()]
  const write = vi.spyOn(LocalStore, 'set').mockReturnValue(false)
  addBox(canvas, [100, 100, 100, 50])
  write.mockRestore()
  // No change and no timer follows the refused write, so the deletion itself has to trigger the
  // new attempt.
  canvas.factory.removeActiveCanvasById([old.id])
  expect(storedNodes(canvas.id)).toBe(1)
  expect(LocalStore.get(old.id)).toBeNull()
})

it('brings back what another document has taken the place of', async () => {
  const other = openCanvas()
  addBox(other, [100, 100, 100, 50])
  addBox(other, [100, 200, 100, 50])
  const canvas = openCanvas()
  addBox(canvas, [100, 100, 100, 50])
  canvas.updateTitle('Mine')
  await canvas.recoverDataFromJsonObj(other.generateExportObjectData(), true, true)
  vi.advanceTimersByTime(100)
  expect(storedNodes(canvas.id)).toBe(2)
  canvas.undo()
  expect(LocalStore.get(canvas.id)).toMatchObject({ id: canvas.id, data: { viewData: { name: 'Mine' } } })
  expect(storedNodes(canvas.id)).toBe(1)
})

it('never stores a preview', () => {
  const document = openCanvas().generateExportObjectData()
  const preview = new FlowFactory().createPreviewCanvas(document)
  // Clears whatever is stored under this id, so that a record found at the end could only come
  // from the preview.
  LocalStore.remove(preview.id)
  preview.domReady()
  addBox(preview, [100, 100, 100, 50])
  expect(preview.viewData.mode).toBe(CanvasMode.PREVIEW)
  expect(preview.lineLineInstance!.options.readOnly).toBe(true)
  expect(LocalStore.get(preview.id)).toBeNull()
})

it('keeps the text of a stored drawing that can no longer be read', async () => {
  const damaged = { id: 'damaged', data: {} }
  LocalStore.set('damaged', damaged)
  const canvas = new FlowFactory().createHistoryCanvas(damaged as never)
  canvas.domReady()
  await vi.runAllTimersAsync()
  addBox(canvas, [100, 100, 100, 50])
  expect(storedNodes('damaged')).toBe(1)
  expect(LocalStore.get('damaged_unreadable')).toEqual(damaged)
})

// The large drawing changes at 0 ms and waits, the small one at 100 ms, and both close at 200 ms
// in reverse order. Only times taken at the change differ by 100; times taken at closing would be
// equal.
it('counts as changed when it was, whenever it is stored', () => {
  const [large, only] = [openCanvas(), openCanvas()]
  addBox(large, [100, 100, 100, 50]).data.content = 'x'.repeat(600_000)
  addBox(large, [100, 300, 100, 50])
  vi.advanceTimersByTime(100)
  addBox(only, [100, 100, 100, 50])
  // Both are stored as the page goes, with their thumbnails.
  const times = () => [large, only].map(({ id }) => CanvasDataCacheManager.instances.get(id)!.lastTime)
  vi.advanceTimersByTime(100)
  only.destroy()
  large.destroy()
  expect(storedNodes(large.id)).toBe(2)
  expect(times()[1] - times()[0]).toBe(100)
})

it('shows and keeps what became of a drawing before its tab was first in front', async () => {
  const canvas = openCanvas()
  const before = canvas.generateExportObjectData()
  addBox(canvas, [100, 100, 100, 50])
  const newer = canvas.generateExportObjectData()
  canvas.destroy()

  const tab = new FlowFactory().createHistoryCanvas(before)
  // The newer document arrives before domReady, so the first display must not fall back to the
  // empty one that the tab was created with.
  await tab.recoverDataFromJsonObj(newer)
  tab.domReady()
  vi.advanceTimersByTime(1000)
  expect(tab.data!.nodes).toHaveLength(1)
  expect(storedNodes(tab.id)).toBe(1)
})

it.each([false, true])('only opened, a drawing is not stored again (damaged: %s)', (damaged) => {
  const canvas = openCanvas()
  const a = addBox(canvas, [100, 100, 100, 50])
  const b = addBox(canvas, [100, 300, 200, 300], NodeType.HORIZONTAL_LIST_CONTAINER)
  canvas.addConnectLine(a.id, b.id)
  canvas.destroy()
  const stored = LocalStore.get(canvas.id)
  // Read before the damage below deletes the style from this same record.
  const { color } = stored.data.canvasData.connectors[0].data.style
  if (damaged) {
    stored.data.canvasData.nodes.push('half a node')
    delete stored.data.canvasData.connectors[0].data.style
    LocalStore.set(canvas.id, stored)
  }

  // Spied on only now, so that writing the damaged record does not count. Two things are broken in
  // it, yet a single warning is expected.
  const write = vi.spyOn(LocalStore, 'set')
  const tell = vi.spyOn(toast, 'warning')
  const reopened = new FlowFactory().createHistoryCanvas(stored)
  reopened.domReady()
  vi.advanceTimersByTime(1000)
  expect(reopened.stateManager.step).toBe(1)
  expect(write).not.toHaveBeenCalled()
  expect(tell).toHaveBeenCalledTimes(damaged ? 1 : 0)
  // The line still knows how the connector looked.
  expect(reopened.data!.connectors[0].data.style.color).toBe(color)
})

it('takes back what is done right after a drawing has opened', () => {
  const canvas = openCanvas()
  const { id } = addBox(canvas, [100, 100, 100, 50])
  canvas.destroy()
  const reopened = new FlowFactory().createHistoryCanvas(LocalStore.get(canvas.id))
  reopened.domReady()
  // The same node object is checked after the undo, so undo has to put its position back in place
  // rather than swap the node for another.
  const node = reopened.findNodeById(id)!
  reopened.beginGesture()
  drag(node, 300, 300)
  reopened.endGesture()
  reopened.undo()
  expect(node.data.style).toMatchObject({ x: 100, y: 100 })
})
