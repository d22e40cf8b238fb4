import type { ArrowStyle } from '@/model'
import { angleToArc, type Point } from './angles'
import {
  arrow,
  bigArrow,
  convertBigLinePosOffsets,
  halfCircleArrow,
  singleBottomLineArrow,
  singleLineArrow,
  singleTopLineArrow,
} from './arrowPaths'
import type { PathDataBuilder } from './pathData'
import { circle, heart } from './roundPaths'

/** A head points from `from` to its tip. With a band width it ends a double line, else a single one. */
export interface ArrowHeadPlace {
  from: Point
  tip: Point
  length: number
  lineWidth: number
  band?: number
}

type Head = (path: PathDataBuilder, place: ArrowHeadPlace) => Point[]

/** Unit vector from the line towards the tip. */
function along({ from, tip }: ArrowHeadPlace): Point {
  const angle = Math.atan2(tip.y - from.y, tip.x - from.x)
  return { x: Math.cos(angle), y: Math.sin(angle) }
}

/** The point `back` behind the tip and `aside` to the left of the line. */
function placed(tip: Point, u: Point, back: number, aside = 0): Point {
  return { x: tip.x - back * u.x + aside * u.y, y: tip.y - back * u.y - aside * u.x }
}

/** The line ends at the point; of a double line, the band does. */
const endAt = ({ from, band }: ArrowHeadPlace, p: Point): Point[] =>
  band ? convertBigLinePosOffsets(from.x, from.y, p.x, p.y, band) : [p]

const angled =
  (
    single: (path: PathDataBuilder, place: ArrowHeadPlace) => Point,
    plain: boolean,
    innerBottom: number,
  ): Head =>
  (path, place) => {
    const { from, tip, length, band } = place
    if (!band) return [single(path, place)]
    const options = { length: Math.max(length, 3 * band), width: band, plain, innerBottom }
    return bigArrow(path, from.x, from.y, tip.x, tip.y, options)
  }

const heads: Record<Exclude<ArrowStyle, ArrowStyle.NO>, Head> = {
  NORMAL: angled(
    (path, { from, tip, length }) => arrow(path, from.x, from.y, tip.x, tip.y, length),
    false,
    60,
  ),
  ANGLE: angled(
    (path, { from, tip, length }) => arrow(path, from.x, from.y, tip.x, tip.y, length, true),
    true,
    60,
  ),
  TOW_LINE: angled(
    (path, { from, tip, length }) => singleLineArrow(path, from.x, from.y, tip.x, tip.y, length),
    false,
    30,
  ),
  TOP_LINE: angled(
    (path, { from, tip, length }) => singleTopLineArrow(path, from.x, from.y, tip.x, tip.y, (2 * length) / 3),
    false,
    30,
  ),
  BOTTOM_LINE: angled(
    (path, { from, tip, length }) =>
      singleBottomLineArrow(path, from.x, from.y, tip.x, tip.y, (2 * length) / 3),
    false,
    30,
  ),
  CIRCLE: (path, place) => {
    const d = place.band ? 2 * place.band : (2 * place.length) / 3
    const u = along(place)
    const centre = placed(place.tip, u, d / 2)
    circle(centre.x - d / 2, centre.y - d / 2, d / 2, path)
    return endAt(place, place.band ? centre : placed(place.tip, u, d))
  },
  HALF_CIRCLE: (path, place) => {
    const d = place.band ? 2 * place.band : place.length
    const u = along(place)
    const end = placed(place.tip, u, -place.lineWidth, d / 2)
    halfCircleArrow(end.x, end.y, d / 2, Math.atan2(u.y, u.x), path)
    // The edges of a band meet the arc nearer to the tip than its middle does.
    const back = place.band ? (d / 2) * Math.cos(angleToArc(30)) - place.lineWidth : (d - place.lineWidth) / 2
    return endAt(place, placed(place.tip, u, back))
  },
  SQUARE: (path, place) => {
    const { tip, length, band } = place
    const side = band ? 2 * band : (2 * length) / 3
    const u = along(place)
    const corners = [placed(tip, u, 0, -side / 2), placed(tip, u, 0, side / 2)]
    const back = [placed(tip, u, side, side / 2), placed(tip, u, side, -side / 2)]
    const ends = endAt(place, placed(tip, u, side))
    if (band) path.polyline([ends[3], back[1], ...corners, back[0], ends[2]])
    else path.polyline([...corners, ...back]).closePath()
    return ends
  },
  DIAMOND: (path, place) => {
    const edge = place.band ? 3 * place.band : (4 * place.length) / 5
    const u = along(place)
    const [half, aside] = [edge * Math.cos(angleToArc(30)), edge * Math.sin(angleToArc(30))]
    const back = placed(place.tip, u, 2 * half)
    path.polyline([
      back,
      placed(place.tip, u, half, -aside),
      place.tip,
      placed(place.tip, u, half, aside),
      back,
    ])
    return endAt(place, place.band ? placed(place.tip, u, half) : back)
  },
  FIVE_ANGLE: (path, place) => {
    const outer = place.band ? 2 * place.band : place.length / 2
    const inner = (outer * Math.sin(angleToArc(18))) / Math.cos(angleToArc(36))
    const u = along(place)
    const centre = placed(place.tip, u, outer)
    const direction = Math.atan2(u.y, u.x)
    const points = Array.from({ length: 11 }, (_, i) => {
      const angle = direction + angleToArc(36 * i)
      const r = i % 2 ? inner : outer
      return { x: centre.x + r * Math.cos(angle), y: centre.y + r * Math.sin(angle) }
    })
    path.polyline(points)
    return endAt(place, place.band ? centre : points[5])
  },
  HEART: (path, place) => {
    const length = place.band ? 2 * place.band : place.length
    const scale = length / 30
    const u = along(place)
    const centre = placed(place.tip, u, length / 2)
    heart(centre.x, centre.y, scale, Math.atan2(u.y, u.x) + angleToArc(270), false, path)
    return endAt(place, placed(centre, u, 5 * scale))
  },
}

/**
 * Draws a head and tells where the line is to end: one point for a single line, for a double line the four
 * corners of its band (start side A and B, end side A and B). NO and unknown styles draw the normal head.
 */
export function arrowHead(
  path: PathDataBuilder,
  style: ArrowStyle | undefined,
  place: ArrowHeadPlace,
): Point[] {
  const head = Object.hasOwn(heads, style ?? '') ? heads[style as keyof typeof heads] : heads.NORMAL
  return head(path, place)
}
