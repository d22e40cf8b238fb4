import { AnchorPosition, type Area, type Point } from '@/geometry'
import type { LineEnd } from './LineEnd'

const { TOP_MIDDLE, RIGHT_MIDDLE, BOTTOM_MIDDLE, LEFT_MIDDLE } = AnchorPosition
const clockwise = [TOP_MIDDLE, RIGHT_MIDDLE, BOTTOM_MIDDLE, LEFT_MIDDLE]

/** A free end counts as a box of this size that ends at its point. */
const pointSize = 50

/**
 * The dots on which a line leaves one end and enters the other, from how the boxes lie to each other. `reach` is how
 * many of its widths a box may be wider on both sides and still lie above or below the other.
 */
export function chooseSides(start: LineEnd, end: LineEnd, reach: number): [AnchorPosition, AnchorPosition] {
  if (start.aim && start.aim === end.aim) return aroundCorner(start, end)
  const [s, e] = [areaOf(start), areaOf(end)]
  const isBelow = s.bottom < e.top
  const isAbove = e.bottom < s.top
  const startSide =
    isBelow && covers(s, e, reach)
      ? BOTTOM_MIDDLE
      : isAbove && covers(s, e, reach)
        ? TOP_MIDDLE
        : s.right < leftOf(end)
          ? RIGHT_MIDDLE
          : LEFT_MIDDLE
  const endSide =
    isBelow && covers(e, s, reach)
      ? TOP_MIDDLE
      : isAbove && covers(e, s, reach)
        ? BOTTOM_MIDDLE
        : e.right < leftOf(start)
          ? RIGHT_MIDDLE
          : LEFT_MIDDLE
  return [ownSide(startSide, start), ownSide(endSide, end)]
}

/** Whether a place in percent lies on the left or right side of its element. */
export const isBeside = ({ x }: Point) => x === 0 || x === 100

/** A line from an element to itself runs around a corner: next to the side of an end that has its place. */
function aroundCorner(start: LineEnd, end: LineEnd): [AnchorPosition, AnchorPosition] {
  const place = ({ auto, connector }: LineEnd) => (auto ? undefined : connector?.pos)
  const [from, to] = [place(start), place(end)]
  const isOtherWay = from ? !isBeside(from) : to && isBeside(to)
  return isOtherWay ? [TOP_MIDDLE, RIGHT_MIDDLE] : [RIGHT_MIDDLE, TOP_MIDDLE]
}

function areaOf({ aim, other, x, y }: LineEnd): Area {
  if (aim) return aim.area()
  // Right below a shape a free end lies where its point does: counted as a box, it would lie over the shape's edge.
  const { left, right } = other.aim?.area() ?? { left: x, right: x }
  return { left: x - pointSize, top: left < x && x < right ? y : y - pointSize, right: x, bottom: y }
}

/** Likewise beside a shape. */
const leftOf = ({ aim, x }: LineEnd) => aim?.area().left ?? x

function covers(box: Area, other: Area, reach: number): boolean {
  const aside = (box.right - box.left) * reach
  return box.left - aside < other.left && box.right + aside > other.right
}

/** The dots turn with their element: the one that now lies on the wanted side. */
function ownSide(side: AnchorPosition, { aim }: LineEnd): AnchorPosition {
  const turns = Math.round((aim?.box().transform?.rotate ?? 0) / 90)
  return clockwise[(((clockwise.indexOf(side) - turns) % 4) + 4) % 4]
}
