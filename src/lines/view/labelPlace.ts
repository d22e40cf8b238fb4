import { type Area, inflate, type LineSegment, type Point, shareInside, textSize } from '@/geometry'
import type { ArrowOptions } from '@/model'
import { boxAround } from '@/base/turnedBox'
import { areaOfPart, areTogether, isEdge, joinsSame, othersOf, overlap } from '../othersOf'
import type { SvgConnectorLine } from '../SvgConnectorLine'
import type { LabelPosition } from '../types'

const shares = { start: 0.2, middle: 0.5, end: 0.8 }
/** How far a label may slide along its part, so that the heads stay visible. */
const slides = [0, 0.05, -0.05, 0.1, -0.1, 0.15, -0.15, 0.2, -0.2, 0.25, -0.25, 0.3, -0.3]
/** On the line it may go farther, before it leaves that. */
const slidesOnLine = [...slides, 0.35, -0.35, 0.4, -0.4]
const headLength = 12
/** So much of a line without a head stays visible at its ends. */
const leastVisible = 8
/** Between the line and a label beside it: half the width of a head. */
const gap = 7
/** Closer than this to a shape or line that its line passes, a word seems to be that one's. */
const far = 20
/** So much of its ground a label shows on both sides: a letter that touched a line could be taken for another. */
export const LABEL_MARGIN = 3
/** A label no wider than this has room beside the shapes that lines are led around. */
const narrow = 50

/** The middle of a label, in canvas units, what it covers, and the part of the line that it belongs to. */
export interface LabelPlace extends Point {
  box: Area
  part: number
  beside?: boolean
}

/**
 * A label lies on the line while both ends of that can be seen, else beside it. Where there is room, it hides none of the
 * shapes that the line joins and none of these hurdles. Where another one of these lines has joined its own it would name
 * both: then it goes to what is its line's alone.
 */
export function labelPlace(
  line: SvgConnectorLine,
  position: LabelPosition,
  hurdles: Area[] = [],
  lines = line.canvas.allLines().filter((other) => other.visible),
): LabelPlace {
  const { line: route, lineOptions: options } = line
  const parts = line.drawnSegments()
  const { width, height } = textSize(line.labelText(position), options.fontSize || 12)
  const middle = middlePart(parts, width, height)
  const own = position === 'middle' ? ownStretch(line, parts, middle, lines) : undefined
  const index = { start: 0, middle: own?.part ?? middle, end: parts.length - 1 }[position]
  const { from, to } = own ?? { from: 0, to: 1 }
  const placeAt = (point: Point, beside = false, part = index): LabelPlace => ({
    ...point,
    box: boxOf(point, width, height),
    part,
    beside,
  })
  const pointAt = (share: number, part = index) => line.toCanvas(route.pointOn(part, share, options))
  // Of two lines that lie on each other, each has its label in its own half, or on its own side.
  const back = position === 'middle' ? lineBack(line) : undefined
  const seen = [
    outerEnd(parts[0], back?.lineOptions.endArrow ?? options.startArrow),
    outerEnd(turned(parts.at(-1)!), options.endArrow),
  ]
  if (back) seen.push([pointAt(0.5), pointAt(1)])
  const middleShare = from + shares[position] * (to - from)
  const share = back ? 0.25 : middleShare
  const sharesAround = (share: number, by = slides) =>
    by.map((slide) => share + slide * (to - from)).filter((at) => at > 0 && at < 1)
  const shown = sharesAround(share, slidesOnLine)
    .map((at) => placeAt(pointAt(at)))
    .filter(({ box }) => !seen.some(([from, to]) => shareInside(from, to, box)))
  const besideBends = shown.filter(({ box }) => !parts.slice(1).some((part) => isIn(startOf(part), box)))
  const onLine = besideBends.length ? besideBends : shown

  const { xStart, yStart, xEnd, yEnd } = parts[index]
  const [dx, dy] = [xEnd - xStart, yEnd - yStart]
  const length = Math.hypot(dx, dy) || 1
  // Up from a level line, to the right of an upright one.
  const side = back ? 1 : Math.sign(Math.abs(dx) >= Math.abs(dy) ? dx : dy)
  const across = { x: (side * dy) / length, y: (-side * dx) / length }
  const away = (Math.abs(across.x) * width + Math.abs(across.y) * height) / 2 + gap
  const beside = sharesAround(middleShare)
    .map((at) => pointAt(at))
    .flatMap(({ x, y }) =>
      [away, -away].map((by) => placeAt({ x: x + across.x * by, y: y + across.y * by }, true)),
    )
  const besideAll =
    position === 'middle' ? besideStep(parts, width, height).map((at) => placeAt(at, true)) : []
  // Where the middle has no room for it, it goes to another part that has.
  const [elsewhere, upright] = [true, false].map((isLevel) =>
    position === 'middle' && !own && !back
      ? partsFor(parts, index, isLevel, isLevel ? width : height).flatMap((part) =>
          slides.map((slide) => placeAt(pointAt(0.5 + slide, part), false, part)),
        )
      : [],
  )
  const places = [...onLine, ...[...beside, ...besideAll].filter(({ box }) => !meets(parts, box)), beside[0]]
  const reach = boxAround(
    [...places, ...elsewhere, ...upright].flatMap(({ box: { left: x, top: y, right, bottom } }) => [
      { x, y },
      { x: right, y: bottom },
    ]),
  )
  const near = hurdles.filter((area) => overlap(area, reach))
  const hidden = [...(width > narrow ? joinedAreas(line) : []), ...othersOf(line, near)]
  const isOnPaper = ({ box }: LabelPlace) => box.left >= 0
  const hasRoom = (place: LabelPlace) => isOnPaper(place) && !hidden.some((area) => overlap(area, place.box))
  const [shapes, solid] = [hidden, near].map((areas) => areas.filter((area) => !isEdge(area)))
  const isAcrossEdge = (place: LabelPlace) =>
    isOnPaper(place) && !shapes.some((area) => overlap(area, place.box))
  const roomy = places.filter(hasRoom)
  // Where it lies on another line, too, it would seem to name that one.
  const others = lines
    .filter((other) => other !== line && !isBack(other, line))
    .filter((other) => overlap(other.canvasBounds(), reach))
  const isFree = (area: Area) => !others.some((other) => isAcross(other, area))
  const isOwn = ({ box, beside }: LabelPlace) => isFree(inflate(box, own && beside ? gap : LABEL_MARGIN))
  const isOn = ({ beside }: LabelPlace) => !beside
  /** Touching another line or its label it would be taken for that one's, too. */
  const isClear = ({ box }: LabelPlace, areas = near) => {
    const around = inflate(box, gap)
    return isFree(inflate(around, gap)) && !areas.some((area) => overlap(area, around))
  }
  const isFarFromShapes = ({ box }: LabelPlace) => {
    const around = inflate(box, far)
    return !solid.some((area) => overlap(area, around))
  }
  const isFarFromLines = ({ box }: LabelPlace) => isFree(inflate(box, far))
  const clear = roomy.filter((place) => isOn(place) && isClear(place))
  return (
    clear.find((place) => isFarFromShapes(place) && isFarFromLines(place)) ??
    clear.find(isFarFromShapes) ??
    elsewhere.find((place) => hasRoom(place) && isClear(place) && isFarFromShapes(place)) ??
    clear.find(isFarFromLines) ??
    clear[0] ??
    elsewhere.find((place) => hasRoom(place) && isClear(place)) ??
    roomy.find((place) => isOn(place) && isOwn(place)) ??
    // It can be read across a border. Beside its line it could be taken for another's, or for part of another word.
    onLine.find((place) => isAcrossEdge(place) && isClear(place, solid)) ??
    roomy.find((place) => isOwn(place) && isClear(place)) ??
    upright.find((place) => hasRoom(place) && isClear(place)) ??
    roomy.find(isOwn) ??
    places.find((place) => isAcrossEdge(place) && isOwn(place)) ??
    roomy.find((place) => isOn(place) && !own) ??
    roomy[0] ??
    places[0]
  )
}

