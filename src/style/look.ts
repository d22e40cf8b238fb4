// What the controls show of a node, a header or a line, and the patch that a change of theirs makes.
import type { StylePatch } from '@/canvas'
import { ContainerNodeData, type HeaderData, type LineOptions, type NodeStyle } from '@/model'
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
const bodyFields = ['textVerticalAlign', 'opacity'] as const
/** Under the names that records give them inside `border`. */
const borderFields = {
  borderStyle: 'style',
  borderSize: 'size',
  borderColor: 'color',
  radiusValue: 'radiusValue',
  radiusType: 'radiusType',
} as const

type Plain = (typeof textFields | typeof placeFields | typeof bodyFields)[number]
type Border = {
  [Field in keyof typeof borderFields]?: NonNullable<NodeStyle['border']>[(typeof borderFields)[Field]]
}

export type Look = Pick<NodeStyle, Plain> & Border & { shadow?: boolean }

/** What a change is for: everything that is selected, or only the bodies, the headers or the lines of it. */
export type Target = 'all' | 'body' | 'header' | 'line'

const pick = (change: Look, fields: readonly Plain[]) => {
  const set = fields.filter((field) => change[field] !== undefined)
  return set.length ? Object.fromEntries(set.map((field) => [field, change[field]])) : undefined
}

export function patchOf(change: Look, target: Target = 'all'): StylePatch {
  const header = pick(change, [...textFields, ...placeFields])
  if (target === 'header') return { headerStyle: header }
  const line = pick(change, textFields) as Partial<LineOptions> | undefined
  if (target === 'line') return { line }
  const border = Object.entries(borderFields).flatMap(([field, name]) => {
    const value = change[field as keyof Border]
    return value === undefined ? [] : [[name, value]]
  })
  return {
    ...header,
    ...pick(change, bodyFields),
    ...(border.length && { border: Object.fromEntries(border) }),
    ...(change.shadow !== undefined && { shadow: { enable: change.shadow } }),
    ...(target === 'all' && header && { headerStyle: header }),
    ...(target === 'all' && line && { line }),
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
  for (const [field, name] of Object.entries(borderFields)) {
    const value = border?.[name]
    if (isSet(value)) Object.assign(look, { [field]: name === 'size' ? Number(value) : value })
  }
  look.shadow = !!shadow?.enable
  look.opacity = opacity ?? 1
}

/** The header of a container, as long as it is shown. */
export function headerOf({ data }: FlowNode): HeaderData | undefined {
  return data instanceof ContainerNodeData && data.hasHeader ? data.headerData : undefined
}

/** The font of texts that have none of their own. */
export const pageFontFamily = () => getComputedStyle(document.body).fontFamily
