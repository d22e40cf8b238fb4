/*
 * Drives a canvas through drops, a paste and the user's component library, then checks where the
 * nodes end up, what holds them and what is stored. Each test opens its own canvas, adds nodes by
 * drop events or by boxes given as x, y, width and height, and reads the outcome from the canvas
 * data. Component managers meet in LocalStore, so what one of them writes is there for the next.
 */
import { describe, expect, it } from 'vitest'
import { DiagramType, NodeType } from '@/model'
import type { CompositeSwimPoolNode } from '@/nodes'
import { LocalStore } from '@/base/storage'
import { getSelectedNodeIds } from './selection'
import { addBox, drop, openCanvas } from './testCanvas'

describe('drops', () => {
  it.each([
    ['around the pointer', NodeType.RECTANGLE, (height: number) => 300 - height / 2],
    ['below the pointer, when it is a lifeline,', NodeType.SEQUENCE_OBJECT_LIFE_LINE, () => 300],
  ])('places a new node %s and selects it', (_, type, top) => {
    const canvas = openCanvas(DiagramType.SEQUENCE_DIAGRAM)
    canvas.onDragDrop(drop(500, 300, type))
    const [node] = canvas.data!.nodes
    const { x, y, width, height } = node.data.style
    // Both kinds are centred across the pointer at 500; the top edge alone differs, because a
    // lifeline hangs from the pointer instead of lying around it.
    expect([x + width / 2, y]).toEqual([500, top(height)])
    expect(getSelectedNodeIds(canvas)).toEqual([node.id])
  })

  it('puts a step inside the lane that it reaches out of, and leaves the others where they are', () => {
    const canvas = openCanvas()
    const pool = addBox(canvas, [250, 40, 450, 400], NodeType.VERTICAL_SWIM_POOL) as CompositeSwimPoolNode
    canvas.onDragDrop(drop(320, 200, NodeType.RECTANGLE))
    canvas.onDragDrop(drop(685, 200, NodeType.RECTANGLE))
    const [first, second] = canvas.data!.nodes.slice(-2)
    expect([first, second].map(({ holder }) => holder)).toEqual([pool.items[0], pool.items.at(-1)])
    // The pool must not have grown to take the second step in: its right edge stays at 250 + 450 =
    // 700, so the step itself has to move left.
    expect(pool.data.style).toMatchObject({ x: 250, width: 450 })
    expect(second.borderPos().right).toBeLessThan(700)
  })

  it('leaves room on both sides of a decision that its lane has to grow for', () => {
    const canvas = openCanvas()
    const pool = addBox(canvas, [60, 20, 300, 400], NodeType.VERTICAL_SWIM_POOL) as CompositeSwimPoolNode
    canvas.onDragDrop(drop(135, 130, NodeType.CONDITION))
    const [lane, step] = [pool.items[0], canvas.data!.nodes.at(-1)!].map((node) => node.borderPos())
    expect([step.left - lane.left, lane.right - step.right]).toEqual([20, 20])
  })

  it('keeps steps in the middle of their lanes while the pool gets wider', () => {
    const canvas = openCanvas()
    const pool = addBox(canvas, [50, 40, 300, 400], NodeType.VERTICAL_SWIM_POOL) as CompositeSwimPoolNode
    const middles = () => pool.items.map((lane) => lane.centerPos().x)
    const steps = middles().map((x) => addBox(canvas, [x - 50, 200, 100, 40]))
    pool.resize({ width: 700 })
    // The middles are read again here because the lanes have moved since the steps were placed on
    // them.
    const aside = steps.map((step, index) => Math.abs(step.centerPos().x - middles()[index]))
    expect(Math.max(...aside)).toBeLessThan(1)
  })

  it('lines a new node up with one that it almost stands in line with', () => {
    const canvas = openCanvas()
    for (const [x, y] of [
      [500, 300],
      [503, 400],
      [520, 500],
    ])
      canvas.onDragDrop(drop(x, y, NodeType.RECTANGLE))
    // The second node, 3 off the first, snaps to 500, while the third is 20 off and stays where it
    // was dropped.
    expect(canvas.data!.nodes.map((node) => node.centerPos().x)).toEqual([500, 500, 520])
  })

  it('places nodes and copies on whole pixels at any zoom', () => {
    const canvas = openCanvas()
    canvas.setZoom(0.7)
    canvas.onDragDrop(drop(500, 300, NodeType.RECTANGLE))
    canvas.copySelected()
    canvas.notePointer({ clientX: 100, clientY: 200 })
    canvas.pasteClipboardData()
    const places = canvas.data!.nodes.flatMap(({ data: { style } }) => [style.x, style.y])
    // Two nodes with two coordinates each. Without this count the rounding check would also pass
    // if nothing had been pasted.
    expect(places).toHaveLength(4)
    expect(places).toEqual(places.map(Math.round))
  })

  it('ignores what is no node type', () => {
    const canvas = openCanvas()
    // The last value is a proper number, so it gets past the conversion in onDragDrop and is
    // stopped by the type registry.
    for (const type of [undefined, NaN, 123456789]) canvas.onDragDrop(drop(0, 0, type))
    expect(canvas.data!.nodes).toEqual([])
  })
})

