// Types of columns as people type them: with a length behind, by the names of other databases and languages.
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

export interface TypedColumnType {
  /** As it was typed, if there is no such type. */
  type: string
  length?: string
  isKnown: boolean
}

export function columnTypeIn(text: string): TypedColumnType {
  const [, word = '', length, sign = ''] =
    /^\s*([^()]*?)\s*(?:\((.*)\))?(?:\s*\b(unsigned))?\s*$/is.exec(text) ?? []
  const name = word.toLowerCase()
  const type = mySqlColumnType(name) || rare.has(name) ? name : otherNames.get(name)
  if (!type || (sign && !isNumeric(type))) return { type: text.trim(), isKnown: false }
  return { type: sign ? `${type} ${sign.toLowerCase()}` : type, length, isKnown: true }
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
