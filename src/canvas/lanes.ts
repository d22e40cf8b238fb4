import { type Area, inflate, isInside, type Point } from '@/geometry'
import { isEdge, labelHurdles, labelPlace, overlap, type SvgConnectorLine } from '@/lines'
import { FunctionType } from '@/model'
import { FlowContainerNode, type FlowNode } from '@/nodes'
import { type BoxAxis, inColumn, inRow, placeOn } from './boxAxes'
import type { DrawCanvas } from './DrawCanvas'
import { showLines } from './withoutHarm'

/** So much is free between a step and the border of its lane, */
export const BESIDE_BORDER = 8
/** and so much of the arrow that leads to it. */
const ARROW = 20
/** With a short word an arrow needs so much. */
const WORD = 40

export const findLane = (canvas: DrawCanvas, node: FlowNode, isMeant: (lane: FlowContainerNode) => boolean) =>
  canvas
    .getAllContainerNodes()
    .filter((item) => item instanceof FlowContainerNode)
    .find((item) => item.data.isCompositeItem && !item.data.hide && item.accepts(node) && isMeant(item))

/** Whether the lanes of a pool stand beside each other. */
export function areUpright(pool: FlowContainerNode) {
  const [first, ...others] = pool.getCompositeItemNodes()
  return others.some(({ data }) => data.style.x !== first.data.style.x)
}

/**
 * A step that continues a flow in another lane stands in the middle of that where its arrow was let go on the ground that
 * it takes there, else beside the border, if there is room.
 */
export function keepInLane(canvas: DrawCanvas, node: FlowNode, end: Point, from: FlowNode) {
  const lane = findLane(canvas, node, (lane) => lane.isInNodePos(end.x, end.y))
  if (!lane) return
  const { left, right } = lane.caculateNodePos()
  const { style } = node.data
  const aside = (left + right - style.width) / 2 - style.x
  const isBeside = Math.abs(style.x + style.width / 2 - end.x) >= style.width / 2 - 1
  // Within its own lane a flow may go on in a second column.
  const reach = from.holder === lane ? NEAR_MIDDLE : style.width / 2
  if (areUpright(lane.holder!) && isBeside && Math.abs(aside) <= style.width / 2 + reach) style.x += aside
  const [first, last] = [left + BESIDE_BORDER, right - BESIDE_BORDER - style.width]
  const x = Math.max(first, Math.min(style.x, last))
  const before = from.borderPos()
  const room = Math.max(
    x - before.right,
    before.left - x - style.width,
    style.y - before.bottom,
    before.top - style.y - style.height,
  )
  if (first <= last && room >= ARROW) style.x = x
}

/** So many times as large as a lane. */
const WIDE = 1.5
/** So close to the middle of its lane a step stands in it. */
const NEAR_MIDDLE = 12

/** Where a step begins in its lane: inside it, or where it is if the lane is too narrow. */
export function placeInside(
  place: number,
  size: number,
  [from, to]: readonly [from: number, to: number],
): number {
  const [first, last] = [from + BESIDE_BORDER, to - BESIDE_BORDER - size]
  const inside = Math.max(first, Math.min(place, last))
  if (first > last || place === inside) return place
  const middle = (from + to - size) / 2
  if (Math.abs(inside - middle) <= NEAR_MIDDLE) return middle
  return place >= from && place + size <= to ? place : inside
}

/** How far a step has to go to stand inside its lane; not at all where it would come onto another one. */
function stepInside(canvas: DrawCanvas, lane: FlowContainerNode, node: FlowNode) {
  const { left, top, right, bottom } = lane.caculateNodePos()
  const box = node.borderPos()
  const [width, height] = [box.right - box.left, box.bottom - box.top]
  const x = placeInside(box.left, width, [left, right])
  const y = placeInside(box.top, height, [top, bottom])
  const isFree = canvas.data!.nodes.every((other) => {
    if (other === node || other.data.isCompositeItem || other.data.hide || lane.isChildOf(other)) return true
    const room = other.holder === lane ? WORD : 0
    return !overlap(inflate(other.borderPos(), room), {
      left: x,
      top: y,
      right: x + width,
      bottom: y + height,
    })
  })
  return isFree ? { offsetX: x - box.left, offsetY: y - box.top } : {}
}

