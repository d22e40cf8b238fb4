import { getNodeTypeGroups } from './categories'
import { FunctionType } from './coreEnums'
import * as libraries from './libraries'
import type { NodeData } from './NodeData'
import { NodeType } from './nodeType'
import { functionTypeOf } from './nodeTypeMetadata'
import { iconSetVendors } from './vendorIcons'
import { buildTemplate, type NodeTypeRepo, type TemplateRow } from './template'

export const libraryRows = new Map<number, TemplateRow>()
for (const library of Object.values<NodeTypeRepo>(libraries)) {
  for (const [name, row] of Object.entries(library))
    libraryRows.set(NodeType[name as keyof typeof NodeType], row)
}

/** Vendor icons start alike; the icon registry sets the size of those whose picture has one. */
const vendorIcon: TemplateRow = {
  shape: 'ROUND',
  size: [80, 80],
  flags: 'LSTDR',
  anchors: 'BORDER_MIDDLE',
  editable: false,
}
/** The steps of a process are written on, also before their pictures are there. */
const processStep: TemplateRow = { ...vendorIcon, editable: undefined }

const templates = new Map<number, NodeData>()

function rowOf(type: number): TemplateRow | undefined {
  if (functionTypeOf(type) !== FunctionType.STATIC_PRESET_GRAPH) return libraryRows.get(type)
  return iconSetVendors.get(getNodeTypeGroups(type)[0])?.editable ? processStep : vendorIcon
}

/**
 * The template record of each node type that can be placed. New nodes are made from a `deepClone` of it.
 * Templates are built when they are first asked for.
 */
export const NodeTypeRegistry = {
  has: (type: number): boolean => rowOf(type) !== undefined,

  get(type: number): NodeData | undefined {
    let template = templates.get(type)
    const row = template ? undefined : rowOf(type)
    if (row) templates.set(type, (template = buildTemplate(type, row)))
    return template
  },
}
