import {
  addNodeTypes,
  type ContainerNodeData,
  type FunctionType,
  functionTypeOf,
  type NewNodeType,
  type NodeData,
} from '@/model'
import type { Phrase } from '@/plugins/locales'
import type { FlowNode } from './FlowNode'
import type { NodeCanvas } from './nodeCanvas'
import type { NodeStylePatch } from './nodeLook'
import { addOutline, type Outline } from './shapes'

/** What a look can change beside the colour and the font of the text, which every node shows. */
export type LookPart =
  | 'textDecoration'
  | 'textAlign'
  | 'textVerticalAlign'
  | 'textDirection'
  | 'fill'
  | 'opacity'
  | 'border'
  | 'corners'
  | 'shadow'
  | 'sketch'

export const textParts = ['textDecoration', 'textAlign', 'textVerticalAlign', 'textDirection'] as const
/** Those of a text that stands below its node. */
export const textBelowParts = ['textDecoration', 'textDirection'] as const
export const boxParts = [...textParts, 'fill', 'opacity', 'border', 'corners', 'shadow'] as const

/**
 * What a kind of node is: everything that differs from other kinds stands in its record. Canvas, views, palette and
 * files read it here.
 */
export interface NodeKind<Node extends FlowNode = FlowNode> {
  /** What the node types of this kind name as theirs. */
  functionType: FunctionType
  /**
   * Node types that the kind brings along, beside those in the tables of the model. A new shape needs no more than such a
   * record: its outline goes by the number that its template names.
   */
  types?: (NewNodeType & { outline?: Outline })[]
  /** Its view, by the name under which that is registered. */
  view: string
  /** What of a look can be seen on it. */
  shows(data: NodeData): readonly LookPart[]
  /** Other nodes lie on it: where a whole drawing gets one look, it must not look as they do. */
  isGround?: true
  /** Makes its node object; without it, that is a plain node or a plain container. A preview stands on no canvas. */
  make?(canvas?: NodeCanvas, id?: string, preview?: boolean): Node
  /** A container without a ground of its own: it takes the drawing's style as plain nodes do. */
  seeThrough?: true
  /** Grows with a text that is longer than it. Others show as much of it as they have room for. */
  growsWithText?: true
  /** What a composite node is made of; one group, or several to choose from. */
  items?: ItemGroup<Node>[]
  /** What it says of itself beside its items, as a form in its header. */
  form?: ModelForm<Node>
  /** A letter in its header. */
  badge?(data: ContainerNodeData): string
  /** How one member of a class or a table is shown and written in its row. */
  member?: MemberForm<Node>
}

/** The boxes that a composite node makes and lays out itself: entries, lanes, the fields of a class. */
export interface ItemGroup<Node> {
  /** What one is called, where there is a choice. */
  label?: Phrase
  /** The function type of the items. */
  item: FunctionType
  /** Where the record of the composite names them. */
  ids: string
  add(node: Node): unknown
  remove(node: Node, itemId: string): unknown
  moves?: RowMove<Node>[]
}

/** A button that gives an item another place among its like. */
export interface RowMove<Node> {
  label: Phrase
  icon: string
  up: boolean
  move(node: Node, itemId: string): void
}

export interface FormField {
  key: string
  label: Phrase | ''
  /** Several lines of text; a list whose entries have fields of their own. */
  kind: 'text' | 'choice' | 'switch' | 'lines' | 'list'
  options?: { value: string; label: string; disabled?: boolean }[]
  /** A choice with it also takes what is typed: as this reads it, or as it stands, with a word on what is wrong. */
  read?(text: string): { value: string; problem?: Phrase }
  disabled?: boolean
  placeholder?: string
  /** In pixels; without it the field takes what room there is. */
  width?: number
  /** Stands in the line of the field before it. */
  beside?: true
  /** Takes half a line. */
  half?: true
  /** Of a list. */
  fields?: FormField[]
  newEntry?: FormValues
}
// eslint-disable-next-line @typescript-eslint/no-explicit-any -- each form knows the types of its own fields
export type FormValues = Record<string, any>

export interface ModelForm<Node> {
  fields(data: ContainerNodeData): FormField[]
  read(data: ContainerNodeData): FormValues
  /** Writes the values into the record, without a word to the canvas. */
  save(node: Node, values: FormValues): void
}

/** In which the signs of rows are drawn, as long as they can be seen. */
export const signColours = { green: '#008000', blue: '#0000FF', yellow: '#FFFF00', red: '#FF0000' }

/** A piece of what a row says. */
export interface RowPart {
  /** Its class on the page. */
  name: string
  text?: string
  /** Stand before and after the text, which is cut off when there is no room for it. */
  around?: [string, string]
  /** A picture before the text. */
  icon?: { name: string; colour: keyof typeof signColours }
  tip?: string
  /** Stands in line with the same piece of the other rows. */
  column?: true
  /** Is never cut off. */
  whole?: true
  /** Key of the field in the row that a double click on it means; without it the first text. */
  writtenIn?: string
}

export interface MemberForm<Node> {
  parts(data: ContainerNodeData): RowPart[]
  /** All that another row reads when this is written into it. */
  text(data: ContainerNodeData): string
  /** What is written in the row itself. */
  line(node: Node): FormField[]
  /** The button that opens the rest stands before this field, else after the last one. */
  restBefore?: string
  /** Everything else, in a pane of its own. */
  rest: { title: Phrase; width: number; fields(node: Node): FormField[] }
  read(data: ContainerNodeData): FormValues
  /** What stays as it was typed when the pane is cancelled. */
  typed: string[]
  /** Answers what writes values into the member while it is open, without a word to the canvas. */
  writer(node: Node): (values: FormValues) => void
}

const kinds = new Map<FunctionType, NodeKind>()

export function registerKind(kind: NodeKind) {
  kinds.set(kind.functionType, kind)
  if (kind.types) addNodeTypes(kind.functionType, kind.types)
  for (const { template, outline } of kind.types ?? [])
    if (outline) addOutline(Number(template.shape), outline)
}

/** The kind of a node type; types of later versions are plain shapes. */
export const kindOf = (type: number): NodeKind => kinds.get(functionTypeOf(type))!

export const shows = (data: NodeData, part: LookPart) => kindOf(data.type).shows(data).includes(part)

const letterLook = ['fontFamily', 'fontName', 'fontStyle', 'textDecoration', 'textDirection'] as const
/** A formula has letters of its own. */
export const isHiddenByFormula = (data: NodeData, field: string) =>
  data.enableLatex && letterLook.some((own) => own === field)

/** What of a change of looks can be seen on a node. */
export function shownLook<Patch extends NodeStylePatch>(data: NodeData, patch: Patch): Patch {
  const shown = { ...patch }
  for (const part of [...boxParts, 'sketch'] as const) {
    if (part !== 'corners' && !shows(data, part)) delete shown[part]
  }
  for (const field of letterLook) if (isHiddenByFormula(data, field)) delete shown[field]
  return shown
}

/** In which groups of a composite an item stands: a cell in a row and in a column. */
export const itemGroupsOf = (composite: FlowNode, item: FlowNode) =>
  (kindOf(composite.data.type).items ?? []).filter((group) => group.item === functionTypeOf(item.data.type))

/** The view that draws the nodes of a function type, by the name under which it is registered. */
export const nodeViewByFunctionType = { get: (type: FunctionType) => kinds.get(type)?.view }
