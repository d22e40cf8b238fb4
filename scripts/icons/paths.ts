// Operations on shapes, and shapes as path data.
import openKit, { type Path } from 'canvaskit-wasm'

export type { Path }

const kit = await openKit()

/**
 * Throws when the text cannot be read as path data, so a mistyped layer stops the drawing with its
 * own text in the message.
 */
export function pathOf(data: string, evenOdd = false): Path {
  const path = kit.Path.MakeFromSVGString(data)
  if (!path) throw new Error(`No path data: ${data}`)
  if (evenOdd) path.setFillType(kit.FillType.EvenOdd)
  return path
}

/**
 * Two half arcs, because an SVG arc that ends where it starts draws nothing.
 */
export const ellipse = (x: number, y: number, a: number, b = a) =>
  `M${x - a} ${y}A${a} ${b} 0 1 1 ${x + a} ${y}A${a} ${b} 0 1 1 ${x - a} ${y}Z`

export function moved(path: Path, scale: number, x: number, y: number): Path {
  // The six numbers are the two rows of a matrix: scaling is about the origin and comes before the
  // shift. With scale 2 and x 10, the point 3 lands on 16. The fill rule is set on the copy by
  // hand, so that even-odd holes stay holes.
  const copy = new kit.PathBuilder().addPath(path, scale, 0, x, 0, scale, y)!.detachAndDelete()
  copy.setFillType(path.getFillType())
  return copy
}

/**
 * There is no starting value: a single path comes back as the same object, and an empty list
 * throws.
 */
export const joined = (paths: Path[]): Path =>
  paths.reduce((a, b) => kit.Path.MakeFromOp(a, b, kit.PathOp.Union)!)

export const without = (path: Path, hole: Path): Path =>
  kit.Path.MakeFromOp(path, hole, kit.PathOp.Difference)!

/** The area that a line covers, with round or square ends. */
export function stroked(path: Path, width: number, round = true): Path {
  const [cap, join] = round
    ? [kit.StrokeCap.Round, kit.StrokeJoin.Round]
    : [kit.StrokeCap.Butt, kit.StrokeJoin.Miter]
  return path.makeStroked({ width, precision: 4, miter_limit: 8, cap, join })!
}

export const dashed = (path: Path, dash: number, gap: number): Path => path.makeDashed(dash, gap, 0)!

/** A shape with its holes filled, larger by `rim` all around. */
export function silhouette(path: Path, rim = 0): Path {
  // Each outline becomes a shape of its own, so that one which was a hole is now solid and
  // vanishes in the union. The stroke is twice the rim wide because half of it falls inside the
  // outline.
  const outlines = outlinesOf(path).map((outline) => pathOf(write(outline, 3)))
  return joined([...outlines, ...(rim ? outlines.map((outline) => stroked(outline, 2 * rim)) : [])])
}

/** The whole units that paths cover: left, top, right, bottom. */
export function boundsOf(paths: Path[]): number[] {
  // Shapes without width are ignored. The 0.05 forgives small overshoots: a right side at 24.03
  // still gives 24 rather than 25, and a left side at -0.03 gives 0.
  const boxes = paths.map((path) => [...path.computeTightBounds()]).filter(([left, , right]) => right > left)
  const side = (i: number) => boxes.map((box) => box[i])
  const low = (i: number) => Math.floor(Math.min(...side(i)) + 0.05)
  const high = (i: number) => Math.ceil(Math.max(...side(i)) - 0.05)
  return [low(0), low(1), high(2), high(3)]
}

type Point = [number, number]
/** A closed outline: its start, then lines (one point each) and curves (three). */
type Outline = [Point, ...Point[][]]

function outlinesOf(path: Path): Outline[] {
  // A flat list in which each verb is followed by its own numbers, so `i` must move past exactly
  // those of the verb at hand.
  const commands = [...path.toCmds()]
  const outlines: Outline[] = []
  let from: Point = [0, 0]
  for (let i = 0; i < commands.length;) {
    const verb = commands[i++]
    const point = (): Point => [commands[i++], commands[i++]]
    if (verb === kit.CLOSE_VERB) continue
    if (verb === kit.MOVE_VERB) {
      outlines.push([(from = point())])
      continue
    }
    let points: Point[]
    if (verb === kit.LINE_VERB) points = [point()]
    else if (verb === kit.CUBIC_VERB) points = [point(), point(), point()]
    else {
      // Arcs come as curves with one weighted control point.
      const [pull, to] = [point(), point()]
      const weight = verb === kit.CONIC_VERB ? commands[i++] : 1
      // Rewrites the curve as a cubic, whose control points lie this share of the way to the
      // single one. Weight 1, a plain quadratic, gives 2/3; a quarter circle with weight 0.7071
      // gives about 0.5523.
      const share = ((4 / 3) * weight) / (1 + weight)
      const near = ([x, y]: Point): Point => [x + share * (pull[0] - x), y + share * (pull[1] - y)]
      points = [near(from), near(to), to]
    }
    outlines.at(-1)!.push(points)
    from = points.at(-1)!
  }
  return outlines.filter((outline) => outline.length > 1)
}

function write([start, ...parts]: Outline, digits: number): string {
  const numbers = (points: Point[]) =>
    points
      .flat()
      .map((n) => +n.toFixed(digits))
      .join(' ')
      .replaceAll(' -', '-')
  const steps = parts.map((points) => (points.length === 1 ? 'L' : 'C') + numbers(points))
  return `M${numbers([start])}${steps.join('')}Z`
}

/** Path data for the even-odd rule. */
export const evenOddData = (path: Path, digits: number) =>
  outlinesOf(path)
    .map((outline) => write(outline, digits))
    .join('')

/** Path data whose holes run against their outline, so that it needs no rule. */
export function pathData(path: Path, digits: number): string {
  // The union of the shape with itself resolves overlaps, so that nesting alone tells holes from
  // solids below.
  const outlines = outlinesOf(joined([path, path]))
  const solid = outlines.map((outline) => pathOf(write(outline, 3)))
  const areas = outlines.map(signedArea)
  return outlines
    .map((outline, i) => {
      // Counts the larger outlines around this one by its start point. In a ring the outer has 0
      // and the inner 1, which makes it a hole; an island within has 2 and is solid again.
      const around = solid.filter(
        (other, j) => Math.abs(areas[j]) > Math.abs(areas[i]) && other.contains(...outline[0]),
      )
      const isHole = around.length % 2 === 1
      // Solids leave with a positive signed area and holes with a negative one; an outline that
      // runs the other way is turned.
      return write(areas[i] > 0 === isHole ? backwards(outline) : outline, digits)
    })
    .join('')
}

/**
 * Twice the area of the polygon through all points, control points included; only sign and order
 * of size matter. The square 0,0 2,0 2,2 0,2 gives 8, and -8 when run backwards.
 */
const signedArea = ([start, ...parts]: Outline) =>
  [start, ...parts.flat()].reduce((sum, [x, y], i, all) => {
    const [u, v] = all[(i + 1) % all.length]
    return sum + x * v - y * u
  }, 0)

/**
 * A start A with a line to B and a curve C, D, E becomes a start E with a curve D, C, B and a line
 * to A. Part lengths are reversed along with the points to keep curves whole.
 */
function backwards([start, ...parts]: Outline): Outline {
  const points = [start, ...parts.flat()].reverse()
  return [points.shift()!, ...parts.reverse().map((part) => points.splice(0, part.length))]
}
