import { type BoxArea, FlowContainerNode, type FlowNode } from '@/nodes'
import { seenBox } from '@/base/turnedBox'
import { textSize } from '@/geometry'
import { branchesBeside, crossingsOf, type LineEnd, type SvgConnectorLine } from '@/lines'
import { FunctionType, ShapeType } from '@/model'
import { apart, apartAlong, type BoxAxis, inColumn, inRow, placeOn } from './boxAxes'
import type { DrawCanvas } from './DrawCanvas'
import { evenChains } from './evenChains'
import { type Arrow, openGrid, partCovering, standing, type Step } from './flowGrid'
import { areUpright, holdArrows, leaveRoom, takeCutSteps, watchMargin } from './lanes'
import { levelJoined } from './levelJoined'
import { lineUp } from './lineUp'
import { makeRoom } from './makeRoom'
import { findJoined, isAlike, isFilled, isMovable, placesIn } from './tidyRules'
import { isStraight, showLines, withoutHarm } from './withoutHarm'

// Tidying a flowchart.

const isText = ({ data }: FlowNode) => data.style.shape === ShapeType.TEXT

/**
 * How far out of line steps may be that belong to one column or row: joined ones, also that cover each other, and others;
 * and how far beside its middle those of a lane.
 */
const reaches = { joined: 40, covering: 80, other: 30, inLane: 80 }

/** Joined steps may also be out of line by so much of the smaller one. */
const SHARED = 0.45

/**
 * A flowchart runs mainly down or across, where it has the longest column or row. That direction gets equal gaps, the
 * other is only lined up.
 */
export function layOutFlow(canvas: DrawCanvas, nodes: FlowNode[]): void {
  const layer = canvas.lineLineInstance
  const keepMargin = watchMargin(canvas)
  const isJoined = new Set(canvas.data!.connectors.flatMap(({ data }) => [data.preNodeId, data.nextNodeId]))
  takeCutSteps(
    canvas,
    nodes.filter(({ id }) => isJoined.has(id)),
  )
  const movable = nodes.filter((node) => isMovable(node) && !standsAcross(node))
  const [containers, steps] = [true, false].map((filled) =>
    movable.filter((node) => isFilled(node) === filled),
  )
  for (const pass of [
    () => {
      widenLanes(canvas, steps)
      arrange(canvas, containers)
      arrange(canvas, steps)
    },
    () => levelJoined(canvas, nodes),
  ]) {
    const tidy = () => {
      const before = placesIn(canvas).join()
      pass()
      // An end beside the middle of its step would bend the line between two that stand in line now.
      if (placesIn(canvas).join() !== before) layer?.unwind()
    }
    withoutHarm(canvas, tidy, { isFlow: true })
  }
  layer?.centreEnds()
  // Lines of moved nodes have lost their ways around others.
  layer?.unwind()
  const widen = () => {
    if (holdArrows(canvas)) layer?.unwind()
  }
  withoutHarm(canvas, widen, { isFlow: true })
  keepMargin()
}

/** On the border between two lanes, one below the other, a step stays: with its row it would push the border along. */
function standsAcross({ holder }: FlowNode) {
  const lanes = holder?.data.isComposite ? holder.getCompositeItemNodes() : []
  return new Set(lanes.map(({ data }) => data.style.y)).size > 1
}

/** Upright lanes grow for the words of the arrows from one to another: their steps stay in the middle. */
function widenLanes(canvas: DrawCanvas, nodes: FlowNode[]) {
  const steps = openGrid(new Map(nodes.map((node) => [node, seenBox(node.data.style)])))
  for (const { from, to, room } of arrowsOf(canvas, steps)) {
    const [lane, other] = [from.node.holder, to.node.holder]
    const pool = lane?.holder
    if (!(lane instanceof FlowContainerNode) || !(pool instanceof FlowContainerNode)) continue
    const isAcross =
      lane !== other && other?.holder === pool && pool.functionType() === FunctionType.SWIM_POOL
    if (room.x === undefined || !isAcross || !areUpright(pool)) continue
    const lanes = pool.getCompositeItemNodes()
    const count = Math.abs(lanes.indexOf(lane) - lanes.indexOf(other!))
    const missing = room.x - apartAlong(from.node.data.style, to.node.data.style, inRow)
    const by = Math.ceil(missing / count / 2)
    if (by > 0) lane.makeRoom({ left: by, right: by })
  }
}

