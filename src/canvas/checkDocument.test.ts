/*
 * Opens damaged, hostile, older and extreme documents and checks what the canvas makes of them. A
 * document is exported from a real drawing, spoiled as a plain object and then read through
 * recoverDataFromJsonObj, or through a history canvas once domReady is called. The results are
 * compared as exported text or read from the living nodes and view data.
 */
import { expect, it, vi } from 'vitest'
import { type ContainerNodeData, DiagramType, NodeType } from '@/model'
import type { CompositeSwimPoolNode } from '@/nodes'
import { LocalStore } from '@/base/storage'
import { toast } from '@/base/toast'
import type { DrawingDocument, StoredNode } from './documentTypes'
import { ExportUtil } from './ExportUtil'
import { FlowFactory } from './FlowFactory'
import { addBox, openCanvas } from './testCanvas'

/** A drawing of two joined nodes in a group, a list, and a pool with a lane whose title needs a wider header. */
function sample(): DrawingDocument {
  const canvas = openCanvas()
  // The order matters: later tests take nodes[0] for the start of the only line and the first
  // member of the group.
  const a = addBox(canvas, [100, 100, 100, 50])
  const b = addBox(canvas, [300, 100, 100, 50])
  addBox(canvas, [100, 400, 200, 300], NodeType.HORIZONTAL_LIST_CONTAINER)
  const pool = addBox(canvas, [400, 400, 500, 300], NodeType.HORIZONTAL_SWIM_POOL) as CompositeSwimPoolNode
  pool.items[0].data.headerData!.width = 54
  canvas.addConnectLine(a.id, b.id)
  canvas.selectNodes([a, b])
  canvas.selectedToGroup()
  return canvas.generateExportObjectData()
}

/**
 * Leaves the view data out, which reading may correct, and compares as text, so the order of nodes
 * and keys counts too.
 */
const contentOf = ({ data }: DrawingDocument) =>
  JSON.stringify([data.canvasData, data.otherData?.elements, data.otherData?.lines])

// The first two are no records and the third has neither canvasData nor linelineData. In the last
// the only node has no data, so the filtered list is empty although the stored one was not, and no
// free connector makes up for it.
it.each([
  ['a text', 'drawing'],
  ['nothing', null],
  ['no content', { id: 'a', data: {} }],
  ['nothing that can be read', { id: 'a', data: { canvasData: { nodes: [{ id: 'b' }], connectors: [] } } }],
])('leaves the open drawing when the document is %s', async (_, document) => {
  const canvas = openCanvas()
  await canvas.recoverDataFromJsonObj(sample())
  const before = canvas.generateExportData()
  expect(await canvas.recoverDataFromJsonObj(document)).toBe(false)
  expect(canvas.generateExportData()).toBe(before)
  expect(canvas.viewData.imported).toBe(true)
  expect(canvas.importing).toBe(false)
})

// The first two fail in checkNode. The third passes it, since checkNode does not look at
// otherParams, so that node has to be dropped at a later step.
it.each<[string, (node: StoredNode) => unknown]>([
  ['is of an unknown type', ({ data }) => (data.type = -5 as NodeType)],
  ['has no record', (node) => delete (node as Partial<StoredNode>).data],
  ['has a broken record', ({ data }) => ((data as ContainerNodeData).otherParams = 7 as never)],
])('shows the rest of a drawing in which a node %s, and says so', async (_, damage) => {
  const tell = vi.spyOn(toast, 'warning')
  const document = sample()
  const { nodes } = document.data.canvasData!
  damage(nodes.find(({ data }) => data.type === NodeType.HORIZONTAL_SWIM_POOL)!)
  const canvas = openCanvas()
  expect(await canvas.recoverDataFromJsonObj(document)).toBe(true)
  expect(canvas.data!.nodes).toHaveLength(nodes.length - 1)
  expect(tell).toHaveBeenCalledWith(expect.stringContaining('已损坏'))
})

