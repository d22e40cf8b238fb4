// Reads what a call brings. Nothing of it is trusted: texts are texts of a sensible length, or the call is refused.
import { Refusal } from './answers'

export type Params = Record<string, unknown>

/** A text that may be missing; it is empty then. */
export function optionalText(params: Params, name: string, longest = 200) {
  const value = params[name] ?? ''
  if (typeof value !== 'string') throw new Refusal('badParameter')
  if (value.length > longest) throw new Refusal('tooLong')
  return value
}

export function text(params: Params, name: string, longest = 200) {
  const value = optionalText(params, name, longest)
  if (!value) throw new Refusal('empty')
  return value
}

/** One of the given texts. */
export function choice<Choice extends string>(params: Params, name: string, choices: readonly Choice[]) {
  const value = params[name] as Choice
  if (!choices.includes(value)) throw new Refusal('badParameter')
  return value
}

/** True or false, which an address holds as a text; undefined when the call says neither. */
export function flag(params: Params, name: string) {
  return { true: true, false: false }[String(params[name])]
}

/** The same as the database keeps it, null for neither. */
export const flagNumber = (params: Params, name: string) => {
  const value = flag(params, name)
  return value === undefined ? null : Number(value)
}

/** The limits of a paged list: entries a page (at most 200) and the first page is 1. */
export function paging({ size, current }: Params) {
  const limit = Math.min(Math.max(Math.trunc(Number(size)) || 20, 1), 200)
  const page = Math.min(Math.max(Math.trunc(Number(current)) || 1, 1), 1e9)
  return { limit, offset: (page - 1) * limit }
}

/** The column that a list is to be ordered by, of those that it offers by name. */
export function orderColumn({ orderBy }: Params, columns: Record<string, string>) {
  return Object.hasOwn(columns, String(orderBy)) ? columns[String(orderBy)] : undefined
}

/** The direction that a list is asked for. */
export const order = (params: Params) => (flag(params, 'isAsc') === false ? 'desc' : 'asc')

/** How the page shows a moment, in the time of this machine. */
export const timeText = (time: number) => (time ? new Date(time).toLocaleString('sv-SE') : '')
