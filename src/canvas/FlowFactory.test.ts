/*
 * Runs the canvas manager through whole tab sessions: opening, switching, closing and deleting
 * drawings, and hearing of tabs in other windows. Each test opens drawings through the manager,
 * then compares its tab list, its computed selection and what the local store holds. The tabs
 * belong to one manager, but the map of canvases is static, so canvases left open by one test are
 * still there in the next.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { DiagramType, EventGroup, NodeEvent, NodeType } from '@/model'
import { EventBus } from '@/base/bus'
import { ConfirmHelper } from '@/base/confirm'
import { LocalStore } from '@/base/storage'
import { toast } from '@/base/toast'
import { FlowFactory } from './FlowFactory'
import { addBox } from './testCanvas'

let factory: FlowFactory
const openTab = (name: string) => {
  const canvas = factory.createNewCanvas(DiagramType.PROCESS_DIAGRAM, name)
  canvas.domReady()
  factory.setActiveCanvas(canvas)
  return canvas
}
const tabs = () => factory.manageData.canvasInfos.map(({ title }) => title)

beforeEach(() => {
  vi.restoreAllMocks()
  // The flag picks the page's own store. Tab ids noted there by an earlier test would otherwise
  // count as open in another window.
  LocalStore.remove('OpenedCanvas', true)
  factory = new FlowFactory()
})

it('keeps one tab a drawing, and shows the last one when the active is closed', () => {
  const [a, b, c] = ['a', 'b', 'c'].map(openTab)
  expect(factory.setActiveCanvas(a)).toBe(false)
  expect(tabs()).toEqual(['a', 'b', 'c'])
  factory.removeCanvasInfoById(b.id)
  expect(factory.activeCanvasInstance()).toBe(a)
  // Here the active tab closes, so the last of the remaining tabs, c, comes to the front.
  factory.removeCanvasInfoById(a.id)
  expect(factory.activeCanvasInstance()).toBe(c)
  expect(LocalStore.get('OpenedCanvas')).toEqual([c.id])
  c.updateTitle('renamed')
  expect([tabs(), factory.manageData.currentCanvasTitle]).toEqual([['renamed'], 'renamed'])
})

it('knows what is selected in the drawing in front', () => {
  const [a, b] = ['a', 'b'].map(openTab)
  const nodes = [10, 100].map((x) => addBox(a, [x, 10, 50, 50]))
  a.selectNodes(nodes)
  factory.setActiveCanvas(b)
  expect([b.hasSelected(), factory.currentNodeId.value]).toEqual([false, ''])
  b.unselectAll()
  factory.setActiveCanvas(a)
  expect([factory.multiSelected.value, factory.currentNode()]).toEqual([true, nodes[1]])
  expect(a.copySelected()).toBe(true)
})

it('asks to close what another window has opened as well, but never the only tab', () => {
  const [a, b] = ['a', 'b'].map(openTab)
  // Confirming at once makes the closing run inside the merge call, before the next expectation.
  const ask = vi.spyOn(ConfirmHelper, '$confirm').mockImplementation(({ onOk }) => onOk())
  const tell = vi.spyOn(toast, 'info')
  factory.mergeOpenedCanvasIds(['elsewhere', a.id])
  expect(tabs()).toEqual(['b'])
  // Closing the tab takes a out of the noted ids, but the merge then adds all reported ids again,
  // so a still counts as open.
  expect(factory.isOpened(a.id, false)).toBe(true)
  factory.mergeOpenedCanvasIds([b.id])
  expect(ask).toHaveBeenCalledTimes(2)
  expect(tabs()).toEqual(['b'])
  expect(tell).toHaveBeenCalledWith('仅剩一个绘图，您可以手动关闭浏览器页面!')
  // Only 'elsewhere' is reported closed; a stays noted and is therefore filtered out below.
  factory.mergeOpenedCanvasIds([], ['elsewhere'])
  expect(factory.pickUnopenedCanvas(['elsewhere', a.id])).toEqual(['elsewhere'])
})

it('keeps nothing of a closed drawing, also when it was never shown', () => {
  const [shown, unseen] = [openTab('a'), factory.createNewCanvas(DiagramType.PROCESS_DIAGRAM, 'b')]
  // Without a tab, closing would return early and leave the canvas in the map.
  factory.setActiveCanvas(unseen)
  const listeners = () =>
    EventBus.getListeners(NodeEvent.MOVED, { group: EventGroup.FLOW_CANVAS, id: unseen.autoId })
  expect(listeners()).toHaveLength(1)
  for (const { id } of [shown, unseen]) factory.removeCanvasInfoById(id)
  expect([shown, unseen].map(({ id }) => factory.getCanvasById(id))).toEqual([undefined, undefined])
  expect(listeners()).toEqual([])
})

it('deletes a drawing for good, also while it is open', () => {
  const canvas = openTab('a')
  canvas.save()
  factory.removeActiveCanvasById([canvas.id])
  // Saving after the deletion must not write the drawing back.
  canvas.save()
  expect([tabs(), LocalStore.get(canvas.id)]).toEqual([[], null])
})

it("gives new nodes the drawing's style, but not texts, comments and plain containers", () => {
  const canvas = openTab('a')
  canvas.viewExtData.nodeStyle = { fill: '#123456' }
  const fillOf = (type: NodeType) => factory.createCommonFlowNode(canvas, type).data.style.fill
  expect(fillOf(NodeType.PROCESS)).toBe('#123456')
  for (const type of [NodeType.TEXT, NodeType.COMMENT, NodeType.HORIZONTAL_SWIM_POOL]) {
    expect(fillOf(type)).not.toBe('#123456')
  }
})
