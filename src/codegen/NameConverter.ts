import type { CodeLanguage, SqlDialect } from './vocabulary'

/** user_name becomes userName; the first part stays as it is. */
export const snakeToCamel = (text: string) =>
  text.replace(/_+([^_]?)/g, (_, first: string) => first.toUpperCase())

/** UserName becomes user_name, and so does User Name. */
export const camelToSnake = (text: string) =>
  text
    .trim()
    .split(/[\s-]+/)
    .map((word) => word.charAt(0).toLowerCase() + word.slice(1).replace(/[A-Z]/g, '_$&').toLowerCase())
    .join('_')

/** A rule for the names of one language or database. */
export interface NameHandler {
  support(dialect?: SqlDialect, language?: CodeLanguage): boolean
  convert(name: string): string
}

/** Names of fields in the style of objects (userName) and of databases (user_name). */
export class NameConverter {
  static readonly toObjectMap = new Map<CodeLanguage, NameHandler[]>()
  static readonly toDbMap = new Map<SqlDialect, NameHandler[]>()
  static readonly defaultCodeHandler: NameHandler = {
    support: () => true,
    convert: (name) => snakeToCamel(name.replace(/^t_/, '_')),
  }
  static readonly defaultDbHandler: NameHandler = {
    support: () => true,
    convert: camelToSnake,
  }

  static convertToObjFieldName(name: string, language: CodeLanguage): string {
    const own = this.toObjectMap.get(language)?.find((handler) => handler.support(undefined, language))
    return (own ?? this.defaultCodeHandler).convert(name)
  }

  static convertToDbFieldName(name: string, dialect: SqlDialect): string {
    const own = this.toDbMap.get(dialect)?.find((handler) => handler.support(dialect))
    return (own ?? this.defaultDbHandler).convert(name)
  }
}

/** Names of classes (UserInfo) and of their tables (user_info), the same for every language and database. */
export class TableNameConverter {
  static convertToDbName(name: string, _dialect?: SqlDialect): string {
    return camelToSnake(name)
  }

  static convertToObjName(code: string, _language?: CodeLanguage): string {
    const name = snakeToCamel(code.replace(/^t_/i, '_'))
    return name.charAt(0).toUpperCase() + name.slice(1)
  }
}