function arrange(canvas: DrawCanvas, nodes: FlowNode[]) {
  if (nodes.length < 2) return
  const isJoined = findJoined(canvas)
  const drawn = new Map(nodes.map((node) => [node, seenBox(node.data.style)]))
  const boxes = new Map([...drawn, ...partCovering(stepsIn(canvas, drawn), isJoined)])
  const steps = openGrid(boxes)
  const arrows = arrowsOf(canvas, steps)
  // Nothing goes aside for a text that goes along with a step.
  const keepers = new Map(steps.map((step) => [step, keeperOf(step, steps)]))
  const placed = steps.filter((step) => !keepers.get(step))
  for (const axis of [inColumn, inRow]) lineUp(placed, arrows, axis, reachOn(axis, isJoined))
  for (const axis of [inColumn, inRow]) centreInLanes(placed, axis)
  makeRoom(placed, arrows, runsOf(canvas))
  const longest = ({ at }: BoxAxis) => Math.max(...placed.map((step) => step[at].steps.length))
  const main = longest(inRow) > longest(inColumn) ? inRow : inColumn
  const chains = chainsOf(placed, main, arrows)
  evenChains(placed, main, chains, arrows)
  for (const step of steps) {
    const { node } = step
    const leader = keepers.get(step) ?? step
    const [from, to] = [drawn.get(leader.node)!, standing(leader)]
    const [offsetX, offsetY] = [to.x - from.x, to.y - from.y]
    if (offsetX || offsetY) node.move({ offsetX, offsetY }, { quiet: true })
    if (node.holder?.data.isCompositeItem) leaveRoom(node.holder, node)
  }
  for (const chain of chains) canvas.lineLineInstance?.beauty(...chain.map(({ node }) => node.id))
}

/** So close by a step a text belongs to it. */
const BESIDE = 40

/** The step that a text stands beside: it goes along with that. */
function keeperOf(text: Step, steps: Step[]): Step | undefined {
  if (!isText(text.node)) return undefined
  const way = ({ box }: Step) => apart(text.box, box)
  return steps
    .filter((step) => !isText(step.node) && step.node.holder === text.node.holder && way(step) <= BESIDE)
    .sort((a, b) => way(a) - way(b))[0]
}

/** Whether a node is a lane that has others beside it on this axis. */
function isLaneOn(axis: BoxAxis, lane?: FlowNode) {
  const lanes = lane?.data.isCompositeItem ? lane.holder!.getCompositeItemNodes() : []
  return new Set(lanes.map(({ data }) => data.style[axis.at])).size > 1
}

/** The only column of a lane, or the only row, stands in its middle if it is near that and nothing else is there, and so do several close to it. */
function centreInLanes(steps: Step[], axis: BoxAxis) {
  for (const lane of new Set(steps.map(({ node }) => node.holder))) {
    const inside = steps.filter(({ node }) => node.holder === lane)
    const bands = [...new Set(inside.map((step) => step[axis.at]))]
    if (!isLaneOn(axis, lane) || bands.some((band) => band.steps.some(({ node }) => node.holder !== lane)))
      continue
    const place = placeOn(lane!.data.style, axis)
    const reach = bands.length > 1 ? reaches.other : reaches.inLane
    if (bands.some((band) => Math.abs(band.place - place) > reach)) continue
    const band = { place, steps: inside }
    const before = new Map(steps.map((step) => [step, { band: step[axis.at], box: standing(step) }]))
    for (const step of inside) step[axis.at] = band
    const isOnto = (step: Step, other: Step) => {
      const gap = apart(standing(step), standing(other))
      return step !== other && gap < 0 && gap < apart(before.get(step)!.box, before.get(other)!.box) - 1
    }
    if (inside.some((step) => steps.some((other) => isOnto(step, other))))
      for (const step of inside) step[axis.at] = before.get(step)!.band
  }
}

/**
 * What arrows join, first what has the fewest and came last. Anything else may have been laid onto something on purpose.
 */
function stepsIn(canvas: DrawCanvas, boxes: Map<FlowNode, BoxArea>) {
  const ends = canvas.data!.connectors.flatMap(({ data }) => [data.preNodeId, data.nextNodeId])
  const arrowsAt = ({ id }: FlowNode) => ends.filter((end) => end === id).length
  const steps = [...boxes].filter(([node]) => arrowsAt(node)).reverse()
  return new Map(steps.sort(([a], [b]) => arrowsAt(a) - arrowsAt(b)))
}

type IsJoined = (a: FlowNode, b: FlowNode) => boolean

