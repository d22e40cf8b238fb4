import { AnchorPosition, type Area, inflate, relativeDirectionPos } from '@/geometry'
import { AnchorPositionType, SplitStrategyType } from '@/model'
import {
  crossingsOf,
  isCramped,
  lengthOf,
  leadAround,
  passOthers,
  runsThrough,
  takeBestSides,
} from './bestSides'
import type { ConnectableElement } from './ConnectableElement'
import { areJoined, keepApart, liesOn } from './keepApart'
import { leaveDetour, noteDetour, wayOf } from './detours'
import type { LineCanvas } from './LineCanvas'
import type { LineEnd } from './LineEnd'
import { areaOfPart, areTogether, joinsSame, othersOf, overlap, solidAreas } from './othersOf'
import type { SvgConnectorLine } from './SvgConnectorLine'
import type { ConnectorSpecification } from './types'

const { TOP_MIDDLE, RIGHT_MIDDLE, BOTTOM_MIDDLE, LEFT_MIDDLE } = AnchorPosition

// Lines keep the sides that were chosen for them. Once a node has moved or an end was led elsewhere, these may make a line
// wind around its own nodes: then it gets new ones.

/**
 * A line that winds goes to better sides, unless something stands between its nodes. One that runs through a third shape
 * gets bends around it, and one that crosses others better places for its bends.
 */
export function unwindLines(canvas: LineCanvas) {
  const solids = solidAreas(canvas)
  for (const line of canvas.lines) straighten(line, solids)
  for (const line of canvas.lines) {
    if (!joinsAtRightAngles(line)) continue
    const others = othersOf(line, solids)
    leaveDetour(line, () => !runsThrough(line, others))
    if (winds(line)) {
      const between = areaBetween(line.start.element!.area(), line.end.element!.area())
      if (!others.some((other) => overlap(other, between))) {
        const settle = watchHarm(line, tightness)
        takeNewSides(line, solids)
        makeWay(line)
        settle()
      }
    }
    const before = wayOf(line)
    passOthers(line, others)
    noteDetour(line, before)
  }
}

/**
 * To be asked before nodes move. The answer sees to the lines between these and others: one that winds, has no room for
 * its head or leads through a third shape since then goes to better sides, and ends that choose theirs themselves to the
 * best.
 */
export function watchSides(canvas: LineCanvas, nodeIds: string[]): () => void {
  const between = new Set(canvas.getNodeRelativeLines(true, ...nodeIds))
  const lines = canvas
    .getNodeRelativeLines(false, ...nodeIds)
    .filter((line) => joinsAtRightAngles(line) && !between.has(line))
  const isTangled = (line: SvgConnectorLine, solids: Area[]) =>
    winds(line) || isCramped(line) || runsThrough(line, othersOf(line, solids))
  const solidsBefore = solidAreas(canvas)
  const before = new Map(
    lines
      .filter((line) => !line.isLed && isTangled(line, solidsBefore))
      .map((line) => [line, sidesTowards(line)]),
  )
  /** Where the one node lay from the other when the line ran around them, it may go on doing so. */
  const isKept = (line: SvgConnectorLine) => {
    const [sides, now] = [before.get(line) ?? [], sidesTowards(line)]
    return sides.length > 0 && sides.every((side) => now.includes(side))
  }
  const bends = new Map(lines.map((line) => [line, line.line.list.length]))
  const dots = new Map(lines.map((line) => [line, [line.start.connector, line.end.connector]]))
  /** These go around though they could run straight: they were meant to. */
  const roundabout = new Set(lines.filter((line) => !line.isLed && straightSides(line) && !isStraight(line)))
  /** Whether a line gets past all shapes from the sides that it has, without more bends than before. */
  const goesOn = (line: SvgConnectorLine, solids: Area[]) => {
    const others = othersOf(line, solids)
    if (!winds(line)) leadAround(line, others)
    return !isTangled(line, solids) && line.line.list.length <= bends.get(line)!
  }
  return () => {
    const solids = solidAreas(canvas)
    for (const line of lines) if (!roundabout.has(line)) straighten(line, solids)
    const tangled = lines.filter((line) => !isKept(line) && isTangled(line, solids) && !goesOn(line, solids))
    // A second time, as those that went first kept off the sides that the others have left since.
    for (const line of [...tangled, ...tangled]) takeNewSides(line, solids)
    for (const line of lines) {
      takeBestSides(line, false, solids)
      keepSides(line)
    }
    for (const line of lines) {
      const [start, end] = dots.get(line)!
      if (line.start.connector !== start || line.end.connector !== end) makeWay(line)
    }
    // Those that went first know where the others run only now.
    for (const line of lines) if (line.line.list.length > 2) keepApart(line, othersOf(line, solids))
  }
}

