/*
 * Drives nodes through moves, turns, resizes, style commands and pointer places, then reads the
 * result from the record, from the computed boxes or from what the container, the line layer and
 * listeners received. The tests share one canvas variable, which is set again before each of them.
 * Pointer tests pass bare coordinates instead of real events. The expected numbers follow from the
 * exact boxes given, so a changed margin or reach shifts them.
 */
import { beforeEach, describe, expect, it } from 'vitest'
import type { DrawCanvas } from '@/canvas'
import { addNew, openCanvas } from '@/canvas/testCanvas'
import { NodeEvent, NodeType, ShapeType, type NodeStyle } from '@/model'
import type { FlowContainerNode } from './FlowContainerNode'
import { FlowNode } from './FlowNode'

let canvas: DrawCanvas
beforeEach(() => (canvas = openCanvas()))

/**
 * The test's own style is spread last, so it overrides the 100 by 50 box at the origin.
 */
const add = (style: Partial<NodeStyle> = {}) =>
  addNew(canvas, NodeType.CARD, { x: 0, y: 0, width: 100, height: 50, ...style })
const boxOf = ({ data }: FlowNode) => {
  const { x, y, width, height } = data.style
  return [x, y, width, height]
}

describe('geometry', () => {
  it('bounds a rotated node by its corners', () => {
    // The centre (50, 25) stays put while the sides swap: x spans 50 ± 25 and y spans 25 ± 50.
    const { left, right, top, bottom } = add({ transform: { rotate: 90 } }).borderPos()
    expect([left, right, top, bottom].map(Math.round)).toEqual([25, 75, -25, 75])
  })

  it('takes a diamond as a square on its lower left corner', () => {
    // The square's side is the diagonal, 100 × √2 = 141.42, so the top lies at 100 − 141.42 =
    // −41.42.
    const { left, bottom, right, top } = add({ height: 100, shape: ShapeType.DIAMOND }).caculateNodePos()
    expect([left, bottom, right, top].map((value) => +value.toFixed(2))).toEqual([0, 100, 141.42, -41.42])
  })

  it('moves to a place and by an offset, skipping what is no number', () => {
    const node = add({ x: 7, y: 7 })
    // Place and offset add up, 10 + 5 = 15, while NaN leaves y at 7.
    node.move({ x: 10, offsetX: 5, y: NaN, offsetY: undefined })
    expect(boxOf(node)).toEqual([15, 7, 100, 50])
  })

  // A given width decides and the height follows: 150 at ratio 2 gives 75. The height decides only
  // when it comes alone, as 80 gives 160.
  it.each([
    [100, 100, { width: 200, height: 50 }, [200, 200]],
    [100, 50, { width: 150, height: 100 }, [150, 75]],
    [100, 50, { height: 80 }, [160, 80]],
  ])('keeps the ratio of a locked %d x %d node', (width, height, size, result) => {
    const node = add({ width, height })
    node.data.lockAspectRatio = true
    node.resize(size)
    expect(boxOf(node).slice(2)).toEqual(result)
  })

  it('tells the line layer every angle, back to 0 as well', () => {
    const node = add()
    const angle = () => canvas.lineLineInstance!.getElement(node.id)!.rotateAngle
    node.rotate(90)
    expect(angle()).toBe(90)
    // Four quarter turns make 360, which wraps to 0; that 0 must still reach the line layer, or
    // its angle would stay at 270.
    for (const turn of [90, 90, 90]) node.rotate(turn)
    expect([node.data.style.transform?.rotate, angle()]).toEqual([0, 0])
    node.rotate(-15)
    node.cancelRotate()
    expect(angle()).toBe(0)
  })

  it('grows the container around a node that is moved silently, and not by a drag', () => {
    const container = addNew<FlowContainerNode>(canvas, NodeType.RECTANGLE_CONTAINER, { x: 100, y: 100 })
    const node = add({ x: 150, y: 150, width: 50, height: 50 })
    // The node's right side is now at 270, past the container's 260, but a step of a drag leaves
    // the container alone.
    node.move({ offsetX: 70 }, { underway: true })
    expect(boxOf(container)).toEqual([100, 100, 160, 200])
    // Even a move by nothing triggers the fitting: 10 pixels of overflow plus a margin of 2 widen
    // 160 to 172.
    node.move({}, { quiet: true })
    expect(boxOf(container)).toEqual([100, 100, 172, 200])
    // Growing to the left shifts the container by 7 and widens it by the same 7, so its right side
    // stays at 272.
    node.move({ x: 93 }, { quiet: true })
    expect(boxOf(container)).toEqual([93, 100, 179, 200])
    expect(node.data.style.x).toBe(93)
  })
})