it('is exported whole until its first change, when part of it can not be shown', async () => {
  const document = sample()
  document.data.canvasData!.nodes[0].data.type = -5 as NodeType
  const canvas = new FlowFactory().createHistoryCanvas(document)
  const download = vi.spyOn(ExportUtil, 'download').mockReturnValue()
  // The export runs on after the call, so the flag has to fall before the last download is read.
  // The mock keeps a file from being written and hands over its content as the second argument.
  const exported = async () => {
    canvas.export()
    await vi.waitFor(() => expect(canvas.viewData.exporting).toBe(false))
    return JSON.parse(await download.mock.lastCall![1].text())
  }
  canvas.domReady()
  await vi.waitFor(() => expect(canvas.viewData.imported).toBe(true))
  // The node of type -5 is not on the canvas, yet it is still in the file.
  expect(await exported()).toEqual(document)
  addBox(canvas, [900, 100, 100, 50])
  expect((await exported()).data.canvasData.nodes).toHaveLength(canvas.data!.nodes.length)
})

it('replaces ids that could do harm wherever they are named', async () => {
  const document = sample()
  const evil = 'x"><img src=q onerror=alert(1)>'
  const old = document.data.canvasData!.nodes[0].id
  // Replacing in the JSON text changes the id in nodes, connectors, groups and lines at once. The
  // quotes are escaped to keep that text parsable.
  const hostile: DrawingDocument = JSON.parse(
    JSON.stringify(document).replaceAll(old, evil.replaceAll('"', '\\"')),
  )
  // The document bears the name of a storage key that is in use. The canvas must take an id of its
  // own, or store() could write over that entry.
  hostile.id = 'USER_SESSION'
  LocalStore.set('USER_SESSION', 'session')

  const canvas = new FlowFactory().createHistoryCanvas(hostile)
  canvas.domReady()
  expect(canvas.id).toMatch(/^DrawCanvas_/)
  const text = canvas.generateExportData()
  expect(text).not.toContain('onerror')
  const { nodes, connectors, groups } = JSON.parse(text).data.canvasData
  // The replacement must be the same one everywhere, or the line and the group would lose their
  // node.
  const fresh = nodes[0].id
  expect(connectors[0].data.preNodeId).toBe(fresh)
  expect(groups[0].nodeIds[0]).toBe(fresh)
  expect(canvas.lineLineInstance!.lines[0].startElement?.id).toBe(fresh)
  canvas.store()
  expect(LocalStore.get('USER_SESSION')).toBe('session')
})

it('reads what it wrote, and documents of the older form', async () => {
  const document = sample()
  const canvas = openCanvas(DiagramType.PLAIN_FREE_STYLE)
  await canvas.recoverDataFromJsonObj(document)
  expect(contentOf(canvas.generateExportObjectData())).toBe(contentOf(document))
  expect(canvas.viewData.diagramType).toBe(DiagramType.PROCESS_DIAGRAM)

  const { otherData, viewData, canvasData } = document.data
  // linelineData is the older name of otherData. The text '9e999' is no number and is dropped,
  // which leaves the width at 1050, whereas viewWidth 50 and mode 4 pass as numbers and are only
  // corrected after checkDocument, to 100 and 0.
  await canvas.recoverDataFromJsonObj({
    id: 'b',
    data: {
      canvasData,
      linelineData: otherData,
      viewData: { ...viewData, viewWidth: 50, scale: 0, mode: 4, width: '9e999' },
    },
  })
  expect(contentOf(canvas.generateExportObjectData())).toBe(contentOf(document))
  expect(canvas.viewData).toMatchObject({ viewWidth: 100, scale: 1, mode: 0, width: 1050 })
})

