// Outlines drawn inside a box, given by its left, top, right and bottom edge.
import { getQbCurveLineControlPosition } from './angles'
import { PathDataBuilder } from './pathData'

/** Half of `percent` of a side, in whole units and at most 50. */
export const percentInset = (side: number, percent: number) =>
  Math.min(Math.floor((side * percent) / 200), 50)

/** A path that begins at the first point and runs through the others. */
const lines = (path: PathDataBuilder, ...points: [number, number][]) => {
  // The first point goes to moveTo, so a call with points starts a new subpath, even on a path
  // that already has content. Shapes below rely on this to add separate strokes to one path.
  points.forEach(([x, y], i) => (i ? path.lineTo(x, y) : path.moveTo(x, y)))
  return path
}

/**
 * Runs down the left side first and starts at the top left. email draws on from that corner after
 * the close, so a different first point would shift its flap.
 */
export function rect(x1: number, y1: number, x2: number, y2: number, path = new PathDataBuilder()) {
  return lines(path, [x1, y1], [x1, y2], [x2, y2], [x2, y1]).closePath()
}

/**
 * Goes round from the top edge down the left side, and ends with a line back to its start instead
 * of a closePath.
 */
export function roundRect(
  x1: number,
  y1: number,
  x2: number,
  y2: number,
  radius = 10,
  angle = 50,
  path = new PathDataBuilder(),
) {
  const r = y2 < radius ? y2 / 4 : radius
  // The start (ax, ay) serves just to work out the control point and is not written to the path.
  // The pen must therefore already stand there, which is why each corner follows a move or line to
  // that same point.
  const corner = (ax: number, ay: number, bx: number, by: number) => {
    const control = getQbCurveLineControlPosition(ax, ay, bx, by, angle)
    path.qbCurveTo(control.x, control.y, bx, by)
  }
  path.moveTo(x1 + r, y1)
  corner(x1 + r, y1, x1, y1 + r)
  path.lineTo(x1, y2 - r)
  corner(x1, y2 - r, x1 + r, y2)
  path.lineTo(x2 - r, y2)
  corner(x2 - r, y2, x2, y2 - r)
  path.lineTo(x2, y1 + r)
  corner(x2, y1 + r, x2 - r, y1)
  return path.lineTo(x1 + r, y1)
}

/**
 * The body begins 15 below y1 to leave room for the tab. After the body's outline the pen is back
 * at its upper left corner, goes up and along the tab, and closePath retraces the body's top edge.
 * With a width of 200, tab is 150: its top ends at 135 and slants down to 150.
 */
export function packageBox(x1: number, y1: number, x2: number, y2: number, path = new PathDataBuilder()) {
  const tab = (3 * (x2 - x1)) / 4
  return lines(
    path,
    [x1, y1 + 15],
    [x1, y2],
    [x2, y2],
    [x2, y1 + 15],
    [x1, y1 + 15],
    [x1, y1],
    [x1 + 0.9 * tab, y1],
    [x1 + tab, y1 + 15],
  ).closePath()
}

/** How long the tab is that names the parts in such a frame. */
export const partsTab = (width: number) => Math.min(0.85 * width, 120)

/**
 * Here the tab hangs inside the frame, 20 high with its lower right corner cut off. A width of 100
 * gives a tab of 85: its lower edge ends at 76.5 and the cut rises 8.5. At 200 the limit of 120
 * applies, so the edge ends at 108 and the cut rises 12.
 */
export function componentParts(x1: number, y1: number, x2: number, y2: number, path = new PathDataBuilder()) {
  const tab = partsTab(x2 - x1)
  return lines(
    path,
    [x1, y1],
    [x1, y2],
    [x2, y2],
    [x2, y1],
    [x1, y1],
    [x1, y1 + 20],
    [x1 + 0.9 * tab, y1 + 20],
    [x1 + tab, y1 + 20 - tab / 10],
    [x1 + tab, y1],
  ).closePath()
}

