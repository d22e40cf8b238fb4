import {
  type ArchiveFolder,
  type ClassModel,
  CodeGenerator,
  type CodeLanguage,
  type SqlDialect,
  SqlGenerator,
  type TableModel,
} from '@/codegen'
import { type ContainerNodeData, NodeEvent, type NodeType, NodeTypeRegistry } from '@/model'
import { type ClassNode, type DbTableNode, makeNode } from '@/nodes'
import { autoResizeByNode } from '../paperSize'
import { BeautyDrawCanvas } from './BeautyDrawCanvas'

/** Drawings that source code and SQL are made from, and that can be made from such models: what their kinds share. */
export abstract class ModelDrawCanvas extends BeautyDrawCanvas {
  /** The type of the nodes that are made from models. */
  protected abstract readonly boxType: NodeType

  abstract generateCodeModels(language: CodeLanguage): ClassModel[]
  abstract generateSqlModels(dialect: SqlDialect): TableModel[]
  /** The text of one class or table; none for other nodes. */
  abstract generateNodeCode(nodeId: string, language: CodeLanguage, notify?: boolean): string
  abstract generateNodeSqlCode(nodeId: string, dialect: SqlDialect, notify?: boolean): string

  generateAllCode2SingleFile(language: CodeLanguage) {
    return CodeGenerator.generateAllCode2SingleFile(language, this.generateCodeModels(language))
  }
  generateAllCodeToZip(folder: ArchiveFolder, fileName: string, language: CodeLanguage) {
    CodeGenerator.generateAllCodeToZip(folder, fileName, language, this.generateCodeModels(language))
  }
  generateAllSql2SingleFile(dialect: SqlDialect) {
    return SqlGenerator.generateAllSql2SingleFile(dialect, this.generateSqlModels(dialect))
  }
  generateAllSqlToZip(folder: ArchiveFolder, fileName: string, dialect: SqlDialect) {
    SqlGenerator.generateAllSqlToZip(folder, fileName, dialect, this.generateSqlModels(dialect))
  }

  /** Fills a new drawing as soon as it is shown: a box for each model, where the model says. */
  override initDataFromModel(models: (ClassModel | TableModel)[]) {
    this.domReadyFn = () => {
      this.build(() => {
        for (const model of models) this.addModel(model)
        autoResizeByNode(this, false)
        this.removeBlankArea()
      })
      this.emit(NodeEvent.PROCESS_DATA_UPDATE, { repaint: false })
    }
  }

  private addModel(model: ClassModel | TableModel) {
    const record = NodeTypeRegistry.get(this.boxType)?.deepClone()
    if (!record) return
    const box = makeNode(this.boxType, this) as ClassNode | DbTableNode
    box.initFromModel(record as ContainerNodeData, model as ClassModel & TableModel)
    this.addNode(box, false)
  }
}
