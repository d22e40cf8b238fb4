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

export interface TypedColumnType {
  /** As it was typed, if there is no such type. */
  type: string
  length?: string
  isKnown: boolean
}

export function columnTypeIn(text: string): TypedColumnType {
  const [, word = '', length] = /^\s*([^()]*?)\s*(?:\((.*)\))?\s*$/s.exec(text) ?? []
  const name = word.toLowerCase()
  const type = mySqlColumnType(name) || rare.has(name) ? name : otherNames.get(name)
  return type ? { type, length, isKnown: true } : { type: text.trim(), isKnown: false }
}
