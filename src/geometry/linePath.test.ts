/*
 * Compares lines built from joined points with worked values. drawLine is checked by its path
 * text, lineControlPoints and drawnSegment by their points. The arrow head cases read only what
 * arrowHead returns, the points at which drawLine ends the line or its band.
 */
import { describe, expect, it } from 'vitest'
import { ArrowStyle, LineStyle } from '@/model'
import { arrowHead, type ArrowHeadPlace } from './arrowHeads'
import type { Point } from './angles'
import { drawLine, drawnSegment, lineControlPoints, type LineFigure, type LineSegment } from './linePath'
import { PathDataBuilder } from './pathData'

const chain = (...points: [number, number][]): LineSegment[] =>
  points.slice(1).map(([xEnd, yEnd], i) => ({ xStart: points[i][0], yStart: points[i][1], xEnd, yEnd }))
const line = (figure: Partial<LineFigure>) => drawLine({ segments: [], lineWidth: 1, ...figure })
const round = (n: number) => +n.toFixed(3)

describe('lines', () => {
  it('rounds corners, less where a segment is short', () => {
    // The middle segment is 8 long, so both corners get a radius of min(6, 8 / 2) = 4 and their
    // curves meet at (50, 4).
    const segments = chain([0, 0], [50, 0], [50, 8], [100, 8])
    expect(line({ segments, rounded: true }).body.build()).toBe(
      'M 0 0 L 46 0 Q 50 0, 50 4 L 50 4 Q 50 8, 54 8 L 100 8 ',
    )
    expect(line({ segments }).body.build()).toBe('M 0 0 L 50 0 L 50 8 L 100 8 ')
  })

  it('mitres the edges of a double line', () => {
    // Half the band is 5. At the corner the normals (0, -1) and (1, 0) add up to (1, -1), which
    // puts the edges at (55, -5) and (45, 5).
    const { body } = line({ segments: chain([0, 0], [50, 0], [50, 50]), band: 10 })
    expect(body.build()).toBe('M 0 -5 L 55 -5 L 55 50 L 45 50 L 45 5 L 0 5  Z ')
  })

  it('lets quadratic segments bulge to alternate sides and keeps fixed control points', () => {
    const segments = chain([0, 0], [100, 0], [200, 0], [300, 0])
    const figure = { segments, lineWidth: 1, style: LineStyle.QB_CURVE }
    // The chain lies on y = 0, so the sign of a control point's y is the side of the bulge.
    const sides = segments.map((_, i) => Math.sign(lineControlPoints(figure, i)[0].y))
    expect(sides).toEqual([1, -1, 1])
    segments[1].controlPos1 = { x: 0, y: 7 }
    expect(lineControlPoints(figure, 1)).toEqual([{ x: 0, y: 7 }])
  })

  it('draws right-angled curves as one, with heads along their ends', () => {
    const figure = {
      segments: chain([0, 0], [50, 0], [50, 80], [100, 80]),
      lineWidth: 1,
      style: LineStyle.CURVE,
      rightAngled: true,
    }
    const parts = figure.segments.map((_, i) => drawnSegment(figure, i))
    // Each part goes on where and as the one before it ends.
    const slope = (a: Point, b: Point) => round(Math.atan2(b.y - a.y, b.x - a.x))
    for (const [i, next] of parts.slice(1).entries()) {
      expect(next[0]).toEqual(parts[i][3])
      // Equal slopes of the handles on both sides of a joint keep the curve free of kinks.
      expect(slope(next[0], next[1])).toBe(slope(parts[i][2], parts[i][3]))
    }
    expect([slope(parts[0][0], parts[0][1]), slope(parts[2][2], parts[2][3])]).toEqual([0, 0])
    // Between nodes at one height it is straight.
    const straight = drawnSegment({ ...figure, segments: chain([0, 0], [90, 0]) }, 0)
    expect(straight.map(({ y }) => y)).toEqual([0, 0, 0, 0])
  })

  it('draws nothing without segments', () => {
    // An empty polygon has no points to aim a head along, so drawLine returns before it reaches
    // the head.
    expect(line({ endHead: { length: 10 } }).body.build()).toBe('')
  })
})

describe('arrow heads', () => {
  const place = (more: Partial<ArrowHeadPlace>): ArrowHeadPlace => ({
    from: { x: 0, y: 0 },
    tip: { x: 100, y: 0 },
    length: 16,
    lineWidth: 1,
    ...more,
  })
  const ends = (style: ArrowStyle | undefined, more: Partial<ArrowHeadPlace> = {}) =>
    arrowHead(new PathDataBuilder(), style, place(more)).map(({ x, y }) => [round(x), round(y)])

  it.each<[ArrowStyle, number]>([
    [ArrowStyle.NORMAL, 90.762],
    [ArrowStyle.ANGLE, 86.144],
    [ArrowStyle.TOW_LINE, 100],
    [ArrowStyle.CIRCLE, 89.333],
    [ArrowStyle.HALF_CIRCLE, 92.5],
    [ArrowStyle.SQUARE, 89.333],
    [ArrowStyle.FIVE_ANGLE, 88.944],
  ])('a single line ends behind a %s head', (style, x) => {
    expect(ends(style)).toEqual([[x, 0]])
  })

  it('cuts the band of a double line at the back of its head', () => {
    // drawBand too takes the third and fourth points, one for each edge, half the band from the
    // middle.
    const [, , top, bottom] = ends(ArrowStyle.ANGLE, { band: 10 })
    expect(top).toEqual([74.019, -5])
    expect(bottom).toEqual([74.019, 5])
  })

  // Plain objects inherit a property called 'constructor', so a bare lookup by style would find
  // it.
  it.each([undefined, ArrowStyle.NO, 'constructor' as ArrowStyle])('draws a normal head for %s', (style) => {
    expect(ends(style)).toEqual(ends(ArrowStyle.NORMAL))
  })
})
