/*
 * Checks the arithmetic of resizing by a handle and of dragging several nodes, on plain data and
 * without a page. The resize cases mostly go through one helper, which feeds pointer steps in page
 * pixels to a limiter and adds what it allows to the box, in canvas units. The drag cases ask for
 * a single bounded step directly, with nodes that have nothing but an outline.
 */
import { describe, expect, it } from 'vitest'
import type { FlowNode } from '../FlowNode'
import { boundStep } from './boundedDrag'
import { offsetOf, offsetRecord, type BoxArea, offsetKeys, ResizeOffsetKey } from './offsets'
import { cursorAt, ring } from './ResizeDots'
import { ResizeOffsetLimiter } from './ResizeOffsetLimiter'

const box = (x: number, y: number, width: number, height: number): BoxArea => ({ x, y, width, height })

/** Drags a handle of a box by page pixels, in steps, and answers the box. */
function pull(
  area: BoxArea,
  place: number,
  steps: [number, number][],
  scale = 1,
  locked = false,
  angle = 0,
): BoxArea {
  const limiter = new ResizeOffsetLimiter(scale, area)
  limiter.rotateAngle = angle
  limiter.lockWidthHeightRatio = locked
  const { x = 0, y = 0, width = 0, height = 0 } = ring[place]
  for (const [dx, dy] of steps) {
    const step = offsetRecord('box', { x: dx * x, y: dy * y, width: dx * width, height: dy * height })
    step.leads = { x: !!x, y: !!y }
    const allowed = limiter.autoResizeOffsets(step)
    for (const key of offsetKeys) area[key] += offsetOf(allowed, key)
  }
  return area
}

const topLeft = 0
const topMiddle = 1
const bottomRight = 4
const middleLeft = 7

describe('resizing a box', () => {
  it.each([0.25, 1, 4])('follows the pointer and keeps the opposite edges at zoom %d', (scale) => {
    const area = pull(box(100, 100, 80, 60), topLeft, [[10 * scale, -20 * scale]], scale)
    expect(area).toEqual(box(110, 80, 70, 80))
  })

  it.each([0.25, 1, 4])('never makes a side shorter than 3 at zoom %d', (scale) => {
    // The way of 270 page pixels is 67.5 units at zoom 4: enough to press the height of 60 against
    // the limit, but not the width of 80. At the lower zooms both reach it.
    const steps = Array.from({ length: 30 }, (): [number, number] => [9, 9])
    const area = pull(box(100, 100, 80, 60), topLeft, steps, scale)
    expect(area.width).toBeGreaterThanOrEqual(3)
    expect(area.height).toBeGreaterThanOrEqual(3)
    expect([area.x + area.width, area.y + area.height]).toEqual([180, 160])
  })

  it.each([false, true])('is where it started when the pointer is (locked: %s)', (locked) => {
    // The steps add up to (0, 0), though at zoom 0.7 the first two ask for more than the whole
    // width of 100. What rounding or the smallest size cuts off on the way must not be lost.
    const away: [number, number][] = [
      [-7, 1],
      [-90, -40],
      [-30, -60],
      [127, 99],
    ]
    expect(pull(box(10, 20, 100, 50), bottomRight, away, 0.7, locked)).toEqual(box(10, 20, 100, 50))
  })

  it('keeps the opposite edge of a turned box where it is', () => {
    // At 90 degrees the width runs down the page. The centre goes from (140, 130) to (140, 135),
    // so the upper end stays at 130 - 40 = 135 - 45 = 90.
    expect(pull(box(100, 100, 80, 60), bottomRight, [[10, 0]], 1, false, 90)).toEqual(box(95, 105, 90, 60))
  })

  it('keeps a locked ratio by the larger change, from every handle', () => {
    expect(pull(box(0, 0, 100, 50), bottomRight, [[5, 1]], 1, true)).toEqual(box(0, 0, 105, 52.5))
    expect(pull(box(0, 0, 100, 50), topLeft, [[0, -10]], 1, true)).toEqual(box(-20, -10, 120, 60))
    expect(pull(box(0, 0, 100, 50), topMiddle, [[0, -10]], 1, true)).toEqual(box(0, -10, 120, 60))
    // A width of 3 would leave a height of 1.5, so the smallest height decides and the width stops
    // at 6.
    expect(pull(box(0, 0, 100, 50), middleLeft, [[97, 0]], 1, true)).toEqual(box(94, 0, 6, 3))
  })

  it('locks the ratio that the box has then', () => {
    const area = box(0, 0, 100, 50)
    const limiter = new ResizeOffsetLimiter(1, area)
    // Locked from here on, the box is square, so 10 more in width asks for 10 in height; the ratio
    // at construction would give 5.
    area.height = 100
    limiter.lockWidthHeightRatio = true
    const step = Object.assign(offsetRecord('box', { width: 10 }), { leads: { x: false, y: false } })
    expect(offsetOf(limiter.autoResizeOffsets(step), ResizeOffsetKey.height)).toBe(10)
  })
})

it.each([
  [0, 0, 'nw'],
  [30, 0, 'n'],
  [20, 0, 'nw'],
  [90, 0, 'ne'],
  [-45, 0, 'w'],
  [45, 7, 'nw'],
  [-359, 0, 'nw'],
])('turned by %d degrees, the handle at place %d pulls as "%s"', (angle, place, cursor) => {
  expect(cursorAt(place, angle)).toBe(cursor)
})

describe('dragging several nodes', () => {
  const bounds = { left: 0, top: 0, right: 1000, bottom: 1000 }
  const at = (left: number, right: number) =>
    ({ borderPos: () => ({ left, right, top: 100, bottom: 200 }) }) as unknown as FlowNode

  it('stops at the bounds with the first node that reaches them', () => {
    expect(boundStep([at(300, 400), at(3, 50)], -10, 5, bounds)).toEqual({ offsetX: -3, offsetY: 5 })
    expect(boundStep([at(300, 400), at(900, 996)], 10, 0, bounds)).toEqual({ offsetX: 4, offsetY: 0 })
  })

  it('lets a node that lies outside come back, and not go further', () => {
    expect(boundStep([at(-50, 20)], 10, 0, bounds).offsetX).toBe(10)
    // The step comes out as -0, which toBe tells apart from 0.
    expect(Math.abs(boundStep([at(-50, 20)], -10, 0, bounds).offsetX)).toBe(0)
  })
})
