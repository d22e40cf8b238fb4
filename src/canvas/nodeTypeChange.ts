import {
  clonePlain,
  ContainerNodeData,
  FunctionType,
  functionTypeOf,
  type NodeData,
  nodeTypeMetadata,
  NodeTypeRegistry,
  ShapeType,
} from '@/model'
import { kindOf } from '@/nodes'
import { reshaped } from '@/base/turnedBox'

const text = (value: unknown) => JSON.stringify(value)

/** Also one that is hidden. */
const titleOf = (data?: NodeData) => (data instanceof ContainerNodeData && data.headerData?.title) || ''

/** A node keeps its width for a type that is not this many times as wide, or as narrow, as the one it has. */
const UNLIKE = 2

/** Whether a node is a frame round others, and stays one as the template's type. */
const staysFrame = (data: NodeData, template: NodeData) =>
  data instanceof ContainerNodeData &&
  data.nodeIds.size > 0 &&
  [data, template].every(
    ({ isComposite, isContainer, style }) =>
      isContainer && !isComposite && style.shape === ShapeType.RECTANGLE,
  )

/**
 * The box that a node has as one of the template's type: as wide as before, in the proportions of the type. A dot that
 * becomes a step, or a step that becomes an upright bar, takes the type's own size, and so does a shape that had that of
 * its own. Its middle stays, and with it the lines that lead there straight. A frame stays round what it holds.
 */
function boxAsType(data: NodeData, template: NodeData) {
  const { type, style } = data
  const { width, height } = template.style
  const usual = NodeTypeRegistry.get(type)?.style ?? style
  if (staysFrame(data, template)) return { x: style.x, y: style.y, width: style.width, height: style.height }
  const isLike = Math.max(usual.width, width) < UNLIKE * Math.min(usual.width, width)
  const isSized = data.isContainer || style.width !== usual.width || style.height !== usual.height
  const size =
    isLike && isSized ? { width: style.width, height: (style.width * height) / width } : { width, height }
  const around = (start: number, before: number, now: number) => Math.max(0, start + (before - now) / 2)
  // What a container holds hangs from its top.
  const hangs = isLike && (data.isContainer || template.isContainer)
  return {
    x: around(style.x, style.width, size.width),
    y: hangs ? style.y : around(style.y, style.height, size.height),
    ...size,
  }
}

/** The record that a node has as one of the template's type. Place, colours, text and anchors stay. */
export function recordAsType(data: NodeData, template: NodeData): NodeData {
  const record = template.deepClone()
  const { style } = record
  const { shape, border } = style
  record.style = { ...clonePlain(data.style), shape, ...reshaped(data.style, boxAsType(data, template)) }
  // Colours that the node was given stay. The bare look of a text or the black of a bar goes with its type.
  const before = NodeTypeRegistry.get(data.type)
  for (const part of ['fill', 'border', 'bgPicture'] as const) {
    if (text(data.style[part]) === text(before?.style[part]))
      Object.assign(record.style, { [part]: style[part] })
  }
  record.content = data.content
  record.enableLatex = data.enableLatex
  record.props = clonePlain(data.props)
  const title = titleOf(data)
  const header = record instanceof ContainerNodeData && record.hasHeader && record.headerData
  if (!header) {
    if (title !== titleOf(before)) record.content ||= title
  } else if (!title && (record.isComposite || !data.enableLatex)) {
    // The text of what had no header is its title now: in the body it would lie behind what that holds.
    if (data.content && data.content !== before?.content) header.title = data.content
    record.content = ''
    record.enableLatex = false
  }
  if (!(record instanceof ContainerNodeData)) return record

  record.style.border = border
  if (!(data instanceof ContainerNodeData)) return record
  record.nodeIds = new Set(data.nodeIds)
  if (record.headerData && data.headerData) {
    const { shape, width, height } = record.headerData
    record.headerData = Object.assign(data.headerData.deepClone(), { shape, width, height })
  }
  // Which way a tree grows comes with the type of its root.
  const isTree = functionTypeOf(data.type) === FunctionType.TREE_ROOT_NODE
  if (isSameKind(data, template) && !isTree && data.otherParams) {
    // What a class box stands for, a class or an interface, comes with the type.
    const type = record.otherParams?.otherParams?.type
    record.otherParams = JSON.parse(JSON.stringify(data.otherParams))
    if (type !== undefined) record.otherParams!.otherParams.type = type
    // However many rows a class or table has, they stay legible.
    if (kindOf(data.type).form) record.style.height = data.style.height
  }
  return record
}

/** Whether nodes of both types hold the same items. */
export const isSameKind = (a: NodeData, b: NodeData) =>
  nodeTypeMetadata[a.type]?.functionType === nodeTypeMetadata[b.type]?.functionType
