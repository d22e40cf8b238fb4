import type { ClassNames } from './ClassModel'
import { wordPattern } from './identifiers'
import { optionalForm, rewriteSigns } from './optionalTypes'
import { CodeLanguage } from './vocabulary'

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
  return rewriteSigns(optionalForm(form, CodeLanguage.CCC), /\[\]/, (element) => `vector<${element}>`)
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