describe('look', () => {
  it('shows hover without touching the saved style, and that style while it is selected', () => {
    const node = add({ border: { size: 0, color: 'red', style: 'solid' } })
    node.data.hoverStyle = { border: { color: 'blue', style: 'dashed' } }
    const saved = JSON.stringify(node.data.style)
    node.select()
    node.hover()
    // The saved border has size 0, so the shown one gets size 1; otherwise the hover colour could
    // not be seen.
    expect(node.data.currentStyle!.border).toEqual({ color: 'blue', style: 'dashed', size: 1 })
    node.unHover()
    expect(node.data.currentStyle!.border).toEqual({ color: 'red', style: 'solid', size: 0 })
    expect(JSON.stringify(node.data.style)).toBe(saved)
  })

  it('takes from a style command also 0 and the empty text, where they are a look', () => {
    const node = add({ opacity: 0.5, fontFamily: 'KaiTi', bgPicture: 'photo.png', border: { color: 'red' } })
    const border = { size: 0, radiusValue: 0, color: '' }
    // A border size of 0 is a valid look and is taken, while an opacity or font size of 0 leaves
    // the old value.
    node.updateStyle({ opacity: 0, fontSize: 0, fontFamily: '', fill: 'transparent', border })
    const { opacity, fontSize, fontFamily, bgPicture } = node.data.style
    expect({ opacity, fontSize, fontFamily, bgPicture }).toEqual({
      opacity: 0.5,
      fontSize: 14,
      fontFamily: '',
      bgPicture: 'photo.png',
    })
    expect(node.data.style.border).toMatchObject({ size: 0, radiusValue: 0, color: 'red' })
    // A real colour replaces the picture, which the transparent fill above had left in place.
    node.updateStyle({ fill: 'red' })
    expect(node.data.style.bgPicture).toBe('defaultNodeBgPic.png')
  })
})

it('is what a saved record says after taking it back, and keeps its selection', () => {
  const node = add()
  const { data } = node
  const saved = JSON.parse(JSON.stringify(data))
  const text = JSON.stringify(data)
  node.rotate(30)
  node.updateStyle({ shadow: { enable: true, color: 'red' }, sketch: { enableStroke: true } }, false)
  node.select()
  node.updateByData(saved, false)
  expect(JSON.stringify(node.data)).toBe(text)
  // The record is refilled, not swapped, so whoever holds a reference to it keeps seeing the node.
  expect(node.data).toBe(data)
  expect(node.data.selected).toBe(true)
})

it('starts lines in the band along its border, turned with it', () => {
  const node = add({ x: 100, y: 100, width: 200, height: 40 })
  // Without this flag startsLines is false and every place below would answer false.
  node.data.enableSource = true
  const starts = (clientX: number, clientY: number) => node.canOutLine({ clientX, clientY })
  // From the left, 4 pixels in still counts and 6 does not; from the top, 3 does and 5 does not.
  expect([starts(104, 120), starts(106, 120), starts(200, 103), starts(200, 105)]).toEqual([
    true,
    false,
    true,
    false,
  ])
  // Turned about (200, 120), the node spans y from 20 to 220, so 24 is near its end; (104, 120)
  // now lies outside, which also counts as the band.
  node.rotate(90)
  expect([starts(200, 24), starts(200, 30), starts(104, 120)]).toEqual([true, false, true])

  // The text under an icon is there to take it by.
  node.cancelRotate()
  expect(starts(200, 150)).toBe(true)
  node.data.type = NodeType.SERVER
  // The box ends at 140 and the dot reaches 5 further, so 150 belongs to the text.
  expect([starts(200, 139), starts(200, 150)]).toEqual([true, false])
})

it('leaves the inside of an icon or a text to the hand that moves it', () => {
  const move = (style: Partial<NodeStyle>, places: [number, number][]) => {
    const node = add({ x: 100, y: 100, ...style })
    node.data.enableSource = true
    return places.map(([x, y]) => {
      const event = { clientX: x, clientY: y } as MouseEvent
      return !node.canOutLine(event) && !node.isAtDot(event)
    })
  }
  // At this size a sixth of the extent, 4 pixels, is left to lines: 5 pixels in moves the icon, 2
  // starts a line.
  const icon = { width: 24, height: 24 }
  expect(move(icon, [[105, 112], [112, 119], [105, 105], [102, 112]])).toEqual([true, true, true, false]) // prettier-ignore
  const text = { width: 90, height: 30, shape: ShapeType.TEXT }
  // A text leaves 30 / 6 = 5 pixels, so 6 is free to move; the plain node after it leaves 7.5, and
  // there the dot is within reach.
  expect(move(text, [[145, 106], [145, 102]])).toEqual([true, false]) // prettier-ignore
  expect(move({ width: 90, height: 30 }, [[145, 106]])).toEqual([false])
})

it('is there to be taken beside its text, also when seen from afar', () => {
  const step = add({ x: 100, y: 100, width: 120, height: 40 })
  step.data.enableSource = true
  canvas.canvasPoint = ({ clientX: x, clientY: y }) => ({ x, y })
  // The reach of 8 page pixels becomes 8 / 0.6 = 13.3 on the canvas, enough for the first point,
  // 10.2 from the middle of the side.
  canvas.viewData.scale = 0.6
  const starts = (x: number, y: number) => step.isAtDot({ clientX: x, clientY: y } as MouseEvent)
  // The middle of the left side, and beside the text.
  expect([starts(110, 122), starts(120, 129), starts(130, 129)]).toEqual([true, false, false])
})

it('lets its canvas hear an event first', () => {
  const heard: string[] = []
  const node = add()
  // The node's listener is registered first, so the expected order cannot come from registration.
  node.on(NodeEvent.MOVED, () => heard.push('node'))
  canvas.on(NodeEvent.MOVED, () => heard.push('canvas'))
  node.move({ x: 5 })
  expect(heard).toEqual(['canvas', 'node'])
})