/** The steps of a flow line up across the lanes of their pool. */
const outerHolder = ({ holder }: FlowNode): FlowNode | undefined => holder && (outerHolder(holder) ?? holder)

/** Answers how far out of line two steps may be. */
const reachOn =
  (axis: BoxAxis, isJoined: IsJoined) =>
  ({ node: a, box }: Step, { node: b, box: other }: Step) => {
    if (isJoined(a, b)) {
      const shared = SHARED * Math.min(box[axis.size], other[axis.size])
      return apart(box, other) < 0 ? reaches.covering : Math.max(reaches.joined, shared)
    }
    // Frames stand level by their edges.
    if (isFilled(a) && isFilled(b) && Math.abs(box[axis.at] - other[axis.at]) <= 1) return 0
    const isKin = isAlike(axis.size, box[axis.size], other[axis.size]) && outerHolder(a) === outerHolder(b)
    if (!isKin || isText(a) || isText(b)) return 0
    const isColumn = a.holder === b.holder && isLaneOn(axis, a.holder)
    return isColumn ? Math.max(reaches.other, box[axis.size] / 2) : reaches.other
  }

/**
 * The steps of each column (or row) in their order along it, apart where no arrow leads along it from one to the next.
 * Between steps that cover each other it can't.
 */
function chainsOf(steps: Step[], { at, along }: BoxAxis, arrows: Arrow[]): Step[][] {
  const isJoined = (...pair: Step[]) =>
    arrows
      .filter(({ from, to, room }) => room[along] !== undefined || apart(from.box, to.box) < 0)
      .some(({ from, to }) => pair.includes(from) && pair.includes(to))
  return [...new Set(steps.map((step) => step[at]))].flatMap((band) => {
    const chains: Step[][] = []
    for (const step of band.steps.toSorted((a, b) => a[along].place - b[along].place)) {
      const last = chains.at(-1)?.at(-1)
      const goesOn = last && isJoined(last, step) && last.node.holder === step.node.holder
      if (goesOn) chains.at(-1)!.push(step)
      else chains.push([step])
    }
    return chains.filter((chain) => chain.length > 1)
  })
}

/** So much an arrow needs between two steps, and with a bend. */
const room = { straight: 20, bent: 30 }
/** Beside its word both its ends are seen. */
const besideWord = { width: 42, height: 25 }
/** What crosses an arrow, or turns off it, does so beside its word. */
const CROSSED = 30
/** For longer words nothing goes aside. */
const LONGEST = 200

/** The parts of all arrows. */
const runsOf = (canvas: DrawCanvas): BoxArea[] =>
  showLines(canvas).flatMap((line) =>
    line.drawnSegments().map(({ xStart, yStart, xEnd, yEnd }) => ({
      x: Math.min(xStart, xEnd),
      y: Math.min(yStart, yEnd),
      width: Math.abs(xEnd - xStart),
      height: Math.abs(yEnd - yStart),
    })),
  )

/** The arrows between steps; where they leave and arrive along an axis they need room on it. */
function arrowsOf(canvas: DrawCanvas, steps: Step[]): Arrow[] {
  const stepOf = new Map(steps.map((step) => [step.node.id, step]))
  const isAlong = ({ connector }: LineEnd, { along }: BoxAxis) =>
    !!connector && connector.pos[along] % 100 === 0
  const roomFor = (line: SvgConnectorLine, axis: BoxAxis) => {
    if (!isAlong(line.start, axis) || !isAlong(line.end, axis)) return
    const word = line.labelText('middle')
    if (!word) return isStraight(line) ? room.straight : room.bent
    const { [axis.length]: length } = textSize(word, line.lineOptions.fontSize || 12)
    const isMet = isStraight(line) && (crossingsOf(line) || branchesBeside(line).length)
    const beside = besideWord[axis.length] + (isMet ? CROSSED : 0)
    // Even gaps are whole pixels.
    return Math.min(LONGEST, Math.ceil(beside + length))
  }
  return showLines(canvas).flatMap((line) => {
    const [from, to] = [line.startElement, line.endElement].map((element) => stepOf.get(element?.id ?? ''))
    if (!from || !to) return []
    const cornerOn = (axis: BoxAxis) => {
      const [leaves, comes] = [isAlong(line.start, axis), isAlong(line.end, axis)]
      return leaves === comes ? undefined : leaves ? from : to
    }
    return {
      from,
      to,
      room: { x: roomFor(line, inRow), y: roomFor(line, inColumn) },
      corner: { x: cornerOn(inRow), y: cornerOn(inColumn) },
    }
  })
}