describe("the user's components", () => {
  it('keep size and style, survive a restart and take only what is usable from a list', () => {
    const canvas = openCanvas()
    const { factory } = canvas
    const library = factory.userComponentManager
    canvas.onDragDrop(drop(500, 300, NodeType.RECTANGLE))
    const { data } = canvas.data!.nodes[0]
    Object.assign(data.style, { width: 222, fill: 'red' })
    // The node is selected while it is kept, which gives the check for an unselected component
    // below its meaning.
    expect(getSelectedNodeIds(canvas)).toHaveLength(1)
    expect(library.addComponent(data)).toBe(true)
    const kept = library.components.at(-1)!.data
    expect([kept.selected, kept.currentStyle?.border]).toMatchObject([false, { style: 'solid' }])

    const stored = LocalStore.get('USER_COMPONENTS')
    // Surrounds the good entry with one lacking data, a null and one of an unknown type; init has
    // to skip these and still reach the good one.
    LocalStore.set('USER_COMPONENTS', [{ id: 'bad' }, null, ...stored, { id: 'odd', data: { type: 'x' } }])
    // Emptying the list in memory imitates a restart, so that init can fill it from storage alone.
    library.components.length = 0
    library.init()
    expect(library.components.map(({ id }) => id)).toEqual([stored[0].id])

    const copy = canvas.addNodeFromMyComponent(drop(200, 100), stored[0].id)!
    // The copy is centred on the pointer with its kept width: 200 - 222 / 2 = 89.
    expect(copy.data.style).toMatchObject({ width: 222, fill: 'red', x: 89 })
    expect(copy.id).not.toBe(canvas.data!.nodes[0].id)
    // The kept zIndex is dropped before placing, so the copy lands above the node it was made
    // from.
    expect(copy.data.style.zIndex).toBeGreaterThan(canvas.data!.nodes[0].data.style.zIndex!)
    expect(canvas.addNodeFromMyComponent(drop(100, 100), 'unknown')).toBeNull()
  })

  it('stay when another window, or one that has not listed them yet, keeps another', () => {
    const { data } = addBox(openCanvas(), [0, 0, 100, 50])
    LocalStore.set('USER_COMPONENTS', [{ id: 'of a later type', data: { type: 'x' } }])
    const [here, there] = [1, 2].map(() => openCanvas().factory.userComponentManager)
    here.addComponent(data)
    there.addComponent(data)
    here.removeComponent(here.components[0].id)
    // The entry of unknown type is not listed, yet has to outlive every write. The second manager
    // has its own component at index 1, behind the one it took over from the first, which is now
    // removed from storage.
    expect(LocalStore.get('USER_COMPONENTS').map(({ id }: { id: string }) => id)).toEqual([
      'of a later type',
      there.components[1].id,
    ])
  })

  it('leave a pool its lanes when it is kept and dropped beside itself, and a lane alone is a node', () => {
    const canvas = openCanvas()
    const library = canvas.factory.userComponentManager
    canvas.onDragDrop(drop(500, 0, NodeType.VERTICAL_SWIM_POOL))
    const pool = canvas.data!.nodes[0] as CompositeSwimPoolNode
    const lanes = [...pool.items]
    for (const { data } of [pool, lanes[0]]) library.addComponent(data)
    const [copy, lane] = library.components
      .slice(-2)
      .map(({ id }) => canvas.addNodeFromMyComponent(drop(500, 900), id))
    // The original still holds the very lanes it had, so the copy has brought its own two.
    expect(pool.getNodes()).toEqual(lanes)
    expect((copy as CompositeSwimPoolNode).items).toHaveLength(2)
    expect(lane!.data).toMatchObject({ isCompositeItem: false, enableDrag: true })
  })
})
