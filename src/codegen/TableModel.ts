import { distinct } from './archive'
import { textOf } from './template/expression'

/** One column of a table; also the record that a column row keeps in the drawing. */
export class ColumnModel {
  index = 0
  /** In a drawing its type says so. */
  isUnique?: boolean

  constructor(
    public code: string,
    public name: string,
    public type: string,
    /** An SQL literal. */
    public defaultValue?: string,
    public desc = '',
    /** A number, or what else stands in the type's brackets: "10,2", the values of an enum. 0 is none. */
    public length: number | string = 0,
    public permitNull = true,
    public isPrimaryKey = false,
    public isForeignKey = false,
    public isAutoIncrement = false,
    public isZeroFill = false,
  ) {}
}

export interface IndexedColumn {
  fieldCode: string
  length?: number | string
}

/** One index of a table; also the record that an index row keeps in the drawing. */
export class IndexModel {
  index = 0

  constructor(
    public name = 'indexName',
    public code = 'index',
    /** A `typeValue` of `mySqlIndexTypes`. */
    public type = '',
    public fields: IndexedColumn[] = [],
    public desc = '',
    public isAsc?: boolean,
    public isHash?: boolean,
  ) {}
}

/** One table as SQL templates see it. */
export class TableModel {
  /** Codes of the primary key's columns. */
  primaryFields: string[] = []
  fields: ColumnModel[] = []
  indexs: IndexModel[] = []
  x = 0
  y = 0
  width = 0
  height = 0

  constructor(
    public name: string,
    public code: string,
    public desc: string,
    public engine: string,
    public charset: string,
  ) {}
}

/** Tables of one script. New ones all have the same code, and each would drop the one before. */
export function tablesOfOneScript(tables: TableModel[]): TableModel[] {
  const codes = distinct(tables.map(({ code }) => textOf(code) || 'table'))
  tables.forEach((table, i) => (table.code = codes[i]))
  return tables
}
