/*
 * Turns table models into script text by looking up the template of a dialect and running it over
 * the table that `mySqlTable` has prepared. One script for all tables and one file per table both
 * go through `generateModelSql`. A dialect without a template yields an empty text, not an error.
 */
import { toast } from '@/base/toast'
import { t } from '@/plugins/locales'
import { type ArchiveFolder, fileNames } from './archive'
import { mySqlTable } from './mySqlTable'
import { sqlTemplates, SqlTemplateType } from './sqlTemplates'
import type { TableModel } from './TableModel'
import { templateEngine } from './template/engine'
import { type SqlDialect, sqlDialectInfo } from './vocabulary'

const templateOf = (dialect: SqlDialect) => sqlTemplates.get(dialect)?.get(SqlTemplateType.TABLE_CREATE)

/** Scripts from table models. Only the first of several says that a database has no template. */
export class SqlGenerator {
  static supportLanguage(dialect: SqlDialect): boolean {
    return !!templateOf(dialect)
  }

  static generateModelSql(dialect: SqlDialect, table: TableModel, notify = true): string {
    const template = templateOf(dialect)
    if (template) return templateEngine.parse(template).process(mySqlTable(table))
    if (notify) toast.info(t('暂时不支持该Sql语言!'))
    return ''
  }

  static generateAllSql2SingleFile(dialect: SqlDialect, tables: TableModel[]): string {
    return tables.map((table, i) => this.generateModelSql(dialect, table, i === 0)).join('')
  }

  static fileNames(dialect: SqlDialect, tables: TableModel[]): string[] {
    // The dialect must have an entry in `sqlDialectInfo`; without one this throws.
    return fileNames(tables, sqlDialectInfo.get(dialect)!.ext)
  }

  static generateAllSqlToZip(
    folder: ArchiveFolder,
    _fileName: string,
    dialect: SqlDialect,
    tables: TableModel[],
  ) {
    // Names are made for all tables at once, as only then can equal ones be numbered.
    const names = this.fileNames(dialect, tables)
    tables.forEach((table, i) => folder.file(names[i], this.generateModelSql(dialect, table, i === 0)))
  }
}
