import type { BoxArea } from '@/nodes'

/** Boxes of a column stand at one place and follow each other along it, and so do those of a row. */
export interface BoxAxis {
  at: 'x' | 'y'
  size: 'width' | 'height'
  along: 'x' | 'y'
  length: 'width' | 'height'
}

export const inColumn = { at: 'x', size: 'width', along: 'y', length: 'height' } as const
export const inRow = { at: 'y', size: 'height', along: 'x', length: 'width' } as const

/** The axis that runs across one. */
export const across = (axis: BoxAxis): BoxAxis => (axis.at === 'x' ? inRow : inColumn)

/** Where a line of a box lies: its first edge (0), its middle or its last edge (1). */
export const placeOn = (box: BoxArea, { at, size }: BoxAxis, part = 0.5) => box[at] + box[size] * part

/** How much lies between a box and the next. */
export const gapAlong = (box: BoxArea, next: BoxArea, { along, length }: BoxAxis) =>
  next[along] - box[along] - box[length]

/** How far two boxes are apart along an axis, whichever comes first; less than nothing where they share a part of it. */
export const apartAlong = (a: BoxArea, b: BoxArea, axis: BoxAxis) =>
  Math.max(gapAlong(a, b, axis), gapAlong(b, a, axis))

/** How far two boxes are apart; less than nothing where they share ground. */
export const apart = (a: BoxArea, b: BoxArea): number =>
  Math.max(apartAlong(a, b, inColumn), apartAlong(a, b, inRow))
