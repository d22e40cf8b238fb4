// What drawings hold as it may stand in a MySQL script. Drawings can come from others: whatever is in them,
// a name stays a name and a remark a remark.
import { isNumeric } from './columnTypes'
import { mySqlReservedWords } from './mySqlReservedWords'

/** For texts between single quotes. */
const escaped = (text: string, longest?: string) =>
  [...text]
    .slice(0, longest ? Number(longest) : undefined)
    .join('')
    .replace(/['\\]/g, '$&$&')

const quotedName = (name: string) => `\`${name.trim().replaceAll('`', '``')}\``

/** For names without quotes around them, where MySQL takes them so. */
const plainName = (name: string) =>
  /^[\p{L}\w$]+$/u.test(name) && !/^\d+(e\d*)?$/i.test(name) && !mySqlReservedWords.has(name.toUpperCase())
    ? name
    : quotedName(name)

/** For lines that are comments. Clients also look for comments that begin in them. */
const remark = (text: string) => text.replace(/\/(?=\*)|\*(?=\/)/g, '$& ').replace(/[\r\n]+/g, ' ')

const word = (text: string, otherwise = '') => (/^\w+$/.test(text) ? text : otherwise)

const literal = String.raw`(?:'(?:[^'\\]|''|\\.)*'|"(?:[^"\\]|""|\\.)*")`
const lengths = new RegExp(String.raw`^\s*(?:\d+(?:\s*,\s*\d+)?|${literal}(?:\s*,\s*${literal})*)\s*$`, 's')

/** What stands in brackets behind a type or an indexed column: digits, two numbers, or the values of an enum. */
const length = (text: string) => (lengths.test(text) && text.trim() !== '0' ? `(${text.trim()})` : '')

const now = String.raw`(?:current_timestamp(?:\(\d?\))?|now\(\d?\))`
const expressions = new RegExp(
  String.raw`^(?:[+-]?(?:\d+(?:\.\d*)?|\.\d+)(?:e[+-]?\d+)?|null|true|false|b'[01]*'|${now}(?: on update ${now})?|${literal})$`,
  'is',
)

/** Functions that a default may call where it stands in brackets; a date takes the time of now only so. */
const calls =
  /^(?:(?:current_(?:date|time)|utc_(?:date|time|timestamp)|localtime(?:stamp)?)(?:\(\d?\))?|cur(?:date|time)\(\))$/i

/** Types that do not take every length: how many numbers there may be, and the largest first one. */
const numbersOf: [types: RegExp, fewest: number, most: number, largest?: number][] = [
  [/^(var)?(char|binary)$|^(year|text|blob)$/i, 1, 1],
  [/int$/i, 1, 1, 255],
  [/^bit$/i, 1, 1, 64],
  [/^float$/i, 1, 2, 53],
  [/^double$/i, 2, 2],
  [/^decimal$/i, 1, 2, 65],
  [/^(datetime|timestamp)$/i, 1, 1, 6],
  [/^(date|json|(tiny|medium|long)(text|blob))$/i, 0, 0],
]

function fits(type: string, size: string) {
  const [, fewest, most, largest = Infinity] = numbersOf.find(([types]) => types.test(type)) ?? []
  if (fewest === undefined) return true
  const numbers = size.split(',').map(Number)
  return numbers.length >= fewest && numbers.length <= most! && numbers[0] <= largest
}

const hasValues = /^(enum|set)$/i
/** The values of an enum or a set, which people also write without quotes. A mere number is the length of another type. */
const enumValues = (text: string) =>
  /^\s*\d*\s*$/.test(text) ? '' : length(text.replace(/^[^'"].*$/s, listed))
const listed = (text: string) =>
  [...new Set(text.split(/[,，、\r\n]/).map((value) => `'${escaped(value.trim())}'`))].join()

const columnType = (type: string, size = '') => {
  const [, single = type, sign = ''] = (isNumeric(type) && /^(\w+)( unsigned)$/.exec(type)) || []
  // Texts of one length end at 255.
  const name = word(single, 'varchar').replace(/^(char|binary)$/i, Number(size) > 255 ? 'var$1' : '$1')
  // Without values it takes nothing but an empty text.
  if (hasValues.test(name)) return name + (enumValues(size) || "('')")
  const numbers = String(size).replace(/^(\s*\d+)[.，](\d+\s*)$/, '$1,$2')
  const given = fits(name, numbers) ? length(numbers) : ''
  // These two can't be without a length.
  return name + (given || (/^var(char|binary)$/i.test(name) ? '(128)' : '')) + sign
}

/** A default value: what is no literal becomes a text, and so does a number among the values of an enum. */
const value = (text: string, type = '') => {
  const trimmed = text.trim()
  const isNow = new RegExp(`^${now}$`, 'i').test(trimmed)
  if (calls.test(trimmed) || (isNow && !/^(datetime|timestamp)$/i.test(type))) return `(${trimmed})`
  const isLiteral = expressions.test(trimmed) && !(hasValues.test(type) && /^\d+$/.test(trimmed))
  const written = isLiteral
    ? trimmed
    : `'${escaped(/^'.*'$/s.test(trimmed) ? trimmed.slice(1, -1) : trimmed)}'`
  // Of these only NULL may stand without brackets.
  return /text|blob|json/i.test(type) && !/^null$/i.test(written) ? `(${written})` : written
}

const unquoted = (text: string) =>
  /^['"]/.test(text) ? text.slice(1, -1).replace(/(['"\\])\1/g, '$1') : text

const number = /^([+-]?(\d+\.?\d*|\.\d+)(e[+-]?\d+)?|true|false|b'[01]*')$/i

/** Whether a column can have a default: a number can't be 'open', which its type before may have left. */
export function canDefaultTo(text: string, type: string, size: string): boolean {
  const written = value(text, type)
  const plain = unquoted(written).trim()
  if (/^null$/i.test(written)) return true
  if (isNumeric(type) || /^(bit|year)$/i.test(type)) return number.test(plain)
  // What is called, or the time of now.
  if (written.startsWith('(') || new RegExp(`^${now}`, 'i').test(written)) return true
  if (/^(date|datetime|timestamp)$/i.test(type)) return /^(\d+\D\d|\d{6})/.test(plain)
  if (/^time$/i.test(type)) return /^-?\d/.test(plain)
  if (!hasValues.test(type)) return true
  const values = (enumValues(size).match(new RegExp(literal, 'gs')) ?? []).map((one) =>
    unquoted(one).toLowerCase(),
  )
  const chosen = /^set$/i.test(type) ? plain.toLowerCase().split(',') : [plain.toLowerCase()]
  return chosen.every((one) => values.includes(one))
}

/** 'yes' for the types that can be filled with zeros. */
const fillable = (type: string) => (isNumeric(type) ? 'yes' : '')

/** Whether a column can't hold anything yet. */
export const lacksValues = (type: string, size: string | number = '') =>
  hasValues.test(type) && !enumValues(String(size))

export const mySqlText = {
  escaped,
  quotedName,
  plainName,
  remark,
  word,
  length,
  columnType,
  value,
  fillable,
}
