import type { ClassNames } from './ClassModel'
import { wordPattern } from './identifiers'

/**
 * The form of a type in C++: lists are vectors, and objects are pointed at, since they can belong to each other in a
 * circle and to an interface.
 */
export function cppForm(type: string, classes?: ClassNames): string {
  let form = type
  // From the end, so that places before it stay.
  for (const { 0: word, index } of [...type.matchAll(wordPattern)].reverse()) {
    if (!classes?.has(word) || /(_ptr\s*<|::|\.)\s*$/.test(form.slice(0, index))) continue
    const end = endOfArguments(form, index + word.length)
    if (!/^\s*[*&:]/.test(form.slice(end))) form = `${form.slice(0, end)}*${form.slice(end)}`
  }
  for (let at = form.indexOf('[]'); at > 0; at = form.indexOf('[]')) {
    const start = startOfElement(form, at)
    form = `${form.slice(0, start)}vector<${form.slice(start, at)}>${form.slice(at + 2)}`
  }
  return form
}

/** Behind the bracket that closes the one at this place, if there is one. */
function endOfArguments(type: string, from: number): number {
  if (type[from] !== '<') return from
  let depth = 0
  for (let at = from; at < type.length; at++) {
    if (type[at] === '<') depth++
    if (type[at] === '>' && --depth === 0) return at + 1
  }
  return from
}

/** Where the type begins that a list sign stands behind. */
function startOfElement(type: string, end: number): number {
  let depth = 0
  for (let at = end - 1; at >= 0; at--) {
    if (type[at] === '>') depth++
    else if (type[at] === '<' && depth > 0) depth--
    else if (depth === 0 && /[<,(]/.test(type[at])) return at + type.slice(at + 1).search(/\S/) + 1
  }
  return 0
}
