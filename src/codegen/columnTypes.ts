// Types of columns as people type them: with a length and more behind, by the names of other databases and languages.
import { halfWidth } from './signature'
import type { ColumnModel } from './TableModel'
import { mySqlColumnType } from './vocabulary'

/** MySQL has these too, though few tables need them. */
const rare = new Set('time set tinyblob mediumblob longblob geometry point linestring polygon'.split(' '))

const otherNames = new Map(
  Object.entries({
    int: 'integer int4 serial',
    bigint: 'long int8 bigserial',
    smallint: 'short int2',
    tinyint: 'bool boolean byte',
    decimal: 'numeric number dec money bigdecimal',
    double: 'real',
    varchar: 'string str varchar2 nvarchar nvarchar2',
    char: 'nchar character',
    text: 'clob',
    blob: 'bytea',
    datetime: 'datetime2 localdatetime',
  }).flatMap(([type, names]) => names.split(' ').map((name): [string, string] => [name, type])),
)
otherNames.set('double precision', 'double').set('character varying', 'varchar')
otherNames.set('timestamp with time zone', 'timestamp').set('timestamp without time zone', 'timestamp')

export interface TypedColumnType {
  /** As it was typed, if there is no such type. */
  type: string
  length?: string
  isKnown: boolean
  /** What stands behind the type as in a script, and what it says of the column. */
  rest?: string
  said?: Partial<ColumnModel>
}

const text = `'[^']*'|"[^"]*"`
const clauses = [
  String.raw`(not\s+null)|null|(primary\s+key)|(auto_?increment)|(zerofill)|(unique)(?:\s+key)?`,
  String.raw`default\s+(${text}|[^\s'"]+(?:\s+on\s+update\s+[^\s,]+)?)`,
  String.raw`(foreign\s+key|references\s+[^\s(]+(?:\s*\([^()]*\))?(?:\s+on\s+(?:delete|update)\s+(?:set\s+|no\s+)?\w+)*)`,
  String.raw`comment\s+(${text})`,
]
/** Not among the values of an enum. */
const outside = String.raw`(?![^()]*\))`
const clause = new RegExp(String.raw`(?:\s+|(?<=\)))${outside}(?:${clauses.join('|')})(?=\s|,?$)`, 'gi')

const unquoted = (literal: string) => literal.replace(/^(['"])(.*)\1$/, '$2')

function clausesIn(text: string): Pick<TypedColumnType, 'rest' | 'said'> {
  const said: Partial<ColumnModel> = {}
  let rest = ''
  for (const [whole, ...parts] of text.matchAll(clause)) {
    const [notNull, primaryKey, increment, zeroFill, unique, defaultValue, foreignKey, remark] = parts
    rest += whole
    if (notNull) said.permitNull = false
    if (primaryKey) said.isPrimaryKey = true
    if (increment) said.isAutoIncrement = true
    if (zeroFill) said.isZeroFill = true
    if (unique) said.isUnique = true
    if (foreignKey) said.isForeignKey = true
    if (defaultValue) said.defaultValue = unquoted(defaultValue)
    if (remark) said.desc = unquoted(remark)
  }
  return rest ? { rest, said } : {}
}

export function columnTypeIn(text: string): TypedColumnType {
  // Values between quotes keep their signs.
  const whole = text.includes('(') ? text : halfWidth(text)
  const [, word = '', length, sign = ''] =
    /^\s*([^()]*?)\s*(?:\((.*)\))?(?:\s*\b(unsigned))?\s*,?$/is.exec(whole.replace(clause, '')) ?? []
  const name = word.toLowerCase().replace(/\s+/g, ' ')
  const type = mySqlColumnType(name) || rare.has(name) ? name : otherNames.get(name)
  if (!type || (sign && !isNumeric(type))) return { type: text.trim(), isKnown: false }
  const known = sign ? `${type} ${sign.toLowerCase()}` : type
  return { type: known, length, isKnown: true, ...clausesIn(whole) }
}

/** The type for a script: of what nobody knows as a whole the beginning. */
export function usableTypeIn(text: string): TypedColumnType {
  const whole = columnTypeIn(text)
  const begins = whole.isKnown ? undefined : columnTypeIn(/^\s*\w+(?:\s*\([^()]*\))?/.exec(text)?.[0] ?? '')
  return begins?.isKnown ? begins : whole
}

/** Types that also end names of two words, as in "start date". */
const everyday = new Set(
  'bit byte character date dec double long money number point real set short string text time year'.split(
    ' ',
  ),
)

/** A column as a script defines it: email varchar(120) not null. */
export function columnIn(text: string): { code: string; type: string } | undefined {
  const [, code, type] = /^\s*[`"]?([\p{L}_$][\p{L}\p{N}_$]*)[`"]?\s+(\S.*)$/su.exec(text) ?? []
  const isColumn = type && !everyday.has(type.trim().toLowerCase()) && columnTypeIn(type).isKnown
  return isColumn ? { code, type } : undefined
}

export const isNumeric = (type: string) => /^((tiny|small|medium|big)?int|float|double|decimal)\b/i.test(type)

/** A type with what stands in brackets behind its first word. */
export const withLength = (type: string, length: string) => type.replace(/^\S*/, (word) => word + length)

/** Types whose lengths count the same: letters, digits, values, parts of a second. */
const likes = [
  /^(var)?(char|binary)$/,
  /^(decimal|float|double)\b/,
  /^(enum|set)$/,
  /^(datetime|timestamp|time)$/,
]

/** Whether a length that was written for one type can go with another. */
export function keepsLength(length: string, from: string, to: string): boolean {
  const likeOf = (type: string) => likes.findIndex((like) => like.test(type))
  if (from === to || (likeOf(to) >= 0 && likeOf(to) === likeOf(from))) return true
  // Two numbers speak for themselves.
  return likeOf(to) === 1 && /^\d+\s*,\s*\d+$/.test(length)
}
