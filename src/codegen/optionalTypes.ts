// Types with signs behind them: a list is written String[] in drawings, and a value that may lack String?.
import { startOfType } from './brackets'
import { CodeLanguage } from './vocabulary'

/** Not the sign of a wildcard or of an optional member in a type of TypeScript. */
const mayLack = /(?<=[\p{L}\p{N}_$>\])*])\?(?!\s*[:.])/u

/** Writes each sign anew, together with the type that it stands behind. */
export function rewriteSigns(
  type: string,
  sign: RegExp,
  write: (element: string, sign: string, rest: string) => string,
): string {
  let form = type
  for (let found = sign.exec(form); found?.index; found = sign.exec(form)) {
    const end = found.index + found[0].length
    const start = startOfType(form, found.index)
    const [element, rest] = [form.slice(start, found.index), form.slice(end)]
    form = form.slice(0, start) + write(element, found[0], rest) + rest
  }
  return form
}

/** The type of a value that may lack. */
export function orNothing(type: string, language: CodeLanguage): string {
  if (language === CodeLanguage.JS) return `${type}|null`
  return language === CodeLanguage.CCC && !type.endsWith('*') ? `optional<${type}>` : type
}

/** What may lack, as the language writes it. */
export const optionalForm = (type: string, language: CodeLanguage) =>
  rewriteSigns(type, mayLack, (element, _, rest) => {
    const form = orNothing(element, language)
    return language === CodeLanguage.JS && rest.startsWith('[') ? `(${form})` : form
  })