/** Whether a node is so much larger than a lane that it is meant to join several. */
export const joinsLanes = (lane: FlowContainerNode, node: FlowNode) =>
  node.width() > WIDE * lane.width() || node.height() > WIDE * lane.height()

/** Whether it lies on the paper, or in a pool and in nothing else. */
export const isInPool = ({ holder }: FlowNode) =>
  !holder || holder.data.isComposite || holder.data.isCompositeItem

/**
 * A step of a flow belongs to the lane that its middle lies in, or the end of the arrow that it was picked for. If it
 * doesn't fit into it, the lane grows.
 */
export function takeIntoLane(canvas: DrawCanvas, node: FlowNode, end?: Point): void {
  const { holder } = node
  if (!canvas.isFlow || node.data.isContainer || !isInPool(node)) return
  const lane = findLane(canvas, node, (lane) => (end ? lane.isInNodePos(end.x, end.y) : lane.covers(node)))
  if (!lane || (holder && joinsLanes(lane, node))) return
  node.move(stepInside(canvas, lane, node), { quiet: true, keepHolder: true })
  // It may have grown already, but only just enough.
  const isNarrow = [lane.width() - node.width(), lane.height() - node.height()].some(
    (free) => free < 2 * BESIDE_BORDER,
  )
  const hasRoom = lane.isInNode(node) && !isNarrow
  canvas.containerRelationHandler.put(node, lane)
  if (!hasRoom) leaveRoom(lane, node)
  keepOnPaper(lane.holder!)
}

/** Whether a step stands free in a lane, once inside, without that growing. */
function hasRoomFor(canvas: DrawCanvas, lane: FlowContainerNode, step: FlowNode): boolean {
  const { offsetX, offsetY } = stepInside(canvas, lane, step)
  if (offsetX === undefined || offsetY === undefined) return false
  const { left, top, right, bottom } = step.borderPos()
  const room = inflate(lane.caculateNodePos(), -BESIDE_BORDER)
  const isLevel = left + offsetX >= room.left && right + offsetX <= room.right
  return isLevel && top + offsetY >= room.top && bottom + offsetY <= room.bottom
}

/** Whether a lane may grow at its end for a step that hangs over that, without covering what lies there but for these. */
function mayGrowFor(
  canvas: DrawCanvas,
  lane: FlowContainerNode,
  step: FlowNode,
  others: readonly FlowNode[] = [],
): boolean {
  const pool = lane.holder!
  const [room, box] = [inflate(lane.caculateNodePos(), -BESIDE_BORDER), step.borderPos()]
  const isOverEnd = (isBelow: boolean) =>
    isBelow
      ? box.left >= room.left && box.right <= room.right && box.top >= room.top
      : box.top >= room.top && box.bottom <= room.bottom && box.left >= room.left
  const isUpright = areUpright(pool)
  // Beside the last lane there is none that would have to go aside.
  const isLast = pool.getCompositeItemNodes().at(-1) === lane
  if (!isOverEnd(isUpright) && !(isLast && isOverEnd(!isUpright))) return false
  const now = pool.borderPos()
  const grown = {
    ...now,
    right: Math.max(now.right, box.right + 2 * BESIDE_BORDER),
    bottom: Math.max(now.bottom, box.bottom + 2 * BESIDE_BORDER),
  }
  return canvas
    .data!.nodes.filter(
      (node) => node !== step && !others.includes(node) && node !== pool && !node.isChildOf(pool),
    )
    .every((node) => !overlap(node.borderPos(), grown) || overlap(node.borderPos(), now))
}

