/*
 * Tests which lanes steps end up in, and where they stand, when a pool grows over them, the
 * drawing is tidied or steps move together. The cases lay boxes on a fresh canvas as x, y, width
 * and height, run one gesture, then compare places and holders. A step's holder is its lane, and
 * the lane's holder is the pool.
 */
import { expect, it } from 'vitest'
import { NodeType } from '@/model'
import type { FlowContainerNode, FlowNode } from '@/nodes'
import type { DrawCanvas } from './DrawCanvas'
import { addBox, openCanvas } from './testCanvas'

/**
 * Plays a whole resize: watchLanes has to run while the pool still has its old size, the underway
 * call stands for the drag, and settle comes before the closing resize.
 */
function enlarge(canvas: DrawCanvas, pool: FlowNode, [width, height]: number[]) {
  const settle = canvas.watchLanes(pool)
  Object.assign(pool.data.style, { width, height })
  pool.resize({}, { underway: true })
  settle()
  pool.resize({})
}

it.each([
  ['upright', NodeType.VERTICAL_SWIM_POOL, 'x'],
  ['level', NodeType.HORIZONTAL_SWIM_POOL, 'y'],
] as const)(
  'takes steps beyond the end of %s lanes along when their pool is made larger over them',
  (_, type, at) => {
    const canvas = openCanvas()
    const turned = (across: number, along: number) => (at === 'x' ? [across, along] : [along, across])
    const pool = addBox(canvas, [10, 10, ...turned(300, 400)] as [number, number, number, number], type)
    // The pool spans 10 to 310 across, so 85 and 235 are the middles of its halves. Along, it ends
    // at 410 and later at 810: 200 lies inside from the start, 500 only afterwards.
    const [within, beyond] = [200, 500].map((along) =>
      [85, 235].map((across) => {
        const [x, y] = turned(across, along)
        return addBox(canvas, [x - 50, y - 20, 100, 40])
      }),
    )
    enlarge(canvas, pool, turned(600, 800))
    const placesOf = (steps: typeof within) => steps.map((step) => [step.holder?.id, step.centerPos()[at]])
    expect(placesOf(beyond)).toEqual(placesOf(within))
    // Equal places would also result if neither row had moved across; the second step began at
    // 235.
    expect(within[1].centerPos()[at]).toBeGreaterThan(300)
  },
)

it('lays no step beside a pool that is made larger over them onto the next one', () => {
  const canvas = openCanvas()
  const pool = addBox(canvas, [30, 20, 300, 400], NodeType.VERTICAL_SWIM_POOL)
  const steps = [195, 360].map((x) => addBox(canvas, [x, 480, 120, 40]))
  enlarge(canvas, pool, [610, 680])
  // The gap starts as 360 - (195 + 120) = 45.
  expect(steps[1].data.style.x - steps[0].borderPos().right).toBe(40)
  expect(pool).toBe(steps[1].holder?.holder)
})

it('keeps steps level with those beside a pool that is made larger over them', () => {
  const canvas = openCanvas()
  const pool = addBox(canvas, [75, 25, 450, 300], NodeType.HORIZONTAL_SWIM_POOL)
  // The pool's right edge goes from 525 to 1030, so the step at 580 starts outside and is covered
  // later.
  const [within, beside] = [300, 580].map((x) => addBox(canvas, [x, 230, 120, 40]))
  addBox(canvas, [580, 400, 120, 40])
  enlarge(canvas, pool, [955, 465])
  expect(beside.data.style.y).toBe(within.data.style.y)
})

it('leaves steps below its lanes where they are when an older pool is made larger over them', () => {
  const canvas = openCanvas()
  const pool = addBox(canvas, [110, 40, 460, 300], NodeType.HORIZONTAL_SWIM_POOL)
  const places = [380, 480]
  const steps = places.map((y) => addBox(canvas, [240, y, 120, 40]))
  enlarge(canvas, pool, [790, 660])
  expect(steps.map(({ data }) => data.style.y)).toEqual(places)
  expect(steps.every((step) => step.isChildOf(pool))).toBe(true)
})

it('leaves a column of steps as it is when its pool is made larger down over them', () => {
  const canvas = openCanvas()
  const pool = addBox(canvas, [168, 100, 460, 300], NodeType.HORIZONTAL_SWIM_POOL)
  const steps = [303, 430, 530, 630].map((y) => addBox(canvas, [340, y, 120, 40]))
  canvas.takeIntoLane(steps[0])
  // Read after takeIntoLane, so that a shift by that call doesn't count as one by the resize.
  const places = steps.map((step) => step.data.style.y)
  enlarge(canvas, pool, [460, 620])
  expect(steps.map((step) => step.data.style.y)).toEqual(places)
  expect(steps.every((step) => step.isChildOf(pool))).toBe(true)
})

it('leaves finished steps where they are when a pool is laid over them and made larger', () => {
  const canvas = openCanvas()
  const steps = [
    [150, 200],
    [400, 200],
    [150, 500],
  ].map(([x, y]) => addBox(canvas, [x - 50, y - 20, 100, 40]))
  const pool = addBox(canvas, [10, 10, 300, 300], NodeType.VERTICAL_SWIM_POOL)
  pool.resize({})
  enlarge(canvas, pool, [560, 700])
  const lanes = (pool as FlowContainerNode).getCompositeItemNodes()
  // Halves of the new width meet at 10 + 280 = 290, between the centres 150 and 400.
  expect(steps.map((step) => [step.centerPos().x, lanes.indexOf(step.holder!)])).toEqual([
    [150, 0],
    [400, 1],
    [150, 0],
  ])
})

it.each([
  ['grows for a step that its edge cuts', 600, 0],
  ['keeps off another one below', 470, -1],
])('a pool %s when the drawing is tidied', (_, y, lane) => {
  const canvas = openCanvas()
  const pool = addBox(canvas, [100, 40, 300, 400], NodeType.VERTICAL_SWIM_POOL) as FlowContainerNode
  const [first, last] = [320, 425].map((y) => addBox(canvas, [115, y, 120, 40]))
  canvas.takeIntoLane(first)
  // Tidying passes only steps that a connector names to takeCutSteps. The pool ends at 440 and
  // cuts the last step, which reaches from 425 to 465.
  canvas.addConnectLine(first.id, last.id)
  addBox(canvas, [100, y, 300, 200], NodeType.HORIZONTAL_SWIM_POOL)
  canvas.beautyDraw()
  expect(pool.getCompositeItemNodes().indexOf(last.holder!)).toBe(lane)
})

it('grows the lanes of steps that are moved together past their end', () => {
  const canvas = openCanvas()
  const pool = addBox(canvas, [100, 40, 400, 400], NodeType.VERTICAL_SWIM_POOL) as FlowContainerNode
  const steps = [130, 330].map((x) => addBox(canvas, [x, 360, 120, 40]))
  // Taken before the first move and settled after the last, so both steps count as one gesture;
  // 360 + 70 puts their lower edges at 470, past the pool's end at 440.
  const settle = canvas.holdTogether(steps)
  for (const step of steps) {
    step.move({ offsetY: 70 }, { underway: true })
    step.move({})
  }
  settle()
  expect(steps.map(({ data, holder }) => [data.style.y, holder])).toEqual(
    pool.getCompositeItemNodes().map((lane) => [430, lane]),
  )
})
