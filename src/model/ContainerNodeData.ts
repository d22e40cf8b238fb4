import { toRaw } from '@vue/reactivity'
import { NodeMode, NodeStatus } from './coreEnums'
import { HeaderData } from './HeaderData'
import { constructorValues, NodeData, type NodeInteraction, restingLook, type SavedNode } from './NodeData'
import type { NodeStyle } from './nodeStyle'

export type ContainerDirection = 'column' | 'row'

/** Per-kind record of a container. Its owner gives it a type of its own. */
// eslint-disable-next-line @typescript-eslint/no-explicit-any
export type OtherParams = Record<string, any>

export interface SavedContainerNode extends SavedNode, NodeInteraction {
  direction?: ContainerDirection
  hasHeader?: boolean
  headerData?: Partial<HeaderData>
  collapse?: boolean
  collapsed?: boolean
  enableBorderRadius?: boolean
  nodeIds?: string[]
  otherParams?: OtherParams
}

/** The record of a node that holds other nodes. */
export class ContainerNodeData extends NodeData {
  direction: ContainerDirection
  /** ids of the direct children in the order they were added */
  nodeIds: Set<string>
  /** the container can be collapsed */
  collapsed: boolean
  hasHeader: boolean
  headerData: HeaderData | undefined
  /** the container is collapsed now */
  collapse: boolean
  enableBorderRadius: boolean
  otherParams: OtherParams | undefined

  constructor(
    nodeData: NodeData,
    direction: ContainerDirection = 'column',
    nodeIds: Set<string> = new Set(),
    collapsed = false,
    hasHeader = false,
    headerData?: HeaderData,
    collapse = false,
    enableBorderRadius = true,
    otherParams?: OtherParams,
  ) {
    super(...constructorValues(nodeData))
    this.isContainer = true
    this.direction = direction
    this.nodeIds = nodeIds
    this.collapsed = collapsed
    this.hasHeader = hasHeader
    this.headerData = headerData
    this.collapse = collapse
    this.enableBorderRadius = enableBorderRadius
    this.otherParams = otherParams
  }

  static override getInstanceFromData(saved: SavedContainerNode): ContainerNodeData {
    const data = new ContainerNodeData(
      NodeData.getInstanceFromData(saved),
      saved.direction || 'column',
      new Set(Array.isArray(saved.nodeIds) ? saved.nodeIds : []),
      saved.collapsed,
      saved.hasHeader,
      saved.headerData ? HeaderData.getInstanceFromData(saved.headerData) : undefined,
      saved.collapse,
      saved.enableBorderRadius,
      saved.otherParams,
    )
    if (data.collapse && data.hasHeader) shrinkToHeader(data)
    return data
  }

  override afterJsonParse(template: NodeData): void {
    super.afterJsonParse(template)
    const header = template instanceof ContainerNodeData ? template.headerData : undefined
    if (this.headerData && header && this.headerData.title === header.defaultTitle) {
      this.headerData.title = header.title
    }
  }

  override deepClone(): ContainerNodeData {
    const data = toRaw(this)
    return new ContainerNodeData(
      data,
      data.direction,
      new Set(data.nodeIds),
      data.collapsed,
      data.hasHeader,
      data.headerData?.deepClone(),
      data.collapse,
      data.enableBorderRadius,
      data.otherParams && JSON.parse(JSON.stringify(data.otherParams)),
    )
  }

  /**
   * Holds the fields of the interaction, too, as they are at rest: earlier versions read them, and selecting a
   * container must not count as a change of the drawing.
   */
  override toJSON(): SavedContainerNode {
    const data = toRaw(this)
    const inert = { isContainer: false, isMoving: false, isResizing: false }
    return {
      ...inert,
      mode: NodeMode.MOVE,
      status: NodeStatus.NORMAL,
      type: data.type,
      style: data.collapse ? expandedStyle(data) : data.style,
      selectedStyle: data.selectedStyle,
      hoverStyle: data.hoverStyle,
      currentStyle: restingLook(data),
      lockAspectRatio: data.lockAspectRatio,
      enableSource: data.enableSource,
      enableTarget: data.enableTarget,
      enableDrag: data.enableDrag,
      ...{ draggable: data.enableDrag },
      enableResize: data.enableResize,
      enableEdit: false,
      ...{ resizable: false },
      active: false,
      selected: false,
      content: data.content,
      desc: data.desc,
      editable: data.editable,
      hide: data.hide,
      isComposite: data.isComposite,
      isCompositeItem: data.isCompositeItem,
      props: data.props,
      enableLatex: data.enableLatex,
      enableAutoResize: data.enableAutoResize,
      direction: data.direction,
      hasHeader: data.hasHeader,
      headerData: data.headerData && { ...data.headerData, enableEdit: false },
      collapse: data.collapse,
      collapsed: data.collapsed,
      enableBorderRadius: data.enableBorderRadius,
      nodeIds: [...data.nodeIds],
      otherParams: data.otherParams,
    }
  }
}

/** The side that collapsing shortens. */
function collapsingSide(data: ContainerNodeData): 'height' | 'width' {
  return data.direction === 'column' ? 'height' : 'width'
}

function expandedStyle(data: ContainerNodeData): NodeStyle {
  const side = collapsingSide(data)
  return { ...data.style, [side]: data.currentStyle?.[side] ?? data.style[side] }
}

/** Drawings hold the expanded size: it is parked in `currentStyle`, as collapsing does. */
function shrinkToHeader(data: ContainerNodeData): void {
  const side = collapsingSide(data)
  const thickness = data.headerData?.[side]
  data.currentStyle = { ...data.currentStyle, [side]: data.style[side] }
  if (thickness) data.style[side] = thickness + 2 * (data.style.border?.size ?? 0)
}