/** Steps that the edge of a single pool cuts come into the lane there, if that has room for them or may grow. */
export function takeCutSteps(canvas: DrawCanvas, steps: readonly FlowNode[]): void {
  if (!canvas.isFlow) return
  const composites = canvas.data!.nodes.filter(({ data }) => data.isComposite && !data.hide)
  const isCut = (step: FlowNode) => {
    if (step.holder || step.data.isContainer) return false
    const [pool, ...others] = composites.filter((pool) => overlap(pool.borderPos(), step.borderPos()))
    const isTurned = !!pool?.data.style.transform?.rotate
    return pool?.functionType() === FunctionType.SWIM_POOL && !isTurned && !others.length
  }
  const cut = steps.filter(isCut)
  const placeOf = (step: FlowNode) => {
    const { left, top, right, bottom } = step.borderPos()
    for (const corner of [left, right].flatMap((x) => [top, bottom].map((y) => ({ x, y })))) {
      const hasRoom = (lane: FlowContainerNode) =>
        hasRoomFor(canvas, lane, step) || mayGrowFor(canvas, lane, step, cut)
      const lane = findLane(canvas, step, (lane) => lane.isInNodePos(corner.x, corner.y) && hasRoom(lane))
      if (lane) return { step, corner, lane }
    }
    return undefined
  }
  const places = cut.flatMap((step) => placeOf(step) ?? [])
  const pool = places.find(({ step, lane }) => !hasRoomFor(canvas, lane, step))?.lane.holder
  if (!pool) return places.forEach(({ step, corner }) => takeIntoLane(canvas, step, corner))
  // Before their lane grows for one of them all belong to it: so they stay level.
  for (const { step, lane } of places) canvas.containerRelationHandler.put(step, lane)
  for (const { step, lane } of places) leaveRoom(lane, step)
  keepOnPaper(pool)
}

/**
 * To be asked before several steps are moved. In the answer those that have come past the end of their lane stay in it, as
 * long as others of them do: it grows.
 */
export function holdTogether(canvas: DrawCanvas, steps: readonly FlowNode[]): () => void {
  const lanes = new Map(
    steps.flatMap((step) =>
      step.holder instanceof FlowContainerNode && step.holder.data.isCompositeItem
        ? [[step, step.holder]]
        : [],
    ),
  )
  return () => {
    const isLeft = ([step, lane]: [FlowNode, FlowContainerNode]) =>
      !step.holder && !overlap(step.borderPos(), lane.borderPos())
    if (canvas.isFlow && ![...lanes].every(isLeft)) {
      const inOrder = [...lanes].sort(
        ([{ data: a }], [{ data: b }]) => a.style.y - b.style.y || a.style.x - b.style.x,
      )
      for (const [step, lane] of inOrder) {
        if (step.holder || !mayGrowFor(canvas, lane, step, steps)) continue
        canvas.containerRelationHandler.put(step, lane)
        leaveRoom(lane, step)
      }
    }
    takeCutSteps(canvas, steps)
  }
}

/** All lanes have grown with one, those before it towards the edge of the paper. */
function keepOnPaper(pool: FlowNode) {
  const { x, y } = pool.data.style
  const beyond = (place: number) => (place < 0 ? BESIDE_BORDER - place : 0)
  if (x < 0 || y < 0) pool.move({ offsetX: beyond(x), offsetY: beyond(y) }, { quiet: true })
}

/** So far from the edge of the paper a pool stands free. */
const MARGIN = 20

/** To be asked before lanes grow. In the answer a pool that has the paper for itself keeps its place at the edge of that. */
export function watchMargin(canvas: DrawCanvas): () => void {
  const { nodes, connectors } = canvas.data!
  const [pool, ...others] = nodes.filter(({ holder }) => !holder)
  const isJoined = connectors.every(({ data }) => data.preNodeId && data.nextNodeId)
  if (!pool?.data.isComposite || others.length || !isJoined) return () => {}
  const { x, y } = pool.data.style
  return () => {
    const { style } = pool.data
    const [offsetX, offsetY] = [Math.min(x, MARGIN) - style.x, Math.min(y, MARGIN) - style.y]
    if (offsetX > 0 || offsetY > 0)
      pool.move({ offsetX: Math.max(0, offsetX), offsetY: Math.max(0, offsetY) }, { quiet: true })
  }
}

/** What runs farther outside of a pool was led around something. */
const ASTRAY = 100

