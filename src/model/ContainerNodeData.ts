import { toRaw } from '@vue/reactivity'
import { NodeMode, NodeStatus } from './coreEnums'
import { pickFields } from './fields'
import { HeaderData } from './HeaderData'
import { fillNode, type GivenNode, NodeData, restingLook, savedFields } from './NodeData'
import type { NodeStyle } from './nodeStyle'

export type ContainerDirection = 'column' | 'row'

/** Per-kind record of a container. Its owner gives it a type of its own. */
// eslint-disable-next-line @typescript-eslint/no-explicit-any
export type OtherParams = Record<string, any>

/** The record of a node that holds other nodes. */
export class ContainerNodeData extends NodeData {
  direction: ContainerDirection = 'column'
  hasHeader = false
  headerData?: HeaderData
  /** the container is collapsed now */
  collapse = false
  /** the container can be collapsed */
  collapsed = false
  enableBorderRadius = true
  /** ids of the direct children in the order they were added */
  nodeIds = new Set<string>()
  otherParams?: OtherParams

  override get isContainer() {
    return true
  }

  /** A saved container is that with its full size, also when it is collapsed. */
  static override getInstanceFromData(saved: SavedContainerNode): ContainerNodeData {
    const data = fillContainer(saved)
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
    return fillContainer(toRaw(this))
  }

  /**
   * Holds the fields of the interaction, too, as they are at rest: earlier versions read them, and selecting a
   * container must not count as a change of the drawing.
   */
  override toJSON() {
    const data = toRaw(this) as ContainerNodeData
    const saved = Object.assign(pickFields(data, writtenFields), atRest, {
      draggable: data.enableDrag,
      currentStyle: restingLook(data),
      headerData: data.headerData && { ...data.headerData, enableEdit: false },
      nodeIds: [...data.nodeIds],
    })
    if (data.collapse) saved.style = expandedStyle(data)
    return saved
  }
}
export type SavedContainerNode = GivenNode & {
  headerData?: Partial<HeaderData>
  nodeIds?: Iterable<string>
} & Partial<Omit<ContainerNodeData, keyof NodeData | 'headerData' | 'nodeIds'>>

function fillContainer(given: SavedContainerNode): ContainerNodeData {
  const data = fillNode(new ContainerNodeData(), given)
  const { headerData, nodeIds } = given
  data.direction ||= 'column'
  data.headerData = headerData ? HeaderData.getInstanceFromData(headerData) : undefined
  data.nodeIds = new Set(nodeIds instanceof Set || Array.isArray(nodeIds) ? nodeIds : [])
  return data
}

const plainFields = new Set(Object.keys(new NodeData()))
export const containerFields = Object.keys(new ContainerNodeData()).filter(
  (name) => !plainFields.has(name),
) as Exclude<keyof ContainerNodeData, keyof NodeData>[]

const writtenFields = [...savedFields, 'selectedStyle', 'hoverStyle', 'editable', ...containerFields] as const

const atRest = {
  isContainer: false,
  isMoving: false,
  isResizing: false,
  mode: NodeMode.MOVE,
  status: NodeStatus.NORMAL,
  enableEdit: false,
  resizable: false,
  active: false,
  selected: false,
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
