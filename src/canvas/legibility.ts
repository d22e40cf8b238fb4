import { toRaw } from 'vue'
import { type Area, type Point, textSize } from '@/geometry'
import type { SvgConnectorLine } from '@/lines'
import {
  type ContainerNodeData,
  FunctionType,
  functionTypeOf,
  hasTextBelow,
  type NodeData,
  type NodeGrounds,
} from '@/model'
import { actorSize, type FlowNode, isGlass, outlineOf, shows } from '@/nodes'
import { RotationMath } from '@/base/rotation'
import type { DrawCanvas } from './DrawCanvas'
import { Grounds, isSeeThrough } from './grounds'

/** Tells everything that is drawn what it lies on, so that it can be shown in a colour that is seen there. */
export function keepLegible(canvas: DrawCanvas): void {
  const { data, lineLineInstance: layer } = canvas
  if (!data || canvas.closed) return
  const grounds = new Grounds(canvas)
  for (const node of data.nodes) node.standOn(groundsOf(node, grounds))
  for (const line of layer?.lines ?? []) line.lieOn(groundsOfLine(line, grounds))
  layer?.shown.coverLabels(grounds)
}

/** Only where a colour may be lost: nearly always there is nothing to ask for. */
function groundsOf(node: FlowNode, grounds: Grounds): NodeGrounds | undefined {
  const record = toRaw(node.data) as ContainerNodeData
  const { style, currentStyle, headerData, hasHeader, hide } = record
  if (hide) return undefined
  const seenAt = (spots: Point[], below = 0) => {
    const upTo = grounds.heightOf(node) - below
    const seen = spots.map((spot) => grounds.at(onPaper(spot, record), upTo))
    // On a picture the user knows best.
    return seen.every(({ length }) => length) ? [...new Set(seen.flat())] : undefined
  }
  const found: NodeGrounds = {}
  const colour = currentStyle?.color ?? style.color ?? 'black'
  if (!grounds.isSafe(colour)) found.text = seenAt(textSpots(record))
  if (hasHeader && headerData && !grounds.isSafe(headerData.color ?? 'black'))
    found.title = seenAt([titleSpot(record)])
  const line = currentStyle?.border?.color ?? style.border?.color ?? 'black'
  const isSeen = grounds.isSafe(line, 'mark') && grounds.isSafe(colour, 'mark')
  const drawn = isSeen ? undefined : linesOf(node)
  if (drawn) found.mark = seenAt(drawn.spots, drawn.inside ? 0 : 1)
  if (isGlass(record)) {
    const centre = onPaper({ x: style.width / 2, y: style.height / 2 }, record)
    found.dark = grounds.isDarkAt(centre, grounds.heightOf(node) - 1) || undefined
    // Its text shines with it: only a light one is seen.
    if (found.dark && found.text) found.text = ['#000000']
  }
  return found.text || found.title || found.mark || found.dark ? found : undefined
}

/** The lines that make a node what it is, where they lie on its own fill or on what is below it. */
function linesOf(node: FlowNode): { spots: Point[]; inside?: boolean } | undefined {
  const record = toRaw(node.data) as ContainerNodeData
  const { type, style, currentStyle, headerData, isComposite, isCompositeItem } = record
  const { width, height } = style
  const spots = spotsIn({ left: 0, top: 0, right: width, bottom: height })
  switch (functionTypeOf(type)) {
    case FunctionType.STATIC_GRAPH:
      return { spots }
    case FunctionType.SEQUENCE_LIFE_LINE: {
      const top = actorSize(record) ? 0 : (headerData?.height ?? 0)
      return { spots: spotsIn({ left: width / 2, right: width / 2, top, bottom: height }) }
    }
    case FunctionType.GRAPH:
    case FunctionType.PROCESS: {
      const { bordered, solid, hollow, ring } = outlineOf(style.shape)
      const isFigure = solid || hollow || ring || hasTextBelow(type)
      if (isFigure || bordered) return { spots, inside: !isFigure }
    }
  }
  // What covers all that is below it is seen by its fill, anything else by its border.
  const hasBorder = shows(record, 'border') && (currentStyle ?? style).border?.size
  if (!hasBorder || isComposite || isCompositeItem || !isSeeThrough(node)) return undefined
  const [x, y] = [width / 2, height / 2]
  return {
    spots: [
      { x, y: 0 },
      { x: width, y },
      { x, y: height },
      { x: 0, y },
    ],
  }
}

