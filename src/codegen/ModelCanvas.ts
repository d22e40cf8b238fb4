/*
 * Declares two halves that mirror each other: source code by language from class models, and SQL
 * by dialect from table models. Each half offers the models themselves, the code of one node, one
 * text for the whole drawing, and files put into a folder.
 */
import type { ArchiveFolder } from './archive'
import type { ClassModel } from './ClassModel'
import type { TableModel } from './TableModel'
import type { CodeLanguage, SqlDialect } from './vocabulary'

/** What the canvases of class diagrams and database models generate from their drawing. */
export interface ModelCanvas {
  generateCodeModels(language: CodeLanguage): ClassModel[]
  generateNodeCode(nodeId: string, language: CodeLanguage, notify?: boolean): string
  generateAllCode2SingleFile(language: CodeLanguage): string
  generateAllCodeToZip(folder: ArchiveFolder, fileName: string, language: CodeLanguage): void

  generateSqlModels(dialect: SqlDialect): TableModel[]
  generateNodeSqlCode(nodeId: string, dialect: SqlDialect, notify?: boolean): string
  generateAllSql2SingleFile(dialect: SqlDialect): string
  generateAllSqlToZip(folder: ArchiveFolder, fileName: string, dialect: SqlDialect): void
}
