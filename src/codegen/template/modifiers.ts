/*
 * Collects the functions that a tag can apply to a value, as one map from name to function. The
 * imported text functions are wrapped so that their value and arguments arrive as text. Of two
 * entries with the same name the later one stays, so the imported sets replace what stands above
 * them.
 */
import { commentText } from '../commentText'
import { mySqlText } from '../mySqlText'
import { isEmpty, type Modifier, textOf } from './expression'

const ofTexts = (functions: Record<string, (text: string, ...args: string[]) => string>) =>
  Object.entries(functions).map(([name, change]): [string, Modifier] => [
    name,
    (value, ...args) => change(textOf(value), ...args.map(textOf)),
  ])

/** What changes a value before it is printed, by name. */
export const modifiers = new Map<string, Modifier>([
  ['lowercase', (value) => textOf(value).toLowerCase()],
  ['uppercaseFirstChar', (value) => textOf(value).replace(/^./su, (first) => first.toUpperCase())],
  ['toFixed', (value, decimals) => textOf(value) && Number(value).toFixed(Number(decimals ?? 0))],
  ['isEmpty', isEmpty],
  ['isNotEmpty', (value) => !isEmpty(value)],
  ...ofTexts(commentText),
  ...ofTexts(mySqlText),
])