/** Five places all over an area. */
function spotsIn({ left, top, right, bottom }: Area): Point[] {
  const at = (across: number, down: number) => ({
    x: left + (right - left) * across,
    y: top + (bottom - top) * down,
  })
  return [at(0.5, 0.5), at(0.1, 0.1), at(0.9, 0.1), at(0.1, 0.9), at(0.9, 0.9)]
}

/** Where a node's text stands, in its box. */
function textSpots(record: NodeData): Point[] {
  const { type, content, style } = record
  const { width, height, fontSize = 14, textAlign, textVerticalAlign, border, shape } = style
  const { hasHeader, headerData } = record as ContainerNodeData
  const kind = functionTypeOf(type)
  const isOutlined = kind === FunctionType.GRAPH || kind === FunctionType.PROCESS
  let area = [0, 0, width, height]
  if (hasTextBelow(type)) area = [width / 2 - 500, height + 4, 1000, fontSize * 1.2]
  else if (isOutlined) area = outlineOf(shape).area(width, height, border?.size ?? 0)
  else if (kind === FunctionType.SEQUENCE_LIFE_LINE) area = [0, 0, width, headerData?.height ?? 0]
  else if (hasHeader && headerData) return [{ x: width / 2, y: height / 2 }]
  const [left, top, across, down] = area
  const text = textSize(content, fontSize, Math.max(across, fontSize))
  const rest = (whole: number, part: number, align?: string) =>
    Math.max(0, whole - part) *
    (align === 'left' || align === 'top' ? 0 : align === 'center' || !align ? 0.5 : 1)
  const x = left + rest(across, text.width, textAlign)
  const y = top + rest(down, text.height, textVerticalAlign)
  return spotsIn({ left: x, top: y, right: x + text.width, bottom: y + Math.min(down, text.height) })
}

function titleSpot({ direction, headerData, style }: ContainerNodeData): Point {
  const { width = 0, height = 0 } = headerData!
  return direction === 'row' ? { x: width / 2, y: style.height / 2 } : { x: style.width / 2, y: height / 2 }
}

function onPaper(spot: Point, { style }: NodeData): Point {
  const { x, y, width, height, transform } = toRaw(style)
  const point = { x: x + spot.x, y: y + spot.y }
  const centre = { x: x + width / 2, y: y + height / 2 }
  return transform?.rotate ? RotationMath.rotatePos(point, centre, transform.rotate) : point
}

/** So much of a line may be hidden before it is shown in another colour. */
const MOST_HIDDEN = 0.2

function groundsOfLine(line: SvgConnectorLine, grounds: Grounds): string[] | undefined {
  const { lineOptions, ownOptions, visible } = line
  const colours = [lineOptions, ownOptions].map(({ color }) => color ?? 'black')
  if (!visible || colours.every((colour) => grounds.isSafe(colour, 'mark'))) return undefined
  const height = grounds.heightOfLine(lineOptions.zIndex)
  const seen = line.spots().map((spot) => grounds.at(spot, height))
  if (!seen.every(({ length }) => length)) return undefined
  const count = new Map<string, number>()
  for (const colour of seen.flat()) count.set(colour, (count.get(colour) ?? 0) + 1)
  return [...count].flatMap(([colour, spots]) => (spots > MOST_HIDDEN * seen.length ? colour : []))
}