/** How far from the middle of their lane its steps stand, as a whole. */
export function asideIn({ nodes, data: { style } }: FlowContainerNode, axis: BoxAxis): number {
  const places = nodes.map(({ data }) => placeOn(data.style, axis))
  return (Math.min(...places) + Math.max(...places)) / 2 - placeOn(style, axis)
}

/** How far an arrow reaches. Its word stands where it has room beside shapes, and needs less to the borders. */
function reachOf(line: SvgConnectorLine, shapes: Area[]): Area {
  const way = line.canvasBounds()
  if (!line.labelText('middle')) return way
  const { left, right } = labelPlace(line, 'middle', shapes).box
  const free = BESIDE_BORDER - ARROW
  return { ...way, left: Math.min(way.left, left - free), right: Math.max(way.right, right + free) }
}

/** Lanes grow until the arrows between the steps of their pool run inside of that. Answers whether any has. */
export function holdArrows(canvas: DrawCanvas): boolean {
  let hasGrown = false
  const lanes = new Map<string, FlowContainerNode>()
  for (const lane of canvas.getAllContainerNodes())
    if (lane instanceof FlowContainerNode && lane.data.isCompositeItem)
      for (const { id } of lane.getAllSubNodes()) lanes.set(id, lane)
  const lines = showLines(canvas)
  const lanesOf = ({ startElement, endElement }: SvgConnectorLine) =>
    [startElement, endElement].map((element) => lanes.get(element?.id ?? ''))
  const poolsOf = (line: SvgConnectorLine) => lanesOf(line).map((lane) => lane?.holder)
  /** With what stands outside in line with them, steps keep their places. */
  const leadOut = new Set(lines.map(poolsOf).flatMap(([from, to]) => (from === to ? [] : [from, to])))
  const shapes = canvas.lineLineInstance
    ? labelHurdles(canvas.lineLineInstance).filter((area) => !isEdge(area))
    : []
  for (const line of lines) {
    const [lane, other] = lanesOf(line)
    const pool = lane?.holder
    if (!(pool instanceof FlowContainerNode) || pool !== other?.holder) continue
    // One that has left its lane was led around something.
    const isWithin = lane === other && isInside(line.canvasBounds(), lane!.borderPos())
    const all = pool.getCompositeItemNodes() as FlowContainerNode[]
    const [first, last] = isWithin ? [lane!, lane!] : [all[0], all.at(-1)!]
    const [{ left, top }, { right, bottom }] = [first, last].map((lane) => lane.caculateNodePos())
    const [inside, way] = [{ left, top, right, bottom }, reachOf(line, shapes)]
    const isUpright = areUpright(pool)
    for (const [side, opposite, lane, out] of [
      ['left', 'right', first, inside.left - way.left],
      ['right', 'left', last, way.right - inside.right],
      ['top', 'bottom', first, inside.top - way.top],
      ['bottom', 'top', last, way.bottom - inside.bottom],
    ] as const) {
      if (out <= 1 - ARROW || out >= ASTRAY) continue
      // What stands in the middle of its lane stays there.
      const isAcross = isUpright === (side === 'left' || side === 'right')
      const isAside = Math.abs(asideIn(lane, isUpright ? inColumn : inRow)) > NEAR_MIDDLE
      const isCentred = isAcross && !isAside && !leadOut.has(pool)
      const room = Math.ceil(out + ARROW)
      lane.makeRoom({ [side]: room, ...(isCentred && { [opposite]: room }) })
      hasGrown = true
    }
    keepOnPaper(pool)
  }
  return hasGrown
}

/** A lane grows until a step has room beside its borders, also for arrows. */
export function leaveRoom(lane: FlowContainerNode, node: FlowNode) {
  const [room, box] = [lane.caculateNodePos(), node.borderPos()]
  const missing = (free: number) => (free < BESIDE_BORDER ? ARROW - free : 0)
  lane.makeRoom({
    left: missing(box.left - room.left),
    top: missing(box.top - room.top),
    right: missing(room.right - box.right),
    bottom: missing(room.bottom - box.bottom),
  })
}