/** A box with the component sign in its upper right corner. */
export function component(x1: number, y1: number, x2: number, y2: number, path = new PathDataBuilder()) {
  const sign = y2 / 4
  // The outline returns to its first corner by itself, because the closePath in module belongs to
  // a later subpath and would not close this one.
  lines(path, [x1, y1], [x1, y2], [x2, y2], [x2, y1], [x1, y1])
  return module(x2 - 5 - sign, y1 + 5, x2 - 5, y1 + 5 + sign, path)
}

/** A box with two small ones standing out on its left. */
export function module(x1: number, y1: number, x2: number, y2: number, path = new PathDataBuilder()) {
  // Everything is measured in fifths of the height. At a height of 50, u is 10: the plugs are 20
  // wide and 10 high, at 10 to 20 and 30 to 40 from the top, and the body's left edge runs through
  // their middle.
  const u = (y2 - y1) / 5
  const [body, plug] = [x1 + u, x1 + 2 * u]
  const row = (n: number) => y1 + n * u
  // The body's left edge is drawn in pieces, from the top to row 1, row 2 to 3 and row 4 to the
  // bottom. The gaps lie behind the plugs, so no line crosses them.
  lines(
    path,
    [body, y1],
    [body, row(1)],
    [x1, row(1)],
    [x1, row(2)],
    [plug, row(2)],
    [plug, row(1)],
    [body, row(1)],
  )
  lines(path, [body, row(2)], [body, row(3)], [x1, row(3)], [x1, row(4)], [plug, row(4)], [plug, row(3)])
  path.lineTo(plug, row(3)).lineTo(body, row(3))
  lines(path, [body, row(4)], [body, y2], [x2, y2], [x2, y1], [body, y1], [body, row(1)])
  return path.moveTo(body, y1).closePath()
}

/** Two triangles that meet in the middle. */
export function collect(x1: number, y1: number, x2: number, y2: number, path = new PathDataBuilder()) {
  // The order of the corners makes the shape: diagonal, bottom edge, other diagonal, and the close
  // adds the top edge. The left and right sides stay open.
  return lines(path, [x1, y1], [x2, y2], [x1, y2], [x2, y1]).closePath()
}

export function subProcess(x1: number, y1: number, x2: number, y2: number, path = new PathDataBuilder()) {
  const inset = (x2 - x1) / 10
  rect(x1, y1, x2, y2, path)
  // Each bar is an open stroke of its own, a tenth of the width in from its side; rect has already
  // closed the outline.
  lines(path, [x1 + inset, y1], [x1 + inset, y2])
  return lines(path, [x2 - inset, y1], [x2 - inset, y2])
}

export function innerStore(x1: number, y1: number, x2: number, y2: number, path = new PathDataBuilder()) {
  // Both rules use a tenth of the width, so the strips on the left and at the top are equally
  // thick: 20 each in a box of 200 by 80.
  const inset = (x2 - x1) / 10
  rect(x1, y1, x2, y2, path)
  lines(path, [x1 + inset, y1], [x1 + inset, y2])
  return lines(path, [x1, y1 + inset], [x2, y1 + inset])
}

/**
 * Closing the rectangle puts the pen back at the upper left corner, so the two lines form the flap
 * from there to the upper right corner. In a box of 100 by 50 at the origin its point is at (50,
 * 20).
 */
export function email(x1: number, y1: number, x2: number, y2: number, path = new PathDataBuilder()) {
  return rect(x1, y1, x2, y2, path)
    .lineTo((x1 + x2) / 2, y1 + (2 * (y2 - y1)) / 5)
    .lineTo(x2, y1)
}