/** The other parts, level or upright, on which a label of this extent leaves both ends free, the longest first. */
const partsFor = (parts: LineSegment[], middle: number, isLevel: boolean, extent: number) =>
  parts
    .map((part, index) => ({ part, index, length: lengthOf(part) }))
    .filter(({ index, length }) => index !== middle && length >= extent + 4 * headLength)
    .filter(({ part: { xStart, yStart, xEnd, yEnd } }) =>
      isLevel ? Math.abs(yEnd - yStart) < 1 : Math.abs(xEnd - xStart) < 1,
    )
    .sort((a, b) => b.length - a.length)
    .map(({ index }) => index)

/** A line with a small step in its middle is as good as straight: its label has room beside the whole of it. */
function besideStep(parts: LineSegment[], width: number, height: number): Point[] {
  if (parts.length !== 3 || lengthOf(parts[1]) >= height) return []
  const [{ xStart, yStart }, , { xEnd, yEnd }] = parts
  const isLevel = Math.abs(xEnd - xStart) > Math.abs(yEnd - yStart)
  const away = (Math.abs(isLevel ? yEnd - yStart : xEnd - xStart) + (isLevel ? height : width)) / 2 + gap
  const [x, y] = [(xStart + xEnd) / 2, (yStart + yEnd) / 2]
  return [-away, away].map((by) => (isLevel ? { x, y: y + by } : { x: x - by, y }))
}

const boxOf = ({ x, y }: Point, width: number, height: number): Area => ({
  left: x - width / 2,
  right: x + width / 2,
  top: y - height / 2,
  bottom: y + height / 2,
})

/** A label lies with its line, but above all lines that run across it. */
export function labelLayer(line: SvgConnectorLine, { box }: LabelPlace): number {
  const own = layerOf(line)
  return Math.max(
    own,
    ...line.canvas
      .allLines()
      .filter((other) => other !== line && other.visible && layerOf(other) >= own && isAcross(other, box))
      .map((other) => layerOf(other) + 1),
  )
}

