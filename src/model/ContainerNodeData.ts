import { toRaw } from '@vue/reactivity'
import { reshaped } from '@/base/turnedBox'
import { NodeMode, NodeStatus } from './coreEnums'
import { pickFields } from './fields'
import { HeaderData } from './HeaderData'
import { fillNode, type GivenNode, NodeData, restingLook, savedFields, savedText } from './NodeData'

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
    if (this.headerData && header?.defaultTitle && this.headerData.title === header.defaultTitle) {
      this.sources = { ...this.sources, title: header.defaultTitle }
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
    const { headerData, sources } = data
    const saved = Object.assign(pickFields(data, writtenFields), atRest, {
      content: savedText(data.content, sources?.content),
      draggable: data.enableDrag,
      currentStyle: restingLook(data),
      headerData: headerData && {
        ...headerData,
        title: savedText(headerData.title, sources?.title),
        enableEdit: false,
      },
      nodeIds: [...data.nodeIds],
    })
    if (data.collapse) saved.style = { ...data.style, ...withDepth(data, expandedDepth(data)) }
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

/** The side that the header lies across and that collapsing shortens. */
export const depthSide = ({ direction }: ContainerNodeData) => (direction === 'row' ? 'width' : 'height')

const withDepth = (data: ContainerNodeData, depth: number) =>
  reshaped(data.style, { ...data.style, [depthSide(data)]: depth })

/** Makes a container deeper or shallower; its header stays where it is. */
export function setDepth(data: ContainerNodeData, depth: number): void {
  Object.assign(data.style, withDepth(data, depth))
}

/** How deep a container is when it isn't collapsed. */
export function expandedDepth(data: ContainerNodeData): number {
  const side = depthSide(data)
  return (data.collapse && data.currentStyle?.[side]) || data.style[side]
}

/** Collapses the box. Drawings hold the expanded depth: it waits in the look that is shown now. */
export function shrinkToHeader(data: ContainerNodeData): void {
  if (!data.headerData) return
  const side = depthSide(data)
  data.currentStyle = { ...data.currentStyle, [side]: data.style[side] }
  fitToHeader(data)
}

export function fitToHeader(data: ContainerNodeData): void {
  const header = data.headerData?.[depthSide(data)]
  if (header) setDepth(data, header + 2 * (data.style.border?.size ?? 0))
}
