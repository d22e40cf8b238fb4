import { toRaw } from '@vue/reactivity'
import { clonePlain } from './clone'
import { NodeMode, type NodeStatus } from './coreEnums'
import type { NodeProps, NodeStyle } from './nodeStyle'
import type { NodeType } from './nodeType'

/** What a drawing holds of a node; containers save more (`SavedContainerNode`). */
export interface SavedNode {
  type: NodeType
  style: NodeStyle
  lockAspectRatio?: boolean
  enableSource?: boolean
  enableTarget?: boolean
  enableDrag?: boolean
  enableResize?: boolean
  content?: string
  desc?: string
  isComposite?: boolean
  isCompositeItem?: boolean
  hide?: boolean
  props?: NodeProps
  enableLatex?: boolean
  enableAutoResize?: boolean
}

/** Fields of the interaction, which a loaded node takes from the template of its type. */
export interface NodeInteraction {
  mode?: NodeMode
  status?: NodeStatus
  selectedStyle?: Partial<NodeStyle>
  hoverStyle?: Partial<NodeStyle>
  currentStyle?: Partial<NodeStyle>
  enableEdit?: boolean
  active?: boolean
  selected?: boolean
  editable?: boolean
}

/** The record of one node: what it is, where it stands, how it looks and what can be done with it. */
export class NodeData {
  isContainer: boolean
  isMoving: boolean
  isResizing: boolean
  mode: NodeMode
  status: NodeStatus | undefined
  type: NodeType
  style: NodeStyle
  selectedStyle: Partial<NodeStyle> | undefined
  hoverStyle: Partial<NodeStyle> | undefined
  /** the look in force now */
  currentStyle: Partial<NodeStyle> | undefined
  lockAspectRatio: boolean | undefined
  enableSource: boolean | undefined
  enableTarget: boolean | undefined
  enableDrag: boolean | undefined
  draggable: boolean | undefined
  enableResize: boolean | undefined
  /** the text is being edited in place */
  enableEdit: boolean | undefined
  resizable: boolean
  active: boolean | undefined
  selected: boolean | undefined
  content: string
  desc: string | undefined
  /** the user may edit the text */
  editable: boolean
  hide: boolean
  isComposite: boolean
  isCompositeItem: boolean
  props: NodeProps | undefined
  enableLatex: boolean
  enableAutoResize: boolean
  /** Templates only: the untranslated text. A loaded node that still has it shows the template's text. */
  declare defaultContent?: string
  /** Where the text goes in the node's outline; absent until one is drawn. */
  declare innerContentArea?: { x: number; y: number; width: number; height: number }

  constructor(
    mode: NodeMode | undefined,
    status: NodeStatus | undefined,
    type: NodeType,
    style: NodeStyle,
    selectedStyle?: Partial<NodeStyle>,
    hoverStyle?: Partial<NodeStyle>,
    currentStyle?: Partial<NodeStyle>,
    lockAspectRatio?: boolean,
    enableSource?: boolean,
    enableTarget?: boolean,
    enableDrag?: boolean,
    enableResize?: boolean,
    enableEdit?: boolean,
    active?: boolean,
    selected?: boolean,
    content?: string,
    desc?: string,
    editable = true,
    isComposite = false,
    isCompositeItem = false,
    hide = false,
    props?: NodeProps,
    enableLatex = false,
    enableAutoResize = false,
  ) {
    this.isContainer = false
    this.isMoving = false
    this.isResizing = false
    this.mode = mode || NodeMode.MOVE
    this.status = status
    this.type = type
    this.style = clonePlain(style)
    this.selectedStyle = clonePlain(selectedStyle)
    this.hoverStyle = clonePlain(hoverStyle)
    this.currentStyle = clonePlain(currentStyle)
    this.lockAspectRatio = lockAspectRatio
    this.enableSource = enableSource
    this.enableTarget = enableTarget
    this.enableDrag = enableDrag
    this.draggable = enableDrag
    this.enableResize = enableResize
    this.enableEdit = enableEdit
    this.resizable = false
    this.active = active
    this.selected = selected
    this.content = content ?? ''
    this.desc = desc
    this.editable = editable
    this.hide = hide
    this.isComposite = isComposite
    this.isCompositeItem = isCompositeItem
    this.props = clonePlain(props)
    this.enableLatex = enableLatex
    this.enableAutoResize = enableAutoResize
  }

  static getInstanceFromData(saved: SavedNode & NodeInteraction): NodeData {
    return new NodeData(...constructorValues(saved))
  }

  /** Takes what drawings do not save from the template of the node's type. */
  afterJsonParse(template: NodeData): void {
    this.mode = template.mode
    this.status = template.status
    this.selectedStyle = clonePlain(template.selectedStyle)
    this.hoverStyle = clonePlain(template.hoverStyle)
    this.currentStyle = restingLook(this)
    this.enableEdit = template.enableEdit
    this.active = template.active
    this.selected = template.selected
    this.editable = template.editable
    this.props ??= clonePlain(template.props)
    if (this.content && this.content === template.defaultContent) this.content = template.content
  }

  deepClone(): NodeData {
    return new NodeData(...constructorValues(toRaw(this)))
  }

  toJSON(): SavedNode {
    const data = toRaw(this)
    return {
      type: data.type,
      style: data.style,
      lockAspectRatio: data.lockAspectRatio,
      enableSource: data.enableSource,
      enableTarget: data.enableTarget,
      enableDrag: data.enableDrag,
      enableResize: data.enableResize,
      content: data.content,
      desc: data.desc,
      isComposite: data.isComposite,
      isCompositeItem: data.isCompositeItem,
      hide: data.hide,
      props: data.props,
      enableLatex: data.enableLatex,
      enableAutoResize: data.enableAutoResize,
    }
  }
}

/** The current look of a node that is neither selected nor hovered. */
export function restingLook({ style, currentStyle, hide }: NodeData): Partial<NodeStyle> {
  const { border, color, fill } = style
  return {
    ...currentStyle,
    color,
    fill,
    border: { color: border?.color, size: border?.size, style: border?.style },
    visible: !hide,
  }
}

/** The constructor's values of a record or a saved form. */
export function constructorValues(from: SavedNode & NodeInteraction): ConstructorParameters<typeof NodeData> {
  if (!from.style) throw new Error('A node record needs a style')
  return [
    from.mode,
    from.status,
    from.type,
    from.style,
    from.selectedStyle,
    from.hoverStyle,
    from.currentStyle,
    from.lockAspectRatio,
    from.enableSource,
    from.enableTarget,
    from.enableDrag,
    from.enableResize,
    from.enableEdit,
    from.active,
    from.selected,
    from.content,
    from.desc,
    from.editable,
    from.isComposite,
    from.isCompositeItem,
    from.hide,
    from.props,
    from.enableLatex,
    from.enableAutoResize,
  ]
}