const isAcross = (line: SvgConnectorLine, box: Area) =>
  overlap(line.canvasBounds(), box) && meets(line.drawnSegments(), box)

const meets = (parts: LineSegment[], box: Area) =>
  parts.some((part) => shareInside(startOf(part), startOf(turned(part)), box))

/** A stretch of one part, in shares of its length. */
interface Stretch {
  part: number
  from: number
  to: number
}

/** Where another line runs along the middle of a part: the longest stretch that the line has for itself. */
function ownStretch(
  line: SvgConnectorLine,
  parts: LineSegment[],
  middle: number,
  lines: SvgConnectorLine[],
): Stretch | undefined {
  const others = lines.filter((other) => !joinsSame(other, line))
  const freeOf = (part: number) => freeStretches(parts[part], others).map((free) => ({ ...free, part }))
  if (freeOf(middle).some(({ from, to }) => from < 0.5 && to > 0.5)) return undefined
  const length = ({ part, from, to }: Stretch) => (to - from) * lengthOf(parts[part])
  return parts.flatMap((_, part) => freeOf(part)).sort((a, b) => length(b) - length(a))[0]
}

/** What others leave of a part on which they lie. */
function freeStretches(part: LineSegment, others: SvgConnectorLine[]): Omit<Stretch, 'part'>[] {
  const area = inflate(areaOfPart(part), 1)
  const taken = others
    .filter((other) => overlap(other.canvasBounds(), area))
    .flatMap((other) => other.drawnSegments().map(areaOfPart))
    .filter(({ left, top, right, bottom }) => right - left < 1 || bottom - top < 1)
    .flatMap((other) => {
      const along = shareInside(startOf(part), startOf(turned(part)), inflate(other, 1))
      // Others only cross it.
      return along && (along[1] - along[0]) * lengthOf(part) > 4 ? [along] : []
    })
  const free: Omit<Stretch, 'part'>[] = []
  let from = 0
  for (const [start, end] of [...taken.sort((a, b) => a[0] - b[0]), [1, 1]]) {
    if (start > from) free.push({ from, to: start })
    from = Math.max(from, end)
  }
  return free
}

const layerOf = ({ lineOptions }: SvgConnectorLine) => lineOptions.zIndex ?? 999

/** Whether one line leads back on the way of another. */
const isBack = (one: SvgConnectorLine, other: SvgConnectorLine) =>
  areTogether(one.start, other.end) && areTogether(one.end, other.start)

/** A line with a label that leads back on the same way. */
const lineBack = (line: SvgConnectorLine) =>
  line.end.element?.outConnectorLines.find(
    (other) =>
      other !== line &&
      other.end.element === line.start.element &&
      !!other.labelText('middle') &&
      isBack(other, line),
  )

/** The shapes that the line joins. */
const joinedAreas = ({ start, end }: SvgConnectorLine): Area[] =>
  [start, end].flatMap(({ aim }) => {
    const { isClosed, isTimeline } = aim?.box() ?? {}
    return isClosed || isTimeline ? aim!.area() : []
  })

const lengthOf = ({ xStart, yStart, xEnd, yEnd }: LineSegment) => Math.hypot(xEnd - xStart, yEnd - yStart)

/** The part in the middle, of two the first; the longest where a label would hide that one, or its head. */
function middlePart(parts: LineSegment[], width: number, height: number): number {
  const middle = Math.ceil(parts.length / 2) - 1
  const { xStart, yStart, xEnd, yEnd } = parts[middle]
  const isLevel = Math.abs(xEnd - xStart) >= Math.abs(yEnd - yStart)
  const needed = (isLevel ? width : height) + (parts.length === 2 ? 2 * headLength : leastVisible)
  const lengths = parts.map(lengthOf)
  return lengths[middle] >= needed ? middle : lengths.indexOf(Math.max(...lengths))
}

const isIn = ({ x, y }: Point, { left, top, right, bottom }: Area) =>
  x > left - 1 && x < right + 1 && y > top - 1 && y < bottom + 1

const startOf = ({ xStart, yStart }: LineSegment): Point => ({ x: xStart, y: yStart })
const turned = ({ xStart, yStart, xEnd, yEnd }: LineSegment): LineSegment => ({
  xStart: xEnd,
  yStart: yEnd,
  xEnd: xStart,
  yEnd: yStart,
})

/** What has to be seen of a line where its first part starts. */
function outerEnd(part: LineSegment, arrow?: ArrowOptions): [Point, Point] {
  const { xStart: x, yStart: y, xEnd, yEnd } = part
  const isLevel = Math.abs(yEnd - y) < 1
  const head = (arrow?.arrowLen || headLength) + (isLevel ? leastVisible : 3)
  const visible = arrow?.enable ? head : leastVisible
  const share = Math.min(1, visible / (Math.hypot(xEnd - x, yEnd - y) || 1))
  return [startOf(part), { x: x + (xEnd - x) * share, y: y + (yEnd - y) * share }]
}
