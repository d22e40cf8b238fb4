/*
 * Checks how containers hold nodes: who is whose child, what moves, hides or grows along, and what
 * a drop or an undo does to it. The tests place containers and cards by absolute canvas
 * coordinates and link them through addNode or a simulated drag. They then read both ends of the
 * link, the container's nodes and the child's holder, since the two must agree after each change.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import type { DrawCanvas } from '@/canvas'
import { addNew, drag, openCanvas } from '@/canvas/testCanvas'
import { NodeEvent, NodeType } from '@/model'
import type { FlowContainerNode } from './FlowContainerNode'

let canvas: DrawCanvas
beforeEach(() => (canvas = openCanvas()))

const addContainer = (x: number, y: number, width: number, height: number) =>
  addNew<FlowContainerNode>(canvas, NodeType.COLLAPSE_RECTANGLE_CONTAINER, { x, y, width, height })
const addCard = (x: number, y: number) => addNew(canvas, NodeType.CARD, { x, y, width: 20, height: 20 })

describe('a container', () => {
  it('takes everything in it along', () => {
    const outer = addContainer(0, 0, 500, 500)
    const inner = addContainer(50, 50, 200, 200)
    const card = addCard(100, 100)
    outer.addNode(inner)
    inner.addNode(card)
    // x is a target and offsetY a distance; both reach the children as a shift, here 10 and 5, and
    // through inner also the card two levels down.
    outer.move({ x: 10, offsetY: 5 })
    expect([inner, card].map(({ data }) => [data.style.x, data.style.y])).toEqual([
      [60, 55],
      [110, 105],
    ])
    outer.move({ x: 0 }, { alone: true })
    expect(card.data.style.x).toBe(110)
  })

  it.each([NodeType.COLLAPSE_RECTANGLE_CONTAINER, NodeType.HORIZONTAL_RECTANGLE_CONTAINER])(
    'keeps its title clear of what grows in it (%d)',
    (type) => {
      const container = addNew<FlowContainerNode>(canvas, type, { x: 100, y: 100, width: 300, height: 300 })
      const card = addCard(200, 200)
      container.addNode(card)
      // The size is written past the node's own methods, and the empty resize makes the container
      // take notice. The card is 5 from the container's corner, so the container has to extend
      // until its title no longer covers it.
      Object.assign(card.data.style, { x: 105, y: 105, width: 115, height: 115 })
      card.resize({})
      const { left, top } = container.caculateNodePos()
      expect(container.headerSize()).toBeGreaterThan(0)
      expect([105 - left, 105 - top].every((room) => room >= 0)).toBe(true)
    },
  )

  it('is taken by its rim as it is turned', () => {
    const container = addContainer(100, 100, 400, 200)
    container.addNode(addCard(300, 200))
    // With page and canvas coordinates made equal, the places can be read against the box, which
    // spans 100 to 500 by 100 to 300. The second lies 10 below the upper edge, the first 110 from
    // the right one. Turned by 90 degrees about its middle (300, 200), the box spans 200 to 400 by
    // 0 to 400, and now the first is 10 from an edge and the second 110.
    vi.spyOn(canvas, 'canvasPoint').mockImplementation(({ clientX: x, clientY: y }) => ({ x, y }))
    const places = [
      { clientX: 390, clientY: 200 },
      { clientX: 300, clientY: 110 },
    ]
    const isRim = () => places.map((place) => container.inBorderSpace(place))
    expect(isRim()).toEqual([false, true])
    container.rotate(90)
    expect(isRim()).toEqual([true, false])
  })

  it('collapses to its header and keeps its size, however often it is told to', () => {
    const container = addContainer(0, 0, 160, 300)
    // The argument names the wanted state, so the second call must not take the collapsed height
    // of 32 for the one to restore.
    container.toggleCollapse(true)
    container.toggleCollapse(true)
    expect(container.data.style.height).toBe(32)
    // The live style has the collapsed height, but the serialized data has the full one.
    expect(JSON.parse(JSON.stringify(container.data)).style.height).toBe(300)
    container.toggleCollapse()
    expect(container.data.style.height).toBe(300)
  })

  it('shows, when it expands, what is not in a collapsed container inside', () => {
    const outer = addContainer(0, 0, 500, 500)
    const inner = addContainer(50, 50, 200, 200)
    const [inside, beside] = [addCard(100, 100), addCard(300, 300)]
    inner.addNode(inside)
    outer.addNode(inner)
    outer.addNode(beside)
    const outside = addCard(600, 0)
    const lines = [beside, inside].map(({ id }) => canvas.addConnectLine(outside.id, id)!.connectorLine!)
    // inner is collapsed by itself before outer is, so expanding outer may not reveal what inner
    // still hides, nor the line that ends there.
    inner.toggleCollapse()
    outer.toggleCollapse()
    outer.toggleCollapse()
    expect([inner, beside, inside].map(({ data }) => data.hide)).toEqual([false, false, true])
    expect(lines.map((line) => line.visible)).toEqual([true, false])
    inner.toggleCollapse()
    expect(inside.data.hide).toBe(false)
  })

  it('has after an undo the children of then, in their order', () => {
    const [first, second] = [addContainer(0, 0, 300, 300), addContainer(400, 0, 300, 300)]
    const cards = [10, 40, 70].map((x) => addCard(x, 100))
    first.toggleCollapse()
    const saved = canvas.generateExportData()

    first.toggleCollapse()
    drag(cards[0], 500, 100)
    first.addNode(addCard(10, 400), false, 0)
    canvas.removeNode(cards[1].id)
    expect(second.nodes).toEqual([cards[0]])

    canvas.undo(3)
    // Ids are compared, so the order is checked even if the removed card returns as another
    // object.
    expect(first.nodes.map(({ id }) => id)).toEqual(cards.map(({ id }) => id))
    expect([second.nodes, first.data.style.height, first.data.collapse]).toEqual([[], 32, true])
    expect(cards[0].holder).toBe(first)
    // Equal text also means that the card added after saving is gone.
    expect(canvas.generateExportData()).toBe(saved)
  })
})

describe('dropping', () => {
  it('puts a node into the innermost container and takes it out again', () => {
    const outer = addContainer(0, 0, 500, 500)
    const inner = addContainer(50, 50, 200, 200)
    outer.addNode(inner)
    const card = addCard(600, 0)
    drag(card, 100, 100)
    expect(inner.nodes).toEqual([card])
    drag(card, 300, 300)
    expect([inner.nodes, card.holder]).toEqual([[], outer])
    // The card is within inner's box, but over its header, which reaches 32 down from 50; a header
    // takes no drops, so outer gets the card.
    drag(card, 100, 55)
    expect(card.holder).toBe(outer)
    drag(card, 600, 0)
    expect([card.holder, outer.nodes]).toEqual([undefined, [inner]])
  })

  it('announces a drag from one container over another', () => {
    const [from, to] = [addContainer(0, 0, 100, 100), addContainer(200, 0, 100, 100)]
    const card = addCard(600, 40)
    card.data.style.x = 40
    from.addNode(card)
    const heard: string[] = []
    for (const [name, container] of Object.entries({ from, to })) {
      for (const event of [
        NodeEvent.NODE_OVER,
        NodeEvent.NODE_LEAVE,
        NodeEvent.NODE_OUTING,
        NodeEvent.NODE_IN,
      ]) {
        container.on(event, () => void heard.push(`${name} ${event}`))
      }
    }
    // The moves stay underway, so nothing is dropped and from remains the holder. That is why it
    // reports NODE_OUTING at each step outside it, while NODE_OVER and NODE_LEAVE come once, on
    // crossing the border of to.
    const step = (x: number) => {
      card.move({ x }, { underway: true })
      return heard.splice(0)
    }
    expect(step(50)).toEqual([])
    expect(step(240)).toEqual(['from NODE_OUTING', 'to NODE_OVER'])
    expect(step(150)).toEqual(['from NODE_OUTING', 'to NODE_LEAVE'])
    expect(step(150)).toEqual(['from NODE_OUTING'])
  })

  it('leaves hidden containers out', () => {
    const outer = addContainer(0, 0, 300, 300)
    const inner = addContainer(50, 100, 200, 200)
    outer.addNode(inner)
    outer.toggleCollapse()
    const card = addCard(600, 0)
    // The place is within the area of both containers, but outer has shrunk to its header and
    // inner is hidden.
    drag(card, 100, 200)
    expect(card.holder).toBeUndefined()
  })

  it('never makes a container contain itself', () => {
    let seed = 7
    // A fixed seed makes each run the same. The seed keeps the full value and only the result is
    // reduced: the first draw makes it 7 * 48271 = 337897, which modulo 7 picks container 0. The
    // products stay below 2 ** 53 and so are exact.
    const random = (below: number) => (seed = (seed * 48271) % 2147483647) % below
    const containers = Array.from({ length: 7 }, () => addContainer(0, 0, 100, 100))
    for (let step = 0; step < 500; step++) {
      const container = containers[random(containers.length)]
      Object.assign(container.data.style, { width: 40 + random(400), height: 40 + random(400) })
      drag(container, random(200), random(200))
      if (random(3) === 0) container.data.style.zIndex = random(4)
      for (const one of containers) {
        expect(one.isChildOf(one)).toBe(false)
        for (const child of one.nodes) expect(child.holder).toBe(one)
        if (one.holder) expect(one.holder.nodes).toContain(one)
      }
    }
  })

  it('reads a drawing whose containers name each other', () => {
    const [a, b] = [addContainer(0, 0, 300, 300), addContainer(50, 50, 100, 100)]
    a.data.nodeIds = new Set([b.id, a.id])
    b.data.nodeIds = new Set([a.id])
    // The order decides: a takes b and skips itself, and b then can't take a, which already holds
    // it. Otherwise getAllSubNodes would have a circle to walk.
    a.initSubNodes()
    b.initSubNodes()
    expect([a.getAllSubNodes(), b.getAllSubNodes()]).toEqual([[b], []])
  })
})
