// What drawings hold as it may stand in a MySQL script. Drawings can come from others: whatever is in them,
// a name stays a name and a remark a remark.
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

const columnType = (type: string, size = '') => {
  const name = word(type, 'varchar')
  // These two can't be without a length.
  return name + (length(size) || (/^var(char|binary)$/i.test(name) ? '(128)' : ''))
}

/** A default value: what is no literal becomes a text. */
const value = (text: string) => {
  const trimmed = text.trim()
  if (expressions.test(trimmed)) return trimmed
  return `'${escaped(/^'.*'$/s.test(trimmed) ? trimmed.slice(1, -1) : trimmed)}'`
}

/** 'yes' for the types that can be filled with zeros. */
const isNumeric = (type: string) => (/int|float|double|decimal/i.test(type) ? 'yes' : '')

export const mySqlText = {
  escaped,
  quotedName,
  plainName,
  remark,
  word,
  length,
  columnType,
  value,
  isNumeric,
}