/** Rounded at the top, with a wave along the bottom. */
export function document(x1: number, y1: number, x2: number, y2: number, path = new PathDataBuilder()) {
  const c = 5
  // Raises the baseline of the wave by a sixteenth of the width, 10 for a box 160 wide, to leave
  // room below it for the curve.
  const bottom = y2 - (x2 - x1) / 16
  const middle = (x1 + x2) / 2
  // As in roundRect, the pen must already be at (ax, ay). The second half of the bottom passes
  // false for clockwise while the first half uses the default, so the halves bend opposite ways.
  const curve = (ax: number, ay: number, bx: number, by: number, clockwise = true) => {
    const control = getQbCurveLineControlPosition(ax, ay, bx, by, 30, clockwise)
    path.qbCurveTo(control.x, control.y, bx, by)
  }
  path.moveTo(x1 + c, y1)
  curve(x1 + c, y1, x1, y1 + c)
  path.lineTo(x1, bottom - c)
  curve(x1, bottom - c, middle, bottom)
  curve(middle, bottom, x2, bottom - c, false)
  path.lineTo(x2, y1 + c)
  curve(x2, y1 + c, x2 - c, y1)
  return path.closePath()
}

export function cloud(x1: number, y1: number, x2: number, y2: number, path = new PathDataBuilder()) {
  const [w, h] = [x2 - x1, y2 - y1]
  // Each row holds the end of a curve, as a share of the width from the left and of the height
  // from the bottom, then the angle for its control point. In a box of 200 by 100 at the origin
  // the path starts at (50, 100) and passes (50, 60), (80, 40) and (150, 55) to (160, 100); the
  // close draws the flat base.
  const bulges = [
    [0.25, 0.4, 45],
    [0.4, 0.6, 60],
    [0.75, 0.45, 58],
    [0.8, 0, 50],
  ]
  let [x, y] = [x1 + 0.25 * w, y2]
  path.moveTo(x, y)
  for (const [right, up, angle] of bulges) {
    // The end of one curve becomes the start of the next, so the order of the rows matters, and x
    // and y have to be updated after the curve is written.
    const [toX, toY] = [x1 + right * w, y2 - up * h]
    const control = getQbCurveLineControlPosition(x, y, toX, toY, angle, false)
    path.qbCurveTo(control.x, control.y, toX, toY)
    ;[x, y] = [toX, toY]
  }
  return path.closePath()
}

/** Five points; its size follows the width of the box. */
export function pentagram(x1: number, y1: number, x2: number, y2: number, path = new PathDataBuilder()) {
  const outer = (x2 - x1) / 2
  // This ratio, about 0.382, puts the inner corners on the straight lines between the tips, as in
  // a regular star. A width of 100 gives radii of 50 and about 19.1.
  const inner = (outer * Math.sin(Math.PI / 10)) / Math.cos(Math.PI / 5)
  const points = Array.from({ length: 10 }, (_, i): [number, number] => {
    // Steps of 36 degrees, clockwise from straight up. Even steps are tips and odd ones inner
    // corners; the height of the box affects just the centre.
    const angle = (Math.PI * i) / 5
    const r = i % 2 ? inner : outer
    return [(x1 + x2) / 2 + r * Math.sin(angle), (y1 + y2) / 2 - r * Math.cos(angle)]
  })
  return lines(path, ...points).closePath()
}

/**
 * Takes a corner with a width and a height, not two corners like rect; passing a right and bottom
 * edge here gives a wrong size unless x and y are 0.
 */
export function diamond(x: number, y: number, w: number, h: number, path = new PathDataBuilder()) {
  return lines(path, [x, y + h / 2], [x + w / 2, y + h], [x + w, y + h / 2], [x + w / 2, y]).closePath()
}

/** Radii of a standing cylinder's rim and the heights of its upper and lower rim. */
function cylinder(x1: number, y1: number, x2: number, y2: number) {
  const rx = (x2 - x1) / 2
  const ry = rx / 4 > y2 ? y2 / 2 : rx / 4
  // Moving the rims in by ry lets their arcs touch the top and bottom of the box instead of
  // passing them.
  return { rx, ry, top: y1 + ry, bottom: y2 - ry }
}

