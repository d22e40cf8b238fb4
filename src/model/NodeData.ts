import { toRaw } from '@vue/reactivity'
import { translate } from '@/plugins/locales'
import { clonePlain } from './clone'
import { NodeMode, type NodeStatus } from './coreEnums'
import { fillRecord, pickFields } from './fields'
import type { NodeProps, NodeStyle } from './nodeStyle'
import type { NodeType } from './nodeType'

/** What a drawing holds of a node, in this order; containers save more. */
class SavedFields {
  type!: NodeType
  style!: NodeStyle
  lockAspectRatio?: boolean
  /** lines may start at the node */
  enableSource?: boolean
  /** lines may end at the node */
  enableTarget?: boolean
  enableDrag?: boolean
  enableResize?: boolean
  content = ''
  desc?: string
  /** its rows, cells or lanes are nodes that it makes itself */
  isComposite = false
  /** one of those */
  isCompositeItem = false
  hide = false
  props?: NodeProps
  /** the text is a formula */
  enableLatex = false
  /** the size follows the text */
  enableAutoResize = false
}
export const savedFields = Object.keys(new SavedFields()) as (keyof SavedFields)[]

export type SavedNode = Partial<SavedFields> & Pick<SavedFields, 'type' | 'style'>

/** The colours that a node's parts lie on, each where its own colour may be lost on them. */
export interface NodeGrounds {
  text?: string[]
  /** The text lies between the strokes of a pattern. */
  hatched?: boolean
  title?: string[]
  /** Of the lines that make an icon or a figure. */
  mark?: string[]
  /** Coloured glass lies on something dark. */
  dark?: boolean
}

/** The record of one node: what it is, where it stands, how it looks and what can be done with it. */
export class NodeData extends SavedFields {
  // A loaded node takes these from the template of its type.
  mode = NodeMode.MOVE
  status?: NodeStatus
  selectedStyle?: Partial<NodeStyle>
  hoverStyle?: Partial<NodeStyle>
  /** the look in force now */
  currentStyle?: Partial<NodeStyle>
  /** the text is being edited in place */
  enableEdit?: boolean
  selected?: boolean
  /** selected because it has just been added: its border starts the next line */
  isNew = false
  /** the user may edit the text */
  editable = true

  isMoving = false
  isResizing = false
  /** Chinese texts that came with the type and stand here in the language of the page. They are saved as they came. */
  sources?: { content?: string; title?: string }
  /** Templates only: the untranslated text. A loaded node that still has it shows the template's text. */
  declare defaultContent?: string
  /** Where the text goes in the node's outline; absent until one is drawn. */
  declare innerContentArea?: { x: number; y: number; width: number; height: number }
  declare grounds?: NodeGrounds

  get isContainer() {
    return false
  }

  static getInstanceFromData(given: GivenNode): NodeData {
    return fillNode(new NodeData(), given)
  }

  /** Takes what drawings do not save from the template of the node's type. */
  afterJsonParse(template: NodeData): void {
    this.mode = template.mode
    this.status = template.status
    this.selectedStyle = clonePlain(template.selectedStyle)
    this.hoverStyle = clonePlain(template.hoverStyle)
    this.currentStyle = restingLook(this)
    this.enableEdit = template.enableEdit
    this.selected = template.selected
    this.editable = template.editable
    this.props ??= clonePlain(template.props)
    if (this.content && this.content === template.defaultContent) {
      this.sources = { content: this.content }
      this.content = template.content
    }
  }

  deepClone(): NodeData {
    return NodeData.getInstanceFromData(toRaw(this))
  }

  toJSON(): SavedNode {
    const data = toRaw(this) as NodeData
    return { ...pickFields(data, savedFields), content: savedText(data.content, data.sources?.content) }
  }
}

/** What a drawing holds of a text that may stand translated. */
export const savedText = (text: string, source?: string) =>
  source && text === translate(source) ? source : text

/** The other way round. */
export const shownText = (text: string, source?: string) =>
  source && text === source ? translate(source) : text

/** A record's values: from a file, a template or another record. */
export type GivenNode = Partial<Omit<NodeData, 'deepClone' | 'toJSON'>> & SavedNode

export function fillNode<T extends NodeData>(data: T, given: GivenNode): T {
  if (!given.style) throw new Error('A node record needs a style')
  fillRecord<NodeData>(data, given)
  data.mode ||= NodeMode.MOVE
  data.isMoving = data.isResizing = false
  return data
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
