import { clonePlain, ContainerNodeData, type NodeData } from '@/model'
import type { FlowNode } from '@/nodes'

/** Makes a node's record one of the template's type. Place, width, colours, text and anchors stay. */
export function takeNodeType({ data }: FlowNode, template: NodeData) {
  data.type = template.type
  data.style.shape = template.style.shape
  data.style.height = (data.style.width * template.style.height) / template.style.width
  data.lockAspectRatio = template.lockAspectRatio
  data.enableSource = template.enableSource
  data.enableTarget = template.enableTarget
  data.enableEdit = template.enableEdit
  data.enableDrag = template.enableDrag
  data.enableResize = template.enableResize
  data.desc = template.desc
  if (data instanceof ContainerNodeData && template instanceof ContainerNodeData)
    takeContainerForm(data, template)
}

function takeContainerForm(data: ContainerNodeData, template: ContainerNodeData) {
  data.style.border = clonePlain(template.style.border)
  data.collapsed = template.collapsed
  data.direction = template.direction
  data.hasHeader = template.hasHeader
  data.enableBorderRadius = template.enableBorderRadius
  const header = template.hasHeader ? template.headerData : undefined
  if (header && data.headerData) {
    data.headerData.shape = header.shape
    data.headerData.width = header.width
    data.headerData.height = header.height
  } else if (header) {
    data.headerData = header.deepClone()
  }
  // What a class box stands for: a class or an interface.
  const kind = template.otherParams?.otherParams?.type
  if (kind !== undefined && data.otherParams?.otherParams) data.otherParams.otherParams.type = kind
}