export function databaseVertical(
  x1: number,
  y1: number,
  x2: number,
  y2: number,
  path = new PathDataBuilder(),
) {
  const { rx, ry, top, bottom } = cylinder(x1, y1, x2, y2)
  // The arcs end at an offset from the pen, here a full diameter away, so each is half an ellipse.
  // With the last flag 0, going right draws the lower half and going left the upper one. The top
  // rim thus gets both halves, the base just its front.
  return path
    .moveTo(x1, top)
    .arcTo(rx, ry, 0, 1, 0, 2 * rx, 0)
    .arcTo(rx, ry, 0, 1, 0, -2 * rx, 0)
    .lineTo(x1, bottom)
    .arcTo(rx, ry, 0, 1, 0, 2 * rx, 0)
    .lineTo(x2, top)
}

/** A cylinder with two more rims below the top. */
export function dataStore(x1: number, y1: number, x2: number, y2: number, path = new PathDataBuilder()) {
  const { rx, ry, top, bottom } = cylinder(x1, y1, x2, y2)
  // The extra rims are lower halves 3 and 6 below the top. The second is drawn from right to left,
  // so its sweep flag must be 1 to sag like the first, which runs left to right with 0.
  return path
    .moveTo(x1, top)
    .arcTo(rx, ry, 0, 1, 0, 2 * rx, 0)
    .arcTo(rx, ry, 0, 1, 0, -2 * rx, 0)
    .lineTo(x1, top + 3)
    .arcTo(rx, ry, 0, 1, 0, 2 * rx, 0)
    .lineTo(x2, top + 6)
    .arcTo(rx, ry, 0, 1, 1, -2 * rx, 0)
    .lineTo(x1, top + 3)
    .lineTo(x1, bottom)
    .arcTo(rx, ry, 0, 1, 0, 2 * rx, 0)
    .lineTo(x2, top)
}

export function databaseHorizontal(
  x1: number,
  y1: number,
  x2: number,
  y2: number,
  path = new PathDataBuilder(),
) {
  const ry = (y2 - y1) / 2
  const rx = ry / 2
  // Two arcs make the full ellipse at the right end, and a third the outer half at the left. A
  // height of 40 gives ry 20 and rx 10, so the centres sit 10 in from the sides and the arcs just
  // reach x1 and x2.
  return path
    .moveTo(x2 - rx, y1)
    .arcTo(rx, ry, 0, 1, 0, 0, 2 * ry)
    .arcTo(rx, ry, 0, 1, 0, 0, -2 * ry)
    .lineTo(x1 + rx, y1)
    .arcTo(rx, ry, 0, 1, 0, 0, 2 * ry)
    .lineTo(x2 - rx, y2)
}

/** Hollow on the right, bulging on the left. */
export function outData(x1: number, y1: number, x2: number, y2: number, path = new PathDataBuilder()) {
  const ry = (y2 - y1) / 2
  const rx = ry / 2
  // Both arcs bow to the left. The first goes down with sweep 0 and cuts rx into the right side,
  // the second goes up with sweep 1 and reaches x1.
  return path
    .moveTo(x2, y1)
    .arcTo(rx, ry, 0, 1, 0, 0, 2 * ry)
    .lineTo(x1 + rx, y2)
    .arcTo(rx, ry, 0, 1, 1, 0, -2 * ry)
    .lineTo(x2, y1)
}

/** Bulging on the right, pointed on the left. */
export function display(x1: number, y1: number, x2: number, y2: number, path = new PathDataBuilder()) {
  // A quarter of the height is both the depth of the bulge and the length of the point: 10 for a
  // height of 40.
  const ry = (y2 - y1) / 2
  const rx = ry / 2
  path.moveTo(x2 - rx, y1).arcTo(rx, ry, 0, 1, 1, 0, 2 * ry)
  return path
    .lineTo(x1 + rx, y2)
    .lineTo(x1, y1 + ry)
    .lineTo(x1 + rx, y1)
    .lineTo(x2 - rx, y1)
}

