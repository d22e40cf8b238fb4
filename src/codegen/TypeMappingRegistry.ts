import { CodeLanguage, SqlDialect } from './vocabulary'

/** Translates the type names that it matches. */
export interface TypeHandler {
  match(typeName: string): boolean
  convert(typeName: string): string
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

const lower = (typeName: string) => typeName.toLowerCase()
const trimmed = (typeName: string) => lower(typeName).trim()
const capital = (text: string) => text.charAt(0).toUpperCase() + text.slice(1)

type Convert = string | ((typeName: string) => string)
const handler = (match: TypeHandler['match'], to: Convert): TypeHandler => ({
  match,
  convert: typeof to === 'string' ? () => to : to,
})

/** For names that hold one of the words. */
const holding = (words: string, to: Convert) =>
  handler((typeName) => words.split(' ').some((word) => lower(typeName).includes(word)), to)

const times = 'date time year month day hour seconds'

// In each list "string" comes before "int", which it holds.
const java = [
  holding('str enum char text json', 'String'),
  holding('int', (typeName) => (lower(typeName).includes('bigint') ? 'Long' : 'Integer')),
  handler(
    (typeName) => ['float', 'double', 'long', 'byte', 'boolean'].includes(trimmed(typeName)),
    (typeName) => capital(trimmed(typeName)),
  ),
  holding('decimal', 'java.math.BigDecimal'),
  holding('binary blob', 'byte[]'),
  holding(times, 'java.util.Date'),
  holding('bit', 'Boolean'),
]

const typeScript = [
  holding('str char text enum', 'string'),
  handler((typeName) => ['long', 'byte'].includes(lower(typeName)), 'number'),
  holding('int decimal float double', 'number'),
  handler((typeName) => ['boolean', 'undefined', 'null', 'any', 'void'].includes(lower(typeName)), lower),
  holding('binary blob', 'Blob'),
  holding(times, 'Date'),
]

const mySql = [
  holding('str enum char text json', 'varchar'),
  holding('int', 'int'),
  holding('decimal', 'decimal'),
  holding('float', 'float'),
  holding('double', 'double'),
  holding('binary blob byte', 'blob'),
  holding(times, 'datetime'),
]

java.forEach((rule) => TypeMappingRegistry.addHandler(CodeLanguage.JAVA, rule))
typeScript.forEach((rule) => TypeMappingRegistry.addHandler(CodeLanguage.JS, rule))
mySql.forEach((rule) => TypeMappingRegistry.addSqlHandler(SqlDialect.MySQL, rule))
