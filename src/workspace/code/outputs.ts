// What can be made of class diagrams and database models: source code and SQL, with the words for each.
import {
  type ArchiveFolder,
  type ClassModel,
  CodeGenerator,
  CodeLanguage,
  codeLanguageInfo,
  SqlDialect,
  sqlDialectInfo,
  SqlGenerator,
  type TableModel,
  type TargetInfo,
} from '@/codegen'
import type { ModelDrawCanvas } from '@/canvas'
import { ExportUtil } from '@/canvas/ExportUtil'
import type { CodeEditorLanguage } from '@/ui/codeLanguages'
import type { Phrase } from '@/plugins/locales'

/**
 * Lets code and SQL be handled alike: Target is the language or dialect, Model what a canvas
 * derives for it. The implementations below keep no state, so the canvas and the target are passed
 * in with every call.
 */
export interface Output<Target, Model> {
  targets: Map<Target, TargetInfo<Target>>
  first: Target
  chooser: Phrase
  isSupported(target: Target): boolean
  notSupported: Phrase

  preview: Phrase
  download: Phrase
  copy: Phrase
  copied: Phrase
  notCopied: Phrase
  /** Nothing for a language that the editor does not know. */
  editorLanguage(target: Target): CodeEditorLanguage | undefined
  /**
   * Has no extension, and neither have file and folder below.
   */
  previewFile: string
  /**
   * This and ofAll return finished text, for one node or the whole drawing, whereas pack returns
   * nothing and leaves its result in the folder it is given.
   */
  ofNode(canvas: ModelDrawCanvas, nodeId: string, target: Target): string
  ofAll(canvas: ModelDrawCanvas, target: Target): string

  downloadTitle: Phrase
  file: string
  allInFile: Phrase
  folder: string
  /** Texts before and after the author's name. */
  readme: [Phrase, Phrase]
  models(canvas: ModelDrawCanvas, target: Target): Model[]
  /**
   * Expects what models returned for the same target, so models has to be called first.
   */
  fileNames(target: Target, models: Model[]): string[]
  pack(canvas: ModelDrawCanvas, folder: ArchiveFolder, fileName: string, target: Target): void
}

/**
 * Partial, because a language may have no entry: looking it up then gives undefined, which
 * editorLanguage passes on. JS is shown with the editor's TypeScript mode.
 */
const editorLanguages: Partial<Record<CodeLanguage, CodeEditorLanguage>> = {
  [CodeLanguage.JS]: 'typescript',
  [CodeLanguage.JAVA]: 'java',
  [CodeLanguage.CCC]: 'cpp',
  [CodeLanguage.Python]: 'python',
}

export const codeOutput: Output<CodeLanguage, ClassModel> = {
  targets: codeLanguageInfo,
  first: CodeLanguage.JS,
  chooser: '编程语言',
  // Asked apart from targets, so a language can stand in the list and still be answered with
  // notSupported.
  isSupported: (language) => CodeGenerator.supportLanguage(language),
  notSupported: '暂时不支持该编程语言!',

  preview: '代码预览',
  download: '下载代码',
  copy: '复制代码',
  copied: '复制代码成功!',
  notCopied: '复制代码失败，浏览器不支持此操作，请升级浏览器!',
  editorLanguage: (language) => editorLanguages[language],
  previewFile: 'sourceCode',
  ofNode: (canvas, nodeId, language) => canvas.generateNodeCode(nodeId, language),
  ofAll: (canvas, language) => canvas.generateAllCode2SingleFile(language),

  downloadTitle: '代码下载',
  file: 'src',
  allInFile: '所有代码将被打包到此文件中!',
  folder: 'src',
  readme: [
    '代码说明，请仔细阅读!\n此代码为',
    '自动生成，可以复制代码包到目标项目，如代码有误，请检查设计图配置是否有误!',
  ],
  models: (canvas, language) => canvas.generateCodeModels(language),
  fileNames: (language, models) => CodeGenerator.fileNames(language, models),
  pack: (canvas, folder, fileName, language) => canvas.generateAllCodeToZip(folder, fileName, language),
}

/**
 * The same members as codeOutput, in the same roles, but with dialects for languages and tables
 * for classes. A member added to Output has to be filled in here as well as there, or neither
 * object compiles.
 */
export const sqlOutput: Output<SqlDialect, TableModel> = {
  targets: sqlDialectInfo,
  first: SqlDialect.MySQL,
  chooser: '语言',
  isSupported: (dialect) => SqlGenerator.supportLanguage(dialect),
  notSupported: '暂时不支持该SQL语言!',

  preview: 'SQL预览',
  download: '下载SQL',
  copy: '复制SQL',
  copied: '复制SQL成功!',
  notCopied: '复制SQL失败，浏览器不支持此操作，请升级浏览器!',
  // The dialect makes no difference to the editor, so unlike codeOutput this one never answers
  // undefined.
  editorLanguage: () => 'sql',
  previewFile: 'initSql',
  ofNode: (canvas, nodeId, dialect) => canvas.generateNodeSqlCode(nodeId, dialect),
  ofAll: (canvas, dialect) => canvas.generateAllSql2SingleFile(dialect),

  downloadTitle: 'SQL下载',
  file: 'init_sql',
  allInFile: '所有SQL将被打包到此文件中!',
  folder: 'script',
  readme: [
    'SQL说明，请仔细阅读!\n此代码为',
    '自动生成，可以复制SQL或者导入SQL文件到目标数据库执行，如代码有误，请检查设计图配置内容是否有误!',
  ],
  models: (canvas, dialect) => canvas.generateSqlModels(dialect),
  fileNames: (dialect, tables) => SqlGenerator.fileNames(dialect, tables),
  pack: (canvas, folder, fileName, dialect) => canvas.generateAllSqlToZip(folder, fileName, dialect),
}

/**
 * A Blob encodes the strings it is given as UTF-8. The charset in its type has to say the same, or
 * Chinese text in the file could be read wrongly.
 */
export const saveText = (name: string, text: string) =>
  ExportUtil.download(name, new Blob([text], { type: 'text/plain;charset=utf-8' }))
