import { behindBrackets } from './brackets'
import type { ClassNames } from './ClassModel'
import { wordPattern } from './identifiers'
import { optionalForm, rewriteSigns } from './optionalTypes'
import type { SourceClass } from './sourceClass'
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
    const end = behindBrackets(form, index + word.length)
    if (!/^\s*[*&:]/.test(form.slice(end))) form = `${form.slice(0, end)}*${form.slice(end)}`
  }
  return rewriteSigns(optionalForm(form, CodeLanguage.CCC), /\[\]/, (element) => `vector<${element}>`)
}

/** Where a member has the name of a class, the class is meant by `::` before it. */
export function tellFromMembers(classes: SourceClass[]) {
  const members = new Set(
    classes.flatMap(({ fields, methods }) => [...fields, ...methods]).map(({ name }) => name),
  )
  const hidden = new Set(classes.map(({ name }) => name).filter((name) => members.has(name)))
  const told = (type: string) => type.replace(wordPattern, (word) => (hidden.has(word) ? `::${word}` : word))
  const typed = classes.flatMap(({ fields, methods, constructors }) => [
    ...fields,
    ...[
      ...methods.map(({ inParams }) => inParams),
      ...constructors.map(({ parameters }) => parameters),
    ].flat(),
  ])
  // A constructor takes the fields themselves.
  for (const one of new Set(typed)) one.type = told(one.type)
  for (const method of classes.flatMap(({ methods }) => methods)) method.result &&= told(method.result)
}