/**
 * Shapes have been laid somewhere: lines between others that run through them now bend around them. Once nothing lies
 * there any more they go as before. One that the border of a frame has come to lie on goes beside it. Shapes that were
 * moved as one keep the lines that they have; in a container of another size they have not.
 */
export function bendAround(canvas: LineCanvas, nodeIds: string[], asOne: boolean) {
  const solids = solidAreas(canvas)
  const kept = new Set(asOne ? canvas.getNodeRelativeLines(false, ...nodeIds) : [])
  const placed = nodeIds.flatMap((id) => canvas.getElement(id)?.area() ?? [])
  const edges = canvas.options.edgesNow?.() ?? []
  for (const line of canvas.lines) {
    if (kept.has(line) || !joinsAtRightAngles(line)) continue
    const others = othersOf(line, solids)
    if (liesOn(line, edges)) keepApart(line, others)
    const isBack = leaveDetour(line, () => !runsThrough(line, others))
    if (!isBack && !runsThrough(line, placed)) continue
    const before = wayOf(line)
    passOthers(line, others)
    const oncoming = isStraight(line) ? [] : [line.start, line.end].filter(meetsAnother)
    if (oncoming.length) takeNewSides(line, solids, oncoming)
    else noteDetour(line, before)
  }
}

/** Whether a line starts where another one ends, or ends where one starts. */
const meetsAnother = (end: LineEnd) => {
  const { side } = end.other
  return [...end.element!.linesAt(side)].some((line) => areTogether(line[side], end))
}

const isStraight = ({ line: { list } }: SvgConnectorLine) => list.length < 2

const joinsAtRightAngles = ({ lineOptions, start, end, visible }: SvgConnectorLine) =>
  lineOptions.strategyType === SplitStrategyType.BROKEN_STRAIT_LINE &&
  visible &&
  !!start.element &&
  !!end.element

/**
 * Whether a line has more bends than a way around one corner, as it does once one of its nodes has changed sides, and an
 * end that doesn't lie towards the other node.
 */
function winds(line: SvgConnectorLine): boolean {
  if (!joinsAtRightAngles(line) || line.line.list.length <= 3) return false
  const [a, b] = [line.start.element!, line.end.element!]
  if ([a, b].some((element) => element.box().isTimeline) || overlap(a.area(), b.area())) return false
  return [line.start, line.end].some((end) => !faces(end.element!, sideOf(end), end.other.element!))
}

const sideOf = (end: LineEnd) => relativeDirectionPos(end.element!.area(), end)

/** Whether a line goes from a side to the same one, past both its nodes: so it was pulled. */
const goesPast = ({ start, end }: SvgConnectorLine) =>
  sideOf(start) === sideOf(end) && !faces(start.element!, sideOf(start), end.element!)

/**
 * A line of which one end was led to another node may wind now: its other end turns there, too. The pointer may have come
 * to that node from behind; where the line would lead around it, the first end turns as well.
 */
export function turnEnd(line: SvgConnectorLine, end: LineEnd) {
  const [text, length] = [line.storedText(), lengthOf(line)]
  for (const ends of [[end], [end, end.other]])
    if (winds(line)) takeNewSides(line, solidAreas(line.canvas), ends)
  // What is on the short way makes the hand's own way the better one.
  if (lengthOf(line) > length) line.goBack(text)
  line.paint()
}

/**
 * Others that end on the dot where a new line starts, or start where it ends, lie on it: they leave the dot. From a
 * straight one, which can't, the new one goes away. Those that lie on it elsewhere go aside.
 */
function makeWay(line: SvgConnectorLine) {
  const { canvas, start, end } = line
  for (const lineEnd of [start, end]) {
    const { side } = lineEnd.other
    for (const other of [...(lineEnd.element?.linesAt(side) ?? [])]) {
      if (!areTogether(other[side], lineEnd)) continue
      const [bent, its] = isStraight(other) ? [line, lineEnd] : [other, other[side]]
      if (joinsAtRightAngles(bent) && !isStraight(bent)) takeNewSides(bent, solidAreas(canvas), [its])
    }
  }
  const parts = line.drawnSegments().map(areaOfPart)
  for (const other of canvas.lines) {
    if (other === line || !joinsAtRightAngles(other) || isStraight(other) || areJoined(line, other)) continue
    if (overlap(inflate(line.canvasBounds(), 1), other.canvasBounds()) && liesOn(other, parts))
      keepApart(other)
  }
}

/**
 * An end of a line was led to another place: the line takes no long way there, nor one across others if its other end can
 * spare it that, and others leave its dots.
 */
