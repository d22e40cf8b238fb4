/** Further away nothing is drawn, and no scrolling gets there. */
const FARTHEST = 1_000_000

/** Whether a value, as from a file, can be a coordinate or a size. */
export const isPlace = (value: unknown): value is number =>
  typeof value === 'number' && Math.abs(value) <= FARTHEST