it('shows a drawing that names places and a zoom that nobody can get to', async () => {
  const document = sample()
  const { canvasData, viewData, otherData } = document.data
  // These values are finite, so a mere number check would let them pass; checkNode tests them with
  // isPlace instead. The xEnd of the line below is not looked at by checkDocument, so the size of
  // the canvas has to withstand it.
  Object.assign(canvasData!.nodes[0].data.style, { x: 1e300, height: -1e200 })
  canvasData!.nodes[1].data.style.y = -1e300
  otherData!.lines[0].xEnd = 1e300
  viewData!.scale = 99
  const canvas = openCanvas()
  await canvas.recoverDataFromJsonObj(document)
  const { width, height, scale } = canvas.viewData
  expect([width, height, scale]).toEqual([1050, 1500, 1])
  const { minX, minY } = canvas.computeCanvasSize()
  expect([minX, minY]).toEqual([0, 0])
})

it('shows numbers that stand where texts belong', async () => {
  const document = sample()
  const { nodes } = document.data.canvasData!
  nodes[0].data.content = 42 as never
  const list = nodes.find(({ data }) => data.isComposite)!.data as ContainerNodeData
  list.headerData!.title = 7 as never
  const canvas = openCanvas()
  await canvas.recoverDataFromJsonObj(document)
  const texts = canvas.data!.nodes.flatMap(({ data }) => [
    data.content,
    (data as ContainerNodeData).headerData?.title,
  ])
  expect(texts).toEqual(expect.arrayContaining(['42', '7']))
})

it('gives a copy ids of its own', () => {
  const document = sample()
  const ids = (text: string) => new Set(text.match(/(ZOR_?VA_\w+|SvgConnectorLine)[_-]\w{32}/g))
  // Taken as text first, because updateData changes the document in place.
  const before = ids(JSON.stringify(document))
  new FlowFactory().updateData(document.data, 'copy', 700)
  const after = ids(JSON.stringify(document.data))
  // An equal count shows that no two ids were merged into one. Ids with Group in them are exempt
  // from the next check and may stay as they were.
  expect(after.size).toBe(before.size)
  expect([...after].filter((id) => before.has(id) && !id.includes('Group'))).toEqual([])
  expect(document.data.viewData).toMatchObject({ name: 'copy', width: 700, height: 1500 })
})

it.each([true, false])('leaves the open drawing alone that it comes from, copy: %s', async (asCopy) => {
  const canvas = openCanvas()
  const box = addBox(canvas, [300, 300, 300, 300], NodeType.RECTANGLE_CONTAINER)
  const node = addBox(canvas, [10, 10, 50, 50])
  const copy = openCanvas()
  // The exported object is handed over directly, without a way through text, so records shared by
  // both canvases would show. Without asCopy both also hold nodes of the same ids.
  await copy.recoverDataFromJsonObj(canvas.generateExportObjectData(), true, asCopy)
  expect(copy.findNodeById(node.id) === null).toBe(asCopy)
  // At 400, 400 the node of 50 by 50 lies within the box, which covers 300 to 600 both ways; the
  // holder must be this canvas's own box, not its double.
  node.move({ x: 400, y: 400 })
  expect(node.holder).toBe(box)
  copy.destroy()
  // Moving out must still be noticed after the other canvas is destroyed.
  node.move({ x: 10, y: 10 })
  expect(node.holder).toBeUndefined()
})

it('has room for what lies beyond the largest size, opened or brought back by redo', async () => {
  const canvas = openCanvas()
  // The right edge lies at 10050 + 100 = 10150, the width expected below.
  addBox(canvas, [10_050, 0, 100, 50])
  canvas.setSize()
  canvas.pushState()
  canvas.undo()
  expect(canvas.viewData.width).toBe(1050)
  canvas.redo()
  expect(canvas.viewData.width).toBe(10_150)

  const document = canvas.generateExportObjectData()
  // 1e9 passes as a number in checkDocument, so the width is only brought down to what the content
  // needs afterwards.
  document.data.viewData!.width = 1e9
  await canvas.recoverDataFromJsonObj(document)
  expect(canvas.viewData.width).toBe(10_150)
})
