// What the controls show of a node, a header or a line, and the patch that a change of theirs makes.
import { FlowFactory, type StylePatch } from '@/canvas'
import {
  ContainerNodeData,
  type HeaderData,
  type LineOptions,
  type NodeStyle,
  TextAlign,
  TextDecoration,
  WritingMode,
} from '@/model'
import type { FlowNode } from '@/nodes'

const textFields = [
  'color',
  'fill',
  'fontFamily',
  'fontSize',
  'fontWeight',
  'fontStyle',
  'textDecoration',
] as const
/** Where the text stands; lines have no say in it. */
const placeFields = ['textAlign', 'textDirection'] as const
/** Under the names that records give them inside `border`. */
const borderFields = {
  borderStyle: 'style',
  borderSize: 'size',
  borderColor: 'color',
  radiusValue: 'radiusValue',
  radiusType: 'radiusType',
} as const

type Plain = (typeof textFields | typeof placeFields)[number] | 'textVerticalAlign' | 'opacity'
type Border = {
  [Field in keyof typeof borderFields]?: NonNullable<NodeStyle['border']>[(typeof borderFields)[Field]]
}

export type Look = Pick<NodeStyle, Plain> & Border & { shadow?: boolean }

/** What shows where a node or a line leaves it open. */
export const plainLook: Look = {
  color: '#000000',
  fill: '#FFFFFF',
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
  radiusValue: 0,
  radiusType: 'PX',
}

/** What a change is for: everything that is selected, or only the bodies or the headers of it. */
export type Part = 'all' | 'body' | 'header'

const isOneOf = (fields: readonly string[], field: string) => fields.includes(field)
const isBorder = (field: keyof Look): field is keyof Border => field in borderFields

/** A width or a radius would mean nothing without its other half. */
const pairs: (keyof Border)[][] = [
  ['borderSize', 'borderStyle'],
  ['radiusValue', 'radiusType'],
]

/** The patch that gives the selection what a control shows. */
export function patchFor(look: Look, field: keyof Look, part: Part = 'all'): StylePatch {
  if (isBorder(field)) {
    const fields = pairs.find((pair) => pair.includes(field)) ?? [field]
    return { border: Object.fromEntries(fields.map((each) => [borderFields[each], look[each]])) }
  }
  if (field === 'shadow') return { shadow: { enable: look.shadow } }
  const change = { [field]: look[field] }
  const isText = isOneOf(textFields, field)
  return {
    ...(part !== 'header' && change),
    ...(part !== 'body' && (isText || isOneOf(placeFields, field)) && { headerStyle: change }),
    ...(part === 'all' && isText && { line: change }),
  }
}

const isSet = (value: unknown) => value !== undefined && value !== null && value !== ''

type Source = HeaderData | NodeStyle | LineOptions

/** Takes over what a record says of its text; what it leaves open stays. */
export function readText(look: Look, source: Source, pageFont: string) {
  const from = source as Look
  for (const field of [...textFields, ...placeFields]) {
    if (isSet(from[field])) Object.assign(look, { [field]: from[field] })
  }
  look.fontFamily = from.fontFamily || pageFont
}

/** The same for what only the body of a node has. */
export function readBody(look: Look, { border, shadow, opacity }: NodeStyle) {
  readBorder(look, border)
  look.shadow = !!shadow?.enable
  look.opacity = opacity ?? 1
}

export function readBorder(look: Look, border: NodeStyle['border']) {
  for (const [field, name] of Object.entries(borderFields)) {
    const value = border?.[name]
    if (isSet(value)) Object.assign(look, { [field]: name === 'size' ? Number(value) : value })
  }
}

/** The header of a container, as long as it is shown. */
export function headerOf({ data }: FlowNode): HeaderData | undefined {
  return data instanceof ContainerNodeData && data.hasHeader ? data.headerData : undefined
}

/** Another one after every change of the drawing in front: by a command, an undo, or a hand that has come to rest. */
export const drawingState = () => FlowFactory.factory.activeCanvasInstance()?.stateManager.currentState()

/** The font of texts that have none of their own. */
export const pageFontFamily = () => getComputedStyle(document.body).fontFamily
