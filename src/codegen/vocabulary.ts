// Words of class and database models that their nodes, forms and generators share.

export enum ClassModelType {
  INTERFACE = 'INTERFACE',
  CLASS = 'CLASS',
  FIELD = 'FIELD',
  METHOD = 'METHOD',
}

export enum AccessLevel {
  PRIVATE = 'PRIVATE',
  PROTECTED = 'PROTECTED',
  PACKAGE = 'PACKAGE',
  PUBLIC = 'PUBLIC',
}

/** What a line between two classes means. */
export enum ClassRelationType {
  ASSOCIATION = 'ASSOCIATION',
  AGGREGATION = 'AGGREGATION',
  COMPOSITION = 'COMPOSITION',
  DEPENDENCY = 'DEPENDENCY',
  GENERALIZATION = 'GENERALIZATION',
  REALIZATION = 'REALIZATION',
}

export enum CodeLanguage {
  JS,
  JAVA,
  CCC,
  Python,
  CJING,
  Golang,
}

export enum SqlDialect {
  MySQL,
  Oracle,
  SQLServer,
}

/** A language or dialect as it is offered, and the ending of its files. */
export interface TargetInfo<Type> {
  name: string
  type: Type
  desc: string
  ext: string
}

const targets = <Type>(rows: [type: Type, name: string, ext: string][]): Map<Type, TargetInfo<Type>> =>
  new Map(rows.map(([type, name, ext]) => [type, { name, type, desc: '', ext }]))

/** Languages in the order in which they are offered. */
export const codeLanguageInfo = targets<CodeLanguage>([
  [CodeLanguage.JS, 'TypeScript', 'ts'],
  [CodeLanguage.JAVA, 'JAVA', 'java'],
  [CodeLanguage.CCC, 'C++', 'cpp'],
  [CodeLanguage.Golang, 'Golang', 'go'],
  [CodeLanguage.Python, 'Python', 'py'],
  [CodeLanguage.CJING, 'C#', 'cs'],
])

export const sqlDialectInfo = targets<SqlDialect>([
  [SqlDialect.MySQL, 'MySQL', 'sql'],
  [SqlDialect.Oracle, 'Oracle', 'sql'],
  [SqlDialect.SQLServer, 'SQLServer', 'sql'],
])

// The first of each list is the default.
export const mySqlEngines = ['InnoDB', 'MyISAM', 'MEMORY', 'ARCHIVE']
export const mySqlCharsets = ['utf8', 'utf8mb4', 'gbk', 'gb2312']

/** Kinds of index; the names go through the translator. */
export const mySqlIndexTypes = [
  { typeName: '唯一索引', typeValue: 'unique' },
  { typeName: '普通索引', typeValue: '' },
  { typeName: '全文索引', typeValue: 'fulltext' },
]

export interface MySqlColumnType {
  typeName: string
  /** Taken by a column without a length; 0 for none. */
  defaultLen: number
  desc: string
  enableAutoIncrement?: boolean
}

const columnType = (typeName: string, rest: Partial<MySqlColumnType> = {}): MySqlColumnType => ({
  typeName,
  defaultLen: 0,
  desc: '',
  ...rest,
})
const plainTypes = (names: string) => names.split(' ').map((name) => columnType(name))

export const mySqlColumnTypes: MySqlColumnType[] = [
  columnType('varchar', { defaultLen: 128 }),
  columnType('char', { defaultLen: 128 }),
  ...['tinyint', 'smallint', 'mediumint', 'int', 'bigint'].map((name) =>
    columnType(name, { enableAutoIncrement: true }),
  ),
  columnType('bit', { enableAutoIncrement: false }),
  ...plainTypes('float double decimal tinytext text mediumtext longtext binary varbinary blob'),
  ...plainTypes('date datetime timestamp year enum json'),
]

export const mySqlColumnType = (name: string) =>
  mySqlColumnTypes.find(({ typeName }) => [typeName, `${typeName} unsigned`].includes(name))
