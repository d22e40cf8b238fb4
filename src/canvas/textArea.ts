import { type Area, textSize } from '@/geometry'
import {
  type ContainerNodeData,
  FunctionType,
  functionTypeOf,
  hasTextBelow,
  type NodeData,
  WritingMode,
} from '@/model'
import { actorSize, type BoxArea, outlineOf } from '@/nodes'

const shares: Record<string, number> = { left: 0, top: 0, right: 1, bottom: 1 }
/** How much of the free room lies before a text. */
export const shareOf = (align = '') => shares[align] ?? 0.5

/** What a node's fill or picture covers of its box: the title has a ground of its own. */
export function bodyBox(record: NodeData): BoxArea {
  const { type, style, hasHeader, headerData, direction } = record as ContainerNodeData
  const { width, height } = style
  if (functionTypeOf(type) === FunctionType.SEQUENCE_LIFE_LINE)
    return { x: 0, y: 0, width, height: headerData?.height ?? 0 }
  const title = (hasHeader && headerData?.[direction === 'row' ? 'width' : 'height']) || 0
  return direction === 'row'
    ? { x: title, y: 0, width: width - title, height }
    : { x: 0, y: title, width, height: height - title }
}

/** The place that a node's text has, in its box: in its outline, in its body, or below its picture. */
export function textRoom(record: NodeData): BoxArea {
  const { type, content, style } = record
  const { width, height, fontSize = 14, border, shape, textDirection } = style
  const kind = functionTypeOf(type)
  const actor = kind === FunctionType.SEQUENCE_LIFE_LINE && actorSize(record as ContainerNodeData)
  if (actor || hasTextBelow(type)) {
    const text = textSize(content, fontSize)
    const [across, down] =
      textDirection === WritingMode.VERTICAL ? [text.height, text.width] : [text.width, text.height]
    return { x: (width - across) / 2, y: actor ? actor.height : height + 4, width: across, height: down }
  }
  if (kind !== FunctionType.GRAPH && kind !== FunctionType.PROCESS) return bodyBox(record)
  const [x, y, across, down] = outlineOf(shape).area(width, height, border?.size ?? 0)
  return { x, y, width: across, height: down }
}

/** Where a node's text stands, in its box. */
export function textArea(record: NodeData): Area {
  const { content, enableLatex, style } = record
  const { fontSize = 14, textAlign, textVerticalAlign } = style
  const room = textRoom(record)
  // The size of a formula isn't that of its source: the node has it.
  const text = enableLatex ? room : textSize(content, fontSize, Math.max(room.width, fontSize))
  const rest = (whole: number, part: number, align?: string) => Math.max(0, whole - part) * shareOf(align)
  const x = room.x + rest(room.width, text.width, textAlign)
  const y = room.y + rest(room.height, text.height, textVerticalAlign)
  return { left: x, top: y, right: x + text.width, bottom: y + Math.min(room.height, text.height) }
}