export function settleLed(line: SvgConnectorLine, end: LineEnd) {
  line.isLed = undefined
  turnEnd(line, end)
  const [crossings, text] = [crossingsOf(line), line.storedText()]
  if (crossings) {
    takeNewSides(line, solidAreas(line.canvas), [end])
    if (crossingsOf(line) >= crossings) line.goBack(text)
    line.paint()
  }
  makeWay(line)
}

/** So close to the line that goes on from its start, an end leaves an arrow no room but for a hook. */
const HOOK = 25
/** So far apart across their line, in canvas units, two ends are meant to lie level or above each other. */
const ASIDE = 10

/**
 * A new line between nodes that stand in line runs straight, wherever their borders were pressed, and so does one whose
 * ends lie almost in line. Others make way.
 */
export function settleNew(line: SvgConnectorLine) {
  // Relations join the rows that they mean.
  const hasRows = [line.start, line.end].some(({ element }) => !!element!.box().rowHeight)
  if (!hasRows) {
    if (!goesPast(line)) straighten(line, solidAreas(line.canvas))
    levelStart(line)
    unhook(line)
  }
  makeWay(line)
}

/** A hand that went straight on meant no hook at the end of its way: the side that looks elsewhere is left for another. */
function unhook(line: SvgConnectorLine) {
  const { start, end } = line
  if (!winds(line) || Math.min(Math.abs(start.x - end.x), Math.abs(start.y - end.y)) > HOOK) return
  const [turned, ...more] = [start, end].filter(
    (one) => !faces(one.element!, sideOf(one), one.other.element!),
  )
  if (more.length) return
  turned.connector = undefined
  takeNewSides(line, solidAreas(line.canvas), [turned])
}

/** Moves the start along its side to where the line runs straight, if that is near. */
function levelStart(line: SvgConnectorLine) {
  const { start, end } = line
  const box = start.element!.box()
  if (!joinsAtRightAngles(line) || box.transform?.rotate || end.element!.box().transform?.rotate) return
  for (const [at, size, along] of [
    ['x', 'width', 'y'],
    ['y', 'height', 'x'],
  ] as const) {
    const [from, to] = [start, end].map(({ connector }) => connector!.pos)
    const isFacing = Math.abs(from[along] - to[along]) === 100 && from[along] % 100 === 0
    const aside = end[at] - start[at]
    const place = from[at] + (100 * aside) / box[size]
    if (!isFacing || !aside || Math.abs(aside) > ASIDE || place < 0 || place > 100) continue
    line.updateConfig({ sourceConnector: [AnchorPositionType.CURSOR_CHOOSE, { ...from, [at]: place }] })
    line.paint()
  }
}

/** Ends of bent lines that lie beside the middle of a side, where nothing else is, go there. */
export function centreEnds(canvas: LineCanvas) {
  for (const line of canvas.lines) {
    if (!joinsAtRightAngles(line) || isStraight(line)) continue
    for (const { element, connector, side } of [line.start, line.end]) {
      const { pos } = connector!
      const { rowHeight, isTimeline } = element!.box()
      const at = pos.x % 100 === 0 ? 'y' : 'x'
      const along = at === 'x' ? 'y' : 'x'
      if (rowHeight || isTimeline || element!.isBar || pos[along] % 100 || pos[at] === 50) continue
      const others = [...element!.linesAt('start'), ...element!.linesAt('end')].filter(
        (other) => other !== line,
      )
      const isShared = others.some((other) =>
        [other.start, other.end].some(
          (end) => end.element === element && end.connector!.pos[along] === pos[along],
        ),
      )
      if (isShared) continue
      const dot: ConnectorSpecification = [AnchorPositionType.CURSOR_CHOOSE, { ...pos, [at]: 50 }]
      line.updateConfig(side === 'start' ? { sourceConnector: dot } : { targetConnector: dot })
      line.paint()
    }
  }
}

/** The sides between which a line runs straight, where the middles of its nodes stand level or above each other. */
function straightSides({ start, end }: SvgConnectorLine): [AnchorPosition, AnchorPosition] | undefined {
  const [a, b] = [start.element!.area(), end.element!.area()]
  if (Math.abs(a.left + a.right - b.left - b.right) < 2) {
    if (a.bottom < b.top) return [BOTTOM_MIDDLE, TOP_MIDDLE]
    if (b.bottom < a.top) return [TOP_MIDDLE, BOTTOM_MIDDLE]
  } else if (Math.abs(a.top + a.bottom - b.top - b.bottom) < 2) {
    if (a.right < b.left) return [RIGHT_MIDDLE, LEFT_MIDDLE]
    if (b.right < a.left) return [LEFT_MIDDLE, RIGHT_MIDDLE]
  }
  return undefined
}

/** Whether a line runs between two sides of its nodes, either way. */
const runsFacing = (line: SvgConnectorLine, sides: string[]) =>
  [line.start, line.end].every((end) => sides.some((side) => side.startsWith(sideOf(end)))) &&
  sideOf(line.start) !== sideOf(line.end)