export function rightFullRoundRect(
  x1: number,
  y1: number,
  x2: number,
  y2: number,
  path = new PathDataBuilder(),
) {
  // With half the height as radius the half circle fills the whole side and touches x2. The width
  // should be at least r, or the straight edges run backwards.
  const r = (y2 - y1) / 2
  path.moveTo(x2 - r, y1).arcTo(r, r, 0, 1, 1, 0, 2 * r)
  return path
    .lineTo(x1, y2)
    .lineTo(x1, y1)
    .lineTo(x2 - r, y1)
}

export function leftFullRoundRect(
  x1: number,
  y1: number,
  x2: number,
  y2: number,
  path = new PathDataBuilder(),
) {
  const r = (y2 - y1) / 2
  // Sweep 0 takes the downward arc round the left; with 1 it would bow into the box.
  path.moveTo(x1 + r, y1).arcTo(r, r, 0, 1, 0, 0, 2 * r)
  return path
    .lineTo(x2, y2)
    .lineTo(x2, y1)
    .lineTo(x1 + r, y1)
}

export function topFullRoundRect(
  x1: number,
  y1: number,
  x2: number,
  y2: number,
  path = new PathDataBuilder(),
) {
  // The half circle spans the width here, so the box should be at least half as high as it is
  // wide.
  const r = (x2 - x1) / 2
  path.moveTo(x1, y1 + r).arcTo(r, r, 0, 1, 1, 2 * r, 0)
  return path
    .lineTo(x2, y2)
    .lineTo(x1, y2)
    .lineTo(x1, y1 + r)
}

export function bottomFullRoundRect(
  x1: number,
  y1: number,
  x2: number,
  y2: number,
  path = new PathDataBuilder(),
) {
  const r = (x2 - x1) / 2
  // Same direction of travel as the arc of topFullRoundRect, but sweep 0 sends it below its ends
  // instead of above.
  path.moveTo(x1, y2 - r).arcTo(r, r, 0, 1, 0, 2 * r, 0)
  return path
    .lineTo(x2, y1)
    .lineTo(x1, y1)
    .lineTo(x1, y2 - r)
}

export function leftRightFullRoundRect(
  x1: number,
  y1: number,
  x2: number,
  y2: number,
  path = new PathDataBuilder(),
) {
  // The two arcs run in opposite directions with the same sweep, so both bow outwards. A box as
  // wide as it is high becomes a circle.
  const r = (y2 - y1) / 2
  return path
    .moveTo(x2 - r, y1)
    .arcTo(r, r, 0, 1, 1, 0, 2 * r)
    .lineTo(x1 + r, y2)
    .arcTo(r, r, 0, 1, 1, 0, -2 * r)
    .lineTo(x2 - r, y1)
}

/**
 * heightPercent sets how far the pointer sticks out and widthPercent how wide its base is; both
 * are halved before use.
 */
type Callout = (
  x1: number,
  y1: number,
  x2: number,
  y2: number,
  heightPercent?: number,
  widthPercent?: number,
  path?: PathDataBuilder,
) => PathDataBuilder

const callout =
  (atLeft: boolean, atTop: boolean): Callout =>
  (x1, y1, x2, y2, heightPercent = 38, widthPercent = 30, path = new PathDataBuilder()) => {
    const width = percentInset(x2 - x1, widthPercent)
    // Halved like percentInset but with a limit of 60. A height of 100 at 38 percent gives 19.
    const height = Math.min(Math.floor(((y2 - y1) * heightPercent) / 200), 60)
    // The pointer's height is taken from the box itself, so the tip lies on the box edge and the
    // body fills what is left between edge and far. Swapping the values flips the shape without a
    // second list of points.
    const [far, edge, tip] = atTop ? [y2, y1 + height, y1] : [y1, y2 - height, y2]
    const pointer: [number, number][] = atLeft
      ? [
          [x1 + width, edge],
          [x1 + 0.8 * width, tip],
          [x1 + 2 * width, edge],
        ]
      : [
          [x2 - 2 * width, edge],
          [x2 - 0.75 * width, tip],
          [x2 - width, edge],
        ]
    return lines(path, [x1, far], [x1, edge], ...pointer, [x2, edge], [x2, far]).closePath()
  }

