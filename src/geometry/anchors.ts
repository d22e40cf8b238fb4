/*
 * Names seventeen places on a box, gives each its position in percent, and lists which of them a
 * connector layout offers. Code elsewhere can go from a layout number to names and from names to
 * percent. The two functions work on sides: one finds the side of a percent position, the other
 * tells whether two names or sides face each other. The names themselves carry the side, as their
 * beginning is compared.
 */
import type { Point } from './angles'

/** Named places on a box, clockwise from the upper left corner. */
export enum AnchorPosition {
  /**
   * Values repeat the names and begin with their side, which `isPairPosition` relies on. The order
   * of declaration is also the order of the last layout below.
   */
  TOP_LEFT = 'TOP_LEFT',
  TOP_MIDDLE_LEFT = 'TOP_MIDDLE_LEFT',
  TOP_MIDDLE = 'TOP_MIDDLE',
  TOP_MIDDLE_RIGHT = 'TOP_MIDDLE_RIGHT',
  TOP_RIGHT = 'TOP_RIGHT',
  RIGHT_MIDDLE_TOP = 'RIGHT_MIDDLE_TOP',
  RIGHT_MIDDLE = 'RIGHT_MIDDLE',
  RIGHT_MIDDLE_BOTTOM = 'RIGHT_MIDDLE_BOTTOM',
  RIGHT_BOTTOM = 'RIGHT_BOTTOM',
  BOTTOM_MIDDLE_RIGHT = 'BOTTOM_MIDDLE_RIGHT',
  BOTTOM_MIDDLE = 'BOTTOM_MIDDLE',
  BOTTOM_MIDDLE_LEFT = 'BOTTOM_MIDDLE_LEFT',
  BOTTOM_LEFT = 'BOTTOM_LEFT',
  LEFT_MIDDLE_BOTTOM = 'LEFT_MIDDLE_BOTTOM',
  LEFT_MIDDLE = 'LEFT_MIDDLE',
  LEFT_MIDDLE_TOP = 'LEFT_MIDDLE_TOP',
  /**
   * Lies on no side, so it is never half of a pair.
   */
  CENTER = 'CENTER',
}

/** The places in percent of the box. */
export const AnchorPositionPercent: Record<AnchorPosition, { left: number; top: number }> = {
  TOP_LEFT: { left: 0, top: 0 },
  TOP_MIDDLE_LEFT: { left: 25, top: 0 },
  TOP_MIDDLE: { left: 50, top: 0 },
  TOP_MIDDLE_RIGHT: { left: 75, top: 0 },
  TOP_RIGHT: { left: 100, top: 0 },
  RIGHT_MIDDLE_TOP: { left: 100, top: 25 },
  RIGHT_MIDDLE: { left: 100, top: 50 },
  RIGHT_MIDDLE_BOTTOM: { left: 100, top: 75 },
  RIGHT_BOTTOM: { left: 100, top: 100 },
  BOTTOM_MIDDLE_RIGHT: { left: 75, top: 100 },
  BOTTOM_MIDDLE: { left: 50, top: 100 },
  BOTTOM_MIDDLE_LEFT: { left: 25, top: 100 },
  BOTTOM_LEFT: { left: 0, top: 100 },
  LEFT_MIDDLE_BOTTOM: { left: 0, top: 75 },
  LEFT_MIDDLE: { left: 0, top: 50 },
  LEFT_MIDDLE_TOP: { left: 0, top: 25 },
  CENTER: { left: 50, top: 50 },
}

const at = AnchorPosition
const sideMiddles = [at.TOP_MIDDLE, at.RIGHT_MIDDLE, at.BOTTOM_MIDDLE, at.LEFT_MIDDLE]

/** The anchors of each `ConnectorLayout`, by its number. */
export const ConnectorLayoutPositions: AnchorPosition[][] = [
  [at.CENTER],
  [at.TOP_MIDDLE],
  [at.BOTTOM_MIDDLE],
  [at.TOP_MIDDLE, at.BOTTOM_MIDDLE],
  [at.LEFT_MIDDLE, at.RIGHT_MIDDLE],
  sideMiddles,
  [...sideMiddles, at.TOP_LEFT, at.TOP_RIGHT, at.BOTTOM_LEFT, at.RIGHT_BOTTOM],
  Object.values(AnchorPosition).filter((position) => position !== at.CENTER),
]

/** The side on which a percent position lies. The corner {0, 0} counts as the bottom. */
function posToType({ x, y }: Point): 'LEFT' | 'RIGHT' | 'TOP' | 'BOTTOM' {
  // Compares exactly, so positions inside the box count as the bottom too. Of the other corners,
  // {0, 100} is left, {100, 100} is right and {100, 0} is top.
  if (x === 0 && y > 0) return 'LEFT'
  if (x === 100 && y > 0) return 'RIGHT'
  return x > 0 && y === 0 ? 'TOP' : 'BOTTOM'
}

/** Whether two position or side names lie on opposite sides. */
function isPairPosition(a: string, b: string): boolean {
  // Only the beginning counts: RIGHT_BOTTOM pairs with LEFT_MIDDLE, but not with TOP_LEFT.
  const opposite = (first: string, second: string) =>
    (first.startsWith('TOP') && second.startsWith('BOTTOM')) ||
    (first.startsWith('LEFT') && second.startsWith('RIGHT'))
  return opposite(a, b) || opposite(b, a)
}

export const AnchorPositionUtil = { posToType, isPairPosition }
