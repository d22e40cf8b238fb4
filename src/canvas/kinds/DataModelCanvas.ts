/*
 * Makes SQL and source code from the table nodes of a drawing. Each model comes from its node
 * alone, as no lines are read here. SQL models are made only once lineLineInstance is set, while
 * code models do not wait for it.
 */
import { CodeGenerator, type CodeLanguage, type SqlDialect, SqlGenerator, tablesOfOneScript } from '@/codegen'
import { NodeType } from '@/model'
import { DbTableNode } from '@/nodes'
import { ModelDrawCanvas } from './ModelDrawCanvas'

/** Database models. Their keys stand in the columns: lines are for the reader. */
export class DataModelCanvas extends ModelDrawCanvas {
  protected readonly boxType = NodeType.DB_TABLE_NODE

  private get tableNodes(): DbTableNode[] {
    return (this.data?.nodes ?? []).filter((node) => node instanceof DbTableNode)
  }

  generateNodeModel(node: DbTableNode, dialect: SqlDialect) {
    return this.lineLineInstance && node.generateSqlModel(dialect)
  }

  generateSqlModels(dialect: SqlDialect) {
    // A node without a model falls out of the list here, so before lineLineInstance is set there
    // are no tables.
    return tablesOfOneScript(this.tableNodes.flatMap((node) => this.generateNodeModel(node, dialect) ?? []))
  }

  generateCodeModels(language: CodeLanguage) {
    return this.tableNodes.map((node) => node.generateCodeModel(language))
  }

  generateNodeSqlCode(nodeId: string, dialect: SqlDialect, notify = true): string {
    const node = this.findNodeById(nodeId)
    // An id that belongs to no table leaves a falsy model and so gives an empty text.
    const model = node instanceof DbTableNode && this.generateNodeModel(node, dialect)
    return model ? SqlGenerator.generateModelSql(dialect, model, notify).trim() : ''
  }

  generateNodeCode(nodeId: string, language: CodeLanguage): string {
    const node = this.findNodeById(nodeId)
    if (!(node instanceof DbTableNode)) return ''
    const model = node.generateCodeModel(language)
    return CodeGenerator.generateOneOf(language, [model], model, false)
  }
}