export const calloutLeftBottom = callout(true, false)
export const calloutLeftTop = callout(true, true)
export const calloutRightBottom = callout(false, false)
export const calloutRightTop = callout(false, true)

/**
 * The percentage mostly passes through percentInset, so 40 cuts off a fifth of a side. manualInput
 * is the exception and uses it undivided.
 */
type PercentBox = (
  x1: number,
  y1: number,
  x2: number,
  y2: number,
  percent?: number,
  path?: PathDataBuilder,
) => PathDataBuilder

export const card: PercentBox = (x1, y1, x2, y2, percent = 40, path = new PathDataBuilder()) => {
  // The corner is cut separately in each direction: a box of 200 by 100 at 40 percent loses 40
  // across and 20 down. The close draws the slant.
  const [dx, dy] = [percentInset(x2 - x1, percent), percentInset(y2 - y1, percent)]
  return lines(path, [x1 + dx, y1], [x2, y1], [x2, y2], [x1, y2], [x1, y1 + dy]).closePath()
}

export const loopLimit: PercentBox = (x1, y1, x2, y2, percent = 40, path = new PathDataBuilder()) => {
  // Up to 100 percent an inset is at most half the side, so the two cuts cannot cross.
  const [dx, dy] = [percentInset(x2 - x1, percent), percentInset(y2 - y1, percent)]
  return lines(
    path,
    [x1 + dx, y1],
    [x2 - dx, y1],
    [x2, y1 + dy],
    [x2, y2],
    [x1, y2],
    [x1, y1 + dy],
  ).closePath()
}

export const pageOut: PercentBox = (x1, y1, x2, y2, percent = 40, path = new PathDataBuilder()) => {
  const dx = Math.min((x2 - x1) / 2, 50)
  // The percentage affects just the height of the pointed part: 20 for a box 100 high at 40
  // percent.
  const edge = y2 - percentInset(y2 - y1, percent)
  return lines(path, [x1, y1], [x2, y1], [x2, edge], [x2 - dx, y2], [x1, edge]).closePath()
}

export const manualInput: PercentBox = (x1, y1, x2, y2, percent = 33, path = new PathDataBuilder()) => {
  // Neither halved nor limited to 50: at 33 percent the left side of a box 100 high starts 33
  // down, and the top slants up to y1 on the right.
  const left = y1 + Math.floor(((y2 - y1) * percent) / 100)
  return lines(path, [x1, left], [x2, y1], [x2, y2], [x1, y2], [x1, left]).closePath()
}

export const note: PercentBox = (x1, y1, x2, y2, percent = 40, path = new PathDataBuilder()) => {
  // The outline is followed back to the start of the fold, then the pen draws the two inner edges
  // of the flap, and the close retraces the slant.
  const [fold, edge] = [x2 - percentInset(x2 - x1, percent), y1 + percentInset(y2 - y1, percent)]
  return lines(
    path,
    [fold, y1],
    [x2, edge],
    [x2, y2],
    [x1, y2],
    [x1, y1],
    [fold, y1],
    [fold, edge],
    [x2, edge],
  ).closePath()
}

/** An open box seen from the upper left. */
function boxOfDepth(
  x1: number,
  y1: number,
  x2: number,
  y2: number,
  dx: number,
  dy: number,
  path: PathDataBuilder,
) {
  const [left, top] = [x1 + dx, y1 + dy]
  // Draws the top face and comes back to (x1, y1) on purpose: the left and front edges that follow
  // are plain lineTo calls from that corner.
  lines(path, [x1, y1], [left, top], [x2, top], [x2 - dx, y1], [x1, y1])
  path
    .lineTo(x1, y2 - dy)
    .lineTo(left, y2)
    .lineTo(x2, y2)
    .lineTo(x2, top)
  // The upright edge between the left face and the front touches the rest at both ends but needs
  // its own stroke.
  return lines(path, [left, top], [left, y2])
}

