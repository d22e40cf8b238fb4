/*
 * Checks that enlarging a pool over steps beyond its end treats them like those already in its
 * lanes, with upright and level lanes.
 */
import { expect, it } from 'vitest'
import { NodeType } from '@/model'
import { addBox, openCanvas } from './testCanvas'

it.each([
  ['upright', NodeType.VERTICAL_SWIM_POOL, 'x'],
  ['level', NodeType.HORIZONTAL_SWIM_POOL, 'y'],
] as const)(
  'takes steps beyond the end of %s lanes along when their pool is made larger over them',
  (_, type, at) => {
    const canvas = openCanvas()
    const turned = (across: number, along: number) => (at === 'x' ? [across, along] : [along, across])
    const pool = addBox(canvas, [10, 10, ...turned(300, 400)] as [number, number, number, number], type)
    // Along the lanes the pool ends at 410, so steps at 200 lie within and those at 500 beyond.
    const [within, beyond] = [200, 500].map((along) =>
      [85, 235].map((across) => {
        const [x, y] = turned(across, along)
        return addBox(canvas, [x - 50, y - 20, 100, 40])
      }),
    )
    // Has to be called before the size changes; its answer settles the steps afterwards.
    const settle = canvas.watchLanes(pool)
    const [width, height] = turned(600, 800)
    Object.assign(pool.data.style, { width, height })
    pool.resize({}, { underway: true })
    settle()
    pool.resize({})
    const placesOf = (steps: typeof within) => steps.map((step) => [step.holder?.id, step.centerPos()[at]])
    expect(placesOf(beyond)).toEqual(placesOf(within))
    // It began at 235, so equal places can't come from nothing having moved.
    expect(within[1].centerPos()[at]).toBeGreaterThan(300)
  },
)