/**
 * Leads a line straight where nothing stands between its nodes, and no other line that joins these. Bent lines leave the
 * dots of a straight one.
 */
function straighten(line: SvgConnectorLine, solids: Area[]) {
  if (!joinsAtRightAngles(line)) return
  const { canvas, start, end } = line
  const slant = Math.min(Math.abs(start.x - end.x), Math.abs(start.y - end.y))
  if (isStraight(line) && slant < 0.1) return makeWay(line)
  const sides = straightSides(line)
  if (!sides || [start, end].some(({ element }) => element!.isBar || element!.box().isTimeline)) return
  const between = areaBetween(start.element!.area(), end.element!.area())
  if (othersOf(line, solids).some((other) => overlap(other, inflate(between, 1)))) return
  const rivals = canvas.lines.filter((other) => other !== line && joinsSame(other, line))
  if (rivals.length && (!runsFacing(line, sides) || rivals.some((other) => runsFacing(other, sides)))) return
  const [sourceConnector, targetConnector] = sides.map((side): ConnectorSpecification => [
    AnchorPositionType.BORDER_RELATIVE,
    side,
  ])
  const dot = start.element!.getConnector(sourceConnector)
  // Beside the word of another branch nobody could tell which it names.
  const branches = start
    .element!.linesAt('start')
    .filter((other) => other !== line && other.start.connector === dot && other.labelText('middle'))
  if (branches.some((branch) => isStraight(branch) || !joinsAtRightAngles(branch))) return
  const settle = watchHarm(line, (one) => crossingsOf(one) + tightness(one))
  line.updateConfig({ sourceConnector, targetConnector })
  line.paint()
  for (const branch of branches) {
    takeNewSides(branch, solids, [branch.start])
    straighten(branch, solids)
  }
  makeWay(line)
  settle()
}

/** So close by a shape a line seems to belong to it. */
const TIGHT = 8

const tightness = (line: SvgConnectorLine) =>
  +runsThrough(
    line,
    othersOf(line).map((other) => inflate(other, TIGHT)),
  )

/** The answer takes all back if that has done more harm than there was to the lines of a line's nodes. */
function watchHarm({ canvas, start, end }: SvgConnectorLine, harmOf: (line: SvgConnectorLine) => number) {
  const lines = [start, end].flatMap(({ element }) => [
    ...element!.linesAt('start'),
    ...element!.linesAt('end'),
  ])
  const count = () => lines.reduce((sum, line) => sum + harmOf(line), 0)
  const [before, texts] = [count(), new Map(canvas.lines.map((line) => [line, line.storedText()]))]
  return () => {
    if (count() <= before) return
    for (const [line, text] of texts) {
      if (line.storedText() === text) continue
      line.goBack(text)
      line.paint()
    }
  }
}

/** Leads a line to the best sides of its nodes. Beside a table an end stays with its row. */
function takeNewSides(line: SvgConnectorLine, solids: Area[], ends = [line.start, line.end]) {
  for (const end of ends) {
    const { element, other } = end
    const place = element!.placeBesideRow(end, other)
    if (place) end.join(element, element!.getConnector([AnchorPositionType.CURSOR_CHOOSE, place]))
    else end.auto = true
  }
  takeBestSides(line, true, solids)
  line.paint()
  keepSides(line)
}

/** The next paint would choose others again. */
function keepSides(line: SvgConnectorLine) {
  if (!line.sides) return
  line.start.auto = line.end.auto = false
  line.sides = undefined
  line.isLed = true
  line.touch()
}

/** The area from the middle of one to the middle of the other. */
function areaBetween(a: Area, b: Area): Area {
  const [x, y] = [
    [a.left + a.right, b.left + b.right],
    [a.top + a.bottom, b.top + b.bottom],
  ].map((sums) => sums.map((sum) => sum / 2))
  return { left: Math.min(...x), right: Math.max(...x), top: Math.min(...y), bottom: Math.max(...y) }
}

/** The sides of a line's first node that the other one lies on. */
const sidesTowards = ({ start, end }: SvgConnectorLine) =>
  ['TOP', 'RIGHT', 'BOTTOM', 'LEFT'].filter((side) => faces(start.element!, side, end.element!))

/** Whether a line that leaves one node on this side goes towards the other, so that it needs no way around. */
export function faces(from: ConnectableElement, position: string, to: ConnectableElement): boolean {
  const [a, b] = [from.area(), to.area()]
  if (position.startsWith('TOP')) return b.bottom <= a.top
  if (position.startsWith('BOTTOM')) return a.bottom <= b.top
  return position.startsWith('LEFT') ? b.right <= a.left : a.right <= b.left
}