export const cube: PercentBox = (x1, y1, x2, y2, percent = 20, path = new PathDataBuilder()) =>
  boxOfDepth(x1, y1, x2, y2, percentInset(x2 - x1, percent), percentInset(y2 - y1, percent), path)

export function squareCube(x1: number, y1: number, x2: number, y2: number, path = new PathDataBuilder()) {
  // The depth is a quarter of each side without the limit of 50 that cube has: a box of 400 by 200
  // gets 100 and 50.
  return boxOfDepth(x1, y1, x2, y2, Math.floor((x2 - x1) / 4), Math.floor((y2 - y1) / 4), path)
}

/** A box with a top and a right face. */
export const node: PercentBox = (x1, y1, x2, y2, percent = 20, path = new PathDataBuilder()) => {
  const [dx, dy] = [percentInset(x2 - x1, percent), percentInset(y2 - y1, percent)]
  const [right, top] = [x2 - dx, y1 + dy]
  // The front face sits at the lower left and ends at its upper left corner, where the lines for
  // the top and right faces go on.
  lines(path, [x1, top], [right, top], [right, y2], [x1, y2], [x1, top])
  path
    .lineTo(x1 + dx, y1)
    .lineTo(x2, y1)
    .lineTo(x2, y2 - dy)
    .lineTo(right, y2)
  // The last edge runs from the back corner to the front one and separates the top face from the
  // right.
  return lines(path, [x2, y1], [right, top]).closePath()
}

export const biasRect: PercentBox = (x1, y1, x2, y2, percent = 30, path = new PathDataBuilder()) => {
  // The same shift at the upper left and lower right keeps the slanted sides parallel.
  const dx = percentInset(x2 - x1, percent)
  return lines(path, [x1 + dx, y1], [x1, y2], [x2 - dx, y2], [x2, y1]).closePath()
}

export const prepare: PercentBox = (x1, y1, x2, y2, percent = 45, path = new PathDataBuilder()) => {
  const dx = percentInset(x2 - x1, percent)
  const middle = (y1 + y2) / 2
  return lines(
    path,
    [x1 + dx, y1],
    [x1, middle],
    [x1 + dx, y2],
    [x2 - dx, y2],
    [x2, middle],
    [x2 - dx, y1],
  ).closePath()
}

export const step: PercentBox = (x1, y1, x2, y2, percent = 45, path = new PathDataBuilder()) => {
  // The notch on the left is as deep as the point on the right, so steps of equal height and
  // percentage fit into each other.
  const dx = percentInset(x2 - x1, percent)
  const middle = (y1 + y2) / 2
  return lines(
    path,
    [x1, y1],
    [x1 + dx, middle],
    [x1, y2],
    [x2 - dx, y2],
    [x2, middle],
    [x2 - dx, y1],
    [x1, y1],
  )
}

export const tag: PercentBox = (x1, y1, x2, y2, percent = 45, path = new PathDataBuilder()) => {
  const dx = percentInset(x2 - x1, percent)
  return lines(path, [x1, y1], [x1, y2], [x2 - dx, y2], [x2, (y1 + y2) / 2], [x2 - dx, y1], [x1, y1])
}

export const signalReceive: PercentBox = (x1, y1, x2, y2, percent = 45, path = new PathDataBuilder()) => {
  // Here the inset cuts into the right side instead of forming a point as in tag; a width of 300
  // at 45 percent would give 67 and is held at 50.
  const dx = percentInset(x2 - x1, percent)
  return lines(path, [x1, y1], [x1, y2], [x2, y2], [x2 - dx, (y1 + y2) / 2], [x2, y1], [x1, y1])
}
