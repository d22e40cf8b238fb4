import { toRaw } from 'vue'
import type { Area, Point } from '@/geometry'
import type { SvgConnectorLine } from '@/lines'
import {
  type ContainerNodeData,
  FunctionType,
  functionTypeOf,
  hasTextBelow,
  type NodeData,
  type NodeGrounds,
} from '@/model'
import { actorSize, bodyFill, type FlowNode, isGlass, kindOf, outlineOf, shows, signColours } from '@/nodes'
import { decidingGrounds, isDark, isLegible } from '@/base/legible'
import { turned } from '@/base/turnedBox'
import type { DrawCanvas } from './DrawCanvas'
import { Grounds, isSeeThrough, seenOver } from './grounds'
import { bodyBox, textArea } from './textArea'

/** Tells everything that is drawn what it lies on, so that it can be shown in a colour that is seen there. */
export function keepLegible(canvas: DrawCanvas): void {
  const { data, lineLineInstance: layer } = canvas
  if (!data || canvas.closed) return
  const grounds = new Grounds(canvas)
  for (const node of grounds.nodes) node.standOn(groundsOf(node, grounds))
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
    const seen = spots.map((spot) => grounds.at(onPaper(spot, record), upTo, node))
    // On a picture the user knows best.
    if (!seen.every(({ length }) => length)) return {}
    return { colours: [...new Set(seen.flat())], hatched: seen.some(({ length }) => length > 1) }
  }
  const found: NodeGrounds = {}
  const colour = currentStyle?.color ?? style.color ?? 'black'
  if (!isGlass(record) && !grounds.isSafe(colour)) {
    const { colours, hatched } = seenAt(spotsIn(textArea(record)))
    // Between strokes no colour is read as well as on a ground of its own.
    found.text = colours && !hatched ? decidingGrounds(colour, colours) : colours
    found.hatched = hatched || undefined
  }
  if (hasHeader && headerData && !grounds.isSafe(headerData.color ?? 'black'))
    found.title = seenAt([titleSpot(record)]).colours
  const line = currentStyle?.border?.color ?? style.border?.color ?? 'black'
  const signs = kindOf(record.type).member ? Object.values(signColours) : []
  const isSeen = [line, colour, ...signs].every((shown) => grounds.isSafe(shown, 'mark'))
  const drawn = isSeen ? undefined : linesOf(node)
  if (drawn) {
    const { colours } = seenAt(drawn.spots, drawn.inside ? 0 : 1)
    const fill = currentStyle?.fill ?? style.fill ?? 'white'
    // What covers all that is below it is seen by its fill, unless it is as dark as that.
    const isHidden = (ground: string) => isDark(ground) && !isLegible(fill, ground, 'mark')
    if (!drawn.covers || colours?.some(isHidden)) found.mark = colours
  }
  if (isGlass(record)) {
    const centre = onPaper({ x: style.width / 2, y: style.height / 2 }, record)
    found.dark = grounds.isDarkAt(centre, grounds.heightOf(node) - 1) || undefined
    // Its text mixes with what lies below as its fill does. Where it shines, only a light one is seen.
    found.text = [found.dark ? '#000000' : seenOver(bodyFill(record)!, '#FFFFFF')]
  }
  return found.text || found.title || found.mark || found.dark ? found : undefined
}

/** The lines that make a node what it is, where they lie on its own fill or on what is below it. */
function linesOf(node: FlowNode): { spots: Point[]; inside?: boolean; covers?: boolean } | undefined {
  const record = toRaw(node.data) as ContainerNodeData
  const { type, style, currentStyle, headerData } = record
  const { width, height } = style
  const spots = spotsIn({ left: 0, top: 0, right: width, bottom: height })
  switch (functionTypeOf(type)) {
    case FunctionType.STATIC_GRAPH:
    case FunctionType.STATIC_PRESET_GRAPH:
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
  if (record.isCompositeItem) {
    const body = bodyBox(record)
    const middle = { x: body.x + body.width / 2, y: body.y + body.height / 2 }
    // The line to the next one runs along both, and along the titles of lanes.
    return { spots: record.hasHeader && headerData ? [middle, titleSpot(record)] : [middle], inside: true }
  }
  const hasBorder = shows(record, 'border') && (currentStyle ?? style).border?.size
  if (!hasBorder) return undefined
  const [x, y] = [width / 2, height / 2]
  return {
    covers: !isSeeThrough(node),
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

function titleSpot({ direction, headerData, style }: ContainerNodeData): Point {
  const { width = 0, height = 0 } = headerData!
  return direction === 'row' ? { x: width / 2, y: style.height / 2 } : { x: style.width / 2, y: height / 2 }
}

function onPaper(spot: Point, { style }: NodeData): Point {
  const box = toRaw(style)
  return turned(box, { x: box.x + spot.x, y: box.y + spot.y })
}

/** So much of a line may be hidden before it is shown in another colour, but neither of its ends. */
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
  const ends = new Set([seen[0], seen.at(-1)].flat())
  return [...count].flatMap(([colour, spots]) =>
    ends.has(colour) || spots > MOST_HIDDEN * seen.length ? colour : [],
  )
}
