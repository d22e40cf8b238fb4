// What the controls show of a node, a header or a line, and the patch that a change of theirs makes.
import { type FlowConnector, FlowFactory, type StylePatch } from '@/canvas'
import {
  type ContainerNodeData,
  type HeaderData,
  type LineOptions,
  type NodeStyle,
  TextAlign,
  TextDecoration,
  WritingMode,
} from '@/model'
import { type FlowNode, headerOf, isHiddenByFormula, type LookPart, shows } from '@/nodes'

const textFields = [
  'color',
  'fill',
  'fontFamily',
  'fontSize',
  'fontWeight',
  'fontStyle',
  'textDecoration',
] as const
const shownByAll = ['color', 'fontFamily', 'fontSize', 'fontWeight', 'fontStyle']
/** Where the text stands; lines have no say in it. */
const placeFields = ['textAlign', 'textVerticalAlign', 'textDirection'] as const
/** Under the names that records give them inside `border`. */
const borderFields = {
  borderStyle: 'style',
  borderSize: 'size',
  borderColor: 'color',
  radiusValue: 'radiusValue',
  radiusType: 'radiusType',
} as const

type Plain = (typeof textFields | typeof placeFields)[number] | 'opacity'
type Border = {
  [Field in keyof typeof borderFields]?: NonNullable<NodeStyle['border']>[(typeof borderFields)[Field]]
}

export type Look = Pick<NodeStyle, Plain> & Border & { shadow?: boolean }

/** What shows where a node or a line leaves it open. */
export const plainLook: Look = {
  color: '#000000',
  fill: '#FFFFFF',
  /** That of the page. */
  fontFamily: '',
  fontSize: 14,
  fontWeight: 'normal',
  fontStyle: 'normal',
  textDecoration: TextDecoration.NONE,
  textAlign: TextAlign.CENTER,
  textVerticalAlign: TextAlign.CENTER,
  textDirection: WritingMode.HORIZENTAL,
  borderColor: '#000000',
  borderStyle: 'solid',
  borderSize: 0,
  radiusValue: 5,
  radiusType: 'PX',
}

/** What a change is for: everything that is selected, or only the bodies or the headers of it. */
export type Part = 'all' | 'body' | 'header'

const isOneOf = (fields: readonly string[], field: string) => fields.includes(field)
const isBorder = (field: keyof Look): field is keyof Border => field in borderFields

/** What means nothing without its other half. */
const pairs: Partial<Record<keyof Look, (keyof Border)[]>> = {
  borderSize: ['borderSize', 'borderStyle'],
  radiusValue: ['radiusValue', 'radiusType'],
  radiusType: ['radiusValue', 'radiusType'],
}

/** The patch that gives the selection what a control shows. */
export function patchFor(look: Look, field: keyof Look, part: Part = 'all'): StylePatch {
  if (isBorder(field)) {
    const fields = pairs[field] ?? [field]
    return { border: Object.fromEntries(fields.map((each) => [borderFields[each], look[each]])) }
  }
  if (field === 'shadow') return { shadow: { enable: look.shadow } }
  const change = { [field]: look[field] }
  const isText = isOneOf(textFields, field)
  return {
    ...(part !== 'header' && change),
    ...(part !== 'body' && (isText || isOneOf(placeFields, field)) && { headerStyle: change }),
    // The text on a line has its colour again, if it had one of its own.
    ...(part === 'all' && isText && { line: field === 'color' ? { ...change, fontColor: '' } : change }),
  }
}

const isSet = (value: unknown) => value !== undefined && value !== null && value !== ''

/** What controls show where a record leaves it open, too. */
function read(source: NodeStyle | HeaderData | LineOptions): Look {
  const look = { ...plainLook }
  const from = source as Look
  for (const field of [...textFields, ...placeFields] as const) {
    if (isSet(from[field])) Object.assign(look, { [field]: from[field] })
  }
  return look
}

/** What the controls show of a node: of its header, if that is asked for and there, else of its body. */
export function lookOfNode({ data }: FlowNode, part: Part = 'all'): Look {
  const { border, shadow, opacity } = data.style
  const header = part === 'body' || data.enableEdit ? undefined : headerOf(data)
  const look = read(header ?? data.style)
  // A header at the side is written along it.
  if (header && !header.textDirection && (data as ContainerNodeData).direction === 'row')
    look.textDirection = WritingMode.VERTICAL
  for (const [field, name] of Object.entries(borderFields)) {
    const value = border?.[name]
    if (isSet(value)) Object.assign(look, { [field]: name === 'size' ? Number(value) : value })
  }
  return { ...look, shadow: !!shadow?.enable, opacity: opacity ?? 1 }
}

/** The same of a line and its texts, which are smaller than others. */
export function lookOfLine(style: LineOptions) {
  const look = read({ ...style, fontSize: style.fontSize || 12 })
  const { fill, fontFamily, fontSize, fontWeight, fontStyle, textDecoration } = look
  const color = style.fontColor || style.color || plainLook.color
  return { color, fill, fontFamily, fontSize, fontWeight, fontStyle, textDecoration }
}

/** Whether a node shows what a control changes. */
export function isShownOn({ data }: FlowNode, field: keyof Look, part: Part = 'all'): boolean {
  if (part !== 'body' && headerOf(data) && isOneOf([...textFields, ...placeFields], field)) {
    // A title above the body has no more height than it needs.
    const { direction, isComposite } = data as ContainerNodeData
    return field !== 'textVerticalAlign' || direction === 'row' || isComposite
  }
  if (isHiddenByFormula(data, field)) return false
  if (field === 'radiusValue' || field === 'radiusType') return shows(data, 'corners')
  if (isBorder(field)) return shows(data, 'border')
  return isOneOf(shownByAll, field) || shows(data, field as LookPart)
}

/** What the controls show the look of: of all that is selected in the drawing in front, what was selected last. */
export function shownTarget(): { node?: FlowNode; line?: FlowConnector } {
  const { factory } = FlowFactory
  const { selectNodes = [], selectConnectors = [] } = factory.activeCanvasInstance()?.data ?? {}
  const line = factory.currentLine()
  if (line) return { line }
  const node = factory.currentNode() ?? selectNodes.at(-1)
  return node ? { node } : { line: selectConnectors.at(-1) }
}

/** Another one after every change of the drawing in front: by a command, an undo, or a hand that has come to rest. */
export const drawingState = () => FlowFactory.factory.activeCanvasInstance()?.stateManager.currentState()
