// A table as MySQL takes it. Rows are written in any order and leave things open: what would stop the script
// gives way, everything else stays as it was written.
import { distinct } from './archive'
import { canDefaultTo } from './mySqlText'
import type { ColumnModel, IndexedColumn, IndexModel, TableModel } from './TableModel'

export interface MySqlTable extends Omit<TableModel, 'primaryFields'> {
  primaryFields: IndexedColumn[]
  /** The column that counts up, when no key begins with it: MySQL asks for one. */
  countedField?: string
}

export function mySqlTable(table: TableModel): MySqlTable {
  const codes = distinct(table.fields.map(({ code }) => code.trim()))
  const counted = table.fields.findIndex((column) => column.isAutoIncrement)
  const fields = table.fields.map((column, i) => ({
    ...column,
    code: codes[i],
    isAutoIncrement: i === counted,
    defaultValue: defaultOf(column),
  }))
  const primaryFields = indexedColumns(
    table.primaryFields.map((fieldCode) => ({ fieldCode })),
    fields,
  )
  const countedField = codes[counted]
  const isFirst = countedField === primaryFields[0]?.fieldCode
  return {
    ...table,
    fields,
    primaryFields,
    countedField: isFirst ? undefined : countedField,
    indexs: indexesOf(table.indexs, fields),
  }
}

const defaultOf = ({ defaultValue, type, length }: ColumnModel) =>
  defaultValue && canDefaultTo(String(defaultValue), String(type), String(length ?? ''))
    ? defaultValue
    : undefined

function indexesOf(indexes: IndexModel[], columns: ColumnModel[]): IndexModel[] {
  const codes = distinct(indexes.map(({ code }) => code.trim()))
  return indexes.map((index, i) => {
    const isCounted = (code: string) => columnOf(code, columns)?.isAutoIncrement
    const fullText = index.type === 'fulltext'
    const fields = indexedColumns(index.fields, columns)
    return {
      ...index,
      code: codes[i],
      fields: fullText ? fields.filter(({ fieldCode }) => isText(typeOf(fieldCode, columns))) : fields,
      isHash: index.isHash && !fullText && !fields.some(({ fieldCode }) => isCounted(fieldCode)),
    }
  })
}

const columnOf = (code: string, columns: ColumnModel[]) =>
  columns.find((column) => column.code.toLowerCase() === code.trim().toLowerCase())
const typeOf = (code: string, columns: ColumnModel[]) => columnOf(code, columns)?.type ?? ''

const isText = (type: string) => /char|text/i.test(type)
/** Of these an index can only hold the beginning. */
const isLong = (type: string) => /text|blob|json/i.test(type)

/** A key names each column once. */
const indexedColumns = (wanted: IndexedColumn[], columns: ColumnModel[]) =>
  [...new Map(wanted.map((one) => [one.fieldCode.trim().toLowerCase(), one])).values()].map((one) =>
    indexedColumn(one, columns),
  )

/** Only texts are indexed in part, and not by more than they hold. */
function indexedColumn({ fieldCode, length }: IndexedColumn, columns: ColumnModel[]): IndexedColumn {
  const { type = '', length: whole } = columnOf(fieldCode, columns) ?? {}
  const part = Number(length) || 0
  if (isLong(type)) return { fieldCode, length: part || 250 }
  return { fieldCode, length: /char|binary/i.test(type) && part <= Number(whole) ? part : 0 }
}
