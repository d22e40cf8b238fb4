import { type Area, textSize } from '@/geometry'
import { type ContainerNodeData, FunctionType, functionTypeOf, hasTextBelow, type NodeData } from '@/model'
import { outlineOf } from '@/nodes'

const shares: Record<string, number> = { left: 0, top: 0, right: 1, bottom: 1 }
/** How much of the free room lies before a text. */
export const shareOf = (align = '') => shares[align] ?? 0.5

/** Where a node's text stands, in its box. */
export function textArea(record: NodeData): Area {
  const { type, content, enableLatex, style } = record
  const { width, height, fontSize = 14, textAlign, textVerticalAlign, border, shape } = style
  const { hasHeader, headerData } = record as ContainerNodeData
  const kind = functionTypeOf(type)
  const isOutlined = kind === FunctionType.GRAPH || kind === FunctionType.PROCESS
  if (hasHeader && headerData && kind !== FunctionType.SEQUENCE_LIFE_LINE) {
    const [x, y] = [width / 2, height / 2]
    return { left: x, right: x, top: y, bottom: y }
  }
  let room = [0, 0, width, height]
  if (hasTextBelow(type)) room = [width / 2 - 500, height + 4, 1000, fontSize * 1.2]
  else if (isOutlined) room = outlineOf(shape).area(width, height, border?.size ?? 0)
  else if (kind === FunctionType.SEQUENCE_LIFE_LINE) room = [0, 0, width, headerData?.height ?? 0]
  const [left, top, across, down] = room
  // The size of a formula isn't that of its source: the node has it.
  const text = enableLatex
    ? { width: across, height: down }
    : textSize(content, fontSize, Math.max(across, fontSize))
  const rest = (whole: number, part: number, align?: string) => Math.max(0, whole - part) * shareOf(align)
  const x = left + rest(across, text.width, textAlign)
  const y = top + rest(down, text.height, textVerticalAlign)
  return { left: x, top: y, right: x + text.width, bottom: y + Math.min(down, text.height) }
}
