import type { ClassNames } from './ClassModel'
import { cppForm } from './cppForm'
import { optionalForm } from './optionalTypes'
import { CodeLanguage, SqlDialect } from './vocabulary'

/** Translates the type names that it matches. */
export interface TypeHandler {
  match(typeName: string): boolean
  convert(typeName: string, classes?: ClassNames): string
}

/** Type names in the words of a language or a database: the first handler that matches has its way. */
export class TypeMappingRegistry {
  static readonly handlerMap = new Map<CodeLanguage, Set<TypeHandler>>()
  static readonly sqlHandlerMap = new Map<SqlDialect, Set<TypeHandler>>()
  static readonly defaultHandler: TypeHandler = { match: () => true, convert: (typeName) => typeName }
  static readonly defaultSqlHandler: TypeHandler = { match: () => true, convert: () => 'varchar' }

  static addHandler(language: CodeLanguage, handler: TypeHandler) {
    add(this.handlerMap, language, handler)
  }

  static addSqlHandler(dialect: SqlDialect, handler: TypeHandler) {
    add(this.sqlHandlerMap, dialect, handler)
  }

  static getHandler(language: CodeLanguage, typeName: string): TypeHandler {
    return find(this.handlerMap.get(language), typeName) ?? this.defaultHandler
  }

  static getSqlHandler(dialect: SqlDialect, typeName: string): TypeHandler {
    return find(this.sqlHandlerMap.get(dialect), typeName) ?? this.defaultSqlHandler
  }
}

function add<Key>(map: Map<Key, Set<TypeHandler>>, key: Key, handler: TypeHandler) {
  const handlers = map.get(key)
  if (handlers) handlers.add(handler)
  else map.set(key, new Set([handler]))
}

const find = (handlers: Iterable<TypeHandler> = [], typeName: string) =>
  [...handlers].find((handler) => handler.match(typeName))

/** Words and what they become; several words for one thing stand in one text. */
const dictionary = (entries: Record<string, string>) =>
  new Map(Object.entries(entries).flatMap(([words, type]) => words.split(' ').map((word) => [word, type])))

/** A word of a type, with the package of a Java class before it and a length or the sign of a list behind it. */
const words =
  /(?<![\p{L}\p{N}_$.])(?:java\.[a-z.]+\.)?([\p{L}_$][\p{L}\p{N}_$]*)(?:(\[\])|(\([\d\s,]*\)))?(?![\w.])/gu

/** Known words are translated wherever they stand; what is around them and what isn't known stays. */
const translated = (typeName: string, known: Map<string, string>, classes?: ClassNames) =>
  typeName.trim().replace(words, (whole, word: string, list = '', length = '') => {
    if (classes?.has(word)) return whole
    const key = word.toLowerCase()
    return known.get(key + (length ? '()' : list)) ?? (known.has(key) ? known.get(key) + list : whole)
  })

const texts = 'string str varchar char text tinytext mediumtext longtext enum'
const integers = 'int integer tinyint smallint mediumint'
const binaries = 'binary varbinary blob tinyblob mediumblob longblob'
const times = 'date datetime timestamp time year month day hour seconds'
const javaTimes = 'localdate localdatetime localtime zoneddatetime instant'

const java = dictionary({
  [`${texts} json`]: 'String',
  [integers]: 'Integer',
  'bigint long': 'Long',
  short: 'Short',
  float: 'Float',
  double: 'Double',
  byte: 'Byte',
  'boolean bool bit': 'Boolean',
  'decimal bigdecimal': 'java.math.BigDecimal',
  [`${binaries} byte[]`]: 'byte[]',
  [times]: 'java.util.Date',
  any: 'Object',
  array: 'List',
  promise: 'CompletableFuture',
})

const typeScript = dictionary({
  [`${texts} uuid`]: 'string',
  [`${integers} bigint long short byte float double decimal bigdecimal`]: 'number',
  biginteger: 'bigint',
  'boolean bool': 'boolean',
  undefined: 'undefined',
  null: 'null',
  any: 'any',
  void: 'void',
  [binaries]: 'Blob',
  [`${times} ${javaTimes}`]: 'Date',
  'list arraylist': 'Array',
  hashmap: 'Map',
  hashset: 'Set',
})

const cpp = dictionary({
  // One letter is a char here as well.
  'string str varchar char() text tinytext mediumtext longtext enum json uuid': 'string',
  [integers]: 'int',
  'bigint biginteger': 'long long',
  long: 'long',
  float: 'float',
  'double decimal bigdecimal number': 'double',
  byte: 'unsigned char',
  'boolean bool bit': 'bool',
  [binaries]: 'vector<unsigned char>',
  [`${times} ${javaTimes}`]: 'time_t',
  'any object': 'void*',
  'array list arraylist': 'vector',
  'map hashmap': 'map',
  'set hashset': 'set',
  promise: 'future',
})

const mySql = dictionary({
  [`${texts} json`]: 'varchar',
  [`${integers} bigint biginteger`]: 'int',
  'decimal bigdecimal': 'decimal',
  float: 'float',
  double: 'double',
  [`${binaries} byte byte[]`]: 'blob',
  [`${times} ${javaTimes}`]: 'datetime',
})

for (const [language, known] of [
  [CodeLanguage.JAVA, java],
  [CodeLanguage.JS, typeScript],
] as const) {
  const convert = (typeName: string, classes?: ClassNames) =>
    optionalForm(translated(typeName, known, classes), language)
  TypeMappingRegistry.addHandler(language, { match: (typeName) => convert(typeName) !== typeName, convert })
}

TypeMappingRegistry.addHandler(CodeLanguage.CCC, {
  match: () => true,
  convert: (typeName, classes) => cppForm(translated(typeName, cpp, classes), classes),
})

// A column has one of these types, or holds a text. Whether a value may lack is no part of its type.
const columnType = (typeName: string) => translated(typeName.trim().replace(/\?$/, ''), mySql)
TypeMappingRegistry.addSqlHandler(SqlDialect.MySQL, {
  match: (typeName) => [...mySql.values()].includes(columnType(typeName)),
  convert: columnType,
})
