import { clonePlain, ContainerNodeData, type NodeData, nodeTypeMetadata, NodeTypeRegistry } from '@/model'
import { kindOf } from '@/nodes'

const text = (value: unknown) => JSON.stringify(value)

const titleOf = (data?: NodeData) =>
  (data instanceof ContainerNodeData && data.hasHeader && data.headerData?.title) || ''

/** The record that a node has as one of the template's type. Place, width, colours, text and anchors stay. */
export function recordAsType(data: NodeData, template: NodeData): NodeData {
  const record = template.deepClone()
  const { style } = record
  const { shape, width, height, border } = style
  record.style = { ...clonePlain(data.style), shape, height: (data.style.width * height) / width }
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
  if (!(record instanceof ContainerNodeData)) {
    if (title !== titleOf(before)) record.content ||= title
    return record
  }

  record.style.border = border
  if (record.isComposite && record.headerData && !title) {
    // Its items cover its body.
    if (data.content && data.content !== before?.content) record.headerData.title = data.content
    record.content = ''
    record.enableLatex = false
  }
  if (!(data instanceof ContainerNodeData)) return record
  record.nodeIds = new Set(data.nodeIds)
  if (record.headerData && data.headerData) {
    const { shape, width, height } = record.headerData
    record.headerData = Object.assign(data.headerData.deepClone(), { shape, width, height })
  }
  if (isSameKind(data, template) && data.otherParams) {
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
